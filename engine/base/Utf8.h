#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace ink::utf8 {

/// Cuts a text into characters by the first byte of each. A byte that begins none stands alone, so that joining the
/// pieces always gives the text back.
std::vector<std::string_view> characters(std::string_view text);
std::size_t length(std::string_view text);
/// `count` characters from the `first`-th on (from 1); shorter at the text's end.
std::string substring(std::string_view text, int first, int count);
/// The character's number; U+FFFD for a broken one.
char32_t codePoint(std::string_view character);
/// Whether every character is whole.
bool isSound(std::string_view text);
/// Whether a character changes the line that it stands in without being seen: it breaks, ends or turns it round.
bool isControl(char32_t character);
/// Whether a line may end between two characters.
bool mayBreakBetween(char32_t before, char32_t after);
/// The text with every broken byte replaced, fit for drawing.
std::string repaired(std::string_view text);

}  // namespace ink::utf8
