#pragma once

#include <functional>

#include "rules/Records.h"

namespace shanhe {

struct Game;
class Layer;

/// Shows what the player has just got, until a touch or for 2 s; then `closed` runs. Nothing happens without rewards.
Layer* getRewardBigEffect(Game& game, const RewardList& rewards, std::function<void()> closed = {});

}  // namespace shanhe
