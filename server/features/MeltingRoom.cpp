/*
 * A clock drives shared rounds of stakes on tokens. `run` closes a cycle when its end has come and
 * opens the next after the rest, while the requests added at the bottom let players come in,
 * stake, leave and read past results. `stake` locks a token and appends it to the room's `stakes`;
 * `close` draws the winner, notes it and hands the stakes one by one to `settle`, which pays or
 * takes. A cycle begins in `enter` when the room has no `endtime`, or in `open` when guests are
 * still there.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/goods/LuckyList.h"
#include "server/goods/TokenLuck.h"
#include "server/goods/TokenPurse.h"
#include "server/kept/Calendar.h"
#include "server/world/Chatter.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// Two furnaces for everybody in the room: stakes lie in either until the cycle closes and one of them wins. Kept for
// all: `endtime` of the cycle, `closed` from then until the next one opens, `stakes` and `record`. While nobody is
// there nothing is kept but the record.

constexpr char kRoom[] = "melter";
constexpr int kLowest = TokenRules::kLowestWorked, kHighest = TokenRules::kHighestWorked;
// Together they make the period of 66 by which `enter` counts back when it fills the record.
constexpr std::int64_t kCycle = 60, kRest = 6;
// The key of the announcement in `settle` has this level in its name, so the two change together.
constexpr int kNewsFrom = 13;
constexpr std::size_t kRecords = 20;
constexpr int kConsolation = 10;

Value roomState(const Value& room) {
    return Value::map({{"data", Value::map({{"endtime", room["endtime"]}})}});
}

// The newest result goes in front, so callers have to add in order of time. A full record of 20
// grows to 21 here and loses its oldest at the back.
void note(Value& room, std::int64_t time, int winner) {
    Value::List record = room["record"].items();
    record.insert(record.begin(), Value::map({{"time", time}, {"result", winner}}));
    if (record.size() > kRecords) record.resize(kRecords);
    room.set("record", Value(std::move(record)));
}

// `inside` is kept with the player and outlives a lost connection, so the connection is checked as
// well.
std::vector<const Player*> guests(const World& world) {
    std::vector<const Player*> inside;
    for (const auto& [player, connection] : world.online) {
        if (player->records[kRoom]["inside"] && !connection.expired()) inside.push_back(player);
    }
    return inside;
}

void settle(Action& action, const Value& stake, int winner, int stakes) {
    const Player* found = action.world.players.byId(stake["uid"].text());
    const int cid = stake["cid"].toInt(), lvl = stake["lvl"].toInt();
    // A stake holds ids, not pointers, so the player or his token may be gone by now. Such a stake
    // is passed over without prize or message.
    if (!found || !found->force.get_my_token_by_cid(cid)) return;
    Player& player = action.edit(*found);
    const bool won = stake["mid"].toInt() == winner;
    auto result = Value::map({{"result", won}, {"win", winner}, {"oldlvl", lvl}});
    if (won) {
        const TokenLuck luck = meltToken(lvl, action.world.random);
        const TokenRecord token{.cid = cid, .lvl = luck.lvl, .canuse = true};
        player.force.addtoken(token);
        // The places were noted when the token was staked. They are given back once the token with
        // its new level is in the collection.
        putBack(player.force, cid, stake["places"]);
        auto info = Value::map({{"bonus", luck.bonus}, {"t", token.value()}});
        // Melting can leave the level as it was. Then small change is the prize, and the lucky
        // list isn't touched.
        if (luck.lvl == lvl) {
            giveTokens(player, smallChange(lvl));
            info.set("bonustokenlvl", smallChange(lvl));
        } else {
            enterLuckyList(action, kRoom, player, luck.lvl);
        }
        if (luck.lvl >= kNewsFrom)
            announce(action, "MELTER_GET_LVL_13_ABOVE",
                     Value::list({namedIn(player).set("scenelvl", winner).set("tokenlvl", luck.lvl)}));
        result.set("info", std::move(info));
    } else {
        // Widened before the multiplication, so that it isn't done in int. A price of 500 pays
        // 5000 coins.
        const std::int64_t coins = std::int64_t{action.world.rules.token.price(lvl)} * kConsolation;
        player.force.deltoken(cid);
        player.add("coin", coins);
        result.set("bonuscoin", coins);
    }
    action.tell(player, Value::map({{"name", "melterroom#result"},
                                    {"data", Value::map({{"data", std::move(result)}, {"currentcnt", stakes}})}}));
}

void close(Action& action) {
    Value& room = action.edit(kRoom);
    const int winner = action.world.random.between(1, 2);
    // A copy, since the stakes are taken out of the room at once but are still needed by both
    // loops below.
    const Value stakes = room["stakes"];
    room.remove("stakes");
    // `endtime` stays during the rest: `run` counts the rest from it, and `enter` doesn't begin
    // another cycle while it is there.
    room.set("closed", true);
    note(room, room["endtime"].integer(), winner);
    // Whoever has two stakes gets two results, each with the number of stakes in the whole room.
    for (const Value& stake : stakes.items()) settle(action, stake, winner, static_cast<int>(stakes.size()));
    for (const Player* guest : guests(action.world)) {
        // Those who staked have their result from `settle`; the other guests are told the winner
        // alone.
        const bool staked = std::ranges::any_of(
            stakes.items(), [&](const Value& stake) { return stake["uid"] == guest->userinfo["userid"]; });
        if (!staked)
            action.tell(*guest, Value::map({{"name", "melterroom#result"},
                                            {"data", Value::map({{"data", Value::map({{"win", winner}})}})}}));
    }
}

void open(Action& action) {
    Value& room = action.edit(kRoom);
    room.remove("closed");
    room.remove("endtime");
    const auto present = guests(action.world);
    // Without `endtime` `run` has nothing to do. The next player to enter starts the furnaces
    // again.
    if (present.empty()) return;
    // Counted from now and not from the old end, so a late tick doesn't shorten the time for
    // stakes.
    room.set("endtime", action.now() + kCycle);
    for (const Player* guest : present)
        action.tell(*guest, Value::map({{"name", "melterroom#restart"}, {"data", roomState(room)}}));
}

// Takes one step at most, so a cycle that has just been closed is not opened again in the same
// call. An end of 1000 has its rest counted up to 1006.
void run(Action& action) {
    const Value& room = action.world.shared[kRoom];
    const auto end = room["endtime"].integer();
    if (!room.has("endtime") || isAhead(end, kCycle, action.now())) return;
    if (!room["closed"]) return close(action);
    if (!isAhead(end + kRest, kRest, action.now())) open(action);
}

Value enter(Call& call) {
    call.player.records.child(kRoom).set("inside", true);
    if (!call.world.shared[kRoom].has("endtime")) {
        Value& room = call.edit(kRoom);
        const auto now = call.action.now();
        // The furnaces have burnt on for others meanwhile.
        const auto last = room["record"][1]["time"].integer();
        // From the oldest to the newest, as `note` needs it. At 10000 the times run from 8680 (20
        // periods back) to 9934 (one back); with 9900 as `last` only 9934 is added, so no cycle is
        // noted twice.
        for (auto back = static_cast<std::int64_t>(kRecords); back > 0; --back) {
            const auto time = now - back * (kCycle + kRest);
            if (time > last) note(room, time, call.world.random.between(1, 2));
        }
        room.set("endtime", now + kCycle);
    }
    return roomState(call.world.shared[kRoom]);
}

Value stake(Call& call) {
    const Value& room = call.world.shared[kRoom];
    // The time is compared too, because `run` may not have set `closed` yet when the end has come.
    if (!room.has("endtime") || room["closed"] || call.action.now() >= room["endtime"].integer())
        return refused(kClosed);
    const int lvl = call.data["lvl"].toInt(), furnace = call.data["mid"].toInt();
    if (furnace != 1 && furnace != 2) return refused(kBroken);
    // A level out of range doesn't reach `lockTokens` and ends in the same refusal as too few
    // tokens.
    const auto locked = lvl < kLowest || lvl > kHighest ? std::vector<int>() : lockTokens(call.player, lvl);
    if (locked.empty()) return refused(kTooFewTokens);
    // The room is read-only here, so a copy is extended and put back. The first stake of a cycle
    // makes the list.
    Value stakes = room["stakes"].isList() ? room["stakes"] : Value::list();
    stakes.add(Value::map({{"uid", call.player.userinfo["userid"]},
                           {"cid", locked.front()},
                           {"places", placesOf(call.player.force, locked.front())},
                           {"lvl", lvl},
                           {"mid", furnace}}));
    call.edit(kRoom).set("stakes", std::move(stakes));
    return Value::map();
}

// A stake is not withdrawn by leaving: `settle` finds the player by his id, inside or not.
Value leave(Call& call) {
    call.player.records.child(kRoom).remove("inside");
    return Value::map();
}

}  // namespace

void addMeltingRoom(Features& features) {
    features["melterroom#enterroom"] = enter;
    features["melterroom#melter"] = stake;
    features["melterroom#backroom"] = leave;
    features["melterroom#getrecord"] = [](Call& call) {
        return Value::map({{"record", call.world.shared[kRoom]["record"]}});
    };
    features["melterroom#getrank"] = [](Call& call) {
        return Value::map({{"listdata", luckyList(call.world, kRoom, kLowest + 2)}});
    };
    features.clockworks[kRoom] = run;
}

}  // namespace shanhe::server
