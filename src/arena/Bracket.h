#pragma once

#include "base/Value.h"

namespace shanhe::bracket {

/// The games of the best eight: 1 to 4 lead to 5 and 6, those to 7, for the third place, and to the final.
inline constexpr int kGames = 8, kFirstSemifinal = 5, kThirdPlace = 7, kFinal = 8;

struct Seat {
    int game = 0;  ///< 0 for none
    int number = 0;
};

/// Where a player goes after a game.
Seat nextSeat(Seat seat, bool won);

/// Moves everybody on whose game is decided, as far as the games are known from the first on. Whom the server has
/// seated stays. `games` holds {players, winneruid} by their numbers.
ink::Value advance(ink::Value games);

}  // namespace shanhe::bracket
