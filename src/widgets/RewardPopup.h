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

/// Claims something on the server, unless the asker waits for an answer already, and shows what it brought. `granted`
/// hears the reply's data at the same time, to redraw from them.
void claimReward(Screen& asker, const std::string& request, ink::Value data,
                 std::function<void(const ink::Value& data)> granted = {});

}  // namespace shanhe
