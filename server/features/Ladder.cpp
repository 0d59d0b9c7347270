/*
 * Runs a ladder on which players challenge those near their rank and take their places by winning.
 * enter() offers foes, start() checks the choice and opens a battle against a defender who isn't
 * asked, and finish() moves the ranks and reports to the one challenged. Rank, best rank, reports,
 * claimed rewards and unpaid days lie in the player's "tt" record, while challenges and purchases
 * are counted by the day. The clock calls payRanks(), which only notes what is due; claimPay()
 * hands it out.
 */
#include <algorithm>
#include <set>

#include "rules/Rules.h"
#include "server/contests/LadderRanks.h"
#include "server/contests/Rooms.h"
#include "server/goods/Chests.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Chatter.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kNoMorePurchases = 2031;
constexpr int kRankChanged = 16001;
constexpr char kRoom[] = "ttroom";
constexpr char kRecord[] = "tt";
// Is 1 from start() until the challenge is counted, by finish() or by endChallenge(). It tells a
// challenge that was broken off from one already counted.
constexpr char kUnderWay[] = "ttunderway";
// Purchases of the day: each adds one challenge and makes the next one dearer.
constexpr char kBought[] = "ttbuy";

const Value& bonuses(const World& world) {
    return world.rules.table("ttbonus");
}

/// For the challenges of a day, won or lost.
DailyChests chests(const World& world) {
    return {world.rules, kLadderChallenge};
}

// With 5 a day, 2 bought and 4 counted, 3 are left. A challenge still under way isn't taken off
// yet, so start() calls endChallenge() before it asks.
int remaining(Call& call) {
    auto& today = call.player.today(call.action.now());
    return call.world.rules.constant.integer("TT_INIT_COUNT") + today[kBought] - today[kLadderChallenge];
}

/// The one whose battle he has left and can go on with; nil without one.
Value oldFoe(const Call& call) {
    const auto* room = roomOf(call.world, call.player, kRoom);
    // Lists here count from 1, and start() puts the player first, so the foe is number 2. The
    // entry also holds the rank he was challenged at.
    return room ? room->about()[2] : Value();
}

/// A challenge counts when it is over: fought to its end, given up for another, or lost with the server.
void endChallenge(Call& call) {
    // Reads and clears the mark in one step, so that a second call finds nothing and the challenge
    // counts once.
    if (std::exchange(call.player.today(call.action.now())[kUnderWay], 0)) did(call, kLadderChallenge);
}

std::int64_t payday(const World& world, std::int64_t day) {
    return momentOf(day, world.rules.constant.integer("TT_BIGBONUSTIME"));
}

/// By each row of the rewards for a rank that was reached for the first time.
Value topStates(const World& world, const Player& player) {
    const auto& record = player.records[kRecord];
    auto states = Value::list();
    bonuses(world)["toprankbonus"].each([&](const Value::Key& row, const Value& reward) {
        // Who has never climbed has no best yet and is taken to stand at the rank where everybody
        // enters.
        const int best = record["best"].toInt(world.rules.constant.integer("TT_ENTER_RANK_MIN"));
        states.add(Value::map({{"canreq", best <= reward["count"].toInt()}, {"isreq", record["claimed"].has(row)}}));
    });
    return states;
}

// Has to follow each change to the best rank, the claimed rows or the pay, or the client keeps
// showing an old hint.
void flagRewards(const World& world, Player& player) {
    const auto states = topStates(world, player);
    player.flag("H:QIYU:TT:TOPRANKBONUS", std::ranges::any_of(states.items(), [](const Value& state) {
                    return state["canreq"] && !state["isreq"];
                }));
    player.flag("H:QIYU:TT:PAY", player.records[kRecord].has("pay"));
}

Value entrant(const World& world, int rank) {
    const auto rival = defenderOf(world, rank);
    auto entry = rival.who;
    // The rank goes along because the client names it again in "tt#start", where it is needed for
    // a foe who is no player.
    return entry.set("rank", rank)
        .set("zhanli", rival.force.get_team_zhanli(entry["lvl"].toInt(), rival.force.getAttackTeamNO()));
}

/// One out of each band before the player, and somebody behind him.
std::set<int> offered(const Call& call, int own) {
    // The rank of entry is shared by those who never climbed, so the last rank that one alone can
    // hold is the one before it.
    const int last = call.world.rules.constant.integer("TT_ENTER_RANK_MIN") - 1;
    std::set<int> ranks;
    call.world.rules.constant["TT_RANDOM_RANGE"].each([&](auto&, const Value& band) {
        // A band is a part of the player's own rank: at rank 200, 0.5 to 0.75 gives 100 to 150.
        // The upper end is clamped to no less than the lower, so the range can't be turned round.
        const int from = std::clamp(static_cast<int>(own * band["s"].number()), 1, last);
        const int to = std::clamp(static_cast<int>(own * band["e"].number()), from, last);
        // A rank already taken, or his own, is passed over towards the worse ones. At rank 1 a
        // band before him shrinks to 1 itself and moves on to 2.
        int rank = call.world.random.between(from, to);
        while (rank == own || ranks.contains(rank)) ++rank;
        // If the search runs off the end of the ladder, this band offers nobody and the list is
        // shorter.
        if (rank <= last) ranks.insert(rank);
    });
    return ranks;
}

Value enter(Call& call) {
    const auto& world = call.world;
    if (!call.player.isReadyFor("tt_open", world.rules)) return refused(kClosed);
    const auto now = call.action.now();
    const int own = ladderRankOf(call.player, world.rules);
    auto enemies = Value::list();
    const Value old = oldFoe(call);
    // With no battle to go back to, a mark that is still set belongs to a lost challenge. It is
    // counted before the reply tells how many remain.
    if (old.isNil()) {
        endChallenge(call);
    } else {
        enemies.add(old);
    }
    for (const int rank : offered(call, own)) {
        // The old foe already leads the list, so his rank isn't shown twice.
        if (rank != old["rank"].toInt()) enemies.add(entrant(world, rank));
    }
    // The next payday is today's as long as its hour is still ahead, and tomorrow's from that
    // moment on.
    const auto today = dayOf(now);
    return Value::map({{"myrank", own},
                       {"remaincount", remaining(call)},
                       {"buycount", call.player.today(now)[kBought]},
                       {"bonustime", payday(world, now < payday(world, today) ? today : today + 1)},
                       {"enemy", std::move(enemies)},
                       {"top3", Value::list({entrant(world, 1), entrant(world, 2), entrant(world, 3)})},
                       {"lianshengreqs", chests(world).states(call.player, now)},
                       {"toprankreqs", topStates(world, call.player)},
                       {"canboxreq", call.player.records[kRecord].has("pay")}});
}

/// Nobody is challenged whom the ladder wouldn't offer, but for those who came first, wherever they stand.
bool mayChallenge(const Call& call, const Player* foe, int own, int rank) {
    // offered() may step past the end of a band to avoid ranks already taken. At rank 100 with a
    // last band up to 1.2, ranks up to 126 pass.
    constexpr int kSlack = 6;
    const auto& constant = call.world.rules.constant;
    const auto& bands = constant["TT_RANDOM_RANGE"];
    const auto& reports = call.player.records[kRecord]["history"];
    // The reports name those who challenged this player, so he may answer them at whatever rank
    // they stand. A foe who is no player can't be meant by this.
    const bool isRevenge = foe && std::ranges::any_of(reports.items(), [&](const Value& report) {
                               return report["uinfo"]["uid"].text() == foe->userinfo["userid"].text();
                           });
    // Takes the start of the first band and the end of the last as the limits, so the bands have
    // to be in order from better to worse ranks. The lower limit is cut to a whole number just as
    // in offered().
    return isRevenge || (rank >= 1 && rank < constant.integer("TT_ENTER_RANK_MIN") && rank != own &&
                         rank >= static_cast<int>(own * bands[1]["s"].number()) &&
                         rank <= own * bands[static_cast<int>(bands.size())]["e"].number() + kSlack);
}

Value start(Call& call) {
    auto& player = call.player;
    const auto& rules = call.world.rules;
    // Choosing the foe of the unfinished battle goes on with it, before the checks and without a
    // new challenge. If there is no room to resume, the request is treated as a new one.
    if (oldFoe(call)["uid"].text() == call.data["uid"].text() && resumeRoom(call, kRoom)) return Value::map();
    const int own = ladderRankOf(player, rules);
    // A report knows where its attacker stood; he is sought where he stands now.
    const auto* foe = call.world.players.byId(call.data["uid"].text());
    // For a player the rank comes from his record and not from the request. The client's number is
    // used just for a foe who isn't among the players.
    const int rank = foe ? ladderRankOf(*foe, rules) : call.data["rank"].toInt();
    if (!player.isReadyFor("tt_open", rules) || !mayChallenge(call, foe, own, rank)) return refused(kClosed);
    if (player.force.getTeamCard(player.force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    auto defender = foe ? defenderOf(*foe) : defenderOf(call.world, rank);
    // Somebody else may have taken the rank since the list was shown; then the player would fight
    // one he didn't choose.
    if (defender.who["uid"].text() != call.data["uid"].text()) return refused(kRankChanged);
    // Comes after the refusals above, so that a bad request doesn't cost him the old battle, and
    // before the count: with 5 allowed, 4 counted and one under way, this makes it 5 and the new
    // one is refused.
    endChallenge(call);
    if (remaining(call) <= 0) return refused(kNoMoreToday);
    player.today(call.action.now())[kUnderWay] = 1;
    // Offline or not, he has no say in it.
    defender.player = nullptr;
    auto setup = versus(kRoom, {rivalOf(player), defender}, rules);
    setup.isLive = false;
    // The ranks are noted as they were at the start. finish() needs the foe's to see whether he
    // still holds it.
    setup.about.child(1).set("rank", own);
    setup.about.child(2).set("rank", rank);
    openRoom(call, std::move(setup));
    return Value::map();
}

/// The one who was challenged reads of it later.
void report(Call& call, const Player& defender, int before, int after) {
    constexpr std::size_t kKept = 20;
    auto& player = call.edit(defender);
    const auto& own = call.player;
    // The new report comes first and up to 19 old ones follow, so the oldest drops out.
    // mayChallenge() reads the same list, so the right to revenge ends when the last report about
    // that foe is gone.
    Value::List history{Value::map({{"r1", before},
                                    {"r2", after},
                                    {"tm", call.action.now()},
                                    {"uinfo", Value::map({{"uid", own.userinfo["userid"]},
                                                          {"avatar", own.userinfo["avatar"]},
                                                          {"nickname", own.nickname()},
                                                          {"ttrank", ladderRankOf(own, call.world.rules)}})}})};
    for (const auto& old : player.records[kRecord]["history"].items()) {
        if (history.size() < kKept) history.push_back(old);
    }
    player.records.child(kRecord).set("history", Value(std::move(history)));
}

// Serves the loser of a place as well: falling from 30 to 45 sets the rank to 45 but leaves the
// best at 30.
void climb(Player& player, int rank, const Rules& rules) {
    auto& record = player.records.child(kRecord);
    const int best = record["best"].toInt(rules.constant.integer("TT_ENTER_RANK_MIN"));
    record.set("rank", rank).set("best", std::min(best, rank));
}

Value finish(Call& call, const Room& room, int chair) {
    auto& player = call.player;
    const auto& rules = call.world.rules;
    const bool isVictory = room.battle().winner() == chair;
    // Read anew, because others may have moved him during the battle; the places change from where
    // he stands now.
    const int own = ladderRankOf(player, rules);
    const int rank = room.about()[2]["rank"].toInt();
    // Cleared before the challenge is counted here, or endChallenge() would count it a second
    // time.
    player.today(call.action.now())[kUnderWay] = 0;
    did(call, kLadderChallenge);
    if (isVictory) did(call, kLadderVictory);
    const RewardList bonus{
        {.kind = "ttbi", .count = rules.constant.integer(isVictory ? "TT_WIN_TTBI" : "TT_LOSE_TTBI"), .op = {}}};
    give(player, bonus, rules);
    auto result = Value::map({{"win", isVictory}, {"bonus", rewardsValue(bonus)}});

    const auto uid = room.about()[2]["uid"].text();
    // Those who never climbed share a rank.
    const auto* holder =
        rank < rules.constant.integer("TT_ENTER_RANK_MIN") ? holderOf(call.world, rank) : call.world.players.byId(uid);
    // Without a holder the rank belongs to a foe who is no player, and he is still there if his id
    // isn't that of a player. If it is, that player has moved away meanwhile.
    const bool isStillThere = holder ? holder->userinfo["userid"].text() == uid : !call.world.players.byId(uid);
    // A victory over somebody who has moved on changes no places, but the bonus above stays.
    // Otherwise, from 120 against 80, the winner gets 80 and the holder 120; beating one who
    // stands behind moves nobody.
    if (isVictory && !isStillThere) {
        result.set("err", kRankChanged);
    } else if (isVictory && rank < own) {
        // They change places.
        if (holder) climb(call.edit(*holder), own, rules);
        climb(player, rank, rules);
        // The best rank may just have reached a further reward.
        flagRewards(call.world, player);
        constexpr int kFamous = 10;
        if (rank <= kFamous) {
            auto news = namedIn(player);
            announce(call.action, rank == 1 ? "TIANTI_FIRST" : "TIANTI_TOP10", Value::list({news.set("rank", rank)}));
        }
    }
    // Comes after the exchange, so that the report shows the old and the new place, 80 and 120 in
    // the case above. An attack that failed is reported too, with the same place twice.
    if (holder && isStillThere) report(call, *holder, rank, ladderRankOf(*holder, rules));
    return result;
}

Value buy(Call& call) {
    const auto& rules = call.world.rules;
    const int bought = call.player.today(call.action.now())[kBought];
    // Levels begin at 0 and rows at 1, so level 0 reads the first row.
    const auto& allowance = rules.table("viptequanconf")["confs"][static_cast<int>(call.player.amount("vip")) + 1];
    if (bought >= allowance["ttbuy"].toInt()) return refused(kNoMorePurchases);
    // The price rises with each purchase of the day: at a base of 20 the third costs 60.
    const int price = (bought + 1) * rules.constant.integer("TT_BUY_PRICE");
    // The purchase is counted only after the payment went through; a code other than 0 means that
    // it didn't.
    if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price, .op = {}}}, rules)) return refused(code);
    ++call.player.today(call.action.now())[kBought];
    return Value::map({{"remaincount", remaining(call)}, {"buycount", bought + 1}});
}

Value claimRank(Call& call) {
    const int row = call.data["index"].toInt();
    const auto state = topStates(call.world, call.player)[row];
    if (!state["canreq"]) return refused(kClosed);
    if (state["isreq"]) return refused(kAlreadyTaken);
    // Marked by its row before the reward is given, so that topStates() shows it as taken in the
    // reply and a second request is refused.
    call.player.records.child(kRecord).child("claimed").set(row, 1);
    const auto bonus =
        give(call.player, CountBonusRow::from(bonuses(call.world)["toprankbonus"][row]).bonus, call.world.rules);
    flagRewards(call.world, call.player);
    return Value::map({{"toprankreqs", topStates(call.world, call.player)},
                       {"canboxreq", call.player.records[kRecord].has("pay")},
                       {"bonus", rewardsValue(bonus)}});
}

Value claimStreak(Call& call) {
    RewardList bonus;
    if (const int code = chests(call.world).claim(call, call.data["index"].toInt(), bonus)) return refused(code);
    return Value::map(
        {{"lianshengreqs", chests(call.world).states(call.player, call.action.now())}, {"bonus", rewardsValue(bonus)}});
}

/// What the ranks of the last paydays have earned together.
Value claimPay(Call& call) {
    RewardList bonus;
    // The list holds one rank for each unpaid day. Equal goods are added up, so two days with 100
    // each become one entry of 200.
    call.player.records[kRecord]["pay"].each([&](auto&, const Value& rank) {
        for (const RewardItem& more : rewardFor(bonuses(call.world)["bonus"], rank.toInt())) {
            // Kind and id both have to match; the same kind with another id is a different thing
            // and stays an entry of its own.
            const auto same = std::ranges::find_if(
                bonus, [&](const RewardItem& one) { return one.kind == more.kind && one.id == more.id; });
            if (same == bonus.end()) {
                bonus.push_back(more);
            } else {
                same->count += more.count;
            }
        }
    });
    if (bonus.empty()) return refused(kAlreadyTaken);
    // The days are removed together, so the next request finds nothing to add up and is refused.
    call.player.records.child(kRecord).remove("pay");
    bonus = give(call.player, bonus, call.world.rules);
    flagRewards(call.world, call.player);
    return Value::map({{"canboxreq", false}, {"bonus", rewardsValue(bonus)}});
}

/// Every day at the same hour the ranks are paid, and for the days on which the server slept when it wakes.
void payRanks(Action& action) {
    constexpr std::int64_t kMostDays = 7;
    const auto& world = action.world;
    const auto today = dayOf(action.now());
    // The latest day whose hour of payment has passed: before that hour it is still yesterday.
    const auto last = action.now() < payday(world, today) ? today - 1 : today;
    const auto paid = world.shared["ladder"]["paid"].integer();
    // A clock that is put back a little comes to the same hour twice.
    if (paid == last || paid == last + 1) return;
    action.edit("ladder") = Value::map({{"paid", last}});
    // At the very first call, or with a clock put back by more than a day, the mark is set and
    // nobody is paid; the count of days would have no meaning.
    if (paid == 0 || paid > last) return;
    // Paid up to day 10 with 13 as the last gives 3 days. After a longer sleep no more than 7 are
    // made good.
    const auto days = std::min(last - paid, kMostDays);
    for (const auto* one : world.players.all()) {
        // The rank of today stands for all the missed days, as no earlier ranks are kept.
        const int rank = ladderRankOf(*one, world.rules);
        if (rewardFor(bonuses(world)["bonus"], rank).empty()) continue;
        auto& player = action.edit(*one);
        auto& record = player.records.child(kRecord);
        // Days that were not yet claimed stay in the list, and the new ones are added behind them.
        auto pay = record["pay"].isList() ? record["pay"] : Value::list();
        for (std::int64_t day = 0; day < days; ++day) pay.add(rank);
        record.set("pay", std::move(pay));
        flagRewards(world, player);
    }
}

Value show(Call& call) {
    int rank = call.data["rank"].toInt();
    // A known player is shown at his present rank, whatever rank the request names. The named rank
    // serves for everybody else.
    if (const auto* player = call.world.players.byId(call.data["uid"].text()))
        rank = ladderRankOf(*player, call.world.rules);
    if (rank < 1) return refused(kClosed);
    auto rival = defenderOf(call.world, rank);
    // What is known of him everywhere, but for guards, who are known nowhere else.
    auto hero = personOf(call.world, rival.who["uid"].text())["force"]["hero"];
    if (hero.isNil()) hero = rival.who.set("id", rival.who["avatar"]);
    return Value::map(
        {{"uinfo", Value::map({{"ttrank", rank},
                               {"force", Value::map({{"hero", std::move(hero)},
                                                     {"force", fightingForce(rival.force, call.world.rules)}})}})}});
}

}  // namespace

void addLadder(Features& features) {
    features["tt#enter"] = enter;
    features["tt#start"] = start;
    features["tt#buy"] = buy;
    // There is no rest between challenges that could be ended.
    features["tt#reset"] = [](Call& call) { return Value::map({{"cd", call.action.now()}}); };
    features["tt#zhanbao"] = [](Call& call) {
        // Without reports the client still gets a list, an empty one, instead of nothing.
        const auto& history = call.player.records[kRecord]["history"];
        return Value::map({{"history", history.isList() ? history : Value::list()}});
    };
    features["tt#reqtoprank"] = claimRank;
    features["tt#reqliansheng"] = claimStreak;
    features["tt#boxreq"] = claimPay;
    features["user#ttinfo"] = show;
    features.clockworks["ladder"] = payRanks;
    addRoom(features, kRoom, [](Call& call) { return play(call, finish); });
}

}  // namespace shanhe::server
