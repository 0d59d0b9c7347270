#pragma once

#include <optional>
#include <vector>

#include "rules/Records.h"

namespace shanhe {

class Force;
class Rules;
class User;

struct PriceEntry {
    RewardItem item;
    /// Whether the player holds enough; nothing for a kind that isn't checked, such as stamina.
    std::optional<bool> pass;
};

struct PriceCheck {
    bool ok = true;
    /// The whole list, also behind an entry that fails. A shortfall that universal shards cover lowers its count to
    /// what is held.
    std::vector<PriceEntry> entries;
    /// The universal shards that cover shortfalls.
    CostList extras;
};

/// Whether the player can pay a price, for the buttons and colours of a screen: the server decides. With `keduihuan`,
/// universal shards stand in for missing card and skill shards.
PriceCheck isenough(const CostList& price, const User& user, const Force& force, const Rules& rules,
                    bool keduihuan = false);

}  // namespace shanhe
