#pragma once

#include <functional>
#include <map>

#include "nodes/ScrollView.h"

namespace ink {

/// A list of any length that builds only the cells in view and uses them again. Cells count from 1.
///
/// ```cpp
/// auto& list = add<TableView>(Size{240, 420}).at(center());
/// list.cellCount([this] { return rows(); }).cellSize({240, 70}).onCell([this](Group& cell, int index) {
///     cell.removeChildren();
///     cell.add<Label>(name(index)).at(120, 35);
/// });
/// list.reloadData();
/// ```
class TableView : public Fluent<TableView, ScrollView> {
 public:
    enum class FillOrder { topToBottom, bottomToTop };

    explicit TableView(Engine& engine, Size size, Way way = Way::vertical);

    TableView& cellCount(std::function<int()> count) { return count_ = std::move(count), *this; }
    TableView& cellSize(Size size);
    TableView& cellSize(std::function<Size(int index)> size) { return size_ = std::move(size), *this; }
    /// Fills a cell: an empty node of the cell's size, or one that showed another index before and still holds that.
    TableView& onCell(std::function<void(Group& cell, int index)> fill) { return fill_ = std::move(fill), *this; }
    void setFillOrder(FillOrder order) { order_ = order; }

    /// Builds the cells anew and shows the list from its start.
    void reloadData();
    /// Builds them anew where the list stands, as far as it still reaches there.
    void reloadDataInPos();
    /// The cell that shows this index; null while it is out of view.
    Group* cellAtIndex(int index) const;
    int count() const { return static_cast<int>(slots_.size()); }

 protected:
    void onScrolled() override;
    bool startsAtBottom() const override { return order_ == FillOrder::bottomToTop; }

 private:
    void measure();
    void recycle(Group& cell);
    Group& dequeueCell();
    bool lengthwise() const { return direction() == Way::horizontal; }

    std::function<int()> count_;
    std::function<Size(int)> size_;
    std::function<void(Group&, int)> fill_;
    FillOrder order_ = FillOrder::topToBottom;
    /// Where each cell lies in the content.
    std::vector<Rect> slots_;
    std::map<int, Ref<Group>> shown_;
    std::vector<Ref<Group>> free_;
    bool filling_ = false;
};

}  // namespace ink
