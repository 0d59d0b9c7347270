#pragma once

#include <cstdint>
#include <vector>

#include "rules/CardRules.h"

namespace shanhe {
class Rules;
}

namespace shanhe::yunyouparser {

/// Whether cards meet one condition of a travel task. `type` says what `condition` asks: 1 a card of an `id`, 2 `count`
/// cards of a `star`, 3 of a `lvl`, 4 of a kingdom `zu`. Any other type is never met.
bool parse(int type, const Value& condition, const std::vector<CardInfo>& cards);

/// How many of a journey's conditions cards meet.
struct Met {
    int met = 0;
    int all = 0;

    /// How many of the three rewards that earns: one for any, two for more than half, three for all.
    std::size_t tiers() const { return met == 0 ? 0 : met == all ? 3 : met * 2 > all ? 2 : 1; }
};
/// `conds` are rows of "yunyouconf", 0 for none.
Met count(const std::vector<int>& conds, const Rules& rules, const std::vector<CardInfo>& cards);

/// In premium currency, for a journey with so many seconds left: 10 for every ten minutes begun.
int hurryPrice(std::int64_t left);

}  // namespace shanhe::yunyouparser
