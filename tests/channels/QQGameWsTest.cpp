/*
 * Plays the launcher as a websocket server on the local machine and checks how the game obeys its
 * orders and reports its end. The game connects as the client, and both sides live on one loop, so
 * nothing is accepted or handled until that loop is polled. Orders leave through say(), and their
 * effects gather in desktop.log, which does() compares and empties.
 */
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

#include "ChannelFixture.h"

namespace shanhe {
namespace {

namespace websocket = boost::beast::websocket;
using ink::test::pollUntil;
using ink::test::tcp;

/// The game hall's launcher, as the test plays it.
struct QQGameWsTest : ChannelFixture {
    // Port 0 lets the system pick a free port, which the game then learns from its launch
    // arguments. The id has a space in it, and the link must come up all the same.
    QQGameWsTest() : acceptor(loop.context(), tcp::endpoint(boost::asio::ip::make_address("127.0.0.1"), 0)) {
        on("windows", "qqgame");
        host.launchArgs.set("port", acceptor.local_endpoint().port()).set("id", "7 a");
    }
    void link() {
        launcher.reset();
        bool linked = false;
        // The accept is asynchronous because the game connects from the same thread; a blocking
        // one would wait forever. linked turns true after the websocket handshake, not at the bare
        // connection.
        acceptor.async_accept([this, &linked](boost::system::error_code, tcp::socket socket) {
            launcher = std::make_unique<websocket::stream<tcp::socket>>(std::move(socket));
            launcher->async_accept([&linked](boost::system::error_code error) { linked = !error; });
        });
        services.linkLauncher();
        ASSERT_TRUE(pollUntil(loop, [&] { return linked; }));
    }
    void say(std::string_view words) { launcher->write(boost::asio::buffer(words)); }
    /// The last word proves that all before it were read.
    bool does(const std::string& expected) {
        say(R"({"cmd": "bring_to_top"})");
        // The comma clears the log after a match and still returns true. After a mismatch the log
        // stays, so the failure message can show it.
        return pollUntil(loop, [&] { return desktop.log == expected + "top "; }) && (desktop.log.clear(), true);
    }

    tcp::acceptor acceptor;
    std::unique_ptr<websocket::stream<tcp::socket>> launcher;
};

TEST_F(QQGameWsTest, TheLauncherHidesShowsAndRaisesTheWindow) {
    link();
    for (const char* order : {R"({"cmd": "boss_key", "show": 0})", R"({"cmd": "boss_key", "show": "0"})",
                              R"({"cmd": "boss_key", "show": 1})", R"({"cmd": "boss_key"})"})
        say(order);
    EXPECT_TRUE(does("hide hide show show ")) << desktop.log;
    for (const char* nonsense : {"", "no JSON", "[]", "7", R"({"cmd": {"cmd": "boss_key"}})", R"({"cmd": "format"})"})
        say(nonsense);
    EXPECT_TRUE(does("")) << desktop.log;
}

TEST_F(QQGameWsTest, AFloodLeavesTheGameItsFrames) {
    link();
    constexpr std::size_t kOrders = 2500, kWord = 4;
    for (std::size_t i = 0; i < kOrders; ++i) say(R"({"cmd":"bring_to_top"})");
    loop.poll();
    // One poll must not work off the whole flood: 2500 orders at four letters, "top ", would make
    // 10000. Later polls must bring all of them.
    EXPECT_LT(desktop.log.size(), kOrders * kWord);
    EXPECT_TRUE(pollUntil(loop, [&] { return desktop.log.size() == kOrders * kWord; }));
}

TEST_F(QQGameWsTest, TheLauncherHearsOfTheEndAndMayComeBack) {
    link();
    services.reportClosing();
    boost::beast::flat_buffer heard;
    bool done = false;
    launcher->async_read(heard, [&](boost::system::error_code, std::size_t) { done = true; });
    ASSERT_TRUE(pollUntil(loop, [&] { return done; }));
    EXPECT_EQ(boost::beast::buffers_to_string(heard.data()), R"({"cmd":"game_exit"})");

    done = false;
    launcher->async_close(websocket::close_code::normal, [&](boost::system::error_code) { done = true; });
    ASSERT_TRUE(pollUntil(loop, [&] { return done; }));
    // The game's side of the close may take another frame.
    for (int i = 0; i < 3; ++i) loop.poll();
    // With the link closed there is nobody to tell, and this must neither fail nor hinder a new
    // link.
    services.reportClosing();
    link();
    EXPECT_TRUE(does(""));
}

}  // namespace
}  // namespace shanhe
