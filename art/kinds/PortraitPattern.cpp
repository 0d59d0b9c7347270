/*
 * Covers a strip of cloth, 330 units wide and starting at y = 262, with a repeated motif.
 * `drawPattern` looks the motif up by name and has its function add lines to one cairo path,
 * placed and scaled for each cell, then strokes that path once. Scales take a separate route,
 * because each plate is filled and outlined on its own.
 */
#include "PortraitPattern.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace art::inked {
namespace {

constexpr double kPi = 3.14159265358979;

// Each motif adds its lines around the origin, about one unit across.

void clouds(cairo_t* cr) {
    cairo_new_sub_path(cr);
    cairo_arc(cr, -0.2, 0, 0.16, 0, 1.6 * kPi);
    cairo_new_sub_path(cr);
    // With a smaller end angle cairo would sweep straight back, so it first takes a full turn off
    // 1.4 pi. The arc then runs from pi down to -0.6 pi, the mirror image of the first one.
    cairo_arc_negative(cr, 0.2, 0, 0.16, kPi, 1.4 * kPi);
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, -0.16, 0.2, kPi, 2 * kPi);
    cairo_move_to(cr, -0.42, 0.2);
    cairo_curve_to(cr, -0.1, 0.3, 0.1, 0.12, 0.42, 0.22);
}

void flowers(cairo_t* cr) {
    for (int i = 0; i < 5; ++i) {
        const double a = i * 2 * kPi / 5;
        cairo_new_sub_path(cr);
        // Each petal is an arc of 4 radians facing outwards, open towards the middle of the
        // flower.
        cairo_arc(cr, std::cos(a) * 0.2, std::sin(a) * 0.2, 0.12, a - 2, a + 2);
    }
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 0.05, 0, 2 * kPi);
}

void bamboo(cairo_t* cr) {
    for (const double a : {-0.5, 0.1, 0.7}) {
        cairo_move_to(cr, 0, -0.3);
        cairo_curve_to(cr, std::sin(a) * 0.2 - 0.1, 0, std::sin(a) * 0.4, 0.1, std::sin(a) * 0.6, 0.36);
        cairo_curve_to(cr, std::sin(a) * 0.4 + 0.12, 0.1, std::sin(a) * 0.2 + 0.08, 0, 0, -0.3);
    }
}

void key(cairo_t* cr) {
    cairo_move_to(cr, -0.4, 0.4);
    cairo_line_to(cr, -0.4, -0.35);
    cairo_line_to(cr, 0.35, -0.35);
    cairo_line_to(cr, 0.35, 0.2);
    cairo_line_to(cr, -0.05, 0.2);
    cairo_line_to(cr, -0.05, -0.05);
}

void dots(cairo_t* cr) {
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 0.08, 0, 2 * kPi);
}

void lattice(cairo_t* cr) {
    cairo_move_to(cr, -0.5, 0);
    cairo_line_to(cr, 0, -0.5);
    cairo_line_to(cr, 0.5, 0);
    cairo_line_to(cr, 0, 0.5);
    cairo_close_path(cr);
    // `dots` starts a new sub-path, so no line joins the diamond to its dot.
    dots(cr);
}

/// Scales overlap, so each row covers the one above it.
void scales(cairo_t* cr, Colour ground, Colour thread, double size) {
    // Rows are painted from the bottom up, and each new row covers the top 0.28 of the plates
    // below. `size` must be above zero, or the loops would not advance.
    for (int row = 0; row * size * 0.72 < 170; ++row)
        for (double x = (row % 2) * size / 2 - size; x < 330; x += size) {
            const double y = 444 - row * size * 0.72;
            const Line plate = {
                {x - size * 0.46, y - size}, {x + size * 0.46, y - size}, {x + size * 0.46, y - size * 0.25},
                {x + size * 0.2, y},         {x - size * 0.2, y},         {x - size * 0.46, y - size * 0.25}};
            // Light falls from the left: full up to x = 26, gone from x = 286.
            const double lit = std::clamp(1.1 - x / 260, 0.0, 1.0);
            fill(cr, plate, mix(darker(ground, 0.45), lighter(ground, 0.1), lit));
            cairo_new_path(cr);
            trace(cr, plate);
            cairo_set_line_width(cr, 1.7);
            setColour(cr, kInk);
            cairo_stroke(cr);
            disc(cr, x, y - size * 0.42, 1.5, mix(darker(thread, 0.4), lighter(thread, 0.4), lit));
        }
}

}  // namespace

void drawPattern(cairo_t* cr, const std::string& motif, Colour ground, Colour thread, double size) {
    if (motif == "scales") return scales(cr, ground, thread, size);
    static const std::map<std::string, void (*)(cairo_t*)> motifs = {
        {"clouds", clouds}, {"flowers", flowers}, {"bamboo", bamboo},
        {"key", key},       {"dots", dots},       {"lattice", lattice},
    };
    const auto found = motifs.find(motif);
    // An unknown name draws nothing and reports nothing.
    if (found == motifs.end()) return;
    const bool dense = motif == "waves" || motif == "lattice" || motif == "key";
    const double stepX = dense ? size : size * 1.25, stepY = motif == "waves"     ? size * 0.5
                                                             : motif == "lattice" ? size
                                                                                  : size * 0.95;
    cairo_new_path(cr);
    // At size 24, flowers are 30 apart in rows 22.8 apart, and odd rows start at x = 15. Lattice
    // and key keep straight columns; the lattice's diamonds meet at their corners.
    for (int row = 0; row * stepY < 190; ++row)
        for (double x = (row % 2 && motif != "lattice" && motif != "key") ? stepX / 2 : 0; x < 330; x += stepX) {
            cairo_save(cr);
            cairo_translate(cr, x, 262 + row * stepY);
            cairo_scale(cr, size, size);
            found->second(cr);
            // Restoring drops the scale but keeps the path, so the line width below is in the
            // caller's units. One stroke for all cells also keeps the translucent colour even
            // where lines meet.
            cairo_restore(cr);
        }
    cairo_set_line_width(cr, size * 0.055 + 0.4);
    setColour(cr, mix(ground, thread, 0.75).alpha(0.75));
    cairo_stroke(cr);
}

}  // namespace art::inked
