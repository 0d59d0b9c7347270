/*
 * Draws small emblems around the origin, each from a cairo context and one main colour. Later
 * shapes cover earlier ones, so the order of calls is the order of depth. A table ties a name and
 * a colour to each drawing, and wealthSigns, the one function seen from outside, lends that table
 * out.
 */
#include <cmath>

#include "Emblem.h"

// What players are paid with.

namespace art::emblem {

namespace {

const Color kCream = rgb(0xfff3cf);

void coin(cairo_t* cr, Color metal) {
    cel(cr, oval(0, 0, 45, 45), metal, {8, {1, 1, 0.9, 0.95}, 3.6});
    ring(cr, oval(0, 0, 35, 35), 3, darker(metal, 0.35));
    ring(cr, oval(1, 1, 35, 35), 1.4, lighter(metal, 0.6));
    cel(cr, {{-11, -11}, {11, -11}, {11, 11}, {-11, 11}}, rgb(0x2a1410), {0, {}, 3});
    // One cross is turned by quarters, so it stands on all four sides. It reaches from 17 to 31
    // off the centre, between the hole's edge at 11 and the ring at 35.
    for (int i = 0; i < 4; ++i)
        placed(cr, 0, 0, 1, i * 90, [&] {
            wire(cr, {{-7, -26}, {7, -26}}, 4, darker(metal, 0.5));
            wire(cr, {{0, -31}, {0, -17}}, 4, darker(metal, 0.5));
        });
}

void ingot(cairo_t* cr, Color metal) {
    // The dome comes first, so that the body drawn next hides its lower half.
    cel(cr, oval(0, -6, 21, 19), lighter(metal, 0.2), {6, {1, 1, 0.9, 0.9}, 3.4});
    cel(cr,
        closedCurve({{-48, -18, sharp},
                     {-34, -14},
                     {0, 2},
                     {34, -14},
                     {48, -18, sharp},
                     {40, 14},
                     {26, 32, sharp},
                     {0, 36},
                     {-26, 32, sharp},
                     {-40, 14}}),
        metal, {9, {1, 1, 0.9, 0.95}, 3.6});
    stroke(cr, curve({{-30, 8}, {-20, 20}, {-4, 25}}), 4.6, kCream);
}

void star(cairo_t* cr, Color metal) {
    Line points;
    for (int i = 0; i < 10; ++i) {
        // Steps of a tenth of a turn begin at the top, as y grows downwards. Even points lie 48
        // out and odd ones 22. The lower tips reach down only about 39, so the 3 added to y brings
        // the star back to the middle: it spans about -45 to 42.
        const double a = i * 0.62832 - 1.5708, r = i % 2 ? 22 : 48;
        points.push_back({std::cos(a) * r, std::sin(a) * r + 3});
    }
    cel(cr, points, metal, {7, {1, 1, 0.9, 0.95}, 3.6});
    // Ridges run to the outer tips only. The 3 is taken off before scaling and put back after, so
    // they shrink towards the star's own centre: the top tip at -45 gives -38.3.
    for (int i = 0; i < 10; i += 2)
        wire(cr, {{0, 3}, {points[i].x * 0.86, (points[i].y - 3) * 0.86 + 3}}, 1.8, darker(metal, 0.35));
}

/// A slip of paper that is good for something.
void ticket(cairo_t* cr, Color paper) {
    const Line slip = {{-46, -26}, {46, -26}, {46, -8}, {39, 0},  {46, 8},
                       {46, 26},   {-46, 26}, {-46, 8}, {-39, 0}, {-46, -8}};
    cel(cr, slip, paper, {6, {1, 1, 0.9, 0.8}, 3.4});
    cel(cr, {{-30, -17}, {30, -17}, {30, 17}, {-30, 17}}, kCream, {0, {}, 2.2});
}

void pill(cairo_t* cr, Color color) {
    glow(cr, 0, -8, 44, lighter(color, 0.5).alpha(0.9));
    cel(cr, closedCurve({{-40, 8, sharp}, {40, 8, sharp}, {32, 36}, {16, 44, sharp}, {-16, 44, sharp}, {-32, 36}}),
        rgb(0x8a5a2a), {7, {1, 0.9, 0.7, 0.9}, 3.4});
    cel(cr, oval(0, 8, 40, 9), rgb(0x3a1a14), {0, {}, 3});
    // The ball ends at 14 and the bowl's mouth at 17, so it seems to sit inside.
    cel(cr, oval(0, -10, 24, 24), color, {8, {1, 1, 1, 0.9}, 3.4});
    stroke(cr, curve({{-13, -16}, {-6, -25}, {4, -27}}), 5, rgb(0xffffff));
}

void gem(cairo_t* cr, Color color) {
    cel(cr, {{-22, -40}, {22, -40}, {44, -12}, {0, 46}, {-44, -12}}, color, {8, {1, 1, 1, 0.95}, 3.6});
    const Color edge = darker(color, 0.45);
    wire(cr, {{-44, -12}, {44, -12}}, 2.4, edge);
    for (const double s : {-1.0, 1.0}) {
        wire(cr, {{s * 16, -12}, {0, 44}}, 2.2, edge);
        wire(cr, {{s * 16, -12}, {s * 22, -40}}, 2.2, edge);
        wire(cr, {{s * 16, -12}, {0, -40}}, 2.2, edge);
    }
    fill(cr, {{-20, -36}, {-4, -36}, {-14, -16}, {-34, -16}}, rgb(0xffffff).alpha(0.6));
}

void moon(cairo_t* cr, Color color) {
    cel(cr, closedCurve({{14, -42, sharp}, {-26, -32}, {-42, 4}, {-20, 38}, {20, 40, sharp}, {-4, 22}, {-10, -6}}),
        color, {6, {1, 1, 1, 0.9}, 3.6});
}

constexpr Sign kSigns[] = {
    {"coin", {0.95, 0.74, 0.28}, coin},     {"ingot", {0.98, 0.78, 0.24}, ingot}, {"star", {0.98, 0.78, 0.24}, star},
    {"ticket", {0.75, 0.18, 0.14}, ticket}, {"pill", {0.85, 0.2, 0.18}, pill},    {"gem", {0.3, 0.62, 0.95}, gem},
    {"moon", {1, 0.88, 0.5}, moon},
};

}  // namespace

// The span views a static table, so it stays valid and nobody has to free it.
std::span<const Sign> wealthSigns() {
    return kSigns;
}

}  // namespace art::emblem
