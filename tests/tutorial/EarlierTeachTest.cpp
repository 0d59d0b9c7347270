/*
 * Tests the earlier tutorial in a small game without a server: its action timelines, the layer
 * whose hand asks for a tap, and the hook into a battle's messages. The fixture shows a scene
 * named MainScene and steps the script once, so that tests can hang their nodes in it.
 */
#include <gtest/gtest.h>

#include "app/Script.h"
#include "core/Game.h"
#include "game/Application.h"
#include "support/OffScreen.h"
#include "tutorial/earlier/ActionUtil.h"
#include "tutorial/earlier/HookChat.h"
#include "tutorial/earlier/ModalTeachLayer.h"
#include "ui/Scene.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

class EarlierTeachTest : public testing::Test {
 protected:
    EarlierTeachTest() {
        auto next = std::make_unique<Scene>(game, "MainScene");
        // The pointer is taken before the engine becomes the scene's owner.
        scene = next.get();
        game.engine.show(std::move(next));
        script.step();
    }

    ink::TemporaryFolder folder;
    Application application{offScreen(folder, 96, 64)};
    Game& game = application.game();
    // A sixteenth of a second is exact in binary, so sixteen steps make one second without
    // rounding.
    ink::Script script{game.engine, ink::Seconds(0.0625)};
    Scene* scene;
};

TEST_F(EarlierTeachTest, TracksRunSideBySideAndUnknownStepsCountForNothing) {
    using namespace actionutil;
    // An ANIMATE step, a SCALETO without time or scale and an empty track leave nothing to run.
    EXPECT_TRUE(buildtimeline({{{.typeSeq = "ANIMATE"}, {.typeSeq = "SCALETO"}}, {}}).empty());
    auto& node = scene->add<Group>();
    run(node,
        {{{.typeSeq = "MOVETO", .time = 1s, .pos = {8, 4}}, {.typeSeq = "SETZORDER", .zorder = 7}},
         {{.typeSeq = "FADETO", .time = 1s, .opacity = 300}, {.typeSeq = "SCALETO", .time = 1s, .scaleX = 3}}},
        0.5);
    // Three timed steps of a second each would not fit into 1.2 seconds one after another, even at
    // half their length.
    script.step(1.2s);
    EXPECT_EQ(node.position(), (Vec2{8, 4}));
    EXPECT_EQ(node.order(), 7);
    // The opacity of 300 ends at the full value 1, and the scale that was not given stays 1.
    EXPECT_EQ(node.opacity(), 1);
    EXPECT_EQ(node.scale(), (Vec2{3, 1}));
}

TEST_F(EarlierTeachTest, TheHandLeadsToItsTarget) {
    int taps = 0;
    auto& layer = scene->add<ModalTeachLayer>(game);
    layer.createNewTeachLayer({.direc = "l", .chat = "好", .handPos = {480, 320}, .callback = [&taps] { ++taps; }});
    script.step(1s);
    EXPECT_TRUE(script.shows("好"));
    script.tapAt(800, 500);
    EXPECT_EQ(taps, 0);
    script.tapAt(480, 320);
    // The second tap on the target must not call back again.
    script.tapAt(480, 320);
    EXPECT_EQ(taps, 1);
}

TEST_F(EarlierTeachTest, ABattleWithoutAStoryBeginsAtOnce) {
    struct Sender : Robot {
        void send(int, const Value&) override {}
        void postMessage(const std::string& name) override { posted += name; }
        std::string posted;
    } robot;
    HookChat hook(game);
    hook.big = 1;
    hook.small = 1;
    EXPECT_FALSE(hook.send(Robot::CMD_LOGIN, {}, robot));
    hook.onResultShown(robot, true);
    script.tapAt(480, 320);
    // Robot gathers the posted names in one string, so an empty one means that neither the result
    // nor the tap posted anything.
    EXPECT_EQ(robot.posted, "");
}

}  // namespace
}  // namespace shanhe
