#pragma once

#include "activities/ActivityPanel.h"
#include "rules/Records.h"
#include "ui/HeldSheets.h"

namespace shanhe {

/// The luxury check-in: a reward a day, and a wheel of eight on which its draws are spent.
class ActSuperCheckNode : public ActivityPanel {
 public:
    ActSuperCheckNode(Game& game, const Value& data);

 protected:
    void onExit() override;

 private:
    void addRing();
    void addClaim();
    void addStreak();
    void redraw();
    void draw();
    /// Runs around the ring and ends at the slot that the draw landed on.
    void initBord(int bingo, const RewardList& rwd);
    void flash(int slot);
    void land();

    HeldSheets sheets_;
    std::vector<Node*> slots_;
    Button& draw_;
    Button& claim_;
    Label& draws_;
    /// What the wheel has won and not shown yet.
    RewardList won_;
    bool turns_ = false;
};

}  // namespace shanhe
