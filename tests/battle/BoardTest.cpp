/*
 * Plays a battle's messages to the board and checks where cards lie, whose turn it is and what the
 * player may touch. A deal gives cards and the turn, enter moves a card from a hand to a lane, and
 * the stepped time lets each animation end before the board is looked at. Places on the board are
 * numbered through in messages: 1 is the first chair's lord, 2 to 6 its lanes, 7 the second lord,
 * and his lanes follow from 8.
 */
#include "BattleTest.h"
#include "battle/playback/Marks.h"
#include "battle/playback/Placement.h"

namespace shanhe {
namespace {

struct BoardTest : BattleTest {
    static Value card(int chair, int seq) {
        const Value info = Value::map({{"seq", seq}, {"id", 5}, {"hp", 10}, {"attack", 4}, {"zhanli", 9}});
        return Value::map({{"chairid", chair}, {"cardinfo", info}});
    }
    void deal(Value cards, int turn = 1) {
        tell("deal", Value::map({{"cards", std::move(cards)},
                                 {"curturn", turn},
                                 {"start", 1},
                                 {"game_state", 2},
                                 {"cost", Value::list({2, 2})},
                                 {"timers", Value::list({50, 60})}}));
        // Cards fly for a while, and the board is locked until they have landed.
        script.step(4s);
    }
    void enter(int chair, int seq, int to) {
        const Value data = Value::map({{"recvchairid", scene().board.chairs.player}, {"seq", seq}, {"to", to}});
        // Made by hand rather than with tell, since the chair that acts stands beside the data and
        // not in it.
        scene().onContent(Value::map({{"name", "fubenroom#enter"}, {"chairid", chair}, {"data", data}}));
        script.step(3s);
    }
    std::size_t inHand(int chair) { return scene().board.controls[chair].cardsWaiting.size(); }
};

TEST_F(BoardTest, HandsAreFansForEitherChair) {
    for (const int mine : {1, 2}) {
        begin(Value::map({{"mychairid", mine}}));
        const ink::Vec2 middle = scene().box().center();
        const auto own = scene().hands.calcCardPos(4, mine);
        // Four cards lie 60 apart around a middle of 35 and turn by 5 degrees from one to the
        // next, the outer two 5 lower.
        const std::array xs{-55.0f, 5.0f, 65.0f, 125.0f}, ys{-5.0f, 0.0f, 0.0f, -5.0f}, turns{-7.5f, -2.5f, 2.5f, 7.5f};
        for (std::size_t i = 0; i < 4; ++i) {
            EXPECT_FLOAT_EQ(own[i].place.x - middle.x, xs[i]);
            EXPECT_FLOAT_EQ(own[i].place.y - middle.y, ys[i] - 318);
            EXPECT_FLOAT_EQ(own[i].rotation, turns[i]);
        }
        const auto other = scene().hands.calcCardPos(5, 3 - mine);
        // The first of five cards is two places from the middle one: 2 * 15 higher than it and
        // turned by 2 * 10 degrees.
        EXPECT_FLOAT_EQ(other[0].place.y - middle.y, 315 + 2 * 15);
        EXPECT_FLOAT_EQ(other[0].rotation, 20);
    }
}

TEST_F(BoardTest, ATurnBeginsWhenItsCardsLieInTheHand) {
    begin(Value::map({{"mychairid", 2}}));
    tell("deal", Value::map({{"cards", Value::list({card(1, 1), card(2, 2), card(2, 3)})},
                             {"curturn", 2},
                             {"game_state", 2},
                             {"timers", Value::list({50, 60})}}));
    script.step(0.5s);
    // The message has named chair 2 already, but its turn mustn't show while the cards are still
    // on their way.
    EXPECT_EQ(scene().whoseTurn, 1);
    EXPECT_TRUE(scene().isLocked);
    script.step(4s);
    EXPECT_EQ(scene().whoseTurn, 2);
    // The chairs count from 1, so the second of the timers belongs to chair 2.
    EXPECT_EQ(scene().timers[2], 60);
    EXPECT_FALSE(scene().isLocked);
    EXPECT_EQ(inHand(1), 1u);
    EXPECT_EQ(inHand(2), 2u);
}

/// A tap on the button would end a turn that he hasn't seen.
TEST_F(BoardTest, ATurnIsEndedOnlyByWhoHasSeenItBegin) {
    const auto mayEnd = [this] { return scene().buttons.button(FightButtons::kBegin)->enabled(); };
    EXPECT_FALSE(mayEnd()) << "the lords enter";
    tell("heroenterok", Value::map());
    tell("deal", Value::map({{"cards", Value::list({card(1, 1), card(1, 2)})}, {"curturn", 1}, {"isfirst", 1}}));
    script.step(4s);
    EXPECT_FALSE(mayEnd()) << "he may exchange his cards";
    // This deal comes with start and without isfirst: the exchange is over and the turn begins.
    deal(Value::list({card(1, 3)}));
    EXPECT_TRUE(mayEnd());
    tell("fight", Value::map({{"game_state", 3}, {"who", 1}}));
    EXPECT_FALSE(mayEnd()) << "the room has gone on";
    // The turn goes to the other chair and back, so the button has to follow each deal and not
    // just the first.
    deal(Value::list(), 2);
    EXPECT_FALSE(mayEnd());
    deal(Value::list());
    EXPECT_TRUE(mayEnd());
}

TEST_F(BoardTest, ACardsDetailsLieOnTheExchangeAndGoWithIt) {
    tell("heroenterok", Value::map());
    tell("deal", Value::map({{"cards", Value::list({card(1, 1), card(1, 2)})}, {"curturn", 1}, {"isfirst", 1}}));
    script.step(4s);
    script.tap("card5");
    // Held by a Ref, which becomes empty when the node goes, so it can still be asked after the
    // exchange has closed.
    const ink::Ref<ink::Node> details(script.find("cardInfo"));
    ASSERT_TRUE(details);
    std::vector<ink::Node*> asked;
    EXPECT_TRUE(ink::Touches::wouldAsk(scene(), scene().box().center(), asked));
    EXPECT_EQ(asked.back(), details.get());
    tell("deal", Value::map({{"curturn", 1}, {"confirmok", true}, {"start", 1}}));
    script.step(2s);
    EXPECT_FALSE(details);
}

TEST_F(BoardTest, CardsEnterFromTheirHandOntoAFreeLane) {
    deal(Value::list({card(1, 1), card(1, 2), card(2, 3)}));
    // Place 3 is the first chair's second lane, as its lord has place 1. In the same way 8 is the
    // second chair's first lane.
    enter(1, 2, 3);
    ASSERT_TRUE(scene().board.getFightNode({1, 2}));
    EXPECT_EQ(inHand(1), 1u);
    enter(2, 3, 8);
    EXPECT_TRUE(scene().board.getFightNode({2, 1}));

    // Card 1 is still in the hand and lane 2 is taken by now. A message that doesn't fit must
    // leave the hand as it is, and mustn't leave the board locked, or the battle would stand
    // still.
    const struct {
        const char* what;
        int chair, seq, to;
    } wrong[] = {{"nobody holds it", 1, 99, 4},
                 {"the lane is taken", 1, 1, 3},
                 {"a lord's place", 1, 1, 1},
                 {"the other's lane", 1, 1, 9}};
    for (const auto& [what, chair, seq, to] : wrong) {
        enter(chair, seq, to);
        EXPECT_EQ(inHand(1), 1u) << what;
        EXPECT_FALSE(scene().isLocked) << what;
    }
}

/// It would land beside its lane, and stay there.
TEST_F(BoardTest, ACardThatStrikesIsHeldNoLonger) {
    // By a lord's skill, or when the time is up.
    for (const int state : {2, 3}) {
        begin();
        const CardItem& card = put({1, 3});
        scene().drag.listen();
        deal(Value::list());
        const ink::Vec2 lane = scene().board.getFightPos({1, 3});
        // The finger presses on the lane, moves up by 40 and stays down, so the card is in the
        // player's hand when the blow comes.
        script.hold(lane.x, lane.y, lane.x, lane.y + 40);
        ASSERT_EQ(scene().board.servantSelected.get(), &card);
        // Caster 4 is lane 3 of the first chair, the very card being held; target 7 is the other
        // lord.
        const Value blow = Value::map({{"id", 2001}, {"caster", 4}, {"target", 7}});
        tell("fight", Value::map({{"game_state", state}, {"who", 1}, {1, Value::list({blow})}}));
        script.step(0.25s);
        // Letting go comes in the middle of the blow. It mustn't move the card, which has to end
        // within one unit of its lane.
        scene().drag.cancel();
        script.step(4s);
        EXPECT_LT((card.position() - lane).length(), 1) << state;
    }
}

/// The answer may come after a lord's skill, when the player holds something else by now.
TEST_F(BoardTest, ARefusalTakesNothingElseOutOfHisHand) {
    begin();
    scene().drag.listen();
    deal(Value::list({card(1, 1)}));
    const CardItem& standing = put({1, 3});
    const ink::Node& waiting = *scene().board.controls[1].cardsWaiting.front().widget;
    // Once a card from the hand, once one that stands in a lane; the cast gives both the same type
    // for the list.
    for (const ink::Node* held : {&waiting, static_cast<const ink::Node*>(&standing)}) {
        const ink::Vec2 place = held->position();
        // A card in the hand lies close to the lower edge, so the finger is kept at least 10 above
        // it.
        script.hold(place.x, std::max(10.0f, place.y), place.x, place.y + 12);
        ASSERT_EQ(scene().board.servantSelected.get(), held);
        for (const char* refused : {"transform", "enter"}) {
            tell(refused, Value::map({{"err", 2015}}));
            script.step(0.25s);
            EXPECT_EQ(scene().board.servantSelected.get(), held) << refused;
        }
        // Puts the card down before the next one is taken up.
        scene().drag.cancel();
        script.step(1s);
    }
}

TEST_F(BoardTest, ACardAimsAtWhoeverDrawsItsBlows) {
    const Board& board = scene().board;
    const CardData plain;
    // Gives the lane that is aimed at, or 0 for the lord.
    const auto aim = [&](int lane) { return getTargetPos(board, {1, lane}, plain).stand; };
    const auto lay = [&](int lane, std::string_view mark) {
        // A mark is a child of the card's node, found by its name. Marks laid here stay, so each
        // check below builds on those before it.
        board.getFightNode({2, lane})->add<ink::Group>().named(std::string(mark));
    };
    for (const int lane : {1, 2, 3, 5}) put({2, lane});
    EXPECT_EQ(aim(2), 2);
    EXPECT_EQ(aim(4), 0) << "nobody is there";
    lay(2, mark::StateInvisible);
    EXPECT_EQ(aim(2), 0);
    lay(1, mark::shieldTank);
    // With both marks on lane 1, its shield counts for nothing and the card strikes straight
    // ahead. The same shield on lane 5 then draws the blow.
    lay(1, mark::StateCharm);
    EXPECT_EQ(aim(3), 3) << "who is charmed draws nobody";
    lay(5, mark::shieldTank);
    EXPECT_EQ(aim(3), 5);
    // Lane 2 is still invisible and lane 5 still has its shield, yet this mark outweighs both.
    lay(2, mark::StateAimed);
    EXPECT_EQ(aim(3), 2);
    CardData sneaking;
    // With this skill the card passes over all of them, the aimed one included, and goes for the
    // lord.
    sneaking.skills = {{.id = 2}};
    EXPECT_TRUE(getTargetPos(board, {1, 3}, sneaking).isLord());
}

TEST_F(BoardTest, AResultAloneEndsTheBattle) {
    const struct {
        int winner;
        const char* popup;
    } cases[] = {{1, "victory"}, {2, "defeat"}, {0, nullptr}};
    for (const auto& [winner, popup] : cases) {
        begin();
        // The player sits in chair 1, so winner 1 is his victory, and 0 is a draw.
        tell("gameresult", Value::map({{"winner", winner}, {"wincond", 2}}));
        script.step(1s);
        EXPECT_EQ(script.shows("对方全军覆没"), winner == 1) << winner;
        if (popup) {
            EXPECT_TRUE(scene().child(popup)) << winner;
        } else {
            // A draw has no popup and leads straight back to the scene that begin named. scene()
            // can't be used here, as no battle is running any more.
            EXPECT_EQ(application.runningName(), "MainScene");
        }
    }
}

}  // namespace
}  // namespace shanhe
