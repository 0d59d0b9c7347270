/*
 * Runs WebSocketClient against a Beast server stream on the same NetLoop, so a single thread polls
 * both ends. The server accepts one connection and sends each message back twice, which shows both
 * order and repetition in the log. Events and received texts go into one string that the tests
 * compare as a whole. The client connects without a separate call, so a test needs to call echo()
 * and then construct it.
 */
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <memory>

#include "Loopback.h"
#include "net/WebSocketClient.h"

using namespace ink;
using namespace ink::test;
namespace beast = boost::beast;
namespace websocket = boost::beast::websocket;

namespace {

struct WebSocketClientTest : testing::Test {
    // The acceptor listens from here on, so a client can connect before echo() has been polled.
    WebSocketClientTest() : acceptor(loop.context(), tcp::endpoint(boost::asio::ip::make_address("127.0.0.1"), 0)) {}

    std::string address() const {
        return "ws://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()) + "/websocket/7";
    }
    WebSocketClient::Events events() {
        return {.opened = [this] { log += "opened "; },
                .message = [this](std::string_view text) { log += std::string(text) + ' '; },
                .closed = [this] { log += "closed "; },
                .error = [this](std::string_view) { log += "error "; }};
    }
    /// Sends every message back, twice.
    void echo() {
        // Takes a single connection. A second client would connect to the listening port but get
        // no handshake.
        acceptor.async_accept([this](boost::system::error_code, tcp::socket socket) {
            server = std::make_unique<websocket::stream<tcp::socket>>(std::move(socket));
            // The stream is kept in a member because its pending operations refer to it. Reading
            // may start after the handshake has succeeded.
            server->async_accept([this](boost::system::error_code error) {
                if (!error) readNext();
            });
        });
    }
    void readNext() {
        server->async_read(buffer, [this](boost::system::error_code error, std::size_t) {
            if (error) return;
            const auto text = beast::buffers_to_string(buffer.data());
            // async_read appends to the buffer, so without this the next echo would repeat the
            // earlier text as well. `text` is a copy and stays valid.
            buffer.clear();
            // Both echoes are written before the next read begins, so "show" and "hide" come back
            // as "show show hide hide". These writes block the loop, which is fine for texts this
            // short.
            server->write(boost::asio::buffer(text));
            server->write(boost::asio::buffer(text));
            readNext();
        });
    }
    bool logs(std::string_view expected) {
        return pollUntil(loop, [&] { return log == expected; });
    }

    Clock clock{Clock::Kind::virtualTime};
    NetLoop loop{clock};
    tcp::acceptor acceptor;
    std::unique_ptr<websocket::stream<tcp::socket>> server;
    beast::flat_buffer buffer;
    std::string log;
};

TEST_F(WebSocketClientTest, OpensTalksAndCloses) {
    echo();
    WebSocketClient client(loop, address(), events());
    // The handshake isn't done yet, so this text is lost and must not turn up in the echoes.
    client.send("dropped");
    ASSERT_TRUE(logs("opened ")) << log;
    client.send("show");
    client.send("hide");
    ASSERT_TRUE(logs("opened show show hide hide ")) << log;
    client.close();
    // The client counts as closed at once, while the event follows during later polls.
    EXPECT_FALSE(client.isOpen());
    EXPECT_TRUE(logs("opened show show hide hide closed ")) << log;
}

TEST_F(WebSocketClientTest, ReportsTheServersClosingAndABrokenAddress) {
    echo();
    WebSocketClient client(loop, address(), events());
    ASSERT_TRUE(logs("opened "));
    // The handler is empty because the client's log is what tells that the closing has arrived.
    server->async_close(websocket::close_code::normal, [](boost::system::error_code) {});
    ASSERT_TRUE(logs("opened closed ")) << log;
    log.clear();
    // The wrong scheme is reported through the error event during polling, not by an exception
    // from the constructor.
    WebSocketClient broken(loop, "http://127.0.0.1/", events());
    EXPECT_TRUE(logs("error "));
    acceptor.close();
    // Nothing is expected to listen on port 1, so the attempt is refused. The log wasn't cleared,
    // hence the second "error ".
    WebSocketClient refused(loop, "ws://127.0.0.1:1/", events());
    EXPECT_TRUE(logs("error error "));
}

TEST_F(WebSocketClientTest, MayBeDestroyedByItsEvents) {
    echo();
    std::unique_ptr<WebSocketClient> client;
    auto own = events();
    // This replaces the fixture's callback and adds no space. The server sends "bye" twice, but
    // the log must end with a single one, as the client goes with the first.
    own.message = [&](std::string_view text) {
        client.reset();
        log += text;
    };
    client = std::make_unique<WebSocketClient>(loop, address(), own);
    ASSERT_TRUE(logs("opened "));
    client->send("bye");
    // Waiting for the server's stream to close proves that destroying the client ended the
    // connection too.
    ASSERT_TRUE(pollUntil(loop, [&] { return !client && !server->is_open(); }));
    EXPECT_EQ(log, "opened bye");
}

}  // namespace
