/*
 * Paints emblems of tools, vessels, writings and regalia, along with a few parts of the body, each
 * by stacking flat shapes from back to front on a cairo context. The functions are independent of
 * one another and share nothing but two constant colours; most details are placed by small loops
 * or local lambdas that mirror, turn or repeat one shape. The banner alone also works on cairo's
 * current path directly, so the order of its calls matters beyond layering. The table at the end
 * ties names and colours to the functions, and thingSigns is the way to reach it from outside.
 */
#include <cmath>

#include "../../Text.h"
#include "Emblem.h"

// What people make and carry.

namespace art::emblem {

namespace {

// Accents that stay the same whatever colour is passed in, so that cords, seals and paper match
// from one emblem to the next.
const Color kRed = rgb(0xb02a22), kCream = rgb(0xf2e6c4);

void drum(cairo_t* cr, Color wood) {
    cel(cr,
        closedCurve(
            {{-34, -16, sharp}, {34, -16, sharp}, {40, 10}, {34, 36, sharp}, {0, 44}, {-34, 36, sharp}, {-40, 10}}),
        wood, {8, {1, 0.9, 0.8, 0.8}, 3.4});
    // Six studs, from -30 to 30 in steps of 12. The row sags with the round body: y is -0.2 at the
    // ends and about 3.2 beside the middle.
    for (double x = -30; x <= 30; x += 12) disc(cr, x, 4 - std::abs(x) * 0.14, 2.6, kGold);
    // The skin comes after the body and covers its straight upper edge at -16.
    cel(cr, oval(0, -18, 36, 13), kCream, {4, {}, 3.4});
    for (const double s : {-1.0, 1.0})
        placed(cr, s * 14, -32, 1, s * 38, [&] {
            rod(cr, {{0, 10}, {0, -24}}, 7, 3, rgb(0xd9b27a));
            bead(cr, 0, 10, 5.5, kRed);
        });
}

void gourd(cairo_t* cr, Color color) {
    // The stalk begins at -34, just inside the gourd, whose top at -36 is then painted over it.
    rod(cr, curve({{0, -34}, {4, -44}, {12, -48}}), 7, 3, rgb(0x6b8f3a));
    cel(cr, closedCurve(symmetrical({{0, -36}, {16, -26}, {12, -8}, {30, 12}, {24, 40}, {0, 46}})), color,
        {9, {1, 1, 0.85, 0.9}, 3.4});
    // The sash sits at y -8, where the outline above narrows to 12 on each side; if the waist
    // moves, the sash and the ribbon below must follow.
    rod(cr, curve({{-13, -8}, {0, -4}, {13, -8}}), 8, 4, kRed);
    tress(cr, curve({{8, -4}, {16, 8}, {14, 24}}), curve({{13, -6}, {25, 6}, {22, 24}}), kRed, 2, 2.4);
}

void scroll(cairo_t* cr, Color paper) {
    cel(cr, {{-26, -34}, {26, -34}, {26, 34}, {-26, 34}}, paper, {5, {}, 3.2});
    // Nine short strokes in a grid stand for writing. Those in the last row, the one with y above
    // 0, slant by 2 instead of 1.
    for (const double x : {-14.0, 0.0, 14.0})
        for (const double y : {-18.0, -4.0, 10.0}) stroke(cr, {{x, y}, {x + (y > 0 ? 2 : 1), y + 10}}, 4.4);
    // Each roller spans 7 above and below 36, so it hides the edge of the paper at 34. The dark
    // rod is longer than the red cover, and the beads cap its ends.
    for (const double y : {-36.0, 36.0}) {
        wire(cr, {{-40, y}, {40, y}}, 6, kInk);
        cel(cr, {{-32, y - 7}, {32, y - 7}, {32, y + 7}, {-32, y + 7}}, kRed, {4, {1, 0.8, 0.7, 0.8}, 3});
        for (const double s : {-1.0, 1.0}) bead(cr, s * 39, y, 5, kGold);
    }
}

void pouch(cairo_t* cr, Color silk) {
    cel(cr, closedCurve(symmetrical({{0, -12}, {13, -14, sharp}, {34, 14}, {28, 42}, {0, 46}})), silk,
        {9, {1, 1, 0.9, 0.8}, 3.4});
    // The gathered top ends in the same sharp corner, (13, -14), that the bag starts its shoulder
    // with, and the cord drawn next runs over this seam. Keep the three in step.
    cel(cr, closedCurve(symmetrical({{0, -34}, {12, -40}, {26, -34, sharp}, {13, -14, sharp}, {0, -12}})),
        lighter(silk, 0.2), {4, {}, 3});
    rod(cr, {{-15, -13}, {15, -13}}, 8, 4, kGold);
    ring(cr, oval(0, 18, 11, 11), 3.4, kGold);
    fill(cr, {{-4, 14}, {4, 14}, {4, 22}, {-4, 22}}, kGold);
}

void target(cairo_t* cr, Color color) {
    cel(cr, oval(0, 0, 44, 44), kCream, {6, {}, 3.4});
    ring(cr, oval(0, 0, 31, 31), 9, color);
    disc(cr, 0, 0, 13, color);
    // A thin ring in the default colour edges the centre; it uses the same radius as the disc, 13.
    ring(cr, oval(0, 0, 13, 13), 2.2);
    // One mark repeated at quarter turns; it runs from 34 to 50 and so straddles the rim at 44.
    for (int i = 0; i < 4; ++i) placed(cr, 0, 0, 1, i * 90, [&] { wire(cr, {{0, -50}, {0, -34}}, 5); });
}

void scales(cairo_t* cr, Color metal) {
    // Post and beam are drawn together, first wide in ink and then narrow in metal, so no dark rim
    // crosses the metal where they meet.
    const auto frame = [&](double width, Color c) {
        wire(cr, {{0, -40}, {0, 38}}, width, c);
        wire(cr, curve({{-36, -24}, {0, -34}, {36, -24}}), width, c);
    };
    frame(9, kInk);
    frame(4.6, metal);
    for (const double s : {-1.0, 1.0}) {
        // s only chooses the centre of the pan, 35 to the left or right, and the offsets from it
        // are not mirrored. The cords end at 6 and the pan, drawn after them with its rim at 5,
        // covers their ends.
        for (const double x : {-13.0, 13.0}) wire(cr, {{s * 35, -24}, {s * 35 + x, 6}}, 2.2);
        cel(cr, closedCurve({{s * 35 - 16, 5, sharp}, {s * 35 + 16, 5, sharp}, {s * 35 + 8, 18}, {s * 35 - 8, 18}}),
            metal, shine());
    }
    // The foot goes over the end of the post at 38, as the bead does over its top.
    cel(cr, {{-20, 46}, {-10, 34}, {10, 34}, {20, 46}}, metal, shine());
    bead(cr, 0, -42, 6, kRed);
}

void mask(cairo_t* cr, Color color) {
    // The outline is kept because it is used three times: to fill the face, to clip the coloured
    // half and to draw the edge again.
    const Line face = closedCurve(symmetrical({{0, -44}, {30, -38}, {36, -4}, {20, 34}, {0, 46, sharp}}));
    cel(cr, face, kCream, {7, {}, 3.4});
    within(cr, face, [&] {
        // The colour reaches out to 60, well past the face, and relies on the clip to trim it. Its
        // inner border swings between 5 and -5 around the middle.
        fill(cr, {{0, -60}, {60, -60}, {60, 60}, {0, 60}, {5, 30}, {-5, 10}, {5, -10}, {-5, -30}}, color);
    });
    // Painting the coloured half also covers the inner part of the outline, so it is drawn once
    // more.
    contour(cr, face, 3.4);
    for (const double s : {-1.0, 1.0}) {
        fill(cr, closedCurve({{s * 6, -6, sharp}, {s * 17, -14}, {s * 28, -10, sharp}, {s * 17, -2}}), kInk);
        // The terms with s * 4 and s * 6 make the brows differ. The left one runs from -22 near
        // the nose down to -14 at its outer end, the right one from -14 up to -26.
        stroke(cr, curve({{s * 6, -18 + s * 4}, {s * 16, -24}, {s * 29, -20 - s * 6}}), 5);
    }
    // The two halves of the mouth join at (0, 20) but bend opposite ways: the left corner is
    // raised to 14, the right one lowered to 24.
    stroke(cr, curve({{-16, 14}, {-8, 22}, {0, 20}}), 4);
    stroke(cr, curve({{0, 20}, {8, 16}, {16, 24}}), 4);
}

void banner(cairo_t* cr, Color cloth) {
    rod(cr, {{-26, -46}, {-26, 50}}, 8, 3.8, kWood);
    cel(cr,
        closedCurve({{-23, -40, sharp},
                     {0, -46},
                     {20, -36},
                     {44, -40, sharp},
                     {32, -18},
                     {44, 8, sharp},
                     {18, 4},
                     {0, 14},
                     {-23, 10, sharp}}),
        cloth, {7, {1, 1, 0.9, 0.8}, 3.4});
    // The same from both sides of the cloth.
    cairo_new_path(cr);
    // The glyph is added to the current path, which is why a new path is begun first; leftover
    // points would be filled along with it. Any other character put here should be symmetrical
    // too.
    inkPath(cr, "王", 36, 8, -16);
    setColor(cr, mix(cloth, rgb(0xffe08a), 0.85));
    // The fill keeps the path so that the stroke can follow the same outline and thicken the
    // strokes by 0.8 on each side. The stroke then clears the path.
    cairo_fill_preserve(cr);
    cairo_set_line_width(cr, 1.6);
    cairo_stroke(cr);
    bead(cr, -26, -46, 5, kGold);
}

void seal(cairo_t* cr, Color jade) {
    // Built from the bottom up: the top of the block and the foot of the bevel share the corners
    // at (36, 8) and (-36, 8), and the carved beast stands on the bevel at -2.
    cel(cr, {{-36, 8}, {36, 8}, {36, 42}, {-36, 42}}, jade, {8, {1, 1, 1, 0.9}, 3.4});
    cel(cr, {{-30, -2}, {30, -2}, {36, 8}, {-36, 8}}, lighter(jade, 0.3), {3, {}, 3});
    cel(cr,
        closedCurve({{-24, -2, sharp},
                     {-26, -26},
                     {-34, -34, sharp},
                     {-14, -40},
                     {4, -30},
                     {20, -40},
                     {30, -26},
                     {22, -20},
                     {24, -2, sharp}}),
        jade, {6, {1, 1, 1, 0.9}, 3.2});
    disc(cr, -18, -29, 2.8, kRed);
    stroke(cr, curve({{-6, -18}, {4, -10}, {16, -16}}), 3);
    wire(cr, {{-28, 33}, {28, 33}}, 6, kRed);
}

/// A disc of jade, whole or in two.
void jadeDisc(cairo_t* cr, Color jade) {
    const auto half = [&](double s, double dx, double turn) {
        placed(cr, dx, 0, 1, turn, [&] {
            Line part;
            // 16 steps of 0.19635 make half a turn, from the top at -42 round the side chosen by s
            // to the bottom at 42.
            for (int i = 0; i <= 16; ++i) part.push_back({s * std::sin(i * 0.19635) * 42, -std::cos(i * 0.19635) * 42});
            part.insert(part.end(), {{s * 6, 30}, {-s * 2, 22}, {s * 3, 15}});
            // The inner arc is walked backwards, from 2.936 to 0.2 radians, to lead the outline up
            // again; in the other direction it would cross itself. Both ends stop about 0.2 short
            // of the middle line, where the broken edges take over.
            for (int i = 12; i >= 0; --i)
                part.push_back({s * std::sin(0.2 + i * 0.228) * 14, -std::cos(0.2 + i * 0.228) * 14});
            part.insert(part.end(), {{-s * 2, -22}, {s * 6, -32}});
            cel(cr, part, jade, {6, {1, 1, 1, 0.9}, 3.2});
            // Three dots sit at radius 28, halfway between the hole at 14 and the rim at 42.
            for (const double a : {0.8, 1.57, 2.34})
                disc(cr, s * std::sin(a) * 28, -std::cos(a) * 28, 3.4, darker(jade, 0.45));
        });
    };
    half(-1, -6, -12);
    half(1, 6, 10);
}

void talisman(cairo_t* cr, Color paper) {
    cel(cr, closedCurve({{-22, -46, sharp}, {22, -46, sharp}, {20, 0}, {24, 46, sharp}, {-20, 46, sharp}, {-22, 0}}),
        paper, {6, {}, 3.4});
    wire(cr, {{0, -36}, {0, 36}}, 4.4, kRed);
    for (const double y : {-28.0, -14.0}) wire(cr, {{-12, y}, {12, y}}, 4.4, kRed);
    wire(cr, curve({{-12, 2}, {10, 0}, {-10, 14}, {12, 16}, {-6, 30}}), 4.2, kRed);
}

void lantern(cairo_t* cr, Color color) {
    // This glow lies behind the lantern and shows around it; the second one is clipped to the
    // body, so it lights the paper without spilling over the outline.
    glow(cr, 0, 0, 50, rgb(0xffe27a).alpha(0.8));
    wire(cr, {{0, -48}, {0, -30}}, 4);
    const Line body = closedCurve(symmetrical({{0, -28}, {18, -26, sharp}, {36, 0}, {18, 26, sharp}, {0, 28}}));
    cel(cr, body, color, {7, {1, 0.9, 0.6, 0.9}, 3.4});
    within(cr, body, [&] { glow(cr, 0, 2, 24, rgb(0xfff0a0)); });
    // The ribs bulge with the body: the outer ones are 10.8 from the middle at the ends and 19.8
    // halfway, and the one at 0 stays straight. The gold caps drawn next hide their ends.
    for (const double x : {-18.0, 0.0, 18.0})
        wire(cr, curve({{x * 0.6, -27}, {x * 1.1, 0}, {x * 0.6, 27}}), 2.2, darker(color, 0.5));
    for (const double y : {-29.0, 29.0})
        cel(cr, {{-17, y - 4}, {17, y - 4}, {17, y + 4}, {-17, y + 4}}, kGold, {2, {}, 2.8});
    for (const double x : {-7.0, 0.0, 7.0}) stroke(cr, {{x, 33}, {x, 50}}, 4, kRed);
}

void jar(cairo_t* cr, Color clay) {
    cel(cr, closedCurve(symmetrical({{0, -26}, {18, -28, sharp}, {38, -4}, {30, 32}, {20, 44, sharp}, {0, 45}})), clay,
        {9, {1, 1, 0.9, 0.8}, 3.4});
    // The cloth is laid over the mouth of the jar, and the gold cord then ties it at -26.
    cel(cr, closedCurve(symmetrical({{0, -46}, {20, -40}, {24, -24, sharp}, {0, -20}})), kRed,
        {5, {1, 0.9, 0.8, 0.8}, 3.2});
    wire(cr, {{-22, -26}, {22, -26}}, 3.6, kGold);
    cel(cr, {{0, -4}, {19, 15}, {0, 34}, {-19, 15}}, kCream, {2, {}, 2.6});
    for (const double y : {8.0, 15.0, 22.0})
        wire(cr, {{-8 + std::abs(y - 15) * 0.4, y}, {8 - std::abs(y - 15) * 0.4, y}}, 3);
}

void coins(cairo_t* cr, Color metal) {
    // Everything follows from r: at 23 the inner ring has a radius of about 17.5 and the hole
    // reaches 6 each way. The hole is painted in ink and not cut out, so a coin underneath does
    // not show through it.
    const auto coin = [&](double x, double y, double r) {
        cel(cr, oval(x, y, r, r), metal, {6, {1, 1, 0.9, 0.9}, 3.2});
        ring(cr, oval(x, y, r * 0.76, r * 0.76), 2, darker(metal, 0.4));
        fill(cr,
             {{x - r * 0.26, y - r * 0.26},
              {x + r * 0.26, y - r * 0.26},
              {x + r * 0.26, y + r * 0.26},
              {x - r * 0.26, y + r * 0.26}},
             kInk);
    };
    coin(-16, -18, 23);
    coin(20, -6, 23);
    coin(-6, 20, 25);
}

void gear(cairo_t* cr, Color metal) {
    Line teeth;
    // Ten steps of 0.62832 make a full turn. Each tooth adds four points in rising angle, two at
    // the root radius 34 and two at the tip radius 46, and is 0.4 radians wide at the root and
    // 0.26 at the tip. Rising order keeps the outline from folding back.
    for (int i = 0; i < 10; ++i)
        for (const auto& [turn, r] : {std::pair{-0.2, 34.0}, {-0.13, 46.0}, {0.13, 46.0}, {0.2, 34.0}})
            teeth.push_back({std::cos(i * 0.62832 + turn) * r, std::sin(i * 0.62832 + turn) * r});
    cel(cr, teeth, metal, {7, {1, 1, 0.9, 0.9}, 3.4});
    ring(cr, oval(0, 0, 23, 23), 3, darker(metal, 0.5));
    bead(cr, 0, 0, 12, kRed);
}

void bell(cairo_t* cr, Color metal) {
    // The loop comes first, so the top of the bell at -34 covers its lower end.
    ring(cr, oval(0, -40, 8, 8), 6);
    ring(cr, oval(0, -40, 8, 8), 2.8, metal);
    cel(cr,
        closedCurve(symmetrical({{0, -34}, {18, -32}, {26, -10}, {28, 20}, {40, 40, sharp}, {16, 36, sharp}, {0, 42}})),
        metal, {9, {1, 1, 0.9, 0.9}, 3.4});
    // The bands widen with the bell: the ends are at 24.6 for y -14 and at 28.2 for y 22.
    for (const double y : {-14.0, 22.0})
        wire(cr, curve({{-26 - y * 0.1, y}, {0, y + 4}, {26 + y * 0.1, y}}), 2.8, darker(metal, 0.5));
    for (const double x : {-14.0, 0.0, 14.0}) disc(cr, x, 5, 3.8, darker(metal, 0.5));
}

void horn(cairo_t* cr, Color bone) {
    cel(cr,
        closedCurve({{-48, -28, sharp},
                     {-40, -36, sharp},
                     {-20, -12},
                     {8, -8},
                     {28, -26, sharp},
                     {48, 10, sharp},
                     {20, 26},
                     {-18, 16},
                     {-40, -8}}),
        bone, {8, {1, 1, 1, 0.9}, 3.4});
    cel(cr, oval(38, -8, 9, 21, -0.5), rgb(0x4a2a20), {3, {}, 3});
    for (const double x : {-26.0, 10.0}) {
        // The horn bends, so each band has its own height and slant. The left one runs from (-32,
        // 7) to (-16, -20), the right one, nearly upright, from (4, 20) to (12, -7).
        const double y = x < 0 ? -6 : 7, lean = x < 0 ? 10 : 2;
        rod(cr, {{x - 6, y + 13}, {x + lean, y - 14}}, 8, 4, kGold);
    }
}

void crown(cairo_t* cr, Color metal) {
    cel(cr, {{-42, -18}, {-22, 2}, {-14, -34}, {0, -8}, {14, -34}, {22, 2}, {42, -18}, {34, 34}, {-34, 34}}, metal,
        {7, {1, 1, 0.9, 0.9}, 3.4});
    // The first pair is spelled out because the element type of the list is taken from it; bare
    // braces alone would give the compiler nothing to deduce.
    for (const auto& [x, y] : {std::pair{-42.0, -20.0}, {-14.0, -38.0}, {14.0, -38.0}, {42.0, -20.0}})
        bead(cr, x, y, 5, kRed);
    wire(cr, {{-34, 24}, {34, 24}}, 5, kRed);
    bead(cr, 0, 8, 7, rgb(0x3fae86));
}

void heart(cairo_t* cr, Color color) {
    // Both points on the middle line are sharp, one for the notch and one for the tip.
    cel(cr, closedCurve(symmetrical({{0, -18, sharp}, {20, -38}, {42, -20}, {30, 12}, {0, 44, sharp}})), color,
        {9, {1, 0.85, 0.85, 0.9}, 3.4});
}

void eye(cairo_t* cr, Color iris) {
    const Line lids = closedCurve({{-48, 2, sharp}, {-22, -22}, {12, -26}, {48, -8, sharp}, {24, 18}, {-16, 20}});
    cel(cr, lids, rgb(0xfff8ea), {4, {}, 3.2});
    // The clip keeps the iris under the lids if it is moved or enlarged. The ink disc, 3 wider
    // than the coloured one, forms its dark rim.
    within(cr, lids, [&] {
        disc(cr, 2, -3, 20, kInk);
        disc(cr, 2, -3, 17, iris);
        fill(cr, oval(2, -3, 5, 16), kInk);
        disc(cr, -5, -10, 4.6, {1, 1, 1});
    });
    stroke(cr, curve({{-50, 2}, {-22, -24}, {12, -28}, {50, -10}}), 8);
    stroke(cr, curve({{-46, -20}, {-14, -42}, {26, -42}, {50, -30}}), 9);
}

void closedEyes(cairo_t* cr, Color skin) {
    cel(cr, closedCurve(symmetrical({{0, -42}, {30, -36}, {36, -4}, {20, 34}, {0, 44}})), skin, {7, {}, 3.4});
    // The head cloth is drawn over the face and hides the forehead.
    cel(cr, closedCurve(symmetrical({{0, -48}, {34, -40}, {38, -20, sharp}, {0, -28}})), rgb(0xf2ead2), {4, {}, 3});
    for (const double s : {-1.0, 1.0}) {
        // The middle of each lid line is lower than its ends, 6 against -2, which makes the eye
        // look shut.
        stroke(cr, curve({{s * 5, -2}, {s * 16, 6}, {s * 28, -2}}), 4.6);
        stroke(cr, {{s * 6, -14}, {s * 26, -18}}, 3.8);
    }
    stroke(cr, curve({{-9, 25}, {0, 22}, {10, 26}}), 4);
}

/// The eight signs of change around light and dark.
void trigrams(cairo_t* cr, Color color) {
    cel(cr, oval(0, 0, 23, 23), kCream, {0, {}, 3.2});
    Line dark;
    // The dark half is one closed outline in three arcs: down the right side at radius 22, back to
    // the centre by a bulge to the left, then up to the top by a bulge to the right, which leaves
    // that part light. Each arc starts where the last one ended.
    for (int i = 0; i <= 20; ++i) dark.push_back({std::sin(i * 0.15708) * 22, -std::cos(i * 0.15708) * 22});
    for (int i = 0; i <= 12; ++i) dark.push_back({-std::sin(i * 0.2618) * 11, 11 + std::cos(i * 0.2618) * 11});
    for (int i = 0; i <= 12; ++i) dark.push_back({std::sin(i * 0.2618) * 11, -11 + std::cos(i * 0.2618) * 11});
    fill(cr, dark, kInk);
    disc(cr, 0, -11, 3.6, kInk);
    disc(cr, 0, 11, 3.6, kCream);
    // One entry for each eighth of a turn; bit 0 stands for the innermost line, and a set bit
    // means a broken one. 4, binary 100, breaks only the outermost line, at y -45. Entries four
    // places apart add up to 7, so whole lines face broken ones across the circle.
    constexpr int kBroken[] = {0, 4, 5, 6, 7, 3, 2, 1};
    for (int i = 0; i < 8; ++i)
        placed(cr, 0, 0, 1, i * 45, [&] {
            for (int row = 0; row < 3; ++row) {
                const double y = -31 - row * 7;
                wire(cr, {{-11, y}, {11, y}}, 6.4);
                wire(cr, {{-10, y}, {10, y}}, 3.8, color);
                // The shift binds tighter than the &, so this tests the single bit for the row.
                // The break is a stroke painted across the finished bar, so it has to come after
                // the coloured line.
                if (kBroken[i] >> row & 1) wire(cr, {{0, y - 3}, {0, y + 3}}, 5);
            }
        });
}

void book(cairo_t* cr, Color cover) {
    cel(cr, {{-30, -44}, {34, -44}, {34, 44}, {-30, 44}}, kCream, {3, {}, 3});
    // The cover sits 6 to the left of the pages and a little higher, so that they show along the
    // right and lower edges.
    cel(cr, {{-36, -46}, {28, -46}, {28, 42}, {-36, 42}}, cover, {7, {1, 1, 1, 0.6}, 3.4});
    wire(cr, {{-25, -46}, {-25, 42}}, 2.4, kCream);
    // The stitches run from the outer edge to the binding line at -25, which is given again here
    // as a number.
    for (const double y : {-34.0, -12.0, 10.0, 31.0}) wire(cr, {{-36, y}, {-25, y}}, 2.8, kCream);
    cel(cr, {{-4, -38}, {18, -38}, {18, 16}, {-4, 16}}, kCream, {2, {}, 2.4});
    stroke(cr, curve({{2, -30}, {12, -31}}), 4.4);
    stroke(cr, curve({{7, -32}, {6, -22}, {1, -15}}), 4.4);
    stroke(cr, curve({{6, -24}, {13, -15}}), 4.4);
    stroke(cr, curve({{2, -4}, {13, -5}, {7, 8}}), 4.4);
    stroke(cr, curve({{7, -10}, {6, 2}, {1, 10}}), 4.4);
}

/// Bamboo slips on two cords, the end still rolled up.
void bamboobook(cairo_t* cr, Color cord) {
    const Color bamboo = rgb(0xd9b765);
    // Slips stand 9.2 apart and are 8.8 wide, so a narrow gap remains between them; the last is
    // centred at 26.4, next to the roll.
    for (int slip = 0; slip < 8; ++slip) {
        const double x = -38 + slip * 9.2;
        cel(cr, {{x - 4.4, -38}, {x + 4.4, -38}, {x + 4.4, 38}, {x - 4.4, 38}}, bamboo, {2.4, {1, 1, 1, 0.6}, 2.6});
        for (int sign = 0; sign < 4; ++sign) {
            const double y = -16 + sign * 10;
            // The slant depends on slip and row, 0, 1 or 2 in turn, so neighbouring signs differ
            // while the picture comes out the same each time.
            wire(cr, {{x - 2, y}, {x + 2, y + (slip + sign) % 3}}, 2.4);
            wire(cr, {{x, y - 2}, {x + (sign % 2 ? 1 : -1), y + 4}}, 1.8);
        }
    }
    for (const double y : {-27.0, 28.0}) {
        rod(cr, {{-43, y}, {31, y}}, 5.4, 2.8, cord);
    }
    // The roll covers the right ends of the cords, and so they are continued across it at the same
    // two heights further down.
    cel(cr, closedCurve({{30, -44, sharp}, {46, -44, sharp}, {47, 0}, {46, 44, sharp}, {30, 44, sharp}, {31, 0}}),
        darker(bamboo, 0.15), {6, {1, 1, 1, 0.7}, 3.2});
    disc(cr, 38, -44, 7.4, kInk);
    disc(cr, 38, -44, 5, bamboo);
    stroke(cr, curve({{35, -45}, {39, -48}, {41, -43}, {37, -42}}), 1.8);
    for (const double y : {-27.0, 28.0}) wire(cr, {{31, y}, {46, y}}, 4, cord);
}

/// A folded book of spells: the two forces on its cover, a charm between its leaves.
void spellbook(cairo_t* cr, Color cover) {
    // The charm is painted before the book, which hides its upper part; only what lies below the
    // book's lower edge at 42 stays in view.
    cel(cr, closedCurve({{4, 24, sharp}, {24, 24, sharp}, {25, 44}, {21, 56, sharp}, {14, 51}, {5, 57, sharp}}),
        rgb(0xf0c848), {2, {}, 2.6});
    stroke(cr, curve({{14, 44}, {15, 51}}), 2.6, rgb(0xb02a22));
    // Counts down so that the rearmost leaf is painted first. The leaves are shifted right and up
    // by 9.6, 6.4 and 3.2, and leaf 0, unshifted, is the cover.
    for (int leaf = 3; leaf >= 0; --leaf) {
        const double out = leaf * 3.2;
        cel(cr, {{-32 + out, -42 - out}, {32 + out, -42 - out}, {32 + out, 42 - out}, {-32 + out, 42 - out}},
            leaf ? kCream : cover, {leaf ? 2.0 : 8.0, {1, 1, 1, 0.5}, 3});
    }
    ring(cr, {{-26, -36}, {26, -36}, {26, 36}, {-26, 36}}, 2, kGold);
    constexpr double kRadius = 19;
    disc(cr, 0, 0, kRadius + 3, kInk);
    disc(cr, 0, 0, kRadius, kCream);
    Line dark;
    // Appends 19 points to dark, both ends included. to may be smaller than from, in which case
    // the arc runs the other way round.
    const auto arc = [&dark](double y, double radius, double from, double to) {
        for (int i = 0; i <= 18; ++i) {
            const double a = from + (to - from) * i / 18;
            dark.push_back({radius * std::cos(a), y + radius * std::sin(a)});
        }
    };
    // The three arcs join at (0, 19), at the centre and at (0, -19). Their order and directions
    // have to stay matched, or the filled shape would get a straight cut across it.
    arc(0, kRadius, -M_PI / 2, M_PI / 2);
    arc(kRadius / 2, kRadius / 2, M_PI / 2, -M_PI / 2);
    arc(-kRadius / 2, kRadius / 2, M_PI / 2, 3 * M_PI / 2);
    fill(cr, dark, kInk);
    disc(cr, 0, -kRadius / 2, 3, kInk);
    disc(cr, 0, kRadius / 2, 3, kCream);
    for (const double x : {-20.0, 20.0})
        for (const double y : {-30.0, 30.0}) bead(cr, x, y, 3, kGold);
}

void palm(cairo_t* cr, Color skin) {
    // Each finger turns about its own point at y 4 and its root reaches down to about 10, where
    // the palm, drawn after fingers and thumb, covers it.
    const auto finger = [&](double x, double top, double turn) {
        placed(cr, x, 4, 1, turn, [&] {
            cel(cr, closedCurve(symmetrical({{0, top}, {6.5, top + 6}, {7, 6, sharp}})), skin, {3, {}, 3});
        });
    };
    finger(-17, -40, -12);
    finger(-5, -48, -3);
    finger(8, -45, 5);
    finger(20, -34, 14);
    placed(cr, -20, 20, 1, -62, [&] {
        cel(cr, closedCurve(symmetrical({{0, -30}, {7.5, -24}, {8, 4, sharp}})), skin, {3, {}, 3});
    });
    cel(cr,
        closedCurve({{-25, 0, sharp}, {0, -6}, {26, 0, sharp}, {25, 24}, {14, 46, sharp}, {-12, 46, sharp}, {-25, 24}}),
        skin, {6, {}, 3.4});
    stroke(cr, curve({{-14, 8}, {4, 10}, {16, 2}}), 2.6);
    stroke(cr, curve({{-16, 18}, {-2, 20}, {4, 36}}), 2.6);
}

void hood(cairo_t* cr, Color cloth) {
    cel(cr, closedCurve(symmetrical({{0, -48, sharp}, {26, -34}, {36, 4}, {46, 46, sharp}, {0, 48}})), cloth,
        {8, {0.7, 0.8, 1, 0.6}, 3.4});
    // The face is left as plain ink, with nothing in it but the two eyes.
    fill(cr, closedCurve(symmetrical({{0, -24}, {19, -16}, {22, 10}, {0, 32, sharp}})), kInk);
    for (const double s : {-1.0, 1.0})
        fill(cr, closedCurve({{s * 3, 2, sharp}, {s * 11, -6}, {s * 18, -6, sharp}, {s * 11, 3}}), rgb(0xffe27a));
}

void wing(cairo_t* cr, Color feather) {
    // The feathers share one root at (-34, 18). The one turned furthest, by 86 degrees, goes
    // first, and the longest, turned by 18, ends on top.
    for (int i = 4; i >= 0; --i)
        placed(cr, -34, 18, 1, 18 + i * 17.0, [&] {
            cel(cr, closedCurve(symmetrical({{0, -82 + i * 9.0, sharp}, {10, -54}, {7, 0, sharp}})),
                mix(feather, rgb(0x8fa3c0), i * 0.12), {4, {1, 1, 1, 1}, 3});
        });
}

/// A spirit tablet on its stand.
void tablet(cairo_t* cr, Color wood) {
    cel(cr, closedCurve(symmetrical({{0, -48}, {20, -42}, {23, -28, sharp}, {23, 30, sharp}})), wood,
        {6, {1, 0.8, 0.6, 0.7}, 3.4});
    cel(cr, {{-13, -28}, {13, -28}, {13, 24}, {-13, 24}}, kGold, {3, {}, 2.4});
    for (const double y : {-20.0, -6.0, 8.0}) {
        stroke(cr, curve({{-7, y}, {7, y - 1}}), 4.4);
        stroke(cr, curve({{1, y - 4}, {-1, y + 5}, {-6, y + 9}}), 4.2);
    }
    // The stand is drawn last; its top at 28 covers the foot of the tablet at 30.
    cel(cr, {{-34, 46}, {-28, 28}, {28, 28}, {34, 46}}, darker(wood, 0.2), {4, {1, 0.8, 0.6, 0.7}, 3.2});
}

// The colour is not the main one for each emblem: it tints the iris of "eye", the cord of
// "bamboobook", the rings of "target" and one half of "mask", while the rest of those pictures
// keeps fixed colours.
constexpr Sign kSigns[] = {
    {"drum", {0.72, 0.18, 0.14}, drum},
    {"gourd", {0.88, 0.64, 0.27}, gourd},
    {"scroll", {0.95, 0.9, 0.77}, scroll},
    {"pouch", {0.28, 0.5, 0.68}, pouch},
    {"target", {0.75, 0.14, 0.12}, target},
    {"scales", {0.87, 0.66, 0.26}, scales},
    {"mask", {0.5, 0.2, 0.55}, mask},
    {"banner", {0.75, 0.17, 0.13}, banner},
    {"seal", {0.5, 0.78, 0.62}, seal},
    {"jade", {0.55, 0.82, 0.66}, jadeDisc},
    {"talisman", {0.96, 0.84, 0.45}, talisman},
    {"lantern", {0.88, 0.3, 0.16}, lantern},
    {"jar", {0.52, 0.36, 0.26}, jar},
    {"coins", {0.93, 0.72, 0.28}, coins},
    {"gear", {0.78, 0.56, 0.28}, gear},
    {"bell", {0.93, 0.74, 0.3}, bell},
    {"horn", {0.92, 0.86, 0.72}, horn},
    {"crown", {0.95, 0.75, 0.28}, crown},
    {"heart", {0.88, 0.2, 0.24}, heart},
    {"eye", {0.9, 0.62, 0.14}, eye},
    {"closed-eyes", {0.93, 0.85, 0.74}, closedEyes},
    {"trigrams", {0.96, 0.82, 0.42}, trigrams},
    {"book", {0.2, 0.32, 0.5}, book},
    {"bamboobook", {0.72, 0.16, 0.12}, bamboobook},
    {"spellbook", {0.42, 0.25, 0.53}, spellbook},
    {"palm", {0.96, 0.8, 0.65}, palm},
    {"hood", {0.2, 0.22, 0.38}, hood},
    {"wing", {0.97, 0.97, 1}, wing},
    {"tablet", {0.42, 0.16, 0.14}, tablet},
};

}  // namespace

// The view refers to the kSigns above. Nature.cpp has a table of the same name, and the unnamed
// namespaces keep the two apart.
std::span<const Sign> thingSigns() {
    return kSigns;
}

}  // namespace art::emblem
