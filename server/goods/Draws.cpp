/*
 * Turns a store offer into one random card or skill. The odds choose a rarity, counters kept in
 * player.draws may raise it, a row of that rarity is picked from the rules, and give hands it
 * over. The counters outlive the call, so single and tenfold draws with the same goods and
 * currency work towards the same legend. A call draws one item and neither takes the price nor
 * looks at the offer's count. Free draws have their times in player.draws too, and flags are
 * derived from them.
 */
#include "server/goods/Draws.h"

#include <algorithm>
#include <string_view>

#include "base/Random.h"
#include "rules/Rules.h"
#include "server/goods/Purse.h"

namespace shanhe::server {
namespace {

// Rarities count from 1, so the chance of rarity n stands at index n - 1 of the odds.
constexpr int kLegend = 3, kPeerless = 4;
/// A beginner's first five cards hold a legend.
constexpr int kFirstLegend = 5;

// Each row adds up to 100 because drawRarity rolls from 1 to 100; a remainder would fall to the
// last rarity.
constexpr std::array kSingle{62, 30, 8, 0}, kTen{60, 28, 10, 2}, kTicket{75, 20, 5, 0};

constexpr DrawOffer kOffers[] = {
    {"store#rndcardByYuanBao1", 1, "yuanbao", "STORE_CARD1", "chouka", "", kSingle, 10, 0},
    {"store#rndcardByYuanBao10", 10, "yuanbao", "STORE_CARD10", "chouka", "lian10", kTen, 10, 100},
    {"store#rndcardByKaQuan1", 1, "kaquan", "STORE_KAQUAN1", "chouka", "", kTicket, 20, 0},
    {"store#rndcardByKaQuan10", 5, "kaquan", "STORE_KAQUAN10", "chouka", "", kTicket, 20, 0},
    {"store#rndskillByYuanBao1", 1, "yuanbao", "STORE_SKILL1", "choujineng", "", kSingle, 10, 0},
    {"store#rndskillByYuanBao10", 10, "yuanbao", "STORE_SKILL10", "choujineng", "lian10s", kTen, 10, 100},
    {"store#rndskillByKaQuan1", 1, "jinengquan", "STORE_KAQUAN1", "choujineng", "", kTicket, 20, 0},
    {"store#rndskillByKaQuan10", 5, "jinengquan", "STORE_KAQUAN10", "choujineng", "", kTicket, 20, 0},
};

constexpr FreeDraw kFreeDraws[] = {
    {"store#rndcardByYuanBao1", "nextFree1Time", "H:STORE:FREE"},
    {"store#rndskillByYuanBao1", "nextFree1Times", "H:STORE:SFREE"},
};

/// Counts a draw towards a promise, and says whether that has to be kept now. The first time it takes only `first`
/// draws.
bool isDue(Value& draws, const std::string& promise, int within, int first) {
    // Without a counter, counting begins at within - first: for 10 and 5 the draws store 6, 7, 8,
    // 9 and 10, so the fifth is due.
    const int before = draws[Value::Key(promise)].toInt(within - first);
    draws.set(promise, before + 1);
    return before + 1 >= within;
}

int drawRarity(Player& player, const DrawOffer& offer, ink::Random& random) {
    int roll = random.between(1, 100), rarity = 0;
    // With kTen a roll of 95 leaves 35, 7 and then -3, so rarity stops at 3; a roll of 99 leaves
    // 39, 11 and 1, and reaches 4.
    for (const int chance : offer.odds) {
        if (roll > 0) ++rarity;
        roll -= chance;
    }
    const std::string goods = offer.ofCards() ? "card" : "skill";
    const std::string legend = goods + "/" + offer.currency, peerless = goods + "/peerless";
    // The peerless counter moves just for offers that make this promise: the first half of the
    // test keeps isDue, which also counts, from running for others.
    if (offer.peerlessWithin && isDue(player.draws, peerless, offer.peerlessWithin, offer.peerlessWithin))
        rarity = kPeerless;
    if (isDue(player.draws, legend, offer.legendWithin, kFirstLegend)) rarity = std::max(rarity, kLegend);
    // A lucky legend or peerless settles this promise as well. The reset has to follow isDue,
    // which has just stored its own count.
    if (rarity >= kLegend) player.draws.set(legend, 0);
    if (rarity == kPeerless) player.draws.set(peerless, 0);
    return rarity;
}

int pick(const DrawOffer& offer, int rarity, const auto& rules, auto isOwned, ink::Random& random) {
    const char* source = rarity == kPeerless ? offer.peerlessSource : offer.source;
    std::vector<int> ids, lacking;
    for (const auto& [id, row] : rules.data()) {
        if (row.xiyoudu != rarity || !row.chuchu.has(source)) continue;
        ids.push_back(id);
        if (!isOwned(id)) lacking.push_back(id);
    }
    // What is rare is new as long as it can be.
    if (rarity >= kLegend && !lacking.empty()) ids = lacking;
    // Once every rare row of this source is owned, lacking is empty and duplicates can come again.
    return random.oneOf(ids);
}

}  // namespace

bool DrawOffer::ofCards() const {
    return std::string_view(request).starts_with("store#rndcard");
}

std::span<const DrawOffer> drawOffers() {
    return kOffers;
}

Value draw(Player& player, const DrawOffer& offer, const Rules& rules, ink::Random& random) {
    const int rarity = drawRarity(player, offer, random);
    const auto& force = player.force;
    const bool cards = offer.ofCards();
    const int id = cards
                       ? pick(
                             offer, rarity, rules.card, [&](int id) { return force.get_my_card_by_id(id); }, random)
                       : pick(
                             offer, rarity, rules.skill, [&](int id) { return force.get_my_skill_by_id(id); }, random);
    const auto given = give(player, {{.kind = cards ? "card" : "skill", .id = id, .count = 1, .op = {}}}, rules);
    // Universal shards tell what they were.
    return given.front().value().set("id", id);
}

std::span<const FreeDraw> freeDraws() {
    return kFreeDraws;
}

void refreshFreeDraws(Player& player, std::int64_t now) {
    for (const FreeDraw& free : kFreeDraws) player.flag(free.flag, now >= player.draws[free.time].integer());
}

}  // namespace shanhe::server
