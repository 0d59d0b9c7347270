/*
 * The weekly matches for points, in which players meet with their own forces as they are.
 * `kScoreStage` gives the shared live mode what it needs: `refusal` checks the hours and the rest,
 * `finish` books points and the streak. All of them go through `recordOf`, which turns a record of
 * another week into an empty one, so no job has to clear the points. Places come from the world's
 * list by points, the chests from the day's victories.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/contests/Championship.h"
#include "server/features/Matching.h"
#include "server/goods/Chests.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/goods/Waits.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kPanel[] = "pvpscore";

DailyChests chests(const World& world) {
    return {world.rules, kScoreVictory};
}

/// {week, score, liansheng, cd} of this week.
Value recordOf(const World& world, const Player& player) {
    const auto monday = ChampionshipWeek(world.control.now()).monday();
    const auto& record = player.records[kPanel];
    return record["week"].integer() == monday ? record : Value::map({{"week", monday}});
}

/// After the last for who has no points yet.
int rankOf(const World& world, const Player& player) {
    const auto all = byPoints(world, ChampionshipWeek(world.control.now()));
    const auto uid = player.userinfo["userid"].text();
    // Whoever isn't in the list is found at its end: with 7 in it he is 8th.
    return static_cast<int>(std::ranges::find(all, uid, &std::pair<int, std::string>::second) - all.begin()) + 1;
}

bool isOpenTo(const World& world, const Player& player) {
    return player.isReadyFor("pvp_final", world.rules);
}

// Zero lets him play. The window of the week matters for the matches alone: `enter` asks just
// `isOpenTo`, so the panel can be seen outside it.
int refusal(const World& world, const Player& player) {
    if (!isOpenTo(world, player)) return kClosed;
    if (!ChampionshipWeek(world.control.now()).isScoring()) return kNotBegun;
    return recordOf(world, player)["cd"].integer() > world.control.now() ? kResting : 0;
}

Rival computer(World& world, const Player& player) {
    constexpr int kCarelessness = 80;
    // Nothing is evened here, so the computer's side answers to the player's real strength.
    auto rival = counterpartOf(rivalOf(player), world.rules, world.random);
    rival.carelessness = kCarelessness;
    return rival;
}

Value finish(Call& call, const Room& room, int chair) {
    constexpr int kWon = 8, kLost = 3, kLongest = 4;
    auto& player = call.player;
    const bool isVictory = room.battle().winner() == chair;
    // Has to be read before the new points are stored, as `rank` below is read after; the climb is
    // the difference.
    const int oldRank = rankOf(call.world, player);
    auto record = recordOf(call.world, player);
    const int score = record["score"].toInt();
    // This victory counts in its own streak, and a defeat sets it back to 0.
    const int streak = isVictory ? record["liansheng"].toInt() + 1 : 0;
    // Victories in a row bring more each time.
    const int after = std::max(0, score + (isVictory ? kWon + std::min(streak, kLongest) : -kLost));
    record.set("score", after).set("liansheng", streak).set("cd", call.action.now() + kScoreRest);
    player.records.set(kPanel, std::move(record));
    did(call, "guanjun");
    if (isVictory) did(call, kScoreVictory);
    const int rank = rankOf(call.world, player);
    // The week's first match ranks whoever had no rank: after a defeat that isn't a climb.
    const int climbed = isVictory ? oldRank - rank : std::min(0, oldRank - rank);
    return Value::map(
        {{"win", isVictory}, {"score", after}, {"addscore", after - score}, {"rank0", climbed}, {"rank1", rank}});
}

Value info(Call& call) {
    const auto now = call.action.now();
    const ChampionshipWeek week(now);
    const auto record = recordOf(call.world, call.player);
    // The window's start and a fixed number of hours after it, worked out from the present week
    // rather than stored.
    return Value::map({{"starttime", week.window()},
                       {"endtime", week.window() + ChampionshipWeek::kScoreHours * kHour},
                       {"cd", record["cd"].integer()},
                       {"myrank", rankOf(call.world, call.player)},
                       {"score", record["score"].toInt()},
                       {"liansheng", record["liansheng"].toInt()},
                       {"totalwin", chests(call.world).count(call.player, now)},
                       {"scorereqs", chests(call.world).states(call.player, now)}});
}

// Unlike `refusal` this doesn't look at the rest, so a resting player can still see his panel and
// pay to end it.
Value enter(Call& call) {
    if (!isOpenTo(call.world, call.player)) return refused(kClosed);
    enterPanel(call, kPanel);
    return info(call);
}

Value claim(Call& call) {
    RewardList bonus;
    if (const int code = chests(call.world).claim(call, call.data["index"].toInt(), bonus)) return refused(code);
    // Built after the claim, so the chests are shown in their new state.
    return info(call).set("bonus", rewardsValue(bonus));
}

Value endRest(Call& call) {
    auto record = recordOf(call.world, call.player);
    const auto now = call.action.now();
    // When the rest is over already nothing is charged and the old time is sent back, so a late
    // request does no harm.
    if (record["cd"].integer() > now) {
        const auto& rules = call.world.rules;
        const int price = rules.constant.integer("PVPSCORE_CLEAR");
        if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price, .op = {}}}, rules))
            return refused(code);
        // The present moment is enough to free him, because `refusal` holds back only while `cd`
        // is later than now. If the payment is refused, the rest goes on.
        record.set("cd", now);
        call.player.records.set(kPanel, record);
    }
    return Value::map({{"cd", record["cd"].integer()}});
}

Value rank(Call& call) {
    constexpr std::size_t kListed = 50;
    auto rows = Value::list();
    // Just this week's points count, and the list is cut after 50.
    for (const auto& [score, uid] : byPoints(call.world, ChampionshipWeek(call.action.now()))) {
        if (rows.size() == kListed) break;
        rows.add(Value::map({{"uinfo", uinfoOf(call.world, uid)}, {"score", score}}));
    }
    return Value::map({{"rankusers", std::move(rows)}});
}

}  // namespace

// The null stands where the ranked mode has its `prepare`: these teams are left unchanged.
const LiveMode kScoreStage{
    kPanel,   "pvpscoreroom", refusal, [](const World&, const Player& player) { return rivalOf(player); },
    computer, nullptr,        finish};

void addScoreStage(Features& features) {
    addLiveMode(features, kScoreStage);
    features["pvpscore#enter"] = enter;
    features["pvpscore#req"] = claim;
    features["pvpscore#clear"] = endRest;
    features["pvpscore#rank"] = rank;
}

}  // namespace shanhe::server
