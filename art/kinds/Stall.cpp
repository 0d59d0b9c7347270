/*
 * Paints two pieces of cloth trimmed with gold, a striped awning and a corner sash. Both build
 * masks from outlines, lay a dark halo first, then the cloth and last the metal, so each covers
 * the edge of what lies beneath. Where cloth and trim must meet exactly, one mask is cut by
 * another.
 */
#include "../Canvas.h"
#include "../Material.h"
#include "../Shapes.h"
#include "Families.h"

#include <cmath>

namespace art {

namespace {

/// The cloth over a merchant's counter: striped, its hem in bows, hung from a rail. Reads: color, stripe (their width).
void paintAwning(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double rail = 9, margin = 6;
    // The stripe width is only a wish: it is rounded to a whole number of stripes. At 300 wide,
    // 288 / 46 gives 6 stripes of 48.
    const int stripes =
        static_cast<int>(std::lround((picture.width - 2 * margin) / picture.params.value("stripe", 46.0)));
    // hem is raised by bow to make room for the curves. Their control points lie 1.3 * bow below
    // it, so they dip 0.75 * 1.3, about 0.98 bow, and stay above the margin.
    const double step = (picture.width - 2 * margin) / stripes, bow = step * 0.32, hem = picture.height - margin - bow;
    const auto outline = [&](cairo_t* c) {
        cairo_move_to(c, margin, rail);
        for (int i = 0; i < stripes; ++i) {
            const double left = margin + i * step;
            cairo_line_to(c, left, hem);
            cairo_curve_to(c, left + step * 0.1, hem + bow * 1.3, left + step * 0.9, hem + bow * 1.3, left + step, hem);
        }
        cairo_line_to(c, picture.width - margin, rail);
        cairo_close_path(c);
    };
    const Mask cloth = canvas.shape([&](cairo_t* c) {
        outline(c);
        cairo_fill(c);
    });
    canvas.halo(cloth, {0, 0, 0, 0.7f}, 4, 0, 3);
    const Color color = colorNamed(picture.params.value("color", "#7a1410"));
    canvas.fill(cloth, [&](float x, float y) {
        const double across = (x - margin) / step;
        // Each stripe is brightest in its middle and darkest where it meets the next, which makes
        // it look rounded.
        const float fold = static_cast<float>(std::sin((across - std::floor(across)) * M_PI));
        const Color stripe = static_cast<int>(std::floor(across)) % 2 ? lit(color, 0.62f) : color;
        return lit(stripe, (0.72f + 0.34f * fold) * (0.7f + 0.45f * y / canvas.height()));
    });
    Mask seam = canvas.shape([&](cairo_t* c) {
        outline(c);
        cairo_set_line_width(c, 5);
        cairo_stroke(c);
    });
    // The stroke straddles the outline. Cutting it by the cloth leaves the inner half, about 2.5
    // wide.
    seam.times(cloth);
    canvas.lay(seam, materialNamed("gold"), 1);
    const Mask pole = canvas.shape([&](cairo_t* c) {
        roundBox(c, {1, 3, picture.width - 2, 8}, 4);
        cairo_fill(c);
    });
    canvas.halo(pole, {0, 0, 0, 0.7f}, 2, 0, 1.5f);
    canvas.lay(pole, materialNamed("gold"), 3);
}

/// A band of cloth across the upper left corner, for a word that leans with it. Reads: color.
void paintSash(cairo_t* cr, const Picture& picture) {
    Canvas canvas(cr, picture);
    const double size = picture.width - 3, inner = size * 0.42;
    // The inset moves both long edges inwards along the axes, so 2.4 leaves a rim about 1.7 thick.
    const auto band = [&](double inset) {
        return canvas.shape([&](cairo_t* c) {
            const double in = inner + inset, out = size - inset;
            for (const auto& [x, y] : {std::pair{1.5, in}, {1.5, out}, {out, 1.5}, {in, 1.5}}) cairo_line_to(c, x, y);
            cairo_close_path(c);
            cairo_fill(c);
        });
    };
    const Mask inside = band(2.4);
    Mask rim = band(0);
    canvas.halo(rim, {0, 0, 0, 0.7f}, 2, 0.5f, 1);
    rim.without(inside);
    const Color color = colorNamed(picture.params.value("color", "#b3241a"));
    // The light grows towards the upper right, from about 0.45 at the lower left end to 1.15.
    canvas.fill(inside, [&](float x, float y) { return lit(color, 0.8f + 0.35f * (x - y) / canvas.width()); });
    canvas.lay(rim, materialNamed("gold"), 1);
}

constexpr Kind kKinds[] = {{"awning", paintAwning}, {"sash", paintSash}};

}  // namespace

std::span<const Kind> stallKinds() {
    return kKinds;
}

}  // namespace art
