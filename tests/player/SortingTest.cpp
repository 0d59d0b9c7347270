/*
 * Checks in which order cards and skills are listed and when one of them counts as hot. The order
 * tests sort either the force's whole collection or hand-made cards and compare ids. The test for
 * HotSigns keeps one object and changes keys and level around it, so its answers have to follow
 * the present state.
 */
#include "Player.h"
#include "player/Sorting.h"
#include "player/TipLogic.h"

namespace shanhe {
namespace {

template <typename Info>
std::vector<int> idsOf(const std::vector<Info>& list) {
    std::vector<int> ids;
    for (const Info& info : list) ids.push_back(info.id);
    return ids;
}

// cid equals id here, so one number names both the owned card and its kind.
CardInfo card(int id, int star, int lvl, int xiyoudu, int zhanli = 0) {
    CardInfo info;
    info.cid = info.id = id;
    info.star = star;
    info.lvl = lvl;
    info.xiyoudu = xiyoudu;
    info.zhanli = zhanli;
    return info;
}

class SortingTest : public Player {};

TEST_F(SortingTest, CollectionsBeginWithWhatCanBeDone) {
    force.addcard({.cid = 1, .id = 1, .star = 2});
    force.addcard({.cid = 2, .id = 2, .star = 1});
    force.addcard({.cid = 3, .id = 3, .star = CardRules::getlimitstar()});
    // 9999 shards are more than enough. Card 4 isn't owned and can be composed, card 1 can rise,
    // and card 3 is at its last star, so its shards are of no use. Card 2 has no shards.
    force.sethun(1, 9999);
    force.sethun(3, 9999);
    force.sethun(4, 9999);
    const auto cards = globalSortCards(force.get_collec_card_info(), rules);
    ASSERT_GT(cards.size(), 5u);
    EXPECT_EQ(cards[0].id, 4) << "can be composed";
    EXPECT_EQ(cards[1].id, 1) << "can gain a star";
    // Cards 2 and 3 may come in either order, so the checks ask only whether they are owned.
    EXPECT_GT(cards[2].cid, 0) << "owned";
    EXPECT_GT(cards[3].cid, 0) << "at the last star there is nothing to gain";

    force.addskill({.cid = 1, .id = 1, .lvl = 3});
    // At the highest level its shards bring nothing, so it falls behind skill 1.
    force.addskill({.cid = 2, .id = 2, .lvl = SkillRules::kHighestLvl});
    for (const int id : {1, 2, 5}) force.setsm(id, 9999);
    const auto skills = globalSortSkills(force.get_collec_skill_info(), rules);
    EXPECT_EQ(skills[0].id, 5);
    EXPECT_EQ(skills[1].id, 1);
    EXPECT_EQ(skills[2].id, 2);
}

TEST_F(SortingTest, TeamsTakeTheStrongest) {
    // xiyoudu comes first, so card 1 ends last in spite of level 5. Then stars put 3 before 2, the
    // level puts 5 before 4 although 4 has a zhanli of 9, and zhanli puts 4 before 3.
    EXPECT_EQ(idsOf(globalRankCardsForce(
                  {card(1, 0, 5, 1), card(2, 0, 1, 3), card(3, 4, 1, 3), card(4, 4, 1, 3, 9), card(5, 4, 2, 3)})),
              (std::vector{5, 4, 3, 2, 1}));
    // An id of three digits doesn't outweigh a level.
    EXPECT_EQ(
        idsOf(globalSortCardsYunYou({card(103, 2, 1, 1), card(7, 2, 2, 1), card(8, 5, 9, 4), card(9, 0, 1, 1)}, {9})),
        (std::vector{9, 8, 7, 103}));
}

TEST_F(SortingTest, DotsNeedAKeyAnOpenFeatureAndNoLock) {
    TipLogic tips;
    const HotSigns hot(tips, user, rules, switches);
    // Makes sure that the level decides what is open in this test.
    switches.skipCheckFunc = false;
    user.lvl = 1;
    for (const char* key : {"H:CARD:SHENGJI:05", "H:CARD:HECHENG:103", "H:SKILL:SHENGJI:07", "H:EQUP:SHENGXING:02"})
        tips.setval(key);
    EXPECT_FALSE(hot.isHotCard(5, true)) << "levels are not open yet";
    EXPECT_FALSE(hot.isHotCard(10, true)) << "103 is another card";
    // The second argument chooses which keys count. With false it is the HECHENG key of 103, while
    // the SHENGJI key of 5 counts with true.
    EXPECT_TRUE(hot.isHotCard(103, false));
    EXPECT_FALSE(hot.isHotSkill(7));
    EXPECT_FALSE(hot.isHotEquipment(2));

    user.lvl = 80;
    EXPECT_TRUE(hot.isHotCard(5, true));
    EXPECT_FALSE(hot.isHotCard(5, false));
    EXPECT_TRUE(hot.isHotSkill(7));
    EXPECT_TRUE(hot.isHotEquipment(2));
    // The hot keys stay set. Each lock alone turns its sign off.
    for (const char* key : {"L:CARD:05", "L:SKILL:07", "L:EQUP:02"}) tips.setval(key);
    EXPECT_FALSE(hot.isHotCard(5, true));
    EXPECT_FALSE(hot.isHotSkill(7));
    EXPECT_FALSE(hot.isHotEquipment(2));
}

}  // namespace
}  // namespace shanhe
