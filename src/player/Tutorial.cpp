/*
 * Stores the tutorial's flags by step and finds out which step a reply has passed. For that,
 * setprev() has to run before the reply is merged, and ischanged() after it; the comparison is
 * between those two states.
 */
#include "player/Tutorial.h"

#include <stdexcept>

#include "core/Switches.h"

namespace shanhe {

void Tutorial::clear() {
    flags_.clear();
    previous_.clear();
}

void Tutorial::merge(const ink::Value& flags) {
    flags.each([this](const ink::Value::Key& key, const ink::Value& value) {
        // What begins with "_" is the server's own bookkeeping.
        if (!key.text().starts_with('_')) set(key.text(), value.toInt());
    });
}

// Writes over the steps named here and leaves other flags as they are, so clear() has to come
// first for a fresh start.
void Tutorial::init() {
    for (const char* step :
         {"rename", "tut_1_1", "tut_1_2", "tut_1_3", "store_kaquan10", "yijianshangzhen", "bianshen"}) {
        set(step, 0);
    }
    for (const char* step :
         {"fuben_1_1", "maintaskreqfuben", "cardshengxing", "maintask1", "fuben_1_2", "fuben_1_baoxiang_1",
          "fuben_1_baoxiang_2", "lvlup_3", "fight_2_1", "fuben_2_2", "fuben_3_2", "lvlup_4", "lvlup_5", "lvlup_6",
          "lvlup_7", "lvlup_8", "lvlup_9", "lvlup_15"}) {
        set(step, -1);
    }
}

std::optional<int> Tutorial::get(const std::string& step) const {
    const auto flag = flags_.find(step);
    if (flag == flags_.end()) return {};
    return flag->second;
}

void Tutorial::open(const std::string& step) {
    // at() throws std::out_of_range for an unknown step. A step that waits or is passed keeps its
    // number.
    if (auto& flag = flags_.at(step); flag < 0) flag = 0;
}

int Tutorial::pass(const std::string& step) {
    if (!hastut(step)) throw std::invalid_argument("没有key值的tut:" + step);
    return ++flags_[step];
}

std::optional<std::string> Tutorial::ischanged() const {
    if (!switches_.newTeach) return {};
    std::optional<std::string> passed;
    for (const auto& [step, value] : flags_) {
        const auto before = previous_.find(step);
        // A step missing from the remembered flags counts as not passed before. One that goes from
        // 1 to 2 is no news, as it was already above 0.
        if (value <= 0 || (before != previous_.end() && before->second > 0)) continue;
        // Reached only by a second newly passed step.
        if (passed) throw std::logic_error("不能同时完成2个或者两个以上的新手");
        passed = step;
    }
    return passed;
}

}  // namespace shanhe
