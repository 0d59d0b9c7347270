/*
 * Draws what becomes of a token from tables of weighted chances. Both workshops share `draw` and
 * differ only in their table.
 */
#include "server/goods/TokenLuck.h"

#include <algorithm>
#include <span>

#include "rules/TokenRules.h"

namespace shanhe::server {
namespace {

struct Chance {
    int share;
    int bonus;
    int rise;
};
// Apart from 0, which means that the token keeps its level.
constexpr int kLost = -1;

constexpr Chance kForge[] = {{4500, 0, kLost}, {2600, 1, 0}, {2700, 2, 1}, {200, 3, 3}};
constexpr Chance kFurnace[] = {{5095, 0, 0}, {4800, 1, 1}, {100, 2, 5}, {5, 3, 7}};

TokenLuck draw(std::span<const Chance> chances, int lvl, ink::Random& random) {
    int all = 0;
    for (const Chance& chance : chances) all += chance.share;
    // With the forge's 10000 shares, place 5000 passes the first 4500, and the remaining 500 falls
    // within the next 2600.
    int place = random.between(0, all - 1);
    for (const auto& [share, bonus, rise] : chances) {
        if (place < share) return {bonus, rise == kLost ? 0 : std::min(lvl + rise, TokenRules::kMaxLvl)};
        place -= share;
    }
    return {};
}

}  // namespace

TokenLuck strengthenToken(int lvl, ink::Random& random, bool sure) {
    // Leaves out the loss in the first row; the others keep their proportions, now out of 5500.
    return draw(std::span(kForge).subspan(sure ? 1 : 0), lvl, random);
}

TokenLuck meltToken(int lvl, ink::Random& random) {
    return draw(kFurnace, lvl, random);
}

int smallChange(int lvl) {
    return std::max(1, lvl - 4);
}

}  // namespace shanhe::server
