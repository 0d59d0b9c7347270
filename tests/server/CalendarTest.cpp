/*
 * Checks that days begin and end at local midnight and that waits, daily rewards and events
 * survive a clock that jumps. The first tests set the time zone of the whole process through Zone,
 * which has to be in place before the times are computed. The WrongClock tests move the server's
 * clock forwards and backwards around requests of one player and compare what he is told, charged
 * or paid.
 */
#include "server/kept/Calendar.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "TestWorld.h"
#include "server/goods/Events.h"
#include "server/goods/Purse.h"

namespace shanhe::server {
namespace {

using namespace std::chrono_literals;

/// Leaves the clocks as they were.
struct Zone {
    explicit Zone(const char* name) {
        setenv("TZ", name, 1);
        // The C library may go on using the zone it read earlier until tzset reads TZ again, so
        // changing the variable alone isn't enough.
        tzset();
    }
    ~Zone() {
        unsetenv("TZ");
        tzset();
    }
};

struct ChangedClocks {
    const char* zone;
    std::chrono::year_month_day date;
    std::chrono::hours start;  // of the day, from midnight in Greenwich
    std::chrono::hours length;
};

// The start of one day plus its length must give the start of the next. Berlin's 29 March begins
// at -1h and lasts 23h, so it ends 22 hours after midnight in Greenwich, which is the -2h given
// for 30 March.
constexpr ChangedClocks kDays[] = {
    {"Asia/Shanghai", 2026y / 3 / 29, -8h, 24h},  {"Europe/Berlin", 2026y / 3 / 28, -1h, 24h},
    {"Europe/Berlin", 2026y / 3 / 29, -1h, 23h},  {"Europe/Berlin", 2026y / 3 / 30, -2h, 24h},
    {"Europe/Berlin", 2026y / 10 / 25, -2h, 25h}, {"America/New_York", 2026y / 11 / 1, 4h, 25h},
    {"America/Havana", 2026y / 3 / 8, 5h, 23h},   // there is no midnight
    {"Africa/Cairo", 2026y / 10 / 29, -3h, 25h},  // eleven at night comes twice
};

TEST(Calendar, DaysBeginAtMidnightAlsoWhereClocksChange) {
    for (const auto& [zone, date, start, length] : kDays) {
        const Zone here(zone);
        const auto first = (std::chrono::sys_days(date) + start).time_since_epoch() / 1s;
        // Days are numbered from 1 January 1970, without regard to the zone.
        const auto day = std::chrono::sys_days(date).time_since_epoch().count();
        EXPECT_EQ(startOf(day), first) << zone << ' ' << day;
        EXPECT_EQ(startOf(day + 1), first + length / 1s) << zone << ' ' << day;
        // The last second before the start belongs to the day before, and the last second of the
        // length still to this day, so neighbouring days leave no gap and don't overlap.
        EXPECT_EQ(dayOf(first - 1), day - 1) << zone << ' ' << day;
        EXPECT_EQ(dayOf(first), day) << zone << ' ' << day;
        EXPECT_EQ(dayOf(first + length / 1s - 1), day) << zone << ' ' << day;
    }
}

TEST(Calendar, ASundayOfChangedClocksIsOneDay) {
    const Zone here("Europe/Berlin");
    for (const auto date : {2026y / 3 / 29, 2026y / 10 / 25}) {
        TestWorld server;
        const auto midnight = startOf(std::chrono::sys_days(date).time_since_epoch().count());
        // The clock is set to ten past midnight before the player is enlisted, so his records
        // begin on the day under test.
        server.control.advance(std::chrono::seconds(midnight + 600 - server.control.now()));
        Player& liu = server.enlist("liubei");
        server.world.change(liu, [](Player& player) { player.records.set("recharged", 5000); });
        const auto paid = server.ask(liu, "zhou7chong#enter")["totalyuanbao"];
        EXPECT_EQ(server.ask(liu, "haohuacheckin#req")["err"].toInt(), 0);
        server.control.advance(12h);
        EXPECT_NE(server.ask(liu, "haohuacheckin#req")["err"].toInt(), 0);
        EXPECT_EQ(server.ask(liu, "zhou7chong#enter")["totalyuanbao"], paid);
        EXPECT_GT(paid.toInt(), 0);
        // Together 25 hours have passed since ten past midnight. In October that is ten past
        // midnight on Monday, in March ten past two, so the next day has begun in both cases.
        server.control.advance(13h);
        EXPECT_EQ(server.ask(liu, "haohuacheckin#req")["err"].toInt(), 0);
    }
}

struct WrongClock : testing::Test, TestWorld {
    WrongClock() {
        world.change(liu, [](Player& player) { player.userinfo.set("lvl", 30).set("yuanbao", 1000); });
    }
    int send(int number) {
        // One card is sent out and the other two places are left at 0.
        const Value cids = Value::list({liu.force.getallcards().begin()->first, 0, 0});
        return ask(liu, "yunyou#start", Value::map({{"index", number}, {"cids", cids}}))["err"].toInt();
    }

    // The base TestWorld is built before this member, so enlist can be called here, and the
    // constructor's body finds the player ready.
    Player& liu = enlist("liubei");
};

TEST_F(WrongClock, KeepsNobodyWaitingLongerThanTheWholeTime) {
    constexpr auto kYear = 24h * 365;
    // All the timers are started a year ahead and the clock is then put back, so the stored times
    // lie far in the future. Each reply has to limit them to the longest regular wait, counted
    // from the present.
    control.advance(kYear);
    ask(liu, "yunyou#enter");
    EXPECT_EQ(send(1), 0);
    ask(liu, "store#rndcardByYuanBao1");
    ask(liu, "hunxia#enter");
    ask(liu, "tt#duihuanshangdian");
    world.change(liu, [&](Player& player) { spendStamina(player, 60, control.now(), testRules()); });
    control.advance(-kYear);

    const auto yuanbao = liu.amount("yuanbao");
    EXPECT_EQ(ask(liu, "yunyou#req", Value::map({{"index", 1}}))["err"].toInt(), 0);
    EXPECT_EQ(liu.amount("yuanbao"), yuanbao - 240);
    EXPECT_LE(ask(liu, "store#enter")["nextFree1Time"].integer(), control.now() + 22h / 1s);
    EXPECT_LE(ask(liu, "hunxia#enter")["endtime"].integer(), control.now() + 24h * 7 / 1s);
    EXPECT_LE(ask(liu, "tt#duihuanshangdian")["refreshtime"].integer(), control.now() + 6h / 1s);
    control.advance(5h);
    EXPECT_EQ(stamina(liu, control.now(), testRules()), 60);
}

TEST_F(WrongClock, EndsNobodysFirstWeek) {
    const Value event = ask(liu, "xinleichong#enter");
    // Twenty years back and twenty forward end at the starting time. The heartbeat at each stop
    // lets the server see the wrong time, which mustn't move the event.
    for (const auto years : {-20, 20}) {
        control.advance(24h * 365 * years);
        ask(liu, "heartbeat");
    }
    EXPECT_EQ(ask(liu, "xinleichong#enter"), event);
}

TEST_F(WrongClock, OrALongSleepPaysTheLadderForSevenDaysAtMost) {
    world.change(liu, [](Player& player) { player.records.child("tt").set("rank", 1000); });
    const auto paidAfter = [&](std::chrono::hours time) {
        control.advance(time);
        world.tick();
        // The second tick falls on the same moment and must not pay again.
        world.tick();
        const Value bonus = ask(liu, "tt#boxreq")["bonus"];
        EXPECT_LE(bonus.size(), 1u) << "added up";
        return bonus[1]["ttbi"].toInt();
    };
    // Each time is counted from the case before. At rank 1000 a day pays 50, so 72h give 150, and
    // 100 days stop at 7 * 50 = 350. One day back and forth pays nothing, as that day is already
    // paid, while after 100 days back the next day pays 50 again.
    const std::pair<std::chrono::hours, int> cases[] = {
        {0h, 0}, {24h, 50}, {72h, 150}, {-24h, 0}, {24h, 0}, {24h * 100, 350}, {24h, 50}, {-24h * 100, 0}, {24h, 50}};
    for (const auto& [time, paid] : cases) EXPECT_EQ(paidAfter(time), paid) << time.count();
}

TEST_F(WrongClock, NobodySetsOutOnAJourneyThatHeHasNotSeen) {
    const Value seen = ask(liu, "yunyou#enter")["conds"];
    control.advance(24h);
    // The conditions change with the day, so a player who last saw yesterday's is refused until he
    // enters again.
    EXPECT_EQ(send(1), 2028);
    EXPECT_NE(ask(liu, "yunyou#enter")["conds"], seen);
    EXPECT_EQ(send(1), 0);
}

}  // namespace
}  // namespace shanhe::server
