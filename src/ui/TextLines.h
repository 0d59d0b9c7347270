#pragma once

#include <string>

#include "nodes/Fluent.h"

namespace shanhe {

struct TextLines {
    std::string text;
    float size = 20;
    /// Characters a line.
    int length = 16;
    ink::Color color = ink::kWhite;
    float spaceLine = 1;
};
/// Left-aligned lines of equally many characters, the first one just below the node's position.
ink::Group& newlineTTF(ink::Node& parent, const TextLines& lines);

}  // namespace shanhe
