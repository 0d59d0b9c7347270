/*
 * Finds a medal's level by searching its list of rising thresholds for the counter. The
 * constructor fixes the shape of the table, and callvl and nextlvl rely on the order it has
 * checked.
 */
#include "rules/MedalRules.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "rules/TableReader.h"

namespace shanhe {

MedalRules::MedalRules(const TableFile& table) {
    table.at({"confs", "shengjicost"}).each([&](const Value::Key& id, const Value& thresholds) {
        auto& rising = shengjicost_[static_cast<int>(id.number())];
        thresholds.each([&](auto&, const Value& threshold) { rising.push_back(threshold.toInt()); });
        // With less_equal, two equal neighbours count as unsorted too, so each threshold must
        // exceed the one before.
        if (rising.size() != 7 || !std::ranges::is_sorted(rising, std::less_equal<>())) {
            table.fault("confs.shengjicost row " + id.text(), "needs 7 thresholds that rise");
        }
    });
    if (shengjicost_.size() != 15) table.fault("confs.shengjicost", "needs 15 medals");
}

const std::vector<int>& MedalRules::shengjicost(int id) const {
    const auto found = shengjicost_.find(id);
    if (found == shengjicost_.end()) throw std::out_of_range("no medal " + std::to_string(id));
    return found->second;
}

int MedalRules::callvl(int id, int count) const {
    const auto& thresholds = shengjicost(id);
    // The number of thresholds at or below the counter is the level: for 5, 10, 20 and up, 10
    // gives level 2.
    return static_cast<int>(std::ranges::upper_bound(thresholds, count) - thresholds.begin());
}

MedalRules::Next MedalRules::nextlvl(int id, int lvl, int count) const {
    const int reached = callvl(id, count);
    if (reached == maxlvl(id)) return {lvl, count, 0};
    // The level reached is also the index of the first threshold still ahead, since the list
    // counts from 0.
    const int threshold = shengjicost(id)[static_cast<std::size_t>(reached)];
    return {reached + 1, count - threshold, threshold};
}

}  // namespace shanhe
