#pragma once

#include "server/kept/Player.h"

namespace shanhe::server {

/// Flags what the player can make, raise or claim by now, and what he got since `before` and hasn't looked at. What he
/// looked at gives no sign until something else can be done with it.
void refreshRedDots(const Player& before, Player& player, const Rules& rules);

/// What the gift of a VIP level is called among the player's claims.
std::string vipGift(int vip);

}  // namespace shanhe::server
