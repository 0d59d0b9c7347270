/*
 * Takes a list of prices from a player, item by item, until one can't be paid. Shards and
 * materials come out of the player's force, other kinds out of the named amounts. Where card or
 * skill shards run short, universal ones fill the gap.
 */
#include "server/Purse.h"

#include <algorithm>

#include "rules/Rules.h"
#include "server/Features.h"

namespace shanhe::server {
namespace {

int payPot(Player& player, const RewardItem& price) {
    if (player.amount(price.kind) < price.count) {
        if (price.kind == "yuanbao") return kNoYuanbao;
        if (price.kind == "coin") return kNoCoin;
        if (price.kind == "jianghun") return kNoJianghun;
        return kNoMaterial;
    }
    player.add(price.kind, -price.count);
    // Spent yuanbao are also added up under this name; other kinds leave no such tally.
    if (price.kind == "yuanbao") player.add("xiaohaoyuanbao", price.count);
    return 0;
}

int payUniversal(Player& player, const char* universal, int rate, std::int64_t missing) {
    // With 10 shards asked, 7 owned and a rate of 2, the missing 3 cost 6 universal ones.
    return missing <= 0 ? 0 : payPot(player, {.kind = universal, .count = missing * rate, .op = {}});
}

int payOne(Player& player, const RewardItem& price, const Rules& rules) {
    auto& force = player.force;
    const int count = static_cast<int>(price.count);
    if (price.kind == "hun") {
        const int own = std::min(count, force.gethun(price.id));
        force.delhun(price.id, own);
        return payUniversal(player, "kawanneng", rules.card.hechengduihuan(price.id), count - own);
    }
    if (price.kind == "sm") {
        const int own = std::min(count, force.getsm(price.id));
        force.delsm(price.id, own);
        return payUniversal(player, "jiwanneng", rules.skill.hechengduihuan(price.id), count - own);
    }
    if (price.kind == "em") {
        // These have no universal substitute, so the count must be there in full before anything
        // is taken.
        if (force.getem(price.id) < count) return kNoMaterial;
        force.delem(price.id, count);
        return 0;
    }
    return payPot(player, price);
}

}  // namespace

int pay(Player& player, const CostList& price, const Rules& rules) {
    for (const auto& item : price) {
        // What was taken before the failing item stays taken in `player`. A caller that gets an
        // error code must therefore drop its changes, as a feature does by answering refused().
        if (const int code = payOne(player, item, rules)) return code;
    }
    return 0;
}

}  // namespace shanhe::server
