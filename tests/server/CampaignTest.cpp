#include <gtest/gtest.h>

#include "TestRules.h"
#include "server/NewPlayer.h"
#include "server/battle/Tryout.h"

namespace shanhe::server {
namespace {

/// How many of a hundred battles the computer wins for a player who never raises a card.
int winsWithoutRaising(int dg, int lvl) {
    const auto& rules = testRules();
    Player player(rules);
    begin(player, {}, rules);
    const auto& stage = *rules.stages.fuben.stage(dg, 1);
    const std::array teams{makeTeam(player.force, static_cast<int>(player.amount("avatar")), lvl, rules),
                           makeTeam(stageForce(stage, rules), stage.hero, stage.lvl, rules)};
    int won = 0;
    for (std::uint64_t seed = 1; seed <= 100; ++seed) {
        Battle battle(teams, rules.skill, ink::Random(seed), false);
        playOut(battle);
        won += battle.winner() == 1;
    }
    return won;
}

TEST(Campaign, BeginsGentlyAndAsksForRaisedCards) {
    EXPECT_GE(winsWithoutRaising(1, 1), 95);
    EXPECT_LE(winsWithoutRaising(8, 17), 5);
}

}  // namespace
}  // namespace shanhe::server
