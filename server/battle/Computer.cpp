#include "server/battle/Computer.h"

#include "server/battle/Battle.h"

namespace shanhe::server {
namespace {

/// What a card is worth on a lane: strike whom it can fell, stand in the way of the strong, else go for the lord.
int worth(const Fighter& card, const Fighter* opposite) {
    if (!opposite) return card.attack;
    const int dealt = card.attack >= opposite->hp ? 2 * card.attack : card.attack;
    const int spared = card.hp > opposite->attack ? opposite->attack : opposite->attack / 2;
    return dealt / 2 + spared;
}

}  // namespace

Move nextMove(const Battle& battle) {
    const auto& own = battle.side(battle.turn());
    const auto& foe = battle.side(otherChair(battle.turn()));
    Move best;
    if (own.cost == 0) return best;
    const Fighter* card = nullptr;
    for (const auto* held : own.hand) {
        if (!card || held->zhanli > card->zhanli) card = held;
    }
    if (!card) return best;
    int most = -1;
    for (int lane = 1; lane <= kLanes; ++lane) {
        if (own.on(lane)) continue;
        const int value = worth(*card, foe.on(lane));
        if (value <= most) continue;
        most = value;
        best = {.kind = Move::Kind::Enter, .what = card->seq, .to = lane};
    }
    return best;
}

}  // namespace shanhe::server
