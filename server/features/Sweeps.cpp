/*
 * Lets players take a stage's rewards without fighting, buy more elite tries and open star chests.
 * kLines drives it: addSweeps binds the same handlers under each line's header except the
 * prologue's, and lineOf finds the line again when a request comes. Elite tries aren't stored as a
 * balance; eliteTries reckons them from today's counts of purchases and victories, so sweep,
 * showTries and buyTries share those counters.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/features/Campaign.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

// What the campaign gives without a battle: sweeps, more tries and the chapters' chests.

namespace shanhe::server {
namespace {

constexpr int kTriesOfPurchase = 3;
constexpr int kPurchasesOfDay = 10;
constexpr int kVipWhoSweeps = 4;

int& today(Call& call, const char* deed) {
    return call.player.today(call.action.now())[deed];
}

/// Three stars let anyone sweep a stage. The elite line has no conditions to meet.
bool maySweep(const Call& call, const CampaignLine& line, const StageBonus& stage) {
    const auto& campaign = call.player.campaign;
    const int stars = calstar_count((campaign.*line.progress).get_xg_star_count(stage.dg, stage.xg));
    // One star is enough on the elite line; elsewhere one or two stars need VIP level 4.
    if (line.isElite) return stars > 0;
    // The fuben line stays shut to sweeps until istongguan(1) holds.
    if (line.progress == &Campaign::fuben && !campaign.fuben.istongguan(1)) return false;
    return stars == 3 || (stars > 0 && call.player.amount("vip") >= kVipWhoSweeps);
}

/// The stage's rewards so many times, or as often as stamina and tries allow.
template <int kRuns>
Value sweep(Call& call) {
    auto& player = call.player;
    const auto& rules = call.world.rules;
    const auto& line = lineOf(call);
    const auto* stage = line.stage(call);
    if (!stage || !maySweep(call, line, *stage)) return refused(kClosed);
    const auto now = call.action.now();
    const int price = rules.constant.integer("FUBEN_BEGIN_TILI") + rules.constant.integer("FUBEN_END_TILI");
    // Whole runs only: with a price of 6 and 45 stamina, 45 / 6 gives 7, so sweep<10> makes 7 runs
    // and sweep<1> makes 1.
    int runs = std::min(kRuns, stamina(player, now, rules) / price);
    if (runs <= 0) return refused(kNoStamina);
    // Must come before countVictories, which uses up the tries that eliteTries counts.
    if (line.isElite) runs = std::min(runs, eliteTries(call));
    if (runs <= 0) return refused(kNoMoreToday);

    auto result = Value::map({{"lvl0", player.amount("lvl")}});
    auto all = Value::list();
    countVictories(call, line, runs);
    for (int run = 0; run < runs; ++run) {
        spendStamina(player, price, now, rules);
        all.add(rewardsValue(give(player, stage->tongguan, rules)));
    }
    result.set("lvl1", player.amount("lvl"));
    // Lists count from 1, so all[1] is the single run's bonus.
    return kRuns == 1 ? result.set("bonus", all[1]) : result.set("totalbonus", std::move(all));
}

/// Nobody pays for tries while he has nearly all of the day's.
bool hasRoomForTries(Call& call) {
    // With 10 free tries a day, a purchase of 3 is open at 7 left and closed at 8, so buying can't
    // lift the tries above 10.
    return eliteTries(call) + kTriesOfPurchase <= call.world.rules.constant.integer("JYFUBEN_FREE_COUNT");
}

Value showTries(Call& call) {
    call.player.flag(kEliteIsNew, false);
    const bool canBuy = today(call, "jyfubenbuy") < kPurchasesOfDay && hasRoomForTries(call);
    return Value::map({{"count", eliteTries(call)}, {"canbuy", canBuy}});
}

Value buyTries(Call& call) {
    const auto& rules = call.world.rules;
    if (today(call, "jyfubenbuy") >= kPurchasesOfDay) return refused(kNoMoreToday);
    if (!hasRoomForTries(call)) return refused(kAtHighest);
    const int price = rules.constant.integer("JYFUBEN_BUY_PRICE");
    if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price, .op = {}}}, rules)) return refused(code);
    // Raised only after the payment; eliteTries turns it into three more tries, which showTries
    // then reports.
    ++today(call, "jyfubenbuy");
    return showTries(call);
}

Value openChest(Call& call) {
    const auto& line = lineOf(call);
    auto& progress = call.player.campaign.*line.progress;
    const int dg = call.data["dg"].toInt(), box = call.data["index"].toInt();
    if (progress.is_star_bonus_req(dg, box)) return refused(kAlreadyTaken);
    if (!progress.can_req_star_bonus_lvl(dg, box)) return refused(kClosed);
    // The chest is entered in the progress under a key such as "s3-2", for dg 3 and index 2.
    progress.set("s" + std::to_string(dg) + "-" + std::to_string(box), 0);
    const auto& bonus = (call.world.rules.stages.*line.stages).chest(dg, box);
    return Value::map({{"bonus", rewardsValue(give(call.player, bonus, call.world.rules))}});
}

}  // namespace

int eliteTries(Call& call) {
    const int all =
        call.world.rules.constant.integer("JYFUBEN_FREE_COUNT") + kTriesOfPurchase * today(call, "jyfubenbuy");
    // With 10 free tries, 2 purchases and 12 victories, 10 + 6 - 12 leaves 4. The floor of 0 keeps
    // callers from seeing a negative count.
    return std::max(0, all - today(call, "jyfuben"));
}

void countVictories(Call& call, const CampaignLine& line, int times) {
    did(call, kVictory, times);
    // The elite line's are its tries of today, too.
    if (line.isElite) did(call, "jyfuben", times);
    if (line.progress == &Campaign::fuben) did(call, "fuben", times);
}

void addSweeps(Features& features) {
    for (const auto& line : kLines) {
        if (line.isPrologue) continue;
        const std::string header = line.header;
        features[header + "#sao1"] = sweep<1>;
        features[header + "#sao10"] = sweep<10>;
        // A video would double a victory's reward. There are none, and what pays for nothing mustn't give anything.
        features[header + "#sao1ad"] = [](Call&) { return refused(kClosed); };
        if (line.hasReplays) features[header + "#req"] = openChest;
    }
    features["jyfubenroom#enterroom"] = showTries;
    features["jyfubenroom#buy"] = buyTries;
}

}  // namespace shanhe::server
