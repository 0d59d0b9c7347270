#pragma once

#include "widgets/RewardTable.h"

namespace shanhe {

/// What a group's place in the war will bring.
class WarRewards : public RewardTable {
 public:
    explicit WarRewards(Game& game);
};

/// What the last round has brought.
class WarReport : public RewardTable {
 public:
    WarReport(Game& game, const LayerArgs& args);
};

}  // namespace shanhe
