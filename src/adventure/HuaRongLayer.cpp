#include "adventure/HuaRongLayer.h"

#include <utility>

#include "adventure/RevivalBox.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "files/UserSettings.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "tutorial/Dialogue.h"
#include "ui/NewDay.h"
#include "ways/Fight.h"
#include "widgets/CardItem.h"
#include "widgets/ForceItem.h"
#include "widgets/InfoBox.h"
#include "widgets/RewardPreview.h"

namespace shanhe {
namespace {

constexpr Size kWay{900, 400};
constexpr float kColumn = 144, kMargin = 25, kRoad = kWay.height / 2;
/// The way that nobody has gone yet.
constexpr Color kAhead{120, 104, 96};
constexpr Size kTeamBox{874, 530};
/// Over the bar.
constexpr int kBoxes = 2;

}  // namespace

HuaRongLayer::HuaRongLayer(Game& game, const LayerArgs& args)
    : Page(game, {.background = "iron_page.png", .help = "gl_hrd"}, args),
      opensStore_(args.index != 0),
      way_(add<ScrollView>(kWay, Way::horizontal)) {
    named("expedition");
    way_.at(center() - Vec2{0, 30}).named("way");
    addPasses(kWay.width);
    add<NineSlice>("expedition_frame.png", Size{kWay.width + 24, kWay.height + 24}).at(way_.position());
    auto& title = add<Sprite>("iron_heading.png").at(center() + Vec2{0, 202});
    title.add<Label>(text("huarongdaoduizhansf"), 22).tinted(kFontColor).at(title.box().center());
    addArrow("btn_left.png", -1);
    addArrow("btn_right.png", 1);
    add<Button>(game, ButtonLook{"zhuchangjing_dhsc.png"})
        .scaled(0.6f)
        .at(exchangeStorePos(size()))
        .named("store")
        .onTap([this] { openStore(); });
    // Who came for the store hears of the way once he sees it.
    if (!opensStore_) greet();
    load();
    // What opens from a defender's box, as the one of revivals, leads back to it.
    const auto mayBegin = [this] {
        const Node* box = child("defenderBox");
        return !box || box->visible();
    };
    onNewDay(
        game, *this, [this] { load(); }, mayBegin);
}

void HuaRongLayer::greet() {
    const std::string seen = join(game.user.userid, "teach_huarongdao");
    if (game.settings.flag(seen)) return;
    game.settings.set(seen, true);
    after(0s, [this] { dialogueBeginner(game, {.text = text("tut_out_45"), .sound = game.sounds.teach("XS_EMPTY")}); });
}

void HuaRongLayer::addArrow(const char* picture, float side) {
    constexpr float kStep = 114;
    add<Button>(game, ButtonLook{picture}).at(center() + Vec2{side * 270, 202}).above(1).onTap([this, side] {
        const float range = way_.content().size().width - kWay.width;
        if (range <= 0) return;
        way_.scrollToPercentHorizontal(std::clamp((-way_.offset().x + side * kStep) / range * 100, 0.0f, 100.0f), 1s);
    });
}

void HuaRongLayer::load() {
    game.server.ask(*this, "yuanzheng#enterroom", {}, [this](const Reply& reply) {
        if (reply) take(reply.data());
    });
}

void HuaRongLayer::take(const Value& data) {
    constexpr int kLate = 7, kColumnsOn = 6;
    auto state = ExpeditionState::from(data);
    if (state.enemies.empty()) return;
    state_ = std::move(state);
    // Yesterday's defender has gone, with all that was opened from his box while the answer was on its way.
    for (const char* box : {"revival", "stateBox", "defenderBox"}) {
        if (Node* old = child(box)) {
            old->remove();
            way_.setTouchEnabled(true);
        }
    }
    const int count = static_cast<int>(state_.enemies.size());
    way_.content().removeChildren();
    addPasses(kColumn * static_cast<float>(count));
    way_.setContentSize({kColumn * static_cast<float>(count) + 2 * kMargin, kWay.height});
    for (int number = 1; number <= count; ++number)
        addStage(number, {kMargin + kColumn * (static_cast<float>(number) - 0.5f), kRoad});
    way_.setOffset({state_.current() >= kLate ? -kColumn * kColumnsOn : 0, 0});
    if (std::exchange(opensStore_, false)) openStore();
}

void HuaRongLayer::addPasses(float width) {
    for (float x = 0; x < width;) {
        auto& passes = way_.content().add<Sprite>("expedition_passes.png").anchored(0, 0).at(x, 0).above(-2);
        const float scale = kWay.height / passes.size().height;
        passes.scaled(scale);
        x += passes.size().width * scale;
    }
}

void HuaRongLayer::addStage(int number, Vec2 road) {
    constexpr float kCard = 102, kChest = 82;
    const float side = number % 2 ? 1.0f : -1.0f;
    const auto stage = state_.stage(number);
    const bool isOpen = stage == ExpeditionState::Stage::open;
    Node& content = way_.content();
    if (number < static_cast<int>(state_.enemies.size())) {
        auto& trail = content.add<Sprite>("fb_trail.png").at(road + Vec2{kColumn / 2, 0}).above(-1);
        if (stage != ExpeditionState::Stage::cleared) trail.tinted(kAhead);
    }
    auto& name = content.add<Sprite>(isOpen ? "expedition_mark_now.png" : "expedition_mark.png").at(road);
    name.add<Label>(text("dixguan", {{"count", number}}), 18)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .faded(stage == ExpeditionState::Stage::locked ? 0.65f : 1)
        .at(name.box().center());
    addDefender(content.add<Group>().at(road + Vec2{0, side * kCard}), number);

    const Vec2 chest = road - Vec2{0, side * kChest};
    if (isOpen) content.add<Sprite>("fb_dazhangl.png").glowing().scaled(0.5f).at(chest);
    content.add<Button>(game, ButtonLook{"res_baoxiangguan.png", "", "res_baoxiangkong.png"})
        .at(chest)
        .named(join("chest", number))
        .onTap([this, number] { preview(number); })
        .setEnabled(stage != ExpeditionState::Stage::cleared);
}

void HuaRongLayer::addDefender(Node& place, int number) {
    constexpr Vec2 kPicture{0, 12}, kWords{0, -48};
    const auto& enemy = state_.enemies[static_cast<std::size_t>(number - 1)];
    std::string words = "???";
    const auto addPlace = [&](const char* ring) {
        constexpr int kPlaces = 10;
        constexpr float kScale = 0.62f;
        place.add<Sprite>(join("fubentu_", (number - 1) % kPlaces + 1, ".png")).scaled(kScale).at(kPicture);
        place.add<Sprite>(ring).scaled(kScale).at(kPicture);
    };
    switch (state_.stage(number)) {
        case ExpeditionState::Stage::open:
            words = enemy.nickname;
            place.add<Sprite>("fb_dazhangl.png")
                .glowing()
                .scaled(0.8f)
                .at(kPicture)
                .run(forever(sequence({scaleTo(0.9s, 0.95f).ease(sineInOut), scaleTo(0.9s, 0.8f).ease(sineInOut)})));
            place
                .add<CardItem>(game, FRIEND_LITTLE, shared(game.rules.card.info(game.rules.card.base(enemy.hero))),
                               [this, number](CardItem::Event event, const Touch&) {
                                   if (event == CardItem::Event::showcard) openDefender(number);
                               })
                .scaled(0.84f)
                .at(kPicture)
                .named("defender");
            break;
        case ExpeditionState::Stage::cleared:
            words = text("yitongguan");
            addPlace("fb_datu1.png");
            place.add<Sprite>(wordPicture("pipei_sheng")).scaled(0.3f).at(kPicture + Vec2{26, -22});
            break;
        case ExpeditionState::Stage::locked:
            addPlace("fb_anzhao.png");
            place.add<Sprite>("hj_8.png").at(kPicture);
            break;
    }
    auto& plate = place.add<NineSlice>("fb_progress.png", Size{kColumn - 18, 24}).at(kWords);
    plate.add<Label>(words, 17).tinted(kFontColor).shrunkTo(kColumn - 34).at(plate.box().center());
}

void HuaRongLayer::openStore() {
    constexpr int kExpeditionStore = 4;
    if (store_) return;
    const auto closed = guard(std::function([this](std::string_view event) {
        if (event != "delete") return;
        way_.setTouchEnabled(true);
        greet();
    }));
    Layer* store = game.layers.open(game, "ExchangeStoreLayer", ownScene(),
                                    {.data = {}, .index = kExpeditionStore, .callback = closed});
    if (!store) return toast(text("zanweikaiqi"));
    store->above(zorder::kPopup - 1);
    store_ = Ref<Layer>(*store);
    way_.setTouchEnabled(false);
}

InfoBox& HuaRongLayer::openTeam(const std::string& title, const ExpeditionState::Side& side,
                                const std::vector<int>& dead, std::function<void()> closed) {
    way_.setTouchEnabled(false);
    auto& info = add<InfoBox>(game, kTeamBox, [this, closed = std::move(closed)] {
        way_.setTouchEnabled(true);
        if (closed) closed();
    });
    info.above(kBoxes);
    info.addTitle(title);
    auto& sheet = info.box.add<ForceItem>(game, game.force.showing(side.force), side.view(dead)).onPlates(276);
    if (!side.nickname.empty()) sheet.addName(side.nickname);
    return info;
}

void HuaRongLayer::preview(int number) {
    add<RewardPreview>(game, rewardsFrom(game.rules.table("yuanzhengbonus")["bonus"][number]["bonus"])).above(kBoxes);
}

void HuaRongLayer::openDefender(int number) {
    const auto& enemy = state_.enemies[static_cast<std::size_t>(number - 1)];
    auto& info = openTeam(text("dixguan", {{"count", number}}), enemy, state_.enemyDead);
    info.named("defenderBox");

    const auto showAgain = [this, &info] {
        way_.setTouchEnabled(false);
        info.setVisible(true);
    };
    const auto addButton = [&](Plate plate, const char* words, float x) -> Button& {
        return info.box.add<Button>(game, plate, text(words)).at(x, 46).named(words);
    };
    addButton(Plate::other, "wodezhuangtai", 414).onTap([this, &info, showAgain] {
        info.setVisible(false);
        openState(showAgain);
    });
    addButton(Plate::other, "kapaifuhuo", 580).onTap([this, &info, showAgain] {
        info.setVisible(false);
        add<RevivalBox>(game, state_, showAgain).above(kBoxes);
    });
    addButton(Plate::main, "tiaozhan", 746).onTap([this, number] { challenge(number); });
}

void HuaRongLayer::openState(std::function<void()> closed) {
    openTeam(text("wodezhuangtai"), state_.own, state_.dead, std::move(closed)).named("stateBox");
}

void HuaRongLayer::challenge(int number) {
    if (game.server.isAsking(*this)) return;
    game.server.ask(
        *this, "yuanzheng#start", Value::map({{"id", number}}),
        [this, number](const Reply& reply) {
            if (!reply) return;
            enterBattle(game, reply.message,
                        {.room = "yuanzheng",
                         .player = game.user.nickname,
                         .enemy = state_.enemies[static_cast<std::size_t>(number - 1)].nickname},
                        "AdventureScene");
        },
        "yuanzheng#initok");
}

}  // namespace shanhe
