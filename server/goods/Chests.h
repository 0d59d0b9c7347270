#pragma once

#include <string>

#include "server/world/Features.h"

namespace shanhe::server {

/// The chests for so many victories, or battles, of a day. Each is claimed once.
struct DailyChests {
    /// Those for a deed; see did().
    DailyChests(const Rules& rules, const char* deed);

    int count(Player& player, std::int64_t now) const;
    /// {canreq, isreq} for each.
    Value states(Player& player, std::int64_t now) const;
    /// Gives what is in a chest, and `more`. An error code when it isn't due.
    int claim(Call& call, int index, RewardList& bonus, const RewardList& more = {}) const;

    const char* deed;
    const Value& rows;  // CountBonusRow
};

/// Red dots for the chests that wait.
void flagChests(Player& player, const Rules& rules, std::int64_t now);

/// What a table of RangeRow gives for a place or a level; nothing outside its rows.
RewardList rewardFor(const Value& rows, int number);

}  // namespace shanhe::server
