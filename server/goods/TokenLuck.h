#pragma once

#include "base/Random.h"

namespace shanhe::server {

/// What becomes of a token that a workshop works on.
struct TokenLuck {
    /// As the client knows the outcomes: the forge and the beauties count from a loss (0) on, the melting room, where
    /// only winners draw, from a token that keeps its level.
    int bonus = 0;
    /// After it; 0 for a lost one.
    int lvl = 0;
};

// A token is worth two of the level below it, in the shop as when tokens are joined. So every try brings back a little
// less than it stakes, on the average, however often and from wherever somebody goes on.

/// One try of the forge, or of the beauties. A `sure` one can't fail.
TokenLuck strengthenToken(int lvl, ink::Random& random, bool sure = false);

/// What a furnace that won makes of a token. Half of all stakes lie in the other one.
TokenLuck meltToken(int lvl, ink::Random& random);
/// The level of the small token that comes with one that was melted without rising.
int smallChange(int lvl);

}  // namespace shanhe::server
