/*
 * Paints nine portraits with cairo and hands them out as a table of roles. A painter sets up a
 * Figure's face and frame, stands it, paints what lies behind it straight onto the context,
 * gathers solids in the figure's clay and then draws that clay. What is painted later lies on top:
 * beards, blades, a horse, and often a second Clay with the hands in front. So the order of calls
 * is the order of the layers. The painters work on one cairo context, where a turn made without
 * save and restore holds for whatever is painted after it.
 */
#include <algorithm>
#include <cmath>
#include <tuple>

#include "Air.h"
#include "Armour.h"
#include "Cast.h"
#include "Costume.h"
#include "Pattern.h"
#include "Scenes.h"
#include "Trappings.h"

namespace art::inked {
namespace {

/// A long curved blade with a hook on its back: the shaft ends at the stance's place, its `lean` points the blade.
void glaive(cairo_t* cr, const Stance& at) {
    // Takes points in the weapon's own units to the picture, so that one stance places blade, edge
    // and collar alike and they can't drift apart.
    const auto line = [&](const Line& flat) { return inPlace(at, flat); };
    const Line blade = closedCurve(line({{-8, 4, sharp},
                                         {-20, -18},
                                         {-26, -52},
                                         {-18, -92},
                                         {8, -128, sharp},
                                         {10, -96},
                                         {6, -72, sharp},
                                         {20, -78, sharp},
                                         {16, -58},
                                         {6, -46, sharp},
                                         {8, 4, sharp}}));
    cel(cr, blade, kSteel, {5 * at.size, {1, 1, 1, 0.9}, 3.2});
    // The first line repeats five points of the blade's outline, from the root at {-8, 4} along
    // the long curve to the tip at {8, -128}. Whoever reshapes the outline has to change them here
    // too, or the ground edge leaves the blade. The second line runs inside the steel.
    honed(cr, blade, line({{-8, 4}, {-20, -18}, {-26, -52}, {-18, -92}, {8, -128}}),
          line({{-4, -10}, {-10, -50}, {0, -96}}), kSteel);
    // The collar comes last because it hides the joint: it reaches from -6 to 10, across the
    // blade's root at 4 and the place where the shaft ends.
    cel(cr, line({{-11, 10}, {-12, -6}, {12, -6}, {11, 10}}), kGold, {3, {1, 1, 1, 0.9}, 2.6});
}

// Plume and cloak are painted before the figure's clay is drawn, the beard after it, and the shaft
// with both arms goes into a second clay on top. The skin is his own and not the hero's, so the
// hands take theirs from him.face.skin to match the face.
void zhangLiao(cairo_t* cr, const Hero& hero) {
    const Color blue = rgb(0x28558e), steel = rgb(0xb4c2d0), gold = rgb(0xd8b050), black = rgb(0x241e26);
    Figure him(cr);
    him.face = {.skin = rgb(0xe4b088),
                .hair = black,
                .age = 0.35,
                .jaw = 1.1,
                .chin = 1.1,
                .nose = 1.1,
                .brow = 1.6,
                .hook = 0.5,
                .tilt = 0.4,
                .slant = 1.3,
                .open = 1,
                .pupil = 0.85,
                .lookX = -0.5,
                .smile = 0.9,
                .smirk = 0.5,
                .mouth = 0.6,
                .beard = 0.45};
    him.frame = {.broad = 1.12, .deep = 1.15, .belly = 1.25};
    stepBack(cr, 0.93, 160);
    him.stand({128, 138}, 0.92, 32, 2, -14, 24, -8, -16);
    him.resizeHead(1.14);
    // Set after stand and resizeHead, so that whatever those two do to the head, this depth is the
    // one that holds.
    him.head.depth = 30;
    const Stance& head = him.head;
    // Plume and cloak stream back.
    for (const auto& [x, y, wide] : {std::tuple{292.0, 24.0, 34.0}, {300.0, 62.0, 30.0}, {276.0, 92.0, 26.0}})
        lock(cr, {head(0, -96, -14), {190, y - 10}, {240, y + 8}, {x, y}}, wide, hero.plume, 3);
    // The cloak goes straight onto the context while his clay is still undrawn, and so ends up
    // behind his back. The three inner lines are its folds, each running from the shoulder out
    // towards one of the streaming ends.
    cloak(cr,
          closedCurve({{150, 214, sharp},
                       {206, 152},
                       {262, 158},
                       {334, 112, sharp},
                       {312, 170},
                       {340, 206, sharp},
                       {306, 250},
                       {334, 320, sharp},
                       {200, 360}}),
          rgb(0x2a4680),
          {{{176, 190}, {240, 176}, {326, 126}},
           {{200, 206}, {260, 200}, {328, 206}},
           {{220, 230}, {270, 250}, {324, 306}}},
          gold);
    // From here to draw the solids only gather in his clay. The beard is a flat painting on the
    // context, so it has to wait until draw is done, or the face would cover it.
    him.addBust();
    helmet(him.clay, him.face, head, steel, gold, blue, -100);
    armour(him, blue, steel, blue);
    him.draw();
    beard(cr, head, black, {.chin = 34, .wide = 14, .locks = 3, .wind = 14});
    // He rides into a hundred thousand, blade first.
    Clay front(cr);
    // Height of the shaft at a given x: it climbs 0.42 for each step to the right. At 136 it is at
    // 330.88, at 250 at 283. Shaft, both grips and the blade take their height from here, so the
    // whole weapon can be tilted by changing one number, together with the blade's lean.
    const auto shaft = [](double x) { return 388 - x * 0.42; };
    // The depth falls from 160 to 60 and the radius from 9 to 5.4 as the shaft goes right, so that
    // the end with the blade seems to come out of the picture.
    front.add(tube({{{136, shaft(136), 160}, 9}, {{330, shaft(330), 60}, 5.4}}), {}, bound(rgb(0x7a2c20)), 2,
              {.gloss = 1});
    // The shoulders are asked for once he stands, because they depend on where his body is.
    const Space right = him.shoulder(Side::right), left = him.shoulder(Side::left);
    const Stance low = holding({{168, shaft(168)}, 1.05, 180, -66, 64, 160}),
                 high = holding({{250, shaft(250)}, 0.95, 180, -66, -60, 110}, true);
    // The arms end at low.at and high.at, the places that holding gives back, and not at the grip
    // points on the shaft. The elbow {18, 318, 90} stands here and again in armPlates below; both
    // must move together, or the plates come off the sleeve.
    reach(front, {{right, 30}, {{18, 318, 90}, 28}, {{low.at.x, low.at.y, 140}, 19, 8}}, blue, gold, 3);
    armPlates(front, right, {18, 318, 90}, 35, steel, gold, 5);
    addHand(front, {Gesture::fist, false, false, him.face.skin}, low, 6);
    reach(front, {{left, 30}, {{304, 330, 70}, 28}, {{high.at.x, high.at.y, 100}, 19, 8}}, blue, gold, 7);
    pauldron(front, him, Side::left, steel, gold, 0);
    addHand(front, {Gesture::fist, true, false, him.face.skin}, high, 10);
    front.draw(2.6);
    // The blade points up at a lean of 0, and -113 turns it left and a little down: 90 degrees to
    // lie flat, and about 23 more for the shaft's slope, as the arc tangent of 0.42 is 22.8. It is
    // painted after the front clay, so it covers the shaft's end.
    glaive(cr, {{136, shaft(136)}, 1.36, 0, 0, -113});
    rain(cr, 0.42);
}

// Three layers lie over the drawn figure: first the blade, then the clay with the hilt and the
// fist, and last the guard and the arrow, which has to pass before the face and the beard.
void xiahouDun(cairo_t* cr, const Hero& hero) {
    const Color black = rgb(0x2a1e22), blue = rgb(0x22406a), red = rgb(0xa8262a), gold = rgb(0xc89a40),
                steel = rgb(0x8a98a8);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.5,
                .width = 1.05,
                .jaw = 1.2,
                .chin = 1.15,
                .nose = 1.12,
                .brow = 1.8,
                .hook = 0.3,
                .slant = 1.5,
                .arch = -1.5,
                .open = 0.1,  // the arrow's eye; the other is open all the wider
                .wink = 12,
                .pupil = 0.72,
                .smile = -0.6,
                .beard = 0.6};
    // The function is kept in the face and runs only when the skin is painted. The = copies hero
    // and red into it, so it doesn't depend on anything of this call.
    him.face.marks = [=](cairo_t* skin) {
        bared(skin, 20);
        // Where the arrow was he presses the lids together, and all creases run there.
        const Color crease = darker(hero.skin, 0.7);
        // A patch of skin colour first covers what is there of the eye. The lids, the creases and
        // the red scar follow in this order, so that the scar runs across the lids.
        fill(skin, oval(20, 1, 15, 8), blush(hero.skin));
        stroke(skin, curve({{5, 5}, {12, 2.6}, {24, 0}, {38, -6}}), 5);
        stroke(skin, curve({{8, 4}, {18, 4}, {28, 6}, {37, 10}}), 4.4);
        stroke(skin, curve({{30, 2}, {37, 2}, {45, 0}}), 3, crease);
        stroke(skin, curve({{9, 11}, {18, 12}, {28, 16}}), 3, crease);
        stroke(skin, curve({{21, 3}, {24, 16}, {22, 34}}), 3.8, red);
    };
    him.frame = {.broad = 1, .deep = 1.1};
    him.stand({146, 156}, 1, 10, -12, 10, 28, -8, -14);
    him.resizeHead(1.3);
    him.head.depth = 40;
    const Stance& head = him.head;
    // Only the first entry names std::tuple; the list takes its type from that one, which is why
    // the numbers are written as doubles. The sign of the root follows the side: a lock that ends
    // at 272 starts at 20 on the head and bends at (272 + 146) / 2 = 209, one that ends at 30
    // starts at -20 and bends at 88.
    for (const auto& [x, y, wide] : {std::tuple{272.0, 56.0, 46.0},
                                     {292.0, 112.0, 50.0},
                                     {282.0, 190.0, 50.0},
                                     {30.0, 78.0, 40.0},
                                     {16.0, 134.0, 44.0},
                                     {30.0, 196.0, 40.0}})
        lock(cr, {head(x > 150 ? 20 : -20, -46, -20), {(x + 146) / 2, y - 34}, {x, y}}, wide, black, 3);
    him.addBust();
    him.clay.add(hair(him.face, -32, 20, 7, 0), head, banded(combed(black), hero.plume), 6, {});
    // Each row is a ring of the topknot, from the top down. It starts with a radius of 0.1, which
    // closes the top almost to a point without a ring of no size.
    him.clay.add(turned(smoothed({{-104, 0.1, 0.1, -16}, {-102, 12, 12, -16}, {-90, 19, 19, -16}, {-70, 15, 15, -14}})),
                 head, combed(black), 7, {});
    // The painting is made on a flat sheet that the body wears. The plates come first, since the
    // straps and their studs lie on them; a gold disc of 9.6 on an ink disc of 13 leaves a dark
    // rim of 3.4.
    him.wear(blue, 0, [&](cairo_t* sheet) {
        plates(sheet, steel, blue, 16, 330, 20);
        for (const double side : {-1.0, 1.0}) {
            const Line strap = {{side * 92, -24}, {side * 62, -24}, {side * 54, 330}, {side * 84, 330}};
            fill(sheet, strap, red), ring(sheet, strap, 4);
            disc(sheet, side * 68, 92, 13, kInk), disc(sheet, side * 68, 92, 9.6, gold);
        }
    });
    armPlates(him.clay, him.shoulder(Side::right), {10, 480, 6}, 38, steel, gold, 51);
    him.draw();
    beard(cr, head, black, {.chin = 34, .wide = 26, .locks = 5});
    // Whoever shot it is next.
    const Line blade = closedCurve({{206, 336, sharp},
                                    {116, 344},
                                    {46, 332},
                                    {-4, 304, sharp},
                                    {16, 346},
                                    {66, 376},
                                    {136, 384},
                                    {208, 370, sharp}});
    // The shade has to come before the blade, which then covers all of it but what falls beside
    // the steel.
    shadeUnder(cr, blade);
    cel(cr, blade, kSteel, {6, {1, 1, 1, 0.9}, 3.4});
    // The first line follows the last five points of the blade's outline, its lower curve. A
    // change to those points belongs here as well.
    honed(cr, blade, {{-4, 304}, {16, 346}, {66, 376}, {136, 384}, {208, 370}}, {{30, 334}, {106, 354}, {204, 348}},
          kSteel);
    Clay front(cr);
    // The hilt rises from 354 to 341 over 64 steps to the right. At the fist's 238 that makes 354
    // - 26 * 13 / 64, about 349, which is the height given to holding below, so the hand closes
    // round its middle.
    front.add(tube({{{212, 354, 60}, 8}, {{276, 341, 60}, 8}}), {}, bound(rgb(0x7a2c20)), 2, {.gloss = 1});
    front.add(tube({{{274, 341, 120}, 9}, {{283, 339, 120}, 13}}), {}, gold, 7, {.gloss = 1});
    const Stance fist = holding({{238, 349}, 1.1, 0, -24, -14, 46}, true);
    reach(front, {{him.shoulder(Side::left), 34}, {{310, 430, 60}, 32}, {{fist.at.x, fist.at.y, 80}, 22, 8}}, blue,
          gold, 3);
    armPlates(front, him.shoulder(Side::left), {310, 430, 40}, 40, steel, gold, 6);
    addHand(front, {Gesture::fist, true, false, hero.skin}, fist, 5);
    front.draw(3);
    // The guard is painted after the front clay, because it covers the gap and the seam between
    // the blade's end near 208 and the hilt's start at 212.
    cel(cr, closedCurve({{200, 326}, {212, 328}, {216, 354}, {212, 380}, {200, 382}, {204, 354}}), gold,
        {3, {1, 1, 1, 0.9}, 3});
    // He has pulled the arrow out himself, and bites on it.
    const Point teeth = head(0, 45, 50);
    // A point on the arrow, counted from the teeth: x runs along the shaft, which sinks by 0.05 a
    // step, and y is added straight down. At 148 the tip lies 7.4 below the teeth, at -128 the
    // tail 6.4 above them. Since everything hangs on the teeth, the arrow stays in his mouth when
    // the head is moved.
    const auto along = [&](double x, double y = 0) { return Point{teeth.x + x, teeth.y + x * 0.05 + y}; };
    rod(cr, {along(-128), along(116)}, 10, 5.6, rgb(0xc89a60));
    for (const double side : {-1.0, 1.0})
        feather(cr, {along(-84), along(-108, side * 9), along(-136, side * 11)}, 18, rgb(0xe8e4da), rgb(0xa8a8b0));
    // The barbs reach back to 108, behind the shaft's end at 116, so that the head covers the end
    // of the wood.
    cel(cr, {along(108, -13), along(148), along(108, 13), along(116)}, red, {3, {1, 0.8, 0.8, 0.9}, 3});
}

// The layers run from far to near: quiver and bow, then the man with the arm that holds the bow,
// then string and arrow, then the horse, and last the near arm that draws.
void xiahouYuan(cairo_t* cr, const Hero& hero) {
    const Color blue = rgb(0x31639c), steel = rgb(0x8496aa), black = rgb(0x2c2024), gold = rgb(0xd0a850);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.3,
                .width = 0.95,
                .jaw = 0.95,
                .nose = 1.15,
                .brow = 1.4,
                .cheek = -0.4,
                .tall = 1.06,
                .hook = 0.8,
                .tilt = 0.4,
                .slant = 0.9,
                .open = 0.75,
                .lookX = -0.6,
                .smile = 0.7,
                .smirk = 0.4,
                .mouth = 0.3};
    // All that gallops leans the way it goes.
    cairo_translate(cr, 157, 210), cairo_rotate(cr, -0.14), cairo_translate(cr, -150, -210);
    // The turn above is by 0.14 radians, about 8 degrees against the clock, round the point (150,
    // 210), which itself ends up at (157, 210). It isn't undone in this function, so man, bow and
    // horse lean as one, and all places below are given as if nothing were tilted.
    him.stand({178, 112}, 0.96, 30, -2, -12, 40, 0, -34);
    him.head.depth = 40;
    const Stance& head = him.head;
    for (const auto& [x, y, wide] : {std::tuple{282.0, 34.0, 34.0}, {296.0, 66.0, 36.0}, {284.0, 100.0, 32.0}})
        lock(cr, {head(-10, -62, -50), {222, y - 4}, {252, y + 8}, {x, y}}, wide, black, 3);
    // Arrows in a quiver on his back: each shaft runs from 30 left and 100 below up to its end,
    // the first from (206, 220) to (236, 120). The feather's points follow the same slant. As his
    // clay isn't drawn yet, his body will cover the lower ends.
    for (const auto& [x, y] : {std::pair{236.0, 120.0}, {256.0, 126.0}, {276.0, 140.0}}) {
        const Point root{x - 30, y + 100};
        rod(cr, {root, {x, y}}, 6, 3, rgb(0xc89a60));
        feather(cr, {{x - 8, y + 27}, {x - 4, y + 10}, {x + 3, y - 8}}, 15, kPaper, hero.plume);
    }
    // The bow bends in the far fist.
    const Line bow = curve({{64, 52}, {48, 80}, {41, 120}, {44, 160}, {43, 200}, {54, 240}, {74, 266}});
    // The bow is painted before his clay, so that the fist, which grips it at its point {44, 160},
    // lies over the wood.
    stave(cr, bow, 12, rgb(0x9a4428), gold);
    him.addBust();
    him.clay.add(hair(him.face, -32, 20, 5, 0), head, banded(combed(black), hero.plume), 6, {});
    // Both ends of this profile shrink to a radius of 0.1, which makes the gold piece a closed
    // solid and not an open tube.
    him.clay.add(turned({{-80, 0.1, 0.1, -46}, {-79, 13, 13, -46}, {-60, 16, 16, -46}, {-58, 0.1, 0.1, -46}}), head,
                 gold, 7, {.gloss = 1});
    armour(him, blue, steel, blue);
    const Stance grip = holding({{44, 160}, 0.86, 10, 0, -66, 30});
    him.arm(Side::right, {128, 226, 10}, {grip.at.x + 3, grip.at.y + 2, 30}, blue, {19}, gold);
    addHand(him.clay, {Gesture::fist, false, false, hero.skin}, grip, 30);
    him.draw();
    beard(cr, head, black, {.chin = 22, .wide = 10, .lip = 14, .locks = 3, .wind = 14});
    // The reins lie on the neck: it takes both hands to draw.
    const Point nock{174, 212}, tip{8, 152};
    // The string goes from the bow's first point over the nock to its last, so a bow of another
    // shape keeps its string.
    const Line string{bow.front(), nock, bow.back()};
    rod(cr, string, 4.8, 2.4, kPaper);
    // Both ends of the shaft are drawn in along the line from tip to nock, which falls 60 over
    // 166. It runs from (26, 158) to (150, 203), and the steel below fills the space up to the
    // tip.
    arrow(cr, {tip.x + 18, tip.y + 6}, {nock.x - 24, nock.y - 9}, kPaper);
    cel(cr, {tip, {tip.x + 26, tip.y + 1}, {tip.x + 20, tip.y + 7}, {tip.x + 20, tip.y + 16}}, kSteel, {3, {}, 2.6});
    const Steed steed{rgb(0x7a4226), rgb(0x3c2420), rgb(0xb8302a), 0.8};
    const Stance mount{{94, 274}, 0.9, 76, 0, 48, 60};
    // The horse is painted over the finished rider, so its neck hides what is below his waist. The
    // rein gets the same mount and steed as the horse, and has to, if it is to meet the head.
    horse(cr, mount, {{{116, 288, 0}, 32}, {{170, 330, 0}, 50}, {{200, 400, 0}, 82}, {{196, 520, 0}, 116}}, steed);
    rein(cr, mount, steed, {330, 356});
    Clay front(cr);
    // The near fist closes at the nock, where the string bends. It is in a clay of its own, drawn
    // after the horse, because this arm is the closest thing to the viewer.
    const Stance fist = holding({nock, 0.86, 180, -66, -84, 120}, true);
    pauldron(front, him, Side::left, steel, gold, 0);
    // There are only two places here, elbow and wrist: the elbow at 340 is far to the right, and
    // the pauldron covers his shoulder.
    reach(front, {{{340, 232, 96}, 36}, {{fist.at.x + 4, fist.at.y, 110}, 20}}, blue, gold, 2);
    addHand(front, {Gesture::fist, true, false, hero.skin}, fist, 5);
    front.draw(2.6);
}

/// A broad axe on the end of a shaft that points to the right; its blade hangs below.
void axe(cairo_t* cr, const Stance& at) {
    const Line blade = closedCurve(inPlace(at, {{-14, 4, sharp},
                                                {-16, 30},
                                                {-46, 62, sharp},
                                                {-24, 79},
                                                {4, 84},
                                                {30, 75},
                                                {48, 56, sharp},
                                                {18, 30},
                                                {14, 4, sharp}}));
    const auto line = [&](const Line& flat) { return inPlace(at, flat); };
    cel(cr, blade, kSteel, {6 * at.size, {1, 1, 1, 0.9}, 3.4});
    // The clouds are cut off at the blade's outline. They must come after the filled blade, which
    // would cover them, and before the edge is honed over them.
    within(cr, blade, [&] { weave(cr, "clouds", darker(kSteel, 0.14), 34, -0.35); });
    // The edge repeats the five lower points of the outline, from {-46, 62} to {48, 56}; the two
    // lists have to be changed together.
    honed(cr, blade, line({{-46, 62}, {-24, 79}, {4, 84}, {30, 75}, {48, 56}}), line({{-30, 52}, {4, 62}, {32, 48}}),
          kSteel);
    cel(cr, closedCurve(line({{-14, -6, sharp}, {-10, -30, sharp}, {10, -30, sharp}, {14, -6, sharp}})), kSteel,
        {4, {}, 3});
    // The socket reaches from -9 to 9 and is painted last, since it hides both the blade's root at
    // 4 and the foot of the back spike at -6.
    cel(cr, line({{-19, -9}, {19, -9}, {19, 9}, {-19, 9}}), kGold, {4, {}, 3});
}

// His weapon crosses the layers: the axe head and the upper shaft are behind him, the lower shaft
// and both arms are in the front clay.
void xuHuang(cairo_t* cr, const Hero& hero) {
    const Color white = rgb(0xf0ece0), blue = rgb(0x2b5484), steel = rgb(0x8c9cae), black = rgb(0x261e22),
                gold = rgb(0xd0a448);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.45,
                .width = 1.04,
                .jaw = 1.22,
                .chin = 1.2,
                .nose = 1.05,
                .brow = 1.6,
                .hook = -0.3,
                .slant = 1.4,
                .open = 0.8,
                .pupil = 0.85,
                .lookX = -0.3,
                .lookY = 0.3,
                .smile = -1,
                .beard = 0.45};
    him.frame = {.broad = 1.12, .deep = 1.15, .belly = 1.25};
    stepBack(cr, 0.95, 154);
    him.stand({148, 164}, 0.9, 20, -6, -4, -24, -4, -6);
    him.resizeHead(1.12);
    him.head.depth = 30;
    const Stance& head = him.head;
    // The axe at the top of its swing.
    axe(cr, {{95, 36}, 1.2, 0, 0, 52});
    // The shaft falls 190.1 over 149, which is 51.9 degrees, and so the axe above leans by 52. Its
    // place {95, 36} is on the same line: 21.9 + 11 * 1.276 is 35.9. This part ends at (233, 212),
    // where the front part takes over.
    him.clay.add(tube({{{84, 21.9, -60}, 6.4}, {{233, 212, -20}, 6.4}}), {}, bound(rgb(0x7a3420)), 5, {.gloss = 1});
    him.addBust();
    comb(him, -44, 14, 4);
    him.clay.add(turned(smoothed({{-108, 0.1, 0.1, -16}, {-106, 12, 12, -16}, {-92, 20, 20, -16}, {-66, 18, 18, -14}})),
                 head, combed(black), 7, {});
    // The white band has a radius of 24 where the topknot has no more than 20, so it stands out
    // round the hair and doesn't sink into it.
    him.clay.add(turned(smoothed({{-86, 18, 18, -16}, {-82, 24, 24, -16}, {-74, 24, 24, -16}, {-70, 18, 18, -16}})),
                 head, white, 8, {});
    him.wear(blue, 0, [&](cairo_t* sheet) {
        plates(sheet, steel, blue, 20, 330, 18);
        // A cord holds the armour together, knotted on the breast.
        for (const Line& cord : {Line{{-92, 8}, {-50, 44}, {0, 74}, {50, 44}, {92, 8}},
                                 Line{{-130, 84}, {-60, 92}, {0, 78}, {60, 92}, {130, 84}},
                                 Line{{-6, 80}, {-20, 108}, {-12, 142}}, Line{{6, 80}, {18, 112}, {14, 150}}})
            rod(sheet, curve(cord), 12, 7.4, white);
        // The knot sits at (0, 78), where the two crossing cords pass the middle and the two loose
        // ends begin, and covers all these meeting points. That is why it is painted after the
        // cords.
        disc(sheet, 0, 78, 15, kInk), disc(sheet, 0, 78, 11.5, gold);
    });
    him.draw();
    // The knot's height of -80 lies within the white band on the topknot, which reaches from -86
    // to -70. Both ribbon ends start from this one point and so look tied there.
    const Point knot = head(14, -80, 4);
    hank(cr,
         {{{knot, {knot.x + 18, knot.y - 6}, {knot.x + 34, knot.y + 12}, {knot.x + 58, knot.y + 8}}, 13},
          {{knot, {knot.x + 14, knot.y + 4}, {knot.x + 26, knot.y + 26}, {knot.x + 48, knot.y + 32}}, 13}},
         white);
    beard(cr, head, black, {.chin = 34, .wide = 20, .lip = 14, .locks = 5});
    Clay front(cr);
    const Space left = him.shoulder(Side::left), right = him.shoulder(Side::right);
    // Both fists sit on the front shaft: the right one at its start (233, 212), where it hides the
    // seam between the two parts, the left one at (276, 266), as 212 + 43 * 84 / 67 is 266.
    const Stance low = holding({{276, 266}, 0.88, 180, -66, 22, 110}, true),
                 high = holding({{233, 212}, 0.88, 180, -60, 46, 120});
    reach(front, {{left, 32}, {{284, 412, 80}, 29}, {{low.at.x, low.at.y, 100}, 19, 8}}, blue, gold, 2);
    armPlates(front, left, {284, 412, 80}, 36, steel, gold, 4);
    addHand(front, {Gesture::fist, true, false, hero.skin}, low, 5);
    front.add(tube({{{233, 212, 110}, 6.4}, {{300, 296, 110}, 6.4}}), {}, bound(rgb(0x7a3420)), 6, {.gloss = 1});
    reach(front, {{right, 32}, {{136, 330, 110}, 30}, {{high.at.x, high.at.y, 110}, 19, 8}}, blue, gold, 7);
    armPlates(front, right, {136, 330, 110}, 38, steel, gold, 9);
    addHand(front, {Gesture::fist, false, false, hero.skin}, high, 10);
    front.draw();
}

/// The tiger on a shield as wide as the picture.
void tiger(cairo_t* cr, Color gold) {
    const Color eye = rgb(0xf4f0c8);
    // Draws a shape twice, once for each side of the middle at 150. The shape gets a function that
    // places its points: at(40, 240) is (110, 240) the first time and (190, 240) the second. It is
    // passed on as a lambda and not as a std::function, which would lose the default for corner.
    const auto both = [](const auto& draw) {
        for (const double side : {-1.0, 1.0})
            draw([side](double x, double y, bool corner = false) { return Point{150 + side * x, y, corner}; });
    };
    // The ears come before the head, which then covers their lower ends.
    both([&](const auto& at) {
        cel(cr, closedCurve({at(40, 240), at(56, 218), at(82, 222), at(86, 252), at(70, 268)}), gold, {5, {}, 4});
    });
    cel(cr,
        closedCurve({{150, 226},
                     {196, 232},
                     {228, 262},
                     {236, 300},
                     {250, 330, sharp},
                     {230, 340},
                     {236, 366, sharp},
                     {208, 374},
                     {186, 404},
                     {150, 412},
                     {114, 404},
                     {92, 374},
                     {64, 366, sharp},
                     {70, 340},
                     {50, 330, sharp},
                     {64, 300},
                     {72, 262},
                     {104, 232}}),
        gold, {12, {}, 4.4});
    both([&](const auto& at) {
        for (const double y : {296.0, 318.0, 340.0})
            fill(cr, closedCurve({at(88, y - 8, sharp), at(50, y + 4, sharp), at(84, y + 6, sharp)}), kInk);
        fill(cr,
             closedCurve({at(12, 306, sharp), at(24, 282), at(52, 268), at(70, 266, sharp), at(58, 292), at(30, 304)}),
             kInk);
        fill(cr, closedCurve({at(19, 303, sharp), at(34, 287), at(60, 279, sharp), at(46, 297)}), eye);
        // Only x is wanted from at here: 38 gives 112 on one side and 188 on the other. The red
        // disc lies on the eye and the ink disc on the red one, so the order matters.
        disc(cr, at(38, 0).x, 292, 5.4, rgb(0xc8281c)), disc(cr, at(38, 0).x, 292, 2.4, kInk);
    });
    // The king's sign on its brow.
    for (const double y : {240.0, 253.0, 266.0}) wire(cr, {{134, y}, {166, y}}, 5.4);
    // The upright runs from the first bar at 240 to the last at 266 and makes the three bars into
    // one sign, 王.
    wire(cr, {{150, 240}, {150, 266}}, 5.4);
    fill(cr, closedCurve({{134, 316, sharp}, {150, 310}, {166, 316, sharp}, {150, 334}}), kInk);
    const Line mouth = closedCurve(
        {{98, 344, sharp}, {126, 340}, {150, 346}, {174, 340}, {202, 344, sharp}, {186, 384}, {150, 396}, {114, 384}});
    fill(cr, mouth, rgb(0x5a0e14)), contour(cr, mouth, 4);
    fill(cr, oval(150, 384, 22, 9), rgb(0xc84a48));
    both([&](const auto& at) {
        // The fangs hang from the upper lip down to 372, the small teeth beside them to 356, and
        // the lower ones stand up from 387 to 368. They follow the mouth and the tongue, as they
        // would vanish under either.
        fill(cr, {at(42, 344), at(26, 342), at(32, 372)}, kPaper),
            fill(cr, {at(20, 342), at(9, 344), at(14, 356)}, kPaper);
        fill(cr, {at(36, 387), at(22, 392), at(28, 368)}, kPaper);
    });
}

// He is drawn complete first, although the shield hides much of him. The shield with its beast is
// painted flat over him, and a last clay holds only the fingers on its rim.
void caoRen(cairo_t* cr, const Hero& hero) {
    stepBack(cr, 0.94, 150);
    const Color blue = rgb(0x27486e), steel = rgb(0x64788e), gold = rgb(0xc8a04a), brown = rgb(0x3c2820),
                red = rgb(0x9a2c2c);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = brown,
                .age = 0.5,
                .width = 1.08,
                .jaw = 1.1,
                .brow = 1.6,
                .slant = 1.5,
                .open = 1.6,
                .pupil = 0.75,
                .lookX = 0.15,
                .beard = 0.7};
    him.stand({144, 144}, 1.36, 6, -6, -7, 0);
    const Stance& head = him.head;
    for (const double side : {-1.0, 1.0})
        lock(cr, {head(0, -112, -10), {130 + side * 30, -14}, {130 + side * 74, 0}, {130 + side * 92, 60}}, 22,
             hero.plume, 2);
    him.addBust();
    him.clay.add(cap(him.face, -22, 40, 8), head,
                 [=](const Spot& spot) {
                     // Distance to the nearest whole number, from 0 to 0.5: 3.8 gives 0.2.
                     // Multiplied by a count, a share of the way round thus becomes a pattern that
                     // repeats so many times and meets itself without a seam.
                     const auto share = [](double value) { return std::abs(value - std::round(value)); };
                     // The lowest part of the helmet is a gold brim with 26 rivets in a row along
                     // 0.93. The factors 12 and 90 bring both directions to a like measure before
                     // the distance is taken. The brim's upper edge, up to 0.875, is ink; the
                     // rivets start only near 0.903 and don't touch it.
                     if (spot.along > 0.86) {
                         const double rivet = std::hypot(share(spot.around * 26) * 12, (spot.along - 0.93) * 90);
                         return spot.along < 0.875 ? kInk : rivet < 2.4 ? lighter(gold, 0.7) : gold;
                     }
                     // Eight plates, each riveted over the next.
                     const double rib = share(spot.around * 8) * 8;
                     // The distance from the nearest seam goes from 0 to 4, half a plate. Up to
                     // 0.3 there is a gold strip with a rivet at every seventh of the height, and
                     // from there to 0.38 an ink line.
                     if (rib < 0.3) return share(spot.along * 7) < 0.14 && rib < 0.15 ? lighter(gold, 0.7) : gold;
                     // Beside the ink line the steel is darkened by 0.6. From about 0.54 the shade
                     // fades, and it is gone at 1.4, which makes each plate look bulged.
                     return rib < 0.38 ? kInk : mix(steel, darker(steel, 0.4), std::clamp((1.4 - rib) * 0.7, 0.0, 0.6));
                 },
                 6, {.gloss = 1});
    him.clay.add(
        turned({{-116, 0.1, 0.1, -8}, {-114, 5, 5, -8}, {-92, 8, 8, -8}, {-80, 18, 19, -8}, {-70, 28, 32, -8}}), head,
        gold, 7, {.gloss = 1});
    armour(him, blue, steel, blue, 0);
    him.draw();
    // The wall of a city, on one arm.
    cairo_translate(cr, 150, 440), cairo_rotate(cr, 0.07), cairo_translate(cr, -150, -440);
    // The turn above is by 0.07 radians, about 4 degrees with the clock, round (150, 440), the
    // middle of the shield's lower edge. It isn't undone here, so tiger, arrows and fingers tilt
    // with the shield and can be placed as if it stood straight.
    const Line shield = closedCurve({{24, 206, sharp},
                                     {86, 184},
                                     {150, 176},
                                     {214, 184},
                                     {276, 206, sharp},
                                     {282, 300},
                                     {270, 440, sharp},
                                     {30, 440, sharp},
                                     {18, 300}});
    cel(cr, shield, red, {16, {}, 4});
    within(cr, shield, [&] {
        // Steel of 27 over ink of 34 on the same outline leaves a dark line along the rim's inner
        // side. What would fall outside the shield is cut off by within, and so the outline is
        // drawn once more after it.
        ring(cr, shield, 34), ring(cr, shield, 27, steel);
        weave(cr, "shell", darker(red, 0.3), 22);
        glow(cr, 90, 240, 130, rgb(0xffb070).alpha(0.3)), glow(cr, 250, 400, 150, rgb(0x1a0c22).alpha(0.6));
        tiger(cr, gold);
        // These two lights lie over the tiger as well, a warm one at the upper left and a dark one
        // at the lower right, while the pair before it only tints the ground.
        glow(cr, 110, 256, 60, rgb(0xfff0c0).alpha(0.4)), glow(cr, 216, 366, 60, rgb(0x4a1c10).alpha(0.5));
        // What it has kept from him.
        for (const Line& scar : {Line{{66, 226}, {92, 246}, {104, 262}}, Line{{214, 250}, {234, 292}, {236, 316}},
                                 Line{{70, 388}, {96, 396}, {118, 414}}, Line{{182, 214}, {204, 226}, {216, 222}}})
            stroke(cr, curve(scar), 5, kInk), stroke(cr, moved(curve(scar), 1, 1.4), 2, rgb(0xe8a878));
        // Here x only picks the side; the studs themselves sit at 29 and 271. The heights go from
        // 226 to 416 in steps of 38, six on each side, and on the left the lowest one, the only
        // one beyond 380, moves in to 32.
        for (const double x : {40.0, 260.0})
            for (double y = 226; y < 420; y += 38) bead(cr, x < 150 ? 29 - (y > 380 ? -3 : 0) : 271, y, 4.6, gold);
    });
    contour(cr, shield, 4);
    // The arrows follow the last outline, so that shafts which reach across the rim aren't crossed
    // by it.
    arrow(cr, {86, 286}, {40, 252}, rgb(0xf0ece0)), arrow(cr, {222, 352}, {268, 312}, rgb(0xf0ece0));
    arrow(cr, {204, 236}, {232, 198}, rgb(0xc83a30));
    // His fingers hold its rim.
    Clay front(cr);
    for (const double side : {-1.0, 1.0})
        for (int i = 0; i < 4; ++i) {
            // Four fingers on each side, 13 apart: on the right at 216, 229, 242 and 255. They
            // sink by 3.4 each, as the shield's upper edge falls away to the corner.
            const double x = 150 + side * (66 + i * 13), y = 186 + i * 3.4;
            // A finger starts behind the edge at a depth of 10, rises over it and comes down in
            // front at about 30. The last point makes the two middle fingers the longest: they end
            // 21.2 and 20.8 below y, the outer ones 19.2 and 18.8. The numbers hold only as long
            // as the shield's edge stays where it is.
            front.add(tube({{{x, y - 2, 10}, 6.8},
                            {{x, y - 5, 26}, 7.2},
                            {{x, y + 8, 32}, 7},
                            {{x - side * 1, y + 22 - std::abs(i - 1.4) * 2, 28}, 6}}),
                      {}, hero.skin, 2, {.fold = 2});
        }
    front.draw(2.8);
}

/// A buffalo's head from the front, without its horns: the poll at the stance's place, the muzzle 130 below it.
void buffalo(cairo_t* cr, const Stance& at, Color hide) {
    const Color dark = rgb(0x34262a), snout = rgb(0x9a7a70);
    /// A shape's right half, given from the top down, with its other half.
    const auto whole = [&](Line half) {
        // Walks back from the bottom to the top and appends each point with its x turned round,
        // which closes the outline down one side and up the other. Points on the middle line are
        // left out, or they would be there twice: {0, 100}, {24, 104}, {0, 169} gains just {-24,
        // 104}. The count is taken before the line grows, and half is a copy that may grow.
        for (std::size_t i = half.size(); i-- > 0;)
            if (half[i].x != 0) half.push_back({-half[i].x, half[i].y, half[i].sharp});
        return closedCurve(inPlace(at, half));
    };
    const auto light = [&](double x, double y, double r, Color color) {
        const Point p = at(x, y, 0);
        glow(cr, p.x, p.y, r * at.size, color);
    };
    const auto drawn = [&](const Line& line, double wide, Color color) {
        stroke(cr, curve(inPlace(at, line)), wide * at.size, color);
    };
    for (const double side : {-1.0, 1.0}) {
        const auto one = [&](Line shape) {
            // Turning x round also reverses the direction of the outline, which makes no
            // difference to filling a single closed shape.
            for (Point& p : shape) p.x *= side;
            return closedCurve(inPlace(at, shape));
        };
        cel(cr, one({{40, 20, sharp}, {64, 22}, {90, 44, sharp}, {66, 50}, {38, 40, sharp}}), hide, {5, {}, 3.2});
        fill(cr, one({{50, 29}, {64, 29}, {81, 42, sharp}, {64, 44}, {48, 38}}), rgb(0xb07a70));
    }
    // It bellows.
    const Line jaw = whole({{0, 100}, {24, 104}, {33, 140}, {24, 164}, {0, 169}});
    // The jaw starts at 100, well above the end of the muzzle, which reaches down to 128. The
    // skull painted later covers this overlap, and only the open mouth below it remains to be
    // seen.
    cel(cr, jaw, hide, {8, {}, 3.8});
    const Line throat = whole({{0, 100}, {14, 104}, {26, 146, sharp}, {14, 155}, {0, 157}});
    fill(cr, throat, rgb(0x561418));
    // Tongue and teeth are drawn larger than what shows of them, and the throat's outline cuts
    // them off.
    within(cr, throat, [&] {
        fill(cr, whole({{0, 130}, {12, 134}, {15, 150}, {0, 162}}), rgb(0xc8605a));
        fill(cr, whole({{0, 150}, {18, 148}, {18, 162}, {0, 162}}), rgb(0xf6eedc));
        for (const double x : {-10.0, -5.0, 0.0, 5.0, 10.0}) drawn({{x, 147}, {x, 160}}, 1.4, rgb(0x8a6a5a));
    });
    ring(cr, throat, 3);
    // The hide swells where a horn breaks through it.
    const Line head = whole({{0, -46},
                             {18, -42},
                             {34, -30},
                             {47, -23},
                             {54, -4},
                             {48, 16},
                             {41, 34},
                             {33, 64},
                             {36, 90},
                             {38, 112},
                             {29, 128, sharp},
                             {14, 119},
                             {0, 117}});
    shadeUnder(cr, head);
    cel(cr, head, hide, {11, {}, 3.8});
    within(cr, head, [&] {
        light(-12, 10, 38, lighter(hide, 0.5).alpha(0.6)), light(-6, 60, 26, lighter(hide, 0.5).alpha(0.5));
        light(30, 60, 26, dark.alpha(0.5)), light(-32, 62, 16, dark.alpha(0.5));
        // The snout is 44 wide to each side and the head at most 38 there, so the colour reaches
        // the edge everywhere and within trims it. The lights on it have to follow, as it would
        // cover them.
        fill(cr, whole({{0, 84}, {24, 86}, {44, 100}, {44, 140}, {0, 146}}), snout);
        light(-10, 96, 24, lighter(snout, 0.6).alpha(0.8)), light(20, 126, 24, dark.alpha(0.5));
        for (const double side : {-1.0, 1.0}) {
            drawn({{side * 9, 100}, {side * 17, 95}, {side * 24, 102}}, 8, kInk);
            drawn({{side * 20, 70}, {side * 15, 82}, {side * 4, 86}}, 2.4, darker(snout, 0.5));
        }
    });
    contour(cr, head, 3.8);
    for (const double side : {-1.0, 1.0}) {
        // It has never met anybody stronger, and rolls its eyes up at him.
        const Line eye = closedCurve(
            inPlace(at, {{side * 15, 45, sharp}, {side * 25, 31}, {side * 39, 34, sharp}, {side * 31, 47}}));
        fill(cr, eye, rgb(0xf4e6cc));
        within(cr, eye, [&] {
            // The 3 is added after the side is applied, so both pupils move to the right, to 30
            // and -24, and the eyes look the same way. At 36 they sit high in the eye, which
            // reaches from 31 to 47.
            const Point pupil = at(side * 27 + 3, 36, 0);
            disc(cr, pupil.x, pupil.y, 6 * at.size, rgb(0x7a2a1c)), disc(cr, pupil.x, pupil.y, 3.4 * at.size, kInk);
        });
        ring(cr, eye, 4 * at.size);
        for (const double y : {0.0, 9.0})
            drawn({{side * 5, 30 - y}, {side * 14, 36 - y}, {side * 26, 26 - y}}, 3, dark);
        // Its breath steams in the cold night.
        for (const bool shade : {true, false})
            for (int i = 0; i < 6; ++i) {
                // Each puff is further out, lower and larger than the one before, and every second
                // one is lifted by 7: the first is at 24 and 104 with a radius of 5, the last at
                // 79 and 122 with 18. All darker discs of a side are painted before the light
                // ones, so the shade shows only round the cloud and not between its puffs.
                const Point puff = at(side * (24 + i * 11), 104 + i * 5 - i % 2 * 7, 0);
                const double r = 5 + i * 2.6;
                if (shade)
                    disc(cr, puff.x, puff.y, r + 1, rgb(0x8fa6c0).alpha(0.9));
                else
                    disc(cr, puff.x - r * 0.14, puff.y - r * 0.2, r * 0.84, rgb(0xeaf2fa));
            }
    }
    const Point nose = at(0, 110, 0);
    // Ink of 7 under gold of 3.8 leaves a dark line of 1.6 on both sides of the ring.
    ring(cr, oval(nose.x, nose.y + 8, 9, 10), 7), ring(cr, oval(nose.x, nose.y + 8, 9, 10), 3.8, kGold);
    // The outer locks come first and the middle one last, so that it lies on top. It also hangs
    // lowest: its tip is at 14, that of the outermost at 14 - 22 * 0.6 = 0.8.
    for (const double x : {-22.0, 22.0, -12.0, 12.0, 0.0}) {
        const Point root = at(x * 0.6, -47 + std::abs(x) * 0.2, 0), middle = at(x * 1.2, -22, 0),
                    tip = at(x * 0.9, 14 - std::abs(x) * 0.6, 0);
        lock(cr, {root, middle, tip}, 17 * at.size, dark, 2);
    }
}

// Man, arms, horns and the ox's body are all in one clay, so that the fists can close round the
// horns. The ox's head is a flat painting that comes at the very end and covers the roots of the
// horns.
void xuChu(cairo_t* cr, const Hero& hero) {
    const Color red = rgb(0xb8302a), skin = hero.skin, black = kBlack, wound = rgb(0xa8443a);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.4,
                .width = 1.14,
                .jaw = 1.25,
                .chin = 1.2,
                .nose = 1.2,
                .brow = 1.7,
                .cheek = 0.7,
                .tall = 0.95,
                .hook = -1,
                .slant = 1.2,
                .open = 0.8,
                .pupil = 0.8,
                .lookX = 0.2,
                .lookY = 0.8,
                .smile = -0.5,
                .hairline = 100};
    him.face.marks = [=](cairo_t* hide) {
        bared(hide, 21);
        // The tiger struck first.
        for (const double x : {-14.0, -7.0, 0.0}) {
            const Line claw = curve({{-34 + x, -2}, {-28 + x, 16}, {-25 + x, 38 + x * 0.6}});
            stroke(hide, claw, 5, wound), stroke(hide, moved(claw, -0.8, 0), 2, rgb(0xf0b8a4));
        }
    };
    him.frame = {.broad = 1.28, .deep = 1.3, .belly = 1.2};
    stepBack(cr, 0.9, 152);
    him.stand({132, 60}, 0.9, 8, -12, -12, 4, -10, -8);
    him.resizeHead(1.1);
    him.head.depth = 60;
    // The body is lowered by hand after stand has placed it, and before addBust and shoulder read
    // it; later on, parts already added could no longer follow.
    him.body.at.y += 25;
    const Stance& head = him.head;
    for (const auto& [x, y] : {std::pair{240.0, 16.0}, {252.0, 50.0}})
        lock(cr, {head(36, -36, -24), {196, y - 2}, {220, y - 14}, {x, y}}, 16, red, 1);
    him.addBust();
    // A bull's neck: it runs out into the shoulders.
    for (const double side : {-1.0, 1.0})
        him.clay.add(tube({{{side * 16, -50, -14}, 16},
                           {{side * 34, -16, -14}, 20},
                           {{side * 62, 8, -12}, 22},
                           {{side * 96, 22, -8}, 20}}),
                     him.body, skin, kBodyPart, {.fold = 5, .flesh = true});
    // The cap is painted in his skin's colour, so that of all of it only the red band is seen.
    him.clay.add(cap(him.face, -31, -24, 2.4), head, banded([=](const Spot&) { return skin; }, red, 6.5), 6, {});
    him.wear(skin, 0, [&](cairo_t* sheet) {
        muscles(sheet, skin);
        // His chin's shade tells throat from chest.
        fill(sheet, closedCurve({{-20, -30}, {46, -40}, {40, -15}, {18, -5}, {0, -12}}),
             mix(blush(skin), rgb(0x8a3428), 0.32));
    });
    // The ox would rather go the other way; he has it by the horns.
    const Color hide = rgb(0x6a5048), horn = rgb(0xe4d4b0);
    // Horns, grips and head all take their places from this one stance, and so the ox can be moved
    // or tilted without its horns coming loose.
    const Stance ox{{134, 256}, 1.06, 0, 0, 28, 50};
    him.clay.add(turned(smoothed({{-30, 0.1, 0.1},
                                  {-28, 30, 20},
                                  {-8, 70, 40},
                                  {44, 112, 52},
                                  {90, 124, 56},
                                  {130, 112, 50},
                                  {190, 98, 44}})),
                 {{196, 280}, 1.2, 0, 0, 12, 0}, hide, 10, {});
    for (const double side : {-1.0, 1.0}) {
        // He faces the viewer, so his right arm is on the picture's left.
        const Side arm = side < 0 ? Side::right : Side::left;
        him.clay.add(tube({{{side * 26, 2, 0}, 24},
                           {{side * 68, -6, 0}, 21},
                           {{side * 108, -30, 0}, 16},
                           {{side * 138, -58, 8}, 12},
                           {{side * 156, -90, 26}, 8},
                           {{side * 154, -126, 40}, 1}}),
                     ox,
                     [=](const Spot& spot) {
                         // Bone grows in rings, which wear smooth towards the dark tip.
                         const double ring = std::pow(0.5 + 0.5 * std::sin(spot.along * 190), 3) * (0.8 - spot.along);
                         // The rings weaken towards 0.8 of the length. Before that, from about
                         // 0.53 on, the dark of the tip mixes in, and at 0.8 it already has a
                         // share of 0.98, so no ring is left to see there.
                         const Color bone = mix(rgb(0xa89272), horn, std::min(1.0, spot.along * 2.4));
                         return mix(darker(bone, ring * 0.55), rgb(0x3a2c2a),
                                    std::clamp(spot.along * 3.6 - 1.9, 0.0, 1.0));
                     },
                     11, {.gloss = 0.6, .shadeAt = 0.05});
        // The grips lie on the horn's own course, which passes {108, -30}. The two sides differ a
        // little in place and lean, so the fists aren't mirror images.
        const Point grip = side < 0 ? ox(-106, -32, 0) : ox(108, -32, 0);
        const Stance fist = holding({grip, 1.08, 180, -66, side < 0 ? 30.0 : -60.0, 92}, side > 0);
        const Space elbow = side < 0 ? Space{0, 290, 40} : Space{322, 306, 50};
        bareLimb(him.clay, him.shoulder(arm), elbow, {fist.at.x, fist.at.y, 66}, 37, skin, kBodyPart);
        bracer(him.clay, elbow, {fist.at.x, fist.at.y, 66}, 40, rgb(0x6a4630), 14);
        addHand(him.clay, {Gesture::fist, side > 0, false, skin}, fist, kBodyPart);
    }
    // Up to here everything was only gathered. The sinews, the hair of the hide and the ox's head
    // are flat and need the drawn clay beneath them.
    him.draw();
    // What pulls stands out under the skin.
    const Color sinew = mix(darker(skin, 0.5), rgb(0x8a3428), 0.3);
    const Line strained = curve({{250, 150}, {268, 162}, {284, 160}});
    stroke(cr, strained, 9, sinew.alpha(0.22)), stroke(cr, strained, 2.8, sinew.alpha(0.9));
    for (const double side : {-1.0, 1.0}) {
        // The points are given on the body and moved to the picture by its stance, so the cords
        // stay on the neck when he is shifted. A wide faint stroke under a narrow strong one makes
        // each look raised.
        const Line cord = on(him.body, {{side * 34, -30, 24}, {side * 24, -8, 34}, {side * 9, 14, 40}}, false);
        stroke(cr, cord, 8, sinew.alpha(0.22)), stroke(cr, cord, 2.8, sinew.alpha(0.9));
    }
    beard(cr, head, black, {.chin = 0, .lip = 22, .locks = 0});
    // Its back is broader than his.
    glow(cr, 236, 330, 60, rgb(0xa88470).alpha(0.5)), glow(cr, 70, 330, 34, rgb(0xa88470).alpha(0.5));
    for (int i = 0; i < 34; ++i) {
        // Scatters hairs without chance, so the picture is the same each time. Every fourth goes
        // to the left flank, the others to the right: 1 gives x = 214 + 37 = 251 and y = 353, 4
        // gives x = 56 + 52 % 30 = 78 and y = 402.
        const double x = i % 4 ? 214 + i * 37 % 84 : 56 + i * 13 % 30, y = 300 + i * 53 % 110;
        stroke(cr, {{x, y}, {x + 3, y + 7}, {x + 2, y + 15}}, 2.4, rgb(i % 3 ? 0x4a3430 : 0x8a6a5a));
    }
    // Must stay last: the head hides where the horns begin, at 26 from its middle, while the fists
    // at about 107 remain clear of it.
    buffalo(cr, ox, hide);
}

// The box stands between his hands: one hand is drawn before it and sinks behind its rim, the
// other comes after the lid that it holds.
void xunYu(cairo_t* cr, const Hero& hero) {
    const Color robe = rgb(0x3f628c), pale = rgb(0xd8dce0), silver = rgb(0x8a8896), lacquer = rgb(0x9a2a26),
                gold = rgb(0xd8ac50), grey = darker(silver, 0.5);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = grey,
                .age = 0.6,
                .width = 0.94,
                .jaw = 0.9,
                .chin = 0.9,
                .brow = 1.15,
                .cheek = -0.5,
                .hook = 0.2,
                .tilt = -0.8,
                .slant = -1.5,
                .raise = 0.9,
                .open = 0.72,
                .lookX = 0.1,
                .lookY = 1.3,
                .smile = -1,
                .mouth = 0.16};
    // Only grey is captured, by value, since the face calls this later. The tear is painted twice,
    // blue and then a narrower white, which leaves a blue edge round it.
    him.face.marks = [grey](cairo_t* skin) {
        for (const double side : {-1.0, 1.0})
            fill(skin,
                 closedCurve({{side * 1.5, 33, sharp},
                              {side * 11, 34},
                              {side * 20, 46, sharp},
                              {side * 11, 37.5},
                              {side * 2, 36, sharp}}),
                 grey);
        fill(skin, closedCurve({{-3, 52, sharp}, {3, 52, sharp}, {8, 61}, {11, 74}, {-11, 74}, {-8, 61}}), grey);
        const Line track = curve({{18, 8}, {20, 17}, {19, 27}});
        stroke(skin, track, 3.6, rgb(0x5a88b8)), stroke(skin, track, 2, {1, 1, 1});
        fill(skin, oval(19, 28, 2.4, 3.4), rgb(0x5a88b8)), fill(skin, oval(18.8, 28, 1.6, 2.6), {1, 1, 1});
    };
    him.frame = {.broad = 0.94};
    him.stand({138, 130}, 1.06, 14, -20, 7, -6, -8, 4);
    him.resizeHead(1.22);
    him.head.depth = 30;
    const Stance& head = him.head;
    hank(cr,
         {{{head(-30, -20, -40), {76, 176}, {66, 224}, {50, 276}}, 30},
          {{head(-34, -10, -40), {88, 190}, {82, 230}, {72, 288}}, 28},
          {{head(30, -20, -40), {206, 176}, {214, 222}, {222, 270}}, 30}},
         silver);
    him.addBust();
    him.clay.add(hair(him.face, -43, 20, 4, 0.3), head, combed(silver), 6, {});
    him.clay.add(turned(smoothed({{-102, 0.1, 0.1, -16}, {-100, 11, 11, -16}, {-88, 18, 18, -16}, {-66, 17, 17, -14}})),
                 head, combed(silver), 7, {});
    // The silver crown of a man who had the emperor's ear.
    him.clay.add(
        turned({{-98, 0.1, 0.1, -12}, {-97, 9, 15, -12}, {-84, 20, 21, -14}, {-70, 23, 23, -14}, {-69, 0.1, 0.1, -14}},
               2.4),
        head, pale, 8, {.gloss = 1});
    // The pin goes through the crown at -80 and is 34 long to each side, where the crown is some
    // 21 wide, so both ends stick out.
    him.clay.add(tube({{{-34, -80, -14}, 2.6}, {{34, -80, -14}, 2.6}}), head, gold, 9, {.gloss = 1});
    him.wear(robe, 0.4, [&](cairo_t* sheet) { lapels(sheet, pale, kPaper, 18); });
    reach(him.clay, {{him.shoulder(Side::right), 30}, {{24, 326, 60}, 28, 10}, {{90, 290, 100}, 20, 40}}, robe, pale,
          12);
    reach(him.clay, {{him.shoulder(Side::left), 30}, {{284, 372, 40}, 27, 10}, {{262, 312, 70}, 20, 40}}, robe, pale,
          14);
    him.draw();
    const Point chin = head(0, 62, 46);
    hank(cr,
         {{{{chin.x - 4, chin.y}, {chin.x - 6, chin.y + 18}, {chin.x - 3, chin.y + 38}}, 9},
          {{{chin.x + 5, chin.y}, {chin.x + 5, chin.y + 18}, {chin.x + 1, chin.y + 42}}, 9},
          {{chin, {chin.x - 2, chin.y + 24}, {chin.x + 1, chin.y + 54}}, 10}},
         grey);
    Clay front(cr);
    addHand(front, {Gesture::relaxed, false, true, hero.skin}, {{94, 288}, 0.95, 180, -10, 62, 110}, 4);
    // Drawn at once and not together with the other hand, because the box has to cover part of
    // this one.
    front.draw(2.6);
    // His lord's gift of food: a box without any.
    const Point box{134, 352};
    // The box is seen from above at a slant, so its circles are flat ovals; down moves one below
    // the rim's level. Rim, mouth and floor share the middle of the box and stay in line when it
    // moves.
    const auto round = [&](double rx, double ry, double down) { return oval(box.x, box.y + down, rx, ry); };
    cel(cr, {{box.x - 104, box.y}, {box.x + 104, box.y}, {box.x + 96, 450}, {box.x - 96, 450}}, lacquer, {12, {}, 3.6});
    within(cr, {{box.x - 102, box.y}, {box.x + 102, box.y}, {box.x + 96, 450}, {box.x - 96, 450}},
           [&] { weave(cr, "clouds", mix(lacquer, gold, 0.6), 34); });
    fill(cr, round(104, 40, 0), gold), contour(cr, round(104, 40, 0), 3.6);
    const Line mouth = round(94, 33, 1);
    fill(cr, mouth, rgb(0x6a1a1c));
    // The floor is 31 below the rim, and its front edge at 408 lies beyond the mouth's at 386. The
    // cut at the mouth hides that part, and this is what makes the box look deep.
    within(cr, mouth, [&] {
        const Line floor = round(78, 25, 31);
        fill(cr, floor, rgb(0xc8402e)), ring(cr, floor, 3, rgb(0x3a0c12));
        ring(cr, round(62, 19, 31), 2.6, gold), ring(cr, round(22, 7, 31), 2.6, gold);
        // The light finds nothing.
        fill(cr,
             {{box.x - 60, box.y - 40}, {box.x + 4, box.y - 40}, {box.x + 62, box.y + 60}, {box.x - 34, box.y + 60}},
             rgb(0xffe9b0).alpha(0.42));
        glow(cr, box.x + 10, box.y + 24, 60, rgb(0xfff0c0).alpha(0.6));
    });
    contour(cr, mouth, 3);
    const Point lid{241, 214};
    // The lid stands almost upright: its oval is 0.66 as wide as it is high and tilted by 0.24
    // radians. Pattern and gold rings use the same function with smaller radii, so they keep to
    // its shape.
    const auto disk = [&](double r) { return oval(lid.x, lid.y, r * 0.66, r, 0.24); };
    cel(cr, disk(84), lacquer, {9, {}, 3.6});
    within(cr, disk(80), [&] { weave(cr, "clouds", mix(lacquer, gold, 0.6), 34); });
    ring(cr, disk(76), 4, gold), ring(cr, disk(30), 4, gold);
    Clay other(cr);
    addHand(other, {Gesture::fist, true, true, hero.skin}, {{256, 318}, 0.95, 180, -16, -8, 120}, 6);
    other.draw(2.6);
    // The shine is painted over box, lid and hands alike, so it has to come last.
    shine(cr, {box.x + 8, box.y - 20}, 170, rgb(0xffe6a8).alpha(0.4));
}

void dianWei(cairo_t* cr, const Hero& hero) {
    const Color brown = rgb(0x3a241c), steel = rgb(0xaab6c2), leather = rgb(0x6a4630), skin = hero.skin;
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = brown,
                .age = 0.4,
                .width = 1.12,
                .jaw = 1.3,
                .chin = 1.35,
                .nose = 1.25,
                .brow = 1.9,
                .cheek = 0.1,
                .hook = -0.8,
                .slant = 1.6,
                .open = 1.05,
                .pupil = 0.72,
                .smile = -0.7,
                .mouth = 1.3,
                .beard = 0.35};
    him.face.marks = [](cairo_t* face) {
        bared(face, 20, 13);
        stroke(face, curve({{22, -24}, {26, -2}, {22, 22}}), 3, rgb(0x8f3a30));
    };
    him.frame = {.broad = 1.26, .deep = 1.3, .belly = 1.3};
    stepBack(cr, 0.92, 156);
    him.stand({148, 138}, 0.92, -10, -4, 10, -14, -12, 12);
    him.resizeHead(1.16);
    him.head.depth = 50;
    // Raises the body towards the head, before addBust builds on it and shoulder is asked for the
    // arms.
    him.body.at.y -= 20;
    const Stance& head = him.head;
    for (int i = 0; i < 13; ++i) {
        // The mane fans out from just below the right ear's side over the top to the left: the
        // angle goes from -0.1 to 3.26 radians. The reach cycles through 74, 88 and 102, which
        // keeps the edge ragged.
        const double a = -0.1 + i * 0.28, far = 74 + i % 3 * 14;
        const Point root = head(std::cos(a) * 34, -20 - std::sin(a) * 40, -10),
                    end = head(std::cos(a) * far, -18 - std::sin(a) * (far + 10), -10);
        lock(cr, {root, {(root.x + end.x) / 2 + 4, (root.y + end.y) / 2}, end}, 36, brown, 1);
    }
    him.addBust();
    comb(him, -42, 10, 4);
    him.wear(skin, 0, [&](cairo_t* sheet) {
        muscles(sheet, skin);
        const Line strap = {{110, -10}, {84, -22}, {-104, 190}, {-84, 206}};
        for (const Line& scar : {Line{{-34, 40}, {-58, 60}, {-88, 66}}, Line{{70, 120}, {52, 140}, {48, 164}}})
            stroke(sheet, curve(scar), 6, rgb(0xa8443a)), stroke(sheet, moved(curve(scar), -1, -1), 2.6, rgb(0xf0b8a4));
        // The strap's shadow is its own outline moved by 7 and 9, and must be painted before the
        // strap.
        fill(sheet, moved(strap, 7, 9), rgb(0x3a1a18).alpha(0.4));
        fill(sheet, strap, leather), ring(sheet, strap, 3.6);
        for (int i = 0; i < 8; ++i) bead(sheet, 82 - i * 23, 8 + i * 26, 4.6, kGold);
        // Cloth and belt come after the strap, whose lower end reaches 206, and cover it from 178
        // on, so that it seems to go under the belt.
        fill(sheet, {{-160, 178}, {160, 178}, {160, 340}, {-160, 340}}, rgb(0x2c4a74));
        fill(sheet, {{-160, 178}, {160, 178}, {160, 208}, {-160, 208}}, leather);
        for (const double y : {178.0, 208.0}) wire(sheet, {{-160, y}, {160, y}}, 4);
    });
    // One halberd is drawn back to strike, the other is already on its way to whoever looks.
    him.clay.add(tube({{{60, 62, -30}, 6}, {{320, 96, -30}, 6.4}}), {}, bound(rgb(0x6a3020)), 60, {.gloss = 0.5});
    // The raised fist holds the far halberd: from 62 the shaft falls 34 over 260, which makes
    // about 88 at x = 262.
    const Stance high = holding({{262, 88}, 1.0, 0, -20, -6, 0}, true);
    const Space root = him.shoulder(Side::left), bend{296, 212, 10}, wrist{high.at.x, high.at.y, 0};
    // The radii shape the arm: 40 at the shoulder, 23 at the elbow, up again to 25 for the
    // forearm, 16 at the wrist. Arm and hand are kBodyPart, and so belong to the bare chest.
    him.clay.add(tube({{root, 40},
                       {onWay(root, bend, 0.5), 33},
                       {onWay(root, bend, 0.86), 26},
                       {bend, 23},
                       {onWay(bend, wrist, 0.14), 24},
                       {onWay(bend, wrist, 0.4), 25},
                       {wrist, 16}}),
                 {}, skin, kBodyPart, {.fold = 2.4, .flesh = true});
    bracer(him.clay, bend, wrist, 37, leather, 61);
    addHand(him.clay, {Gesture::fist, true, false, skin}, high, kBodyPart);
    him.draw();
    halberdHead(cr, {{62, 62}, 1.2, 0, 0, -81}, steel);
    // Each spike is rooted in the scalp.
    for (const auto& [row, count] : {std::pair{-58.0, 7}, {-46.0, 6}})
        for (int i = 0; i < count; ++i) {
            // Spreads the spikes evenly about the middle: seven go from -0.86 to 0.86, six from
            // -0.83 to 0.83. As one row has a spike in the middle and the other a gap, the second
            // fills the spaces of the first.
            const double aside = (i - (count - 1) * 0.5) * 2 / count;
            // The square of aside lowers the roots towards the temples, following the skull. The
            // ends spread to 66 where the roots have 36, so the spikes stand apart like a fan.
            const Point scalp = head(aside * 36, row + aside * aside * 16, 34),
                        end = head(aside * 66, row - 46 + aside * aside * 22, 26);
            lock(cr, {scalp, {(scalp.x + end.x) / 2 + 3, (scalp.y + end.y) / 2}, end}, 24, brown, 1);
        }
    // The breast ends where the raised arm begins.
    stroke(cr, curve({{219, 208}, {236, 236}, {249, 276}}), 3.4, rgb(0x7a3020));
    Clay front(cr);
    // The near shaft grows from a radius of 7 to 10 as it comes forward. It passes x = 122 at 262
    // + 64 * 87 / 126, about 306, where the fist holds it.
    front.add(tube({{{58, 262, 130}, 7}, {{184, 349, 150}, 10}}), {}, bound(rgb(0x6a3020)), 60, {.gloss = 0.5});
    const Stance near = holding({{122, 306}, 1.08, 180, -50, 66, 140});
    const Space elbow{0, 336, 60}, grip{near.at.x, near.at.y, 130};
    bareLimb(front, him.shoulder(Side::right), elbow, grip, 38, skin, 3);
    bracer(front, elbow, grip, 38, leather, 61);
    addHand(front, {Gesture::fist, false, false, skin}, near, 3);
    front.draw();
    const Color sinew = mix(darker(skin, 0.5), rgb(0x8a3428), 0.3);
    for (const Line& muscle : {Line{{-8, 232}, {10, 254}, {24, 250}, {38, 226}}, Line{{26, 256}, {36, 276}, {30, 304}},
                               Line{{236, 208}, {257, 226}, {248, 250}}, Line{{266, 232}, {284, 225}, {300, 230}}})
        stroke(cr, curve(muscle), 9, sinew.alpha(0.22)), stroke(cr, curve(muscle), 3, sinew.alpha(0.9));
    // The lean is 90 degrees plus the shaft's fall of some 34. At a size of 1.9 against 1.2 for
    // the far one the head seems to come at the viewer, and it is painted last, over arm and
    // chest.
    halberdHead(cr, {{184, 349}, 1.9, 0, 0, 124}, steel);
}

void zhenJi(cairo_t* cr, const Hero& hero) {
    const Color blue = hero.cloth, pale = rgb(0xd8ecf6), black = rgb(0x1e1c2a), jade = rgb(0x8ad0b4),
                gold = rgb(0xe4c878);
    stepBack(cr, 1.04, 136);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = black,
                .woman = true,
                .age = 0.15,
                .jaw = 0.92,
                .nose = 0.95,
                .tall = 1.02,
                .tilt = 0.3,
                .slant = -1.3,
                .raise = 0.5,
                .open = 0,
                .smile = -0.1,
                .lips = rgb(0xb83048)};
    // A tear that she doesn't stop for.
    her.face.marks = [](cairo_t* skin) {
        const Line tear = closedCurve({{21, 8, sharp}, {25.5, 19}, {21, 24}, {16.5, 19}});
        stroke(skin, {{22, 3}, {21, 12}}, 2.4, rgb(0xd8f2ff));
        fill(skin, tear, rgb(0xd8f2ff)), ring(skin, tear, 1.6, rgb(0x4a86b8));
        disc(skin, 19.5, 18, 1.5, {1, 1, 1});
    };
    her.frame = {.woman = true};
    her.stand({140, 160}, 0.94, 46, -8, -13, 30, 0, -6);
    const Stance& head = her.head;
    // The wind from the river takes her hair.
    for (const auto& [x, y, wide] : {std::tuple{296.0, 226.0, 30.0}, {288.0, 300.0, 36.0}, {300.0, 262.0, 34.0}})
        lock(cr, {head(10, -20, -50), {210, 168}, {240, y - 30}, {x, y}}, wide, black, 3);
    her.addBust();
    comb(her, -40, 26, 7);
    // Hair wound like a snake that sleeps.
    her.clay.add(loop({0, -96, -24}, 32, 24, 12), {head.at, head.size, head.turn - 70, head.up, head.lean},
                 combed(black), 7, {});
    her.clay.add(loop({6, -126, -30}, 19, 15, 9), {head.at, head.size, head.turn - 70, head.up, head.lean},
                 combed(black), 8, {});
    her.wear(blue, 0.3, [&](cairo_t* sheet) {
        // Scales, from the hem up, so that each row covers the upper part of the one below and
        // only lower arcs remain. The remainder shifts every second row by half a step: at 330 it
        // starts at -75, at 315 at -60. The lapels must come after them.
        for (double y = 330; y > 70; y -= 15)
            for (double x = -75 + std::fmod(y, 30.0); x < 70; x += 30) {
                disc(sheet, x, y, 15, pale), disc(sheet, x, y, 13.4, blue), disc(sheet, x, y, 8.6, pale),
                    disc(sheet, x, y, 7, blue);
            }
        lapels(sheet, pale, gold, 18);
    });
    her.draw();
    for (const double up : {-70.0, -62.0}) {
        const Point a = head(20, up, 30), b = head(34, up - 34, 40);
        rod(cr, {a, b}, 4.6, 2.2, gold), bead(cr, b.x, b.y, 4, jade);
    }
    // Pearls hang before her temple, and one drop of jade on the brow.
    for (const double x : {30.0, 38.0})
        for (int i = 0; i < 6; ++i) {
            // The pearls hang 7.5 apart, and the sixth, at -8.5, is the larger one of jade. The
            // string further out lies 12.8 deeper, where the temple curves back.
            const Point pearl = head(x, -46 + i * 7.5, 34 - (x - 30) * 1.6);
            bead(cr, pearl.x, pearl.y, i == 5 ? 3.6 : 2.4, i == 5 ? jade : kPaper);
        }
    const Line chain = on(head, {{-34, -42, 36}, {-16, -36, 50}, {0, -30, 55}, {16, -36, 50}, {34, -42, 36}}, false);
    rod(cr, chain, 4, 1.8, gold);
    const Point drop = head(0, -25, 56);
    bead(cr, drop.x, drop.y, 4.4, jade);
    const Point lip = head(0, 42, 54);
    Clay front(cr);
    // Height of the flute at a given x: it passes 6 below the lip's point and sinks by 0.2 for
    // each step to the left. Tube, holes and both hands use it. It refers to lip and doesn't copy
    // it, so it may not be kept beyond this function.
    const auto flute = [&](double x) { return lip.y + 6 + (lip.x - x) * 0.2; };
    front.add(tube({{{lip.x + 26, flute(lip.x + 26), 114}, 5.4}, {{12, flute(12), 124}, 5.4}}), {},
              [=](const Spot& spot) {
                  // Distance to the middle of the nearest hole: they sit 11 apart at 5.5, 16.5 and
                  // so on, a little above the flute's axis. Near the mouth, right of lip.x - 14,
                  // there are none.
                  const double hole = std::hypot(std::fmod(spot.at.x, 11) - 5.5, (spot.at.y - flute(spot.at.x)) + 1);
                  return spot.at.x < lip.x - 14 && hole < 2.4 ? kInk : jade;
              },
              2, {.gloss = 1});
    // The fingers lie on its holes, the thumb behind it.
    const Gesture plays{{{34, 76, 40, 4}, {34, 76, 40, 1}, {36, 76, 40, -3}, {30, 66, 40, -8}},
                        {{{27, -28, 8}, {27, -42, 11}, {22, -53, 8}}}};
    // Builds one sleeve with its hand. The cloth runs from shoulder over elbow to wrist, and as
    // cloth[1] is read as the elbow, it needs at least two places. Sleeve and skin use part and
    // part + 2, so the two calls with 10 and 20 don't meet.
    const auto arm = [&](const std::vector<Hang>& cloth, bool left, const Stance& hand, int part) {
        robeSleeve(front, cloth, {blue, lighter(blue, 0.34), "waves", 24}, {pale, rgb(0x4a7ab0), 0.13, "vine"}, part);
        // The wrist goes on into the sleeve.
        const Space wrist = cloth.back().at, elbow = cloth[1].at;
        // The bare wrist reaches halfway back to the elbow, inside the cloth, so that no gap can
        // open at the sleeve's mouth. It shares its part with the hand, as both are one skin.
        front.add(tube({{{hand.at.x, hand.at.y + 4, hand.depth}, 10}, {onWay(elbow, wrist, 0.5), 10}}, 0.7), {},
                  hero.skin, part + 2, {.flesh = true});
        addHand(front, {plays, left, true, hero.skin}, hand, part + 2);
    };
    const Stance far = holding({{38, flute(38)}, 0.84, 0, -20, -8, 108}),
                 near = holding({{94, flute(94)}, 0.84, 205, -36, -16, 130}, true);
    arm({{{106, 262, 0}, 24, 4}, {{34, 330, 90}, 23, 22}, {{far.at.x, far.at.y + 6, 104}, 16, 30}}, false, far, 10);
    arm({{{194, 260, 40}, 28, 4}, {{150, 346, 90}, 26, 24}, {{near.at.x, near.at.y + 6, 126}, 17, 32}}, true, near, 20);
    front.draw(2.6);
    // Before the moon an edge of light would only blur her fingers; what isn't quite solid has none.
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_OUT);
    // With this operator a disc takes away from what is there and adds nothing: an alpha of 0.02
    // leaves 98 percent of the opacity, and the ink's colour plays no role.
    disc(cr, 62, 264, 72, kInk.alpha(0.02));
    // Without the way back to the usual operator, river and mist would cut holes in the picture.
    cairo_set_operator(cr, CAIRO_OPERATOR_OVER);
    // The river that she became, and its mist.
    const Color deep = rgb(0x2c6cae), crest = rgb(0xbfe6fa);
    // Here the rows go downwards, so each covers the lower half of the one above and the upper
    // arcs remain as waves. Odd rows start 19 further right, half of the step of 38. The radii
    // must shrink in their order, as each disc lies on the one before.
    for (int row = 0; row < 4; ++row)
        for (double x = row % 2 * 19 - 12; x < 320; x += 38)
            for (const auto& [radius, color] :
                 {std::pair{24.0, rgb(0x123a6a)}, {22.2, crest}, {18.6, deep}, {13.0, crest}, {9.6, deep}})
                disc(cr, x, 388 + row * 13, radius, color);
    cairo_save(cr);
    // Squeezes round lights into flat banks of mist, 120 wide and 19.2 high to each side. The
    // heights are divided by 0.16 beforehand, so that 352 is still 352 after the scaling. The
    // state is restored afterwards, so the squeeze ends here.
    cairo_scale(cr, 1, 0.16);
    for (const auto& [x, y, size] : {std::tuple{50.0, 352.0, 120.0}, {232.0, 362.0, 140.0}, {120.0, 372.0, 150.0}})
        for (const double share : {1.0, 0.7}) glow(cr, x, y / 0.16, size * share, rgb(0xd4f0ff).alpha(0.7));
    cairo_restore(cr);
}

// Each row ties a name to its painter and, but for 甄姬, to a scene; her row leaves that field at
// its default. The point is near the place where the painter stands the figure, so look at both
// when one is moved.
constexpr Role kWei[] = {
    {"典韦", {147, 152}, 88, dianWei, sceneDoor},        {"甄姬", {142, 152}, 106, zhenJi},
    {"许褚", {130, 106}, 74, xuChu, sceneWalls},         {"荀彧", {138, 138}, 90, xunYu, sceneBlossom},
    {"张辽", {112, 148}, 80, zhangLiao, sceneRiders},    {"夏侯惇", {142, 152}, 100, xiahouDun, sceneHost},
    {"夏侯渊", {172, 108}, 92, xiahouYuan, sceneRiders}, {"徐晃", {134, 168}, 88, xuHuang, sceneHost},
    {"曹仁", {146, 164}, 94, caoRen, sceneWalls}};

}  // namespace

// The only name here that other code can link to; painters and table are local to this file. The
// span doesn't own or copy the roles, but the table lasts as long as the program, and so the view
// may be kept.
std::span<const Role> weiCast() {
    return kWei;
}

}  // namespace art::inked
