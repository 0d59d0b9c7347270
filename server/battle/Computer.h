#pragma once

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

}  // namespace shanhe::server
