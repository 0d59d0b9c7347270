/*
 * Adds closed or open outlines to a cairo path and leaves colour and stroke to the caller. Each
 * function begins a new sub-path, so a shape isn't joined to whatever the path held before.
 * Positions are worked out from the box or centre, with y growing downwards, which makes rising
 * angles run clockwise.
 */
#include "Shapes.h"

#include <algorithm>
#include <cmath>

namespace art {

void roundBox(cairo_t* cr, const Box& box, double radius) {
    // The radius is held to half the shorter side: a box of 100 by 20 with radius 15 gets 10, and
    // its ends become half circles.
    const double r = std::min({radius, box.width / 2, box.height / 2});
    cairo_new_sub_path(cr);
    // Only the corners are drawn here: cairo_arc itself joins the end of one arc to the start of
    // the next with a straight line.
    cairo_arc(cr, box.x + box.width - r, box.y + r, r, -M_PI_2, 0);
    cairo_arc(cr, box.x + box.width - r, box.y + box.height - r, r, 0, M_PI_2);
    cairo_arc(cr, box.x + r, box.y + box.height - r, r, M_PI_2, M_PI);
    cairo_arc(cr, box.x + r, box.y + r, r, M_PI, 3 * M_PI_2);
    cairo_close_path(cr);
}

void notchedBox(cairo_t* cr, const Box& box, double radius) {
    const double r = std::min({radius, box.width / 2, box.height / 2});
    const double right = box.x + box.width, low = box.y + box.height;
    cairo_new_sub_path(cr);
    // The arcs are centred on the box's own corners and run backwards, so they bulge inwards. The
    // first goes from the left edge, r below the corner, to the top edge, r beside it; the others
    // follow clockwise.
    cairo_arc_negative(cr, box.x, box.y, r, M_PI_2, 0);
    cairo_arc_negative(cr, right, box.y, r, M_PI, M_PI_2);
    cairo_arc_negative(cr, right, low, r, -M_PI_2, -M_PI);
    cairo_arc_negative(cr, box.x, low, r, 0, -M_PI_2);
    cairo_close_path(cr);
}

void plaqueBox(cairo_t* cr, const Box& box, double cut) {
    const double right = box.x + box.width, low = box.y + box.height;
    cairo_new_sub_path(cr);
    // The ends come to points at half height. cut is how far they reach along the box and isn't
    // limited here, so it must stay below half the width.
    cairo_move_to(cr, box.x + cut, box.y);
    cairo_line_to(cr, right - cut, box.y);
    cairo_line_to(cr, right, box.centerY());
    cairo_line_to(cr, right - cut, low);
    cairo_line_to(cr, box.x + cut, low);
    cairo_line_to(cr, box.x, box.centerY());
    cairo_close_path(cr);
}

void shieldBox(cairo_t* cr, const Box& box) {
    const double right = box.x + box.width, low = box.y + box.height, middle = box.centerX();
    // All measures are shares of the box. The arch's control points lie on the top edge, but the
    // curve itself only comes near it: in a box 100 high it starts at 7 and rises to 1.75 below
    // the edge.
    const double shoulder = box.y + box.height * 0.07, waist = box.y + box.height * 0.52, soft = box.width * 0.10;
    cairo_new_sub_path(cr);
    cairo_move_to(cr, box.x + soft, shoulder);
    cairo_curve_to(cr, box.x + box.width * 0.3, box.y, right - box.width * 0.3, box.y, right - soft, shoulder);
    cairo_curve_to(cr, right, shoulder + soft * 0.1, right, shoulder + soft * 0.4, right, shoulder + soft);
    cairo_line_to(cr, right, waist);
    cairo_curve_to(cr, right, box.y + box.height * 0.78, middle + box.width * 0.2, box.y + box.height * 0.93, middle,
                   low);
    cairo_curve_to(cr, middle - box.width * 0.2, box.y + box.height * 0.93, box.x, box.y + box.height * 0.78, box.x,
                   waist);
    cairo_line_to(cr, box.x, shoulder + soft);
    cairo_curve_to(cr, box.x, shoulder + soft * 0.4, box.x, shoulder + soft * 0.1, box.x + soft, shoulder);
    cairo_close_path(cr);
}

void fretCorner(cairo_t* cr, double x, double y, double size) {
    // Shares of size, from the top's right end round the corner and inwards. The path stays open,
    // so it is meant for a stroke.
    constexpr double turns[][2] = {{1, 0}, {0, 0}, {0, 1}, {0.62, 1}, {0.62, 0.4}, {0.32, 0.4}, {0.32, 0.7}};
    cairo_new_sub_path(cr);
    for (const auto& turn : turns) cairo_line_to(cr, x + turn[0] * size, y + turn[1] * size);
}

void diamond(cairo_t* cr, double x, double y, double radius) {
    cairo_new_sub_path(cr);
    cairo_move_to(cr, x, y - radius);
    cairo_line_to(cr, x + radius, y);
    cairo_line_to(cr, x, y + radius);
    cairo_line_to(cr, x - radius, y);
    cairo_close_path(cr);
}

void star(cairo_t* cr, double x, double y, double radius, int points, double waist) {
    cairo_new_sub_path(cr);
    for (int i = 0; i < points * 2; ++i) {
        // Tips and notches take turns, beginning with a tip straight up. Five points make ten
        // corners 36 degrees apart; with radius 10 and waist 0.45 the notches lie 4.5 from the
        // centre.
        const double angle = -M_PI_2 + i * M_PI / points, r = i % 2 ? radius * waist : radius;
        cairo_line_to(cr, x + std::cos(angle) * r, y + std::sin(angle) * r);
    }
    cairo_close_path(cr);
}

}  // namespace art
