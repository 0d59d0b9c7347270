/*
 * Checks the joining, breaking up, buying and locking of tokens. Most tests go through a real
 * server and client: the fixture logs a player in, sets his goods on the server, and then sends
 * requests and compares what he has. The odds of a lucky joining need too many tries for that, so
 * they call the request's handler directly on a world in memory.
 */
#include "TestClient.h"
#include "TestWorld.h"
#include "rules/TokenRules.h"
#include "server/features/FeatureList.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Player.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

struct TokenServer : ServerTest {
    TokenServer() { play(); }

    /// Leaves the player nothing but these.
    void own(int lvl, int count, int yuanbao = 0) {
        server->change(kUser, [=](Player& player) {
            // A copy, because deltoken changes the map that the loop would otherwise walk through.
            const auto tokens = player.force.getalltokens();
            for (const auto& [cid, token] : tokens) player.force.deltoken(cid);
            giveTokens(player, lvl, count);
            player.userinfo.set("yuanbao", yuanbao);
        });
        // Takes the message that follows the change, so that it doesn't stand before the next
        // answer.
        receive();
    }
    /// What all usable tokens cost, in those of level 1.
    std::int64_t worth() {
        std::int64_t worth = 0;
        look([&](const Player& player) {
            // A token of level n counts as 2 to the power n - 1, so two of level 5 make 32.
            for (int lvl = 1; lvl <= TokenRules::kMaxLvl; ++lvl)
                worth += std::int64_t{usableTokens(player, lvl)} << (lvl - 1);
        });
        return worth;
    }
    int count(int lvl) {
        int count = 0;
        look([&](const Player& player) { count = usableTokens(player, lvl); });
        return count;
    }
    void look(const std::function<void(Player&)>& see) { server->change(kUser, see); }

    int err(const char* request, const Value& data) { return ask(request, data)["err"].toInt(); }
    Value join(const char* type, int first, int second) {
        return ask("force#tokencompound", Value::map({{"type", type}, {"lvl1", first}, {"lvl2", second}}));
    }
};

// Four of level 5 are worth 64. Joining two makes one of level 6, worth 32, and breaking up the
// other two makes four of level 4, worth 32 together.
TEST_F(TokenServer, JoiningAndBreakingUpKeepWhatTokensAreWorth) {
    own(5, 4);
    const auto before = worth();
    const Value joined = join("common", 5, 5);
    EXPECT_TRUE(joined["ok"] && joined["result"]);
    EXPECT_EQ(joined["lvl"].toInt(), 6);
    EXPECT_EQ(joined["type"].text(), "common");
    const Value broken = ask("force#tokendecomposes", Value::map({{"lvl", 5}, {"count", 2}}));
    EXPECT_EQ(broken["finished"].toInt(), 2);
    EXPECT_EQ(broken["lvl"].toInt(), 4);
    EXPECT_EQ(count(4), 4);
    EXPECT_EQ(worth(), before);
}

TEST(TokenLuck, CostsALittleInTheLongRunAndNothingAtTheTop) {
    TestWorld test;
    test.world.random = ink::Random(7);
    Player player(testRules());
    Action action(test.world);
    const std::string name = "force#tokencompound";
    // Pays two tokens for one lucky joining and returns the level it gave, or 0 for a failure. The
    // gain is taken away again, so that it can't pay for a later try.
    const auto join = [&](int lvl) {
        giveTokens(player, lvl, 2);
        const Value data = Value::map({{"type", "luck"}, {"lvl1", lvl}, {"lvl2", lvl}});
        Call call{action, test.world, player, name, data};
        const Value reply = allFeatures().requests.at(name)(call);
        const int risen = reply["result"] ? reply["lvl"].toInt() : 0;
        if (risen) takeTokens(player, risen);
        return risen;
    };
    constexpr int kTries = 100000;
    double back = 0;
    for (int i = 0; i < kTries; ++i) {
        // Counted in tokens of level 3: a level 4 adds 2, a level 5 adds 4. Two were paid, so an
        // average of 1.78 is a loss of about a ninth.
        if (const int risen = join(3)) back += 1 << (risen - 3);
    }
    // In tokens of the level that two were paid of.
    EXPECT_NEAR(back / kTries, 1.78, 0.03);
    // At level 13 luck plays no part: two of them give a level 14 each time.
    for (int i = 0; i < 100; ++i) EXPECT_EQ(join(13), 14);
}

TEST_F(TokenServer, WhatCannotBeDoneTakesNothing) {
    own(18, 2, 99);
    // Level 18 can't be joined further, unlike levels don't join, and level 4 isn't owned; each
    // has its own error.
    EXPECT_EQ(join("common", 18, 18)["err"].toInt(), 2012);
    EXPECT_EQ(join("common", 17, 18)["err"].toInt(), 2011);
    EXPECT_EQ(join("luck", 4, 4)["err"].toInt(), 2010);
    // Three where two are owned, none, a negative number, a level with nothing below it, and a
    // level that doesn't exist.
    for (const auto& [lvl, number] : {std::pair{18, 3}, {18, 0}, {18, -1}, {1, 1}, {-5, 1}})
        EXPECT_EQ(err("force#tokendecomposes", Value::map({{"lvl", lvl}, {"count", number}})), 2009) << lvl;
    for (const auto& [item, number] : {std::pair{1, 0}, {1, 100}, {13, 1}, {0, 1}, {1, -1}})
        EXPECT_EQ(err("force#tokenbuy", Value::map({{"id", item}, {"num", number}})), 2009) << item;
    // The order itself is valid, but 99 yuanbao don't pay for it.
    EXPECT_EQ(err("force#tokenbuy", Value::map({{"id", 1}, {"num", 20}})), 2001);
    EXPECT_EQ(count(18), 2);

    // Nine cost 90, which leaves 9 of the 99. It also shows that the refusals above took no
    // yuanbao.
    EXPECT_EQ(err("force#tokenbuy", Value::map({{"id", 2}, {"num", 9}})), 0);
    EXPECT_EQ(count(2), 9);
    look([](Player& player) { EXPECT_EQ(player.amount("yuanbao"), 9); });
}

TEST_F(TokenServer, LockedTokensStay) {
    own(7, 3);
    look([](Player& player) {
        const auto cids = giveTokens(player, 7, 1);
        player.force.setteamtokens(2, {0, cids[0]});
        const auto locked = lockTokens(player, 7, 1);
        ASSERT_EQ(locked.size(), 1u);
        EXPECT_NE(locked[0], cids[0]) << "what no team carries goes first";
        // Only three of the four are still unlocked. Asking for four locks none, rather than as
        // many as there are.
        EXPECT_TRUE(lockTokens(player, 7, 4).empty());
        // Spare tokens go first here too, so the one in team 2 outlasts this and is taken only by
        // the next call.
        EXPECT_TRUE(takeTokens(player, 7, 2));
        EXPECT_TRUE(player.force.get_my_token_by_cid(cids[0]));
        EXPECT_TRUE(takeTokens(player, 7, 1));
        EXPECT_FALSE(takeTokens(player, 7, 1)) << "the last one is locked";
        const int next = giveTokens(player, 7, 1)[0];
        EXPECT_GT(next, cids[0]) << "no cid comes back";
        unlockToken(player, locked[0]);
        // The unlocked token and the new one.
        EXPECT_EQ(usableTokens(player, 7), 2);
    });
}

}  // namespace
}  // namespace shanhe::server
