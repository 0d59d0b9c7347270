#pragma once

#include <array>
#include <boost/asio/ip/tcp.hpp>
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "base/Value.h"

namespace shanhe::server {

class ServerControl;

/// A client's connection. What it says goes to a receiver, which lives as long as the connection.
class Peer : public std::enable_shared_from_this<Peer> {
 public:
    using Receiver = std::function<void(std::string_view bytes)>;
    /// Makes what travels out of an answer's body.
    using Pack = std::function<std::string(std::string_view body)>;

    /// The script that its player reads, "cn" or "tw".
    std::string language;
    /// When its player had loaded the game; 0 until then.
    std::int64_t loadedAt = 0;
    /// So much is read at once, before the others have their turn.
    std::size_t mostAtOnce = 16384;

    Peer(boost::asio::ip::tcp::socket socket, ServerControl& control);

    void listen(Receiver receiver);
    /// Sends an answer, or what a test makes of it. `sent` is called as soon as it is on its way.
    void send(std::string_view name, std::string body, const Pack& pack, std::function<void()> sent = {});
    /// Sends a message of the game that nobody asked for.
    void push(const ink::Value& message);
    /// Closes once everything is sent.
    void finish();
    void close();
    bool isOpen() const { return socket_.is_open(); }
    std::string address() const;

 private:
    void write(std::string_view name, const std::string& body, const Pack& pack);
    void read();
    void writeNext();

    boost::asio::ip::tcp::socket socket_;
    ServerControl& control_;
    Receiver receiver_;
    std::array<char, 16384> received_;
    std::deque<std::string> waiting_;
    bool finishing_ = false;
};

}  // namespace shanhe::server
