/*
 * Turns a VIP level and the day's purchases into the next price, the amount and the remaining
 * allowance, all from the constants and the VIP table.
 */
#include "rules/StaminaOffer.h"

#include <algorithm>

#include "rules/Rules.h"

namespace shanhe {

StaminaOffer StaminaOffer::of(const Rules& rules, int vip, int bought) {
    const auto& constant = rules.constant;
    // Rows count from 1, VIP levels from 0.
    const int row = std::clamp(vip, 0, constant.integer("MAX_VIP_LVL")) + 1;
    const int limit = rules.table("viptequanconf")["confs"][row]["tilibuy"].toInt();
    // With 2 bought, the next costs 3 times the base price; purchases above the limit leave 0.
    return {.price = (bought + 1) * constant.integer("STORE_BUY_TILI_PRICE"),
            .tili = constant.integer("STORE_BUY_PER_COUNT"),
            .left = std::max(0, limit - bought),
            .limit = limit};
}

}  // namespace shanhe
