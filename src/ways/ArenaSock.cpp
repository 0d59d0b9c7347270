/*
 * Connects to a battle server in two steps: a LoginClient signs in, and the token, subid and
 * secret it yields open a MsgClient that carries the battle's messages. Events of either client go
 * to `listener_`, which can be exchanged on the way. From the handshake on, a timer sends a tick
 * each second and counts how long the server has been silent. Calling connect() again stops the
 * old timer and replaces listener and login.
 */
#include "ways/ArenaSock.h"

#include "core/Channel.h"
#include "core/Config.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "player/Accounts.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

void tell(const std::function<void()>& event) {
    if (event) event();
}

const Value& serverOf(const Game& game, ArenaSock::Type type) {
    return game.config[type == ArenaSock::ArmyPvp ? "battleServers.armyGroup" : "battleServers.arena"];
}

}  // namespace

void ArenaSock::connect(Listener listener, Type type) {
    ticking_.stop();
    type_ = type;
    listener_ = std::move(listener);
    // Login and game connection share this entry of the settings and differ in the port,
    // `portLogin` here and `portMsg` in openGame(), which finds the entry again by `type_`.
    const Value& server = serverOf(game, type);
    const SavedAccount& saved = game.accounts.userInfoLast();
    LoginClient::Handler handler;
    handler.onConnectFailure = [this] { tell(listener_.onConnectFailure); };
    handler.onLoginFailure = [this](int) { login_->close(); };
    handler.onLoginSuccess = [this](const LoginToken& token, const std::string& subid, const std::string& secret) {
        login_->close();
        openGame(token, subid, secret);
    };
    const LoginToken token{server["id"].text(), saved.id, saved.password, game.channel.text(), saved.serverId};
    login_ = std::make_unique<LoginClient>(game.net, server["ip"].text(),
                                           static_cast<std::uint16_t>(server["portLogin"].toInt()), token,
                                           std::move(handler));
    login_->connect();
}

void ArenaSock::openGame(const LoginToken& token, const std::string& subid, const std::string& secret) {
    MsgClient::Handler handler;
    handler.onConnected = [this] { tell(listener_.onConnected); };
    handler.onConnectFailure = [this] { end(listener_.onConnectFailure); };
    handler.onClosed = [this] { end(listener_.onClosed); };
    handler.onShake = [this](int) {
        cntTick_ = 0;
        ticking_ = every(1s, [this] { tick(); });
        tell(listener_.onShake);
    };
    // Whatever arrives shows that the server is alive and resets the count, but only a message
    // with a `name` is passed on.
    handler.onContent = [this](const std::string& session, const std::string& content) {
        cntTick_ = 0;
        const Value message = parseMessagePack(content);
        if (message.has("name") && listener_.onContent) listener_.onContent(session, message);
    };
    const Value& server = serverOf(game, type_);
    client_ = std::make_unique<MsgClient>(
        game.net, server["ip"].text(), static_cast<std::uint16_t>(server["portMsg"].toInt()),
        GameGreeting{token.user, token.server, token.qudao, subid}, secret, std::move(handler));
    client_->connect();
}

void ArenaSock::end(const std::function<void()>& event) {
    ticking_.stop();
    tell(event);
}

// Does nothing before there is a game connection. A listener set here never hears onShake, even if
// it brings one.
void ArenaSock::setHandler(Listener listener) {
    if (!client_) return;
    listener.onShake = nullptr;
    listener_ = std::move(listener);
}

void ArenaSock::tick() {
    constexpr int kPatience = 30;
    send(Value::map({{"name", "tick"}}));
    // With no word from the server, ticks 1 to 30 return here and the 31st ends the connection,
    // after about 31 seconds.
    if (++cntTick_ <= kPatience) return;
    close();
    // Told after close(), so a listener that asks isConnected() already gets false.
    end(listener_.onClosed);
}

void ArenaSock::send(const Value& message) {
    if (!client_) return;
    if (client_->isConnected()) {
        client_->send(toMessagePack(message));
        return;
    }
    // tick() sends through here as well; if it went on, each second would open another popup.
    ticking_.stop();
    popupDisconnected(
        *this, zorder::kPopup, [&scenes = game.scenes] { scenes.enterScene("MainScene"); },
        text(type_ == Pvp ? "jingjichangwlsb" : "juntuanzhanwlsb"));
}

// Resetting the client makes later calls of send() and setHandler() do nothing.
void ArenaSock::close() {
    if (client_) client_->close();
    client_.reset();
}

}  // namespace shanhe
