/*
 * Turns numbers, spans of time, dates and raw bytes into text. numberToChinese works in groups of
 * four digits, which fourDigits spells out. clockTime and longTime both split their seconds with
 * caldatetime, so a negative time shows as zeros in either. The functions keep nothing between
 * calls; words that depend on the language come in through Texts.
 */
#include "core/Numbers.h"

#include <openssl/evp.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <ctime>

#include "core/Texts.h"

namespace shanhe {
namespace {

constexpr std::array<const char*, 10> kDigits{"零", "一", "二", "三", "四", "五", "六", "七", "八", "九"};

/// Up to 9999, without what leads it.
std::string fourDigits(int number) {
    constexpr std::array<std::pair<int, const char*>, 4> kPlaces{{{1000, "千"}, {100, "百"}, {10, "十"}, {1, ""}}};
    std::string text;
    bool gap = false;
    for (const auto& [place, unit] : kPlaces) {
        const int digit = number / place % 10;
        if (digit == 0) {
            // Zeros in front leave no gap and several in a row leave a single one: 1005 becomes
            // 一千零五. Those at the end write nothing, since only a later digit fills the gap.
            gap = !text.empty();
            continue;
        }
        if (gap) text += kDigits[0];
        gap = false;
        text += kDigits[static_cast<std::size_t>(digit)];
        text += unit;
    }
    return text;
}

}  // namespace

std::string numberToChinese(std::int64_t number) {
    constexpr std::int64_t kWan = 10'000;
    constexpr std::int64_t kYi = kWan * kWan;
    // The top group has no larger unit above it; within this limit it stays at 99 or less.
    if (number < 0 || number >= 100 * kYi) return std::to_string(number);
    if (number == 0) return kDigits[0];
    std::string text;
    bool gap = false;
    for (const auto& [place, unit] : {std::pair(kYi, "亿"), std::pair(kWan, "万"), std::pair(std::int64_t{1}, "")}) {
        const int part = static_cast<int>(number / place % kWan);
        if (part == 0) {
            gap = true;
            continue;
        }
        // A group that is skipped or has fewer than four digits needs a zero before what follows:
        // 10005 is 一万零五, 100000005 is 一亿零五, but 12000 is 一万二千.
        if (!text.empty() && (gap || part < 1000)) text += kDigits[0];
        gap = false;
        text += fourDigits(part);
        text += unit;
    }
    // Only at the very start: 一十八 becomes 十八, while 110 stays 一百一十. The length is taken from the
    // text because a numeral has several bytes.
    if (text.starts_with("一十")) text.erase(0, std::string_view("一").size());
    return text;
}

std::string resetNumber(std::int64_t number, const Texts& texts) {
    if (number < 100'000) return std::to_string(number);
    std::string text = std::to_string(number / 10'000);
    // The decimal is cut, not rounded, and left out when it is zero: 129999 gives 12.9, 120500
    // gives 12.
    if (const auto thousands = number / 1000 % 10) text += "." + std::to_string(thousands);
    return text + texts.getLanguage("wan");
}

TimeSpan caldatetime(std::int64_t seconds) {
    if (seconds < 0) return {};
    // Each remainder drops the larger units first: 90061 is one day, one hour, one minute and one
    // second.
    return {seconds / 86400, static_cast<int>(seconds % 86400 / 3600), static_cast<int>(seconds % 3600 / 60),
            static_cast<int>(seconds % 60)};
}

std::string clockTime(std::int64_t seconds) {
    const TimeSpan span = caldatetime(seconds);
    std::array<char, 16> text{};
    std::snprintf(text.data(), text.size(), "%02d:%02d:%02d", span.hours, span.minutes, span.seconds);
    return text.data();
}

std::string longTime(std::int64_t seconds, const Texts& texts) {
    // Pads but never shortens: 5 becomes 05, 120 days stay 120.
    const auto twoDigits = [](std::int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    const TimeSpan span = caldatetime(seconds);
    return texts.getLanguage("jinyan_shijian", {{"d", twoDigits(span.days)},
                                                {"h", twoDigits(span.hours)},
                                                {"m", twoDigits(span.minutes)},
                                                {"s", twoDigits(span.seconds)}});
}

std::tm localDate(std::int64_t seconds) {
    const std::time_t time = seconds;
    std::tm date{};
    localtime_r(&time, &date);
    return date;
}

std::string dateText(const std::tm& date, const char* format) {
    char text[64];
    // strftime returns 0 for a result that doesn't fit the buffer, which makes the text empty.
    return {text, std::strftime(text, sizeof text, format, &date)};
}

int get_timezone() {
    const std::time_t now = std::time(nullptr);
    std::tm fields{};
    gmtime_r(&now, &fields);
    fields.tm_isdst = 0;
    // The fields hold UTC, but mktime reads them as local standard time. Eight hours east that
    // moment lies eight hours too early, so the difference is 28800.
    return static_cast<int>(now - std::mktime(&fields));
}

std::string get_tzoffset(int seconds) {
    std::array<char, 16> text{};
    // Hours move two decimal places left to make room for the minutes: 19800 gives 500 + 30,
    // "+0530". Division rounds towards zero, so both parts share the sign and -12600 gives
    // "-0330".
    std::snprintf(text.data(), text.size(), "%+.4d", seconds / 3600 * 100 + seconds % 3600 / 60);
    return text.data();
}

std::string base64encode(std::string_view text) {
    // Four characters for every three bytes begun: one byte takes 4, four bytes take 8.
    std::string encoded((text.size() + 2) / 3 * 4, '\0');
    // The encoder writes a closing zero, for which a string has room.
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()),
                    reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    return encoded;
}

std::string HexDumpString(std::string_view text, std::string_view spacer) {
    constexpr char kHex[] = "0123456789ABCDEF";
    std::string digits;
    for (const char c : text) {
        // A plain char can be negative, and shifted it would index before the start of kHex.
        const auto byte = static_cast<unsigned char>(c);
        digits += kHex[byte >> 4];
        digits += kHex[byte & 15];
        digits += spacer;
    }
    return digits;
}

}  // namespace shanhe
