#pragma once

#include "server/kept/Player.h"

namespace shanhe::server {

struct NewPlayer {
    std::int64_t userid = 0;
    /// "-" until the player chooses one.
    std::string nickname = "-";
    std::string qudao;
    std::int64_t now = 0;
    /// Has and has done everything, so that every screen opens.
    bool rich = false;
};

/// Gives a role to a player who has none.
void begin(Player& player, const NewPlayer& how, const Rules& rules);

}  // namespace shanhe::server
