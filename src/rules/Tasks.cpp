/*
 * Picks the daily tasks that a player may do now and finds the bonus of a medal step, both by
 * running through the task tables on each call.
 */
#include "rules/Tasks.h"

#include "rules/Rules.h"

namespace shanhe {

std::vector<int> dailyTasks(const Rules& rules, int userLvl, int weekday) {
    std::vector<int> offered;
    rules.table("dialytaskconf")["task"].each([&](auto&, const Value& task) {
        const Value& cond = task["cond"];
        if (userLvl < cond["lvl"].toInt()) return;
        if (cond.has("lock")) {
            const auto level = rules.constant.fun_lock(cond["lock"].str());
            // A lock without a known level hides the task.
            if (!level || userLvl < *level) return;
        }
        // A task without a list of days is offered daily; otherwise one matching day is enough.
        bool today = !cond.has("week");
        cond["week"].each([&](auto&, const Value& day) { today = today || day.toInt() == weekday; });
        if (today) offered.push_back(task["index"].toInt());
    });
    return offered;
}

RewardList medalTaskBonus(const Rules& rules, int medal, int lvl) {
    RewardList bonus;
    rules.table("medaltaskconf")["task"].each([&](auto&, const Value& step) {
        // Should two rows match, the later one wins.
        if (step["id"].toInt() == medal && step["lvl"].toInt() == lvl) bonus = rewardsFrom(step["bonus"]);
    });
    return bonus;
}

}  // namespace shanhe
