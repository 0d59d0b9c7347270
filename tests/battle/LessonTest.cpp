/*
 * Plays the scripted battle that teaches the first moves and asks scene().teach what the player
 * may do at each point. learn() begins the battle, deals the hand and taps through the story;
 * enter() then delivers the server's word that a card has entered, which moves the lesson on. Card
 * 2 goes to lane 1, card 1 to lane 2, and then the turn may be ended. The other cases disturb that
 * order with refusals, a missing card, a fallen lord or an open card view.
 */
#include "BattleTest.h"

namespace shanhe {
namespace {

/// The first scripted battle, whose room is the test.
class LessonTest : public BattleTest {
 protected:
    // A card's seq is 10 + cid, so enter() can name a dealt card by its cid alone: card 2 has seq
    // 12.
    void learn(int small, std::initializer_list<int> hand) {
        begin(Value::map({{"big", 0}, {"small", small}}), "tutfubenroom");
        auto cards = Value::list();
        for (const int cid : hand) {
            const Value card = Value::map({{"seq", 10 + cid}, {"cid", cid}, {"id", 5}, {"hp", 9}, {"zhanli", 9}});
            cards.add(Value::map({{"chairid", 1}, {"cardinfo", card}}));
        }
        tell("deal", Value::map({{"cards", cards},
                                 {"curturn", 1},
                                 {"game_state", 2},
                                 {"cost", Value::list({2, 2})},
                                 {"cardleft", Value::list({0, 0})}}));
        script.until([this] { return scene().child("story"); });
        // At most nine taps are made, so a story that never closes can't hang the test.
        for (int line = 0; scene().child("story") && line < 9; ++line) script.tapAt(480, 600);
        script.step(0.5s);
    }
    // The message counts one higher than askEnterWar does: lane 1 is sent as 2. The long step lets
    // the entry play and the next words come.
    void enter(int cid, int lane) {
        scene().onContent(Value::map(
            {{"name", "tutfubenroom#enter"},
             {"chairid", 1},
             {"data", Value::map({{"recvchairid", 1}, {"seq", 10 + cid}, {"to", lane + 1}, {"game_state", 2}})}}));
        script.step(7s);
    }
    bool allows(int cid, int lane) {
        CardData card;
        card.cid = cid;
        return scene().teach.askEnterWar(lane, card);
    }
    bool teaches() { return script.find("teacher"); }
};

TEST_F(LessonTest, OnlyTheTaughtMoveIsAllowedUntilItIsMade) {
    learn(1, {1, 2});
    EXPECT_TRUE(allows(2, 1));
    EXPECT_FALSE(allows(2, 2) || allows(1, 1) || scene().teach.askFire());
    // An enter that comes back with an error puts no card on the field, so the lesson has to stay
    // at the same move.
    tell("enter", Value::map({{"err", 2015}}));
    tell("fight", Value::map({{"game_state", 2}}));
    script.step(4s);
    EXPECT_TRUE(allows(2, 1)) << "a refused card is still to enter";
    enter(2, 1);
    EXPECT_FALSE(allows(2, 1));
    EXPECT_TRUE(allows(1, 2));
    enter(1, 2);
    EXPECT_TRUE(scene().teach.askFire());
}

TEST_F(LessonTest, WhoCannotDoWhatIsTaughtIsLetGo) {
    // Card 2, the first one taught, isn't in this hand. The limits still hold at first and are
    // gone 4s later, together with the teacher.
    learn(1, {1, 7});
    EXPECT_FALSE(allows(1, 1));
    script.step(4s);
    EXPECT_TRUE(allows(1, 1) && scene().teach.askFire());
    EXPECT_FALSE(teaches());
    EXPECT_TRUE(scene().buttons.button(FightButtons::kMenu)->visible());
}

TEST_F(LessonTest, AFallenLordEndsTheLessonOnlyAfterTheLastWords) {
    learn(1, {1, 2});
    enter(2, 1);
    enter(1, 2);
    EXPECT_TRUE(scene().teach.askFire());
    tell("begin", Value::map({{"err", 2015}}));
    script.step(0.5s);
    EXPECT_TRUE(script.find("hand") && scene().teach.askFire()) << "a refused turn is still to end";
    // nRounds tells whether roundend has played: it stays 0 while the last words wait for a tap
    // and becomes 5 after it.
    scene().nRounds = 0;
    tell("fight", Value::list({Value::list({Value::map({{"id", 4001}, {"caster", 7}})})}));
    tell("roundend", Value::map({{"round", 5}}));
    script.step(4s);
    EXPECT_EQ(scene().nRounds, 0) << "the battle waits for the player";
    script.tapAt(480, 320);
    script.step(0.5s);
    EXPECT_EQ(scene().nRounds, 5);
}

TEST_F(LessonTest, WhoeverReadsACardIsLeftInPeace) {
    learn(1, {1, 2});
    scene().details.showHero(2);
    enter(2, 1);
    EXPECT_FALSE(script.find("lesson")) << "the next words wait";
    script.tapAt(20, 320);
    script.step(2s);
    EXPECT_TRUE(script.find("lesson"));
    scene().details.showHero(2);
    scene().stopPlaying();
    script.step();
    EXPECT_FALSE(scene().details.areOpen()) << "they go with the battle";
}

TEST_F(LessonTest, TheHintForWhoeverTapsHisCardWaitsForTheFirstStage) {
    const auto tapLastCard = [this] {
        // The y is held at 10 or more, so a card placed lower is still tapped inside the screen.
        const ink::Vec2 place = scene().board.controls[1].cardsWaiting.back().widget->position();
        script.tapAt(place.x, std::max(10.0f, place.y));
    };
    learn(1, {1, 2});
    scene().drag.listen();
    tapLastCard();
    EXPECT_TRUE(script.find("cardInfo"));
    const Value card = Value::map({{"seq", 1}, {"id", 5}, {"hp", 9}});
    begin(Value::map({{"big", 1}, {"small", 1}}));
    scene().drag.listen();
    tell("deal", Value::map({{"cards", Value::list({Value::map({{"chairid", 1}, {"cardinfo", card}})})},
                             {"curturn", 1},
                             {"game_state", 2}}));
    script.step(4s);
    tapLastCard();
    EXPECT_TRUE(script.shows(scene().text("jiqiao0-1")));
}

TEST_F(LessonTest, OtherBattlesOfTheRoomHaveNone) {
    // The room's name alone brings no lesson: with big at 2 the teacher says yes to whatever is
    // asked.
    begin(Value::map({{"big", 2}, {"small", 1}}), "tutfubenroom");
    EXPECT_FALSE(teaches());
    EXPECT_TRUE(allows(1, 1) && scene().teach.askFire() && scene().teach.askFinishHeroEmbattle());
}

}  // namespace
}  // namespace shanhe
