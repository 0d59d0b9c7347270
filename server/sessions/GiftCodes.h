#pragma once

#include "server/sessions/WebSites.h"

namespace shanhe::server {

/// Redeems a gift code for a player who is in the game; his client hears of the rewards by itself.
Value redeemCode(World& world, const WebRequest& request);

}  // namespace shanhe::server
