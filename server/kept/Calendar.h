#pragma once

#include <cstdint>

#include "core/Numbers.h"

namespace shanhe::server {

inline constexpr std::int64_t kHour = 60 * 60;
inline constexpr std::int64_t kDay = 24 * kHour;

/// Whether a moment is still to come that was `longest` away at most when it was set. One that is further away was set
/// by a clock that was wrong then, and nobody waits for it.
inline bool isAhead(std::int64_t moment, std::int64_t longest, std::int64_t now) {
    return moment > now && moment <= now + longest;
}

/// Whether a clock that was wrong then has set a moment that should lie in the past. One that is put right by a few
/// seconds wasn't.
inline bool isFromWrongClock(std::int64_t moment, std::int64_t now) {
    return moment > now + kHour;
}

/// Days are counted by the calendar of the place where the players live. Where clocks change, one may have 23 or 25
/// hours: who needs another day's midnight counts in days, not in seconds.
inline std::int64_t dayOf(std::int64_t time) {
    return (time + localDate(time).tm_gmtoff) / kDay;
}
/// When that day's clocks show the hour, which may also be one of the days around it.
inline std::int64_t momentOf(std::int64_t day, int hour) {
    std::tm date{};
    date.tm_year = 70;
    date.tm_mday = static_cast<int>(day) + 1;
    date.tm_hour = hour;
    date.tm_isdst = -1;
    return std::mktime(&date);
}
inline std::int64_t startOf(std::int64_t day) {
    return momentOf(day, 0);
}
/// Monday is 1, Sunday 7.
inline int weekdayOf(std::int64_t day) {
    constexpr int kFirst = 4;
    return static_cast<int>((day + kFirst - 1) % 7) + 1;
}
/// The Monday of its week.
inline std::int64_t mondayOf(std::int64_t day) {
    return day - weekdayOf(day) + 1;
}

}  // namespace shanhe::server
