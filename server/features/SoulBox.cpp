/*
 * Runs a box of rewards that a player draws from for points. The board in call.player.soulBox is
 * filled on the first entry, marked off draw by draw, and filled anew by a refresh, which is free
 * once freeAt has come and costs points before that. Draws and early refreshes are paid through
 * payPoints, while a claim needs a bonus instead. Successful requests end in state, so the client
 * gets the whole box with the reply.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/goods/Purse.h"
#include "server/kept/SoulBoard.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kNoHunling = 2020;
constexpr int kRefreshes = 4;

/// What the box costs is paid in points alone. False when the player has too few.
bool payPoints(Player& player, std::int64_t price) {
    if (soulPoints(player) < price) return false;
    // Spending raises a running total of points used; no balance is lowered here.
    player.add("xiaohaohunling", price);
    return true;
}

/// A draw's price at the player's VIP level.
int drawPrice(const Call& call) {
    const auto& constant = call.world.rules.constant;
    const auto& row = constant["HUNXIA_RESERVED"][static_cast<int>(call.player.amount("vip"))];
    // HUNXIA_RND is the price where the VIP level's row names none.
    return row["price"].toInt(constant.integer("HUNXIA_RND"));
}

Value state(Call& call) {
    const SoulBoard& box = call.player.soulBox;
    // Once a refresh is free the count is shown as 0, since refresh will reset it then.
    const bool free = call.action.now() >= box.freeAt;
    return Value::map({{"hunling", soulPoints(call.player)},
                       {"reqbonus", rewardsValue(box.rewards)},
                       {"isreq", box.value()["drawn"]},
                       {"hunreq", soulBonuses(call.player, call.world.rules)},
                       {"refreshcount", free ? 0 : box.refreshes},
                       {"endtime", box.freeAt}});
}

Value granted(Call& call, const RewardItem& reward) {
    const auto bonus = give(call.player, {reward}, call.world.rules);
    return state(call).set("bonus", rewardsValue(bonus));
}

Value enter(Call& call) {
    SoulBoard& box = call.player.soulBox;
    if (box.rewards.empty()) {
        box.renew(call.world.rules, call.world.random);
        box.freeAt = nextFreeBoard(call.action.now());
    }
    return state(call);
}

Value draw(Call& call) {
    SoulBoard& box = call.player.soulBox;
    // With no false left in drawn the board is used up, which must be known before points are
    // taken.
    if (std::ranges::find(box.drawn, false) == box.drawn.end()) return refused(kAlreadyTaken);
    if (!payPoints(call.player, drawPrice(call))) return refused(kNoHunling);
    call.player.add("hunlingbuy", 1);
    return granted(call, box.rewards[box.draw(call.world.rules, call.world.random)]);
}

Value refresh(Call& call) {
    SoulBoard& box = call.player.soulBox;
    const auto now = call.action.now();
    if (now >= box.freeAt) {
        box.freeAt = nextFreeBoard(now);
        box.refreshes = 0;
    } else {
        if (box.refreshes >= kRefreshes) return refused(kNoMoreToday);
        const int step = call.world.rules.constant.integer("HUNXIA_REFRESH");
        // The price grows with each paid refresh: with a step of 10 they cost 10, 20, 30 and 40,
        // and a fifth is refused until freeAt.
        if (!payPoints(call.player, (box.refreshes + 1) * step)) return refused(kNoHunling);
        ++box.refreshes;
    }
    box.renew(call.world.rules, call.world.random);
    return state(call);
}

Value claim(Call& call) {
    if (soulBonuses(call.player, call.world.rules) <= 0) return refused(kClosed);
    // The claim is counted before granted builds the reply, which asks for the bonuses anew.
    call.player.add("hunlingreq", 1);
    return granted(call, soulBonus(call.world.rules, call.world.random));
}

}  // namespace

void addSoulBox(Features& features) {
    features["hunxia#enter"] = enter;
    features["hunxia#rnd"] = draw;
    features["hunxia#refresh"] = refresh;
    features["hunxia#req"] = claim;
}

}  // namespace shanhe::server
