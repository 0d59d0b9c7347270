#include <algorithm>

#include "rules/Rules.h"
#include "server/Features.h"
#include "server/Purse.h"
#include "server/World.h"
#include "server/features/Campaign.h"
#include "server/features/Rooms.h"

namespace shanhe::server {
namespace {

int lvl(const Player& player) {
    return static_cast<int>(player.amount("lvl"));
}

Value side(int card, int lvl, const Force& force, const Rules& rules) {
    return Value::map({{"hero", Value::map({{"id", card}, {"lvl", lvl}})}, {"force", fightingForce(force, rules)}});
}

Value showStage(Call& call) {
    const auto& rules = call.world.rules;
    const auto& player = call.player;
    const auto* stage = (rules.stages.*lineOf(call).stages).stage(call.data["dg"].toInt(), call.data["xg"].toInt());
    if (!stage) return refused(kClosed);
    return Value::map(
        {{"dg", stage->dg},
         {"xg", stage->xg},
         {"guandata", side(stage->hero, stage->lvl, stageForce(*stage, rules), rules)},
         {"guandata0", side(static_cast<int>(player.amount("avatar")), lvl(player), player.force, rules)},
         {"conditionWin", stage->tiaojian.isNil() ? Value::list() : stage->tiaojian},
         {"fitpower", stage->zhanli}});
}

/// The lord skills whose slots the player has opened on his way.
void lockSlots(Team& team, const DungeonLine& progress) {
    for (int slot = 1; slot <= static_cast<int>(team.skills.size()); ++slot) {
        const auto opens = lvlOpenFunction(slot);
        team.skills[static_cast<std::size_t>(slot - 1)].lock = progress.get_xg_star_count(opens.dg, opens.xg) == 0;
    }
}

Value startStage(Call& call) {
    auto& player = call.player;
    const auto& rules = call.world.rules;
    const auto& line = lineOf(call);
    const auto* stage = (rules.stages.*line.stages).stage(call.data["dg"].toInt(), call.data["xg"].toInt());
    if (!stage || !(player.campaign.*line.progress).can_fight(stage->dg, stage->xg)) return refused(kClosed);
    if (resumeRoom(call, line.header, {stage->dg, stage->xg})) return Value::map();
    if (player.force.getTeamCard(player.force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    if (line.isElite && eliteTries(call) == 0) return refused(kNoMoreToday);
    if (!line.isFree) {
        const int begin = rules.constant.integer("FUBEN_BEGIN_TILI");
        const auto now = call.world.control.now();
        if (stamina(player, now, rules) < begin + rules.constant.integer("FUBEN_END_TILI")) return refused(kNoStamina);
        spendStamina(player, begin, now, rules);
    }

    const auto enemy = stageForce(*stage, rules);
    Room::Setup setup{
        .header = line.header,
        .teams = {makeTeam(player.force, static_cast<int>(player.amount("avatar")), lvl(player), rules),
                  makeTeam(enemy, stage->hero, stage->lvl, rules)},
        .forces = {fightingForce(player.force, rules), fightingForce(enemy, rules)},
        .stage = {stage->dg, stage->xg},
    };
    lockSlots(setup.teams[0], player.campaign.fuben);
    openRoom(call, std::move(setup));
    return Value::map();
}

bool holds(const Value& condition, int number) {
    const auto& cond = condition["cond"].str();
    const int val = condition["val"].toInt();
    return cond == "gt" ? number > val : cond == "gte" ? number >= val : cond == "lt" ? number < val
         : cond == "lte" ? number <= val : number == val;
}

/// Opens a chapter's chests at half and at all of its stars.
void openChests(DungeonLine& progress, const StageLine& stages, int dg) {
    const int all = 3 * progress.get_dg_xg_count(dg);
    for (const int box : {1, 2}) {
        const bool isClosed = !progress.is_star_bonus_req(dg, box) && !progress.can_req_star_bonus_lvl(dg, box);
        if (isClosed && !stages.chest(dg, box).empty() && progress.get_dg_star_count(dg) * (3 - box) >= all)
            progress.set("s" + std::to_string(dg) + "-" + std::to_string(box), 1);
    }
}

Value finish(Call& call, const Room& room) {
    const auto& rules = call.world.rules;
    auto& player = call.player;
    const auto& line = lineOf(call);
    const auto& stages = rules.stages.*line.stages;
    auto& progress = player.campaign.*line.progress;
    const auto stage = room.stage();
    auto result = Value::map({{"lvl0", player.amount("lvl")}, {"exp0", player.amount("exp")}});
    RewardList bonus;
    int stars = 0;
    if (room.battle().winner() == room.chair()) {
        const auto& conf = *stages.stage(stage.dg, stage.xg);
        const int before = progress.get_xg_star_count(stage.dg, stage.xg);
        stars = starsOf(room, conf.tiaojian);
        bonus = conf.tongguan;
        if (before == 0) bonus.insert(bonus.begin(), conf.shoutong.begin(), conf.shoutong.end());
        progress.set_star(stage.dg, stage.xg, before | stars);
        openChests(progress, stages, stage.dg);
        if (line.isElite) useEliteTry(call);
        if (line.hasReplays) keepReplay(call, line.header, stage, room, stars);
        call.world.victories.insert_or_assign(&player, std::pair(room.header(), stage));
        give(player, bonus, rules);
        // A defeat costs only what the start did.
        if (!line.isFree) spendStamina(player, rules.constant.integer("FUBEN_END_TILI"), call.world.control.now(), rules);
        std::erase_if(bonus, [](const RewardItem& reward) { return reward.kind == "exp"; });
    }
    result.set("lvl1", player.amount("lvl"));
    result.set("exp1", player.amount("exp"));
    result.set("star", stars);
    result.set("bonus", rewardsValue(bonus));
    return result;
}

}  // namespace

const StageBonus* CampaignLine::stage(const Call& call) const {
    return (call.world.rules.stages.*stages).stage(call.data["dg"].toInt(), call.data["xg"].toInt());
}

const CampaignLine& lineOf(const Call& call) {
    const auto header = call.name.substr(0, call.name.find('#'));
    return *std::ranges::find(kLines, header, &CampaignLine::header);
}

int starsOf(const Room& room, const Value& conditions) {
    const auto& own = room.battle().side(room.chair());
    const int measured[] = {0,          1,           own.lord.hp * 100 / own.lord.hpMax, room.battle().round(),
                            own.deaths, own.entered, own.casts};
    int stars = 0;
    for (int star = 0; star < 3; ++star) {
        const auto& condition = conditions[star + 1];
        const auto kind = static_cast<std::size_t>(condition["t"].toInt());
        if (kind == 0 || kind >= std::size(measured) || holds(condition, measured[kind])) stars |= 1 << star;
    }
    return stars;
}

void addCampaign(Features& features) {
    for (const auto& line : kLines) {
        const std::string header = line.header;
        features[header + "#getfubenconf"] = showStage;
        features[header + "#start"] = startStage;
        addRoom(features, header, [](Call& call) { return play(call, finish); });
    }
}

}  // namespace shanhe::server
