#pragma once

#include "battle/playback/Board.h"

namespace shanhe {

/// The ground on which a battle is fought, and what stands still on it.
class FightTable {
 public:
    explicit FightTable(Board& board) : board_(board) {}

    /// One of the two landscapes.
    void addGround();
    void addLanes();
    /// Snow falls on one landscape; a veil lifts from the board.
    void addAtmosphere();
    ink::Sprite& ground() const { return *bg_; }
    int landscape() const { return randBG_; }

    void updateRound(int round);
    /// Shows where a card would stand; nowhere hides it.
    void markLane(Place lane);
    /// While a card is held, the player's empty lanes glow.
    void showFreeLanes(bool shown);
    /// A finger needn't meet a lane exactly.
    bool touches(Place lane, ink::Vec2 finger) const;

 private:
    Board& board_;
    int randBG_ = 1;
    ink::Ref<ink::Sprite> bg_;
    ink::Ref<ink::Node> trenchShadow_;
    ink::Ref<ink::Label> round_;
};

}  // namespace shanhe
