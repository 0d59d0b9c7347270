#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "net/TcpClient.h"
#include "net/protocol/Framing.h"
#include "net/protocol/LoginHandshake.h"

namespace shanhe {

/// One attempt to sign in at a login server.
class LoginClient {
 public:
    struct Handler {
        std::function<void()> onConnected{};
        /// No connection, or one that ended before the server gave its answer.
        std::function<void()> onConnectFailure{};
        /// The end of the connection that brought the answer; whoever waits for it keeps the client till then.
        std::function<void()> onClosed{};
        std::function<void(const LoginToken& token, const std::string& subid, const std::string& secret)>
            onLoginSuccess{};
        std::function<void(int code)> onLoginFailure{};
    };

    LoginClient(ink::NetLoop& loop, std::string ip, std::uint16_t port, LoginToken token, Handler handler);

    void connect() { socket_.connect(); }
    void close() { socket_.close(); }

 private:
    void receive(std::string_view bytes);
    void tellResult();

    const Handler handler_;
    LoginHandshake handshake_;
    ReceiveBuffer received_;
    ink::TcpClient socket_;
};

}  // namespace shanhe
