#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace shanhe {

/// A run of a rich text that looks the same. What it leaves open is up to the label that shows it.
struct RichSegment {
    std::string text;
    /// Red, green and blue; a part that was unreadable is open too.
    std::array<std::optional<std::uint8_t>, 3> color{};
    std::optional<float> fontSize{};
    std::string font{};
    bool bold = false;
    /// Shown when the segment has no text.
    std::string picture{};
    float scale = 1;
    /// What a touch on the segment tells; nothing for one that is no link.
    std::optional<std::string> id{};
};

/// Reads markup such as `[fontColor=F1D14F id=1]赵云[/fontColor]升级了`. A tag closes with the name of its first
/// attribute; what lies between is taken as it stands. Text outside of tags is a segment of its own, and so is a
/// bracket that begins no tag.
///
/// Nothing for broken markup: a tag that never closes, a segment without text and picture, a picture outside the game's
/// own. The log then names the place, not the text.
std::optional<std::vector<RichSegment>> parseRichText(std::string_view markup);

}  // namespace shanhe
