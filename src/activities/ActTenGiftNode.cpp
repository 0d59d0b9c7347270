/*
 * Shows this week's gift on a stage, the row of all weeks, and how many shards can be claimed now.
 * One class serves two kinds, cards and skills, and kind_ chooses the texts, pictures, claim
 * request and shop page. The weeks are drawn before the first redraw because drawing them finds
 * hcount_, the shards per unit, which redraw multiplies by the units waiting. After a claim only
 * redraw runs; the stage and the weeks stay as built.
 */
#include "activities/ActTenGiftNode.h"

#include "core/Game.h"
#include "nodes/Clip.h"
#include "rules/Rules.h"
#include "ui/Life.h"
#include "widgets/KingResItem.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

/// Beside the picture of what this week brings.
constexpr float kLeft = 236, kWidth = 536, kWeekY = 238;

}  // namespace

ActTenGiftNode::ActTenGiftNode(Game& game, const Value& data, Kind kind)
    : ActivityPanel(game, data),
      kind_(kind),
      count_(add<Label>("", 24)),
      claim_(add<Button>(game, ButtonLook{wordPicture("lingqu_wenzi1")})) {
    const bool cards = kind == Kind::cards;
    addPeriod({kLeft, kPanel.height - 18});
    add<Label>(text(cards ? "shilianfanli" : "shilianfanlis"), 19)
        .tinted(kFontColor)
        .shrunkTo(kWidth)
        .anchored(0, 0.5f)
        .at(kLeft, kPanel.height - 46);
    addPlate(176, kWeekY);
    addPlate(56, 116);
    addStage();
    addWeeks();

    auto& caption = add<Label>(text("dangqiankelingqusuipian"), 20);
    caption.tinted(kFontColor).anchored(0, 0.5f).at(kLeft + 22, 116);
    // Starts 10 units behind the caption, whatever width its text takes.
    count_.tinted({255, 222, 140}).anchored(0, 0.5f).named("shards").at(kLeft + 32 + caption.size().width, 116);
    claim_.at(kLeft + kWidth / 2 - 110, 46).named("claim").onTap([this] {
        claim(kind_ == Kind::cards ? "lian10#req" : "lian10s#req", {}, [this] { redraw(); });
    });
    addWay(text(cards ? "qianwangchouka" : "qianwangchoujineng"), {kLeft + kWidth / 2 + 110, 46}, [this, cards] {
        leaveFor("StoreScene", Value::map({{"popid", cards ? 1 : 2}}));
    });
    redraw();
}

void ActTenGiftNode::addPlate(float height, float y) {
    add<NineSlice>("feast_row.png", Size{kWidth, height}).at(kLeft + kWidth / 2, y).above(-1);
}

void ActTenGiftNode::addStage() {
    constexpr Vec2 kMiddle{112, 192};
    constexpr float kNameY = 31, kNameWidth = 180;
    const bool cards = kind_ == Kind::cards;
    auto& stage = add<Clip>(Size{204, 344}).at(kMiddle);
    const Vec2 middle = stage.box().center();
    stage.add<Sprite>("tengift_stage.png").at(middle);
    auto& frame = add<Sprite>(wordPicture(cards ? "slfl_1" : "chuanqi_jineng")).at(kMiddle);

    if (cards) {
        auto& portrait = stage.add<Sprite>("card_37.png");
        const float scale = 300 / portrait.size().height;
        // Brings the portrait to a height of 300; the negative horizontal scale mirrors it.
        portrait.scaled(-scale, scale).at(middle - Vec2{0, 24});
        return breathe(portrait);
    }
    const int week = RewardItem::from(content_["huns"][content_["index"].toInt()][1]).id;
    // The id comes from the server's data; one that the rules don't have leaves the stage without
    // a skill and its name.
    if (!game.rules.skill.data().contains(week)) return;
    auto& skill = stage.add<SkillItem>(game, SKILL_STORE, game.rules.skill.info(game.rules.skill.base(week)));
    skill.scaled(0.86f).at(middle);
    hover(skill, 6, 1.9s);
    frame.add<Label>(text(join("skill_name_", week)), 21)
        .tinted({255, 222, 140})
        .shrunkTo(kNameWidth)
        .at(frame.size().width / 2, kNameY);
}

void ActTenGiftNode::addWeeks() {
    const Value& weeks = content_["huns"];
    constexpr float kWidest = 126;
    // At least 1, so that an empty list doesn't divide by zero.
    const float count = static_cast<float>(std::max<std::size_t>(weeks.size(), 1));
    // Weeks shrink only when they don't fit: four take the full 126 each, five get 516 / 5 = 103.2
    // and a scale of about 0.82.
    const float step = std::min(kWidest, (kWidth - 20) / count), scale = step / kWidest;
    // Places count from 1, so first lies one step left of week 1. With five weeks it is 504 -
    // 103.2 * 3 = 194.4, which puts week 3 at the middle, 504.
    const float first = kLeft + kWidth / 2 - step * (count + 1) / 2;
    weeks.each([&](const Value::Key& place, const Value& week) {
        const RewardItem item = RewardItem::from(week[1]);
        const Vec2 at{first + step * static_cast<float>(place.number()), kWeekY - 14};
        add<Sprite>("tengift_niche.png").scaled(scale).at(at);
        add<KingResItem>(game, item).scaled(0.9f * scale).at(at);
        if (place.number() != content_["index"].integer()) {
            add<Sprite>("fb_xiaoguanheidiG.png").faded(0.55f).scaled(scale).at(at);
            return;
        }
        add<Sprite>("tengift_week.png").scaled(scale).at(at);
        add<Label>(text("benzhou"), 20).tinted({255, 222, 140}).outlined(1, kBlack).at(at + Vec2{0, 16 + 56 * scale});
        // Only this week's entry gets here, and only a gift of the kind that is claimed sets the
        // count.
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
