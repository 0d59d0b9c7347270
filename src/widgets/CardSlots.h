#pragma once

#include <functional>
#include <vector>

#include "ui/Panel.h"
#include "ui/Ui.h"
#include "widgets/DragHand.h"
#include "widgets/TroopRow.h"

namespace shanhe {

/// Slots onto which the player drags cards out of a row. He sends one home by dragging it off, and looks at one in full
/// with a tap. It lies on a box, whose points it shares.
class CardSlots : public Panel {
 public:
    struct Look {
        /// Where each slot lies.
        std::vector<Vec2> slots;
        Vec2 row;
        Size rowSize;
    };

    /// `cids` holds a card for each slot, 0 for an empty one. `changed` runs once it does not hold the same any more.
    CardSlots(Layer& screen, std::vector<int>& cids, const Look& look, std::function<void()> changed = {});

    TroopRow& row() { return row_; }
    Sprite& slot(std::size_t number) { return *slots_.at(number); }

 private:
    void showChoice();
    void onCard(int cid, CardItem::Event event);
    void carry(int cid);
    void drop(int cid, Vec2 finger);
    /// The slot that a card would fall into, counted from 0; none for the number of slots.
    std::size_t slotAt(Vec2 finger) const;
    void pulse(std::size_t slot);

    std::vector<int>& cids_;
    const std::function<void()> changed_;
    std::vector<Sprite*> slots_;
    Group& choice_;
    TroopRow& row_;
    DragHand& hand_;
    std::size_t pulsing_;
};

}  // namespace shanhe
