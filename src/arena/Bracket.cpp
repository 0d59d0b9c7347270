/*
 * Works out how players move through the bracket. One pass in rising order is enough, as each game
 * leads to a later one: the winner of game 1 is put into game 5 before that is looked at.
 */
#include "arena/Bracket.h"

namespace shanhe::bracket {

using ink::Value;

Seat nextSeat(Seat seat, bool won) {
    // By game less one: the winner of game 3 takes seat 2 of game 6.
    constexpr Seat kAfterFirst[] = {{5, 1}, {6, 1}, {6, 2}, {5, 2}};
    if (seat.game >= kThirdPlace) return {};
    if (seat.game < kFirstSemifinal) return won ? kAfterFirst[seat.game - 1] : Seat{};
    // The winner of game 6 gets seat 6 - 5 + 1 = 2 of the final, the loser seat 2 of game 7.
    return {won ? kFinal : kThirdPlace, seat.game - kFirstSemifinal + 1};
}

Value advance(Value games) {
    for (int game = 1; game <= kGames && games.has(game); ++game) {
        const Value room = games[game];
        const std::string winner = room["winneruid"].text();
        if (winner.empty()) continue;
        for (const int number : {1, 2}) {
            const Value& player = room["players"][number];
            const Seat next = nextSeat({game, number}, player["uid"].text() == winner);
            if (next.game == 0 || !player.has("uid")) continue;
            Value players = games[next.game]["players"];
            if (players[next.number].has("uid")) continue;
            if (!players.isTable()) players = Value::list({Value::map(), Value::map()});
            auto moved = Value::map();
            for (const char* field : {"uid", "serverid", "nickname", "avatar"}) moved.set(field, player[field]);
            players.set(next.number, std::move(moved));
            games.child(next.game).set("players", std::move(players));
        }
    }
    return games;
}

}  // namespace shanhe::bracket
