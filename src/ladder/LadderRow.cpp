/*
 * Draws one entrant as a row of rank, head, name, power and a fight button, and supplies the name
 * and head that other ladder views use too. show() builds the row afresh and ties its taps to the
 * entrant shown.
 */
#include "ladder/LadderRow.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {

std::string nameOnLadder(const Game& game, const Value& entrant) {
    const std::string name = entrant["nickname"].text();
    return name.empty() ? game.texts.getLanguage("tiantiweishi") : name;
}

Node& addLadderHead(Game& game, Node& parent, const Value& entrant, std::function<void()> tapped) {
    return parent
        .add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, entrant["avatar"].toInt()),
                       [tapped = std::move(tapped)](CardItem::Event event, const Touch&) {
                           // Other events of the card are ignored.
                           if (event == CardItem::Event::showcard) tapped();
                       })
        .named("head");
}

// taps_ is a reference: the caller's Taps must outlive the row.
LadderRow::LadderRow(Game& game, const Taps& taps) : Fluent(game.engine), game_(game), taps_(taps) {}

void LadderRow::show(const Value& entrant) {
    constexpr float kMiddle = kSize.height / 2, kText = 152;
    // A row can be shown again for another entrant, so its old children have to go first.
    removeChildren();
    sized(kSize);
    add<NineSlice>("stone_row.png", Size{kSize.width - 2, kSize.height - 6}).at(box().center());
    add<Label>(entrant["rank"].text(), 20).tinted({255, 214, 120}).shrunkTo(60).at(44, kMiddle);
    // The entrant is captured by copy, since the parameter needn't live until the tap.
    auto& head = addLadderHead(game_, *this, entrant, [this, entrant] { taps_.head(entrant); });
    head.setScale(0.6f);
    head.setPosition({108, kMiddle});
    add<Label>(nameOnLadder(game_, entrant), 19)
        .tinted(kFontColor)
        .shrunkTo(98)
        .anchored(0, 0.5f)
        .at(kText, kMiddle + 14);
    add<Label>(join(game_.texts.getLanguage("zhanli"), ":", entrant["zhanli"].toInt()), 16)
        .tinted({176, 190, 198})
        .shrunkTo(98)
        .anchored(0, 0.5f)
        .at(kText, kMiddle - 14);
    add<Button>(game_, plateLook(Plate::other, {76, 46}))
        .titled(game_.texts.getLanguage("tiaozhan"))
        .at(294, kMiddle)
        .named("fight")
        .onTap([this, entrant] { taps_.fight(entrant); });
}

}  // namespace shanhe
