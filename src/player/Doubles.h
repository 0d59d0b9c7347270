#pragma once

#include "rules/Records.h"

namespace shanhe {

class Force;
class Rules;

/// What comes in place of a card, skill or piece of equipment that the player owns already: its shards, or universal
/// ones when those are of no more use. Any other reward comes as it is.
RewardItem asShards(const RewardItem& reward, const Force& force, const Rules& rules);

}  // namespace shanhe
