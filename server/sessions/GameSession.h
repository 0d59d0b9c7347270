#pragma once

#include <map>
#include <string>

#include "net/protocol/Framing.h"
#include "server/world/Peer.h"
#include "server/world/World.h"

namespace shanhe::server {

/// A player in the game.
class GameSession {
 public:
    /// Serves the connection as long as it lives.
    static void begin(const std::shared_ptr<Peer>& peer, World& world);

 private:
    GameSession(Peer& peer, World& world) : peer_(peer), world_(world) {}
    void receive(std::string_view bytes);
    void greet(const std::string& greeting);
    void answer(const std::string& request);

    Peer& peer_;
    World& world_;
    ReceiveBuffer received_;
    Player* player_ = nullptr;
    bool greeted_ = false;
    /// The client takes the first frame for the answer to its greeting, so nothing may overtake that.
    bool accepted_ = false;
};

}  // namespace shanhe::server
