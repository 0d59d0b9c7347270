#pragma once

#include <functional>

#include "rules/Records.h"

namespace shanhe {

struct Game;
class Layer;
class Screen;

/// Shows what the player has just got, until a touch or for 2 s. Nothing happens without rewards.
Layer* getRewardBigEffect(Game& game, const RewardList& rewards);
/// The same; then `closed` runs, unless the asker has gone by then.
Layer* getRewardBigEffect(Screen& asker, const RewardList& rewards, std::function<void()> closed);

}  // namespace shanhe
