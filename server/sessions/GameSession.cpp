/*
 * Takes a game connection from its signed greeting to the exchange of requests and replies. A
 * greeting is checked against the logins that the login server left in the world. Only after the
 * acceptance has been sent are further frames taken from the buffer, handed to the world and
 * answered. The listener owns the session, so it lives as long as the peer keeps that listener.
 */
#include "server/sessions/GameSession.h"

#include "net/protocol/GameChannel.h"
#include "net/protocol/GameGreeting.h"
#include "server/world/Words.h"

namespace shanhe::server {

void GameSession::begin(const std::shared_ptr<Peer>& peer, World& world) {
    const std::shared_ptr<GameSession> session(new GameSession(*peer, world));
    // No more than a request at a time: who never stops asking keeps nobody waiting.
    peer->mostAtOnce = session->received_.missing();
    peer->listen([session](std::string_view bytes) { session->receive(bytes); });
}

// The first frame is the greeting. Frames that arrive before the acceptance is out stay in the
// buffer, and greet() calls this again with no bytes to work them off.
void GameSession::receive(std::string_view bytes) {
    received_.add(bytes);
    if (!greeted_) {
        if (const auto greeting = received_.takeFrame()) greet(*greeting);
    }
    while (const auto request = accepted_ ? received_.takeFrame() : std::nullopt) answer(*request);
    peer_.mostAtOnce = received_.missing();
}

void GameSession::greet(const std::string& text) {
    greeted_ = true;
    const auto greeting = readGreeting(text);
    world_.control.note("game:shake",
                        greeting ? Value::map({{"user", greeting->user}, {"server", greeting->server}}) : Value());

    // 401 stands unless the login exists, user and server are those it was made for, and the text
    // is signed with its secret.
    int code = 401;
    if (greeting) {
        const auto login = world_.logins.find(greeting->subid);
        if (login != world_.logins.end() && login->second.token.user == greeting->user &&
            login->second.token.server == greeting->server && isSignedWith(text, login->second.secret)) {
            code = 200;
        }
    }
    code = world_.control.fault("game:shake").refusal.value_or(code);
    // The control's code replaces the computed one, so 200 alone doesn't show that a greeting
    // could be read. The second test guards the access below.
    if (code != 200 || !greeting) {
        peer_.send("game:shake", std::to_string(code), packFrame, [this] { peer_.finish(); });
        return;
    }
    player_ = &world_.players.at(greeting->server, greeting->user);
    // Runs once the answer is sent. The old connection is told before its place is overwritten, as
    // only that entry leads to it.
    peer_.send("game:shake", "200 OK", packFrame, [this] {
        // Who comes back from another device, or after a broken connection, takes the place of the old one.
        auto& place = world_.online[player_];
        if (const auto old = place.lock()) {
            old->push(Value::map({{"name", "login#replaced"}, {"err", "0"}, {"data", Value::map()}}));
            old->finish();
        }
        place = peer_.weak_from_this();
        accepted_ = true;
        receive({});
    });
}

// One request may bring several replies. Each goes out as a frame of its own, carries the session
// of its request and is put into the script that the client last named.
void GameSession::answer(const std::string& request) {
    const auto body = readBody(request);
    const auto message = ink::parseMessagePack(body.payload);
    const auto name = message["name"].text();
    world_.control.note(name, message);
    // A heartbeat says nothing of it.
    if (message.has("language")) peer_.language = message["language"].text();
    for (const auto& reply : world_.handle(*player_, message)) {
        peer_.send(
            reply["name"].text(), ink::toMessagePack(inScript(reply, peer_.language)),
            [session = body.session](std::string_view payload) { return packFrame(packBody(session, payload)); });
    }
}

}  // namespace shanhe::server
