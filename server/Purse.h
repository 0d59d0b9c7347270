#pragma once

#include "server/Player.h"

namespace shanhe::server {

/// Takes a price from what the player owns; universal shards stand in for missing card and skill shards. Gives 0, or
/// the error code that says what is missing.
int pay(Player& player, const CostList& price, const Rules& rules);

}  // namespace shanhe::server
