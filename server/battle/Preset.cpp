/*
 * Builds two ready-made forces from tables: a stage's guard from its list of cards, and a player's
 * from one row. The guard is done once forceOf() has his cards. The player's starts from
 * plannedForce(), and its equipment and lord skills are added to it before the attack team names
 * them by cid.
 */
#include "server/battle/Preset.h"

#include "player/Force.h"
#include "rules/Rules.h"

namespace shanhe::server {
namespace {

constexpr int kTeamSize = 12;

}  // namespace

Force guardForce(const StageBonus& stage, const Rules& rules) {
    const auto& strength = rules.table("shouweiconf")[stage.dg][stage.xg];
    std::vector<CardRecord> cards;
    for (const int id : stage.cards) {
        auto& card = cards.emplace_back(rules.card.base(id));
        card.lvl = strength["kalvl"].toInt();
        card.star = strength["star"].toInt();
    }
    return forceOf(std::move(cards), stage.lvl, rules);
}

Force readyForce(const Value& row, const Rules& rules) {
    auto force = plannedForce(row["own"], rules);
    std::vector<int> equps, skills(kLordSkillSlots);
    row["equps"].each([&](const Value::Key&, const Value& piece) {
        // A piece's id serves as its cid too, which holds as long as a row names no piece twice.
        equps.push_back(piece["id"].toInt());
        force.addequp({.cid = equps.back(), .id = equps.back(), .star = piece["star"].toInt()});
    });
    row["skills"].each([&](const Value::Key&, const Value& known) {
        auto skill = rules.skill.baselvl(known["id"].toInt(), known["lvl"].toInt());
        // Those that the cards carry come first.
        skill.cid = kTeamSize + skill.id;
        force.addskill(skill);
        // `pos` counts from 1, so a skill with pos 2 goes to index 1, and a slot without a skill
        // stays 0. at() throws for a pos outside the slots.
        skills.at(static_cast<std::size_t>(rules.skill.conf(skill.id).pos - 1)) = skill.cid;
    });
    force.setteamequps(force.getAttackTeamNO(), std::move(equps));
    force.setteamheroskill(force.getAttackTeamNO(), std::move(skills));
    return force;
}

}  // namespace shanhe::server
