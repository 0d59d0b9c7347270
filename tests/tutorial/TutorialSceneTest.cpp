#include <gtest/gtest.h>

#include "app/Script.h"
#include "core/Events.h"
#include "game/Application.h"
#include "support/CapturedLog.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"
#include "tutorial/BaseScene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/NpcTeachLayer.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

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
        scene = next.get();
        game.engine.show(std::move(next));
        script.step();
    }
    /// What the scene was given in so many frames.
    Heard frames(int count) {
        scene->heard.clear();
        for (int i = 0; i < count; ++i) script.step();
        return scene->heard;
    }
    auto counted() {
        return [this] { ++calls; };
    }

    ink::CapturedLog log;
    ink::TemporaryFolder folder;
    Application application{
        {folder.path(), {folders::kPictures, folders::kData}, {{"test", 960, 640, true}, true, true}, {}}};
    Game& game = application.game();
    ink::Script script{game.engine};
    TaughtScene* scene = nullptr;
    int calls = 0;
};

TEST_F(TutorialSceneTest, OneThingAFrameAndNothingBelowALayer) {
    scene->pushMsg(Value::map({{"name", "one"}}));
    scene->pushMsg(Value::map({{"name", "two"}}));
    scene->pushEvent(Value::map({{"name", "later"}}));
    EXPECT_EQ(frames(1), Heard{"does one"});
    auto& layer = scene->add<Layer>(game);
    scene->addTutorial(layer);
    EXPECT_EQ(frames(3), Heard{});
    EXPECT_TRUE(scene->removeTutorial());
    EXPECT_EQ(scene->heard, Heard{"does two"});
    EXPECT_FALSE(scene->removeTutorial());
    EXPECT_EQ(frames(3), Heard{"later "});
}

TEST_F(TutorialSceneTest, TheOpenStepComesUntilTheServerHasPassedIt) {
    game.tutorial.init();
    EXPECT_EQ(frames(4), (Heard{"newtut rename", "newtut rename"}));
    game.teach.waitForComplete("rename");
    frames(2);
    EXPECT_EQ(frames(4), Heard{});
    game.tutorial.set("rename", 1);
    EXPECT_EQ(frames(2), Heard{"newtut tut_1_1"});
    game.teach.waitForComplete("a step that nobody has");
    game.teach.pushCustomEvent(Value::map({{"name", "lost"}, {"scenename", "ForcesScene"}}));
    game.teach.pushCustomEvent(Value::map({{"name", "left"}}));
    frames(1);
    EXPECT_EQ(frames(4), (Heard{"left ", "newtut tut_1_1"}));
    game.bus.pushEvent(event::kTutorial, Value::map({{"data", Value::map({{"name", "user#changname"}})}}));
    EXPECT_EQ(scene->heard.back(), "hears user#changname");
    game.switches.newTeach = false;
    enter("MainScene");
    EXPECT_EQ(frames(4), Heard{});
}

TEST_F(TutorialSceneTest, StepsComeInTheirOwnOrder) {
    const auto next = [this] {
        const TutStep* step = game.tutorialconf.next();
        return step ? step->name : std::string();
    };
    EXPECT_EQ(next(), "");
    for (const char* step : {"fuben_1_1", "lvlup_7", "lvlup_5"}) game.tutorial.set(step, 0);
    game.user.lvl = 5;
    EXPECT_EQ(next(), "lvlup_5");
    game.user.lvl = 6;
    EXPECT_EQ(next(), "lvlup_7");
    game.tutorial.set("own", 0);
    game.tutorialconf.insertMsg({"own", "MainScene"}, 1);
    EXPECT_EQ(next(), "own");
    game.tutorialconf.init();
    EXPECT_EQ(next(), "lvlup_7");
}

TEST_F(TutorialSceneTest, APathPointsAtOneControlAfterTheOther) {
    const auto click = [](const char* name) { return Value::map({{"name", name}, {"op", 4}}); };
    scene->pushGo2Fun(Value::list({click("maintask"), click("tomaintask1")}));
    scene->add<Button>(game, "btn_red", "任务").at(60, 375).onTap(counted());
    frames(1);
    ASSERT_TRUE(scene->isTutorial());
    script.step(0.2s);
    script.tapAt(160, 375);
    EXPECT_TRUE(script.shows("请按照指引操作"));
    script.tap("任务");
    EXPECT_EQ(calls, 1);
    const Vec2 first = scene->isTutorial()->child("hand")->position();
    scene->removeTutorial();
    ASSERT_TRUE(scene->isTutorial()) << "the next control follows in the same frame";
    EXPECT_GT(scene->isTutorial()->child("hand")->position().x, first.x + 500);
    scene->removeTutorial();
    frames(3);
    EXPECT_FALSE(scene->isTutorial());
    EXPECT_EQ(log.size(), 0u);
}

TEST_F(TutorialSceneTest, APointerThatWaitsBlocksAndLetsGoWithItsLayer) {
    scene->add<Button>(game, "btn_red", "go").at(480, 320).onTap(counted());
    for (const bool removed : {false, true}) {
        auto look = NpcTeachLayer::Look::at({480, 320}, {76, 76});
        look.delaytime = 1s;
        auto& pointer = scene->add<NpcTeachLayer>(game, look);
        script.step(0.5s);
        script.tap("go");
        EXPECT_EQ(calls, removed ? 1 : 0);
        EXPECT_FALSE(pointer.child("hand"));
        if (removed) pointer.remove();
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
