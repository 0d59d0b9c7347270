/*
 * Gives a player who has learnt everything single lessons again, on three shapes of screen, and
 * checks that the hand and the dialogue fit what is on the page. SetUp marks the known flags as
 * passed; a test opens a lesson by setting its flag to 0, and those that loop set it back to 1
 * before the next. follow() plays a lesson to its end as an obedient player would. The other tests
 * enter a scene themselves and compare the hand or the dialogue with the button it should be
 * about.
 */
#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Switches.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"
#include "player/User.h"
#include "support/GameTest.h"
#include "tutorial/BaseScene.h"
#include "tutorial/LessonBook.h"
#include "ways/FeaturePopup.h"

namespace shanhe {
namespace {

/// Somebody who owns everything takes every lesson again, on screens of several shapes.
class LessonsTest : public GameTest, public testing::WithParamInterface<Shape> {
 protected:
    LessonsTest() : GameTest(GetParam().width, GetParam().height, true, true) {}

    void SetUp() override {
        enterHub();
        // He has learnt everything, so that nothing comes but what the test asks for.
        Game& world = game.game();
        world.switches.newTeach = true;
        // Walks a copy of the flags, because set() changes the collection while the loop is
        // running.
        for (const auto& [step, value] : Tutorial::Flags(world.tutorial.flags())) world.tutorial.set(step, 1);
    }
    // Null if the running scene is of another kind, so callers first make sure where they are.
    BaseScene* scene() { return dynamic_cast<BaseScene*>(game.world().engine.scene()); }

    /// Taps what the hand points at and reads what is said, until nothing is left.
    void follow(const Lesson& lesson) {
        const BaseScene* taught = scene();
        auto step = Value::map({{"name", std::string(lesson.flag)}, {"scene_name", std::string(lesson.scene)}});
        scene()->pushEvent(Value::map({{"name", "newtut"}}).set("tut", std::move(step)));
        script.step(0.1s);
        const bool done = script.until(
            [&] {
                // The comparison has to come first: after a change of scene the old one may be
                // gone, and taught must then not be used.
                if (scene() != taught || (!taught->teaches() && !taught->isTutorial())) return true;
                // Naming can't be played here, so the lesson is dropped; false lets the next look
                // decide whether all is over.
                if (script.find("naming")) return scene()->removeTutorial(), false;
                // The hand goes before the dialogue: if both are there, the player is meant to tap
                // what it points at.
                if (const auto* hand = script.find("hand")) {
                    const ink::Vec2 tip = hand->boxOnScreen().center();
                    script.tapAt(tip.x, tip.y);
                    script.step(0.2s);
                } else if (script.find("dialogue")) {
                    script.step(0.3s);
                    script.tap("dialogue");
                } else if (script.find("rewards")) {
                    script.tapAt(20, 20);
                }
                return false;
            },
            20s);
        // The last tap may lead to a battle.
        script.until([&] { return scene() != taught; }, 0.7s);
        EXPECT_TRUE(done) << lesson.scene << ' ' << lesson.flag << '\n' << script.tree();
    }
};

TEST_P(LessonsTest, EveryHandFindsWhatItPointsAt) {
    for (const Lesson& lesson : lessonBook()) {
        const std::string name = ink::join(lesson.scene, " ", lesson.flag),
                          place(lesson.scene.empty() ? "MissionScene" : lesson.scene);
        game.enterScene(place);
        ASSERT_TRUE(untilScene(place)) << name;
        script.step(1.2s);
        if (!lesson.when.empty()) {
            // Takes the part between the first two slashes: "a/b/c" gives "b". Without a slash
            // find returns npos, adding 1 makes 0, and the whole text remains.
            const auto feature = lesson.when.substr(lesson.when.find('/') + 1);
            globalPopOpenFunc(game.game(), *scene(), {std::string(feature.substr(0, feature.find('/'))), "words"});
        }
        // Open only while it is followed, so that no two lessons of the book compete for the hand.
        game.world().tutorial.set(std::string(lesson.flag), 0);
        follow(lesson);
        game.world().tutorial.set(std::string(lesson.flag), 1);
        EXPECT_FALSE(log.has("rests")) << name << "\n" << script.tree();
        // All lessons share one world, so one that got stuck would spoil those after it and bury
        // the first message.
        if (HasFailure()) return;
    }
}

TEST_P(LessonsTest, WhoIsSentSomewhereIsTaughtThatFirst) {
    // param and value send the player to a place in the scene; door is the button to which the
    // hand must point, page what has to be open when the words come.
    struct Sent {
        const char *flag, *scene, *param;
        int value;
        const char *door, *page;
    };
    constexpr Sent kSent[] = {{"lvlup_8", "AdventureScene", "fightheader", 4, "tianti", "ladder"},
                              {"lvlup_9", "ArenaScene", "idxPvp", 2, "guanjunzhengba", "pvpscore"}};
    Game& world = game.game();
    for (const Sent& sent : kSent) {
        // A second lesson is left open on purpose. The hand must still choose the door of the
        // place to which he was sent.
        world.tutorial.set("lvlup_7", 0);
        world.tutorial.set(sent.flag, 0);
        world.scenes.enterScene(sent.scene, Value::map({{sent.param, sent.value}}));
        ASSERT_TRUE(untilScene(sent.scene));
        ASSERT_TRUE(script.until([&] { return script.find("hand"); })) << sent.flag << script.tree();
        const ink::Vec2 tip = script.find("hand")->boxOnScreen().center();
        EXPECT_TRUE(script.find(sent.door)->boxOnScreen().contains(tip)) << sent.flag;
        script.tapAt(tip.x, tip.y);
        ASSERT_TRUE(script.until([&] { return script.find("dialogue"); })) << sent.flag << script.tree();
        // The championship's stage depends on the day.
        EXPECT_TRUE(script.find(sent.page) || script.find("pvpfinal")) << "the words are about an open page";
        // Two seconds without a tap, in which the dialogue must not close by itself.
        script.step(2s);
        EXPECT_TRUE(script.find("dialogue")) << "they stay until they are read";
        world.tutorial.set(sent.flag, 1);
    }
}

TEST_P(LessonsTest, TheButtonOfWhichTheAdviserSpeaksIsSeen) {
    for (const char* flag : {"yijianshangzhen", "lvlup_5"}) {
        game.enterScene("ForcesScene", Value::map({{"tutorial", flag}}));
        ASSERT_TRUE(script.until([&] { return script.find("dialogue"); })) << flag;
        const ink::Vec2 cards = script.find("editCards")->boxOnScreen().center();
        // The last child of the dialogue is its frame. Its centre must lie within one unit of the
        // button's, on every shape of screen.
        const auto& frame = script.find("dialogue")->children().back();
        EXPECT_LT((frame->boxOnScreen().center() - cards).length(), 1) << flag;
    }
}

TEST_P(LessonsTest, AMatchThatBroughtALevelLeadsToWhatItOpens) {
    constexpr int kRanked = 1, kSparring = 3;
    Game& world = game.game();
    for (const auto& [mode, level] : {std::pair(kRanked, 7), {kSparring, 9}}) {
        const std::string flag = ink::join("lvlup_", level);
        world.tutorial.set(flag, 0);
        const auto bonus = Value::list({Value::map({{"t", "coin"}, {"coin", 10}})});
        // A result as a match leaves it, with the level just reached: for mode 1 it goes from 6 to
        // 7, which opens lvlup_7.
        const auto result = Value::map({{"lvl0", level - 1}, {"lvl1", level}, {"bonus", bonus}});
        world.scenes.enterScene("ArenaScene", Value::map({{"idxPvp", mode}, {"resultdata", result}}));
        // The news of the level lies on top and is closed first; the hand is expected only after
        // it.
        tapAway("levelPopup");
        ASSERT_TRUE(script.until([&] { return script.find("hand"); })) << flag << script.tree();
        const ink::Vec2 tip = script.find("hand")->boxOnScreen().center();
        EXPECT_TRUE(script.find("go")->boxOnScreen().contains(tip)) << flag;
        world.tutorial.set(flag, 1);
    }
}

TEST_P(LessonsTest, NobodyTalksOverTheSearchForARival) {
    // An empty answer names no rival, so the search stays open until it is cancelled.
    server.answer("pvprank#readyfight", Value::map());
    game.enterScene("ArenaScene", Value::map({{"idxPvp", 1}}));
    tap("start");
    ASSERT_TRUE(script.until([&] { return script.find("matchWait"); }));
    // Opened while the search is running: the lesson has to wait, but must not be lost, and speaks
    // after the cancel.
    game.world().tutorial.set("lvlup_3", 0);
    script.step(1s);
    EXPECT_FALSE(script.find("dialogue"));
    tap("cancel");
    EXPECT_TRUE(script.until([&] { return script.find("dialogue"); }));
}

TEST_P(LessonsTest, ANewLordIsLedOutOfTheClosedArena) {
    Game& world = game.game();
    world.tutorial.set("store_kaquan10", 0);
    // At level 1 the arena is still closed to him, so the hand must show the way out, and one tap
    // on it has to be enough.
    world.user.lvl = 1;
    game.enterScene("ArenaScene");
    ASSERT_TRUE(untilScene("ArenaScene"));
    ASSERT_TRUE(script.until([&] { return script.find("hand"); })) << script.tree();
    const ink::Vec2 tip = script.find("hand")->boxOnScreen().center();
    script.tapAt(tip.x, tip.y);
    EXPECT_TRUE(untilScene("MainScene"));
}

// Each test runs once per shape: 3 to 2, a wider one, and 4 to 3, so a hand that fits only one
// layout is found out.
INSTANTIATE_TEST_SUITE_P(Shapes, LessonsTest, testing::Values(Shape{240, 160}, Shape{284, 160}, Shape{256, 192}));

}  // namespace
}  // namespace shanhe
