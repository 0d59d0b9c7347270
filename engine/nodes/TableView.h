#pragma once

#include <functional>
#include <map>
#include <type_traits>

#include "nodes/ScrollView.h"

namespace ink {

/// A list of any length that builds only the cells in view and uses them again. Cells count from 1.
///
/// A cell is built once and updated after that, so that a button under the player's finger outlives a refresh:
///
/// ```cpp
/// class FriendRow : public Group {
///  public:
///     explicit FriendRow(Game& game);
///     void show(const Friend& person);
/// };
///
/// auto& list = add<TableView>(Size{240, 420}).at(center());
/// list.cellCount([this] { return size(friends_); }).cellSize({240, 70});
/// list.onCell<FriendRow>([this](FriendRow& row, int index) { row.show(friends_[index - 1]); }, game);
/// list.reloadData();
/// ```
class TableView : public Fluent<TableView, ScrollView> {
 public:
    enum class FillOrder { topToBottom, bottomToTop };

    explicit TableView(Engine& engine, Size size, Way way = Way::vertical);

    TableView& cellCount(std::function<int()> count) { return count_ = std::move(count), *this; }
    TableView& cellSize(Size size);
    TableView& cellSize(std::function<Size(int index)> size) { return size_ = std::move(size), *this; }
    /// Lets a cell show an index: a new one, or one that showed it or another before. What a cell's constructor takes
    /// comes last and outlives the list.
    template <typename Cell, typename... Args>
    TableView& onCell(std::type_identity_t<std::function<void(Cell& cell, int index)>> fill, Args&... args) {
        build_ = [this, &args...]() -> Group& { return content().template add<Cell>(args...); };
        fill_ = [fill = std::move(fill)](Group& cell, int index) { fill(static_cast<Cell&>(cell), index); };
        return *this;
    }
    /// For lists that nothing refreshes, a plain group that is emptied and filled anew does.
    TableView& onCell(std::function<void(Group& cell, int index)> fill) { return onCell<Group>(std::move(fill)); }
    void setFillOrder(FillOrder order) { order_ = order; }

    /// Updates all cells and shows the list from its start.
    void reloadData();
    /// Updates all cells where the list stands, as far as it still reaches there. A push of the finger goes on when no
    /// cell came, went or changed its size.
    void reloadDataInPos();
    /// Updates one cell, if it is in view.
    void reloadCell(int index);
    /// The cell that shows this index; null while it is out of view.
    Group* cellAtIndex(int index) const;
    int count() const { return static_cast<int>(slots_.size()); }

 protected:
    void onScrolled() override;
    bool startsAtBottom() const override { return order_ == FillOrder::bottomToTop; }

 private:
    struct Shown {
        Ref<Group> cell;
        /// Its content isn't that of the last reload yet.
        bool stale = true;
    };

    /// False when all cells lie as they did.
    bool measure();
    void updateCells();
    void recycle(Group& cell);
    Group& dequeueCell();
    bool lengthwise() const { return direction() == Way::horizontal; }

    std::function<int()> count_;
    std::function<Size(int)> size_;
    std::function<Group&()> build_;
    std::function<void(Group&, int)> fill_;
    FillOrder order_ = FillOrder::topToBottom;
    /// Where each cell lies in the content.
    std::vector<Rect> slots_;
    std::map<int, Shown> shown_;
    std::vector<Ref<Group>> free_;
    bool measuring_ = false;
};

}  // namespace ink
