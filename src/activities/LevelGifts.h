#pragma once

#include "activities/ActivityPanel.h"
#include "activities/GiftList.h"

namespace shanhe {

/// Gifts for reaching a level.
class ActLvlGiftNode : public ActivityPanel {
 public:
    ActLvlGiftNode(Game& game, const Value& data);

 private:
    void redraw();

    GiftList& list_;
};

/// The same for who has bought the growth plan, which costs yuanbao and asks for a VIP level.
class ActGrowUpNode : public ActivityPanel {
 public:
    ActGrowUpNode(Game& game, const Value& data);

 private:
    void redraw();
    void buy();
    bool mayBuy() const;

    GiftList& list_;
    Ref<Button> button_;
};

}  // namespace shanhe
