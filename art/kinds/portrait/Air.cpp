/*
 * Paints fire, smoke, rain and petals, and lays shade and light on a picture in progress. The fire
 * and the smoke are built in a cairo group first and then laid down as one layer, so that their
 * overlapping parts do not show through each other. Rain and petals scatter by fixed arithmetic
 * instead of chance, so the same arguments give the same places. The last three functions change
 * the compositing operator between a save and a restore, and what they do depends on what has been
 * drawn before them.
 */
#include "Air.h"

#include <cmath>
#include <tuple>

namespace art::inked {

void blaze(cairo_t* cr, Point root, double wide, double high, double lean) {
    struct Tongue {
        double at, tall, thick, bend;
    };
    cairo_push_group(cr);
    constexpr Tongue tongues[] = {{-0.38, 0.5, 0.2, -0.12},
                                  {0.4, 0.56, 0.2, 0.16},
                                  {-0.2, 0.78, 0.26, 0.1},
                                  {0.22, 0.7, 0.24, -0.08},
                                  {0.02, 1, 0.32, 0.06}};
    // Each colour goes through all the tongues before the next, so neighbours melt into one body
    // with the hotter colours inside. At share 0.27 the tallest tongue is 0.27 of `high` but still
    // about 0.53 of its full width.
    for (const auto& [share, color] : {std::pair{1.0, rgb(0xb8260f)},
                                       {0.9, rgb(0xe8551a)},
                                       {0.7, rgb(0xff9a2c)},
                                       {0.48, rgb(0xffd860)},
                                       {0.27, rgb(0xfff8d8)}}) {
        for (const Tongue& tongue : tongues) {
            const double h = high * tongue.tall * share, w = wide * tongue.thick * (0.35 + 0.65 * share);
            const double x = root.x + tongue.at * wide * (0.4 + 0.6 * share), y = root.y - (1 - share) * high * 0.05;
            // The sideways shift grows with the square of the height: none at the root, a quarter
            // halfway up, and all of it at the tip. It does not shrink with `share`, so the tips
            // of the inner flames lean as far as the outer ones.
            const auto at = [&](double out, double up) {
                return Point{x + out * w + (lean + tongue.bend * wide) * up * up, y - up * h};
            };
            Point tip = at(0, 1);
            tip.sharp = true;
            // It narrows, swells once more and licks to one side.
            fill(cr,
                 closedCurve({at(-0.5, -0.02), at(-1, 0.16), at(-0.8, 0.36), at(-0.3, 0.56), at(-0.42, 0.74), tip,
                              at(0.22, 0.72), at(0.46, 0.5), at(0.95, 0.3), at(0.9, 0.1), at(0.5, -0.02)}),
                 color);
        }
    }
    cairo_pop_group_to_source(cr);
    cairo_paint_with_alpha(cr, 0.97);
}

void billow(cairo_t* cr, Point at, double size, Color color, double strong) {
    cairo_save(cr);
    // A group costs as much as the clip is large.
    cairo_rectangle(cr, at.x - size * 1.3, at.y - size, size * 2.6, size * 1.4);
    cairo_clip(cr);
    // The clip must already be set here. The puffs reach at most 1.22 sizes aside, 0.92 up and
    // 0.34 down, which fits within it; one that went further would be cut off straight.
    cairo_push_group(cr);
    // Each puff is lit from above, and hides the ones behind it.
    for (const auto& [x, y, r] : {std::tuple{-0.2, -0.62, 0.3},
                                  {0.34, -0.56, 0.26},
                                  {-0.6, -0.34, 0.32},
                                  {0.08, -0.42, 0.34},
                                  {0.68, -0.28, 0.3},
                                  {-0.9, 0.02, 0.3},
                                  {-0.36, -0.06, 0.36},
                                  {0.32, -0.04, 0.38},
                                  {0.94, 0.06, 0.28}}) {
        const double px = at.x + x * size, py = at.y + y * size, pr = r * size;
        disc(cr, px, py, pr, darker(color, 0.22));
        disc(cr, px - pr * 0.1, py - pr * 0.12, pr * 0.88, color);
        disc(cr, px - pr * 0.2, py - pr * 0.24, pr * 0.6, lighter(color, 0.3));
    }
    cairo_pop_group_to_source(cr);
    // Only the alpha of this gradient counts in the mask. It holds `strong` down to 0.3 sizes
    // above `at.y`, then falls to nothing at the clip's lower edge, so no cut shows there.
    cairo_pattern_t* fade = cairo_pattern_create_linear(0, at.y - size, 0, at.y + size * 0.4);
    cairo_pattern_add_color_stop_rgba(fade, 0, 0, 0, 0, strong);
    cairo_pattern_add_color_stop_rgba(fade, 0.5, 0, 0, 0, strong);
    cairo_pattern_add_color_stop_rgba(fade, 1, 0, 0, 0, 0);
    cairo_mask(cr, fade);
    cairo_pattern_destroy(fade);
    cairo_restore(cr);
}

void rain(cairo_t* cr, double slant) {
    for (int i = 0; i < 64; ++i) {
        // Multiples wrapped by fmod spread the drops without a visible grid. Drop 7 starts at x
        // 88.6 and y 251.1 and is 30 long; with a slant of 0.5 it ends 15 further aside.
        const double x = std::fmod(i * 61.8, 330.0) - 14, y = std::fmod(i * 97.3, 430.0), length = 16 + i % 5 * 7;
        stroke(cr, {{x, y}, {x + slant * length * 0.5, y + length * 0.5}, {x + slant * length, y + length}},
               1.1 + i % 3 * 0.4, rgb(0xe4f2ff).alpha(0.3 + i % 4 * 0.13));
    }
}

void petals(cairo_t* cr, Color color, int count) {
    for (int i = 0; i < count; ++i) {
        const double x = std::fmod(18 + i * 83.7, 292.0), y = std::fmod(30 + i * 131.3, 390.0), turn = i * 1.9,
                     s = 3.4 + i % 3 * 1.1;
        // Turns a place on the petal by `turn` radians, scales it by `s` and moves it to x, y, so
        // the outline, vein and shade stay together.
        const auto at = [&](double u, double v, bool edged = false) {
            return Point{x + (u * std::cos(turn) - v * std::sin(turn)) * s,
                         y + (u * std::sin(turn) + v * std::cos(turn)) * s, edged};
        };
        const Line petal = closedCurve(
            {at(-1.3, 0, true), at(-0.3, -0.9), at(1.1, -0.6), at(0.8, 0, true), at(1.1, 0.6), at(-0.3, 0.9)});
        fill(cr, petal, color), stroke(cr, {at(-1.1, 0), at(0.5, 0)}, 1, darker(color, 0.3));
        fill(cr, closedCurve({at(-1.2, 0.1), at(0, 0.9), at(1, 0.5), at(0, 0.3)}), darker(color, 0.2));
    }
}

void shadeUnder(cairo_t* cr, const Line& closed, double dx, double dy) {
    cairo_save(cr);
    // ATOP paints only where the picture already has something and leaves its alpha alone, so no
    // shade falls on empty ground. Call this before drawing the thing that throws the shade, or it
    // darkens that thing too.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    fill(cr, moved(closed, dx, dy), rgb(0x1a0c22).alpha(0.38));
    cairo_restore(cr);
}

void shine(cairo_t* cr, Point at, double reach, Color color) {
    cairo_save(cr);
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    glow(cr, at.x, at.y, reach, color);
    cairo_restore(cr);
}

void unlit(cairo_t* cr, const Line& closed) {
    // That light falls on what is quite solid.
    cairo_save(cr);
    // DEST_OUT takes away alpha and ignores the ink's colour. A solid pixel goes from 1 to 0.98:
    // hardly seen, yet no longer quite solid.
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_OUT);
    fill(cr, closed, kInk.alpha(0.02));
    cairo_restore(cr);
}

}  // namespace art::inked
