#pragma once

#include <string>

namespace shanhe {

struct AreaCode {
    const char* name;
    const char* prefix;

    std::string text() const { return std::string(name) + " " + prefix; }
};

/// Where players have their phones. Each region is named as its own players write it.
inline constexpr AreaCode kAreaCodes[] = {
    {"香港", "+852"},    {"台灣", "+886"}, {"新加坡", "+65"},    {"馬來西亞", "+60"}, {"印度尼西亞", "+62"},
    {"中國大陸", "+86"}, {"日本", "+81"},  {"韓國", "+82"},      {"越南", "+84"},     {"澳門", "+853"},
    {"柬埔寨", "+855"},  {"老撾", "+856"}, {"孟加拉國", "+880"}, {"澳大利亞", "+61"}, {"菲律賓", "+63"},
    {"新西蘭", "+64"},   {"泰國", "+66"},  {"俄羅斯", "+7"},     {"印度", "+91"},     {"巴基斯坦", "+92"},
    {"斯里蘭卡", "+94"}, {"緬甸", "+95"},  {"北美", "+1"},       {"英國", "+44"},
};
inline constexpr int kTaiwan = 1;
inline constexpr int kMainland = 5;

}  // namespace shanhe
