/*
 * Hangs all the player's medals on a scrolling wall, earned ones in colour and the others grey,
 * each with its progress to the next level. load copies the records into medals_ in wall order,
 * and the table asks for their number and builds its cells from there. When the player's force
 * changes, medals_ is filled again and the table reloaded. Opening a medal also clears its mark
 * for news on the server.
 */
#include "teams/MedalLayer.h"

#include <array>

#include "core/Events.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "nodes/ProgressBar.h"
#include "nodes/TableView.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"
#include "ui/Shelf.h"
#include "ui/Ui.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

// A niche is 3 smaller than its place each way, which keeps neighbours apart.
constexpr Size kBox{790, 470}, kPlace{145, 128}, kNiche{142, 125};
constexpr float kHeading = 62;

/// Where a medal hangs on the wall, by its id.
int rankid(int medal) {
    // The index is the id less one: medal 3 reads the third entry and hangs first, medal 1 hangs
    // thirteenth. The entries are 1 to 15 without repeats, so no two of these ids share a place;
    // an id outside the table serves as its own place.
    constexpr std::array kPlaces{13, 14, 1, 2, 3, 4, 11, 8, 7, 6, 12, 9, 10, 5, 15};
    return medal >= 1 && medal <= static_cast<int>(kPlaces.size()) ? kPlaces[static_cast<std::size_t>(medal - 1)]
                                                                   : medal;
}

std::string newFlag(const MedalRecord& medal) {
    // Ids are padded to two digits, so medal 7 gives X:MEDAL:UPDATE:07. The same key is looked up
    // for the mark and sent to clear it.
    return join("X:MEDAL:UPDATE:", medal.id < 10 ? "0" : "", medal.id);
}

}  // namespace

MedalLayer::MedalLayer(Game& game, const LayerArgs& args) : Popup(game, kBox, args), news_(game.bus) {
    named("medalWall");
    load();
    addTitle(text("xunzhangqiang"));
    const auto earned = std::ranges::count_if(medals_, [](const MedalRecord& medal) { return medal.lvl > 0; });
    box.add<Label>(text("xunzhangshu", {{"count", earned}, {"total", medals_.size()}}), 19)
        .tinted({240, 205, 130})
        .anchored(1, 0.5f)
        .at(kBox.width - 66, kBox.height - 36);
    box.add<Label>(text("xunzhangtishi"), 17)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .shrunkTo(220)
        .at(62, kBox.height - 36);
    auto& list = box.add<TableView>(Size{5 * kPlace.width, 3 * kPlace.height});
    // The table is 384 high, so its middle lies at 470 - 62 - 192 = 216 and its upper edge just
    // below the heading.
    list.at(kBox.width / 2, kBox.height - kHeading - list.size().height / 2);
    showShelf(list,
              {.place = kPlace,
               .count = [this] { return medals_.size(); },
               .add = [this](Node& row, std::size_t item, Vec2 middle) { addMedal(row, medals_[item], middle); }});
    list.reloadData();
    news_.on(event::kForceChanged, [this, &list](const Value&) {
        // medals_ must be filled first, since the table reads its count and records while it
        // reloads.
        load();
        list.reloadDataInPos();
    });
}

void MedalLayer::load() {
    medals_.clear();
    for (const auto& [cid, medal] : game.force.getallmedals()) medals_.push_back(medal);
    std::ranges::stable_sort(medals_, {}, [](const MedalRecord& medal) { return rankid(medal.id); });
}

// The tap handler keeps its own copy of the record, because load empties medals_ while cells may
// still be on the screen.
void MedalLayer::addMedal(Node& row, const MedalRecord& medal, Vec2 place) {
    const bool earned = medal.lvl > 0;
    row.add<NineSlice>(earned ? "medal_niche_on.png" : "medal_niche.png", kNiche).at(place);
    row.add<MedalItem>(game, medal,
                       [this, medal](IconEvent event) {
                           if (event != IconEvent::show) return;
                           MedalItem::showMedal(game, *this, medal).above(1);
                           const std::string flag = newFlag(medal);
                           // The request goes out only while the mark is set, so looking at a
                           // medal again doesn't repeat it once the mark is gone.
                           if (game.tips.hasflag(flag)) game.server.send("user#killx", Value::map({{"k", flag}}));
                       })
        .scaled(0.66f)
        .at(place + Vec2{0, 21})
        .setGrey(!earned);
    auto& plate = row.add<NineSlice>(earned ? "ghxz_1.png" : "ghxz_2.png", Size{130, 28}).at(place - Vec2{0, 25});
    plate.add<Label>(text(join("xunzhang", medal.id)), 17)
        .tinted(earned ? kFontColor : Color{220, 220, 220})
        .shrunkTo(114)
        .at(plate.box().center());
    addProgress(row, medal, place - Vec2{0, 49});
    if (game.tips.hasflag(newFlag(medal))) plate.add<Sprite>("xin_1.png").scaled(0.6f).at(plate.size().width - 8, 26);
}

void MedalLayer::addProgress(Node& row, const MedalRecord& medal, Vec2 place) {
    const int goal = game.rules.medal.nextlvl(medal.id, medal.lvl, medal.count).threshold;
    // A threshold of 0 means that no level is left to reach. The bar is then left out, which also
    // avoids dividing by zero.
    const bool full = goal == 0;
    // The count may run past the goal: 60 of 50 shows as 50/50 and a full bar, 30 of 50 as 60
    // percent.
    const int done = std::clamp(medal.count, 0, goal);
    row.add<Sprite>("medal_progress_track.png").at(place);
    if (!full)
        row.add<ProgressBar>("medal_progress.png")
            .at(place)
            .setPercent(100 * static_cast<float>(done) / static_cast<float>(goal));
    row.add<Label>(full ? text("yimanji") : join(done, "/", goal), 14)
        .tinted(full ? Color{240, 205, 130} : kFontColor)
        .outlined(1, kBlack)
        .shrunkTo(108)
        .at(place);
}

}  // namespace shanhe
