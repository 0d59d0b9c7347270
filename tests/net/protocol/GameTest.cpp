/*
 * Tests the signed greeting and the framed client that sends it. The fixture connects a real
 * client over loopback, reads its greeting and then plays the server by writing frames by hand;
 * callbacks append to one log whose exact text is the expectation. The first frame from the server
 * is its verdict, and the frames after an accepted one are content.
 */
#include <memory>
#include <optional>

#include "engine/net/Loopback.h"
#include "net/protocol/MsgClient.h"

using namespace shanhe;
using namespace ink::test;

namespace {

// The last field holds a zero byte and three separators, to prove that fields are encoded before
// they are joined. The length 4 keeps the string from ending at the zero.
const GameGreeting kGreeting{"liu", "3", "12", std::string("\0:#&", 4)};

TEST(GameGreeting, IsSignedAndReadBack) {
    const auto body = kGreeting.signedWith("secret");
    EXPECT_EQ(body.substr(0, body.find(':')), "bGl1@Mw==#MTI=&ADojJg==");
    EXPECT_EQ(readGreeting(body), kGreeting);
    EXPECT_TRUE(isSignedWith(body, "secret"));
    EXPECT_FALSE(isSignedWith(body, "other"));
    EXPECT_FALSE(isSignedWith("x" + body, "secret"));
    for (const char* broken : {"", ":", "bGl1@Mw==#MTI=", "bGl1@Mw==#*&ADojJg==:AA=="}) {
        EXPECT_EQ(readGreeting(broken), std::nullopt) << broken;
        EXPECT_FALSE(isSignedWith(broken, "secret")) << broken;
    }
}

struct MsgClientTest : testing::Test {
    MsgClientTest() { open(); }

    // Waits for exactly "connected ", so the log must be empty beforehand; tests that open again
    // clear it first. Reading the greeting here leaves the requests for readFrame().
    void open() {
        client = std::make_unique<MsgClient>(loop, "127.0.0.1", listener.port(), kGreeting, "secret", handler());
        client->connect();
        EXPECT_TRUE(pollUntil(loop, [this] { return log == "connected "; }));
        peer.emplace(listener.accept());
        EXPECT_EQ(readFrame(), kGreeting.signedWith("secret"));
    }
    MsgClient::Handler handler() {
        return {.onConnected = [this] { log += "connected "; },
                .onConnectFailure = [this] { log += "failure "; },
                .onClosed = [this] { log += "closed "; },
                .onShake = [this](int code) { log += "shake" + std::to_string(code) + ' '; },
                .onErr = [this](int code) { log += "err" + std::to_string(code) + ' '; },
                .onContent = [this](const std::string& session,
                                    const std::string& content) { log += session + '=' + content + ' '; }};
    }
    // Two length bytes come first, the higher one ahead: 1 and 44 make 1 * 256 + 44 = 300. Without
    // the unsigned casts a byte from 128 up could turn negative.
    std::string readFrame() {
        const auto length = peer->read(2);
        return peer->read(static_cast<std::size_t>(static_cast<unsigned char>(length[0])) << 8 |
                          static_cast<unsigned char>(length[1]));
    }
    bool logs(std::string_view expected) {
        return pollUntil(loop, [&] { return log == expected; });
    }

    ink::Clock clock{ink::Clock::Kind::virtualTime};
    ink::NetLoop loop{clock};
    Listener listener;
    std::unique_ptr<MsgClient> client;
    std::optional<Peer> peer;
    std::string log;
};

TEST_F(MsgClientTest, TakesSeveralFramesFromOneChunk) {
    // A number and one more character are cut off as the session: "17-" gives "17=", the empty
    // frame "=", and "x12", which has no number in front, loses its x and gives "=12".
    peer->write(packFrame("200 OK") + packFrame("0+push") + packFrame("17-") + packFrame("") + packFrame("x12"));
    EXPECT_TRUE(logs("connected shake200 0=push 17= = =12 ")) << log;
}

TEST_F(MsgClientTest, TakesFramesThatAreCutAtEveryByte) {
    // 300 needs both length bytes, so one of the cuts falls inside a length that matters.
    const std::string longBody(300, 'z');
    for (const char byte : packFrame("200") + packFrame("1+" + longBody) + packFrame("2+b")) {
        peer->write({&byte, 1});
        loop.poll();
    }
    EXPECT_TRUE(logs("connected shake200 1=" + longBody + " 2=b ")) << log;
}

TEST_F(MsgClientTest, ReadsNothingAfterARefusal) {
    peer->write(packFrame("403 no") + packFrame("200") + packFrame("1+a"));
    ASSERT_TRUE(logs("connected err403 "));
    peer->write(packFrame("200") + packFrame("1+a"));
    peer->close();
    EXPECT_TRUE(logs("connected err403 closed ")) << log;
}

TEST_F(MsgClientTest, AnAnswerWithoutANumberIsARefusal) {
    peer->write(packFrame("ok"));
    EXPECT_TRUE(logs("connected err404 "));
}

TEST_F(MsgClientTest, CountsItsRequestsAnewOnEachConnection) {
    EXPECT_EQ(client->send("a"), 1);
    EXPECT_EQ(client->send("b"), 2);
    EXPECT_EQ(readFrame(), "1+a");
    EXPECT_EQ(readFrame(), "2+b");
    log.clear();
    open();
    EXPECT_EQ(client->send("c"), 1);
    EXPECT_EQ(readFrame(), "1+c");
}

TEST_F(MsgClientTest, RefusesARequestOf16000Bytes) {
    // "1+" takes two bytes, so this request is 15999 long. One more x makes 16000 and throws, yet
    // uses up number 2: the next is 3.
    const std::string fits(15999 - 2, 'x');
    EXPECT_EQ(client->send(fits), 1);
    EXPECT_THROW(client->send(fits + 'x'), std::length_error);
    EXPECT_EQ(client->send("after"), 3);
    EXPECT_EQ(readFrame(), "1+" + fits);
    EXPECT_EQ(readFrame(), "3+after");
}

TEST_F(MsgClientTest, ItsHandlerMayReplaceItselfCloseOrDestroyTheClient) {
    auto first = handler();
    first.onShake = [this](int) { client->setHandler(handler()); };
    client->setHandler(first);
    peer->write(packFrame("200") + packFrame("1+a"));
    ASSERT_TRUE(logs("connected 1=a ")) << log;

    auto closing = handler();
    // 3+c is written together with 2+b and must be dropped once the handler has closed.
    closing.onContent = [this](const std::string&, const std::string&) { client->close(); };
    client->setHandler(closing);
    peer->write(packFrame("2+b") + packFrame("3+c"));
    ASSERT_TRUE(logs("connected 1=a closed ")) << log;

    log.clear();
    open();
    auto destroying = handler();
    // The lambda goes on after the client is gone, so the client must keep a running handler alive
    // and touch nothing of its own once it returns.
    destroying.onShake = [this](int) {
        client.reset();
        log += "gone";
    };
    client->setHandler(destroying);
    peer->write(packFrame("200") + packFrame("1+a"));
    EXPECT_TRUE(logs("connected gone"));
    loop.poll();
    EXPECT_EQ(log, "connected gone");
}

}  // namespace
