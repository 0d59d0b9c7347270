/*
 * Builds the ranking replies of four leaderboards. Three handlers gather one figure for each
 * player and each computer lord through everybody, while the cups come ready from byCups. All four
 * hand their pairs of figure and user id to board, which sorts them, lists the first ones and
 * finds the caller's own place. This code keeps no standings between calls.
 */
#include <algorithm>
#include <functional>

#include "server/company/Neighbours.h"
#include "server/contests/Rivals.h"
#include "server/goods/Deeds.h"
#include "server/goods/Tiers.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

using Standings = std::vector<std::pair<int, std::string>>;
constexpr std::size_t kListed = 50;

/// {ranklist, myrank} and the player's own figure under `mine`.
Value board(Call& call, Standings all, const char* figure, const char* mine) {
    // Stable, so equal figures keep the order they came in. As everybody adds the players first, a
    // player stands before a computer lord with the same figure.
    std::ranges::stable_sort(all, std::greater(), [](const auto& entry) { return entry.first; });
    const auto uid = call.player.userinfo["userid"].text();
    // Sought in the whole list, so a caller below the listed rows still learns his rank. One who
    // is missing from it gets the size plus one as rank and 0 as figure.
    const auto own = std::ranges::find(all, uid, &std::pair<int, std::string>::second);
    auto rows = Value::list();
    for (const auto& [number, who] : all) {
        if (rows.size() == kListed) break;
        auto row = rivalOf(call.world, who).who;
        rows.add(row.set(figure, number));
    }
    return Value::map(
        {{"ranklist", std::move(rows)}, {"myrank", own - all.begin() + 1}, {mine, own == all.end() ? 0 : own->first}});
}

int power(const Force& force, std::int64_t lvl) {
    return force.get_team_zhanli(static_cast<int>(lvl), force.getAttackTeamNO());
}

/// Players by what they have, and the computer's lords by their number.
Standings everybody(const World& world, const std::function<int(const Player&)>& own,
                    const std::function<int(const Neighbour&)>& computer) {
    Standings all;
    for (const auto* player : world.players.all()) all.emplace_back(own(*player), player->userinfo["userid"].text());
    for (int number = 1; number <= kNeighbours; ++number) {
        const auto lord = neighbour(number, world.rules);
        all.emplace_back(computer(lord), std::to_string(lord.uid));
    }
    return all;
}

int deeds(const Player& player, std::initializer_list<const char*> names) {
    int sum = 0;
    for (const char* name : names) {
        // A deed without an entry counts as 0, and find adds none to the player's record.
        const auto deed = player.deeds.find(name);
        sum += deed == player.deeds.end() ? 0 : deed->second;
    }
    return sum;
}

Value byVictories(Call& call) {
    // Six places to a level keep the levels apart: a lord of level 10 with number 8 gets 10 * 6 +
    // 8 % 6 = 62, and the most his level can reach is 65, below the 66 where level 11 starts.
    constexpr int kOfALevel = 6;
    return board(call,
                 everybody(
                     call.world,
                     [](const Player& player) {
                         return deeds(player, {kRankedVictory, kTrainingVictory, kFinalVictory, kScoreVictory});
                     },
                     [](const Neighbour& lord) { return lord.lvl * kOfALevel + lord.number % kOfALevel; }),
                 "count", "mycount");
}

Value byPower(Call& call) {
    const auto& rules = call.world.rules;
    return board(call,
                 everybody(
                     call.world, [](const Player& player) { return power(player.force, player.amount("lvl")); },
                     [&](const Neighbour& lord) { return power(neighbourForce(lord, rules), lord.lvl); }),
                 "zhanli", "myzhanli");
}

Value byReplays(Call& call) {
    return board(call,
                 everybody(
                     call.world, [](const Player& player) { return deeds(player, {kKeptReplay}); },
                     [](const Neighbour& lord) { return lord.lvl / 2; }),
                 "count", "mycount");
}

}  // namespace

void addLeaderboards(Features& features) {
    features["user#pvprankrank"] = [](Call& call) { return board(call, byCups(call.world), "cups", "mycups"); };
    features["user#pvptotalwinrank"] = byVictories;
    features["user#zhanlirank"] = byPower;
    features["user#fubenreplayrank"] = byReplays;
}

}  // namespace shanhe::server
