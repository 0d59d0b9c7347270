/*
 * Hands out the gifts that come by the day, by the level or once in a player's life, and lights
 * the red dots for them. As a rule a panel function reports the state, and its claim function
 * checks, records the claim, gives the reward and answers with the fresh panel and the bonus.
 * Recurring claims are stored with the month, day or time window they belong to, so they lapse by
 * themselves when the next one begins. Gifts that come once are keys in the claimed map. The red
 * dots are worked out from the same records, so a changed condition has to change in both places.
 */
#include <algorithm>

#include "base/Log.h"
#include "core/Channel.h"
#include "rules/Rules.h"
#include "server/features/Welfare.h"
#include "server/goods/Deeds.h"
#include "server/goods/Events.h"
#include "server/goods/Products.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

const Value& table(const Rules& rules, const char* name) {
    return rules.table("activityconf")[name];
}

// The start of the current day. Daily claims store this value, so finding it again means that
// today's is already fetched.
std::int64_t today(const Call& call) {
    return startOf(dayOf(call.action.now()));
}

// The month's calendar.

RewardItem rewardOfDay(const Rules& rules, int month, int day) {
    // Each month has its own card; the weeks end with its shards.
    if (day % 7 == 0) {
        // The month picks the card by its place among the ids: with 40 cards, December takes place
        // 60 % 40 = 20. A change in the number of cards can therefore change a month's card. The
        // count grows by two a week, from 7 on day 7 to 13 on day 28.
        const auto ids = rules.card.ids();
        return {.kind = "hun", .id = ids[static_cast<std::size_t>(month * 5) % ids.size()], .count = 5 + day / 7 * 2};
    }
    constexpr struct {
        const char* kind;
        int count;
    } kDays[] = {{"coin", 1500}, {"jianghun", 150}, {"yuanbao", 20}, {"kaquan", 1}, {"coin", 2500}, {"jinengquan", 1}};
    // The six rewards rotate by the day of the month, and the seventh days use up a turn too. Day
    // 1 gives 1500 coin, while day 8 has index 7 % 6 = 1 and gives 150 jianghun.
    const auto& reward = kDays[(day - 1) % 6];
    return {.kind = reward.kind, .count = reward.count};
}

// Day 0 of the next month is normalised by mktime to the last day of this one, also from December
// into the new year. Noon keeps a change of daylight saving from moving the date.
int daysOf(std::tm date) {
    ++date.tm_mon;
    date.tm_mday = 0;
    date.tm_hour = 12;
    std::mktime(&date);
    return date.tm_mday;
}

// Here month runs from 1 to 12, unlike tm_mon, and today is the day of the month.
struct Month {
    int month;
    int today;
    int days;
};

/// The calendar as it stands; a new month begins with an empty one.
Month turnPage(Player& player, std::int64_t now) {
    const std::tm date = localDate(now);
    // Months are numbered through the years, so January 2024 is 124 * 12 + 0 = 1488 and differs
    // from any other January.
    const int number = date.tm_year * 12 + date.tm_mon;
    Value& signs = player.records.child("yueqian");
    // Replacing the whole map also drops "madeup", so the price of missed days starts over with
    // the month.
    if (signs["month"].toInt() != number) signs = Value::map({{"month", number}, {"days", Value::map()}});
    return {date.tm_mon + 1, date.tm_mday, daysOf(date)};
}

// The first missed day costs 20, the second 30, and from the ninth on the price stays at 100.
int makeUpPrice(const Value& signs) {
    constexpr int kFirst = 20, kStep = 10, kMost = 100;
    return std::min(kFirst + kStep * signs["madeup"].toInt(), kMost);
}

// Turns the page first, so that last month's signs are not shown for this one. Both lists run from
// the first day to the last, in step with each other.
Value signPanel(Call& call) {
    const Month month = turnPage(call.player, call.action.now());
    const Value& signs = call.player.records["yueqian"];
    auto rewards = Value::list(), signedDays = Value::list();
    for (int day = 1; day <= month.days; ++day) {
        rewards.add(rewardOfDay(call.world.rules, month.month, day).value());
        signedDays.add(signs["days"][day] ? 1 : 0);
    }
    return Value::map({{"configbonus", std::move(rewards)},
                       {"reqs", std::move(signedDays)},
                       {"today", month.today},
                       {"buqianprice", makeUpPrice(signs)}});
}

Value sign(Call& call) {
    const Month month = turnPage(call.player, call.action.now());
    Value& signs = call.player.records.child("yueqian");
    // Today comes first. Once it is signed, a further call makes up the earliest missed day
    // instead: on the 5th, with 1, 2 and 5 signed, that is the 3rd. Without a gap the call is
    // refused.
    int day = signs["days"][month.today] ? 0 : month.today;
    if (day == 0) {
        for (int missed = 1; missed < month.today && day == 0; ++missed) {
            if (!signs["days"][missed]) day = missed;
        }
        if (day == 0) return refused(kAlreadyTaken);
        const RewardItem price{.kind = "yuanbao", .count = makeUpPrice(signs)};
        // Nothing is recorded until the payment has gone through, and the price is taken before
        // "madeup" goes up.
        if (const int code = pay(call.player, {price}, call.world.rules)) return refused(code);
        signs.set("madeup", signs["madeup"].toInt() + 1);
    }
    signs.child("days").set(day, true);
    const RewardList bonus{rewardOfDay(call.world.rules, month.month, day)};
    give(call.player, bonus, call.world.rules);
    return signPanel(call).set("bonus", rewardsValue(bonus));
}

// The check-in wheel.

constexpr int kDrawsOfDay[] = {1, 3, 6};

/// Which of three days in a row today is, also before he has checked in.
int streakOf(const Value& wheel, std::int64_t today) {
    const std::int64_t last = wheel["last"].integer();
    if (last == today) return wheel["streak"].toInt();
    // The day after a check-in goes on from 1 to 2 and from 2 to 3, then back to 1, as 3 % 3 + 1 =
    // 1. A longer gap starts again at 1.
    return dayOf(last) == dayOf(today) - 1 ? wheel["streak"].toInt() % 3 + 1 : 1;
}

Value wheelPanel(Call& call) {
    const Value& wheel = call.player.records.child("wheel");
    const bool done = wheel["last"].integer() == today(call);
    return Value::map({{"daydou", done ? 0 : 1},
                       {"istodaycheckin", done},
                       {"dou", wheel["draws"].integer()},
                       {"lianxu", streakOf(wheel, today(call))}});
}

Value checkIn(Call& call) {
    Value& wheel = call.player.records.child("wheel");
    if (wheel["last"].integer() == today(call)) return refused(kAlreadyTaken);
    // Must be worked out before "last" is set. Afterwards streakOf would see today's date and
    // return the old streak.
    const int streak = streakOf(wheel, today(call));
    wheel.set("last", today(call)).set("streak", streak);
    // Draws add up with those left from earlier days: the third day in a row adds 6 to whatever is
    // unspent.
    wheel.set("draws", wheel["draws"].integer() + kDrawsOfDay[streak - 1]);
    const auto bonus = give(call.player, rewardsFrom(table(call.world.rules, "haohuaqiandaobide")), call.world.rules);
    return wheelPanel(call).set("bonus", rewardsValue(bonus));
}

Value turnWheel(Call& call) {
    Value& wheel = call.player.records.child("wheel");
    if (wheel["draws"].integer() <= 0) return refused(kNoMoreToday);
    // The draw is spent before the reward is given. Unspent draws have no date and stay for later
    // days.
    wheel.set("draws", wheel["draws"].integer() - 1);
    const Value& slots = table(call.world.rules, "haohuaqiandao");
    // Slots are numbered from 1. The same number picks the row and goes back as "rnd", so the
    // answer matches the reward.
    const int slot = call.world.random.between(1, static_cast<int>(slots.size()));
    const auto bonus = give(call.player, rewardsFrom(slots[slot]["bonus"]), call.world.rules);
    return wheelPanel(call).set("rnd", slot).set("bonus", rewardsValue(bonus));
}

// Gifts for levels, and the plan that adds to them.

Value levelPanel(const Player& player, const Rules& rules, const char* name) {
    auto open = Value::map();
    table(rules, name).each([&](const Value::Key&, const Value& row) {
        const std::string lvl = row["lvl"].text();
        // True means not yet claimed, whether or not the player has reached the level. The table's
        // name is part of the key, so both tables can have a gift for the same level.
        open.set(lvl, !player.claimed.contains(ink::join(name, ':', lvl)));
    });
    return Value::map({{"buy", player.claimed.contains("growthplan")}, {"req", std::move(open)}});
}

Value claimLevel(Call& call, const char* name) {
    const std::string lvl = call.data["lvl"].text();
    RewardList bonus;
    table(call.world.rules, name).each([&](const Value::Key&, const Value& row) {
        // The level is compared as text, as it is in the key. A level without a row leaves the
        // bonus empty and is refused below.
        if (row["lvl"].text() == lvl) bonus = rewardsFrom(row["bonus"]);
    });
    if (bonus.empty() || call.player.amount("lvl") < call.data["lvl"].integer()) return refused(kClosed);
    // Checks and marks in one step, and only after the level is known to be reached, so a refusal
    // for a low level uses up nothing.
    if (!call.player.claimed.emplace(ink::join(name, ':', lvl), 1).second) return refused(kAlreadyTaken);
    bonus = give(call.player, bonus, call.world.rules);
    return levelPanel(call.player, call.world.rules, name).set("bonus", rewardsValue(bonus));
}

Value buyPlan(Call& call) {
    const auto& constant = call.world.rules.constant;
    if (call.player.amount("vip") < constant.integer("CHENGZHANGJIHUA_VIP")) return refused(kClosed);
    if (call.player.claimed.contains("growthplan")) return refused(kHasAlready);
    const RewardItem price{.kind = "yuanbao", .count = constant.integer("CHENGZHANGJIHUA_PRICE")};
    // Payment is the last check, so no refusal can follow once the price is paid.
    if (const int code = pay(call.player, {price}, call.world.rules)) return refused(code);
    // This mark opens the claims of "chengzhangjihua#req" and is reported as "buy" by the panel.
    call.player.claimed["growthplan"] = 1;
    return levelPanel(call.player, call.world.rules, "chengzhangjihua");
}

// The cards that pay every day.

constexpr int kPay[] = {100, 80};

Value cardPanel(Call& call) {
    const Value& cards = call.player.records.child("cards");
    const auto state = [&](bool owned, const char* last) {
        // 0 is a card the player doesn't have, 1 one whose pay is waiting, 2 one already fetched
        // today.
        return !owned ? 0 : cards[last].integer() == today(call) ? 2 : 1;
    };
    // The days left include today until its pay is fetched: with 30 days, "remdays" falls to 29
    // once the state is 2.
    const int days = call.player.monthCardDays(call.action.now()), month = state(days > 0, "month");
    return Value::map({{"byueka", month},
                       {"bdayueka", state(call.player.bought.contains(kLifetimeCard), "lifetime")},
                       {"remdays", month == 2 ? days - 1 : days},
                       {"reqdays", cards["days"].integer()}});
}

Value claimCard(Call& call) {
    const int index = call.data["index"].toInt();
    if (index != 1 && index != 2) return refused(kBroken);
    // The state comes from the panel, so what the player is shown and what he may claim follow one
    // rule.
    const int state = cardPanel(call)[index == 1 ? "byueka" : "bdayueka"].toInt();
    if (state != 1) return refused(state == 0 ? kClosed : kAlreadyTaken);
    Value& cards = call.player.records.child("cards");
    cards.set(index == 1 ? "month" : "lifetime", today(call));
    // Only the lifetime card counts its days; the panel reports them as "reqdays".
    if (index == 2) cards.set("days", cards["days"].integer() + 1);
    const RewardList bonus{{.kind = "yuanbao", .count = kPay[index - 1]}};
    give(call.player, bonus, call.world.rules);
    return cardPanel(call).set("bonus", rewardsValue(bonus));
}

// Once in a player's life.

Value firstRecharge(Call& call) {
    const bool claimed = call.player.claimed.contains("shouchong");
    return Value::map({{"canreq", !claimed && call.player.records["recharged"].integer() > 0}});
}

Value claimFirstRecharge(Call& call) {
    if (call.player.records["recharged"].integer() <= 0) return refused(kClosed);
    // The recharge is checked before this, since emplace would otherwise mark the gift as claimed
    // for a player who gets nothing.
    if (!call.player.claimed.emplace("shouchong", 1).second) return refused(kAlreadyTaken);
    const auto bonus = give(call.player, rewardsFrom(table(call.world.rules, "shouchong")), call.world.rules);
    return Value::map({{"bonus", rewardsValue(bonus)}});
}

// The day of registration is day 1, and calendar days count rather than spans of 24 hours: after
// registering at 23:00, the next morning is day 2.
int daysHere(const Player& player, std::int64_t now) {
    return static_cast<int>(dayOf(now) - dayOf(player.amount("regtime"))) + 1;
}

Value openingPanel(Call& call) {
    const Value& gifts = table(call.world.rules, "kaifulibao");
    auto claimed = Value::list();
    for (int day = 1; day <= static_cast<int>(gifts.size()); ++day)
        claimed.add(call.player.claimed.contains(ink::join("kaifulibao:", day)));
    // Stops at the last gift, however long the player has been here.
    const int days = std::min(daysHere(call.player, call.action.now()), static_cast<int>(gifts.size()));
    return Value::map({{"days", days}, {"req", std::move(claimed)}});
}

Value claimOpening(Call& call) {
    const int day = call.data["index"].toInt();
    // Gifts of earlier days stay open: on day 5 any of 1 to 5 can be claimed, in any order. The
    // panel's "days" also keeps the number within the table.
    if (day < 1 || day > openingPanel(call)["days"].toInt()) return refused(kClosed);
    if (!call.player.claimed.emplace(ink::join("kaifulibao:", day), 1).second) return refused(kAlreadyTaken);
    const auto bonus =
        give(call.player, rewardsFrom(table(call.world.rules, "kaifulibao")[day]["bonus"]), call.world.rules);
    return openingPanel(call).set("bonus", rewardsValue(bonus));
}

// Meals and levies.

constexpr int kNoMeal = 2032;

// The start belongs to the meal and the end does not. The start also serves as its identity in the
// player's record.
struct Meal {
    std::int64_t start = 0;
    std::int64_t end = 0;
};

/// The third meal ends after midnight: until then yesterday's is on the table.
Meal mealAt(const Rules& rules, int meal, std::int64_t now) {
    const Value& row = rules.table("constant")["TILI_DUAN"][meal];
    const std::int64_t day = dayOf(now);
    const int start = row["s"].toInt(), end = row["e"].toInt();
    const auto from = [&](std::int64_t first, std::int64_t last) {
        return Meal{momentOf(first, start), momentOf(last, end)};
    };
    // A meal that ends later than it starts lies within one day. With s 21 and e 2, 01:00 falls in
    // the meal that began yesterday, while at 03:00 the one from today's 21:00 is next.
    if (end > start) return from(day, day);
    return now < momentOf(day, end) ? from(day - 1, day) : from(day, day + 1);
}

std::string mealName(int meal) {
    return ink::join("meal", meal);
}

bool hasEaten(const Player& player, const Rules& rules, int meal, std::int64_t now) {
    // The record holds the start of the meal last eaten, so the next day's meal doesn't match and
    // needs no reset. After midnight the late meal still has yesterday's start and can't be eaten
    // twice.
    return player.records["meals"][Value::Key(mealName(meal))].integer() == mealAt(rules, meal, now).start;
}

bool isServed(const Player& player, const Rules& rules, int meal, std::int64_t now) {
    const Meal hours = mealAt(rules, meal, now);
    return now >= hours.start && now < hours.end && !hasEaten(player, rules, meal, now);
}

Value mealPanel(Call& call) {
    const auto now = call.action.now();
    auto open = Value::list(), taken = Value::list(), hours = Value::list();
    for (int meal = 1; meal <= 3; ++meal) {
        const Meal when = mealAt(call.world.rules, meal, now);
        open.add(isServed(call.player, call.world.rules, meal, now));
        taken.add(hasEaten(call.player, call.world.rules, meal, now));
        hours.add(Value::map({{"s", when.start}, {"e", when.end}}));
    }
    return Value::map({{"reqs", std::move(open)}, {"isreqs", std::move(taken)}, {"tili_duan", std::move(hours)}});
}

Value eat(Call& call) {
    const int meal = call.data["index"].toInt();
    const auto now = call.action.now();
    if (meal < 1 || meal > 3) return refused(kBroken);
    // Asked before isServed, which is false for an eaten meal too and would lead to the wrong
    // refusal.
    if (hasEaten(call.player, call.world.rules, meal, now)) return refused(kAlreadyTaken);
    if (!isServed(call.player, call.world.rules, meal, now)) return refused(kNoMeal);
    // The start of the meal is stored, not the time of eating, because hasEaten compares starts.
    call.player.records.child("meals").set(mealName(meal), mealAt(call.world.rules, meal, now).start);
    const auto bonus = give(call.player, rewardsFrom(call.world.rules.table("constant")["TILI_DUAN"][meal]["bonus"]),
                            call.world.rules);
    did(call, "lingtili");
    return mealPanel(call).set("bonus", rewardsValue(bonus));
}

constexpr int kLevyHours[] = {8, 14, 20};

/// When the latest free levy became due.
std::int64_t levyDue(std::int64_t now) {
    const std::int64_t day = dayOf(now);
    // Before the first hour of the day, yesterday's last levy is the latest. At 07:00 that is
    // yesterday's 20:00, at 15:00 it is today's 14:00. The hours must be in ascending order, as
    // the last match wins.
    std::int64_t due = momentOf(day - 1, kLevyHours[2]);
    for (const int hour : kLevyHours) {
        if (now >= momentOf(day, hour)) due = momentOf(day, hour);
    }
    return due;
}

int forcedLimit(const Player& player, const Rules& rules) {
    // One forced levy a day, unless a row has exactly the player's VIP level.
    int limit = 1;
    rules.table("viptequanconf")["confs"].each([&](const Value::Key&, const Value& row) {
        if (row["vip"].integer() == player.amount("vip")) limit = row["zhengshou"]["c1"].toInt();
    });
    return limit;
}

Value levyPanel(Call& call) {
    auto& used = call.player.today(call.action.now());
    auto hours = Value::list();
    for (const int hour : kLevyHours) hours.add(Value::map({{"s", momentOf(dayOf(call.action.now()), hour)}}));
    return Value::map({{"reqs", Value::list({Value::map({{"free", true}, {"count", 0}}),
                                             Value::map({{"free", false}, {"count", used["forcedlevy"]}})})},
                       {"zhengshou_duan", std::move(hours)}});
}

Value levy(Call& call) {
    const auto& rules = call.world.rules;
    const int index = call.data["index"].toInt();
    const auto now = call.action.now();
    int times = 1;
    if (index == 1) {
        // Free levies don't pile up: a player who missed the one at 8:00 and comes at 15:00 gets a
        // single one, and the next is due at 20:00.
        if (call.player.records["levy"].integer() == levyDue(now)) return refused(kNotYet);
        call.player.records.set("levy", levyDue(now));
    } else if (index == 2) {
        // A reference to the day's counter, so the increment after the payment is what gets
        // stored.
        int& used = call.player.today(now)["forcedlevy"];
        // Prices are numbered from 1: with two levies used, the third price applies. Where the
        // prices end, the levies end too, even below the VIP limit.
        const Value& price = rules.table("constant")["ZHENGSHOU_PRICE"][used + 1];
        if (used >= forcedLimit(call.player, rules) || price.isNil()) return refused(kNoMoreToday);
        if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price.integer()}}, rules))
            return refused(code);
        ++used;
        const int luck = call.world.random.between(1, 100);
        // Of 100 numbers, 1 to 3 give five times the reward, 4 to 20 twice, and the other 80 the
        // plain one.
        times = luck <= 3 ? 5 : luck <= 20 ? 2 : 1;
    } else {
        return refused(kBroken);
    }
    // The highest chapter for which istongguan holds sets the reward; without one it is that of
    // the first.
    int chapter = 1;
    for (int dg = 1; dg <= call.player.campaign.fuben.get_dg_count(); ++dg) {
        if (call.player.campaign.fuben.istongguan(dg)) chapter = dg;
    }
    RewardItem reward = RewardItem::from(rules.table("constant")["ZHENGSHOU_BONUS"][chapter]["bonus"][index]);
    // Multiplied before it is given, so the bonus in the answer is the full amount.
    reward.count *= times;
    give(call.player, {reward}, rules);
    did(call, index == 1 ? "zhengshoucoin" : "zhengshoujianghun");
    return levyPanel(call).set("bonus", rewardsValue({reward})).set("baoji", times);
}

}  // namespace

void refreshWelfare(Player& player, const Rules& rules, std::int64_t now) {
    const std::int64_t day = startOf(dayOf(now));
    const auto anyLevel = [&](const char* name) {
        bool any = false;
        table(rules, name).each([&](const Value::Key&, const Value& row) {
            // Unlike the panel, this also asks for the level, so a gift still out of reach lights
            // nothing. The key must be built as in claimLevel.
            any = any || (player.amount("lvl") >= row["lvl"].integer() &&
                          !player.claimed.contains(ink::join(name, ':', row["lvl"].text())));
        });
        return any;
    };
    const std::tm date = localDate(now);
    const Value& signs = player.records["yueqian"];
    // The page isn't turned here, so the month has to match as well. Otherwise a sign on the 5th
    // of last month would count for the 5th of this one.
    const bool isSigned = signs["month"].toInt() == date.tm_year * 12 + date.tm_mon && signs["days"][date.tm_mday];
    const Value& cards = player.records["cards"];
    const bool month = player.monthCardDays(now) > 0 && cards["month"].integer() != day;
    const bool lifetime = player.bought.contains(kLifetimeCard) && cards["lifetime"].integer() != day;
    player.flag("H:ACTIVITY:YUEQIAN", !isSigned);
    // Stores hide all that asks for recharges.
    const bool isStore = Channel::sellsThroughStore(player.userinfo["qudao"]);
    const Value& wheel = player.records["wheel"];
    // Lit while today's check-in waits, and also while draws are left.
    player.flag("H:ACTIVITY:HAOHUACHECKIN",
                !isStore && (wheel["last"].integer() != day || wheel["draws"].integer() > 0));
    player.flag("H:ACTIVITY:DENGJILIBAO", anyLevel("dengjilibao"));
    player.flag("H:ACTIVITY:CHENGZHANGJIHUA",
                !isStore && player.claimed.contains("growthplan") && anyLevel("chengzhangjihua"));
    player.flag("H:ACTIVITY:YUEKA", !isStore && (month || lifetime));
    player.flag("H:SHOUCHONG", player.records["recharged"].integer() > 0 && !player.claimed.contains("shouchong"));
    player.flag("L:SHOUCHONG", player.claimed.contains("shouchong"));

    const int gifts = static_cast<int>(table(rules, "kaifulibao").size()),
              days = std::min(daysHere(player, now), gifts);
    int taken = 0, open = 0;
    for (int gift = 1; gift <= gifts; ++gift) {
        const bool claimed = player.claimed.contains(ink::join("kaifulibao:", gift));
        taken += claimed;
        // Only gifts whose day has come count as open, while the L flag needs all of them taken.
        open += !claimed && gift <= days;
    }
    player.flag("H:KAIFULIBAO", open > 0);
    player.flag("L:KAIFULIBAO", taken == gifts);

    bool served = false;
    for (int meal = 1; meal <= 3; ++meal) served = served || isServed(player, rules, meal, now);
    player.flag("H:QIYU:TILI", served);
    player.flag("H:QIYU:YUNYOU",
                std::ranges::any_of(player.travels, [&](const Travel& one) { return one.isBack(rules, now); }));
    player.flag("H:QIYU:ZHENGSHOU", player.records["levy"].integer() != levyDue(now));
}

void addWelfare(Features& features) {
    features["yueqian#enter"] = signPanel;
    features["yueqian#req"] = sign;
    features["haohuacheckin#enter"] = wheelPanel;
    features["haohuacheckin#req"] = checkIn;
    features["haohuacheckin#rnd"] = turnWheel;
    features["dengjilibao#enter"] = [](Call& call) { return levelPanel(call.player, call.world.rules, "dengjilibao"); };
    features["dengjilibao#req"] = [](Call& call) { return claimLevel(call, "dengjilibao"); };
    features["chengzhangjihua#enter"] = [](Call& call) {
        return levelPanel(call.player, call.world.rules, "chengzhangjihua");
    };
    features["chengzhangjihua#req"] = [](Call& call) {
        // The plan is asked for here because claimLevel knows only the table. The panel above has
        // no such condition and shows the levels before the plan is bought.
        return call.player.claimed.contains("growthplan") ? claimLevel(call, "chengzhangjihua") : refused(kClosed);
    };
    features["chengzhangjihua#buy"] = buyPlan;
    features["yueka#enter"] = cardPanel;
    features["yueka#req"] = claimCard;
    features["shouchong#enter"] = firstRecharge;
    features["shouchong#req"] = claimFirstRecharge;
    features["kaifulibao#enter"] = openingPanel;
    features["kaifulibao#req"] = claimOpening;
    features["tili#enter"] = mealPanel;
    features["tili#req"] = eat;
    features["zhengshou#enter"] = levyPanel;
    features["zhengshou#req"] = levy;
}

}  // namespace shanhe::server
