/*
 * Checks that a wait allows for slow frames: at 75 ms each, two frames use up 0.15 s by the wall
 * clock, yet the timer must still come.
 */
#include <thread>

#include "support/EngineTest.h"

namespace ink {
namespace {

using ScriptTest = EngineTest;

TEST_F(ScriptTest, WaitsAsLongForTheGamesOwnTimeOnACrowdedMachine) {
    // Without this a frame takes 25 ms.
    engine.onPoll([] { std::this_thread::sleep_for(std::chrono::milliseconds(75)); });
    bool done = false;
    scene().after(Seconds(0.5), [&] { done = true; });
    EXPECT_TRUE(script.until([&] { return done; }, Seconds(0.15)));
    EXPECT_FALSE(script.until([] { return false; }, Seconds(0.15)));
}

}  // namespace
}  // namespace ink
