/*
 * Takes a new player through the whole way in, against a server running inside the test: login,
 * game connection, loading and renaming. LoginClient's success callback opens the game connection
 * with the token it got, and the handler's onShake tells the test that requests may begin. From
 * then on each request waits for the answer of the same name. The fixture's own listener and peer
 * are not used.
 */
#include "Connected.h"
#include "net/Reply.h"
#include "net/protocol/LoginClient.h"
#include "server/Server.h"
#include "server/world/Words.h"

namespace shanhe {
namespace {

/// The connection against the local server, whose messages are shaped like the real one's.
TEST_F(Connected, ANewPlayerIsLoadedAndRenamed) {
    using namespace server;
    readWords(gameFiles());
    // The ports are not fixed, so they have to be read from local.ports().
    Server local(rules, {.folder = folder / "server", .ports = Server::kAnyPorts});
    local.addAccount("liu", "secret");
    accounts.setLastServerId("3", "三区");

    ink::Ref<ink::Watched> screen(dispatcher);
    std::string answered;
    std::string session;
    bool shaken = false;
    server.setHandler(screen, {.onContent =
                                   [&](const std::string&, const Value& message) {
                                       // A heartbeat can arrive between a request and its answer
                                       // and must not overwrite the name being waited for.
                                       if (message["name"].text() != "heartbeat") answered = message["name"].text();
                                   },
                               .onShake = [&] { shaken = true; }});
    LoginClient login(
        loop, "127.0.0.1", local.ports().login, {"3", "liu", "secret", "tarnwick", ""},
        {.onLoginSuccess = [&](const LoginToken& token, const std::string& subid, const std::string& secret) {
            server.connect("127.0.0.1", local.ports().game, {token.user, token.server, token.qudao, subid}, secret);
        }});
    login.connect();
    ASSERT_TRUE(ink::test::pollUntil(loop, [&] { return shaken; }));

    const auto ask = [&](const std::string& name, Value data = {}) {
        // Cleared before sending, so that an older answer of the same name can't end the wait.
        answered.clear();
        server.send(name, std::move(data));
        EXPECT_TRUE(ink::test::pollUntil(loop, [&] { return answered == name; })) << name;
    };
    ask("login#login");
    ask("login#reg");
    // Drops what login and registration asked for, so the check below sees only the loading.
    desk.took();
    for (const char* part : {"equp", "playerinfo", "force", "token", "skill", "medal", "card", "hun", "sm", "fuben",
                             "zwfuben", "tutfuben", "jyfuben", "activity", "tut"}) {
        ask(std::string("loading#load") + part);
    }
    ask("bangpai#enter");
    ask("loading#loadhotpoint");
    // The comparison is exact: one error toast from any part would add a line.
    EXPECT_EQ(desk.took(), "restart tutorial\n") << "no step ends in an error";
    EXPECT_GT(user.userid, 0);
    EXPECT_GT(force.get_team_zhanli(user.lvl, force.getAttackTeamNO()), 0);
    EXPECT_FALSE(force.getallequps().empty());
    EXPECT_FALSE(campaign.fuben.entries().empty());

    ask("user#changname", Value::map({{"name", "卧龙"}}));
    EXPECT_EQ(user.nickname, "卧龙");
    EXPECT_EQ(desk.took(), "step rename\nrole created\n");
}

}  // namespace
}  // namespace shanhe
