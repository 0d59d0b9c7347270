#include "activities/ActTenGiftNode.h"

#include "core/Game.h"
#include "widgets/KingResItem.h"

namespace shanhe {

ActTenGiftNode::ActTenGiftNode(Game& game, const Value& data, Kind kind)
    : ActivityPanel(game, data),
      kind_(kind),
      count_(add<Label>("", 24)),
      claim_(add<Button>(game, ButtonLook{wordPicture("lingqu_wenzi1")})) {
    const bool cards = kind == Kind::cards;
    if (cards) {
        auto& portrait = add<Sprite>("card_37.png").above(-1);
        const float scale = 330 / portrait.size().height;
        portrait.scaled(-scale, scale).at(112, 190);
    } else {
        add<Sprite>("tengift_skill.png").at(112, 200);
    }
    addPeriod({230, kPanel.height - 18});
    add<Label>(text(cards ? "shilianfanli" : "shilianfanlis"), 19)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .at(230, kPanel.height - 48);
    addWeeks();

    add<Label>(text("dangqiankelingqusuipian"), 20).tinted(kFontColor).anchored(0, 0.5f).at(230, 104);
    count_.tinted({255, 222, 140}).anchored(0, 0.5f).at(412, 104).named("shards");
    claim_.at(330, 44).named("claim").onTap(
        [this] { claim(kind_ == Kind::cards ? "lian10#req" : "lian10s#req", {}, [this] { redraw(); }); });
    addWay(text(cards ? "qianwangchouka" : "qianwangchoujineng"), {570, 44}, [this, cards] {
        leaveFor("StoreScene", Value::map({{"popid", cards ? 1 : 2}}));
    });
    redraw();
}

void ActTenGiftNode::addWeeks() {
    const Value& weeks = content_["huns"];
    const float step = std::min(118.0f, 540.0f / static_cast<float>(std::max<std::size_t>(weeks.size(), 1)));
    weeks.each([&](const Value::Key& place, const Value& week) {
        const RewardItem item = RewardItem::from(week[1]);
        const Vec2 at{230 + step * (static_cast<float>(place.number()) - 0.5f), 220};
        add<KingResItem>(game, item).scaled(0.9f * step / 118).at(at);
        if (place.number() != content_["index"].integer()) {
            add<Sprite>("fb_xiaoguanheidiG.png").faded(0.55f).scaled(0.9f * step / 118).at(at);
            return;
        }
        add<Label>(text("benzhou"), 20).tinted({255, 222, 140}).outlined(1, kBlack).at(at + Vec2{0, 62});
        if (item.kind == (kind_ == Kind::cards ? "hun" : "sm")) hcount_ = static_cast<int>(item.count);
    });
}

void ActTenGiftNode::redraw() {
    const int units = content_["dou"].toInt();
    count_.setText(std::to_string(units * hcount_));
    claim_.setLook(ButtonLook{wordPicture(units > 0 ? "lingqu_wenzi1kase" : "lingqu_wenzi1")});
    claim_.setEnabled(units > 0);
}

}  // namespace shanhe
