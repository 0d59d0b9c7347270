/*
 * Drives a server through a client's connections and has it hold, split, repeat, refuse, garble or
 * cut the reply that goes by a given name. A test arms the fault first, sends its request second
 * and then looks at what reaches the client. heal() lifts a fault, for one name or, without a
 * name, for all of them. The last tests act from the server's side instead: they edit a player,
 * move the clock, push messages and drop connections.
 */
#include "TestClient.h"
#include "server/kept/Player.h"

namespace shanhe::server {
namespace {

constexpr char kName[] = "loading#loadtut";

TEST_F(ServerTest, HoldsAReplyWhileOthersPass) {
    play();
    server->hold(kName);
    // send() does not wait for an answer, so the heartbeat can pass while this reply is held;
    // ask() would wait for the reply itself.
    send(kName);
    EXPECT_TRUE(ask("heartbeat").has("t"));
    EXPECT_EQ(server->requests(kName).size(), 1u);
    server->release(kName);
    EXPECT_EQ(receive()["name"].text(), kName);
}

TEST_F(ServerTest, AHeldGreetingKeepsEverythingBehindIt) {
    server->addAccount(kUser, kPassword);
    ASSERT_EQ(login(), 200);
    // The hold comes before connect(), and the heartbeat leaves from onConnected, so it is on its
    // way while the greeting is still unanswered.
    server->hold("game:shake");
    game = std::make_unique<MsgClient>(loop, "127.0.0.1", server->ports().game, greeting, secret, MsgClient::Handler());
    int code = 0;
    game->setHandler(
        {.onConnected = [&] { send("heartbeat"); },
         .onConnectFailure = {},
         .onClosed = {},
         .onShake = [&](int answer) { code = answer; },
         .onErr = [&](int answer) { code = answer; },
         .onContent = [&](const std::string&, const std::string& content) { messages.push_back(content); }});
    game->connect();
    // Releasing makes sense only once the greeting has reached the server, hence the wait.
    ASSERT_TRUE(waitFor([&] { return !server->requests("game:shake").empty(); }));
    server->release("game:shake");
    EXPECT_EQ(receive()["name"].text(), "heartbeat");
    // onShake and onErr both write code, which began as 0; 200 means the greeting was answered,
    // although the heartbeat was sent before that answer.
    EXPECT_EQ(code, 200);
}

TEST_F(ServerTest, SpoilsAReply) {
    play();
    server->split(kName);
    EXPECT_TRUE(ask(kName).has("tutinfo"));
    server->heal(kName);

    // ask() takes one copy of the answer, and the receive() after it finds the other.
    server->repeat(kName, 2);
    ask(kName);
    EXPECT_EQ(receive()["name"].text(), kName);
    server->heal(kName);

    server->refuse(kName, 1016);
    EXPECT_EQ(ask(kName)["err"].toInt(), 1016);
    // refuse() puts the code into the answer's data, which ask() returns. refuseWhole() puts it at
    // the top of the message, so receive() has to read it.
    server->refuseWhole(kName, 1016);
    send(kName);
    EXPECT_EQ(receive()["err"].text(), "1016");
    server->heal(kName);

    server->garble(kName);
    send(kName);
    EXPECT_THROW(receive(), ink::ParseError);
    server->heal(kName);

    server->cut(kName, 5);
    send(kName);
    // A reply cut short gives nil, where a garbled one throws.
    EXPECT_TRUE(receive().isNil());
}

TEST_F(ServerTest, BreaksTheHandshakesAtEveryStep) {
    server->addAccount(kUser, kPassword);
    // login() gives 0 when a step breaks off before any code arrives, and the code itself when the
    // server refuses. Each step is healed within the loop, so that the next round gets as far as
    // its own.
    for (const char* step : {"login:challenge", "login:exchange", "login:result"}) {
        server->cut(step, 2);
        EXPECT_EQ(login(), 0) << step;
        server->heal(step);
    }
    server->refuse("login:result", 403);
    EXPECT_EQ(login(), 403);
    server->heal();
    ASSERT_EQ(login(), 200);
    server->cut("game:shake", 3);
    EXPECT_EQ(enter(), 0);
    server->heal();
    // The earlier login still serves: no second login() is needed after the broken greeting.
    EXPECT_EQ(enter(), 200);
}

TEST_F(ServerTest, SpoilsWebAnswers) {
    const auto gate = [&] { return fetch(server->ports().web, "api/gate/query"); };
    server->refuse("api/gate/query", 500);
    EXPECT_EQ(gate().status, 500);
    server->heal();
    server->garble("api/gate/query");
    EXPECT_TRUE(ink::parseJsonOr(gate().body).isNil());
    server->heal();
    server->cut("api/gate/query", 120);
    EXPECT_FALSE(gate().completed());
    server->heal();
    server->answer("login", ink::parseJson(R"({"code": 1003, "fh_time": 90061})"));
    EXPECT_EQ(accounts("login?id=x&pwd=y")["fh_time"].toInt(), 90061);
}

TEST_F(ServerTest, TellsAPlayerWhatATestChanged) {
    EXPECT_FALSE(server->change(kUser, [](Player&) {}));
    play();
    EXPECT_TRUE(server->change(kUser, [](Player& player) {
        player.tips.insert("H:MAIL");
        player.userinfo.set("coin", 7);
    }));
    // The news holds the changed coin alone, not the whole userinfo.
    const auto news = receive()["data"]["sync"];
    EXPECT_EQ(news["userinfo"], Value::map({{"coin", 7}}));
    const auto tips = ink::toJson(news["tip"]);
    EXPECT_NE(tips.find("H:MAIL"), std::string::npos) << tips;
}

TEST_F(ServerTest, ABattleThatBreaksDownLeavesTheOthersTheirTime) {
    play();
    send("tutrank#start", Value::map({{"dg", 1}, {"xg", 1}}));
    // No frame holds so much.
    server->answer("tutrankroom#wake", Value(std::string(70000, 'x')));
    server->advance(std::chrono::seconds(600));
    const ink::log::Capture quiet([](auto, auto) {});
    server->tick();
    server->heal();
    Value message;
    // An empty message has no such name, so the loop starts; it ends with the battle's end or
    // fails on the first nil.
    while (message["name"].text() != "tutrankroom#gameover") {
        server->advance(std::chrono::seconds(60));
        message = receive();
        ASSERT_FALSE(message.isNil());
    }
}

TEST_F(ServerTest, PushesAndDropsConnections) {
    play();
    server->push(Value::map({{"name", "syschat"}, {"data", Value::map({{"n", 1}})}}), "somebody else");
    server->push(Value::map({{"name", "syschat"}, {"data", Value::map({{"n", 2}})}}), kUser);
    // The first message he gets has n = 2, so the one for somebody else did not come to him.
    EXPECT_EQ(receive()["data"]["n"].toInt(), 2);
    server->cutConnections();
    EXPECT_TRUE(waitFor([this] { return closed; }));
}

}  // namespace
}  // namespace shanhe::server
