#pragma once

#include <optional>

#include "core/FightSpeeds.h"

/// Which steps of kFightSpeeds a player has. Steps count from 1.
namespace shanhe {

inline constexpr int kNormalSpeed = 9;
inline constexpr int kDeveloperSpeed = 11;

/// What unlocks a step: `&FightSpeed::level` or `&FightSpeed::vip`.
using SpeedThreshold = int FightSpeed::*;

std::optional<int> firstSpeed(SpeedThreshold threshold, int level);
std::optional<int> lastSpeed(SpeedThreshold threshold, int level);
/// The last step that a rise from one level to another unlocks.
std::optional<int> unlockedSpeed(SpeedThreshold threshold, int before, int now);

}  // namespace shanhe
