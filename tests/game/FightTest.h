#pragma once

#include "battle/FightingScene.h"
#include "core/Game.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"
#include "tutorial/TutXSShou.h"
#include "ui/Session.h"

namespace shanhe {

/// Battles of the campaign, fought by a player's taps.
struct FightTest : GameTest {
    using GameTest::GameTest;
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

    /// Does what the lesson of the battle shows, as long as it shows anything.
    void followLesson() {
        for (int idle = 0; !isOver() && script.find("teacher") && idle < 20; ++idle) {
            if (takeLesson()) idle = 0;
            // The server gets its time too.
            script.until([] { return false; }, 0.15s);
        }
    }
    bool takeLesson() {
        if (script.find("dialogue")) return script.tap("dialogue");
        if (fight()->child("story")) return script.tapAt(480, 600), true;
        if (const auto* drag = dynamic_cast<TutXSShou*>(script.find("drag"))) {
            script.drag(drag->from.x, drag->from.y, drag->to.x, drag->to.y);
            // A touch before the card stands there would open the next one's details.
            return script.step(1s), true;
        }
        if (const auto* hand = script.find("hand")) {
            const ink::Vec2 tip = hand->position();
            return script.tapAt(tip.x, tip.y), true;
        }
        const bool waits = script.find("cardInfo") || (script.find("lesson") && script.shows("点击屏幕继续"));
        return waits && (script.tapAt(20, 20), true);
    }

    /// Brings cards in and lets them fight, turn after turn.
    void playOn() {
        for (int turn = 0; turn < 40 && !isOver(); ++turn) {
            for (int lane = 1; lane <= kMaxCardsAtWar && fight()->nKindlings[1] > 0 && inHand() > 0; ++lane) {
                if (standing(lane)) continue;
                const int left = fight()->nKindlings[1];
                dragToLane(lane);
                // Some cards pay for themselves, others are gone at once.
                const auto hasCome = [&] { return standing(lane) || fight()->nKindlings[1] < left; };
                ASSERT_TRUE(until([&] { return isOver() || (mayMove() && hasCome()); })) << script.tree();
                if (isOver()) return;
            }
            ASSERT_TRUE(script.tap("btn8"));
            ASSERT_TRUE(until([&] { return isOver() || mayMove(); })) << script.tree();
        }
    }
};

}  // namespace shanhe
