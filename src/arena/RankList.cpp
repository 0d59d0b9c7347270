/*
 * Shows a ranking as a scrolling table, or a picture with a few words when there are no rows.
 * show() replaces rows and teller together, and the table then asks for cells as it needs them.
 */
#include "arena/RankList.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {

RankList::RankList(Game& game, Size size) : Panel(game), list_(add<TableView>(size)), empty_(add<Group>()) {
    empty_.add<Sprite>("stone_empty.png").at(0, 24);
    empty_.add<Label>(text("zanwupaiming"), 20).tinted(kFontColor).at(0, -82);
    empty_.setVisible(false);
    list_.cellSize({size.width, RankRow::kHeight}).cellCount([this] { return static_cast<int>(rows_.size()); });
    list_.onCell<RankRow>(
        [this](RankRow& cell, int place) { cell.show(place, tell_(rows_[static_cast<std::size_t>(place - 1)])); },
        game);
}

void RankList::show(const Value& rows, std::function<RankLine(const Value&)> tell) {
    // Kept for later cells, so whatever it captures must stay valid until the next show().
    tell_ = std::move(tell);
    rows_.clear();
    rows.each([this](const Value::Key&, const Value& row) { rows_.push_back(row); });
    empty_.setVisible(rows_.empty());
    list_.reloadData();
}

}  // namespace shanhe
