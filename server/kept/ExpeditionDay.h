#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "base/Value.h"

namespace shanhe::server {

using ink::Value;

/// A player's way through the expedition, which begins anew every day.
struct ExpeditionDay {
    std::int64_t day = -1;
    int stage = 1;
    /// Who defends its first stage: a stage of the normal line, by its place there.
    int firstDefender = 0;
    std::string defender;
    /// Cards that have fallen, by their cid: the player's and those of the present stage.
    std::set<int> dead = {};
    std::set<int> enemyDead = {};
    /// The health that the present lord has left; 0 for all of it.
    int defenderHealth = 0;
    /// What the battle under way has cost so far. It counts as soon as he can't go on with that.
    std::set<int> fallen = {};
    std::set<int> enemyFallen = {};
    int enemyHealth = 0;
    int freeRevivals = 0;
    int boughtRevivals = 0;

    static ExpeditionDay from(const Value& value);
    Value value() const;
    /// The battle has ended, however that came.
    void endBattle();
};

}  // namespace shanhe::server
