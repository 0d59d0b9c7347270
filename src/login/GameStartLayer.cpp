/*
 * Runs the title screen's start: the player accepts the terms, has an account and a server, and is
 * logged in to that server. start() checks the terms and the server and hands over to routes_,
 * which comes back through enterGame(); that checks account and server and calls connect().
 * Results leave as kGameStart events through post(). busy_ holds off further presses meanwhile,
 * and refuse(), reset() or a failed login frees them again.
 */
#include "login/GameStartLayer.h"

#include "core/Channel.h"
#include "core/Config.h"
#include "core/Endpoints.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/PushCenter.h"
#include "core/Scenes.h"
#include "core/Texts.h"
#include "net/LoginSession.h"
#include "player/Accounts.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Links.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kTermsY = 62, kStartY = 122, kServerY = 194, kAccountY = 252;

// The valid ports are 1 to 65535; 0 and negative numbers are out.
bool isPort(int number) {
    return number > 0 && number <= 0xffff;
}

}  // namespace

GameStartLayer::GameStartLayer(Game& game, std::function<void(std::function<void()>)> whenOpen)
    : Layer(game),
      routes_(add<SignInRoutes>(
          game, SignInRoutes::Outcomes{std::move(whenOpen), [this] { enterGame(); }, [this] { post(CHOOSE_ID); },
                                       [this](bool busy) { busy_ = busy; }})) {
    // Without these controls the button and label pointers stay unset, which is why later methods
    // test them before use.
    if (game.channel.hasAccountControls()) addAccountControls();
    addTerms();
    if (routes_.exist()) {
        const bool traditional = game.channel.isAbroad() || game.texts.language() == "tw";
        add<Button>(game, ButtonLook{traditional ? "anniu_fanti.png" : "anniu_guonei.png", "", "", false, {}})
            .scaled(0.5f)
            .at(center().x, kStartY)
            .named("start")
            .onTap([this] { start(); });
    }
}

void GameStartLayer::addAccountControls() {
    const auto field = [this](float y, const char* name, const char* result) -> Button& {
        return add<Button>(game, ButtonLook{"DL-heidi.png", "", "", true, {380, 50}})
            .at(center().x, y)
            .named(name)
            .onTap([this, result] {
                if (busy_) return;
                // Stays set after the event is posted, so neither field nor the start button
                // reacts to a second press. reset() clears it.
                busy_ = true;
                post(result);
            });
    };
    const auto nameOn = [](Button& button) -> Label& {
        return button.add<Label>("", 22).tinted(kFontColor).shrunkTo(250).at(button.box().center());
    };
    accountButton_ = &field(kAccountY, "account", CHOOSE_ID);
    account_ = &nameOn(*accountButton_);
    showAccount(game.accounts.userInfoLast());

    serverButton_ = &field(kServerY, "server", CHOOSE_SERVER);
    serverName_ = &nameOn(*serverButton_);
    add<Label>(text("dianjihuanqu"), 18)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .at(center().x + 204, kServerY)
        .outlined(1.5f, kBlack);
    updateZoneSel();
}

void GameStartLayer::addTerms() {
    auto& line = add<Group>().at(center().x, kTermsY);
    auto& box = line.add<CheckBox>("checkoff2.png", "checkontrue2.png").named("terms");
    // Once accepted, the box is disabled, so the agreement can't be taken back here.
    const auto accept = [&box] {
        box.setChecked(true);
        box.setEnabled(false);
    };
    if (game.accounts.hasAgreedToTerms()) accept();
    // The new value is ignored: a change of the box counts as agreement, which is saved before the
    // box locks.
    box.onChange([this, accept](bool) {
        game.accounts.checkTerms(true);
        accept();
    });

    // Laid out from left to right, then centred as one.
    constexpr float kGap = 8;
    // pen is the right end of what is laid out so far. With a box 30 wide the first label begins
    // at 38; if that is 100 wide, pen becomes 138 and the next begins at 146.
    float pen = box.size().width;
    box.setPosition({pen / 2, 0});
    const auto say = [&](const std::string& words, bool link) {
        auto& label =
            line.add<Label>(words, 18).anchored(0, 0.5f).at(pen + kGap, 0).tinted(link ? kFontCyan : kFontColor);
        label.shadowed({1, -1}, kBlack);
        pen += label.size().width + kGap;
        if (!link) return;
        TouchListener touch;
        touch.ended = [this](const Touch&) { followLink(*this, game.config.text("site") + "/privacy"); };
        label.setTouch(std::move(touch));
    };
    say(text("yiyuedubingtongyi"), false);
    say("《" + text("yonghuxieyititle") + "》", true);
    say("《" + text("yinsixieyititle") + "》", true);
    // Only now is the full width known; moving the line left by half of it centres the whole.
    line.at(center().x - pen / 2, kTermsY);
}

void GameStartLayer::showAccount(const SavedAccount& account) {
    if (!account_) return;
    // The nickname is preferred, then the id; with neither, the field invites the player to choose
    // an account.
    const std::string& name = !account.nickname.empty() ? account.nickname : account.id;
    account_->setText(name.empty() ? text("qiehuanzhanghao") : name);
}

void GameStartLayer::showAccountControls(bool shown) {
    if (accountButton_) accountButton_->setVisible(shown);
}

void GameStartLayer::pickServer(const std::string& id) {
    picked_ = id;
    updateZoneSel();
}

const ServerEntry* GameStartLayer::server() const {
    // A server picked on this screen goes before the saved one. The result is null when the list
    // has no such id, so callers have to check it.
    return game.servers.getServerById(picked_.empty() ? game.accounts.userInfoLast().serverId : picked_);
}

void GameStartLayer::updateZoneSel() {
    const auto& all = game.servers.all();
    // A player without a saved server gets the first of the list, so that server() has something
    // to find.
    if (game.accounts.userInfoLast().serverId.empty() && !all.empty() && !all.front().id.empty()) {
        game.accounts.setLastServerId(all.front().id, all.front().name);
    }
    const ServerEntry* entry = server();
    if (!entry || !serverButton_) return;
    serverName_->setText(text("xqu", {{"qu", entry->name.empty() ? text("dianjihuanqu") : entry->name}}));
    // This runs again after each pick, so the last server's mark has to go before the new state is
    // looked at.
    if (Node* mark = serverButton_->child("mark")) mark->remove();
    if (entry->state == "x" || entry->state == "b" || entry->state == "w") {
        serverButton_->add<Sprite>("DL-tubiao.png").at(40, serverButton_->size().height / 2).named("mark");
    }
}

// Gives up whatever is under way. The timer has to stop too, or it would report an unreachable
// server for an attempt already dropped.
void GameStartLayer::reset() {
    routes_.abandon();
    client_.reset();
    patience_.stop();
    busy_ = false;
}

void GameStartLayer::start() {
    if (busy_) return;
    if (!game.accounts.hasAgreedToTerms()) return refuse("tongyiyonghuxieyi", 100);
    // Either a fresh pick or a saved server will do. The account isn't checked until enterGame(),
    // after the route has run.
    if (picked_.empty() && game.accounts.userInfoLast().serverId.empty()) return refuse("qingxuanzefwq");
    routes_.run();
}

void GameStartLayer::refuse(const char* key, int order) {
    busy_ = false;
    showErrorWindow(*this, text(key), {}, {.order = order});
}

// Each way out before connect() goes through refuse(), which clears busy_ so that the player can
// press again.
void GameStartLayer::enterGame() {
    const SavedAccount& saved = game.accounts.userInfoLast();
    if (saved.id.empty()) return refuse("qingxianzhucedl");
    if (picked_.empty() && saved.serverId.empty()) return refuse("qingxuanzefwq");
    const ServerEntry* entry = server();
    if (!entry || entry->id.empty()) return refuse("youxifwqzhuangtyc");
    // Set before the port and maintenance checks, so it is there even when those refuse the
    // server.
    game.host.launchArgs.set("realsid", entry->zone);
    if (entry->ip.empty() || !isPort(entry->port1) || !isPort(entry->port2)) return refuse("youxifuwuqiweikai");
    if (entry->inMaintenance()) return refuse("fwqzhengzaiweihu");
    // Saved only after the checks, so a picked server that is closed doesn't replace the last one
    // here.
    if (entry->id != saved.serverId) game.accounts.setLastServerId(entry->id, entry->name);
    connect(*entry);
}

void GameStartLayer::connect(const ServerEntry& entry) {
    game.endpoints.gameServer = {entry.ip, entry.port1, entry.port2};
    const SavedAccount& saved = game.accounts.userInfoLast();
    LoginClient::Handler handler;
    handler.onLoginSuccess = [this](const LoginToken& token, const std::string& subid, const std::string& secret) {
        patience_.stop();
        // Filled in before GAME_START is posted, so whoever hears the event finds the login in
        // place.
        game.login = {{token.user, token.server, token.qudao, subid}, secret};
        post(GAME_START);
    };
    handler.onLoginFailure = [this](int code) {
        patience_.stop();
        // The player may try again at once; the message is left to whoever hears CONNECT_ERR.
        busy_ = false;
        post(CONNECT_ERR, code);
    };
    const auto unreachable = [this] {
        patience_.stop();
        // No press may begin what the fresh scene would end.
        busy_ = true;
        // The callback holds the scenes rather than `this`, since entering a new scene is what
        // ends this layer.
        showErrorWindow(*this, text("lianjiefwqshibai"),
                        [&scenes = game.scenes] {
                            scenes.enterScene("LoginScene", Value::map({{"bSkipMp4", true}}));
                        },
                        {.order = 100});
    };
    handler.onConnectFailure = unreachable;
    handler.onConnected = [this, unreachable] {
        // A server that says nothing is as good as none.
        patience_ = after(15s, [this, unreachable] {
            // The client goes first, so no late answer can follow the message.
            client_.reset();
            unreachable();
        });
    };
    handler.onClosed = [this, unreachable] {
        // After a run's first refused login the player begins afresh; later ones may try again in place.
        if (!game.login.exists()) unreachable();
    };
    // The cast loses nothing, because enterGame() lets only ports up to 65535 through.
    client_ = std::make_unique<LoginClient>(game.net, entry.ip, static_cast<std::uint16_t>(entry.port1),
                                            LoginToken{entry.id, saved.id, saved.password, game.channel.text(), {}},
                                            std::move(handler));
    client_->connect();
}

void GameStartLayer::post(const char* result, int code) {
    Value event = Value::map({{"name", event::kGameStart}, {"result", result}});
    // A code of 0 is left out, so a listener finds the field only when there is something to
    // report.
    if (code) event.set("code", code);
    game.bus.pushEvent(event::kGameStart, event);
}

}  // namespace shanhe
