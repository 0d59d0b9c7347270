/*
 * Tests the sign-in from token to admission, with a real client on one side and LoginHost
 * computing the server's lines on the other. In shakeHands() the server greets, the client sends
 * its exchange value, the server answers, and the client then proves the secret and sends the
 * token; after that one line admits or refuses. The order is fixed, as host.answer() treats a line
 * by its place in it.
 */
#include <future>
#include <memory>
#include <optional>
#include <vector>

#include "base/Log.h"
#include "engine/net/Loopback.h"
#include "net/protocol/Crypto.h"
#include "net/protocol/Framing.h"
#include "net/protocol/LoginClient.h"
#include "net/protocol/LoginHost.h"

using namespace shanhe;
using namespace ink::test;

namespace {

// The separators @, & and : and a multi-byte character are in one field on purpose: they must come
// through the encoding whole.
const LoginToken kToken{"3", "liu", "a&b:c@三", "12", ""};

TEST(LoginToken, IsTextOfFourOrFiveFields) {
    LoginToken token{"3", "liu", "x", "12", ""};
    EXPECT_EQ(encodeToken(token), "bGl1@Mw==:eA==:MTI=");
    EXPECT_EQ(decodeToken(encodeToken(token)), token);
    // An empty fifth field is left out of the text altogether, and decoding four fields gives it
    // back empty.
    token.from = "1";
    EXPECT_EQ(encodeToken(token), "bGl1@Mw==:eA==:MTI=:MQ==");
    EXPECT_EQ(decodeToken(encodeToken(token)), token);
    for (const char* broken : {"", "bGl1", "bGl1@Mw==:eA==", "bGl1@Mw==:eA==:MTI=:MQ==:MQ==", "bGl1@Mw==:*:MTI="}) {
        EXPECT_EQ(decodeToken(broken), std::nullopt) << broken;
    }
}

struct LoginClientTest : testing::Test {
    LoginClientTest() {
        client = std::make_unique<LoginClient>(
            loop, "127.0.0.1", listener.port(), kToken,
            LoginClient::Handler{
                .onConnected = [this] { log += "connected "; },
                .onConnectFailure = [this] { log += "failure "; },
                .onClosed = [this] { log += "closed "; },
                .onLoginSuccess =
                    [this](const LoginToken& token, const std::string& id, const std::string& s) {
                        EXPECT_EQ(token, kToken);
                        log += "success ";
                        subid = id;
                        secret = s;
                    },
                .onLoginFailure = [this](int code) { log += "refused" + std::to_string(code) + ' '; }});
        client->connect();
        peer.emplace(listener.accept());
    }

    /// The client answers only when it is polled, so the server's reading waits in a thread of its own.
    std::string nextLine() {
        auto line = std::async(std::launch::async, [this] { return peer->readLine(); });
        // wait_for with zero seconds just asks whether the line is there, so the loop goes on
        // serving the client in between.
        EXPECT_TRUE(
            pollUntil(loop, [&] { return line.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
        return line.get();
    }
    /// Single bytes, each in a poll of its own.
    void trickle(const std::string& bytes) {
        for (const char byte : bytes) {
            peer->write({&byte, 1});
            loop.poll();
        }
    }
    void shakeHands() {
        trickle(host.greeting());
        // This answer goes back to the client; the two calls after it check the proof and take the
        // token, and their results are dropped.
        trickle(host.answer(nextLine()));
        host.answer(nextLine());
        host.answer(nextLine());
    }
    bool logs(std::string_view expected) {
        return pollUntil(loop, [&] { return log == expected; });
    }

    ink::Clock clock{ink::Clock::Kind::virtualTime};
    ink::NetLoop loop{clock};
    Listener listener;
    std::unique_ptr<LoginClient> client;
    std::optional<Peer> peer;
    LoginHost host;
    std::string log;
    std::string subid;
    std::string secret;
};

TEST_F(LoginClientTest, SignsInWithASecretThatBothSidesKnow) {
    shakeHands();
    EXPECT_EQ(host.token(), kToken);
    // The id holds a zero byte and a line break, which a protocol of lines could not carry unless
    // encoded.
    peer->write(LoginHost::admit(std::string("\0\n7", 3)));
    ASSERT_TRUE(logs("connected success closed ")) << log;
    EXPECT_EQ(subid, std::string("\0\n7", 3));
    EXPECT_EQ(secret, host.secret());
    EXPECT_TRUE(peer->atEnd());
}

TEST_F(LoginClientTest, ReportsARefusalAndThenTheClosing) {
    shakeHands();
    peer->write(LoginHost::refuse(403));
    EXPECT_TRUE(logs("connected refused403 closed ")) << log;
}

TEST_F(LoginClientTest, AnAnswerWithoutANumberIsARefusal) {
    shakeHands();
    peer->write("no\n");
    EXPECT_TRUE(logs("connected refused0 closed ")) << log;
}

TEST_F(LoginClientTest, AServerThatLeavesBeforeItsAnswerIsAConnectionFailure) {
    shakeHands();
    // After an answer the end is logged as "closed"; without one it counts as "failure" and no
    // "closed" follows.
    peer->close();
    EXPECT_TRUE(logs("connected failure ")) << log;
}

TEST_F(LoginClientTest, AServerThatTalksNonsenseIsAConnectionFailure) {
    std::vector<std::string> errors;
    const ink::log::Capture capture([&](ink::log::Level, std::string_view line) { errors.emplace_back(line); });
    trickle(host.greeting());
    nextLine();
    // Proper base64, but four characters hold at most three bytes and an exchange value has 256.
    peer->write("AA==\n");
    EXPECT_TRUE(logs("connected failure ")) << log;
    EXPECT_EQ(errors.size(), 1);
}

TEST(LoginHost, LetsNobodyInWithoutTheSecret) {
    const crypto::KeyExchange client;
    LoginHost host;
    host.answer(crypto::toBase64(client.value()));
    // The guess is well-formed base64, so it is the comparison with the real secret that throws,
    // before any token is taken.
    EXPECT_THROW(host.answer(crypto::toBase64(crypto::hmac64("guessed", "guessed"))), std::runtime_error);
    EXPECT_EQ(host.token(), std::nullopt);
}

}  // namespace
