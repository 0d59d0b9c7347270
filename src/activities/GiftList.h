#pragma once

#include <functional>
#include <vector>

#include "nodes/TableView.h"
#include "rules/Records.h"
#include "ui/Ui.h"

namespace shanhe {

/// One reward of an activity: what it is for, what it brings, and whether it can be had.
struct Gift {
    enum class State { closed, open, claimed };

    std::string title;
    RewardList bonus;
    State state = State::closed;
};

/// Rewards one below the other, each with its button.
class GiftList : public Fluent<GiftList, TableView> {
 public:
    GiftList(Game& game, Size size);

    /// `claim` hears the number of the reward whose button was tapped, counted from 1.
    void show(std::vector<Gift> gifts, std::function<void(int number)> claim);
    /// The same rewards in a new state, where the list stands.
    void refresh(std::vector<Gift> gifts);
    /// Brings the first one that can be had into view.
    void scrollToOpen();

 private:
    void fill(Group& row, int number);

    Game& game_;
    const float rowHeight_;
    std::vector<Gift> gifts_;
    std::function<void(int)> claim_;
};

}  // namespace shanhe
