#include <algorithm>
#include <optional>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/company/Neighbours.h"
#include "server/goods/Purse.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Calendar.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// What a player sells stands in his own records, the price by the token's cid. The token stays with him, locked.
constexpr char kSales[] = "sales";
/// And where teams carried it.
constexpr char kPlaces[] = "salesplaces";
constexpr std::size_t kMostSales = 99;
constexpr int kGone = 2052;

struct Listing {
    std::int64_t uid = 0;
    int cid = 0;
    int lvl = 0;
    int price = 0;

    Value value() const { return Value::map({{"uid", uid}, {"cid", cid}, {"lvl", lvl}, {"price", price}}); }
};

/// What the computer's players sell: every day anew, the common levels more often. They never buy, and ask for no less
/// than a token is worth, so nobody earns from them.
std::vector<Listing> stalls(const Action& action) {
    constexpr int kStalls = 30, kHighest = 12, kDearest = 10;
    const auto day = dayOf(action.now());
    ink::Random lots(static_cast<std::uint64_t>(day));
    std::vector<Listing> listings;
    for (int stall = 1; stall <= kStalls; ++stall) {
        const int lvl = std::min(lots.between(1, kHighest), lots.between(1, kHighest));
        const int base = action.world.rules.token.price(lvl);
        listings.push_back({.uid = neighbour(lots.between(1, kNeighbours), action.world.rules).uid,
                            .cid = static_cast<int>(day) * 100 + stall,
                            .lvl = lvl,
                            .price = base + base * lots.between(0, kDearest) / 100});
    }
    return listings;
}

/// Which of them this server's players have bought. Older ones are forgotten.
const Value& soldOut(const World& world, const Player& buyer) {
    return world.shared["market"][buyer.server];
}

std::vector<Listing> salesOf(const Player& seller) {
    std::vector<Listing> listings;
    seller.records[kSales].each([&](const Value::Key& cid, const Value& price) {
        const auto* token = seller.force.get_my_token_by_cid(static_cast<int>(cid.number()));
        if (token) listings.push_back({seller.amount("userid"), token->cid, token->lvl, price.toInt()});
    });
    return listings;
}

Value listed(const std::vector<Listing>& listings) {
    auto list = Value::list();
    for (const Listing& listing : listings) list.add(listing.value());
    return list;
}

Value showAll(Call& call) {
    // One message takes no more.
    constexpr std::size_t kMostShown = 1500;
    std::vector<Listing> all = stalls(call.action);
    std::erase_if(all, [&](const Listing& one) { return soldOut(call.world, call.player).has(one.cid); });
    std::vector<std::vector<Listing>> sellers;
    for (const Player* seller : call.world.players.all()) {
        if (seller->server == call.player.server) sellers.push_back(salesOf(*seller));
    }
    // By turns, so that nobody's sales keep another's from being seen.
    for (std::size_t turn = 0; turn < kMostSales; ++turn) {
        for (const auto& sales : sellers) {
            if (turn < sales.size() && all.size() < kMostShown) all.push_back(sales[turn]);
        }
    }
    return Value::map({{"selltoken", listed(all)}});
}

Value showOwn(Call& call) {
    auto sales = Value::map();
    for (const Listing& listing : salesOf(call.player)) sales.set(listing.cid, listing.value());
    return Value::map({{"sell", std::move(sales)}});
}

/// The prices that the client's ten steps down and up can reach.
bool isFair(int price, int base) {
    constexpr int kSteps = 10, kByUnits = 100;
    if (base * 9 / 10 > kByUnits) return price >= base * 9 / 10 && price <= base * 11 / 10;
    return price >= std::max(1, base - kSteps) && price <= base + 2 * kSteps;
}

Value sell(Call& call) {
    Player& player = call.player;
    const int lvl = call.data["lvl"].toInt(), price = call.data["price"].toInt(), count = call.data["count"].toInt();
    const int base = call.world.rules.token.price(lvl);
    if (count < 1 || base == 0 || !isFair(price, base)) throw std::out_of_range("nobody can ask for that");
    const auto cids = lockTokens(player, lvl, count);
    if (cids.empty()) return refused(kTooFewTokens);
    Value& sales = player.records.child(kSales);
    for (const int cid : cids) sales.set(cid, price);
    if (sales.size() > kMostSales) return refused(kAtHighest);
    Value& places = player.records.child(kPlaces);
    for (const int cid : cids) places.set(cid, placesOf(player.force, cid));
    return Value::map();
}

/// The token goes.
void endSale(Player& seller, int cid) {
    seller.force.deltoken(cid);
    for (const char* record : {kSales, kPlaces}) seller.records.child(record).remove(cid);
}

Value done(const Call& call) {
    return Value::map({{"ok", true}, {"requestdata", call.data}});
}

Value withdraw(Call& call) {
    Player& player = call.player;
    const int cid = call.data["cid"].toInt();
    const auto* token = player.force.get_my_token_by_cid(cid);
    if (!token || !player.records[kSales].has(cid)) return refused(kGone);
    // Under a new number: whoever still reads this price can't pay the next one for it.
    const int renewed = giveTokens(player, token->lvl).front();
    const Value places = player.records[kPlaces][cid];
    endSale(player, cid);
    putBack(player.force, renewed, places);
    return done(call);
}

/// What is offered under this name now; nothing once it is sold or withdrawn.
std::optional<Listing> find(const Call& call, const Player* seller, std::int64_t uid, int cid) {
    if (seller && seller->server != call.player.server) return {};
    if (!seller && soldOut(call.world, call.player).has(cid)) return {};
    for (const Listing& listing : seller ? salesOf(*seller) : stalls(call.action)) {
        if (listing.uid == uid && listing.cid == cid) return listing;
    }
    return {};
}

Value buy(Call& call) {
    Player& buyer = call.player;
    const Player* seller = call.world.players.byId(call.data["buyuid"].text());
    const auto offer = find(call, seller, call.data["buyuid"].integer(), call.data["buycid"].toInt());
    if (!offer || seller == &buyer) return refused(kGone);
    if (buyer.amount("yuanbao") < offer->price) return refused(kNoYuanbao);
    // It isn't counted as spent: two friends could sell each other the same token for ever, and be rewarded for it.
    buyer.add("yuanbao", -offer->price);
    giveTokens(buyer, offer->lvl, 1);
    if (seller) {
        Player& paid = call.edit(*seller);
        paid.add("yuanbao", offer->price);
        endSale(paid, offer->cid);
    } else {
        Value today = Value::map();
        for (const Listing& one : stalls(call.action)) {
            if (one.cid == offer->cid || soldOut(call.world, buyer).has(one.cid)) today.set(one.cid, true);
        }
        call.edit("market").set(buyer.server, std::move(today));
    }
    return done(call);
}

}  // namespace

void addTokenMarket(Features& features) {
    features["transaction#getallsell"] = showAll;
    features["transaction#getmysell"] = showOwn;
    features["transaction#selltoken"] = sell;
    features["transaction#unselltoken"] = withdraw;
    features["transaction#buysell"] = buy;
}

}  // namespace shanhe::server
