#pragma once

#include <cstdint>
#include <ctime>
#include <string>
#include <string_view>

namespace shanhe {

class Texts;

/// A whole number of up to ten digits in Chinese numerals, 18 as 十八; others as they are.
std::string numberToChinese(std::int64_t number);

/// From 100000 on in ten-thousands with at most one decimal, 123456 as 12.3万.
std::string resetNumber(std::int64_t number, const Texts& texts);

struct TimeSpan {
    std::int64_t days = 0;
    int hours = 0;
    int minutes = 0;
    int seconds = 0;

    bool operator==(const TimeSpan&) const = default;
};
/// A negative time counts as none left.
TimeSpan caldatetime(std::int64_t seconds);
/// Hours, minutes and seconds, as on a clock: whole days don't show.
std::string clockTime(std::int64_t seconds);
/// Days, hours, minutes and seconds, in words.
std::string longTime(std::int64_t seconds, const Texts& texts);

/// A moment in seconds since 1970 by the device's calendar and clock.
std::tm localDate(std::int64_t seconds);
/// Its parts as text, "%H:%M" for the time.
std::string dateText(const std::tm& date, const char* format);
/// The local zone's offset from UTC in seconds, without daylight saving.
int get_timezone();
/// An offset as text, eight hours east as "+0800".
std::string get_tzoffset(int seconds);

std::string base64encode(std::string_view text);
/// Two upper-case digits a byte, each pair followed by `spacer`.
std::string HexDumpString(std::string_view text, std::string_view spacer = {});

}  // namespace shanhe
