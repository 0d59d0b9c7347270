/*
 * Plays the daily and weekly offers through requests of one player and compares error codes,
 * answers, balances and sign flags. The fixture first moves the world's clock to ten on a Monday
 * morning, and the tests advance it from there by hours or days to pass a limit or a waiting time.
 * Some tests write balances or records directly to reach a state, so the order of writes, requests
 * and clock steps matters.
 */
#include <gtest/gtest.h>

#include "TestWorld.h"
#include "server/goods/Events.h"
#include "server/goods/Products.h"
#include "server/kept/Calendar.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

using namespace std::chrono_literals;

struct WelfareTest : testing::Test, TestWorld {
    WelfareTest() {
        // Monday morning, whatever today is.
        const std::int64_t now = control.now();
        // Goes forward a day at a time, from the start of today, until the event runs; that day
        // serves as the Monday.
        std::int64_t monday = startOf(dayOf(now));
        while (!eventNow("danrichong", liu, monday)) monday += 24 * 3600;
        // The tests' offsets count from ten o'clock: 13 h 30 min later is 23:30.
        control.advance(std::chrono::seconds(monday + 10 * 3600 - now));
    }
    // Zero means that the request was granted; other values are the reason for refusing it.
    int code(const char* request, Value data = Value::map()) {
        return ask(liu, request, std::move(data))["err"].toInt();
    }
    bool hot(const char* flag) { return liu.tips.contains(flag); }

    // Members are initialised before the constructor's body runs, so the search for Monday can
    // already ask about this player.
    Player& liu = enlist("liubei");
};

TEST_F(WelfareTest, EachDayIsSignedOnceAndMissedOnesCostMore) {
    const int today = ask(liu, "yueqian#enter")["today"].toInt();
    EXPECT_TRUE(hot("H:ACTIVITY:YUEQIAN"));
    EXPECT_EQ(ask(liu, "yueqian#req")["reqs"][today].toInt(), 1);
    EXPECT_FALSE(hot("H:ACTIVITY:YUEQIAN"));
    const auto yuanbao = liu.amount("yuanbao");
    // On day 1 nothing lies behind him, so a second request is a mere repeat. On later days the
    // same request makes up the first missed day instead.
    if (today == 1) {
        EXPECT_EQ(code("yueqian#req"), kAlreadyTaken);
        return;
    }
    const Value madeUp = ask(liu, "yueqian#req");
    EXPECT_EQ(madeUp["reqs"][1].toInt(), 1);
    EXPECT_GT(madeUp["buqianprice"].toInt(), 20);
    // An upper bound, not an exact balance: signing may leave him up to 19 richer than before.
    EXPECT_LT(liu.amount("yuanbao"), yuanbao + 20);
}

TEST_F(WelfareTest, AMealIsEatenInItsHoursAlsoAcrossMidnight) {
    const Value third = Value::map({{"index", 3}});
    // At ten in the morning the third meal isn't served yet.
    EXPECT_EQ(code("tili#req", third), 2032);
    control.advance(13h + 30min);  // 23:30
    EXPECT_EQ(code("tili#req", third), 0);
    control.advance(1h);  // after midnight it is still the same meal
    EXPECT_EQ(code("tili#req", third), kAlreadyTaken);
    EXPECT_TRUE(ask(liu, "tili#enter")["isreqs"][3]);
    // From 00:30 this leads to 22:30 of the same date. The meal is a new one, although the last
    // attempt was made on that date too.
    control.advance(22h);
    EXPECT_EQ(code("tili#req", third), 0);
}

TEST_F(WelfareTest, LeviesAreFreeThreeTimesADayAndThenCost) {
    const Value free = Value::map({{"index", 1}}), forced = Value::map({{"index", 2}});
    EXPECT_EQ(code("zhengshou#req", free), 0);
    // The second free levy is refused for its waiting time, not for the day's limit; five hours
    // are enough to end the wait.
    EXPECT_EQ(code("zhengshou#req", free), kNotYet);
    control.advance(5h);
    EXPECT_EQ(code("zhengshou#req", free), 0);
    // Read after the free levies, so that the difference is the price of the two forced ones
    // alone, 20 together.
    const auto yuanbao = liu.amount("yuanbao");
    EXPECT_EQ(code("zhengshou#req", forced), 0);
    EXPECT_EQ(code("zhengshou#req", forced), 0);
    EXPECT_EQ(liu.amount("yuanbao"), yuanbao - 20);
    EXPECT_EQ(code("zhengshou#req", forced), kNoMoreToday);
}

TEST_F(WelfareTest, TheWheelTurnsForWhoChecksIn) {
    // Without a check-in there are no draws to spend.
    EXPECT_EQ(code("haohuacheckin#rnd"), kNoMoreToday);
    int day = 0;
    // These are running totals: the three days add 1, 3 and 6 draws, and nothing is spent in
    // between.
    for (const int draws : {1, 4, 10}) {
        EXPECT_EQ(ask(liu, "haohuacheckin#enter")["lianxu"].toInt(), ++day) << "today's, before it is claimed";
        EXPECT_EQ(ask(liu, "haohuacheckin#req")["dou"].toInt(), draws) << "more for each day in a row";
        EXPECT_EQ(code("haohuacheckin#req"), kAlreadyTaken);
        control.advance(24h);
    }
    // The loop's last step has moved the clock to the fourth day, so unspent draws outlive the day
    // they were earned on: 10 less this one leaves 9.
    const Value drawn = ask(liu, "haohuacheckin#rnd");
    EXPECT_EQ(drawn["dou"].toInt(), 9);
    EXPECT_FALSE(drawn["bonus"].empty());
}

TEST_F(WelfareTest, SignsCallToWhatCanBeDone) {
    liu.userinfo.set("lvl", 20);
    // The journey needs a card that he owns, and any will do.
    const int cid = liu.force.getallcards().begin()->first;
    ask(liu, "yunyou#enter");
    ASSERT_EQ(code("yunyou#start", Value::map({{"index", 1}, {"cids", Value::list({cid})}})), 0);
    EXPECT_FALSE(hot("H:QIYU:YUNYOU"));
    control.advance(std::chrono::seconds(testRules().constant.integer("YUNYOU_WAIT")));
    // Moving the clock raises no sign by itself; the heartbeat is the request after which the
    // flags are looked at again.
    ask(liu, "heartbeat");
    EXPECT_TRUE(hot("H:QIYU:YUNYOU"));
    ask(liu, "yunyou#req", Value::map({{"index", 1}}));
    EXPECT_FALSE(hot("H:QIYU:YUNYOU"));

    liu.deeds["fubenwin"] = 1000000;
    ask(liu, "heartbeat");
    EXPECT_TRUE(hot("X:MEDAL:UPDATE:02"));
    // Dismissing a sign has to last: the deed's count is still high enough, yet the next heartbeat
    // must not raise it again.
    ask(liu, "user#killx", Value::map({{"k", "X:MEDAL:UPDATE:02"}}));
    ask(liu, "heartbeat");
    EXPECT_FALSE(hot("X:MEDAL:UPDATE:02"));
}

TEST_F(WelfareTest, StoresHaveNoSignsOfWhatTheyHide) {
    // Entering comes before the recharge is written, so that the whole 5000 counts for the event.
    ask(liu, "leichong#enter");
    liu.records.set("recharged", 5000);
    // A channel may be text or a number, hence the Value. The first pair spells out its type so
    // that the braces after it can be converted.
    for (const auto& [channel, isShown] : {std::pair<Value, bool>{"tarnwick", true}, {32, false}, {"taptap", false}}) {
        // The same player logs in again on another channel, so signs left from the previous login
        // have to go as well.
        world.handle(liu, Value::map({{"name", "login#login"}, {"qudao", channel}}));
        for (const char* sign : {"H:XIANSHIACTIVITY:LEICHONG", "H:ACTIVITY:HAOHUACHECKIN"})
            EXPECT_EQ(hot(sign), isShown) << sign << " on " << channel.text();
        EXPECT_TRUE(hot("H:ACTIVITY:YUEQIAN"));
    }
}

TEST_F(WelfareTest, AnEventCountsFromItsBeginningAndPaysOnce) {
    liu.records.set("recharged", 5000);
    // A new week: what was recharged before it doesn't count.
    control.advance(7 * 24h);
    // This visit opens the new week's event with 5000 as its starting point; the next one reads
    // the total.
    ask(liu, "leichong#enter");
    EXPECT_EQ(ask(liu, "leichong#enter")["totalyuanbao"].toInt(), 0);
    // 5100 less the 5000 at the beginning makes 100, which reaches the first reward but not the
    // second.
    liu.records.set("recharged", 5100);
    const Value first = Value::map({{"index", 1}});
    EXPECT_EQ(code("leichong#req", Value::map({{"index", 2}})), kClosed);
    EXPECT_EQ(code("leichong#req", first), 0);
    EXPECT_EQ(code("leichong#req", first), kAlreadyTaken);
    EXPECT_EQ(code("zhou6chong#enter"), kEventOver);
    // A reward that doesn't exist is a broken request, unlike one that is merely out of reach.
    EXPECT_EQ(code("leichong#req", Value::map({{"index", 99}})), kBroken);
}

TEST_F(WelfareTest, AnOfferHasItsOwnPriceAndLimit) {
    liu.userinfo.set("yuanbao", 10000);
    // The client's price of 1 must be ignored: the offer costs 600, so 10000 becomes 9400.
    const Value wanted = Value::map({{"itemid", "2_1"}, {"price", 1}});
    EXPECT_EQ(code("ltbskill#yuanbaobuy", wanted), 0);
    EXPECT_EQ(liu.amount("yuanbao"), 9400);
    EXPECT_EQ(code("ltbskill#yuanbaobuy", wanted), kNoMoreToday);
    // Empty, without a second part, or with a part out of range: parts count from 1, so "2_0" is
    // as wrong as "2_9".
    for (const char* item : {"", "2", "2_9", "2_0", "_", "9_1"})
        EXPECT_EQ(code("ltbskill#yuanbaobuy", Value::map({{"itemid", item}})), kBroken) << item;
    EXPECT_EQ(code("ltbcard#yuanbaobuy", wanted), kEventOver) << "the heroes come at the week's end";
}

TEST_F(WelfareTest, WhatHeOwnsAlreadyComesAsShards) {
    const auto& rules = testRules().skill;
    liu.userinfo.set("yuanbao", 10000);
    const auto buy = [&](const char* item) {
        // Lists in answers count from 1, so this is the first of the goods.
        return RewardItem::from(ask(liu, "ltbskill#yuanbaobuy", Value::map({{"itemid", item}}))["goods"][1]);
    };
    // A copy from before the purchase, to compare the number of shards with.
    const Force before = liu.force;
    const auto shards = buy("1_1");
    const int id = shards.id, half = static_cast<int>(rules.calhecheng(id).front().count) / 2;
    // Stops the test if he doesn't own the skill, since its record is dereferenced further down.
    ASSERT_TRUE(liu.force.get_my_skill_by_id(id));
    EXPECT_EQ(shards, (RewardItem{.kind = "sm", .id = id, .count = half}));
    EXPECT_EQ(liu.force.getsm(id), before.getsm(id) + half);

    // Those of a skill at its highest level would be of no use.
    SkillRecord skill = *liu.force.get_my_skill_by_id(id);
    while (rules.canshengji(id, skill.lvl)) ++skill.lvl;
    liu.force.addskill(skill);
    const auto had = liu.amount("jiwanneng");
    // The same half is now exchanged at the skill's own rate, so the amount is the shards times
    // that rate.
    EXPECT_EQ(buy("1_1"), (RewardItem{.kind = "jiwanneng", .count = half * rules.hechengduihuan(id)}));
    EXPECT_EQ(liu.amount("jiwanneng"), had + half * rules.hechengduihuan(id));
}

TEST_F(WelfareTest, TheMonthCardPaysThirtyTimes) {
    // Credits the product directly, as if it had been paid for.
    const auto buy = [&] { credit(liu, *findProduct(kMonthCard), control.now(), testRules()); };
    const Value month = Value::map({{"index", 1}});
    buy();
    EXPECT_EQ(ask(liu, "yueka#enter")["remdays"].toInt(), 30);
    int paid = 0;
    // Runs until the card has nothing more to pay, so the count is found and not assumed.
    for (; ask(liu, "yueka#enter")["byueka"].toInt() == 1; ++paid) {
        // One that is renewed in time goes on without a gap.
        if (paid == 10) buy();
        // The first claim leaves 30 - 0 - 1 = 29 days. Renewed before the eleventh, the card has
        // 60 - 10 - 1 = 49 left after it.
        EXPECT_EQ(ask(liu, "yueka#req", month)["remdays"].toInt(), (paid < 10 ? 30 : 60) - paid - 1);
        EXPECT_EQ(code("yueka#req", month), kAlreadyTaken);
        control.advance(24h);
    }
    EXPECT_EQ(paid, 60);
}

}  // namespace
}  // namespace shanhe::server
