/*
 * Paints two kinds of picture, a round button with a sign and the ribbon that carries its name,
 * and hands both out in a table of names and painters. Each painter derives its measures from the
 * picture's size, so the results scale with it, and builds up its layers from back to front.
 */
#include <cmath>

#include "../Text.h"
#include "Families.h"
#include "emblem/Emblem.h"

namespace art {
namespace {

using namespace inked;

/// A sign on a round shield of lacquer that it reaches over: a button for a busy background. Reads: sign, color.
void paintRoundel(cairo_t* cr, const Picture& picture) {
    const double x = picture.width / 2, y = picture.height / 2, r = std::min(x, y) * 0.92;
    const Color color = parseColor(picture.params.value("color", ""), rgb(0x5a1512));
    glow(cr, x, y + r * 0.06, r * 1.08, kInk);
    // Smaller discs cover larger ones, and what stays visible of each is a ring: ink from 1 to
    // 0.96 of r, dark gold to 0.93, metal to 0.84, ink again to 0.80, then the lacquer.
    disc(cr, x, y, r, kInk);
    disc(cr, x, y, r * 0.96, darker(kGold, 0.25));
    cairo_pattern_t* metal = cairo_pattern_create_linear(x - r, y - r, x + r, y + r);
    cairo_pattern_add_color_stop_rgb(metal, 0.1, 1, 0.93, 0.68);
    cairo_pattern_add_color_stop_rgb(metal, 0.5, 0.84, 0.60, 0.24);
    cairo_pattern_add_color_stop_rgb(metal, 0.9, 0.48, 0.26, 0.10);
    cairo_set_source(cr, metal);
    cairo_arc(cr, x, y, r * 0.93, 0, 2 * M_PI);
    cairo_fill(cr);
    // Cairo's context holds its own reference to a source, so the pattern can be released here.
    cairo_pattern_destroy(metal);
    disc(cr, x, y, r * 0.84, kInk);
    cairo_pattern_t* lacquer = cairo_pattern_create_radial(x, y - r * 0.25, 0, x, y, r * 0.82);
    const Color light = lighter(color, 0.28), dark = darker(color, 0.62);
    cairo_pattern_add_color_stop_rgb(lacquer, 0, light.r, light.g, light.b);
    cairo_pattern_add_color_stop_rgb(lacquer, 1, dark.r, dark.g, dark.b);
    cairo_set_source(cr, lacquer);
    cairo_arc(cr, x, y, r * 0.80, 0, 2 * M_PI);
    cairo_fill(cr);
    cairo_pattern_destroy(lacquer);
    // A missing sign throws, while a missing color falls back to dark red.
    const emblem::Sign& sign = emblem::signNamed(picture.params.at("sign"));
    emblem::placed(cr, x, y - r * 0.08, r / 60, 0, [&] { sign.draw(cr, sign.color); });
}

/// A roundel's name on a dark ribbon. Reads: text, fontsize.
void paintNameplate(cairo_t* cr, const Picture& picture) {
    const double x = picture.width / 2, y = picture.height / 2,
                 size = picture.params.value("fontsize", picture.height * 0.65);
    const std::string text = picture.params.at("text");
    // The ribbon follows the text but ends 2 units inside the picture. At 200 by 40 the size is
    // 26, and an advance of 100 gives half = min(98, 50 + 10.92) = 60.92.
    const double half = std::min(x - 2, advanceOf(text, size) / 2 + size * 0.42), high = picture.height * 0.40;
    const Line ribbon{{x - half, y - high}, {x + half, y - high}, {x + half - high * 0.4, y},
                      {x + half, y + high}, {x - half, y + high}, {x - half + high * 0.4, y}};
    fill(cr, ribbon, rgb(0x1c0a0c).alpha(0.88));
    ring(cr, ribbon, 1.4, kGold);
    // Drops whatever path is left over, so that the fill below takes in the letters alone.
    cairo_new_path(cr);
    textPath(cr, text, size, x, y);
    setColor(cr, rgb(0xfff0cc));
    // Keeps the path so that the stroke can thicken the same letters by 0.015 of their size on
    // each side.
    cairo_fill_preserve(cr);
    cairo_set_line_width(cr, size * 0.03);
    cairo_stroke(cr);
}

constexpr Kind kKinds[] = {{"roundel", paintRoundel}, {"nameplate", paintNameplate}};

}  // namespace

std::span<const Kind> roundelKinds() {
    return kKinds;
}

}  // namespace art
