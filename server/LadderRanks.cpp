/*
 * Finds who stands on a rank of the ladder, and invents a guard for a rank that no player holds. A
 * guard isn't stored: it is worked out anew from its rank, which fixes its level, and a random
 * generator seeded with that rank, which fixes its team. defenderOf() chooses between the stored
 * player and the guard.
 */
#include "server/LadderRanks.h"

#include <algorithm>
#include <cmath>

#include "rules/Rules.h"
#include "server/World.h"

namespace shanhe::server {
namespace {

constexpr std::int64_t kFirstGuard = 700000;

/// Where somebody of that rank stands between the day on which the ladder opens and the end of all levels.
int lvlOf(int rank, const Rules& rules) {
    const double last = rules.constant.integer("TT_ENTER_RANK_MIN");
    const int first = rules.constant.fun_lock("tt_open").value_or(1);
    // The logarithm makes levels fall fast near the top and slowly further down: rank 1 gives 1,
    // the last rank 0, and with a last rank of 10000, rank 100 gives 0.5. Ranks must lie between 1
    // and the last; beyond it this goes negative and pow() with 1.3 yields no number.
    const double climbed = 1 - std::log(static_cast<double>(rank)) / std::log(last);
    return first + static_cast<int>((rules.constant.integer("MAX_USER_LVL") - first) * std::pow(climbed, 1.3));
}

/// Heroes grow rarer and stronger with the level, as a diligent player's do.
Force teamOf(int lvl, ink::Random& luck, const Rules& rules) {
    // Up to level 19 rarities 0 to 2 are drawn from, from 20 on 1 to 3, from 40 on 2 to 4.
    const int rarest = std::min(4, 2 + lvl / 20);
    std::vector<int> ids;
    for (const int id : rules.card.ids()) {
        const int rarity = rules.card.getxiyoudu(id);
        if (rarity <= rarest && rarity >= rarest - 2) ids.push_back(id);
    }
    std::vector<CardRecord> cards;
    for (int count = rules.userconf.kalimit(lvl); count > 0 && !ids.empty(); --count) {
        // Each hero is drawn at most once, since its id is erased; that has to wait until the card
        // is made, as erasing invalidates the iterator. A short supply of ids gives a smaller
        // team.
        const auto drawn = ids.begin() + luck.between(0, static_cast<int>(ids.size()) - 1);
        auto& card = cards.emplace_back(rules.card.base(*drawn));
        ids.erase(drawn);
        card.lvl = std::max(1, rules.card.maxlvl(lvl) - luck.between(0, 1));
        card.star = std::clamp(lvl / 10 + luck.between(-1, 1), 0, CardRules::getlimitstar());
    }
    return forceOf(std::move(cards), lvl, rules);
}

}  // namespace

int ladderRankOf(const Player& player, const Rules& rules) {
    // A player without a stored rank counts as standing on the last one.
    return player.records["tt"]["rank"].toInt(rules.constant.integer("TT_ENTER_RANK_MIN"));
}

const Player* holderOf(const World& world, int rank) {
    const auto all = world.players.all();
    const auto holder =
        std::ranges::find_if(all, [&](const Player* player) { return player->records["tt"]["rank"].toInt() == rank; });
    return holder == all.end() ? nullptr : *holder;
}

Rival guardOf(int rank, const Rules& rules) {
    // Seeding by rank keeps the guard the same between calls, so the team that is shown is also
    // the one that is fought.
    ink::Random luck(static_cast<std::uint64_t>(rank) * 7919);
    const int lvl = lvlOf(rank, rules);
    Rival guard{.player = nullptr, .who = {}, .force = teamOf(lvl, luck, rules)};
    guard.who = Value::map({{"uid", kFirstGuard + rank},
                            {"serverid", kServers[0].id},
                            {"avatar", guard.force.getallcards().begin()->second.id},
                            {"lvl", lvl}});
    // The top ranks bear the uid and nickname of a neighbouring lord in place of the made-up uid;
    // level and team stay as drawn.
    if (rank <= kNamedRanks) {
        const auto lord = neighbour(rank, rules);
        guard.who.set("uid", lord.uid).set("nickname", lord.nickname);
    }
    return guard;
}

Rival defenderOf(const Player& player) {
    auto rival = rivalOf(player);
    const int defending = rival.force.getDefTeamNO();
    // An empty defending team is passed over, and the rival keeps the attacking team that
    // rivalOf() gave it.
    if (!rival.force.getTeamCard(defending).empty()) rival.force.setattack(defending);
    return rival;
}

Rival defenderOf(const World& world, int rank) {
    const auto* holder = holderOf(world, rank);
    return holder ? defenderOf(*holder) : guardOf(rank, world.rules);
}

}  // namespace shanhe::server
