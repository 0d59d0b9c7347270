#pragma once

#include <string>

#include "scene/Node.h"

namespace shanhe {

struct HighLightMask {
    std::string img = "xsjc_1.png";
    ink::Vec2 pos{};
    float scaleX = 1, scaleY = 1;
    float rotation = 0;
};

/// How dark a spotlight's veil is; 0 leaves it unseen.
inline constexpr float MASK_OPACITY = 0;

/// Hangs a veil over the whole screen that is open where the mask lies.
ink::Node& globalHighLight(ink::Node& parent, const HighLightMask& mask, float opacity = MASK_OPACITY);

}  // namespace shanhe
