/*
 * Holds a player's collection and answers questions about it. `init` fills the maps from a
 * server's data; the lookups find records by cid or id, and the views hand a record to the rules
 * together with this object, through which they can read shards and skills. Team figures build on
 * these: the bonuses of equipment and tokens flow into the cards and the lord's hit points, and
 * those into the team's power.
 */
#include "player/Force.h"

#include <algorithm>
#include <functional>
#include <stdexcept>

#include "base/Log.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

/// Hands a table on, also one that comes as JSON text. What is absent changes nothing.
void take(const Value& data, const char* field, const std::function<void(const Value&)>& read) {
    const auto& value = data[field];
    if (!value) return;
    if (value.isText()) return read(ink::parseJson(value.str()));
    if (!value.isTable()) throw std::runtime_error("反序列化数据错误");
    read(value);
}

// The old records are cleared only once a table has arrived: an absent field leaves them, an empty
// table removes them all.
template <typename Record>
void takeRecords(const Value& data, const char* field, Force::Owned<Record>& records) {
    take(data, field, [&](const Value& table) {
        records.clear();
        table.each([&](const Value::Key& key, const Value& value) {
            if (!value.isTable()) return;
            auto record = Record::from(value);
            // A record sent without its cid takes the key it stands under; otherwise all such
            // records would overwrite each other at 0.
            if (record.cid == 0) record.cid = static_cast<int>(key.number());
            records[record.cid] = record;
        });
    });
}

void takeShards(const Value& data, const char* field, Force::Shards& shards) {
    take(data, field, [&](const Value& table) {
        shards.clear();
        table.each(
            [&](const Value::Key& id, const Value& count) { shards[static_cast<int>(id.number())] = count.toInt(); });
    });
}

// The pointer leads into the map. It survives additions, but not the removal of its record or
// another `init` with that table.
template <typename Record>
const Record* byCid(const Force::Owned<Record>& records, int cid) {
    const auto record = records.find(cid);
    return record == records.end() ? nullptr : &record->second;
}

// The maps are sorted by cid, so an id needs a walk through the entries.
template <typename Record>
const Record* byId(const Force::Owned<Record>& records, int id) {
    const auto record = std::ranges::find_if(records, [id](const auto& entry) { return entry.second.id == id; });
    return record == records.end() ? nullptr : &record->second;
}

template <typename Record>
const Record& owned(const Record* record, const char* what, int cid) {
    if (!record) throw std::out_of_range(ink::join("the collection holds no ", what, " with cid ", cid));
    return *record;
}

}  // namespace

void Force::init(const Value& data) {
    takeRecords(data, "_cards", cards_);
    takeRecords(data, "_skills", skills_);
    takeRecords(data, "_equps", equps_);
    takeRecords(data, "_token", tokens_);
    takeRecords(data, "_medals", medals_);
    takeShards(data, "_huns", huns_);
    takeShards(data, "_sm", sms_);
    takeShards(data, "_em", ems_);
    take(data, "team", [this](const Value& table) {
        // Once a team table has come, all five teams are replaced, also those that it doesn't
        // mention.
        for (int teamno = 1; teamno <= static_cast<int>(teams_.size()); ++teamno) {
            team(teamno) = TeamSlots::from(table[teamno]);
        }
    });
    attackno_ = data["attackno"].toInt(attackno_);
    defno_ = data["defno"].toInt(defno_);
}

Force Force::showing(const Value& data) const {
    auto other = *this;
    other.init(data);
    // Put back after `init`, which may have replaced them. Card shards aren't, so they come from
    // `data` if it has them.
    other.sms_ = sms_;
    other.ems_ = ems_;
    return other;
}

Force Force::fighting(const Value& data) const {
    // Starts empty where `showing` starts from a copy: if `data` has no medals, this side has
    // none, while `showing` keeps the player's.
    Force side(*rules_);
    side.init(data);
    side.sms_ = sms_;
    side.ems_ = ems_;
    return side;
}

// A lookup that adds no entry for an unknown id, as operator[] would.
int Force::count(const Shards& shards, int id) {
    const auto count = shards.find(id);
    return count == shards.end() ? 0 : count->second;
}

const CardRecord* Force::get_my_card_by_cid(int cid) const {
    return byCid(cards_, cid);
}
const SkillRecord* Force::get_my_skill_by_cid(int cid) const {
    return byCid(skills_, cid);
}
const EqupRecord* Force::get_my_equp_by_cid(int cid) const {
    return byCid(equps_, cid);
}
const TokenRecord* Force::get_my_token_by_cid(int cid) const {
    return byCid(tokens_, cid);
}
const CardRecord* Force::get_my_card_by_id(int id) const {
    return byId(cards_, id);
}
const SkillRecord* Force::get_my_skill_by_id(int id) const {
    return byId(skills_, id);
}
const EqupRecord* Force::get_my_equp_by_id(int id) const {
    return byId(equps_, id);
}

CardInfo Force::getCardInfoByCID(int cid) const {
    return rules_->card.info(owned(get_my_card_by_cid(cid), "card", cid), this);
}

SkillInfo Force::getSkillInfoByCID(int cid) const {
    return rules_->skill.info(owned(get_my_skill_by_cid(cid), "skill", cid), this);
}

EqupInfo Force::getEqupInfoByCID(int cid) const {
    return rules_->equp.info(owned(get_my_equp_by_cid(cid), "piece of equipment", cid), this);
}

const MedalRecord& Force::getMedalInfoByCID(int cid) const {
    return owned(byCid(medals_, cid), "medal", cid);
}

CardInfo Force::get_card_info(int id) const {
    const auto* card = get_my_card_by_id(id);
    // For a card that isn't owned the rules supply a basic record, so an unknown cid throws in the
    // other views but a missing id doesn't here.
    return rules_->card.info(card ? *card : rules_->card.base(id), this);
}

std::vector<CardInfo> Force::get_collec_card_info() const {
    std::vector<CardInfo> gallery;
    for (const int id : rules_->card.ids()) gallery.push_back(get_card_info(id));
    return gallery;
}

std::vector<SkillInfo> Force::get_collec_skill_info() const {
    std::vector<SkillInfo> gallery;
    for (const auto& [id, conf] : rules_->skill.data()) {
        if (conf.profession == kProfessionNpc) continue;
        const auto* skill = get_my_skill_by_id(id);
        gallery.push_back(rules_->skill.info(skill ? *skill : rules_->skill.base(id), this));
    }
    return gallery;
}

std::vector<EqupInfo> Force::get_collec_equp_info() const {
    std::vector<EqupInfo> gallery;
    for (const auto& [id, conf] : rules_->equp.data()) {
        if (conf.profession == kProfessionNpc) continue;
        const auto* equp = get_my_equp_by_id(id);
        gallery.push_back(rules_->equp.info(equp ? *equp : rules_->equp.base(id), this));
    }
    return gallery;
}

std::map<int, Force::UsableTokens> Force::getMyTokensInCanuse(int startLvl, int endLvl) const {
    std::map<int, UsableTokens> levels;
    // Each configured level starts with a count of 0, so levels without free tokens appear too.
    for (const auto& conf : rules_->token.data()) levels[conf.lvl].conf = &conf;
    for (const auto& [cid, token] : tokens_) {
        // Only an owned token removes a level. With levels 1 to 5, bounds 2 to 4 and tokens of
        // level 1 and 3, level 1 goes, but 5 stays with a count of 0.
        if (token.lvl < startLvl || token.lvl > endLvl) {
            levels.erase(token.lvl);
        } else if (token.canuse) {
            // Makes an entry if the rules don't know the level; its `conf` is then null.
            auto& level = levels[token.lvl];
            ++level.cnt;
            level.cids.push_back(cid);
        }
    }
    return levels;
}

const TokenConfRow& Force::get_token_conf_by_id(int lvl) const {
    return rules_->token.conf(lvl);
}

FightBonusRow Force::equpBonus(const TeamSlots& team) const {
    std::vector<int> ids;
    FightBonusRow slots;
    FightBonusRow suit;
    for (const int cid : team.equps) {
        // An empty slot keeps a 0 in the list, so the test for a full set sees the gap.
        ids.push_back(0);
        if (cid == 0) continue;
        const auto& equp = owned(get_my_equp_by_cid(cid), "piece of equipment", cid);
        ids.back() = equp.id;
        slots += rules_->equp.caladdUpgrade(equp.id, equp.star);
        suit += rules_->equp.caltaoaddUpgrade(equp.id, equp.star);
    }
    // The set bonus is summed apart because it counts only if the pieces together form a set.
    if (EqupRules::istaozhuang(ids)) slots += suit;
    return slots;
}

FightBonusRow Force::tokenBonus(const TeamSlots& team) const {
    FightBonusRow bonus;
    // Goes by the levels stored with the team, not by the tokens' cids, so it doesn't check that
    // the tokens are owned.
    for (const int lvl : team.tokenlvls) bonus += rules_->token.caladdUpgrade(lvl);
    return bonus;
}

CardInfo Force::getTeamCardInfoByCID(int teamno, int cid) const {
    auto bonus = equpBonus(team(teamno));
    bonus += tokenBonus(team(teamno));
    return rules_->card.info(owned(get_my_card_by_cid(cid), "card", cid), this, bonus.ch, bonus.ca);
}

std::vector<CardInfo> Force::getValidCardInfoForTeam(int teamno) const {
    // Tokens are left out here, so a candidate's figures may differ from those that
    // `getTeamCardInfoByCID` gives once it has joined.
    const auto bonus = equpBonus(team(teamno));
    const auto& placed = getTeamCard(teamno);
    std::vector<CardInfo> candidates;
    for (const auto& [cid, card] : cards_) {
        if (std::ranges::find(placed, cid) != placed.end()) continue;
        candidates.push_back(rules_->card.info(card, this, bonus.ch, bonus.ca));
    }
    return candidates;
}

int Force::get_team_hero_blood(int lvl, int teamno) const {
    const int blood = rules_->constant.heroBlood(lvl);
    // With 2000 hit points and a bonus of 50 the result is 2000 + 2000 * 50 / 1000 = 2100.
    // Multiplying first matters: 50 / 1000 alone would be 0.
    const int bonus = equpBonus(team(teamno)).hh + tokenBonus(team(teamno)).hh;
    // Tenths of a per cent, where the cards' bonuses are whole ones.
    return blood + blood * bonus / 1000;
}

int Force::get_team_zhanli(int lvl, int teamno) const {
    int power = getTeamHeroSkillZhanli(teamno) + getTeamEqupZhanli(teamno);
    // The cards' values already contain the team's bonuses, so equipment counts here and again by
    // its own power. Unlike the two sums below, this loop skips no 0: a cid that isn't owned
    // throws.
    for (const int cid : getTeamCard(teamno)) power += getTeamCardInfoByCID(teamno, cid).zhanli;
    return power + get_team_hero_blood(lvl, teamno) / 2;
}

int Force::getTeamEqupZhanli(int teamno) const {
    int power = 0;
    // 0 marks an empty slot; looking it up would throw.
    for (const int cid : getTeamEqup(teamno)) power += cid != 0 ? getEqupInfoByCID(cid).zhanli : 0;
    return power;
}

int Force::getTeamHeroSkillZhanli(int teamno) const {
    int power = 0;
    // Empty slots are skipped in the same way. These are the lord's spells from `herospells`, not
    // the skills of the cards.
    for (const int cid : getTeamHeroSkill(teamno)) power += cid != 0 ? getSkillInfoByCID(cid).zhanli : 0;
    return power;
}

}  // namespace shanhe
