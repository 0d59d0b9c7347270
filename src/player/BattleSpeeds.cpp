/*
 * Finds the first or last step of kFightSpeeds that a level or VIP rank reaches, the threshold to
 * compare being passed as a member pointer.
 */
#include "player/BattleSpeeds.h"

namespace shanhe {
namespace {

constexpr int kNever = -1;

}  // namespace

std::optional<int> firstSpeed(SpeedThreshold threshold, int level) {
    for (int step = 1; const auto& row : kFightSpeeds) {
        if (row.*threshold != kNever && row.*threshold <= level) return step;
        ++step;
    }
    return {};
}

std::optional<int> lastSpeed(SpeedThreshold threshold, int level) {
    return unlockedSpeed(threshold, kNever, level);
}

std::optional<int> unlockedSpeed(SpeedThreshold threshold, int before, int now) {
    for (auto step = kFightSpeeds.size(); step > 0; --step) {
        const int needed = kFightSpeeds[step - 1].*threshold;
        // The lower bound is left out: a rise from 10 to 20 counts a threshold of 20 but not one
        // of 10. From lastSpeed() the bound is -1, which shuts out kNever rows and lets 0 through.
        if (needed > before && needed <= now) return static_cast<int>(step);
    }
    return {};
}

}  // namespace shanhe
