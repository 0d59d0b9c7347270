#pragma once

#include <string>
#include <utility>
#include <vector>

#include "server/kept/Player.h"

namespace shanhe::server {

struct World;

/// Ranked tiers are counted from the best: 1 is the legend, 21 the lowest.
inline constexpr int kLegend = 1;

int tierOf(int cup, const Rules& rules);
/// How many lie below that tier.
int tiersClimbed(int cup, const Rules& rules);
int cupsOf(const Player& player);
/// What a match changes for a player with so many cups against one with `foe`; less than nothing after a defeat.
int cupsFor(bool isVictory, int cup, int foe, const Rules& rules);
/// Thousandths of the moves that a computer opponent of that tier makes without a thought.
int carelessnessOf(int tier, const Rules& rules);

/// Everybody's cups and userid, the most first.
std::vector<std::pair<int, std::string>> byCups(const World& world);

}  // namespace shanhe::server
