#pragma once

#include <string>
#include <string_view>

namespace shanhe {

class Texts;

/// `count` characters from the `first`-th on, counted from 1.
std::string strSub(std::string_view text, int first, int count);

/// Without the white space around it.
std::string trimmed(const std::string& text);

/// A name wider than `widest` cut to `shown` with "..." behind. An ASCII character is 1 wide, any other 2.
std::string getShortName(std::string_view name, int widest, int shown);

/// With small letters in place of ASCII capitals.
std::string lower(std::string_view text);
/// Whether two names differ in nothing but capitals.
bool sameName(std::string_view one, std::string_view other);

struct TextRule {
    enum class Kind { other, account, password, nickname };

    Kind kind = Kind::other;
    int minLength = 0;
    int maxLength = 12;
};

struct Validity {
    bool valid = true;
    /// Why not, for the player; empty when the caller has words of its own.
    std::string message;

    explicit operator bool() const { return valid; }
};
/// What a player typed, judged by its white space and length: in bytes for accounts and passwords, else in characters.
Validity isValidString(std::string_view text, const TextRule& rule, const Texts& texts);

/// Keeps ASCII letters and digits and common Chinese characters. Nothing was dropped when the result equals the text.
std::string filter_spec_chars(std::string_view text);

}  // namespace shanhe
