/*
 * Turns a guild's activity points into a tier, and a tier into the hero's card view. The
 * constructor reads one row per tier in table order and checks it against the card and skill
 * tables; the lookups then go through getjieinfo, which counts tiers from 1.
 */
#include "rules/GuildHeroRules.h"

#include <stdexcept>

#include "rules/TableReader.h"

namespace shanhe {

GuildHeroRules::GuildHeroRules(const TableFile& constants, const CardRules& card, const SkillRules& skill)
    : card_(card), skill_(skill) {
    for (const auto& row : constants.rows({"BANGPAI_HERO_CONFIG"})) {
        const BangpaiHeroRow hero{
            .huoyuedu = row.integer("huoyuedu"),
            .id = row.integer("id"),
            .star = row.within("star", 0, kFeiShengStar),
            .lvl = row.within("lvl", 1, CardRules::kHighestLvl),
            .skillId = row["s"]["id"].toInt(),
            .skillLvl = row["s"]["lvl"].toInt(1),
        };
        if (!card.data().contains(hero.id)) row.fault("id", "no card " + std::to_string(hero.id));
        if (!skill.data().contains(hero.skillId)) row.fault("s", "no skill " + std::to_string(hero.skillId));
        // getjie stops at the first threshold above the points, so equal or falling thresholds
        // would hide later tiers.
        if (!rows_.empty() && hero.huoyuedu <= rows_.back().huoyuedu) row.fault("huoyuedu", "does not rise");
        rows_.push_back(hero);
    }
}

GuildHeroRules::Tier GuildHeroRules::getjie(int huoyuedu) const {
    int jie = 1;
    // With thresholds 0, 100 and 300, 250 points stop before tier 3 and give tier 2 with 150
    // beyond.
    for (int next = 2; next <= count() && getjieinfo(next).huoyuedu <= huoyuedu; ++next) jie = next;
    return {jie, huoyuedu - getjieinfo(jie).huoyuedu};
}

CardInfo GuildHeroRules::getcardinfo(int jie) const {
    const auto& row = getjieinfo(jie);
    auto record = card_.base(row.id);
    record.star = row.star;
    record.lvl = row.lvl;
    auto info = card_.info(record);
    info.s2 = skill_.info(skill_.baselvl(row.skillId, row.skillLvl));
    // The skill is attached after card_.info has summed the power, so its share is added here.
    info.zhanli += info.s2->zhanli;
    return info;
}

const BangpaiHeroRow& GuildHeroRules::getjieinfo(int jie) const {
    if (jie < 1 || jie > count()) throw std::out_of_range("no guild hero of tier " + std::to_string(jie));
    return rows_[static_cast<std::size_t>(jie - 1)];
}

}  // namespace shanhe
