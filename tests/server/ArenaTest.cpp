/*
 * Plays the arena as clients do, from the ranked and training matches to the weekly championship,
 * the ladder and the boards. Most tests connect players with join. There ask takes the reply to a
 * request, tell sends without waiting, and await picks out a later message by its name. Time
 * passes through advance, and tick makes the server act on it, so the order of these calls decides
 * what a player meets. The tests of standings and seasons use a world directly, without any
 * connection.
 */
#include <algorithm>

#include "SeveralClients.h"
#include "TestWorld.h"
#include "server/kept/Calendar.h"
#include "server/kept/Player.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

using ArenaTest = SeveralClients;

Value index(int number) {
    return Value::map({{"index", number}});
}

TEST_F(ArenaTest, TwoWhoWaitMeetAndTheOneCutOffComesBack) {
    auto& liu = join("liubei01");
    auto& cao = join("caocao01");
    for (auto* one : {&liu, &cao}) {
        EXPECT_EQ(ask(*one, "pvprank#enter")["duanwei"].toInt(), 21);
        ask(*one, "pvprank#readyfight");
    }
    const auto seen = await(liu, "pvprankroom#initok");
    const int chair = seen["mychairid"].toInt();
    // The two chairs are 1 and 2, so the other one is 3 minus his: 3 - 1 = 2 and 3 - 2 = 1.
    EXPECT_EQ(await(cao, "pvprankroom#initok")["mychairid"].toInt(), 3 - chair);
    EXPECT_EQ(seen["duanwei"], Value::list({21, 21}));

    // Both keep their cards, and the first moves.
    for (auto* one : {&liu, &cao}) {
        const auto cards = await(*one, "pvprankroom#deal")["cards"];
        auto seqs = Value::list();
        // Naming the whole hand keeps the whole hand.
        cards.each([&](auto&, const Value& card) { seqs.add(card["cardinfo"]["seq"]); });
        tell(*one, "pvprankroom#reset", Value::map({{"seqs", seqs}}));
    }
    EXPECT_TRUE(await(liu, "pvprankroom#deal")["confirmok"]);

    // The connection is cut without giving up. Joining again must lead back to the same chair and
    // bring the state of the match, not begin a new search.
    cao.link->close();
    auto& again = join("caocao01");
    EXPECT_EQ(await(again, "pvprankroom#initok")["mychairid"].toInt(), 3 - chair);
    await(again, "pvprankroom#loadcontext");

    tell(again, "pvprankroom#lose");
    const auto won = await(liu, "pvprankroom#gameresult");
    EXPECT_TRUE(won["win"]);
    EXPECT_GT(won["addcup"].toInt(), 0);
    EXPECT_FALSE(await(again, "pvprankroom#gameresult")["win"]);

    const auto after = ask(liu, "pvprank#enter");
    EXPECT_EQ(after["cup"], won["cup"]);
    EXPECT_EQ(after["todaywin"].toInt(), 1);
    EXPECT_EQ(ask(liu, "pvprank#readyfight")["err"].toInt(), 2021) << "he rests";
    EXPECT_FALSE(ask(liu, "pvprank#req", index(1))["bonus"].empty());
    // Here and below, 2008 answers a claim that was made before, and 2007 one that isn't earned
    // yet.
    EXPECT_EQ(ask(liu, "pvprank#req", index(1))["err"].toInt(), 2008);
    EXPECT_EQ(ask(liu, "pvprank#req", index(2))["err"].toInt(), 2007);

    // Others may watch it.
    const auto replays = ask(again, "pvprank#replay")["replay"];
    ASSERT_EQ(replays.size(), 1u);
    // Lists in a Value count from 1, so this is the one replay there is.
    tell(again, "pvprank#play", Value::map({{"id", replays[1]["id"]}}));
    const auto replay = await(again, "pvpreplay#initok");
    EXPECT_TRUE(replay["islookon"]);
    EXPECT_EQ(replay["mychairid"].toInt(), 3 - chair) << "he sits where he sat";
    EXPECT_EQ(await(again, "pvpreplay#gameover")["e"].text(), "over") << "the rounds before aren't cut off";
    await(again, "pvpreplay#gameresult");
    auto& stranger = join("sunquan01");
    tell(stranger, "pvprank#play", Value::map({{"id", replays[1]["id"]}}));
    EXPECT_EQ(await(stranger, "pvpreplay#initok")["mychairid"].toInt(), chair) << "behind the winner";
}

TEST_F(ArenaTest, WhoLogsInAnewWaitsForNoMatch) {
    // The search ends before he says who he is, and also when he has loaded the game between two of the server's ticks.
    for (const bool isQuick : {false, true}) {
        auto& liu = join("liubei01");
        ask(liu, "pvprank#enter");
        ask(liu, "pvprank#readyfight");
        // The same account signs in over the fixture's own connection while the search of the
        // first is still on.
        login("liubei01");
        enter();
        if (isQuick) {
            ask("login#login");
            ask("loading#loadhotpoint");
        }
        server->advance(std::chrono::seconds(6));
        server->tick();
        // This request serves as a probe. If a match had been made, its message would have arrived
        // before this reply.
        send("login#login");
        EXPECT_EQ(receive()["name"].text(), "login#login") << "no match calls him out of the loading: " << isQuick;
    }
}

TEST_F(ArenaTest, WhoWaitsAloneMeetsTheComputer) {
    auto& liu = join("liubei01");
    // A search ends with whatever leads away from it.
    for (const char* way : {"pvptrainingroom#cancelfight", "pvptrainingroom#leave", "pvphall#enter", "pvprank#enter"}) {
        // Each way out is tried on a search of its own, and then the ten seconds pass after which
        // the computer would step in.
        ask(liu, "pvptrainingroom#readyfight");
        ask(liu, way);
        server->advance(std::chrono::seconds(10));
        server->tick();
        // The heartbeat is a probe: a match begun in spite of the cancelled search would be heard
        // before its answer.
        tell(liu, "heartbeat");
        EXPECT_TRUE(waitFor([&] { return !liu.heard.empty(); }));
        // The exchange also empties the queue, so that the next way starts with nothing heard.
        EXPECT_EQ(std::exchange(liu.heard, {}).front()["name"].text(), "heartbeat") << way;
    }
    const auto before = ask(liu, "loading#loadplayerinfo")["userinfo"];
    ask(liu, "pvptrainingroom#readyfight");
    server->advance(std::chrono::seconds(10));
    EXPECT_EQ(await(liu, "pvptraining#initok")["playerheros"].size(), 2u);
    EXPECT_NE(ask(liu, "fubenroom#start", Value::map({{"dg", 1}, {"xg", 1}}))["err"].toInt(), 0) << "he is busy";
    tell(liu, "pvptraining#lose");
    EXPECT_FALSE(await(liu, "pvptraining#gameresult")["bonus"].empty()) << "every match pays";
}

TEST_F(ArenaTest, NobodyComesToAMatchWithoutATeam) {
    auto& liu = join("liubei01");
    ask(liu, "pvptrainingroom#readyfight");
    // An empty list and a list with just the card 0 both count as no team.
    for (const Value& nobody : {Value::list(), Value::list({0})}) {
        const Value empty = Value::map({{"teamno", 5}, {"cards", nobody}});
        EXPECT_EQ(ask(liu, "force#setteamcard", empty)["err"].toInt(), kNoTeam);
    }
    EXPECT_EQ(ask(liu, "force#setattack", Value::map({{"teamno", 5}}))["err"].toInt(), kNoTeam);
    // An older server has let him.
    server->change(liu.account, [](Player& player) { player.force.setattack(5); });
    server->advance(std::chrono::seconds(10));
    // His chosen team is empty, and yet the match begins with two lords instead of failing.
    EXPECT_EQ(await(liu, "pvptraining#initok")["playerheros"].size(), 2u);
}

/// The clock goes to a weekday's hour, Monday being 0, of this week or the next.
void goTo(Server& server, int day, int hour, int second = 0) {
    const auto now = server.now();
    // The seconds may go beyond a minute: hour 20 with 10 * 60 seconds is 20:10.
    auto time = startOf(mondayOf(dayOf(now)) + day) + hour * kHour + second;
    // The clock goes forward here, never back. On a Saturday, day 0 therefore means the Monday
    // after, not the one that has passed.
    if (time < now) time += 7 * kDay;
    server.advance(std::chrono::seconds(time - now));
}

/// What he has won in this week's championship.
void score(Server& server, const std::string& account, int points) {
    // The points are marked with the Monday of the week that the server is in now. Go to the right
    // week first, or they count for another one.
    const auto week = mondayOf(dayOf(server.now()));
    server.change(account,
                  [=](Player& player) { player.records.child("pvpscore").set("week", week).set("score", points); });
}

TEST_F(ArenaTest, TheChampionshipIsPlayedOnTheServersClock) {
    // Day 4 is Friday, and play begins at 20:00, an hour from here.
    goTo(*server, 4, 19);
    auto& liu = join("liubei01");
    EXPECT_EQ(ask(liu, "pvphall#query")["style"], Value("pvpscore"));
    const auto stage = ask(liu, "pvpscore#enter");
    // The server's clock runs on between the reply and the comparison, hence the ten seconds to
    // spare.
    EXPECT_NEAR(static_cast<double>(stage["starttime"].integer() - server->now()), kHour, 10);
    EXPECT_NE(ask(liu, "pvpscore#readyfight")["err"].toInt(), 0) << "an hour too early";
    goTo(*server, 4, 20, 1);
    ask(liu, "pvpscore#readyfight");
    server->advance(std::chrono::seconds(10));
    await(liu, "pvpscoreroom#initok");
    tell(liu, "pvpscoreroom#lose");
    const auto lost = await(liu, "pvpscoreroom#gameresult");
    EXPECT_LE(lost["addscore"].toInt(), 0);
    EXPECT_LE(lost["rank0"].toInt(), 0) << "nobody climbs by a defeat, even in the first match";
    const auto coins = ask(liu, "loading#loadplayerinfo")["userinfo"]["yuanbao"].integer();
    ask(liu, "pvpscore#clear");
    // Ending the rest after a match costs 20 yuanbao.
    EXPECT_EQ(ask(liu, "loading#loadplayerinfo")["userinfo"]["yuanbao"].integer(), coins - 20);

    // With these points he has to be the best when the list is closed on Saturday at 22:00, which
    // is why they are set before the clock moves on.
    server->change(liu.account, [](Player& player) { player.records.child("pvpscore").set("score", 1000); });
    ask(liu, "pvpscore#enter");
    goTo(*server, 5, 22, 1);
    await(liu, "pvpfinalupdate");
    EXPECT_EQ(ask(liu, "pvphall#query")["style"], Value("pvpfinal"));
    auto bracket = ask(liu, "pvpfinal#enter");
    const auto uid = ask(liu, "loading#loadplayerinfo")["userinfo"]["userid"];
    EXPECT_EQ(bracket["roomresult"][1]["players"][1]["uid"], uid) << "the best is seated first";
    // Eight players make four first games. They are numbered 1 to 4, the next two 5 and 6, the
    // match for the third place 7 and the final 8.
    EXPECT_EQ(bracket["roomresult"].size(), 4u);
    // Game 2 hasn't begun, so there is nothing to look on at yet.
    EXPECT_EQ(ask(liu, "pvpfinal#ob", Value::map({{"roomid", 2}}))["err"].toInt(), 2022);

    // His own game finds him. Then he looks on at the others'.
    goTo(*server, 6, 20, 1);
    const auto lords = await(liu, "pvpfinalroom#initok")["playerheros"];
    EXPECT_EQ(lords[1]["lvl"], lords[2]["lvl"]) << "health goes with it";
    tell(liu, "pvpfinalroom#lose");
    EXPECT_FALSE(await(liu, "pvpfinalroom#gameresult")["win"]);
    ask(liu, "pvpfinal#enter");
    tell(liu, "pvpfinal#ob", Value::map({{"roomid", 2}}));
    EXPECT_TRUE(await(liu, "pvpfinalroom#initok")["islookon"]);
    // The match for the third place may last longer than the final.
    const auto isDecided = [&](int game) { return bracket["roomresult"][game].has("winneruid"); };
    while (!isDecided(7) || !isDecided(8)) {
        // The others' games need time and ticks to move on. The bracket is fetched again after
        // each step, since isDecided reads this copy.
        server->advance(std::chrono::minutes(10));
        server->tick();
        bracket = ask(liu, "pvpfinal#enter");
        // Ends the loop if the games aren't decided an hour before the week is over, instead of
        // letting it run for ever.
        ASSERT_LT(server->now(), startOf(mondayOf(dayOf(server->now())) + 7) - kHour) << ink::toJson(bracket);
    }
    EXPECT_NE(bracket["roomresult"][1]["winneruid"], uid);
    const auto letters = ask(liu, "mail#load")["box"];
    // The newest letter comes first: the prize for the final games, and behind it the one for the
    // points of the days before.
    EXPECT_EQ(letters[1]["rank"].text(), "5-8") << "who lost his first game";
    EXPECT_EQ(letters[2]["rank"].text(), "1") << "by points he was the best";
    EXPECT_EQ(ask(liu, "pvpfinal#rank")["rankusers"].size(), 8u);
    const auto champion = ask(liu, "pvpfinal#finalrank")["rankusers"][1];
    EXPECT_EQ(champion["uinfo"]["uid"].text(), bracket["roomresult"][8]["winneruid"].text());
    tell(liu, "pvpfinal#ob", Value::map({{"roomid", 8}}));
    // The final is over by now, so looking on shows its replay and not a room, as it did for a
    // game being played.
    await(liu, "pvpfinalreplay#initok");
}

TEST_F(ArenaTest, TheChampionshipWaitsForNobodyLong) {
    goTo(*server, 5, 21);
    auto& liu = join("liubei01");
    auto& cao = join("caocao01");
    // These points make them first and second, which seats liu in game 1 and cao in game 2.
    // Computer lords fill the rest.
    score(*server, liu.account, 1000);
    score(*server, cao.account, 900);
    goTo(*server, 5, 22, 1);
    ask(liu, "pvphall#query");
    ASSERT_EQ(ask(liu, "fubenroom#start", Value::map({{"dg", 1}, {"xg", 1}}))["err"].toInt(), 0);
    await(liu, "fubenroom#initok");
    goTo(*server, 6, 20, 1);
    // His game is due, but he sits in another battle. He is told so and not pulled out of it.
    EXPECT_EQ(await(liu, "pvpfinal#await")["err"].toInt(), 2024);
    await(cao, "pvpfinalroom#initok");
    const auto game = [&](int number) { return ask(cao, "pvpfinal#enter")["roomresult"][number]; };
    EXPECT_FALSE(game(1)["players"][1]["isfighting"]) << "he is waited for";
    tell(liu, "fubenroom#lose");
    await(liu, "fubenroom#gameresult");
    server->tick();
    EXPECT_FALSE(game(1)["players"][1]["isfighting"]) << "he sees how his battle ended";
    // He goes into yet another battle instead of his game. The wait has a limit, though, and after
    // five minutes the game goes on without him.
    ask(liu, "fubenroom#start", Value::map({{"dg", 1}, {"xg", 1}}));
    await(liu, "fubenroom#initok");
    server->advance(std::chrono::minutes(5));
    // Either sign will do, as the game may already be over when it is looked at.
    EXPECT_TRUE(waitFor([&] { return game(1).has("winneruid") || game(1)["players"][1]["isfighting"]; }));
    tell(liu, "fubenroom#lose");
    await(liu, "fubenroom#gameresult");

    // What is still being played at midnight is played to its end, and counts.
    EXPECT_FALSE(game(2).has("winneruid"));
    // This is the Monday after, one second past midnight. Games 1 and 4 come to an end, while game
    // 2 still waits for cao, who is playing it.
    goTo(*server, 0, 0, 1);
    EXPECT_TRUE(waitFor([&] { return game(1).has("winneruid") && game(4).has("winneruid"); }));
    EXPECT_FALSE(game(2).has("winneruid"));
    tell(cao, "pvpfinalroom#lose");
    await(cao, "pvpfinalroom#gameresult");
    // The final can't be decided before game 2, which cao has just lost.
    EXPECT_TRUE(waitFor([&] { return game(8).has("winneruid"); }));
    EXPECT_NE(game(2)["winneruid"], game(2)["players"][1]["uid"]);
}

TEST_F(ArenaTest, TheChampionshipWaitsForWhoComesLate) {
    goTo(*server, 5, 21);
    auto& liu = join("liubei01");
    score(*server, liu.account, 1000);
    goTo(*server, 5, 22, 1);
    // This tick draws up the bracket while he is still connected.
    server->tick();
    // By the time that somebody else is in the game the server knows that he has gone.
    liu.link.reset();
    join("caocao01");
    // Sixty seconds past 20:00, so the games have begun and the wait for him is running.
    goTo(*server, 6, 20, 60);
    server->tick();
    // The server ended with his game. When he comes back he has five minutes again.
    start();
    // Nine minutes later the five would long be over. They are counted anew, because the server
    // started again in between.
    goTo(*server, 6, 20, 10 * 60);
    server->tick();
    login("liubei01");
    enter();
    ask("login#login");
    server->tick();
    // The fixture's connection has said who he is but hasn't loaded the game, so his game doesn't
    // begin yet.
    EXPECT_FALSE(ask("pvpfinal#enter")["roomresult"][1]["players"][1]["isfighting"]) << "he is still loading";
    auto& again = join("liubei01");
    const auto game = [&] { return ask(again, "pvpfinal#enter")["roomresult"][1]; };
    EXPECT_TRUE(waitFor([&] { return static_cast<bool>(game()["players"][1]["isfighting"]); }));
    // Whoever asks to look on at his own game is seated in it as a player.
    tell(again, "pvpfinal#ob", Value::map({{"roomid", 1}}));
    EXPECT_FALSE(await(again, "pvpfinalroom#initok")["islookon"]) << "he plays himself";
}

TEST_F(ArenaTest, WhoKeepsTheGameClosedOnSundayIsPaidOnMonday) {
    goTo(*server, 5, 21);
    auto& liu = join("liubei01");
    score(*server, liu.account, 1000);
    liu.link.reset();
    start();
    // From Saturday straight to Monday: no tick fell on the Sunday, so the games have to be made
    // up for afterwards.
    goTo(*server, 0, 8);
    for (int i = 0; i < 3; ++i) server->tick();
    const auto letters = ask(join("liubei01"), "mail#load")["box"];
    // The welcome, the prize for the points and the prize for the final games make three.
    ASSERT_EQ(letters.size(), 3u) << "with the welcome";
    EXPECT_EQ(letters[2]["rank"].text(), "1") << "by points he was the best";

    // The clock was wrong for a while, and on a Sunday.
    for (const int day : {-50, 50}) {
        // Fifty days are seven weeks and one day, so from a Monday the first step lands on a
        // Sunday. The second step brings the clock back. No letter may come from either.
        server->advance(std::chrono::seconds(day * kDay));
        for (int i = 0; i < 3; ++i) server->tick();
    }
    EXPECT_EQ(ask(join("liubei01"), "mail#load")["box"].size(), 3u) << "each week is counted once";
}

TEST_F(ArenaTest, AClockThatIsWrongForAMomentEndsNoChampionship) {
    goTo(*server, 4, 21);
    auto& liu = join("liubei01");
    score(*server, liu.account, 20);
    // From Friday the clock goes to the Wednesday of the next week and back again. During that
    // time this week's championship looks as if it were over.
    for (const int day : {5, -5}) {
        server->advance(std::chrono::seconds(day * kDay));
        for (int i = 0; i < 3; ++i) server->tick();
    }
    // These points come after the jump. They count just if the week was left open, and then they
    // seat him first.
    score(*server, liu.account, 1000);
    goTo(*server, 5, 22, 1);
    server->tick();
    const auto bracket = ask(liu, "pvpfinal#enter")["roomresult"];
    EXPECT_EQ(bracket.size(), 4u) << "the first games are still to be played";
    EXPECT_EQ(bracket[1]["players"][1]["nickname"], ask(liu, "loading#loadplayerinfo")["userinfo"]["nickname"]);
    const auto letters = ask(liu, "mail#load")["box"].items();
    // The order of the letters doesn't matter here, only that the prize for the best by points has
    // come.
    EXPECT_TRUE(std::ranges::any_of(letters, [](const Value& letter) { return letter["rank"].text() == "1"; }));
}

TEST_F(ArenaTest, WhoPassesTheTimeUntilHisRivalComesIsWaitedForInTurn) {
    goTo(*server, 5, 21);
    std::vector<Somebody*> eight;
    // Eight real players with 1999 down to 1992 points take the eight seats, so no computer lord
    // is among them and the best has a real rival to wait for.
    for (int place = 1; place <= 8; ++place) {
        eight.push_back(&join(ink::join("player0", place)));
        score(*server, eight.back()->account, 2000 - place);
    }
    goTo(*server, 5, 22, 1);
    server->tick();
    for (auto* one : eight) one->link.reset();
    // Somebody has to join after they left, for by then the server knows that they have gone.
    join("liubei01");
    goTo(*server, 6, 20, 1);
    server->tick();
    server->advance(std::chrono::seconds(30));
    auto& best = join("player01");
    server->tick();
    // 30 + 260 = 290 seconds since the games began, just short of the five minutes that the absent
    // rival is given. In this last moment the best starts a battle to pass the time.
    server->advance(std::chrono::seconds(260));
    ask(best, "fubenroom#start", Value::map({{"dg", 1}, {"xg", 1}}));
    EXPECT_EQ(await(best, "pvpfinal#await")["err"].toInt(), 2024);
    // At 320 seconds the rival's time is up, and now it is the best who is missing.
    server->advance(std::chrono::seconds(30));
    server->tick();
    tell(best, "fubenroom#lose");
    await(best, "fubenroom#gameresult");
    // That makes 340 seconds, more than five minutes since the beginning, and still he plays. His
    // own wait isn't counted from the time when he was there and his rival wasn't.
    server->advance(std::chrono::seconds(20));
    EXPECT_FALSE(await(best, "pvpfinalroom#initok")["islookon"]) << "he plays himself";
}

struct StandingsTest : testing::Test, TestWorld {};

TEST_F(StandingsTest, ALordIsTheSameOnEveryList) {
    Player& liu = enlist("liubei");
    liu.userinfo.set("lvl", 10);
    // The board is fetched once, and each of the top three must be found on it by his uid.
    const auto board = ask(liu, "user#zhanlirank")["ranklist"].items();
    ask(liu, "tt#enter")["top3"].each([&](auto&, const Value& lord) {
        const auto row = std::ranges::find(board, lord["uid"], [](const Value& one) { return one["uid"]; });
        ASSERT_NE(row, board.end());
        // Both pages about a lord are asked with the same entry, and must show the same hero.
        const auto hero = [&](const char* request) { return ask(liu, request, lord)["uinfo"]["force"]["hero"]; };
        for (const char* field : {"avatar", "lvl", "nickname", "zhanli"}) EXPECT_EQ(lord[field], (*row)[field]);
        EXPECT_EQ(hero("user#ttinfo"), hero("user#uinfo"));
    });
}

TEST_F(StandingsTest, ASeasonPaysWhatThePageNamesBesideTheCup) {
    Player& liu = enlist("liubei");
    const Value& ends = testRules().table("pvprankconf")["duan"];
    world.tick();
    // Each case is a number of tiers and the yuanbao expected, one number for each letter that
    // pays some.
    const struct {
        int climbed;  // tiers above the lowest
        std::vector<int> yuanbao;
    } cases[]{{0, {}}, {1, {10}}, {18, {780}}, {19, {888}}, {20, {888, 888}}};
    for (const auto& [climbed, yuanbao] : cases) {
        // The box is emptied so that letters from the seasons before aren't counted again.
        liu.records.set("mail", Value::list());
        // The end of a tier is where the next begins: ends[1] puts him one tier above the lowest.
        // For the lowest itself a cup of 1 will do.
        liu.records.set("pvprank", Value::map({{"cup", climbed ? ends[climbed] : Value(1)}}));
        control.advance(std::chrono::hours(31 * 24));
        world.tick();
        std::vector<int> paid;
        for (const Value& letter : liu.records["mail"].items()) {
            for (const auto& item : rewardsFrom(letter["bonus"]))
                if (item.kind == "yuanbao") paid.push_back(static_cast<int>(item.count));
        }
        // With 20 tiers there are two payments of 888. As the test of Season has it, one letter is
        // for the tier and one for the place among the legends.
        EXPECT_EQ(paid, yuanbao) << climbed;
    }
}

TEST_F(ArenaTest, AnAbandonedChallengeGoesOnOnlyAgainstItsFoe) {
    auto& liu = join("liubei01");
    const auto enemies = ask(liu, "tt#enter")["enemy"];
    const auto challenge = [&](int number) {
        EXPECT_EQ(ask(liu, "tt#start", enemies[number])["err"].toInt(), 0);
        // The whole message is returned as text, so that a foe can be found by his name wherever
        // it stands.
        return ink::toJson(await(liu, "ttroom#initok"));
    };
    EXPECT_NE(challenge(1).find(enemies[1]["nickname"].text()), std::string::npos);
    // Starting against the second foe ends the first challenge as lost. Starting against him once
    // more goes on with the same one.
    EXPECT_NE(challenge(2).find(enemies[2]["nickname"].text()), std::string::npos);
    challenge(2);
    const auto ladder = ask(liu, "tt#enter");
    // 15 - 1 = 14: the first challenge is spent, and the second costs nothing more by being taken
    // up again.
    EXPECT_EQ(ladder["remaincount"].toInt(), 14) << "the one under way isn't over";
    EXPECT_EQ(ladder["enemy"][1]["uid"], enemies[2]["uid"]) << "he is offered again";

    // Fourteen are over and the one under way is the fifteenth. A new foe is therefore refused,
    // while the battle already begun may go on.
    server->change(liu.account, [this](Player& player) { player.today(server->now())["tt"] = 14; });
    EXPECT_EQ(ask(liu, "tt#start", enemies[1])["err"].toInt(), kNoMoreToday);
    challenge(2);
}

TEST_F(ArenaTest, TheLadderIsClimbedAndPaid) {
    auto& liu = join("liubei01");
    auto& cao = join("caocao01");
    auto ladder = ask(liu, "tt#enter");
    EXPECT_EQ(ladder["myrank"].toInt(), 10001);
    EXPECT_EQ(ladder["remaincount"].toInt(), 15);
    ASSERT_EQ(ladder["enemy"].size(), 5u);
    EXPECT_TRUE(ladder["top3"][1].has("nickname"));

    const auto challenge = [&](Somebody& one, const Value& foe, bool wins) {
        EXPECT_EQ(ask(one, "tt#start", foe)["err"].toInt(), 0) << ink::toJson(foe);
        await(one, "ttroom#initok");
        server->change(one.account, [&](Player&) {});
        tell(one, wins ? "ttroom#auto" : "ttroom#lose");
        // Turn by turn: a clock that ran ahead of the server would bring the next day.
        const auto isAnswered = [&] { return !one.heard.empty(); };
        // Other messages are dropped until the result stands in front, where await takes it. When
        // nothing more is waiting, twenty seconds pass and a wake lets the server go on with the
        // battle.
        while (waitFor(isAnswered) && one.heard.front()["name"].text() != "ttroom#gameresult") {
            one.heard.pop_front();
            if (!one.heard.empty()) continue;
            server->advance(std::chrono::seconds(20));
            tell(one, "ttroom#wake");
        }
        return await(one, "ttroom#gameresult");
    };
    const auto setStrength = [this](const Somebody& one, int level, int stars) {
        server->change(one.account, [=](Player& player) {
            for (auto [cid, card] : player.force.getallcards()) {
                card.lvl = level;
                card.star = stars;
                // The loop works on a copy of each card, so without this the new strength would be
                // lost.
                player.force.addcard(card);
            }
        });
    };
    // The battles below are fought out by the game itself. Cards this far apart decide who wins,
    // so both sides must be set before a challenge.
    const auto strong = [&](const Somebody& one) { setStrength(one, 13, 8); };
    const auto weak = [&](const Somebody& one) { setStrength(one, 1, 0); };
    strong(liu);
    // Winning gives him the rank of the one he beat.
    const auto won = challenge(liu, ladder["enemy"][1], true);
    ASSERT_TRUE(won["win"]);
    const int rank = ladder["enemy"][1]["rank"].toInt();
    ladder = ask(liu, "tt#enter");
    EXPECT_EQ(ladder["myrank"].toInt(), rank);
    EXPECT_EQ(ladder["remaincount"].toInt(), 14);

    // Somebody takes his place, and he takes it back.
    const auto uid = ask(liu, "loading#loadplayerinfo")["userinfo"]["userid"];
    strong(cao);
    weak(liu);
    ASSERT_TRUE(challenge(cao, Value::map({{"uid", uid}, {"rank", rank}}), true)["win"]);
    // The two change places: cao came from 10001, behind all, and now liu stands there.
    EXPECT_EQ(ask(liu, "tt#enter")["myrank"].toInt(), 10001);
    const auto report = ask(liu, "tt#zhanbao")["history"][1];
    // The report holds his rank before and after, so the difference is the way down from rank to
    // 10001.
    EXPECT_EQ(report["r1"].toInt() - report["r2"].toInt(), rank - 10001);
    strong(liu);
    weak(cao);
    // The report alone has what is needed to strike back, even if the foe isn't among those
    // offered now.
    const auto revenge = Value::map({{"uid", report["uinfo"]["uid"]}, {"rank", report["uinfo"]["ttrank"]}});
    ASSERT_TRUE(challenge(liu, revenge, true)["win"]);
    EXPECT_EQ(ask(liu, "tt#enter")["myrank"].toInt(), rank);
    EXPECT_FALSE(challenge(liu, revenge, false)["win"]) << "also on one who stands behind all again";
    // A lost challenge doesn't cost him his rank.
    EXPECT_EQ(ask(liu, "tt#enter")["myrank"].toInt(), rank);

    // The best rank is set along with the present one, and 4500 is good enough for reward 11 but
    // not for reward 1.
    server->change(liu.account, [](Player& player) { player.records.child("tt").set("rank", 4500).set("best", 4500); });
    EXPECT_EQ(ask(liu, "tt#buy")["buycount"].toInt(), 1);
    EXPECT_EQ(ask(liu, "tt#buy")["err"].toInt(), 2031) << "his VIP level allows no more";
    EXPECT_FALSE(ask(liu, "tt#reqliansheng", index(1))["bonus"].empty());
    EXPECT_FALSE(ask(liu, "tt#reqtoprank", index(11))["bonus"].empty());
    EXPECT_EQ(ask(liu, "tt#reqtoprank", index(11))["err"].toInt(), 2008);
    EXPECT_EQ(ask(liu, "tt#reqtoprank", index(1))["err"].toInt(), 2007);
    EXPECT_FALSE(ask(liu, "tt#enter")["canboxreq"]);
    server->advance(std::chrono::hours(24));
    // The chest opens on the next day. The server may need a moment to get there, so he asks until
    // it does.
    EXPECT_TRUE(waitFor([&] { return static_cast<bool>(ask(liu, "tt#enter")["canboxreq"]); }));
    EXPECT_FALSE(ask(liu, "tt#boxreq")["bonus"].empty());
    EXPECT_FALSE(ask(liu, "tt#enter")["canboxreq"]);
}

TEST_F(ArenaTest, LeaderboardsListWhoPlaysAmongTheComputersLords) {
    auto& liu = join("liubei01");
    for (const char* board : {"user#pvprankrank", "user#pvptotalwinrank", "user#zhanlirank", "user#fubenreplayrank"}) {
        const auto reply = ask(liu, board);
        // A player without any results gets a full page and a place of his own.
        EXPECT_EQ(reply["ranklist"].size(), 50u) << board;
        EXPECT_GT(reply["myrank"].toInt(), 0) << board;
    }
    EXPECT_EQ(ask(liu, "bangpai#ranklist")["myrank"].toInt(), -1) << "he has no army group";
}

TEST(Season, PaysTheTierAndBringsPlayersTogether) {
    struct : TestWorld {
    } server;
    // Here the world is used without a server, so players are enlisted and their records changed
    // directly.
    Player& player = server.enlist("zhaoyun");
    server.world.tick();
    player.records.child("pvprank").set("cup", 3300);
    server.world.tick();
    // Counted after the second tick, so that what came before the season's end isn't taken for its
    // reward.
    const auto letters = player.records["mail"].size();
    server.control.advance(std::chrono::days(31));
    server.world.tick();
    EXPECT_EQ(player.records["mail"].size(), letters + 2) << "for the tier and for the place among the legends";
    // The new season starts him at 2200, below his 3300 but not from nothing.
    EXPECT_EQ(player.records["pvprank"]["cup"].toInt(), 2200);
}

TEST_F(ArenaTest, TheFirstStepsOpenOneStageAfterTheOther) {
    const auto stage = [](int xg) { return Value::map({{"dg", 1}, {"xg", xg}}); };
    auto& liu = join("liubei01");
    // Neither stage 2 nor its reward can be had while stage 1 is unbeaten.
    EXPECT_EQ(ask(liu, "tutrank#start", stage(2))["err"].toInt(), 2007);
    EXPECT_EQ(ask(liu, "tutrank#req", index(1))["err"].toInt(), 2007);
    ask(liu, "tutrank#start", stage(1));
    EXPECT_EQ(await(liu, "tutrankroom#initok")["playerheros"].size(), 2u);
    tell(liu, "tutrankroom#lose");
    EXPECT_FALSE(await(liu, "tutrankroom#gameresult")["win"]);
    // A battle that was lost doesn't open the reward.
    EXPECT_FALSE(ask(liu, "tutrank#enterroom")["reqs"][1]["canreq"]);

    // Three stages are marked as won without playing them. The second reward can then be claimed
    // on its own, and the third stays open.
    server->change("liubei01", [](Player& player) { player.records.child("tutrank").set("stages", 3); });
    const auto claimed = ask(liu, "tutrank#req", index(2));
    EXPECT_EQ(claimed["bonus"][1]["yuanbao"].toInt(), 20);
    EXPECT_TRUE(claimed["reqs"][2]["isreq"]);
    EXPECT_FALSE(claimed["reqs"][3]["isreq"]);
    EXPECT_EQ(ask(liu, "tutrank#req", index(2))["err"].toInt(), 2008);
    // With three stages won the fourth can be started, which shows that one opens the next.
    ask(liu, "tutrank#start", stage(4));
    await(liu, "tutrankroom#initok");
}

}  // namespace
}  // namespace shanhe::server
