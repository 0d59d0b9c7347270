/*
 * Checks the larger scenes of a battle, a blow, a merge, a lord's fall and the return to the hand,
 * by stepping to just before and just after the moment when each should end. Some run through
 * fight() like a server's record, others are called directly with counted() as their end. What
 * matters is when the battle may go on, which can be earlier than the last movement, and what
 * state the cards are left in.
 */
#include "BattleTest.h"
#include "battle/playback/SetPieces.h"

namespace shanhe {
namespace {

using namespace ink;

struct SetPiecesTest : BattleTest {
    SkillPlayer player{scene().board};
    int ended = 0;

    // Counting instead of setting a flag also catches an end that is reported twice.
    Done counted() {
        return player.then([this] { ++ended; });
    }
};

TEST_F(SetPiecesTest, ABlowIsOverBeforeTheAttackerIsBack) {
    for (const int chair : {1, 2}) {
        CardItem& card = put({chair, 2});
        const Vec2 home = card.position();
        put({Board::getOppositeType(chair), 4});
        // The foe stands at 4 on the other side: 6 + 4 + 1 is 11 for chair 2, and 4 + 1 is 5 for
        // chair 1.
        const int foe = chair == 1 ? 11 : 5;
        fight(Value::map({{"id", 2001}, {"caster", chair == 1 ? 3 : 9}, {"target", foe}}));
        // The battle is free after 0.4375s, while the attacker is still more than 50 away from
        // home 0.125s later.
        script.step(0.4375s);
        EXPECT_TRUE(over());
        script.step(0.125s);
        EXPECT_GT(std::abs(card.position().x - home.x), 50);
        script.step(1.5s);
        EXPECT_NEAR(card.position().x, home.x, 0.01);
        EXPECT_NEAR(card.position().y, home.y, 0.01);
        EXPECT_NEAR(card.rotation(), 0, 0.01);
        EXPECT_EQ(card.scale(), (Vec2{1, 1}));
        EXPECT_FALSE(card.shadow->visible());
    }
}

TEST_F(SetPiecesTest, AMergeLetsGoOfTheCardThatItTakes) {
    CardItem& source = put({1, 1});
    CardItem& target = put({1, 2});
    // The source is the card that the player holds. The merge uses it up, so the selection must be
    // empty afterwards.
    scene().board.servantSelected = Ref<CardItem>(source);
    onMixCards(player, {1, 1}, {1, 2}, counted());
    script.step(0.625s);
    EXPECT_EQ(ended, 0);
    script.step(0.25s);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(source.opacity(), 0);
    EXPECT_EQ(target.opacity(), 1);
    EXPECT_FALSE(scene().board.servantSelected);

    // Another that is picked up meanwhile stays in the hand that holds it.
    put({1, 3});
    scene().board.servantSelected = Ref<CardItem>(target);
    // Here the held card takes no part, and nobody stands at {1, 4}; the selection has to survive.
    onMixCards(player, {1, 3}, {1, 4}, {});
    script.step(1s);
    EXPECT_TRUE(scene().board.servantSelected);
}

TEST_F(SetPiecesTest, AFallenLordsCardsBreak) {
    CardItem& card = put({2, 5});
    // Chair 1 has no cards to break, so its end comes within the call.
    onHeroDead(player, 1, counted());
    EXPECT_EQ(ended, 1);
    onHeroDead(player, 2, counted());
    script.step(0.9375s);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(card.visible());
    script.step(0.1875s);
    EXPECT_EQ(ended, 2);
}

TEST_F(SetPiecesTest, TheDeadComeBackToTheHandIfTheyCan) {
    int fanned = 0;
    // Stands in for the layout of the hand: it notes whose hand was fanned out and does nothing
    // with the Done it gets.
    scene().board.relayoutWaitingCards = [&](int chair, const Done&) { fanned = chair; };
    const auto hand = [this](int chair) { return scene().board.controls[chair].cardsWaiting.size(); };
    // With a full hand the notice holds the battle for a while, and no card is added.
    fight(Value::map({{"id", 17}, {"caster", 8}, {"err", "fullwaiting"}}));
    script.step(1.25s);
    EXPECT_TRUE(script.shows("手牌已满！"));
    EXPECT_FALSE(over());
    script.step(2s);
    EXPECT_TRUE(over());
    EXPECT_EQ(hand(2), 0u);

    for (const int chair : {1, 2}) {
        fight(Value::map(
            {{"id", 4007}, {"caster", chair == 1 ? 2 : 8}, {"info", Value::map({{"id", 5}, {"seq", 9}, {"hp", 3}})}}));
        script.step(2s);
        EXPECT_TRUE(over());
        EXPECT_EQ(fanned, chair);
        EXPECT_EQ(hand(chair), 1u);
        EXPECT_TRUE(scene().board.controls[chair].cardsWaiting.front().widget->visible());
    }
}

}  // namespace
}  // namespace shanhe
