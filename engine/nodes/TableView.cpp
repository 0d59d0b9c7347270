#include "nodes/TableView.h"

#include "base/Log.h"

namespace ink {

TableView::TableView(Engine& engine, Size size, Way way) : Fluent(engine, size, way) {}

TableView& TableView::cellSize(Size size) {
    return cellSize([size](int) { return size; });
}

void TableView::measure() {
    for (const auto& [index, cell] : shown_) {
        if (cell) recycle(*cell);
    }
    shown_.clear();
    slots_.clear();
    const int count = count_ ? std::max(0, count_()) : 0;
    Size whole;
    for (int index = 1; index <= count; ++index) {
        const Size cell = size_ ? size_(index) : Size{};
        if (lengthwise()) {
            slots_.push_back({whole.width, 0, cell.width, cell.height});
            whole = {whole.width + cell.width, std::max(whole.height, cell.height)};
        } else {
            slots_.push_back({0, whole.height, cell.width, cell.height});
            whole = {std::max(whole.width, cell.width), whole.height + cell.height};
        }
    }
    if (!lengthwise() && order_ == FillOrder::topToBottom) {
        for (Rect& slot : slots_) slot.y = whole.height - slot.top();
    }
    // Across its direction the list is as wide as its view.
    if (lengthwise()) {
        whole.height = size().height;
    } else {
        whole.width = size().width;
    }
    filling_ = true;
    setContentSize(whole);
    filling_ = false;
}

void TableView::reloadData() {
    measure();
    onScrolled();
}

void TableView::reloadDataInPos() {
    // The distance from the list's start stays, whatever was added at its end.
    const auto start = [this] { return startsAtBottom() ? 0 : size().height - content().size().height; };
    const Vec2 before = offset() - Vec2{0, start()};
    measure();
    setOffset(clamped(before + Vec2{0, start()}));
}

void TableView::onScrolled() {
    // A cell that is being filled may reload or scroll its list.
    if (filling_) return;
    const Vec2 corner = offset() * -1.0f;
    const Rect view{corner.x, corner.y, size().width, size().height};
    std::erase_if(shown_, [&](const auto& entry) {
        const auto& [index, cell] = entry;
        if (cell && slots_[static_cast<std::size_t>(index - 1)].overlaps(view)) return false;
        if (cell) recycle(*cell);
        return true;
    });
    for (int index = 1; index <= count(); ++index) {
        // The list may have become shorter while a cell was filled.
        const Rect slot = slots_[static_cast<std::size_t>(index - 1)];
        if (!slot.overlaps(view) || shown_.contains(index)) continue;
        Group& cell = dequeueCell();
        cell.sized(slot.size()).at(slot.x, slot.y).tagged(index).hidden(false);
        shown_.emplace(index, cell);
        if (fill_) guarded("list cell", [&] { fill_(cell, index); });
    }
}

Group* TableView::cellAtIndex(int index) const {
    const auto cell = shown_.find(index);
    return cell == shown_.end() ? nullptr : cell->second.get();
}

void TableView::recycle(Group& cell) {
    cell.setVisible(false);
    free_.emplace_back(cell);
}

Group& TableView::dequeueCell() {
    while (!free_.empty()) {
        const Ref<Group> cell = free_.back();
        free_.pop_back();
        if (cell) return *cell;
    }
    return content().add<Group>().anchored(0, 0);
}

}  // namespace ink
