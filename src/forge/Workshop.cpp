/*
 * Gives workshop scenes their common ground: music, a room with warehouse button and chat, a
 * walking figure, the token shop and short ways to report, play sounds and ask the server.
 * layOut() creates room and cover and then calls furnish(), where the concrete scene adds its own
 * things and may call createHero(). Entering starts the scene's music and leaving brings the main
 * loop back. Shop and purchase question share shop_, which keeps a second shop from opening.
 */
#include "forge/Workshop.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <utility>
#include <vector>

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

// Adds the sheet that WalkingAvatar draws from, so a scene needn't list it, and replaces whatever
// lessons the scene asked for.
FeatureScene::Look withFigure(FeatureScene::Look look) {
    look.sheets.push_back("role");
    look.lessons = BaseScene::Lessons::none;
    return look;
}

/// Where the figure is seen at the wall's foot, as near as may be: neither behind what stands there nor before it.
float besideThings(const Node& room, std::initializer_list<const Node*> others, Vec2 place) {
    // Each visible thing at the height of place blocks its width plus 60 on both sides. Candidates
    // are the wanted x and both ends of each blocked span. With a box from 300 to 400 and a wish
    // for 340, the span is 240 to 460; 340 drops out, and 240 wins, being 100 away against 120.
    constexpr float kAway = 60;
    std::vector<std::pair<float, float>> taken;
    std::vector<float> places{place.x};
    for (const auto& thing : room.children()) {
        const Rect box = thing->boxInParent();
        if (!thing->visible() || std::ranges::find(others, thing.get()) != others.end()) continue;
        if (place.y < box.y || place.y > box.top()) continue;
        taken.emplace_back(box.x - kAway, box.right() + kAway);
        places.insert(places.end(), {taken.back().first, taken.back().second});
    }
    // The comparison with a span is strict, so its own ends remain allowed unless another span
    // covers them.
    std::erase_if(places, [&](float x) {
        return x < kAway || x > room.size().width - kAway ||
               std::ranges::any_of(taken, [x](const auto& span) { return x > span.first && x < span.second; });
    });
    const auto away = [&](float x) { return std::abs(x - place.x); };
    // If everything is blocked, the wanted x is kept.
    return places.empty() ? place.x : std::ranges::min(places, {}, away);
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
    // Both groups exist before furnish() runs, since scenes put their things into the room there.
    room_ = &add<Group>().sized(size()).anchored(0, 0).named("room");
    cover_ = &add<Group>().sized(size()).anchored(0, 0).named("cover");
    auto& warehouse = room_->add<Button>(game, ButtonLook{"forge_warehouse.png"}).above(20).named("warehouse");
    warehouse.at(size().width - 56, 72).captioned(wordPicture("forge_warehouse_words"), 1, {0, -48});
    warehouse.onTap([this] {
        // Name and data are stored before the other scene is entered, while this one can still
        // tell them.
        game.backStack.pushBack(name(), getSceneData());
        game.scenes.enterScene("InventoryScene");
    });
    // The preview may fail to open; the room then does without it.
    if (Layer* chat = game.layers.open(game, "ChatPreviewNode", *room_)) chat->at(250, 40).above(20);
    furnish();
}

void Workshop::createHero(Vec2 start, float floor) {
    // Added to the floor's height in the backdrop, this gives the highest y at which he may stand.
    constexpr float kFeet = 78;
    // The backdrop grows with the window.
    const float wall = backdrop->toParent().apply({0, floor}).y + kFeet;
    auto& ground = room_->add<Group>().sized(kFloor).at(center()).named("floor");
    // A start above the wall line is lowered to it.
    auto& hero = room_->add<WalkingAvatar>().at(start.x, std::min(start.y, wall)).above(9);
    TouchListener taps;
    taps.began = [this, &ground, &hero, wall](const Touch& touch) {
        const Vec2 place = room_->toLocal(touch.place);
        // A tap below the wall line is walked to directly. One above it leads to the wall's foot,
        // at a free x. Floor and figure are left out of the search, or they would block places
        // themselves.
        hero.walkTo(place.y < wall ? place : Vec2{besideThings(*room_, {&ground, &hero}, {place.x, wall}), wall});
        return true;
    };
    ground.touched(std::move(taps));
    // An interval of 0 is meant for every frame; onStep() comes after the move and so sees the new
    // position.
    hero.every(0s, [this, &hero] {
        hero.update(engine().passed());
        onStep(hero);
    });
}

int Workshop::usable(int lvl) const {
    const auto levels = game.force.getMyTokensInCanuse(1, TokenRules::kMaxLvl);
    const auto found = levels.find(lvl);
    // A level missing from the map counts as none, without adding an entry.
    return found == levels.end() ? 0 : found->second.cnt;
}

void Workshop::askToBuy(const std::string& question, std::function<void()> closed, std::function<void()> opened) {
    showConfirmLayer(*this, question, [this, closed = std::move(closed), opened = std::move(opened)](Answer answer) {
        // After a refusal neither callback runs. Otherwise opened runs before the shop is there,
        // and closed is handed on to it.
        if (answer == Answer::cancel) return;
        if (opened) opened();
        openShop(closed);
    });
}

void Workshop::openShop(std::function<void()> closed) {
    if (shop_) return;
    // Of the shop's events only "delete" counts as closing; others are ignored.
    Layer* shop = game.layers.open(game, "TokenShopLayer", *this,
                                   {.callback = guard(std::function([this, closed](std::string_view event) {
                                        if (event == "delete" && closed) closed();
                                    }))});
    // If no shop could be opened, shop_ stays as it was and the next call may try again.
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
    // done runs on a good reply, refused only on an outright refusal. A reply that is neither
    // calls nothing, so callers can't count on hearing back.
    game.server.ask(*this, request, std::move(data),
                    [done = std::move(done), refused = std::move(refused)](const Reply& reply) {
                        if (reply && done) done(reply.data());
                        if (reply.outcome == Reply::Outcome::refused && refused) refused();
                    });
}

}  // namespace shanhe
