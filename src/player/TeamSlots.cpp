/*
 * Reads a team from a server record, turning each keyed list of cids into a plain vector with 0
 * for the places that the record leaves out.
 */
#include "player/TeamSlots.h"

#include <algorithm>

namespace shanhe {

TeamSlots TeamSlots::from(const ink::Value& record) {
    return {
        .cards = cids(record["cards"]),
        .equps = cids(record["equps"], 3),
        .herospells = cids(record["herospells"], 3),
        .medals = cids(record["medals"]),
        .tokens = cids(record["tokens"]),
        .tokenlvls = cids(record["tokenlvls"]),
    };
}

std::vector<int> TeamSlots::cids(const ink::Value& list, std::size_t places) {
    // Far above any team: one wild key must not ask for a giant list.
    constexpr std::size_t kMost = 100;
    std::vector<int> cids(places);
    list.each([&](const ink::Value::Key& key, const ink::Value& cid) {
        const auto place = static_cast<std::size_t>(key.number());
        // Keys count from 1, so key 3 fills index 2. A negative one turns huge as std::size_t and
        // fails the upper limit.
        if (place < 1 || place > kMost) return;
        cids.resize(std::max(cids.size(), place));
        cids[place - 1] = cid.toInt();
    });
    return cids;
}

}  // namespace shanhe
