/*
 * Checks the rules by which SkillPlayer runs timelines: steps of a track follow one another,
 * tracks run side by side, and the end is reported once, when the last track that counts is done.
 * Empty places, removed nodes and throwing steps must not keep that end from coming. The last two
 * cases cover what stays on the screen, repeated animations and the shaken scene.
 */
#include "BattleTest.h"

namespace shanhe {
namespace {

using namespace ink;

struct TimelineTest : BattleTest {
    SkillPlayer player{scene().board};
    int ended = 0;

    Done counted() {
        return player.then([this] { ++ended; });
    }
};

TEST_F(TimelineTest, WhatWaitsForNothingIsOverAtOnce) {
    bool called = false;
    // An empty timeline reports its end before the call returns, with no frame in between.
    player.runTimeline({}, counted());
    EXPECT_EQ(ended, 1);
    // Nobody stands on the lane, so its steps are passed over.
    player.runTimeline({Track{on(Place{1, 3}, moveBy(5s, {1, 1})), call([&] { called = true; })},
                        Track{FrameAnimation("xiaoshifa", 12, 0.6s).on(Place{2, 1})}},
                       counted());
    EXPECT_EQ(ended, 2);
    EXPECT_TRUE(called);
}

TEST_F(TimelineTest, EndsOnceWithItsSlowestTrackAtTheBattlesSpeed) {
    scene().board.speedSkill = 0.5;
    // The slowest track takes 1s + 0.5s, which at a speed of 0.5 is 0.75s, between the two checks.
    // The looping animation doesn't count towards the end and plays on.
    player.runTimeline(
        {Track{delay(1s), delay(0.5s)}, Track{delay(0.25s)}, Track{FrameAnimation("x", 4, 99s).looping()}}, counted());
    script.step(0.6875s);
    EXPECT_EQ(ended, 0);
    script.step(0.125s);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(scene().child("x"));
}

TEST_F(TimelineTest, ANodeTakenAwayEndsItsStepAlone) {
    auto& card = scene().add<Node>();
    bool reached = false;
    player.runSeqs({on(card, moveBy(9s, {9, 9})), delay(0.5s), call([&] { reached = true; })}, counted());
    script.step(0.25s);
    // Removing the node ends its 9s move at once, but the delay of 0.5s after it still runs in
    // full.
    card.remove();
    script.step(0.25s);
    EXPECT_EQ(ended, 0);
    script.step(0.5s);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(reached);
}

TEST_F(TimelineTest, AFaultyStepHoldsNobodyUp) {
    // The throw ends the whole sequence, so the delay of 9s is not waited for.
    player.runSeqs({call([] { throw std::runtime_error("broken"); }), delay(9s)}, counted());
    EXPECT_EQ(ended, 1);
}

TEST_F(TimelineTest, ACardShowsOneAnimationOfANameAndTheSceneMany) {
    auto& card = scene().add<Node>();
    const auto count = [](const Node& node) {
        return std::ranges::count_if(node.children(), [](const auto& child) { return child->name() == "huo_buff"; });
    };
    for (int i = 0; i < 2; ++i) {
        // On a card the second animation of the same name must not add another child, while the
        // scene keeps both of its own.
        player.runSeqs({FrameAnimation("huo_buff", 10, 1s).on(card).looping()});
        player.runSeqs({FrameAnimation("huo_buff", 10, 1s).staying()});
    }
    script.step(2s);
    EXPECT_EQ(count(card), 1);
    EXPECT_EQ(count(scene()), 2);
}

TEST_F(TimelineTest, ShakesAddUpAndLeaveTheSceneWhereItWas) {
    player.rock(rockWanlei);
    player.rock(rockThunder);
    script.step(0.75s);
    // The third shake starts 0.75s after the others. The scene must return to exactly zero, or
    // each shake would leave it a little further off.
    player.rock(rockAttack(true));
    bool moved = false;
    for (int i = 0; i < 40; ++i) {
        script.step();
        moved |= scene().position() != Vec2{};
    }
    EXPECT_TRUE(moved);
    EXPECT_EQ(scene().position(), (Vec2{}));
}

}  // namespace
}  // namespace shanhe
