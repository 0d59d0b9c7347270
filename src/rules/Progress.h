#pragma once

#include <vector>

#include "rules/DungeonLine.h"
#include "rules/Records.h"

namespace shanhe {

class Rules;

/// What a player has when he reaches a stage of the normal line.
struct StageReadiness {
    Stage stage;
    int lvl = 1;
    int cards = 0;   // in his team, of twelve
    int zhanli = 0;  // the power of his cards and lord
    int asked = 0;   // the same for the side that awaits him
    std::vector<CardRecord> team;
    int forLvl = 0;   // battles that he had to repeat until the chapter opened
    int forTeam = 0;  // and further ones until his team was up to it
};

/// Plays the normal line from its first stage to its last by the tables alone: every reward is spent on the team, and a
/// player who isn't ready repeats the newest stages, normal and elite in turn. Nothing is bought, and what tasks,
/// arenas and activities pay comes on top. The designers' measure for costs, growth and rewards.
std::vector<StageReadiness> playThrough(const Rules& rules);

/// How many battles a day's stamina allows.
int battlesOfDay(const Rules& rules);

}  // namespace shanhe
