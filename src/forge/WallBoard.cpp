/*
 * Builds a titled board with a scrolling list, and offers the sorting and columns that lucky lists
 * share. The constructor lays out headings and list from the column widths; fill() walks through
 * the same columns, which keeps cells under their headings. show() replaces the rows and reloads
 * the list, which then asks back for the row count and for each cell it needs.
 */
#include "forge/WallBoard.h"

#include <algorithm>
#include <tuple>

#include "core/Game.h"
#include "core/Numbers.h"
#include "player/User.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kMargin = 20, kHead = 140, kFoot = 22;
constexpr Color kMine{120, 236, 214}, kBest{255, 214, 110};

}  // namespace

// Columns and row height are kept, because cells are filled long after the look is gone.
WallBoard::WallBoard(Game& game, Look look, std::vector<WallColumn> columns)
    : Panel(game), columns_(std::move(columns)), rowHeight_(look.rowHeight) {
    float width = 0;
    for (const WallColumn& column : columns_) width += column.width;
    const float rows = look.rowHeight * static_cast<float>(look.visibleRows);
    // Seven rows of 70 give 490 + 140 + 22 = 652 in height. The width is that of all columns plus
    // 20 on either side.
    sized(width + 2 * kMargin, rows + kHead + kFoot).named("board");
    const float top = size().height, middle = size().width / 2;
    add<NineSlice>("jade_panel.png", size()).at(box().center()).faded(0.94f).touched({});
    add<Sprite>("jade_heading.png").scaled(1, 1.25f).at(middle, top - 46);
    add<Label>(look.title, 30).tinted(kFontColor).outlined(1.5f, kBlack).at(middle, top - 46);
    subtitle_ = &add<Label>(look.subtitle, 20).tinted({168, 224, 196}).at(middle, top - 83).shrunkTo(width);
    float x = kMargin;
    for (const WallColumn& column : columns_) {
        add<Label>(column.heading, 22)
            .tinted(kFontColor)
            .at(x + column.width / 2, top - 117)
            .shrunkTo(column.width - 4);
        x += column.width;
    }
    // Has the same centre as the list, as it takes the list's place when there are no rows.
    empty_ = &add<Label>(text("xingyunbangkong"), 24).tinted({168, 224, 196}).at(middle, kFoot + rows / 2).hidden();
    list_ = &add<TableView>(Size{width, rows}).at(middle, kFoot + rows / 2);
    // Count and cells are read from rows_ at the time of asking, so rows_ has to be replaced
    // before the list is reloaded.
    list_->cellSize({width, look.rowHeight}).cellCount([this] { return static_cast<int>(rows_.size()); });
    list_->onCell([this](Group& cell, int place) { fill(cell, place); });
}

void WallBoard::setSubtitle(const std::string& words) {
    subtitle_->setText(words);
}

void WallBoard::show(std::vector<Value> rows) {
    rows_ = std::move(rows);
    empty_->setVisible(rows_.empty());
    list_->reloadData();
}

void WallBoard::fill(Group& cell, int place) {
    // The list counts places from 1, the vector from 0.
    const Value& row = rows_[static_cast<std::size_t>(place - 1)];
    const float middle = rowHeight_ / 2, width = list_->size().width;
    // Clears what an earlier filling of this cell may have left, so that labels don't pile up.
    cell.removeChildren();
    cell.add<NineSlice>("jade_row.png", Size{width, rowHeight_ - 4})
        .at(width / 2, middle)
        .faded(place % 2 ? 0.9f : 0.6f);
    // The player's own row has its colour even among the first three. Rows without a nickname get
    // neither highlight, so a plain record list stays in one colour.
    const bool mine = row.has("nickname") && row["nickname"].text() == game.user.nickname;
    const Color color = mine ? kMine : place <= 3 && row.has("nickname") ? kBest : kFontColor;
    float x = 0;
    for (const WallColumn& column : columns_) {
        cell.add<Label>(column.tell(row), 24)
            .tinted(color)
            .at(x + column.width / 2, middle)
            .shrunkTo(column.width - 10);
        x += column.width;
    }
}

std::vector<Value> luckiestFirst(const Value& listdata) {
    std::vector<Value> rows;
    listdata.each([&](const Value::Key&, const Value& row) { rows.push_back(row); });
    // The level is negated to sort downwards while the other keys sort upwards: level 9 after 3
    // attempts comes before level 9 after 5, and both before level 8. Rows equal in all three keep
    // the server's order.
    std::ranges::stable_sort(rows, {}, [](const Value& row) {
        return std::tuple(-row["lvl"].toInt(), row["currentcnt"].toInt(), row["time"].integer());
    });
    return rows;
}

std::string hourOf(const Value& time, const char* format) {
    return dateText(localDate(time.integer()), format);
}

// Headings are looked up now and the functions capture nothing, so the columns don't depend on the
// screen afterwards. Their widths add up to 420.
std::vector<WallColumn> luckyColumns(const Screen& screen) {
    return {{screen.text("wanjiamingcheng"), 170, [](const Value& row) { return row["nickname"].text(); }},
            {screen.text("huodelingpaidengji"), 150, [](const Value& row) { return row["lvl"].text(); }},
            {screen.text("shijian"), 100, [](const Value& row) { return hourOf(row["time"]); }}};
}

}  // namespace shanhe
