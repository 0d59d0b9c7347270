#pragma once

#include <vector>

#include "rules/Records.h"

namespace shanhe {

class Rules;

/// One result of a draw: what the player gets, and the card or skill that is shown for it.
struct DrawResult {
    RewardItem reward;
    bool isCard = true;
    int id = 0;
    /// 1 to 4.
    int rarity = 1;

    bool isShards() const { return reward.kind == "hun" || reward.kind == "sm"; }
    /// The card or skill was turned into shards that fit every other.
    bool isUniversal() const { return reward.kind == "kawanneng" || reward.kind == "jiwanneng"; }

    /// In the order of their places in the draw. `entries` are rewards with an `index`, of which a result may have
    /// several.
    static std::vector<DrawResult> from(const Value& entries, const Rules& rules);
};

}  // namespace shanhe
