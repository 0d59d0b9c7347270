#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "rules/Records.h"

namespace ink {
class Random;
}

namespace shanhe {
class Force;
class Rules;
}  // namespace shanhe

namespace shanhe::server {

/// One of the three journeys that a player is offered.
struct Travel {
    std::vector<int> conds = {};  // rows of "yunyouconf", 0 for none
    std::vector<int> cids = {0, 0, 0};
    std::int64_t published = 0;  // when its part of the day began
    std::int64_t started = 0;
    bool claimed = false;

    static Travel from(const Value& value);
    Value value() const;

    bool isRunning() const { return started != 0 && !claimed; }
    bool isBack(const Rules& rules, std::int64_t now) const;
    /// The rewards that the cards on it earn.
    RewardList bonus(std::size_t number, const Force& force, const Rules& rules) const;
};

using Travels = std::array<Travel, 3>;

/// Puts new journeys in the place of those of an earlier part of the day, as far as nobody is on his way.
void publish(Travels& travels, int userLvl, const Rules& rules, ink::Random& random, std::int64_t now);

}  // namespace shanhe::server
