/*
 * Splits markup into segments, each either plain text or the content of one tag with its
 * attributes. The parser walks through the text from front to back, with tagLength deciding
 * whether a bracket opens a tag and readTag filling the segment. A broken tag makes the whole text
 * fail with nullopt and a logged warning. Marks for literal brackets are replaced only after the
 * tags have been recognised, so a player's brackets can't become markup.
 */
#include "widgets/RichText.h"

#include <charconv>

#include "base/Log.h"
#include "core/Texts.h"
#include "files/Files.h"

namespace shanhe {
namespace {

/// Turns the marks that stand for a player's own brackets into these.
std::string literal(std::string_view text) {
    std::string plain(text);
    for (const auto& [mark, bracket] : {std::pair{Texts::kLiteralOpen, "["}, std::pair{Texts::kLiteralClose, "]"}}) {
        // The step after a replacement passes over the single bracket just written.
        for (std::size_t at = 0; (at = plain.find(mark, at)) != plain.npos; ++at)
            plain.replace(at, mark.size(), bracket);
    }
    return plain;
}

std::optional<float> positive(std::string_view text) {
    float number = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), number);
    constexpr float kLargest = 1000;
    // Written as a negation so that "nan", which from_chars accepts, is refused as well. What
    // follows the number is ignored: "24px" gives 24.
    if (read.ec != std::errc() || !(number > 0 && number < kLargest)) return {};
    return number;
}

/// Reads from the end, so that a leading "#" or "0x" does no harm.
void readColor(std::string_view digits, RichSegment& segment) {
    // "#ff8000" gives blue 0, then green 128, then red 255, and the "#" is left over. With fewer
    // digits, red or green stays unset and the label's own colour fills in.
    for (std::size_t part = 3; part-- > 0 && digits.size() >= 2; digits.remove_suffix(2)) {
        const char* pair = digits.data() + digits.size() - 2;
        std::uint8_t value = 0;
        // Both characters must be hex digits, else this part stays unset.
        if (std::from_chars(pair, pair + 2, value, 16).ptr == pair + 2) segment.color[part] = value;
    }
}

void readAttribute(std::string_view name, std::string_view value, RichSegment& segment) {
    if (name == "fontColor") readColor(value, segment);
    if (name == "fontSize") segment.fontSize = positive(value);
    if (name == "fontName") segment.font = value;
    if (name == "fontBold") segment.bold = true;
    if (name == "image") segment.picture = value;
    if (name == "scale") segment.scale = positive(value).value_or(1);
    if (name == "id") segment.id = literal(value);
}

/// Reads the inside of an opening tag; gives the name that closes it.
std::string_view readTag(std::string_view tag, RichSegment& segment) {
    // The first attribute names the closing tag: "[fontColor=ff0000 fontSize=20]" ends at
    // "[/fontColor]".
    const std::string_view closing = tag.substr(0, tag.find_first_of("= "));
    while (!tag.empty()) {
        const std::string_view attribute = tag.substr(0, tag.find(' '));
        // The last attribute has no space behind it, hence the minimum.
        tag.remove_prefix(std::min(tag.size(), attribute.size() + 1));
        const std::size_t equals = attribute.find('=');
        if (equals != attribute.npos) readAttribute(attribute.substr(0, equals), attribute.substr(equals + 1), segment);
    }
    return closing;
}

bool isOurs(std::string_view picture) {
    // The check is for the path behind the "#", which isn't part of it.
    if (picture.starts_with('#')) picture.remove_prefix(1);
    return ink::staysInside(picture);
}

/// The length of the opening tag with which a text begins, brackets included; 0 when it begins with none.
std::size_t tagLength(std::string_view text) {
    const std::size_t end = text.find(']');
    if (!text.starts_with('[') || text.starts_with("[/") || end == text.npos) return 0;
    const std::string_view inside = text.substr(1, end - 1);
    // "[hello]" has no "=" and stays plain text. In "[a[b=1]" the first bracket is plain and the
    // tag begins at the second.
    return inside.find('[') == inside.npos && inside.find('=') != inside.npos ? end + 1 : 0;
}

}  // namespace

std::optional<std::vector<RichSegment>> parseRichText(std::string_view markup) {
    std::vector<RichSegment> segments;
    const auto broken = [&](std::string_view rest, const char* fault) {
        ink::log::warning("rich text dropped: ", fault, " at byte ", markup.size() - rest.size(), " of ",
                          markup.size());
        return std::nullopt;
    };
    for (std::string_view rest = markup; !rest.empty();) {
        // Gathers everything up to the next real tag. The search resumes one byte further each
        // time, so a bracket that opens no tag can't stall it.
        std::size_t plain = 0;
        while (plain < rest.size() && tagLength(rest.substr(plain)) == 0)
            plain = std::min(rest.find('[', plain + 1), rest.size());
        if (plain > 0) {
            segments.push_back({.text = literal(rest.substr(0, plain))});
            rest.remove_prefix(plain);
            continue;
        }
        RichSegment segment;
        const std::size_t start = tagLength(rest);
        const std::string closing = "[/" + std::string(readTag(rest.substr(1, start - 2), segment)) + "]";
        // Takes the first match. Other tags in between aren't parsed but remain as words, so tags
        // don't nest.
        const std::size_t end = rest.find(closing, start);
        if (end == rest.npos) return broken(rest, "a tag that never closes");
        segment.text = literal(rest.substr(start, end - start));
        if (segment.text.empty() && segment.picture.empty()) return broken(rest, "neither words nor a picture");
        // Checked only when there are no words, since only then is the picture shown.
        if (segment.text.empty() && !isOurs(segment.picture)) return broken(rest, "a picture that isn't the game's");
        segments.push_back(std::move(segment));
        rest.remove_prefix(end + closing.size());
    }
    return segments;
}

}  // namespace shanhe
