#pragma once

#include <cstdint>

#include "core/Numbers.h"

namespace shanhe::server {

inline constexpr std::int64_t kHour = 60 * 60;
inline constexpr std::int64_t kDay = 24 * kHour;

/// Days are counted where the players live, and begin at midnight there.
inline std::int64_t dayOf(std::int64_t time) {
    return (time + get_timezone()) / kDay;
}
inline std::int64_t startOf(std::int64_t day) {
    return day * kDay - get_timezone();
}
/// 0 for Sunday.
inline int weekdayOf(std::int64_t day) {
    constexpr int kFirst = 4;
    return static_cast<int>((day + kFirst) % 7);
}
/// The Monday of its week.
inline std::int64_t mondayOf(std::int64_t day) {
    return day - (weekdayOf(day) + 6) % 7;
}

}  // namespace shanhe::server
