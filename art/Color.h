#pragma once

#include <algorithm>
#include <string>

namespace art {

struct Color {
    float r = 0, g = 0, b = 0, a = 1;
};

constexpr Color rgb(unsigned hex, float alpha = 1) {
    return {static_cast<float>(hex >> 16 & 255) / 255, static_cast<float>(hex >> 8 & 255) / 255,
            static_cast<float>(hex & 255) / 255, alpha};
}

inline Color mix(const Color& from, const Color& to, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
            from.a + (to.a - from.a) * t};
}

inline Color lit(const Color& color, float factor) {
    return {std::clamp(color.r * factor, 0.0f, 1.0f), std::clamp(color.g * factor, 0.0f, 1.0f),
            std::clamp(color.b * factor, 0.0f, 1.0f), color.a};
}

inline Color withAlpha(Color color, float alpha) {
    color.a = alpha;
    return color;
}

/// "#rrggbb" or a name of the house palette: ink, gold, paper, red, black, white, wei, shu, wu, qun, ren, gui.
Color colorNamed(const std::string& name);

}  // namespace art
