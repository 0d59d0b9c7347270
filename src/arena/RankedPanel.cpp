/*
 * Runs the page for ranked matches: the tier emblem, the day's chests, the rest between matches
 * and the start of a search. Every new state from the server, be it from opening, a claimed chest
 * or a new day, goes through take(), which stores it and refreshes emblem and chests. When the
 * player comes from a match, showResult() puts the former tier over the page and leaveTier() later
 * swaps it for the present one.
 */
#include "arena/RankedPanel.h"

#include "arena/HallOfFame.h"
#include "arena/MatchList.h"
#include "arena/MatchWait.h"
#include "arena/ResultPopup.h"
#include "arena/TierEmblem.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Countdown.h"
#include "ui/Frames.h"
#include "ui/Ui.h"
#include "widgets/ChestBar.h"
#include "widgets/RewardTable.h"

namespace shanhe {
namespace {

constexpr char kMode[] = "pvprank";
constexpr int kLastChest = 4;

/// Where the cup stands, and the way into a match below it.
Vec2 cupPlace(Size screen) {
    // The emblem, the start button and the rest clock all take their x from here, so they stay in
    // one column.
    return {screen.width - 190, screen.height / 2 + 20};
}

const Value& endsOf(const Value& info) {
    return info["cupconf"]["confs"]["duan"];
}

}  // namespace

RankedPanel::RankedPanel(Game& game, const Value& info, const Value& result, std::function<void()> back)
    : ToolPage(game, "gl_pws", reported("排位赛"), std::move(back)), info_(info) {
    named("ranked");
    const Vec2 cup = cupPlace(size());
    addLord({390, size().height / 2 + 21}, {286, 386});
    addTools({{"res_saijijiangli", [this] { showRewards(); }},
              chat(),
              {"res_chuanshuodating", [this] { toast(text("zanweikaiqi")); }},
              {"res_mingrentang",
               [this] {
                   askOnce("pvprank#finalrank", {}, [this](const Reply& reply) {
                       if (reply) open<HallOfFame>(HallOfFame::kCups, reply.data());
                   });
               }},
              {"res_luxiang",
               [this] {
                   askOnce("pvprank#replay", {}, [this](const Reply& reply) {
                       if (reply) open<MatchList>(reply.data()["replay"]);
                   });
               }},
              {"res_paihangbang", [this] { openLayer("RankLayer", {.index = 1}); }},
              store()});
    // The emblem must exist before addChests(), which ends in take() and so already draws on it.
    tier_ = &add<TierEmblem>(game);
    tier_->at(cup);
    addChests();
    add<Button>(game, plateLook(Plate::main, {230, 76}))
        .titled(text("kaishipipei"), 30)
        .at(cup.x, 66)
        .named("start")
        .onTap([this] { start(); });
    addRest();
    renewDaily(*this, kMode, [this](const Value& today) { take(today); });
    // Comes last, since it needs the emblem in its place and info_ filled. A result without
    // "addcup" shows nothing.
    if (result.has("addcup")) showResult(result);
}

void RankedPanel::addChests() {
    const Value& bonuses = game.rules.table("pvprankbonus");
    chests_ = &add<ChestBar>(
        *this, ChestBar::Look{.rows = bonuses["leijibonus"], .unit = "chest_sheng", .claim = "pvprank#req"},
        [this](const Value& data) { take(data); });
    chests_->at(ChestBar::kSize.width / 2 + 16, ChestBar::kSize.height / 2 + 12);
    const int more = bonuses["lianshengpvpcoin"][info_["duanwei"].toInt()]["pvpcoin"].toInt();
    // The last chest also holds the coins that the table gives for the player's tier, if there are
    // any.
    if (more > 0) chests_->addReward(kLastChest, {.kind = "pvpcoin", .count = more});
    take(info_);
}

void RankedPanel::addRest() {
    rest_ = &add<Countdown>(game, 19.0f, [this](std::int64_t left) {
        // An empty text once the time is up makes the clock vanish without removing it; start()
        // still reads it.
        return left > 0 ? join(text("lengqueshijian"), "：", clockTime(left)) : std::string();
    });
    rest_->until(info_["cd"].integer())
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(cupPlace(size()).x, 122)
        .named("rest");
}

void RankedPanel::take(const Value& info) {
    // Stored because showResult() reads the cups and the tier limits from it.
    info_ = info;
    tier_->show(info["duanwei"].toInt(), info["cup"].toInt(), endsOf(info));
    const int wins = info["todaywin"].toInt();
    chests_->show(wins, info["reqs"], text("jinrishengchang", {{"totalwin", wins}}));
}

void RankedPanel::start() {
    endLesson();
    // While the rest lasts, a tap brings only a message. After it, a search that is already open
    // keeps a second one from being added.
    if (rest_->left() > 0) return toast(text("eytxlqcf"));
    if (!child("matchWait")) add<MatchWait>(game, kMode, MatchWait::Faces::passing).above(zorder::kPopup - 1);
}

void RankedPanel::showRewards() {
    const Value& bonuses = game.rules.table("pvprankbonus");
    open<RewardTable>(text("jiangliyulan"),
                      std::vector<RewardTable::Page>{
                          {text("saijijiangli"), text("saijiijanglijz"), bonuses["bonus"], "dixduanwei"},
                          {text("chuanshuojiangli"), text("chuanshuojianglims"), bonuses["toprankbonus"], "dixming"}});
}

void RankedPanel::showResult(const Value& result) {
    // Tiers count downwards, so a smaller number is better: from 12 to 11 the player has risen,
    // from 11 to 12 he has fallen.
    const int before = result["duanwei0"].toInt(), now = result["duanwei1"].toInt();
    auto& old = add<TierEmblem>(game);
    old.at(tier_->position());
    // The old emblem combines the tier before the match with the cups of the present state.
    old.show(before, info_["cup"].toInt(), endsOf(info_));
    oldTier_ = Ref<Node>(old);
    tier_->hidden();
    // The new level is told in place of the cups.
    if (result["lvl0"].toInt() < result["lvl1"].toInt()) return;
    add<ResultPopup>(
        game, static_cast<bool>(result["win"]),
        std::vector<ResultPopup::Change>{{"dangqianjiangbei", result["cup"].integer(), result["addcup"].integer()}},
        [this, risen = now < before] { leaveTier(risen); })
        .above(zorder::kPopup - 1);
}

void RankedPanel::leaveTier(bool risen) {
    // Takes the old emblem away and uncovers the new one in the same step, so the place is never
    // empty or doubly filled.
    const auto change = [this] {
        if (oldTier_) oldTier_->remove();
        tier_->hidden(false);
    };
    // After a fall or an unchanged tier the emblems swap at once, without glow or animation.
    if (!risen) return change();
    const Vec2 cup = tier_->position() + TierEmblem::kCup;
    auto& glow = add<Sprite>("glow.png").glowing().scaled(2).faded(0).at(cup);
    // The swap falls after 0.2 + 0.8 = 1 s, when the glow is at its brightest and hides the
    // change. Only then is the mark struck, on the emblem that has just appeared.
    glow.run(sequence({delay(0.2s), fadeIn(0.8s), call([this, change] {
                           change();
                           tier_->strikeMark();
                       }),
                       fadeOut(0.5s), ink::removeSelf()}));
    // Starts together with the glow, and its 14 pictures take 1 s, so it ends about when the
    // emblems swap.
    playOnce(*this, {.name = "duanweitisheng", .count = 14, .each = 1s / 14.0}, cup).scaled(1.25f);
}

}  // namespace shanhe
