/*
 * Shows reward ranges as a scrolling list, with a tab for each page when there are several.
 * Choosing a tab calls show, which copies that page's rows into rows_ and reloads the list; the
 * list then has showRow fill its cells from rows_ and label_. Pages refer to their rows and don't
 * own them, so those values have to outlive the popup.
 */
#include "widgets/RewardTable.h"

#include "core/Game.h"
#include "ui/MoreHint.h"
#include "ui/Ui.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr Size kBox{700, 502}, kRow{640, 78}, kList{kRow.width, 4 * kRow.height};
constexpr float kTabs = 396;

/// It begins below the tabs and the note, if there are any.
float listTop(const std::vector<RewardTable::Page>& pages) {
    // Needs at least one page. With tabs, the first page's note alone decides for all of them, as
    // the list doesn't move when the page changes.
    if (pages.size() == 1) return 394;
    return pages[0].note.empty() ? 372 : 348;
}

}  // namespace

RewardTable::RewardTable(Game& game, const std::string& title, std::vector<Page> pages)
    : StonePopup(game, kBox, title),
      pages_(std::move(pages)),
      tabs_([this](int page) { show(page); }),
      note_(box.add<Label>("", 18)),
      list_(box.add<TableView>(kList)) {
    named("rewardTable");
    opensAsPage();
    // Reads the member, because the parameter `pages` has been moved from by now.
    const float top = listTop(pages_);
    list_.at(kBox.width / 2, top - kList.height / 2).cellSize(kRow);
    addMoreHint(list_);
    list_.cellCount([this] { return static_cast<int>(rows_.size()); }).onCell([this](Group& cell, int index) {
        // Cells count from 1, the vector from 0.
        showRow(cell, rows_[static_cast<std::size_t>(index - 1)]);
    });
    note_.tinted(kFontColor).shrunkTo(kRow.width).at(kBox.width / 2, top + 16);
    if (pages_.size() > 1) {
        constexpr float kStep = 170;
        // Centres the tabs: three of them stand at 180, 350 and 520 in the box that is 700 wide.
        float x = kBox.width / 2 - kStep * static_cast<float>(pages_.size() - 1) / 2;
        for (const Page& page : pages_) {
            auto& button = box.add<Button>(game, tabLook({150, 46})).titled(page.title).at(x, kTabs + 14);
            tabs_.add(button).named(join("tab", tabs_.count()));
            x += kStep;
        }
        tabs_.light(1);
    }
    // Comes last, since the reload relies on the callbacks set above.
    show(1);
}

std::string RewardTable::spanOf(const RangeRow& row) {
    if (!row.e) return join(row.s, "+");
    return *row.e == row.s ? std::to_string(row.s) : join(row.s, "-", *row.e);
}

void RewardTable::show(int page) {
    const Page& shown = pages_[static_cast<std::size_t>(page - 1)];
    note_.setText(shown.note);
    // Has to change before the reload, because showRow puts it into each cell.
    label_ = shown.label;
    rows_.clear();
    shown.rows.each([this](const Value::Key&, const Value& row) { rows_.push_back(RangeRow::from(row)); });
    list_.reloadData();
}

void RewardTable::showRow(Group& cell, const RangeRow& row) const {
    const Vec2 middle = cell.box().center();
    const std::string span = spanOf(row);
    // A cell can come back with the content of an earlier row, which would stay beneath the new
    // one.
    cell.removeChildren();
    cell.add<NineSlice>("stone_row.png", Size{kRow.width - 4, kRow.height - 6}).at(middle);
    // The span is given under both names, so a label may use either placeholder.
    cell.add<Label>(text(label_, {{"rank", span}, {"lvl", span}}), 22)
        .tinted(kFontColor)
        .shrunkTo(150)
        .at(104, middle.y);
    addRewardRow(game, cell, row.bonus, {.place = {400, middle.y}, .centred = true, .scale = 0.54f, .rise = 8});
}

}  // namespace shanhe
