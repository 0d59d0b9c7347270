/*
 * Keeps the rows and lets the table ask for them: one callback tells their number, the other
 * prepares a cell and hands it to the derived class's fill. Derived classes call showRows from
 * their own constructors; here fill is still pure virtual.
 */
#include "guild/GuildListPopup.h"

#include <algorithm>

#include "guild/GuildPage.h"
#include "ui/Ui.h"

namespace shanhe {

GuildListPopup::GuildListPopup(Game& game, Size size, Size row, const std::string& title, const LayerArgs& args,
                               float foot)
    : Popup(game, size, args, "banner"), list(box.add<TableView>(Size{row.width, size.height - 72 - foot})) {
    addTitle(title);
    // A box 400 high with a foot of 58 leaves a list of 270, centred at 58 + 135 = 193, and 72
    // above it for the title.
    list.at(size.width / 2, foot + list.size().height / 2).cellSize(row).cellCount([this] {
        return static_cast<int>(rows.size());
    });
    list.onCell([this](Group& cell, int place) {
        // A cell may still hold what an earlier call put there.
        cell.removeChildren();
        // The frame's corners stay free.
        const float width = std::min(cell.size().width - 4, box.size().width - 44);
        cell.add<NineSlice>("banner_row.png", Size{width, cell.size().height - 6}).at(cell.box().center());
        fill(cell, rows[static_cast<std::size_t>(place - 1)], place);
    });
}

void GuildListPopup::showRows(const Value& all, const char* ifNone) {
    rows.clear();
    all.each([this](const Value::Key&, const Value& row) { rows.push_back(row); });
    // The old note goes first, so that repeated calls don't pile up notes or leave one over a
    // filled list.
    if (empty_) empty_->remove();
    list.reloadDataInPos();
    if (rows.empty()) empty_ = Ref<Node>(addEmptyNote(box, list.position(), text(ifNone)));
}

}  // namespace shanhe
