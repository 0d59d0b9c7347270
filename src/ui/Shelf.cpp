#include "ui/Shelf.h"

#include "ui/Ui.h"

namespace shanhe {

void showShelf(TableView& list, Shelf shelf) {
    const auto perRow = static_cast<std::size_t>(shelf.perRow);
    list.cellSize({list.size().width, shelf.place.height}).cellCount([count = shelf.count, perRow] {
        return static_cast<int>((count() + perRow - 1) / perRow);
    });
    list.onCell([&list, perRow, shelf = std::move(shelf)](Group& row, int index) {
        constexpr Seconds kFrame{1.0 / 60};
        row.removeChildren();
        // What is still to come goes with the rest when the row shows something else.
        auto& things = row.add<Group>();
        const float left = (row.size().width - shelf.place.width * static_cast<float>(perRow)) / 2;
        const std::size_t first = static_cast<std::size_t>(index - 1) * perRow;
        for (std::size_t item = first; item < std::min(first + perRow, shelf.count()); ++item) {
            const auto column = static_cast<float>(item - first);
            const Vec2 middle{left + shelf.place.width * (column + 0.5f), shelf.place.height / 2};
            // By then the list may have become shorter, and the row be out of it.
            const auto add = [&things, &shelf, item, middle] {
                if (item < shelf.count()) shelf.add(things, item, middle);
            };
            if (list.scrolling()) {
                things.after(kFrame * column, add);
            } else {
                add();
            }
        }
    });
}

}  // namespace shanhe
