/*
 * Plays one cast of each listed skill and checks that the callback for its end comes at the listed
 * time. A zero means that the battle hardly waits for the cast.
 */
#include "BattleTest.h"

namespace shanhe {
namespace {

using CastsTest = BattleTest;

TEST_F(CastsTest, EachEndsInItsTimeAndHoldsNobodyUp) {
    const struct {
        int skill;
        ink::Seconds ends;
    } cases[] = {{1, 1s},    {2, 0s},    {7, 0s},    {43, 0s}, {90, 0s}, {4, 0.7s}, {28, 1.6s}, {29, 1.8s},
                 {41, 1.9s}, {10, 2.7s}, {51, 1.7s}, {68, 1s}, {24, 1s}, {75, 1s},  {62, 1s}};
    for (const auto& [skill, ends] : cases) {
        bool ended = false;
        SkillPlayer player{scene().board};
        const Value record = Value::map({{"id", skill}, {"caster", 1}, {"target", Value::list({2, 3, 4, 5, 6})}});
        player.runServerSeqs(Value::list({Value::list({record})}), player.then([&] { ended = true; }));
        // Casts begin on the next frame, and each track's end is seen on one.
        ink::Seconds passed{0};
        // The longest cast listed takes 2.7s, so one that never ends stops here at 5s and fails
        // the check below instead of hanging.
        while (!ended && passed < 5s) {
            script.step();
            passed += 0.0625s;
        }
        EXPECT_NEAR(passed.count(), ends.count(), 0.19) << skill;
    }
}

}  // namespace
}  // namespace shanhe
