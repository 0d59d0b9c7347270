/*
 * Shows three scrolling lists and a page view. The table views ask for a count and fill their
 * cells by number, counted from 1, as cells are needed. Cells are used again for other numbers, so
 * each fill must set or rebuild everything the cell shows. What has to outlast a cell, such as the
 * rewards already taken, is kept in the list itself.
 */
#include <set>

#include "core/Game.h"
#include "gallery/Pages.h"
#include "nodes/PageView.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kHeroes = 100;
constexpr int kAcross = 3;

/// A row with a button, which stays the same one when the list is refreshed.
class RewardRow : public Group {
 public:
    // The label and the button hang on the plate, so the plate must be built first. Members are
    // built in the order they are declared, which makes the order of the fields below matter.
    RewardRow(Game& game, std::set<int>& taken)
        : Group(game.engine),
          taken_(taken),
          plate_(add<NineSlice>("panel_plate.png", Size{250, 62}).at(130, 35)),
          words_(plate_.add<Label>("", 20).tinted(kFontColor).anchored(0, 0.5f).at(16, 31)),
          button_(plate_.add<Button>(game, plateLook(Plate::other, {90, 44}))) {
        // The tag is read on the tap, so the handler acts on the number the row has then, not on
        // one it had earlier. show() follows at once, without waiting for the next refresh.
        button_.at(190, 31).onTap([this] {
            taken_.insert(tag());
            show(tag());
        });
    }

    // Sets the words, the title and the enabled state every time, for both cases. A row that last
    // showed a taken reward would otherwise stay disabled under its new number.
    void show(int index) {
        words_.setText(join("第 ", index, " 行"));
        button_.titled(taken_.contains(index) ? "已领" : "领取", 18).setEnabled(!taken_.contains(index));
    }

 private:
    // Belongs to the list and is shared by its rows.
    std::set<int>& taken_;
    NineSlice& plate_;
    Label& words_;
    Button& button_;
};

/// A list that is refreshed every second, also under the player's finger.
class RewardList : public Fluent<RewardList, TableView> {
 public:
    explicit RewardList(Game& game) : Fluent(game.engine, Size{260, 380}) {
        cellCount([] { return kHeroes; }).cellSize({260, 70});
        // The game and the set are what each row's constructor is given.
        onCell<RewardRow>([](RewardRow& row, int index) { row.show(index); }, game, taken_);
        reloadData();
        // Refreshes the cells without going back to the top of the list.
        every(1s, [this] { reloadDataInPos(); });
    }

 private:
    // Numbers of the rows whose reward was taken. Kept here because a row may come to show another
    // number.
    std::set<int> taken_;
};

}  // namespace

void fillLists(Game& game, Node& page) {
    const auto named = [&](const char* words, float x, float y) {
        page.add<Label>(words, 16).tinted(kFontColor).at(x, y);
    };

    page.add<RewardList>(game).at(150, 240).named("rows");
    named("一百行，只造看得见的", 150, 30);

    auto& grid = page.add<TableView>(Size{240, 240}).at(430, 310).named("grid");
    // Rounds up, so that a last row that is not full still counts: 100 items at three to a row
    // give 102 / 3 = 34 rows.
    grid.cellCount([] { return (kHeroes + kAcross - 1) / kAcross; })
        .cellSize({240, 80})
        .onCell([](Group& cell, int row) {
            cell.removeChildren();
            for (int i = 0; i < kAcross; ++i) {
                // Rows count from 1. Row 34 begins with 33 * 3 + 1 = 100; the next would be 101,
                // so the row ends after one item.
                const int item = (row - 1) * kAcross + i + 1;
                if (item > kHeroes) break;
                const float x = 40 + 80 * static_cast<float>(i);
                cell.add<Sprite>(item % 2 ? "card_shu.png" : "card_wei.png").at(x, 44);
                cell.add<Label>(std::to_string(item), 14).tinted(kFontColor).at(x, 10);
            }
        });
    grid.reloadData();
    named("一行数格", 430, 170);

    auto& across = page.add<TableView>(Size{540, 100}, Way::horizontal).at(590, 95).named("across");
    across.cellCount([] { return kHeroes; }).cellSize({90, 100}).onCell([](Group& cell, int index) {
        // Clears what the cell showed for its earlier number; otherwise the pictures would pile
        // up.
        cell.removeChildren();
        cell.add<NineSlice>("panel_plate.png", Size{82, 90}).at(cell.box().center());
        cell.add<Label>(std::to_string(index), 28).tinted(kFontColor).at(cell.box().center());
    });
    across.reloadData();
    across.scrollToPercentHorizontal(50, 1s);
    named("横向，滑到一半处", 590, 30);

    // Starts with the first page's words, as the handler below changes them only when it is
    // called.
    auto& count = page.add<Label>("1 / 3", 16).tinted(kFontColor).at(710, 170);
    auto& pages = page.add<PageView>(Size{240, 240}).at(710, 310).named("pages").onPage([&count](int number) {
        count.setText(join(number, " / 3"));
    });
    for (const char* banner : {"banner_wei.png", "banner_shu.png", "banner_wu.png"}) {
        auto& leaf = pages.addPage();
        leaf.add<NineSlice>("panel_paper.png", Size{230, 230}).at(leaf.box().center());
        leaf.add<Sprite>(banner).at(leaf.box().center());
    }
}

}  // namespace shanhe
