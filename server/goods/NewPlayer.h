#pragma once

#include "server/world/Action.h"

namespace shanhe::server {

struct NewPlayer {
    std::int64_t userid = 0;
    /// "-" until the player chooses one.
    std::string nickname = "-";
    Value qudao;
    std::int64_t now = 0;
    /// Has and has done everything, so that every screen opens.
    bool rich = false;
};

/// Gives a role to a player who has none.
void begin(Player& player, const NewPlayer& how, const Rules& rules);

/// The latest userid that was given, kept from now on whoever goes.
std::int64_t latestUserid(Action& action);
/// One that nobody has had yet, not even a player who has gone: what was said to him isn't for the next one.
std::int64_t newUserid(Action& action);

}  // namespace shanhe::server
