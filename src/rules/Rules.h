#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "rules/CardRules.h"
#include "rules/Constants.h"
#include "rules/EqupRules.h"
#include "rules/GuildHeroRules.h"
#include "rules/MedalRules.h"
#include "rules/SkillRules.h"
#include "rules/StageBonusRules.h"
#include "rules/TokenRules.h"
#include "rules/UserRules.h"

namespace ink {
class Files;
}

namespace shanhe {

struct RuleTables;

/// What everything in the game is worth, from the tables of `data/`. Made at the start and handed around.
class Rules {
    // First, because the rules below are made from it.
    const std::unique_ptr<RuleTables> tables_;

 public:
    /// Throws TableError with every fault of every table.
    /// `settings` are the command line's, as for Config.
    explicit Rules(const ink::Files& files, const std::vector<std::string>& settings = {});
    ~Rules();
    Rules(const Rules&) = delete;
    Rules& operator=(const Rules&) = delete;

    /// Reads the tables anew after an update. When one is faulty it throws like the constructor, and the old ones hold
    /// on. Rows taken before are gone.
    void reload(const ink::Files& files, const std::vector<std::string>& settings = {});

    /// A table whose rows a screen reads as they are, such as "pvprankbonus" (RangeRow and CountBonusRow read rows).
    /// Throws for a name that no table has.
    const Value& table(std::string_view name) const;

    const Constants constant;
    const SkillRules skill;
    const CardRules card;
    const EqupRules equp;
    const TokenRules token;
    const MedalRules medal;
    const UserRules userconf;
    const GuildHeroRules bpherologic;
    const StageBonusRules stages;
};

}  // namespace shanhe
