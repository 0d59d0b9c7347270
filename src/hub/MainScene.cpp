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

MainScene::MainScene(Game& game, const Value&) : Scene(game, "MainScene"), events_(game.bus) {
    add<Sprite>("dl-beijing-harrowfen.png").at(center());
    add<ColorLayer>(Color{10, 10, 10, 90});
    showAccount();
    add<Button>(game, "btn_red", text("tuichudenglu")).at(size().width - 110, size().height - 50).named("logout").onTap([this] {
        showConfirmLayer(this->game, text("tuichuzhanghao"), [this](Answer answer) {
            if (answer == Answer::ok) logout(this->game);
        });
    });
}

void MainScene::onEnter() {
    createClickEffect(game);
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    game.engine.sound.playMusic(game.sounds.music("MainLoop"));
    game.server.setHandler(*this, {});
    events_.on(event::kUserChanged, [this](const Value&) { showFigures(); });
    // Strength comes back with time, and the server's time comes with the first heartbeat.
    every(1s, [this] { showFigures(); });
}

void MainScene::onExit() { events_.offAll(); }

/// Who the lord is: portrait, name and server.
void MainScene::showAccount() {
    constexpr Size kPlate{640, 380};
    auto& plate = add<NineSlice>("main_pop.png", kPlate).at(center()).named("account");
    const User& user = game.user;
    auto& portrait = plate.add<Sprite>(join("head_", user.avatar, ".png")).at(96, kPlate.height - 104);
    const float x = portrait.position().x + 76;
    const float top = kPlate.height - 78;
    // A lord without a name is shown as one; the name itself comes with the first steps in the game.
    const std::string name = user.nickname == "-" ? text("wumingzhugong") : user.nickname;
    plate.add<Label>(name, 32).tinted(kFontColor).outlined(1, kFontOutline).shrunkTo(400).anchored(0, 0.5f).at(x, top);
    const ServerEntry* server = game.servers.getServerById(game.accounts.userInfoLast().serverId);
    plate.add<Label>(server ? text("xqu", {{"qu", server->name}}) : "", 18).tinted(kFontColor).anchored(0, 0.5f).at(x, top - 44);
    showFigures();
}

void MainScene::showFigures() {
    Node* plate = child("account");
    if (figures_) figures_->remove();
    auto& figures = plate->add<Group>();
    figures_ = Ref<Node>(figures);

    const User& user = game.user;
    const std::pair<const char*, std::string> rows[] = {
        {"icon_crown.png", text("dengjizhi", {{"lvl", user.lvl}})},
        {"icon_tili.png", text("tilizhi", {{"count", user.caltili()}})},
        {"icon_coin.png", text("jinbizhi", {{"count", resetNumber(user.coin, game.texts)}})},
        {"icon_yuanbao.png", text("yuanbaozhi", {{"count", resetNumber(user.yuanbao, game.texts)}})},
        {"icon_jianghun.png", text("jianghunzhi", {{"count", resetNumber(user.jianghun, game.texts)}})},
        {"icon_sword.png", text("wujiangzhi", {{"count", game.force.getallcards().size()}})},
    };
    constexpr float kLeft = 92, kColumn = 260, kTop = 178, kRow = 52;
    int place = 0;
    for (const auto& [icon, words] : rows) {
        const Vec2 at{kLeft + kColumn * static_cast<float>(place % 2), kTop - kRow * static_cast<float>(place / 2)};
        figures.add<Sprite>(icon).at(at);
        figures.add<Label>(words, 22).tinted(kFontColor).anchored(0, 0.5f).at(at + Vec2{32, 0});
        ++place;
    }
}

}  // namespace shanhe
