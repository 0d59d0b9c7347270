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
    /// The player has seen how his turn begins, and may end it.
    void beginTurn();
    bool hasBegun() const { return hasBegun_; }
    /// The room has told that the turn is over.
    void runAhead();
    /// It hasn't heard of it: the turn goes on.
    void takeBack();
    /// All has been seen. The computer plays the next turn, if it is to play for the player.
    void wake();
    /// The room has said who plays.
    void endSwitch() { switching_.stop(); }

 private:
    struct Entry;
    static const Entry kEntries[];

    Button& add(const Entry& entry);
    void addTally(int side);
    void begin();
    void endTurn(const char* command);
    void switchAuto();

    FightingScene& fight_;
    std::array<ink::Ref<Button>, 12> btnsArr_;
    ByChair<ink::Ref<ink::BitmapLabel>> pileLabels_;
    /// The player's first.
    std::array<std::array<ink::Ref<ink::Node>, kKindlings>, 2> spritesKindling_;
    ink::Ref<ink::Label> labelBegin_;
    /// The room is ahead of what the player sees: a tap would end a turn that he doesn't know yet.
    bool hasBegun_ = true;
    ink::Timer patience_;
    /// Runs while the room hasn't said yet who plays.
    ink::Timer switching_;
};

}  // namespace shanhe
