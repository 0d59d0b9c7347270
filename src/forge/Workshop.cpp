#include "forge/Workshop.h"

#include <algorithm>

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "ui/Dialog.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kFloor{950, 480};
constexpr int kShopOrder = 50;

FeatureScene::Look withFigure(FeatureScene::Look look) {
    look.sheets.push_back("role");
    look.lessons = BaseScene::Lessons::none;
    return look;
}

}  // namespace

Workshop::Workshop(Game& game, std::string name, Look look, const char* music)
    : FeatureScene(game, std::move(name), withFigure(std::move(look))), music_(music) {}

void Workshop::onEnter() {
    FeatureScene::onEnter();
    game.engine.sound.playMusic(game.sounds.music(music_));
}

void Workshop::onExit() {
    game.engine.sound.playMusic(game.sounds.music("MainLoop"));
    FeatureScene::onExit();
}

void Workshop::layOut() {
    room_ = &add<Group>().sized(size()).anchored(0, 0).named("room");
    cover_ = &add<Group>().sized(size()).anchored(0, 0).named("cover");
    auto& warehouse = room_->add<Button>(game, ButtonLook{"forge_warehouse.png"}).above(20).named("warehouse");
    warehouse.at(size().width - 56, 72).captioned(wordPicture("forge_warehouse_words"), 1, {0, -48});
    warehouse.onTap([this] {
        game.backStack.pushBack(name(), getSceneData());
        game.scenes.enterScene("InventoryScene");
    });
    if (Layer* chat = game.layers.open(game, "ChatPreviewNode", *room_)) chat->at(250, 40).above(20);
    furnish();
}

void Workshop::createHero(Vec2 start, float highest) {
    auto& floor = room_->add<Group>().sized(kFloor).at(center()).named("floor");
    auto& hero = room_->add<WalkingAvatar>().at(start).above(9);
    TouchListener taps;
    taps.began = [&hero, highest](const Touch& touch) {
        const Vec2 place = hero.parent()->toLocal(touch.place);
        hero.walkTo({place.x, std::min(place.y, highest)});
        return true;
    };
    floor.touched(std::move(taps));
    hero.every(0s, [this, &hero] {
        hero.update(engine().passed());
        onStep(hero);
    });
}

int Workshop::usable(int lvl) const {
    const auto levels = game.force.getMyTokensInCanuse(1, TokenRules::kMaxLvl);
    const auto found = levels.find(lvl);
    return found == levels.end() ? 0 : found->second.cnt;
}

void Workshop::askToBuy(const std::string& question, std::function<void()> closed, std::function<void()> opened) {
    showConfirmLayer(*this, question, [this, closed = std::move(closed), opened = std::move(opened)](Answer answer) {
        if (answer == Answer::cancel) return;
        if (opened) opened();
        openShop(closed);
    });
}

void Workshop::openShop(std::function<void()> closed) {
    if (shop_) return;
    Layer* shop = game.layers.open(game, "TokenShopLayer", *this,
                                   {.callback = guard(std::function([this, closed](std::string_view event) {
                                        if (event == "delete" && closed) closed();
                                    }))});
    if (!shop) return;
    shop->above(kShopOrder);
    shop_ = Ref<Layer>(shop);
}

void Workshop::sayInBag() {
    toast(text("lingpaiyifangrubeibao"));
}

void Workshop::report(const char* event, const Value& data) {
    game.services.reportEvent(event, data);
}

void Workshop::playSfx(const char* key) {
    game.engine.sound.play(game.sounds.sfx(key));
}

void Workshop::tell(const std::string& request, Value data, std::function<void(const Value&)> done,
                    std::function<void()> refused) {
    game.server.ask(*this, request, std::move(data),
                    [done = std::move(done), refused = std::move(refused)](const Reply& reply) {
                        if (reply && done) done(reply.data());
                        if (reply.outcome == Reply::Outcome::refused && refused) refused();
                    });
}

}  // namespace shanhe
