/*
 * Lists the players who signed up, one tab for each way of fighting. The constructor keeps the
 * whole reply in names_, and show copies the chosen tab's list into rows_. The table then asks
 * back for the number of rows and has showRow fill its cells. So a change of rows_ must be
 * followed by reloadData.
 */
#include "guild/war/MemList.h"

#include <algorithm>

#include "core/Game.h"
#include "guild/GuildPage.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{600, 490}, kRow{540, 90}, kList{kRow.width, 330};
constexpr float kMiddle = kBox.width / 2;

}  // namespace

// The note for an empty list takes its place from list_, so list_ must stay declared before
// empty_.
MemList::MemList(Game& game, const LayerArgs& args)
    : Popup(game, kBox, args, "banner"),
      names_(args.data),
      tabs_([this](int tab) { show(tab); }),
      list_(box.add<TableView>(kList).at(kMiddle, 24 + kList.height / 2)),
      empty_(addEmptyNote(box, list_.position(), text("zanwubaoming"))) {
    named("warNames");
    opensAsPage();
    addTitle(text("baomingmingdan"));
    float x = kMiddle - 90;
    for (const char* title : {"shishipk", "chelunzhan"}) {
        auto& button = box.add<Button>(game, tabLook({160, 48}));
        tabs_.add(button.titled(text(title)).at(x, 392).named(title));
        x += 180;
    }
    list_.cellSize(kRow);
    list_.cellCount([this] { return static_cast<int>(rows_.size()); });
    // The table counts its cells from 1, rows_ from 0.
    list_.onCell([this](Group& cell, int number) { showRow(cell, rows_[static_cast<std::size_t>(number - 1)]); });
    // The tabs must be added by now, as their count is the upper bound: with two, 0 becomes 1 and
    // 3 becomes 2.
    const int first = std::clamp(args.index, 1, tabs_.count());
    tabs_.light(first);
    show(first);
}

void MemList::show(int tab) {
    rows_.clear();
    names_[tab == 1 ? "pvp" : "arena"].each([this](const Value::Key&, const Value& row) { rows_.push_back(row); });
    list_.reloadData();
    empty_.setVisible(rows_.empty());
}

void MemList::showRow(Group& cell, const Value& player) const {
    const float middle = kRow.height / 2;
    // The cell may still hold another player's row.
    cell.removeChildren();
    cell.add<NineSlice>("banner_row.png", Size{kRow.width - 4, kRow.height - 6}).at(cell.box().center());
    cell.add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, player["avatar"].toInt(1)))
        .scaled(0.66f)
        .at(60, middle);
    cell.add<Label>(player["nickname"].text(), 22).tinted(kFontColor).shrunkTo(260).anchored(0, 0.5f).at(124, middle);
    cell.add<Label>(text("xji", {{"lvl", player["lvl"].toInt()}}), 20)
        .tinted({255, 214, 120})
        .anchored(1, 0.5f)
        .at(kRow.width - 30, middle);
}

}  // namespace shanhe
