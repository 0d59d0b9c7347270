/*
 * Checks how a Peer that has been told to finish takes its leave: it still delivers the whole
 * farewell and still lets the client write, but hands nothing more that it reads to its listener.
 * Both ends of the connection are driven from one thread.
 */
#include "server/world/Peer.h"

#include <gtest/gtest.h>

#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/write.hpp>

#include "TestWorld.h"

namespace shanhe::server {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;

TEST(Peer, WhoIsDismissedReadsToTheEndAndSaysNothingAnyMore) {
    asio::io_context network;
    tcp::acceptor acceptor(network, {asio::ip::address_v4::loopback(), 0});
    tcp::socket client(network);
    client.connect(acceptor.local_endpoint());
    TestControl control;
    std::string heard;
    const auto peer = std::make_shared<Peer>(acceptor.accept(), control);
    peer->listen([&](std::string_view bytes) { heard += bytes; });

    asio::write(client, asio::buffer("a", 1));
    while (heard.empty()) network.run_one();
    // More than lies on the way to somebody who reads nothing.
    constexpr std::size_t kMuch = 32 << 20;
    peer->send("farewell", std::string(kMuch, 'x'), [](std::string_view body) { return std::string(body); });
    peer->finish();
    asio::write(client, asio::buffer("b", 1));
    // A blocking read would stop the thread that also has to run the peer's side. would_block
    // therefore means another round of poll(), and any other error, such as the end of the stream,
    // ends the loop.
    client.non_blocking(true);
    std::size_t read = 0;
    for (boost::system::error_code error; !error || error == asio::error::would_block;) {
        network.poll();
        std::array<char, 65536> bytes;
        read += client.read_some(asio::buffer(bytes), error);
    }
    EXPECT_EQ(read, kMuch);
    EXPECT_EQ(heard, "a");
}

}  // namespace
}  // namespace shanhe::server
