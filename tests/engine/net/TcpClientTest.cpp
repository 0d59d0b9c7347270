/*
 * Runs TcpClient against blocking sockets of the same process, with the client's side driven by
 * polling a NetLoop. The fixture's callbacks write events into one string and incoming bytes into
 * another, so a test compares whole sequences. Blocking calls on the peer share the test's thread,
 * so they may wait only for what the system or the client has already set going. Connection
 * timeouts follow the virtual clock, while pollUntil() has its limit in real time.
 */
#include <future>
#include <memory>
#include <optional>
#include <vector>

#include "Loopback.h"
#include "base/Log.h"
#include "net/TcpClient.h"

using namespace ink;
using namespace ink::test;

namespace {

struct TcpClientTest : testing::Test {
    // Each event adds a word and a space, so order and number can be read from `log`. Data is
    // gathered apart, because TCP may deliver one write in several pieces.
    TcpClient::Events events() {
        return {.connected = [this] { log += "connected "; },
                .failed = [this] { log += "failed "; },
                .data = [this](std::string_view bytes) { received += bytes; },
                .closed = [this] { log += "closed "; }};
    }
    // Compares the whole log, so a surplus event fails the test as a missing one does, though
    // after the full polling limit.
    bool logs(std::string_view expected) {
        return pollUntil(loop, [&] { return log == expected; });
    }

    Clock clock{Clock::Kind::virtualTime};
    NetLoop loop{clock};
    std::string log;
    std::string received;
};

TEST_F(TcpClientTest, TalksOverBothFamiliesAndByName) {
    for (const auto& [listens, host] :
         {std::pair{"127.0.0.1", "127.0.0.1"}, {"::1", "::1"}, {"127.0.0.1", "localhost"}}) {
        SCOPED_TRACE(host);
        log.clear();
        received.clear();
        Listener listener(listens);
        TcpClient client(loop, host, listener.port(), events());
        // Text sent before the connection stands is dropped: the first five bytes that the peer
        // reads below are "hello".
        client.send("too early");
        client.connect();
        ASSERT_TRUE(logs("connected "));
        EXPECT_TRUE(client.isConnected());
        // This can't block for long, as the client has reported the connection and it already
        // waits in the listener's queue.
        auto peer = listener.accept();
        client.send("hello");
        EXPECT_EQ(peer.read(5), "hello");
        peer.write("and back");
        ASSERT_TRUE(pollUntil(loop, [&] { return received == "and back"; }));
        peer.close();
        ASSERT_TRUE(logs("connected closed "));
        EXPECT_FALSE(client.isConnected());
    }
}

TEST_F(TcpClientTest, SendsMoreThanTheSystemTakesAtOnce) {
    Listener listener;
    TcpClient client(loop, "127.0.0.1", listener.port(), events());
    client.connect();
    ASSERT_TRUE(logs("connected "));
    auto peer = listener.accept();
    // 32 << 20 is 33554432 bytes, more than socket buffers usually hold, so the client has to keep
    // the rest and send it over later polls.
    const std::string much(32 << 20, 'x');
    client.send(much);
    // The blocking read needs a thread of its own, because this one must go on polling for the
    // client to send.
    auto arrived = std::async(std::launch::async, [&] { return peer.read(much.size()); });
    EXPECT_TRUE(
        pollUntil(loop, [&] { return arrived.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
    // Compared by hand, since EXPECT_EQ would print both long strings on failure.
    EXPECT_TRUE(arrived.get() == much);
}

TEST_F(TcpClientTest, GivesUpAfterFifteenSecondsOfTheGivenClock) {
    // A full queue of a listener that never accepts leaves further connections hanging.
    boost::asio::io_context context;
    tcp::acceptor deaf(context, tcp::v4());
    deaf.bind({boost::asio::ip::make_address("127.0.0.1"), 0});
    deaf.listen(0);
    // Some of the four attempts fit into the queue and the others hang. How many depends on the
    // system, so the test checks that at least one falls on each side and that they add up to 4.
    std::vector<std::unique_ptr<TcpClient>> clients;
    int connected = 0;
    int failed = 0;
    for (int i = 0; i < 4; ++i) {
        clients.push_back(std::make_unique<TcpClient>(
            loop, "127.0.0.1", deaf.local_endpoint().port(),
            TcpClient::Events{.connected = [&] { ++connected; }, .failed = [&] { ++failed; }}));
        clients.back()->connect();
    }
    ASSERT_TRUE(pollUntil(loop, [&] { return connected > 0; }));
    // Closing during an attempt doesn't call it off: this client still counts in the sum at the
    // end.
    clients.back()->close();
    // 14.9 seconds stay below the limit of 15 and the next step makes 15.1, so no check depends on
    // rounding at the border.
    clock.advance(Seconds(14.9));
    loop.poll();
    EXPECT_EQ(failed, 0);
    clock.advance(Seconds(0.2));
    loop.poll();
    EXPECT_GT(failed, 0);
    EXPECT_EQ(connected + failed, 4);
}

TEST_F(TcpClientTest, ReportsItsOwnClosingWithTheNextPoll) {
    Listener listener;
    TcpClient client(loop, "127.0.0.1", listener.port(), events());
    client.connect();
    // There is no connection to close yet, so this has no effect and "connected" is still
    // reported.
    client.close();
    ASSERT_TRUE(logs("connected "));
    auto peer = listener.accept();
    // The state changes at once, but the event waits for the next poll, so a caller isn't called
    // back from within close().
    client.close();
    EXPECT_FALSE(client.isConnected());
    EXPECT_EQ(log, "connected ");
    loop.poll();
    EXPECT_EQ(log, "connected closed ");
    EXPECT_TRUE(peer.atEnd());
}

TEST_F(TcpClientTest, MayBeDestroyedByEachOfItsEvents) {
    for (const std::string fatal : {"connected", "failed", "data", "closed"}) {
        SCOPED_TRACE(fatal);
        std::optional<Listener> listener(std::in_place);
        std::unique_ptr<TcpClient> client;
        // The captured text is read after the client has gone, as a scene's callback would.
        const auto destroyOn = [&](const std::string& event) {
            // `event` is a copy inside the callback. It stays readable after reset() only if the
            // client keeps a running callback alive beyond its own end.
            return [&, event] {
                if (event == fatal) client.reset();
                log = "after " + event;
            };
        };
        client = std::make_unique<TcpClient>(loop, "127.0.0.1", listener->port(),
                                             TcpClient::Events{.connected = destroyOn("connected"),
                                                               .failed = destroyOn("failed"),
                                                               .data = [&](std::string_view) { destroyOn("data")(); },
                                                               .closed = destroyOn("closed")});
        // The port was read above, so it is now one where nobody listens, and the attempt is
        // refused.
        if (fatal == "failed") listener.reset();
        client->connect();
        std::optional<Peer> peer;
        if (listener) {
            // No poll lies between connect() and this blocking accept, so connect() must have
            // started the handshake by itself.
            peer = listener->accept();
            // One byte and then the end give the client cause for both "data" and "closed" if it
            // lives that long.
            peer->write("x");
            peer->close();
        }
        EXPECT_TRUE(pollUntil(loop, [&] { return !client; }));
        // One more poll would let a late event overwrite `log`, which must still name the fatal
        // one.
        loop.poll();
        EXPECT_EQ(log, "after " + fatal);
    }
}

TEST_F(TcpClientTest, AFailedCallbackLeavesTheOthersRunning) {
    std::vector<std::string> errors;
    const ink::log::Capture capture([&](ink::log::Level, std::string_view line) { errors.emplace_back(line); });
    Listener listener;
    TcpClient broken(loop, "127.0.0.1", listener.port(),
                     {.connected = [] { throw std::runtime_error("broken scene"); }});
    TcpClient client(loop, "127.0.0.1", listener.port(), events());
    broken.connect();
    client.connect();
    EXPECT_TRUE(logs("connected "));
    ASSERT_TRUE(pollUntil(loop, [&] { return !errors.empty(); }));
    EXPECT_NE(errors[0].find("broken scene"), std::string::npos);
    EXPECT_TRUE(broken.isConnected());
}

}  // namespace
