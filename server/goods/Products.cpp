/*
 * Holds the table of what can be bought for money and books a purchase to the player. The number
 * of earlier purchases in player.bought decides both the double first purchase and whether the
 * lifetime card is still for sale, so credit raises it only after working out the bonus. credit
 * doesn't ask mayBuy itself; its caller has to.
 */
#include "server/goods/Products.h"

#include <algorithm>

#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"

namespace shanhe::server {
namespace {

constexpr Product kProducts[] = {
    {kMonthCard, "shanhe.card.month", "1001", "shanhe.ios.card.month", 300, 0, 30, "元", false, false},
    {kLifetimeCard, "shanhe.card.lifetime", "1002", "shanhe.ios.card.lifetime", 980, 0, 98, "元", false, false},
    {"gold_001", "shanhe.gold.6", "2001", "shanhe.ios.gold.6", 60, 6, 6, "元", true, false},
    {"gold_002", "shanhe.gold.30", "2002", "shanhe.ios.gold.30", 300, 30, 30, "元", true, false},
    {"gold_003", "shanhe.gold.68", "2003", "shanhe.ios.gold.68", 680, 80, 68, "元", true, false},
    {"gold_004", "shanhe.gold.128", "2004", "shanhe.ios.gold.128", 1280, 180, 128, "元", true, false},
    {"gold_005", "shanhe.gold.198", "2005", "shanhe.ios.gold.198", 1980, 320, 198, "元", false, true},
    {"gold_006", "shanhe.gold.328", "2006", "shanhe.ios.gold.328", 3280, 580, 328, "元", true, false},
    {"gold_007", "shanhe.gold.648", "2007", "shanhe.ios.gold.648", 6480, 1280, 648, "元", true, false},
};

int timesBought(const Player& player, const Product& product) {
    const auto entry = player.bought.find(product.id);
    return entry == player.bought.end() ? 0 : entry->second;
}

bool isDouble(const Player& player, const Product& product) {
    // The two cards and gold_005 are never doubled, however new the player.
    return product.shuangbei && timesBought(player, product) == 0;
}

}  // namespace

const Product* findProduct(const std::string& id) {
    const auto* found = std::ranges::find_if(
        kProducts, [&](const Product& product) { return id == product.id || id == product.steamid; });
    return found == std::end(kProducts) ? nullptr : found;
}

Value priceList(const Player& player) {
    auto list = Value::list();
    for (const Product& product : kProducts) {
        // The flag for doubling is the player's own, not the table's, so it goes out as false
        // after his first purchase of that product.
        list.add(Value::map({{"id", product.id},
                             {"gid", product.gid},
                             {"steamid", product.steamid},
                             {"iosid", product.iosid},
                             {"count", product.count},
                             {"count1", product.count1},
                             {"price", product.price},
                             {"currency", product.currency},
                             {"shuangbei", isDouble(player, product)},
                             {"xianshi", product.xianshi}}));
    }
    return list;
}

bool mayBuy(const Player& player, const Product& product) {
    // The id is turned into a string because comparing two char pointers would compare addresses.
    return product.id != std::string(kLifetimeCard) || timesBought(player, product) == 0;
}

void credit(Player& player, const Product& product, std::int64_t now, const Rules& rules) {
    // Doubling replaces the usual bonus: gold_002 first brings 300 + 300 = 600, later 300 + 30 =
    // 330. The experience for vip is 300 both times.
    const int extra = isDouble(player, product) ? product.count : product.count1;
    give(player,
         {{.kind = "yuanbao", .count = product.count + extra, .op = {}},
          {.kind = "vipexp", .count = product.count, .op = {}}},
         rules);
    constexpr int kMonth = 30;  // days, of which today is the first
    // Bought on day 100, the card ends as day 130 begins. A second one on day 110 counts on from
    // there to day 160, so no paid day is lost.
    if (product.id == std::string(kMonthCard))
        player.monthCardEnd = startOf(dayOf(std::max(now, player.monthCardEnd)) + kMonth);
    ++player.bought[product.id];
    // Bonuses are left out, so recharge events count just what was paid for.
    player.records.set("recharged", player.records["recharged"].integer() + product.count);
}

}  // namespace shanhe::server
