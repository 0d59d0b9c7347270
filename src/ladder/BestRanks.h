#pragma once

#include <functional>
#include <vector>

#include "rules/Records.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// What the best rank that a player has ever reached brings him, once each.
class BestRanks : public StonePopup {
 public:
    /// `states` holds {canreq, isreq} of each row. `claim` hears the number of the one that the player takes.
    BestRanks(Game& game, const Value& states, std::function<void(int row)> claim);

 private:
    void show(ink::Group& cell, int number);

    const Value states_;
    const std::function<void(int)> claim_;
    std::vector<CountBonusRow> rows_;
};

}  // namespace shanhe
