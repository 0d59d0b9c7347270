/*
 * Gives typed access to the table of game constants. The constructor adds the army group's locks
 * if asked to and checks the rows that hold one entry per player level, so gaps show up at
 * loading. The methods search the rows with lastRow() for an exact number or lastRange() for a
 * span, and column() reads the result. What happens without a row differs: some methods throw,
 * others return 0, 1 or an empty list.
 */
#include "rules/Constants.h"

#include <stdexcept>

#include "rules/TableReader.h"

namespace shanhe {

namespace {

/// The last row whose column holds the number.
const Value* lastRow(const Value& rows, const char* column, int number) {
    // Runs through all rows without stopping, so a later row overrides an earlier one with the
    // same number. The pointer leads into the table and is null if no row fits.
    const Value* found = nullptr;
    rows.each([&](const Value::Key&, const Value& row) {
        if (row[column].toInt() == number) found = &row;
    });
    return found;
}

const Value* lastRange(const Value& rows, int number) {
    const Value* found = nullptr;
    rows.each([&](const Value::Key&, const Value& row) {
        if (RangeRow::from(row).holds(number)) found = &row;
    });
    return found;
}

// Takes the null of a failed search, so callers can pass the result of lastRow() or lastRange()
// straight on.
int column(const Value* row, const char* name, int otherwise = 0) {
    return row == nullptr ? otherwise : (*row)[name].toInt(otherwise);
}

}  // namespace

Constants::Constants(const TableFile& table, bool armyGroup) : values_(table.value()) {
    if (armyGroup) {
        values_["ARMY_GROUP_LOCK"].each(
            [locks = values_["fun_lock"], this](const Value::Key& feature, const Value& lvl) {
                // A lock that fun_lock already has keeps its level; the army group's list only
                // fills in what is missing.
                if (!locks.has(feature)) values_.child("fun_lock").set(feature, lvl);
            });
    }
    const int highest = values_["MAX_USER_LVL"].toInt();
    if (highest < 2) table.fault("MAX_USER_LVL", "missing");
    // Ends before the highest level, from which there is nothing more to gain. Level lvl lands at
    // index lvl - 1.
    for (int lvl = 1; lvl < highest; ++lvl) {
        const int exp = column(lastRow(values_["USER_EXP"], "lvl", lvl), "exp");
        if (exp <= 0) table.fault("USER_EXP", "no experience for level " + std::to_string(lvl));
        userExp_.push_back(exp);
    }
    // Here the highest level is included, as a player can stand at it.
    for (int lvl = 1; lvl <= highest; ++lvl) {
        if (lastRange(values_["HERO_BLOOD"], lvl) == nullptr) {
            table.fault("HERO_BLOOD", "no hit points for level " + std::to_string(lvl));
        }
        if (lastRange(values_["USER_CARD_LIMIT"], lvl) == nullptr) {
            table.fault("USER_CARD_LIMIT", "no limit for level " + std::to_string(lvl));
        }
    }
}

const Value& Constants::operator[](std::string_view name) const {
    const auto& value = values_[Value::Key(name)];
    // A misspelt or missing name fails here at once instead of passing as an empty value.
    if (value.isNil()) throw std::out_of_range("no constant " + std::string(name));
    return value;
}

std::optional<int> Constants::fun_lock(std::string_view feature) const {
    const auto& lvl = values_["fun_lock"][Value::Key(feature)];
    // An empty result means that no lock is listed, which is not the same as a lock at level 0.
    if (lvl.isNil()) return {};
    return lvl.toInt();
}

int Constants::heroBlood(int lvl) const {
    const auto* row = lastRange(values_["HERO_BLOOD"], lvl);
    if (row == nullptr) throw std::out_of_range("玩家的对应等级" + std::to_string(lvl) + "的血量值没有配置");
    return column(row, "hp");
}

int Constants::userExp(int lvl) const {
    const auto index = static_cast<std::size_t>(lvl - 1);
    // Gives 0 at the highest level and outside the range. A level of 0 would wrap round to a huge
    // index, but the first test already stops it.
    return lvl > 0 && index < userExp_.size() ? userExp_[index] : 0;
}

int Constants::vipExp(int vip) const {
    return column(lastRow(values_["USER_VIP_EXP"], "vip", vip), "exp");
}

int Constants::vipExpInAll(int vip) const {
    // Adds up the steps: with 10, 20 and 30 for levels 1 to 3, level 3 gives 60. Level 0 and below
    // end the recursion with 0.
    return vip < 1 ? 0 : vipExp(vip) + vipExpInAll(vip - 1);
}

RewardList Constants::vipLibao(int vip) const {
    const Value* row = lastRow(values_["VIP_LIBAO"], "vip", vip);
    return row == nullptr ? RewardList() : rewardsFrom((*row)["bonus"]);
}

int Constants::tiliTequan(int vip) const {
    return column(lastRow(values_["TILI_TEQUAN"], "vip", vip), "tili");
}

int Constants::heroLockLvl(int skillId) const {
    // A skill without a row counts as open from level 1.
    int lvl = 1;
    values_["UNLOCK_HERO_SKILL"].each([&](const Value::Key&, const Value& row) {
        if (row["skill"]["id"].toInt() == skillId) lvl = row["lvl"].toInt();
    });
    return lvl;
}

int Constants::fubenLvlLock(int dg) const {
    // Without a row for dg the lock is level 1, which every player has reached.
    return column(lastRow(values_["FUBEN_LVL_LOCK"], "dg", dg), "lvl", 1);
}

int Constants::userCardLimit(int lvl) const {
    return column(lastRange(values_["USER_CARD_LIMIT"], lvl), "count");
}

int Constants::sysEvent(std::string_view name) const {
    // The table itself is fetched through operator[] and throws if it is missing; the name within
    // it is looked up without that check.
    return (*this)["SYS_EVENT"][Value::Key(name)].toInt();
}

}  // namespace shanhe
