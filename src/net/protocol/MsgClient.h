#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "base/Ref.h"
#include "net/TcpClient.h"
#include "net/protocol/GameChannel.h"
#include "net/protocol/GameGreeting.h"

namespace shanhe {

/// One connection to a game server, from the greeting to its end.
class MsgClient : public ink::Watched {
 public:
    struct Handler {
        /// The greeting is on its way.
        std::function<void()> onConnected{};
        std::function<void()> onConnectFailure{};
        std::function<void()> onClosed{};
        /// The server has accepted the greeting (200) …
        std::function<void(int code)> onShake{};
        /// … or refused it; nothing more is read.
        std::function<void(int code)> onErr{};
        /// Replies and pushes alike.
        std::function<void(const std::string& session, const std::string& content)> onContent{};
    };

    MsgClient(ink::NetLoop& loop, std::string ip, std::uint16_t port, const GameGreeting& greeting,
              std::string_view secret, Handler handler);

    void connect() { socket_.connect(); }
    /// The greeting need not be accepted yet.
    bool isConnected() const { return socket_.isConnected(); }
    void close();
    void setHandler(Handler handler) { handler_ = std::move(handler); }
    /// Gives the request's number. Throws std::length_error for one that is too big.
    int send(std::string_view payload);

 private:
    void receive(std::string_view bytes);

    const std::string greeting_;
    Handler handler_;
    GameChannel channel_;
    ink::TcpClient socket_;
};

}  // namespace shanhe
