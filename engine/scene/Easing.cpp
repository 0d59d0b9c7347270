/*
 * Curves that turn the even progress of a tween into an uneven one. They keep no state, and each
 * leads from 0 to 1, give or take float rounding.
 */
#include <cmath>
#include <numbers>

#include "scene/Action.h"

namespace ink {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

}

float linear(float t) {
    return t;
}
float sineIn(float t) {
    return 1 - std::cos(t * kPi / 2);
}
float sineOut(float t) {
    return std::sin(t * kPi / 2);
}
float sineInOut(float t) {
    return (1 - std::cos(t * kPi)) / 2;
}

// Dips below 0 before it rises: at 0.5 it gives about -0.09.
float backIn(float t) {
    constexpr float kOvershoot = 1.70158f;
    return t * t * ((kOvershoot + 1) * t - kOvershoot);
}
float backOut(float t) {
    return 1 - backIn(1 - t);
}

float exponentialIn(float t) {
    // The power alone would give about 0.001 at 0.
    return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
}
float exponentialOut(float t) {
    return t >= 1 ? 1 : 1 - std::pow(2.0f, -10 * t);
}

// Four pieces of one parabola, shifted so that neighbours meet at 1.
float bounceOut(float t) {
    constexpr float kStrength = 7.5625f, kPart = 2.75f;
    if (t < 1 / kPart) return kStrength * t * t;
    if (t < 2 / kPart) return t -= 1.5f / kPart, kStrength * t * t + 0.75f;
    if (t < 2.5f / kPart) return t -= 2.25f / kPart, kStrength * t * t + 0.9375f;
    return t -= 2.625f / kPart, kStrength * t * t + 0.984375f;
}
float bounceIn(float t) {
    return 1 - bounceOut(1 - t);
}

}  // namespace ink
