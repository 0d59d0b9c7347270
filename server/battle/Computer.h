#pragma once

#include "base/Random.h"

namespace shanhe::server {

class Battle;

/// What a side does next in its turn.
struct Move {
    enum class Kind { Enter, Merge, LordSkill, Fight } kind = Kind::Fight;
    int what = 0;  // the card's seq, the lane of the card that merges, or the skill's slot
    int to = 0;    // lane
};

/// The computer's next move for whoever's turn it is.
Move nextMove(const Battle& battle);
/// The same of a careless one, who makes so many of a thousand moves without a thought.
Move nextMove(const Battle& battle, int carelessness, ink::Random& random);
/// False for a move that the rules forbid, and for Fight, which ends the moves.
bool makeMove(Battle& battle, const Move& move);

}  // namespace shanhe::server
