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
        if (fight()->isLocked && script.tap("btn9")) speeds.insert(fight()->board.speedSkill);
        return false;
    })) << script.tree();
    speeds.erase(kBrisk);
    // Level 40 opens the steps from 5 to 12.
    EXPECT_EQ(speeds.size(), 8u);
}

TEST_F(FightTest, TheHandGlowsWhileACardMayEnter) {
    enterHub();
    enterBattle();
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
    dragToLane(1);
    ASSERT_TRUE(until([&] { return mayMove() && server.requests("fubenroom#enter").size() == 1; }));
    EXPECT_EQ(inHand(), 3u);

    server.heal();
    server.hold("fubenroom#enter");
    dragToLane(2);
    ASSERT_TRUE(until([&] { return server.requests("fubenroom#enter").size() == 2; }));
    EXPECT_TRUE(fight()->board.servantSelected) << "the card waits for the answer";
    EXPECT_TRUE(until([&] { return !fight()->board.servantSelected; })) << "but not for ever";
    server.heal();
    ASSERT_TRUE(until([&] { return standing(2) && mayMove(); })) << "the answer counts all the same";
    EXPECT_EQ(inHand(), 2u);

    server.repeat("fubenroom#enter", 2);
    dragToLane(3);
    ASSERT_TRUE(until([&] { return standing(3) && mayMove(); }));
    script.step(3s);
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
    tap("确定");
    ASSERT_TRUE(untilScene("LoginScene")) << script.tree();
    server.heal();
    tap("start");
    ASSERT_TRUE(script.until([&] { return game.runningName() != "LoginScene"; }));
    if (game.runningName() == "MissionScene") game.enterScene("MainScene");
    ASSERT_TRUE(untilScene("MainScene"));
    enterBattle();
    ASSERT_TRUE(standing(2));
    EXPECT_EQ(standing(2)->getCardData().id, card);
    playOn();
    EXPECT_TRUE(isOver());
}

}  // namespace
}  // namespace shanhe
