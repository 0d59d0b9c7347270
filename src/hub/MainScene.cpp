#include "hub/MainScene.h"

#include "base/Log.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/ServerList.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "player/Force.h"
#include "player/User.h"
#include "scene/Engine.h"
#include "ui/ClickEffect.h"
#include "ui/Dialog.h"
#include "ui/Session.h"
#include "ui/Ui.h"

namespace shanhe {

MainScene::MainScene(Game& game, const Value&)
    : Scene(game, "MainScene"), events_(game.bus), plate_(add<NineSlice>("main_pop.png", Size{640, 380})) {
    add<Sprite>("dl-beijing-harrowfen.png").at(center()).above(-2);
    add<ColorLayer>(Color{10, 10, 10, 90}).above(-1);
    plate_.at(center()).named("account");
    showAccount();
    add<Button>(game, "btn_red", text("tuichudenglu")).at(size().width - 110, size().height - 50).named("logout").onTap([this] {
        showConfirmLayer(*this, text("tuichuzhanghao"), [this](Answer answer) {
            if (answer == Answer::ok) logout(this->game);
        });
    });
}

void MainScene::onEnter() {
    createClickEffect(game);
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    game.engine.sound.playMusic(game.sounds.music("MainLoop"));
    game.server.setHandler(*this, {});
    for (const char* event : {event::kUserChanged, event::kForceChanged}) {
        events_.on(event, [this](const Value&) { showAccount(); });
    }
    // Strength comes back with time, and the server's time comes with the first heartbeat.
    every(1s, [this] {
        if (game.user.caltili() != tili_) showAccount();
    });
}

void MainScene::onExit() { events_.offAll(); }

/// Who the lord is, and what he owns.
void MainScene::showAccount() {
    const Size plate = plate_.size();
    if (account_) account_->remove();
    auto& account = plate_.add<Group>();
    account_ = Ref<Node>(account);

    const User& user = game.user;
    tili_ = user.caltili();
    const Vec2 portrait{96, plate.height - 104};
    account.add<Sprite>(join("tou_", user.avatar, ".png")).scaled(0.5f).at(portrait);
    // A lord without a name is shown as one; the name itself comes with the first steps in the game.
    const std::string name = user.nickname == "-" ? text("wumingzhugong") : user.nickname;
    account.add<Label>(name, 32)
        .tinted(kFontColor)
        .outlined(1, kFontOutline)
        .shrunkTo(400)
        .anchored(0, 0.5f)
        .at(portrait + Vec2{76, 26});
    if (const ServerEntry* server = game.servers.getServerById(game.accounts.userInfoLast().serverId)) {
        account.add<Label>(text("xqu", {{"qu", server->name}}), 18).tinted(kFontColor).anchored(0, 0.5f).at(portrait + Vec2{76, -18});
    }

    const std::pair<const char*, std::string> rows[] = {
        {"icon_crown.png", text("dengjizhi", {{"lvl", user.lvl}})},
        {"icon_tili.png", text("tilizhi", {{"count", std::max(0, tili_)}})},
        {"icon_coin.png", text("jinbizhi", {{"count", resetNumber(user.coin, game.texts)}})},
        {"icon_yuanbao.png", text("yuanbaozhi", {{"count", resetNumber(user.yuanbao, game.texts)}})},
        {"icon_jianghun.png", text("jianghunzhi", {{"count", resetNumber(user.jianghun, game.texts)}})},
        {"icon_sword.png", text("wujiangzhi", {{"count", game.force.getallcards().size()}})},
    };
    constexpr float kLeft = 92, kColumn = 260, kTop = 178, kRow = 52;
    int place = 0;
    for (const auto& [icon, words] : rows) {
        const Vec2 at{kLeft + kColumn * static_cast<float>(place % 2), kTop - kRow * static_cast<float>(place / 2)};
        account.add<Sprite>(icon).at(at);
        account.add<Label>(words, 22).tinted(kFontColor).anchored(0, 0.5f).at(at + Vec2{32, 0});
        ++place;
    }
}

}  // namespace shanhe
