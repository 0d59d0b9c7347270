/*
 * Ranks a week's players and lords together by points: players bring their stored score, while a
 * lord's points grow with the time passed of the two evenings, towards an aim fixed for that week.
 */
#include "server/contests/Championship.h"

#include <algorithm>

#include "base/Random.h"
#include "server/company/Neighbours.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// What a computer's lord reaches in a week: the strong ones more, and never the same.
double aimOf(int number, std::int64_t monday) {
    constexpr double kBest = 100;
    // The seed holds for the whole week, so a lord's points never fall during it. Number 101 has
    // strength 0.5 and aims for 15 to 25.
    ink::Random luck(static_cast<std::uint64_t>(monday * 1000 + number));
    const double strength = 1 - static_cast<double>(number - 1) / kNeighbours;
    return kBest * strength * strength * static_cast<double>(luck.real(0.6f, 1));
}

}  // namespace

double ChampionshipWeek::progress() const {
    double passed = 0;
    // An hour into Friday's window gives (0.5 + 0) / 2 = 0.25; from its end until Saturday evening
    // it stays at 0.5.
    for (const int day : {4, 5}) {
        passed += std::clamp(static_cast<double>(now_ - evening(day)) / (kScoreHours * kHour), 0.0, 1.0);
    }
    return passed / 2;
}

std::vector<std::pair<int, std::string>> byPoints(const World& world, const ChampionshipWeek& week) {
    std::vector<std::pair<int, std::string>> all;
    for (const auto* player : world.players.all()) {
        const auto& record = player->records["pvpscore"];
        if (record["week"].integer() == week.monday())
            all.emplace_back(record["score"].toInt(), player->userinfo["userid"].text());
    }
    for (int number = 1; number <= kNeighbours; ++number) {
        all.emplace_back(static_cast<int>(aimOf(number, week.monday()) * week.progress()),
                         std::to_string(neighbour(number, world.rules).uid));
    }
    // On equal points players stay before lords, and stronger lords before weaker ones.
    std::ranges::stable_sort(all, std::greater(), [](const auto& entry) { return entry.first; });
    return all;
}

}  // namespace shanhe::server
