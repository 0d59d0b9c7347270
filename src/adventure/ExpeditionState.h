#pragma once

#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

using ink::Value;

struct ForceView;

/// The player's way through the expedition, as the server tells it.
struct ExpeditionState {
    struct Side {
        /// The card that stands for the lord; 0 where nobody is to be seen.
        int hero = 0;
        int lvl = 1;
        int hp = 0;  // 0 for what his level gives him
        std::string nickname;
        Value force;

        static Side from(const Value& value);
        ForceView view(const std::vector<int>& dead) const;
    };
    enum class Stage { cleared, open, locked };

    std::vector<Side> enemies;  // one a stage
    std::vector<int> enemyDead;
    Side own;
    std::vector<int> dead;
    int free = 0;    // revivals that cost nothing
    int bought = 0;  // and those that did

    static ExpeditionState from(const Value& data);

    /// Counted from 1; the one after the last when all are cleared.
    int current() const;
    Stage stage(int number) const;
};

std::vector<int> cidsFrom(const Value& list);

}  // namespace shanhe
