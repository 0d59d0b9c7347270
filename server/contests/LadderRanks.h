#pragma once

#include "server/contests/Rivals.h"

namespace shanhe::server {

struct World;

/// The ladder's ranks. Players hold those that they have won; on every other rank stands somebody of the computer's: a
/// lord where his level puts him, and nameless guards between them.

/// A player who has never climbed stands behind all.
int ladderRankOf(const Player& player, const Rules& rules);
/// None for a rank that the computer holds.
const Player* holderOf(const World& world, int rank);
/// The computer's, as its place demands. The same on every day.
Rival guardOf(int rank, const Rules& rules);
/// A player with the team that defends him.
Rival defenderOf(const Player& player);
/// Whoever holds the rank.
Rival defenderOf(const World& world, int rank);

}  // namespace shanhe::server
