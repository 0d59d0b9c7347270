/*
 * Opens the popups for a card and a skill and reads the words and numbers on the screen. They are
 * driven as a player would, by tapping labels and waiting for the animations, so the steps between
 * taps matter.
 */
#include "rules/Rules.h"
#include "support/ScreenTest.h"
#include "widgets/ShowCardInfoLayer.h"
#include "widgets/ShowFuMoInfoLayer.h"

namespace shanhe {
namespace {

using DetailsTest = ScreenTest;

TEST_F(DetailsTest, ACardShowsWhatItBecomesAndBack) {
    CardData card = game.rules.card.info(game.rules.card.base(16));
    // The values are set by hand so that the transformed ones are known: attack 105 times 1.2 is
    // 126, and hp 999 times 1.2 is 1198.8, shown cut down to 1198. The 700 becomes 920, so it
    // doesn't follow the same factor.
    card.attack = 105;
    card.hp = 999;
    card.zhanli = 700;
    scene().add<ShowCardInfoLayer>(game, card, counted());
    script.step();
    EXPECT_TRUE(script.shows("700"));
    script.tap("查看变身");
    script.step(0.2s);
    for (const char* number : {"126", "1198", "920"}) EXPECT_TRUE(script.shows(number)) << number;
    script.tap("查看原貌");
    script.step(0.2s);
    EXPECT_TRUE(script.shows("999"));

    // The ways to get it cover the card for a while.
    script.tap("获取途径");
    script.step(0.5s);
    EXPECT_FALSE(script.shows("700"));
    // This touch closes just the list of ways, so the card is back and its owner hasn't been
    // called. The next tap closes the card itself.
    tapOutside();
    EXPECT_TRUE(script.shows("700"));
    EXPECT_EQ(calls, 0);
    script.tapAt(480, 320);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(scene().child("cardInfo"));
}

TEST_F(DetailsTest, TheCardsStarsAndLevelAreTold) {
    // A level above 1 is told before the stars, so level 2 with seven stars reads as a level. At
    // level 1 the stars are told, with a word of their own for eight. A ranked card hides both.
    const std::tuple<int, int, bool, const char*> cases[] = {{2, 7, false, "白色+1(2级)"}, {3, 7, false, "绿色(3级)"},
                                                             {13, 7, false, "金色(13级)"}, {1, 7, false, "7星"},
                                                             {1, 8, false, "飞升"},        {13, 7, true, "排位中隐藏"}};
    for (const auto& [lvl, star, ranked, words] : cases) {
        CardRecord record = game.rules.card.base(16);
        record.lvl = lvl;
        record.star = star;
        CardData card = game.rules.card.info(record);
        card.isPaiweisai = ranked;
        auto& popup = scene().add<ShowCardInfoLayer>(game, card);
        script.step();
        EXPECT_TRUE(script.shows(words)) << words;
        // shows() isn't told which popup to look in, so one left standing could answer for the
        // next case.
        popup.remove();
    }
}

TEST_F(DetailsTest, ALordsSkillCantBeSoughtAnywhere) {
    for (const auto& [id, sought] : {std::pair{31, true}, {75, false}}) {
        scene().add<ShowFuMoInfoLayer>(game, game.rules.skill.info(game.rules.skill.base(id)));
        script.step(0.5s);
        EXPECT_EQ(script.shows("获取途径"), sought);
        script.tapAt(480, 320);
        script.step(0.5s);
        EXPECT_FALSE(scene().child("skillInfo"));
    }
}

}  // namespace
}  // namespace shanhe
