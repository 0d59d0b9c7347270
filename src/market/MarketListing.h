#pragma once

#include <cstdint>

#include "base/Value.h"

namespace shanhe {

/// Something on the market's shelves: a token on sale, or all that the player has of a level.
struct MarketListing {
    std::int64_t uid = 0;  // the seller
    int cid = 0;
    int lvl = 0;
    int price = 0;
    int count = 0;  // of the player's own; 0 for what is on sale

    static MarketListing from(const ink::Value& value) {
        return {value["uid"].integer(), value["cid"].toInt(), value["lvl"].toInt(), value["price"].toInt()};
    }
};

}  // namespace shanhe
