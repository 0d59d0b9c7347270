/*
 * Draws weapons and armour as small emblems around the point 0, 0, with y growing downwards and
 * most shapes staying within about 50 of the middle. Each drawing function takes the cairo context
 * and one main colour and builds its figure from back to front with shared helpers, so later
 * shapes hide the loose ends of earlier ones. Larger figures are put together from smaller ones:
 * the halberd from the spear, the thorns from the shield, the mails from shoulders and a beast's
 * face. A table ties names and colours to the functions and is handed out by armsSigns.
 */
#include "Emblem.h"

// Weapons and armour. Blades point up.

namespace art::emblem {

namespace {

// `y` is the height of the guard. The guard covers 4 above and below it on the axis, so a blade
// should end just inside: the sword's ends at 20 for a guard at 22, the dagger's at 12 for one at
// 14. Call this after the blade is drawn.
void hilt(cairo_t* cr, Color guard, double y = 22) {
    rod(cr, {{0, y}, {0, y + 22}}, 9, 4.6, kWood);
    cel(cr, closedCurve(symmetrical({{0, y - 4}, {16, y - 6, sharp}, {15, y + 3, sharp}, {0, y + 4}})), guard, shine());
    bead(cr, 0, y + 25, 4, guard);
}

void sword(cairo_t* cr, Color blade) {
    // Only the right half is listed; symmetrical() adds the left. Without closedCurve the edges
    // stay straight.
    cel(cr, symmetrical({{0, -50}, {7.5, -38}, {7.5, 20}}), blade, shine());
    stroke(cr, {{0, -40}, {0, 18}}, 2.2);
    hilt(cr, kGold);
}

void brokenSword(cairo_t* cr, Color blade) {
    cel(cr, {{-8, -8}, {-2, -16}, {2, -6}, {8, -14}, {8, 20}, {-8, 20}}, blade, shine());
    // The broken tip is drawn around its own middle and then moved to 8, -32 and turned by 24
    // degrees, so its points are not in the coordinates of the stump.
    placed(cr, 8, -32, 1, 24, [&] {
        cel(cr, {{0, -18}, {8, -8}, {8, 12}, {2, 6}, {-2, 14}, {-8, 8}, {-8, -8}}, blade, shine());
    });
    hilt(cr, kGold);
}

void sabre(cairo_t* cr, Color blade) {
    cel(cr, closedCurve({{-5, 20, sharp}, {-7, -10}, {-16, -46, sharp}, {6, -34}, {10, -8}, {6, 20, sharp}}), blade,
        shine());
    stroke(cr, curve({{-8, -36}, {1, -14}, {1, 16}}), 2);
    hilt(cr, kGold);
}

void dagger(cairo_t* cr, Color blade) {
    cel(cr, closedCurve(symmetrical({{0, -46, sharp}, {10, -18}, {6, 12, sharp}})), blade, shine());
    stroke(cr, {{0, -36}, {0, 10}}, 2.2);
    hilt(cr, kGold, 14);
}

void spear(cairo_t* cr, Color blade) {
    rod(cr, {{0, -14}, {0, 50}}, 7.5, 3.6, kWood);
    // The head ends at y -14, just where the shaft begins, and is drawn over it. The tassel then
    // hides the joint.
    cel(cr, closedCurve(symmetrical({{0, -50, sharp}, {9, -30}, {5, -14, sharp}})), blade, shine());
    tress(cr, curve({{-3, -13}, {-8, -6}, {-6, 3}}), curve({{3, -13}, {9, -5}, {6, 4}}), rgb(0xc8302a), 2, 2.2);
}

void halberd(cairo_t* cr, Color blade) {
    // The spear is drawn whole first. The loop adds a crescent on each side, with `s` mirroring x,
    // and a short bar at y -18 whose outer end the crescent covers.
    spear(cr, blade);
    for (const double s : {-1.0, 1.0}) {
        wire(cr, {{s * 3, -18}, {s * 14, -18}}, 4.5);
        cel(cr,
            closedCurve(
                {{s * 10, -38, sharp}, {s * 23, -26}, {s * 23, -6}, {s * 9, 4, sharp}, {s * 14, -10}, {s * 14, -26}}),
            blade, shine(2.6));
    }
}

void axe(cairo_t* cr, Color blade) {
    rod(cr, {{0, -44}, {0, 50}}, 8.5, 4.2, kWood);
    // Blade and back piece begin at x 3 and -3, inside the shaft's half width of about 4, so no
    // gap shows between wood and steel.
    cel(cr,
        closedCurve(
            {{3, -34, sharp}, {18, -36}, {34, -48, sharp}, {41, -22}, {32, 6, sharp}, {17, -10}, {3, -12, sharp}}),
        blade, shine());
    cel(cr, {{-3, -32}, {-15, -36}, {-15, -10}, {-3, -14}}, blade, shine());
}

void bow(cairo_t* cr, Color wood) {
    const Line limb = curve({{-14, -46}, {10, -34}, {22, -8}, {22, 8}, {10, 34}, {-14, 46}});
    // The string goes first, so that the tips of the limb, drawn next, cover its ends at y -45 and
    // 45.
    wire(cr, {{-13, -45}, {-13, 45}}, 1.8, rgb(0xf2ead2));
    rod(cr, limb, 9, 4.6, wood);
    wire(cr, {{22, -8}, {22, 8}}, 6, kGold);
}

void arrow(cairo_t* cr, Color feather) {
    rod(cr, {{0, -34}, {0, 42}}, 6, 2.4, rgb(0xd9b27a));
    // The notch of the head lies at y -34, where the shaft ends, and the head is painted over it.
    cel(cr, {{0, -50}, {9, -30}, {0, -34}, {-9, -30}}, kSteel, shine(2.6));
    for (const double s : {-1.0, 1.0}) cel(cr, {{s, 22}, {s * 10, 32}, {s * 10, 48}, {s, 40}}, feather, {3, {}, 2.4});
}

void shield(cairo_t* cr, Color face) {
    // `k` scales the outline around 0, 0. The face at 0.78 inside the gold at 1 leaves a rim that
    // is about 8 wide at the upper corners, 38 against 29.6.
    const auto plate = [](double k) {
        return closedCurve(
            symmetrical({{0, -46 * k, sharp}, {38 * k, -36 * k, sharp}, {36 * k, 2 * k}, {0, 47 * k, sharp}}));
    };
    cel(cr, plate(1), kGold, shine(3.4));
    cel(cr, plate(0.78), face, {7, {1, 1, 1, 0.5}, 2.2});
    bead(cr, 0, -6, 9, kGold);
}

void thorns(cairo_t* cr, Color face) {
    // Twelve spikes, 30 degrees apart, make the full circle. The shield comes after them at 0.78
    // of its size, so that it covers the middle and the points stand out around it.
    for (int i = 0; i < 12; ++i)
        placed(cr, 0, -2, 1, i * 30, [&] { cel(cr, {{-7, -28}, {0, -52}, {7, -28}}, kSteel, shine(2.6)); });
    placed(cr, 0, 0, 0.78, 0, [&] { shield(cr, face); });
}

void wall(cairo_t* cr, Color stone) {
    const Line body = {{-42, -14}, {-42, -34}, {-28, -34}, {-28, -22}, {-14, -22}, {-14, -34}, {14, -34},
                       {14, -22},  {28, -22},  {28, -34},  {42, -34},  {42, 38},   {-42, 38}};
    cel(cr, body, stone, {6, {1, 1, 1, 0.5}, 3.4});
    for (int row = 0; row < 4; ++row) {
        const double y = -8 + row * 12;
        wire(cr, {{-42, y}, {42, y}}, 2, darker(stone, 0.6));
        // Odd rows start 12 further right, half of the 24 between joints, so the joints of
        // neighbouring rows never meet: -28, -4, 20 in one row and -16, 8, 32 in the next.
        for (double x = -28 + (row % 2) * 12; x < 42; x += 24) wire(cr, {{x, y}, {x, y + 12}}, 2, darker(stone, 0.6));
    }
}

void armour(cairo_t* cr, Color metal) {
    const Color dark = darker(metal, 0.5);
    // The skirt hangs in plates of scales.
    for (const double x : {-21.0, 21.0, 0.0}) {
        // The outer flaps lean away from the middle: at x 21 the top runs from 9 to 33 and the
        // bottom from about 12.6 to 38.6. The flap at 0 stays straight and is drawn last, over the
        // inner edges of the others.
        const Line flap = {{x - 12, 16}, {x + 12, 16}, {x + 13 + x * 0.22, 46}, {x - 13 + x * 0.22, 46}};
        cel(cr, flap, metal, {5, {1, 1, 1, 0.7}, 3});
        // The lines of the scales are longer than the flap is wide, so they are clipped to it.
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
            // Each lower lame sits 9.5 further down and 5.5 further out. A lame is 20 high, so two
            // neighbours overlap by 10.5 and no gap opens between them.
            const double out = lame * 5.5, down = lame * 9.5;
            cel(cr,
                closedCurve({{s * (17 + out), -40 + down, sharp},
                             {s * (33 + out), -38 + down},
                             {s * (40 + out * 0.7), -20 + down, sharp},
                             {s * (24 + out), -22 + down, sharp}}),
                metal, {3.4, {1, 1, 1, 0.9}, 2.8});
        }
    // The belt hides the join at the waist, where the breastplate ends over flaps that begin at y
    // 16.
    rod(cr, {{-24, 16}, {24, 16}}, 8.5, 4.6, kGold);
    bead(cr, 0, 16, 5, rgb(0xb02a22));
    bead(cr, 0, -9, 10.5, kGold);
    ring(cr, oval(0, -9, 5.5, 5.5), 2, darker(kGold, 0.5));
}

/// Two lames on each shoulder.
void pauldrons(cairo_t* cr, Color metal, double wide) {
    // `wide` is how far the shoulder reaches from the axis; the inner corners stay at 15 and 22,
    // so it must be well above 22. The lower lame is drawn first, 9 further down, and the upper
    // one overlaps it.
    for (const double s : {-1.0, 1.0})
        for (const double low : {9.0, 0.0})
            cel(cr,
                closedCurve({{s * 15, -40 + low, sharp},
                             {s * (wide - 6), -40 + low},
                             {s * wide, -20 + low, sharp},
                             {s * 22, -22 + low, sharp}}),
                metal, {4, {1, 1, 1, 0.9}, 2.8});
}

/// The face of a beast that guards the chest: brows, eyes, a nose and fangs.
void guardian(cairo_t* cr, double x, double y, double size, Color metal) {
    // Everything inside is drawn around 0, 0 and then set at x, y in the given size. The side
    // pieces come before the face, which covers their inner ends, and the mouth comes last, over
    // the tops of the fangs.
    placed(cr, x, y, size, 0, [&] {
        for (const double s : {-1.0, 1.0})
            cel(cr, closedCurve({{s * 8, -12, sharp}, {s * 20, -16}, {s * 22, -30, sharp}, {s * 30, -8}, {s * 16, -2}}),
                lighter(metal, 0.2), {3, {1, 1, 1, 0.8}, 2.8});
        cel(cr, closedCurve(symmetrical({{0, -16}, {18, -14}, {22, 2}, {14, 18}, {0, 22}})), metal,
            {5, {1, 1, 1, 0.8}, 3});
        for (const double s : {-1.0, 1.0}) {
            stroke(cr, curve({{s * 3, -3}, {s * 10, -9}, {s * 18, -8}}), 5);
            disc(cr, s * 9, -2, 3.4, rgb(0xfff0b0));
            disc(cr, s * 9, -2, 1.5, kInk);
            fill(cr, {{s * 5, 10}, {s * 10, 10}, {s * 7.5, 18}}, kPaper);
        }
        bead(cr, 0, 4, 4, darker(metal, 0.3));
        wire(cr, {{-11, 10}, {11, 10}}, 2.6);
    });
}

void lion(cairo_t* cr, double x, double y, double size) {
    placed(cr, x, y, size, 0, [&] {
        // The added 15 degrees put the locks on both sides of the axis instead of one straight on
        // it. They begin about 10 from the middle, where the face drawn next covers their roots.
        for (int lock = 0; lock < 12; ++lock)
            placed(cr, 0, 0, 1, lock * 30 + 15, [&] {
                cel(cr, closedCurve({{-7, -10, sharp}, {-6, -19}, {0, -26, sharp}, {6, -19}, {7, -10, sharp}}),
                    rgb(0xd8842a), {2, {1, 1, 1, 0.6}, 2.6});
            });
        cel(cr, closedCurve(symmetrical({{0, -14}, {13, -11}, {13, 4}, {7, 15}, {0, 16}})), kGold,
            {4, {1, 1, 1, 0.8}, 2.8});
        for (const double s : {-1.0, 1.0}) {
            stroke(cr, curve({{s * 3, -5}, {s * 7, -8}, {s * 11, -6}}), 3.4);
            disc(cr, s * 6, -2, 2, kInk);
            stroke(cr, curve({{0, 7}, {s * 4, 10}, {s * 8, 7}}), 2.4);
        }
        fill(cr, {{-4, 2}, {4, 2}, {0, 7}}, kInk);
    });
}

/// White plate with a lion on the chest, a cape behind it.
void lionmail(cairo_t* cr, Color metal) {
    cel(cr, closedCurve(symmetrical({{0, -34}, {30, -32, sharp}, {34, 10}, {44, 48, sharp}, {0, 42}})), rgb(0x3a6a9c),
        {9, {}, 3.2});
    // The middle plate is drawn last, over the two beside it. The factor 1.3 spreads the skirt:
    // the tip of the plate at 15 hangs at 19.5.
    for (const double x : {-15.0, 15.0, 0.0})
        cel(cr,
            closedCurve({{x - 13, 12, sharp},
                         {x + 13, 12, sharp},
                         {x * 1.3 + 12, 34},
                         {x * 1.3, 44, sharp},
                         {x * 1.3 - 12, 34}}),
            metal, {5, {1, 1, 1, 0.9}, 3});
    cel(cr, closedCurve(symmetrical({{0, -32}, {20, -34, sharp}, {25, -12}, {20, 16, sharp}, {0, 20}})), metal,
        {8, {1, 1, 1, 0.9}, 3.4});
    stroke(cr, curve({{0, -20}, {0, 6}}), 2.4, darker(metal, 0.5));
    pauldrons(cr, metal, 44);
    lion(cr, 0, -9, 0.92);
    rod(cr, {{-21, 14}, {21, 14}}, 8, 4.4, kGold);
}

/// A long coat of rings with sleeves, flames licking up from its hem.
void chainmail(cairo_t* cr, Color metal) {
    const Line coat = closedCurve({{-12, -40, sharp},
                                   {12, -40, sharp},
                                   {30, -34},
                                   {46, -6, sharp},
                                   {31, 4, sharp},
                                   {24, -8, sharp},
                                   {27, 20},
                                   {34, 44, sharp},
                                   {0, 48},
                                   {-34, 44, sharp},
                                   {-27, 20},
                                   {-24, -8, sharp},
                                   {-31, 4, sharp},
                                   {-46, -6, sharp},
                                   {-30, -34}});
    cel(cr, coat, metal, {9, {1, 0.9, 0.7, 0.8}, 3.4});
    within(cr, coat, [&] {
        // Rows are 7 apart and every second one is shifted by 4, half the width of a ring, so the
        // arcs interlock. Rows and columns run past the coat, and the clip cuts them off.
        for (int row = 0; row < 13; ++row)
            for (double x = -48 + row % 2 * 4; x < 50; x += 8) {
                const double y = -38 + row * 7;
                stroke(cr, curve({{x - 4, y}, {x, y + 4.5}, {x + 4, y}}), 2.2, darker(metal, 0.55));
            }
        // The flames rise from y 52, below the hem, so that the clip makes them seem to grow out
        // of the edge.
        for (const double x : {-24.0, -8.0, 8.0, 24.0})
            fill(cr,
                 closedCurve({{x - 9, 52, sharp}, {x - 5, 34}, {x + 1, 24, sharp}, {x + 4, 36}, {x + 9, 52, sharp}}),
                 rgb(0xffb43c));
    });
    // The rings and flames have painted over the inner part of the outline, so it is drawn once
    // more.
    contour(cr, coat, 3.4);
    cel(cr, closedCurve({{-13, -41, sharp}, {0, -26}, {13, -41, sharp}, {18, -35}, {0, -16, sharp}, {-18, -35}}), kGold,
        {3, {1, 1, 1, 0.8}, 2.8});
    rod(cr, {{-26, 8}, {26, 8}}, 10, 6, rgb(0x5a2412));
    bead(cr, 0, 8, 7, kGold);
}

/// A breastplate that is one great face, over a skirt of linked plates.
void beastmail(cairo_t* cr, Color metal) {
    // The lowest row goes first and each higher one overlaps it. The spacing grows from 11 in the
    // top row to 14.2 in the bottom one, so the skirt widens; a plate is 14 wide, and in the upper
    // rows neighbours overlap.
    for (int row = 2; row >= 0; --row)
        for (int plate = -2; plate <= 2; ++plate) {
            const double x = plate * (11 + row * 1.6), y = 21 + row * 10;
            cel(cr,
                closedCurve({{x - 7, y - 7, sharp}, {x + 7, y - 7, sharp}, {x + 6, y + 5}, {x, y + 9}, {x - 6, y + 5}}),
                row % 2 ? lighter(metal, 0.25) : metal, {3, {1, 1, 1, 0.7}, 2.4});
        }
    cel(cr, closedCurve(symmetrical({{0, -36}, {16, -40, sharp}, {28, -26}, {27, 4}, {18, 20, sharp}, {0, 24}})),
        darker(metal, 0.3), {8, {1, 1, 1, 0.8}, 3.4});
    pauldrons(cr, darker(metal, 0.15), 46);
    // These spikes stand on the shoulders and must follow them, or the metal would cover their
    // roots.
    for (const double s : {-1.0, 1.0})
        cel(cr,
            closedCurve(
                {{s * 38, -36, sharp}, {s * 50, -44}, {s * 46, -58, sharp}, {s * 42, -46}, {s * 30, -40, sharp}}),
            kPaper, {2, {}, 2.6});
    guardian(cr, 0, -6, 1.05, kGold);
}

void helmet(cairo_t* cr, Color metal) {
    // The plume comes before the dome, which hides its roots at y -34.
    tress(cr, curve({{-3, -34}, {-16, -48}, {-34, -38}}), curve({{3, -34}, {-8, -60}, {-40, -50}}), rgb(0xc8302a), 4,
          2.6);
    cel(cr, closedCurve({{-34, 12, sharp}, {-30, -18}, {0, -36}, {30, -18}, {34, 12, sharp}, {0, 4}}), metal,
        {8, {1, 1, 1, 0.9}, 3.4});
    for (const double s : {-1.0, 1.0})
        cel(cr, closedCurve({{s * 14, 8, sharp}, {s * 36, 12, sharp}, {s * 34, 34}, {s * 18, 44, sharp}}), metal,
            shine());
    // A wide wire under a narrower gold one leaves a border of 2 on both sides of the brim. Both
    // run over the upper edges of the cheek pieces.
    wire(cr, curve({{-35, 10}, {0, 1}, {35, 10}}), 8);
    wire(cr, curve({{-34, 10}, {0, 1}, {34, 10}}), 4, kGold);
    bead(cr, 0, -4, 6, rgb(0xd83a2a));
}

void claws(cairo_t* cr, Color color) {
    for (const double x : {-24.0, 0.0, 24.0}) {
        // Each slash leans from upper right to lower left, from x + 12 at the top to x - 14 at the
        // bottom; the three are alike and 24 apart.
        const Line slash = closedCurve({{x + 12, -44, sharp}, {x + 5, 0}, {x - 14, 44, sharp}, {x - 8, 0}});
        cel(cr, slash, color, {4, {1, 0.9, 0.8, 0.9}, 3});
    }
}

void chain(cairo_t* cr, Color metal) {
    for (int i = -2; i <= 2; ++i) {
        // For negative odd numbers the remainder is -1, which still counts as true, so links -1
        // and 1 are the flat ones and -2, 0 and 2 the open ones.
        const bool flat = i % 2;
        // The links step 17 across and 12 down, a slope of about 0.61 radians, which the tilt of
        // 0.6 follows.
        const Line link = oval(i * 17, i * 12, flat ? 12 : 14, flat ? 5 : 9, 0.6);
        ring(cr, link, 9);
        ring(cr, link, 4.8, metal);
    }
}

// Each row gives a name, a colour and the function that draws it. Helpers such as hilt, pauldrons,
// guardian and lion take further arguments and so have no row of their own.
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
    {"lionmail", kSteel, lionmail},
    {"chainmail", {0.78, 0.22, 0.16}, chainmail},
    {"beastmail", {0.54, 0.42, 0.23}, beastmail},
    {"helmet", kSteel, helmet},
    {"claws", {0.86, 0.16, 0.12}, claws},
    {"chain", {0.66, 0.7, 0.76}, chain},
};

}  // namespace

// The span is a view of kSigns, not a copy; it stays valid because the array lives as long as the
// program.
std::span<const Sign> armsSigns() {
    return kSigns;
}

}  // namespace art::emblem
