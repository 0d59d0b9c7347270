#pragma once

#include <string>

#include "base/Geometry.h"
#include "rules/Records.h"

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

struct RewardRowLook {
    /// The middle of the row's left edge, or of the row.
    ink::Vec2 place;
    bool centred = false;
    float scale = 0.66f;
    /// How far they rise if a name stands beneath any of them.
    float rise = 0;
    /// Laid over each of them.
    std::string tag{};
};

/// From one reward of a row to the next.
float rewardStep(float scale);
/// Rewards side by side.
void addRewardRow(Game& game, ink::Node& parent, const RewardList& rewards, const RewardRowLook& look);

}  // namespace shanhe
