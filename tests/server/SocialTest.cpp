#include <gtest/gtest.h>

#include "TestWorld.h"
#include "net/protocol/GameGreeting.h"
#include "server/Chatter.h"
#include "server/Deletion.h"

namespace shanhe::server {
namespace {

struct SocialTest : testing::Test, TestWorld {
    Player& liu = enlist("liubei");
    Player& sun = enlist("sunquan");
};

TEST_F(SocialTest, ALetterGivesOnce) {
    const Value letter = ask(liu, "mail#load")["box"][1];
    const auto coin = liu.amount("coin");
    const Value opened = ask(liu, "mail#req", Value::map({{"id", letter["_id"]}}));
    EXPECT_TRUE(opened["box"].empty());
    EXPECT_GT(liu.amount("coin"), coin);
    const auto after = liu.amount("coin");
    EXPECT_NE(ask(liu, "mail#req", Value::map({{"id", letter["_id"]}}))["err"].toInt(), 0);
    EXPECT_EQ(liu.amount("coin"), after);
    EXPECT_FALSE(liu.tips.contains("H:MAIL"));
}

TEST_F(SocialTest, TheWorldHearsWhoPaysAndIsOldEnough) {
    const auto say = [&](const char* text) {
        return ask(liu, "msg#chat", Value::map({{"text", text}, {"ch", 1}, {"wordcost", 5}}))["err"].toInt();
    };
    EXPECT_EQ(say("天下"), 1016);
    liu.userinfo.set("lvl", 15);
    const auto yuanbao = liu.amount("yuanbao");
    EXPECT_EQ(say("天下"), 0);
    EXPECT_EQ(liu.amount("yuanbao"), yuanbao - 5);
    EXPECT_NE(say("混蛋"), 0);
    EXPECT_NE(say(""), 0);
    EXPECT_NE(say(std::string(37, 'a').c_str()), 0);
    EXPECT_EQ(liu.amount("yuanbao"), yuanbao - 5);
}

TEST_F(SocialTest, AnInvitationBindsOnceAndCountsTheFriend) {
    sun.userinfo.set("lvl", 20);
    const std::string code = ask(sun, "friendtask#enter")["code"].text();
    ASSERT_EQ(code.size(), 12u);
    const Value found = ask(liu, "user#friendinfo", Value::map({{"uid", code.substr(3)}}));
    EXPECT_EQ(found["uinfo"]["force"]["hero"]["lvl"].toInt(), 20);
    const Value invite = Value::map({{"uid", code}});
    EXPECT_FALSE(ask(liu, "friendtask#invite", invite)["bonus"].empty());
    EXPECT_EQ(ask(liu, "friendtask#invite", invite)["err"].toInt(), kAlreadyTaken);
    EXPECT_EQ(ask(sun, "friendtask#invite", invite)["err"].toInt(), 15003) << "nobody invites himself";
    liu.userinfo.set("lvl", 20);
    const Value claim = Value::map({{"index", 1}, {"idx", 1}});
    EXPECT_FALSE(ask(sun, "friendtask#req", claim)["bonus"].empty());
    EXPECT_EQ(ask(sun, "friendtask#req", claim)["err"].toInt(), kAlreadyTaken);
}

TEST_F(SocialTest, OnlyHisOwnLoginDeletesAPlayer) {
    const std::string secret = "secret01";
    world.accounts.add("liubei", "passwd1");
    world.logins["7"] = {{"3", "liubei", "", "", ""}, secret};
    const auto told = [&](const std::string& proof) {
        return deleteAccount(world, {.query = {{"uid", liu.userinfo["userid"].text()}}, .proof = proof})["msg"].text();
    };
    GameGreeting claim{"liubei", "3", "delete_account", "7"};
    GameGreeting game = claim;
    game.qudao = "12";
    EXPECT_NE(told(""), "success");
    EXPECT_NE(told(claim.signedWith("guess001")), "success");
    EXPECT_NE(told(game.signedWith(secret)), "success") << "what opened the game connection may have been overheard";
    EXPECT_TRUE(liu.hasRole());
    EXPECT_EQ(told(claim.signedWith(secret)), "success");
    EXPECT_FALSE(liu.hasRole());
    EXPECT_FALSE(world.accounts.has("liubei"));
    EXPECT_TRUE(sun.hasRole());
}

}  // namespace
}  // namespace shanhe::server
