#pragma once

#include "net/protocol/Framing.h"
#include "net/protocol/LoginHost.h"
#include "server/world/Peer.h"
#include "server/world/World.h"

namespace shanhe::server {

/// A client at the login server.
class LoginSession {
 public:
    /// Serves the connection as long as it lives.
    static void begin(const std::shared_ptr<Peer>& peer, World& world);

 private:
    LoginSession(Peer& peer, World& world) : peer_(peer), world_(world) {}
    void receive(std::string_view bytes);
    void decide();
    void send(const char* name, std::string line);

    Peer& peer_;
    World& world_;
    LoginHost host_;
    ReceiveBuffer received_;
    bool decided_ = false;
};

}  // namespace shanhe::server
