/*
 * Judges which conditions of a journey a set of cards meets and prices the finishing of its
 * remaining time. count() goes through the condition rows and asks parse() about each entry,
 * adding up those met and all.
 */
#include "rules/TravelRules.h"

#include <algorithm>

#include "rules/Rules.h"

namespace shanhe::yunyouparser {

bool parse(int type, const Value& condition, const std::vector<CardInfo>& cards) {
    const auto count = [&](auto&& meets) { return static_cast<int>(std::ranges::count_if(cards, meets)); };
    const int needed = condition["count"].toInt();
    switch (type) {
        // One such card is enough; "count" isn't used for this type.
        case 1: return count([&](const CardInfo& card) { return card.id == condition["id"].toInt(); }) > 0;
        case 2: return count([&](const CardInfo& card) { return card.star >= condition["star"].toInt(); }) >= needed;
        case 3: return count([&](const CardInfo& card) { return card.lvl >= condition["lvl"].toInt(); }) >= needed;
        case 4:
            return count([&](const CardInfo& card) { return card.profession == condition["zu"].toInt(); }) >= needed;
        default: return false;
    }
}

Met count(const std::vector<int>& conds, const Rules& rules, const std::vector<CardInfo>& cards) {
    Met met;
    for (const int id : conds) {
        const Value& row = rules.table("yunyouconf")["conds"][id];
        row["conds"].each([&](auto&, const Value& condition) {
            ++met.all;
            // A condition that is met adds 1, any other 0.
            met.met += parse(row["t"].toInt(), condition, cards);
        });
    }
    return met;
}

int hurryPrice(std::int64_t left) {
    constexpr std::int64_t kStep = 600;
    // Rounds up to whole steps: 600 seconds cost 10, 601 cost 20, and 0 or less costs nothing.
    return static_cast<int>((std::max<std::int64_t>(0, left) + kStep - 1) / kStep) * 10;
}

}  // namespace shanhe::yunyouparser
