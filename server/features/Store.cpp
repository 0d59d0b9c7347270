/*
 * Answers the requests that open the store and draw cards or skills. One handler, makeDraws,
 * serves each entry of drawOffers and finds its offer again by the request's name, while takeFree
 * decides whether the draw costs anything. Replies carry the times from which the next free draws
 * can be had.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/goods/Deeds.h"
#include "server/goods/Draws.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

// The draws of cards and skills.

namespace shanhe::server {
namespace {

Value times(const Call& call) {
    auto times = Value::map();
    for (const FreeDraw& free : freeDraws()) times.set(free.time, call.player.draws[free.time].integer());
    return times;
}

Value enter(Call& call) {
    auto state = times(call);
    // No channel offers rewarded videos.
    for (const char* field : {"cardadcount", "cardadtotal", "skilladcount", "skilladtotal"}) state.set(field, 0);
    return state;
}

/// Whether this draw is a free one, which then is used up.
bool takeFree(Call& call) {
    const auto free = std::ranges::find(freeDraws(), call.name, &FreeDraw::request);
    const auto now = call.action.now();
    if (free == freeDraws().end() || now < call.player.draws[free->time].integer()) return false;
    // The wait runs from this draw, not from when it became free, so unused free draws don't pile
    // up.
    call.player.draws.set(free->time, now + kFreeEvery);
    return true;
}

Value makeDraws(Call& call) {
    const auto& rules = call.world.rules;
    // The result needs no check for the end, as addStore registers this handler only under names
    // from drawOffers.
    const DrawOffer& offer = *std::ranges::find(drawOffers(), call.name, &DrawOffer::request);
    // Refused before takeFree, which would otherwise use up the free draw for nothing.
    if (!offer.ofCards() && !call.player.isReadyFor("store_skill", rules)) return refused(kClosed);
    if (!takeFree(call)) {
        const RewardItem price{.kind = offer.currency, .count = rules.constant.integer(offer.price), .op = {}};
        if (const int code = pay(call.player, {price}, rules)) return refused(code);
    }
    auto drawn = Value::list();
    for (int index = 1; index <= offer.count; ++index)
        drawn.add(draw(call.player, offer, rules, call.world.random).set("index", index));

    // A draw of five counts as five under the first deed and is reported under the second as well.
    did(call, offer.ofCards() ? "storerndcard1" : "storerndskill1", offer.count);
    if (offer.count == 5) did(call, offer.ofCards() ? "storerndcard5" : "storerndskill5");
    return times(call).set(offer.ofCards() ? "gencards" : "genskills", std::move(drawn));
}

}  // namespace

void addStore(Features& features) {
    features["store#enter"] = enter;
    for (const DrawOffer& offer : drawOffers()) features[offer.request] = makeDraws;
}

}  // namespace shanhe::server
