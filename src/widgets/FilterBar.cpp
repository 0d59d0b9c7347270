/*
 * Makes a button for each filter, whose menu puts the player's choice into `choices_`, from which
 * lets answers.
 */
#include "widgets/FilterBar.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {

FilterBar::FilterBar(Game& game, std::vector<Filter> filters, std::function<void()> changed)
    : Fluent(game.engine), choices_(filters.size()) {
    constexpr float kStep = 126;
    for (std::size_t i = 0; i < filters.size(); ++i) {
        auto& button = add<Button>(game, plateLook(Plate::other, {118, 46}));
        const std::string label = game.texts.getLanguage(filters[i].label);
        // Buttons 118 wide at steps of 126 leave gaps of 8.
        button.titled(label).at(kStep * static_cast<float>(i), 0).named(filters[i].label);
        button.onTap([this, &game, &button, i, label, set = filters[i].set, changed] {
            const auto pick = [this, &button, i, label, changed](const FilterMenu::Choice& choice) {
                // Stored before `changed` runs, so that a caller who filters anew in it already
                // gets the new choice from lets.
                choices_[i] = choice;
                button.titled(choice.isAll() ? label : choice.text);
                changed();
            };
            parent()->add<FilterMenu>(game, set, button.boxOnScreen().center(), FilterMenu::Unfolds::down, pick);
        });
    }
}

}  // namespace shanhe
