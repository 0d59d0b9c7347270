#pragma once

#include "activities/ActivityPanel.h"
#include "nodes/TableView.h"

namespace shanhe {

/// Offers of a few days: the player picks one card, or one skill, of each.
class LimitBuyNode : public ActivityPanel {
 public:
    enum class Kind { cards, skills };

    LimitBuyNode(Game& game, const Value& data, Kind kind);

 private:
    void showOffer(Group& row, int number);
    void buy(int number);
    void purchaseGoods(int number, const std::string& id, const Value& price);
    Value& offer(int number) { return content_.child("ltconfs").child(number); }

    const Kind kind_;
    TableView& list_;
    /// What is picked in each offer, counted from 1.
    std::map<int, int> choices_;
};

}  // namespace shanhe
