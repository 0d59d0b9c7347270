/*
 * Shows the stages of the campaign, starts their battles and pays out when a battle ends. The same
 * functions serve every line in kLines; the part of the request name before '#' picks the line,
 * whose flags and member pointers then decide what differs. A start makes its checks, takes the
 * stamina and opens a room with both forces and teams, while the room's own requests go through
 * play, which is handed finish to settle the result. The stars in the player's DungeonLine tie
 * these steps together: they decide first-time rewards, chests and what is open.
 */
#include "server/features/Campaign.h"

#include <algorithm>
#include <array>

#include "rules/OpenStages.h"
#include "rules/Rules.h"
#include "server/contests/Rooms.h"
#include "server/goods/Deeds.h"
#include "server/goods/Purse.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// The prologue's last lesson is the strategy line's first stage, and brings its stars and rewards.
constexpr Stage kStrategyLesson{1, 5}, kFirstStrategy{1, 1};

/// Who meets at a stage.
struct Sides {
    std::array<Force, 2> forces;
    std::array<Team, 2> teams;
};

// Index 0 is the player and index 1 the foe, in both arrays. A prologue stage takes both forces
// from its plan, so of the player only avatar and level enter the battle; the other lines use his
// own force.
Sides sidesOf(const Player& player, const CampaignLine& line, const StageBonus& stage, const Rules& rules) {
    const int avatar = static_cast<int>(player.amount("avatar"));
    const int lvl = static_cast<int>(player.amount("lvl"));
    if (line.isPrologue) {
        const auto& plan = rules.table("tutfubenbonusconf")["stages"][stage.xg];
        const std::array forces{plannedForce(plan["own"], rules), plannedForce(plan["foes"], rules)};
        std::array teams{plannedTeam(plan["own"], forces[0], avatar, lvl, rules),
                         plannedTeam(plan["foes"], forces[1], stage.hero, stage.lvl, rules)};
        // The plan's hp replaces whatever health plannedTeam gave the lord. All three fields
        // change together, so the lord starts at full health.
        auto& foe = teams[1].lord;
        foe.hp = foe.hpBase = foe.hpMax = plan["hp"].toInt();
        return {forces, std::move(teams)};
    }
    const auto enemy = stageForce(stage, rules);
    Sides sides{{player.force, enemy},
                {makeTeam(player.force, avatar, lvl, rules), makeTeam(enemy, stage.hero, stage.lvl, rules)}};
    // The player has opened his slots on his way.
    auto& skills = sides.teams[0].skills;
    // Slots count from 1 but the array from 0. A slot stays locked while the stage that opens it
    // has no star on the fuben line, whichever line is being fought.
    for (int slot = 1; slot <= static_cast<int>(skills.size()); ++slot) {
        const auto opens = lvlOpenFunction(slot);
        skills[static_cast<std::size_t>(slot - 1)].lock =
            player.campaign.fuben.get_xg_star_count(opens.dg, opens.xg) == 0;
    }
    return sides;
}

/// The strategy line's first stage is fought as a lesson until it has a star.
Sides awaitedSides(const Player& player, const CampaignLine& line, const StageBonus& stage, const Rules& rules) {
    const bool isLesson = line.progress == &Campaign::zwfuben && Stage{stage.dg, stage.xg} == kFirstStrategy &&
                          player.campaign.zwfuben.get_xg_star_count(stage.dg, stage.xg) == 0;
    if (!isLesson) return sidesOf(player, line, stage, rules);
    // The result is dereferenced without a check, so the rules must hold this prologue stage.
    const auto& lesson = *rules.stages.tutfuben.stage(kStrategyLesson.dg, kStrategyLesson.xg);
    return sidesOf(player, lineOf("tutfubenroom"), lesson, rules);
}

Value showStage(Call& call) {
    const auto& rules = call.world.rules;
    const auto& line = lineOf(call);
    const auto* stage = line.stage(call);
    if (!stage) return refused(kClosed);
    auto sides = awaitedSides(call.player, line, *stage, rules);
    // A sheet shows the defence team; the one that will fight is the attacking one.
    for (Force& force : sides.forces) force.setdef(force.getAttackTeamNO());
    // Side 1, the foe, goes out as guandata and side 0, the player, as guandata0.
    const auto show = [&](std::size_t side) {
        const auto& lord = sides.teams[side].lord;
        return Value::map({{"hero", Value::map({{"id", lord.id}, {"lvl", lord.lvl}, {"hp", lord.hp}})},
                           {"force", fightingForce(sides.forces[side], rules)}});
    };
    return Value::map({{"dg", stage->dg},
                       {"xg", stage->xg},
                       {"guandata", show(1)},
                       {"guandata0", show(0)},
                       {"conditionWin", stage->tiaojian.isNil() ? Value::list() : stage->tiaojian},
                       {"fitpower", stage->zhanli}});
}

Value startStage(Call& call) {
    auto& player = call.player;
    const auto& rules = call.world.rules;
    const auto& line = lineOf(call);
    const auto* stage = line.stage(call);
    const int lvl = static_cast<int>(player.amount("lvl"));
    if (!stage || !isOpen(player.campaign, line.progress, {stage->dg, stage->xg}, lvl, rules.constant))
        return refused(kClosed);
    if (line.isElite && eliteTries(call) == 0) return refused(kNoMoreToday);
    // A lesson begins anew: its steps can't be entered in the middle.
    if (!line.isPrologue && resumeRoom(call, line.header, {stage->dg, stage->xg})) return Value::map();
    // A resumed battle has returned above, so it pays no second starting cost. The remaining
    // checks come before any stamina is spent, so a refusal costs nothing.
    if (!line.isPrologue && player.force.getTeamCard(player.force.getAttackTeamNO()).empty()) return refused(kNoTeam);
    if (!line.isPrologue) {
        const int begin = rules.constant.integer("FUBEN_BEGIN_TILI");
        const auto now = call.action.now();
        // The player must have enough for both costs, though only the first is taken now; finish
        // takes the second on a victory. With costs of 1 and 5, say, he needs 6, and a defeat
        // costs 1.
        if (stamina(player, now, rules) < begin + rules.constant.integer("FUBEN_END_TILI")) return refused(kNoStamina);
        spendStamina(player, begin, now, rules);
    }

    const auto sides = sidesOf(player, line, *stage, rules);
    openRoom(call, {.header = line.header,
                    .teams = sides.teams,
                    .forces = {fightingForce(sides.forces[0], rules), fightingForce(sides.forces[1], rules)},
                    .stage = {stage->dg, stage->xg}});
    return Value::map();
}

// An unknown or missing comparison falls through to equality.
bool holds(const Value& condition, int number) {
    const auto& cond = condition["cond"].str();
    const int val = condition["val"].toInt();
    return cond == "gt"    ? number > val
           : cond == "gte" ? number >= val
           : cond == "lt"  ? number < val
           : cond == "lte" ? number <= val
                           : number == val;
}

/// Opens a chapter's chests at half and at all of its stars.
void openChests(DungeonLine& progress, const StageLine& stages, int dg) {
    // Three stars a stage make the full count. Box 1 doubles the stars won and box 2 takes them as
    // they are: with 5 stages all is 15, so box 1 opens at 8 stars (16 >= 15, while 7 gives 14)
    // and box 2 at 15.
    const int all = 3 * progress.get_dg_xg_count(dg);
    for (const int box : {1, 2}) {
        // A chest already open or already claimed is passed over, so later victories can't set it
        // again.
        const bool isClosed = !progress.is_star_bonus_req(dg, box) && !progress.can_req_star_bonus_lvl(dg, box);
        if (isClosed && !stages.chest(dg, box).empty() && progress.get_dg_star_count(dg) * (3 - box) >= all)
            progress.set("s" + std::to_string(dg) + "-" + std::to_string(box), 1);
    }
}

Value finish(Call& call, const Room& room, int chair) {
    const auto& rules = call.world.rules;
    auto& player = call.player;
    const auto& line = lineOf(call);
    // For the last lesson, stages, progress and stage switch to the strategy line, while line
    // stays the prologue, so the victory still costs no stamina.
    const bool isStrategy = line.isPrologue && room.stage() == kStrategyLesson;
    const auto& won = isStrategy ? lineOf("zwfubenroom") : line;
    const auto& stages = rules.stages.*won.stages;
    auto& progress = player.campaign.*won.progress;
    const Stage stage = isStrategy ? kFirstStrategy : room.stage();
    // Taken before give, which can change level and experience; lvl1 and exp1 are read after it.
    auto result = Value::map({{"lvl0", player.amount("lvl")}, {"exp0", player.amount("exp")}});
    RewardList bonus;
    int stars = 0;
    // Since the battle began he may have swept with his last try.
    const bool isPaid = !line.isElite || eliteTries(call) > 0;
    if (room.battle().winner() == chair && isPaid) {
        const auto& conf = *stages.stage(stage.dg, stage.xg);
        // Must be read before set_star, since zero here means a first victory and adds the
        // shoutong rewards in front.
        const int before = progress.get_xg_star_count(stage.dg, stage.xg);
        stars = starsOf(room, conf.tiaojian);
        // A lesson costs no stamina: it pays and counts once.
        if (before == 0 || !line.isPrologue) {
            bonus = conf.tongguan;
            countVictories(call, line);
        }
        if (before == 0) bonus.insert(bonus.begin(), conf.shoutong.begin(), conf.shoutong.end());
        // Asked once before and once after set_star, so only the victory that opens the elite line
        // raises the flag.
        const auto hasElite = [&] { return player.campaign.fuben.istongguan(kOpensElite); };
        const bool hadElite = hasElite();
        // Stars are bits, so joining them keeps those of earlier victories: a stored 1 and a new 4
        // make 5. The chests are checked afterwards because they count the new stars.
        progress.set_star(stage.dg, stage.xg, before | stars);
        openChests(progress, stages, stage.dg);
        if (!hadElite && hasElite()) player.flag(kEliteIsNew, true);
        if (line.hasReplays) keepReplay(call, line.header, stage, room, stars);
        bonus = give(player, bonus, rules);
        // A defeat costs only what the start did.
        if (!line.isPrologue) spendStamina(player, rules.constant.integer("FUBEN_END_TILI"), call.action.now(), rules);
        // Experience is left out of the listed rewards; the client sees it in exp0 and exp1.
        std::erase_if(bonus, [](const RewardItem& reward) { return reward.kind == "exp"; });
    }
    result.set("lvl1", player.amount("lvl"));
    result.set("exp1", player.amount("exp"));
    result.set("star", stars);
    result.set("bonus", rewardsValue(bonus));
    return result;
}

}  // namespace

// Gives null for a stage the rules don't have, so callers must check before using it.
const StageBonus* CampaignLine::stage(const Call& call) const {
    return (call.world.rules.stages.*stages).stage(call.data["dg"].toInt(), call.data["xg"].toInt());
}

const CampaignLine& lineOf(const Call& call) {
    // "fubenroom#start" gives "fubenroom"; a name without '#' is taken whole.
    return lineOf(std::string_view(call.name).substr(0, call.name.find('#')));
}

const CampaignLine& lineOf(std::string_view header) {
    // The header must be one of kLines, as the result is dereferenced without a check for the end.
    return *std::ranges::find(kLines, header, &CampaignLine::header);
}

int starsOf(const Room& room, const Value& conditions) {
    const auto& own = room.battle().side(room.chair());
    // A condition's "t" is the index here, so the order must match the rules' numbering. Health is
    // a whole percentage rounded down: 199 of 400 gives 49 and misses "gte 50".
    const int measured[] = {
        0, 1, own.lord.hp * 100 / own.lord.hpMax, room.battle().round(), own.deaths, own.entered, own.casts};
    int stars = 0;
    for (int star = 0; star < 3; ++star) {
        const auto& condition = conditions[star + 1];
        const auto kind = static_cast<std::size_t>(condition["t"].toInt());
        // A negative kind turns into a huge unsigned number and so counts as met, like any kind
        // past the end. Conditions are keyed 1 to 3 and set bits 1, 2 and 4, so all three give 7.
        if (kind == 0 || kind >= std::size(measured) || holds(condition, measured[kind])) stars |= 1 << star;
    }
    return stars;
}

void addCampaign(Features& features) {
    for (const auto& line : kLines) {
        const std::string header = line.header;
        features[header + "#getfubenconf"] = showStage;
        features[header + "#start"] = startStage;
        // The lambda captures nothing: finish finds the line again from the request's name.
        addRoom(features, header, [](Call& call) { return play(call, finish); });
    }
}

}  // namespace shanhe::server
