#pragma once

#include <string>

#include "server/Features.h"

namespace shanhe::server {

/// The chests for so many victories, or battles, of a day. Each is claimed once.
struct DailyChests {
    Value rows;        // CountBonusRow
    const char* deed;  // what is counted, see did()

    int count(Player& player, std::int64_t now) const;
    /// {canreq, isreq} for each.
    Value states(Player& player, std::int64_t now) const;
    /// Gives what is in a chest, and `more`. An error code when it isn't due.
    int claim(Call& call, int index, RewardList& bonus, const RewardList& more = {}) const;
};

/// What a table of RangeRow gives for a place or a level; nothing outside its rows.
RewardList rewardFor(const Value& rows, int number);

}  // namespace shanhe::server
