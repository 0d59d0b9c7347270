/*
 * Recorded battles of campaign stages: players' own victories and a model one. `keepReplay` stores
 * a battle with the name and strength of whoever fought it, `list` shows what there is for a stage
 * and `watch` sends one recording step by step. When a stage has no entry marked `jingdian`,
 * `list` first lets `teach` fight for one, so the store is filled on demand. Entries are found by
 * the line's header and the stage together.
 */
#include <algorithm>

#include "rules/Rules.h"
#include "server/battle/Preset.h"
#include "server/contests/Rooms.h"
#include "server/features/Campaign.h"
#include "server/goods/Deeds.h"
#include "server/kept/ReplayFiles.h"
#include "server/world/Refusals.h"
#include "server/world/Words.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// A limit on the work done inside one request, as the battles are fought while the player waits
// for his list.
constexpr int kLessons = 20;

/// The best of some battles that the computer fights with what a diligent player has by then. Nobody needs to have been
/// there before to learn how a stage is won.
void teach(Call& call, const CampaignLine& line, const StageBonus& stage) {
    const auto& rules = call.world.rules;
    const auto& ready = rules.table("zhunbeiconf")[stage.dg];
    const int lvl = ready["lvl"].toInt();
    const Stage place{stage.dg, stage.xg};
    const auto own = readyForce(ready, rules), enemy = stageForce(stage, rules);
    const std::array teams{makeTeam(own, ready["own"][1]["id"].toInt(), lvl, rules),
                           makeTeam(enemy, stage.hero, stage.lvl, rules)};
    Clear best{.nickname = words("teacher").text(),
               .zhanli = own.get_team_zhanli(lvl, own.getAttackTeamNO()),
               .jingdian = true,
               .steps = {}};
    // Three stars can't be bettered, so the lessons end there. Each has a fresh source of chance,
    // which lets the same teams fight differently.
    for (int lesson = 0; lesson < kLessons && calstar_count(best.star) < 3; ++lesson) {
        Room room({.header = line.header,
                   .teams = teams,
                   .forces = {fightingForce(own, rules), fightingForce(enemy, rules)},
                   .stage = place},
                  rules.skill, ink::Random());
        room.start(0);
        // The side is put on `auto` and woken until the end. Time stands at 0 throughout: no real
        // waiting is involved.
        room.hear("auto", {}, 0);
        while (!room.isOver()) room.hear("wake", {}, 0);
        const int star = room.battle().winner() == room.chair() ? starsOf(room, stage.tiaojian) : 0;
        // Compared by the count of stars and not by the value itself, which `calstar_count` has to
        // turn into one. Of two equal battles the earlier stays.
        if (calstar_count(star) <= calstar_count(best.star)) continue;
        best.star = star;
        best.steps = stepsOf(room);
    }
    // When no lesson was won nothing is stored, and the next request for the list tries again.
    if (best.star != 0) call.world.replays.add(line.header, place, std::move(best));
}

Value list(Call& call) {
    const auto& line = lineOf(call);
    const auto* stage = line.stage(call);
    if (!stage) return refused(kClosed);
    const auto& replays = call.world.replays;
    const Stage place{stage->dg, stage->xg};
    // Has to come before the entries are read below, or the new model would be absent from this
    // reply.
    if (std::ranges::none_of(replays.at(line.header, place), &Clear::jingdian)) teach(call, line, *stage);
    auto entries = Value::list();
    for (const auto& clear : replays.at(line.header, place)) entries.add(clear.value());
    return Value::map({{"replay", std::move(entries)}});
}

Value watch(Call& call) {
    const auto& line = lineOf(call);
    const auto* stage = line.stage(call);
    if (!stage) return refused(kClosed);
    // A copy, so that the steps can be moved out below without emptying the stored recording.
    auto clears = call.world.replays.at(line.header, {stage->dg, stage->xg});
    const auto clear = std::ranges::find(clears, call.data["id"].toInt(), &Clear::id);
    if (clear == clears.end()) return refused(kClosed);
    for (auto& step : clear->steps) call.tell(call.player, std::move(step));
    return Value::map();
}

}  // namespace

// The strength is that of the attacking team at the time of the call. The deed is counted after
// storing, so a player without a name doesn't earn it.
void keepReplay(Call& call, const char* header, Stage stage, const Room& room, int star) {
    const auto& player = call.player;
    // Whoever has no name yet isn't listed.
    if (player.nickname() == "-") return;
    const int lvl = static_cast<int>(player.amount("lvl"));
    call.world.replays.add(header, stage,
                           {.nickname = player.nickname(),
                            .zhanli = player.force.get_team_zhanli(lvl, player.force.getAttackTeamNO()),
                            .star = star,
                            .steps = stepsOf(room)});
    did(call, kKeptReplay);
}

void addReplays(Features& features) {
    for (const auto& line : kLines) {
        // Lines without replays get neither request.
        if (!line.hasReplays) continue;
        const std::string header = line.header;
        features[header + "#replay"] = list;
        features[header + "#play"] = watch;
    }
    // The recording has been sent whole.
    features["replay#close"] = [](Call&) { return Value(); };
}

}  // namespace shanhe::server
