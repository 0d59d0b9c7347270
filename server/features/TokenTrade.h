#pragma once

#include "server/world/Action.h"

namespace shanhe::server {

/// Ends the trade of a player who has gone; nothing has changed hands. His partner hears of it.
void abandonTrade(Action& action, const Player& player);

}  // namespace shanhe::server
