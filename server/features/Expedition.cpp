/*
 * Runs a daily way of battles in which losses carry over from one battle to the next. wayOf is the
 * gate to the player's state: it begins a new way on a new day and closes a battle that can't go
 * on. start opens a room from that state, fight copies the standing of a running battle back into
 * it after each request, and finish moves the player on when he wins. revive buys fallen cards
 * back.
 */
#include <algorithm>

#include "rules/ExpeditionRules.h"
#include "rules/Rules.h"
#include "server/battle/Preset.h"
#include "server/contests/Rooms.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"
#include "server/world/PlayerWords.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr char kRoom[] = "yuanzheng";
constexpr int kAllFallen = 2029;

const Value& rewards(const Call& call) {
    return call.world.rules.table("yuanzhengbonus")["bonus"];
}

/// The normal line's stages, from where the player has come to, defend the way.
const StageBonus& defenderOf(const Call& call, const ExpeditionDay& way) {
    // The index stays inside the list: of 100 stages, firstDefender 98 and stage 5 would give 102,
    // and min makes it 99.
    const auto& stages = call.world.rules.stages.fuben.stages();
    const auto at = static_cast<std::size_t>(way.firstDefender + way.stage - 1);
    return stages[std::min(at, stages.size() - 1)];
}

/// The battle that he can go on with; none without one. What lasted past midnight belongs to a way that is over.
const Room* battleOf(const Call& call) {
    const ExpeditionDay& way = call.player.expedition;
    const Room* room = roomOf(call.world, call.player, kRoom, {1, way.stage});
    return room && room->about()["day"].integer() == way.day ? room : nullptr;
}

ExpeditionDay& wayOf(Call& call) {
    // The first few stages are within his reach.
    constexpr int kHeadStart = 6;
    ExpeditionDay& way = call.player.expedition;
    const auto day = dayOf(call.action.now());
    if (way.day == day) {
        // A battle whose room is gone or belongs to another stage is ended here, before a caller
        // reads the losses.
        if (!battleOf(call)) way.endBattle();
        return way;
    }
    const auto& stages = call.world.rules.stages.fuben.stages();
    const auto cleared = std::ranges::count_if(stages, [&](const StageBonus& stage) {
        return call.player.campaign.fuben.get_xg_star_count(stage.dg, stage.xg) > 0;
    });
    // Ten cleared stages give firstDefender 4, three give 0. Fields that aren't named here fall
    // back to their defaults, so nothing of yesterday's way is kept.
    way = {.day = day,
           .firstDefender = std::max(0, static_cast<int>(cleared) - kHeadStart),
           .defender = suggestNickname(call.world)};
    return way;
}

// Works on its own copy of the force, so the player's kept team still has the fallen cards in it.
Force without(Force force, const std::set<int>& dead) {
    auto cids = force.getTeamCard(force.getAttackTeamNO());
    std::erase_if(cids, [&](int cid) { return dead.contains(cid); });
    force.setteamcards(force.getAttackTeamNO(), std::move(cids));
    return force;
}

Value lord(std::int64_t card, std::int64_t lvl) {
    return Value::map({{"id", card}, {"lvl", lvl}});
}

Value show(Call& call) {
    const ExpeditionDay& way = wayOf(call);
    const auto& rules = call.world.rules;
    const auto& player = call.player;
    auto enemies = Value::list();
    for (int stage = 1; stage <= static_cast<int>(rewards(call).size()); ++stage) {
        // Only the present stage shows its defender; the others are empty entries, so that a
        // stage's place in the list stays its number less one.
        if (stage != way.stage) {
            enemies.add(Value::map({{"hero", Value::map()}}));
            continue;
        }
        const StageBonus& defender = defenderOf(call, way);
        auto hero = lord(defender.hero, defender.lvl).set("nickname", way.defender);
        // Zero stands for a defender who hasn't been hurt yet, so no hp is sent.
        if (way.defenderHealth > 0) hero.set("hp", way.defenderHealth);
        enemies.add(
            Value::map({{"hero", std::move(hero)}, {"force", fightingForce(guardForce(defender, rules), rules)}}));
    }
    return Value::map({{"enemydata", std::move(enemies)},
                       {"enemydead", listValue(way.enemyDead)},
                       {"mydata", Value::map({{"hero", lord(player.amount("avatar"), player.amount("lvl"))},
                                              {"force", fightingForce(player.force, rules)}})},
                       {"deadcards", listValue(way.dead)},
                       {"freecount", way.freeRevivals},
                       {"fuhuocount", way.boughtRevivals}});
}

Value start(Call& call) {
    const auto& rules = call.world.rules;
    const auto& player = call.player;
    if (!player.isReadyFor("qiyu_yuanzheng", rules)) return refused(kClosed);
    const ExpeditionDay& way = wayOf(call);
    const Stage stage{1, way.stage};
    // The client must name the stage that the way has reached, and after the last one nothing is
    // open.
    if (call.data["id"].toInt() != way.stage || way.stage > static_cast<int>(rewards(call).size()))
        return refused(kClosed);
    if (battleOf(call) && resumeRoom(call, kRoom, stage)) return Value::map();
    const int team = player.force.getAttackTeamNO();
    if (player.force.getTeamCard(team).empty()) return refused(kNoTeam);
    const Force own = without(player.force, way.dead);
    // Tested apart from the empty team above, so that the player learns whether he has no team or
    // has lost all of it.
    if (own.getTeamCard(team).empty()) return refused(kAllFallen);
    const StageBonus& defender = defenderOf(call, way);
    const Force enemy = without(guardForce(defender, rules), way.enemyDead);
    Team defenders = makeTeam(enemy, defender.hero, defender.lvl, rules);
    if (way.defenderHealth > 0) defenders.lord.hp = way.defenderHealth;
    // The day goes along because battleOf compares it with the way's day after midnight.
    openRoom(call, {.header = kRoom,
                    .teams = {makeTeam(own, static_cast<int>(player.amount("avatar")),
                                       static_cast<int>(player.amount("lvl")), rules),
                              std::move(defenders)},
                    .forces = {fightingForce(own, rules), fightingForce(enemy, rules)},
                    .stage = stage,
                    .about = Value::map({{"day", way.day}})});
    return Value::map();
}

std::set<int> buried(const Side& side) {
    std::set<int> cids;
    for (const Fighter* card : side.grave) cids.insert(card->cid);
    return cids;
}

/// Whoever leaves a battle that goes badly has lost what it cost him.
void note(ExpeditionDay& way, const Room& room) {
    const Side& defenders = room.battle().side(otherChair(room.chair()));
    way.fallen = buried(room.battle().side(room.chair()));
    way.enemyFallen = buried(defenders);
    way.enemyHealth = defenders.lord.hp;
}

void goOn(World& world, ExpeditionDay& way) {
    // Wins at stages 3, 6 and 9 each add a free revival; stage 12 adds none. The test must come
    // before the stage is raised.
    if (way.stage % 3 == 0 && way.stage <= 9) ++way.freeRevivals;
    ++way.stage;
    way.enemyDead.clear();
    way.defenderHealth = 0;
    way.defender = suggestNickname(world);
}

/// A victory after midnight pays, too, but leads nowhere: that way is over.
Value finish(Call& call, const Room& room, int chair) {
    // wayOf may begin a new way here if midnight has passed; the room then carries the old day,
    // and battleOf doesn't match it.
    ExpeditionDay& way = wayOf(call);
    auto& player = call.player;
    auto result = Value::map({{"lvl0", player.amount("lvl")}, {"exp0", player.amount("exp")}});
    const bool isVictory = room.battle().winner() == chair, isOfToday = battleOf(call) == &room;
    RewardList bonus;
    if (isVictory) {
        bonus = give(player, rewardsFrom(rewards(call)[room.stage().xg]["bonus"]), call.world.rules);
        did(call, "huarong");
    }
    if (isOfToday) {
        // The final standing has to be noted before the battle is ended, and goOn comes last so
        // that the next defender starts with no dead and no lost health.
        note(way, room);
        way.endBattle();
        if (isVictory) goOn(call.world, way);
    }
    return result.set("lvl1", player.amount("lvl")).set("exp1", player.amount("exp")).set("bonus", rewardsValue(bonus));
}

Value fight(Call& call) {
    auto reply = play(call, finish);
    // If the battle goes on, its losses are kept now, so that leaving it can't undo them.
    if (const auto* room = battleOf(call)) note(call.player.expedition, *room);
    return reply;
}

Value revive(Call& call) {
    const auto& rules = call.world.rules;
    ExpeditionDay& way = wayOf(call);
    std::set<int> cids;
    // The set drops cards named twice, so none is paid for twice, and gives std::ranges::includes
    // the sorted order it needs.
    call.data["cids"].each([&](auto&, const Value& cid) { cids.insert(cid.toInt()); });
    if (cids.empty() || !std::ranges::includes(way.dead, cids)) return refused(kClosed);
    const auto price = revivalPrice(rules, static_cast<int>(cids.size()), way.freeRevivals, way.boughtRevivals);
    if (const int code = pay(call.player, {{.kind = "yuanbao", .count = price.yuanbao, .op = {}}}, rules))
        return refused(code);
    way.boughtRevivals += price.paid;
    // Of five cards with three paid for, boughtRevivals grows by 3 and freeRevivals falls by 2.
    way.freeRevivals -= static_cast<int>(cids.size()) - price.paid;
    for (const int cid : cids) way.dead.erase(cid);
    return Value::map({{"deadcards", listValue(way.dead)}});
}

}  // namespace

void addExpedition(Features& features) {
    features["yuanzheng#enterroom"] = show;
    features["yuanzheng#start"] = start;
    features["yuanzheng#fuhuo"] = revive;
    addRoom(features, kRoom, fight);
}

}  // namespace shanhe::server
