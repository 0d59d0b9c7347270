#include "server/goods/Waits.h"

#include <algorithm>

#include "server/goods/Draws.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/kept/Player.h"

namespace shanhe::server {

void shortenWaits(Player& player, const Rules& rules, std::int64_t now) {
    const auto shorten = [now](Value& kept, const char* moment, std::int64_t whole) {
        if (kept[moment].integer() > now + whole) kept.set(moment, now + whole);
    };
    // Gifts and events are counted from the day on which he came. By a clock that shows a year before the game's, as
    // after a flat battery, nobody came earlier.
    constexpr std::int64_t kNewYear2026 = 1767225600;
    if (now > kNewYear2026) shorten(player.userinfo, "regtime", 0);
    // What he has on top would fill up his stamina at once.
    const auto whole = wholeRegrowth(player, rules);
    if (isFromWrongClock(player.amount("tiliend") - whole, now)) player.userinfo.set("tiliend", now);
    shorten(player.userinfo, "tiliend", whole);
    for (const FreeDraw& free : freeDraws()) shorten(player.draws, free.time, kFreeEvery);
    for (const auto& [panel, rest] : {std::pair{"pvprank", kRankedRest}, {"pvpscore", kScoreRest}}) {
        if (player.records.has(panel)) shorten(player.records.child(panel), "cd", rest);
    }
    player.soulBox.freeAt = std::min(player.soulBox.freeAt, nextFreeBoard(now));
    for (auto& [module, store] : player.exchange) store.until = std::min(store.until, nextGoods(now));
    for (Travel& travel : player.travels) travel.started = std::min(travel.started, now);
}

}  // namespace shanhe::server
