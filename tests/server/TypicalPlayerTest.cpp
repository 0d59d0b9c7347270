/*
 * Lets a simulated diligent player live through four days, then compares his strength on reaching
 * each chapter with what the table expects there. This ties the table to the balance of the game:
 * a change to either can break the test.
 */
#include "server/balance/TypicalPlayer.h"

#include "TestWorld.h"

namespace shanhe::server {
namespace {

/// The days that "zhunbeiconf" has seen. When they change, `fairness ready` writes them anew.
TEST(TypicalPlayer, WhoClearsAStageCanFieldWhatTheNextAsks) {
    constexpr int kDays = 4;
    TestWorld test;
    TypicalPlayer player(test.world, kDiligent);
    player.liveADay();
    EXPECT_GE(player.player().amount("lvl"), 10) << "the first ten levels take a day";
    while (player.day() < kDays) player.liveADay();
    testRules().table("zhunbeiconf").each([&](const Value::Key&, const Value& row) {
        // Later rows lie beyond the days he has lived.
        if (row["day"].toInt() >= kDays) return;
        const auto arrival = player.chapterStarts().find({"fubenroom", row["dg"].toInt()});
        ASSERT_NE(arrival, player.chapterStarts().end()) << row["dg"].text();
        const auto& [day, lvl, force] = arrival->second;
        // A tenth either way is allowed: 1000 accepts 900 to 1100.
        EXPECT_NEAR(force.get_team_zhanli(lvl, force.getAttackTeamNO()), row["zhanli"].toInt(),
                    row["zhanli"].toInt() / 10)
            << row["dg"].text();
    });
}

}  // namespace
}  // namespace shanhe::server
