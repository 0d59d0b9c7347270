/*
 * Feeds FightParams::of a hand-built room message and checks seats, card collections and nicknames
 * in the result. The game's own force holds a different card, so that any mixing of the
 * collections shows.
 */
#include "support/OffScreen.h"
#include "ways/Fight.h"

#include <gtest/gtest.h>

#include "game/Application.h"

namespace shanhe {
namespace {

using ink::Value;

// The card sits under force._cards, keyed by the same cid that it carries inside.
Value sideWithCard(int cid) {
    const Value card = Value::map({{"cid", cid}, {"id", 22}, {"lvl", 3}});
    return Value::map({{"force", Value::map({{"_cards", Value::map({{cid, card}})}})}});
}

TEST(Fight, EachSideFightsWithItsOwnCollection) {
    const ink::TemporaryFolder folder;
    Application application{offScreen(folder, 96, 64)};
    Game& game = application.game();
    game.force.addcard({.cid = 7, .id = 5});

    const Value data = Value::map(
        {{"mychairid", 2},
         {"meta", Value::list({sideWithCard(40), sideWithCard(41)})},
         {"playerheros", Value::list({Value::map({{"nickname", ""}}), Value::map({{"nickname", "刘备"}})})}});
    const Value message = Value::map({{"msgheader", "ttroom"}, {"data", data}});
    const FightParams params = FightParams::of(game, message);

    // Seats count from 1, so seat 2 leaves 1 for the enemy. The parsed playerheros are read from 1
    // as well, while dataFight counts from 0.
    EXPECT_EQ(params.chairs.player, 2);
    EXPECT_EQ(params.chairs.enemy, 1);
    EXPECT_TRUE(params.dataFight[0]->get_my_card_by_cid(40));
    EXPECT_TRUE(params.dataFight[1]->get_my_card_by_cid(41));
    EXPECT_FALSE(params.dataFight[1]->get_my_card_by_cid(7));
    EXPECT_EQ(game.force.getallcards().size(), 1u);
    // A computer player of the ladder gets a name; the players' own stay.
    EXPECT_EQ(params.playerheros[1]["nickname"].text(), game.texts.getLanguage("tiantiweishi"));
    EXPECT_EQ(params.playerheros[2]["nickname"].text(), "刘备");
}

}  // namespace
}  // namespace shanhe
