/*
 * Tests how an account becomes a connected player: login() proves the account and leaves a
 * greeting and a secret behind, and enter() presents them to the game server. Google players first
 * have a login confirmed over the web. The last test has the same player connect twice and checks
 * that the earlier connection is told and closed.
 */
#include "TestClient.h"

namespace shanhe::server {
namespace {

TEST_F(ServerTest, AdmitsWhoeverProvesTheAccount) {
    server->addAccount(kUser, kPassword);
    EXPECT_EQ(login(kUser, "wrong1"), 401);
    EXPECT_EQ(login("nobody", kPassword), 401);
    EXPECT_EQ(login(kUser, kPassword, "99"), 404);
    EXPECT_EQ(login(kUser, kPassword, "1"), 503) << "a server under maintenance";
    ASSERT_EQ(login(), 200);
    EXPECT_EQ(enter(), 200);
}

TEST_F(ServerTest, RefusesAGreetingThatTheLoginDidNotSign) {
    server->addAccount(kUser, kPassword);
    server->addAccount("caocao", "weiwudi");
    ASSERT_EQ(login(), 200);
    // Restored before each new attempt, so that just one thing is wrong at a time. The secret is
    // altered last because it isn't put back.
    const auto mine = greeting;

    greeting.user = "caocao";
    EXPECT_EQ(enter(), 401) << "another player's name";
    greeting = mine;
    greeting.server = "2";
    EXPECT_EQ(enter(), 401) << "another server";
    greeting = mine;
    secret += 'x';
    EXPECT_EQ(enter(), 401) << "another secret";
}

TEST_F(ServerTest, APlayerOfGooglesLogsInWithTheTokenThatOnlyHeKnows) {
    const auto confirm = [this](const char* id) {
        return web(ink::join("google_native_login?qudao=google&login_type=2&user_name=liu&email=&uid=", id))["err"]
            .toInt();
    };
    server->addAccount(kUser, kPassword);
    EXPECT_NE(confirm(kUser), 0) << "who has a password needs it";
    // Nothing has been confirmed for this id yet.
    EXPECT_EQ(login("109876543210", "token"), 401);
    EXPECT_EQ(confirm("109876543210"), 0);
    EXPECT_EQ(accounts("reg?id=109876543210&pwd=thief01")["code"].toInt(), 1001) << "the name is taken before he plays";
    for (const char* token : {"token", "another"}) {
        EXPECT_EQ(confirm("109876543210"), 0);
        EXPECT_EQ(login("109876543210", token), 200);
        EXPECT_EQ(login("109876543210", token), 401) << "each confirmation is good for one login";
    }
    ASSERT_EQ(confirm("109876543210"), 0);
    ASSERT_EQ(login("109876543210", "token"), 200);
    ASSERT_EQ(enter(), 200);
    ask("login#reg");
    EXPECT_EQ(accounts("reg?id=109876543210&pwd=thief01")["code"].toInt(), 1001);
}

TEST_F(ServerTest, TheLatestConnectionOfAPlayerCounts) {
    play();
    // Moved out and kept alive, so that play() opens a second connection while the first is still
    // up and can be listened to.
    const auto first = std::move(game);
    bool dropped = false, isTold = false;
    first->setHandler({.onConnected = {},
                       .onConnectFailure = {},
                       .onClosed = [&] { dropped = true; },
                       .onShake = {},
                       .onErr = {},
                       .onContent =
                           [&](auto&, const std::string& last) {
                               // Each message overwrites the flag, so it ends up true only if the
                               // notice was the last thing sent.
                               isTold = ink::parseMessagePack(last)["name"].text() == "login#replaced";
                           }});
    play();
    EXPECT_TRUE(waitFor([&] { return dropped; }));
    EXPECT_TRUE(isTold) << "or he would look for a fault in his network";
    EXPECT_TRUE(ask("heartbeat").has("t"));
}

}  // namespace
}  // namespace shanhe::server
