#pragma once

#include <array>

#include "nodes/BitmapLabel.h"
#include "prototype/tcgobj.h"
#include "ui/Button.h"

/// The counters, buttons and marks round the lanes. A `viewchairid` of 1 is the player's side of the screen, 2 the
/// other.
namespace shanhe {

/// How many cards a side may still bring in, and how many its deck holds.
class tcgwdcost : public tcgobj {
 public:
    tcgwdcost(Game& game, int viewchairid, int cost = 0, int count = 0);
    void setCardCount(int count);

 private:
    ink::BitmapLabel* label_;
};

class tcgwdgrave : public tcgobj {
 public:
    tcgwdgrave(Game& game, int viewchairid, int count = 0);
};

/// Ends the turn, and tells whose it is.
class tcgwdbegin : public tcgobj {
 public:
    /// `chair` is the player's own.
    tcgwdbegin(Game& game, int chair, int curturn);
    void setcurturn(int curturn);

 private:
    const int chair_;
    ink::Label* label_;
};

class tcgwdauto : public tcgobj {
 public:
    tcgwdauto(Game& game, bool on);
    void setAuto(bool on);

 private:
    Button* button_;
};

class tcgwdround : public tcgobj {
 public:
    explicit tcgwdround(Game& game, int round = 0);
    void setRound(int round);

 private:
    ink::Label* label_;
};

/// A lane.
class tcgwdpos : public tcgobj {
 public:
    explicit tcgwdpos(Game& game);
};

/// Where a lord stands. Nothing is seen of it.
class tcgwdheropos : public tcgobj {
 public:
    using tcgobj::tcgobj;
};

/// The battle's menu, which has no entries yet.
class tcgwdmenu : public tcgobj {
 public:
    using tcgobj::tcgobj;
};

}  // namespace shanhe
