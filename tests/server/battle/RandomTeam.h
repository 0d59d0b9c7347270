/*
 * Builds a full team from the random source that the caller passes in, so the same seed gives the
 * same team. Cards and skills are first put into a Force, and makeTeam turns its first line-up
 * into the fighters.
 */
#pragma once

#include "base/Random.h"
#include "player/Force.h"
#include "server/battle/Team.h"
#include "support/TestRules.h"

namespace shanhe::server {

/// Twelve heroes by chance, each with a second skill, so that every skill meets every other.
inline Team randomTeam(ink::Random& random) {
    const auto& rules = testRules();
    Force force(rules);
    // The first three places are kept free for the lord's chosen skills; the candidates are
    // appended behind them.
    std::vector<int> cards, skills, lordSkills(3);
    auto ids = rules.card.ids();
    for (int cid = 1; cid <= 12; ++cid) {
        const auto drawn = ids.begin() + random.between(0, static_cast<int>(ids.size()) - 1);
        auto card = rules.card.base(*drawn);
        // Taken out once drawn, so no hero comes twice; the rules must list at least twelve.
        ids.erase(drawn);
        card.cid = card.scid = cid;
        card.lvl = random.between(1, 13);
        card.star = random.between(0, 8);
        force.addcard(card);
        cards.push_back(cid);
    }
    for (const auto& [id, conf] : rules.skill.data()) (conf.t == "shoudong" ? lordSkills : skills).push_back(id);
    for (int cid = 1; cid <= 12; ++cid) {
        force.addskill({.cid = cid,
                        .id = skills[static_cast<std::size_t>(random.between(0, static_cast<int>(skills.size()) - 1))],
                        .lvl = 5,
                        .ccid = cid});
    }
    for (int slot = 0; slot < 3; ++slot) {
        // Starts at 3 to skip the reserved places, which end up holding the cids 20, 21 and 22.
        const int id = lordSkills[static_cast<std::size_t>(random.between(3, static_cast<int>(lordSkills.size()) - 1))];
        force.addskill({.cid = 20 + slot, .id = id});
        lordSkills[static_cast<std::size_t>(slot)] = 20 + slot;
    }
    lordSkills.resize(3);
    force.setteamcards(1, cards);
    force.setteamheroskill(1, lordSkills);
    return makeTeam(force, 45, random.between(1, 80), rules);
}

}  // namespace shanhe::server
