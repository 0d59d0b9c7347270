#include <gtest/gtest.h>

#include <filesystem>

#include "TestWorld.h"
#include "base/Log.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

struct ActionTest : testing::Test, TestWorld {
    /// A trade, as a feature would make it.
    void trade(Action& action, int coin) {
        action.edit(liu).add("coin", -coin);
        action.edit(sun).add("coin", coin);
        action.edit("market").set("trades", world.shared["market"]["trades"].toInt() + 1);
    }
    /// Nothing can be written there any more.
    void block(const std::string& file) { std::filesystem::create_directories(folder / (file + ".new")); }
    void free(const std::string& file) { std::filesystem::remove(folder / (file + ".new")); }
    /// What a server that starts now would know.
    std::int64_t storedCoin(const Player& player) {
        World later(files, testRules(), control, false, false);
        EXPECT_EQ(later.shared["market"], world.shared["market"]);
        return later.players.at("3", player.account).amount("coin");
    }

    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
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

TEST_F(ActionTest, WhatWasInterruptedIsFinishedLater) {
    const ink::log::Capture quiet([](auto, auto) {});
    block("players/3/sunquan.json");
    Action action(world);
    trade(action, 10);
    ASSERT_TRUE(action.keep());
    EXPECT_NE(ask(liu, "user#changname", Value::map({{"name", "玄德"}}))["err"].toInt(), 0)
        << "nothing may overtake it";
    free("players/3/sunquan.json");
    EXPECT_EQ(storedCoin(sun), coin + 10);
    EXPECT_EQ(storedCoin(liu), coin - 10);
}

TEST_F(ActionTest, ARestartNeitherGivesBackNorTakesAway) {
    world.change(liu, [](Player& player) { player.userinfo.set("lvl", 30); });
    const auto stored = [&] {
        World later(files, testRules(), control, false, false);
        return ink::toJson(later.players.at("3", liu.account).value(testRules()));
    };
    const auto foe = ask(liu, "tt#enter")["enemy"][1];
    const std::pair<const char*, Value> requests[] = {
        {"tt#start", foe},    {"yunyou#enter", {}},        {"yuanzheng#enterroom", {}},
        {"hunxia#enter", {}}, {"tt#duihuanshangdian", {}}, {"haohuacheckin#enter", {}},
    };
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
        Action action(world);
        trade(action, 10);
        ASSERT_TRUE(action.keep());
        for (const char* file : files) folder.write(file, content);
        EXPECT_EQ(storedCoin(liu), liu.amount("coin"));
        EXPECT_EQ(storedCoin(sun), sun.amount("coin"));
        EXPECT_TRUE(World(this->files, testRules(), control, false, false).accounts.check("liubei", "passwd1"));
    }
    for (const char* aside : {".damaged", ".damaged-2", ".damaged-3"})
        EXPECT_TRUE(std::filesystem::exists(folder / (std::string(files[0]) + aside))) << aside;
}

TEST_F(ActionTest, WhatNothingCanMendIsTold) {
    std::string log;
    const ink::log::Capture capture([&](auto, std::string_view line) { log.append(line) += '\n'; });
    for (const char* file : {"unfinished", "players/3/liubei.json", "players/3/liubei.json.copy"})
        folder.write(file, "");
    World later(files, testRules(), control, false, false);
    EXPECT_NE(log.find("no sound copy of " + (folder / "players/3/liubei.json").string()), std::string::npos) << log;
    Player& again = later.players.at("3", "liubei");
    later.handle(again, Value::map({{"name", "login#reg"}}));
    EXPECT_GT(again.amount("userid"), sun.amount("userid")) << "what was said to the lost one isn't for him";
    EXPECT_EQ(again.records["mail"][1]["title"].text(), "旧存档已损坏");

    world.accounts.add("liubei", "passwd1");
    for (const char* file : {"accounts.json", "accounts.json.copy"}) folder.write(file, "[");
    try {
        World(files, testRules(), control, false, false);
        FAIL() << "whoever registers next could take a player";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("accounts.json"), std::string::npos) << error.what();
    }
}

TEST_F(ActionTest, AFolderThatCannotBeWrittenToIsToldAtTheStart) {
    const ink::log::Capture quiet([](auto, auto) {});
    block("probe");
    EXPECT_THROW(World(files, testRules(), control, false, false), std::runtime_error);
}

}  // namespace
}  // namespace shanhe::server
