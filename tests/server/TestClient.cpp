/*
 * Runs a server and a client in one process, so that a test can log in, enter the game and
 * exchange messages step by step. login stores the greeting and secret that enter needs; enter
 * opens the game connection, whose messages collect in a queue for receive, ask and playToTheEnd.
 * The client's callbacks run while waitFor polls the loop, so the queue doesn't grow between
 * waits.
 */
#include "TestClient.h"

#include <chrono>
#include <optional>
#include <thread>

#include "net/protocol/LoginClient.h"
#include "support/Wednesday.h"

namespace shanhe::server {

ServerTest::ServerTest() {
    start();
}
ServerTest::~ServerTest() {
    game.reset();
    server.reset();
}

void ServerTest::start(bool rich) {
    // The old connection and server go before a new server opens the same folder, so the two never
    // use its files at once.
    game.reset();
    server.reset();
    server = std::make_unique<Server>(
        testRules(), Server::Options{.folder = folder.path(), .ports = Server::kAnyPorts, .rich = rich});
    server->noteRequests();
    // Moves the clock by the difference, so a test begins at the same time whatever the machine's
    // clock says.
    server->advance(std::chrono::seconds(kWednesday - server->now()));
}

bool ServerTest::waitFor(const std::function<bool()>& condition) {
    // Twenty real seconds, which the server's own advance doesn't touch. The condition is tested
    // first, so one that already holds costs no wait.
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > deadline) return false;
        loop.poll();
        std::this_thread::yield();
    }
    return true;
}

ink::HttpReply ServerTest::fetch(std::uint16_t port, const std::string& address) {
    std::optional<ink::HttpReply> reply;
    const auto call = http.send(ink::HttpRequest::get(ink::join("http://127.0.0.1:", port, '/', address)),
                                [&](const ink::HttpReply& came) { reply = came; });
    EXPECT_TRUE(waitFor([&] { return reply.has_value(); })) << address;
    return reply.value_or(ink::HttpReply());
}

Value ServerTest::web(const std::string& address) {
    return ink::parseJsonOr(fetch(server->ports().web, address).body);
}

Value ServerTest::accounts(const std::string& address) {
    return ink::parseJsonOr(fetch(server->ports().accounts, address).body);
}

int ServerTest::login(const std::string& user, const std::string& password, const std::string& where) {
    // Becomes 200 on success, 0 without a connection, or else the server's refusal; -1 is returned
    // when none came in time. A refusal leaves the greeting and secret of an earlier login in
    // place.
    std::optional<int> code;
    LoginClient client(loop, "127.0.0.1", server->ports().login, {where, user, password, "tarnwick", ""},
                       {.onConnected = {},
                        .onConnectFailure = [&] { code = 0; },
                        .onClosed = {},
                        .onLoginSuccess =
                            [&](const LoginToken& token, const std::string& subid, const std::string& newSecret) {
                                greeting = {token.user, token.server, token.qudao, subid};
                                secret = newSecret;
                                code = 200;
                            },
                        .onLoginFailure = [&](int refusal) { code = refusal; }});
    client.connect();
    EXPECT_TRUE(waitFor([&] { return code.has_value(); }));
    return code.value_or(-1);
}

int ServerTest::enter() {
    std::optional<int> code;
    // Emptied before connecting, so that nothing from an earlier connection is read as news from
    // this one.
    messages.clear();
    closed = false;
    game = std::make_unique<MsgClient>(
        loop, "127.0.0.1", server->ports().game, greeting, secret,
        MsgClient::Handler{
            .onConnected = {},
            .onConnectFailure = [&] { code = 0; },
            .onClosed = [&] { closed = true; },
            .onShake = [&](int answer) { code = answer; },
            .onErr = [&](int answer) { code = answer; },
            .onContent = [this](const std::string&, const std::string& content) { messages.push_back(content); }});
    game->connect();
    EXPECT_TRUE(waitFor([&] { return code.has_value() || closed; }));
    const int answer = code.value_or(0);
    // The first handler refers to the local code, so it has to be replaced before this returns;
    // the new one touches only members.
    game->setHandler(
        {.onConnected = {},
         .onConnectFailure = {},
         .onClosed = [this] { closed = true; },
         .onShake = {},
         .onErr = {},
         .onContent = [this](const std::string&, const std::string& content) { messages.push_back(content); }});
    return answer;
}

void ServerTest::send(const std::string& name, Value data) {
    game->send(ink::toMessagePack(
        Value::map({{"name", name}, {"data", std::move(data)}, {"qudao", "tarnwick"}, {"language", language}})));
}

Value ServerTest::receive() {
    // Messages already queued are still handed out after the connection has closed; an empty Value
    // means there was none.
    EXPECT_TRUE(waitFor([this] { return closed || !messages.empty(); }));
    if (messages.empty()) return {};
    const auto content = std::move(messages.front());
    messages.pop_front();
    return ink::parseMessagePack(content);
}

Value ServerTest::ask(const std::string& name, Value data) {
    send(name, std::move(data));
    auto reply = receive();
    // The world talks whenever it likes.
    while (reply["name"].text().ends_with("chat")) reply = receive();
    // Other messages that nobody asked for, such as the sync after a change, fail here, so callers
    // take them with receive first.
    EXPECT_EQ(reply["name"].text(), name);
    return reply["data"];
}

Value ServerTest::playToTheEnd(const std::string& room) {
    send(room + "#auto");
    // A wake goes out before each message is read, up to the result of the battle. If the
    // connection closes first, the answer is empty.
    while (!closed) {
        // One too many does no harm.
        send(room + "#wake");
        const auto message = receive();
        if (message["name"].text() == room + "#gameresult") return message["data"];
    }
    return {};
}

void ServerTest::play() {
    // 1000 means that the account is unknown. Account and role are made only when they are absent,
    // so play also works after another start on the same folder.
    if (accounts(ink::join("login?id=", kUser))["code"].toInt() == 1000) server->addAccount(kUser, kPassword);
    ASSERT_EQ(login(), 200);
    ASSERT_EQ(enter(), 200);
    if (ask("login#login")["err"].toInt() != 0) {
        ASSERT_EQ(ask("login#reg")["err"].toInt(), 0);
    }
}

}  // namespace shanhe::server
