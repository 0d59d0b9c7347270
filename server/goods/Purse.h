#pragma once

#include "server/kept/Player.h"

namespace shanhe::server {

inline constexpr int kNoYuanbao = 2001;
inline constexpr int kNoCoin = 2002;
inline constexpr int kNoJianghun = 2003;
inline constexpr int kNoMaterial = 2004;
inline constexpr int kNoCardTickets = 2026;
inline constexpr int kNoSkillTickets = 2027;

/// Takes a price from what the player owns; universal shards stand in for missing card and skill shards. Gives 0, or
/// the error code that says what is missing.
int pay(Player& player, const CostList& price, const Rules& rules);
/// Gives what it really gave, which is what the player is to read: of a card or skill that he owns already come shards,
/// and universal shards when those are of no more use. Experience may raise his level, which opens lord skills; VIP
/// points raise the VIP level.
RewardList give(Player& player, RewardList rewards, const Rules& rules);

/// How long an exhausted player's stamina takes to come back, in seconds.
std::int64_t wholeRegrowth(const Player& player, const Rules& rules);
int stamina(const Player& player, std::int64_t now, const Rules& rules);
/// What grows back by itself is spent first. Of a player who hasn't as much any more, as after a battle that he had
/// left, all is taken.
void spendStamina(Player& player, int count, std::int64_t now, const Rules& rules);
/// Granted stamina first fills up what would have to grow back: only a full player has some on top.
void refreshStamina(Player& player, std::int64_t now, const Rules& rules);

}  // namespace shanhe::server
