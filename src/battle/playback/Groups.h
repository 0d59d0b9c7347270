#pragma once

#include "battle/playback/SkillPlayer.h"

/// Each group of effects enters what it shows. A record or cast that no group enters ends at once.
namespace shanhe {

/// New attack values and damage.
void addAttackRecords(RecordHandlers& records);
void addCasts(RecordHandlers& casts);

}  // namespace shanhe
