/*
 * Supplies the rules of a live mode in which a player fights another one or a computer rival.
 * kSparring hands its callbacks to the matching code: refusal decides who may start, charge takes
 * the stamina, and finish reports deeds and gives the reward. The victories that finish reports
 * are the deed the daily chests are built on, which info shows and claim opens.
 */
#include "rules/Rules.h"
#include "server/features/Matching.h"
#include "server/goods/Chests.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kPanel[] = "pvptrainingroom";

const Value& tables(const World& world) {
    return world.rules.table("pvptrainconf");
}

DailyChests chests(const World& world) {
    return {world.rules, kTrainingVictory};
}

int refusal(const World& world, const Player& player) {
    const Rules& rules = world.rules;
    if (!player.isReadyFor("pvp_train", rules)) return kClosed;
    // Stamina is only checked here and spent later by charge, so both must use the same constant.
    return stamina(player, world.control.now(), rules) < rules.constant.integer("PVPTRAIN_TILI") ? kNoStamina : 0;
}

Rival computer(World& world, const Player& player) {
    constexpr int kCarelessness = 150;
    auto rival = counterpartOf(rivalOf(player), world.rules, world.random);
    rival.carelessness = kCarelessness;
    return rival;
}

/// Who finds nobody has paid nothing.
void charge(Action& action, Room::Setup& setup) {
    setup.about.each([&](const Value::Key&, const Value& who) {
        // An entry whose uid belongs to no known player is passed over and costs nobody stamina.
        const auto* player = action.world.players.byId(who["uid"].text());
        if (player)
            spendStamina(action.edit(*player), action.world.rules.constant.integer("PVPTRAIN_TILI"), action.now(),
                         action.world.rules);
    });
}

Value finish(Call& call, const Room& room, int chair) {
    auto& player = call.player;
    // Read before give, since the bonus may raise the level: lvl0 and the choice of reward rest on
    // the level before it.
    const auto lvl = player.amount("lvl");
    did(call, "qiecuo");
    // Taking part counts for winner and loser alike, a victory only for the winner's chair.
    if (room.battle().winner() == chair) did(call, kTrainingVictory);
    const auto bonus = give(player, rewardFor(tables(call.world)["bonus"], static_cast<int>(lvl)), call.world.rules);
    return Value::map({{"lvl0", lvl}, {"lvl1", player.amount("lvl")}, {"bonus", rewardsValue(bonus)}});
}

Value info(Call& call) {
    const auto now = call.action.now();
    return Value::map({{"todaywin", chests(call.world).count(call.player, now)},
                       {"reqs", chests(call.world).states(call.player, now)},
                       {"cd", 0}});
}

Value enter(Call& call) {
    if (!call.player.isReadyFor("pvp_train", call.world.rules)) return refused(kClosed);
    enterPanel(call, kPanel);
    return info(call);
}

Value claim(Call& call) {
    RewardList bonus;
    // claim fills bonus, and info runs after it, so the reply shows the chests as they are now.
    if (const int code = chests(call.world).claim(call, call.data["index"].toInt(), bonus)) return refused(code);
    return info(call).set("bonus", rewardsValue(bonus));
}

}  // namespace

// The entries are positional and must keep the order of LiveMode's fields.
const LiveMode kSparring{
    kPanel,   "pvptraining", refusal, [](const World&, const Player& player) { return rivalOf(player); },
    computer, charge,        finish};

void addSparring(Features& features) {
    addLiveMode(features, kSparring);
    features["pvptrainingroom#enter"] = enter;
    features["pvptrainingroom#req1"] = claim;
}

}  // namespace shanhe::server
