#pragma once

#include <string>
#include <string_view>

namespace shanhe {

class Rules;
class Texts;

/// What the tables make of a "card", "skill", "equp", "token", "medal" or "stage" (named "5-3"), for `client
/// --describe`. Says so when there is none.
std::string describe(const Rules& rules, const Texts& texts, std::string_view kind, std::string_view id);

}  // namespace shanhe
