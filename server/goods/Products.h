#pragma once

#include <string>

#include "server/kept/Player.h"

namespace shanhe::server {

/// What players buy with real money. A purchase is credited by this list alone, whatever a client says of it.
struct Product {
    const char* id;
    /// Its ids in the phone makers' stores, on Steam and in the App Store.
    const char* gid;
    const char* steamid;
    const char* iosid;
    /// Premium currency, and what comes on top of it.
    int count;
    int count1;
    int price;
    const char* currency;
    /// Brings its `count` twice, once for each player.
    bool shuangbei;
    bool xianshi;
};

inline constexpr char kMonthCard[] = "card_001";
inline constexpr char kLifetimeCard[] = "card_002";

/// A product by its own id or its Steam item's; none for any other.
const Product* findProduct(const std::string& id);

/// The list as the price list's page gives it; a double pack that the player has had is an ordinary one.
Value priceList(const Player& player);

/// The lifetime card is bought once.
bool mayBuy(const Player& player, const Product& product);

/// Gives what was paid for, and the VIP points for it.
void credit(Player& player, const Product& product, std::int64_t now, const Rules& rules);

}  // namespace shanhe::server
