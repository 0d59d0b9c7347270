#pragma once

#include <vector>

#include "rules/Records.h"

namespace shanhe {

class Rules;

/// The rows of "dialytaskconf" that a player of that level is offered on that day of the week (Monday is 1): only what
/// he can do, or the last chest would never open.
std::vector<int> dailyTasks(const Rules& rules, int userLvl, int weekday);

/// What a step of a medal task gives; nothing for a step that there isn't.
RewardList medalTaskBonus(const Rules& rules, int medal, int lvl);

}  // namespace shanhe
