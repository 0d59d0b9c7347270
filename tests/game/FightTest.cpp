#include "GameTest.h"
#include "battle/FightingScene.h"
#include "core/FightSpeeds.h"
#include "core/Game.h"
#include "player/User.h"
#include "server/Player.h"
#include "ui/Session.h"

namespace shanhe {
namespace {

/// Battles of the campaign, fought by a player's taps.
struct FightTest : GameTest {
    static constexpr double kBrisk = 0.2;

    void raise(int cards) {
        server.change(kUser, [cards](server::Player& player) {
            for (auto [cid, card] : player.force.getallcards()) {
                card.lvl = cards;
                player.force.addcard(card);
            }
            player.add("lvl", 39);
        });
        ASSERT_TRUE(script.until([&] { return game.world().user.lvl == 40; }));
    }
    void enterBattle() {
        tap("zhuchangjing_fb");
        tap("chapter1");
        tap("stage1");
        tap("fight");
        ASSERT_TRUE(untilScene("FightingScene"));
        ASSERT_TRUE(until([&] { return mayMove(); })) << script.tree();
        // What the player sees takes less time than most choose.
        fight()->board.speedSkill = kBrisk;
    }
    FightingScene* fight() { return dynamic_cast<FightingScene*>(game.world().engine.scene()); }
    bool shows(const char* popup) { return fight() && fight()->child(popup); }
    /// Touches the story on, until that comes true.
    bool until(const std::function<bool()>& done) {
        return script.until(
            [&] {
                if (fight() && fight()->child("story")) script.tapAt(480, 600);
                return done();
            },
            60s);
    }
    bool mayMove() {
        return fight() && !fight()->isLocked && !fight()->board.servantSelected &&
               fight()->buttons.button(FightButtons::kBegin)->enabled();
    }
    bool isOver() { return !fight() || shows("victory") || shows("defeat"); }

    void dragToLane(int lane) {
        // The hand lies still.
        script.step(0.4s);
        const Board& board = fight()->board;
        const auto& hand = board.controls[board.chairs.player].cardsWaiting;
        const ink::Vec2 to = board.getFightPos({board.chairs.player, lane});
        if (!hand.empty()) script.drag(hand.back().widget->position().x, 40, to.x, to.y);
    }
    std::size_t inHand() { return fight()->board.controls[1].cardsWaiting.size(); }
    CardItem* standing(int lane) { return fight()->board.getFightNode({1, lane}); }

    /// Brings cards in and lets them fight, turn after turn.
    void playOn() {
        for (int turn = 0; turn < 40 && !isOver(); ++turn) {
            for (int lane = 1; lane <= kMaxCardsAtWar && fight()->nKindlings[1] > 0 && inHand() > 0; ++lane) {
                if (standing(lane)) continue;
                const int left = fight()->nKindlings[1];
                dragToLane(lane);
                ASSERT_TRUE(until([&] { return isOver() || (mayMove() && fight()->nKindlings[1] < left); })) << script.tree();
                if (isOver()) return;
            }
            ASSERT_TRUE(script.tap("btn8"));
            ASSERT_TRUE(until([&] { return isOver() || mayMove(); })) << script.tree();
        }
    }
};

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
