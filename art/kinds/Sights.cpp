/*
 * Composes five places on a sheet of 400 by 400 from rocks, roofs and small things. The scenes lay
 * their parts from back to front, since later paint covers earlier, so the order of calls is part
 * of the drawing. Three of them share the same island, while the summit and the outpost shape
 * their own rock. Mirrored pairs come from loops over a side of -1 and 1, which is multiplied into
 * distances from the middle.
 */
#include "Sights.h"

#include <cmath>

#include "emblem/Emblem.h"

namespace art::inked {
namespace {

constexpr double kMiddle = 200;

/// Draws a sign of the given height with its middle at (x, y).
void thing(cairo_t* cr, const char* name, double x, double y, double size, double turn = 0) {
    const emblem::Sign& sign = emblem::signNamed(name);
    // Signs are scaled as if drawn 100 units high: a size of 40 gives a factor of 0.4.
    emblem::placed(cr, x, y, size / 100, turn, [&] { sign.draw(cr, sign.color); });
}

/// A flat rock in the river, high enough for a house.
void island(cairo_t* cr, double top, Color color) {
    // `top` moves the upper outline while the foot stays between 374 and 386, so a smaller `top`
    // makes a taller rock. The flank points at 330 stay too, and `top` + 46 has to remain above
    // them.
    waterline(cr, kMiddle, 366, 176);
    crag(cr,
         {{26, 374},
          {40, 330},
          {34, top + 44},
          {62, top + 14},
          {104, top},
          {300, top},
          {340, top + 16},
          {366, top + 46},
          {358, 330},
          {376, 374},
          {300, 384},
          {200, 380},
          {96, 386}},
         top + 56, color);
    // Trodden ground before the house.
    const Line ground = closedCurve({{44, top + 34},
                                     {84, top + 2},
                                     {200, top - 6},
                                     {318, top + 2},
                                     {356, top + 34},
                                     {300, top + 56},
                                     {200, top + 60},
                                     {100, top + 56}});
    cel(cr, ground, mix(color, rgb(0xd8b890), 0.5), {8, {1, 0.9, 0.7, 0.5}, 3});
}

void steam(cairo_t* cr, double x, double foot, double height) {
    for (const double shift : {-12.0, 2.0, 15.0}) {
        Line wisp;
        for (int i = 0; i <= 12; ++i) {
            const double t = i / 12.0;
            // The sway is multiplied by t, so a wisp starts exactly at its foot and swings wider
            // as it rises. The shift enters the sine as well, which keeps the three from running
            // in parallel.
            wisp.push_back({x + shift + std::sin(t * 5 + shift) * 9 * t, foot - height * t});
        }
        stroke(cr, curve(wisp), 9, rgb(0xfff4e0).alpha(0.5));
    }
}

/// A kettle on three stones over its fire.
void kettle(cairo_t* cr, double x, double foot, double s) {
    // Fire first, pot over it: with a foot of 300 and an s of 50 the flame is centred at 285 and
    // the pot's bottom lies at 289, so the body hides the flame's upper part.
    glow(cr, x, foot - s * 0.2, s * 1.3, rgb(0xff9a30).alpha(0.8));
    thing(cr, "flame", x, foot - s * 0.3, s * 0.9);
    const Line body = closedCurve({{x - s * 0.72, foot - s, sharp},
                                   {x + s * 0.72, foot - s, sharp},
                                   {x + s * 0.6, foot - s * 0.45},
                                   {x, foot - s * 0.22},
                                   {x - s * 0.6, foot - s * 0.45}});
    cel(cr, body, rgb(0x5a4a48), {s * 0.16, {1, 0.7, 0.4, 0.9}, 3});
    cel(cr, oval(x, foot - s, s * 0.8, s * 0.17), rgb(0xf2e8d0), {0, {}, 3});
}

void sack(cairo_t* cr, double x, double foot, double s) {
    cel(cr,
        closedCurve({{x - s * 0.5, foot, sharp},
                     {x - s * 0.56, foot - s * 0.5},
                     {x - s * 0.14, foot - s * 0.88},
                     {x - s * 0.26, foot - s * 1.12, sharp},
                     {x + s * 0.26, foot - s * 1.12, sharp},
                     {x + s * 0.14, foot - s * 0.88},
                     {x + s * 0.56, foot - s * 0.5},
                     {x + s * 0.5, foot, sharp}}),
        rgb(0xc8a468), {s * 0.16, {1, 0.9, 0.7, 0.6}, 2.8});
    // The tie sits at 0.88, where the outline draws in, and is a little wider than the neck (0.18
    // against 0.14).
    wire(cr, {{x - s * 0.18, foot - s * 0.88}, {x + s * 0.18, foot - s * 0.88}}, 4, rgb(0xa8241a));
}

/// A tent whose flaps stand open.
void tent(cairo_t* cr, double x, double foot, double s, Color cloth) {
    const Line body = closedCurve({{x - s, foot, sharp},
                                   {x - s * 0.6, foot - s * 0.66},
                                   {x, foot - s * 1.3, sharp},
                                   {x + s * 0.6, foot - s * 0.66},
                                   {x + s, foot, sharp}});
    cel(cr, body, cloth, {s * 0.2, {1, 0.85, 0.6, 0.6}, 3});
    within(cr, body, [&] {
        for (const double side : {-1.0, 1.0})
            stroke(cr, curve({{x, foot - s * 1.3}, {x + side * s * 0.34, foot - s * 0.6}, {x + side * s * 0.6, foot}}),
                   3, darker(cloth, 0.5));
    });
    fill(cr, {{x - s * 0.26, foot}, {x, foot - s * 0.76}, {x + s * 0.26, foot}}, rgb(0x2a1410));
    bead(cr, x, foot - s * 1.3, s * 0.08, kGold);
}

}  // namespace

void teahouse(cairo_t* cr) {
    island(cr, 252, rgb(0x6a6478));
    pineTree(cr, 74, 264, 96, -1);
    terrace(cr, 214, 262, 104, 20, 26);
    floorAndRoof(cr, {214, 242, 82, 70, 5, true, rgb(0xa8402a)}, {0, 0, 134, 64, 62, 28, kAmberTiles}, 16, 9);
    for (const double side : {-1.0, 1.0}) lantern(cr, 214 + side * 104, 160, 28);
    hangingBanner(cr, 322, 172, 34, 82, rgb(0x1f5a52), "食");
    kettle(cr, 104, 300, 50);
    // Starts at 246, inside the kettle's open top, whose middle is at 300 - 50 = 250; the two
    // calls must move together.
    steam(cr, 104, 246, 92);
}

void granary(cairo_t* cr) {
    island(cr, 252, rgb(0x75656a));
    for (const double side : {-1.0, 1.0}) windFlag(cr, kMiddle + side * 132, 262, 112, 44, side, rgb(0xb5261a));
    terrace(cr, kMiddle, 262, 112, 20, 30);
    floorAndRoof(cr, {kMiddle, 242, 94, 68, 5, true, rgb(0x9c3a22)}, {0, 0, 142, 76, 58, 26, kAzureTiles}, 16, 9);
    thing(cr, "coin", kMiddle, 124, 40);
    // The entry that names std::tuple gives the list its type, and the others follow it. The sack
    // with the lowest foot, 302, comes last because it stands nearest.
    for (const auto& [x, foot, s] : {std::tuple{84.0, 288.0, 40.0}, {122.0, 284.0, 38.0}, {102.0, 302.0, 44.0}})
        sack(cr, x, foot, s);
    glow(cr, 284, 270, 90, rgb(0xffc040).alpha(0.6));
    thing(cr, "chest", 296, 262, 84);
    for (const auto& [x, y] : {std::pair{226.0, 296.0}, {260.0, 300.0}, {296.0, 302.0}, {330.0, 294.0}, {246.0, 284.0}})
        thing(cr, "ingot", x, y, 40);
}

void hermitage(cairo_t* cr) {
    island(cr, 256, rgb(0x5f6f70));
    pineTree(cr, 294, 264, 120, 1);
    pineTree(cr, 92, 262, 108, -1);
    terrace(cr, 188, 266, 84, 14, 22);
    storey(cr, {188, 252, 66, 64, 3, true, rgb(0x8a5a34)});
    // Here the roof gets its own place: 188 is the storey's 252 less its 64, so a change to the
    // storey has to be carried over.
    roof(cr, {188, 188, 112, 44, 70, 10, {rgb(0xb98f4e), rgb(0x7a5a2c)}});
    crane(cr, 60, 120, 80, 1);
    // A boat waits below.
    const Line hull =
        closedCurve({{234, 350, sharp}, {270, 360}, {330, 360}, {372, 340, sharp}, {356, 380}, {310, 388}, {256, 380}});
    // Mast, then sail, then hull: the hull has to come last to cover the mast's foot at 362.
    wire(cr, {{302, 362}, {302, 280}}, 6);
    cel(cr, closedCurve({{302, 286, sharp}, {352, 308}, {348, 346, sharp}, {302, 350, sharp}}), rgb(0xead9b0),
        {8, {}, 2.8});
    cel(cr, hull, rgb(0x7a3c22), {8, {1, 0.75, 0.45, 0.6}, 3.2});
}

void summit(cairo_t* cr) {
    waterline(cr, kMiddle, 366, 176);
    crag(cr,
         {{26, 374},
          {60, 318},
          {76, 262},
          {112, 214},
          {128, 190},
          {272, 190},
          {296, 222},
          {326, 270},
          {342, 322},
          {376, 374},
          {300, 384},
          {200, 380},
          {96, 386}},
         198, rgb(0x66647c));
    // Stairs climb the rock, narrower as they rise.
    for (int i = 0; i < 15; ++i) {
        // The lowest step has y 372 and half 44, the fifteenth y 198.4 and half 20.2, close to the
        // rock's top at 190. Slabs are 12 high at a pitch of 12.4, so they do not overlap.
        const double y = 372 - i * 12.4, half = 44 - i * 1.7;
        cel(cr, {{kMiddle - half, y - 12}, {kMiddle + half, y - 12}, {kMiddle + half + 1, y}, {kMiddle - half - 1, y}},
            i % 2 ? rgb(0xcdb9a6) : rgb(0xb9a492), {0, {}, 2});
    }
    for (const double side : {-1.0, 1.0})
        wire(cr, {{kMiddle + side * 48, 372}, {kMiddle + side * 21, 190}}, 7, rgb(0x8a2a1c));
    floorAndRoof(cr, {kMiddle, 200, 64, 46, 5, true, rgb(0xb03a26)}, {0, 0, 106, 56, 26, 20, kAzureTiles}, 11, 7);
    floorAndRoof(cr, {kMiddle, 122, 44, 30, 3, false, rgb(0xb03a26)}, {0, 0, 78, 18, 34, 18, kAzureTiles}, 9, 5);
    glow(cr, kMiddle, 38, 38, rgb(0xffd060).alpha(0.8));
    thing(cr, "cup", kMiddle, 36, 44);
    for (const double side : {-1.0, 1.0}) windFlag(cr, kMiddle + side * 104, 236, 96, 40, side, rgb(0xd8a020));
}

void outpost(cairo_t* cr) {
    waterline(cr, kMiddle, 366, 176);
    for (const double side : {-1.0, 1.0}) {
        // Mirrors a point about the middle, so that one outline serves both cliffs: at(60, 372)
        // becomes 140 on the left and 260 on the right.
        const auto at = [side](double x, double y) { return Point{kMiddle + side * x, y}; };
        Line cliff{at(60, 372),  at(70, 250),  at(96, 150),  at(126, 96),
                   at(152, 122), at(166, 210), at(180, 300), at(178, 376)};
        crag(cr, cliff, 110, rgb(0x6a5a68));
    }
    // The wall is 228 wide at its foot and covers the inner feet of both cliffs, so it must be
    // drawn after them.
    const Line base{{98, 214}, {302, 214}, {314, 368}, {86, 368}};
    bricks(cr, base, 18, rgb(0x9a7f78));
    archway(cr, kMiddle, 368, 36, 96, rgb(0xc9b6a2));
    battlement(cr, 94, 306, 218, 20, rgb(0xb09488));
    floorAndRoof(cr, {kMiddle, 202, 74, 52, 5, true, rgb(0x8a2a1c)},
                 {0, 0, 118, 58, 52, 24, {{0.36, 0.34, 0.42}, {0.80, 0.60, 0.30}}}, 13, 7);
    for (const double side : {-1.0, 1.0}) {
        hangingBanner(cr, kMiddle + side * 74, 236, 36, 84, rgb(0x2a2430), "寇");
        windFlag(cr, kMiddle + side * 96, 204, 110, 46, side, rgb(0x2a2430));
        // With a foot of 374, below the wall's 368, the tents stand in front and are drawn after
        // it.
        tent(cr, kMiddle + side * 132, 374, 34, rgb(0xb5382a));
    }
}

}  // namespace art::inked
