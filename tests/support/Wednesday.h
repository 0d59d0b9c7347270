#pragma once

#include <cstdint>

/// The quiet day on which all tests play, whatever day they run on: weekends and midnights bring something.
inline constexpr std::int64_t kWednesday = 1767776400;
