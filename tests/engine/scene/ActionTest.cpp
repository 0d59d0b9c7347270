/*
 * Runs actions on one node and checks where it stands after a given time of frames. A plain step
 * is one frame of an eighth of a second, and a longer step is split into such frames, so many of
 * the durations here end inside a frame on purpose. Actions on a node run side by side, a sequence
 * hands its leftover time to its next step, and tags choose which ones a stop ends.
 */
#include "nodes/ColorLayer.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

struct ActionTest : EngineTest {
    Node& node = scene().add<Node>();
};

TEST_F(ActionTest, OverlappingMovesAddUpAndEndExactly) {
    node.setPosition({10, 10});
    // The moves add their changes to whatever position they find: 10 + 30 + 0.1 + 100 gives 140.1
    // in x and 10 + 50 gives 60 in y. backOut overshoots on the way, and that must cancel out.
    node.run(moveBy(Seconds(0.3), {30, 0}).ease(backOut));
    node.run(moveBy(Seconds(0.7), {0.1f, 50}));
    script.step();
    // Somebody else moves it too.
    node.setPosition(node.position() + Vec2{100, 0});
    script.step(Seconds(1));
    EXPECT_FLOAT_EQ(node.position().x, 140.1f);
    EXPECT_FLOAT_EQ(node.position().y, 60);
    EXPECT_FALSE(node.hasActions());
}

TEST_F(ActionTest, EveryEasingEndsAtItsEnd) {
    for (const Easing easing :
         {linear, sineIn, sineOut, sineInOut, backIn, backOut, exponentialIn, exponentialOut, bounceIn, bounceOut}) {
        node.setPosition({3, 3});
        node.run(moveTo(Seconds(0.3), {0.7f, -9}).ease(easing));
        script.step(Seconds(0.5));
        // Compared exactly, though the curves themselves are only near 1 at their end, so the last
        // frame must land on the target itself.
        EXPECT_EQ(node.position(), (Vec2{0.7f, -9}));
        EXPECT_NEAR(easing(0), 0, 1e-5);
        EXPECT_NEAR(easing(1), 1, 1e-5);
    }
}

TEST_F(ActionTest, ASequenceLosesNoTimeBetweenItsSteps) {
    std::vector<double> calls;
    const auto note = call([&] { calls.push_back(engine.clock.now().count()); });
    const double start = engine.clock.now().count();
    // Each delay ends inside a frame; the next begins there and not with the next frame.
    node.run(sequence({repeat(sequence({delay(Seconds(0.1)), note}), 5), moveTo(Seconds(0), {1, 1}), note}));
    // The fifth delay ends at 0.5. If each one waited for the next frame, it would take 0.125 and
    // the fifth note would come at 0.625, after this step.
    script.step(Seconds(0.5));
    ASSERT_EQ(calls.size(), 6u);
    EXPECT_DOUBLE_EQ(calls[1] - start, 0.25);
    EXPECT_DOUBLE_EQ(calls[5] - start, 0.5);
    EXPECT_EQ(node.position(), (Vec2{1, 1}));
}

TEST_F(ActionTest, ReversedGoesBackTheSameWay) {
    const Action there = sequence(
        {moveBy(Seconds(0.25), {10, 0}), parallel({rotateBy(Seconds(0.25), 90), scaleBy(Seconds(0.5), 2, 4)}), hide()});
    node.run(sequence({there, there.reversed()}));
    // A parallel lasts as long as its longest part, so the way there takes 0.25 + 0.5 and the hide
    // comes at its end.
    script.step(Seconds(0.75));
    EXPECT_EQ(node.scale(), (Vec2{2, 4}));
    script.step(Seconds(0.75));
    EXPECT_EQ(node.position(), (Vec2{0, 0}));
    EXPECT_EQ(node.rotation(), 0);
    EXPECT_EQ(node.scale(), (Vec2{1, 1}));
    EXPECT_TRUE(node.visible());
    // A moveTo knows only its goal and not where it started, so it has no way back.
    EXPECT_THROW(moveTo(Seconds(1), {}).reversed(), std::logic_error);
}

TEST_F(ActionTest, StopsByTagAlsoFromInside) {
    int ticks = 0;
    node.run(moveBy(Seconds(1), {8, 0}), 1);
    // The stop ends the very sequence it is called from, so the next call never runs, and the
    // other move of tag 2 ends after a quarter of its 8.
    node.run(sequence({delay(Seconds(0.25)), call([&] { node.stopActions(2); }), call([&] { ++ticks; })}), 2);
    node.run(moveBy(Seconds(1), {0, 8}), 2);
    script.step(Seconds(1));
    EXPECT_EQ(ticks, 0);
    EXPECT_EQ(node.position().x, 8);
    EXPECT_LE(node.position().y, 2);
}

TEST_F(ActionTest, ANewActionAfterAStopRunsAtItsOwnSpeed) {
    node.run(moveBy(Seconds(1), {100, 0}));
    script.step();
    node.stopActions();
    node.setPosition({0, 0});
    // Nothing of the stopped move may carry over: 8 a second for half a second is exactly 4.
    node.run(moveBy(Seconds(1), {8, 0}));
    script.step(Seconds(0.5));
    EXPECT_EQ(node.position().x, 4);
}

TEST_F(ActionTest, EndlessInstantsRunOnceAFrame) {
    int ticks = 0;
    // An action without duration uses up no time, so repeating it until the frame's time is spent
    // would never end; one round a frame is the limit.
    node.run(forever(call([&] { ++ticks; })));
    node.run(forever(sequence({})));
    script.step(Seconds(1));
    EXPECT_NEAR(ticks, 8, 1);
}

TEST_F(ActionTest, AFaultEndsOneActionAlone) {
    node.run(call([] { throw std::runtime_error("torn sheet"); }));
    node.run(moveBy(Seconds(0.5), {4, 0}));
    script.step(Seconds(0.5));
    EXPECT_EQ(node.position().x, 4);
    EXPECT_TRUE(log.has("torn sheet"));
    EXPECT_EQ(log.size(), 1u);
}

TEST_F(ActionTest, ANodeMayRemoveItselfAndItsParent) {
    auto& parent = scene().add<Node>();
    auto& child = parent.add<Node>();
    bool after = false;
    // The first call removes the node that owns the running sequence, by way of its parent, and
    // the rest of the sequence must be dropped.
    child.run(sequence({call([&] { parent.remove(); }), call([&] { after = true; })}));
    node.run(sequence({removeSelf(), call([&] { after = true; })}));
    script.step(Seconds(0.5));
    EXPECT_FALSE(after);
    EXPECT_TRUE(scene().children().empty());
}

}  // namespace
}  // namespace ink
