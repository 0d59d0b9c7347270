/*
 * Paints glows, sparks, rings, beams, smoke and plain or shaded fills, each as one still or one
 * frame of an animation. A painter reads its settings from the picture's params, with a default
 * for each. Most then hand Canvas::fill a function that turns a point into a level of light, and
 * that level into a colour and an alpha. Moving effects first turn frame and count into a phase,
 * so a frame depends on its own params and not on an earlier one. The table at the end ties each
 * painter to a name, and effectKinds hands that table out.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Text.h"
#include "Families.h"

namespace art {

namespace {

struct Polar {
    float radius;  ///< 0 in the middle, 1 at the nearer edge
    // In radians as std::atan2 gives it, from -pi to pi, with 0 towards positive x.
    float angle;
};

// Divides by half the shorter side, so points beyond the nearer edge pass 1: in a picture 200 wide
// and 100 high, the middle of the right edge has radius 2. Callers that raise 1 - radius to a
// power clamp it at 0 first.
Polar polar(const Canvas& canvas, float x, float y) {
    const float dx = x - canvas.width() / 2, dy = y - canvas.height() / 2;
    return {std::sqrt(dx * dx + dy * dy) / (std::min(canvas.width(), canvas.height()) / 2), std::atan2(dy, dx)};
}

/// How far an animation has come, from 0 for its first frame to just under 1.
float phaseOf(const Picture& picture) {
    // Frames count from 1: with a count of 4 they give 0, 0.25, 0.5 and 0.75. Without either param
    // the phase is 0. The count is a divisor, so it has to be above 0.
    const int count = picture.params.value("count", 1);
    return static_cast<float>(picture.params.value("frame", 1) - 1) / static_cast<float>(count);
}

// Both branches meet at the plain tint when level is 0.6, so no seam shows. Below that the colour
// comes from the lit tint, above it runs to a warm white; 0.8 is halfway there. Level should stay
// within 0 to 1.
Color heat(const Color& tint, float level) {
    return level < 0.6f ? mix(lit(tint, 0.7f), tint, level / 0.6f)
                        : mix(tint, {1, 0.97f, 0.88f, 1}, (level - 0.6f) / 0.4f);
}

/// Soft round light.
void paintGlow(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "gold"));
    const float power = picture.params.value("power", 2.2f);
    const bool flat = picture.params.value("flat", false);
    canvas.fill(canvas.all(), [&](float x, float y) {
        // Measures each axis against its own side, so with "flat" the light becomes an ellipse
        // that touches all four edges, where the other way gives a circle.
        const float dx = (x / canvas.width() - 0.5f) * 2, dy = (y / canvas.height() - 0.5f) * 2;
        const float out = flat ? std::sqrt(dx * dx + dy * dy) : polar(canvas, x, y).radius;
        // The clamp keeps a negative base out of std::pow, which would give NaN for a broken power
        // such as 2.2. Halfway out the default power leaves 0.5^2.2, about 0.22; a higher power
        // draws the light in.
        const float level = std::pow(std::max(0.0f, 1 - out), power);
        return heat(tint, level).alpha(level);
    });
}

/// A spark with rays, whose light turns and pulses through its frames.
void paintSpark(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "#ffa83c"));
    const float phase = phaseOf(picture), rays = picture.params.value("rays", 4.0f);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const Polar at = polar(canvas, x, y);
        // Swings between 0.6 and 1 through one whole sine, so the brightness of the last frame
        // leads back to the first.
        const float flicker = 0.8f + 0.2f * std::sin(phase * 6.2832f);
        // The absolute cosine peaks once every 2 pi / rays, so 4 rays stand a quarter turn apart.
        // The power of 26 narrows each peak to a thin ray.
        const float ray = std::pow(std::abs(std::cos((at.angle + phase * 3.1416f / rays) * rays / 2)), 26.0f);
        const float fade = std::max(0.0f, 1 - at.radius);
        // Core, rays and haze all carry fade, so each dies out at radius 1. The sum can pass 1, as
        // the core alone gives 1.5 in the middle at full flicker; hence the clamps below.
        const float level = std::pow(fade, 4.0f) * 1.5f * flicker + ray * fade * fade * 0.7f +
                            0.18f * fade * cloud(x / 9 + phase * 3, y / 9, canvas.seed(), 3);
        return heat(tint, std::min(1.0f, level)).alpha(std::min(1.0f, level));
    });
}

/// A widening ring of light.
void paintRing(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "gold"));
    const float phase = phaseOf(picture);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const Polar at = polar(canvas, x, y);
        // Grows from 0.35 towards 0.85; at phase 0.5 it is 0.6.
        const float radius = 0.35f + 0.5f * phase;
        // Two bell curves: the main ring falls to 1/e at 0.07 from its radius, and a weaker, wider
        // one follows at 0.7 of that radius.
        const float level = std::exp(-std::pow((at.radius - radius) / 0.07f, 2.0f)) +
                            0.4f * std::exp(-std::pow((at.radius - radius * 0.7f) / 0.12f, 2.0f));
        // Dims slowly at first: a phase of 0.5 still keeps 0.75. The last factor takes the light
        // out between 0.85 and 1. The colour below uses level rather than alpha, so the ring keeps
        // its heat while it fades.
        const float alpha = level * (1 - phase * phase) * smooth(1, 0.85f, at.radius);
        return heat(tint, std::min(1.0f, level * 0.9f)).alpha(std::min(1.0f, alpha));
    });
}

/// Beams that a light throws all around: the sun behind a victory.
void paintRays(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "#ffb040"));
    const float beams = picture.params.value("rays", 12.0f);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const Polar at = polar(canvas, x, y);
        // Every other beam is shorter, and none has a hard edge.
        const float wave = std::cos(at.angle * beams), other = std::cos(at.angle * beams / 2);
        // At the peaks of wave, other is 1 and -1 by turns, so with 12 beams the one at angle 0
        // reaches 1 and the next, at 30 degrees, 0.44. As reach stays at 0.44 or more, it can be a
        // divisor below.
        const float reach = 0.72f + 0.28f * other;
        const float beam = smooth(-0.25f, 0.55f, wave) * std::max(0.0f, 1 - at.radius / reach);
        const float core = std::pow(std::max(0.0f, 1 - at.radius), 5.0f);
        const float level = std::min(1.0f, beam * 0.75f + core);
        return heat(tint, level).alpha(level);
    });
}

/// A flash from which splinters of light fly out.
void paintBurst(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "#ffb040"));
    const float phase = phaseOf(picture), rays = picture.params.value("rays", 9.0f);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const Polar at = polar(canvas, x, y);
        // The square root makes the front fast at first and then slow: 0.15 at phase 0, already
        // 0.55 at 0.25, and near 0.95 at the end.
        const float front = 0.15f + 0.8f * std::sqrt(phase);
        // The band of light is centred 0.12 behind the front and 0.22 wide to each side, so
        // splinters reach 0.1 past the front.
        const float splinter = std::pow(std::abs(std::cos(at.angle * rays / 2)), 18.0f) *
                               smooth(0.22f, 0, std::abs(at.radius - front + 0.12f));
        // The flash is gone once phase passes 1 / 1.8, about 0.56; from then on only splinters and
        // ring remain.
        const float flash =
            std::pow(std::max(0.0f, 1 - at.radius / 0.8f), 2.5f) * std::max(0.0f, 1 - phase * 1.8f) * 1.6f;
        const float ring = 0.6f * std::exp(-std::pow((at.radius - front * 0.8f) / 0.05f, 2.0f));
        // Near the end splinters can reach past radius 1, so the last factor fades them out from
        // 0.9 on instead of letting them run into the edge.
        const float level = std::min(1.0f, flash + (splinter + ring) * (1 - phase)) * smooth(1, 0.9f, at.radius);
        return heat(tint, level).alpha(level);
    });
}

/// Light that runs around a square's edge. Reads: side (of the square, as a part of the picture).
void paintGleam(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "#ffc860"));
    const float phase = phaseOf(picture), side = picture.params.value("side", 0.74f);
    canvas.fill(canvas.all(), [&](float x, float y) {
        // Folds the picture into one quarter, 0 in the middle and 1 at the edges, so one corner's
        // sum serves all four.
        const float dx = std::abs(x / canvas.width() * 2 - 1), dy = std::abs(y / canvas.height() * 2 - 1);
        constexpr float corner = 0.12f;
        // Distance to a square with rounded corners, negative inside. Well inside, both maxima are
        // 0 and it stays at -corner, so there the plain distance to the nearest side takes over.
        const float out = std::hypot(std::max(0.0f, dx - side + corner), std::max(0.0f, dy - side + corner)) - corner;
        const float inner = std::max(dx, dy) - side;
        const float distance = out > -corner ? out : inner;
        // Light reaches further outwards than inwards. With side 0.74, a point at dx 0.84, dy 0
        // lies 0.10 outside and gets 1/e, about 0.37.
        const float edge = std::exp(-std::pow(distance / (distance > 0 ? 0.10f : 0.03f), 2.0f));
        // Two lights chase each other.
        const float turn = polar(canvas, x, y).angle / 3.1416f + 1 - phase;
        // A round adds 2 to turn and the cosine repeats every 1, hence two lights. A full run
        // moves each onto the other's place, half a round on, so the frames loop.
        const float light = std::pow(0.5f + 0.5f * std::cos(turn * 6.2832f), 4.0f);
        const float level = edge * (0.25f + 0.75f * light);
        return heat(tint, level).alpha(level);
    });
}

/// A puff of ink or smoke that spreads and thins out.
void paintSmoke(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color tint = colorNamed(picture.params.value("color", "ink"));
    const float phase = phaseOf(picture);
    canvas.fill(canvas.all(), [&](float x, float y) {
        const Polar at = polar(canvas, x, y);
        // Scaling by the size spans 5 noise units across any picture, so the puff keeps its look
        // when enlarged. Phase shifts the noise, which makes the smoke churn.
        const float body = cloud(x / canvas.width() * 5, y / canvas.height() * 5 + phase, canvas.seed(), 5);
        // The noise bends the radius and so frays the rim: a body of 0.8 counts as 0.33 further
        // out.
        const float edge = smooth(1, 0.25f, at.radius + (body - 0.5f) * 1.1f);
        // The lower threshold climbs from 0.25 towards 0.55, so thin parts vanish before dense
        // ones, while the last factor brings the whole down towards 0.3.
        return lit(tint, 0.7f + body)
            .alpha(edge * smooth(0.25f + phase * 0.3f, 0.85f, body + 0.2f) * (1 - phase * 0.7f));
    });
}

// Two curves, out along the top and back below, close a leaf shape. All points are parts of width
// and height, so it stretches with the picture.
void paintPetal(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double w = picture.width, h = picture.height;
    const Mask petal = canvas.shape([&](cairo_t* c) {
        cairo_move_to(c, w * 0.1, h * 0.75);
        cairo_curve_to(c, w * 0.1, h * 0.2, w * 0.55, h * 0.05, w * 0.9, h * 0.2);
        cairo_curve_to(c, w * 0.95, h * 0.6, w * 0.6, h * 0.95, w * 0.1, h * 0.75);
        cairo_fill(c);
    });
    canvas.lay(petal, materialNamed(picture.params.value("material", "flame")), static_cast<float>(h) * 0.2f);
}

// The colour's own alpha plays no part; opacity alone sets it. cairo_paint covers the whole clip,
// not just the picture's width and height.
void paintSolid(cairo_t* cr, const Picture& picture) {
    const Color color = colorNamed(picture.params.value("color", "white"));
    cairo_set_source_rgba(cr, color.r, color.g, color.b, picture.params.value("opacity", 1.0));
    cairo_paint(cr);
}

/// From one colour to clear, downwards, outwards ("vignette") or towards both "sides"; "bust" keeps head and chest, and
/// lets what leaves the picture beside them fade.
void paintShade(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Color color = colorNamed(picture.params.value("color", "black"));
    const float opacity = picture.params.value("opacity", 0.8f);
    const std::string way = picture.params.value("way", "down");
    canvas.fill(canvas.all(), [&](float x, float y) {
        const float u = x / canvas.width(), v = y / canvas.height();
        // A direction names where the colour fades to: "right" is full at the left edge. "down"
        // has no branch of its own and takes the last one, as does an unknown word. "bust" widens
        // its side fade from 5% at the top to 17% at the bottom. "vignette" stays clear up to
        // about 0.28 from the middle and is full in the corners, where 0.707 * 1.6 passes 1.1.
        const float level = way == "up"      ? v
                            : way == "right" ? 1 - u
                            : way == "left"  ? u
                            : way == "sides" ? smooth(0, 0.08f, std::min(u, 1 - u))
                            : way == "bust"  ? smooth(0, 0.05f + 0.12f * v, std::min(u, 1 - u)) * smooth(0, 0.04f, v) *
                                                  smooth(0, 0.08f, 1 - v)
                            : way == "vignette" ? smooth(0.45f, 1.1f, std::hypot(u - 0.5f, v - 0.5f) * 1.6f)
                                                : 1 - v;
        return color.alpha(opacity * level);
    });
}

/// Stands in for a picture that nobody has made yet, and says so.
void paintPlaceholder(cairo_t* cr, const Picture& picture) {
    for (int i = 0; i < 64; ++i) {
        // Column plus row decides the shade: i = 19 is column 3 in row 2, an odd sum, so dark.
        const bool even = (i % 8 + i / 8) % 2 == 0;
        cairo_set_source_rgb(cr, even ? 0.85 : 0.15, even ? 0.1 : 0.05, even ? 0.55 : 0.12);
        cairo_rectangle(cr, i % 8 * picture.width / 8, std::floor(i / 8.0) * picture.height / 8, picture.width / 8,
                        picture.height / 8);
        cairo_fill(cr);
    }
    // The caption says that the picture is missing. Each square's fill has used up its path, so
    // the white fill below touches the letters alone.
    textPath(cr, "缺图", picture.height * 0.36, picture.width / 2, picture.height / 2);
    cairo_set_source_rgb(cr, 1, 1, 1);
    cairo_fill(cr);
}

// The painters have internal linkage, so a new one can be reached from outside only through a row
// here.
constexpr Kind kKinds[] = {{"glow", paintGlow},
                           {"spark", paintSpark},
                           {"ring", paintRing},
                           {"rays", paintRays},
                           {"burst", paintBurst},
                           {"gleam", paintGleam},
                           {"smoke", paintSmoke},
                           {"petal", paintPetal},
                           {"solid", paintSolid},
                           {"shade", paintShade},
                           {"placeholder", paintPlaceholder}};

}  // namespace

// The table has static storage, so the span stays valid for the whole run.
std::span<const Kind> effectKinds() {
    return kKinds;
}

}  // namespace art
