#pragma once

#include <vector>

#include "rules/FightData.h"
#include "rules/Records.h"
#include "server/battle/Fighter.h"

namespace shanhe {
class Force;
class Rules;
struct StageBonus;
}  // namespace shanhe

namespace shanhe::server {

/// What a side brings into a battle.
struct Team {
    Fighter lord;
    std::vector<LordSkill> skills;  // by slot
    std::vector<Fighter> cards;     // those with a stand begin on the field
    bool isShuffled = true;
};

/// A lord's attacking team, with what it wears.
Team makeTeam(const Force& force, int lordCard, int lordLvl, const Rules& rules);

/// A collection of these cards, which are its attacking team too, with the lord skills of that level.
Force forceOf(std::vector<CardRecord> cards, int lordLvl, const Rules& rules);

/// Cards of a battle whose course is planned, out of the tables' rows: {id, lvl, star, skill, lane, hp}.
Force plannedForce(const Value& rows, const Rules& rules);
/// The team with what the rows say of lanes and of wounds, dealt in their order.
Team plannedTeam(const Value& rows, const Force& force, int lordCard, int lordLvl, const Rules& rules);

/// The collection of the lord who awaits the player at a stage.
Force stageForce(const StageBonus& stage, const Rules& rules);

}  // namespace shanhe::server
