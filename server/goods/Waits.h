#pragma once

#include <cstdint>

namespace shanhe {
class Rules;
}

namespace shanhe::server {

struct Player;

/// Seconds after a match.
inline constexpr int kRankedRest = 15, kScoreRest = 120;

/// Nothing that a player waits for is further ahead than its whole time, as it would be after a clock that was wrong.
void shortenWaits(Player& player, const Rules& rules, std::int64_t now);

}  // namespace shanhe::server
