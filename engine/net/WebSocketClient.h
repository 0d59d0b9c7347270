#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "net/NetLoop.h"

namespace ink {

/// A WebSocket to a program on this machine or in its network. It starts to open when it is made, and may be destroyed
/// at any time, also by one of its own events; nothing is reported afterwards.
class WebSocketClient {
 public:
    struct Events {
        std::function<void()> opened{};
        std::function<void(std::string_view)> message{};
        std::function<void()> closed{};
        /// Could not be opened, or broke; nothing follows.
        std::function<void(std::string_view reason)> error{};
    };

    /// `address` as in "ws://127.0.0.1:8080/path"; the port is 80 when it is left out.
    WebSocketClient(NetLoop& loop, const std::string& address, Events events);
    ~WebSocketClient();
    WebSocketClient(const WebSocketClient&) = delete;
    WebSocketClient& operator=(const WebSocketClient&) = delete;

    bool isOpen() const;
    /// Drops the text while the connection isn't open.
    void send(std::string text);
    void close();

 private:
    class Connection;
    std::shared_ptr<Connection> connection_;
};

}  // namespace ink
