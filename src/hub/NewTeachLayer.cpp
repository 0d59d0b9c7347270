/*
 * Shows the tutorial's battles as a row of hero cards and starts the one that is tapped. The
 * constructor builds the panel and its list, addBattle fills a cell, and pick asks the server for
 * the room and enters the battle with its reply. The battle is given the picker's `popid`, by
 * which the hub can open this layer again.
 */
#include "hub/NewTeachLayer.h"

#include "core/Game.h"
#include "core/Scenes.h"
#include "hub/MainScene.h"
#include "net/ServerLink.h"
#include "nodes/Clip.h"
#include "nodes/TableView.h"
#include "ui/Features.h"
#include "ui/Ui.h"
#include "ways/Fight.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

constexpr Size kPanel{650, 350}, kList{630, 260}, kCell{250, 260};

/// Who stands for each battle.
constexpr int kHeroes[] = {23, 11, 22, 31};

}  // namespace

NewTeachLayer::NewTeachLayer(Game& game, const LayerArgs& args) : Layer(game) {
    dim({0, 0, 0, 150}).named("battlePicker");
    auto& panel = add<NineSlice>("main_pop.png", kPanel).at(center());
    const Vec2 middle = panel.box().center();
    panel.add<Sprite>("main_pop_light.png").at(middle.x, kPanel.height - 36);
    panel.add<Label>(text("xinshoujiaocheng"), 26)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(middle.x, kPanel.height - 36);
    // What goes on beyond its ends fades there.
    auto& window = panel.add<Clip>("list_window.png").sized(kList).at(middle - Vec2{0, 6});
    auto& list = window.add<TableView>(kList, Way::horizontal).at(window.box().center()).named("battles");
    // Each hero makes one battle, so a new entry in `kHeroes` also needs its text "tutor0-" with
    // the next number.
    list.cellCount([] { return static_cast<int>(std::size(kHeroes)); }).cellSize(kCell);
    list.onCell([this](Group& cell, int index) { addBattle(cell, index); });
    // Must follow the callbacks above, which tell the list how many cells there are and what fills
    // them.
    list.reloadData();

    constexpr float kBeside = 40;
    // 325 + 40 = 365 points to either side of the middle, beyond the panel's edges.
    for (const float side : {-1.0f, 1.0f}) addWayBack(center() + Vec2{side * (kPanel.width / 2 + kBeside), 0});
    // The tap that opened it doesn't close it.
    onTapOutside(panel, [args, began = engine().clock.now(), this] {
        if (engine().clock.now() - began >= 0.2s) args.report("delete");
    });
}

void NewTeachLayer::addBattle(Group& cell, int small) {
    const Vec2 hero{kCell.width / 2, kCell.height / 2 + 24};
    // `small` counts from 1 to 4, the array from 0: battle 1 shows hero 23, battle 4 hero 31.
    cell.add<CardItem>(game, CARD_HERO_TITLE, avatarCard(game.rules, kHeroes[small - 1]),
                       [this, small](CardItem::Event event, const Touch&) {
                           if (event == CardItem::Event::showcard) pick(small);
                       })
        .at(hero)
        .scaled(1.2f)
        .named(join("battle", small));
    cell.add<NineSlice>("panel_plate.png", Size{190, 48}).at(hero.x, 36);
    cell.add<Label>(text(join("tutor0-", small)), 24).tinted(kFontColor).outlined(1, kBlack).at(hero.x, 36);
}

void NewTeachLayer::pick(int small) {
    // A second tap while the room is being prepared mustn't ask for another one.
    if (game.server.isAsking(*this)) return;
    // The answer comes under another name than the request, so the name to wait for is given at
    // the end.
    game.server.ask(
        *this, "tutfubenroom#start", Value::map({{"dg", 1}, {"xg", small}}),
        [this, small](const Reply& reply) {
            // After a failure the picker stays open for another try.
            if (!reply) return;
            BattleIntro intro = lessonIntro(game, small);
            intro.fightOriData = Value::map({{"popid", MainScene::kTeachPicker}});
            enterBattle(game, reply.message, intro, game.scenes.runningName());
        },
        "tutfubenroom#initok");
}

void NewTeachLayer::addWayBack(Vec2 place) {
    constexpr Size kSize{70, 130};
    TouchListener touch;
    touch.began = [](const Touch&) { return true; };
    touch.ended = [this](const Touch&) { game.scenes.enterScene("MainScene"); };
    add<Group>().sized(kSize).at(place).touched(std::move(touch));
}

}  // namespace shanhe
