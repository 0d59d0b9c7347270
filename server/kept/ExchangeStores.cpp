/*
 * Stocks the exchange stores and turns their state into stored values and back. drawLots() gathers
 * the shards that name the store's source, shuffles them, cuts the list to leave room for the
 * store's own equipment and puts that in at fixed places. nextGoods() gives the moment at which
 * the goods are renewed.
 */
#include "server/kept/ExchangeStores.h"

#include <algorithm>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/kept/Calendar.h"

namespace shanhe::server {
namespace {

constexpr std::size_t kLots = 12, kRow = 4;
constexpr int kCardShards = 5, kSkillShards = 3;
constexpr ByRarity kPrices{40, 60, 100, 160};
/// Together, whether one piece is on show or all three.
constexpr int kEquipmentShards = 30, kEquipmentPrice = 120;

template <typename ItemRules>
void addShards(std::vector<ExchangeStore::Lot>& lots, const ItemRules& items, const char* source, const char* kind,
               int count) {
    for (const auto& [id, item] : items.data()) {
        if (!item.chuchu.has(source)) continue;
        // xiyoudu has to be 1 to 4: 1 costs 40, 4 costs 160.
        const int price = kPrices[static_cast<std::size_t>(item.xiyoudu - 1)];
        lots.push_back({{.kind = kind, .id = id, .count = count}, price});
    }
}

template <typename Items>
void shuffle(Items& items, ink::Random& random) {
    for (int last = static_cast<int>(items.size()) - 1; last > 0; --last)
        std::swap(items[static_cast<std::size_t>(last)], items[static_cast<std::size_t>(random.between(0, last))]);
}

}  // namespace

ExchangeStore ExchangeStore::from(const Value& value) {
    ExchangeStore store{.until = value["until"].integer(), .lots = {}};
    value["lots"].each([&](auto&, const Value& lot) {
        store.lots.push_back({RewardItem::from(lot["goods"]), lot["price"].toInt(), static_cast<bool>(lot["sold"])});
    });
    return store;
}

Value ExchangeStore::value() const {
    auto list = Value::list();
    for (const Lot& lot : lots)
        list.add(Value::map({{"goods", lot.goods.value()}, {"price", lot.price}, {"sold", lot.sold}}));
    return Value::map({{"until", until}, {"lots", std::move(list)}});
}

std::int64_t nextGoods(std::int64_t now) {
    constexpr int kPeriod = 6;  // hours
    // At 13:20 this gives (13 / 6 + 1) * 6 = 18 o'clock. From 18:00 on it gives 24, which mktime
    // turns into the next midnight.
    return momentOf(dayOf(now), (localDate(now).tm_hour / kPeriod + 1) * kPeriod);
}

std::vector<ExchangeStore::Lot> drawLots(const StoreKind& kind, const Rules& rules, ink::Random& random) {
    std::vector<ExchangeStore::Lot> lots;
    addShards(lots, rules.card, kind.source, "hun", kCardShards);
    addShards(lots, rules.skill, kind.source, "sm", kSkillShards);
    shuffle(lots, random);
    // Three pieces leave 9 places for shards, one leaves 11. A shorter list stays as it is.
    lots.resize(std::min(lots.size(), kLots - static_cast<std::size_t>(kind.exclusives)));

    std::vector<int> pieces{kind.equipment, kind.equipment + 1, kind.equipment + 2};
    shuffle(pieces, random);
    for (int place = 0; place < kind.exclusives; ++place) {
        // Places 0, 1 and 2 go to 0, 4 and 8, the starts of the rows. Going upwards keeps them
        // there, as a later piece goes in behind the earlier ones. A list that is too short takes
        // the piece at its end.
        const std::size_t first = std::min(lots.size(), kRow * static_cast<std::size_t>(place));
        // Three pieces give 10 shards for 40 each, a single one 30 for 120.
        lots.insert(
            lots.begin() + static_cast<std::ptrdiff_t>(first),
            {{.kind = "em", .id = pieces[static_cast<std::size_t>(place)], .count = kEquipmentShards / kind.exclusives},
             kEquipmentPrice / kind.exclusives});
    }
    return lots;
}

}  // namespace shanhe::server
