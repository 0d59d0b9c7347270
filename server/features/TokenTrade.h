#pragma once

#include "server/world/Action.h"

namespace shanhe::server {

/// Whether he sits at a table with somebody.
bool isTrading(const World& world, const Player& player);
/// Ends the trade of a player who has gone; nothing has changed hands. His partner hears of it.
void abandonTrade(Action& action, const Player& player);

}  // namespace shanhe::server
