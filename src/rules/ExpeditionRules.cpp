/*
 * Prices revivals: 3 cards, 1 free and 2 bought before make two paid ones, at 3 and 4 times the
 * constant.
 */
#include "rules/ExpeditionRules.h"

#include <algorithm>

#include "rules/Rules.h"

namespace shanhe {

RevivalPrice revivalPrice(const Rules& rules, int cards, int free, int bought) {
    RevivalPrice price{.paid = std::max(0, cards - free)};
    for (int i = 1; i <= price.paid; ++i)
        price.yuanbao += (bought + i) * rules.constant.integer("YUANZHENG_FUHUO_YUANBAO");
    return price;
}

}  // namespace shanhe
