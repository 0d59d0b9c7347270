#pragma once

#include <functional>

#include "rules/Records.h"
#include "ui/Screen.h"

namespace shanhe {

/// How much the player has of what a price asks for.
std::int64_t heldOf(const Game& game, const RewardItem& price);

/// The icon of a price, with "held/needed" in green when that is enough and in red when not.
void addCost(Game& game, ink::Node& parent, const RewardItem& price, ink::Vec2 place);
/// A whole price, side by side around `middle`.
void addCosts(Game& game, ink::Node& parent, const CostList& costs, ink::Vec2 middle);

/// Universal shards held and needed for the missing ones of a price, as a line below it.
void addUniversalLine(Screen& screen, ink::Node& parent, const CostList& costs, ink::Vec2 middle, float width);

/// Pays with universal shards only after the player agreed; asks nothing when there are enough of the right ones.
void confirmShards(Screen& asker, const CostList& costs, std::function<void()> pay);

/// Has the server make something new out of its shards. Open collections show it by themselves.
void compose(Screen& asker, const char* request, int id);

}  // namespace shanhe
