/*
 * Plays the store as a player would: the tests touch named nodes through `script`, let time pass,
 * and then compare the screen, the player's state in `game.world()` and the requests that reached
 * `server`. `open` brings a test to the loaded street or straight to a panel, and `closeReveal`
 * clears the screen after a successful draw so that the panel can be used again. Canned answers,
 * refusals and holds have to be in place before the touch that leads to the request. The lesson
 * fixture adds `follow`, which goes from button to button behind the pointer.
 */
#include "core/Numbers.h"
#include "files/UserSettings.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using ink::Value;
using server::Player;

class StoreTest : public GameTest {
 protected:
    using GameTest::GameTest;

    /// Comes to the store's street, or at once to one of its panels.
    void open(int panel = 0, const std::function<void(Player&)>& edit = {}) {
        enterHub();
        // The edit is made between the hub and the store, and the half second lets it reach the
        // client before the scene is built.
        if (edit) {
            server.change(kUser, edit);
            script.step(0.5s);
        }
        game.enterScene("StoreScene", panel ? Value::map({{"popid", panel}}) : Value());
        ASSERT_TRUE(script.until([&] { return script.find(panel ? "YuanBao1" : "kapaichouqu"); }));
        ASSERT_TRUE(script.until([&] { return !script.find("layerModal"); })) << "the store's state is there";
        // The plates have come in, and a touch beside them counts.
        script.step(1s);
    }
    /// Waits until all that a draw brought lies open, and closes it.
    void closeReveal() {
        ASSERT_TRUE(script.until([&] { return script.find("again"); })) << script.tree();
        script.step(1s);
        script.tapAt(480, 100);
        script.step(0.5s);
        EXPECT_FALSE(script.find("again"));
    }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
    // Reads the count that the client keeps in its settings under day, user and draw, such as
    // 240131_5_rndcardByKaQuan1. The day comes from the game's own clock; its six digits and the
    // closing null fit into the eight bytes.
    int countedToday(const std::string& draw) {
        const std::tm date = localDate(game.world().engine.clock.unixSeconds());
        char day[8];
        std::strftime(day, sizeof day, "%y%m%d", &date);
        return game.world().settings.integer(ink::join(day, '_', game.world().user.userid, '_', draw));
    }
};

TEST_F(StoreTest, AFreeDrawIsFollowedByAWait) {
    open(1);
    EXPECT_TRUE(script.shows("本次免费"));
    EXPECT_FALSE(script.shows("200"));
    const auto yuanbao = game.world().user.yuanbao;
    tap("YuanBao1");
    closeReveal();
    EXPECT_TRUE(script.shows("200"));
    EXPECT_FALSE(script.shows("本次免费"));
    EXPECT_EQ(game.world().user.yuanbao, yuanbao);

    // This draw takes five tickets, so a player who had 12 is then shown 7. Both draws, the free
    // one too, are counted under their own names.
    const auto tickets = game.world().user.kaquan;
    tap("KaQuan10");
    closeReveal();
    script.step(1s);
    EXPECT_TRUE(script.shows(std::to_string(tickets - 5)));
    EXPECT_EQ(countedToday("rndcardByYuanBao1"), 1);
    EXPECT_EQ(countedToday("rndcardByKaQuan10"), 1);
}

TEST_F(StoreTest, TheWaitLeavesOutWholeDays) {
    // 90061 seconds are one day, one hour, one minute and one second. Without the day 01:01:01 is
    // left, and the 40 seconds on top keep the minute from turning while the store opens. The edit
    // below sets another time, 60 seconds ahead, so the text also proves that the answer to
    // `store#enter` is what counts.
    server.answer("store#enter", Value::map({{"nextFree1Time", server.now() + 90061 + 40}}));
    open(1, [&](Player& player) { player.draws.set("nextFree1Time", server.now() + 60); });
    EXPECT_TRUE(script.find("countdown")->text().starts_with("01:01:"));
}

TEST_F(StoreTest, ARefusedDrawLeavesThePanelAndCounts) {
    open(1);
    // Whatever an error field holds, there was no draw.
    for (const Value& answer : {Value::map({{"err", 2007}}), Value::map({{"err", 0}})}) {
        server.answer("store#rndcardByKaQuan1", answer);
        tap("KaQuan1");
        ASSERT_TRUE(script.until([&] { return asked("store#rndcardByKaQuan1") == 1; }));
        script.step(1s);
        EXPECT_TRUE(script.find("KaQuan1"));
        EXPECT_FALSE(script.find("again"));
        // Otherwise the first pass's request would satisfy the second pass's wait for one before
        // the new request has gone out.
        server.forgetRequests();
    }
    // A refused draw is counted like a successful one: two passes, two counts.
    EXPECT_EQ(countedToday("rndcardByKaQuan1"), 2);
}

TEST_F(StoreTest, AnOfferSaysWhatThePlayerOwnsAlready) {
    enterHub();
    tap("zhuchangjing_xshd");
    tap("ltbskill");
    EXPECT_TRUE(shows("已拥有"));
    EXPECT_TRUE(script.shows("x5")) << "the shards that come instead";
}

TEST_F(StoreTest, ThePanelClosesOnceAndALateDrawStillShows) {
    open();
    tap("kapaichouqu");
    script.step(0.3s);
    script.tapAt(480, 60);
    script.step(0.5s);
    EXPECT_TRUE(script.find("YuanBao1")) << "it has only just opened";
    script.step(0.5s);
    server.hold("store#rndcardByKaQuan1");
    // The reply is held back, so the second tap falls into the wait for it and must not send
    // another draw.
    tap("KaQuan1");
    tap("KaQuan1");
    script.step(0.3s);
    script.tapAt(480, 60);
    // Three ways out follow each other, yet they may close the panel alone and not the scene
    // behind it. The result isn't checked here, because the first touch may already have taken the
    // button away.
    script.tap("back");
    script.tapAt(480, 60);
    script.step(1s);
    EXPECT_FALSE(script.find("YuanBao1"));
    EXPECT_EQ(game.runningName(), "StoreScene");
    EXPECT_TRUE(script.until([&] { return asked("store#rndcardByKaQuan1") == 1; }));
    server.release("store#rndcardByKaQuan1");
    closeReveal();
    tap("kapaichouqu");
    EXPECT_TRUE(shows("本次免费"));
}

class StoreLessonTest : public StoreTest {
 protected:
    StoreLessonTest() : StoreTest(240, 160, true) {}

    // Waits for the pointer, gives it a second to settle, and demands that the named button can be
    // touched. The button's name in the messages tells at which step a lesson stopped.
    void follow(const std::string& button) {
        ASSERT_TRUE(script.until([&] { return script.find("pointer"); })) << button << '\n' << script.tree();
        script.step(1s);
        ASSERT_TRUE(script.tap(button)) << button;
        script.step(0.3s);
    }
};

TEST_F(StoreLessonTest, TheFirstFiveCardsAreDrawnAndLeadToTheTeam) {
    enterHub();
    server.change(kUser, [](Player& player) {
        // With the other lessons passed, no foreign pointer can get in the way. That `rename` has
        // passed on the client shows that the change has arrived.
        for (auto& [step, passed] : player.tutinfo) passed = 1;
        player.tutinfo["store_kaquan10"] = 0;
    });
    ASSERT_TRUE(script.until([&] { return game.world().tutorial.ispass("rename"); }));
    game.enterScene("MainScene");
    follow("store");
    server.refuse("store#rndcardByKaQuan10", 2007);
    follow("kapaichouqu");
    follow("KaQuan10");
    ASSERT_TRUE(script.until([&] { return asked("store#rndcardByKaQuan10") == 1; }));
    script.step(1s);
    EXPECT_FALSE(script.find("pointer")) << "the lesson waits until the panel is closed";
    server.heal();
    // Closing the panel lets the lesson start over from the button in the street, this time with a
    // draw that succeeds.
    tap("back");

    follow("kapaichouqu");
    follow("KaQuan10");
    ASSERT_TRUE(script.until([&] { return script.find("again"); }));
    EXPECT_TRUE(shows("恭喜主公招得良将！点这里返回，让他们上阵杀敌。"));
    EXPECT_TRUE(script.until([&] { return asked("user#settut") == 1; }));
    follow("back");
    follow("back");
    follow("ForcesScene");
    EXPECT_TRUE(untilScene("ForcesScene"));
}

TEST_F(StoreLessonTest, WhoHasNoTicketsIsntHeldUp) {
    open(0, [](Player& player) {
        for (auto& [step, passed] : player.tutinfo) passed = 1;
        player.tutinfo["store_kaquan10"] = 0;
        // One ticket short of the five that the draw takes. The lesson is then reported as done,
        // once, without showing its pointer.
        player.userinfo.set("kaquan", 4);
    });
    EXPECT_TRUE(script.until([&] { return asked("user#settut") == 1; }));
    script.step(1s);
    EXPECT_FALSE(script.find("pointer"));
    EXPECT_EQ(asked("user#settut"), 1u);
}

}  // namespace
}  // namespace shanhe
