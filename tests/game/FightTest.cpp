/*
 * Fights campaign battles by taps and drags and checks how the scene copes with wins, losses, the
 * computer's play and a troublesome server. A test enters the hub, may raise the cards, enters the
 * battle and then acts only when mayMove says the turn is the player's. The fixture's until also
 * taps the story away and waits up to 60 seconds, while script.until is used where the time limit
 * itself is tested.
 */
#include "FightTest.h"
#include "battle/playback/Marks.h"
#include "core/FightSpeeds.h"

namespace shanhe {
namespace {

TEST_F(FightTest, AWinnerGetsHisRewardsAndGoesOn) {
    enterHub();
    raise(13);
    enterBattle();
    playOn();
    ASSERT_TRUE(shows("victory"));
    tap("continue");
    EXPECT_TRUE(untilScene("MissionScene"));
    EXPECT_FALSE(log.has("failed"));
}

TEST_F(FightTest, ALoserIsShownTheWayOn) {
    enterHub();
    enterBattle();
    // He never brings a card in.
    while (!isOver()) {
        ASSERT_TRUE(script.tap("btn8"));
        ASSERT_TRUE(until([&] { return isOver() || mayMove(); })) << script.tree();
    }
    ASSERT_TRUE(shows("defeat"));
    tap("strength");
    EXPECT_TRUE(untilScene("MissionScene"));
}

TEST_F(FightTest, TheComputerPlaysForHimAtEverySpeed) {
    enterHub();
    raise(4);
    enterBattle();
    std::set<double> speeds;
    tap("btn11");
    ASSERT_TRUE(until([&] {
        if (shows("victory") || shows("defeat")) return true;
        // Each tap while the board is locked moves the speed on, and the set keeps the different
        // values until the battle ends.
        if (fight()->isLocked && script.tap("btn9")) speeds.insert(fight()->board.speedSkill);
        return false;
    })) << script.tree();
    // enterBattle set this value itself, so it is no step of the button.
    speeds.erase(kBrisk);
    // Level 40 opens the steps from 5 to 12.
    EXPECT_EQ(speeds.size(), 8u);
}

TEST_F(FightTest, TheComputerPlaysNoTurnAhead) {
    enterHub();
    raise(1);
    enterBattle();
    const auto wakes = [this] { return server.requests("fubenroom#wake").size(); };
    tap("btn11");
    ASSERT_TRUE(until([&] { return wakes() == 1; }));
    // The second tap takes the play back from the computer while its turn still runs. Round 2 must
    // then wait for the player, without another wake.
    tap("btn11");
    ASSERT_TRUE(until([&] { return isOver() || mayMove(); }));
    EXPECT_EQ(fight()->nRounds, 2);
    script.step(3s);
    EXPECT_TRUE(mayMove()) << "this turn is his";
    EXPECT_EQ(wakes(), 1u);
}

TEST_F(FightTest, TheHandGlowsWhileACardMayEnter) {
    enterHub();
    enterBattle();
    // A border that was never made and one that is hidden both count as no glow. The hand must not
    // be empty, and with three cards at the start one is left after two have entered.
    const auto glows = [this] {
        const auto& card = fight()->board.controls[1].cardsWaiting.front().widget;
        return card->child(mark::flameBorder) && card->child(mark::flameBorder)->visible();
    };
    EXPECT_TRUE(glows());
    for (const int lane : {1, 2}) {
        dragToLane(lane);
        ASSERT_TRUE(until([&] { return standing(lane) && mayMove(); }));
    }
    EXPECT_FALSE(glows()) << "two a turn";
}

TEST_F(FightTest, AnswersMayBeRefusedLateOrRepeated) {
    enterHub();
    enterBattle();
    server.refuse("fubenroom#enter", 2015);
    const ink::Clock& clock = game.world().engine.clock;
    const ink::Seconds dropped = clock.now();
    dragToLane(1);
    ASSERT_TRUE(until([&] { return mayMove() && server.requests("fubenroom#enter").size() == 1; }));
    // The refusal itself has to free the card, well before any wait for an answer would run out.
    EXPECT_LT(clock.now() - dropped, 5s) << "the card is back with the refusal";
    EXPECT_EQ(inHand(), 3u);

    server.heal();
    server.hold("fubenroom#enter");
    dragToLane(2);
    ASSERT_TRUE(until([&] { return server.requests("fubenroom#enter").size() == 2; }));
    EXPECT_TRUE(fight()->board.servantSelected) << "the card waits for the answer";
    EXPECT_TRUE(until([&] { return !fight()->board.servantSelected; })) << "but not for ever";
    // Lets the held answer through after the client has stopped waiting for it.
    server.heal();
    ASSERT_TRUE(until([&] { return standing(2) && mayMove(); })) << "the answer counts all the same";
    EXPECT_EQ(inHand(), 2u);

    // The same answer comes twice, yet the hand may shrink only once, from 2 to 1. The three
    // seconds leave room for the second copy.
    server.repeat("fubenroom#enter", 2);
    dragToLane(3);
    ASSERT_TRUE(until([&] { return standing(3) && mayMove(); }));
    script.step(3s);
    EXPECT_EQ(inHand(), 1u);
}

TEST_F(FightTest, ATurnWhoseEndNobodyHearsGoesOn) {
    enterHub();
    enterBattle();
    server.refuse("fubenroom#begin", 2015);
    tap("btn8");
    EXPECT_TRUE(script.until([&] { return mayMove(); }, 5s)) << "refused";
    server.hold("fubenroom#begin");
    tap("btn8");
    // Ten seconds without an answer must not free the turn, but six more must, so the client gives
    // up somewhere between 10 and 16 seconds.
    script.step(10s);
    EXPECT_FALSE(mayMove());
    EXPECT_TRUE(script.until([&] { return mayMove(); }, 6s)) << "unanswered";
}

TEST_F(FightTest, ARefusedMoveChangesNothing) {
    enterHub();
    enterBattle();
    // Hands the scene a refusal directly, without the server. It carries a data field beside the
    // error, which must not be taken for news.
    const auto tell = [this](const char* command) {
        fight()->onContent(Value::map(
            {{"name", ink::join("fubenroom#", command)}, {"data", Value::map({{"err", 2015}, {"isauto", 1}})}}));
        script.step(0.2s);
    };
    fight()->board.dataFight[1].isAuto = true;
    tell("auto");
    EXPECT_TRUE(fight()->board.dataFight[1].isAuto);
    const auto usable = [this](int slot) { return fight()->lords.canUse(slot); };
    const std::array before{usable(1), usable(2), usable(3)};
    tell("heroskill");
    EXPECT_EQ((std::array{usable(1), usable(2), usable(3)}), before);
}

TEST_F(FightTest, TheNextCardIsTakenUpWhileOneEnters) {
    enterHub();
    enterBattle();
    // Slower than enterBattle left it, so that the first card is still entering when the second is
    // dragged.
    fight()->board.speedSkill = 1;
    dragToLane(1);
    ASSERT_TRUE(until([&] { return fight()->isPlaying() && !fight()->board.servantSelected; }));
    const Board& board = fight()->board;
    const ink::Vec2 to = board.getFightPos({1, 2});
    // Drags directly because dragToLane first waits 0.4 seconds, which could outlast the first
    // card's entry.
    script.drag(board.controls[1].cardsWaiting.back().widget->position().x, 40, to.x, to.y);
    ASSERT_TRUE(fight()->isPlaying());
    // The second card is held back until the first is done, so its request isn't out yet.
    EXPECT_EQ(server.requests("fubenroom#enter").size(), 1u) << "one after the other";
    EXPECT_TRUE(until([&] { return standing(1) && standing(2) && mayMove(); }));
    EXPECT_EQ(inHand(), 1u);
}

TEST_F(FightTest, ALostBattleIsTakenUpAgain) {
    enterHub();
    enterBattle();
    dragToLane(2);
    ASSERT_TRUE(until([&] { return standing(2) && mayMove(); }));
    const int card = standing(2)->getCardData().id;
    server.cut("heartbeat");
    ASSERT_TRUE(script.tap("btn8"));
    tap("queding");
    ASSERT_TRUE(untilScene("LoginScene")) << script.tree();
    server.heal();
    tap("start");
    ASSERT_TRUE(script.until([&] { return game.runningName() != "LoginScene"; }));
    // The login may lead straight to the missions, but enterBattle starts from the hub.
    if (game.runningName() == "MissionScene") game.enterScene("MainScene");
    ASSERT_TRUE(untilScene("MainScene"));
    enterBattle();
    // A new battle would begin with empty lanes, so a card here, with the same id, shows that the
    // old one goes on.
    ASSERT_TRUE(standing(2));
    EXPECT_EQ(standing(2)->getCardData().id, card);
    playOn();
    EXPECT_TRUE(isOver());
}

}  // namespace
}  // namespace shanhe
