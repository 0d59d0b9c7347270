/*
 * Merges a server message about an offer into one side of the trade, keeping the tokens in the
 * places the player gave them.
 */
#include "market/TradeSide.h"

#include <algorithm>

#include "rules/TokenRules.h"

namespace shanhe {

void TradeSide::take(const ink::Value& exchangedata) {
    if (exchangedata.has("yuanbao")) yuanbao = std::max<std::int64_t>(0, exchangedata["yuanbao"].integer());
    if (!exchangedata.has("token")) return;
    std::vector<TradeOfferEntry> offered;
    exchangedata["token"].each([&](const ink::Value::Key& key, const ink::Value& count) {
        const auto lvl = key.number();
        if (lvl >= 1 && lvl <= TokenRules::kMaxLvl && count.toInt() > 0 && offered.size() < kMostKinds)
            offered.push_back({static_cast<int>(lvl), count.toInt()});
    });
    // The server doesn't keep the order in which they were put down.
    const auto before = [this](const TradeOfferEntry& entry) {
        // A level that wasn't on the table yet gets tokens.size() and lands behind: with 7, 3
        // before and 3, 5, 7 told, the result is 7, 3, 5.
        return std::ranges::find(tokens, entry.lvl, &TradeOfferEntry::lvl) - tokens.begin();
    };
    std::ranges::stable_sort(offered, {}, before);
    tokens = std::move(offered);
}

}  // namespace shanhe
