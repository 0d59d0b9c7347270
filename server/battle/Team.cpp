/*
 * Builds the two sides of a battle in two steps. First a Force is filled with cards, skills and
 * equipment: forceOf does it for plain cards, stageForce adds gear to that for late chapters, and
 * plannedForce reads prepared rows. Then makeTeam, or plannedTeam on top of it, turns the force
 * into the fighters that a battle uses. The builders number cards from 1 in their order, and
 * plannedTeam relies on that to find a card's row again.
 */
#include "server/battle/Team.h"

#include <algorithm>
#include <iterator>

#include "player/Force.h"
#include "rules/Rules.h"

namespace shanhe::server {
namespace {

/// Gives a lord the skills that his level opens, and into each slot the newest.
void learnLordSkills(Force& force, int lvl, const Rules& rules) {
    // Slots for which no skill is open stay 0. A later row overwrites an earlier one in the same
    // slot, so the order of the table decides which counts as newest.
    std::vector<int> newest(kLordSkillSlots);
    rules.constant["UNLOCK_HERO_SKILL"].each([&](const Value::Key&, const Value& row) {
        if (row["lvl"].toInt() > lvl) return;
        auto skill = rules.skill.base(row["skill"]["id"].toInt());
        // Numbered after the skills already there: with three in the force the new one gets 4.
        // This stays unique as long as none is removed.
        skill.cid = static_cast<int>(force.getallskills().size()) + 1;
        force.addskill(skill);
        // Positions count from 1, the vector from 0.
        newest[static_cast<std::size_t>(rules.skill.conf(skill.id).pos - 1)] = skill.cid;
    });
    force.setteamheroskill(force.getAttackTeamNO(), std::move(newest));
}

/// What the lords of the last chapters have beyond their cards.
struct Gear {
    int equp = 0;        // the stars of their equipment
    int fumo = 0;        // the level of the skills attached to their cards, 0 for none
    int lordSkills = 1;  // the level of their own
};
constexpr int kFirstArmed = 12;
// One row for each dg from kFirstArmed on: 12 takes the first, 13 the second, and 16 and beyond
// the last.
constexpr Gear kGear[] = {{3, 0, 1}, {3, 1, 1}, {4, 2, 2}, {4, 3, 2}, {5, 3, 3}};

/// Each card carries the first of the skills recommended for it that nobody else has.
void attachSkills(Force& force, int lvl, const Rules& rules) {
    for (const int cid : force.getTeamCard(force.getAttackTeamNO())) {
        // Works on a copy, which addcard hands back under the same cid once the skill is attached.
        auto card = *force.get_my_card_by_cid(cid);
        const auto& conf = rules.card.conf(card.id);
        const auto& fitting = card.star >= kFeiShengStar ? conf.feishengpeidai : conf.peidai;
        // Skills given to earlier cards are in the force by now, and so are the lord's, so neither
        // is given twice. If every fitting one is taken, the card goes without.
        const auto id = std::ranges::find_if(fitting, [&](int id) { return !force.get_my_skill_by_id(id); });
        if (id == fitting.end()) continue;
        card.scid = static_cast<int>(force.getallskills().size()) + 1;
        force.addskill({.cid = card.scid, .id = *id, .lvl = lvl, .ccid = cid});
        force.addcard(card);
    }
}

/// The three pieces of a kingdom.
void wearSuit(Force& force, int kingdom, int star, const Rules& rules) {
    std::vector<int> cids;
    for (const auto& [id, piece] : rules.equp.data()) {
        if (piece.profession != kingdom) continue;
        cids.push_back(id);
        // The piece's id serves as its cid too, which is enough because one of each is worn.
        force.addequp({.cid = id, .id = id, .star = star});
    }
    force.setteamequps(force.getAttackTeamNO(), std::move(cids));
}

}  // namespace

Team makeTeam(const Force& force, int lordCard, int lordLvl, const Rules& rules) {
    const int teamno = force.getAttackTeamNO();
    const int blood = force.get_team_hero_blood(lordLvl, teamno);
    Team team;
    // The lord's hpBase comes from his level alone, while hp and hpMax are what the force gives
    // him with this team, so the two may differ from the start.
    team.lord = {
        .id = lordCard, .lvl = lordLvl, .hp = blood, .hpBase = rules.constant.heroBlood(lordLvl), .hpMax = blood};
    for (const int cid : force.getTeamHeroSkill(teamno)) {
        const auto* skill = force.get_my_skill_by_cid(cid);
        // An empty slot still gets an entry, with no uses, so that the later skills keep their
        // positions.
        team.skills.push_back(skill ? LordSkill{.id = skill->id, .lvl = skill->lvl} : LordSkill{.times = 0});
    }
    for (const int cid : force.getTeamCard(teamno)) {
        const auto card = force.getTeamCardInfoByCID(teamno, cid);
        // Health and attack as the force reckons them become the base values as well. Whatever the
        // force has counted in is therefore not a gain that scatter could remove.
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
        // Any cid that the card brought along is replaced by its place in the list.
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
            // The card's number can serve for its skill because no lord skills are learned here
            // that might already have it.
            card.scid = card.cid;
            force.addskill(
                {.cid = card.cid, .id = row["skill"].toInt(), .lvl = row["skilllvl"].toInt(1), .ccid = card.cid});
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
        // The force must come from these same rows, and their keys must run from 1 in order, since
        // the cid is used as the key.
        const auto& row = rows[card.cid];
        card.stand = row["lane"].toInt();
        // Without "hp" the card keeps its full health. With it only the current health changes:
        // 300 of 1000 starts the card wounded.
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
    auto force = forceOf(std::move(cards), stage.lvl, rules);
    if (stage.dg < kFirstArmed) return force;
    const auto& gear =
        kGear[std::min<std::size_t>(static_cast<std::size_t>(stage.dg - kFirstArmed), std::size(kGear) - 1)];
    for (const int cid : force.getTeamHeroSkill(force.getAttackTeamNO())) {
        if (const auto* known = force.get_my_skill_by_cid(cid)) {
            auto skill = *known;
            skill.lvl = gear.lordSkills;
            // Put back under its old cid, so the slot that names this cid finds the skill at its
            // new level.
            force.addskill(skill);
        }
    }
    // Comes after forceOf has taught the lord his skills, so that attachSkills sees them as taken.
    if (gear.fumo > 0) attachSkills(force, gear.fumo, rules);
    wearSuit(force, rules.card.getprofession(stage.hero), gear.equp, rules);
    return force;
}

}  // namespace shanhe::server
