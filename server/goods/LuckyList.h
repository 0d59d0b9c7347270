#pragma once

#include <cstdint>
#include <string>

#include "server/world/Action.h"

namespace shanhe::server {

/// The luckiest of the day on one of the workshops' boards. It begins anew at midnight; neighbours have luck too, with
/// tokens that began at level `from`. Attempts count only on a board that tells them.
Value luckyList(const World& world, const std::string& board, int from, bool tellsAttempts = false);

/// Notes what a token became, and after how many attempts on a board that tells them. Each player has one row, for his
/// best.
void enterLuckyList(Action& action, const std::string& board, const Player& player, int lvl, int attempts = 0);

}  // namespace shanhe::server
