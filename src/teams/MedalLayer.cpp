#include "teams/MedalLayer.h"

#include <array>

#include "core/Events.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "nodes/TableView.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "ui/Shelf.h"
#include "ui/Ui.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{790, 470}, kPlace{148, 196};

/// Where a medal hangs on the wall, by its id.
int rankid(int medal) {
    constexpr std::array kPlaces{13, 14, 1, 2, 3, 4, 11, 8, 7, 6, 12, 9, 10, 5, 15};
    return medal >= 1 && medal <= static_cast<int>(kPlaces.size()) ? kPlaces[static_cast<std::size_t>(medal - 1)]
                                                                   : medal;
}

std::string newFlag(const MedalRecord& medal) {
    return join("X:MEDAL:UPDATE:", medal.id < 10 ? "0" : "", medal.id);
}

}  // namespace

MedalLayer::MedalLayer(Game& game, const LayerArgs& args) : Popup(game, kBox, args), news_(game.bus) {
    named("medalWall");
    load();
    auto& list = box.add<TableView>(Size{5 * kPlace.width, kBox.height - 50}).at(box.box().center());
    showShelf(list,
              {.place = kPlace,
               .count = [this] { return medals_.size(); },
               .add = [this](Node& row, std::size_t item, Vec2 middle) { addMedal(row, medals_[item], middle); }});
    list.reloadData();
    news_.on(event::kForceChanged, [this, &list](const Value&) {
        load();
        list.reloadDataInPos();
    });
}

void MedalLayer::load() {
    medals_.clear();
    for (const auto& [cid, medal] : game.force.getallmedals()) medals_.push_back(medal);
    std::ranges::stable_sort(medals_, {}, [](const MedalRecord& medal) { return rankid(medal.id); });
}

void MedalLayer::addMedal(Node& row, const MedalRecord& medal, Vec2 place) {
    const bool earned = medal.lvl > 0;
    row.add<MedalItem>(game, medal,
                       [this, medal](IconEvent event) {
                           if (event != IconEvent::show) return;
                           MedalItem::showMedal(game, *this, medal).above(1);
                           const std::string flag = newFlag(medal);
                           if (game.tips.hasflag(flag)) game.server.send("user#killx", Value::map({{"k", flag}}));
                       })
        .at(place + Vec2{0, 26})
        .setGrey(!earned);
    auto& plate = row.add<NineSlice>(earned ? "ghxz_1.png" : "ghxz_2.png", Size{136, 38}).at(place - Vec2{0, 56});
    plate.add<Label>(text(join("xunzhang", medal.id)), 18)
        .tinted(earned ? kFontColor : Color{220, 220, 220})
        .shrunkTo(120)
        .at(plate.box().center());
    if (game.tips.hasflag(newFlag(medal))) plate.add<Sprite>("xin_1.png").scaled(0.6f).at(plate.size().width - 8, 34);
}

}  // namespace shanhe
