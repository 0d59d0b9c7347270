#pragma once

#include <functional>

#include "recharge/Product.h"

namespace shanhe {

struct Game;

/// Hears of a purchase that succeeded, with the record for the reports.
using OnBought = std::function<void(const ink::Value& record)>;

/// Has a product paid in the way of the player's channel. Some channels never say how it went: then only the server's
/// news tell. `bought` may come long after its owner has gone. False where nothing is sold.
bool startPurchase(Game& game, const Product& product, const OnBought& bought);

}  // namespace shanhe
