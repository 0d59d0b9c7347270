/*
 * Plays battles against a server through a client's messages and checks the replies, the payments
 * and the progress that is kept. A test here mostly calls play, prepares the player with
 * server->change, asks a room to start and follows the pushed messages to the result. Since await
 * drops whatever it passes over, waits must stand in the order in which the server sends. The test
 * outside the fixture uses a TestWorld, where it can set the marks of an unfinished battle by
 * hand.
 */
#include "ClearedChapters.h"
#include "TestClient.h"
#include "TestWorld.h"
#include "server/goods/Deeds.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

Value stage(int dg, int xg) {
    return Value::map({{"dg", dg}, {"xg", xg}});
}

// The loop variable is a copy of the card, so the new level reaches the force only through
// addcard.
void raiseCards(Player& player) {
    for (auto [cid, card] : player.force.getallcards()) {
        card.lvl = 13;
        player.force.addcard(card);
    }
}

class BattleTest : public ServerTest {
 protected:
    /// The next message of a room with this command; what comes before it is passed over.
    Value await(const std::string& command) {
        // A nil message also ends the search, and the caller then gets that message's data instead
        // of waiting on.
        while (true) {
            auto message = receive();
            // The "#" belongs to the comparison, so a longer command that merely ends in the same
            // letters doesn't match. The room before it isn't compared.
            if (message.isNil() || message["name"].text().ends_with("#" + command)) return message["data"];
        }
    }
};

TEST_F(BattleTest, AVictoryRaisesThePlayer) {
    play();
    server->change(kUser, raiseCards);
    // The change is pushed to the client as a sync, which is taken off here so that it doesn't
    // stand before the messages checked next.
    EXPECT_EQ(receive()["name"], Value("sync"));
    const auto panel = ask("fubenroom#getfubenconf", stage(1, 1));
    EXPECT_EQ(panel["conditionWin"].size(), 3u);
    EXPECT_GT(panel["guandata"]["force"]["_cards"].size(), 0u);

    const auto started = ask("fubenroom#start", stage(1, 1));
    EXPECT_EQ(started["err"].toInt(), 0);
    // The player sits in chair 1, so a winner of 1 further down means that he has won, and 2 that
    // he has lost.
    EXPECT_EQ(await("initok")["mychairid"].toInt(), 1);
    const auto result = playToTheEnd("fubenroom");
    EXPECT_EQ(result["winner"].toInt(), 1);
    EXPECT_EQ(result["lvl1"].toInt(), 2) << "the first stage pays the first level";
    EXPECT_EQ(result["sync"]["fubeninfo"]["1-1"], result["star"]);
    EXPECT_GT(result["sync"]["userinfo"]["kaquan"].toInt(), 0) << "for the first clearing";
    EXPECT_EQ(ask("fubenroom#start", stage(2, 2))["err"].toInt(), 2007) << "2-1 isn't cleared";
}

/// The lessons of the prologue wait for certain moves, and for who leaves the field after them.
TEST_F(BattleTest, TheLessonsGoAsPlanned) {
    struct Lesson {
        int xg;
        std::vector<std::pair<const char*, std::pair<int, int>>> moves;  // {cid, lane}, or the two lanes of a merge
        int leaves;                                                      // the place of who falls after the last move
        int wincond;                                                     // 0 when the battle goes on
    };
    const Lesson lessons[] = {
        {1, {{"enter", {2, 1}}, {"enter", {1, 2}}, {"begin", {}}}, 7, 1},
        {2, {{"enter", {2, 3}}}, 10, 0},
        {2, {{"enter", {2, 3}}, {"enter", {1, 5}}, {"begin", {}}}, 12, 2},
        {4, {{"enter", {2, 3}}, {"begin", {}}, {"enter", {1, 5}}, {"transform", {5, 3}}}, 9, 0},
    };
    play();
    for (const auto& lesson : lessons) {
        SCOPED_TRACE(lesson.xg);
        ask("tutfubenroom#start", stage(1, lesson.xg));
        // The lessons name cards by cid, but a move needs the seq that the deal gave out. Only
        // chair 1 is read, so an equal cid on the other side can't replace the player's card.
        std::map<int, int> seqs;
        await("deal")["cards"].each([&](const Value::Key&, const Value& card) {
            if (card["chairid"].toInt() == 1) seqs[card["cardinfo"]["cid"].toInt()] = card["cardinfo"]["seq"].toInt();
        });
        for (const auto& [command, what] : lesson.moves) {
            const bool isEntry = std::string_view(command) == "enter";
            // All commands carry the same three fields, with places counted one higher than in the
            // table: a merge of {5, 3} goes out as from 6 and to 4, and begin, which has no pair,
            // as from 1 and to 1.
            send(std::string("tutfubenroom#") + command,
                 Value::map({{"seq", seqs[what.first]}, {"from", what.first + 1}, {"to", what.second + 1}}));
            // Only an entry is waited for. Waiting after other commands could drop the fight
            // messages that the loop below has to see.
            EXPECT_TRUE(!isEntry || !await(command).has("err"));
        }
        int fallen = 0;
        // Earlier falls are passed over until the expected place falls. A closed connection ends
        // the loop too, and the comparison after it then fails instead of the test hanging.
        while (fallen != lesson.leaves) {
            const auto first = await("fight")[1][1];
            if (closed) break;
            if (first["id"].toInt() == 4001) fallen = first["caster"].toInt();
        }
        EXPECT_EQ(fallen, lesson.leaves);
        // A battle that would go on is given up, so that each lesson ends with a result and the
        // next one starts from a finished battle. The wincond of such a result isn't compared.
        if (lesson.wincond == 0) send("tutfubenroom#lose");
        const auto result = await("gameresult");
        EXPECT_TRUE(lesson.wincond == 0 || result["wincond"].toInt() == lesson.wincond);
    }
}

// The page belongs to zwfubenroom's stage 1-1, but the battle is played as stage 1-5 of
// tutfubenroom. Both must agree on the cards of either side, on the rewards and on where the stars
// are kept.
TEST_F(BattleTest, TheStrategyLessonPaysWhatItsPagePromises) {
    play();
    const auto& promised = *testRules().stages.zwfuben.stage(1, 1);
    const auto shown = ask("zwfubenroom#getfubenconf", stage(1, 1));
    const auto win = [&] {
        Value result;
        // A battle may be lost, so up to twenty are tried. The empty result counts as winner 0,
        // which lets the first one begin.
        for (int tries = 0; tries < 20 && result["winner"].toInt() != 1; ++tries) {
            ask("tutfubenroom#start", stage(1, 5));
            const auto sides = await("initok")["meta"];
            for (const auto& [side, page] : {std::pair(1, "guandata0"), {2, "guandata"}})
                EXPECT_EQ(ink::toJson(sides[side]["force"]["_cards"]), ink::toJson(shown[page]["force"]["_cards"]));
            result = playToTheEnd("tutfubenroom");
        }
        EXPECT_EQ(result["winner"].toInt(), 1);
        return result;
    };
    const Value result = win();
    // Experience isn't shown among the rewards.
    EXPECT_EQ(result["bonus"].size(), promised.shoutong.size() + promised.tongguan.size() - 1);
    EXPECT_EQ(result["sync"]["zwfubeninfo"]["1-1"], result["star"]);
    EXPECT_GT(result["exp1"].toInt() + result["lvl1"].toInt(), result["exp0"].toInt() + result["lvl0"].toInt());

    EXPECT_TRUE(win()["bonus"].empty());
    // Two battles are won by now, yet the deed stands at 1. The change serves only to look at the
    // player on the server.
    server->change(kUser, [](Player& player) { EXPECT_EQ(player.deeds[kVictory], 1) << "nor does it fill a medal"; });
}

TEST_F(BattleTest, TheLastEliteTryPaysOnce) {
    play();
    server->change(kUser, [this](Player& player) {
        raiseCards(player);
        clearChapters(player.campaign.fuben, 2);
        player.campaign.jyfuben.set_star(1, 1, 7);
        // One try of today's free ones is left. The battle starts while it is there, then sao1
        // uses it and is paid, so the victory that comes last brings no bonus.
        player.today(server->now())["jyfuben"] = testRules().constant.integer("JYFUBEN_FREE_COUNT") - 1;
    });
    EXPECT_EQ(receive()["name"], Value("sync"));
    ask("jyfubenroom#start", stage(1, 1));
    send("jyfubenroom#sao1", stage(1, 1));
    EXPECT_FALSE(await("sao1")["bonus"].empty());
    const auto result = playToTheEnd("jyfubenroom");
    EXPECT_EQ(result["winner"].toInt(), 1);
    EXPECT_TRUE(result["bonus"].empty());
}

TEST_F(BattleTest, TheEliteLineIsNewUntilThePlayerHasBeenThere) {
    play();
    server->change(kUser, [](Player& player) {
        raiseCards(player);
        clearChapters(player.campaign.fuben, 2);
        // Taking back this one stage leaves chapter 2 a single victory short, and that victory is
        // what has to make the elite line appear as new.
        player.campaign.fuben.set_star(2, 1, -1);
        player.userinfo.set("lvl", testRules().constant.fubenLvlLock(2));
    });
    EXPECT_EQ(receive()["name"], Value("sync"));
    const auto isNew = [this] {
        // The mark is searched for in the whole reply as text, so its place among the hot points
        // doesn't matter.
        return ink::toJson(ask("loading#loadhotpoint")).find("X:FUBEN:JYFUBEN") != std::string::npos;
    };
    EXPECT_FALSE(isNew());
    ask("fubenroom#start", stage(2, 1));
    ASSERT_EQ(playToTheEnd("fubenroom")["winner"].toInt(), 1);
    EXPECT_TRUE(isNew());
    ask("jyfubenroom#enterroom");
    EXPECT_FALSE(isNew());
}

TEST_F(BattleTest, TheExpeditionGoesOnWithWhatIsLeft) {
    play();
    server->change(kUser, [](Player& player) {
        raiseCards(player);
        player.userinfo.set("lvl", 17);
    });
    EXPECT_EQ(receive()["name"], Value("sync"));
    const auto way = ask("yuanzheng#enterroom");
    EXPECT_EQ(way["enemydata"].size(), 12u);
    EXPECT_EQ(ask("yuanzheng#start", Value::map({{"id", 2}}))["err"].toInt(), 2007) << "the first stage comes first";

    EXPECT_EQ(ask("yuanzheng#start", Value::map({{"id", 1}}))["err"].toInt(), 0);
    const auto result = playToTheEnd("yuanzheng");
    ASSERT_EQ(result["winner"].toInt(), 1);
    EXPECT_EQ(result["sync"]["userinfo"]["yuanzhengbi"].toInt(), 15);
    const auto after = ask("yuanzheng#enterroom");
    // A beaten stage keeps its entry but loses the hero's id, while the next stage still shows
    // one.
    EXPECT_FALSE(after["enemydata"][1]["hero"].has("id"));
    EXPECT_TRUE(after["enemydata"][2]["hero"].has("id"));
    EXPECT_TRUE(after["enemydead"].empty());

    server->change(kUser, [](Player& player) {
        for (const auto& [cid, card] : player.force.getallcards()) player.expedition.dead.insert(cid);
    });
    EXPECT_EQ(ask("yuanzheng#start", Value::map({{"id", 2}}))["err"].toInt(), 2029) << "nobody is left";
    server->advance(std::chrono::hours(24));
    EXPECT_TRUE(ask("yuanzheng#enterroom")["deadcards"].empty()) << "a new day, a new way";

    EXPECT_EQ(ask("yuanzheng#start", Value::map({{"id", 1}}))["err"].toInt(), 0);
    // The day changes while the battle is running. The victory still adds 15 to the 15 of the
    // first day, but it doesn't count as progress on the new day's way.
    server->advance(std::chrono::hours(24));
    const auto late = playToTheEnd("yuanzheng");
    ASSERT_EQ(late["winner"].toInt(), 1);
    EXPECT_EQ(late["sync"]["userinfo"]["yuanzhengbi"].toInt(), 30) << "midnight takes no reward away";
    EXPECT_TRUE(ask("yuanzheng#enterroom")["enemydata"][1]["hero"].has("id")) << "but today's way begins here";
}

TEST(Expedition, OnlyABattleThatCostACardWearsTheEnemyDown) {
    for (const bool isCostly : {false, true}) {
        TestWorld test;
        Player& liu = test.enlist("liubei01");
        liu.userinfo.set("lvl", 17);
        test.ask(liu, "yuanzheng#enterroom");
        test.ask(liu, "yuanzheng#start", Value::map({{"id", 1}}));
        auto& way = liu.expedition;
        // These marks stand for a battle in progress: with a fallen card of his own the enemy's
        // losses are to last, without one they are to be forgotten.
        way.fallen = isCostly ? std::set{1} : std::set<int>();
        way.enemyFallen = {2};
        way.enemyHealth = 50;
        // Starting a battle elsewhere leaves the expedition's battle without a result.
        test.ask(liu, "fubenroom#start", stage(1, 1));
        // The first round settles the abandoned battle by entering the room, the second gives up
        // the battle started at the end of the first. The sizes are compared with a bool, so they
        // must be 1 or 0, and the second round may add nothing.
        for (const char* last : {"yuanzheng#enterroom", "yuanzheng#lose"}) {
            test.ask(liu, last);
            EXPECT_EQ(way.dead.size(), isCostly) << last;
            EXPECT_EQ(way.enemyDead.size(), isCostly) << last;
            EXPECT_EQ(way.defenderHealth, isCostly ? 50 : 0) << last;
            EXPECT_EQ(test.ask(liu, "yuanzheng#start", Value::map({{"id", 1}}))["err"].toInt(), 0);
        }
    }
}

TEST_F(BattleTest, EveryLineHasItsRoom) {
    play();
    // Three chapters are enough to open the first stage of the other lines as well.
    server->change(kUser, [](Player& player) { clearChapters(player.campaign.fuben, 3); });
    EXPECT_EQ(receive()["name"], Value("sync"));
    for (const std::string room : {"fubenroom", "jyfubenroom", "zwfubenroom", "tutfubenroom"}) {
        EXPECT_EQ(ask(room + "#start", stage(1, 1))["err"].toInt(), 0) << room;
        await("deal");
        send(room + "#lose");
        const auto result = await("gameresult");
        EXPECT_EQ(result["winner"].toInt(), 2) << room;
        EXPECT_TRUE(result["bonus"].empty());
        EXPECT_FALSE(result.has("sync"));
    }
}

TEST_F(BattleTest, APlayerWhoWasCutOffComesBackToHisBattle) {
    play();
    ask("fubenroom#start", stage(1, 1));
    const auto deal = await("deal");
    send("fubenroom#enter", Value::map({{"seq", deal["cards"][1]["cardinfo"]["seq"]}, {"to", 2}}));
    EXPECT_EQ(await("enter")["to"].toInt(), 2);
    server->cutConnections();
    // The client has to notice the cut before play is called again, or the checks could run on the
    // old connection.
    ASSERT_TRUE(waitFor([this] { return closed; }));
    play();
    // Taken after the return and before the second start, so that a second charge for the same
    // battle would show as a difference.
    const auto before = ask("loading#loadplayerinfo");
    EXPECT_EQ(ask("fubenroom#start", stage(1, 1))["err"].toInt(), 0);
    // Here start leads back into the running battle: loadcontext brings the field as it was left,
    // with the card that entered before the cut.
    const auto context = await("loadcontext");
    EXPECT_EQ(context["cardinfo"].size(), 3u) << "two lords and a card";
    EXPECT_EQ(await("deal")["cost"][1].toInt(), 1);
    EXPECT_EQ(ask("loading#loadplayerinfo"), before) << "he has paid already";
}

}  // namespace
}  // namespace shanhe::server
