/*
 * Answers the arena hall's requests with the times and the present phase of the championship week,
 * and hands the server's clock two jobs: matching those who wait, and taking players back into
 * live matches. It keeps no state of its own; the week is worked out anew from the current time,
 * and the seats belong to the rooms.
 */
#include "server/contests/Championship.h"
#include "server/features/Matching.h"
#include "server/kept/Calendar.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// The hall's buttons say when the championship is held.
Value enterHall(Call& call) {
    enterPanel(call, "");
    const ChampionshipWeek week(call.action.now());
    return Value::map(
        {{"pvpfinaltime", Value::map({{"rangetime", Value::list({Value::map({{"rangestarttime", week.opens()},
                                                                             {"rangeendtime", week.final()}})})},
                                      {"starttime", week.opens()},
                                      {"endtime", week.opens() + ChampionshipWeek::kScoreHours * kHour}})}});
}

/// Who lost sight of a match is taken back once his first screen stands.
void bringBack(Action& action) {
    for (const auto& [player, seat] : action.world.places.seats) {
        // returnToRoom clears isLeft, so a player is taken back once for each time he left. It
        // changes the seat in place and adds or removes none, which this loop relies on.
        if (seat.isLeft && isInLiveRoom(action.world, *player) && hasArrived(action.world, *player))
            returnToRoom(action, *player);
    }
}

}  // namespace

void addArena(Features& features) {
    features["pvphall#enter"] = enterHall;
    features["pvphall#query"] = [](Call& call) {
        return Value::map({{"style", ChampionshipWeek(call.action.now()).isFinal() ? "pvpfinal" : "pvpscore"}});
    };
    features.clockworks["matching"] = matchWaiting;
    features.clockworks["returning"] = bringBack;
}

}  // namespace shanhe::server
