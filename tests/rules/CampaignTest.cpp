/*
 * Checks the player's progress through chapters and stages, and the making of fight data from a
 * lord's record. The fixture merges one small map of progress, and its tests ask about stars, open
 * stages and chests. Several rules hang on the difference between 0, which is cleared without a
 * star or already claimed, and -1, which is not reached.
 */
#include <gtest/gtest.h>

#include "rules/Campaign.h"
#include "rules/FightData.h"

using namespace shanhe;

namespace {

/// Chapter 1 cleared but for its third stage, chapter 2 untouched, chapter 3 not there.
struct Line : testing::Test {
    Line() {
        // A key is chapter-stage, with an s in front for chests. A stage's value holds its stars
        // as bits: 7 is three stars, 5 is 1 + 4 and so two.
        line.merge(ink::parseJson(
            R"({"1-1": 7, "1-2": 5, "1-3": 0, "2-1": -1, "2-2": -1, "s1-1": 1, "s1-2": 0, "s2-1": -1})"));
    }
    DungeonLine line;
};

TEST_F(Line, CountsStagesAndStars) {
    EXPECT_EQ(line.get_dg_count(), 2);
    EXPECT_EQ(Campaign().fuben.get_dg_count(), 16);
    EXPECT_EQ(line.get_dg_xg_count(1), 3);
    EXPECT_EQ(line.get_dg_xg_count(3), 0);
    // This counts stars, 3 + 2 + 0. The next call gives the stage's stored value, which happens to
    // be 5 too, and gives 0 for one that stands at -1.
    EXPECT_EQ(line.get_dg_star_count(1), 5);
    EXPECT_EQ(line.get_xg_star_count(1, 2), 5);
    EXPECT_EQ(line.get_xg_star_count(2, 1), 0);
    EXPECT_FALSE(line.get_star(3, 1));
    EXPECT_EQ(get_star_one_by_one(5), (StarBits{1, 0, 4}));
    EXPECT_EQ(calstar_count(-1), 0);
}

TEST_F(Line, AStageOpensWhenTheOneBeforeHasAStar) {
    EXPECT_FALSE(line.can_fight(2, 1)) << "1-3 was cleared without a star";
    // The value 4 is a single star, the third, and any one star is enough to open the next stage,
    // even across chapters.
    line.set_star(1, 3, 4);
    EXPECT_TRUE(line.can_fight(2, 1));
    EXPECT_FALSE(line.can_fight(2, 2));
    EXPECT_FALSE(line.can_fight(3, 1));
    EXPECT_EQ(line.get_next_dg_xg(1, 3), (Stage{2, 1}));
    EXPECT_FALSE(line.get_next_dg_xg(2, 2));
}

TEST_F(Line, OnlyAChapterWithStagesIsCleared) {
    // No star is needed here: 1-3 stands at 0 and still counts as cleared. A chapter without
    // stages must not pass merely because nothing in it is open.
    EXPECT_TRUE(line.istongguan(1));
    EXPECT_FALSE(line.istongguan(2));
    EXPECT_FALSE(line.istongguan(17));
}

TEST_F(Line, ChestsAreClaimedOnce) {
    // A chest at 1 waits to be claimed, and 0 means that it was. Chapter 2's stands at -1 and
    // chapter 3 has none, and both are neither.
    EXPECT_TRUE(line.can_req_star_bonus_lvl(1, 1));
    EXPECT_FALSE(line.is_star_bonus_req(1, 1));
    EXPECT_TRUE(line.is_star_bonus_req(1, 2));
    for (const int chapter : {2, 3}) {
        EXPECT_FALSE(line.can_req_star_bonus_lvl(chapter, 1));
        EXPECT_FALSE(line.is_star_bonus_req(chapter, 1));
    }
}

TEST(LordOfARecord, SlotsAreLockedOnlyByAList) {
    // The lock list goes by slot, where 1 is open and 0 is locked. The origin is taken from
    // hpBase, 800, and not from hpMax.
    auto record = ink::parseJson(R"({"info": {"id": 3, "hp": 700, "hpBase": 800, "hpMax": 900, "lvl": 9,
                                     "skills": [{"id": 76, "lvl": 2}, {"id": 82, "lvl": 1}]}, "lock": [1, 0]})");
    const auto locked = makeFightData(record);
    EXPECT_EQ(locked.hero.hpOrigin, 800);
    EXPECT_EQ(locked.hero.skills, (std::vector<LordSkill>{{1, 76, 2, false}, {1, 82, 1, true}}));
    EXPECT_TRUE(locked.equip.isNil());
    // Skills may also come as a map by slot number. With only slot 2 given, slot 1 is filled with
    // an empty skill so that the second keeps its place and its lock.
    record.child("info").set("skills", ink::parseJson(R"({"2": {"id": 82, "lvl": 1}})"));
    EXPECT_EQ(makeFightData(record).hero.skills, (std::vector<LordSkill>{{}, {1, 82, 1, true}}));
    record.remove("lock");
    EXPECT_FALSE(makeFightData(record).hero.skills[1].lock);
}

}  // namespace
