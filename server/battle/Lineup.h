#pragma once

#include "player/Force.h"

namespace ink {
class Random;
}

namespace shanhe::server {

inline constexpr int kTeams = 5;

struct Lineup {
    int teamno = 1;
    /// The player's level.
    int lvl = 1;
    /// Takes heroes of this kingdom alone; 0 for all.
    int kingdom = 0;
};

/// Fills a team with the strongest that the player has: cards, and a piece of equipment and a lord skill for each slot.
void formTeam(Force& force, const Rules& rules, const Lineup& lineup);
/// A team of the computer's. Heroes grow rarer and stronger with its lord's level, as a diligent player's do; `face` is
/// the first of them, if it isn't 0.
Force lordForce(int lvl, int face, ink::Random& luck, const Rules& rules);
/// Gives each card of a team that has none the strongest skill that is free and goes with its own.
void attachFreeSkills(Force& force, const Rules& rules, int teamno);
void detachSkills(Force& force, int teamno);
/// The ranked match's cup. Every team carries it, won or not, before the medals that the player chose.
inline constexpr int kCupMedal = 15;
void keepCupFirst(Force& force);

/// Teams carry only what the player owns and can use, and are as strong as those tokens are now. Every change of a
/// player ends with it: whoever takes a token away needn't think of the teams.
void refreshTeamTokens(Force& force);

}  // namespace shanhe::server
