/*
 * Drives the arena's screens through a scripted game and its test server, and checks tier spans
 * and the championship's bracket as plain calculations beside that. The scene tests go alike:
 * answers or refusals are laid down first, then a tap or the hall's params cause the request, and
 * script.until steps the game until the request or the node is there. enterHall brings a player of
 * a given level into the hall. Requests are counted from the start of a test, so a second one is
 * told from the first by its number.
 */
#include "arena/ArenaScene.h"
#include "arena/Bracket.h"
#include "arena/TierEmblem.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "server/kept/Player.h"
#include "support/GameTest.h"

namespace shanhe {
namespace {

using ink::parseJson;
using ink::Value;
using server::Player;

TEST(TierSpanTest, ATierLastsFromOneEndToTheNext) {
    // The ends count up from the lowest tier: 21 runs from 0 to 60, 20 from 60 to 130, 19 from 130
    // to 130. With 130 cups tier 20 has done 130 - 60 = 70 of 70; with 10 cups it would be -50,
    // which is held at 0. Tier 16 would need a sixth end where four are given, so both numbers are
    // 0.
    const Value ends = parseJson("[60, 130, 130, 210]");
    const struct {
        int tier, cup, done, whole;
        const char* what;
    } cases[] = {{21, 12, 12, 60, "the lowest begins with nothing"},
                 {20, 130, 70, 70, "a full one"},
                 {20, 10, 0, 70, "cups lost since"},
                 {19, 130, 0, 0, "equal neighbours"},
                 {16, 900, 0, 0, "an end that nobody told"},
                 {1, 4000, 0, 0, "the legend"}};
    for (const auto& one : cases) {
        const TierSpan span = TierSpan::of(one.tier, 21, one.cup, ends);
        EXPECT_EQ(span.done, one.done) << one.what;
        EXPECT_EQ(span.whole, one.whole) << one.what;
    }
}

/// Who sits where: "5-2" is the second seat of the fifth game.
std::string seated(const Value& games, int game, int seat) {
    // Games and seats count from 1. Where there is no uid the answer is "nobody", so a seat that
    // was never filled can be compared like the others.
    return games[game]["players"][seat]["uid"].text("nobody");
}

TEST(BracketTest, WinnersMoveOnUntilAGameIsMissing) {
    // Without a winner the game gets no winneruid at all, which is what an unfinished game looks
    // like to advance.
    const auto game = [](const char* one, const char* other, const char* winner) {
        auto room = Value::map({{"players", Value::list({Value::map({{"uid", one}}), Value::map({{"uid", other}})})}});
        return *winner ? room.set("winneruid", winner) : room;
    };
    auto games = Value::map(
        {{1, game("a", "b", "b")}, {2, game("c", "d", "c")}, {3, game("e", "f", "f")}, {4, game("g", "h", "h")}});
    // The winners of games 1 and 4 meet in game 5, those of 2 and 3 in game 6: b and h, then c and
    // f. Game 7 has nobody yet, since neither 5 nor 6 has a winner.
    Value next = bracket::advance(games);
    EXPECT_EQ(seated(next, 5, 1) + seated(next, 5, 2) + seated(next, 6, 1) + seated(next, 6, 2), "bhcf");
    EXPECT_EQ(seated(next, 7, 1), "nobody");

    // With both decided, the winners h and c go on to game 8 and the losers b and f to game 7.
    next.child(5).set("winneruid", "h");
    next.child(6).set("winneruid", "c");
    next = bracket::advance(next);
    EXPECT_EQ(seated(next, 8, 1) + seated(next, 8, 2) + seated(next, 7, 1) + seated(next, 7, 2), "hcbf");

    // Game 5 now has x in its first seat and a second seat without a uid. Though b won game 1, x
    // keeps the seat; the open one goes to h from game 4.
    games.set(5, game("x", "", "")).child(5).set("players", Value::list({Value::map({{"uid", "x"}}), Value::map()}));
    next = bracket::advance(games);
    EXPECT_EQ(seated(next, 5, 1) + seated(next, 5, 2), "xh") << "whom the server has seated stays";

    // Game 3 still has its winner f, but the gap at game 2 keeps even him from being seated in
    // game 6.
    games.remove(2);
    EXPECT_EQ(seated(bracket::advance(games), 6, 2), "nobody") << "what follows a missing game isn't known";
}

class ArenaTest : public GameTest {
 protected:
    // The level is changed on the server, and the scene is entered once the client knows of it.
    // With idxPvp the hall leads on by itself, in these tests 2 to the championship and 4 to the
    // teaching room. A failed ASSERT leaves this helper but not the test that called it.
    void enterHall(int lvl, const Value& params = {}) {
        enterHub();
        server.change(kUser, [lvl](Player& player) { player.userinfo.set("lvl", lvl); });
        ASSERT_TRUE(script.until([&] { return game.world().user.lvl == lvl; }));
        game.enterScene("ArenaScene", params);
        ASSERT_TRUE(script.until([this] { return script.find("kapaiqiecuo"); })) << script.tree();
        script.step(0.3s);
    }
    // Refused requests count too.
    std::size_t asked(const char* name) { return server.requests(name).size(); }
};

TEST_F(ArenaTest, DoorsOpenByLevel) {
    server.refuse("pvphall#enter", 1);
    enterHall(7, Value::map({{"idxPvp", 2}}));
    EXPECT_TRUE(script.shows("9级解锁")) << "also without an answer there are doors";
    EXPECT_FALSE(script.shows("7级解锁"));
    // At level 12 the same idxPvp sends this query and leads to the championship; at level 7
    // nothing may be asked.
    EXPECT_EQ(asked("pvphall#query"), 0u);
}

TEST_F(ArenaTest, ARankedMatchIsLookedForAndGivenUp) {
    enterHall(12);
    // Tier 21 is the lowest here and ends at 60, so 20 cups show as "20/60". The first of the reqs
    // has been taken already, which chest1 has to say when tapped.
    server.answer("pvprank#enter", parseJson(R"({"todaywin": 3, "duanwei": 21, "cup": 20, "cd": 0,
        "cupconf": {"confs": {"duan": [60]}},
        "reqs": [{"canreq": true, "isreq": true}, {"canreq": true}, {}, {}]})"));
    tap("paiweisai");
    EXPECT_TRUE(shows("20/60"));
    tap("chest1");
    EXPECT_TRUE(shows("已领取"));
    script.step(0.5s);
    script.tapAt(4, 4);
    script.step(0.5s);
    server.answer("pvprank#readyfight", Value::map());
    tap("start");
    ASSERT_TRUE(script.until([&] { return script.find("matchWait"); }));
    script.step(1s);
    // A tap in this corner closes other boxes, so it is the one that the search has to outlast.
    script.tapAt(4, 4);
    script.step(0.5s);
    EXPECT_TRUE(script.find("matchWait")) << "only its button ends the search";
    tap("cancel");
    EXPECT_TRUE(script.until([&] { return asked("pvprank#cancelfight") == 1; }));
    EXPECT_FALSE(script.find("matchWait"));
    // The first search has asked once, so the refused one is the second request. Both conditions
    // are awaited together, as the waiting box goes only after the refusal has come.
    server.refuse("pvprank#readyfight", 1);
    tap("start");
    EXPECT_TRUE(script.until([&] { return asked("pvprank#readyfight") == 2 && !script.find("matchWait"); }))
        << "nobody waits for a search that there isn't";
}

TEST_F(ArenaTest, WhatIsBeingWrittenOutlivesAGameOfTheChampionship) {
    // Both answers have to be there before the hall is entered, because idxPvp 2 sends these
    // requests without a tap.
    server.answer("pvphall#query", Value::map({{"style", "pvpfinal"}}));
    server.answer("pvpfinal#enter", Value::map({{"roomresult", Value::map()}}));
    enterHall(12, Value::map({{"idxPvp", 2}}));
    tap("zc_liaotian");
    type("chatInput", "好戏开场");
    // The push makes the page ask for pvpfinal#enter once more after the request on arrival. The
    // second that follows lets the new page take the old one's place before the text is compared.
    server.push(Value::map({{"name", "pvpfinalupdate"}, {"err", "0"}, {"data", Value::map()}}));
    ASSERT_TRUE(script.until([&] { return asked("pvpfinal#enter") == 2; }));
    script.step(1s);
    ASSERT_TRUE(script.find("chatInput"));
    EXPECT_EQ(script.find("chatInput")->text(), "好戏开场");
    script.tapAt(4, 4);
    script.step(0.5s);
    EXPECT_FALSE(script.find("chatInput"));
    tap("zc_liaotian");
    EXPECT_TRUE(script.until([&] { return script.find("chatInput"); })) << "the new page has a chat of its own";
}

TEST_F(ArenaTest, WhatLiesOverTheBracketOutlivesItsGames) {
    server.answer("pvphall#query", Value::map({{"style", "pvpfinal"}}));
    server.answer("pvpfinal#enter", parseJson(R"({"roomresult": [{"players": [
        {"uid": "2007", "nickname": "孤松老翁", "avatar": 1, "serverid": "3"}]}]})"));
    server.answer("pvpfinal#finalrank", Value::map({{"rankusers", Value::list()}}));
    enterHall(12, Value::map({{"idxPvp", 2}}));
    // Arrival has asked once, and each push below adds one request, so the number tells which push
    // has been answered.
    std::size_t games = 1;
    for (const auto& [opener, box] : {std::pair{"res_mingrentang", "hallOfFame"},
                                      {"res_paihangbang", "championshipRanks"},
                                      {"res_saijijiangli", "rewardTable"},
                                      {"seat1-1", "playerMenu"}}) {
        tap(opener);
        ASSERT_TRUE(script.until([&, name = box] { return script.find(name); })) << box;
        server.push(Value::map({{"name", "pvpfinalupdate"}, {"err", "0"}, {"data", Value::map()}}));
        ++games;
        ASSERT_TRUE(script.until([&] { return asked("pvpfinal#enter") == games; }));
        script.step(1s);
        EXPECT_TRUE(script.find(box)) << box;
        // The string_view compares the letters rather than two addresses. The menu is left open on
        // purpose: its choice is tapped after the loop, when the page it was opened from has been
        // replaced.
        if (box == std::string_view("playerMenu")) break;
        script.tapAt(4, 4);
        script.step(0.5s);
        EXPECT_FALSE(script.find(box)) << box;
    }
    tap("siliao");
    EXPECT_TRUE(script.until([&] { return script.find("chatInput"); })) << "its choices don't need the page before";
}

TEST_F(ArenaTest, AnUnansweredGoodbyeDoesNotHoldThePlayer) {
    enterHall(12);
    server.answer("pvptrainingroom#enter", parseJson(R"({"todaywin": 0, "reqs": []})"));
    // The room has to close although the server refuses the request to leave it.
    server.refuse("pvptrainingroom#leave", 1);
    tap("kapaiqiecuo");
    ASSERT_TRUE(script.until([&] { return script.find("sparring"); }));
    script.step(0.3s);
    tap("back");
    EXPECT_TRUE(script.until([&] { return !script.find("sparring"); }));
}

TEST_F(ArenaTest, TheFirstStepsFindTheirOpponentAfterThreeSeconds) {
    server.answer("tutrank#enterroom",
                  parseJson(R"({"reqs": [{"canreq": true, "isreq": true}, {"canreq": true}, {}]})"));
    enterHall(12, Value::map({{"idxPvp", 4}}));
    ASSERT_TRUE(script.until([&] { return script.find("rankedTeach"); }));
    // This answer is for the chest and has to be laid down before chest2 is tapped. It marks the
    // second of the reqs as taken and brings the bonus that opens the rewards.
    server.answer("tutrank#req",
                  parseJson(R"({"reqs": [{"canreq": true, "isreq": true}, {"canreq": true, "isreq": true}, {}],
        "bonus": [{"t": "yuanbao", "yuanbao": 20}]})"));
    script.step(0.5s);
    tap("chest2");
    tap("claim");
    ASSERT_TRUE(script.until([&] { return script.find("rewards"); }));
    script.tapAt(480, 320);
    // No time passes between the tap before and this one, which is what makes it hasty. After a
    // second the same button works.
    script.tap("fight");
    EXPECT_FALSE(script.find("matchWait")) << "a hasty tap begins no match";
    script.step(1s);
    server.refuse("tutrank#start", 1);
    tap("fight");
    ASSERT_TRUE(script.find("matchWait"));
    // The tap alone mustn't send the request: after 2.5 seconds the wait is still on. The refusal
    // that follows has to end the wait as well.
    script.step(2.5s);
    EXPECT_EQ(asked("tutrank#start"), 0u);
    ASSERT_TRUE(script.until([&] { return asked("tutrank#start") == 1 && !script.find("matchWait"); }));
    EXPECT_EQ(server.requests("tutrank#start").front().content["data"]["xg"].toInt(), 3);
}

}  // namespace
}  // namespace shanhe
