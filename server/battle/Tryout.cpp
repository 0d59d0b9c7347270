/*
 * Plays a battle to its end with the computer moving for whichever side has the turn: it moves
 * until no move is made, fights, passes the turn and deals to the next side.
 */
#include "server/battle/Tryout.h"

#include "server/battle/Computer.h"

namespace shanhe::server {

void playOut(Battle& battle, std::array<int, 2> carelessness) {
    ink::Random random;
    for (const int chair : {1, 2}) battle.deal(chair, Battle::kFirstCards);
    while (battle.winner() == 0) {
        // The winner is asked before each move, so none is sought once the battle is decided.
        // Turns count from 1, carelessness from 0.
        while (battle.winner() == 0 &&
               makeMove(battle, nextMove(battle, carelessness[static_cast<std::size_t>(battle.turn() - 1)], random))) {
        }
        if (battle.winner() == 0) battle.fight();
        if (battle.winner() != 0) return;
        battle.passTurn();
        battle.deal(battle.turn(), Battle::kCardsOfTurn);
    }
}

}  // namespace shanhe::server
