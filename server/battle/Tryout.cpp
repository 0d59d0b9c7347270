#include "server/battle/Tryout.h"

#include "server/battle/Computer.h"

namespace shanhe::server {

void playOut(Battle& battle) {
    for (const int chair : {1, 2}) battle.deal(chair, Battle::kFirstCards);
    while (battle.winner() == 0) {
        while (battle.winner() == 0 && makeMove(battle, nextMove(battle))) {
        }
        if (battle.winner() == 0) battle.fight();
        if (battle.winner() != 0) return;
        battle.passTurn();
        battle.deal(battle.turn(), Battle::kCardsOfTurn);
    }
}

}  // namespace shanhe::server
