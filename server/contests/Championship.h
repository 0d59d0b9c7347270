#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "server/kept/Calendar.h"

namespace shanhe::server {

struct World;

/// When the week's championship is played: points on Friday and Saturday evening, the best eight on Sunday.
class ChampionshipWeek {
 public:
    static constexpr int kScoreHours = 2;

    explicit ChampionshipWeek(std::int64_t now) : now_(now), monday_(mondayOf(dayOf(now))) {}

    /// Its Monday, by which a week is known.
    std::int64_t monday() const { return monday_; }
    std::int64_t opens() const { return evening(4); }
    std::int64_t seated() const { return evening(5) + kScoreHours * kHour; }
    std::int64_t final() const { return evening(6); }
    /// The first, second and third round.
    std::int64_t round(int number) const { return final() + (number - 1) * kHour / 2; }

    bool isFinal() const { return now_ >= seated(); }
    bool isScoring() const { return now_ >= window() && now_ < window() + kScoreHours * kHour && !isFinal(); }
    /// The start of the evening that counts: today's, or the next.
    std::int64_t window() const { return now_ < opens() + kScoreHours * kHour ? opens() : evening(5); }
    /// How much of the two evenings has passed, from 0 to 1.
    double progress() const;

 private:
    std::int64_t evening(int day) const { return momentOf(monday_ + day, 20); }

    std::int64_t now_;
    std::int64_t monday_;
};

/// Points and userids of a week, the most first.
std::vector<std::pair<int, std::string>> byPoints(const World& world, const ChampionshipWeek& week);

}  // namespace shanhe::server
