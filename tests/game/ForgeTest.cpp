/*
 * Tests the three places where tokens are staked (forge, house of beauties and melter) and the
 * figure that walks through the house. The forge tests mostly script the server's answer, begin an
 * attempt and then follow the token: pending in the furnace, taken back, lost or put in again.
 * Request counts show that nothing is sent twice or left out. Held answers check that late or lost
 * news neither ends an attempt nor shows its result again.
 */
#include <numbers>
#include <tuple>

#include "forge/WalkingAvatar.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::Value;

constexpr char kInBag[] = "获得的令牌已经放入背包！";

/// A player with tokens, and a server whose luck the test decides.
class ForgeTest : public GameTest {
 protected:
    // Gives the player two level 4 tokens on the server and waits until the client knows 9002, the
    // later of the two. Then it enters the scene directly, without the way through the hub.
    void open(const char* scene) {
        enterHub();
        server.change(kUser, [](server::Player& player) {
            for (const int cid : {9001, 9002}) player.force.addtoken({.cid = cid, .lvl = 4, .canuse = true});
        });
        ASSERT_TRUE(script.until([&] { return game.world().force.get_my_token_by_cid(9002); }));
        game.enterScene(scene);
        ASSERT_TRUE(untilScene(scene));
    }
    void enterWorkshop() {
        open("ForgeScene");
        tap("workshop4");
        ASSERT_TRUE(script.until([&] { return !script.find("hall"); }));
    }
    // Fixes the next outcome for token 9001. For example, bonus 2, attempts 1 and lvl 5 make a
    // rise from 4 to 5 on the first of ten attempts. Without a bonus there is no new level, and
    // the field is left out.
    void decide(const char* request, int bonus, int attempts, int lvl) {
        auto data =
            Value::map({{"bonus", bonus}, {"oldlvl", 4}, {"cid", 9001}, {"currentcnt", attempts}, {"maxcnt", 10}});
        if (bonus > 0) data.set("lvl", lvl);
        server.answer(request, data);
    }
    void begin() {
        script.step(0.5s);
        tap("furnace");
        tap("确定");
    }
    bool showsOutcome() {
        return script.until([&] { return script.find("outcome"); });
    }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
    // Taps a corner instead of a button, so the outcome closes with nothing decided and the token
    // stays pending.
    void hide() {
        script.step(0.5s);
        script.tapAt(4, 4);
        ASSERT_TRUE(script.until([&] { return !script.find("outcome"); }));
    }
};

TEST_F(ForgeTest, ASuccessWaitsInTheFurnaceUntilTheNextAttempt) {
    enterWorkshop();
    decide("force#forge", 2, 1, 5);
    begin();
    ASSERT_TRUE(showsOutcome());
    hide();
    // With a result pending, the furnace shows it again and begins nothing new.
    tap("furnace");
    ASSERT_TRUE(showsOutcome());
    EXPECT_EQ(asked("force#forge"), 1u);

    // The next attempt is the tenth of ten and fails, which leaves no token to take back.
    decide("force#forge", 0, 10, 0);
    // Makes front() below the request sent by this ok, not the first attempt's.
    server.forgetRequests();
    tap("ok");
    ASSERT_TRUE(script.until([&] { return script.find("outcome") && !script.find("takeBack"); }));
    EXPECT_EQ(server.requests("force#forge").front().content["data"]["cid"].toInt(), 9001);
    tap("ok");
    script.step(0.5s);
    EXPECT_FALSE(script.shows(kInBag)) << "nothing is left of it, though the chain was at its end";
    EXPECT_EQ(asked("force#unforge"), 0u);
}

TEST_F(ForgeTest, WhoLeavesWithAPendingResultTakesTheTokenAlong) {
    enterWorkshop();
    decide("force#forge", 1, 1, 4);
    begin();
    ASSERT_TRUE(showsOutcome());
    hide();
    server.forgetRequests();
    tap("back");
    EXPECT_TRUE(shows(kInBag));
    // Leaving has to send both, each once: one gives up the place, the other fetches the token.
    EXPECT_TRUE(script.until([&] { return asked("force#leaveforge") == 1 && asked("force#unforge") == 1; }));
    EXPECT_TRUE(script.find("hall"));
}

TEST_F(ForgeTest, TheHallCountsTheTokenThatCameBack) {
    open("ForgeScene");
    server.change(kUser, [](server::Player& player) {
        // The key is the text "4", not a number. With 20 failures on record at that level, the
        // attempt has to end with a token to take back.
        player.records.child("forge").child("failures").set(Value::Key(std::string("4")), 20);
    });
    // Adds up the labels of all workshops, so a token that rose to another level still counts. One
    // leading character is skipped before the number is read.
    const auto counted = [&] {
        int all = 0;
        for (const ink::Node* label : script.findAll("count")) all += std::stoi(label->text().substr(1));
        return all;
    };
    // The labels may appear before the tokens are counted, and a sum of 0 would be no measure for
    // later.
    ASSERT_TRUE(script.until([&] { return counted() > 0; }));
    const int before = counted();
    tap("workshop4");
    begin();
    ASSERT_TRUE(showsOutcome());
    ASSERT_TRUE(script.find("takeBack"));
    hide();
    tap("back");
    EXPECT_TRUE(script.until([&] { return counted() == before; }, 5s)) << counted() << " of " << before;
}

TEST_F(ForgeTest, TheWayToASureSuccessIsSeenAgainAfterATokenRoseAboveTheWorkshops) {
    enterWorkshop();
    const auto seesPity = [&] { return script.find("pity") && script.find("pity")->visible(); };
    ASSERT_TRUE(script.until(seesPity));
    // Written out because decide always answers with an old level of 4. Here the token goes from
    // 12 to 15.
    server.answer("force#forge", Value::map({{"bonus", 3},
                                             {"oldlvl", 12},
                                             {"lvl", 15},
                                             {"cid", 9001},
                                             {"currentcnt", 1},
                                             {"maxcnt", 10},
                                             {"failcnt", 2}}));
    begin();
    ASSERT_TRUE(showsOutcome());
    EXPECT_FALSE(seesPity());
    script.step(0.5s);
    tap("takeBack");
    EXPECT_TRUE(script.until(seesPity));
}

TEST_F(ForgeTest, ARefusalIsNoEndlessTalk) {
    enterWorkshop();
    server.refuse("force#forge", 2009);
    server.refuse("force#unforge", 2009);
    begin();
    // The refused attempt makes the client ask for its token back. When that is refused too, it
    // must let the matter rest, so the count is still 1 after three seconds.
    ASSERT_TRUE(script.until([&] { return asked("force#unforge") > 0; }));
    script.step(3s);
    EXPECT_EQ(asked("force#unforge"), 1u);
    EXPECT_TRUE(script.find("furnace"));
}

TEST_F(ForgeTest, TheLateWordOfWhereThePlayerWasStopsNoAttempt) {
    // Held before the workshop opens, so that this answer can arrive in the middle of an attempt.
    server.hold("force#reenterforge");
    enterWorkshop();
    server.hold("force#forge");
    begin();
    ASSERT_TRUE(script.until([&] { return asked("force#forge") > 0; }));
    server.release("force#reenterforge");
    // The condition is never true, so this lets a full second pass for the late answer to arrive.
    script.until([] { return false; }, 1s);
    // The furnace must still say that it is at work. Had the late answer ended the attempt, the
    // tap would ask for a new one.
    tap("furnace");
    EXPECT_TRUE(shows("正在锻造中"));
}

TEST_F(ForgeTest, AnAnswerThatGotLostIsAskedFor) {
    enterWorkshop();
    server.hold("force#forge");
    begin();
    script.step(1s);
    tap("furnace");
    EXPECT_TRUE(shows("正在锻造中"));
    EXPECT_TRUE(script.until([&] { return script.find("outcome"); }, 40s)) << "the server knows";
    // Closed first, so that a second showing after the late reply would be noticed.
    hide();
    server.heal();
    script.step(4s);
    EXPECT_FALSE(script.find("outcome")) << "the late reply tells nothing new";
}

TEST_F(ForgeTest, TheBeautiesWorkOnOneTokenAtATime) {
    open("BeautifulHouseScene");
    tap("envoy");
    script.step(0.5s);
    tap("level4");
    tap("level4");
    tap("确定");
    ASSERT_TRUE(script.until([&] { return script.find("beauty1"); }));
    server.hold("force#bhforge");
    tap("beauty2");
    tap("确定");
    ASSERT_TRUE(script.until([&] { return asked("force#bhforge") == 1; }));
    // While the first answer is awaited, neither another beauty nor the way back may do anything.
    // beauty1 still on screen and a single request prove it.
    tap("beauty3");
    tap("back");
    EXPECT_TRUE(script.find("beauty1"));
    server.heal();
    ASSERT_TRUE(showsOutcome());
    EXPECT_EQ(asked("force#bhforge"), 1u);
}

TEST_F(ForgeTest, AStakeMeltsOrWinsWhenTheFurnacesClose) {
    open("MelterScene");
    ASSERT_TRUE(script.until([&] { return asked("melterroom#getrecord") > 0; }));
    tap("furnace1");
    tap("level4");
    tap("ok");
    ASSERT_TRUE(script.until([&] { return asked("melterroom#melter") == 1; }));
    EXPECT_EQ(server.requests("melterroom#melter").front().content["data"]["lvl"].toInt(), 4);
    // The token stays in the player's list while it is staked and only loses canuse.
    const auto isLocked = [&] { return !game.world().force.get_my_token_by_cid(9001)->canuse; };
    ASSERT_TRUE(script.until(isLocked)) << "it lies in the furnace";
    // Moves the server's clock past the closing. The luck isn't scripted here, so the test asks
    // only that an outcome appears, not which.
    server.advance(60s);
    ASSERT_TRUE(showsOutcome());
    hide();
    EXPECT_TRUE(script.find("furnace1"));
}

TEST_F(ForgeTest, TheFigureStaysOnTheFloorAndInSight) {
    open("BeautifulHouseScene");
    ASSERT_TRUE(script.until([&] { return script.find("board"); }));
    // Eight seconds are given for the walk, and the place reached is returned.
    const auto walk = [&](float x, float y) {
        script.tapAt(x, y);
        script.step(8s);
        return script.find("avatar")->position();
    };
    EXPECT_EQ(walk(600, 160), ink::Vec2(600, 160));
    // None of these points is on the floor. The first entry names the tuple type, which the bare
    // braces after it take on.
    for (const auto& [what, x, y] :
         {std::tuple{"the moon", 130.0f, 430.0f}, {"a roof", 420, 450}, {"the sky", 750, 500}}) {
        const ink::Vec2 place = walk(x, y);
        EXPECT_LT(place.y, 300) << what;
        for (const char* thing : {"envoy", "board"})
            EXPECT_FALSE(script.find(thing)->boxInParent().contains(place)) << thing << " and " << what;
    }
}

TEST(WalkingAvatarTest, LooksWhereItWalks) {
    constexpr float kPi = std::numbers::pi_v<float>;
    // Directions count down from 6 by one for each eighth of a turn and wrap at 8: a quarter turn
    // gives 6 - 2 = 4, and -3π/4 gives 6 + 3 = 9, so 1. π and -π are the same way and must both
    // give 2.
    constexpr std::pair<float, int> kWays[] = {{0, 6},           {kPi / 4, 5},  {kPi / 2, 4},
                                               {3 * kPi / 4, 3}, {kPi, 2},      {-3 * kPi / 4, 1},
                                               {-kPi / 2, 0},    {-kPi / 4, 7}, {-kPi, 2}};
    for (const auto& [heading, direction] : kWays) EXPECT_EQ(WalkingAvatar::directionOf(heading), direction) << heading;
}

}  // namespace
}  // namespace shanhe
