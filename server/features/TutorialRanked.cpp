/*
 * Runs practice duels in stages against a counterpart made from the player's own lineup, and pays
 * chests for the number of stages won. A start opens a room, the room's play ends in finish, and
 * finish raises "stages" in the player's record. The panel and the claims read that one number, so
 * a stage is unlocked and a chest is opened by the same progress.
 */
#include <algorithm>
#include <iterator>

#include "base/Log.h"
#include "rules/Rules.h"
#include "server/contests/Rivals.h"
#include "server/contests/Rooms.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kPanel[] = "tutrank";
constexpr char kRoom[] = "tutrankroom";
/// Each stage plays with more care, of a thousand moves.
constexpr int kCarelessness[] = {600, 450, 300, 200};

const Value& chests(const World& world) {
    return world.rules.table("pvprankbonus")["tutleijibonus"];
}

std::string taken(const Value::Key& chest) {
    return ink::join("taken", chest.text());
}

int stagesWon(const Player& player) {
    return player.records[kPanel]["stages"].toInt();
}

Value info(Call& call) {
    auto states = Value::list();
    chests(call.world).each([&](const Value::Key& chest, const Value& row) {
        states.add(Value::map({{"canreq", stagesWon(call.player) >= row["count"].toInt()},
                               {"isreq", static_cast<bool>(call.player.records[kPanel][taken(chest)])}}));
    });
    return Value::map({{"reqs", std::move(states)}});
}

Value start(Call& call) {
    auto& player = call.player;
    // The comma runs returnToRoom first and then answers with an empty map, so no second room is
    // opened.
    if (isInLiveRoom(call.world, player)) return returnToRoom(call.action, player), Value::map();
    const int stage = call.data["xg"].toInt();
    // Stages open one after another: with two won, 1 to 3 may be played, and 4 is still refused.
    if (call.data["dg"].toInt() != 1 || stage < 1 || stage > std::ssize(kCarelessness) || stage > stagesWon(player) + 1)
        return refused(kClosed);
    if (player.force.getTeamCard(player.force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    const auto own = rivalOf(player);
    auto foe = counterpartOf(own, call.world.rules, call.world.random);
    // Stages count from 1 and the array from 0, so stage 1 takes 600 and stage 4 takes 200.
    foe.carelessness = kCarelessness[stage - 1];
    auto setup = versus(kRoom, {own, foe}, call.world.rules);
    setup.stage = {1, stage};
    openRoom(call.action, {&player, nullptr}, std::move(setup));
    return Value::map();
}

/// The fourth stage is there to be played again, and opens no chest.
Value finish(Call& call, const Room& room, int chair) {
    const bool isVictory = room.battle().winner() == chair;
    const int last = static_cast<int>(chests(call.world).size());
    // Only a stage beyond the record counts, and the record stops at the number of chests. With
    // three chests, a victory in stage 4 stores 3 again.
    if (isVictory && room.stage().xg > stagesWon(call.player))
        call.player.records.child(kPanel).set("stages", std::min(room.stage().xg, last));
    return Value::map({{"win", isVictory}});
}

Value claim(Call& call) {
    const int chest = call.data["index"].toInt();
    const auto row = CountBonusRow::from(chests(call.world)[chest]);
    if (row.bonus.empty() || stagesWon(call.player) < row.count) return refused(kClosed);
    if (call.player.records[kPanel][taken(chest)]) return refused(kAlreadyTaken);
    // Marked before info() is called, so that the answer already shows the chest as taken.
    call.player.records.child(kPanel).set(taken(chest), true);
    const auto bonus = give(call.player, row.bonus, call.world.rules);
    return info(call).set("bonus", rewardsValue(bonus));
}

}  // namespace

void addTutorialRanked(Features& features) {
    features["tutrank#enterroom"] = info;
    features["tutrank#start"] = start;
    features["tutrank#req"] = claim;
    addRoom(features, kRoom, [](Call& call) { return play(call, finish); });
}

}  // namespace shanhe::server
