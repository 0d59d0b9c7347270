/*
 * Plays the adventure hall and what lies behind its doors: the heroes' journeys, the store, the
 * levy and the expedition. The tests tap and drag through the client while the server behind it is
 * steered: its player is edited, its clock moved on, its answers held back. An edit reaches the
 * client only later, so a test waits for the effect before it goes on, or edits before the screen
 * that reads it opens. What counts is the text on the screen and the requests the server received.
 */
#include "net/ServerLink.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using ink::Value;
using server::Player;

class AdventureTest : public GameTest {
 protected:
    // Edits the server's player, not the client's copy, which follows later. That is why enterHall
    // waits for level 30 before it opens the scene.
    void change(const std::function<void(Player&)>& edit) { server.change(kUser, edit); }
    /// A player of a high level comes to the hall.
    void enterHall(const Value& params = {}) {
        enterHub();
        change([](Player& player) { player.userinfo.set("lvl", 30); });
        ASSERT_TRUE(script.until([this] { return game.world().user.lvl == 30; }));
        game.enterScene("AdventureScene", params);
        ASSERT_TRUE(script.until([this] { return script.find("yunyou"); }));
        script.step(0.3s);
    }
    // Needs a player without a scene yet, as it goes through enterHall itself, and ends with the
    // expedition's map free to be tapped.
    void enterExpedition() {
        enterHall();
        tap("huarongdao");
        ASSERT_TRUE(script.until([this] { return script.find("defender"); }));
        script.step(0.5s);
        script.tapAt(4, 4);  // the adviser's words
    }
    // A missing node reads as "nothing", so a comparison fails with a readable text instead of
    // following a null pointer.
    std::string words(const char* name) { return script.find(name) ? script.find(name)->text() : "nothing"; }
    // Gives the data of the latest request of this name as JSON, or an empty string if there was
    // none. It doesn't wait, so wait for the request first.
    std::string lastAsked(const char* name) {
        const auto requests = server.requests(name);
        return requests.empty() ? "" : ink::toJson(requests.back().content["data"]);
    }
    /// Drags a candidate card up to the slot above it.
    void dragToSlot(const char* slot) {
        // Takes hold 68 to the right of the list's middle. Both nodes must be on the screen
        // already, as neither is checked.
        const ink::Vec2 from = script.find("candidates")->boxOnScreen().center() + ink::Vec2{68, 0};
        const ink::Vec2 to = script.find(slot)->boxOnScreen().center();
        script.drag(from.x, from.y, to.x, to.y, 0.5s);
        script.step(0.3s);
    }
    /// For the last journey.
    void chooseHero() {
        tap("send");
        tap("slot1");
        script.step(0.3s);
        dragToSlot("slot2");
        tap("confirm");
        script.step(0.3s);
        // The confirmation may bring up one more question. It is answered only if the journey's
        // panel hasn't come back.
        if (!script.find("travelTask")) tap("确定");
    }
};

TEST_F(AdventureTest, DoorsOpenByLevelAndByTime) {
    enterHub();
    game.enterScene("AdventureScene", Value::map({{"fightheader", 3}}));
    EXPECT_TRUE(shows("20级解锁"));
    EXPECT_TRUE(server.requests("yunyou#enter").empty());

    change([](Player& player) { player.userinfo.set("lvl", 30); });
    // 90000 seconds are one day and one hour (86400 + 3600). With the day left out 01:00:00
    // remains, and the two lower values allow for the seconds that pass meanwhile.
    server.answer("qiyuhall#enter", Value::map({{"begintime", server.now() + 90000}}));
    game.enterScene("MainScene", {});
    ASSERT_TRUE(untilScene("MainScene"));
    game.enterScene("AdventureScene", {});
    EXPECT_TRUE(shows("距离开启：00:59:58") || script.shows("距离开启：00:59:59") || script.shows("距离开启：01:00:00"))
        << "whole days aren't shown";
    tap("huarongdao");
    EXPECT_TRUE(shows("远征尚未开启"));
}

TEST_F(AdventureTest, ALateAnswerBringsNoSecondDoors) {
    enterHub();
    server.hold("qiyuhall#enter");
    game.enterScene("AdventureScene");
    ASSERT_TRUE(script.until([this] { return script.find("tianti"); })) << "also without an answer there are doors";
    server.release("qiyuhall#enter");
    // The levy is asked for after the held answer was released, so once its screen stands, the
    // late answer has had its turn. A second set of doors would show as two nodes of one name.
    tap("zhegnshou");
    ASSERT_TRUE(script.until([this] { return script.find("levy1"); })) << "every answer has come by now";
    EXPECT_EQ(script.findAll("tianti").size(), 1u);
}

TEST_F(AdventureTest, CardsTravelAndComeHome) {
    enterHall(Value::map({{"fightheader", 3}}));
    tap("send");
    tap("slot1");
    ASSERT_TRUE(shows("选择武将"));
    script.step(0.3s);
    dragToSlot("slot2");
    // Leaves the choice by a touch beside it, without confirm, so the journey starts with three
    // empty places.
    script.tapAt(4, 300);
    script.step(0.3s);
    tap("start");
    ASSERT_TRUE(script.until([&] { return !server.requests("yunyou#start").empty(); }));
    EXPECT_EQ(lastAsked("yunyou#start"), R"({"cids":[0,0,0],"index":3})") << "a touch outside sent them home";
    script.step(1s);

    chooseHero();
    tap("start");
    ASSERT_TRUE(script.until([&] { return script.find("hurry"); }));
    EXPECT_EQ(words("price"), "240");

    server.advance(4h);
    ASSERT_TRUE(script.until([&] { return script.find("claim"); }, 60s)) << "the screen opens anew by itself";
    tap("claim");
    EXPECT_TRUE(script.until([&] { return !script.find("claim"); }));
}

TEST_F(AdventureTest, WhoseJourneyIsGoneReadsSoAndSeesTheNewOnes) {
    enterHall(Value::map({{"fightheader", 3}}));
    ASSERT_TRUE(script.until([this] { return script.find("send"); }));
    // After twelve hours the journeys on the screen are out of date. The start is turned down, and
    // the client asks for the list a second time, the first having been on entering.
    server.advance(12h);
    chooseHero();
    tap("start");
    EXPECT_TRUE(shows("新一批任务已经发布，请重新选择"));
    EXPECT_TRUE(script.until([this] { return server.requests("yunyou#enter").size() == 2; }));
    EXPECT_FALSE(script.find("hurry"));
}

TEST_F(AdventureTest, ChosenHeroesWaitWhileOthersComeHome) {
    enterHall();
    const int wait = testRules().constant.integer("YUNYOU_WAIT");
    // A journey ends at its start plus the wait, here now - wait + 60 + wait, so one minute is
    // left. The minute passes only after the heroes for the other journey are chosen, and the
    // redrawn screen must keep them.
    change([&](Player& player) { player.travels[0] = {.cids = {1, 0, 0}, .started = server.now() - wait + 60}; });
    tap("yunyou");
    chooseHero();
    server.advance(1min);
    ASSERT_TRUE(script.until([&] { return script.find("claim"); }, 60s));
    tap("start");
    ASSERT_TRUE(script.until([&] { return !server.requests("yunyou#start").empty(); }));
    EXPECT_NE(lastAsked("yunyou#start"), R"({"cids":[0,0,0],"index":3})");
}

TEST_F(AdventureTest, WhoComesForTheStoreHearsOfTheWayAfterwards) {
    // These parameters open the store at once. The adviser's dialogue has to wait until the store
    // is left.
    enterHall(Value::map({{"fightheader", 5}, {"idx", 1}}));
    ASSERT_TRUE(script.until([this] { return script.find("balance"); }));
    script.step(0.5s);
    EXPECT_FALSE(script.find("dialogue"));
    tap("back");
    EXPECT_TRUE(script.until([this] { return script.find("dialogue"); }));
}

TEST_F(AdventureTest, FallenCardsComeBackForAPrice) {
    enterExpedition();
    tap("back");
    // The expedition is left before the edit and entered again after it, so that it opens with the
    // three fallen.
    change([](Player& player) {
        player.expedition.dead = {1, 2, 3};
        player.expedition.freeRevivals = 1;
    });
    tap("huarongdao");
    tap("defender");
    tap("kapaifuhuo");
    tap("confirm");
    EXPECT_TRUE(shows("请选择需要复活的武将"));
    tap("kapaifuhuo");
    tap("choose1");
    EXPECT_EQ(words("price"), "0");
    tap("choose2");
    tap("choose3");
    EXPECT_EQ(words("price"), "30") << "10 and 20, and one for nothing";
    const auto yuanbao = game.world().user.yuanbao;
    tap("confirm");
    EXPECT_TRUE(script.until([&] { return game.world().user.yuanbao == yuanbao - 30; }));
    // With all three revived there is nobody left to choose.
    tap("kapaifuhuo");
    EXPECT_FALSE(script.find("choose1"));
    script.step(0.5s);
    script.tapAt(4, 300);
    tap("tiaozhan");
    EXPECT_TRUE(untilScene("FightingScene"));
}

TEST_F(AdventureTest, ALateNewDayTakesAwayWhatWasOpenedMeanwhile) {
    enterExpedition();
    tap("defender");
    server.hold("yuanzheng#enterroom");
    server.advance(24h);
    // The first request came on entering, the second comes with the new day. Its answer is held,
    // so the revival panel opens over the old day and must go when the new one arrives.
    ASSERT_TRUE(script.until([&] { return server.requests("yuanzheng#enterroom").size() == 2; }));
    tap("kapaifuhuo");
    ASSERT_TRUE(script.until([&] { return script.find("revival"); }));
    server.release("yuanzheng#enterroom");
    EXPECT_TRUE(script.until([&] { return !script.find("revival"); }));
    tap("defender");
    EXPECT_TRUE(script.until([&] { return script.find("defenderBox"); }));
}

TEST_F(AdventureTest, AWoundedLordMeetsTheNextBattleAsHeIs) {
    enterExpedition();
    change([](Player& player) { player.expedition.defenderHealth = 77; });
    tap("defender");
    tap("tiaozhan");
    ASSERT_TRUE(untilScene("FightingScene"));
    EXPECT_TRUE(shows("77"));
    // Reports the defeat directly, without playing the battle to its end.
    game.world().server.send("yuanzheng#lose");
    tap("return");
    ASSERT_TRUE(untilScene("AdventureScene"));
    tap("defender");
    EXPECT_TRUE(shows("77")) << "the way back leads to the expedition";
}

}  // namespace
}  // namespace shanhe
