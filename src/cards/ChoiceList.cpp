/*
 * Lays out a column of buttons, one for each word, on a board above or below a given point. A tap
 * removes the layer and then reports the word's index; a touch outside only removes it.
 */
#include "cards/ChoiceList.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {

ChoiceList::ChoiceList(Game& game, const std::vector<std::string>& words, Vec2 from, Way way,
                       std::function<void(int choice)> picked)
    : Layer(game) {
    constexpr float kStep = 60, kMargin = 12;
    constexpr Size kChoice{136, 50};
    above(zorder::kPopup).named("choices");
    const float sign = way == Way::up ? 1.0f : -1.0f;
    const float height = kStep * static_cast<float>(words.size());
    const Size board{kChoice.width + 2 * kMargin, height + kMargin};
    // Five words going down make a board 312 high with its middle 180 below the point, around
    // buttons at 60 to 300.
    auto& box = add<NineSlice>("menu_board.png", board).at(from + Vec2{0, sign * (kStep + (height - kStep) / 2)});
    float y = kStep;
    for (int choice = 0; const std::string& word : words) {
        auto& button = add<Button>(game, plateLook(Plate::other, kChoice)).titled(word);
        button.at(from + Vec2{0, sign * y}).named(join("choice", choice)).onTap([this, picked, choice] {
            remove();
            picked(choice);
        });
        y += kStep;
        ++choice;
    }
    onTapOutside(box, [this] { remove(); });
}

}  // namespace shanhe
