/*
 * Builds the title screen and steers a player through signing in until the start panel asks for
 * loading to begin. Entering the scene creates the gate, the updater and the controls; whenOpen
 * then asks the gate, runs the update and lets the fitting panel appear. Panels report back
 * through callbacks or bus events, and the account they save in game.accounts is the state the
 * handlers share. Two flags hold off late taps and answers: choosing_ while a channel signs the
 * player in, entering_ once the game loads.
 */
#include "login/LoginScene.h"

#include "channels/ChannelServices.h"
#include "channels/Platform.h"
#include "core/Channel.h"
#include "core/Config.h"
#include "core/Endpoints.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "core/Version.h"
#include "login/AccountPanel.h"
#include "login/GameStartLayer.h"
#include "login/Gate.h"
#include "login/HotUpdate.h"
#include "login/NoticePopup.h"
#include "login/ServerPicker.h"
#include "login/SignInChooser.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "scene/Engine.h"
#include "ui/ClickEffect.h"
#include "ui/Dialog.h"
#include "ui/Links.h"
#include "ui/TextPopup.h"
#include "ui/Ui.h"

namespace shanhe {

// bFirst decides whether activateDevice does anything. failWith hands it on when activation fails,
// so the scene that replaces this one tries again.
LoginScene::LoginScene(Game& game, const Value& params)
    : Scene(game, "LoginScene"),
      first_(static_cast<bool>(params["bFirst"])),
      rebuild_(static_cast<bool>(params["bRebuild"])),
      events_(game.bus) {
    // Another channel's title screen may have no way to sign in.
    game.channel.restore();
    // Set before onEnter, whose first gate query follows the choice between test and live servers.
    game.endpoints.initServer(game.accounts.isTest());
    game.services.start();
}

LoginScene::~LoginScene() = default;

void LoginScene::onEnter() {
    // Whoever stands here signs in anew; a restart in place leaves the old connection open.
    game.server.disconnect();
    createClickEffect(game);
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    game.engine.sheets.load("loading.plist", "loading.png");

    add<TitleScreen>(game, [this](TitleScreen::Servers servers) { switchServers(servers); });
    // The gate and the updater must exist before beginSignIn, because whenOpen uses both without a
    // null test.
    gate_ = &add<Gate>(game);
    update_ = &add<HotUpdate>(game);
    // Order 10 lifts the progress above the start, account, picker and notice layers, which take 2
    // to 5.
    update_->setOrder(kProgressOrder);
    addControls();
    beginSignIn();
    game.engine.sound.playMusic(game.sounds.music("LoginLoop"));
    after(1s, [this] { game.services.linkLauncher(); });
}

void LoginScene::onExit() {
    game.engine.sheets.remove("loading.plist");
    game.platform.releaseCaches();
    // The handlers capture this, so they are taken off the bus when the scene is left.
    events_.offAll();
}

// The chooser, the logout button and the community button stay null on channels that don't have
// them, so code that can run without them tests the pointer first. beginSignIn needs chooser_
// decided by then, so this runs before it.
void LoginScene::addControls() {
    if (game.channel.is("google")) {
        chooser_ = &add<SignInChooser>(game, [this](LoginType kind) { choose(kind); });
        chooser_->above(kStartOrder).hidden();
    }
    notice_ = &addCorner("login-notice.png", "login-noticezi.png", "notice", [this] { showNotices(); });
    if (game.channel.hasLogout()) {
        logout_ = &addCorner("signout.png", "signoutzi.png", "logout", [this] { askToLogOut(); });
        // Shown just while an id is saved. onAccount and logOut change this later and must call
        // placeCorners afterwards to close or open the gap.
        logout_->setVisible(!game.accounts.userInfoLast().id.empty());
    }
    if (!game.channel.keepsPlayersIn()) {
        const bool invites = game.channel.isAbroad() || game.channel.is("googlefern");
        community_ = &addCorner("community.png", "communityzi.png", "community", [this, invites] {
            followLink(*this, game.config.text(invites ? "links.communityServer" : "links.communityGroup"));
        });
    }
    // Comes after the visibility is set, since hidden buttons get no place in the row.
    placeCorners();

    accounts_ = &add<AccountPanel>(game, [this] { dismissAccountPanel(); });
    accounts_->above(kAccountOrder).hidden();
    // choose pushes this same event after a channel sign-in, so both ways of signing in end in
    // onAccount.
    events_.on(event::kChooseId, [this](const Value& event) { onAccount(event); });
    addFooter();
}

// The caption is a child of the button, so it moves and hides with it. The reference returned lets
// addControls keep a pointer for placeCorners.
Button& LoginScene::addCorner(const char* picture, const char* caption, const char* name, std::function<void()> tap) {
    auto& button = add<Button>(game, ButtonLook{picture, "", "", false, {}}).named(name).onTap(std::move(tap));
    button.add<Sprite>(caption).at(button.size().width / 2, -10);
    return button;
}

/// The buttons that show stand side by side from the top left on.
void LoginScene::placeCorners() {
    constexpr float kFirst = 52, kStep = 82, kBelowTop = 62;
    float x = kFirst;
    for (Button* button : {logout_, notice_, community_}) {
        // A missing or hidden button takes no step. With all three shown they stand at x 52, 134
        // and 216; with logout hidden, notice moves to 52 and community to 134.
        if (!button || !button->visible()) continue;
        button->setPosition({x, size().height - kBelowTop});
        x += kStep;
    }
}

void LoginScene::addFooter() {
    constexpr float kHeight = 32;
    add<NineSlice>("title_footer.png", Size{size().width, kHeight}).anchored(0, 0).above(1);
    // The centred line may be as wide as the scene less 190, which keeps 95 free at either side;
    // the version stands in the right one.
    add<Label>(text("dizhibuliang"), 14)
        .tinted(kFontColor)
        .shrunkTo(size().width - 190)
        .at(center().x, kHeight / 2)
        .above(1);
    add<Label>(text("str_dlVersion") + getCurVersion(game.files), 14)
        .tinted(kFontColor)
        .anchored(1, 0.5f)
        .at(size().width - 10, kHeight / 2)
        .above(1);
    // 62 below the top puts it level with the row that placeCorners lays out from the left.
    add<Button>(game, ButtonLook{wordPicture("12"), "", "", false, {}})
        .at(size().width - 50, size().height - 62)
        .named("age")
        .onTap([this] { showAgeAdvice(); });
}

// The sign-in.

void LoginScene::beginSignIn() {
    // switchServers calls this again after changing the network. The panel and its bus handler are
    // made on the first call alone; a second handler would answer each start event twice.
    if (!start_) {
        start_ = &add<GameStartLayer>(game, [this](std::function<void()> play) { whenOpen(std::move(play)); });
        start_->above(kStartOrder).hidden();
        events_.on(event::kGameStart, [this](const Value& event) { onStartPanel(event); });
        if (chooser_ && game.accounts.userInfoLast().id.empty()) {
            // The chooser shows at once, while the gate is still being asked. The empty callback
            // lets the query and the update run without a panel appearing at their end.
            chooser_->setVisible(true);
            return whenOpen({});
        }
    }
    whenOpen([this] { start_->setVisible(true); });
}

// Runs play after the gate has answered and the update is done; a failed query or maintenance ends
// in failWith instead. The start panel gets this method as its callback too, so what it wants to
// play passes the same checks.
void LoginScene::whenOpen(std::function<void()> play) {
    updateStateText("Connecting Server Gate...");
    gate_->query([this, play = std::move(play)](Gate::Answer answer) {
        if (answer == Gate::Answer::failed) return failWith(text("huoqufwqdzsb"));
        // Comes before the maintenance test, so the panel's zone is brought up to date in that
        // case as well.
        start_->updateZoneSel();
        if (answer == Gate::Answer::maintenance) return failWith(text("fuwuqiweihuzhong"));
        updateStateText("Downloading Update...");
        // play is copied into this callback, which may run after the gate's own callback has
        // returned.
        update_->run([this, play] {
            updateStateText("");
            if (play) play();
        });
    });
}

void LoginScene::failWith(const std::string& words, bool first) {
    popupDisconnected(
        *this, zorder::kPopup,
        [&scenes = game.scenes, first] {
            Value params = Value::map({{"bSkipMp4", true}});
            if (first) params.set("bFirst", true);
            scenes.enterScene("LoginScene", params);
        },
        words);
}

void LoginScene::updateStateText(const std::string& words) {
    // Made on the first call and reused, so later steps change the words of one label.
    if (!state_) {
        state_ = &add<Label>("", 16).tinted(kFontColor).anchored(0, 1).at(12, size().height - 6).above(kStartOrder);
    }
    state_->setText(words);
}

// A result that matches none of the four is ignored. CHOOSE_ID hides the start panel, which comes
// back through dismissAccountPanel or onAccount; CHOOSE_SERVER leaves it standing under the
// picker.
void LoginScene::onStartPanel(const Value& event) {
    const std::string& result = event["result"].str();
    if (result == GameStartLayer::GAME_START) {
        beginLoading();
    } else if (result == GameStartLayer::CHOOSE_ID) {
        start_->setVisible(false);
        showAccountPanel();
    } else if (result == GameStartLayer::CHOOSE_SERVER) {
        pickServer();
    } else if (result == GameStartLayer::CONNECT_ERR) {
        toast(text("yonghumingmmcw"));
    }
}

void LoginScene::showAccountPanel() {
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    accounts_->open();
}

void LoginScene::dismissAccountPanel() {
    const SavedAccount& saved = game.accounts.userInfoLast();
    // With a chooser and no saved id the player chooses the way to sign in again instead of seeing
    // the start panel.
    if (chooser_ && saved.id.empty()) return chooser_->setVisible(true);
    // A sign-in that failed has forgotten the account.
    start_->showAccount(saved);
    start_->setVisible(true);
    start_->reset();
}

// Reads the account from game.accounts and not from the event, so whoever pushes the event must
// save the account first.
void LoginScene::onAccount(const Value& event) {
    const std::string& result = event["result"].str();
    const SavedAccount& saved = game.accounts.userInfoLast();
    if (result == AccountPanel::kLoginSuccess || result == AccountPanel::kRegisterSuccess) {
        accounts_->close();
        start_->showAccount(saved);
        start_->setVisible(true);
        start_->reset();
        if (!game.host.isPhone()) activateDevice();
    }
    // Done for any result, not just success, because a failed sign-in can have cleared the saved
    // id.
    if (logout_) logout_->setVisible(!saved.id.empty());
    placeCorners();
}

void LoginScene::choose(LoginType kind) {
    // Stops a second sign-in while a channel's answer is awaited. The official way returns before
    // the flag is set, as it opens the account panel and waits for no channel.
    if (choosing_) return;
    chooser_->setVisible(false);
    if (kind == LoginType::official) return showAccountPanel();
    choosing_ = true;
    game.services.signIn(kind, safe([this, kind](const ChannelServices::SignIn& answer) {
                             // Cleared before the outcome is looked at, so a cancelled attempt can
                             // be followed by another.
                             choosing_ = false;
                             using Outcome = ChannelServices::SignIn::Outcome;
                             if (answer.outcome == Outcome::cancelled) return chooser_->setVisible(true);
                             if (answer.outcome == Outcome::failed) return failWith(text("dengluyanzhengsb"));
                             const Value& proof = answer.proof;
                             // Saved before the event goes out, because onAccount shows the saved
                             // account.
                             game.accounts.setLastUser({.id = proof["id"].text(),
                                                        .password = proof["token"].text(),
                                                        .platform = kind,
                                                        .nickname = proof["displayName"].text(),
                                                        .email = proof["email"].text()});
                             // Borrows the account panel's success result, which makes onAccount
                             // close that panel, show the start panel and activate the device as
                             // after an ordinary login.
                             game.bus.pushEvent(event::kChooseId,
                                                Value::map({{"name", event::kChooseId},
                                                            {"result", AccountPanel::kLoginSuccess},
                                                            {"nickname", proof["displayName"].text()}}));
                         }));
}

void LoginScene::pickServer() {
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    add<ServerPicker>(game, [this](std::optional<std::string> id) {
        // Closing the picker brings no id, and the earlier choice stays. The start panel is reset
        // either way.
        if (id) start_->pickServer(*id);
        start_->reset();
    }).above(kPickerOrder);
}

void LoginScene::switchServers(TitleScreen::Servers servers) {
    if (entering_) return;
    const bool test = servers == TitleScreen::Servers::test;
    toast(text(test ? "lianjieceshifwq" : "lianjieyunyingfwq"));
    // Choosing the network already in use skips the new gate query and just refreshes the panel
    // below.
    if (game.accounts.isTest() != test) {
        // Hidden until the new network's gate and update are through, when beginSignIn shows it
        // again.
        start_->setVisible(false);
        // Network first, then endpoints, then the sign-in, so the gate is asked under the new
        // settings.
        game.accounts.setNetwork(test);
        game.endpoints.initServer(test);
        beginSignIn();
    }
    start_->reset();
    start_->showAccountControls(test);
}

// A successful registration needs no step here. Either failure passes true to failWith, which
// keeps bFirst for the next scene.
void LoginScene::activateDevice() {
    if (!first_) return;
    gate_->activeDevice(game.accounts.userInfoLast().id, [this](Gate::Registration result) {
        if (result == Gate::Registration::unreachable) failWith(text("jihuoshebeiwlsb"), true);
        if (result == Gate::Registration::refused) failWith(text("jihuoshebeicuowu"), true);
    });
}

void LoginScene::showNotices() {
    if (child("notices")) return;
    gate_->askNotices([this](const Value& records) {
        // Tested again because the button stays enabled during the query: two quick taps send two
        // queries, and the first answer opens the popup. Loading may also have begun meanwhile.
        if (child("notices") || entering_) return;
        auto notices = Notice::listFrom(records, game.channel);
        if (notices.empty()) return toast(text("muqianfwqwugg"));
        // Off while the popup stands; the popup's closed callback turns it on again.
        notice_->setEnabled(false);
        add<NoticePopup>(game, std::move(notices), [this] { notice_->setEnabled(true); })
            .above(kNoticeOrder)
            .named("notices");
    });
}

void LoginScene::showAgeAdvice() {
    if (child("ageAdvice")) return;
    add<TextPopup>(game, text("youxishilingtishititle"), text("shilingtishi")).above(kNoticeOrder).named("ageAdvice");
}

void LoginScene::askToLogOut() {
    showConfirmLayer(*this, text("tuichuzhanghao"), [this](Answer answer) {
        // Loading can begin while the question is open, so entering_ is tested at the answer and
        // once more in logOut, after the channel has signed out.
        if (answer == Answer::cancel || entering_) return;
        if (game.accounts.userInfoLast().id.empty()) return toast(text("ninhaimeiyoudenglu"));
        const LoginType kind = game.channel.is("taptap") ? LoginType::tapTap
                               : game.channel.isQuick()  ? LoginType::quickSdk
                                                         : LoginType::official;
        game.services.signOut(kind, safe([this] { logOut(); }));
    });
}

// Runs after the channel's own sign-out. The account is cleared before showAccount, so the panel
// shows the emptied one. Either the chooser or the start panel is left visible, depending on
// whether the channel has a chooser.
void LoginScene::logOut() {
    if (entering_) return;
    game.accounts.clearUserIfo();
    accounts_->clearFields();
    start_->showAccount(game.accounts.userInfoLast());
    start_->reset();
    start_->setVisible(!chooser_);
    if (chooser_) chooser_->setVisible(true);
    // Lets the chooser take a tap again even if an earlier sign-in had not answered.
    choosing_ = false;
    // Needs no null test, as this method is reached through the logout button's tap.
    logout_->setVisible(false);
    placeCorners();
}

}  // namespace shanhe
