#pragma once

#include <vector>

namespace shanhe {

class Rules;

/// The rows of "dialytaskconf" that a player of that level is offered on that day of the week (Monday is 1): only what he
/// can do, or the last chest would never open.
std::vector<int> dailyTasks(const Rules& rules, int userLvl, int weekday);

}  // namespace shanhe
