#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// Puts lords, cards and their marks on the board as a snapshot's `cardinfo` says; `done` ends with the lords'
/// entrances.
void onRebuildWar(SkillPlayer& player, const ink::Value& cardinfo, Done done);

}  // namespace shanhe
