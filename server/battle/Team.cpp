#include "server/battle/Team.h"

#include "player/Force.h"
#include "rules/Rules.h"

namespace shanhe::server {
namespace {

/// Gives a lord the skills that his level opens, and into each slot the newest.
void learnLordSkills(Force& force, int lvl, const Rules& rules) {
    std::vector<int> newest(kLordSkillSlots);
    rules.constant["UNLOCK_HERO_SKILL"].each([&](const Value::Key&, const Value& row) {
        if (row["lvl"].toInt() > lvl) return;
        auto skill = rules.skill.base(row["skill"]["id"].toInt());
        skill.cid = static_cast<int>(force.getallskills().size()) + 1;
        force.addskill(skill);
        newest[static_cast<std::size_t>(rules.skill.conf(skill.id).pos - 1)] = skill.cid;
    });
    force.setteamheroskill(force.getAttackTeamNO(), std::move(newest));
}

}  // namespace

Team makeTeam(const Force& force, int lordCard, int lordLvl, const Rules& rules) {
    const int teamno = force.getAttackTeamNO();
    const int blood = force.get_team_hero_blood(lordLvl, teamno);
    Team team;
    team.lord = {
        .id = lordCard, .lvl = lordLvl, .hp = blood, .hpBase = rules.constant.heroBlood(lordLvl), .hpMax = blood};
    for (const int cid : force.getTeamHeroSkill(teamno)) {
        const auto* skill = force.get_my_skill_by_cid(cid);
        team.skills.push_back(skill ? LordSkill{.id = skill->id, .lvl = skill->lvl} : LordSkill{.times = 0});
    }
    for (const int cid : force.getTeamCard(teamno)) {
        const auto card = force.getTeamCardInfoByCID(teamno, cid);
        Fighter fighter{.cid = cid,
                        .id = card.id,
                        .lvl = card.lvl,
                        .star = card.star,
                        .zhanli = card.zhanli,
                        .hp = card.hp,
                        .hpBase = card.hp,
                        .hpMax = card.hp,
                        .attack = card.attack,
                        .attackOrigin = card.attack};
        for (const auto& skill : {card.s1, card.s2}) {
            if (skill) fighter.skills.push_back({skill->id, skill->lvl});
        }
        team.cards.push_back(std::move(fighter));
    }
    return team;
}

Force forceOf(std::vector<CardRecord> cards, int lordLvl, const Rules& rules) {
    Force force(rules);
    std::vector<int> cids;
    for (CardRecord& card : cards) {
        card.cid = static_cast<int>(cids.size()) + 1;
        force.addcard(card);
        cids.push_back(card.cid);
    }
    force.setteamcards(force.getAttackTeamNO(), std::move(cids));
    learnLordSkills(force, lordLvl, rules);
    return force;
}

Force plannedForce(const Value& rows, const Rules& rules) {
    Force force(rules);
    std::vector<int> cids;
    rows.each([&](const Value::Key&, const Value& row) {
        auto card = rules.card.base(row["id"].toInt());
        card.cid = static_cast<int>(cids.size()) + 1;
        card.lvl = row["lvl"].toInt(1);
        card.star = row["star"].toInt();
        if (row.has("skill")) {
            card.scid = card.cid;
            force.addskill({.cid = card.cid, .id = row["skill"].toInt(), .lvl = 1, .ccid = card.cid});
        }
        force.addcard(card);
        cids.push_back(card.cid);
    });
    force.setteamcards(force.getAttackTeamNO(), std::move(cids));
    return force;
}

Team plannedTeam(const Value& rows, const Force& force, int lordCard, int lordLvl, const Rules& rules) {
    auto team = makeTeam(force, lordCard, lordLvl, rules);
    team.isShuffled = false;
    for (auto& card : team.cards) {
        const auto& row = rows[card.cid];
        card.stand = row["lane"].toInt();
        card.hp = row["hp"].toInt(card.hp);
    }
    return team;
}

Force stageForce(const StageBonus& stage, const Rules& rules) {
    std::vector<CardRecord> cards;
    for (const int id : stage.cards) {
        auto& card = cards.emplace_back(rules.card.base(id));
        card.lvl = stage.kalvl;
        card.star = stage.star;
    }
    return forceOf(std::move(cards), stage.lvl, rules);
}

}  // namespace shanhe::server
