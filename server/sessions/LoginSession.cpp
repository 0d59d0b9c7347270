/*
 * Leads a client through the login exchange line by line until the host holds a token, then judges
 * it once. An accepted token is filed in the world's logins under a new subid, together with the
 * secret of the exchange. The game connection must later name that subid and sign with that
 * secret.
 */
#include "server/sessions/LoginSession.h"

#include <stdexcept>

#include "base/Log.h"

namespace shanhe::server {

void LoginSession::begin(const std::shared_ptr<Peer>& peer, World& world) {
    const std::shared_ptr<LoginSession> session(new LoginSession(*peer, world));
    session->send("login:challenge", session->host_.greeting());
    peer->listen([session](std::string_view bytes) { session->receive(bytes); });
}

// Drops the last character of the host's line, as packLine does the framing. The line mustn't be
// empty.
void LoginSession::send(const char* name, std::string line) {
    line.pop_back();
    peer_.send(name, std::move(line), packLine);
}

void LoginSession::receive(std::string_view bytes) {
    constexpr std::size_t kLongest = 16384;
    received_.add(bytes);
    while (const auto line = decided_ ? std::nullopt : received_.takeLine()) {
        if (auto answer = host_.answer(*line); !answer.empty()) send("login:exchange", std::move(answer));
        if (host_.token()) decide();
    }
    // Counts what is left after whole lines were taken, so many short lines are fine.
    if (received_.size() > kLongest) throw std::runtime_error("a line without an end");
}

void LoginSession::decide() {
    decided_ = true;
    const auto& token = *host_.token();
    world_.control.note("login:result",
                        Value::map({{"user", token.user}, {"server", token.server}, {"qudao", token.qudao}}));
    const int code = world_.control.fault("login:result").refusal.value_or(world_.judge(token));
    if (code == 200) {
        const auto subid = crypto::toBase64(crypto::randomBytes(12));
        // One login for each user and server: a new one makes the older subid useless.
        std::erase_if(world_.logins, [&](const auto& login) {
            return login.second.token.user == token.user && login.second.token.server == token.server;
        });
        world_.logins[subid] = {token, host_.secret()};
        send("login:result", LoginHost::admit(subid));
    } else {
        send("login:result", LoginHost::refuse(code));
    }
    ink::log::info("login on server ", ink::toJson(token.server.substr(0, 20)), ": ", code);
}

}  // namespace shanhe::server
