/*
 * Gives one gift for each VIP level the player has reached, and tells whether the lifetime card
 * may still be bought. A claimed gift is a key in the player's claimed map, which both the panel
 * and the claim read.
 */
#include "rules/Rules.h"
#include "server/goods/Products.h"
#include "server/goods/Purse.h"
#include "server/goods/RedDots.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

Value mayBuyLifetimeCard(Call& call) {
    return Value::map({{"dayuekaenable", mayBuy(call.player, *findProduct(kLifetimeCard))}});
}

/// Which gifts are claimed, in the order of their levels.
Value claims(Call& call) {
    auto claimed = Value::list();
    for (int vip = 1; vip <= call.world.rules.constant.integer("MAX_VIP_LVL"); ++vip) {
        claimed.add(call.player.claimed.contains(vipGift(vip)));
    }
    return Value::map({{"isreq", std::move(claimed)}});
}

Value claim(Call& call) {
    const int vip = call.data["index"].toInt();
    if (vip < 1 || vip > call.player.amount("vip")) return refused(kClosed);
    // emplace checks and marks in one step: it fails when the key is there already. This refusal
    // still carries the whole list, with the error added to it.
    if (!call.player.claimed.emplace(vipGift(vip), 1).second) return claims(call).set("err", kAlreadyTaken);
    const auto bonus = give(call.player, call.world.rules.constant.vipLibao(vip), call.world.rules);
    return claims(call).set("bonus", rewardsValue(bonus));
}

}  // namespace

void addVipGifts(Features& features) {
    features["user#canbuydayueka"] = mayBuyLifetimeCard;
    features["viplibao#enter"] = claims;
    features["viplibao#req"] = claim;
}

}  // namespace shanhe::server
