/*
 * Checks how scenes replace each other, how they fit the window and how long timers, references
 * and callbacks of a node stay alive. A scene given to the engine is built at once but takes over
 * in the next frame, so the tests call show, then step, then read the notes. The noting scenes
 * write what happens to them into one shared string, and its order is what is compared.
 */
#include "nodes/ColorLayer.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

struct Noted : Scene {
    Noted(Engine& engine, std::string title, std::string& told) : Scene(engine), name_(std::move(title)), told_(told) {
        note("made");
    }
    ~Noted() override { note("gone"); }
    void onEnter() override { note("enters"); }
    void onExit() override { note("leaves"); }
    void note(const std::string& what) { told_ += name_ + ' ' + what + ", "; }

    std::string name_;
    std::string& told_;
};

struct SceneTest : EngineTest {
    void show(const std::string& title) { engine.show(std::make_unique<Noted>(engine, title, told)); }
    std::string take() { return std::exchange(told, {}); }
    std::string told;
    // The noting scenes write to told even when they are destroyed, and told goes before the
    // engine in the base does. A plain scene takes their place first.
    ~SceneTest() override { engine.show(std::make_unique<Scene>(engine)), script.step(); }
};

TEST_F(SceneTest, ChangesAtTheNextFrameAndTheOldOneLeavesLast) {
    show("hub");
    EXPECT_EQ(take(), "hub made, ");
    script.step();
    EXPECT_EQ(take(), "hub enters, ");
    // A scene shown from inside a frame waits until that frame's timers are done, and then the
    // change happens in the same frame.
    scene().after(Seconds(0), [&] {
        show("shop");
        told += "old still runs, ";
    });
    script.step();
    EXPECT_EQ(take(), "shop made, old still runs, shop enters, hub leaves, hub gone, ");
}

TEST_F(SceneTest, TheLastOfSeveralWins) {
    show("hub");
    script.step();
    take();
    show("a");
    show("b");
    script.step();
    // Scene a is dropped once b is built; it never entered, so it does not leave either.
    EXPECT_EQ(take(), "a made, b made, a gone, b enters, hub leaves, hub gone, ");
}

TEST_F(SceneTest, OneThatCantBeBuiltLeavesTheRunningOneAsItWas) {
    show("hub");
    script.step();
    take();
    const Size shape = engine.screen();
    engine.window.resize(1024, 768);

    // The builder's fault reaches the caller, and the screen must keep its old shape although the
    // window has changed by now.
    EXPECT_THROW(engine.show([]() -> std::unique_ptr<Scene> { throw std::runtime_error("no table"); }),
                 std::runtime_error);
    EXPECT_EQ(engine.screen(), shape);

    struct Broken : Noted {
        using Noted::Noted;
        void onEnter() override { throw std::runtime_error("half built"); }
    };
    engine.show([this] { return std::make_unique<Broken>(engine, "shop", told); });
    // A builder that succeeds does its work for the new window's shape, before the scene has
    // entered.
    EXPECT_NE(engine.screen(), shape);
    script.step();
    // The fault in onEnter is kept inside the frame. The half-entered scene is still told to
    // leave, the hub hears nothing, and the screen goes back to the hub's shape.
    EXPECT_EQ(take(), "shop made, shop leaves, shop gone, ");
    EXPECT_EQ(engine.screen(), shape);
    EXPECT_TRUE(scene().running());

    engine.show([this] { return std::make_unique<Noted>(engine, "inn", told); });
    script.step();
    EXPECT_EQ(take(), "inn made, inn enters, hub leaves, hub gone, ");
    EXPECT_EQ(engine.screen(), (Size{1024, 768}));
}

TEST_F(SceneTest, AWindowOfAnotherShapeShowsTheSceneBesideItself) {
    scene().add<ColorLayer>(Color{200, 100, 0});
    for (const Size window : {Size{1400, 640}, Size{960, 900}}) {
        engine.window.resize(static_cast<int>(window.width), static_cast<int>(window.height));
        const Image image = engine.capture();
        EXPECT_EQ(image.at(image.width / 2, image.height / 2), (Color{200, 100, 0}));
        // The two windows are wider and taller than the scene's shape, so these corners lie beside
        // it. They show its own colour darkened: red stays twice green but falls well below 200.
        for (const Color side : {image.at(2, 2), image.at(image.width - 3, image.height - 3)}) {
            EXPECT_NEAR(side.r, 2 * side.g, 2);
            EXPECT_GT(side.r, 20);
            EXPECT_LT(side.r, 120);
        }
    }
}

TEST_F(SceneTest, FillsEveryUsualWindow) {
    for (const auto& [width, height] : {std::pair{1024, 768}, {1280, 1024}, {1366, 768}, {1920, 1060}, {3440, 1440}}) {
        engine.window.resize(width, height);
        // The scene has to be built anew after each resize, because a running one keeps the shape
        // it was built for.
        engine.show([this] { return std::make_unique<Scene>(engine); });
        script.step();
        engine.draw();
        const Vec2 corner = engine.renderer.pointAt({0, 0}),
                   opposite = engine.renderer.pointAt(engine.window.pixels().vec());
        EXPECT_NEAR(corner.x, 0, 0.01) << width;
        EXPECT_NEAR(corner.y, 0, 0.01) << width;
        EXPECT_NEAR(opposite.x, scene().size().width, 0.01) << width;
        EXPECT_NEAR(opposite.y, scene().size().height, 0.01) << width;
    }
}

TEST_F(SceneTest, TimersKeepToTheirNode) {
    int program = 0, shown = 0, hanging = 0, next = 0, late = 0;
    Timer ofProgram = engine.timers.every(Seconds(0), [&] { ++program; });
    auto& node = scene().add<Node>();
    node.every(Seconds(0.25), [&] { ++shown; });
    // A timer set inside a timer's callback waits for the next frame even with no delay; otherwise
    // such a chain could run on without end in one frame.
    node.after(Seconds(0), [&] { node.after(Seconds(0), [&] { ++next; }); });
    // A node that is in no scene gets no time, so its timer never fires.
    Node loose(engine);
    loose.every(Seconds(0), [&] { ++hanging; });
    script.step();
    EXPECT_EQ(next, 0);
    script.step();
    EXPECT_EQ(next, 1);
    EXPECT_EQ(shown, 1);
    // A frame that took long owes one call.
    engine.frame(Seconds(10));
    EXPECT_EQ(shown, 2);
    node.after(Seconds(0.125), [&] { ++late; });
    node.remove();
    script.step(Seconds(1));
    EXPECT_EQ(shown, 2);
    EXPECT_EQ(late, 0);
    EXPECT_EQ(hanging, 0);
    engine.show(std::make_unique<Scene>(engine));
    script.step(Seconds(1));
    // One call a frame: two single steps, one long frame and twice eight frames in a second make
    // 19, across the change of scene.
    EXPECT_EQ(program, 19);
    // The callback writes to a local of this test, while the engine lives on until the fixture is
    // torn down.
    ofProgram.stop();
}

TEST_F(SceneTest, ATimerStopsItselfAndOutlivesItsFaults) {
    int calls = 0;
    Timer timer = scene().every(Seconds(0), [&] {
        // The callback first runs in a later frame, when timer has its value. It throws on each
        // call, and still comes three times before it stops itself.
        if (++calls == 3) timer.stop();
        throw std::runtime_error("bad reply");
    });
    script.step(Seconds(1));
    EXPECT_EQ(calls, 3);
    EXPECT_FALSE(timer.running());
    EXPECT_TRUE(log.has("bad reply"));
}

TEST_F(SceneTest, ARefEmptiesAtOnceWhenItsNodeGoes) {
    auto& parent = scene().add<Node>();
    const Ref<Node> child = parent.add<Node>();
    bool called = false;
    // The wrapped callback checks that its node is still there, and the copy made below has to
    // check it too.
    const auto reply = child->safe([&] { called = true; });
    parent.remove();
    EXPECT_FALSE(child);
    auto later = reply;
    later();
    EXPECT_FALSE(called);
}

TEST_F(SceneTest, WhatATouchTookAwayHearsNoMoreAnswers) {
    struct Asker : Node {
        using Node::Node;
        std::shared_ptr<int> request = std::make_shared<int>(1);
    };
    Asker& asker = scene().add<Asker>();
    Node& list = asker.add<Node>();
    list.add<Node>();
    // Watches the request without keeping it alive, so it shows when the node's members are really
    // gone.
    const std::weak_ptr<int> request = asker.request;
    // The poll goes on after the test.
    const auto heard = std::make_shared<bool>(false);
    engine.onPoll([request, heard] { *heard = !request.expired(); });
    asker.remove();
    // A late caller changes nothing, and comes back.
    list.removeChildren();
    script.step();
    EXPECT_FALSE(*heard);
}

}  // namespace
}  // namespace ink
