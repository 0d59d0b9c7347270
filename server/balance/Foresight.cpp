/*
 * Plays one battle to its end, with the computer's choice of move as the starting point for both
 * chairs. For the first chair each possible move is also tried on a copy of the battle, which is
 * fought on through the other side's strike and then valued. Only the move chosen is made in the
 * real battle.
 */
#include "server/balance/Foresight.h"

#include "server/battle/Computer.h"

namespace shanhe::server {
namespace {

void deal(Battle& battle) {
    for (const int chair : {1, 2}) battle.deal(chair, Battle::kFirstCards);
}

/// A move, or the turn's end.
void make(Battle& battle, const Move& move) {
    // When no move was made the turn is over: the cards fight, the turn passes and the next side
    // draws, each only while nobody has won.
    if (makeMove(battle, move)) return;
    battle.fight();
    if (battle.winner() == 0) battle.passTurn();
    if (battle.winner() == 0) battle.deal(battle.turn(), Battle::kCardsOfTurn);
}

std::vector<Move> movesOf(const Battle& battle) {
    const auto& own = battle.side(battle.turn());
    // Starts with a default move, so the list is never empty.
    std::vector<Move> moves{{}};
    for (int lane = 1; lane <= kLanes; ++lane) {
        if (own.cost > 0 && !own.on(lane)) {
            for (const auto* card : own.hand) moves.push_back({Move::Kind::Enter, card->seq, lane});
        }
        for (int to = 1; to <= kLanes; ++to) {
            if (battle.canMerge(lane, to)) moves.push_back({Move::Kind::Merge, lane, to});
        }
    }
    for (int slot = 1; slot <= static_cast<int>(own.skills.size()); ++slot) {
        if (battle.canCast(slot)) moves.push_back({Move::Kind::LordSkill, slot, 0});
    }
    return moves;
}

/// Health and attack, those on the field counting more than those who have yet to come.
int worth(const Side& side) {
    // A lord with 10 health and a card with 4 health and 3 attack on the field make 30 + 21 = 51.
    // In the hand the card would count 14, so bringing it out gains 7.
    int sum = 3 * side.lord.hp;
    for (const auto* card : side.field()) sum += 3 * (card->hp + card->attack);
    for (const auto* cards : {&side.hand, &side.deck}) {
        for (const auto* card : *cards) sum += 2 * (card->hp + card->attack);
    }
    return sum;
}

// Fights on in the battle it is given, so it must get a copy. The side to move is noted first,
// because passing the turn changes it.
int outlook(Battle& battle) {
    constexpr int kDecided = 1'000'000'000;
    const int own = battle.turn();
    battle.fight();
    if (battle.winner() == 0) battle.passTurn();
    if (battle.winner() == 0) battle.fight();
    if (battle.winner() != 0) return battle.winner() == own ? kDecided : -kDecided;
    return worth(battle.side(own)) - worth(battle.side(otherChair(own)));
}

}  // namespace

int playByHand(const std::array<Team, 2>& teams, const SkillRules& skills, std::uint64_t seed) {
    Battle battle(teams, skills, ink::Random(seed), false);
    deal(battle);
    const auto foresee = [&](const Move& move) {
        Battle trial = battle;
        makeMove(trial, move);
        return outlook(trial);
    };
    while (battle.winner() == 0) {
        auto next = nextMove(battle);
        if (battle.turn() == 1) {
            int best = foresee(next);
            for (const auto& move : movesOf(battle)) {
                const int result = foresee(move);
                // Only a strictly better result replaces the computer's choice, which therefore
                // wins every tie.
                if (result > best) {
                    best = result;
                    next = move;
                }
            }
        }
        make(battle, next);
    }
    return battle.winner();
}

}  // namespace shanhe::server
