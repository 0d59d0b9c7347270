/*
 * Checks the arithmetic of the rules on the game's real tables: cards, skills, equipment, tokens,
 * medals, player levels, the guild's hero and travel conditions. The fixture's tests read one
 * shared Rules through r. Some expectations are worked out from the table's row and follow it when
 * it changes; others are plain numbers and have to be changed with the tables. A small Owner plays
 * the player's collection wherever a result depends on what is owned. The last two groups need no
 * tables.
 */
#include <gtest/gtest.h>

#include "GameTables.h"
#include "rules/Rules.h"
#include "rules/TravelRules.h"

using namespace shanhe;

namespace {

/// Owns one skill and some shards.
struct Owner : Holdings {
    // cid 4 is the key by which a card refers to this skill, 42 is its row in the table, and ccid
    // names the card that wears it. The three counts below differ, so a mixed-up call shows in the
    // result.
    SkillRecord skill{.cid = 4, .id = 42, .lvl = 3, .ccid = 1};
    const SkillRecord* get_my_skill_by_cid(int cid) const override { return cid == skill.cid ? &skill : nullptr; }
    int gethun(int) const override { return 12; }
    int getsm(int) const override { return 34; }
    int getem(int) const override { return 56; }
};

struct RulesTest : testing::Test {
    static const Rules& rules() {
        // Read once, on first use, for all tests of the fixture. The tables are declared first and
        // so outlive the rules made from them.
        static const GameTables tables;
        static const Rules rules(tables.files);
        return rules;
    }
    const Rules& r = rules();
    Owner owner;
};

TEST_F(RulesTest, ACardGrowsWithItsLevelAndTheTeamsBonus) {
    const auto& row = r.card.conf(22);
    auto record = r.card.base(22);
    EXPECT_EQ(record, (CardRecord{.cid = 0, .id = 22, .lvl = 1, .star = 0, .sid = row.sid, .slvl = row.slvl}));
    record.lvl = 4;
    const auto plain = r.card.info(record);
    // Level 1 is the base itself, so level 4 adds three steps of growth.
    EXPECT_EQ(plain.hp, row.hp0 + 3 * row.hp1);
    // Strength is half of health and attack together, plus the strength of the card's skill.
    EXPECT_EQ(plain.zhanli, (plain.hp + plain.attack) / 2 + plain.s1->zhanli);

    // The bonus of 20 raises attack alone. An attack of 105 would gain 105 * 20 / 100 = 21.
    const auto inTeam = r.card.info(record, nullptr, 0, 20);
    EXPECT_EQ(inTeam.hp, plain.hp);
    EXPECT_EQ(inTeam.attack, plain.attack + plain.attack * 20 / 100) << "whole per cent, not tenths";
}

TEST_F(RulesTest, AnAttachedSkillCountsOnlyInTheCollectionThatHoldsIt) {
    auto record = r.card.base(1);
    // The card stores only the cid. Without a collection to look it up in, the second skill stays
    // empty, and its strength is left out.
    record.scid = 4;
    const auto bare = r.card.info(record);
    const auto armed = r.card.info(record, &owner);
    EXPECT_FALSE(bare.s2);
    ASSERT_TRUE(armed.s2);
    EXPECT_EQ(armed.s2->ccid, 1);
    // The owned skill is at level 3, and its strength is the table's value times the level.
    EXPECT_EQ(armed.s2->zhanli, r.skill.conf(42).zhanli * 3);
    EXPECT_EQ(armed.zhanli, bare.zhanli + armed.s2->zhanli);
    EXPECT_EQ(armed.huncount, 12);
    EXPECT_EQ(armed.s2->smcount, 34);
}

TEST_F(RulesTest, StarsRaiseTheTalentAndTheLastReplacesIt) {
    auto record = r.card.base(1);
    const auto& row = r.card.conf(1);
    record.star = 2;
    // Each of these stars adds a level to the card's own skill. At star 8 the skill itself is
    // exchanged for the one in feishengsid, at level 10, whatever the row's starting level.
    EXPECT_EQ(r.card.info(record).s1->lvl, row.slvl + 2);
    record.star = 8;
    EXPECT_EQ(r.card.info(record).s1->lvl, 10);
    EXPECT_EQ(r.card.info(record).s1->id, row.feishengsid);
}

TEST_F(RulesTest, TransformingRoundsDownAndAddsTheGains) {
    const CardInfo card{.hp = 999, .attack = 105, .zhanli = 700, .s1 = {}, .s2 = {}};
    const auto mixed = CardRules::mix(card);
    // A fifth is added and the fraction dropped: 105 becomes 126, and 999 becomes 1198 from
    // 1198.8. Strength grows by the whole of both gains, 21 + 199 = 220, not by half of them, so
    // 700 becomes 920.
    EXPECT_EQ(mixed.attack, 126);
    EXPECT_EQ(mixed.hp, 1198);
    EXPECT_EQ(mixed.zhanli, 920);
}

TEST_F(RulesTest, CardLevelsAndTheirCaps) {
    // Two levels share a colour, the even one being its upper half: 3 begins colour 2, and 12 ends
    // colour 6. Level 13 stands alone in colour 7.
    struct {
        int lvl, color, upper;
    } const qualities[]{{1, 1, 0}, {2, 1, 1}, {3, 2, 0}, {12, 6, 1}, {13, 7, 0}};
    for (const auto& quality : qualities) {
        EXPECT_EQ(CardRules::color(quality.lvl), quality.color) << quality.lvl;
        EXPECT_EQ(CardRules::colorlvl(quality.lvl), quality.upper) << quality.lvl;
    }
    // The cap rises by one every 5 player levels: 59 / 5 + 1 = 12. It stops at 13, which is
    // reached at 60, and player level 0 allows nothing.
    const std::pair<int, int> caps[]{{0, 0}, {1, 1}, {4, 1}, {5, 2}, {59, 12}, {60, 13}, {80, 13}};
    for (const auto& [userLvl, cap] : caps) EXPECT_EQ(r.card.maxlvl(userLvl), cap) << userLvl;
    EXPECT_EQ(r.card.userLvlBeyond(1), 5);
    EXPECT_EQ(r.card.userLvlBeyond(12), 60);
    // Nothing lies beyond card level 13, so the answer stays at the level that opened it.
    EXPECT_EQ(r.card.userLvlBeyond(13), 60);
}

TEST_F(RulesTest, ShardsStandSecondInAPrice) {
    // Callers pick the shards out of a price by position, so the order of its entries is part of
    // the rule. At the last star or level the price is an empty list, which must be tested before
    // indexing.
    EXPECT_EQ(r.card.calstar(22, 7)[1].kind, "hun");
    EXPECT_EQ(r.card.calstar(22, 7)[1].id, 22);
    EXPECT_TRUE(r.card.calstar(22, 8).empty());
    EXPECT_EQ(r.skill.calshengji(42, 9)[1].kind, "sm");
    EXPECT_TRUE(r.skill.calshengji(42, 10).empty());
    EXPECT_EQ(r.equp.calhecheng(5), (CostList{{.kind = "em", .id = 5, .count = 100, .op = {}}}));
    EXPECT_EQ(r.equp.calstar(5, 6)[1].count, 750);
    EXPECT_TRUE(r.equp.calstar(5, 7).empty());
    EXPECT_TRUE(r.card.calshengji(22, 13).empty());
}

TEST_F(RulesTest, EquipmentBySlotSuitAndStar) {
    // Pieces 4, 5 and 6 are one suit with a different bonus each. The second number is the star: 7
    // still has a bonus, 8 is past the end and gives an empty one.
    EXPECT_EQ(r.equp.caladdUpgrade(4, 0), (FightBonusRow{.ca = 20}));
    EXPECT_EQ(r.equp.caladdUpgrade(5, 0), (FightBonusRow{.ch = 20}));
    EXPECT_EQ(r.equp.caladdUpgrade(6, 0), (FightBonusRow{.ca = 10, .ch = 10}));
    EXPECT_EQ(r.equp.caladdUpgrade(6, 8), FightBonusRow{});
    EXPECT_GT(r.equp.caladdUpgrade(4, 7).ca, 20);
    EXPECT_EQ(r.equp.caltaoaddUpgrade(12), (FightBonusRow{.hh = 40}));
    EXPECT_TRUE(EqupRules::istaozhuang({4, 5, 6}));
    // A suit needs all three pieces of the same three. 3, 4, 5 follow one another but 3 belongs to
    // the suit before; 0 is an empty slot, and three of them are no suit.
    for (const std::vector<int>& ids : {std::vector{4, 5, 0}, {4, 5}, {3, 4, 5}, {0, 0, 0}, {}}) {
        EXPECT_FALSE(EqupRules::istaozhuang(ids));
    }
    // Pieces are numbered suit by suit: for 8, (8 - 1) % 3 + 1 = 2 is the position and (8 - 1) / 3
    // + 1 = 3 the profession.
    const auto info = r.equp.info({.cid = 1, .id = 8, .lvl = 1, .star = 3}, &owner);
    EXPECT_EQ(info.pos, 2);
    EXPECT_EQ(info.profession, 3);
    EXPECT_EQ(info.zhanli, 4);
    EXPECT_EQ(info.emcount, 56);
}

TEST_F(RulesTest, TokensByLevel) {
    EXPECT_EQ(r.token.caladdUpgrade(6), (FightBonusRow{.hh = 6}));
    EXPECT_EQ(r.token.caladdUpgrade(18), (FightBonusRow{.ca = 35, .ch = 60, .hh = 18}));
    EXPECT_EQ(r.token.caladdUpgrade(19), FightBonusRow{});
    EXPECT_EQ(r.token.price(17), 327580);
    // The inner numbers are cid and level, then whether the token can be used.
    const TokenRules::Tokens tokens{{1, {1, 3, true}}, {2, {2, 3, false}}, {5, {5, 14, true}}, {6, {6, 2, false}}};
    const auto all = TokenRules::getArrayByLvl(tokens);
    ASSERT_EQ(all.size(), 18u);
    // Levels start at 1 and the array at 0, so index 2 is level 3. Both tokens of that level are
    // counted, but only the usable one is listed.
    EXPECT_EQ(all[2].cnt, 2);
    EXPECT_EQ(all[2].cidsCanUse, std::vector{1});
    // Token 5 is usable but its level, 14, is above 12, and levels without a usable token are
    // dropped. The wider range below lets it in.
    const auto usable = TokenRules::getArrayCanUseByLvl(tokens, 3, 12);
    ASSERT_EQ(usable.size(), 1u);
    EXPECT_EQ(usable[0].lvl, 3);
    EXPECT_EQ(TokenRules::getListCanUse(tokens, 1, 18).size(), 2u);
}

TEST_F(RulesTest, MedalsFollowTheirCounter) {
    EXPECT_EQ(r.medal.callvl(2, 29), 0);
    EXPECT_EQ(r.medal.callvl(2, 300), 3);
    // From level 1 the next is 2, which needs 150: 100 - 150 = -50 is what is still missing. At
    // the top the level stays, the need is 0 and the whole counter is left over.
    EXPECT_EQ(r.medal.nextlvl(2, 1, 100), (MedalRules::Next{2, -50, 150}));
    EXPECT_EQ(r.medal.nextlvl(2, 7, 999999), (MedalRules::Next{7, 999999, 0}));
    EXPECT_TRUE(r.medal.ismax(2, 7));
    EXPECT_FALSE(r.medal.ismax(2, 6));
}

TEST_F(RulesTest, ThePlayersLevels) {
    EXPECT_EQ(r.constant.heroBlood(10), 1700);
    EXPECT_THROW(r.constant.heroBlood(81), std::out_of_range);
    EXPECT_EQ(r.userconf.getcardlock(), std::vector<int>(12, 1));
    EXPECT_EQ(r.userconf.nextlvlexp(1, 4), r.constant.userExp(1) - 4);
    EXPECT_EQ(r.userconf.nextlvlexp(80, 4), 0);
    // From level 1 with 4 points to level 3 with 6: both levels in full, less the 4 already held,
    // plus the 6 reached.
    EXPECT_EQ(r.userconf.subtract(1, 4, 3, 6), r.constant.userExp(1) + r.constant.userExp(2) + 2);
    EXPECT_EQ(r.constant.heroLockLvl(84), 52);
    EXPECT_EQ(r.constant.heroLockLvl(1), 1);
    EXPECT_EQ(r.constant.fun_lock("equp_open"), 25);
    EXPECT_EQ(r.constant.fun_lock("bangpai_open"), 15);
    const GameTables tables;
    // The shared rules can't be altered, so the switch is tried on a set of its own. Closed
    // features answer as false instead of giving a level.
    const Rules closed(tables.files, {"switches.armyGroup=false"});
    EXPECT_FALSE(closed.constant.fun_lock("bangpai_open"));
    EXPECT_FALSE(closed.constant.fun_lock("bangpai_fuben"));
    EXPECT_THROW(r.constant["MAX_USERLVL"], std::out_of_range);
}

TEST_F(RulesTest, TheGuildsHeroRisesWithItsActivity) {
    const auto& second = r.bpherologic.getjieinfo(2);
    // An activity below zero still counts as the first tier. A tier begins exactly at its
    // threshold, and what lies above it is returned beside it, here 5. The highest tier has no
    // end.
    EXPECT_EQ(r.bpherologic.getjie(-1).jie, 1);
    EXPECT_EQ(r.bpherologic.getjie(second.huoyuedu - 1).jie, 1);
    EXPECT_EQ(r.bpherologic.getjie(second.huoyuedu + 5), (GuildHeroRules::Tier{2, 5}));
    EXPECT_EQ(r.bpherologic.getjie(99999999).jie, r.bpherologic.count());
    const auto hero = r.bpherologic.getcardinfo(2);
    EXPECT_EQ(hero.zhanli, (hero.hp + hero.attack) / 2 + hero.s1->zhanli + hero.s2->zhanli);
    EXPECT_THROW(r.bpherologic.getcardinfo(r.bpherologic.count() + 1), std::out_of_range);
}

TEST_F(RulesTest, TravelConditions) {
    const std::vector<CardInfo> cards{{.id = 5, .lvl = 3, .star = 2, .profession = 1, .s1 = {}, .s2 = {}},
                                      {.id = 9, .lvl = 1, .star = 4, .profession = 1, .s1 = {}, .s2 = {}}};
    struct {
        int type;
        const char* condition;
        bool met;
    } const cases[]{
        {1, R"({"id": 9})", true},
        {1, R"({"id": 8})", false},
        {2, R"({"star": 2, "count": 2})", true},
        {2, R"({"star": 3, "count": 2})", false},
        {3, R"({"lvl": 3, "count": 1})", true},
        {4, R"({"zu": 1, "count": 2})", true},
        {4, R"({"zu": 2, "count": 1})", false},
        {5, R"({"count": 0})", false},
    };
    for (const auto& test : cases) {
        EXPECT_EQ(yunyouparser::parse(test.type, ink::parseJson(test.condition), cards), test.met) << test.condition;
    }
}

TEST(AttachedSkills, GoWithTheCardsOwn) {
    // An empty answer means that the two skills go together; otherwise it says why they don't. The
    // last pair breaks two rules, so the order in which they are tried decides the answer.
    EXPECT_EQ(checkSkillSuperposition(12, 48), "chaofengjinengbunengtongshi");
    EXPECT_EQ(checkSkillSuperposition(12, 23), "");
    EXPECT_EQ(checkSkillSuperposition(18, 23), "baoqilianjibunengtongshi");
    EXPECT_EQ(checkSkillSuperposition(23, 23), "fumojibunengxiangtong") << "the sameness comes first";
}

TEST(Records, TakeEveryFormThatAServerSends) {
    // Numbers may come as text or with a fraction part, and fields that weren't sent keep their
    // defaults.
    EXPECT_EQ(CardRecord::from(ink::parseJson(R"({"cid": "7", "id": 22.0, "lvl": "3"})")),
              (CardRecord{.cid = 7, .id = 22, .lvl = 3}));
    EXPECT_TRUE(TokenRecord::from(ink::parseJson(R"({"cid": 1, "lvl": 2, "cu": 1})")).canuse);
    const auto shards = ink::parseJson(R"({"t": "hun", "hun": {"id": 3, "count": 5}})");
    // The value of t is also the name of the key that holds the rest, and writing the item back
    // must give the same form.
    EXPECT_EQ(RewardItem::from(shards), (RewardItem{.kind = "hun", .id = 3, .count = 5, .op = {}}));
    EXPECT_EQ(RewardItem::from(shards).value(), shards);
    // A reward named without a count is one piece, but a sum of money without an amount is
    // nothing.
    EXPECT_EQ(RewardItem::from(ink::parseJson(R"({"t": "card", "card": {"id": 3}})")).count, 1);
    EXPECT_EQ(RewardItem::from(ink::parseJson(R"({"t": "ttbi"})")).count, 0);
}

}  // namespace
