#include "Spell.h"

#include <cmath>
#include <numbers>

namespace art::spell {
namespace {

float bell(float x) {
    return std::exp(-x * x);
}

/// What is lit: a card, or a disc when its corners are as round as it is wide. Reads: box (half its width and height),
/// corner.
class Outline {
 public:
    explicit Outline(const Layer& layer)
        : half_(layer.params.value("box", std::array<float, 2>{0.75f, 1.14f})),
          corner_(layer.number("corner", 0.09f)) {}

    /// How far outside a point lies; less than 0 within.
    float outside(float x, float y) const {
        const float dx = std::abs(x) - half_[0] + corner_, dy = std::abs(y) - half_[1] + corner_;
        return std::hypot(std::max(dx, 0.0f), std::max(dy, 0.0f)) + std::min(std::max(dx, dy), 0.0f) - corner_;
    }
    float halfWidth() const { return half_[0]; }
    float halfHeight() const { return half_[1]; }

 private:
    std::array<float, 2> half_;
    float corner_;
};

/// Light along the edge, most of it outside, with gleams that run round it. Reads: width, gleams, gaps (where badges
/// sit on the edge: their direction and half their width, in degrees).
void rim(Frame& frame, const Layer& layer) {
    const Outline outline(layer);
    const float width = layer.number("width", 0.035f), gleams = layer.number("gleams", 2);
    const auto gaps = layer.params.value("gaps", std::vector<std::array<float, 2>>{});
    const auto open = [&gaps](float x, float y) {
        float light = 1;
        for (const auto& [way, half] : gaps) {
            const float off = std::remainder(std::atan2(y, x) * 180 / std::numbers::pi_v<float> - way, 360.0f);
            light *= smooth(half * 0.85f, half * 1.25f, std::abs(off));
        }
        return light;
    };
    frame.shine(layer.tint(), [&](float x, float y) {
        const float d = outline.outside(x, y);
        if (d > width * 7 || d < -width * 2) return 0.0f;
        const float way = std::atan2(y / outline.halfHeight(), x / outline.halfWidth());
        const float wave = 0.5f + 0.5f * std::cos(gleams * way - 2 * std::numbers::pi_v<float> * layer.t);
        const float gleam = (0.35f + 1.9f * std::pow(wave, 5.0f)) * open(x, y);
        if (d < 0) return gleam * 2.2f * bell(d / width * 1.8f);
        return gleam * (1.5f * bell(d / width) + 0.7f * std::exp(-d / (width * 2.2f)));
    });
}

/// Flames that cling to the shape from outside and rise. Reads: reach, speed, fine, calm (how even they are).
void aura(Frame& frame, const Layer& layer) {
    const Outline outline(layer);
    const float reach = layer.number("reach", 0.22f), speed = layer.number("speed", 2), fine = layer.number("fine", 1);
    const float calm = layer.number("calm", 0);
    frame.shine(layer.tint(), [&](float x, float y) {
        const float d = outline.outside(x, y);
        if (d > reach || d < -0.04f) return 0.0f;
        const float lick = layer.drifting(x * 5 * fine, y * 3 * fine, 0, -speed, 3);
        const float body = 1 - std::max(d, 0.0f) / reach + (lick - 0.62f) * 2.4f * (1 - calm);
        return std::pow(smooth(0, 1.1f, body), 1.6f) * smooth(-0.04f, 0.02f, d) * smooth(reach, reach * 0.6f, d) * 2.4f;
    });
}

/// A band of light that sweeps over the shape from the upper left. Reads: width.
void sheen(Frame& frame, const Layer& layer) {
    const Outline outline(layer);
    const float width = layer.number("width", 0.2f),
                far = outline.halfWidth() + 0.5f * outline.halfHeight() + 2 * width;
    const float now = far * (2 * layer.t - 1);
    frame.shine(layer.tint(), [&](float x, float y) {
        const float inside = smooth(0.01f, -0.03f, outline.outside(x, y));
        if (inside <= 0) return 0.0f;
        const float side = x + 0.5f * y - now;
        return inside * (0.9f * bell(side / width) + 0.8f * bell((side + 2.1f * width) / (width * 0.22f)));
    });
}

constexpr Motif kMotifs[] = {{"rim", rim}, {"aura", aura}, {"sheen", sheen}};

}  // namespace

std::span<const Motif> rimMotifs() {
    return kMotifs;
}

}  // namespace art::spell
