#pragma once

#include "rules/Records.h"

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

inline constexpr float kRewardIconWidth = 92;

/// A reward's picture, how much of it there is, and the name of what isn't known by its picture; hung on `parent`, its
/// middle to be placed. A count of 0 is left out.
ink::Node& rewardIcon(Game& game, ink::Node& parent, const RewardItem& reward);

}  // namespace shanhe
