#pragma once

#include <array>
#include <functional>
#include <vector>

#include "adventure/TravelTask.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/DragHand.h"
#include "widgets/FilterBar.h"
#include "widgets/TroopRow.h"

namespace shanhe {

/// Where the player drags cards onto the three slots of a journey. A touch outside sends them home again.
class TravelPicker : public Layer {
 public:
    /// Cards that are `away` on a journey aren't offered. `closed` runs once the picker has gone.
    TravelPicker(Game& game, TravelTask& task, const std::vector<int>& away, std::function<void()> closed);

 private:
    void showChoice();
    void onCard(int cid, CardItem::Event event);
    void carry(int cid);
    void drop(int cid, Vec2 finger);
    /// The slot that a card would fall into, counted from 0; none for the number of slots.
    std::size_t slotAt(Vec2 finger) const;
    void pulse(std::size_t slot);
    void confirm();
    void close();

    TravelTask& task_;
    const std::function<void()> closed_;
    NineSlice& box_;
    std::array<Sprite*, 3> slots_{};
    Group& choice_;
    TroopRow& row_;
    FilterBar& filters_;
    DragHand& hand_;
    std::size_t pulsing_ = 3;
    bool meetsAll_ = false;
};

}  // namespace shanhe
