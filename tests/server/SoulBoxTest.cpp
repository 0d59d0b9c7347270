/*
 * Plays the hunxia requests against a running server and follows the hunling in the replies, once
 * while boards are refreshed and once while a board is drawn empty.
 */
#include <algorithm>

#include "TestClient.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

struct SoulBoxServer : ServerTest {
    SoulBoxServer() {
        play();
        give(10000);
    }
    // Sets both values, so a call without vip puts it back to 0.
    void give(int points, int vip = 0) {
        server->change(kUser, [=](Player& player) {
            player.userinfo.set("hunling", points);
            player.userinfo.set("vip", vip);
        });
        // Takes the message that the change causes; otherwise the next ask would get it in place
        // of its reply.
        receive();
    }
    int err(const char* request) { return ask(request)["err"].toInt(); }
};

TEST_F(SoulBoxServer, PricesRiseUntilABoardIsFreeAgain) {
    const Value first = ask("hunxia#enter");
    EXPECT_EQ(first["reqbonus"].size(), 9u);
    EXPECT_EQ(ask("hunxia#enter")["reqbonus"], first["reqbonus"]) << "the board waits for the player";
    int points = 10000;
    for (int count = 1; count <= 4; ++count) {
        const Value board = ask("hunxia#refresh");
        EXPECT_EQ(board["refreshcount"].toInt(), count);
        // The prices are 50, 100, 150 and 200, which leaves 9950, 9850, 9700 and 9500. A fifth
        // refresh is refused.
        EXPECT_EQ(board["hunling"].toInt(), points -= 50 * count);
    }
    EXPECT_NE(err("hunxia#refresh"), 0);

    server->advance(std::chrono::hours(7 * 24));
    EXPECT_EQ(ask("hunxia#enter")["refreshcount"].toInt(), 0);
    const Value news = ask("hunxia#refresh");
    EXPECT_EQ(news["hunling"].toInt(), points);
    EXPECT_GT(news["endtime"].integer(), server->now());
    EXPECT_EQ(ask("hunxia#refresh")["hunling"].toInt(), points - 50) << "free once only";
}

TEST_F(SoulBoxServer, EveryRewardComesOnceAtThePriceOfThePlayersRank) {
    give(720, 15);
    const Value board = ask("hunxia#enter")["reqbonus"];
    // Each draw strikes off one entry, so a reward that stands on the board twice may come twice,
    // but no oftener.
    auto left = board.items();
    for (int draws = 1; draws <= 9; ++draws) {
        const Value reply = ask("hunxia#rnd");
        EXPECT_EQ(reply["hunling"].toInt(), 720 - 80 * draws);
        const auto found = std::ranges::find(left, reply["bonus"][1]);
        ASSERT_NE(found, left.end());
        left.erase(found);
    }
    give(1000);
    EXPECT_NE(err("hunxia#rnd"), 0) << "nothing is left";
    EXPECT_NE(err("hunxia#req"), 0) << "nine draws earn nothing yet";
    // Spending is kept apart from the hunling that give sets: after nine draws at 80, a new 1000
    // shows as 280.
    EXPECT_EQ(ask("hunxia#enter")["hunling"].toInt(), 1000 - 720) << "a refusal costs nothing";
}

}  // namespace
}  // namespace shanhe::server
