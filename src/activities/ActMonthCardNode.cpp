/*
 * Shows two cards side by side with their days and a button each. Content from the server gives
 * each card a state of 0, 1 or 2, which decides the button's caption, whether it can be pressed
 * and what a tap does. The cards have to exist before the first redraw, since that writes through
 * the pointers that addCard stored.
 */
#include "activities/ActMonthCardNode.h"

#include "core/Game.h"

namespace shanhe {

ActMonthCardNode::ActMonthCardNode(Game& game, const Value& data) : ActivityPanel(game, data) {
    add<Label>(text("yuekashijian"), 17).tinted({222, 196, 150}).at(kPanel.width / 2, kPanel.height - 18);
    for (const int index : {1, 2}) addCard(index);
    redraw();
}

void ActMonthCardNode::addCard(int index) {
    auto& card = add<Sprite>(wordPicture(index == 1 ? "ykfl_3" : "ykfl_5"));
    // Each centre lies half a card and 4 units from the panel's middle, which leaves a gap of 8
    // between the cards.
    const float middle = card.size().width / 2, beside = middle + 4;
    card.at(kPanel.width / 2 + (index == 1 ? -beside : beside), card.size().height / 2 + 18);
    // On the board at the card's foot.
    card.add<Label>(text(index == 1 ? "lianxumeitianlingqu" : "lianxumeitianlingqu1"), 20)
        .tinted(kFontColor)
        .shrunkTo(320)
        .at(middle, 112);
    auto& days = card.add<Label>("", 17).tinted({150, 214, 140}).at(middle, 86);
    auto& button = card.add<Button>(game, Plate::main, "").at(middle, 44).scaled(0.8f).named(join("card", index));
    button.onTap([this, index] { tap(index); });
    cards_.at(static_cast<std::size_t>(index - 1)) = {&days, &button};
}

int ActMonthCardNode::stateOf(int index) const {
    return content_[index == 1 ? "byueka" : "bdayueka"].toInt();
}

void ActMonthCardNode::redraw() {
    cards_[0].days->setText(text("shengyulingqutianshu", {{"day", content_["remdays"].text("0")}}));
    cards_[1].days->setText(text("yijinglingqutianshu", {{"day", content_["reqdays"].text("0")}}));
    for (const int index : {1, 2}) updateButtonMonth(index);
}

void ActMonthCardNode::updateButtonMonth(int index) {
    Button& button = *cards_.at(static_cast<std::size_t>(index - 1)).button;
    const int state = stateOf(index);
    button.titled(text(state == 0 ? "qianwangjihuo" : state == 1 ? "lingqu" : "yilingqu")).setEnabled(state < 2);
    // Redraws repeat, so the pulse starts only when none is running.
    if (state < 2 && !button.hasActions()) button.run(breathing(0.7f, 0.8f));
    if (state < 2) return;
    // A pulse stopped midway leaves its own scale behind, hence the return to 0.8.
    button.stopActions();
    button.scaled(0.8f);
}

void ActMonthCardNode::tap(int index) {
    if (stateOf(index) == 0) return leaveFor("RechargeScene");
    claim("yueka#req", Value::map({{"index", index}}), [this] { redraw(); });
}

}  // namespace shanhe
