#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "base/Value.h"
#include "net/Envelope.h"
#include "net/NetLoop.h"
#include "net/OpenRequests.h"
#include "net/protocol/MsgClient.h"

namespace shanhe {

class PushCenter;
class Switches;

/// The one connection to the game server. There is no reconnecting: when it is lost, the player is told and signs in
/// anew.
///
/// Every message goes to the dispatcher, then to those who listen for event "data", and last either to whoever asked
/// for it or to those who hear it, then to the battle or the login that runs.
class ServerLink {
 public:
    ServerLink(ink::NetLoop& loop, PushCenter& bus, ScreenDesk& desk, const Switches& switches, Envelope envelope);
    ~ServerLink();

    /// Opens the game connection with what the login server gave. A connection that there was is dropped.
    void connect(const std::string& ip, std::uint16_t port, const GameGreeting& greeting, std::string_view secret);
    /// The greeting need not be accepted yet.
    bool isConnected() const { return client_ && client_->isConnected(); }
    /// Nobody is told but those who listen for event "close".
    void disconnect();

    /// What a scene hears, as far as it cares.
    struct Handler {
        /// Replies and pushes, with the state that they bring already applied.
        std::function<void(const std::string& session, const ink::Value& message)> onContent{};
        std::function<void()> onConnected{};
        std::function<void()> onConnectFailure{};
        /// The connection was lost.
        std::function<void()> onClosed{};
        /// The server takes requests from now on …
        std::function<void()> onShake{};
        /// … or refuses this login.
        std::function<void(int code)> onRefused{};
    };
    /// Takes the place of the handler before. It hears nothing once its owner is gone: `setHandler(*this, {…})`.
    void setHandler(ink::Ref<ink::Watched> owner, Handler handler);
    void clearHandler() { setHandler(nullptr, {}); }

    /// Asks the server for something, for a scene or layer: `ask(*this, "lantern#light", data, [this](const Reply&)
    /// {…})`. `done` hears what became of it: the reply, a refusal, or 15 s without either, and then once more if the
    /// reply still comes. It hears nothing once its owner is gone. Some successes are told under another name,
    /// `success`: a battle that was asked for with "#start" begins with "#initok".
    void ask(ink::Ref<ink::Watched> owner, const std::string& name, ink::Value data, OnReply done,
             const std::string& success = {});
    /// Whether an answer to this scene or layer is still to come: a second tap shouldn't ask again.
    bool isAsking(ink::Ref<ink::Watched> owner) const { return requests_.has(owner); }
    /// How often anybody has asked so far: whether the player went on to something else meanwhile.
    int asked() const { return asked_; }

    /// Hears every message of this name that nobody asked for, as long as the owner lives: `hear(*this, "lantern#lit",
    /// [this](const Value& data) {…})`. Its state is applied already. A refusal is no news: the player has been told.
    void hear(ink::Ref<ink::Watched> owner, std::string name, std::function<void(const ink::Value& data)> heard);

    /// Tells the server something whose reply nobody waits for. Throws when there is no connection and when the request
    /// is too big.
    void send(const std::string& name, ink::Value data = {});
    /// Asks for the server's time. It is asked for every second anyhow; this is for who can't wait for the first.
    void askTime();

    /// Who applies messages to the player's state, before anybody else sees them. A fault there ends the message.
    void setDispatcher(std::function<void(const ink::Value& message)> dispatcher) {
        dispatcher_ = std::move(dispatcher);
    }

 private:
    class KeepAlive;
    struct Hearer {
        ink::Ref<ink::Watched> owner;
        std::string name;
        std::function<void(const ink::Value&)> heard;
    };

    MsgClient::Handler events();
    void receive(const std::string& session, const std::string& content);
    void deliver(const std::string& session, const ink::Value& message);
    void tellHearers(const ink::Value& message);
    template <typename... Arguments>
    void tellHandler(std::function<void(Arguments...)> Handler::*event,
                     const std::type_identity_t<Arguments>&... arguments);
    void lose();
    void sayLost();

    void tick();
    void endOverdueRequests();
    std::int64_t seconds() const;

    ink::NetLoop& loop_;
    PushCenter& bus_;
    ScreenDesk& desk_;
    const Switches& switches_;
    const Envelope envelope_;

    std::unique_ptr<MsgClient> client_;
    std::function<void(const ink::Value&)> dispatcher_;
    ink::Ref<ink::Watched> owner_;
    Handler handler_;
    std::vector<Hearer> hearers_;
    OpenRequests requests_;
    int asked_ = 0;
    /// When the server last said something, in whole seconds.
    std::optional<std::int64_t> lastHeard_;
    /// The connection was lost, and nobody has logged out since.
    bool lost_ = false;
    bool isReplaced_ = false;  // the server's last word was that the account plays elsewhere
    std::shared_ptr<KeepAlive> keepAlive_;
};

}  // namespace shanhe
