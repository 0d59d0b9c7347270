/*
 * Paints forces such as fire, smoke, lightning and wind, each as a function from a frame and a
 * layer that a table finds by name. Flame, blast, mist and slash work out a level of light or
 * cover for a point, while bolt, cracks and gust stroke paths with cairo and let the frame make
 * them glow. Bolt and cracks share one way of breaking a line and one way of stroking it thinner
 * towards its end. Chance comes from the layer's seed, so the same layer at the same moment gives
 * the same picture.
 */
#include "Spell.h"

#include <cmath>
#include <numbers>

namespace art::spell {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

/// Fire that licks upwards. Reads: wide (a wall of it), speed, fine (how small its tongues are).
void flame(Frame& frame, const Layer& layer) {
    const bool wide = layer.params.value("wide", false);
    const float speed = layer.number("speed", 3), fine = layer.number("fine", 1);
    frame.shine(layer.tint(), [&](float x, float y) {
        // Height in the flame: 0 at y = 0.9 and 1 at y = -0.9. For a wall the foot curves up at
        // the sides, to y = 0.4 at x = 1.
        const float tall = ((wide ? 0.9f - 0.5f * x * x : 0.9f) - y) / 1.8f;
        if (tall < -0.1f || tall > 1.15f) return 0.0f;
        const float lick = layer.drifting(x * fine * (wide ? 4.2f : 2.8f), y * fine * 1.7f, 0, -speed, 4) - 0.5f;
        // The half width shrinks from 0.67 at the foot to 0.05 at the tip. Heights up to 1.15 get
        // this far, so the base is held at 0: a negative one with a broken exponent would give
        // NaN.
        const float side = std::abs(x), narrow = 0.05f + 0.62f * std::pow(std::max(0.0f, 1 - tall), 0.8f);
        const float wall = smooth(1.05f, 0.6f, side) * (1 - tall * 1.4f) + lick * 2.2f * (0.45f + tall) -
                           0.25f * smooth(0.6f, 1, side);
        // The noise weighs more the higher the point, so the foot burns steadily and the tips
        // tear.
        const float body = wide ? wall : 1 - side / narrow + lick * 2.4f * (0.25f + tall) - 0.2f * tall;
        return std::pow(smooth(0.05f, 1, body), 2.2f) * smooth(-0.1f, 0.14f, tall) *
               (wide ? smooth(0.9f, 0.6f, tall) : 1) * 4;
    });
}

/// A ball of fire that bursts, cools and leaves smoke. Reads: smoke (how much).
void blast(Frame& frame, const Layer& layer) {
    // The radius grows fast and then slows: 0.35 at the start, 0.8 at half time, 0.95 at the end.
    const float t = layer.t, radius = 0.35f + 0.6f * (1 - (1 - t) * (1 - t)), smoke = layer.number("smoke", 0.8f);
    // How thick the fire is, and how hot.
    const auto inside = [&](float x, float y) {
        const float d = std::hypot(x, y);
        if (d > 1.3f) return std::pair(0.0f, 0.0f);
        // Shrinking the noise coordinates to 0.65 of their scale makes the billows grow with the
        // ball.
        const float swell = 1 - 0.35f * t, billow = cloud(x * 3.2f * swell, y * 3.2f * swell + 0.5f * t, layer.seed, 5);
        const float thick = smooth(0, 0.5f, 1 - d / radius + (billow - 0.5f) * 1.5f);
        // Both thresholds rise with time, from 0.25 and 0.75 to 0.6 and 0.95, so ever fewer
        // billows stay hot.
        const float heat = thick * smooth(0.25f + 0.35f * t, 0.75f + 0.2f * t, billow + 0.3f * (1 - d / radius));
        return std::pair(thick, heat);
    };
    if (smoke > 0)
        frame.cover([&](float x, float y) {
            const auto [thick, heat] = inside(x, y);
            const Color soot = mix(rgb(0x120b10), rgb(0x6b574c), 0.35f - y * 0.35f + (heat - 0.3f) * 0.4f);
            return soot.alpha(thick * smoke * smooth(0, 0.3f, t));
        });
    frame.shine(layer.tint(), [&](float x, float y) {
        const auto [thick, heat] = inside(x, y);
        // Both terms reach 0 at t = 1, so only the smoke is left at the end.
        return heat * heat * 5 * (1 - t) + thick * 2.5f * std::pow(1 - t, 4.0f);
    });
}

/// Smoke, mist or dust, in puffs that fly as specks do. Reads: puffs, dark (the colour of its shade), thick.
void mist(Frame& frame, const Layer& layer) {
    const std::vector<Speck> puffs = layer.specks(static_cast<int>(layer.number("puffs", 9)));
    const Color light = solid(layer.tint()), dark = solid(layer.tint("dark"), layer.params.contains("dark") ? 1 : 0.3f);
    const float thickness = layer.number("thick", 1);
    frame.cover([&](float x, float y) {
        float density = 0, above = 0;
        for (const Speck& puff : puffs) {
            const float size = puff.size * 3, dx = (x - puff.x) / size, dy = (y - puff.y) / size,
                        near = dx * dx + dy * dy;
            // Beyond this a puff would add at most exp(-6), about 0.0025 of its light.
            if (near > 6) continue;
            const float part = puff.light * std::exp(-near);
            density += part;
            // Sums how far the point lies above the puffs' middles, weighted by their share.
            // Divided by the density below, it lightens the tops and darkens the undersides.
            above -= part * dy;
        }
        // Also keeps the division by the density away from 0.
        if (density < 0.03f) return Color{0, 0, 0, 0};
        const float curl = layer.drifting(x * 2.6f, y * 2.6f, 0.3f, -0.8f, 4);
        // At density 1, a curl of 0.5 gives 1 and full cover, but a curl of 0 gives 0.25 and none,
        // so holes open even in the middle of a puff.
        const float thick = smooth(0.25f, 0.95f, density * (0.25f + curl * 1.5f));
        return mix(dark, light, 0.25f + curl * 0.5f + above / density * 0.45f).alpha(thick * 0.85f * thickness);
    });
}

struct Spot {
    double x, y;
};

/// A line that breaks to the sides, the more the longer it is.
std::vector<Spot> jagged(Spot from, Spot to, double wild, Dice& dice) {
    std::vector<Spot> line{from, to};
    // Four folds turn 2 points into 3, 5, 9 and then 17. Both ends stay exactly where they were.
    for (int fold = 0; fold < 4; ++fold) {
        std::vector<Spot> finer;
        for (size_t i = 0; i + 1 < line.size(); ++i) {
            const Spot a = line[i], b = line[i + 1];
            const double aside = dice.roll(-1, 1) * wild;
            finer.push_back(a);
            // The middle moves at right angles by a share of the segment's own length, at most
            // `wild`, so later folds add ever smaller kinks.
            finer.push_back({(a.x + b.x) / 2 - (b.y - a.y) * aside, (a.y + b.y) / 2 + (b.x - a.x) * aside});
        }
        finer.push_back(line.back());
        line = std::move(finer);
    }
    return line;
}

// Strokes segment by segment, since a cairo stroke has a single line width. The line must not be
// empty and `until` must not exceed 1, or the loop reads past the last point. With 17 points the
// last segment is still about 0.29 of the full width.
void strokeThinning(cairo_t* cr, const std::vector<Spot>& line, double width, double until = 1) {
    const auto count = static_cast<size_t>(static_cast<double>(line.size() - 1) * until);
    for (size_t i = 0; i < count; ++i) {
        cairo_set_line_width(cr, width * (1 - 0.8 * static_cast<double>(i) / static_cast<double>(line.size())));
        cairo_move_to(cr, line[i].x, line[i].y);
        cairo_line_to(cr, line[i + 1].x, line[i + 1].y);
        cairo_stroke(cr);
    }
}

/// Lightning, another one in each frame. Reads: start, hit, width, branches.
void bolt(Frame& frame, const Layer& layer) {
    const auto start = layer.params.value("start", std::array<double, 2>{0, -1.5});
    const auto hit = layer.params.value("hit", std::array<double, 2>{0, 0.85});
    const double width = layer.number("width", 0.09f);
    const int branches = static_cast<int>(layer.number("branches", 4));
    frame.glow(
        layer.tint(),
        [&](cairo_t* cr) {
            // Made inside the drawing function, so drawing the same frame again gives the same
            // bolt, while the next frame's number gives a new one.
            Dice dice(layer.seed + static_cast<uint32_t>(layer.frame) * 31u);
            const std::vector<Spot> line =
                jagged({start[0] + dice.roll(-0.15f, 0.15f), start[1]}, {hit[0], hit[1]}, 0.22, dice);
            strokeThinning(cr, line, width);
            for (int i = 0; i < branches; ++i) {
                // Of 17 points this picks index 2 to 13, so a branch leaves neither from the start
                // nor from the hit.
                const Spot from = line[static_cast<size_t>(dice.roll(0.15f, 0.8f) * static_cast<float>(line.size()))];
                const double reach = std::hypot(hit[0] - start[0], hit[1] - start[1]) * dice.roll(0.15f, 0.35f);
                const double way = std::atan2(hit[1] - start[1], hit[0] - start[0]) + dice.roll(-1, 1);
                strokeThinning(
                    cr, jagged(from, {from.x + std::cos(way) * reach, from.y + std::sin(way) * reach}, 0.25, dice),
                    width * 0.5);
            }
        },
        {.core = 5, .halo = 2.6f, .spread = 0.09f});
}

/// The ground or a shield breaks from the middle. Reads: count.
void cracks(Frame& frame, const Layer& layer) {
    const int count = static_cast<int>(layer.number("count", 7));
    const auto draw = [&](double width) {
        // Copies the width, which is gone once `draw` has returned. The dice start afresh from the
        // seed on each call, so the broad ink and the narrow light follow the same cracks.
        return [=, &layer](cairo_t* cr) {
            Dice dice(layer.seed);
            for (int i = 0; i < count; ++i) {
                // Each crack stays in the first 0.7 of its own sector, so two of them never fall
                // together.
                const double way = (i + dice.roll(0, 0.7f)) * 2 * std::numbers::pi / count, reach = dice.roll(0.6f, 1);
                const std::vector<Spot> line =
                    jagged({0, 0}, {std::cos(way) * reach, std::sin(way) * reach}, 0.2, dice);
                // Starts with 3 of the 16 segments and is complete from about t = 0.27.
                strokeThinning(cr, line, width, std::min(1.0f, layer.t * 3 + 0.2f));
            }
        };
    };
    cairo_set_source_rgb(frame.ink(), 0.06, 0.03, 0.04);
    cairo_set_line_cap(frame.ink(), CAIRO_LINE_CAP_ROUND);
    draw(0.13)(frame.ink());
    frame.glow(layer.tint(), draw(0.05), {.core = 2, .halo = 1.4f, .spread = 0.07f});
}

/// A blow with a blade: a stroke of the brush that runs dry, light on its edge and ink behind. It follows a circle.
/// Reads: start, sweep (degrees), width, ink.
void slash(Frame& frame, const Layer& layer) {
    const float start = layer.number("start", 200) * kPi / 180, sweep = layer.number("sweep", 150) * kPi / 180;
    const float width = layer.number("width", 0.3f), head = 1 - std::pow(1 - std::min(1.0f, layer.t * 2.2f), 2.0f);
    const float tail = smooth(0.4f, 1, layer.t);
    const auto along = [&](float x, float y) {
        // Adding three full turns keeps the value positive for fmod, which keeps the sign, as long
        // as the start is at most 900 degrees. With start 200 and sweep 150, a point at 275
        // degrees is 75 on and gives 0.5. The sweep must not be 0.
        float turned = std::fmod(std::atan2(y, x) - start + 6 * kPi, 2 * kPi);
        if (sweep < 0) turned = 2 * kPi - turned;
        return turned / std::abs(sweep);
    };
    const auto stroke = [&](float x, float y, float broad, float dry) {
        const float s = along(x, y), d = std::hypot(x, y);
        if (s > head || s < tail * 0.9f || d > 1.15f) return 0.0f;
        const float thick = width * broad * std::pow(std::sin(kPi * std::min(1.0f, s)), 0.9f) + 0.001f;
        // 0 at the outer edge of the stroke, 1 at its inner one.
        const float side = (0.94f - d) / thick;
        if (side < -0.12f || side > 1) return 0.0f;
        // Changes quickly across the stroke and slowly along it, which draws out long hairs.
        const float hair = 0.6f * noise(d * 55, s * 2, layer.seed) + 0.4f * noise(d * 20, s * 3.5f, layer.seed + 1);
        // Hairs below this level drop out. With dry 0.6 at t = 0 it rises from 0.06 at the outer
        // edge to 0.53 at the inner, and it grows with time.
        const float thirst = dry * (0.15f + side * 1.1f) * (0.7f + 0.5f * layer.t);
        return smooth(-0.12f, 0.02f, side) * smooth(thirst - 0.06f, thirst + 0.12f, hair) * (1 - side * side * 0.6f) *
               smooth(head, head - 0.08f, s) * smooth(tail * 0.9f, tail * 0.9f + 0.25f, s);
    };
    if (const float ink = layer.number("ink", 0.75f); ink > 0)
        frame.cover([&](float x, float y) { return rgb(0x120a10, ink * stroke(x * 0.985f, y * 0.985f, 1.5f, 0.75f)); });
    frame.shine(layer.tint(), [&](float x, float y) {
        const float d = std::hypot(x, y), s = along(x, y);
        const float level = stroke(x, y, 1, 0.6f);
        // The edge itself glares, and lights the air before it.
        const float present = smooth(head, head - 0.1f, s) * smooth(tail * 0.9f, tail * 0.9f + 0.25f, s) *
                              std::sin(kPi * std::min(1.0f, s));
        const float glare = s < head ? present * std::exp(-std::pow((d - 0.93f) / 0.07f, 2.0f)) : 0;
        return level * 0.7f + level * level * 0.8f + 1.6f * glare;
    });
}

/// Wind in rings about an upright axis, or flat streaks. Reads: count, tall.
void gust(Frame& frame, const Layer& layer) {
    const int count = static_cast<int>(layer.number("count", 7));
    const double tall = layer.number("tall", 0);
    frame.glow(
        layer.tint(),
        [&](cairo_t* cr) {
            cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
            for (int i = 0; i < count; ++i) {
                Dice dice(layer.seed + static_cast<uint32_t>(i) * 31u);
                const double high = (i + 0.5) / count, radius = tall > 0 ? 0.25 + 0.65 * high : dice.roll(0.35f, 0.95f);
                // A looping layer makes exactly one turn, so its end meets its start.
                const double turned = dice.roll(0, 2 * kPi) + layer.t * 2 * std::numbers::pi * (layer.loops ? 1 : 1.6);
                cairo_save(cr);
                cairo_translate(cr, 0, tall * (0.5 - high));
                // The strokes are made while this scale holds, so the pen is shrunk and flattened
                // along with the ring.
                cairo_scale(cr, radius, radius * (tall > 0 ? 0.32 : 1));
                for (int part = 0; part < 12; ++part) {
                    cairo_new_path(cr);
                    // Pieces start 0.16 apart but are 0.19 long, and the overlap closes the seams
                    // between the different widths.
                    cairo_arc(cr, 0, 0, 1, turned + part * 0.16, turned + part * 0.16 + 0.19);
                    cairo_set_line_width(cr, 0.012 + 0.075 * std::sin(std::numbers::pi * (part + 0.5) / 12));
                    cairo_stroke(cr);
                }
                cairo_restore(cr);
            }
        },
        {.core = 1.1f, .halo = 0.9f, .spread = 0.06f});
}

constexpr Motif kMotifs[] = {{"flame", flame},   {"blast", blast}, {"mist", mist}, {"bolt", bolt},
                             {"cracks", cracks}, {"slash", slash}, {"gust", gust}};

}  // namespace

std::span<const Motif> forceMotifs() {
    return kMotifs;
}

}  // namespace art::spell
