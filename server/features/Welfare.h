#pragma once

#include "server/kept/Player.h"

namespace shanhe::server {

/// The red dots of what can be fetched each day, and of the gifts that come once.
void refreshWelfare(Player& player, const Rules& rules, std::int64_t now);
/// The red dots of the limited events that have earned the player something.
void refreshLimitedEvents(Player& player, const Rules& rules, std::int64_t now);

}  // namespace shanhe::server
