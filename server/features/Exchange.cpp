/*
 * Sells goods for store currencies, with the same three handlers serving each store kind. The
 * request's name tells which store is meant, and storeOf draws new lots when the old ones have run
 * out. Buying and paid refreshing both end in show, so the client gets the list as it stands
 * afterwards.
 */
#include <algorithm>

#include "base/Log.h"
#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kRefreshPrice = 20;

// The '#' keeps a module from matching a longer name that merely begins with it. The result is
// dereferenced unchecked, so a handler must be registered under a module from kStoreKinds.
const StoreKind& kindOf(const Call& call) {
    return *std::ranges::find_if(
        kStoreKinds, [&](const StoreKind& kind) { return call.name.starts_with(ink::join(kind.module, '#')); });
}

/// How often the player has paid today for new goods in this store.
int& refreshes(Call& call) {
    return call.player.today(call.action.now())[ink::join("exchange:", kindOf(call).module)];
}

bool isOver(Call& call) {
    return call.player.exchange[kindOf(call).module].until <= call.action.now();
}

ExchangeStore& storeOf(Call& call) {
    const StoreKind& kind = kindOf(call);
    ExchangeStore& store = call.player.exchange[kind.module];
    if (isOver(call)) {
        store = {.until = nextGoods(call.action.now()), .lots = drawLots(kind, call.world.rules, call.world.random)};
    }
    return store;
}

Value show(Call& call) {
    const ExchangeStore& store = storeOf(call);
    auto items = Value::list();
    for (const auto& lot : store.lots) items.add(lot.goods.value().set("price", lot.price).set("disable", lot.sold));
    return Value::map({{"refreshtime", store.until},
                       {"items", std::move(items)},
                       {"refreshprice", kRefreshPrice * (refreshes(call) + 1)}});
}

bool charge(Call& call, int price) {
    return pay(call.player, {{.kind = kindOf(call).currency, .count = price}}, call.world.rules) == 0;
}

Value exchange(Call& call) {
    // The player meant goods that are gone: he sees the new ones.
    if (isOver(call)) return show(call);
    auto& lots = storeOf(call).lots;
    const int index = call.data["index"].toInt();
    // The client counts goods from 1, so index 1 is lots[0].
    if (index < 1 || index > static_cast<int>(lots.size())) throw std::runtime_error("no such goods");
    auto& lot = lots[static_cast<std::size_t>(index - 1)];
    if (lot.sold) return refused(kAlreadyTaken);
    if (!charge(call, lot.price)) return refused(kNoCurrency);
    lot.sold = true;
    const auto bonus = give(call.player, {lot.goods}, call.world.rules);
    return show(call).set("bonus", rewardsValue(bonus));
}

Value refresh(Call& call) {
    const auto& rules = call.world.rules;
    // A reference into today's counters: raising it below makes show quote the next price.
    int& count = refreshes(call);
    // Rows count from 1, VIP levels from 0.
    const Value& privileges = rules.table("viptequanconf")["confs"][static_cast<int>(call.player.amount("vip")) + 1];
    if (count >= privileges["duihuanshangdian"].toInt()) return refused(kNoMoreToday);
    // The price grows with the day's count: 20 for the first refresh, 40 for the second, 60 for
    // the third.
    if (!charge(call, kRefreshPrice * (count + 1))) return refused(kNoCurrency);
    ++count;
    // storeOf first renews a store that has run out; otherwise only the lots change and `until`
    // stays.
    storeOf(call).lots = drawLots(kindOf(call), rules, call.world.random);
    return show(call);
}

}  // namespace

void addExchange(Features& features) {
    for (const StoreKind& kind : kStoreKinds) {
        const std::string list = ink::join(kind.module, "#duihuanshangdian");
        features[list] = show;
        features[list + "duihuan"] = exchange;
        features[list + "refresh"] = refresh;
    }
}

}  // namespace shanhe::server
