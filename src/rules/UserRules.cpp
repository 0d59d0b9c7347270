/*
 * Answers questions about player levels from the Constants tables alone and keeps no state between
 * calls.
 */
#include "rules/UserRules.h"

namespace shanhe {

std::vector<int> UserRules::getcardlock() const {
    std::vector<int> levels;
    const int highest = constant_.integer("MAX_USER_LVL");
    // A limit of 3 at level 1 and of 4 at level 5 gives {1, 1, 1, 5}.
    for (int lvl = 1; lvl <= highest; ++lvl) {
        while (static_cast<int>(levels.size()) < kalimit(lvl)) levels.push_back(lvl);
    }
    return levels;
}

std::int64_t UserRules::nextlvlexp(int lvl, std::int64_t exp) const {
    if (lvl >= constant_.integer("MAX_USER_LVL")) return 0;
    return constant_.userExp(lvl) - exp;
}

std::int64_t UserRules::subtract(int lvlBefore, std::int64_t expBefore, int lvlAfter, std::int64_t expAfter) const {
    std::int64_t gained = expAfter - expBefore;
    // From 80 at level 3 to 10 at level 4, where level 3 takes 100: 10 - 80 + 100 = 30.
    for (int lvl = lvlBefore; lvl < lvlAfter; ++lvl) gained += constant_.userExp(lvl);
    return gained;
}

}  // namespace shanhe
