#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// Takes the marks of the record's states, or else buffs, off its caster.
void removeBuffs(SkillPlayer& player, const FightRecord& record, Done done);

}  // namespace shanhe
