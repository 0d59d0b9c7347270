#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "rules/Records.h"

namespace ink {
class Random;
}

namespace shanhe {
class Rules;
}

namespace shanhe::server {

/// What an exchange store offers a player until its goods are renewed. Each lot sells once.
struct ExchangeStore {
    struct Lot {
        RewardItem goods;
        int price = 0;
        bool sold = false;
    };

    std::int64_t until = 0;
    std::vector<Lot> lots;

    static ExchangeStore from(const Value& value);
    Value value() const;
};

/// By the module that their requests name.
using ExchangeStores = std::map<std::string, ExchangeStore, std::less<>>;

/// The four stores: each takes what one way of fighting earns.
struct StoreKind {
    const char* module;
    const char* currency;
    /// It sells the shards of the heroes and skills that name this as a source.
    const char* source;
    /// The first of the three pieces of equipment that only this store has, and how many of them it shows at a time.
    int equipment;
    int exclusives;
    /// The sign that it has new goods.
    const char* sign;
};
inline constexpr StoreKind kStoreKinds[] = {
    {"pvphall", "pvpcoin", "duihuanpvp", 1, 3, "X:DUIHUANSHANGDIAN:PVPHALLSHOP"},
    {"tt", "ttbi", "duihuantt", 4, 1, "X:DUIHUANSHANGDIAN:TTSHOP"},
    {"bangpai", "gongxian", "juntuanshangcheng", 7, 3, "X:DUIHUANSHANGDIAN:BANGPAISHOP"},
    {"yuanzheng", "yuanzhengbi", "duihuanyuanzheng", 10, 1, "X:DUIHUANSHANGDIAN:YUANZHENGSHOP"}};

/// When all of them have new goods next.
std::int64_t nextGoods(std::int64_t now);
std::vector<ExchangeStore::Lot> drawLots(const StoreKind& kind, const Rules& rules, ink::Random& random);

}  // namespace shanhe::server
