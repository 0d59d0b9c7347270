/*
 * Joins a socket to a GameChannel: the socket's bytes go into the channel, and the events that
 * come out go to the handler. The greeting is signed once in the constructor and sent at each
 * connection. Payloads sent are framed and numbered by the same channel.
 */
#include "net/protocol/MsgClient.h"

#include "net/protocol/Tell.h"

namespace shanhe {

MsgClient::MsgClient(ink::NetLoop& loop, std::string ip, std::uint16_t port, const GameGreeting& greeting,
                     std::string_view secret, Handler handler)
    : greeting_(greeting.signedWith(secret)),
      handler_(std::move(handler)),
      socket_(loop, std::move(ip), port,
              {.connected =
                   [this] {
                       // Goes out before onConnected is told, so that whatever the handler sends
                       // comes after the greeting.
                       socket_.send(packFrame(greeting_));
                       tell(handler_.onConnected);
                   },
               .failed = [this] { tell(handler_.onConnectFailure); },
               .data = [this](std::string_view bytes) { receive(bytes); },
               .closed = [this] { tell(handler_.onClosed); }}) {}

void MsgClient::close() {
    channel_.shut();
    socket_.close();
}

int MsgClient::send(std::string_view payload) {
    const auto frame = channel_.request(payload);
    const int session = channel_.session();
    socket_.send(frame);
    return session;
}

void MsgClient::receive(std::string_view bytes) {
    channel_.receive(bytes);
    // A handler may destroy this client. The reference then turns false, and the loop ends without
    // touching channel_ again.
    const ink::Ref<MsgClient> self(this);
    while (self) {
        const auto event = channel_.next();
        if (!event) return;
        if (const auto* body = std::get_if<GameBody>(&*event)) {
            tell(handler_.onContent, body->session, body->payload);
        } else {
            const int code = std::get<GameChannel::Shake>(*event).code;
            tell(code == 200 ? handler_.onShake : handler_.onErr, code);
        }
    }
}

}  // namespace shanhe
