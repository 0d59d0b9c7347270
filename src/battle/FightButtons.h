#pragma once

#include <array>

#include "battle/playback/Board.h"
#include "nodes/BitmapLabel.h"
#include "ui/Button.h"

namespace shanhe {

class FightingScene;

/// The buttons beside the board: the piles and graves, which tell their numbers, and what the player may do.
class FightButtons {
 public:
    explicit FightButtons(FightingScene& fight) : fight_(fight) {}

    /// The guided tutorial hides them and points at them by these numbers.
    enum Index { kOwnPile = 1, kOtherPile, kOtherGrave, kOwnGrave, kChat, kMenu, kBegin = 8, kSpeed, kAuto = 11 };
    /// Nothing for one that this battle hasn't.
    Button* button(int index) const;

    void addPiles();
    void addOthers();

    void setPile(int chair, int cards);
    /// How many cards either side may still bring in: as many halves of its tally are there.
    void updateKindling();
    void updateAutoBtn();
    /// What may be pressed now, and whose turn the words below the begin button tell.
    void updateBeginBtn();
    void enableBtns(bool enable = true);
    /// A turn can be ended again.
    void beginTurn();
    /// The player has ended his turn.
    bool hasBegun() const { return hasBegun_; }
    /// The room has heard of it.
    void stopWaiting() { patience_.stop(); }
    /// The room hasn't: the turn goes on.
    void takeBack();

 private:
    struct Entry;
    static const Entry kEntries[];

    Button& add(const Entry& entry);
    void addTally(int side);
    void begin();
    void switchAuto();

    FightingScene& fight_;
    std::array<ink::Ref<Button>, 12> btnsArr_;
    ByChair<ink::Ref<ink::BitmapLabel>> pileLabels_;
    /// The player's first.
    std::array<std::array<ink::Ref<ink::Node>, kKindlings>, 2> spritesKindling_;
    ink::Ref<ink::Label> labelBegin_;
    /// The turn was ended here. The server is ahead of what the player sees: a second tap would end his next one.
    bool hasBegun_ = false;
    ink::Timer patience_;
};

}  // namespace shanhe
