#pragma once

#include <array>
#include <functional>

#include "base/Value.h"
#include "rules/TokenRules.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

/// The tokens that a team carries into battle: six slots, and a shelf of all levels to drag them from. Every change is
/// told at once; whoever opened the editor asks the server for it.
class LingpaiEditLayer : public Page {
 public:
    /// Hears the levels in the six slots, 0 for an empty one, after every change; nil when the player has gone back.
    using OnChanged = std::function<void(const Value& lvls)>;

    LingpaiEditLayer(Game& game, int teamno, OnChanged callback);

    void reloadLingpaiList();
    /// Shows the slots as the player's state has them.
    void reloadSlots();

 private:
    static constexpr int kSlots = 6;

    struct Slot {
        Node* frame = nullptr;
        Node* ring = nullptr;
        /// Holds the token and its name.
        Group* content = nullptr;
        int lvl = 0;
    };

    void addSlot(int number);
    void show(Slot& slot, int lvl);
    void addShelfCell(const TokenLevelGroup& group);
    std::string nameOf(int lvl) const;

    void pickUp(int lvl);
    void drag(const Touch& touch);
    /// Ends the drag; the slot below it takes the token if it `lands`.
    void drop(const Touch& touch, bool lands);
    Slot* slotAt(const Touch& touch);
    void tell();

    const int teamno_;
    const OnChanged callback_;
    std::array<Slot, kSlots> slots_;
    Group& shelf_;
    Ref<Node> load_;
    int dragged_ = 0;
    /// The shelf is out of date; what lies on the finger comes from it.
    bool isStale_ = false;
};

}  // namespace shanhe
