/*
 * Paints shapes of light, found by name through a table. Halo, ring, rays, beam and bubble give a
 * brightness for a point, mostly from its distance to the middle or to an axis. Shell and rune
 * stroke outlines with cairo and let the frame make them glow, and shell also passes a function
 * that says where the light is stronger. Movement comes from the layer's time and its drifting
 * noise, variety from its seed.
 */
#include "../../Shapes.h"
#include "Spell.h"

#include <cmath>
#include <numbers>

namespace art::spell {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// 1 at 0 and about 0.37 at 1 or -1, so what callers divide by is the distance at which the light
// has dropped to that.
float bell(float x) {
    return std::exp(-x * x);
}

/// Soft light.
void halo(Frame& frame, const Layer& layer) {
    frame.shine(layer.tint(), [](float x, float y) {
        const float out = 1 - std::hypot(x, y);
        // The test is needed because the square would grow again outside the circle.
        return out > 0 ? 1.6f * out * out : 0;
    });
}

/// A circle drawn with a brush full of light, which runs outwards. Reads: width.
void ring(Frame& frame, const Layer& layer) {
    const float width = layer.number("width", 0.16f);
    frame.shine(layer.tint(), [&](float x, float y) {
        const float d = std::hypot(x, y);
        if (d > 1 || d < 0.3f) return 0.0f;
        // Noise is read by direction, not by angle, so the circle closes without a seam. The early
        // return above keeps d away from 0. With width 0.16 the thickness starts at 0.072 and
        // grows with the noise.
        const float u = x / d, v = y / d, thick = width * (0.45f + noise(u * 1.6f + 9, v * 1.6f + 9, layer.seed));
        const float side = (0.92f - d) / thick;
        if (side < -0.4f || side > 2) return 0.0f;
        const float hair = noise(d * 40, noise(u * 2, v * 2, layer.seed) * 9, layer.seed + 3);
        return smooth(-0.4f, 0, side) * std::exp(-side * 2.2f) * smooth(side * 0.5f, 0.6f + side * 0.4f, hair + 0.35f) *
               2.4f;
    });
}

/// Light that bursts in all directions. Reads: count.
void rays(Frame& frame, const Layer& layer) {
    // The directions trace a circle of twice this radius through the noise, 2 * count around. That
    // is 24 for a count of 12, which leaves room for about that many bright stretches with dark
    // ones between.
    const float density = layer.number("count", 12) / (2 * kPi);
    frame.shine(layer.tint(), [&](float x, float y) {
        const float d = std::hypot(x, y);
        // The middle has no direction to divide out, so it gets a fixed level.
        if (d > 1 || d < 0.001f) return d < 1 ? 3.0f : 0.0f;
        const float ray = noise(x / d * density * 2 + 31, y / d * density * 2 + 17, layer.seed);
        const float fade = 1 - d;
        return smooth(0.45f, 0.85f, ray) * fade * 1.8f + 2.5f * fade * fade * fade * fade;
    });
}

/// A pillar of light. Reads: width.
void beam(Frame& frame, const Layer& layer) {
    const float width = layer.sliding("width", 0.3f), top = -1.6f;
    frame.shine(layer.tint(), [&](float x, float y) {
        const float side = x / width;
        if (std::abs(side) > 3 || y > 1) return 0.0f;
        const float streaks = 0.45f + layer.drifting(side * 4, y * 0.7f, 0, -3, 2);
        const float tall = smooth(top, -0.4f, y) * smooth(1, 0.8f, y);
        // The pool of light at the foot is added after the fade, so the fade at the lower end does
        // not dim it.
        const float foot = 0.8f * bell((y - 0.82f) / 0.07f) * bell(side * 0.8f);
        return (bell(side * 1.4f) * streaks + 0.8f * bell(side * 4)) * tall + foot;
    });
}

/// A ball of thin, bright skin round whom it guards. Reads: cells (how many scales it has).
void bubble(Frame& frame, const Layer& layer) {
    const float cells = layer.number("cells", 0);
    frame.shine(layer.tint(), [&](float x, float y) {
        const float d = std::hypot(x, y);
        if (d > 1) return 0.0f;
        // The ninth power keeps the inside clear: 0.002 at half the radius, 0.63 at 0.95.
        const float edge = smooth(1, 0.95f, d), skin = std::pow(d, 9.0f);
        float level = edge * (0.03f + 1.3f * skin);
        level += 1.4f * edge * bell((std::hypot(x + 0.4f, y + 0.5f)) / 0.22f);
        if (cells > 0) {
            // Rows of scales, wider towards the middle as on a ball.
            const float bulge = std::sqrt(std::max(0.05f, 1 - d * d * 0.8f));
            const float row = std::floor(y / bulge * cells), shift = std::fmod(std::abs(row), 2) * 0.5f;
            const float u = x / bulge * cells + shift - std::floor(x / bulge * cells + shift) - 0.5f;
            const float v = y / bulge * cells - row;
            // A slanting band of light that starts at -2.4 and ends at 2.4. On the ball x + y / 2
            // stays within 1.12, so the band is out of sight at both ends and a loop shows no
            // jump.
            const float sweep = bell((x + y * 0.5f + 2.4f - 4.8f * layer.t) / 0.35f);
            // Lights an arc at 0.62 from the middle of the cell's upper edge, which makes the
            // rounded rim of a scale.
            level += edge * bell((std::hypot(u, v) - 0.62f) / 0.1f) * (0.08f + 1.3f * sweep);
        }
        return level;
    });
}

/// Light along the edge of a card, which a gleam runs round. Reads: width, scales (armour inside).
void shell(Frame& frame, const Layer& layer) {
    const Tint tint = layer.tint();
    const Box card{-0.74, -1, 1.48, 2};
    const double width = layer.number("width", 0.05f);
    const float angle = 2 * kPi * layer.t;
    const auto gleam = [=](float x, float y) {
        // Compares the place with a direction that turns once. Taking the absolute value below
        // gives two gleams opposite each other: on the left and right edges at t = 0, on the top
        // and bottom at a quarter.
        const float near = x / 0.74f * std::cos(angle) + y * std::sin(angle);
        return 0.5f + 2.2f * smooth(0.55f, 1.1f, std::abs(near));
    };
    frame.glow(tint,
               [&](cairo_t* cr) {
                   shieldBox(cr, card);
                   cairo_set_line_width(cr, width);
                   cairo_stroke(cr);
               },
               {.core = 1.3f, .halo = 1.5f, .spread = 0.07f, .where = gleam});
    if (!layer.params.value("scales", false)) return;
    // On the card x / 2 + y stays within 1.37, so the gleam begins and ends beyond its corners.
    const float sweep = -1.9f + 3.8f * layer.t;
    frame.glow(tint,
               [&](cairo_t* cr) {
                   shieldBox(cr, card.inset(0.06));
                   cairo_clip(cr);
                   for (int row = -7; row < 8; ++row)
                       for (double x = -0.8 + (row & 1) * 0.1; x < 0.9; x += 0.2) {
                           cairo_new_sub_path(cr);
                           cairo_arc(cr, x, row * 0.14, 0.1, 0, std::numbers::pi);
                           cairo_set_line_width(cr, 0.03);
                           cairo_stroke(cr);
                       }
               },
               {.core = 1.2f, .halo = 0.8f, .spread = 0.05f, .where = [=](float x, float y) {
                    return bell((x * 0.5f + y - sweep) / 0.32f);
                }});
}

/// A circle of signs as wizards draw it: the eight trigrams between two rings.
void rune(Frame& frame, const Layer& layer) {
    frame.glow(layer.tint(),
               [&](cairo_t* cr) {
                   const auto circle = [&](double radius, double width) {
                       cairo_new_sub_path(cr);
                       cairo_arc(cr, 0, 0, radius, 0, 2 * std::numbers::pi);
                       cairo_set_line_width(cr, width);
                       cairo_stroke(cr);
                   };
                   circle(0.93, 0.035);
                   circle(0.62, 0.025);
                   // One bit for each line, lowest bit innermost: 1 is a whole line, 0 a broken
                   // one. So 7 is three whole lines, and 3 is broken only on the outside. Signs
                   // opposite each other add up to 7, so each is the other's reverse.
                   constexpr std::array kTrigrams{7, 3, 5, 1, 0, 4, 2, 6};
                   // Flat ends keep the gap of a broken line at its full 0.06. The width is set
                   // after the circles, because they leave their own behind.
                   cairo_set_line_cap(cr, CAIRO_LINE_CAP_BUTT);
                   cairo_set_line_width(cr, 0.045);
                   for (size_t i = 0; i < kTrigrams.size(); ++i) {
                       cairo_save(cr);
                       cairo_rotate(cr, static_cast<double>(i) * std::numbers::pi / 4);
                       for (int line = 0; line < 3; ++line) {
                           const double y = -0.7 - line * 0.075;
                           const bool whole = kTrigrams[i] >> line & 1;
                           cairo_move_to(cr, -0.13, y);
                           cairo_line_to(cr, whole ? 0.13 : -0.03, y);
                           if (!whole) {
                               cairo_move_to(cr, 0.03, y);
                               cairo_line_to(cr, 0.13, y);
                           }
                           cairo_stroke(cr);
                       }
                       cairo_restore(cr);
                   }
               },
               {.core = 1.3f, .halo = 1.4f, .spread = 0.07f});
}

constexpr Motif kMotifs[] = {{"halo", halo},     {"ring", ring},   {"rays", rays}, {"beam", beam},
                             {"bubble", bubble}, {"shell", shell}, {"rune", rune}};

}  // namespace

std::span<const Motif> lightMotifs() {
    return kMotifs;
}

}  // namespace art::spell
