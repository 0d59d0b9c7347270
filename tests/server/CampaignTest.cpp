/*
 * Checks the campaign's difficulty, the forces that the computer fields and the order in which the
 * lines open. The first tests work on the rules and on battles played out in memory, without a
 * server. The later ones prepare a player's stars with clearChapters and look at the lessons he is
 * given or at the answer to a start request.
 */
#include <gtest/gtest.h>

#include "ClearedChapters.h"
#include "TestWorld.h"
#include "server/battle/Tryout.h"
#include "server/contests/Rivals.h"
#include "server/features/Campaign.h"
#include "server/goods/Lessons.h"
#include "server/goods/NewPlayer.h"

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
    // The seeds are fixed, so the same rules give the same count on each run, and a changed count
    // comes from changed rules or code.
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

/// Each hero has a talent of his own, and a skill that a player could attach to him.
void expectWhatPlayersMay(const Force& force, const Rules& rules, const char* whose) {
    for (const int cid : force.getTeamCard(force.getAttackTeamNO())) {
        const auto card = force.getCardInfoByCID(cid);
        const auto& conf = rules.card.conf(card.id);
        // From kFeiShengStar on, a card carries feishengsid in place of its ordinary talent.
        EXPECT_EQ(card.s1->id, card.star >= kFeiShengStar ? conf.feishengsid : conf.sid) << whose << ' ' << card.id;
        // A card without a second skill is checked with 0 in its place.
        EXPECT_EQ(checkSkillSuperposition(card.s1->id, card.s2 ? card.s2->id : 0), "") << whose << ' ' << card.id;
    }
}

TEST(Campaign, TheComputerFieldsWhatPlayersMay) {
    const auto& rules = testRules();
    for (const auto& line : kLines) {
        // The prologue is left out, so its forces needn't keep to these limits.
        if (line.isPrologue) continue;
        // Each line names its own table through a pointer to a member, so a line added to kLines
        // is checked without a change here.
        for (const auto& stage : (rules.stages.*line.stages).stages())
            expectWhatPlayersMay(stageForce(stage, rules), rules, line.header);
    }
    ink::Random random(1);
    // The counterpart is made from a rival of level 60 with the force of stage 16-6, and must keep
    // to the same limits.
    const Rival own{.who = Value::map({{"lvl", 60}}), .force = stageForce(*rules.stages.fuben.stage(16, 6), rules)};
    expectWhatPlayersMay(counterpartOf(own, rules, random).force, rules, "a counterpart");
}

TEST(Campaign, AMissedStarKeepsNoCardFromRising) {
    const auto& rules = testRules();
    Player player(rules);
    begin(player, {}, rules);
    clearChapters(player.campaign.fuben, 1);
    // Stage 1-2 has been won, but with 3 in place of the 7 that the other stages of the chapter
    // have.
    player.campaign.fuben.set_star(1, 2, 3);
    // Each reply passes one lesson.
    for (int reply = 0; reply < 20; ++reply) refreshLessons(Player(player), player, true, rules);
    EXPECT_GT(player.tutinfo["fuben_1_baoxiang_2"], 0);
}

TEST(Campaign, TheOtherLinesFollowTheNormalOne) {
    // The cases fit one rule: a chapter needs the normal line cleared up to the same chapter, but
    // at least 2 chapters for jyfubenroom and 3 for zwfubenroom. So chapter 1 of jyfubenroom waits
    // for two chapters, and chapter 3 for three.
    constexpr struct {
        const char* room;
        int dg, cleared;
        bool opens;
    } kCases[] = {{"jyfubenroom", 1, 1, false}, {"jyfubenroom", 1, 2, true},  {"jyfubenroom", 3, 2, false},
                  {"jyfubenroom", 3, 3, true},  {"zwfubenroom", 1, 2, false}, {"zwfubenroom", 1, 3, true},
                  {"zwfubenroom", 5, 4, false}, {"zwfubenroom", 5, 5, true}};
    for (const auto& [room, dg, cleared, opens] : kCases) {
        TestWorld test;
        auto& player = test.enlist("someone");
        clearChapters(player.campaign.fuben, cleared);
        // Both lines are cleared up to the chapter before, so that only the normal line can be the
        // reason for a refusal. For chapter 1 this clears nothing.
        for (auto* line : {&player.campaign.jyfuben, &player.campaign.zwfuben}) clearChapters(*line, dg - 1);
        const auto reply = test.ask(player, std::string(room) + "#start", Value::map({{"dg", dg}, {"xg", 1}}));
        EXPECT_EQ(reply["err"].toInt() == 0, opens) << room << dg << " after " << cleared;
    }
    TestWorld test;
    auto& player = test.enlist("someone");
    // The stage already has a star while the normal line is empty, and it can still be started.
    player.campaign.zwfuben.set_star(1, 1, 1);
    const auto again = test.ask(player, "zwfubenroom#start", Value::map({{"dg", 1}, {"xg", 1}}));
    EXPECT_EQ(again["err"].toInt(), 0) << "the prologue's lesson stays open";
}

}  // namespace
}  // namespace shanhe::server
