/*
 * Splits UTF-8 into characters, checks and repairs them, and decides where lines may break.
 * characters() cuts by first bytes alone and accepts any input; length(), substring() and
 * repaired() work on its pieces. codePoint() does the checking and answers U+FFFD for a broken
 * piece, on which repaired() and, through it, isSound() rely.
 */
#include "base/Utf8.h"

namespace ink::utf8 {
namespace {

// Continuation bytes and bytes from 0xf8 up begin no character and count as one byte.
std::size_t lengthOf(unsigned char first) {
    if (first >= 0xf0 && first <= 0xf7) return 4;
    if (first >= 0xe0 && first <= 0xef) return 3;
    if (first >= 0xc0 && first <= 0xdf) return 2;
    return 1;
}

/// Written without spaces: a line may break before and after.
bool isIdeograph(char32_t letter) {
    // Takes in everything from here up, so kana, Hangul and emoji count too.
    return letter >= 0x2e80 && letter != 0xfffd;
}

/// Punctuation that no line should begin with.
bool hangsOn(char32_t letter) {
    return std::u32string_view(U"，。、；：！？）》」』】”’…,.;:!?)").find(letter) != std::u32string_view::npos;
}

/// Opening marks that no line should end with.
bool opens(char32_t letter) {
    return std::u32string_view(U"（《「『【“‘([").find(letter) != std::u32string_view::npos;
}

}  // namespace

std::vector<std::string_view> characters(std::string_view text) {
    std::vector<std::string_view> pieces;
    for (std::size_t at = 0; at < text.size();) {
        // At the text's end substr() gives fewer bytes than asked for; codePoint() later refuses
        // such a piece by its size.
        pieces.push_back(text.substr(at, lengthOf(static_cast<unsigned char>(text[at]))));
        at += pieces.back().size();
    }
    return pieces;
}

std::size_t length(std::string_view text) {
    return characters(text).size();
}

std::string substring(std::string_view text, int first, int count) {
    std::string part;
    int position = 0;
    for (std::string_view character : characters(text)) {
        // Positions count from 1: first 2 and count 2 take "bc" from "abcd". Places before 1 use
        // up the count, so first 0 and count 2 give only "a".
        if (++position >= first && position < first + count) part += character;
    }
    return part;
}

char32_t codePoint(std::string_view character) {
    constexpr char32_t kBroken = 0xfffd;
    if (character.empty()) return kBroken;
    const auto first = static_cast<unsigned char>(character[0]);
    if (first < 0x80) return first;
    const std::size_t size = lengthOf(first);
    if (size == 1 || character.size() != size) return kBroken;
    // Keeps the payload bits of the first byte; each further byte adds six. For e2 82 ac: 0x2,
    // then 0x82, then 0x20ac.
    char32_t point = first & (0xff >> (size + 1));
    for (std::size_t i = 1; i < size; ++i) {
        const auto next = static_cast<unsigned char>(character[i]);
        if ((next & 0xc0) != 0x80) return kBroken;
        point = (point << 6) | (next & 0x3f);
    }
    // The least number that needs each size. It rejects overlong forms: c0 af would spell 0x2f,
    // which is below 0x80.
    constexpr char32_t kLeast[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool valid = point >= kLeast[size] && point <= 0x10ffff && !(point >= 0xd800 && point <= 0xdfff);
    return valid ? point : kBroken;
}

bool isSound(std::string_view text) {
    // A genuine U+FFFD is replaced by its own bytes and so still counts as sound.
    return repaired(text) == text;
}

bool isControl(char32_t character) {
    return character < 0x20 || (character >= 0x7f && character < 0xa0) ||
           (character >= 0x2028 && character <= 0x202e) || (character >= 0x2066 && character <= 0x2069);
}

std::string repaired(std::string_view text) {
    std::string whole;
    for (std::string_view character : characters(text)) {
        whole += codePoint(character) == 0xfffd ? std::string_view("\xEF\xBF\xBD") : character;
    }
    return whole;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    // The bans come first: a closing mark after an ideograph stays on its line, though the
    // ideograph alone would allow a break.
    if (hangsOn(after) || opens(before)) return false;
    return before == ' ' || isIdeograph(before) || isIdeograph(after) || opens(after);
}

}  // namespace ink::utf8
