/*
 * Cuts, compares and checks names and typed text in UTF-8. Cutting and filtering go by whole
 * characters, while white space and capitals are looked for byte by byte. That works because the
 * bytes of a multi-byte character are all 128 or more and never look like ASCII.
 */
#include "core/Words.h"

#include <algorithm>

#include "base/Utf8.h"
#include "core/Texts.h"

namespace shanhe {
namespace {

bool isSpace(char c) {
    return c == ' ' || (c >= '\t' && c <= '\r');
}
bool isAscii(char c) {
    return static_cast<unsigned char>(c) < 128;
}

}  // namespace

std::string strSub(std::string_view text, int first, int count) {
    return ink::utf8::substring(text, first, count);
}

std::string trimmed(const std::string& text) {
    constexpr char kSpace[] = " \t\r\n";
    const std::size_t first = text.find_first_not_of(kSpace);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(kSpace) + 1 - first);
}

std::string getShortName(std::string_view name, int widest, int shown) {
    int width = 0;
    std::size_t cut = 0;
    for (const std::string_view character : ink::utf8::characters(name)) {
        width += isAscii(character.front()) ? 1 : 2;
        // The width only grows, so cut stays at the last character that fits. With widest 8 and
        // shown 6, five Chinese characters are 10 wide and the first three remain, 9 bytes, before
        // the dots.
        if (width <= shown) cut += character.size();
    }
    return width <= widest ? std::string(name) : std::string(name.substr(0, cut)) + "...";
}

Validity isValidString(std::string_view text, const TextRule& rule, const Texts& texts) {
    const auto refused = [&](std::string_view key) { return Validity{false, texts.getLanguage(key)}; };
    // Refused even where minLength is 0; front() and back() below need at least one byte.
    if (text.empty()) return refused("shuru_kong");
    if (isSpace(text.front())) return refused("shuru_kongge_kaishi");
    if (isSpace(text.back())) return refused("shuru_kongge_jieshu");
    const auto space = std::ranges::find_if(text, isSpace);
    // The last byte is no white space by now, so there is a byte behind the one found.
    if (space != text.end() && isSpace(space[1])) return refused("shuru_kongge");

    const bool inBytes = rule.kind == TextRule::Kind::account || rule.kind == TextRule::Kind::password;
    if (inBytes && !std::ranges::all_of(text, isAscii)) return {false, ""};
    // Three Chinese characters make a nickname of length 3, though they take 9 bytes.
    const auto length = static_cast<int>(inBytes ? text.size() : ink::utf8::length(text));
    if (length >= rule.minLength && length <= rule.maxLength) return {};
    return rule.kind == TextRule::Kind::nickname ? refused("xingmingzichangdu") : Validity{false, ""};
}

std::string lower(std::string_view text) {
    std::string small(text);
    for (char& letter : small) {
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return small;
}

bool sameName(std::string_view one, std::string_view other) {
    return lower(one) == lower(other);
}

std::string filter_spec_chars(std::string_view text) {
    std::string kept;
    for (const std::string_view character : ink::utf8::characters(text)) {
        const char32_t code = ink::utf8::codePoint(character);
        const bool plain = (code >= '0' && code <= '9') || (code >= 'a' && code <= 'z') || (code >= 'A' && code <= 'Z');
        if (plain || (code >= 0x4E00 && code <= 0x9FA5)) kept += character;
    }
    return kept;
}

}  // namespace shanhe
