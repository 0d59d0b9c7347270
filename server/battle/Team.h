#pragma once

#include <vector>

#include "rules/FightData.h"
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
    std::vector<Fighter> cards;
};

/// A lord's attacking team, with what it wears.
Team makeTeam(const Force& force, int lordCard, int lordLvl, const Rules& rules);

/// The collection of the lord who awaits the player at a stage.
Force stageForce(const StageBonus& stage, const Rules& rules);

}  // namespace shanhe::server
