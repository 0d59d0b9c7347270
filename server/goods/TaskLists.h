#pragma once

#include "server/kept/Player.h"

namespace shanhe::server {

struct World;

// The player's tasks as the client shows them: each with `canreq` when it is done and `isreq` when it is claimed.

/// One step of each family that the main line has.
Value mainTasks(const Player& player, const Rules& rules);
/// Settles once a day whether the army group's dungeon is among its tasks: what the day has offered stays until it
/// ends.
void settleToday(const World& world, Player& player);
/// What today offers, with the points earned and the two chests.
Value dailyTaskList(Player& player, const Rules& rules, std::int64_t now);
/// The step of every medal that is claimed next.
Value medalTasks(const Player& player, const Rules& rules);

/// Something in a list is done and not claimed.
bool hasReward(const Value& tasks);
bool hasRewardToday(Player& player, const Rules& rules, std::int64_t now);

}  // namespace shanhe::server
