/*
 * Turns cups into ranked tiers and works out what a match is worth. Tiers count downwards to the
 * best, so `tiersClimbed` gives the distance from the bottom that the loss in `cupsFor` grows
 * with. `byCups` puts players and computer lords into one ranking.
 */
#include "server/goods/Tiers.h"

#include <algorithm>

#include "rules/Rules.h"
#include "server/company/Neighbours.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

int lowest(const Rules& rules) {
    return rules.constant.integer("PVP_CUP_MAX_DUAN");
}

}  // namespace

int tierOf(int cup, const Rules& rules) {
    int tier = lowest(rules);
    // Every threshold reached takes one off the lowest tier: from 21, three of them lead to 18.
    rules.table("pvprankconf")["duan"].each([&](const Value::Key&, const Value& end) { tier -= cup >= end.toInt(); });
    return std::max(tier, kLegend);
}

int tiersClimbed(int cup, const Rules& rules) {
    return lowest(rules) - tierOf(cup, rules);
}

int cupsOf(const Player& player) {
    return player.records["pvprank"]["cup"].toInt();
}

int cupsFor(bool isVictory, int cup, int foe, const Rules& rules) {
    constexpr int kWon = 30, kMostLost = 28, kLeastLost = 6, kFarthest = 10;
    // Whoever beats a better one wins more, and a beginner loses little.
    const int distance = std::clamp((foe - cup) / 50, -kFarthest, kFarthest);
    const int climbed = tiersClimbed(cup, rules);
    return isVictory ? kWon + distance : distance - (kLeastLost + (kMostLost - kLeastLost) * climbed / lowest(rules));
}

int carelessnessOf(int tier, const Rules& rules) {
    constexpr int kBeginner = 450;
    // Runs evenly from 0 at tier 1 to 450 at the lowest; of 21 tiers, the 11th gives 225.
    return kBeginner * (tier - 1) / (lowest(rules) - 1);
}

std::vector<std::pair<int, std::string>> byCups(const World& world) {
    std::vector<std::pair<int, std::string>> all;
    for (const auto* player : world.players.all()) {
        if (cupsOf(*player) > 0) all.emplace_back(cupsOf(*player), player->userinfo["userid"].text());
    }
    // The computer's lords stand on every step of the way.
    constexpr int kBest = 3600;
    for (int number = 1; number <= kNeighbours; ++number) {
        // Even steps from 3600 for the first neighbour down to 3600 / `kNeighbours` for the last.
        all.emplace_back(kBest * (kNeighbours + 1 - number) / kNeighbours,
                         std::to_string(neighbour(number, world.rules).uid));
    }
    // Stable, so that a player stands before a computer lord with as many cups.
    std::ranges::stable_sort(all, std::greater(), [](const auto& entry) { return entry.first; });
    return all;
}

}  // namespace shanhe::server
