/*
 * Ranked matches, where both sides fight on even terms and cups decide the tier. The table
 * `kRanked` hands the functions here to the shared live mode: `refusal` says who may play,
 * `player` and `computer` describe the sides, `prepare` evens the teams and `finish` books the
 * result. Cups and the rest after a match lie in the player's record under `kPanel`; the victories
 * of the day are counted as deeds and open the chests. A clockwork compares the month with the
 * stored season and, when a new one has begun, sends rewards and lowers the cups.
 */
#include <algorithm>
#include <chrono>

#include "rules/Rules.h"
#include "server/contests/MatchReplays.h"
#include "server/features/Matching.h"
#include "server/goods/Chests.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/goods/Tiers.h"
#include "server/goods/Waits.h"
#include "server/kept/Calendar.h"
#include "server/world/Chatter.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kPanel[] = "pvprank";

const Value& bonuses(const World& world) {
    return world.rules.table("pvprankbonus");
}

DailyChests chests(const World& world) {
    return {world.rules, kRankedVictory};
}

// Zero means that he may play. `finish` sets `cd` to the end of the rest, so a time that has been
// reached no longer holds him back.
int refusal(const World& world, const Player& player) {
    if (!player.isReadyFor("pvp_rank", world.rules)) return kClosed;
    return player.records[kPanel]["cd"].integer() > world.control.now() ? kResting : 0;
}

// The level shown is the same for both sides, whatever the lord's own is. `cup` is more than
// decoration: `finish` reads it back from the room to reckon the change.
Rival evenRival(Rival rival, int cup, const Rules& rules) {
    rival.force = levelled(rival.force, rules);
    rival.who.set("lvl", kEvenLord).set("cup", cup).set("duanwei", tierOf(cup, rules));
    return rival;
}

Rival player(const World& world, const Player& player) {
    return evenRival(rivalOf(player), cupsOf(player), world.rules);
}

/// As good as others of the player's rank.
Rival computer(World& world, const Player& player) {
    const int cup = cupsOf(player);
    const auto own = evenRival(rivalOf(player), cup, world.rules);
    // Made from the player's evened side, then evened itself, as its force is a new one. It
    // carries the player's own number of cups, so the result is reckoned as between equals.
    auto rival = evenRival(counterpartOf(own, world.rules, world.random, evenOut), cup, world.rules);
    rival.carelessness = carelessnessOf(tierOf(cupsOf(player), world.rules), world.rules);
    return rival;
}

void prepare(Action&, Room::Setup& setup) {
    for (auto& team : setup.teams) evenOut(team);
}

/// Experience for the day's first victories; more of them pay in cups alone.
void teach(Call& call, bool isVictory) {
    constexpr int kPaid = 10, kShare = 20;
    auto& player = call.player;
    const auto& rules = call.world.rules;
    // `finish` counts the victory before it calls this, so the number includes the one at hand: at
    // 10 it still pays, at 11 no more.
    if (!isVictory || player.today(call.action.now())[kRankedVictory] > kPaid) return;
    const int needed = rules.constant.userExp(static_cast<int>(player.amount("lvl")));
    // A twentieth of what the level needs, rounded down: 1010 gives 50.
    give(player, {{.kind = "exp", .count = needed / kShare, .op = {}}}, rules);
}

Value finish(Call& call, const Room& room, int chair) {
    auto& player = call.player;
    const auto& rules = call.world.rules;
    const bool isVictory = room.battle().winner() == chair;
    const int before = cupsOf(player);
    // Taken from the room and not from the other's record, which `finish` may have changed already
    // when two players fought.
    const int foe = room.about()[otherChair(chair)]["cup"].toInt();
    // Cups don't fall below zero. The reply tells the real difference: a loss of 10 from 4 cups is
    // shown as -4.
    const int after = std::max(0, before + cupsFor(isVictory, before, foe, rules));
    // Read before `teach`, whose experience may raise it; the reply sets the two levels side by
    // side.
    const auto lvl = player.amount("lvl");
    // A changed copy is put back whole, so what else the record holds is kept.
    auto record = player.records[kPanel];
    record.set("cup", after).set("cd", call.action.now() + kRankedRest);
    player.records.set(kPanel, std::move(record));
    did(call, "paiweisai");
    if (isVictory) did(call, kRankedVictory);
    teach(call, isVictory);
    // Told by the first of two players.
    if (chair == room.chair()) keepMatch(call, kPanel, room);
    const int tier = tierOf(after, rules), oldTier = tierOf(before, rules);
    // Told on reaching the tier, not while staying in it. Whoever drops out and climbs back is
    // announced again.
    if (tier == kLegend && oldTier != kLegend)
        announce(call.action, "PVPRANK_FIRST_CHUANSHUO", Value::list({namedIn(player)}));
    return Value::map({{"win", isVictory},
                       {"cup", after},
                       {"addcup", after - before},
                       {"duanwei0", oldTier},
                       {"duanwei1", tier},
                       {"lvl0", lvl},
                       {"lvl1", player.amount("lvl")}});
}

Value info(Call& call) {
    const auto now = call.action.now();
    const int cup = cupsOf(call.player);
    return Value::map({{"todaywin", chests(call.world).count(call.player, now)},
                       {"reqs", chests(call.world).states(call.player, now)},
                       {"duanwei", tierOf(cup, call.world.rules)},
                       {"cup", cup},
                       {"cupconf", Value::map({{"confs", call.world.rules.table("pvprankconf")}})},
                       {"cd", call.player.records[kPanel]["cd"].integer()}});
}

Value enter(Call& call) {
    if (!call.player.isReadyFor("pvp_rank", call.world.rules)) return refused(kClosed);
    enterPanel(call, kPanel);
    return info(call);
}

Value claim(Call& call) {
    const int index = call.data["index"].toInt();
    RewardList more;
    // The index that equals the number of chests brings extra pvpcoin, by the tier he has when he
    // claims and not when he won.
    if (index == static_cast<int>(chests(call.world).rows.size())) {
        const auto tier = tierOf(cupsOf(call.player), call.world.rules);
        more.push_back(
            {.kind = "pvpcoin", .count = bonuses(call.world)["lianshengpvpcoin"][tier]["pvpcoin"].integer(), .op = {}});
    }
    RewardList bonus;
    if (const int code = chests(call.world).claim(call, index, bonus, more)) return refused(code);
    // The state is built after the claim, so the client gets the chests as they are now.
    return info(call).set("bonus", rewardsValue(bonus));
}

/// The lords with the most cups, those of the computer among them.
Value famous(Call& call) {
    constexpr std::size_t kListed = 50;
    auto rows = Value::list();
    for (const auto& [cup, uid] : byCups(call.world)) {
        if (rows.size() == kListed) break;
        rows.add(Value::map({{"uinfo", uinfoOf(call.world, uid)}, {"cup", cup}}));
    }
    return Value::map({{"mycup", cupsOf(call.player)}, {"rankusers", std::move(rows)}});
}

/// A season is a month.
std::int64_t seasonOf(std::int64_t now) {
    const std::chrono::sys_days day{std::chrono::days(dayOf(now))};
    const std::chrono::year_month_day date(day);
    return static_cast<int>(date.year()) * 12 + static_cast<int>(static_cast<unsigned>(date.month())) - 1;
}

void endSeason(Action& action) {
    const auto season = seasonOf(action.now());
    const auto last = action.world.shared[kPanel]["season"].integer();
    // A clock that is put back a little comes to the same midnight twice.
    if (last == season || last == season + 1) return;
    auto shared = action.world.shared[kPanel];
    // Stored before the letters go out, so the next tick finds the season already ended and
    // doesn't send them again.
    action.edit(kPanel) = (shared.isMap() ? shared : Value::map()).set("season", season);
    // Zero means that no season was stored before, so there is none to reward. A stored season
    // further ahead is only set right.
    if (last == 0 || last > season) return;
    int legend = 0;
    for (const auto& [cup, uid] : byCups(action.world)) {
        const int tier = tierOf(cup, action.world.rules);
        // Counted before the player is looked up, so a lord of the computer takes up a place among
        // the legends too.
        legend += tier == kLegend;
        const auto* found = action.world.players.byId(uid);
        if (!found || !found->records.has(kPanel)) continue;
        auto& player = action.edit(*found);
        // A place without a reward in the table gets no letter.
        const auto letter = [&](int number, const char* rows, int place) {
            const auto bonus = rewardFor(bonuses(action.world)[rows], place);
            if (!bonus.empty())
                sendMail(player, action.now(), Value::map({{"tempno", number}, {"rank", place}}), bonus);
        };
        const auto& numbers = action.world.rules.constant["MAIL_INDEX"];
        // The page names the rewards by the numbers on the cups; the legend's cup has none, and leads.
        letter(numbers["QUALIFYING_SEASON"].toInt(), "bonus", std::max(tier - 1, 1));
        // A legend gets this second letter besides the first, by his place among the legends.
        if (tier == kLegend) letter(numbers["QUALIFYING_LEGEND"].toInt(), "toprankbonus", legend);
        // The next one begins nearer to the others.
        player.records.child(kPanel).set("cup", cup * 2 / 3);
    }
}

}  // namespace

const LiveMode kRanked{kPanel, "pvprankroom", refusal, player, computer, prepare, finish};

void addRanked(Features& features) {
    addLiveMode(features, kRanked);
    features["pvprank#enter"] = enter;
    features["pvprank#req"] = claim;
    features["pvprank#finalrank"] = famous;
    features["pvprank#replay"] = [](Call& call) { return matchesOf(call, kPanel); };
    features["pvprank#play"] = [](Call& call) { return playMatch(call, kPanel, "pvpreplay"); };
    features["pvpreplay#close"] = [](Call&) { return Value(); };
    // Called by the clock, again and again within a month; `endSeason` finds out by itself whether
    // there is something to do.
    features.clockworks[kPanel] = endSeason;
}

}  // namespace shanhe::server
