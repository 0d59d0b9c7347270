#pragma once

#include "rules/Records.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// What a chest holds that can't be opened yet. Any tap closes it.
class RewardPreview : public InfoBox {
 public:
    RewardPreview(Game& game, const RewardList& rewards);
};

}  // namespace shanhe
