/*
 * Sells stamina for yuanbao, with a price, an amount and a daily limit that StaminaOffer derives
 * from the VIP level and today's purchases. Both requests end in offer, which shows the count.
 */
#include "rules/Rules.h"
#include "rules/StaminaOffer.h"
#include "server/goods/Purse.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

int& bought(Call& call) {
    return call.player.today(call.action.now())["tilibuy"];
}

Value offer(Call& call) {
    // No channel offers rewarded videos.
    return Value::map({{"count", bought(call)}, {"countad", 0}, {"totalad", 0}});
}

Value buy(Call& call) {
    const auto& rules = call.world.rules;
    // A reference into today's counters: raising it after the payment records the purchase, and a
    // refused payment uses up none.
    int& count = bought(call);
    const auto next = StaminaOffer::of(rules, static_cast<int>(call.player.amount("vip")), count);
    if (next.left == 0) return refused(kNoMoreToday);
    if (const int code = pay(call.player, {{.kind = "yuanbao", .count = next.price, .op = {}}}, rules))
        return refused(code);
    give(call.player, {{.kind = "tili", .count = next.tili, .op = {}}}, rules);
    ++count;
    return offer(call);
}

}  // namespace

void addStamina(Features& features) {
    features["store#enterbuytili"] = offer;
    features["store#buytili"] = buy;
}

}  // namespace shanhe::server
