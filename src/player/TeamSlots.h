#pragma once

#include <vector>

#include "base/Value.h"

namespace shanhe {

/// What the player sends into battle. Each list holds the cids of owned objects.
struct TeamSlots {
    std::vector<int> cards;                // in the order of their places
    std::vector<int> equps{0, 0, 0};       // by slot, 0 for an empty one
    std::vector<int> herospells{0, 0, 0};  // lord skills, likewise
    std::vector<int> medals;
    std::vector<int> tokens;
    std::vector<int> tokenlvls;  // the tokens' levels, from which their bonuses follow

    static TeamSlots from(const ink::Value& record);
    /// A list of cids in any form in which a server sends it; a gap is an empty place. At least `places` long.
    static std::vector<int> cids(const ink::Value& list, std::size_t places = 0);
    bool operator==(const TeamSlots&) const = default;
};

}  // namespace shanhe
