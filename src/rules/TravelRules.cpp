#include "rules/TravelRules.h"

#include <algorithm>

namespace shanhe::yunyouparser {

bool parse(int type, const Value& condition, const std::vector<CardInfo>& cards) {
    const auto count = [&](auto&& meets) { return static_cast<int>(std::ranges::count_if(cards, meets)); };
    const int needed = condition["count"].toInt();
    switch (type) {
        case 1:
            return count([&](const CardInfo& card) { return card.id == condition["id"].toInt(); }) > 0;
        case 2:
            return count([&](const CardInfo& card) { return card.star >= condition["star"].toInt(); }) >= needed;
        case 3:
            return count([&](const CardInfo& card) { return card.lvl >= condition["lvl"].toInt(); }) >= needed;
        case 4:
            return count([&](const CardInfo& card) { return card.profession == condition["zu"].toInt(); }) >= needed;
        default:
            return false;
    }
}

}  // namespace shanhe::yunyouparser
