/*
 * Draws whole buildings, ships and scenery from cairo shapes, and offers them to the program as
 * the one kind "hall". Its painter looks up a plan by name, scales the context from the plan's own
 * units to the picture, and runs the plan's drawing function inside a cairo group, so that the
 * evening light and the grey of a shut hall tint only what was drawn. The drawing functions use
 * fixed coordinates with y growing downward and paint from back to front, so the order of their
 * calls decides what covers what.
 */
#include <cmath>
#include <map>
#include <stdexcept>

#include "../Text.h"
#include "Buildings.h"
#include "Families.h"
#include "Sights.h"

namespace art {
namespace inked {

// Stacks storey, brackets and roof from the floor's foot upward, and overwrites the roof's x and
// eave, which is why callers pass zeros there. For the arena's lower floor, foot 462 less height
// 84 puts the beam at 378, and a gap of 26 puts the eave at 352. The brackets reach half of the
// roof's overhang, here (262 - 178) * 0.5 = 42.
void floorAndRoof(cairo_t* cr, const Storey& floor, Roof top, double gap, int corbels) {
    storey(cr, floor);
    const double beam = floor.foot - floor.height;
    brackets(cr, floor.x, beam, floor.half, (top.half - floor.half) * 0.5, gap, corbels);
    top.x = floor.x;
    top.eave = beam - gap;
    roof(cr, top);
}

}  // namespace inked

namespace {

using namespace inked;

/// What a hall throws on the street.
void shadow(cairo_t* cr, double x, double foot, double half) {
    // Three nearly equal ovals overlap, so the shadow is darkest inside and steps lighter at its
    // rim.
    for (const double k : {1.0, 0.97, 0.94}) fill(cr, oval(x, foot, half * k, 11 * k), kInk.alpha(0.3));
}

// Everything is measured in s from the foot, with the drum's middle 0.92 * s above it. The crossed
// legs come first so that the body hides their upper ends.
void drum(cairo_t* cr, double x, double foot, double s) {
    for (const double side : {-1.0, 1.0})
        wire(cr, {{x + side * s * 0.42, foot}, {x - side * s * 0.2, foot - s * 0.7}}, s * 0.11);
    cel(cr, oval(x, foot - s * 0.92, s * 0.62, s * 0.6), rgb(0xb5261a), {s * 0.1, {}, 3});
    cel(cr, oval(x, foot - s * 0.92, s * 0.45, s * 0.44), rgb(0xf0dcb4), {s * 0.08, {}, 2});
    // Fourteen steps of pi / 7 close the circle. The radii 0.535 and 0.52 lie midway between the
    // skin's edge and the body's, so the studs sit in the middle of the red ring.
    for (int i = 0; i < 14; ++i) {
        const double a = i * M_PI / 7;
        disc(cr, x + std::cos(a) * s * 0.535, foot - s * 0.92 + std::sin(a) * s * 0.52, s * 0.04, kGold);
    }
    for (const double side : {-1.0, 1.0}) {
        wire(cr, {{x + side * s * 0.3, foot - s * 1.24}, {x - side * s * 0.16, foot - s * 0.72}}, s * 0.1);
        bead(cr, x - side * s * 0.16, foot - s * 0.72, s * 0.07, kGold);
    }
}

/// The hall where lords fight each other: two roofs over a fortress gate, drums and the banners of war.
void arena(cairo_t* cr) {
    // Half of the width 560 that the plan table gives this hall; the two must change together. The
    // other halls with a middle x follow the same rule.
    constexpr double x = 280;
    for (const double side : {-1.0, 1.0}) windFlag(cr, x + side * 204, 500, 150, 60, side, rgb(0xb5261a));
    shadow(cr, x, 690, 278);
    const Line base{{x - 236, 478}, {x + 236, 478}, {x + 262, 692}, {x - 262, 692}};
    bricks(cr, base, 21, rgb(0x9a7f78));
    archway(cr, x, 692, 52, 150, rgb(0xc9b6a2));
    for (const double side : {-1.0, 1.0}) hangingBanner(cr, x + side * 132, 508, 66, 150, rgb(0xa81f18), "武");
    battlement(cr, x - 244, x + 244, 482, 24, rgb(0xb09488));
    floorAndRoof(cr, {x, 462, 178, 84, 7, true}, {0, 0, 262, 150, 66, 34, kAmberTiles}, 26, 15);
    for (const double side : {-1.0, 1.0}) drum(cr, x + side * 212, 462, 50);
    railing(cr, x, 300, 142, 20, rgb(0x9c2a1c));
    const Roof top{0, 0, 214, 106, 84, 36, kAmberTiles};
    floorAndRoof(cr, {x, 290, 122, 66, 5}, top, 22, 11);
    // floorAndRoof took its own copy of the roof, so `top` still has zeros for x and eave. The
    // eave is worked out again here as foot less height less gap, 202, and must follow any change
    // to the call above.
    ridgeBeasts(cr, {x, 290 - 66 - 22, top.half, top.ridge, top.height, top.lift, top.tiles}, 34);
    for (const double side : {-1.0, 1.0}) lantern(cr, x + side * 150, 354, 30);
}

/// The tower of ranks: whoever wins climbs it floor by floor.
void pagoda(cairo_t* cr) {
    constexpr double x = 240;
    shadow(cr, x, 630, 200);
    terrace(cr, x, 628, 172, 74, 44);
    railing(cr, x, 556, 172, 24, rgb(0xc9b8aa));
    double foot = 552;
    // Each floor shrinks by 0.135 of the first, from k = 1 down to 0.46. The foot then rises by
    // storey, gap and 30 of the roof's 34, so the next storey overlaps the roof below it: the
    // second stands at 552 - 105 = 447. The last roof is taller with a short ridge, to end in a
    // point.
    for (int i = 0; i < 5; ++i) {
        const double k = 1 - i * 0.135;
        floorAndRoof(cr, {x, foot, 112 * k, 58 * k, i < 3 ? 5 : 3, i == 0, rgb(0xb03a26)},
                     {0, 0, 178 * k, i == 4 ? 10.0 : 84 * k, (i == 4 ? 62 : 34) * k, 24 * k, kAzureTiles}, 17 * k,
                     9 - i);
        foot -= (58 + 17 + 30) * k;
        // This rail belongs to the floor above, so it is drawn before that storey and left out
        // after the last one.
        if (i < 4) railing(cr, x, foot + 6, 92 * k, 13 * k, rgb(0xb03a26));
    }
    // The loop took off only 30 * k for a last roof that is 62 * k high, which leaves foot at
    // 168.75; the further 12 brings the finial up towards the roof's tip.
    finial(cr, x, foot - 12, 62);
    for (const double side : {-1.0, 1.0}) lantern(cr, x + side * 152, 482, 28);
}

}  // namespace

namespace inked {

void pineTree(cairo_t* cr, double x, double foot, double s, double side) {
    // Maps the tree's own units to the page: s scales, negative y is up, and a side of -1 mirrors
    // the tree about its trunk. With x 306, foot 232, s 110 and side 1, the trunk's top (0.2,
    // -0.92) lands at (328, 130.8).
    const auto at = [&](double px, double py) { return Point{x + side * px * s, foot + py * s}; };
    const Line trunk = curve({at(0, 0), at(0.08, -0.3), at(-0.04, -0.55), at(0.2, -0.92)});
    rod(cr, trunk, s * 0.13, s * 0.07, rgb(0x6a3a2a));
    wire(cr, curve({at(0, -0.5), at(0.3, -0.6), at(0.52, -0.58)}), s * 0.06);
    const auto needles = [&](double px, double py, double w) {
        const Line pad = closedCurve({at(px - w, py + 0.05), at(px - w * 0.6, py - 0.09), at(px, py - 0.15),
                                      at(px + w * 0.62, py - 0.08), at(px + w, py + 0.05), at(px, py + 0.085)});
        // The floor of 1.5 keeps the outline visible on trees with s below 50.
        cel(cr, pad, rgb(0x2b6a4c), {s * 0.05, {1, 0.85, 0.5, 0.5}, std::max(1.5, s * 0.03)});
        within(cr, pad, [&] {
            for (double t = -0.9; t < 1; t += 0.16)
                stroke(cr, {at(px + w * t, py + 0.08), at(px + w * t * 1.08, py - 0.12)}, s * 0.018, rgb(0x7fb07a));
        });
    };
    // The top pad comes last because it overlaps both lower ones.
    needles(0.54, -0.62, 0.3);
    needles(-0.16, -0.74, 0.3);
    needles(0.22, -0.96, 0.36);
}

void crane(cairo_t* cr, double x, double y, double s, double side) {
    // The same mapping as in pineTree, with a flag that marks a point as a corner for closedCurve;
    // points without it are rounded.
    const auto at = [&](double px, double py, bool corner = false) {
        return Point{x + side * px * s, y + py * s, corner};
    };
    const Cel look{s * 0.04, {}, std::max(1.4, s * 0.04)};
    // The far wing goes first and the near wing after the body, so that the body lies between
    // them.
    cel(cr, closedCurve({at(-0.1, 0), at(-0.2, -0.3), at(-0.55, -0.62, sharp), at(0.1, -0.42), at(0.22, -0.06)}),
        rgb(0xf6f1e6), look);
    rod(cr, curve({at(0.1, 0), at(0.42, -0.05), at(0.56, -0.2), at(0.74, -0.18)}), s * 0.1, s * 0.05, rgb(0xf6f1e6));
    disc(cr, at(0.72, -0.22).x, at(0.72, -0.22).y, s * 0.05, rgb(0xd8301c));
    cel(cr, closedCurve({at(-0.42, 0.06, sharp), at(-0.1, -0.08), at(0.2, -0.04), at(0.14, 0.1), at(-0.12, 0.12)}),
        rgb(0xf6f1e6), look);
    cel(cr, closedCurve({at(-0.05, 0), at(-0.02, -0.36), at(-0.2, -0.8, sharp), at(0.26, -0.48), at(0.2, -0.02)}),
        rgb(0xffffff), look);
    wire(cr, {at(-0.3, 0.08), at(-0.72, 0.16)}, s * 0.04);
}

void crag(cairo_t* cr, const Line& body, double top, Color color) {
    cel(cr, body, color, {14, {1, 0.8, 0.5, 0.5}, 4});
    // The fixed seed gives the same rock on every draw. Each facet takes its numbers in the order
    // x, y, w, l, so reordering or adding a call to random() changes all the facets after it.
    std::minstd_rand random(11);
    within(cr, body, [&] {
        // The facets start between x = 30 and 379 whatever the body is, and the darkening ends at
        // y = 396, so this suits a rock that fills a plan of 400 by 400.
        for (int i = 0; i < 15; ++i) {
            const double x = 30 + i * 24 + random() % 14, y = top + random() % 60, w = 14 + random() % 16,
                         l = 50 + random() % 70;
            fill(cr, {{x, y}, {x + w, y + 14}, {x + w * 0.7, y + l}, {x - 4, y + l * 0.8}},
                 i % 3 ? darker(color, 0.3) : lighter(color, 0.16));
            stroke(cr, {{x, y}, {x + w, y + 14}, {x + w * 0.7, y + l}}, 3.4, darker(color, 0.75));
        }
        // Laid after the facets so that they sink into the dark along with the rock.
        wash(cr, {0, top}, rgb(0x1a0a20).alpha(0), {0, 396}, rgb(0x1a0a20).alpha(0.5));
    });
}

void waterline(cairo_t* cr, double x, double y, double half) {
    // Going down, t runs from 0 to 1: the strokes narrow from 1.02 to 0.77 of `half` and fade out,
    // while the sine shifts their ends but not their middles, so the edge looks ragged.
    for (int i = 0; i < 9; ++i) {
        const double t = i / 8.0, w = half * (1.02 - 0.25 * t), shift = std::sin(i * 2.4) * 12;
        stroke(cr, {{x - w + shift, y + i * 3.6}, {x, y + i * 3.6 + 1.5}, {x + w + shift, y + i * 3.6}}, 7,
               rgb(0x1c0a1c).alpha(0.55 * (1 - t)));
    }
    // Glints on three levels, 7 apart, which together span from 1.08 * half left of x to 1.10 *
    // half right of it.
    for (int i = 0; i < 7; ++i) {
        const double from = x - half * 1.08 + half * 0.31 * i, w = half * (0.16 + 0.05 * (i % 3));
        stroke(cr, {{from, y + (i % 3) * 7.0}, {from + w, y + (i % 3) * 7.0 + 1}, {from + 2 * w, y + (i % 3) * 7.0}}, 3,
               rgb(0xffd9a8).alpha(0.75));
    }
}

}  // namespace inked

namespace {

/// Where travellers meet the unexpected: a pavilion on a crag above the clouds.
void pavilion(cairo_t* cr) {
    constexpr double x = 200;
    // Pine and water come before the crag, which then covers the tree's foot and the water's upper
    // edge.
    pineTree(cr, 306, 232, 110, 1);
    waterline(cr, x, 366, 176);
    crag(cr,
         {{30, 376},
          {48, 322},
          {40, 290},
          {72, 250},
          {84, 230},
          {128, 224},
          {290, 224},
          {322, 236},
          {334, 262},
          {360, 288},
          {348, 324},
          {372, 376},
          {300, 384},
          {200, 380},
          {96, 386}},
         232, rgb(0x6a6478));
    // Water falls out of the rock beside the stairs.
    const Line fall =
        closedCurve({{84, 250, sharp}, {108, 246, sharp}, {112, 320}, {122, 382, sharp}, {78, 382, sharp}, {86, 320}});
    fill(cr, fall, rgb(0xcfe6ea));
    // The streaks fan out from 4 apart at the top to 9 at the foot and run on to y = 400, past the
    // fall's end at 382, so they need the clip. The outline follows them to stay unbroken.
    within(cr, fall, [&] {
        for (int i = 0; i < 6; ++i)
            stroke(cr, curve({{88.0 + i * 4, 246}, {86.0 + i * 5, 320}, {76.0 + i * 9, 400}}), 2.6, rgb(0x6aa4b8));
    });
    contour(cr, fall, 2.4);
    terrace(cr, x, 240, 92, 22, 22);
    storey(cr, {x, 218, 66, 74, 3, true, rgb(0xa8402a)});
    railing(cr, x, 219, 84, 20, rgb(0xa8402a));
    // The sums of floorAndRoof done by hand, because the railing has to go between storey and
    // roof: 218 - 74 = 144 for the beam, and 144 - 15 = 129 for the eave below. Changing the
    // storey's foot or height means changing both.
    brackets(cr, x, 144, 66, 24, 15, 7);
    roof(cr, {x, 129, 128, 6, 72, 32, kJadeTiles});
    finial(cr, x, 64, 38);
    for (const double side : {-1.0, 1.0}) lantern(cr, x + side * 96, 126, 24);
    crane(cr, 58, 168, 74, 1);
    for (const auto& [cx, cy, s] : {std::tuple{64.0, 368.0, 0.8}, {338.0, 364.0, 0.86}}) {
        const Line puff = closedCurve({{cx - 76 * s, cy + 14, sharp},
                                       {cx - 44 * s, cy - 4},
                                       {cx - 24 * s, cy - 22 * s},
                                       {cx + 4 * s, cy - 14 * s},
                                       {cx + 26 * s, cy - 26 * s},
                                       {cx + 46 * s, cy - 4},
                                       {cx + 78 * s, cy + 14, sharp}});
        cel(cr, puff, rgb(0xf2d9c6), {7, {}, 2.6});
        // Each curl is a spiral: its radius shrinks from 10 to 2.3 while the angle runs to 6.6, a
        // little over one turn.
        for (const double dx : {-18.0, 24.0}) {
            Line curl;
            for (int i = 0; i < 12; ++i)
                curl.push_back({cx + (dx + std::cos(i * 0.6) * (10 - i * 0.7)) * s,
                                cy + (-8 + std::sin(i * 0.6) * (10 - i * 0.7)) * s});
            stroke(cr, curve(curl), 3, rgb(0xb07a78));
        }
    }
}

// `mast` is an x, `top` and `low` are heights on the page, and `reach` scales the width. The right
// edge bulges to 0.82 * reach while the left one bends inward, as if wind filled the cloth from
// the left.
void sail(cairo_t* cr, double mast, double top, double low, double reach, Color cloth) {
    const Line body = closedCurve({{mast - reach * 0.62, top + 8, sharp},
                                   {mast + reach * 0.5, top - 8, sharp},
                                   {mast + reach * 0.82, (top + low) / 2},
                                   {mast + reach * 0.74, low - 4, sharp},
                                   {mast - reach * 0.7, low, sharp},
                                   {mast - reach * 0.55, (top + low) / 2}});
    cel(cr, body, cloth, {reach * 0.16, {1, 0.8, 0.5, 0.6}, 3.2});
    within(cr, body, [&] {
        // Five battens divide the height into sixths, 25 apart for a sail from 46 to 196. They are
        // drawn wider than the cloth and cut to its outline.
        for (int i = 1; i < 6; ++i) {
            const double y = top + (low - top) * i / 6;
            wire(cr, {{mast - reach, y + 4}, {mast + reach, y - 6}}, 3, darker(cloth, 0.55));
        }
    });
}

/// The campaign sets out by river: a war junk with its castle, shields along the rail.
void warship(cairo_t* cr) {
    const Color hull = rgb(0x7a3c22);
    waterline(cr, 220, 304, 196);
    for (const auto& [x, top] : {std::pair{232.0, 26.0}, {342.0, 84.0}}) {
        // A wide stroke under a narrower one leaves a rim on both sides; the inner one stops 2
        // short so that the rim closes over the top. The oars are made the same way.
        wire(cr, {{x, 250}, {x, top - 12}}, 10);
        wire(cr, {{x, 250}, {x, top - 10}}, 5, rgb(0x9a5a34));
    }
    // The smaller sail goes first, since the larger one overlaps it.
    sail(cr, 342, 100, 196, 62, rgb(0xc65a2c));
    sail(cr, 232, 46, 196, 96, rgb(0xb5261a));
    // Clears any path left over, which would otherwise be filled along with the character. The
    // fill then preserves the path so that the stroke can thicken the same glyph by 1.5 on each
    // side.
    cairo_new_path(cr);
    inkPath(cr, "征", 92, 240, 116);
    setColor(cr, rgb(0xffe0a0));
    cairo_fill_preserve(cr);
    cairo_set_line_width(cr, 3);
    cairo_stroke(cr);
    windFlag(cr, 232, 46, 26, 36, 1, rgb(0xe0a53a));
    // The castle at the stern.
    storey(cr, {92, 214, 50, 46, 3, false, rgb(0x9c3a22)});
    brackets(cr, 92, 168, 50, 14, 9, 6);
    roof(cr, {92, 159, 82, 40, 34, 16, kAmberTiles});
    windFlag(cr, 40, 206, 88, 40, -1, rgb(0xb5261a));
    // The hull comes after masts and castle to hide their feet.
    const Line body = closedCurve({{16, 196, sharp},
                                   {76, 214},
                                   {220, 226},
                                   {350, 218},
                                   {424, 178, sharp},
                                   {410, 240},
                                   {376, 306, sharp},
                                   {220, 316},
                                   {64, 306, sharp},
                                   {34, 252}});
    cel(cr, body, hull, {14, {1, 0.75, 0.45, 0.5}, 4.2});
    within(cr, body, [&] {
        for (int i = 0; i < 4; ++i)
            stroke(cr, curve({{14, 222.0 + i * 22}, {220, 250.0 + i * 20}, {424, 208.0 + i * 24}}), 3,
                   darker(hull, 0.5));
        // Follows the hull's upper edge 10 to 12 lower, so it needs the same change if that edge
        // moves.
        wire(cr, curve({{16, 206}, {76, 224}, {220, 236}, {350, 228}, {424, 190}}), 7, kGold);
    });
    // The half sine lets the row sag with the deck, from y = 216 at both ends to 228 in the
    // middle.
    for (int i = 0; i < 9; ++i) {
        const double x = 64 + i * 37, y = 216 + 12 * std::sin(i / 8.0 * M_PI);
        bead(cr, x, y, 13, i % 2 ? rgb(0xb5261a) : rgb(0x2f6f86));
        disc(cr, x, y, 4, kGold);
    }
    // The eye that finds the way.
    disc(cr, 384, 228, 13, kInk);
    disc(cr, 384, 228, 10.5, rgb(0xfff4dc));
    // The pupil sits 3 right of the eye's middle, so the ship looks toward its bow.
    disc(cr, 387, 229, 5.5, kInk);
    for (int i = 0; i < 7; ++i) {
        const double x = 96 + i * 42;
        wire(cr, {{x, 268}, {x - 26, 322}}, 5.4);
        wire(cr, {{x, 268}, {x - 25, 320}}, 2.4, rgb(0xc08a54));
    }
}

/// Evening falls on what was drawn: cool and dark at the foot, fire on the edges that face the sun.
void dusk(cairo_t* cr, const Picture& picture) {
    // ATOP keeps the alpha of what lies beneath, so empty parts stay empty. This works only inside
    // a group; straight on the page it would tint the background too. The washes use the picture's
    // size, so the plan's scale must be undone first.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    wash(cr, {0, 0}, rgb(0xff8c40).alpha(0.10), {0, picture.height * 0.6}, rgb(0xff8c40).alpha(0));
    wash(cr, {0, picture.height * 0.55}, rgb(0x1f0824).alpha(0), {0, picture.height}, rgb(0x1f0824).alpha(0.42));
    cairo_set_operator(cr, CAIRO_OPERATOR_OVER);
}

/// A hall of the city, drawn for its own size. Reads: hall (its name below), shut (it lies in the grey of
/// what can't be entered).
void paintHall(cairo_t* cr, const Picture& picture) {
    struct Plan {
        void (*draw)(cairo_t*);
        double width, height;
    };
    // Built once, on the first call. Width and height are the units the function draws in, not the
    // size of the result.
    static const std::map<std::string, Plan> plans = {
        {"arena", {arena, 560, 700}},         {"pagoda", {pagoda, 480, 640}},     {"pavilion", {pavilion, 400, 400}},
        {"warship", {warship, 440, 340}},     {"teahouse", {teahouse, 400, 400}}, {"granary", {granary, 400, 400}},
        {"hermitage", {hermitage, 400, 400}}, {"summit", {summit, 400, 400}},     {"outpost", {outpost, 400, 400}}};
    // A missing "hall" throws from at(), and an unknown name throws below; both happen before the
    // group is opened, so none is left open.
    const auto found = plans.find(picture.params.at("hall"));
    if (found == plans.end()) throw std::runtime_error("no hall of that name");
    const Plan& plan = found->second;
    cairo_push_group(cr);
    cairo_save(cr);
    // Width and height scale separately, so a picture with other proportions than the plan's
    // stretches the hall. An arena of 280 by 350 is drawn at half size, line widths included.
    cairo_scale(cr, picture.width / plan.width, picture.height / plan.height);
    plan.draw(cr);
    cairo_restore(cr);
    dusk(cr, picture);
    // Comes after dusk, so that the grey covers the warm light as well.
    if (picture.params.value("shut", false)) {
        cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
        wash(cr, {0, 0}, rgb(0x6a6672).alpha(0.72), {0, picture.height}, rgb(0x33303a).alpha(0.8));
    }
    // Popping the group also restores the state saved when it was pushed, so the ATOP set for a
    // shut hall doesn't reach the paint below.
    cairo_pop_group_to_source(cr);
    cairo_paint(cr);
}

constexpr Kind kKinds[] = {{"hall", paintHall}};

}  // namespace

// The span views a constant array that lives as long as the program, so callers may keep it.
std::span<const Kind> hallKinds() {
    return kKinds;
}

}  // namespace art
