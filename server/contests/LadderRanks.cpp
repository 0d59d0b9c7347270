/*
 * Finds who stands on a rank of the ladder: the player whose record names it, or else an opponent
 * worked out from the rank and the rules. lvlOf turns the rank into a level, lordOn looks for a
 * lord of that level, and guardOf draws a nameless guard when there is none.
 */
#include "server/contests/LadderRanks.h"

#include <algorithm>
#include <cmath>

#include "rules/Rules.h"
#include "server/battle/Lineup.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr std::int64_t kFirstGuard = 700000;

/// Where somebody of that rank stands between the day on which the ladder opens and the end of all levels.
int lvlOf(int rank, const Rules& rules) {
    const double last = rules.constant.integer("TT_ENTER_RANK_MIN");
    const int first = rules.constant.fun_lock("tt_open").value_or(1);
    // Rank 1 gives 1 and the last rank 0. If last were 10000, rank 100 would give 0.5, which the
    // power turns into about 0.41 of the way up. A rank beyond last makes this negative, for which
    // std::pow has no real result.
    const double climbed = 1 - std::log(static_cast<double>(rank)) / std::log(last);
    return first + static_cast<int>((rules.constant.integer("MAX_USER_LVL") - first) * std::pow(climbed, 1.3));
}

/// Lords stand on the best ranks of their level, in their order; 0 for a guard without a name.
int lordOn(int rank, const Rules& rules) {
    const int lvl = lvlOf(rank, rules);
    const auto levelOf = [&](int number) { return number <= kNeighbours ? neighbour(number, rules).lvl : 0; };
    int number = 1;
    while (levelOf(number) > lvl) ++number;
    // Each better rank of the same level takes one lord: the third rank of a level gets its third
    // lord, or nobody when it has only two.
    for (int better = rank - 1; better > 0 && lvlOf(better, rules) == lvl && levelOf(number) == lvl; --better) ++number;
    return levelOf(number) == lvl ? number : 0;
}

}  // namespace

int ladderRankOf(const Player& player, const Rules& rules) {
    return player.records["tt"]["rank"].toInt(rules.constant.integer("TT_ENTER_RANK_MIN"));
}

const Player* holderOf(const World& world, int rank) {
    const auto all = world.players.all();
    const auto holder =
        std::ranges::find_if(all, [&](const Player* player) { return player->records["tt"]["rank"].toInt() == rank; });
    return holder == all.end() ? nullptr : *holder;
}

Rival guardOf(int rank, const Rules& rules) {
    if (const int number = lordOn(rank, rules)) return rivalOf(neighbour(number, rules), rules);
    ink::Random luck(static_cast<std::uint64_t>(rank) * 7919);
    const int lvl = lvlOf(rank, rules);
    Rival guard{.player = nullptr, .who = {}, .force = lordForce(lvl, 0, luck, rules)};
    // The avatar is the first card of the force, so this can be filled in only once that is drawn.
    guard.who = Value::map({{"uid", kFirstGuard + rank},
                            {"serverid", kServers[0].id},
                            {"avatar", guard.force.getallcards().begin()->second.id},
                            {"lvl", lvl}});
    return guard;
}

Rival defenderOf(const Player& player) {
    auto rival = rivalOf(player);
    // Fights are set up from the attacking team, so the defending one takes that role in this
    // copy. If it is empty, the attackers stay.
    const int defending = rival.force.getDefTeamNO();
    if (!rival.force.getTeamCard(defending).empty()) rival.force.setattack(defending);
    return rival;
}

Rival defenderOf(const World& world, int rank) {
    const auto* holder = holderOf(world, rank);
    return holder ? defenderOf(*holder) : guardOf(rank, world.rules);
}

}  // namespace shanhe::server
