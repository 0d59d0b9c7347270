/*
 * Tests how a scene is handed tutorial steps and how lessons lead the player's taps. The fixture
 * shows a TaughtScene that writes down what its handlers get, and frames() returns what came in a
 * number of steps. The lesson tests call teach(), then ask isTutorial() whether something is shown
 * that holds the player, and teaches() whether the lesson still goes on. The two can differ: a
 * lesson goes on without a hand while its target is missing or covered.
 */
#include <gtest/gtest.h>

#include "app/Script.h"
#include "core/Events.h"
#include "game/Application.h"
#include "support/CapturedLog.h"
#include "support/OffScreen.h"
#include "tutorial/BaseScene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/NpcTeachLayer.h"
#include "tutorial/SearchPath.h"
#include "ui/Ui.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

// Writes one line for each call, in a form that tells the handlers apart: "does one" for a
// message, "newtut rename" for an event with its step, "hears user#changname" for the hook. An
// event without a step keeps the space at its end, as in "later ".
class TaughtScene : public BaseScene {
 public:
    explicit TaughtScene(Game& game, std::string name = "MainScene") : BaseScene(game, std::move(name)) {}

    std::vector<std::string> heard;

 protected:
    void onTutMsgHandler(const Value& message) override { heard.push_back("does " + message["name"].text()); }
    void onTutEventHandler(const Value& event) override {
        heard.push_back(event["name"].text() + " " + event["tut"]["name"].text());
    }
    void onEventHook(const Value& message) override { heard.push_back("hears " + message["name"].text()); }
};

class TutorialSceneTest : public testing::Test {
 protected:
    using Heard = std::vector<std::string>;

    TutorialSceneTest() { enter("MainScene"); }

    void enter(const std::string& name) {
        auto next = std::make_unique<TaughtScene>(game, name);
        // The engine owns the scene after the move, so the pointer is taken first. Another enter()
        // replaces it, and references to nodes of the scene before must not be used from then on.
        scene = next.get();
        game.engine.show(std::move(next));
        script.step();
    }
    /// What the scene was given in so many frames.
    Heard frames(int count) {
        // Clearing first leaves out what was heard between two calls, such as a message that
        // removeTutorial() hands over.
        scene->heard.clear();
        for (int i = 0; i < count; ++i) script.step();
        return scene->heard;
    }
    auto counted() {
        return [this] { ++calls; };
    }

    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    Application application{offScreen(folder)};
    Game& game = application.game();
    ink::Script script{game.engine};
    TaughtScene* scene = nullptr;
    int calls = 0;
};

TEST_F(TutorialSceneTest, OneThingAFrameAndNothingBelowALayer) {
    scene->pushMsg(Value::map({{"name", "one"}}));
    scene->pushMsg(Value::map({{"name", "two"}}));
    scene->pushEvent(Value::map({{"name", "later"}}));
    // Three things are waiting, and one frame hands over just the first of them.
    EXPECT_EQ(frames(1), Heard{"does one"});
    auto& layer = scene->add<Layer>(game);
    scene->addTutorial(layer);
    EXPECT_EQ(frames(3), Heard{});
    // Removing the layer hands over the next message at once, without another frame. The second
    // removal finds no layer and answers false.
    EXPECT_TRUE(scene->removeTutorial());
    EXPECT_EQ(scene->heard, Heard{"does two"});
    EXPECT_FALSE(scene->removeTutorial());
    EXPECT_EQ(frames(3), Heard{"later "});
}

TEST_F(TutorialSceneTest, TheOpenStepComesUntilTheServerHasPassedIt) {
    game.tutorial.init();
    // The open step is offered again every other frame, so four frames bring it twice.
    EXPECT_EQ(frames(4), (Heard{"newtut rename", "newtut rename"}));
    game.teach.waitForComplete("rename");
    // These two frames aren't checked; the four after them must be silent, because the step now
    // waits for the server.
    frames(2);
    EXPECT_EQ(frames(4), Heard{});
    // The value 1 marks the step as passed, and the next one takes its place.
    game.tutorial.set("rename", 1);
    EXPECT_EQ(frames(2), Heard{"newtut tut_1_1"});
    // Waiting for an unknown step holds nothing up: tut_1_1 still comes below.
    game.teach.waitForComplete("a step that nobody has");
    // This event names another scene and is never heard here, while the one without a scene name
    // reaches whichever scene is shown.
    game.teach.pushCustomEvent(Value::map({{"name", "lost"}, {"scenename", "ForcesScene"}}));
    game.teach.pushCustomEvent(Value::map({{"name", "left"}}));
    frames(1);
    EXPECT_EQ(frames(4), (Heard{"left ", "newtut tut_1_1"}));
    game.bus.pushEvent(event::kTutorial, Value::map({{"data", Value::map({{"name", "user#changname"}})}}));
    // The bus calls the hook straight away, with no frame in between.
    EXPECT_EQ(scene->heard.back(), "hears user#changname");
    game.switches.newTeach = false;
    enter("MainScene");
    EXPECT_EQ(frames(4), Heard{});
}

TEST_F(TutorialSceneTest, StepsComeInTheirOwnOrder) {
    // Turns the null that stands for "no step" into an empty string, so that both can be compared
    // alike.
    const auto next = [this] {
        const TutStep* step = game.tutorialconf.next();
        return step ? step->name : std::string();
    };
    EXPECT_EQ(next(), "");
    // They are opened in an order that differs from the expected one: level 5 gives lvlup_5, and
    // level 6 gives lvlup_7 although lvlup_5 is still open.
    for (const char* step : {"fuben_1_1", "lvlup_7", "lvlup_5"}) game.tutorial.set(step, 0);
    game.user.lvl = 5;
    EXPECT_EQ(next(), "lvlup_5");
    game.user.lvl = 6;
    EXPECT_EQ(next(), "lvlup_7");
    game.tutorial.set("own", 0);
    game.tutorialconf.insertMsg({"own", "MainScene"}, 1);
    EXPECT_EQ(next(), "own");
    // init() drops the inserted step, so lvlup_7 is next again although "own" is still open.
    game.tutorialconf.init();
    EXPECT_EQ(next(), "lvlup_7");
}

TEST_F(TutorialSceneTest, TheHandFollowsItsTargetAndNothingElseCanBeTapped) {
    auto& button = scene->add<Button>(game, Plate::other, "任务").at(60, 375).named("quests").onTap(counted());
    auto& other = scene->add<Button>(game, Plate::other, "别处").at(500, 375).onTap(counted());
    // The button slides for half a second. At 0.3 seconds there must be no hand yet, at 0.8
    // seconds it stands still and has one.
    button.run(ink::moveTo(0.5s, {200, 300}));
    scene->teach({lesson::pointAt("quests"), lesson::pointAt("next")}, "lvlup_6");
    script.step(0.3s);
    EXPECT_FALSE(scene->isTutorial()) << "it moves";
    script.step(0.5s);
    ASSERT_TRUE(scene->isTutorial());
    // Calling tap() on the button goes past the touches and counts. The script's tap after it is a
    // real touch, which the lesson catches and answers with a notice, so calls stays 1.
    other.tap();
    script.tap("别处");
    EXPECT_TRUE(script.shows("请按照指引操作"));
    EXPECT_EQ(calls, 1);
    // The target moves while the hand is shown. The tap at the new place must get through, which
    // proves that the opening in the block has moved along.
    button.at(300, 200);
    script.step(0.2s);
    script.tap("任务");
    EXPECT_EQ(calls, 2);
    // The second target, "next", doesn't exist, so the lesson goes on without a hand.
    EXPECT_TRUE(scene->teaches());
    EXPECT_FALSE(scene->isTutorial()) << "it was followed";
    EXPECT_EQ(log.size(), 0u);
}

TEST_F(TutorialSceneTest, AnOpenDrawerCoversNothingThatTheHandPointsAt) {
    enter("HeroSkillScene");
    scene->add<Button>(game, Plate::other, "任务").at(900, 300).named("quests").onTap(counted());
    auto& bar = scene->add<SideBar>(game);
    script.step();
    bar.pullOut();
    script.step(0.5s);
    scene->teach({lesson::pointAt("CardScene")}, "lvlup_3");
    script.step(0.5s);
    // The target lies inside the drawer, so the drawer has to stay out for it.
    EXPECT_TRUE(scene->isTutorial() && bar.drawer()) << "what is inside is pointed at there";
    // The lesson and the layer it shows are ended one by one, so that the next teach() starts with
    // neither.
    scene->endLesson();
    scene->removeTutorial();
    scene->teach({lesson::pointAt("quests")}, "lvlup_6");
    script.step(1s);
    EXPECT_TRUE(scene->isTutorial());
    // This target is outside the drawer that was pulled out before; the touch has to reach it.
    script.tap("任务");
    EXPECT_EQ(calls, 1);
}

/// What becomes of a target, and how long the player waits to be free of the lesson.
TEST_F(TutorialSceneTest, AHandWithoutATargetLetsThePlayerGo) {
    const std::pair<const char*, std::function<void(Button&)>> cases[] = {
        {"missing", [](Button& button) { button.remove(); }},
        {"hidden", [](Button& button) { button.hidden(); }},
        {"disabled", [](Button& button) { button.setEnabled(false); }},
    };
    for (const auto& [name, change] : cases) {
        // A case ends with lvlup_6 at rest. Without the reset the next case would begin with a
        // step that is already put aside.
        game.tutorialconf.init();
        game.tutorial.set("lvlup_6", 0);
        enter("HeroSkillScene");
        scene->add<Button>(game, Plate::other, "别处").at(500, 375).onTap(counted());
        auto& button = scene->add<Button>(game, Plate::other, "任务").at(200, 300).named("quests");
        scene->teach({lesson::pointAt("quests")}, "lvlup_6");
        script.step(0.5s);
        ASSERT_TRUE(scene->isTutorial()) << name;
        change(button);
        // The player is let go within a tenth of a second, long before the lesson itself is given
        // up.
        script.step(0.1s);
        EXPECT_FALSE(scene->isTutorial()) << name;
        calls = 0;
        script.tap("别处");
        EXPECT_EQ(calls, 1) << name;
        game.teach.waitForComplete("lvlup_6");
        // By now 15.6 seconds have passed since the target was lost. The lesson is over and its
        // step rests, so next() has nothing left to offer, even though the server never confirmed
        // it.
        script.step(15.5s);
        EXPECT_FALSE(scene->teaches()) << name;
        EXPECT_TRUE(game.tutorialconf.rests("lvlup_6")) << name;
        EXPECT_FALSE(game.tutorialconf.next()) << name;
        EXPECT_TRUE(log.has("lvlup_6 rests"));
    }
}

TEST_F(TutorialSceneTest, AHandWaitsUnderAPopupAndComesBackWhenATapLedNowhere) {
    scene->add<Button>(game, Plate::other, "任务").at(200, 300).named("quests").onTap(counted());
    auto& popup = scene->add<Layer>(game).dim();
    scene->teach({lesson::lead({{"quests"}, {"panel"}})}, "lvlup_6");
    // Twenty seconds are longer than a lesson waits for a lost target, yet it goes on: time under
    // a popup doesn't count against it.
    script.step(20s);
    EXPECT_TRUE(scene->teaches());
    EXPECT_FALSE(scene->isTutorial());
    popup.remove();
    // The button opens no "panel", so the hand comes back to it after a tap. After the third tap
    // in vain the step is put to rest.
    for (const int taps : {1, 2, 3}) {
        script.step(3.5s);
        ASSERT_TRUE(scene->isTutorial()) << taps;
        script.tap("任务");
        EXPECT_EQ(calls, taps);
    }
    script.step(3.5s);
    EXPECT_TRUE(game.tutorialconf.rests("lvlup_6"));
}

TEST_F(TutorialSceneTest, AWalkInACircleEndsUnlessSomethingHasChanged) {
    // The round without a change comes first and leaves the step at rest, which is why
    // tutorialconf is reset at the start of a round.
    for (const bool changes : {false, true}) {
        game.tutorialconf.init();
        enter("HeroSkillScene");
        auto& chapter = scene->add<Button>(game, Plate::other, "任务").at(200, 300).named("chapter");
        auto& back = scene->add<Button>(game, Plate::other, "返回").at(500, 300).named("back").hidden();
        // Swaps the two buttons, so that one of them is visible at a time. Since "chest" never
        // appears, the lesson can do no more than go back and forth.
        const auto turn = [&] {
            chapter.setVisible(!chapter.visible());
            back.setVisible(!back.visible());
        };
        chapter.onTap(turn);
        back.onTap(turn);
        scene->teach({lesson::lead({{"back"}, {"chapter"}, {"chest"}})}, "lvlup_6");
        // Six taps visit either button three times, and the hand must be there for each of them.
        for (const char* next : {"chapter", "back", "chapter", "back", "chapter", "back"}) {
            script.step(0.5s);
            ASSERT_TRUE(scene->isTutorial()) << next;
            script.tap(next);
        }
        if (changes) {
            // A reply with an empty sync counts as a change and keeps the lesson alive. It is
            // constant, so the "t" is set on a copy.
            const Value reply = Value::map({{"name", "user#sync"}, {"data", Value::map({{"sync", Value::map()}})}});
            game.bus.pushEvent(event::kTutorialStep, Value::map({{"data", Value(reply).set("t", "socket")}}));
        }
        script.step(0.5s);
        EXPECT_EQ(scene->isTutorial() != nullptr, changes);
        EXPECT_EQ(game.tutorialconf.rests("lvlup_6"), !changes);
    }
}

TEST(SearchPath, LeadsFromControlToControl) {
    // Joins name and op of each step: "maintask4 tomaintask14 " reads as maintask with op 4, then
    // tomaintask1 with op 4.
    const auto way = [](const char* scene0, const char* fun0, const char* scene1, const char* fun1) {
        std::string steps;
        go2func(scene0, fun0, scene1, fun1).each([&](const Value::Key&, const Value& step) {
            steps += step["name"].text() + step["op"].text() + " ";
        });
        return steps;
    };
    // Scene names are compared without regard to case. A scene doesn't lead to itself, and a start
    // that isn't known throws instead of answering false.
    EXPECT_TRUE(cango2scene("MainScene", "missionscene"));
    EXPECT_FALSE(cango2scene("MainScene", "MainScene") || cango2scene("SkillScene", "ForcesScene"));
    EXPECT_THROW(cango2scene("LoginScene", "MainScene"), std::out_of_range);
    EXPECT_EQ(way("MainScene", "", "MainScene", "tomaintask1"), "maintask4 tomaintask14 ");
    EXPECT_EQ(way("MainScene", "tut_fuben", "MainScene", "tut_2"), "tut_24 ");
    EXPECT_EQ(way("MainScene", "tut_1", "MainScene", "tut_2"), "tut_14 tut_24 ");
    // Start and goal are the same but for their case, so there is no step to take.
    EXPECT_EQ(way("MAINSCENE", "TUT_1", "mainscene", "tut_1"), "");
    EXPECT_EQ(way("MissionScene", "dg", "MainScene", "maintask"), "dg4 MissionScene4 MainScene5 maintask4 ");
    // The path is cut up to and including the scene where the player is. A scene that isn't on it
    // leaves the path whole.
    EXPECT_EQ(fixScenePath({"MainScene", "StoreScene", "CardScene"}, "StoreScene"),
              std::vector<std::string>{"CardScene"});
    EXPECT_EQ(fixScenePath({"MainScene"}, "ForcesScene").size(), 1u);
}

TEST_F(TutorialSceneTest, APointerThatWaitsBlocksAndLetsGoWithItsLayer) {
    scene->add<Button>(game, Plate::other, "go").at(480, 320).onTap(counted());
    // The first round waits for the hand, the second removes the layer before its hand is due.
    // calls runs on: 0 and 1 in the first round, 1 and 2 in the second.
    for (const bool removed : {false, true}) {
        auto look = NpcTeachLayer::Look::at({480, 320}, {76, 76});
        look.delaytime = 1s;
        auto& pointer = scene->add<NpcTeachLayer>(game, look);
        script.step(0.5s);
        // The pointer has no hand yet, but it already keeps touches from the button.
        script.tap("go");
        EXPECT_EQ(calls, removed ? 1 : 0);
        EXPECT_FALSE(pointer.child("hand"));
        if (removed) pointer.remove();
        // Now 1.1 seconds have passed, beyond the delay of one. With the layer gone, the hand that
        // was due must not come or block anything.
        script.step(0.6s);
        script.tap("go");
        EXPECT_EQ(calls, removed ? 2 : 1);
        if (!removed) pointer.remove();
    }
}

TEST_F(TutorialSceneTest, ALineIsReadBeforeATouchEndsIt) {
    game.user.avatar = 22;
    dialogueBeginner(game, {.text = "主公！", .roleID = 0, .showAllCd = 2s, .callback = counted()});
    script.step(1s);
    // One second is less than showAllCd, so this touch ends nothing. The same touch after two
    // seconds calls back and takes the line away.
    script.tapAt(480, 400);
    EXPECT_EQ(calls, 0);
    script.step(1s);
    EXPECT_TRUE(script.shows("主公！"));
    script.tapAt(480, 400);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(script.shows("主公！"));
}

}  // namespace
}  // namespace shanhe
