/*
 * Gives a fresh player experience points in one sum and checks the level and remainder: 620 points
 * make level 3 with 120 left.
 */
#include <gtest/gtest.h>

#include "server/goods/NewPlayer.h"
#include "server/goods/Purse.h"
#include "support/TestRules.h"

namespace shanhe::server {
namespace {

TEST(Vip, PointsRaiseTheLevelUntilTheHighest) {
    const Rules& rules = testRules();
    const struct {
        // Level 1 costs 50, so 49 stay unspent; at level 15 any surplus is dropped.
        int points, level, rest;
    } cases[]{{49, 0, 49}, {50, 1, 0}, {620, 3, 120}, {250000, 15, 0}, {1000000, 15, 0}};
    for (const auto& [points, level, rest] : cases) {
        Player player(rules);
        begin(player, {}, rules);
        give(player, {{.kind = "vipexp", .count = points, .op = {}}}, rules);
        EXPECT_EQ(player.amount("vip"), level) << points;
        EXPECT_EQ(player.amount("vipexp"), rest) << points;
    }
}

}  // namespace
}  // namespace shanhe::server
