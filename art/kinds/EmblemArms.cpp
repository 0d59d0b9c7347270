/*
 * Draws weapons, armour, a wall and a chain as small signs around the origin, roughly 50 units
 * each way, with negative y upwards. Each function takes a context and one main colour and sets
 * fixed shapes on top of one another, so the order of calls decides what covers what. Shafts and
 * bands are drawn twice on the same points, first wide and then narrower in their colour, which
 * leaves a rim. Some signs build on others, and the table at the end gives each a name and a
 * colour.
 */
#include "Emblem.h"

// Weapons and armour. Blades point up.

namespace art::emblem {

namespace {

// The guard sits at y and spans y - 6 to y + 4, so it hides the blunt end of a blade that stops
// just short of y: 20 for the default 22, 12 for the dagger's 14. Call it after the blade.
void hilt(cairo_t* cr, Colour guard, double y = 22) {
    wire(cr, {{0, y}, {0, y + 22}}, 9);
    wire(cr, {{0, y}, {0, y + 22}}, 4.6, kWood);
    cel(cr, closedCurve(symmetrical({{0, y - 4}, {16, y - 6, sharp}, {15, y + 3, sharp}, {0, y + 4}})), guard, shine());
    bead(cr, 0, y + 25, 4, guard);
}

void sword(cairo_t* cr, Colour blade) {
    // Only the right half is listed; symmetrical supplies the left.
    cel(cr, symmetrical({{0, -50}, {7.5, -38}, {7.5, 20}}), blade, shine());
    stroke(cr, {{0, -40}, {0, 18}}, 2.2);
    hilt(cr, kGold);
}

void brokenSword(cairo_t* cr, Colour blade) {
    cel(cr, {{-8, -8}, {-2, -16}, {2, -6}, {8, -14}, {8, 20}, {-8, 20}}, blade, shine());
    // The broken-off tip is drawn around its own origin, then moved up and aside and turned by 24
    // degrees, so its points can be changed without reworking the tilt.
    placed(cr, 8, -32, 1, 24, [&] {
        cel(cr, {{0, -18}, {8, -8}, {8, 12}, {2, 6}, {-2, 14}, {-8, 8}, {-8, -8}}, blade, shine());
    });
    hilt(cr, kGold);
}

void sabre(cairo_t* cr, Colour blade) {
    // Points marked sharp stay corners, here the tip and the foot of the blade; the curve runs
    // smoothly through the rest.
    cel(cr, closedCurve({{-5, 20, sharp}, {-7, -10}, {-16, -46, sharp}, {6, -34}, {10, -8}, {6, 20, sharp}}), blade,
        shine());
    stroke(cr, curve({{-8, -36}, {1, -14}, {1, 16}}), 2);
    hilt(cr, kGold);
}

void dagger(cairo_t* cr, Colour blade) {
    cel(cr, closedCurve(symmetrical({{0, -46, sharp}, {10, -18}, {6, 12, sharp}})), blade, shine());
    stroke(cr, {{0, -36}, {0, 10}}, 2.2);
    hilt(cr, kGold, 14);
}

void spear(cairo_t* cr, Colour blade) {
    wire(cr, {{0, -14}, {0, 50}}, 7.5);
    wire(cr, {{0, -14}, {0, 50}}, 3.6, kWood);
    cel(cr, closedCurve(symmetrical({{0, -50, sharp}, {9, -30}, {5, -14, sharp}})), blade, shine());
    // The tassel comes last, because it covers the joint at y = -14 where shaft and head meet.
    tress(cr, curve({{-3, -13}, {-8, -6}, {-6, 3}}), curve({{3, -13}, {9, -5}, {6, 4}}), rgb(0xc8302a), 2, 2.2);
}

void halberd(cairo_t* cr, Colour blade) {
    spear(cr, blade);
    // The factor s mirrors every x, so one set of points gives the crescents on both sides. Short
    // bars at y = -18 tie them to the shaft.
    for (const double s : {-1.0, 1.0}) {
        wire(cr, {{s * 3, -18}, {s * 14, -18}}, 4.5);
        cel(cr,
            closedCurve(
                {{s * 10, -38, sharp}, {s * 23, -26}, {s * 23, -6}, {s * 9, 4, sharp}, {s * 14, -10}, {s * 14, -26}}),
            blade, shine(2.6));
    }
}

void axe(cairo_t* cr, Colour blade) {
    wire(cr, {{0, -44}, {0, 50}}, 8.5);
    wire(cr, {{0, -44}, {0, 50}}, 4.2, kWood);
    // The blade's root at x = 3 lies within the shaft, which reaches 4.25 to each side, so no gap
    // can open between them.
    cel(cr,
        closedCurve(
            {{3, -34, sharp}, {18, -36}, {34, -48, sharp}, {41, -22}, {32, 6, sharp}, {17, -10}, {3, -12, sharp}}),
        blade, shine());
    cel(cr, {{-3, -32}, {-15, -36}, {-15, -10}, {-3, -14}}, blade, shine());
}

void bow(cairo_t* cr, Colour wood) {
    const Line limb = curve({{-14, -46}, {10, -34}, {22, -8}, {22, 8}, {10, 34}, {-14, 46}});
    // The string goes first, so that the limb's ends, one unit further out, cover its own.
    wire(cr, {{-13, -45}, {-13, 45}}, 1.8, rgb(0xf2ead2));
    wire(cr, limb, 9);
    wire(cr, limb, 4.6, wood);
    wire(cr, {{22, -8}, {22, 8}}, 6, kGold);
}

void arrow(cairo_t* cr, Colour feather) {
    wire(cr, {{0, -34}, {0, 42}}, 6);
    wire(cr, {{0, -34}, {0, 42}}, 2.4, rgb(0xd9b27a));
    cel(cr, {{0, -50}, {9, -30}, {0, -34}, {-9, -30}}, kSteel, shine(2.6));
    for (const double s : {-1.0, 1.0}) cel(cr, {{s, 22}, {s * 10, 32}, {s * 10, 48}, {s, 40}}, feather, {3, {}, 2.4});
}

void shield(cairo_t* cr, Colour face) {
    // Scales one outline about the origin. The gold plate at 1 and the face at 0.78 leave a rim of
    // about 10 units at the top (46 against 35.9) and 8 at the upper corners. The face has to
    // follow the gold, which would hide it.
    const auto plate = [](double k) {
        return closedCurve(
            symmetrical({{0, -46 * k, sharp}, {38 * k, -36 * k, sharp}, {36 * k, 2 * k}, {0, 47 * k, sharp}}));
    };
    cel(cr, plate(1), kGold, shine(3.4));
    cel(cr, plate(0.78), face, {7, {1, 1, 1, 0.5}, 2.2});
    bead(cr, 0, -6, 9, kGold);
}

void thorns(cairo_t* cr, Colour face) {
    // Twelve steps of 30 degrees close the circle. The shield follows at 0.78 of its size, so that
    // it covers the feet of the spikes and leaves the points showing.
    for (int i = 0; i < 12; ++i)
        placed(cr, 0, -2, 1, i * 30, [&] { cel(cr, {{-7, -28}, {0, -52}, {7, -28}}, kSteel, shine(2.6)); });
    placed(cr, 0, 0, 0.78, 0, [&] { shield(cr, face); });
}

void wall(cairo_t* cr, Colour stone) {
    const Line body = {{-42, -14}, {-42, -34}, {-28, -34}, {-28, -22}, {-14, -22}, {-14, -34}, {14, -34},
                       {14, -22},  {28, -22},  {28, -34},  {42, -34},  {42, 38},   {-42, 38}};
    cel(cr, body, stone, {6, {1, 1, 1, 0.5}, 3.4});
    // Courses are 12 high and joints 24 apart. Odd rows start 12 further right, half a stone, so
    // joints fall at -28, -4 and 20 in one row and at -16, 8 and 32 in the next.
    for (int row = 0; row < 4; ++row) {
        const double y = -8 + row * 12;
        wire(cr, {{-42, y}, {42, y}}, 2, darker(stone, 0.6));
        for (double x = -28 + (row % 2) * 12; x < 42; x += 24) wire(cr, {{x, y}, {x, y + 12}}, 2, darker(stone, 0.6));
    }
}

void armour(cairo_t* cr, Colour metal) {
    const Colour dark = darker(metal, 0.5);
    // The skirt hangs in plates of scales.
    for (const double x : {-21.0, 21.0, 0.0}) {
        // The middle flap is last in the loop and so overlaps both others by 3 units. The term x *
        // 0.22 splays the outer ones: at x = 21 the hem moves 4.6 outwards, at 0 not at all.
        const Line flap = {{x - 12, 16}, {x + 12, 16}, {x + 13 + x * 0.22, 46}, {x - 13 + x * 0.22, 46}};
        cel(cr, flap, metal, {5, {1, 1, 1, 0.7}, 3});
        // The scale lines run past the flap on both sides, and within keeps them inside its
        // slanting edges.
        within(cr, flap, [&] {
            for (const double y : {25.0, 34.0}) wire(cr, {{x - 20, y}, {x + 24, y}}, 2, dark);
            wire(cr, {{x + x * 0.1, 16}, {x + x * 0.2, 46}}, 2, dark);
        });
    }
    cel(cr,
        closedCurve(symmetrical({{0, -30}, {10, -40, sharp}, {24, -36, sharp}, {27, -10}, {22, 18, sharp}, {0, 21}})),
        metal, {8, {1, 1, 1, 0.9}, 3.4});
    // Shoulders of three lames each, the uppermost last.
    for (const double s : {-1.0, 1.0})
        for (int lame = 2; lame >= 0; --lame) {
            // Lame 2 sits 11 further out and 19 lower than lame 0. Counting down lets each lame
            // overlap the one beneath it, and s turns "out" away from the body on either side.
            const double out = lame * 5.5, down = lame * 9.5;
            cel(cr,
                closedCurve({{s * (17 + out), -40 + down, sharp},
                             {s * (33 + out), -38 + down},
                             {s * (40 + out * 0.7), -20 + down, sharp},
                             {s * (24 + out), -22 + down, sharp}}),
                metal, {3.4, {1, 1, 1, 0.9}, 2.8});
        }
    // The belt lies over the flaps' upper edge at y = 16, so it has to come after skirt and
    // breastplate.
    wire(cr, {{-24, 16}, {24, 16}}, 8.5);
    wire(cr, {{-24, 16}, {24, 16}}, 4.6, kGold);
    bead(cr, 0, 16, 5, rgb(0xb02a22));
    bead(cr, 0, -9, 10.5, kGold);
    ring(cr, oval(0, -9, 5.5, 5.5), 2, darker(kGold, 0.5));
}

void helmet(cairo_t* cr, Colour metal) {
    // The plume goes first, so that the bowl covers its root.
    tress(cr, curve({{-3, -34}, {-16, -48}, {-34, -38}}), curve({{3, -34}, {-8, -60}, {-40, -50}}), rgb(0xc8302a), 4,
          2.6);
    cel(cr, closedCurve({{-34, 12, sharp}, {-30, -18}, {0, -36}, {30, -18}, {34, 12, sharp}, {0, 4}}), metal,
        {8, {1, 1, 1, 0.9}, 3.4});
    for (const double s : {-1.0, 1.0})
        cel(cr, closedCurve({{s * 14, 8, sharp}, {s * 36, 12, sharp}, {s * 34, 34}, {s * 18, 44, sharp}}), metal,
            shine());
    // The brow band runs over the seam between bowl and cheek plates and therefore follows both.
    wire(cr, curve({{-35, 10}, {0, 1}, {35, 10}}), 8);
    wire(cr, curve({{-34, 10}, {0, 1}, {34, 10}}), 4, kGold);
    bead(cr, 0, -4, 6, rgb(0xd83a2a));
}

void claws(cairo_t* cr, Colour colour) {
    for (const double x : {-24.0, 0.0, 24.0}) {
        const Line slash = closedCurve({{x + 12, -44, sharp}, {x + 5, 0}, {x - 14, 44, sharp}, {x - 8, 0}});
        cel(cr, slash, colour, {4, {1, 0.9, 0.8, 0.9}, 3});
    }
}

void chain(cairo_t* cr, Colour metal) {
    for (int i = -2; i <= 2; ++i) {
        // For negative odd i the remainder is -1, which still converts to true, so links alternate
        // on both sides of the middle.
        const bool flat = i % 2;
        // Centres step by 17 and 12, a slope of about 0.61 radians, and the tilt of 0.6 lays each
        // link along that line.
        const Line link = oval(i * 17, i * 12, flat ? 12 : 14, flat ? 5 : 9, 0.6);
        ring(cr, link, 9);
        ring(cr, link, 4.8, metal);
    }
}

// The colour beside a name suits the one parameter its function takes: the blade, the wood, the
// face or the metal.
constexpr Sign kSigns[] = {
    {"sword", kSteel, sword},
    {"broken-sword", kSteel, brokenSword},
    {"sabre", kSteel, sabre},
    {"dagger", kSteel, dagger},
    {"spear", kSteel, spear},
    {"halberd", kSteel, halberd},
    {"axe", kSteel, axe},
    {"bow", {0.62, 0.24, 0.14}, bow},
    {"arrow", {0.9, 0.9, 0.86}, arrow},
    {"shield", {0.18, 0.38, 0.62}, shield},
    {"thorns", {0.25, 0.45, 0.3}, thorns},
    {"wall", {0.62, 0.6, 0.56}, wall},
    {"armour", kSteel, armour},
    {"helmet", kSteel, helmet},
    {"claws", {0.86, 0.16, 0.12}, claws},
    {"chain", {0.66, 0.7, 0.76}, chain},
};

}  // namespace

// Points into static storage, so callers may keep the span.
std::span<const Sign> armsSigns() {
    return kSigns;
}

}  // namespace art::emblem
