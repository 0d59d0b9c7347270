/*
 * Checks how damage, healing and attack records change the numbers on cards, and that the battle
 * goes on when a card has gone. Values sent by the server are copied, not worked out in the scene.
 */
#include "BattleTest.h"
#include "battle/HeroDetail.h"
#include "battle/playback/Numbers.h"

namespace shanhe {
namespace {

using NumbersTest = BattleTest;

TEST_F(NumbersTest, DamageShowsWhatWasNotBlockedAndCopiesTheHealth) {
    CardItem& card = put({2, 1});
    // A block of 5 against 3 damage shows as "-0", never as a gain. The health becomes the 9 that
    // was sent.
    fight(Value::map({{"id", 2003}, {"caster", 2}, {"target", 8}, {"damage", 3}, {"block", 5}, {"hp", 9}}));
    script.step(0.25s);
    EXPECT_TRUE(script.shows("-0"));
    EXPECT_EQ(card.getCardData().hp, 9);
    // What the server didn't send stays.
    EXPECT_EQ(card.getCardData().hpMax, 20);
    EXPECT_FALSE(over());
    script.step(1s);
    EXPECT_FALSE(script.shows("-0"));
    EXPECT_TRUE(over());
}

TEST_F(NumbersTest, ALordsDetailsFollowHisHealth) {
    CardItem& lord = put({2, 0});
    scene().add<HeroDetail>(scene(), 2);
    const auto tells = [this](int health) {
        return script.shows(scene().text("zhugongxieliangdq", {{"cur", health}, {"total", 20}}));
    };
    EXPECT_TRUE(tells(10));
    lord.updateHp(6);
    script.step();
    EXPECT_TRUE(tells(6));
}

TEST_F(NumbersTest, ACardThatLeavesMeanwhileTakesNothingWithIt) {
    CardItem& card = put({2, 1});
    fight(Value::map({{"id", 2004}, {"sid", 31}, {"caster", 2}, {"target", 8}, {"damage", 3}, {"hp", 7}}));
    script.step(0.25s);
    // The card goes while its number is still showing, and the next record names a place that is
    // now empty. Neither may hold the battle.
    card.remove();
    script.step(2s);
    EXPECT_TRUE(over());
    fight(Value::map({{"id", 2003}, {"caster", 2}, {"target", 8}, {"damage", 3}, {"hp", 7}}));
    script.step(0.25s);
    EXPECT_TRUE(over());
}

TEST_F(NumbersTest, AttackIsForCardsAlone) {
    CardItem& card = put({1, 3});
    CardItem& lord = put({1, 0});
    // Target 4 is the card at {1, 3} and caster 1 is the lord, whose attack of 4 must stay.
    fight(Value::map({{"id", 2000}, {"target", 4}, {"attack", 6}, {"attackOrigin", 4}}));
    fight(Value::map({{"id", 2002}, {"caster", 1}, {"attack", 6}}));
    script.step(0.5s);
    EXPECT_EQ(card.getCardData().attack, 6);
    EXPECT_EQ(lord.getCardData().attack, 4);
}

}  // namespace
}  // namespace shanhe
