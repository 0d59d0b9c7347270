/*
 * Covers medals, tokens and the cup: how they answer a finger, what their texts say and which
 * picture a level gets. Levels are chosen at the edges where a text or picture changes, so a
 * shifted limit shows at once.
 */
#include "IconTest.h"
#include "rules/Rules.h"
#include "widgets/LingpaiItem.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

using InsigniaTest = IconTest;

TEST_F(InsigniaTest, AMedalIsTappedNearItsStartAndDraggedUpOrDown) {
    auto& medal = scene().add<MedalItem>(game, MedalRecord{.id = 1, .lvl = 3}, heard()).at(center()).scaled(0.5f);
    EXPECT_EQ(dragged(50, 50), "show ");
    EXPECT_EQ(dragged(51, 0), "");
    // A vertical move of 51 is enough for a drag. Just the start is compared, because more drag
    // events may follow, and the next check makes sure that no tap is among them.
    EXPECT_EQ(dragged(0, -51).substr(0, 5), "drag ");
    EXPECT_EQ(events.find("show"), std::string::npos);
    // A press in mid-spring doesn't leave it smaller.
    for (int i = 0; i < 5; ++i) script.tapAt(480, 320);
    // The wait lets the last spring run out. The medal must return to its own scale of 0.5, not to
    // 1 or to a size caught halfway through an earlier spring.
    script.step(1s);
    EXPECT_FLOAT_EQ(medal.scale().x, 0.5f);
}

TEST_F(InsigniaTest, ATokenIsPickedUpAtOnceAndShowsItselfWhereverItEnds) {
    scene().add<LingpaiItem>(game, LingpaiItem::MEDAL_BTN, 18, heard()).at(center());
    // A token has no tap limit: it reports a drag on the press, even without any movement, and
    // shows itself on release, even 200 units away.
    EXPECT_EQ(dragged(0, 0), "drag show ");
    EXPECT_EQ(dragged(200, 120), "drag show ");
}

TEST_F(InsigniaTest, ATokensInfoTellsItsBonusesUntilATouchOutside) {
    // The first bonus is 0.1% for a level, so level 7 gives 0.7% and level 18 gives 1.8%. A bonus
    // that the level hasn't reached is left out rather than shown as zero.
    const std::pair<int, const char*> tokens[] = {{1, "主公生命+0.1%　"},
                                                  {7, "主公生命+0.7%　武将生命+0.5%　"},
                                                  {18, "主公生命+1.8%　武将生命+6%　武将攻击+3.5%"}};
    for (const auto& [lvl, words] : tokens) {
        LingpaiItem::showMedal(game, scene(), lvl, counted());
        script.step(0.5s);
        EXPECT_TRUE(script.shows(words)) << script.tree();
        // A tap in the middle hits the panel itself and must leave it open. The owner is called
        // after a touch outside, once for each of the three tokens.
        script.tapAt(480, 320);
        EXPECT_TRUE(scene().child("tokenInfo"));
        tapOutside();
        EXPECT_FALSE(scene().child("tokenInfo"));
    }
    EXPECT_EQ(calls, 3);
    EXPECT_ANY_THROW(LingpaiItem::showMedal(game, scene(), 19));
    // Level 19 has no token, and the call must throw before it adds anything to the scene.
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(InsigniaTest, AMedalTellsWhatItsNextLevelIsGivenFor) {
    // The text names the goal of the next level, not the count so far: level 2 with 299 wins asks
    // for 300. Level 0 speaks of getting the medal instead of raising it, and at level 7 there is
    // no next level, so the prefix goes.
    const auto told = [&](int lvl, int count) {
        return MedalItem::getDesc(game, {.id = 2, .lvl = lvl, .count = count});
    };
    EXPECT_EQ(told(0, 7), "获取条件:副本中累计获胜30场");
    EXPECT_EQ(told(2, 299), "升级条件:副本中累计获胜300场");
    EXPECT_EQ(told(7, 3100), "副本中累计获胜3000场");
}

TEST_F(InsigniaTest, TheCupShowsItsLeagueAndThePlaceInIt) {
    // From level 20 down, the place is 21 minus the level: 20 is place 1, 16 is 5 and 1 is 20.
    // Level 0 would come to 21 but stays at 20.
    const std::tuple<int, const char*, const char*> cups[] = {{22, "jiangbei_1.png", ""},  {21, "jiangbei_1.png", ""},
                                                              {20, "jiangbei_2.png", "1"}, {16, "jiangbei_2.png", "5"},
                                                              {15, "jiangbei_3.png", "6"}, {10, "jiangbei_4.png", "11"},
                                                              {1, "jiangbei_5.png", "20"}, {0, "jiangbei_5.png", "20"}};
    for (const auto& [lvl, picture, place] : cups) {
        auto& medal = scene().add<MedalItem>(game, MedalRecord{.id = MedalItem::kCup, .lvl = lvl}).at(center());
        script.step();
        std::string shown;
        // A lambda can't name itself, so it is handed in as its own first argument to walk the
        // tree.
        const auto look = [&](auto& self, const Node& node) -> void {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            if (sprite && sprite->picture().starts_with("jiangbei")) shown = sprite->picture();
            for (const auto& child : node.children()) self(self, *child);
        };
        look(look, medal);
        EXPECT_EQ(shown, picture) << lvl;
        EXPECT_TRUE(*place == 0 || script.shows(place)) << lvl;
        medal.remove();
    }
}

}  // namespace
}  // namespace shanhe
