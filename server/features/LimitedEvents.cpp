/*
 * Answers the panels and claims of events that run for a limited time, in three families: sums
 * with steps to claim, draws that earn shards, and offers to buy. One handler serves several
 * events, because eventOf reads the event back from the call's name. Handlers first ask running
 * for the period, then work on the player's eventRecord, where claims and purchases are kept.
 * refreshLimitedEvents derives the player's flags from the same progress and claims.
 */
#include <algorithm>

#include "base/Log.h"
#include "core/Channel.h"
#include "rules/Rules.h"
#include "server/features/Welfare.h"
#include "server/goods/Events.h"
#include "server/goods/Products.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// The event's name, and its rewards in the table of activities.
constexpr std::pair<const char*, const char*> kSums[] = {
    {"leichong", "leichong"},          {"xinleichong", "xinleichong"},
    {"danrichong", "danrichong"},      {"leixiao", "leixiao"},
    {"zhou6chong", "leichong6"},       {"zhou7chong", "leichong7"},
    {"yuekaleichong", "yuekaleichong"}};

std::string eventOf(const Call& call) {
    return call.name.substr(0, call.name.find('#'));
}

/// The event's period, with the player's counts of an earlier one forgotten.
std::optional<Period> running(Call& call, std::string_view event) {
    const auto now = call.action.now();
    // The refresh must come before progressOf or eventRecord is read, or counts of an earlier
    // period would pass for this one's.
    refreshEvents(call.player, call.player, now);
    return eventNow(event, call.player, now);
}

// A step is open once the player's progress reaches sum. Its place in the sorted list, counted
// from 1, is the number that a claim sends and the record keeps.
struct Step {
    std::int64_t sum = 0;
    RewardList bonus;
};

/// Rewards that change from week to week carry the week's number.
std::vector<Step> stepsOf(const Rules& rules, const std::string& event, int index) {
    std::vector<Step> steps;
    // The event must be one of the first names in kSums, as it is for handlers registered from
    // that list. The rewards stand under the second name, so "zhou6chong" reads "leichong6".
    const auto* table = std::ranges::find(kSums, event, [](const auto& row) { return std::string(row.first); });
    rules.table("activityconf")[table->second].each([&](const Value::Key&, const Value& row) {
        // Rows without an index belong to every set.
        if (!row.has("index") || row["index"].toInt() == index)
            steps.push_back({row["yuanbao"].integer(), rewardsFrom(row["bonus"])});
    });
    // Panel, claim and flag all number the rows by this order, so a change to it would make
    // recorded claims point at other steps.
    std::ranges::stable_sort(steps, {}, &Step::sum);
    return steps;
}

int setOf(const Rules& rules, const std::string& event, std::int64_t start) {
    // Starting from 1 keeps the remainder below from dividing by zero when the table has no rows.
    int sets = 1;
    rules.table("activityconf")[Value::Key(event)].each(
        [&](const Value::Key&, const Value& row) { sets = std::max(sets, row["index"].toInt(1)); });
    // The start of the period picks the set, so it does not change while the event runs. With 4
    // sets and a start on day 100, 100 / 7 = 14 and 14 % 4 = 2, which gives set 3.
    return static_cast<int>(dayOf(start) / 7 % sets) + 1;
}

/// Some sums count for owners of a month card alone, for thirty days or for life.
bool takesPart(const Player& player, const std::string& event, std::int64_t now) {
    return event != "yuekaleichong" || player.monthCardDays(now) > 0 || player.bought.contains(kLifetimeCard);
}

Value sumPanel(Call& call, const std::string& event, const Period& period) {
    const int index = setOf(call.world.rules, event, period.start);
    auto claimed = Value::list();
    for (std::size_t row = 1; row <= stepsOf(call.world.rules, event, index).size(); ++row)
        claimed.add(static_cast<bool>(eventRecord(call.player, event)["req"][static_cast<int>(row)]));
    auto data = Value::map({{"starttime", period.start},
                            {"endtime", period.end},
                            {"totalyuanbao", progressOf(call.player, event)},
                            {"index", index},
                            {"req", std::move(claimed)}});
    if (event == "yuekaleichong") data.set("yuekavalid", takesPart(call.player, event, call.action.now()));
    return data;
}

Value enterSum(Call& call) {
    const std::string event = eventOf(call);
    const auto period = running(call, event);
    return period ? sumPanel(call, event, *period) : refused(kEventOver);
}

Value claimSum(Call& call) {
    const std::string event = eventOf(call);
    const auto period = running(call, event);
    if (!period) return refused(kEventOver);
    const auto steps = stepsOf(call.world.rules, event, setOf(call.world.rules, event, period->start));
    const int row = call.data["index"].toInt();
    // The number comes from the client and counts from 1, while the vector counts from 0.
    if (row < 1 || row > static_cast<int>(steps.size())) return refused(kBroken);
    const Step& step = steps[static_cast<std::size_t>(row - 1)];
    if (progressOf(call.player, event) < step.sum || !takesPart(call.player, event, call.action.now()))
        return refused(kClosed);
    Value& record = eventRecord(call.player, event);
    if (record["req"][row]) return refused(kAlreadyTaken);
    // Marked before the panel is built, so the answer shows the step as taken and a repeated claim
    // ends at kAlreadyTaken.
    record.child("req").set(row, true);
    const auto bonus = give(call.player, step.bonus, call.world.rules);
    return sumPanel(call, event, *period).set("bonus", rewardsValue(bonus));
}

// Ten draws earn a unit of the week's shards.

/// The heroes or skills that name the event as a source, a week each.
Value weeksOf(const Rules& rules, const std::string& event) {
    constexpr int kShards = 5;
    auto weeks = Value::list();
    const auto add = [&](const char* kind, const auto& table) {
        // Each match becomes a list of one reward, which claimDraws unpacks with [1]. Its position
        // is the week's number and so depends on the order of the rules' data.
        for (const auto& [id, row] : table) {
            if (row.chuchu.has(event))
                weeks.add(Value::list({RewardItem{.kind = kind, .id = id, .count = kShards}.value()}));
        }
    };
    event == "lian10" ? add("hun", rules.card.data()) : add("sm", rules.skill.data());
    return weeks;
}

// Only full tens count: 37 draws with 2 units claimed leave 37 / 10 - 2 = 1. The result never
// falls below 0, even if more is claimed than the draws earn.
std::int64_t unclaimedDraws(const Player& player, const std::string& event) {
    return std::max<std::int64_t>(progressOf(player, event) / 10 - eventRecord(player, event)["claimed"].integer(), 0);
}

Value drawPanel(Call& call, const std::string& event, const Period& period) {
    auto weeks = weeksOf(call.world.rules, event);
    // Weeks run through the list and then start over: with 4 entries and a start on day 70, 70 / 7
    // = 10 and 10 % 4 = 2, which gives index 3, counted from 1 as claimDraws looks it up.
    const auto index = dayOf(period.start) / 7 % static_cast<std::int64_t>(weeks.size()) + 1;
    return Value::map({{"starttime", period.start},
                       {"endtime", period.end},
                       {"huns", std::move(weeks)},
                       {"index", index},
                       {"dou", unclaimedDraws(call.player, event)}});
}

Value enterDraws(Call& call) {
    const auto period = running(call, eventOf(call));
    return period ? drawPanel(call, eventOf(call), *period) : refused(kEventOver);
}

Value claimDraws(Call& call) {
    const std::string event = eventOf(call);
    const auto period = running(call, event);
    if (!period) return refused(kEventOver);
    const Value panel = drawPanel(call, event, *period);
    const int units = panel["dou"].toInt();
    if (units <= 0) return refused(kAlreadyTaken);
    RewardItem shards = RewardItem::from(panel["huns"][panel["index"].toInt()][1]);
    // All open units are paid at once, so 3 units of 5 shards make 15.
    shards.count *= units;
    Value& record = eventRecord(call.player, event);
    // Raised by the same units that are paid, which brings "dou" to 0 in the panel returned below.
    record.set("claimed", record["claimed"].integer() + units);
    give(call.player, {shards}, call.world.rules);
    return drawPanel(call, event, *period).set("bonus", rewardsValue({shards}));
}

// Offers of the weekend, and of the first days of the week.

struct Offer {
    const char* id;
    int price;
    int coins;
    int limit;
    std::vector<int> products;
};

// The selection follows from the rules alone, without chance. buyOffer builds the offers again and
// reads the client's choice as a place in them, so both calls must arrive at the same order.
std::vector<Offer> offersOf(const Rules& rules, bool cards) {
    std::vector<int> common, rare;
    if (cards) {
        for (const int id : rules.card.ids()) (rules.card.conf(id).xiyoudu >= 3 ? rare : common).push_back(id);
    } else {
        for (const auto& [id, skill] : rules.skill.data()) {
            if (!rules.skill.isheroskill(id) && skill.profession != kProfessionNpc)
                (skill.xiyoudu >= 3 ? rare : common).push_back(id);
        }
    }
    const auto some = [](const std::vector<int>& all, std::size_t from) {
        std::vector<int> some;
        // Steps of 5 spread the picks and wrap at the end: of 12 ids, starting at 3, the positions
        // are 3, 8 and 13 % 12 = 1. A list of fewer than three gives fewer picks, and an empty one
        // none.
        for (std::size_t i = 0; i < 3 && i < all.size(); ++i) some.push_back(all[(from + i * 5) % all.size()]);
        return some;
    };
    return {{"1", 300, 5000, 2, some(common, 1)},
            {"2", 600, 10000, 1, some(common, 3)},
            {"3", 1500, 30000, 1, some(rare, 0)}};
}

Value enterOffers(Call& call) {
    const std::string event = eventOf(call);
    const auto period = running(call, event);
    if (!period) return refused(kEventOver);
    auto offers = Value::list();
    for (const Offer& offer : offersOf(call.world.rules, event == "ltbcard")) {
        offers.add(Value::map({{"id", offer.id},
                               {"product_list", listValue(offer.products)},
                               {"extra", offer.coins},
                               {"price", offer.price},
                               {"buy_cnt", eventRecord(call.player, event)["bought"][Value::Key(offer.id)].integer()},
                               {"limit_cnt", offer.limit}}));
    }
    return Value::map({{"starttime", period->start}, {"endtime", period->end}, {"ltconfs", std::move(offers)}});
}

Value buyOffer(Call& call) {
    const std::string event = eventOf(call), item = call.data["itemid"].text();
    const bool cards = event == "ltbcard";
    // Needed for its refresh too, since the count of purchases read below must belong to the
    // current period.
    if (!running(call, event)) return refused(kEventOver);
    // "2_3" asks for the third product of offer 2. Without a '_', mark is the length of the text,
    // which keeps both substr calls in range.
    const auto mark = std::min(item.find('_'), item.size());
    const auto offers = offersOf(call.world.rules, cards);
    const auto offer =
        std::ranges::find(offers, item.substr(0, mark), [](const Offer& one) { return std::string(one.id); });
    const auto choice = Value(item.substr(std::min(mark + 1, item.size()))).integer();
    if (offer == offers.end() || choice < 1 || choice > static_cast<std::int64_t>(offer->products.size()))
        return refused(kBroken);
    Value& record = eventRecord(call.player, event);
    const auto bought = record["bought"][Value::Key(offer->id)].integer();
    if (bought >= offer->limit) return refused(kNoMoreToday);
    // The price is ours, whatever the client says.
    if (const int code = pay(call.player, {{.kind = "yuanbao", .count = offer->price}}, call.world.rules))
        return refused(code);
    // Counted only after the payment has gone through, so a refused one uses up nothing of the
    // limit.
    record.child("bought").set(offer->id, bought + 1);
    const int product = offer->products[static_cast<std::size_t>(choice - 1)];
    const auto goods =
        give(call.player,
             {{.kind = cards ? "card" : "skill", .id = product, .count = 1}, {.kind = "coin", .count = offer->coins}},
             call.world.rules);
    return Value::map({{"goods", rewardsValue(goods)}});
}

bool hasEarnedSum(const Player& player, const std::string& event, const Period& period, const Rules& rules) {
    const auto steps = stepsOf(rules, event, setOf(rules, event, period.start));
    const std::int64_t progress = progressOf(player, event);
    const Value& claimed = eventRecord(player, event)["req"];
    for (std::size_t row = 1; row <= steps.size(); ++row) {
        // Sum and claim are tested as in claimSum, so that the flag points to a step that can be
        // taken. Whether the player takes part is left to the caller.
        if (progress >= steps[row - 1].sum && !claimed[static_cast<int>(row)]) return true;
    }
    return false;
}

void flagEvent(Player& player, std::string event, bool on) {
    // Works on a copy, so the caller's name stays as it was. The letters go in as unsigned char
    // because toupper is undefined for negative values.
    std::ranges::transform(event, event.begin(), [](unsigned char letter) { return std::toupper(letter); });
    player.flag("H:XIANSHIACTIVITY:" + event, on);
}

}  // namespace

void refreshLimitedEvents(Player& player, const Rules& rules, std::int64_t now) {
    // Stores hide all that asks for recharges.
    const bool isStore = Channel::sellsThroughStore(player.userinfo["qudao"]);
    for (const auto& [event, table] : kSums) {
        const auto period = eventNow(event, player, now);
        // Written even when the event is over, which clears a flag set earlier. The period has to
        // be tested before hasEarnedSum reads through it, so the order of the conditions matters.
        flagEvent(player, event,
                  !isStore && period && takesPart(player, event, now) && hasEarnedSum(player, event, *period, rules));
    }
    for (const char* event : {"lian10", "lian10s"})
        flagEvent(player, event, eventNow(event, player, now) && unclaimedDraws(player, event) > 0);
}

void addLimitedEvents(Features& features) {
    features["activityhome#enter"] = [](Call& call) {
        auto now = Value::map();
        for (const std::string_view event : allEvents()) {
            if (running(call, event)) now.set(std::string(event), true);
        }
        return now;
    };
    // The part before '#' must be the event's own name, since enterSum and claimSum recover it
    // with eventOf.
    for (const auto& [event, table] : kSums) {
        features[ink::join(event, "#enter")] = enterSum;
        features[ink::join(event, "#req")] = claimSum;
    }
    for (const char* event : {"lian10", "lian10s"}) {
        features[ink::join(event, "#enter")] = enterDraws;
        features[ink::join(event, "#req")] = claimDraws;
    }
    for (const char* event : {"ltbcard", "ltbskill"}) {
        features[ink::join(event, "#enter")] = enterOffers;
        features[ink::join(event, "#yuanbaobuy")] = buyOffer;
    }
}

}  // namespace shanhe::server
