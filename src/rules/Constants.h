#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "rules/Records.h"

namespace shanhe {

class TableFile;

/// The numbers that the whole game agrees on with its server, by their names in `tables/constant.json`. Those that are
/// tables by level have a reader here.
class Constants {
 public:
    /// `armyGroup` is the operator's switch: without it no level opens the army group.
    Constants(const TableFile& table, bool armyGroup);

    /// Throws for a name that the table doesn't hold: the caller misspells it.
    const Value& operator[](std::string_view name) const;
    int integer(std::string_view name) const { return (*this)[name].toInt(); }

    /// The player level that opens a feature; nothing for one that no level opens.
    std::optional<int> fun_lock(std::string_view feature) const;
    /// A lord's hit points. Throws for a level without a row.
    int heroBlood(int lvl) const;
    /// Experience that leads from this level to the next, 0 at the highest.
    int userExp(int lvl) const;
    /// VIP points that lead to this level from the one before, 0 above the highest.
    int vipExp(int vip) const;
    /// All the VIP points that lead to a level.
    int vipExpInAll(int vip) const;
    /// The gift that a VIP level brings once.
    RewardList vipLibao(int vip) const;
    /// What a VIP level adds to BASE_TILI.
    int tiliTequan(int vip) const;
    /// The player level that unlocks a lord skill, 1 for one that no row names. The last row of a skill counts.
    int heroLockLvl(int skillId) const;
    /// The player level that opens a chapter of the normal line.
    int fubenLvlLock(int dg) const;
    /// How many cards a team holds at a player level.
    int userCardLimit(int lvl) const;
    /// The number of a system event by its name, "GM_NOTICE".
    int sysEvent(std::string_view name) const;

 private:
    Value values_;
    std::vector<int> userExp_;
};

}  // namespace shanhe
