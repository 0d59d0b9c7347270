#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "net/NetLoop.h"

namespace ink {

/// One outgoing TCP connection, good for one attempt. At most one event is reported a frame. It may be destroyed at any
/// time, also by one of its own events; nothing is reported afterwards, the closing neither.
class TcpClient {
 public:
    struct Events {
        std::function<void()> connected{};
        std::function<void()> failed{};
        /// Whatever bytes have arrived, cut anywhere.
        std::function<void(std::string_view)> data{};
        /// The peer closed the connection, or close() did.
        std::function<void()> closed{};
    };

    /// `host` is a name, an IPv4 or an IPv6 address.
    TcpClient(NetLoop& loop, std::string host, std::uint16_t port, Events events);
    ~TcpClient();
    TcpClient(const TcpClient&) = delete;
    TcpClient& operator=(const TcpClient&) = delete;

    /// Ends in `connected`, or in `failed` after 15 seconds at the latest.
    void connect();
    bool isConnected() const;
    /// Drops the bytes while there is no connection.
    void send(std::string_view bytes);
    /// Does nothing while connecting; `closed` follows with the next poll.
    void close();

 private:
    class Connection;
    std::shared_ptr<Connection> connection_;
};

}  // namespace ink
