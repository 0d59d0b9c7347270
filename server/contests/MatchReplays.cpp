/*
 * Keeps recordings of matches between players and plays them to others. keepMatch saves the steps
 * in one of a mode's slots and puts a row into the shared list; matchesOf hands out that list, and
 * playMatch looks a request up in it before showMatch sends the recording. matchSteps puts the
 * userids into the first step and the winner into the last, and showMatch relies on both places.
 */
#include "server/contests/MatchReplays.h"

#include "base/Log.h"
#include "server/kept/ReplayFiles.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// This is both the length of the list and the number of slots. Match 21 overwrites slot 1 just as
// match 1 drops off the list, so the two must stay equal.
constexpr std::size_t kKept = 20;

std::string listOf(const std::string& mode) {
    return mode + "-replays";
}

}  // namespace

std::vector<Value> matchSteps(const Room& room) {
    auto steps = stepsOf(room);
    const auto& battle = room.battle();
    const auto& about = room.about();
    steps.front().child("data").set("uids", Value::list({about[1]["uid"], about[2]["uid"]}));
    steps.push_back(Value::map({{"name", "replay#gameresult"},
                                {"data", Value::map({{"winner", battle.winner()}, {"wincond", battle.wincond()}})}}));
    return steps;
}

void showMatch(Call& call, const std::string& recording, const std::string& header) {
    auto steps = call.world.replays.kept(recording);
    if (steps.empty()) return;
    // Who has played sits where he sat, everybody else behind the winner.
    const auto uids = steps.front()["data"]["uids"];
    const auto& uid = call.player.userinfo["userid"];
    const int chair = uids[1] == uid ? 1 : uids[2] == uid ? 2 : steps.back()["data"]["winner"].toInt();
    for (auto& step : steps) {
        const auto name = step["name"].text();
        // With the header "room", "replay#gameresult" becomes "room#gameresult". A name without #
        // would make substr throw.
        step.set("name", header + name.substr(name.find('#')));
        for (const char* seat : {"mychairid", "recvchairid"}) {
            if (step["data"].has(seat)) step.child("data").set(seat, chair);
        }
        call.tell(call.player, std::move(step));
    }
}

void keepMatch(Call& call, const std::string& mode, const Room& room) {
    const auto& about = room.about();
    const auto& last = call.world.shared[listOf(mode)];
    const auto id = last["last"].integer() + 1;
    Value::List rows{Value::map({{"id", id},
                                 {"uid1", about[1]["uid"]},
                                 {"uid2", about[2]["uid"]},
                                 {"winneruid", about[room.battle().winner()]["uid"]},
                                 {"uinfo1", about[1]},
                                 {"uinfo2", about[2]},
                                 {"zhanli1", about[1]["zhanli"]},
                                 {"zhanli2", about[2]["zhanli"]},
                                 {"tm", call.action.now()}})};
    for (const auto& row : last["replay"].items()) {
        if (rows.size() < kKept) rows.push_back(row);
    }
    // A match that can't be kept is no loss.
    if (!call.world.replays.keep(ink::join(mode, '-', id % static_cast<std::int64_t>(kKept)), matchSteps(room))) return;
    // The list changes only after the recording is kept, so a failure adds no row, and the next
    // match tries the same id again.
    call.edit(listOf(mode)) = Value::map({{"last", id}, {"replay", Value(std::move(rows))}});
}

Value matchesOf(Call& call, const std::string& mode) {
    const auto& rows = call.world.shared[listOf(mode)]["replay"];
    return Value::map({{"replay", rows.isList() ? rows : Value::list()}});
}

Value playMatch(Call& call, const std::string& mode, const std::string& header) {
    const auto id = call.data["id"].integer();
    for (const auto& row : call.world.shared[listOf(mode)]["replay"].items()) {
        // Only listed ids are played: after match 21, id 1 would lead to slot 1 and show the wrong
        // match.
        if (row["id"].integer() != id) continue;
        showMatch(call, ink::join(mode, '-', id % static_cast<std::int64_t>(kKept)), header);
        return Value::map();
    }
    return refused(kClosed);
}

}  // namespace shanhe::server
