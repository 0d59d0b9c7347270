// The loading after a login: from the start panel's last word to the hub.

#include "base/Log.h"
#include "channels/ChannelServices.h"
#include "core/Endpoints.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/Switches.h"
#include "core/Texts.h"
#include "login/AccountPanel.h"
#include "login/GameStartLayer.h"
#include "login/LoadingScreen.h"
#include "login/LoginScene.h"
#include "net/LoginSession.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"

namespace shanhe {

void LoginScene::beginLoading() {
    if (std::exchange(entering_, true)) return;
    for (Button* button : {notice_, logout_, community_}) {
        if (button) button->setVisible(false);
    }
    // Nobody else signs in any more; an answer that is still to come would bring the start panel back.
    events_.off(event::kChooseId);
    accounts_->remove();
    start_->run(sequence({moveBy(0.5s, {0, -size().height}).ease(sineIn), call([this] { connect(); })}));
}

void LoginScene::connect() {
    loading_ = &add<LoadingScreen>(game);
    loading_->above(kProgressOrder).hidden();

    ServerLink::Handler handler;
    handler.onContent = [this](const std::string&, const Value& message) { onLoadingMessage(message); };
    handler.onConnected = [this] { loading_->advanceTo(10); };
    handler.onShake = [this] {
        loading_->setVisible(true);
        // The hub reckons with it from its first moment on, as for the stamina.
        game.server.askTime();
        sendNextStep();
    };
    handler.onRefused = [this](int code) {
        // The server hangs up after this; one message is enough.
        game.server.disconnect();
        stopLoading(join(text("yonghumingmmcw"), " (", code, ")"));
    };
    handler.onClosed = [this] { patience_.stop(); };
    game.server.setHandler(*this, std::move(handler));
    const auto& server = game.endpoints.gameServer;
    game.server.connect(server.ip, static_cast<std::uint16_t>(server.port2), game.login.greeting, game.login.secret);
}

void LoginScene::sendNextStep() {
    if (const LoadingQueue::Step* step = queue_.next()) request(step->request);
}

void LoginScene::request(const std::string& name) {
    // An answer that can't be read is as good as none, and the heartbeats go on as if all were well.
    constexpr Seconds kPatience = 30s;
    game.server.send(name);
    patience_.stop();
    patience_ = after(kPatience, [this] { stopLoading(text("lianjiefwqshibai")); });
}

void LoginScene::onLoadingMessage(const Value& message) {
    const std::string& name = message["name"].str();
    const ReplyError error = ReplyError::of(message);
    const auto reason = [this](const std::string& code) {
        return text(game.texts.has("E" + code) ? "E" + code : "E0");
    };
    if (name == "login#reg") {
        // The role doesn't exist, and nothing could be loaded for it.
        if (error) return stopLoading(reason(error.ofData.empty() ? error.ofMessage : error.ofData));
        // A new player is taught unless the server says otherwise.
        if (const Value& teaches = message["data"]["new_teach"]; !teaches.isNil())
            game.switches.newTeach = static_cast<bool>(teaches);
        return sendNextStep();
    }
    if (!error.ofMessage.empty()) return stopLoading(join(reason(error.ofMessage), " (", error.ofMessage, ")"));

    const auto progress = queue_.finish(message);
    if (!progress) return;
    loading_->advanceTo(*progress, *progress >= 100 ? std::function<void()>([this] { finishLoading(); }) : nullptr);
    if (name == "login#login") {
        // An account without a role on this server gets one; its player names it later.
        if (!error.ofData.empty()) return request("login#reg");
        game.switches.newTeach = static_cast<bool>(message["data"]["new_teach"]);
    }
    sendNextStep();
}

void LoginScene::stopLoading(const std::string& words) {
    patience_.stop();
    game.server.clearHandler();
    createAlertlayer(*this, words, [this] {
        game.server.disconnect();
        game.scenes.enterScene("LoginScene", Value::map({{"bSkipMp4", true}}));
    });
}

void LoginScene::finishLoading() {
    patience_.stop();
    // The next scene's music begins before this one leaves.
    game.engine.sound.stopMusic();
    if (rebuild_) {
        game.backStack.popLast();
        return;
    }
    if (game.user.nickname == "-") game.services.reportRegistration();
    game.services.reportEntering();
    game.scenes.enterScene("MainScene");
}

}  // namespace shanhe
