#include "nodes/TableView.h"

#include "base/Log.h"
#include "scene/Engine.h"

namespace ink {

TableView::TableView(Engine& engine, Size size, Way way) : Fluent(engine, size, way) {}

TableView& TableView::cellSize(Size size) {
    return cellSize([size](int) { return size; });
}

bool TableView::measure() {
    for (auto& [index, shown] : shown_) shown.stale = true;
    const int count = count_ ? std::max(0, count_()) : 0;
    std::vector<Rect> slots;
    Size whole;
    for (int index = 1; index <= count; ++index) {
        const Size cell = size_ ? size_(index) : Size{};
        if (lengthwise()) {
            slots.push_back({whole.width, 0, cell.width, cell.height});
            whole = {whole.width + cell.width, std::max(whole.height, cell.height)};
        } else {
            slots.push_back({0, whole.height, cell.width, cell.height});
            whole = {std::max(whole.width, cell.width), whole.height + cell.height};
        }
    }
    if (!lengthwise() && order_ == FillOrder::topToBottom) {
        for (Rect& slot : slots) slot.y = whole.height - slot.top();
    }
    // Across its direction the list is as wide as its view.
    if (lengthwise()) {
        whole.height = size().height;
    } else {
        whole.width = size().width;
    }
    if (slots == slots_ && whole == content().size()) return false;
    slots_ = std::move(slots);
    measuring_ = true;
    setContentSize(whole);
    measuring_ = false;
    return true;
}

void TableView::reloadData() {
    if (measure()) return updateCells();
    // The same size again is the way back to the start.
    setContentSize(content().size());
}

void TableView::reloadDataInPos() {
    // The distance from the list's start stays, whatever was added at its end.
    const auto start = [this] { return startsAtBottom() ? 0 : size().height - content().size().height; };
    const Vec2 before = offset() - Vec2{0, start()};
    if (!measure()) return updateCells();
    setOffset(clamped(before + Vec2{0, start()}));
}

void TableView::reloadCell(int index) {
    if (const auto shown = shown_.find(index); shown != shown_.end()) shown->second.stale = true;
    updateCells();
}

void TableView::onScrolled() {
    if (!measuring_) updateCells();
}

void TableView::updateCells() {
    const Vec2 corner = offset() * -1.0f;
    const Rect view{corner.x, corner.y, size().width, size().height};
    std::vector<Ref<Group>> gone;
    std::erase_if(shown_, [&](const auto& entry) {
        const auto& [index, shown] = entry;
        if (index <= count() && slots_[static_cast<std::size_t>(index - 1)].overlaps(view)) return false;
        gone.push_back(shown.cell);
        return true;
    });
    for (const auto& cell : gone) {
        if (cell) recycle(*cell);
    }
    // A cell that is being filled may reload or scroll the list, which may have become shorter then.
    for (int index = 1; index <= count(); ++index) {
        const Rect slot = slots_[static_cast<std::size_t>(index - 1)];
        // What it lists may have become shorter, with the reload still to come.
        if (!slot.overlaps(view) || index > count_()) continue;
        Shown& shown = shown_[index];
        if (!shown.cell) shown = {Ref<Group>(dequeueCell())};
        if (!std::exchange(shown.stale, false)) continue;
        Group& cell = *shown.cell;
        cell.sized(slot.size()).at(slot.x, slot.y).tagged(index).hidden(false);
        if (fill_) guarded("list cell", [&] { fill_(cell, index); });
    }
}

Group* TableView::cellAtIndex(int index) const {
    const auto shown = shown_.find(index);
    return shown == shown_.end() ? nullptr : shown->second.cell.get();
}

void TableView::recycle(Group& cell) {
    // A finger on it doesn't press what it shows next.
    engine().touches.cancelInside(cell);
    cell.setVisible(false);
    free_.emplace_back(cell);
}

Group& TableView::dequeueCell() {
    while (!free_.empty()) {
        const Ref<Group> cell = free_.back();
        free_.pop_back();
        if (cell) return *cell;
    }
    return (build_ ? build_() : content().add<Group>()).anchored(0, 0);
}

}  // namespace ink
