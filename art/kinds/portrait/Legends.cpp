/*
 * Paints three portraits with cairo, one function per sitter, and offers them as a table of roles.
 * Each painter gives a Figure its face and stance, gathers solid parts in its clay and lets draw()
 * put them on the canvas. Order makes the depth: what goes on cr before that draw() ends up behind
 * the figure, and what comes after lies over it. Ornaments of the head are given in the head's own
 * coordinates and follow the pose; shapes in plain picture coordinates have to be matched to it by
 * hand.
 */
#include <algorithm>
#include <cmath>

#include "Air.h"
#include "Armour.h"
#include "Cast.h"
#include "Costume.h"
#include "Pattern.h"
#include "Trappings.h"

namespace art::inked {
namespace {

/// A pheasant's tail feather: it runs out in a point, with a dark bar at every finger's breadth.
void pheasant(cairo_t* cr, const Line& quill, double wide) {
    lock(cr, quill, wide, rgb(0xeeb45c), 1);
    const Line line = curve(quill);
    const auto count = static_cast<double>(line.size() - 1);
    // Two points stay bare at both ends: a line of 11 points gets bars at 2, 4, 6 and 8. Adding 2
    // to i, not taking it from the unsigned size, keeps a very short line from wrapping round.
    for (std::size_t i = 2; i + 2 < line.size(); i += 2) {
        const Point &a = line[i - 1], &b = line[i + 1];
        // The floor of 1e-6 prevents a division by zero when both neighbours coincide. The bar
        // narrows towards the tip: with wide 28 and t = 0.5, half is 28 * 0.42 * 0.66, about 7.8.
        const double t = static_cast<double>(i) / count, length = std::max(1e-6, std::hypot(b.x - a.x, b.y - a.y)),
                     half = wide * 0.42 * std::pow(1 - t, 0.6);
        // Steps along the chord from a to b and squarely away from it: on a chord that points
        // right, at(2, 3) lies 2 to the right and 3 up.
        const auto at = [&](double along, double aside) {
            return Point{line[i].x + ((b.x - a.x) * along + (b.y - a.y) * aside) / length,
                         line[i].y + ((b.y - a.y) * along - (b.x - a.x) * aside) / length};
        };
        for (const double side : {-1.0, 1.0})
            fill(cr, {at(-2.4, 0), at(half * 0.5, side * half), at(half * 0.5 + 3, side * half), at(2.4, 0)},
                 rgb(0x6a2c1c));
    }
}

void luBu(cairo_t* cr, const Hero& hero) {
    const Color red = rgb(0xb3222c), gold = rgb(0xe0aa40), violet = rgb(0x5a3480);
    Figure him(cr);
    const Color skin = mix(hero.skin, rgb(0xb4683c), 0.42);
    him.face = {.skin = skin,
                .hair = kDarkHair,
                .iris = rgb(0xc8401c),
                .age = 0.1,
                .jaw = 1.1,
                .chin = 1.1,
                .brow = 1.6,
                .hook = 0.4,
                .tilt = 0.8,
                .slant = 1.3,
                .arch = 1.6,
                .open = 0.85,
                .wink = 0.75,
                .lookX = -0.2,
                .lookY = 0.5,
                .smile = 0.8,
                .smirk = 1.1,
                .mouth = 0.75};
    // Red paint at the eyes, as a tiger has it.
    him.face.marks = [red](cairo_t* paint) {
        for (const double side : {-1.0, 1.0})
            fill(paint, closedCurve({{side * 27, 3, sharp}, {side * 34, -4}, {side * 42, -17, sharp}, {side * 38, -2}}),
                 red);
    };
    // The pose has to be settled before the feathers' roots are worked out, for left and right are
    // plain points and would not follow a later change of the head.
    him.stand({150, 164}, 0.92, -12, 14, 9, 16, 8, -6);
    him.resizeHead(1.14);
    const Stance& head = him.head;
    // One feather leaves the picture; he plays with the other.
    const Point left = head(-16, -86, -4), right = head(16, -86, -4);
    pheasant(cr, {right, {right.x + 12, 30}, {244, -4}, {300, 30}, {326, 100}}, 28);
    for (const Line& strand :
         {Line{head(-34, -40, -30), {92, 220}, {76, 290}}, Line{head(34, -40, -30), {208, 210}, {232, 280}}})
        lock(cr, strand, 38, kDarkHair);
    him.addBust();
    comb(him, -42, 0, 3, 0.6);
    him.clay.add(turned(smoothed({{-98, 0.1, 0.1, -6},
                                  {-97, 15, 15, -6},
                                  {-86, 19, 19, -6},
                                  {-74, 19, 19, -6},
                                  {-62, 29, 30, -6},
                                  {-58, 34, 36, -6}}),
                        2),
                 head,
                 [=](const Spot& spot) {
                     // Draws a dark seam in the middle of each twelfth, a tenth of it wide: around
                     // = 0.125 gives 1.5, whose remainder 0.5 is on the seam, while around = 0
                     // stays gold.
                     return std::abs(std::fmod(spot.around * 12, 1.0) - 0.5) < 0.05 ? darker(gold, 0.5) : gold;
                 },
                 7, {.gloss = 1});
    him.wear(red, 0, [&](cairo_t* sheet) {
        plates(sheet, violet, gold, 26, 330, 19);
        // The collar is filled first, its pattern is kept inside it by within, and the braid comes
        // last because it runs along the edge where the pattern is cut off.
        const Line collar = closedCurve({{-40, -30}, {-56, 8}, {0, 40}, {56, 8}, {40, -30}});
        fill(sheet, collar, red);
        within(sheet, collar, [&] { weave(sheet, "flowers", gold, 26); });
        braid(sheet, collar, 11, darker(red, 0.45), gold);
        beastMask(sheet, gold);
    });
    him.draw();
    pheasant(cr, {left, {left.x - 20, 20}, {60, 14}, {22, 70}, {32, 138}, {59, 180}, {104, 206}}, 28);
    // The halberd rests on his shoulder.
    Clay front(cr);
    // The fist has to lie on the line from low to high. At y = 358 the shaft has climbed 92 of its
    // 300, so x = 176 + 88 * 0.307 = 203, which is the fist's place.
    const Point low{176, 450}, high{264, 150};
    const Stance fist = holding({{203, 358}, 1.02, 180, -66, -70, 150}, true), pinch{{24, 240}, 0.98, -45, 15, 0, 130};
    front.add(tube({{{low.x, low.y, 130}, 7}, {{high.x, high.y, 130}, 7}}), {}, bound(rgb(0x8c2c20)), 2, {.gloss = 1});
    const Space leftElbow{292, 400, 90}, rightElbow{8, 352, 90};
    // The shoulder comes from the figure, the elbow is set by hand, and the wrist takes the hand's
    // own point, 6 further back. Sleeve and hand get the numbers part and part + 3, so the two
    // calls need bases far enough apart: 10 and 13, 20 and 23.
    const auto limb = [&](Side side, const Space& elbow, const Stance& hand, Gesture gesture, int part) {
        const Space shoulder = him.shoulder(side), wrist{hand.at.x, hand.at.y, hand.depth - 6};
        reach(front, {{shoulder, 32}, {elbow, 29, 6}, {wrist, 19, 14}}, red, darker(red, 0.45), part, "flowers");
        addHand(front, {gesture, side == Side::left, false, skin}, hand, part + 3);
        pauldron(front, him, side, gold, red, 16);
    };
    limb(Side::right, rightElbow, pinch, Gesture::pinch, 10);
    limb(Side::left, leftElbow, fist, Gesture::fist, 20);
    front.draw();
    // The blade is painted flat over the finished shaft. Its lean of 16 follows the shaft's slope,
    // 88 across on 300 up, about 16.3 degrees, so a new low or high needs a new lean.
    halberdHead(cr, {high, 1.9, 0, 0, 16}, kSteel);
    const Line flame = on(head, {{0, -130, 20},
                                 {-12, -102, 22},
                                 {-30, -108, 18},
                                 {-24, -72, 27},
                                 {0, -54, 33},
                                 {24, -72, 27},
                                 {30, -108, 18},
                                 {12, -102, 22}});
    cel(cr, flame, gold, {4, {1, 1, 1, 0.9}, 2.6});
    for (const double side : {-1.0, 1.0})
        stroke(cr,
               on(head, {{side * 6, -112, 23}, {side * 15, -92, 23}, {side * 16, -76, 28}, {side * 5, -62, 32}}, false),
               3.4, darker(gold, 0.45));
    const Point jewel = head(0, -78, 30);
    bead(cr, jewel.x, jewel.y, 8, rgb(0xd8202c));
    braid(cr, on(head, {{-40, -42, 34}, {-24, -45, 50}, {0, -46, 57}, {24, -45, 50}, {40, -42, 34}}, false), 9,
          rgb(0x7a1a24), gold);
    // The pearl sits on the middle of the braid, one unit in front of it: depth 58 against 57.
    const Point pearl = head(0, -45, 58);
    bead(cr, pearl.x, pearl.y, 5, rgb(0xf2ead8));
}

void zhugeLiang(cairo_t* cr, const Hero& hero) {
    const Color white = rgb(0xf2f0e6), mist = rgb(0xd2dcd2), green = rgb(0x1f5a4a), gold = rgb(0xd8ac4c),
                jade = rgb(0x46a888), silk = rgb(0x2b6a54);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kDarkHair,
                .age = 0.4,
                .jaw = 0.94,
                .brow = 1.05,
                .tilt = 0.5,
                .slant = 0.1,
                .raise = 0.3,
                .arch = 1.5,
                .open = 0.8,
                .lookX = 0.7,
                .lookY = 0.1,
                .smile = 1};
    him.frame = {.broad = 0.64};
    him.stand({146, 176}, 1.46, 14, -4, -9, -10);
    const Stance& head = him.head;
    for (const double side : {-1.0, 1.0})
        lock(cr, {head(side * 34, -10, -20), {150 + side * 80, 230}, {150 + side * 78, 290}, {150 + side * 90, 362}},
             38, kDarkHair, 3);
    him.addBust();
    him.clay.add(cap(him.face, -38, 6, 4.5), head, darker(silk, 0.25), 6, {});
    him.clay.add(turned({{-104, 0.1, 0.1, -14},
                         {-103, 30, 26, -14},
                         {-98, 41, 40, -13},
                         {-84, 43.5, 47, -11},
                         {-66, 44, 51, -8},
                         {-48, 46, 55, -7}},
                        2.8),
                 head,
                 [=, thread = woven("key")](const Spot& spot) {
                     // A border below, pleats above.
                     if (spot.at.y > -60)
                         return mix(darker(silk, 0.45), gold, thread(spot.around * 26, (spot.at.y + 60) / 11));
                     if (spot.at.y > -62.5) return gold;
                     return mix(darker(silk, 0.5), silk,
                                step(std::abs(std::fmod(spot.around * 16, 1.0) - 0.5) - 0.06, 0.03));
                 },
                 7, {});
    robe(him, {white, mist, "clouds", 26}, 0.4, [&](cairo_t* sheet) { lapels(sheet, green, kPaper, 20); });
    him.draw();
    const Point stone = head(0, -74, 46);
    cel(cr, oval(stone.x, stone.y, 13, 16), gold, {4, {1, 1, 1, 0.9}, 3});
    bead(cr, stone.x, stone.y, 9, jade);

    // The crane's cloak stands round him like two doors.
    for (const double side : {-1.0, 1.0}) {
        const auto at = [&](double x, double y) { return Point{150 + side * x, y}; };
        const auto edged = [&](double x, double y) { return Point{150 + side * x, y, sharp}; };
        const Line half = closedCurve(
            {edged(50, 296), at(82, 290), at(112, 310), at(122, 356), edged(128, 440), edged(46, 440), at(62, 370)});
        shadeUnder(cr, half, 5, 6);
        cel(cr, half, white, {side > 0 ? 14.0 : 5.0, {}, 3.4});
        within(cr, half, [&] {
            for (int row = 0; row < 5; ++row)
                for (int k = 0; k < 5; ++k) {
                    // Odd rows move 8 to the side, about half a plume: row 1, k = 2 gives x = 58 +
                    // 34 + 8 = 100 and y = 334. A plume is 30 long but the rows are 26 apart, so
                    // each row covers the tips of the one above.
                    const double x = 58 + k * 17 + row % 2 * 8, y = 308 + row * 26;
                    const Line plume = closedCurve(
                        {edged(x - 7, y), at(x - 8, y + 18), at(x, y + 30), at(x + 8, y + 18), edged(x + 7, y)});
                    fill(cr, plume, row % 2 ? white : lighter(mist, 0.4)), ring(cr, plume, 1.5, darker(mist, 0.3));
                    stroke(cr, {at(x, y + 4), at(x, y + 26)}, 1.6, darker(mist, 0.3));
                }
        });
        braid(cr, curve({at(52, 298), at(64, 368), at(48, 438)}), 14, green, gold);
    }

    // The fan hides the mouth.
    cairo_translate(cr, 0, -14);
    // The translation above holds to the end of the function, so fan, hand and tassel move up
    // together and this root shows at y = 366. The helper below measures its angle from straight
    // up, clockwise: at(0, 174) is (154, 206).
    const Point root{154, 380};
    const Color snow = rgb(0xfbf8f0), grey = rgb(0xccd4dc);
    const auto at = [&](double a, double r) { return Point{root.x + std::sin(a) * r, root.y - std::cos(a) * r}; };
    Line shadow{root};
    // The shadow, the feathers and the gold beads all repeat the angle i * 0.2 + 0.06 and have to
    // change together. The length falls from 174 in the middle to 138 at both ends.
    for (int i = -6; i <= 6; ++i) shadow.push_back(at(i * 0.2 + 0.06, 174 - std::abs(i) * 6));
    shadeUnder(cr, shadow, 7, 9);
    // The order runs from the outside inwards, so that the middle feather is painted last and both
    // halves of the fan tuck under it.
    for (const int i : {-6, 6, -5, 5, -4, 4, -3, 3, -2, 2, -1, 1, 0}) {
        const double a = i * 0.2 + 0.06, far = 174 - std::abs(i) * 6;
        const Line quill = {at(a, 26), at(a, far * 0.6), at(a + i * 0.012, far)};
        feather(cr, quill, 39, snow, grey);
        // Dividing 13 by r turns a sideways distance into an angle, so the barbs stay equally wide
        // all the way out. An outermost feather, far = 138, has them at r = 54, 67, 80, 93 and
        // 106.
        for (double r = 54; r < far - 30; r += 13)
            for (const double side : {-1.0, 1.0})
                stroke(cr, {at(a, r), at(a + side * 13 / r, r + 11)}, 1.2, darker(grey, 0.12));
        // A grey eye near its end.
        stroke(cr, {at(a - 0.07, far - 24), at(a, far - 15), at(a + 0.07, far - 24)}, 3.4, rgb(0x6a7a8c));
        stroke(cr, {at(a - 0.055, far - 33), at(a, far - 25), at(a + 0.055, far - 33)}, 2.2, rgb(0x9aa8b4));
    }
    for (int i = -6; i <= 6; ++i) {
        const Point p = at(i * 0.2 + 0.06, 50);
        bead(cr, p.x, p.y, 3.4, gold);
    }
    const Line heart = closedCurve({{130, 362}, {154, 346}, {180, 362}, {172, 400}, {140, 400}});
    cel(cr, heart, silk, {4, {}, 3});
    ring(cr, closedCurve({{135, 364}, {154, 352}, {175, 364}, {168, 396}, {144, 396}}), 2, gold);
    // The two fishes.
    const Point sign{154, 371};
    disc(cr, sign.x, sign.y, 11, kInk), disc(cr, sign.x, sign.y, 9.4, kPaper);
    // The dark fish fills the right of the disc. Its inner edge swings 4.7, half the radius, to
    // the right above the centre and to the left below, so the upper eye falls on paper and needs
    // ink, and the lower one the reverse.
    fill(cr,
         closedCurve({{sign.x, sign.y - 9.4, sharp},
                      {sign.x + 4.7, sign.y - 4.7},
                      {sign.x, sign.y},
                      {sign.x - 4.7, sign.y + 4.7},
                      {sign.x, sign.y + 9.4, sharp},
                      {sign.x + 8, sign.y + 5},
                      {sign.x + 9.4, sign.y},
                      {sign.x + 8, sign.y - 5}}),
         kInk);
    disc(cr, sign.x, sign.y - 4.7, 1.6, kInk), disc(cr, sign.x, sign.y + 4.7, 1.6, kPaper);
    Clay hand(cr);
    robeSleeve(hand, {{{70, 476, 60}, 40, 10}, {{100, 456, 100}, 37, 20}, {{134, 430, 150}, 27, 40}},
               {white, mist, "clouds", 34}, {green, gold, 0.3}, 8);
    addHand(hand, {Gesture::fist, false, false, hero.skin}, holding({{157, 410}, 1.06, 180, -62, 66, 160}), 2);
    hand.draw(2.6);
    // Its tassel swings.
    lock(cr, {{186, 400}, {200, 414}, {198, 440}}, 12, rgb(0xb8302c), 0);
    bead(cr, 188, 402, 5, jade);
}

/// What is painted flat, seen from behind, on a body's back; the neck's pit lies at (0, 0).
Glaze onBack(Color base, const std::function<void(cairo_t*)>& back) {
    // The sheet is painted as for a front, then looked up after half a turn about the upright
    // axis: the spot (40, 100, -30) on the back reads (-40, 100, 30). Negating x as well as z
    // keeps the picture from appearing mirrored to one who stands behind him.
    const Glaze front = painted({-150, -40, 150, 330}, 3, back, [base](const Spot&) { return base; });
    return [front](const Spot& spot) { return front({{-spot.at.x, spot.at.y, -spot.at.z}, spot.along, spot.around}); };
}

void simaYi(cairo_t* cr, const Hero&) {
    const Color slate = rgb(0x34405c), thread = rgb(0x53648a), silver = rgb(0xb8c0cc), black = rgb(0x2a2a36),
                wine = rgb(0x7a2438);
    Figure him(cr);
    him.face = {.skin = rgb(0xe8d2ba),
                .hair = rgb(0x64626c),
                .iris = rgb(0xf0a820),
                .age = 0.62,
                .jaw = 0.92,
                .nose = 1.1,
                .brow = 1.5,
                .cheek = -0.8,
                .hook = 0.6,
                .tilt = 0.6,
                .slant = 0.9,
                .open = 0.85,
                .pupil = 0.8,
                .lookX = 0.6,
                .smile = 0.1,
                .smirk = 0.9};
    // The moon lights one half of it; nobody knows the other.
    him.face.marks = [](cairo_t* skin) {
        // The jagged edge near x = 0 parts the face. Ear and neck are darkened later with the same
        // colour and alpha, so both places have to change together. The glow of the eyes comes
        // after it and is not dimmed.
        fill(skin, {{0, -80}, {4, -14}, {-2, 0}, {5, 22}, {0, 30}, {3, 40}, {-1, 52}, {2, 90}, {60, 90}, {60, -80}},
             rgb(0x141c48).alpha(0.62));
        for (const double side : {-1.0, 1.0}) glow(skin, side * 20 + 4, -1, 7, rgb(0xffd050).alpha(0.8));
    };
    him.stand({146, 158}, 1, 26, -6, 8, 170, 0, -6);
    him.resizeHead(1.2);
    const Stance& head = him.head;
    him.addBust();
    const auto gauze = [=](const Spot& spot) {
        return mix(darker(black, 0.5), black, step(std::abs(std::fmod(spot.around * 22, 1.0) - 0.5) - 0.07, 0.05));
    };
    him.clay.add(cap(him.face, -46, 30, 1), head, combed(him.face.hair), 5, {});
    him.clay.add(cap(him.face, -42, 6, 3), head, gauze, 6, {});
    him.clay.add(turned({{-104, 0.1, 0.1, -22}, {-103, 25, 20, -22}, {-80, 29, 28, -16}, {-56, 38, 47, -7}}, 3), head,
                 gauze, 7, {});
    // The band starts and ends with a radius of almost nothing, which closes it above and below,
    // and it stands a little wider than the hat it goes round.
    him.clay.add(turned({{-62, 0.1, 0.1, -9}, {-61.5, 38, 47, -8}, {-54, 39.5, 49, -7}, {-53.5, 0.1, 0.1, -8}}, 3),
                 head, silver, 8, {.gloss = 1});
    him.clay.add(draped(torso(him.frame, 0.5), 4, 13, 0.3), him.body,
                 onBack(slate,
                        [&](cairo_t* sheet) {
                            weave(sheet, "medallions", thread, 52);
                            // The seam goes on where his hair ends.
                            braid(sheet, {{-22, 0}, {-22, 330}}, 26, darker(slate, 0.5), silver);
                        }),
                 kBodyPart, {.fold = 8});
    robeSleeve(him.clay, {{him.shoulder(Side::left), 35}, {{10, 372, -10}, 34}, {{44, 470, -40}, 30}},
               {slate, thread, "medallions", 46}, {wine, silver, 0.14, "key"}, 10);
    him.draw();
    // Ear and neck lie in the same night as that side of his face.
    cairo_save(cr);
    // ATOP tints what is already painted and leaves its alpha as it is, so the shadow cannot spill
    // onto transparent ground. The save and restore keep this operator from reaching the fur and
    // beard.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    // The first patch follows the head, but the second is traced in picture coordinates and has to
    // be drawn anew if the stance changes.
    for (const Line& lit :
         {on(head, {{38, -13, -6}, {50, -12, -6}, {52, 4, -4}, {47, 20, 0}, {45, 38, -6}, {38, 20, 0}}),
          Line{{183.3, 171},
               {181, 178},
               {178, 179},
               {171, 189.5},
               {166, 189},
               {160, 191},
               {153, 195},
               {144, 210},
               {140, 246},
               {184, 246}}})
        fill(cr, lit, rgb(0x141c48).alpha(0.62));
    cairo_restore(cr);
    // The fur goes on after the shadow and covers its straight lower edge at y = 246; the beard
    // then hangs over the fur.
    fur(cr, {{92, 214}, {112, 230}, {144, 238}, {176, 230}, {197, 217}},
        {{8, 276}, {62, 300}, {142, 310}, {226, 296}, {276, 262}}, rgb(0x7c7e8a), 12);
    beard(cr, head, him.face.hair, {.chin = 46, .wide = 13, .lip = 18, .locks = 3});
    // Behind his back the sleeve gives up what it hid.
    Clay front(cr);
    // The fist takes its place from the knife, and handle, blade and guard are all laid out in the
    // knife's own coordinates with the tip towards negative y, so moving this one stance moves
    // them together.
    const Stance knife{{158, 368}, 1, 0, 0, -46, 120}, fist = holding({knife.at, 1, 0, -14, -136, 120});
    const Color steel = rgb(0xe4ecf4);
    front.add(tube({{{0, -34, 0}, 6.5}, {{0, 36, 0}, 6.5}}), knife, bound(wine, silver), 2, {});
    front.add(tube({{{-5, 40, 0}, 8}, {{5, 40, 0}, 8}}), knife, silver, 3, {.gloss = 1});
    robeSleeve(front, {{{262, 290, 10}, 36}, {{318, 358, 40}, 36, 8}, {{fist.at.x + 10, fist.at.y - 6, 110}, 23, 34}},
               {slate, thread, "medallions", 46}, {wine, silver, 0.14, "key"}, 4);
    addHand(front, {Gesture::fist, false, false, him.face.skin}, fist, 8);
    front.draw();
    const Line blade = inPlace(knife, {{-10, -36}, {-12, -100}, {4, -150}, {11, -100}, {10, -36}});
    shadeUnder(cr, blade);
    cel(cr, blade, steel, {0, {}, 3});
    honed(cr, blade, inPlace(knife, {{10, -36}, {11, -100}, {4, -150}}), inPlace(knife, {{-4, -44}, {-3, -116}}),
          steel);
    // The guard is painted last because it spans -41 to -31 and so hides the joint at -36, where
    // the blade begins.
    cel(cr, inPlace(knife, {{-19, -31}, {19, -31}, {17, -41}, {-17, -41}}), silver, {3, {1, 1, 1, 0.9}, 2.6});
}

// The point in each row lies close to the place which that painter hands to stand, so look at it
// again when a sitter is moved.
constexpr Role kLegends[] = {
    {"吕布", {152, 146}, 112, luBu}, {"诸葛亮", {146, 198}, 116, zhugeLiang}, {"司马懿", {146, 156}, 118, simaYi}};

}  // namespace

std::span<const Role> legends() {
    return kLegends;
}

}  // namespace art::inked
