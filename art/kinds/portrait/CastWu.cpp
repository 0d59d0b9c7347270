/*
 * Paints eight head-and-shoulders portraits onto a cairo context, one function to a hero, and
 * lists them in a table that wuCast hands out. Each painter fills in a face, stands the figure,
 * gathers solid parts in its clay and then calls draw. Order is what decides who hides whom:
 * strokes put on cr before draw end up behind the figure, and strokes after it land in front.
 * Hands, weapons or sleeves that must cover what is already painted go into a second Clay with a
 * draw of its own. Points given through head(...) or another stance follow the pose, while plain
 * page coordinates stay put and need moving by hand.
 */
#include <cmath>
#include <random>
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

/// The head of a tiger's skin; it still bites.
void tigerMask(cairo_t* cr, const Stance& at, Color coat) {
    // Shapes for this helper are given for one half of the face. The line is copied, its x
    // multiplied by -1 and then by 1, and each copy filled, so a shape that touches x = 0 meets
    // its twin on the midline.
    const auto both = [&](const Line& shape, Color color) {
        for (const double side : {-1.0, 1.0}) {
            Line half = shape;
            for (Point& p : half) p.x *= side;
            fill(cr, closedCurve(inPlace(at, half)), color);
        }
    };
    // For shapes that are already whole, or already placed on their side: nothing is mirrored
    // here, and cel is used instead of the flat fill.
    const auto put = [&](const Line& shape, Color color) {
        cel(cr, closedCurve(inPlace(at, shape)), color, {5, {}, 3});
    };
    // Ears and fangs go down before the head, so that the head covers their roots. A fang starts
    // at y = 30, but the muzzle reaches down to about 40, so what shows is the stretch from there
    // to the tip at 58.
    for (const double side : {-1.0, 1.0}) {
        put({{side * 24, -30, sharp}, {side * 34, -46}, {side * 46, -40}, {side * 44, -20, sharp}}, coat);
        put({{side * 6, 30, sharp}, {side * 19, 32, sharp}, {side * 17, 46}, {side * 9, 58, sharp}}, kPaper);
    }
    // The outline runs clockwise from the brow, and each point on the right has its twin on the
    // left with x negated. Move one and the other must move too, or the mirrored markings no
    // longer fit.
    put({{0, -36},
         {28, -34},
         {44, -14},
         {58, 2, sharp},
         {46, 8},
         {56, 22, sharp},
         {38, 22},
         {30, 36, sharp},
         {12, 40},
         {0, 34},
         {-12, 40},
         {-30, 36, sharp},
         {-38, 22},
         {-56, 22, sharp},
         {-46, 8},
         {-58, 2, sharp},
         {-44, -14},
         {-28, -34}},
        coat);
    // White over the eyes, on the cheeks and round the lips.
    both({{8, -10, sharp}, {20, -24}, {36, -20, sharp}, {24, -12}}, kPaper);
    both({{32, 6, sharp}, {46, 10}, {52, 20, sharp}, {36, 19}}, kPaper);
    both({{0, 24, sharp}, {13, 20}, {24, 26}, {26, 34, sharp}, {12, 37}, {0, 31, sharp}}, kPaper);
    // Ink goes over the white laid down just before; the other way round the white would swallow
    // it.
    both({{7, 0, sharp}, {14, -9}, {36, -15, sharp}, {30, -2}, {18, 3}}, kInk);
    // Half-stripes for the right side. Those that begin at x = 2 or 3 leave a gap of 4 to 6 units
    // down the middle once they are mirrored.
    for (const Line& stripe :
         {Line{{3, -35, sharp}, {18, -28, sharp}, {3, -29}}, Line{{2, -25, sharp}, {13, -18, sharp}, {2, -19}},
          Line{{42, -16, sharp}, {28, -26, sharp}, {36, -25}}, Line{{54, 4, sharp}, {34, 2, sharp}, {44, -4}},
          Line{{44, 22, sharp}, {28, 12, sharp}, {40, 13}}, Line{{7, 6, sharp}, {13, 18, sharp}, {9, 15}}})
        both(stripe, kInk);
    // This one is symmetric as it stands, so it is painted once through put; both would lay it
    // down twice.
    put({{-10, 16, sharp}, {10, 16, sharp}, {4, 25}, {0, 27}, {-4, 25}}, rgb(0x5a2420));
}

// The hero's record goes unread, so all the colours are set here and a change to the record leaves
// this portrait as it is. From back to front: long hair, pelt at the nape, body with the pointing
// arm, crown and headband, sword arm, then the tiger's hide with its mask on top.
void sunCe(cairo_t* cr, const Hero&) {
    const Color red = rgb(0xb8302a), gold = rgb(0xe0a840), black = rgb(0x2a1a1c), tiger = rgb(0xd88030),
                skin = rgb(0xdc9c6c);
    Figure him(cr);
    // Designated initialisers must keep the order in which the struct declares its members.
    // Whatever is not named keeps its default.
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.12,
                .jaw = 0.95,
                .chin = 0.95,
                .brow = 1.5,
                .tall = 0.9,
                .hook = -0.2,
                .tilt = 0.5,
                .slant = 0.7,
                .open = 0.9,
                .lookX = -0.9,
                .smile = 1,
                .smirk = 0.6,
                .mouth = 0.7};
    him.stand({194, 150}, 1.06, 10, 0, 6, 44, 0, -10);
    // These corrections come after stand has set the pose and before the first lock of hair is
    // hung from the head. Put them any later and the parts already painted would belong to a
    // different pose.
    him.resizeHead(1.24);
    him.head.depth = 40;
    him.body.at.y += 22;
    const Stance& head = him.head;
    // Page coordinates for the lower end of each lock. The spine starts at a point on the head,
    // passes through (240, 34), where the hair is gathered, and then takes these three, so only
    // the root follows the head.
    for (const Line& falls : {Line{{276, 30}, {302, 76}, {314, 140}}, Line{{262, 66}, {274, 106}, {268, 164}},
                              Line{{272, 38}, {292, 84}, {296, 144}}, Line{{274, 20}, {302, 60}, {310, 128}},
                              Line{{268, 10}, {298, 8}, {326, 50}}}) {
        Line spine{head(14, -58, -40), {240, 34}};
        spine.insert(spine.end(), falls.begin(), falls.end());
        lock(cr, spine, 46, black, 3);
    }
    // The pelt goes on behind his neck.
    const Line nape = closedCurve({{120, 262}, {136, 234}, {190, 214}, {250, 212}, {290, 240}, {240, 300}, {150, 300}});
    cel(cr, nape, tiger);
    // Nine stripes, from x = 128 to 264 in steps of 17. They start at y = 200, above the pelt's
    // top edge at about 212, and rely on within to trim the overhang.
    within(cr, nape, [&] {
        for (double x = 128; x < 280; x += 17) stroke(cr, {{x, 200}, {x + 4, 232}, {x - 4, 262}}, 9, black);
    });
    him.addBust();
    him.clay.add(hair(him.face, -32, -6, 2, 0), head, banded(combed(black), red), 6, {});
    armour(him, red, gold, red);
    // "There, and faster than they can run!"
    const Space far = him.shoulder(Side::right), elbow{40, 318, far.z - 20}, wrist{64, 222, far.z};
    him.arm(Side::right, elbow, wrist, red, {20}, gold);
    armPlates(him.clay, far, elbow, 41, gold, red, 20);
    const Gesture aims{{{4, 14, 10, 5}, {50, 62, 34, 1}, {62, 70, 38, -2}, {56, 60, 34, -7}},
                       {{{30, -26, 8}, {40, -39, 11}, {44, -48, 13}}}};
    // The hand sits on the wrist's own x and y and 4 units nearer than the arm, so that it covers
    // the open end of the sleeve.
    addHand(him.clay, {aims, false, true, skin}, {{wrist.x, wrist.y}, 1, 0, 6, -42, far.z + 4}, 30);
    him.draw();
    // Turns places on the head into page points, so the loose hair keeps to the head when it is
    // tilted or resized. Depth is spent in the projection; after that only the order of painting
    // decides what lies on top.
    const auto loose = [&](const std::vector<Space>& places, double wide) {
        Line spine;
        for (const Space& p : places) spine.push_back(head(p.x, p.y, p.z));
        return Strand{spine, wide};
    };
    std::vector<Strand> crown;
    // The roots are listed from the temples inward, left and right by turns. Depth falls off with
    // the square of x to follow the round of the skull: at x = 9 the root lies at 56 - 1.7 = 54.3,
    // at x = 44 at 56 - 40.7 = 15.3. All eight locks end at the same knot, (22, -88, -24).
    for (const double x : {-42.0, 44.0, -32.0, 35.0, -20.0, 24.0, -7.0, 9.0})
        crown.push_back(loose({{x, -36, 56 - x * x * 0.021},
                               {x * 0.88, -60, 42 - x * x * 0.018},
                               {x * 0.52 + 4, -81, 12},
                               {22, -88, -24}},
                              20));
    hank(cr, crown, black);
    // What the band can't hold falls over ears and brow.
    hank(cr,
         {loose({{-40, -38, 14}, {-45, -14, 14}, {-42, 10, 20}, {-47, 34, 18}}, 15),
          loose({{-37, -38, 26}, {-41, -20, 28}, {-38, -2, 32}, {-41, 14, 32}}, 13),
          loose({{44, -38, 10}, {49, -14, 12}, {46, 12, 16}, {54, 42, 12}}, 17),
          loose({{40, -38, 24}, {44, -18, 28}, {40, 4, 30}, {44, 22, 30}}, 14),
          loose({{-26, -40, 48}, {-33, -26, 48}, {-36, -8, 42}}, 15),
          loose({{30, -40, 46}, {38, -26, 45}, {40, -6, 40}}, 16),
          loose({{-16, -40, 54}, {-22, -26, 57}, {-20, -12, 55}}, 14),
          loose({{20, -40, 52}, {26, -24, 55}, {22, -8, 53}}, 17),
          loose({{-4, -40, 57}, {-8, -28, 60}, {-2, -17, 59}}, 13),
          loose({{8, -40, 57}, {14, -24, 60}, {8, -3, 60}}, 18)},
         black);
    // The band runs across the brow at y of about -33 to -37, while the loose locks begin at -38
    // to -40 and the crown at -36. Painted after them, it hides all those roots.
    const Line band =
        on(head,
           {{-47, -36, 10}, {-38, -35, 34}, {-20, -34, 52}, {0, -33.5, 57}, {20, -34, 52}, {38, -35, 32}, {47, -37, 0}},
           false);
    rod(cr, band, 19, 14, red);
    // These come after the band on purpose: the first lock runs from y = -66 down to -10 and so
    // falls across it.
    hank(cr,
         {loose({{-2, -66, 40}, {-12, -48, 58}, {-17, -30, 62}, {-12, -10, 58}}, 11),
          loose({{-30, -68, 22}, {-46, -62, 24}, {-56, -46, 24}}, 8)},
         black);
    // A tie over the spot where the long locks were gathered at (240, 34). It is in page
    // coordinates like that point, so the two have to be moved together.
    rod(cr, {{226, 38}, {240, 46}, {252, 56}}, 18, 13, red);
    // The other fist is on his sword.
    Clay front(cr);
    const Stance fist = holding({{132, 360}, 1.05, 180, -66, -76, 130}, true);
    // Grip and crossguard share the fist's neighbourhood: the grip runs from (126, 310) to (140,
    // 440) at depth 120, and the guard crosses it at 124, slightly nearer, so that it isn't buried
    // in the grip.
    front.add(tube({{{126, 310, 120}, 8}, {{140, 440, 120}, 8}}), {}, bound(black), 8, {.gloss = 0.6});
    front.add(tube({{{108, 406, 124}, 6}, {{166, 400, 124}, 6}}), {}, gold, 9, {.gloss = 1});
    reach(front, {{{270, 320, 60}, 36}, {{264, 398, 90}, 33}, {{fist.at.x, fist.at.y, 120}, 21}}, red, gold, 2);
    addHand(front, {Gesture::fist, true, false, skin}, fist, 5);
    front.draw(2.8);
    // Painted after front is drawn, so the bead caps the upper end of the grip at (126, 310).
    bead(cr, 126, 308, 12, gold);
    // The tiger he killed rides on his shoulder.
    const Glaze coat = painted(
        {-90, -60, 90, 120}, 3,
        [&](cairo_t* back) {
            // Seven pairs of stripes, at y = -30 to 102 in steps of 22. They begin 6 units either
            // side of the spine, which leaves it bare, and sink by 26 on their way to the flank.
            for (double y = -30; y < 110; y += 22)
                for (const double side : {-1.0, 1.0})
                    stroke(back, curve({{side * 6, y - 6}, {side * 30, y}, {side * 64, y + 20}}), 10, black);
        },
        [=](const Spot&) { return tiger; });
    // Dark rings begin at about 0, 0.14, 0.29, 0.43 and 0.57 of the way along and are 0.04 wide.
    // The next would begin at 0.71, but the first test stops them at 0.7 and leaves the paw plain.
    const Glaze leg = [=](const Spot& spot) {
        return spot.along < 0.7 && std::fmod(spot.along * 7, 1.0) < 0.3 ? black : tiger;
    };
    // One line serves both as the lower edge of the fur and, in a copy, as the shape of the
    // shadow. The copy gets an extra point to close it round the shoulder; the hem itself must
    // stay open for fur.
    const Line hem{{212, 266}, {212, 342}, {238, 374}, {330, 378}};
    Line shade = hem;
    shade.push_back({320, 240});
    // Shadow, then fringe, then hide: each covers the inner edge of the one before it.
    shadeUnder(cr, shade, -9, 10);
    fur(cr, {{218, 262}, {216, 322}, {240, 348}, {330, 352}}, hem, rgb(0xffe6b8), 14);
    Clay hide(cr);
    hide.add(
        turned(smoothed(
            {{-40, 0.1, 0.1}, {-38, 24, 24}, {-20, 46, 44}, {20, 54, 52}, {80, 60, 56}, {94, 56, 52}, {96, 0.1, 0.1}})),
        {{272, 258}, 1, 10, 0, -4, 140}, coat, 2, {});
    hide.add(tube({{{224, 268, 190}, 20},
                   {{212, 304, 200}, 14},
                   {{208, 338, 200}, 11},
                   {{202, 356, 202}, 15},
                   {{194, 374, 202}, 14},
                   {{191, 382, 202}, 8}},
                  0.5),
             {}, leg, 3, {});
    hide.draw(3);
    // Three claws for the paw, whose tube ends at (191, 382). They step 8 to the right and 2.4
    // down, so the tips lie at y = 382, 384.4 and 386.8. They come after hide.draw, or the paw
    // would cover them.
    for (const double x : {184.0, 192.0, 200.0}) {
        const double y = 382 + (x - 184) * 0.3;
        stroke(cr, {{x + 6, y - 15}, {x + 1, y - 3}}, 2.4);
        cel(cr, closedCurve({{x - 3, y - 3, sharp}, {x, y - 5}, {x + 4, y - 2, sharp}, {x - 3, y + 7, sharp}}), kPaper,
            {2, {}, 2});
    }
    // Last of all, because the mask has to hide the front end of the hide, which is centred only a
    // few units away at (272, 258).
    tigerMask(cr, {{256, 254}, 1.08, 0, -40, 8}, tiger);
}

// Nothing is read from the hero's record here. All of him goes into a single clay with a single
// draw, so the parts overlap by their depth and numbering and not by strokes laid on afterwards.
void lvMeng(cairo_t* cr, const Hero&) {
    const Color white = rgb(0xf0ece2), red = rgb(0x9a3428), skin = rgb(0xe0ac80), black = rgb(0x261c22),
                gold = rgb(0xc89a4a), straw = rgb(0xd8a850);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .iris = rgb(0x4a6a3a),
                .age = 0.26,
                .width = 1.02,
                .jaw = 1.12,
                .chin = 1.05,
                .nose = 1.05,
                .brow = 1.4,
                .hook = -0.3,
                .tilt = 0.5,
                .slant = 0.35,
                .open = 1.05,
                .lookX = 0.85,
                .smile = 0.5,
                .smirk = 0.7};
    him.stand({142, 158}, 1.16, 36, -4, -7, 30, -4, 4);
    const Stance& head = him.head;
    him.addBust();
    comb(him, -34, 24, 4, 0.4);
    // A boatman's hat of straw; it leaves him just enough to see.
    him.clay.add(turned(smoothed({{-112, 0.1, 0.1},
                                  {-109, 9, 9},
                                  {-74, 54, 54},
                                  {-42, 108, 108},
                                  {-34, 124, 124},
                                  {-31, 122, 122},
                                  {-44, 80, 80},
                                  {-50, 30, 30}}),
                        2, 120),
                 {head.at, head.size, 0, -9, -12, 0},
                 [=](const Spot& spot) {
                     // The profile runs from the tip out to the rim and then back inward below it,
                     // so a late along means the underside, which is flat and dark. On top, r is
                     // the distance from the hat's axis: a dark ring 2.4 wide comes round every 24
                     // units, at 24, 48, 72 and so on. Between rings, the fast sine over around
                     // makes single straws, and the slow one in r makes them waver.
                     const double r = std::hypot(spot.at.x, spot.at.z);
                     if (spot.along > 0.74) return darker(straw, 0.55);
                     const double blade = std::sin(spot.around * 520 + std::sin(r * 0.3)), ring = std::fmod(r, 24);
                     return ring < 2.4 ? darker(straw, 0.5) : mix(straw, darker(straw, 0.35), blade > 0.3 ? 0.6 : 0);
                 },
                 7, {});
    him.wear(
        white, 0.3,
        [&](cairo_t* sheet) {
            // The armour is laid first over the whole chest and the cloak over it, one half at a
            // time. What stays visible is the strip between the two edges: 52 units wide at the
            // neck, 88 at y = 60 and 60 at the bottom.
            fill(sheet, {{-60, -22}, {60, -22}, {60, 6}, {-60, 6}}, red);
            plates(sheet, gold, red, 4, 330, 17);
            for (const double side : {-1.0, 1.0}) {
                const Line edge = curve({{side * 26, -22}, {side * 44, 60}, {side * 30, 330}});
                // The edge is copied before it is closed, since the braid still needs it as an
                // open line. The outer corners are added bottom first, carrying on from where the
                // edge ends; top first would make the outline cross itself.
                Line half = edge;
                half.insert(half.end(), {{side * 150, 330}, {side * 150, -22}});
                fill(sheet, half, white);
                // The braid comes after the fill because it lies on the seam between cloak and
                // armour and hides it.
                braid(sheet, edge, 9, red, gold);
            }
        },
        9);
    // The hand is hung from the mouth: 27 to the right and 93 below it, so that the raised finger
    // ends at the lips. Move the head and the hand goes along, but the elbow at (238, 412) stays
    // where it is.
    const Point lip = head(0, 42, 56);
    const Stance hush{{lip.x + 27, lip.y + 93}, 1.12, 158, 0, -24, 130};
    him.arm(Side::left, {238, 412, 60}, {hush.at.x + 1, hush.at.y + 3, 128}, white, {23, 26}, red);
    addHand(him.clay, {Gesture::point, true, false, skin}, hush, 30);
    // What the white cloak doesn't quite hide.
    const Stance sword{{56, 318}, 1.1, 0, 0, -45, 120}, fist = holding({sword.at, 1.08, 180, -66, 46, 130});
    him.arm(Side::right, {-6, 400, 50}, {fist.at.x, fist.at.y + 2, 110}, white, {25, 16}, red);
    addHand(him.clay, {Gesture::fist, false, false, skin}, fist, 31);
    // Grip, guard, blade and scabbard share one stance and are measured along the same axis: -32
    // to 15, 14 to 21.5, 20 to 111 and 98 to 221. Each overlaps the next, so no gap opens, and the
    // blade's end vanishes into the mouth of the scabbard: he has it half drawn.
    him.clay.add(turned({{-32, 0.1, 0.1}, {-31, 8, 7}, {14, 6, 5}, {15, 0.1, 0.1}}), sword, black, 32, {.gloss = 0.6});
    him.clay.add(turned({{14, 0.1, 0.1}, {14.5, 22, 8}, {21, 22, 8}, {21.5, 0.1, 0.1}}), sword, gold, 33, {.gloss = 1});
    him.clay.add(turned({{20, 0.1, 0.1}, {20.5, 11, 3}, {110, 11, 3}, {111, 0.1, 0.1}}), sword,
                 [](const Spot& spot) {
                     // Flat bands across the blade, whose half-width is 11: a white glint beyond x
                     // = 4, a dark line from 2 to 4, plain steel down to -7 and a shaded back edge
                     // after that.
                     const double x = spot.at.x;
                     return x > 4 ? rgb(0xffffff) : x > 2 ? darker(kSteel, 0.4) : x < -7 ? darker(kSteel, 0.2) : kSteel;
                 },
                 34, {.gloss = 1});
    // The colour changes at y = 110.5, between the two profile points where the scabbard narrows
    // from 17 to 14, so the gold stays on the wider throat.
    him.clay.add(turned({{98, 0.1, 0.1}, {98.5, 17, 9}, {110, 17, 9}, {111, 14, 8}, {220, 13, 7}, {221, 0.1, 0.1}}),
                 sword, [=](const Spot& spot) { return spot.at.y < 110.5 ? gold : rgb(0x7a2420); }, 35, {.gloss = 1});
    him.draw(2.8);
}

// Cloth, skin and trim come from the hero's record. After the body everything is stacked by hand,
// from far to near: bow arm, string, bow, bow hand, arrow, and finally the hand that draws.
void taishiCi(cairo_t* cr, const Hero& hero) {
    const Color red = hero.cloth, gold = rgb(0xd8a440), black = rgb(0x241a20), wood = rgb(0x8a3420);
    // One of his short halberds looks over the shoulder.
    rod(cr, {{70, 300}, {30, 96}}, 15, 10, rgb(0x6a2a1c));
    halberdHead(cr, {{31, 100}, 1.2, 0, 0, -11}, kSteel);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.3,
                .jaw = 1.05,
                .chin = 1.05,
                .nose = 1.25,
                .brow = 1.7,
                .hook = 0.5,
                .tilt = 0.4,
                .slant = 1.6,
                .open = 0.85,
                .lookX = 0.6,
                .smile = -0.8};
    him.stand({104, 138}, 0.96, -66, -4, 4, 28, -4, 4);
    him.resizeHead(1.1);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(hair(him.face, -32, 18, 4, 0), head, banded(combed(black), gold, 5), 6, {});
    him.clay.add(turned(smoothed({{-98, 0.1, 0.1, -20}, {-96, 12, 12, -20}, {-84, 18, 18, -20}, {-66, 16, 16, -18}})),
                 head, combed(black), 7, {});
    armour(him, red, gold, red, 34, 16);
    him.draw();
    beard(cr, head, black, {.lip = 8, .locks = 0});
    unlit(cr, oval(140, 150, 40, 76));
    // Drawn to the chin: bow, string and arrow are one sign.
    const Point nock{140, 248}, grip{276, 226};
    // The curve goes through the grip itself, so the bow always passes through the fist that holds
    // it.
    const Line limbs = curve({{226, 38}, {238, 70}, {267, 132}, {grip.x, grip.y}, {267, 316}, {234, 378}, {220, 408}});
    Clay front(cr);
    const Stance fist = holding({grip, 1, 0, -24, 84, 150}, true);
    const Space far{142, 276, 0}, elbow{206, 296, 0}, wrist{fist.at.x + 2, fist.at.y + 6, 0};
    // The sleeve stops 0.86 of the way from elbow to wrist. The rest is left to the hand, which
    // can't go into this clay because the bow has to pass between the two.
    reach(front, {{far, 32}, {elbow, 25}, {onWay(elbow, wrist, 0.86), 17}}, red, gold, 2);
    front.draw(2.6);
    // Two straight pieces, one from each tip to the nock, make the drawn string. They go under the
    // stave, which covers their ends.
    for (const Point& tip : {limbs.front(), limbs.back()}) rod(cr, {tip, nock}, 4, 2, kPaper);
    stave(cr, limbs, 19, wood, gold);
    Clay hands(cr);
    addHand(hands, {Gesture::fist, true, false, hero.skin}, fist, 5);
    hands.draw(2.6);
    // Gives points on the arrow: t = 0 is the nock at (140, 248) and t = 1 the far end at (310,
    // 214); y shifts a point straight up or down. At t = 0.8 it is at (276, 220.8), right above
    // the grip at (276, 226), so the arrow rests on the bow hand.
    const auto along = [&](double t, double y = 0) { return Point{nock.x + (310 - nock.x) * t, nock.y - 34 * t + y}; };
    rod(cr, {along(0), along(1)}, 8, 4.4, rgb(0xe0b878));
    // The vanes start together on the shaft at t = 0.26 and spread to 10 units either side near
    // the nock, where the drawing hand will cover their ends.
    for (const double side : {-1.0, 1.0})
        feather(cr, {along(0.26), along(0.14, side * 8), along(0.03, side * 10)}, 14, kPaper, hero.trim);
    Clay near(cr);
    // The hand closes on the nock, so string, arrow and fingers meet in one point. It is painted
    // last, over all three.
    const Stance draws = holding({nock, 0.95, 180, -50, 84, 150});
    reach(near, {{him.shoulder(Side::right), 33}, {{-8, 268, 80}, 32, 4}, {{draws.at.x, draws.at.y, 140}, 20, 8}}, red,
          gold, 2);
    addHand(near, {Gesture::fist, false, false, hero.skin}, draws, 5);
    near.draw(2.6);
}

// Cloth, metal and skin come from the hero's record. Tail, arrows and quiver feathers are painted
// before the figure so that they look out from behind her, and the bow is painted after her with
// its hand on top.
void sunShangxiang(cairo_t* cr, const Hero& hero) {
    const Color red = hero.cloth, gold = hero.metal, black = rgb(0x2a1a1e), skin = hero.skin;
    Figure her(cr);
    her.face = {.skin = skin,
                .hair = black,
                .iris = rgb(0x7a3a20),
                .woman = true,
                .age = 0.05,
                .width = 0.96,
                .jaw = 0.96,
                .brow = 1.4,
                .cheek = 0.2,
                .tall = 0.88,
                .tilt = 0.6,
                .slant = 0.45,
                .open = 0.95,
                .lookX = -0.45,
                .smile = 0.7,
                .smirk = 0.5,
                .lips = rgb(0xc8303a)};
    her.frame = {.woman = true, .broad = 1.05};
    her.stand({166, 148}, 1.08, -18, -4, 13, 40, -4, -11);
    // A last shift of the head after stand. It has to come before the knot below, from which the
    // whole tail hangs.
    her.head.at = {her.head.at.x - 12, her.head.at.y - 4};
    const Stance& head = her.head;
    // A tail of hair for riding.
    const Point knot = head(4, -88, -30);
    hank(cr,
         {{{knot, {knot.x + 34, 22}, {246, 74}, {240, 176}}, 30},
          {{knot, {knot.x + 40, 28}, {258, 88}, {262, 190}}, 28},
          {{knot, {knot.x + 28, 30}, {232, 90}, {226, 206}}, 30}},
         black);
    const Stance quiver{{84, 176}, 1, 0, 0, -24};
    // Three arrows in the quiver's own coordinates. Their x grows from 0.6 to 1.3 of its value on
    // the way up, so they fan out: the outer ones go from 10.8 to 23.4 units off the middle.
    for (const double x : {-18.0, 0.0, 18.0})
        feather(cr, inPlace(quiver, {{x * 0.6, 10}, {x, -24}, {x * 1.3, -54}}), 17, kPaper, red);
    // The next arrow.
    rod(cr, {{96, 200}, {46, 76}}, 8, 4.6, rgb(0xe0b878));
    for (const double side : {-1.0, 1.0})
        feather(cr, {{54 + side * 3, 92 - side}, {44 + side * 7, 66 - side * 3}, {31 + side * 7, 36 - side * 3}}, 15,
                kPaper, red);
    her.addBust();
    her.clay.add(hair(her.face, -32, 16, 6, 0), head, banded(combed(black), gold, 4), 6, {});
    her.clay.add(turned(smoothed({{-112, 0.1, 0.1, -22}, {-110, 12, 12, -22}, {-96, 20, 20, -22}, {-70, 17, 17, -18}})),
                 head, combed(black), 7, {});
    // A gold ring round the topknot. Its radius of 23 to 24 has to stay above that of the hair
    // inside, at most 20, or the hair would break through.
    her.clay.add(turned(smoothed({{-84, 17, 17, -20}, {-82, 23, 23, -20}, {-72, 24, 24, -20}, {-68, 17, 17, -20}})),
                 head, gold, 8, {.gloss = 1});
    // Same place and lean as the stance that carries the feathers, but set back to -60 so that it
    // sits behind her shoulder. Change one and the other must follow.
    her.clay.add(turned(smoothed({{0, 25, 20}, {4, 27, 22}, {10, 25, 20}, {180, 20, 16}, {181, 0.1, 0.1}})),
                 {quiver.at, 1, 0, 0, -24, -60}, rgb(0x7a3420), 9, {.gloss = 0.5});
    // Plates first, then the collar over them, its pattern kept inside by within, and the braid
    // last to cover the cut edge of both.
    her.wear(red, 0, [&](cairo_t* sheet) {
        plates(sheet, gold, red, 36, 330, 15);
        const Line collar = closedCurve({{-40, -30}, {-50, 16}, {0, 52}, {50, 16}, {40, -30}});
        fill(sheet, collar, darker(red, 0.3));
        within(sheet, collar, [&] { weave(sheet, "flowers", gold, 26); });
        braid(sheet, collar, 13, darker(red, 0.45), gold, true);
    });
    const Stance draws{{40, 176}, 0.95, -20, 0, 14, 100};
    her.arm(Side::right, {-6, 262, 60}, {draws.at.x - 3, draws.at.y + 7, 90}, red, {21, 14}, gold);
    addHand(her.clay, {Gesture::pinch, false, true, skin}, draws, 30);
    const Stance bow{{206, 318}, 1, 0, 0, 34}, fist = holding({bow.at, 1.1, 180, -66, -52, 120}, true);
    // This arm goes only as far as (360, 380) and carries no hand. The forearm that returns to the
    // bow belongs to the second clay below, because it has to pass in front of the bow while the
    // upper arm stays behind.
    her.arm(Side::left, {310, 340, 30}, {360, 380, 40}, red);
    her.draw();
    hank(cr,
         {{{head(-2, -58, 42), head(-16, -44, 52), head(-26, -24, 48), head(-32, -6, 42)}, 15},
          {{head(2, -58, 42), head(-6, -42, 54), head(-12, -26, 54), head(-20, -14, 52)}, 15},
          {{head(8, -58, 42), head(22, -44, 50), head(30, -24, 46), head(36, 0, 36)}, 16},
          {{head(38, -22, 22), head(42, 2, 20), head(42, 26, 20), head(37, 48, 24)}, 14}},
         black);
    // After the forelocks, which would otherwise hang over the jewel.
    const Point jewel = head(0, -38, 54);
    bead(cr, jewel.x, jewel.y, 5, red);
    // The limbs are given in the bow's stance with (0, 0) among their points, and the fist holds
    // that same place. The bow is at rest, so a single straight line from tip to tip is enough for
    // the string.
    const Line limbs = curve(inPlace(bow, {{-34, -210}, {-14, -180}, {6, -90}, {0, 0}, {6, 90}, {-14, 180}}));
    rod(cr, {limbs.front(), limbs.back()}, 4.4, 2.2, kPaper);
    stave(cr, limbs, 17, rgb(0xa03420), gold);
    Clay front(cr);
    reach(front, {{{330, 420, 70}, 38}, {{fist.at.x + 2, fist.at.y + 2, 112}, 20, 6}}, red, gold, 4);
    addHand(front, {Gesture::fist, true, true, skin}, fist, 5);
    front.draw(2.6);
}

// The hero's record is not read. The wounds and bandages are painted onto the skin itself, and the
// fire comes after the figure, so that its light falls over him.
void huangGai(cairo_t* cr, const Hero&) {
    const Color grey = rgb(0xa8a4a8), linen = rgb(0xf0e6d0), skin = rgb(0xc88a5e), blood = rgb(0xb8403a);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = grey,
                .iris = rgb(0x8a4a1a),
                .age = 0.85,
                .width = 1.06,
                .jaw = 1.15,
                .chin = 1.1,
                .nose = 1.25,
                .brow = 2,
                .hook = -0.4,
                .slant = 0.8,
                .open = 1.15,
                .lookX = -0.1,
                .smile = 1,
                .mouth = 0.9,
                .beard = 0.8};
    him.frame = {.broad = 1.05, .deep = 1.2, .belly = 1.1};
    him.stand({170, 150}, 1.16, 20, -8, -15, -24, -10, -13);
    const Stance& head = him.head;
    him.addBust();
    comb(him, -30, 20, 5, 0);
    // They beat him before both armies, so that the enemy would believe he had enough of his lord.
    him.clay.add(cap(him.face, -31, 2, 7), head,
                 [=](const Spot& spot) {
                     // Makes slanting seams every 17 units, 1.8 wide, whose slope changes sign as
                     // the sine does, roughly every 15.7 units of height. The 200 keeps the value
                     // positive, since fmod keeps the sign of its first argument: at x = 0, y =
                     // -40 it would give -6 and count as a seam, but with the 200 it gives 160 -
                     // 153 = 7, plain linen.
                     const double wound = spot.at.y + spot.at.x * (std::sin(spot.at.y * 0.2) > 0 ? 0.34 : -0.34);
                     return std::fmod(wound + 200, 17) < 1.8 ? darker(linen, 0.45) : linen;
                 },
                 7, {});
    him.wear(skin, 0, [&](cairo_t* sheet) {
        muscles(sheet, skin);
        // The whip's marks, then what covers them.
        for (const auto& [x, y, dx, dy] : {std::tuple{-96.0, 20.0, 60.0, 40.0},
                                           {-104.0, 60.0, 70.0, -20.0},
                                           {40.0, 16.0, 62.0, 40.0},
                                           {44.0, 66.0, 60.0, -30.0}})
            stroke(sheet, {{x, y}, {x + dx / 2, y + dy / 2 - 3}, {x + dx, y + dy}}, 7, rgb(0x9a3028));
        // Two bands that cross at the waist and one over the shoulder. They go over the welts and
        // hide part of them.
        for (const Line& band : {Line{{-160, 140}, {0, 164}, {160, 138}}, Line{{-160, 168}, {0, 138}, {160, 166}},
                                 Line{{-92, -30}, {-10, 80}, {130, 190}}})
            rod(sheet, curve(band), 31, 26, linen);
        for (const auto& [x, y, r] : {std::tuple{-40.0, 42.0, 15.0},
                                      {-30.0, 52.0, 11.0},
                                      {-44.0, 150.0, 15.0},
                                      {-28.0, 146.0, 12.0},
                                      {62.0, 150.0, 14.0}})
            glow(sheet, x, y, r, blood), glow(sheet, x, y, r * 0.7, blood);
    });
    const Stance fist = holding({{84, 330}, 1.1, 180, -66, 76, 130}),
                 hauls = holding({{240, 322}, 1.05, 180, -66, -70, 120}, true);
    // Bare arms, so no sleeve: a tube with its widths in proportion to thick, which grows with the
    // body. It narrows to 0.74 at the elbow, swells to 0.8 in the forearm and ends at 0.52 in the
    // wrist.
    const auto arm = [&](Side side, const Space& elbow, const Space& wrist) {
        const Space shoulder = him.shoulder(side);
        const double thick = 27 * him.body.size;
        him.clay.add(tube({{shoulder, thick * 1.12},
                           {onWay(shoulder, elbow, 0.45), thick},
                           {elbow, thick * 0.74},
                           {onWay(elbow, wrist, 0.3), thick * 0.8},
                           {wrist, thick * 0.52}}),
                     {}, skin, kBodyPart, {.fold = 5, .flesh = true});
    };
    arm(Side::right, {10, 388, 60}, {fist.at.x, fist.at.y, 120});
    arm(Side::left, {318, 372, 40}, {hauls.at.x, hauls.at.y, 110});
    // The shaft passes through the fist: at y = 330 it has reached x = 83.5, and the hand is at
    // (84, 330). The torch's head overlaps its upper end so that the joint doesn't show.
    him.clay.add(tube({{{104, 424, 130}, 8}, {{66, 250, 130}, 11}}), {}, rgb(0x6a3a20), 30, {});
    him.clay.add(tube({{{70, 266, 130}, 17}, {{62, 232, 130}, 19}}), {}, rgb(0x3a2420), 31, {.folds = {7, 0, 1, 0.1}});
    // The third point is where the other hand holds the rope. The line runs off the top of the
    // page at y = -10, so no end shows.
    him.clay.add(tube({{{252, 460, 120}, 7}, {{226, 392, 120}, 7}, {{240, 322, 120}, 7}, {{345, -10, 120}, 7}}), {},
                 [](const Spot& spot) {
                     // A dark strand takes a fifth of each turn. The around term shifts it as one
                     // goes round the rope, so it winds in a slant and doesn't form rings.
                     return std::fmod(spot.along * 44 + spot.around * 3, 1) < 0.2 ? rgb(0x5a3a20) : rgb(0xc8a060);
                 },
                 32, {});
    addHand(him.clay, {Gesture::fist, false, false, skin}, fist, 33);
    addHand(him.clay, {Gesture::fist, true, false, skin}, hauls, 34);
    him.draw();
    // A copy, so that the head itself stays put. The lower beard hangs from an open jaw and the
    // moustache from the head. The drop goes with .mouth: 9 for 0.9 here, and in the portraits
    // below 19 for 1.9 and 12 for 1.3. Change one and look at the other.
    Stance chin = head;
    chin.at.y += 9;
    beard(cr, chin, grey, {.chin = 52, .wide = 26, .locks = 5, .wind = 16});
    beard(cr, head, grey, {.lip = 20, .locks = 0});
    // The shine comes before the flames, so it lies behind them. Both are centred on the top of
    // the torch, in page coordinates.
    shine(cr, {70, 210}, 150, rgb(0xff9a40).alpha(0.6));
    blaze(cr, {64, 248}, 84, 190, 16);
}

// All colours are set here; the hero's record is not read. The sail is the backdrop, and blade and
// bells go on after the figure, with the sword hand last so that it closes over the hilt.
void ganNing(cairo_t* cr, const Hero&) {
    const Color red = rgb(0xc0342a), skin = rgb(0xd89a68), black = rgb(0x2a1e1c), gold = rgb(0xe8b440),
                wood = rgb(0x7a4a2a), brocade = rgb(0x2c7a78);
    // His sails are brocade; when it tears he buys more.
    const Line sail = closedCurve({{178, 26, sharp},
                                   {236, 22},
                                   {290, 26, sharp},
                                   {296, 130},
                                   {290, 240},
                                   {296, 342, sharp},
                                   {170, 330, sharp},
                                   {188, 150}});
    cel(cr, sail, brocade, {12, {}, 3.4});
    within(cr, sail, [&] {
        weave(cr, "flowers", mix(brocade, gold, 0.6), 34);
        // Each rope is drawn twice, ink 10 wide and then wood 6 wide, which leaves an outline of 2
        // on either side. Only the first pair names its type; the list's element type is deduced
        // from it, and the bare braces follow.
        for (const double y : {100.0, 180.0, 260.0})
            for (const auto& [wide, color] : {std::pair{10.0, kInk}, {6.0, wood}})
                wire(cr, curve({{150, y - 4}, {250, y + 14}, {330, y}}), wide, color);
    });
    rod(cr, {{166, 24}, {297, 24}}, 14, 9, wood);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .age = 0.25,
                .jaw = 1.12,
                .chin = 1.1,
                .nose = 1.05,
                .brow = 1.5,
                .tall = 0.96,
                .tilt = 0.3,
                .slant = 0.6,
                .open = 0.95,
                .lookX = -0.2,
                .smile = 1,
                .smirk = 0.8,
                .mouth = 0.8,
                .beard = 0.15};
    him.face.marks = [](cairo_t* face) { stroke(face, curve({{-30, 4}, {-26, 16}, {-18, 26}}), 3, rgb(0x8f3a30)); };
    him.frame = {.broad = 1.02, .deep = 1.1};
    him.stand({132, 166}, 1.08, 12, -4, -14, -14, -6, 8);
    const Stance& head = him.head;
    // The middle point lies halfway between the tip's x and 116, so the plumes lean apart evenly:
    // tips at 52, 96 and 140 give middles at 84, 106 and 128.
    for (const auto& [x, y, color] : {std::tuple{52.0, 14.0, red}, {96.0, -6.0, gold}, {140.0, -4.0, red}})
        feather(cr, {head(-6, -66, -20), {(x + 116) / 2, 56}, {x, y}}, 22, color, darker(color, 0.35));
    // Locks that end left of x = 150 grow from the left of the head, the others from the right, so
    // none crosses behind the neck.
    for (const auto& [x, y] : {std::pair{16.0, 190.0}, {28.0, 232.0}, {212.0, 226.0}, {226.0, 192.0}})
        lock(cr, {head(x < 150 ? -34 : 34, -34, -20), {(x + 132) / 2, 140}, {x, y}}, 40, black, 2);
    him.addBust();
    him.clay.add(hair(him.face, -32, 10, 5, 0), head, banded(combed(black), red), 6, {});
    // A brocade waistcoat over nothing.
    him.wear(skin, 0, [&](cairo_t* sheet) {
        muscles(sheet, skin);
        for (const double side : {-1.0, 1.0}) {
            // The front edge of the waistcoat. The halves stand 80 units apart at the neck and 108
            // at the bottom, and the bare chest painted before them shows between.
            const Line edge = curve({{side * 40, -30}, {side * 50, 90}, {side * 54, 330}});
            Line half = edge;
            half.insert(half.end(), {{side * 170, 330}, {side * 170, -30}});
            // The shadow is moved 7 to the left and 5 down before the cloth covers it. So it shows
            // along the front edge of the right-hand panel, while the left-hand panel hides its
            // own.
            fill(sheet, moved(half, -7, 5), rgb(0x3a1a18).alpha(0.4));
            fill(sheet, half, red);
            within(sheet, half, [&] { weave(sheet, "vine", mix(red, gold, 0.5), 26); });
            braid(sheet, edge, 13, darker(red, 0.5), gold);
        }
    });
    // He comes aboard on a rope.
    const Stance rope = holding({{248, 84}, 1, 0, -24, -38, 110}, true),
                 hilt = holding({{52, 348}, 1.06, 180, -60, 24, 140});
    // Bracer and limb get the same elbow, wrist and thickness of 33, so the bracer fits the
    // forearm it is laid on.
    const auto arm = [&](Side side, const Space& elbow, const Space& wrist) {
        bareLimb(him.clay, him.shoulder(side), elbow, wrist, 33, skin, kBodyPart);
        bracer(him.clay, elbow, wrist, 33, brocade, 34);
    };
    arm(Side::left, {290, 216, 50}, {rope.at.x, rope.at.y, 100});
    arm(Side::right, {0, 440, 60}, {hilt.at.x, hilt.at.y, 130});
    // The rope passes through the raised hand at (248, 84) and then drops from depth 130 to -60,
    // which takes it behind his body on the way down.
    him.clay.add(tube({{{300, -12, 120}, 7}, {{248, 84, 130}, 7}, {{226, 140, 60}, 7}, {{214, 250, -60}, 7}}), {},
                 [](const Spot& spot) {
                     return std::fmod(spot.along * 50 + spot.around * 3, 1) < 0.2 ? rgb(0x5a3a20) : rgb(0xc8a060);
                 },
                 32, {});
    addHand(him.clay, {Gesture::fist, true, false, skin}, rope, kBodyPart);
    him.draw();
    // One hears him before one sees him.
    const Line cord = on(him.body, {{-60, -4, 40}, {-46, 34, 64}, {0, 62, 70}, {46, 34, 64}, {60, -4, 40}}, false);
    rod(cr, cord, 8, 5, wood);
    // Five bells, evenly spaced and symmetric about the middle. The cast cuts the fraction off:
    // with 101 points, t = 0.5 picks number 50. Keep t between 0 and 1, and the cord must have
    // points, for size() - 1 on an empty one wraps round to a huge number.
    for (const double t : {0.22, 0.36, 0.5, 0.64, 0.78}) {
        const Point& at = cord[static_cast<std::size_t>(t * static_cast<double>(cord.size() - 1))];
        bead(cr, at.x, at.y + 11, 14, gold);
        wire(cr, {{at.x - 9, at.y + 15}, {at.x + 9, at.y + 15}}, 2.6), disc(cr, at.x, at.y + 18, 2.8, kInk);
    }
    const Line blade = closedCurve({{72, 346, sharp},
                                    {140, 358},
                                    {210, 352},
                                    {264, 326},
                                    {312, 276, sharp},
                                    {284, 340},
                                    {224, 380},
                                    {140, 384},
                                    {68, 366, sharp}});
    shadeUnder(cr, blade);
    cel(cr, blade, kSteel, {0, {}, 3.4});
    // The first line follows the lower edge of the blade, within a unit of the outline's own
    // points, and the second runs inside the steel above it. Reshape the blade and both have to be
    // redrawn.
    honed(cr, blade, {{68, 367}, {140, 385}, {224, 381}, {284, 340}, {312, 276}},
          {{78, 353}, {140, 365}, {208, 360}, {252, 340}}, kSteel);
    Clay front(cr);
    // Hilt and guard cover the blunt end of the blade around x = 70, and the hand, which is added
    // after them, closes over the grip.
    front.add(tube({{{18, 338, 140}, 8}, {{74, 352, 140}, 7}}), {}, bound(wood), 2, {.gloss = 0.5});
    front.add(tube({{{80, 326, 140}, 7}, {{72, 376, 140}, 7}}), {}, gold, 3, {.gloss = 1});
    addHand(front, {Gesture::fist, false, false, skin}, hilt, 4);
    front.draw();
}

// Only the skin comes from the hero's record. The wild hair is painted before the body, the beards
// after it, and the spear with both its hands goes over the beards.
void chengPu(cairo_t* cr, const Hero& hero) {
    const Color bronze = rgb(0xb27a3c), red = rgb(0x94302a), white = rgb(0xe4e0dc), skin = hero.skin;
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = white,
                .iris = rgb(0xc87a1c),
                .age = 1,
                .width = 1.02,
                .jaw = 1.05,
                .chin = 1.1,
                .nose = 1.3,
                .brow = 2.2,
                .cheek = -0.5,
                .hook = 0.8,
                .slant = 1.1,
                .open = 1.5,
                .pupil = 0.65,
                .lookX = -0.1,
                .smile = -0.7,
                .mouth = 1.9};
    him.frame = {.broad = 0.92};
    // Works on cr itself, so it must come before anything is painted; later it would leave the
    // strokes already made as they were.
    stepBack(cr, 0.94, 144);
    him.stand({158, 146}, 1.12, 14, -8, -13, 24, -10, -12);
    const Stance& head = him.head;
    // What hair he has won't lie down any more.
    for (const auto& [x, y, dx, dy] : {std::tuple{-30.0, -34.0, -40.0, -40.0},
                                       {-34.0, -18.0, -62.0, -8.0},
                                       {-34.0, 0.0, -50.0, 34.0},
                                       {-30.0, 18.0, -30.0, 74.0},
                                       {22.0, -46.0, 70.0, -66.0},
                                       {32.0, -30.0, 104.0, -30.0},
                                       {34.0, -10.0, 98.0, 16.0},
                                       {32.0, 8.0, 102.0, 58.0},
                                       {28.0, 22.0, 64.0, 92.0}}) {
        // The root turns with the head, but dx and dy are measured on the page. A lock first
        // shoots out sideways and only then rises or falls: with dx = 104 and dy = -30 it goes
        // through (41.6, -11) and (83.2, -23) before it ends at (104, -30), counted from the root.
        const Point root = head(x, y, -20);
        lock(cr,
             {root,
              {root.x + dx * 0.4, root.y + dy * 0.1 - 8},
              {root.x + dx * 0.8, root.y + dy * 0.5},
              {root.x + dx, root.y + dy}},
             30, white, 3);
    }
    him.addBust();
    comb(him, -52, 20, 4);
    him.clay.add(turned(smoothed({{-104, 0.1, 0.1, -18}, {-102, 11, 11, -18}, {-90, 18, 18, -18}, {-68, 16, 16, -16}})),
                 head, combed(white), 7, {});
    him.clay.add(turned(smoothed({{-86, 18, 18, -18}, {-82, 23, 23, -18}, {-72, 23, 23, -18}, {-68, 16, 16, -18}})),
                 head, bronze, 8, {.gloss = 1});
    him.wear(
        red, 0.2, [&](cairo_t* sheet) { plates(sheet, bronze, red, 24, 330, 17); }, 5);
    pauldron(him.clay, him, Side::left, bronze, red, 10);
    const Stance fist = holding({{234, 326}, 1, 180, -66, -80, 110}, true);
    him.arm(Side::left, {332, 362, 70}, {fist.at.x + 4, fist.at.y, 96}, red, {21, 12}, bronze);
    him.draw();
    // The beard hangs from a chin that has dropped.
    Stance chin = head;
    chin.at.y += 19;
    beard(cr, chin, white, {.chin = 72, .wide = 26, .locks = 4, .wind = 26});
    beard(cr, head, white, {.lip = 52, .locks = 0, .wind = 20});
    Clay front(cr);
    // The shaft passes through the fist: at y = 326 its x is 233.7, and the hand holds at (234,
    // 326).
    front.add(tube({{{221, 450, 100}, 5}, {{260, 70, 100}, 5}}), {}, bound(rgb(0x7a3420)), 20, {.gloss = 0.6});
    addHand(front, {Gesture::fist, true, false, skin}, fist, 15);
    // In my day!
    const Space elbow{14, 354, 60}, wrist{36, 262, 110};
    // The pointing arm is wholly in the front clay, so it passes before the body. The hand takes
    // the wrist's x and y and lies 4 units nearer.
    reach(front, {{{82, 272, 20}, 34}, {elbow, 29, 4}, {wrist, 21, 8}}, red, bronze, 2);
    armPlates(front, {82, 272, 26}, elbow, 37, bronze, red, 4);
    const Stance raised{{wrist.x, wrist.y}, 1.06, -28, -20, 4, 114};
    addHand(front, {Gesture::point, false, false, skin}, raised, 5);
    front.draw(2.6);
    // Creases for the raised finger, given in the hand's stance so that they stay on it. They are
    // painted after front.draw, which would otherwise cover them.
    for (const double y : {-50.0, -67.0, -81.0})
        stroke(cr, curve({raised(11, y, 7), raised(17, y + 2, 8), raised(23, y, 6)}), 2.2, darker(skin, 0.45));
    // Sits over the top of the shaft. Its lean of 6 degrees is the shaft's own: 39 across in 380
    // up.
    spearHead(cr, {{260, 76}, 1.1, 0, 0, 6}, kSteel);
}

// Skin and trim come from the hero's record. Once the figure is drawn, the scene is built from
// back to front: beard, bowl with its hands, grain in the sack, grain in the bowl, and then the
// stream that joins them.
void luSu(cairo_t* cr, const Hero& hero) {
    const Color robe = rgb(0xa4503a), sack = rgb(0xd8b478), black = kBlack, grain = rgb(0xf2c45c), red = rgb(0xa8342a);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0.4,
                .width = 1.14,
                .jaw = 1.2,
                .chin = 1.2,
                .nose = 1.1,
                .brow = 1.2,
                .cheek = 1,
                .tall = 0.94,
                .hook = -0.8,
                .slant = -0.5,
                .raise = 0.8,
                .open = 0,
                .smile = 1,
                .mouth = 1.3,
                .beard = 0.5};
    him.face.marks = [](cairo_t* skin) {
        for (const double side : {-1.0, 1.0}) glow(skin, side * 27, 15, 12, rgb(0xe8604a).alpha(0.5));
    };
    him.frame = {.broad = 0.9, .deep = 1.1, .belly = 1.15};
    him.stand({160, 128}, 1.02, 10, -6, 10, -8, -8, 4);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -40, 2, 4), head, black, 6, {});
    him.clay.add(
        turned(smoothed({{-96, 0.1, 0.1, -14}, {-95, 24, 22, -14}, {-82, 28, 26, -14}, {-58, 32, 38, -10}}), 3), head,
        black, 7, {});
    // The hat's two wings: discs 40 by 11, rooted on the head and leaning with it, each tipped a
    // further 8 to its own side.
    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 62, -66, -20);
        him.clay.add(turned({{-4, 0.1, 0.1}, {-3.6, 40, 11}, {3.6, 40, 11}, {4, 0.1, 0.1}}, 2.4),
                     {root, head.size, 0, 10, head.lean + side * 8.0}, black, 8, {});
    }
    him.wear(robe, 0.4, [&](cairo_t* sheet) { lapels(sheet, hero.trim, kPaper, 20); });

    // Half of all he has: take it!
    const Stance bag{{146, 352}, 0.96, 0, -34, -10, 60, 0.3};
    // The profile starts inside the mouth at -74, climbs to the lip at -92 and comes down the
    // outside. That gives the sack a rolled rim and an opening, which the heap of grain will fill.
    him.clay.add(draped(turned(smoothed({{-74, 52, 52},
                                         {-86, 56, 56},
                                         {-92, 62, 62},
                                         {-86, 68, 68},
                                         {-74, 65, 65},
                                         {-62, 60, 60},
                                         {-30, 80, 72},
                                         {20, 96, 80},
                                         {66, 86, 70},
                                         {88, 0.1, 0.1}}),
                               2, 96),
                        2.4, 11, 0.4),
                 bag,
                 painted(
                     {-100, -60, 100, 90}, 3,
                     [&](cairo_t* sheet) {
                         weave(sheet, "lattice", darker(sack, 0.16), 9);
                         for (const Line& brush :
                              {Line{{-6, -6}, {56, -12}}, Line{{24, -42}, {26, 40}}, Line{{2, -34}, {14, -18}},
                               Line{{48, -38}, {36, -20}}, Line{{22, -8}, {-6, 22}}, Line{{28, -8}, {60, 18}}})
                             stroke(sheet, brush, 14, red);
                     },
                     [=](const Spot&) { return sack; }),
                 2, {.fold = 8, .shadeAt = 0.02});
    // The sack's two corners, in the order that the loop's bool picks them: index 0 is his right,
    // on the left of the page, and index 1 his left. Both the cloth ear and the fist that grips it
    // are built on this point.
    const Point ears[] = {bag(-80, -82, 0), bag(80, -82, 0)};
    for (const bool left : {false, true}) {
        const double way = left ? 1 : -1;
        const Side side = left ? Side::left : Side::right;
        const auto& [x, y, edge] = ears[left];
        // The cloth runs from the sack up and outward to the corner, is narrowest at 11 where the
        // hand squeezes it, and spreads to 16 above. With way it is mirrored for the other side.
        him.clay.add(tube({{{x - way * 34, y + 52, 70}, 20},
                           {{x - way * 4, y + 20, 108}, 15},
                           {{x, y - 8, 110}, 11},
                           {{x + way * 2, y - 26, 110}, 16},
                           {{x + way * 7, y - 38, 110}, 14},
                           {{x + way * 14, y - 50, 110}, 3}},
                          0.6),
                     {}, sack, 2, {.folds = {9, 0.1, 1.2, 0.12}});
        const Stance fist = holding({ears[left], 0.92, 180, -66, -way * 86, 130}, left);
        him.arm(side, {150 + way * 146, 366, 60}, {fist.at.x, fist.at.y + 4, 120}, robe, {23, 18}, hero.trim);
        addHand(him.clay, {Gesture::fist, left, false, hero.skin}, fist, 30 + left);
    }
    him.draw();
    Stance chin = head;
    chin.at.y += 12;
    beard(cr, chin, black, {.chin = 30, .wide = 26, .locks = 5});
    beard(cr, head, black, {.lip = 14, .locks = 0});
    // Somebody small has brought a bowl.
    const Point lip = bag(-26, -92, 60);
    // The middle of the bowl, 10 to the left of the place where the grain leaves the rim. The
    // stream drifts left by the same 10, so these two numbers belong together.
    const double below = lip.x - 10;
    Clay bowl(cr);
    bowl.add(turned(smoothed({{-10, 50, 50}, {-8, 55, 55}, {-4, 54, 54}, {20, 42, 42}, {40, 22, 22}, {41, 0.1, 0.1}})),
             {{below, 384}, 1, 0, -16, 4}, rgb(0x8cc4cc), 2, {.gloss = 1});
    for (const bool left : {false, true})
        addHand(bowl, {Gesture::relaxed, left, true, rgb(0xe0a878)},
                {{below + (left ? -52.0 : 52.0), 438}, 0.74, 180, 0, left ? 16.0 : -16.0, 90}, 3 + left);
    bowl.draw(2.6);
    // It runs over the rim, and each grain goes its own way.
    std::mt19937 luck(7);
    // The generator is local and its seed fixed, so one build draws the same grains every time.
    // One more or one fewer draw shifts every grain that comes after it.
    std::uniform_real_distribution<double> any(0, 1);
    // A grain is a dark oval with a smaller bright one on top, moved 0.3 up and to the left. With
    // no lean that leaves a rim of 0.5 on the left and 1.1 on the right, so it looks lit from the
    // upper left.
    const auto pour = [&](double x, double y, double lean) {
        fill(cr, oval(x, y, 5, 3.1, lean), darker(grain, 0.62));
        fill(cr, oval(x - 0.3, y - 0.3, 4.2, 2.3, lean), mix(darker(grain, 0.08), lighter(grain, 0.7), any(luck)));
    };
    // The dark ground shows between the grains as depth. They are strewn over a fixed box, x from
    // 30 to 220 and y from 220 to 400, and within keeps those that fall inside the area. A heap
    // moved out of that box would stay bare. The contour goes last, over the cut grains.
    const auto heap = [&](const Line& area) {
        fill(cr, area, darker(grain, 0.4));
        within(cr, area, [&] {
            for (int i = 0; i < 1600; ++i) pour(30 + 190 * any(luck), 220 + 180 * any(luck), any(luck) * 3);
        });
        contour(cr, area, 2);
    };
    heap(on(bag, {{-56, -88, 4},
                  {-40, -100, -38},
                  {0, -118, -40},
                  {40, -100, -38},
                  {56, -88, 4},
                  {38, -88, 42},
                  {0, -88, 56},
                  {-38, -88, 42}}));
    // The heap in the bowl is built round the same middle as the bowl, and spans y = 364 to 389,
    // where the stream comes to its end.
    heap(closedCurve({{below - 46, 374}, {below - 22, 364}, {below + 22, 366}, {below + 46, 378}, {below, 389}}));
    for (int i = 0; i < 900; ++i) {
        // t is how far a grain has fallen; the power of 0.8 pushes it upward, so more of them are
        // near the bottom. Three draws less 1.5 give a value from -1.5 to 1.5 that gathers round
        // 0, so the stream is dense in the middle and ragged at its sides.
        const double t = std::pow(any(luck), 0.8), aside = any(luck) + any(luck) + any(luck) - 1.5;
        // The spread grows from 7 at the rim to 33 at the bowl. The height starts slowly and gains
        // speed: halfway through t a grain has covered only 0.5 * 0.7 = 0.35 of the drop, and at t
        // = 1 it is at y = 372, inside the lower heap. The lean settles round a quarter turn, from
        // 1.5 either way at the top to 0.3 at the bottom.
        pour(lip.x - 10 * t + aside * (7 + 26 * t), lip.y - 16 + (388 - lip.y) * t * (0.4 + 0.6 * t),
             1.57 + (any(luck) - 0.5) * (3 - 2.4 * t));
    }
}

// One row to a hero: name, a point, a number, the painter and the scene to go with it. The point
// lies near the place where that painter stands the figure, so look at it again whenever a pose is
// moved.
constexpr Role kWu[] = {
    {"孙策", {200, 136}, 98, sunCe, sceneRiders},       {"吕蒙", {124, 164}, 82, lvMeng, sceneFleet},
    {"太史慈", {112, 134}, 84, taishiCi, sceneWalls},   {"孙尚香", {152, 149}, 86, sunShangxiang, sceneFleet},
    {"黄盖", {160, 150}, 90, huangGai, sceneFireships}, {"甘宁", {126, 160}, 86, ganNing, sceneFleet},
    {"程普", {158, 172}, 88, chengPu, sceneHost},       {"鲁肃", {154, 134}, 80, luSu, sceneFleet}};

}  // namespace

// A view of the table and not a copy. The table is constant and lives as long as the program, so
// the caller may keep the span and has nothing to free.
std::span<const Role> wuCast() {
    return kWu;
}

}  // namespace art::inked
