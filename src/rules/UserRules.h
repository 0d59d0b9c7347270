#pragma once

#include <cstdint>
#include <vector>

#include "rules/Constants.h"

namespace shanhe {

/// The player's own levels.
class UserRules {
 public:
    explicit UserRules(const Constants& constant) : constant_(constant) {}

    /// How many cards a team may hold at a player level.
    int kalimit(int lvl) const { return constant_.userCardLimit(lvl); }
    /// For each team slot in order the player level that opens it. Slots that no level opens have no entry.
    std::vector<int> getcardlock() const;
    /// The experience still needed for the next level, 0 at the highest.
    std::int64_t nextlvlexp(int lvl, std::int64_t exp) const;
    /// The experience gained between two moments.
    std::int64_t subtract(int lvlBefore, std::int64_t expBefore, int lvlAfter, std::int64_t expAfter) const;

 private:
    const Constants& constant_;
};

}  // namespace shanhe
