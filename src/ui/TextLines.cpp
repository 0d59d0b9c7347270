/*
 * Stacks labels downwards, cutting `length` characters off the front for as long as what remains
 * measures wider than `length * size`, which is 320 with the defaults.
 */
#include "ui/TextLines.h"

#include "base/Utf8.h"
#include "nodes/Label.h"

namespace shanhe {

ink::Group& newlineTTF(ink::Node& parent, const TextLines& lines) {
    auto& group = parent.add<ink::Group>().anchored(0, 0);
    float y = 0;
    const auto addLine = [&](std::string text) -> ink::Label& {
        y -= lines.size + lines.spaceLine;
        return group.add<ink::Label>(std::move(text), lines.size).tinted(lines.color).anchored(0, 0.5f).at(0, y);
    };
    const float most = static_cast<float>(lines.length) * lines.size;
    ink::Label* line = &addLine(lines.text);
    while (lines.length > 0 && line->size().width > most) {
        const std::string rest = line->text();
        line->setText(ink::utf8::substring(rest, 1, lines.length));
        const std::string next = rest.substr(line->text().size());
        // Wide letters can make even the last few characters wider than `most`; nothing follows
        // them, so the loop has to end here.
        if (next.empty()) break;
        line = &addLine(next);
    }
    return group;
}

}  // namespace shanhe
