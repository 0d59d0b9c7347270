#pragma once

#include "nodes/Label.h"

namespace shanhe {

/// Breaks a text at the width of its room, and draws it smaller until all of it fits, though never too small to read.
inline ink::Label& fitText(ink::Label& label, ink::Size room) {
    constexpr float kLeast = 11;
    label.wrapped(room.width);
    while (label.size().height > room.height && label.fontSize() > kLeast) label.fontSize(label.fontSize() - 0.5f);
    return label;
}

}  // namespace shanhe
