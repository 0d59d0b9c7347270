#pragma once

#include <functional>

#include "nodes/TableView.h"

namespace shanhe {

/// What stands side by side in a list, `perRow` in each row.
struct Shelf {
    int perRow = 5;
    ink::Size place;
    std::function<std::size_t()> count;
    /// Puts one, counted from 0, on its row.
    std::function<void(ink::Node& row, std::size_t item, ink::Vec2 middle)> add;
};

/// The list shows it. Rows that come into view while it moves are filled one thing a frame, so that the finger isn't
/// held up.
void showShelf(ink::TableView& list, Shelf shelf);

}  // namespace shanhe
