/*
 * Sorts the messages that reach the hub. Each goes first to the layers, then through the failure
 * check, and what is left is matched by name: it opens a layer, shows a toast or a panel, or
 * starts the tutorial's battle. The scene's own `params_` add what the reply doesn't carry, such
 * as the page to show.
 */
#include "core/Game.h"
#include "core/Texts.h"
#include "hub/HubEntry.h"
#include "hub/MainScene.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "ui/Fight.h"
#include "ui/Ui.h"

// Where the hub's replies go.

namespace shanhe {

void MainScene::onMsgRsv(const Value& message) {
    const std::string& name = message["name"].str();
    const Value& data = message["data"];
    // The order matters: a message that a layer takes never reaches the hub's own failure check.
    if (layers_.forward(message) || replyFailed(message)) return;

    if (const std::string_view layer = HubLayers::openedBy(name); !layer.empty()) {
        LayerArgs args{.data = name == "mail#load" ? data["box"] : data, .index = params_["popidx"].toInt()};
        if (name == "activityhome#enter") args.data.set("kActLimit", params_["kActLimit"]);
        layers_.open(layer, args);
        // The way to the first main task ends here or goes on inside the layer.
        if (name == "maintask#enter") removeTutorial();
    } else if (name == "bangpai#shenqing") {
        toast(text("yourenshenqingj"));
    } else if (name == "bangpai#searchbybpname") {
        openArmyInfo(data);
    } else if (name == "yueka#enter") {
        offerMonthCard(data);
    } else if (name == "tutfubenroom#initok") {
        startTutorialBattle(message);
    }
}

void MainScene::openArmyInfo(const Value& data) {
    // Of the armies found just the entry under 1 is shown; an empty result opens nothing.
    if (!data["rank"].empty()) game.layers.open(game, "ArmyInfoLayer", *this, {.data = data["rank"][1]});
}

void MainScene::offerMonthCard(const Value& data) {
    constexpr int kPages[] = {1, 3, 5};
    // False only if `byueka` isn't 0 and `bdayueka` is unset; then one of the publicity pages 1, 3
    // and 5 is shown instead.
    const bool lacksOne = data["byueka"].integer() == 0 || data["bdayueka"];
    if (!lacksOne) return showPublicity(*this, kPages[game.engine.random.between(0, 2)]);

    constexpr Rect kPanel{-450, 85, 610, 430};
    // `kPanel.x` counts from the screen's middle, but `y` from its lower edge: with the middle at
    // 640 the panel reaches from 190 to 800.
    const Rect place{center().x + kPanel.x, kPanel.y, kPanel.width, kPanel.height};
    auto& shade = add<Layer>(game).dim({0, 0, 0, 150}).above(36);
    Layer* panel = game.layers.open(game, "ActMonthCardNode", shade, {.data = data});
    // The shade must exist first, as the panel's parent. Without a panel it has to go again, or
    // the hub would stay darkened.
    if (!panel) return shade.remove();
    panel->at(place.x, place.y);
    TouchListener touch;
    touch.ended = [&shade, place](const Touch& touch) {
        if (!place.contains(touch.place)) shade.remove();
    };
    shade.setTouch(std::move(touch));
}

void MainScene::startTutorialBattle(const Value& message) {
    constexpr int kStage = 4;
    // The battle's first messages aren't for the hub.
    game.server.clearHandler();
    enterBattle(
        game, message,
        {.room = "tutfubenroom", .small = kStage, .player = game.user.nickname, .enemy = text(join("tutor0-", kStage))},
        name());
}

}  // namespace shanhe
