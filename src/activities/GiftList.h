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
    /// How far the player has come towards it; neither for what only time brings.
    std::int64_t have = 0, need = 0;
};

/// What the rows are made of, and what stands at their left.
struct GiftLook {
    enum class Mark { words, milestone, hoard };

    std::string row = "feast_row";
    Mark mark = Mark::words;
};

/// Rewards one below the other, each with its button.
class GiftList : public Fluent<GiftList, TableView> {
 public:
    GiftList(Game& game, Size size, GiftLook look = {});

    /// `claim` hears the number of the reward whose button was tapped, counted from 1.
    void show(std::vector<Gift> gifts, std::function<void(int number)> claim);
    /// The same rewards in a new state, where the list stands.
    void refresh(std::vector<Gift> gifts);
    /// Brings the first one that can be had into view.
    void scrollToOpen();

 private:
    void fill(Group& row, int number);
    /// Says what the reward is for; yields where the rest of the row begins.
    float addMark(Group& row, int number);
    void addMilestone(Group& row, const Gift& gift);
    void addProgress(Group& row, const Gift& gift);

    Game& game_;
    const float rowHeight_;
    const GiftLook look_;
    std::vector<Gift> gifts_;
    std::function<void(int)> claim_;
};

}  // namespace shanhe
