/*
 * Paints the feature signs and lists them in a table that signNamed searches by name. Each listed
 * painter works in the square from -50 to 50 with y pointing down, and layers its shapes from back
 * to front, so the order of the calls decides what hides what. The listed painters ignore the
 * colour they are handed and use the palette here or colours of their own. Helpers such as ingot,
 * coffer and sword are shared between scenes, and placed turns or moves whole groups.
 */
#include <cmath>

#include "../../Text.h"
#include "../Buildings.h"
#include "Emblem.h"

// What stands for a feature of the game: each picture is a little scene with colours of its own.

namespace art::emblem {

namespace {

const Color kRed = rgb(0xc42a1e);
const Color kBright = rgb(0xf2c04a);
const Color kIvory = rgb(0xf6e6c4);
const Color kJade = rgb(0x3fae86);
constexpr double kLine = 3;

Cel shaded(double depth = 6, double rim = 0.7) {
    return {depth, {1, 0.98, 0.88, rim}, kLine};
}

// x and y are the top left corner, not the middle, so a centred box starts at minus half its
// width: box(-32, -8, 64, 42) spans -32 to 32 and -8 to 34.
Line box(double x, double y, double width, double height) {
    return {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}};
}

// Clears any path left over, since the fill would take it in too. The fill keeps the path so that
// the stroke can thicken the character: at size 28 the stroke is 1.68 wide.
void written(cairo_t* cr, const char* character, double x, double y, double size, Color color) {
    cairo_new_path(cr);
    inkPath(cr, character, size, x, y);
    setColor(cr, color);
    cairo_fill_preserve(cr);
    cairo_set_line_width(cr, size * 0.06);
    cairo_stroke(cr);
}

// s is half the width: with s = 15 the tips lie 15 to each side of x. The hump goes first so that
// the body covers its lower part. Line width follows s but stops at 1.6, reached at s = 20.
void ingot(cairo_t* cr, double x, double y, double s) {
    const auto at = [&](double px, double py, bool corner = false) { return Point{x + px * s, y + py * s, corner}; };
    cel(cr, oval(x, y - 0.1 * s, 0.5 * s, 0.42 * s), lighter(kBright, 0.3),
        {s * 0.1, {1, 1, 0.9, 0.8}, std::max(1.6, s * 0.08)});
    cel(cr,
        closedCurve({at(-1, -0.32, sharp), at(-0.5, -0.06), at(0, 0.02), at(0.5, -0.06), at(1, -0.32, sharp),
                     at(0.74, 0.42), at(0, 0.56), at(-0.74, 0.42)}),
        kBright, {s * 0.14, {1, 1, 0.9, 0.8}, std::max(1.6, s * 0.08)});
}

// The parts follow the radius, so radius 21 gives an inner ring at 15.54 and a square of side
// 10.92. That square is painted in ink, not cut out, so nothing behind the coin shows through.
void coin(cairo_t* cr, double x, double y, double radius) {
    cel(cr, oval(x, y, radius, radius), kBright, {radius * 0.2, {1, 1, 0.9, 0.9}, std::max(1.8, radius * 0.12)});
    ring(cr, oval(x, y, radius * 0.74, radius * 0.74), radius * 0.08, darker(kBright, 0.45));
    const double h = radius * 0.26;
    fill(cr, box(x - h, y - h, 2 * h, 2 * h), kInk);
}

/// The day's duties on a roll of bamboo slips, the last one ticked off.
void slips(cairo_t* cr, Color) {
    for (int i = 0; i < 5; ++i)
        cel(cr, box(-26 + i * 12, -33, 12, 62), i % 2 ? rgb(0xe8c88a) : rgb(0xf6e2b0), {2, {}, 1.6});
    for (const double y : {-22.0, 18.0}) wire(cr, {{-26, y}, {34, y}}, 4, kRed);
    for (const double side : {-1.0, 1.0})
        cel(cr, oval(side * 33, -2, 8, 37), rgb(0xd9a860), {4, {1, 1, 0.9, 0.9}, kLine});
    const Line tick{{-17, -2}, {-3, 12}, {24, -20}};
    // The same line twice, wide in ink and then narrower in colour, leaves an outline: (15 - 9) /
    // 2 = 3 on each side. Other wires below are outlined this way too.
    wire(cr, tick, 15, kInk);
    wire(cr, tick, 9, kRed);
}

void gift(cairo_t* cr, Color) {
    cel(cr, box(-32, -8, 64, 42), kRed, shaded());
    cel(cr, box(-38, -20, 76, 16), lighter(kRed, 0.15), shaded(4));
    cel(cr, box(-7, -20, 14, 54), kBright, {3, {}, 2.4});
    for (const double side : {-1.0, 1.0})
        cel(cr, closedCurve({{0, -20, sharp}, {side * 12, -40}, {side * 32, -38}, {side * 26, -22}}), kBright,
            {4, {1, 1, 0.9, 0.8}, 2.8});
    bead(cr, 0, -22, 6, kBright);
}

void hourglass(cairo_t* cr, Color) {
    const Line glass = closedCurve({{-24, -32, sharp},
                                    {24, -32, sharp},
                                    {20, -12},
                                    {4, 0},
                                    {20, 12},
                                    {24, 32, sharp},
                                    {-24, 32, sharp},
                                    {-20, 12},
                                    {-4, 0},
                                    {-20, -12}});
    cel(cr, glass, rgb(0xcfe8ea), {5, {1, 1, 1, 1}, kLine});
    // The sand shapes are wider than the glass and take its form from the clip. They paint over
    // the inner part of the outline, which is why contour draws it again afterwards.
    within(cr, glass, [&] {
        fill(cr, {{-30, -16}, {30, -16}, {2, 2}, {-2, 2}}, kBright);
        fill(cr, closedCurve({{-28, 34, sharp}, {0, 12}, {28, 34, sharp}}), kBright);
        wire(cr, {{0, 0}, {0, 26}}, 2.6, kBright);
    });
    contour(cr, glass, kLine);
    for (const double y : {-42.0, 31.0}) cel(cr, box(-32, y, 64, 11), kRed, shaded(4));
    for (const double x : {-28.0, 28.0})
        wire(cr, {{x, -32}, {x, 32}}, 5.4, kInk), wire(cr, {{x, -31}, {x, 31}}, 2.6, kBright);
}

/// The tripod of the realm: who lifts it, rules.
void tripod(cairo_t* cr, Color) {
    const Color bronze = rgb(0xe0a03a);
    // The legs start at y = 12 and the body reaches down to about 22, so they must come before it
    // to seem to stand under it.
    for (const double x : {-22.0, 0.0, 22.0})
        cel(cr,
            closedCurve({{x - 6, 12, sharp},
                         {x + 6, 12, sharp},
                         {x + 4, 26},
                         {x + 8, 40, sharp},
                         {x - 8, 40, sharp},
                         {x - 4, 26}}),
            bronze, {4, {}, 2.8});
    for (const double side : {-1.0, 1.0}) {
        cel(cr, box(side * 25 - 8, -40, 16, 20), bronze, {4, {1, 1, 0.9, 0.8}, 2.8});
        fill(cr, box(side * 25 - 3, -34, 6, 12), kInk);
    }
    const Line body = closedCurve({{-38, -20, sharp}, {38, -20, sharp}, {36, 6}, {22, 22}, {-22, 22}, {-36, 6}});
    cel(cr, body, bronze, shaded(8));
    cel(cr, box(-42, -25, 84, 9), lighter(bronze, 0.25), {3, {}, 2.6});
    within(cr, body, [&] {
        // Five key patterns, each 10 wide at a step of 14. The outermost reach x = 33, and the
        // clip trims whatever passes the curved side of the body.
        for (int i = 0; i < 5; ++i) {
            const double x = -28 + i * 14;
            wire(cr, {{x - 5, 4}, {x - 5, -9}, {x + 5, -9}, {x + 5, 0}, {x, 0}, {x, -4}}, 2.4, darker(bronze, 0.6));
        }
    });
}

/// The lower half of a chest with its lock.
void coffer(cairo_t* cr) {
    // Painted last by the three chests, so its front hides the lower edges of the lid or contents
    // behind it. Its top is at y = -4.
    cel(cr, box(-38, -4, 76, 38), kWood, shaded());
    // These are left edges: with a width of 8 the bands lie at -30 to -22 and 22 to 30, which is
    // symmetrical.
    for (const double x : {-30.0, 22.0}) cel(cr, box(x, -4, 8, 38), kBright, {2, {}, 2.2});
    wire(cr, {{-38, 16}, {38, 16}}, 2, darker(kWood, 0.5));
    cel(cr, oval(0, 4, 9, 10), kBright, {3, {1, 1, 0.9, 0.9}, 2.6});
    disc(cr, 0, 3, 2.6, kInk);
    fill(cr, box(-1.4, 3, 2.8, 6), kInk);
}

void openLid(cairo_t* cr) {
    cel(cr, closedCurve({{-36, -16, sharp}, {-34, -34}, {-20, -42}, {20, -42}, {34, -34}, {36, -16, sharp}}),
        darker(kWood, 0.1), shaded());
}

void chest(cairo_t* cr, Color) {
    glow(cr, 0, -14, 44, rgb(0xffe27a));
    openLid(cr);
    // The side ingots reach down to -10 + 0.56 * 15 = -1.6, below the coffer's top at -4, so the
    // coffer drawn after them makes them look as if they lie inside.
    ingot(cr, -15, -10, 15);
    ingot(cr, 15, -10, 15);
    ingot(cr, 0, -16, 17);
    coffer(cr);
}

void emptyChest(cairo_t* cr, Color) {
    openLid(cr);
    fill(cr, box(-35, -18, 70, 16), rgb(0x1c0c08));
    coffer(cr);
}

void shutChest(cairo_t* cr, Color) {
    const Line lid = closedCurve({{-38, -2, sharp}, {-36, -24}, {-20, -33}, {20, -33}, {36, -24}, {38, -2, sharp}});
    cel(cr, lid, lighter(kWood, 0.1), shaded());
    // Same x and width as the coffer's bands, so the straps run on across the joint; the clip cuts
    // their tops to the curve of the lid.
    within(cr, lid, [&] {
        for (const double x : {-30.0, 22.0}) cel(cr, box(x, -40, 8, 40), kBright, {2, {}, 2.2});
    });
    coffer(cr);
}

void letter(cairo_t* cr, Color) {
    placed(cr, 0, 0, 1, -7, [&] {
        cel(cr, box(-40, -26, 80, 54), kIvory, shaded(6, 1));
        // The folds end at (-8, 0) and (8, 0), inside the flap, whose edge at that height lies
        // about 9.4 from the middle, so the flap drawn next hides their ends.
        wire(cr, {{-39, 27}, {-8, 0}}, 2.2, darker(kIvory, 0.5));
        wire(cr, {{39, 27}, {8, 0}}, 2.2, darker(kIvory, 0.5));
        const Line flap{{-40, -26}, {40, -26}, {0, 8}};
        cel(cr, flap, lighter(kIvory, 0.4), {0, {}, kLine});
        cel(cr, oval(0, 4, 13, 13), kRed, {4, {1, 0.8, 0.7, 0.9}, 2.6});
        written(cr, "信", 0, 4, 15, rgb(0xffe3a0));
    });
}

void luckyBag(cairo_t* cr, Color) {
    cel(cr,
        closedCurve({{-18, -24, sharp},
                     {-28, -40, sharp},
                     {-10, -34},
                     {0, -42},
                     {10, -34},
                     {28, -40, sharp},
                     {18, -24, sharp}}),
        lighter(kRed, 0.12), {4, {}, kLine});
    cel(cr, closedCurve({{-15, -22}, {-38, 4}, {-34, 32}, {0, 40}, {34, 32}, {38, 4}, {15, -22}}), kRed, shaded(9));
    wire(cr, {{-19, -23}, {19, -23}}, 9, kInk);
    wire(cr, {{-18, -23}, {18, -23}}, 5, kBright);
    disc(cr, 0, 10, 20, kBright);
    ring(cr, oval(0, 10, 20, 20), 2.2, kInk);
    written(cr, "福", 0, 10, 28, kRed);
}

void exchange(cairo_t* cr, Color) {
    for (const double side : {-1.0, 1.0}) {
        Line bow;
        for (int i = 0; i <= 12; ++i) {
            // Each bow sweeps 12 * 0.2 = 2.4 radians, one across the top from -2.9 and the other
            // across the bottom from 0.25. Both run clockwise on screen, as y points down.
            const double a = (side > 0 ? -2.9 : 0.25) + i * 0.2;
            bow.push_back({std::cos(a) * 35, std::sin(a) * 35});
        }
        // The direction comes from the last point and the one two steps back. The loop must go
        // past i = 10, or l would be 0. The head reaches 13 to either side and 18 ahead.
        const Point end = bow.back(), before = bow[10];
        const double dx = end.x - before.x, dy = end.y - before.y, l = std::hypot(dx, dy), ux = dx / l, uy = dy / l;
        const Line head{
            {end.x - uy * 13, end.y + ux * 13}, {end.x + ux * 18, end.y + uy * 18}, {end.x + uy * 13, end.y - ux * 13}};
        const Color color = side > 0 ? kJade : kRed;
        // Ink shaft, then head, then coloured shaft: colour last covers the head's outline where
        // the two meet, and they read as one arrow.
        wire(cr, bow, 14, kInk);
        cel(cr, head, color, {0, {}, kLine});
        wire(cr, bow, 9, color);
    }
    coin(cr, 0, 0, 21);
}

/// The way through the war, with the next fight marked.
void map(cairo_t* cr, Color) {
    cel(cr,
        closedCurve({{-40, -18, sharp},
                     {-14, -26},
                     {12, -16},
                     {40, -24, sharp},
                     {38, 30, sharp},
                     {12, 36},
                     {-14, 26},
                     {-38, 34, sharp}}),
        kIvory, shaded(6, 1));
    fill(cr, closedCurve({{-32, 10, sharp}, {-24, -6}, {-17, 4}, {-11, -3}, {-3, 12, sharp}}), rgb(0x7a9a7c));
    for (const auto& [x, y] : {std::pair{-28.0, 22.0}, {-17.0, 19.0}, {-6.0, 22.0}, {4.0, 17.0}})
        disc(cr, x, y, 2.7, kRed);
    wire(cr, {{15, 16}, {15, -42}}, 6.4, kInk);
    wire(cr, {{15, 15}, {15, -41}}, 2.8, kBright);
    cel(cr,
        closedCurve({{15, -40, sharp},
                     {28, -36},
                     {44, -41, sharp},
                     {37, -27, sharp},
                     {44, -12, sharp},
                     {28, -11},
                     {15, -15, sharp}}),
        kRed, {4, {1, 0.8, 0.6, 0.8}, kLine});
}

void sword(cairo_t* cr) {
    // Upright, from the point at -46 to the pommel's end at 46, so that it turns about its middle
    // under placed. The guard covers the foot of the blade.
    const Line blade{{-5.5, 16}, {-5.5, -34}, {0, -46}, {5.5, -34}, {5.5, 16}};
    cel(cr, blade, kSteel, {4, {1, 1, 1, 1}, 2.8});
    cel(cr, closedCurve({{-17, 12, sharp}, {0, 16}, {17, 12, sharp}, {13, 23, sharp}, {-13, 23, sharp}}), kBright,
        {3, {}, 2.8});
    cel(cr, box(-4, 22, 8, 16), kRed, {2, {}, 2.6});
    bead(cr, 0, 41, 5, kBright);
}

void swords(cairo_t* cr, Color) {
    placed(cr, 0, 0, 1, 42, [&] { sword(cr); });
    placed(cr, 0, 0, 1, -42, [&] { sword(cr); });
}

// s scales the shape and the dots but not the outline or shading: s = 1.25 gives a body 75 wide.
// side says where the tail points, 1 right and -1 left.
void bubble(cairo_t* cr, double x, double y, double s, double side, Color color) {
    cel(cr,
        closedCurve({{x - 30 * s, y},
                     {x - 22 * s, y - 20 * s},
                     {x + 22 * s, y - 20 * s},
                     {x + 30 * s, y},
                     {x + 20 * s, y + 18 * s},
                     {x + side * 4 * s, y + 20 * s, sharp},
                     {x + side * 22 * s, y + 34 * s, sharp},
                     {x + side * 16 * s, y + 19 * s, sharp},
                     {x - 20 * s, y + 18 * s}}),
        color, shaded(5, 1));
    for (const double dx : {-13.0, 0.0, 13.0}) disc(cr, x + dx * s, y - s, 3.8 * s, kInk);
}

void talk(cairo_t* cr, Color) {
    bubble(cr, 0, -4, 1.25, -1, kIvory);
}

void talks(cairo_t* cr, Color) {
    bubble(cr, 10, -14, 0.9, 1, rgb(0x9fd0e8));
    bubble(cr, -10, 8, 0.95, -1, kIvory);
}

/// Two who drink to their oath.
void friends(cairo_t* cr, Color) {
    cel(cr, closedCurve({{0, -14}, {-18, -38}, {-41, -22}, {-30, 10}, {0, 38, sharp}, {30, 10}, {41, -22}, {18, -38}}),
        kRed, shaded(9));
    written(cr, "友", 0, -3, 36, rgb(0xffe3a0));
}

void flags(cairo_t* cr, Color) {
    windFlag(cr, -6, 42, 62, 40, -1, rgb(0x2f6fb0));
    windFlag(cr, -6, 42, 74, 46, 1, kRed);
}

void card(cairo_t* cr, Color color, const char* character) {
    cel(cr, box(-18, -28, 36, 54), kBright, {3, {1, 1, 0.9, 0.9}, kLine});
    cel(cr, box(-13.5, -23.5, 27, 45), color, {4, {}, 2});
    // Tests the first byte, so character must not be null; an empty one leaves the face plain.
    if (*character) written(cr, character, 0, -1, 24, rgb(0xffe9b8));
}

void cards(cairo_t* cr, Color) {
    placed(cr, -17, 2, 1, -20, [&] { card(cr, rgb(0x2f5d9b), ""); });
    placed(cr, 17, 2, 1, 20, [&] { card(cr, rgb(0x2f7d46), ""); });
    placed(cr, 0, -4, 1, 0, [&] { card(cr, kRed, "将"); });
}

/// A treatise on stratagems that burns with what it teaches.
void treatise(cairo_t* cr, Color) {
    // k scales the flame sideways and upwards while its foot stays at y = 2, so both flames share
    // a base. The larger gets an outline and the smaller none, as 0.66 is not above 0.9.
    const auto flame = [&](double k, Color color) {
        cel(cr,
            closedCurve({{-20 * k, 2, sharp},
                         {-27 * k, -16 * k},
                         {-12 * k, -26 * k},
                         {-9 * k, -44 * k, sharp},
                         {8 * k, -30 * k},
                         {15 * k, -38 * k, sharp},
                         {26 * k, -14 * k},
                         {20 * k, 2, sharp}}),
            color, {0, {}, k > 0.9 ? kLine : 0});
    };
    flame(1, rgb(0xe8541e));
    flame(0.66, rgb(0xffc040));
    cel(cr, closedCurve({{0, 6, sharp}, {-20, -3}, {-41, 2, sharp}, {-41, 34, sharp}, {-20, 29}, {0, 38, sharp}}),
        kIvory, {5, {}, kLine});
    cel(cr, closedCurve({{0, 6, sharp}, {20, -3}, {41, 2, sharp}, {41, 34, sharp}, {20, 29}, {0, 38, sharp}}),
        lighter(kIvory, 0.3), {5, {}, kLine});
    for (const double side : {-1.0, 1.0})
        for (const double x : {12.0, 21.0, 30.0}) wire(cr, {{side * x, 8}, {side * x, 24}}, 2.6, darker(kIvory, 0.7));
}

void armour(cairo_t* cr, Color) {
    placed(cr, 6, 0, 1, 40, [&] { sword(cr); });
    const Line shield = closedCurve({{0, -34, sharp},
                                     {16, -26},
                                     {32, -26, sharp},
                                     {31, 8},
                                     {0, 38, sharp},
                                     {-31, 8},
                                     {-32, -26, sharp},
                                     {-16, -26}});
    placed(cr, -5, 3, 1, -6, [&] {
        cel(cr, shield, kBright, shaded(6, 1));
        // The same outline at 0.78 leaves a golden border. The scale also holds for the star and
        // bead below, so a ray of 20 comes out as 15.6, until placed restores the transform.
        cairo_scale(cr, 0.78, 0.78);
        cel(cr, shield, rgb(0x2f5d9b), shaded(8, 0.5));
        for (int i = 0; i < 8; ++i)
            wire(cr, {{0, 0}, {std::cos(i * M_PI / 4) * 20, std::sin(i * M_PI / 4) * 20 - 2}}, 3, kBright);
        bead(cr, 0, -1, 10, kBright);
    });
}

/// The tent where an army's leaders meet.
void tent(cairo_t* cr, Color) {
    windFlag(cr, 0, -14, 30, 24, 1, kRed);
    const Color canvas = rgb(0x7d8f5e);
    const Line cloth = closedCurve(
        {{0, -22, sharp}, {20, -8}, {42, 8, sharp}, {37, 38, sharp}, {-37, 38, sharp}, {-42, 8, sharp}, {-20, -8}});
    cel(cr, cloth, canvas, shaded(8, 1));
    within(cr, cloth, [&] {
        for (const double side : {-1.0, 1.0})
            stroke(cr, curve({{0, -22}, {side * 14, 2}, {side * 25, 12}, {side * 24, 40}}), 3, darker(canvas, 0.5));
        wire(cr, curve({{-44, 8}, {-20, 13}, {0, 11}, {20, 13}, {44, 8}}), 8, kRed);
        wire(cr, curve({{-44, 14}, {-20, 19}, {0, 17}, {20, 19}, {44, 14}}), 2.4, kBright);
    });
    fill(cr, closedCurve({{0, 8, sharp}, {12, 38, sharp}, {-12, 38, sharp}}), rgb(0x3a120c));
    glow(cr, 0, 34, 14, rgb(0xffc860));
    // The glow spills past the door and the bands cover the cloth's line, so both outlines are
    // traced last.
    contour(cr, closedCurve({{0, 8, sharp}, {12, 38, sharp}, {-12, 38, sharp}}), 2.4);
    contour(cr, cloth, kLine);
}

void cup(cairo_t* cr, Color) {
    // The handles go first so that the bowl covers their inner ends.
    for (const double side : {-1.0, 1.0}) {
        const Line handle = curve({{side * 22, -26}, {side * 40, -24}, {side * 36, -4}, {side * 18, 2}});
        wire(cr, handle, 9, kInk);
        wire(cr, handle, 4.4, kBright);
    }
    cel(cr, closedCurve({{-7, 10, sharp}, {7, 10, sharp}, {6, 22}, {20, 30, sharp}, {-20, 30, sharp}, {-6, 22}}),
        kBright, {4, {}, kLine});
    cel(cr, closedCurve({{-27, -36, sharp}, {27, -36, sharp}, {23, -4}, {0, 16}, {-23, -4}}), kBright, shaded(8, 1));
    cel(cr, box(-24, 28, 48, 11), kRed, {3, {}, kLine});
    written(cr, "冠", 0, -15, 27, kRed);
}

/// The merchant's stall: its lamp is lit, its counter full.
void stall(cairo_t* cr, Color) {
    fill(cr, box(-34, -14, 68, 42), rgb(0x4a1a18));
    glow(cr, 0, 4, 34, rgb(0xffc860));
    for (const double x : {-34.0, 28.0}) cel(cr, box(x, -14, 6, 52), kRed, {2, {}, 2.2});
    ingot(cr, -15, 10, 11);
    ingot(cr, 14, 10, 11);
    ingot(cr, 0, 6, 13);
    // The counter comes after the wall and ingots and hides the wall's lower edge; the outer
    // ingots end at 10 + 0.56 * 11 = 16.16, just behind its top at 16.
    cel(cr, box(-38, 16, 76, 22), kWood, shaded());
    wire(cr, {{-38, 22}, {38, 22}}, 2.4, kBright);
    roof(cr, {0, -12, 46, 26, 24, 8, {rgb(0xc42a1e), kBright}});
    lantern(cr, -24, -8, 9);
    lantern(cr, 24, -8, 9);
}

// The name is what a picture's parameters ask for and need not match the function: "shieldsword"
// calls armour. signNamed looks here after arms, nature and things, so a name used there would
// hide one here.
constexpr Sign kSigns[] = {
    {"slips", {}, slips},         {"gift", {}, gift},     {"hourglass", {}, hourglass},
    {"tripod", {}, tripod},       {"chest", {}, chest},   {"emptychest", {}, emptyChest},
    {"shutchest", {}, shutChest}, {"letter", {}, letter}, {"luckybag", {}, luckyBag},
    {"exchange", {}, exchange},   {"map", {}, map},       {"swords", {}, swords},
    {"talk", {}, talk},           {"talks", {}, talks},   {"friends", {}, friends},
    {"flags", {}, flags},         {"cards", {}, cards},   {"treatise", {}, treatise},
    {"shieldsword", {}, armour},  {"tent", {}, tent},     {"cup", {}, cup},
    {"stall", {}, stall},
};

}  // namespace

std::span<const Sign> featureSigns() {
    return kSigns;
}

}  // namespace art::emblem
