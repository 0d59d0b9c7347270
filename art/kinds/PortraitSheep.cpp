/*
 * Paints a sheep's portrait at fixed coordinates, from back to front: woolly body, ears, face,
 * horns, fringe and bell. fleece gives a scalloped outline, which is filled and then used as the
 * bound for the strokes of curls. From the hero it takes only the plume's colour, for the ribbon.
 * The order of the calls is the layering, so moving one changes what it hides.
 */
#include <cmath>

#include "PortraitHero.h"

namespace art::inked {
namespace {

/// A cushion of curls around a middle.
Line fleece(double x, double y, double rx, double ry, int curls) {
    // Points alternate between 0.88 of the radius and the full radius, two for each curl. The
    // body's 15 curls make 30 points, 12 degrees apart.
    Line edge;
    for (int i = 0; i < curls * 2; ++i) {
        const double a = i * 3.14159 / curls, r = i % 2 ? 1 : 0.88;
        edge.push_back({x + std::cos(a) * rx * r, y + std::sin(a) * ry * r});
    }
    return closedCurve(edge);
}

// Three rings of 5, 9 and 13 tufts lie at 0.26, 0.53 and 0.8 of the radii. Adding `ring` to the
// angle staggers them, so they don't line up in spokes. Tufts may cross the edge, hence the
// callers' within().
void curls(cairo_t* cr, double x, double y, double rx, double ry, Colour wool) {
    for (int ring = 0; ring < 3; ++ring)
        for (int i = 0; i < 5 + ring * 4; ++i) {
            const double a = i * 6.2832 / (5 + ring * 4) + ring, k = 0.26 + ring * 0.27;
            const double cx = x + std::cos(a) * rx * k, cy = y + std::sin(a) * ry * k;
            stroke(cr, curve({{cx - 9, cy + 2}, {cx - 2, cy - 7}, {cx + 8, cy - 2}, {cx + 3, cy + 5}}), 3.2,
                   darker(wool, 0.28));
        }
}

// `side` is -1 or 1 and mirrors the spiral about x = 136. Along the way the radius shrinks from 46
// to 16 and the half-thickness from 15 to 3.75.
void horn(cairo_t* cr, double side) {
    Line outer, inner;
    for (int i = 0; i <= 14; ++i) {
        const double t = i / 14.0, a = -1.9 + t * 5.6, r = 46 - t * 30, thick = 15 * (1 - t * 0.75);
        const double x = 136 + side * 66, y = 158;
        outer.push_back({x + side * std::cos(a) * (r + thick), y + std::sin(a) * (r + thick)});
        inner.push_back({x + side * std::cos(a) * (r - thick), y + std::sin(a) * (r - thick)});
    }
    // The inner edge is added backwards, so the outline runs out along one side and home along the
    // other instead of crossing itself.
    Line body = curve(outer);
    const Line back = curve(inner);
    body.insert(body.end(), back.rbegin(), back.rend());
    cel(cr, body, rgb(0xc99a5a), {7, {1, 0.95, 0.8, 0.9}, 3.4});
    // Ridges join points of equal index on both edges; the first point and the last two are left
    // out.
    for (std::size_t i = 1; i + 2 < outer.size(); ++i) stroke(cr, {outer[i], inner[i]}, 2.6, rgb(0x6a4326));
}

}  // namespace

void drawSheep(cairo_t* cr, const Hero& hero) {
    // This shift stays on cr after the return, so the caller has to save and restore.
    cairo_translate(cr, 14, 0);
    const Colour wool = rgb(0xf6f0e2), face = rgb(0x5a463f);
    const Line body = fleece(150, 372, 142, 104, 15);
    cel(cr, body, wool, {16, {1, 1, 1, 1}, 4});
    within(cr, body, [&] { curls(cr, 150, 372, 128, 90, wool); });
    for (const double s : {-1.0, 1.0})
        cel(cr,
            closedCurve({{136 + s * 56, 186, sharp},
                         {136 + s * 92, 190},
                         {136 + s * 116, 214, sharp},
                         {136 + s * 84, 222},
                         {136 + s * 54, 210}}),
            face, {6, {}, 3.4});
    cel(cr,
        closedCurve({{78, 150, sharp},
                     {136, 128},
                     {194, 150, sharp},
                     {186, 214},
                     {168, 268},
                     {136, 286},
                     {102, 268},
                     {86, 214}}),
        face, {12, {1, 0.9, 0.8, 0.6}, 4});
    for (const double s : {-1.0, 1.0}) {
        const double x = 136 + s * 29;
        cel(cr, oval(x, 198, 17, 15), rgb(0xfff6dc), {0, {}, 3});
        fill(cr, oval(x - 3, 199, 10, 4.6), kInk);
        disc(cr, x - 7, 193, 3, {1, 1, 1});
        // The slant is mirrored with the eye: the inner ends lie at 186 and the outer at 182,
        // which makes him frown. Pupils and glints are not mirrored, so both eyes look left.
        stroke(cr, curve({{x - 19, 184 + s * 2}, {x, 179}, {x + 19, 184 - s * 2}}), 5);
    }
    for (const double s : {-1.0, 1.0})
        stroke(cr, curve({{136 + s * 5, 254}, {136 + s * 13, 247}, {136 + s * 16, 254}}), 4.4);
    stroke(cr, curve({{114, 268}, {136, 262}, {136, 272}, {158, 264}}), 4);
    horn(cr, -1);
    horn(cr, 1);
    // Comes after the horns so that the wool lies over them where they meet the brow.
    const Line fringe = fleece(136, 136, 66, 38, 9);
    cel(cr, fringe, wool, {9, {1, 1, 1, 1}, 4});
    within(cr, fringe, [&] { curls(cr, 136, 136, 56, 30, wool); });
    // A bell on a ribbon: somebody was a general a moment ago.
    wire(cr, curve({{88, 284}, {136, 306}, {186, 284}}), 15);
    // Starts and ends one unit further in than the wider line below it, so the dark rim shows at
    // the ends too.
    wire(cr, curve({{89, 284}, {136, 306}, {185, 284}}), 9.5, hero.plume);
    bead(cr, 136, 318, 14, kGold);
    wire(cr, {{126, 322}, {146, 322}}, 2.6);
}

}  // namespace art::inked
