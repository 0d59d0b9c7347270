/*
 * Checks that a change to players and shared records is stored whole or undone whole, whatever
 * goes wrong with the disk. The tests change a running world, make writing fail by putting folders
 * where files should go, or spoil files that were written. A second World over the same files then
 * shows what a restart would know. Requests go through ask, while trades use an Action directly,
 * whose keep() tells whether the change stands.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "ClearedChapters.h"
#include "TestWorld.h"
#include "base/Log.h"
#include "server/features/FeatureList.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

struct ActionTest : testing::Test, TestWorld {
    /// A trade, as a feature would make it.
    void trade(Action& action, int coin) {
        // Three records change together, two players and the market, so a change that was stored
        // in part would show.
        action.edit(liu).add("coin", -coin);
        action.edit(sun).add("coin", coin);
        action.edit("market").set("trades", world.shared["market"]["trades"].toInt() + 1);
    }
    /// Nothing can be written there any more.
    void block(const std::string& file) { std::filesystem::create_directories(folder / (file + ".new")); }
    // Removing works because the folder that block() made is still empty.
    void free(const std::string& file) { std::filesystem::remove(folder / (file + ".new")); }
    /// What a server that starts now would know.
    std::int64_t storedCoin(const Player& player) {
        // It reads the files anew, and whatever was left unfinished is finished on the way. So
        // calling this can itself write to the folder.
        World later(files, testRules(), allFeatures(), control, false, false);
        EXPECT_EQ(later.shared["market"], world.shared["market"]);
        return later.players.at("3", player.account).amount("coin");
    }

    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
    // Taken from liu but also used for sun's sums, so both have to start with the same amount.
    const std::int64_t coin = liu.amount("coin");
};

TEST_F(ActionTest, GivesWhatItTakes) {
    Action action(world);
    trade(action, 10);
    ASSERT_TRUE(action.keep());
    EXPECT_EQ(action.takeNews(sun)["userinfo"]["coin"].integer(), coin + 10);
    EXPECT_EQ(storedCoin(liu), coin - 10);
    EXPECT_EQ(storedCoin(sun), coin + 10);
}

TEST_F(ActionTest, AFullDiskUndoesAll) {
    const ink::log::Capture quiet([](auto, auto) {});
    // A change of several records fails as a whole when this file can't be written. A single
    // player's file that is blocked doesn't stop it: see WhatWasInterruptedIsFinishedLater.
    block("unfinished");
    Action action(world);
    trade(action, 10);
    EXPECT_FALSE(action.keep());
    EXPECT_EQ(liu.amount("coin"), coin);
    EXPECT_EQ(sun.amount("coin"), coin);
    EXPECT_TRUE(world.shared["market"].isNil());

    block("players/3/liubei.json");
    EXPECT_EQ(ask(liu, "user#changname", Value::map({{"name", "玄德"}}))["err"].toInt(), kNotKept);
    EXPECT_NE(liu.nickname(), "玄德");
}

TEST_F(ActionTest, WhatFollowsFromAChangeFailsWithIt) {
    const ink::log::Capture quiet([](auto, auto) {});
    Features faulty = allFeatures();
    // This runs as part of each change. It adds 5 before it throws, so the coins are back at their
    // start only if both the 10 and the 5 are undone.
    faulty.refresh = [](const World&, const Player&, Player& player) {
        player.add("coin", 5);
        throw std::runtime_error("a red dot");
    };
    World other(files, testRules(), faulty, control, false, false);
    // The other world has its own object for the same player, read from the files. The liu of the
    // fixture doesn't change with it.
    Player& same = other.players.at("3", "liubei");
    EXPECT_FALSE(other.change(same, [](Player& player) { player.add("coin", 10); }));
    EXPECT_EQ(same.amount("coin"), coin);
}

TEST_F(ActionTest, AClockThatWasWrongCostsNoStamina) {
    constexpr int kExtra = 200;
    const int full = stamina(sun, control.now(), world.rules);
    // The end lies five days ahead, which is taken for a clock that was wrong: he is left with
    // full stamina and keeps the 200 on top. The change below comes before he asks for anything,
    // and mustn't spoil that.
    sun.userinfo.set("tiliend", control.now() + 5 * kDay).set("fujiatili", kExtra);
    ASSERT_TRUE(world.change(sun, [](Player& player) { player.add("coin", 1); })) << "while he is away";
    ask(sun, "tili#enter");
    EXPECT_EQ(stamina(sun, control.now(), world.rules), full + kExtra);

    // One that is put right by a moment gives none, either.
    sun.userinfo.set("tiliend", control.now() + wholeRegrowth(sun, world.rules) + 2).set("fujiatili", 0);
    // Here the end is two seconds further off than regrowth from nothing takes. That counts as
    // empty and not as a wrong clock, so the sum is 0 and not full.
    ask(sun, "tili#enter");
    EXPECT_EQ(stamina(sun, control.now(), world.rules), 0);
}

TEST_F(ActionTest, AFullDiskUndoesWhatHappensInABattle) {
    const ink::log::Capture quiet([](auto, auto) {});
    const Value stage = Value::map({{"dg", 1}, {"xg", 1}});
    liu.userinfo.set("lvl", 17);
    // This request changes one player, and his own file is enough to refuse it.
    block("players/3/liubei.json");
    EXPECT_EQ(ask(liu, "fubenroom#start", stage)["err"].toInt(), kNotKept);
    free("players/3/liubei.json");
    const Value before = liu.userinfo;
    EXPECT_EQ(ask(liu, "fubenroom#start", stage)["err"].toInt(), 0);
    EXPECT_NE(liu.userinfo, before) << "he pays for the battle that he gets";

    EXPECT_EQ(ask(liu, "yuanzheng#start", Value::map({{"id", 1}}))["err"].toInt(), 0);
    // Looked up at each use, so that the test doesn't rely on the room or the battle staying the
    // same object after a request is undone.
    const auto& battle = [this]() -> const Battle& { return world.places.seats.at(&liu).room->battle(); };
    // The same move is sent twice. The refused one has to put the card back into the hand, 3
    // cards, or the second couldn't play it and leave 2.
    const Value move = Value::map({{"seq", battle().side(1).hand.front()->seq}, {"to", 2}});
    block("players/3/liubei.json");
    EXPECT_EQ(ask(liu, "yuanzheng#enter", move)["err"].toInt(), kNotKept);
    EXPECT_EQ(battle().side(1).hand.size(), 3u);
    free("players/3/liubei.json");
    EXPECT_EQ(ask(liu, "yuanzheng#enter", move)["err"].toInt(), 0);
    EXPECT_EQ(battle().side(1).hand.size(), 2u);
}

TEST_F(ActionTest, YesterdaysBattleIsNoneOfTodaysWay) {
    liu.userinfo.set("lvl", 17);
    // Starting again on the same day leads back into the battle under way, which the round number
    // shows. A new battle begins at the round kept in first.
    const auto goOn = [this] {
        EXPECT_EQ(ask(liu, "yuanzheng#start", Value::map({{"id", 1}}))["err"].toInt(), 0);
        return world.places.seats.at(&liu).room->battle().round();
    };
    const int first = goOn();
    ask(liu, "yuanzheng#begin");
    EXPECT_GT(goOn(), first);
    control.advance(std::chrono::hours(24));
    EXPECT_EQ(goOn(), first);
}

TEST_F(ActionTest, ABattleThatIsLeftHasCostWhatItCost) {
    liu.userinfo.set("lvl", 17);
    // Those who defend the way are better than he is.
    clearChapters(liu.campaign.fuben, 8);
    // Asks another world than the fixture's, and takes the data of the first reply.
    const auto enter = [](World& world, const char* page) {
        return world.handle(world.players.at("3", "liubei"), Value::map({{"name", page}}))[0]["data"];
    };
    ask(liu, "yuanzheng#start", Value::map({{"id", 1}}));
    const auto own = [this]() -> const Side& { return world.places.seats.at(&liu).room->battle().side(1); };
    // He plays his front card to one lane after the other and ends the round, until one of his own
    // cards has fallen. Replies aren't checked, as a lane may refuse the card.
    while (own().grave.empty()) {
        for (const int lane : {2, 3, 4, 5, 6})
            ask(liu, "yuanzheng#enter", Value::map({{"seq", own().hand.front()->seq}, {"to", lane}}));
        ask(liu, "yuanzheng#begin");
    }
    const auto fallen = own().grave.size();
    EXPECT_TRUE(ask(liu, "yuanzheng#enterroom")["deadcards"].empty()) << "he can still go on with it";
    {
        // A restarted server has no such battle to go on with. It counts as left, and the cards
        // that fell in it are lost.
        World later(files, testRules(), allFeatures(), control, false, false);
        EXPECT_EQ(enter(later, "yuanzheng#enterroom")["deadcards"].size(), fallen);
    }
    const Value foes = ask(liu, "tt#enter")["enemy"];
    // Starting against the second foe gives up the battle against the first.
    for (const int foe : {1, 2}) EXPECT_EQ(ask(liu, "tt#start", foes[foe])["err"].toInt(), 0);
    EXPECT_EQ(ask(liu, "yuanzheng#enterroom")["deadcards"].size(), fallen) << "he has begun another battle";

    const Value ladder = ask(liu, "tt#enter");
    // Of 15 challenges a day one is over, which leaves 14. The second is still under way, and its
    // foe is offered first.
    EXPECT_EQ(ladder["remaincount"].toInt(), 14) << "one of them isn't over";
    EXPECT_EQ(ladder["enemy"][1]["uid"], foes[2]["uid"]);
    World later(files, testRules(), allFeatures(), control, false, false);
    const Value lost = enter(later, "tt#enter");
    // After a restart the second is lost as well: 15 - 2 = 13, and two fought challenges open the
    // chest.
    EXPECT_EQ(lost["remaincount"].toInt(), 13);
    EXPECT_TRUE(lost["lianshengreqs"][1]["canreq"]) << "the chest for two";
}

TEST_F(ActionTest, WhatWasInterruptedIsFinishedLater) {
    const ink::log::Capture quiet([](auto, auto) {});
    block("players/3/sunquan.json");
    Action action(world);
    trade(action, 10);
    // The change stands although sun's file can't be written, because the whole of it is already
    // noted in "unfinished".
    ASSERT_TRUE(action.keep());
    EXPECT_NE(ask(liu, "user#changname", Value::map({{"name", "玄德"}}))["err"].toInt(), 0)
        << "nothing may overtake it";
    free("players/3/sunquan.json");
    // The world that is built here finishes the trade, so both sums are right although sun's file
    // was blocked when it was made.
    EXPECT_EQ(storedCoin(sun), coin + 10);
    EXPECT_EQ(storedCoin(liu), coin - 10);
}

TEST_F(ActionTest, WhatCannotBeReadForNowIsNotGivenUp) {
    const ink::log::Capture quiet([](auto, auto) {});
    // This time the folder stands in the place of the file itself. What it holds can't be read, so
    // a new change is refused rather than written over it.
    std::filesystem::create_directories(folder / "unfinished");
    Action early(world);
    trade(early, 10);
    EXPECT_FALSE(early.keep());
    std::filesystem::remove(folder / "unfinished");
    // The first action was undone when it failed, so the trade is made again from the start.
    Action later(world);
    trade(later, 10);
    EXPECT_TRUE(later.keep());
}

TEST_F(ActionTest, ARestartNeitherGivesBackNorTakesAway) {
    world.change(liu, [](Player& player) { player.userinfo.set("lvl", 30); });
    const auto stored = [&] {
        World later(files, testRules(), allFeatures(), control, false, false);
        return ink::toJson(later.players.at("3", liu.account).value(testRules()));
    };
    const auto foe = ask(liu, "tt#enter")["enemy"][1];
    const std::pair<const char*, Value> requests[] = {
        {"tt#start", foe},    {"yunyou#enter", {}},        {"yuanzheng#enterroom", {}},
        {"hunxia#enter", {}}, {"tt#duihuanshangdian", {}}, {"haohuacheckin#enter", {}},
    };
    // For each request the stored player must differ from before, or a restart would give back
    // what it cost. He must also equal the one in memory, or a restart would take something away.
    for (const auto& [request, data] : requests) {
        const auto before = stored();
        EXPECT_EQ(ask(liu, request, data)["err"].toInt(), 0) << request;
        EXPECT_NE(stored(), before) << request;
        EXPECT_EQ(stored(), ink::toJson(liu.value(testRules()))) << request;
    }
}

TEST_F(ActionTest, ADamagedFileCostsNobodyAnythingAndGivesNothingBack) {
    const ink::log::Capture quiet([](auto, auto) {});
    world.accounts.add("liubei", "passwd1");
    const char* files[] = {"players/3/liubei.json", "players/3/sunquan.json", "shared/market.json", "accounts.json"};
    for (const std::string& content : {std::string(), std::string("{\"userinfo\": {\"coin"), std::string(4096, '\0')}) {
        // A new trade comes before each kind of damage, so a copy that lags behind would show.
        // After the third round liu has 30 less, and a copy one trade old would say 20.
        Action action(world);
        trade(action, 10);
        ASSERT_TRUE(action.keep());
        for (const char* file : files) folder.write(file, content);
        EXPECT_EQ(storedCoin(liu), liu.amount("coin"));
        EXPECT_EQ(storedCoin(sun), sun.amount("coin"));
        EXPECT_TRUE(
            World(this->files, testRules(), allFeatures(), control, false, false).accounts.check("liubei", "passwd1"));
    }
    // The same file was damaged three times, and each time it was put aside under a name of its
    // own, so none replaces another.
    for (const char* aside : {".damaged", ".damaged-2", ".damaged-3"})
        EXPECT_TRUE(std::filesystem::exists(folder / (std::string(files[0]) + aside))) << aside;
}

TEST_F(ActionTest, WhatNothingCanMendIsTold) {
    std::string log;
    const ink::log::Capture capture([&](auto, std::string_view line) { log.append(line) += '\n'; });
    // The note of unfinished changes, the file and its copy are all emptied, so there is nothing
    // left to restore him from.
    for (const char* file : {"unfinished", "players/3/liubei.json", "players/3/liubei.json.copy"})
        folder.write(file, "");
    World later(files, testRules(), allFeatures(), control, false, false);
    EXPECT_NE(log.find("no sound copy of " + (folder / "players/3/liubei.json").string()), std::string::npos) << log;
    Player& again = later.players.at("3", "liubei");
    later.handle(again, Value::map({{"name", "login#reg"}}));
    // He gets a new number, higher than that of sun, who enlisted after him.
    EXPECT_GT(again.amount("userid"), sun.amount("userid")) << "what was said to the lost one isn't for him";
    EXPECT_EQ(again.records["mail"][1]["title"].text(), "旧存档已损坏");

    world.accounts.add("liubei", "passwd1");
    // With the accounts lost as well as their copy the world refuses to start, and the error names
    // the file. A lost player is replaced, but lost accounts are not.
    for (const char* file : {"accounts.json", "accounts.json.copy"}) folder.write(file, "[");
    try {
        World(files, testRules(), allFeatures(), control, false, false);
        FAIL() << "whoever registers next could take a player";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("accounts.json"), std::string::npos) << error.what();
    }
}

TEST_F(ActionTest, AFolderThatCannotBeWrittenToIsToldAtTheStart) {
    const ink::log::Capture quiet([](auto, auto) {});
    // The world tries this file when it is built, so the trouble shows at once and not at the
    // first change.
    block("probe");
    EXPECT_THROW(World(files, testRules(), allFeatures(), control, false, false), std::runtime_error);
}

}  // namespace
}  // namespace shanhe::server
