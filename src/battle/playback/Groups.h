#pragma once

#include "battle/playback/SkillPlayer.h"

/// Each group of effects enters what it shows. A record or cast that no group enters ends at once.
namespace shanhe {

/// New attack values and damage.
void addAttackRecords(RecordHandlers& records);
/// Buffs that arrive.
void addBuffRecords(RecordHandlers& records);
/// States that arrive or take effect, and what goes again.
void addStateRecords(RecordHandlers& records);
/// Cards that leave, enter and come back.
void addFieldRecords(RecordHandlers& records);
void addCasts(RecordHandlers& casts);

}  // namespace shanhe
