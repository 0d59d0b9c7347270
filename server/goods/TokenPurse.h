#pragma once

#include <vector>

#include "server/kept/Player.h"

namespace shanhe::server {

/// Refuses whoever names tokens that he has no usable ones of.
inline constexpr int kTooFewTokens = 2056;
inline constexpr int kNoTokens = 2009;

/// How many tokens of a level a player can use. Locked ones are his, but nothing counts or takes them.
int usableTokens(const Player& player, int lvl);

/// New ones of a level, by their cids. No cid ever comes back.
std::vector<int> giveTokens(Player& player, int lvl, int count = 1);

/// Takes usable ones away, those first that no team carries. False, with nothing taken, when there are too few.
bool takeTokens(Player& player, int lvl, int count = 1);

/// Locks usable ones and gives their cids; none when there are too few.
std::vector<int> lockTokens(Player& player, int lvl, int count = 1);
void unlockToken(Player& player, int cid);

/// Where teams carry a token, by their numbers.
Value placesOf(const Force& force, int cid);
/// They carry it there again, unless something else has taken its place.
void putBack(Force& force, int cid, const Value& places);

}  // namespace shanhe::server
