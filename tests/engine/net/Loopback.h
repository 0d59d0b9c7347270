#pragma once

#include <gtest/gtest.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <functional>
#include <string>
#include <string_view>
#include <thread>

#include "net/NetLoop.h"

namespace ink::test {

using boost::asio::ip::tcp;

/// Gives the loop frames until something has happened. The limit only ends a test that would hang.
inline bool pollUntil(NetLoop& loop, const std::function<bool()>& happened) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!happened()) {
        if (std::chrono::steady_clock::now() > limit) return false;
        loop.poll();
        std::this_thread::yield();
    }
    return true;
}

/// The far end of one connection, driven by the test line by line.
class Peer {
 public:
    explicit Peer(tcp::socket socket) : socket_(std::move(socket)) { socket_.set_option(tcp::no_delay(true)); }

    void write(std::string_view bytes) { boost::asio::write(socket_, boost::asio::buffer(bytes)); }
    std::string read(std::size_t count) {
        std::string bytes(count, '\0');
        boost::asio::read(socket_, boost::asio::buffer(bytes));
        return bytes;
    }
    std::string readLine() {
        const auto size = boost::asio::read_until(socket_, boost::asio::dynamic_buffer(lines_), '\n');
        auto line = lines_.substr(0, size - 1);
        lines_.erase(0, size);
        return line;
    }
    /// Whether the client has closed the connection without a further byte.
    bool atEnd() {
        char byte = 0;
        boost::system::error_code error;
        return socket_.read_some(boost::asio::buffer(&byte, 1), error) == 0 && error;
    }
    void close() { socket_.close(); }

 private:
    tcp::socket socket_;
    std::string lines_;
};

class Listener {
 public:
    explicit Listener(const char* address = "127.0.0.1")
        : acceptor_(context_, tcp::endpoint(boost::asio::ip::make_address(address), 0)) {}

    std::uint16_t port() const { return acceptor_.local_endpoint().port(); }
    Peer accept() { return Peer(acceptor_.accept()); }

 private:
    boost::asio::io_context context_;
    tcp::acceptor acceptor_;
};

}  // namespace ink::test
