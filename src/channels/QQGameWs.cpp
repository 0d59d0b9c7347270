/*
 * Keeps a web socket to the launcher on this machine and turns its JSON orders into calls on the
 * game's window. `init` opens the link and makes the window; a link that closes or fails clears
 * `socket_`, so that a later `init` tries again.
 */
#include "channels/QQGameWs.h"

#include "base/Log.h"
#include "base/Value.h"
#include "net/HttpClient.h"

namespace shanhe {

void QQGameWs::init(int port, const std::string& id) {
    if (!socket_) {
        const std::string address = ink::join("ws://127.0.0.1:", port, "/websocket/", ink::urlEncode(id));
        ink::WebSocketClient::Events events;
        events.opened = [] { ink::log::info("the launcher is linked"); };
        events.message = [this](std::string_view message) { obey(message); };
        // A later title screen may find a launcher again.
        events.closed = [this] { socket_.reset(); };
        events.error = [this](std::string_view reason) {
            ink::log::warning("no link to the launcher: ", reason);
            socket_.reset();
        };
        socket_ = std::make_unique<ink::WebSocketClient>(loop_, address, std::move(events));
    }
    if (!window_) window_ = desktop_.createPlatform();
}

void QQGameWs::sendString(const std::string& text) {
    if (!socket_) return ink::log::warning("qqgame ws not connected");
    socket_->send(text);
}

void QQGameWs::obey(std::string_view message) {
    const ink::Value order = ink::parseJsonOr(message);
    // An order that finds no window to act on is dropped, not kept for later.
    if (!window_) return;
    const std::string command = order["cmd"].text();
    // Only "0" hides the window; any other `show` brings it up.
    if (command == "boss_key") order["show"].text() == "0" ? window_->windowHide() : window_->windowShow();
    if (command == "bring_to_top") window_->windowToTop();
}

}  // namespace shanhe
