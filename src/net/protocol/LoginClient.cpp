/*
 * Carries a login between the socket and the handshake: received bytes are cut into lines, each
 * line goes to `handshake_`, and its answer is sent back. This goes on until there is a result or
 * a line throws, and either closes the connection. Whether a connection closed by the socket
 * counts as a failure depends on whether a result was there.
 */
#include "net/protocol/LoginClient.h"

#include "base/Log.h"
#include "net/protocol/Tell.h"

namespace shanhe {

LoginClient::LoginClient(ink::NetLoop& loop, std::string ip, std::uint16_t port, LoginToken token, Handler handler)
    : handler_(std::move(handler)),
      handshake_(std::move(token)),
      socket_(loop, std::move(ip), port,
              {.connected = [this] { tell(handler_.onConnected); },
               .failed = [this] { tell(handler_.onConnectFailure); },
               .data = [this](std::string_view bytes) { receive(bytes); },
               .closed = [this] { tell(handshake_.result() ? handler_.onClosed : handler_.onConnectFailure); }}) {}

void LoginClient::receive(std::string_view bytes) {
    received_.add(bytes);
    while (const auto line = received_.takeLine()) {
        try {
            socket_.send(handshake_.answer(*line));
        } catch (const std::runtime_error& error) {
            ink::log::error("login: ", error.what());
            return close();
        }
        // Lines after the result are left unread, and the loop touches no member once the handler
        // was told.
        if (handshake_.result()) return tellResult();
    }
}

void LoginClient::tellResult() {
    close();
    const auto result = *handshake_.result();
    if (result.code != 200) return tell(handler_.onLoginFailure, result.code);
    // Copies, so that what the handler gets doesn't hang on this client's members while it runs.
    const auto token = handshake_.token();
    const auto secret = handshake_.secret();
    tell(handler_.onLoginSuccess, token, result.subid, secret);
}

}  // namespace shanhe
