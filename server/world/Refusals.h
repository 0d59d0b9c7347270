#pragma once

namespace shanhe::server {

// Why requests are refused, as the client knows it, where several features say it. A reason of one feature alone stands
// in its own file.
inline constexpr int kBroken = 500;
inline constexpr int kNotKept = 507;
inline constexpr int kNameTaken = 1005;
inline constexpr int kNoRole = 1006;
inline constexpr int kNoStamina = 2005;
inline constexpr int kNoMoreToday = 2006;
inline constexpr int kClosed = 2007;
inline constexpr int kAlreadyTaken = 2008;
inline constexpr int kHasAlready = 2013;
inline constexpr int kAtHighest = 2014;
inline constexpr int kNoTeam = 2018;
inline constexpr int kNoCurrency = 2019;
inline constexpr int kResting = 2021;
inline constexpr int kNotBegun = 2022;
inline constexpr int kNotYet = 2023;
inline constexpr int kEventOver = 2025;
inline constexpr int kRudeWords = 2041;
inline constexpr int kNoGroup = 2042;
/// Whom the request names has deleted his account.
inline constexpr int kPlayerGone = 2050;

}  // namespace shanhe::server
