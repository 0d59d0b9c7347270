/*
 * Shows a player his journeys, sends up to three cards on one of them and brings them home for a
 * bonus. All state lies in the player's own travels, which showTravels first brings up to date and
 * then lists. Starting and claiming both answer with that page, so the client sees the result at
 * once. A request names its journey by a number counted from 1.
 */
#include <algorithm>
#include <set>

#include "rules/Rules.h"
#include "rules/TravelRules.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

// The adventure hall, and the journeys on which a player sends his cards.

namespace shanhe::server {
namespace {

constexpr int kOtherJourneys = 2028;
constexpr int kNobodyGoes = 2030;

Value enterHall(Call&) {
    return Value::map({{"begintime", 0}});
}

Value showTravels(Call& call) {
    const auto& rules = call.world.rules;
    // May put new journeys in place of old ones, so a reference to a journey taken before this
    // call can't be relied on after it.
    publish(call.player.travels, static_cast<int>(call.player.amount("lvl")), rules, call.world.random,
            call.action.now());
    auto state = Value::map();
    // Eight lists side by side: the same position in each belongs to the same journey.
    for (const char* field : {"cids", "conds", "reqbonus", "isreq", "canreq", "starttime", "enable", "yunyou_duan"})
        state.set(field, Value::list());
    for (int number = 1; const Travel& travel : call.player.travels) {
        state.child("cids").add(listValue(travel.cids));
        state.child("conds").add(listValue(travel.conds));
        // The bonus table counts from 1 like the client, and number moves on here, once for each
        // journey.
        state.child("reqbonus").add(rules.table("yunyouconf")["bonus"][number++]["bonus"]);
        state.child("isreq").add(travel.claimed);
        state.child("canreq").add(travel.isBack(rules, call.action.now()));
        state.child("starttime").add(travel.started);
        state.child("enable").add(travel.started == 0);
        state.child("yunyou_duan").add(Value::map({{"s", travel.published}}));
    }
    return state;
}

/// The journey that a request names; an unknown one ends the request.
std::size_t numberOf(const Call& call) {
    const int number = call.data["index"].toInt();
    if (number < 1 || number > static_cast<int>(call.player.travels.size()))
        throw std::runtime_error("no such journey");
    return static_cast<std::size_t>(number);
}

Value start(Call& call) {
    if (!call.player.isReadyFor("qiyu_yunyou", call.world.rules)) return refused(kClosed);
    auto& travels = call.player.travels;
    // Remembered before showTravels can renew the list, to see below whether the player chose from
    // an outdated page.
    const auto chosen = travels[numberOf(call) - 1].published;
    showTravels(call);
    // Looked up anew, after the refresh.
    Travel& travel = travels[numberOf(call) - 1];
    if (travel.started != 0) return refused(kAlreadyTaken);
    std::set<int> away;
    for (const Travel& other : travels) {
        // Cards on any running journey are away and can't be sent on a second one.
        if (other.isRunning()) away.insert(other.cids.begin(), other.cids.end());
    }
    std::vector<int> cids;
    for (int slot = 1; slot <= 3; ++slot) {
        const int cid = call.data["cids"][slot].toInt();
        cids.push_back(cid);
        // An empty slot stays in the list as 0, so the others keep their places.
        if (cid == 0) continue;
        owned(call.player.force.get_my_card_by_cid(cid));
        // Fails for a card that is away and also for one named twice: with 7, 7, 0 the second 7 is
        // refused.
        if (!away.insert(cid).second) return refused(kClosed);
    }
    if (std::ranges::all_of(cids, [](int cid) { return cid == 0; })) return refused(kNobodyGoes);
    // His page was open past the hour at which others took the place of those that it shows.
    if (travel.published != chosen) return refused(kOtherJourneys);
    travel.cids = std::move(cids);
    // Any start other than 0 marks the journey as taken; nothing is changed before all the checks
    // have passed.
    travel.started = call.action.now();
    did(call, "yunyou");
    return showTravels(call);
}

/// Brings the cards home: at once for a price while they are still on their way.
Value claim(Call& call) {
    const auto& rules = call.world.rules;
    const std::size_t number = numberOf(call);
    Travel& travel = call.player.travels[number - 1];
    if (travel.claimed) return refused(kAlreadyTaken);
    if (!travel.isRunning()) return refused(kClosed);
    if (!travel.isBack(rules, call.action.now())) {
        // What remains of the wait sets the price: with a wait of 600, a start at 1000 and now
        // 1200, 400 are left to pay for.
        const auto left = travel.started + rules.constant.integer("YUNYOU_WAIT") - call.action.now();
        // A price that can't be paid ends the request here, with the journey still running.
        if (const int code =
                pay(call.player, {{.kind = "yuanbao", .count = yunyouparser::hurryPrice(left), .op = {}}}, rules))
            return refused(code);
    }
    travel.claimed = true;
    // Worked out and given before showTravels, which may replace this journey.
    const auto bonus = give(call.player, travel.bonus(number, call.player.force, rules), rules);
    return showTravels(call).set("bonus", rewardsValue(bonus));
}

}  // namespace

void addTravels(Features& features) {
    features["qiyuhall#enter"] = enterHall;
    features["yunyou#enter"] = showTravels;
    features["yunyou#start"] = start;
    features["yunyou#req"] = claim;
}

}  // namespace shanhe::server
