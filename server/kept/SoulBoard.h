#pragma once

#include <cstdint>
#include <vector>

#include "rules/Records.h"

namespace ink {
class Random;
}

namespace shanhe {
class Rules;
}

namespace shanhe::server {

struct Player;

/// Nine rewards that lie open, and which of them the player has drawn.
struct SoulBoard {
    RewardList rewards;
    std::vector<bool> drawn;
    /// Refreshes that the player paid for since the last free one was due.
    int refreshes = 0;
    /// When the next board is free.
    std::int64_t freeAt = 0;

    static SoulBoard from(const Value& value);
    Value value() const;

    /// Lays out other rewards. Each board has a few that are worth waiting for.
    void renew(const Rules& rules, ink::Random& random);
    /// Draws one of those that are left, the common ones more often; its place. There must be one.
    std::size_t draw(const Rules& rules, ink::Random& random);
};

/// Soul-box points to spend: every ten of premium currency spent bring one.
std::int64_t soulPoints(const Player& player);
/// Cumulative bonuses to claim.
std::int64_t soulBonuses(const Player& player, const Rules& rules);
/// One of the rarest heroes; shards of one whom the player has.
RewardItem soulBonus(const Rules& rules, ink::Random& random);

/// The Monday morning after `now`.
std::int64_t nextFreeBoard(std::int64_t now);

/// Flags a bonus to claim and a free board.
void refreshSoulBox(Player& player, const Rules& rules, std::int64_t now);

}  // namespace shanhe::server
