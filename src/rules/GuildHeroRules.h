#pragma once

#include <vector>

#include "rules/CardRules.h"

namespace shanhe {

class TableFile;

/// A tier of the guild's hero.
struct BangpaiHeroRow {
    int huoyuedu = 0;  // activity points from which it applies
    int id = 0;
    int star = 0;
    int lvl = 1;
    int skillId = 0;  // the hero's attached skill
    int skillLvl = 1;
};

class GuildHeroRules {
 public:
    GuildHeroRules(const TableFile& constants, const CardRules& card, const SkillRules& skill);

    struct Tier {
        int jie = 1;
        int beyond = 0;  // points above the tier's threshold
        bool operator==(const Tier&) const = default;
    };
    /// The tier of a guild's activity points.
    Tier getjie(int huoyuedu) const;
    /// Both throw for a tier without a row.
    CardInfo getcardinfo(int jie) const;
    const BangpaiHeroRow& getjieinfo(int jie) const;
    int count() const { return static_cast<int>(rows_.size()); }

 private:
    const CardRules& card_;
    const SkillRules& skill_;
    std::vector<BangpaiHeroRow> rows_;
};

}  // namespace shanhe
