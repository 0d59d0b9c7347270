#include "files/UserSettings.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

class SoulBoxTest : public GameTest {
 protected:
    /// A player who has spent much stands before the box.
    void open(std::int64_t points = 1000) {
        enterHub();
        server.change(kUser, [=](server::Player& player) { player.userinfo.set("hunling", points); });
        ASSERT_TRUE(script.until([&] { return user().hunling == points; }));
        game.enterScene("StoreScene", Value::map({{"popid", 3}}));
        ASSERT_TRUE(script.until([&] { return script.find("soulbox"); })) << script.tree();
        script.step(0.5s);
    }
    void draw() {
        tap("draw");
        ASSERT_TRUE(script.until([&] { return script.find("rewards"); }, 60s));
        script.step(0.3s);
        script.tapAt(4, 300);
        script.step(0.3s);
    }
    std::size_t drawn() {
        std::size_t count = 0;
        for (int i = 1; i <= 9; ++i) count += script.find(ink::join("drawn", i)) != nullptr;
        return count;
    }
    std::string words(const char* name) { return script.find(name) ? script.find(name)->text() : "nothing"; }
    const User& user() { return game.world().user; }
};

TEST_F(SoulBoxTest, ABoardIsEmptiedAndTheTenthDrawEarnsAHero) {
    open(1100);
    for (std::size_t i = 1; i <= 9; ++i) {
        draw();
        ASSERT_EQ(drawn(), i);
    }
    EXPECT_EQ(words("progress"), "9/10");
    tap("draw");
    EXPECT_TRUE(shows("匣中宝物已取尽，请先刷新"));
    EXPECT_EQ(server.requests("hunxia#rnd").size(), 9u);
    tap("claim");
    EXPECT_TRUE(server.requests("hunxia#req").empty()) << "nothing earned yet";

    EXPECT_EQ(words("refreshprice"), "50");
    tap("refresh");
    ASSERT_TRUE(script.until([&] { return drawn() == 0; }));
    EXPECT_EQ(words("refreshprice"), "100");
    EXPECT_EQ(words("hunling"), "150");
    EXPECT_FALSE(script.find("rewards"));
    draw();
    EXPECT_EQ(words("progress"), "10/10");
    const std::size_t cards = game.world().force.getallcards().size();
    tap("claim");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    EXPECT_EQ(game.world().force.getallcards().size(), cards + 1);
    EXPECT_EQ(words("progress"), "0/10");

    script.step(3s);
    tap("draw");
    EXPECT_TRUE(shows("魂令不足，消费元宝可得魂令"));
    EXPECT_EQ(drawn(), 1u);
    EXPECT_FALSE(script.find("layerModal"));
}

TEST_F(SoulBoxTest, RepliesDuringTheSweepWaitForItsEnd) {
    open();
    server.repeat("hunxia#rnd", 2);
    tap("draw");
    ASSERT_TRUE(script.until([&] { return script.find("layerModal"); }));
    server.heal();
    // Impatient taps, and news from another device.
    script.step(0.5s);
    script.tap("refresh");
    script.tap("back");
    server.push(Value::map({{"name", "hunxia#refresh"},
                            {"err", "0"},
                            {"data", Value::map({{"reqbonus", Value::list()}, {"hunling", 7}})}}),
                kUser);
    script.step(0.5s);
    EXPECT_NE(words("hunling"), "7");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    EXPECT_TRUE(script.until([&] { return words("hunling") == "7"; }));
    script.step(3s);
    EXPECT_EQ(script.findAll("rewards").size(), 0u);
    EXPECT_EQ(server.requests("hunxia#refresh").size(), 0u);
    tap("back");
    EXPECT_FALSE(script.until([&] { return script.find("soulbox"); }, 0.5s));
    EXPECT_TRUE(script.find("hunxia"));
}

TEST_F(SoulBoxTest, WhoLeavesInTheMiddleFindsTheRewardLater) {
    open();
    tap("draw");
    ASSERT_TRUE(script.until([&] { return script.find("layerModal"); }));
    game.enterScene("StoreScene", Value::map({{"popid", 3}}));
    ASSERT_TRUE(script.until([&] { return script.find("soulbox") && !script.find("layerModal"); }));
    script.step(6s);
    EXPECT_EQ(drawn(), 1u);
    EXPECT_FALSE(script.find("rewards"));
}

TEST_F(SoulBoxTest, TheFreeRefreshComesWhileTheBoxIsOpen) {
    open();
    for (int i = 1; i <= 4; ++i) {
        tap("refresh");
        ASSERT_TRUE(script.until([&] { return words("refreshprice") == std::to_string(50 * (i + 1)); }));
    }
    server.advance(7 * 24h);
    ASSERT_TRUE(script.until([&] { return words("countdown") == "本次免费"; }, 90s));
    ASSERT_TRUE(script.until([&] { return words("refreshprice") == "50"; }));
    const std::string points = words("hunling");
    tap("refresh");
    EXPECT_TRUE(script.until([&] { return words("countdown") != "本次免费"; }));
    EXPECT_EQ(words("hunling"), points);
}

TEST_F(SoulBoxTest, LimitsHoldBeforeAnythingIsSent) {
    open();
    const auto state = [](int refreshes) {
        return Value::map({{"reqbonus", Value::list({Value::map({{"t", "coin"}, {"coin", 5}})})},
                           {"isreq", Value::list({false})},
                           {"hunreq", 1},
                           {"refreshcount", refreshes},
                           {"endtime", 0},
                           {"hunling", 1}});
    };
    for (const int refreshes : {3, 4}) {
        server.answer("hunxia#req", state(refreshes));
        server.push(Value::map({{"name", "hunxia#refresh"}, {"err", "0"}, {"data", state(refreshes)}}), kUser);
        ASSERT_TRUE(script.until([&] { return words("refreshprice") == std::to_string(50 * (refreshes + 1)); }));
        server.forgetRequests();
        server.answer("hunxia#refresh", state(4));
        tap("refresh");
        script.step(0.3s);
        EXPECT_EQ(script.shows("国士无双刷新次数不足"), refreshes > 3);
        EXPECT_EQ(script.until([&] { return !server.requests("hunxia#refresh").empty(); }, 1s), refreshes == 3);
    }
    EXPECT_EQ(words("countdown"), "本次免费");

    const std::time_t now = game.world().engine.clock.unixSeconds();
    char day[8];
    std::strftime(day, sizeof day, "%y%m%d", std::localtime(&now));
    game.world().settings.set(ink::join(day, '_', user().userid, "_guoshiwushuang"), 998);
    server.refuse("hunxia#rnd", 2020);
    tap("draw");
    ASSERT_TRUE(shows("魂令不足，消费元宝可得魂令"));
    tap("draw");
    EXPECT_TRUE(shows("今日次数已用完，请明天再来"));
    EXPECT_EQ(server.requests("hunxia#rnd").size(), 1u);
}

}  // namespace
}  // namespace shanhe
