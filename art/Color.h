#pragma once

#include <algorithm>
#include <string>

namespace art {

struct Color {
    double r = 0, g = 0, b = 0, a = 1;

    constexpr Color alpha(double value) const { return {r, g, b, value}; }
};

constexpr Color rgb(unsigned hex, double alpha = 1) {
    return {(hex >> 16 & 255) / 255.0, (hex >> 8 & 255) / 255.0, (hex & 255) / 255.0, alpha};
}

inline Color mix(const Color& from, const Color& to, double t) {
    t = std::clamp(t, 0.0, 1.0);
    return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
            from.a + (to.a - from.a) * t};
}

inline Color lit(const Color& color, double factor) {
    return {std::clamp(color.r * factor, 0.0, 1.0), std::clamp(color.g * factor, 0.0, 1.0),
            std::clamp(color.b * factor, 0.0, 1.0), color.a};
}

/// "#rrggbb" or a name of the house palette: ink, gold, paper, red, black, white, wei, shu, wu, qun, ren, gui.
Color colorNamed(const std::string& name);

}  // namespace art
