#pragma once

#include <memory>

#include "net/protocol/LoginClient.h"
#include "net/protocol/MsgClient.h"
#include "ui/Layer.h"

namespace shanhe {

/// A connection of its own to a server for live battles, beside the one to the home server. It hangs on the scene that
/// plays the battle and ends with it.
class ArenaSock : public Layer {
 public:
    explicit ArenaSock(Game& game) : Layer(game) {}

    enum Type { Pvp = 1, ArmyPvp = 2 };
    struct Listener {
        std::function<void()> onConnected{};
        std::function<void()> onConnectFailure{};
        std::function<void()> onClosed{};
        /// The server takes requests from now on.
        std::function<void()> onShake{};
        std::function<void(const std::string& session, const ink::Value& message)> onContent{};
    };

    /// Signs in with the saved account at the server that the settings name. A refused login is told to nobody.
    void connect(Listener listener, Type type);
    void setHandler(Listener listener);
    /// When the connection is gone, the player is told instead, and led to the hub.
    void send(const ink::Value& message);
    void close();
    bool isConnected() const { return client_ && client_->isConnected(); }

 private:
    void openGame(const LoginToken& token, const std::string& subid, const std::string& secret);
    void tick();
    void end(const std::function<void()>& event);

    Type type_ = Pvp;
    Listener listener_;
    std::unique_ptr<LoginClient> login_;
    std::unique_ptr<MsgClient> client_;
    ink::Timer ticking_;
    /// Ticks since the server last said something.
    int cntTick_ = 0;
};

}  // namespace shanhe
