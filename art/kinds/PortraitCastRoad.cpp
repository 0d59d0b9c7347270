/*
 * Paints soldiers and people of the road, one function to a trade, and lists them by name in
 * kRoad. The people start from somebody, which gives them the same standing place, then gather
 * body, clothes, arms and props in the figure's clay, which draw puts on the picture. What is
 * painted straight to cairo before draw lies behind the person, and what is painted after it lies
 * in front, so moving a call across draw changes what covers what. Where a hand must lie over a
 * flat object, a second Clay is painted after it.
 */
#include <cmath>
#include <tuple>

#include "PortraitCast.h"
#include "PortraitPattern.h"
#include "PortraitTrappings.h"

/// Soldiers and people of the road. No deed is told of them: a trade, a mood and what they carry make each.
namespace art::inked {
namespace {

const Colour kSteel = rgb(0xd4dce4), kBlack = rgb(0x2a2024), kWood = rgb(0x8a5a34), kLinen = rgb(0xe8dcc0);

/// They all stand alike, so that one crop fits every face.
constexpr Point kFace{150, 146};
constexpr double kReach = 86;

// Place and scale are fixed here, while turn, up and lean are left to the caller. The last
// argument follows the turn at half its size: -16 gives -8.
Figure somebody(cairo_t* cr, const Face& face, double turn, double up, double lean, const Frame& frame = {}) {
    Figure one(cr);
    one.face = face;
    one.frame = frame;
    one.weave = "";
    one.stand({150, 150}, 0.84, turn, up, lean, turn * 0.5);
    return one;
}

/// Hair in a knot on the crown.
void topknot(Figure& one, Colour tie) {
    // The hair of the head goes in first and the knot is a separate shape above it, widest in the
    // middle (18) and closed at the top by a slice of almost no width.
    one.clay.add(hair(one.face, -40, 20, 6), one.head, combed(one.face.hair), 6, {});
    one.clay.add(
        turned(smoothed({{-102, 0.1, 0.1, -18}, {-100, 12, 12, -18}, {-90, 18, 18, -18}, {-68, 15, 15, -16}})),
        one.head,
        [=, strands = combed(one.face.hair)](const Spot& spot) { return spot.along > 0.7 ? tie : strands(spot); }, 7,
        {});
}

/// What the poor wear has neither thread nor border: an open collar, a rope for a belt.
void wearHemp(Figure& one, Colour coat, Colour collar, const std::function<void(cairo_t*)>& more = nullptr) {
    // The drawing is made on a flat sheet whose x runs to both sides of 0. more is called between
    // collar and rope, so that what it adds passes under the belt; without it the coat stays
    // plain.
    one.wear(coat, 0.2, [&](cairo_t* sheet) {
        // The two borders cross. The one from the positive side is drawn second and lies on top,
        // which decides how the coat closes.
        for (const double side : {-1.0, 1.0}) {
            const Line edge = {{side * 44, -24}, {side * 22, 34}, {side * -62, 216}};
            wire(sheet, edge, 27), wire(sheet, edge, 20, collar);
            if (side < 0) wire(sheet, {{44, -24}, {26, 24}, {2, 76}}, 3);
        }
        if (more) more(sheet);
        const Line rope = {{-160, 216}, {160, 216}};
        wire(sheet, rope, 22), wire(sheet, rope, 15, kLinen);
        // Twenty slanted strokes, 15 apart, make the rope look twisted.
        for (double x = -150; x < 150; x += 15) wire(sheet, {{x, 222}, {x + 7, 210}}, 3, darker(kLinen, 0.4));
    });
}

/// A pole that stands on the ground beside him, in his fist.
void addPole(Figure& one, Colour wood, Colour cloth, Colour hem) {
    // The pole slants from x 74 at the bottom to 60 at the top. At the height of the fist, y 226,
    // that puts it at about 65.7, which is why the hand holds it at 66. Move the pole and the hand
    // together.
    one.clay.add(tube({{{74, 450, 100}, 4.6}, {{60, 74, 100}, 4.6}}), {}, bound(wood, darker(wood, 0.4)), 30,
                 {.gloss = 0.4});
    one.arm(Side::right, {38, 338, 70}, {46, 264, 90}, cloth, {22, 16}, hem);
    addHand(one.clay, {Gesture::fist, false, false, one.face.skin},
            holding({66, 226}, {{0, 0}, 0.84, 180, -66, 86, 110}), 31);
}

/// An arm with nothing to do: its hand lies on the belt.
void restArm(Figure& one, Side side, Colour cloth) {
    // out mirrors everything round x 150: the left hand lies at 222 and the right at 78. The
    // hand's angles are mirrored with it.
    const double out = side == Side::left ? 1 : -1;
    one.arm(side, {150 + out * 104, 342, 60}, {150 + out * 74, 378, 100}, cloth, {21, 15}, darker(cloth, 0.3));
    addHand(one.clay, {Gesture::relaxed, side == Side::left, one.frame.woman, one.face.skin},
            {{150 + out * 72, 380}, 0.8, 180 + out * 10, -10, out * -94, 110}, 33);
}

/// Both arms round what is carried before the breast, down to the wrists at this distance from its middle. They belong
/// to the body, and once more before what it carries.
void addArms(Clay& clay, Colour cloth, Colour hem, double wrists) {
    // The wrists are measured from x 150: with 88 they come to 62 and 238. The target is a bare
    // Clay and not a Figure, so that the same arms can be added again to a clay in front.
    for (const double side : {-1.0, 1.0})
        reach(clay,
              {{{150 + side * 62, 262, 30}, 23},
               {{150 + side * 100, 350, 60}, 23, 10},
               {{150 + side * wrists, 392, 90}, 17, 22}},
              cloth, hem, side < 0 ? 32 : 34, "");
}

/// In helmet and plates with a spear; a scarf or a fur keeps his neck warm.
void soldier(cairo_t* cr, const Hero& hero, Figure him, bool fromTheNorth) {
    // The figure is taken by value, so this works on its own copy, and head refers to that copy.
    // Body, helmet, plates, arms and shoulders are collected first; the tassel, neckwear and spear
    // head follow draw and lie over them.
    const Stance& head = him.head;
    him.addBust();
    helmet(him.clay, him.face, head, hero.metal, hero.trim, hero.cloth);
    him.wear(
        hero.cloth, 0, [&](cairo_t* sheet) { plates(sheet, hero.metal, hero.cloth, 20, 330, 18); }, 0);
    restArm(him, Side::left, hero.cloth);
    addPole(him, rgb(0x7a3420), hero.cloth, hero.metal);
    pauldron(him.clay, him, Side::right, hero.metal, hero.trim, 22);
    pauldron(him.clay, him, Side::left, hero.metal, hero.trim, 18);
    him.draw();
    tassel(cr, head(0, -104, -8), 40, hero.plume, 0.3);
    if (fromTheNorth) {
        // The two lines are the upper and lower edge of the collar. It must come after draw to
        // cover the neck, and the beard after it to hang over the fur.
        fur(cr, {{104, 212}, {126, 226}, {150, 230}, {174, 226}, {196, 212}},
            {{74, 240}, {108, 262}, {150, 270}, {192, 262}, {226, 240}}, rgb(0x8a5a3c), 11);
        beard(cr, head, him.face.hair, {.chin = 34, .wide = 28, .lip = 16, .locks = 6});
    } else {
        cel(cr,
            closedCurve({{106, 208, sharp},
                         {128, 222},
                         {150, 226},
                         {172, 222},
                         {194, 208, sharp},
                         {204, 230},
                         {178, 252},
                         {150, 258},
                         {122, 252},
                         {96, 230}}),
            hero.plume, {6, {}, 3});
        // The loose ends come after the wrap, and so hang in front of it.
        lock(cr, {{140, 246}, {134, 268}, {138, 290}}, 22, hero.plume, 1);
        lock(cr, {{148, 246}, {156, 266}, {154, 282}}, 20, hero.plume, 1);
    }
    // The head sits at the top of the pole from addPole. That pole moves 14 sideways in 376, about
    // 2 degrees, and the -2 follows its slant.
    spearHead(cr, {{60, 78}, 1, 0, 0, -2}, kSteel);
}

// Designated initialisers must keep the order in which Face declares its fields, or this does not
// compile. Fields left out keep their defaults.
void guard(cairo_t* cr, const Hero& hero) {
    soldier(cr, hero,
            somebody(cr,
                     {.skin = hero.skin,
                      .hair = kBlack,
                      .jaw = 1.12,
                      .chin = 1.15,
                      .brow = 1.2,
                      .slant = 0.5,
                      .open = 0.85,
                      .lookX = 0.3,
                      .smile = -0.15},
                     -16, 2, 0),
            false);
}

// The same kit as the guard; the fear is all in the numbers: raised brows, wide eyes with small
// pupils, a mouth turned down, a strong lean and a slighter frame.
void recruit(cairo_t* cr, const Hero& hero) {
    soldier(cr, hero,
            somebody(cr,
                     {.skin = hero.skin,
                      .hair = kBlack,
                      .age = 0,
                      .width = 1.04,
                      .jaw = 0.92,
                      .nose = 0.8,
                      .slant = -0.8,
                      .raise = 0.8,
                      .open = 1.3,
                      .pupil = 0.75,
                      .lookX = 0.7,
                      .smile = -0.5,
                      .mouth = 0.6},
                     -24, -2, 9, {.broad = 0.9}),
            false);
}

// Passing true gives him the fur and the hanging beard in place of the scarf; that beard takes its
// colour from the face's hair set here.
void northerner(cairo_t* cr, const Hero& hero) {
    soldier(cr, hero,
            somebody(cr,
                     {.skin = hero.skin,
                      .hair = rgb(0x4a2c20),
                      .age = 0.5,
                      .width = 1.05,
                      .jaw = 1.1,
                      .nose = 1.25,
                      .brow = 1.7,
                      .hook = 0.7,
                      .slant = 0.9,
                      .open = 0.7,
                      .smile = -0.4,
                      .beard = 0.9},
                     18, 4, -4, {.broad = 1.08}),
            true);
}

void yellowTurban(cairo_t* cr, const Hero& hero) {
    const Colour yellow = rgb(0xecb92e), coat = rgb(0x8c6a35);
    Figure him = somebody(cr,
                          {.skin = hero.skin,
                           .hair = kBlack,
                           .age = 0.35,
                           .width = 1.1,
                           .jaw = 1.2,
                           .chin = 1.15,
                           .nose = 1.2,
                           .brow = 1.7,
                           .hook = -0.5,
                           .slant = 1,
                           .open = 1.1,
                           .pupil = 0.8,
                           .smile = -0.4,
                           .mouth = 1,
                           .beard = 0.35},
                          -18, 2, 6, {.broad = 1.1, .deep = 1.1});
    const Stance& head = him.head;
    // The sabre's parts are given round its own grip, and inPlace carries them to (252, 112) and
    // tilts them. The fist further down closes on that same point, so change both.
    const Stance sabre{{252, 112}, 1, 0, 0, -52};
    // Blade, guard, grip and the ends of the headscarf are painted before draw, so they lie behind
    // his head and hand.
    cel(cr,
        inPlace(sabre, closedCurve({{-9, -16, sharp}, {-15, -90}, {-20, -168, sharp}, {18, -126}, {11, -16, sharp}})),
        kSteel, {6, {1, 1, 1, 0.9}, 3.2});
    cel(cr, inPlace(sabre, closedCurve({{-20, -20, sharp}, {20, -20, sharp}, {20, -11, sharp}, {-20, -11, sharp}})),
        kGold);
    wire(cr, inPlace(sabre, {{0, -12}, {0, 32}}), 11), wire(cr, inPlace(sabre, {{0, -12}, {0, 30}}), 6, rgb(0x9a3a28));
    for (const double y : {16.0, 34.0})
        lock(cr, {head(38, -44, -10), head(66, -42 + y * 0.4, -16), head(92, -30 + y, -20)}, 18, yellow, 1);
    him.addBust();
    him.clay.add(cap(him.face, -34, 14, 9), head,
                 [=](const Spot& spot) {
                     // Dark folds appear where the sine is near zero, which is about 9 % of its
                     // course. Adding spot.at.x lets them run aslant instead of level.
                     return std::abs(std::sin(spot.along * 9 + spot.at.x * 0.05)) < 0.14 ? darker(yellow, 0.4) : yellow;
                 },
                 6, {});
    wearHemp(him, coat, yellow);
    // The raised arm is a bare limb in the hero's own skin colour, so no sleeve is added on this
    // side; the other arm wears the coat.
    bareLimb(him.clay, him.shoulder(Side::left), {274, 220, 10}, {254, 142, 20}, 24, hero.skin, 22);
    addHand(him.clay, {Gesture::fist, true, false, hero.skin},
            holding({252, 112}, {{0, 0}, 0.86, 180, 0, -20, 30}, true), 22);
    restArm(him, Side::right, coat);
    him.draw();
}

void peasant(cairo_t* cr, const Hero& hero) {
    const Colour coat = rgb(0x6c7a6c), straw = rgb(0xd8b468);
    Figure him = somebody(cr,
                          {.skin = hero.skin,
                           .hair = kBlack,
                           .age = 0.65,
                           .width = 0.98,
                           .nose = 1.1,
                           .cheek = -0.5,
                           .slant = -0.7,
                           .open = 0.6,
                           .lookX = 0.4,
                           .smile = 0.15},
                          -22, -6, 4, {.broad = 0.94});
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(hair(him.face, -40, 20, 4), head, combed(kBlack), 6, {});
    // The hat's profile is not smoothed, which keeps its brim crisp. From the point it widens to
    // 88, and the last slice turns back in and up to 60, to form the underside.
    him.clay.add(turned({{-104, 0.1, 0.1, -8},
                         {-102, 8, 8, -8},
                         {-72, 46, 50, -8},
                         {-48, 88, 92, -8},
                         {-44, 88, 92, -8},
                         {-50, 60, 62, -8}}),
                 head,
                 [=](const Spot& spot) {
                     // Two patterns darken the straw: fine rays round the hat, dark for about 30 %
                     // of the way, and rings over the first 12 % of each eighth of its length.
                     return std::sin(spot.around * 300) > 0.6 || std::fmod(spot.along * 8, 1.0) < 0.12
                                ? darker(straw, 0.3)
                                : straw;
                 },
                 7, {});
    wearHemp(him, coat, darker(coat, 0.3));
    restArm(him, Side::left, coat);
    // The soldiers' pole serves as the handle of the hoe; the iron painted after draw covers its
    // top at (60, 74).
    addPole(him, kWood, coat, darker(coat, 0.3));
    him.draw();
    beard(cr, head, kBlack, {.chin = 18, .wide = 8, .lip = 12, .locks = 3});
    // The hoe's iron: a neck round the pole, and the broad blade.
    cel(cr, closedCurve({{72, 60, sharp}, {72, 80, sharp}, {46, 82}, {34, 92, sharp}, {20, 84, sharp}, {38, 62}}),
        rgb(0x6a7078), {4, {}, 3});
    // The blade comes after the neck, and the pale line along its lower edge last, as the worn
    // steel.
    cel(cr, {{12, 80}, {44, 84}, {50, 146}, {2, 140}}, rgb(0x8a929a), {5, {1, 1, 1, 0.7}, 3.2});
    wire(cr, {{5, 135}, {47, 141}}, 5, kSteel);
}

void messenger(cairo_t* cr, const Hero& hero) {
    const Colour coat = rgb(0x4f6f8c), red = rgb(0xc8382c);
    Figure him = somebody(cr,
                          {.skin = hero.skin,
                           .hair = kBlack,
                           .age = 0.05,
                           .nose = 0.9,
                           .slant = -0.5,
                           .raise = 0.7,
                           .open = 1.15,
                           .lookX = 0.2,
                           .smile = 0.1,
                           .mouth = 0.8},
                          20, 4, -8, {.broad = 0.92});
    const Stance& head = him.head;
    // The ends of his ribbon are painted before draw, so that they fly out from behind the head.
    for (const double y : {0.0, 20.0})
        lock(cr, {head(-36, -40, -20), head(-66, -50 + y, -24), head(-100, -40 + y * 1.4, -24)}, 15, red, 1);
    him.addBust();
    topknot(him, red);
    // This second layer of hair carries the red band; topknot adds hair and knot but no band.
    him.clay.add(hair(him.face, -40, 20, 7, 0), head, banded(combed(kBlack), red, 7), 6, {});
    wearHemp(him, coat, kLinen, [&](cairo_t* sheet) {
        // The strap of his bag.
        fill(sheet, {{60, -10}, {84, -4}, {-60, 330}, {-90, 330}}, rgb(0x6a4028));
    });
    restArm(him, Side::right, coat);
    // Only the arm belongs to the figure. Its hand waits until the letter has been painted.
    him.arm(Side::left, {256, 350, 70}, {230, 290, 90}, coat, {21, 14}, kLinen);
    him.draw();
    // Sealed, and in a hurry.
    const Stance letter{{214, 226}, 1, 0, 0, 14};
    cel(cr, inPlace(letter, {{-30, -44}, {30, -44}, {30, 40}, {-30, 40}}), kPaper, {4, {}, 3});
    wire(cr, inPlace(letter, {{-26, -44}, {0, -8}, {26, -44}}), 2.6);
    cel(cr, inPlace(letter, oval(0, -9, 9, 9)), red, {3, {}, 2.4});
    // A clay of its own, drawn after the letter, puts the fingers in front of the paper. In
    // him.clay they would end up behind it.
    Clay hand(cr);
    addHand(hand, {Gesture::pinch, true, false, hero.skin}, {{228, 288}, 0.84, 170, 0, -10, 110}, 2);
    hand.draw(2.6);
}

/// A young woman; her hands and her hair are what differs.
Figure woman(cairo_t* cr, const Hero& hero, double turn, double lean, double smile) {
    // The eyes get the opposite sign to the turn: a head at 16 looks with -0.4. The face and the
    // frame each have their own woman flag, and both must be set, since the frame's narrows the
    // body and restArm reads it for the hand.
    return somebody(cr,
                    {.skin = hero.skin,
                     .hair = kBlack,
                     .iris = rgb(0x6a3a24),
                     .woman = true,
                     .age = 0.1,
                     .raise = 0.3,
                     .open = 0.9,
                     .lookX = turn > 0 ? -0.4 : 0.4,
                     .smile = smile,
                     .lips = rgb(0xc8404a)},
                    turn, 0, lean, {.woman = true});
}

void clerk(cairo_t* cr, const Hero& hero) {
    const Colour silk = rgb(0xa8456c), gold = rgb(0xe8bc58);
    Figure her = woman(cr, hero, 16, -4, 0.6);
    const Stance& head = her.head;
    her.clay.add(loop({0, -98, -18}, 22, 24, 11), head, combed(kBlack), 8, {});
    her.addBust();
    her.clay.add(hair(her.face, -40, 30, 6), head, combed(kBlack), 6, {});
    her.clay.add(tube({{{-52, -84, -10}, 2.6}, {{52, -90, -10}, 2.6}}), head, gold, 9, {.gloss = 1});
    robe(her, {silk, lighter(silk, 0.3), "flowers", 32}, 0.3, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 18); });
    // These arms lie under the paper; the pair in front must use the same colours and the same 88,
    // or the two sets would not line up.
    addArms(her.clay, silk, gold, 88);
    her.draw();
    for (int i = 0; i < 4; ++i) {
        // The beads hang straight down from the end of the hairpin: they start from its place on
        // the turned head, but step by 7 in the picture's own y. The fourth is red.
        const Point drop = head(50, -82, -10);
        bead(cr, drop.x, drop.y + i * 7, 3, i == 3 ? rgb(0xd03a4a) : gold);
    }
    // Her list of guests.
    const Line paper = {{70, 312}, {230, 312}, {230, 392}, {70, 392}};
    cel(cr, paper, kPaper, {0, {}, 3});
    // Columns of writing end at three heights in turn, y 378, 369 and 360, so that the entries
    // look like names of different length.
    for (int column = 0; column < 7; ++column)
        wire(cr, {{92.0 + column * 19, 326}, {92.0 + column * 19, 378.0 - column % 3 * 9}}, 4, rgb(0x5a4a48));
    // The rods stand at x 70 and 230, on the edges of the paper, and the fists below close round
    // the same two places.
    for (const double x : {70.0, 230.0})
        cel(cr, closedCurve({{x - 9, 298, sharp}, {x + 9, 298, sharp}, {x + 9, 406, sharp}, {x - 9, 406, sharp}}), gold,
            {4, {}, 3});
    Clay front(cr);
    // The arms and hands are added once more, now over the list, so that she seems to hold it from
    // both sides.
    addArms(front, silk, gold, 88);
    addHand(front, {Gesture::fist, false, true, hero.skin}, holding({70, 356}, {{0, 0}, 0.74, 180, 0, 40, 110}), 5);
    addHand(front, {Gesture::fist, true, true, hero.skin}, holding({230, 356}, {{0, 0}, 0.74, 180, 0, -40, 110}, true),
            13);
    grown(cr, front, {{88, 264}, {212, 264}}, 28);
}

// The first field is the hero's name and must match it exactly. The seven people share one crop
// because somebody places them alike; the sheep brings its own centre and a wider reach.
constexpr Role kRoad[] = {{"士兵", kFace, kReach, guard},        {"新兵", kFace, kReach, recruit},
                          {"西凉兵", kFace, kReach, northerner}, {"黄巾贼", kFace, kReach, yellowTurban},
                          {"百姓", kFace, kReach, peasant},      {"信使", kFace, kReach, messenger},
                          {"女官", kFace, kReach, clerk},        {"绵羊", {152, 166}, 132, drawSheep}};

}  // namespace

// The table is constant and lasts for the whole run, so callers may keep the span or pointers into
// it.
std::span<const Role> roadCast() {
    return kRoad;
}

}  // namespace art::inked
