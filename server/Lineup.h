#pragma once

#include "player/Force.h"

namespace shanhe::server {

struct Lineup {
    int teamno = 1;
    /// The player's level.
    int lvl = 1;
    /// Takes heroes of this kingdom alone; 0 for all.
    int kingdom = 0;
};

/// Fills a team with the strongest that the player has: cards, and a piece of equipment and a lord skill for each slot.
void formTeam(Force& force, const Rules& rules, const Lineup& lineup);
/// Gives each card of a team that has none the strongest skill that is free and goes with its own.
void attachFreeSkills(Force& force, const Rules& rules, int teamno);
void detachSkills(Force& force, int teamno);

}  // namespace shanhe::server
