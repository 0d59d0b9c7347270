/*
 * Tests the main tasks, the daily tasks and the medals by changing the player on the server,
 * opening the list from the hub and reading which button each row offers. The usual path is an
 * edit through `change`, then `openMain` or `openDaily`, then a claim whose effect is awaited on
 * the screen or in `game.world()`. `buttonOf` and `order` turn rows into plain strings, so a
 * failed comparison says what was shown. Popups take time to accept a touch, so the pauses between
 * the steps belong to the tests.
 */
#include "net/ServerLink.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using ink::Value;
using server::Player;

class TasksTest : public GameTest {
 protected:
    using GameTest::GameTest;

    /// The player's state takes effect with his next request.
    void change(const std::function<void(Player&)>& edit) { server.change(kUser, edit); }
    void openDaily() {
        tap("zhuchangjing_rw");
        ASSERT_TRUE(script.until([&] { return script.find("tasks"); }));
        script.step(0.3s);
    }
    void openMain() {
        tap("zhuchangjing_zxrw");
        ASSERT_TRUE(script.until([&] { return script.find("mainTasks"); }));
        script.step(0.3s);
    }
    void closePopup() {
        // The popup has to stand for a while before a touch closes it. The touch lands at the left
        // edge, away from the window's own buttons.
        script.step(2.5s);
        script.tapAt(4, 300);
        script.step(0.5s);
    }
    /// The button that a row shows.
    std::string buttonOf(const std::string& row) {
        // The names are tried in this order and the first child found wins. A missing row and a
        // row without a button give different words, so that an EXPECT_EQ tells the two cases
        // apart.
        const auto* node = script.find(row);
        if (!node) return "no row";
        for (const char* name : {"go", "claim", "claimed", "closed"}) {
            if (node->child(name)) return name;
        }
        return "no button";
    }
    /// The rows from top to bottom that are in view.
    std::vector<std::string> order(std::initializer_list<const char*> names) {
        std::vector<std::pair<float, std::string>> rows;
        for (const char* name : names) {
            // Heights grow upwards, so they are negated to make the topmost row sort first: 300
            // and 200 become -300 and -200. Rows that aren't found are left out of the result,
            // which makes a missing row show up as a shorter list.
            if (const auto* node = script.find(name)) rows.emplace_back(-node->position().y, name);
        }
        std::ranges::sort(rows);
        std::vector<std::string> found;
        for (auto& row : rows) found.push_back(std::move(row.second));
        return found;
    }
    std::size_t asked(const char* request) { return server.requests(request).size(); }
};

TEST_F(TasksTest, TheMainLineLeadsOnFromStepToStep) {
    enterHub();
    // One star on the first stage makes its task the one that can be claimed, so `claim` below
    // names a single button.
    change([](Player& player) { player.campaign.fuben.set_star(1, 1, 1); });
    openMain();
    EXPECT_EQ(buttonOf("pvp"), "closed") << "ranked matches begin at level 4";
    EXPECT_EQ(buttonOf("cardshengji"), "closed") << "no hero rises before the lord's level 5";
    EXPECT_TRUE(game.world().tips.hasflag("H:MAINTASK"));
    constexpr int kZhangfei = 22;
    const int shards = game.world().force.gethun(kZhangfei);
    tap("claim");
    ASSERT_TRUE(script.until([&] { return game.world().force.gethun(kZhangfei) == shards + 30; }));
    ASSERT_TRUE(script.until([&] { return script.find("levelPopup"); })) << "the reward's experience raised the lord";
    closePopup();
    EXPECT_TRUE(script.shows("通关普通副本1-2")) << "the next step";
    EXPECT_EQ(buttonOf("fuben"), "go");
    // The first call closed the level popup; this one closes the list itself, so that `openMain`
    // can open it again with the new state.
    closePopup();

    change([](Player& player) {
        // `auto` makes a copy, so the changed card has to be handed back through `addcard`. At
        // level 2 its task can be claimed and moves ahead of `pvp`.
        auto card = player.force.getallcards().begin()->second;
        card.lvl = 2;
        player.force.addcard(card);
    });
    openMain();
    EXPECT_EQ(order({"fuben", "pvp", "cardshengji", "cardshengxing"}),
              (std::vector<std::string>{"fuben", "cardshengji", "pvp", "cardshengxing"}))
        << "the second stage stays first until it is won";
    // A refused claim has to leave the row as it was, with its button still there for another try.
    server.refuse("maintask#req", 2007);
    tap("claim");
    EXPECT_TRUE(shows("此功能尚未开启"));
    EXPECT_EQ(buttonOf("cardshengji"), "claim");
    closePopup();
    EXPECT_FALSE(script.find("mainTasks"));
}

struct TaughtTasksTest : TasksTest {
    TaughtTasksTest() : TasksTest(240, 160, true) {}
};

TEST_F(TaughtTasksTest, WhatANewLevelBringsIsToldBeforeItIsTaught) {
    enterHub();
    change([](Player& player) {
        for (auto& [step, passed] : player.tutinfo) passed = 1;
        // This lesson stands at -1, not at 0 like those that other tests leave open. Its hand is
        // awaited only after the claim has raised the lord to level 7.
        player.tutinfo["lvlup_7"] = -1;
        // One point short of level 7, so whatever experience the claim below brings is enough to
        // raise him.
        player.userinfo.set("lvl", 6).set("exp", testRules().userconf.nextlvlexp(6, 0) - 1);
        player.campaign.fuben.set_star(1, 1, 1);
    });
    ASSERT_TRUE(script.until([&] { return game.world().user.lvl == 6; }));
    game.enterScene("MainScene");
    tapAway("openingGifts");
    openMain();
    tap("claim");
    tapAway("levelPopup");
    EXPECT_TRUE(game.world().accounts.getUnlockSpeed()) << "with level 7 battles may be faster";
    ASSERT_TRUE(script.until([&] { return script.find("hand"); })) << script.tree();
    const ink::Vec2 tip = script.find("hand")->boxOnScreen().center();
    script.tapAt(tip.x, tip.y);
    EXPECT_TRUE(untilScene("ArenaScene"));
}

TEST_F(TasksTest, AnOpenLessonTakesEveryGoButtonToTheMap) {
    enterHub();
    change([](Player& player) { player.tutinfo["maintask1"] = 0; });
    openMain();
    // Reports a different lesson while the list is open. Its reply must not be taken for that of
    // `maintask1`, which would lead away from the main scene before `go` is touched.
    game.game().server.send("user#settut", Value::map({{"k", "lvlup_3"}}));
    ASSERT_TRUE(script.until([&] { return asked("user#settut") == 1; }));
    script.step(0.5s);
    EXPECT_EQ(game.runningName(), "MainScene") << "that was another lesson's";
    tap("go");
    ASSERT_TRUE(untilScene("MissionScene"));
    // The first request was the test's own, so the second is the one that `go` caused.
    EXPECT_TRUE(script.until([&] { return asked("user#settut") == 2; }));
    EXPECT_TRUE(script.until([&] { return game.world().tutorial.ispass("maintask1"); }));
}

TEST_F(TasksTest, ADaysTasksAreClaimedOnceAndBeginAnewTomorrow) {
    enterHub();
    // The counts are kept by day: five for `fuben` make today's task claimable, and the same entry
    // no longer helps once the day has changed.
    change([&](Player& player) { player.today(server.now())["fuben"] = 5; });
    openDaily();
    EXPECT_EQ(buttonOf("fuben"), "claim");
    const std::string before = script.find("activity")->text();
    tap("claim");
    ASSERT_TRUE(script.until([&] { return !script.find("fuben"); })) << "a claimed task has no row";
    EXPECT_NE(script.find("activity")->text(), before) << "the bar follows each claim";
    script.step(2.5s);

    // Two tasks of a beginner's five at most open the first chest.
    change([&](Player& player) { player.today(server.now())["task:6"] = 1; });
    closePopup();
    openDaily();
    tap("chest1");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    EXPECT_EQ(asked("dialytask#boxreq"), 1u);
    script.step(2.5s);
    // The chest is already emptied, so the second touch shows a preview and the number of requests
    // stays at one.
    tap("chest1");
    EXPECT_TRUE(shows("奖励预览"));
    EXPECT_EQ(asked("dialytask#boxreq"), 1u);
    script.tapAt(400, 300);
    script.step(0.3s);
    ASSERT_FALSE(script.find("fuben"));

    // Nothing is touched after the clock moves: the list that stands open has to bring the claimed
    // row back by itself, with `go` in place of `claim` and the activity at zero.
    server.advance(24h);
    ASSERT_TRUE(script.until([&] { return script.find("fuben"); })) << "the open list follows the day";
    EXPECT_EQ(buttonOf("fuben"), "go");
    EXPECT_EQ(script.find("activity")->text().substr(0, 2), "0/");
}

TEST_F(TasksTest, TheFirstMedalThatIsEarnedComesIntoView) {
    enterHub();
    // Three of these deeds earn the eighth medal, which lies too far down to be found when the tab
    // opens.
    change([](Player& player) { player.deeds["huarong"] = 3; });
    openDaily();
    tap("tab2");
    ASSERT_TRUE(script.until([&] { return script.find("medal1"); }));
    EXPECT_FALSE(script.find("medal8"));
    // During these two seconds the list moves to the medal without a touch.
    script.step(2s);
    EXPECT_EQ(buttonOf("medal8"), "claim");
    tap("claim");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    script.step(4s);
    EXPECT_FALSE(script.find("claim"));
    tap("tab1");
    EXPECT_TRUE(script.find("fuben"));
}

}  // namespace
}  // namespace shanhe
