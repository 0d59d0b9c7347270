#include "server/kept/Travel.h"

#include <algorithm>
#include <ctime>
#include <map>

#include "base/Random.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "rules/TravelRules.h"
#include "server/kept/Calendar.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

std::vector<int> numbersFrom(const Value& list) {
    std::vector<int> numbers;
    list.each([&](auto&, const Value& number) { numbers.push_back(number.toInt()); });
    return numbers;
}

/// When the present part of the day began.
std::int64_t periodStart(const Rules& rules, std::int64_t now) {
    constexpr int kHours = 24;
    const int hour = localDate(now).tm_hour;
    int since = kHours;
    rules.constant["YUNYOU_DUAN"].each(
        [&](auto&, const Value& period) { since = std::min(since, (hour - period["s"].toInt() + kHours) % kHours); });
    return momentOf(dayOf(now), hour - since);
}

/// How many heroes it takes to meet all of these rows.
int heroesFor(const std::vector<int>& rows, const Rules& rules) {
    std::map<int, int> named, needed;  // by kingdom; 0 for heroes of any, who only have to be good enough
    for (const int id : rows) {
        rules.table("yunyouconf")["conds"][id]["conds"].each([&](auto&, const Value& condition) {
            if (condition.has("id")) ++named[rules.card.getprofession(condition["id"].toInt())];
            int& count = needed[condition["zu"].toInt()];
            count = std::max(count, condition["count"].toInt());
        });
    }
    int heroes = 0;
    for (const int kingdom : {1, 2, 3, 4}) heroes += std::max(named[kingdom], needed[kingdom]);
    return std::max(heroes, needed[0]);
}

/// A row that the player's level allows and that can be met with those taken, the likely ones more often. Whoever has
/// "three of two stars" would have "two of two stars" for nothing: only heroes by name are asked for more than once.
int drawCondition(const std::vector<int>& taken, int userLvl, const Rules& rules, ink::Random& random) {
    constexpr int kPlaces = 3, kByName = 1;
    const Value& all = rules.table("yunyouconf")["conds"];
    std::vector<int> lots;
    all.each([&](auto&, const Value& row) {
        const int id = row["id"].toInt(), kind = row["t"].toInt();
        const bool repeats = std::ranges::any_of(
            taken, [&](int other) { return other == id || (kind != kByName && all[other]["t"].toInt() == kind); });
        auto rows = taken;
        rows.push_back(id);
        if (row["lvl"].toInt() <= userLvl && !repeats && heroesFor(rows, rules) <= kPlaces)
            lots.insert(lots.end(), static_cast<std::size_t>(row["gailv"].toInt()), id);
    });
    return lots.empty() ? 0 : random.oneOf(lots);
}

}  // namespace

Travel Travel::from(const Value& value) {
    return {.conds = numbersFrom(value["conds"]),
            .cids = numbersFrom(value["cids"]),
            .published = value["published"].integer(),
            .started = value["started"].integer(),
            .claimed = static_cast<bool>(value["claimed"])};
}

Value Travel::value() const {
    return Value::map({{"conds", listValue(conds)},
                       {"cids", listValue(cids)},
                       {"published", published},
                       {"started", started},
                       {"claimed", claimed}});
}

bool Travel::isBack(const Rules& rules, std::int64_t now) const {
    return isRunning() && now >= started + rules.constant.integer("YUNYOU_WAIT");
}

RewardList Travel::bonus(std::size_t number, const Force& force, const Rules& rules) const {
    std::vector<CardInfo> cards;
    for (const int cid : cids) {
        if (force.get_my_card_by_cid(cid)) cards.push_back(force.getCardInfoByCID(cid));
    }
    const auto met = yunyouparser::count(conds, rules, cards);
    RewardList tiers = rewardsFrom(rules.table("yunyouconf")["bonus"][static_cast<int>(number)]["bonus"]);
    tiers.resize(std::min(tiers.size(), met.tiers()));
    return tiers;
}

void publish(Travels& travels, int userLvl, const Rules& rules, ink::Random& random, std::int64_t now) {
    const std::int64_t period = periodStart(rules, now);
    for (std::size_t number = 0; number < travels.size(); ++number) {
        Travel& travel = travels[number];
        if (travel.published == period || travel.isRunning()) continue;
        travel = {.published = period};
        // The first journey asks for less.
        if (number == 0) travel.conds.push_back(0);
        while (travel.conds.size() < 3) travel.conds.push_back(drawCondition(travel.conds, userLvl, rules, random));
    }
}

}  // namespace shanhe::server
