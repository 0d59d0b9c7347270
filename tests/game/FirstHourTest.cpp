/*
 * Plays a new player's first battles and menus by following the tutorial's hand until a stage of
 * the second chapter is won. The test calls takeStep again and again, and each call does the first
 * thing the screen offers.
 */
#include "FightTest.h"
#include "player/Tutorial.h"
#include "rules/Campaign.h"

namespace shanhe {
namespace {

/// A new lord who does what he is shown, and nothing else.
class FirstHourTest : public FightTest {
 protected:
    // The third argument makes the server teach, and enterHub then leaves the opening gift alone.
    FirstHourTest() : FightTest(240, 160, true) {}

    /// False while there is nothing to do.
    bool takeStep() {
        // The order matters: a battle comes before the menus, and what lies on top comes before
        // the hand that may point beneath it.
        if (fight()) {
            fight()->board.speedSkill = kBrisk / 4;
            followLesson();
            if (!until([this] { return isOver() || mayMove(); })) return false;
            playOn();
            if (shows("victory")) tap("continue");
            return until([this] { return !fight(); });
        }
        if (script.find("newName")) return script.type("newName", "刘备") && script.tap("confirmName");
        // Rewards get no tap, only time to go away.
        if (script.find("rewards")) return false;
        if (script.find("dialogue")) return script.tap("dialogue");
        if (const auto* hand = script.find("hand")) {
            const ink::Vec2 fingertip = hand->position();
            return script.tapAt(fingertip.x, fingertip.y), true;
        }
        return script.find("levelPopup") && (script.tapAt(480, 20), true);
    }
};

TEST_F(FirstHourTest, TheHandLeadsFromTheFirstWordsToTheSecondChapter) {
    enterHub();
    script.hurry = 10;
    const DungeonLine& line = game.world().campaign.fuben;
    // Each successful step sets idle back to 0, so only 20 fruitless ones in a row end the
    // attempt. A stage without a star record counts as -1.
    for (int idle = 0; idle < 20 && line.get_star(2, 1).value_or(-1) <= 0;) {
        idle = takeStep() ? 0 : idle + 1;
        // Whatever slides in or waits for an answer.
        const auto now = game.world().engine.clock.now();
        // Measures a second on the game's clock, not the script's.
        script.until([&] { return game.world().engine.clock.now() > now + 1s; });
    }
    EXPECT_GT(line.get_star(2, 1).value_or(-1), 0) << script.tree();
    EXPECT_TRUE(line.is_star_bonus_req(1, 2)) << "the chests were emptied on the way";
    EXPECT_TRUE(game.world().tutorial.ispass("bianshen")) << "by its battle";
    EXPECT_FALSE(log.has("failed"));
}

}  // namespace
}  // namespace shanhe
