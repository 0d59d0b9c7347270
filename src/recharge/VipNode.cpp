/*
 * Builds the page of one VIP level from two panels, the privileges on the left and the gift on the
 * right. All texts and numbers are read from the rules during construction and stay as they are.
 * Only the claim button changes later: it starts with an empty look, so whoever creates the page
 * must call show() with the state of the gift. The page doesn't know whether the gift was claimed;
 * its owner decides that and also handles the tap.
 */
#include "recharge/VipNode.h"

#include <algorithm>

#include "core/FightSpeeds.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/BitmapLabel.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"
#include "widgets/KingResItem.h"
#include "widgets/RedDot.h"

namespace shanhe {
namespace {

// Together they are 720 wide, which leaves a gap of 20 between them on a page of 740.
constexpr Size kPrivileges{404, 384}, kGift{316, 384};

/// The battle speed that a VIP level unlocks; 0 for none.
int speedOf(int level) {
    // Searched from the back, so the last entry wins if several name the same level.
    const auto speed = std::find_if(kFightSpeeds.rbegin(), kFightSpeeds.rend(),
                                    [level](const FightSpeed& speed) { return speed.vip == level; });
    return speed == kFightSpeeds.rend() ? 0 : speed->rank;
}

NineSlice& addPanel(Node& page, Size size, float x, const std::string& title) {
    auto& panel = page.add<NineSlice>("vip_panel.png", size).at(x, size.height / 2);
    panel.add<Sprite>("main_pop_light.png").scaled(0.7f, 0.9f).at(size.width / 2, size.height - 36);
    panel.add<Label>(title, 24).tinted(kFontColor).outlined(1, kBlack).at(size.width / 2, size.height - 36);
    return panel;
}

}  // namespace

// addGift() sets claim_, which show() and onClaim() use without a check, so it has to run here.
VipNode::VipNode(Game& game, int level) : Fluent(game.engine), game_(game), level_(level) {
    sized(kSize);
    addPrivileges();
    addGift();
    add<BitmapLabel>("vip.fnt", join("VIP", level)).at(kSize.width / 2, kSize.height - 24).above(1);
}

void VipNode::addPrivileges() {
    const auto words = [this](const char* key, const TextArgs& args = {}) {
        return game_.texts.getLanguage(key, args);
    };
    auto& panel = addPanel(*this, kPrivileges, kPrivileges.width / 2, words("zunguitequan"));
    constexpr float kStep = 35, kSign = 34, kWords = 54;
    float y = kPrivileges.height - 82;
    // Each call places a sign and a text at y and then lowers y by a step: the lines stand at 302,
    // 267, 232 and so on. The label is returned so that the caller can put something beside it or
    // move it.
    const auto line = [&](const char* sign, const std::string& text) -> Label& {
        panel.add<Sprite>(sign).at(kSign, y);
        auto& label = panel.add<Label>(text, 20).tinted(kFontColor).anchored(0, 0.5f).shrunkTo(330).at(kWords, y);
        y -= kStep;
        return label;
    };

    const auto& constant = game_.rules.constant;
    const auto& amount = line("vip_dot.png", words("leijichongyuanbao"));
    // The sum of all steps up to this level, not the step from the level below.
    panel.add<Label>(std::to_string(constant.vipExpInAll(level_)), 22)
        .tinted({255, 210, 90})
        .anchored(0, 0.5f)
        .at(kWords + amount.size().width + 10, amount.position().y);
    // The mark of the level below opens the second line, and the text is then moved to its right.
    // Only half the mark's width counts because it is drawn at half scale. By then line() has
    // already lowered y, hence the step added back.
    const auto& mark =
        panel.add<BitmapLabel>("vip.fnt", join("VIP", level_ - 1)).scaled(0.5f).anchored(0, 0.5f).at(kWords, y);
    line("vip_dot.png", words("baohansuoyouteq")).at(kWords + mark.size().width / 2 + 8, y + kStep);

    // Rows count from 1, VIP levels from 0.
    const Value& row = game_.rules.table("viptequanconf")["confs"][level_ + 1];
    // The stamina limit is put together from the base value and this level's addition; the other
    // counts are taken from the row as they stand.
    const std::pair<const char*, Value> privileges[]{
        {"meirikegoumaitili", row["tilibuy"]},
        {"meirigoumaitt", row["ttbuy"]},
        {"meirishuaxindhsd", row["duihuanshangdian"]},
        {"wanjiatilishangxian", constant.integer("BASE_TILI") + constant.tiliTequan(level_)},
        {"meiriqiangzhizs", row["zhengshou"]["c1"]}};
    for (const auto& [key, count] : privileges) line("vip_star.png", words(key, {{"count", count}}));
    // speedOf() gives 0 for a level that unlocks no speed, and the line is then left out.
    if (const int speed = speedOf(level_)) line("vip_star.png", words("kaiqizhandoubeisu", {{"speed", speed}}));
}

void VipNode::addGift() {
    constexpr float kStep = 128, kTop = 268;
    // The flag has at least two digits: level 7 gives "07", level 12 gives "12".
    const std::string flag = (level_ < 10 ? "0" : "") + std::to_string(level_);
    auto& panel = addPanel(*this, kGift, kSize.width - kGift.width / 2, game_.texts.getLanguage("zunguilibao"));
    Vec2 place{(kGift.width - kStep) / 2, kTop};
    int count = 0;
    for (const RewardItem& item : game_.rules.constant.vipLibao(level_)) {
        // Two gifts stand in a row, filled from the left. The fourth has count 3, so it goes to
        // column 1 and row 1, at 94 + 128 = 222 and 268 - 128 = 140.
        panel.add<KingResItem>(game_, item)
            .withName()
            .at(place + Vec2{kStep * static_cast<float>(count % 2), -kStep * static_cast<float>(count / 2)});
        ++count;
    }
    claim_ = &panel.add<Button>(game_, ButtonLook{}).at(kGift.width / 2, 42).named(join("claim", level_));
    // The flag is captured by value, since the function outlives this method's locals.
    claim_->add<RedDot>(game_, [this, flag] { return game_.tips.hasflag("H", "VIP", flag); })
        .scaled(0.36f)
        .at(112, 46)
        .named("hot");
}

void VipNode::show(Gift gift) {
    // In the order of the enum Gift, whose value is the index: a new state needs its picture at
    // the same place.
    const char* pictures[]{"lingqu_wenzi1", "lingqu_wenzi1kase", "lingqu_wenzi0"};
    claim_->setLook({game_.texts.getPicNameByLang(pictures[static_cast<int>(gift)])});
    claim_->setEnabled(gift == Gift::ready);
}

}  // namespace shanhe
