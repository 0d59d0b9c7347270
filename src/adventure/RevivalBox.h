#pragma once

#include <functional>
#include <set>

#include "adventure/ExpeditionState.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// Where the player brings fallen cards back, free as long as he has free revivals.
class RevivalBox : public InfoBox {
 public:
    /// Changes `state`, which outlives the box, when the server has done it.
    RevivalBox(Game& game, ExpeditionState& state, std::function<void()> closed);

 private:
    void showCard(Group& cell, int index);
    void showPrice();
    void confirm();

    ExpeditionState& state_;
    std::set<int> chosen_;
    TableView& list_;
    Label& price_;
};

}  // namespace shanhe
