/*
 * Paints the boards that words and controls stand on: framed panels, brushed strips, speech boards
 * and sunken fields. Each painter cuts masks from cairo paths and fills them from back to front:
 * shadow, ground, shade at the edges, frame, then ornament. paintPanel does most of the work and
 * hands its corners to one of the trims or draws a fret there; paintSpeech runs the whole of
 * paintPanel before it adds a niche. Parameters that are left out take defaults, and sizes mostly
 * follow the height of the picture within fixed limits.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Noise.h"
#include "../Shapes.h"
#include "Families.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <vector>

namespace art {

namespace {

/// Room around a panel for its shadow.
constexpr double kMargin = 5;

using Outline = void (*)(cairo_t*, const Box&, double);

// A name that isn't known gives the round box without complaint, unlike an unknown trim, which
// throws.
Outline outlineNamed(const std::string& name) {
    return name == "notched" ? notchedBox : name == "plaque" ? plaqueBox : roundBox;
}

// Darkens a shape towards its edges. The blurred mask is near 1 deep inside and falls to about a
// half on a straight edge, so the shade goes from nothing to its full strength between the two.
// Corners blur below a half.
void shadeEdges(Canvas& canvas, const Mask& inside, float depth, float strength) {
    // Masks are measured in pixels and the fill in units of the picture, so both the depth here
    // and the point sampled below are multiplied by the scale.
    const Mask soft = inside.blurred(depth * canvas.scale());
    canvas.fill(inside, [&](float x, float y) {
        const float level = soft.sample(x * canvas.scale(), y * canvas.scale(), true);
        return Color{0, 0, 0, strength * (1 - smooth(0.5f, 1.0f, level))};
    });
}

/// How much of a line of the old wave pattern runs through a point: scales of rings, the lower row before the upper.
float waveLine(float x, float y, float radius) {
    const float step = radius / 2;
    // Starts at the lowest row that can reach the point and goes up, so the first scale found is
    // the one on top. With a radius of 16 and y at 0, the rows 2, 1, 0 and -1 are tried, with
    // middles at 16, 8, 0 and -8.
    for (int row = static_cast<int>(std::floor((y + radius) / step)); row * step > y - radius; --row) {
        // Odd rows are shifted by half the distance between two scales. Rows above the foot are
        // negative, where -3 % 2 is -1, which still counts as odd.
        const float shift = row % 2 ? radius : 0;
        // The middle of the nearest scale in this row. With a radius of 16 and x at 40, it is 32
        // in an even row and 48 in an odd one.
        const float middle = std::round((x - shift) / (2 * radius)) * 2 * radius + shift;
        const float away = std::hypot(x - middle, y - static_cast<float>(row) * step) / radius;
        if (away > 1) continue;
        // The distance to the nearest of the rings at a third, two thirds and the whole radius,
        // turned back into units of the picture so that lines are equally thin at any radius. With
        // a radius of 18, away at 0.4 gives 1.2.
        const float ring = std::abs(away * 3 - std::round(away * 3)) * radius / 3;
        // The middle stays empty, since rounding finds a ring of radius 0 there and would leave a
        // dot. Returning even when there is no line is what lets a scale hide those behind it.
        return away > 0.2f ? 1 - smooth(0.4f, 1.3f, ring) : 0;
    }
    return 0;
}

/// Waves of worn gilding, or of thread, that rise in both lower corners. They end before the part of a board that is
/// stretched.
void paintWaves(Canvas& canvas, const Box& box, const Mask& inside, const Color& color) {
    const float wide = static_cast<float>(box.width) * 0.32f, high = static_cast<float>(box.height) * 0.30f;
    const float left = static_cast<float>(box.x), right = left + static_cast<float>(box.width);
    // A board 300 high has waves up to 90 above its foot and scales with a radius of 14.4.
    const float foot = static_cast<float>(box.y + box.height), radius = std::clamp(high * 0.16f, 11.0f, 22.0f);
    canvas.fill(inside, [&](float x, float y) {
        // The distance to the nearer side makes the right corner a mirror image of the left. The
        // same distance goes into waveLine, so the pattern is mirrored too.
        const float in = std::min(x - left, right - x) / wide, up = (foot - y) / high;
        const float fade = 1 - smooth(0.25f, 1.0f, std::hypot(in, up));
        // Where the waves have faded out, the search through the scales is skipped.
        return fade > 0 ? color.alpha(color.a * fade * waveLine(std::min(x - left, right - x), y - foot, radius))
                        : Color{0, 0, 0, 0};
    });
}

/// Poles of bamboo along the edges that cross in the corners, where a cord binds them.
void paintPoles(Canvas& canvas, const Box& box) {
    // The ends stick out by 4, which fits into the default margin of 5. A smaller margin may cut
    // them off.
    const double thick = std::clamp(box.height * 0.045, 5.0, 10.0), out = 4;
    // For an upright pole, at is its left side; for a lying one, its top.
    const auto pole = [&](bool upright, double at) {
        const Mask body = canvas.shape([&](cairo_t* c) {
            const double length = upright ? box.height : box.width;
            roundBox(
                c,
                upright ? Box{at, box.y - out, thick, length + 2 * out} : Box{box.x - out, at, length + 2 * out, thick},
                2);
            cairo_fill(c);
        });
        canvas.halo(body, {0, 0, 0, 0.6f}, 2.5f, 0, 1.5f);
        canvas.lay(body, materialNamed("bamboo"), static_cast<float>(thick) * 0.45f);
        // The joints keep to the outer thirds, which don't stretch.
        const Mask joints = canvas.shape([&](cairo_t* c) {
            for (const double part : {0.16, 0.29, 0.71, 0.84}) {
                if (upright)
                    cairo_rectangle(c, at, box.y + box.height * part, thick, 1.4);
                else
                    cairo_rectangle(c, box.x + box.width * part, at, 1.4, thick);
            }
            cairo_fill(c);
        });
        canvas.fill(joints, rgb(0x4a3a14, 0.8f));
    };
    // The lying poles come last, so they cross over the upright ones and cast their shadows on
    // them.
    pole(true, box.x);
    pole(true, box.x + box.width - thick);
    pole(false, box.y);
    pole(false, box.y + box.height - thick);
    const Mask cord = canvas.shape([&](cairo_t* c) {
        cairo_set_line_width(c, 1.5);
        eachCorner(c, box, [&] {
            // Five parallel turns slant across the square where two poles cross. For poles 10
            // thick they are shifted by -3.2, -1.6, 0, 1.6 and 3.2 along both axes. Steps of 0.5
            // are exact, so the loop does reach 1.
            for (double i = -1; i <= 1; i += 0.5) {
                const double shift = i * thick * 0.32;
                cairo_move_to(c, shift, thick + shift);
                cairo_line_to(c, thick + shift, shift);
            }
            cairo_stroke(c);
        });
    });
    canvas.lay(cord, materialNamed("copper"), 0.8f);
}

/// Bolted plates over the corners, and bolts on the way to the middle.
void paintBolts(Canvas& canvas, const Box& box) {
    const double size = std::clamp(box.height * 0.11, 12.0, 26.0);
    const Mask plates = canvas.shape([&](cairo_t* c) {
        eachCorner(c, box, [&] {
            // Two arms of one and a half sizes run along the edges and narrow to a notch between
            // them. The plate starts 1.5 outside the box so that it covers the corner of the
            // frame.
            cairo_move_to(c, -1.5, -1.5);
            cairo_line_to(c, size * 1.5, -1.5);
            cairo_line_to(c, size * 1.1, size * 0.42);
            cairo_line_to(c, size * 0.42, size * 1.1);
            cairo_line_to(c, -1.5, size * 1.5);
            cairo_fill(c);
        });
    });
    canvas.halo(plates, {0, 0, 0, 0.8f}, 2.5f, 0, 1);
    canvas.lay(plates, materialNamed("iron"), 1.6f);
    const Mask bolts = canvas.shape([&](cairo_t* c) {
        eachCorner(c, box, [&] {
            // In parts of the plate's size: one bolt near the corner and one on each arm, the last
            // two mirrored across the diagonal.
            for (const auto& [x, y] : {std::pair{0.30, 0.30}, {0.98, 0.16}, {0.16, 0.98}}) {
                cairo_arc(c, x * size, y * size, size * 0.10, 0, 2 * M_PI);
                // Each bolt is filled on its own, as this empties the path. Otherwise the next arc
                // would be joined to the last by a line.
                cairo_fill(c);
            }
        });
    });
    canvas.lay(bolts, materialNamed("copper"), 1.2f);
}

/// Gilded clouds that curl in from the corners.
void paintClouds(Canvas& canvas, const Box& box, const Material& gold) {
    const double size = std::clamp(box.height * 0.10, 12.0, 26.0);
    const Mask clouds = canvas.shape([&](cairo_t* c) {
        cairo_set_line_width(c, size * 0.12);
        eachCorner(c, box.inset(size * 0.18), [&] {
            // Draws a spiral of 21 points that shrinks to a quarter of its radius over 4.6
            // radians, about three quarters of a turn. The sign of way sets the direction.
            const auto curl = [&](double x, double y, double radius, double start, double way) {
                for (int i = 0; i <= 20; ++i) {
                    const double t = i / 20.0, r = radius * (1 - 0.75 * t), turn = start + way * t * 4.6;
                    // The first call has no current point and so only moves there. This relies on
                    // the stroke after the loop, which clears the path for the next curl.
                    cairo_line_to(c, x + r * std::cos(turn), y + r * std::sin(turn));
                }
                cairo_stroke(c);
            };
            curl(size * 0.42, size * 0.42, size * 0.42, M_PI * 1.25, 1);
            curl(size * 1.10, size * 0.24, size * 0.28, M_PI, 1);
            // The curl above mirrored across the diagonal: x and y change places, the start goes
            // from half a turn to three quarters, and the direction is reversed.
            curl(size * 0.24, size * 1.10, size * 0.28, M_PI * 1.5, -1);
            cairo_move_to(c, size * 1.45, 0);
            cairo_line_to(c, size * 2.2, 0);
            cairo_move_to(c, 0, size * 1.45);
            cairo_line_to(c, 0, size * 2.2);
            cairo_stroke(c);
        });
    });
    canvas.halo(clouds, {0, 0, 0, 0.7f}, 1.5f, 0, 0.7f);
    canvas.lay(clouds, gold, 0.8f);
}

/// A framed board. Reads: material, rim, outline (round, notched, plaque), corner, ornament (the fret in its corners),
/// opacity, line (the thin inner line), trim (poles, bolts or clouds in place of the fret).
void paintPanel(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const auto& params = picture.params;
    const std::string material = params.value("material", "lacquer");
    const Outline outline = outlineNamed(params.value("outline", "notched"));
    const double corner = params.value("corner", 9.0), rim = params.value("rimwidth", 3.0);
    const float opacity = params.value("opacity", 1.0f);
    // Both are light grounds, so they share the weaker shade and the ink rim. Bamboo is laid as
    // paper; its name makes a difference only to the choice of ground.
    const bool paper = material == "paper" || material == "bamboo";
    const bool silk = materialNamed(material).texture == Texture::silk;
    const Material& gold = materialNamed(params.value("rim", paper ? "ink" : "gold"));
    // What follows is measured from this box, not from the picture. The margin leaves room for the
    // shadow and for trims that stick out.
    const Box box = Box{0, 0, picture.width, picture.height}.inset(params.value("margin", kMargin));

    const Mask outer = canvas.shape([&](cairo_t* c) {
        outline(c, box, corner);
        cairo_fill(c);
    });
    canvas.halo(outer, {0, 0, 0, 0.65f}, 3, 0, 1.5f);
    const Mask inside = canvas.shape([&](cairo_t* c) {
        outline(c, box.inset(rim), corner);
        cairo_fill(c);
    });
    // without changes the mask it is called on, so the frame starts as a copy of the outer shape
    // and keeps only a border as wide as the rim.
    Mask frame = outer;
    frame.without(inside);

    // A board that lets its background through gets a plain dark tint. The glow and the waves
    // below ask for an opacity of exactly 1 and are left out as well.
    if (opacity < 1) {
        canvas.fill(inside, materialNamed(material).dark.alpha(opacity));
    } else {
        // Polished: where a board is stretched, each spot becomes a smear.
        Material ground = materialNamed(material == "bamboo" ? "paper" : material);
        // ground is a copy, so neither this nor the darker middle below touches the shared
        // material.
        ground.roughness *= paper ? 0.6f : 0.25f;
        // Words in light colours stand on all that isn't paper.
        if (!paper) ground.middle = mix(ground.dark, ground.middle, params.value("depth", 1.0f));
        canvas.lay(inside, ground, -2);
    }
    if (!paper && opacity == 1) {
        // A glow in the middle keeps wide boards from looking like a hole.
        const Material& body = materialNamed(material);
        const Color glow = material == "lacquer" ? rgb(0x6a3c1c)
                           : silk                ? mix(body.middle, body.light, 0.22f)
                                                 : body.middle;
        canvas.fill(inside, [&](float x, float y) {
            // Measured in parts of the canvas, so the glow widens with the board. It is strongest
            // a little above the middle, at 0.44, and has dropped to about 0.13 at the sides of
            // that height.
            const float u = x / canvas.width() - 0.5f, v = y / canvas.height() - 0.42f;
            return glow.alpha(0.44f * std::exp(-(u * u * 5 + v * v * 7)));
        });
    }
    // Small boards go without waves. With the default margin of 5 on each side, the picture has to
    // be more than 250 wide and 150 high.
    if ((material == "lacquer" || silk) && opacity == 1 && params.value("ornament", true) && box.width > 240 &&
        box.height > 140)
        paintWaves(canvas, box, inside, silk ? materialNamed(material).light.alpha(0.5f) : rgb(0xe0a050, 0.3f));
    // Comes after the glow and the waves so that they sink into the shade too, and before the
    // frame, which stays bright. The depth stops growing at a height of 175.
    shadeEdges(canvas, inside, static_cast<float>(std::min(28.0, picture.height * 0.16)), paper ? 0.30f : 0.55f);
    canvas.lay(frame, gold, 1.4f);

    if (params.value("line", true)) {
        const Mask line = canvas.shape([&](cairo_t* c) {
            cairo_set_line_width(c, 0.9);
            outline(c, box.inset(rim + 4), corner);
            cairo_stroke(c);
        });
        canvas.fill(line, (paper ? rgb(0x6b4a2a) : rgb(0xd9a650)).alpha(0.55f));
    }
    // A trim ends the painting here, so the fret is never drawn along with it. An unknown name
    // throws, but only after the board itself has been painted.
    if (const std::string trim = params.value("trim", ""); !trim.empty()) {
        if (trim == "poles") return paintPoles(canvas, box);
        if (trim == "bolts") return paintBolts(canvas, box);
        if (trim == "clouds") return paintClouds(canvas, box.inset(rim + 5), gold);
        throw std::runtime_error("no trim \"" + trim + '"');
    }
    // The same switch also turns off the waves above.
    if (!params.value("ornament", true)) return;
    const double size = params.value("ornamentsize", std::min(20.0, picture.height * 0.12));
    const Mask corners = canvas.shape([&](cairo_t* c) {
        cairo_set_line_width(c, size * 0.11);
        cairo_set_line_cap(c, CAIRO_LINE_CAP_SQUARE);
        cairo_set_line_join(c, CAIRO_LINE_JOIN_MITER);
        // The thin line runs at rim + 4, so the fret starts 4 further in and stays clear of it.
        eachCorner(c, box.inset(rim + 8), [&] {
            fretCorner(c, 0, 0, size);
            cairo_stroke(c);
        });
    });
    canvas.halo(corners, {0, 0, 0, 0.7f}, 1.5f);
    canvas.lay(corners, gold, 0.8f);
}

/// A dark brush stroke that thins out at both ends, between two gold hairlines: short messages and titles stand on it.
void paintStrip(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const float width = canvas.width(), height = canvas.height();
    const Color ground = colorNamed(picture.params.value("color", "#120a0a"));
    const float opacity = picture.params.value("opacity", 0.9f);
    const float fade = picture.params.value("fade", 0.3f);
    // A heading begins where its words do and runs out behind them.
    const float begin = picture.params.value("begin", fade);
    // How solid the stroke is along its length. With a width of 400 and both shares at 0.3, it is
    // whole from 120 to 280 and fades to nothing at both ends. A begin of 0 skips the left ramp,
    // which would have no length.
    auto ends = [&](float x) {
        return (begin > 0 ? smooth(0, width * begin, x) : 1) * smooth(0, width * fade, width - x);
    };
    canvas.fill(canvas.all(), [&](float x, float y) {
        // The noise is stretched sideways to look like bristles. It counts only where the stroke
        // fades: the factor here removes it from the solid middle, and ends in the sum below
        // removes it from the tips.
        const float ragged = (cloud(x / 30, y / 2, canvas.seed(), 4) - 0.5f) * 0.5f * (1 - ends(x));
        const float body = smooth(0, 3, y - 3) * smooth(0, 3, height - 3 - y);
        return ground.alpha(opacity * body * std::clamp(ends(x) + ragged * ends(x) * 2, 0.0f, 1.0f));
    });
    if (!picture.params.value("line", true)) return;
    canvas.fill(canvas.all(), [&](float x, float y) {
        // Both hairlines run 4.5 from their edge, halfway up the ramp on which the ground sets in.
        const float top = std::abs(y - 4.5f), low = std::abs(height - 4.5f - y);
        const float line = 1 - smooth(0.4f, 1.1f, std::min(top, low));
        // The noise depends on x alone, so both lines are bright and dull at the same places.
        const float tone = 0.7f + 0.6f * (cloud(x / 12, 0, canvas.seed(), 3) - 0.5f);
        return mix(rgb(0x8a5a20), rgb(0xffe6a0), tone).alpha(line * ends(x));
    });
}

/// The board of someone who speaks, with a framed niche for the portrait. Reads: niche (the portrait's middle and
/// side).
void paintSpeech(cairo_t* cr, const Picture& picture) {
    paintPanel(cr, picture);
    Canvas canvas(cr, picture);
    const auto niche = picture.params.value("niche", std::vector<double>{90, 96});
    // A box without size at the middle of the niche, grown by half the side. The defaults of 90
    // and 96 give a square from 42 to 138, centred on the height of the picture.
    const Box portrait = Box{niche.at(0), picture.height / 2, 0, 0}.inset(-niche.at(1) / 2);
    const auto square = [&](double border) {
        return canvas.shape([&](cairo_t* c) {
            roundBox(c, portrait.inset(-border), border + 1);
            cairo_fill(c);
        });
    };
    // The ground reaches 0.5 beyond the portrait, and the frame takes the next 4 from there.
    const Mask inside = square(0.5);
    Mask frame = square(4.5);
    // The shadow needs the full square, so it is cast before the frame is hollowed out.
    canvas.halo(frame, {0, 0, 0, 0.7f}, 4, 0, 1);
    frame.without(inside);
    canvas.fill(inside,
                [&](float x, float y) { return lit(rgb(0x5a1a14), 0.5f + cloud(x / 30, y / 14, canvas.seed(), 5)); });
    canvas.lay(frame, materialNamed("gold"), 1.6f);
}

/// A field pressed into its ground: text entries and tracks. Reads: material, corner, opacity.
void paintField(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const Box box = Box{0, 0, picture.width, picture.height}.inset(2);
    const double corner = picture.params.value("corner", 8.0);
    const float opacity = picture.params.value("opacity", 0.85f);
    auto filled = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            // The corner shrinks with the inset, here from 8 to 6.4, so both curves share a centre
            // and the rim is equally wide all round.
            roundBox(c, box.inset(inset), corner - inset);
            cairo_fill(c);
        });
    };
    const Mask outer = filled(0), inside = filled(1.6);
    Mask rim = outer;
    rim.without(inside);
    const Color ground = materialNamed(picture.params.value("material", "lacquer")).dark;
    // Darker at the top, 0.8, than at the foot, 2.0, which makes the field look sunk under light
    // from above. The opacity applies to this ground alone; rim and shade keep their own strength.
    canvas.fill(inside, [&](float, float y) { return lit(ground, 0.8f + 1.2f * y / canvas.height()).alpha(opacity); });
    shadeEdges(canvas, inside, 6, 0.7f);
    canvas.lay(rim, materialNamed(picture.params.value("rim", "bronze")), 1);
}

constexpr Kind kKinds[] = {
    {"panel", paintPanel}, {"strip", paintStrip}, {"speech", paintSpeech}, {"field", paintField}};

}  // namespace

std::span<const Kind> panelKinds() {
    return kKinds;
}

}  // namespace art
