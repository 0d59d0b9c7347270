#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

class Texts;

/// Something that is sold for real money.
struct Product {
    std::string id;
    /// Its ids in the phone makers' stores, on Steam and in the App Store.
    std::string gid;
    std::string steamid;
    std::string iosid;

    std::string title;
    /// Its name on the bill.
    std::string goodname;
    std::string desc;
    std::int64_t count = 0;  // of premium currency
    ink::Value price;        // as the server writes it
    std::string currency;
    bool shuangbei = false;  // the first one is double
    bool xianshi = false;    // for a limited time

    bool isCard() const { return id.starts_with("card"); }
};

/// The products of a price list that this game knows, in their order.
std::vector<Product> productsFrom(const ink::Value& rows, const Texts& texts);

}  // namespace shanhe
