/*
 * Draws three portraits with cairo, one function each, and hands them out as a table of roles.
 * Each function fills in a face and a frame, poses the figure with `stand`, gathers solid parts in
 * `clay` and has `draw` paint them. Depth comes from the order of painting: what goes straight to
 * `cr` before `draw` ends up behind the figure, and what follows it ends up in front. `head` turns
 * positions given relative to the face into page positions, so pins, locks and flowers follow the
 * tilt of the head. The callbacks for face marks and cloth draw on a context of their own and use
 * its coordinates, not those of the page.
 */
#include <cmath>
#include <numbers>
#include <tuple>

#include "PortraitCast.h"
#include "PortraitCostume.h"
#include "PortraitPattern.h"

namespace art::inked {
namespace {

// Shared by `diaoChan` and `xiaoQiao`; `huangYueying` sets no lip colour and keeps the default.
const Colour kLip = rgb(0xc42b3a);

// Paints from back to front: the veil arc, the figure with hair and bodice, the veils falling from
// the hands, then the jewellery. The skin tone comes from `hero`, for the face as well as the bare
// shoulders.
void diaoChan(cairo_t* cr, const Hero& hero) {
    const Colour silk = rgb(0xb04a9a), veil = rgb(0xf2c0dc), gold = rgb(0xe8bc58), black = rgb(0x241c2a);
    // The long sleeves draw a circle round her.
    const auto band = [&](double from, double to, double wide, Colour colour) {
        // Both edges get 61 points from the same angles, so point n of `out` faces point n of
        // `in`. The fold lines drawn between the edges rely on that pairing.
        Line out, in;
        for (int i = 0; i <= 60; ++i) {
            // Angles are in degrees, counter-clockwise from the right, because the sine is
            // subtracted from a y that grows downwards. Going from 166 to 12 therefore runs from
            // the left over the top to the right.
            const double t = i / 60.0, a = (from + (to - from) * t) * std::numbers::pi / 180;
            // The band swells in the middle and narrows at its ends without closing to a point:
            // for a width of 34, `half` is about 12.8 at t = 0 and t = 1, and 17 at t = 0.5. The
            // small sine in `r` makes the circle waver by 4 units.
            const double half = wide / 2 * (0.55 + 0.45 * std::sin(std::numbers::pi * (0.15 + 0.7 * t))),
                         r = 126 + 4 * std::sin(a * 4);
            out.push_back({150 + std::cos(a) * (r + half), 176 - std::sin(a) * (r + half) * 1.1});
            in.push_back({150 + std::cos(a) * (r - half), 176 - std::sin(a) * (r - half) * 1.1});
        }
        Line area = out;
        // The inner edge is appended backwards so that the outline runs out along one side and
        // back along the other. In forward order it would cross itself.
        area.insert(area.end(), in.rbegin(), in.rend());
        cel(cr, area, colour, {7, {}, 3});
        for (const double t : {0.3, 0.6}) stroke(cr, between(out, in, t), 2.4, darker(colour, 0.35));
    };
    band(166, 12, 34, veil);

    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = black,
                .iris = rgb(0x6a3a5a),
                .woman = true,
                .age = 0.1,
                .jaw = 0.95,
                .raise = 0.3,
                .open = 0.92,
                .lookX = 0.55,
                .smile = 0.45,
                .lips = kLip};
    her.face.marks = [](cairo_t* skin) {
        // Three petals grow from one base point at (0, -20). The outer two lean to x = -5.5 and
        // 5.5 and end at y = -31, while the middle one stands straight and reaches -36.
        for (const double x : {-5.0, 0.0, 5.0})
            fill(skin,
                 closedCurve({{0, -20, sharp},
                              {x * 0.7 - 2, -26},
                              {x * 1.1, x == 0 ? -36.0 : -31.0, sharp},
                              {x * 0.7 + 2, -26}}),
                 rgb(0xc8263a));
    };
    her.frame = {.woman = true};
    her.stand({146, 128}, 0.74, 48, -4, 10, 158, 0, 6);
    // Taken after `stand`, so that the points worked out from it below belong to this pose.
    const Stance& head = her.head;
    her.addBust();
    her.clay.add(hair(her.face, -42, 26, 6), head, combed(black), 6, {});
    her.clay.add(turned({{-116, 0.1, 0.1, -26},
                         {-114, 12, 12, -26},
                         {-104, 22, 20, -26},
                         {-88, 26, 24, -24},
                         {-72, 22, 22, -20},
                         {-60, 18, 18, -18}}),
                 head, combed(black), 7, {});
    her.clay.add(loop({-24, -92, -20}, 15, 24, 7), head, combed(black), 8, {});
    her.clay.add(loop({24, -92, -20}, 15, 24, 7), head, combed(black), 9, {});
    // Bare down to the shoulder blades.
    const Colour skin = hero.skin;
    her.clay.add(torso(her.frame, 0.3), her.body,
                 [=](const Spot& spot) {
                     // The neckline is a shallow arch, highest at the sides: `edge` is 74 at x = 0
                     // and 70 at x = 50. Going down from it come 3 units of ink and 10 of gold,
                     // then silk. The tests run from top to bottom, so their order matters.
                     const double edge = 74 - 0.0016 * spot.at.x * spot.at.x;
                     return spot.at.y < edge ? skin : spot.at.y < edge + 3 ? kInk : spot.at.y < edge + 13 ? gold : silk;
                 },
                 kBodyPart, {.fold = 8, .folds = {7, 0.5, 1.1, 0.05}});
    her.arm(Side::left, {44, 224, 10}, {40, 138, 20}, silk, {19, 10}, gold);
    her.arm(Side::right, {256, 232, 10}, {262, 148, 20}, silk, {19, 10}, gold);
    her.draw();
    // What flows over the hands falls again outside the elbows.
    for (const auto& [x, y, way] : {std::tuple{36.0, 140.0, -1.0}, {264.0, 150.0, 1.0}}) {
        // `way` mirrors one outline for both sides. Negative `dx` points towards the body: -22
        // gives x = 58 on the left and 242 on the right. The init-captures make plain variables of
        // the structured bindings, which not every compiler lets a lambda capture directly.
        const auto at = [&, x = x, y = y, way = way](double dx, double dy) { return Point{x + way * dx, y + dy}; };
        const auto edged = [&, x = x, y = y, way = way](double dx, double dy) {
            return Point{x + way * dx, y + dy, sharp};
        };
        const Line fall =
            closedCurve({edged(-22, 2), at(-10, -20), at(14, -14), at(22, 30), at(14, 90), at(20, 160), edged(26, 236),
                         at(4, 216), edged(-14, 232), at(-4, 150), at(2, 90), at(-2, 40)});
        cel(cr, fall, veil, {7, {}, 3});
        stroke(cr, curve({at(4, 0), at(12, 40), at(6, 100), at(8, 200)}), 2.6, darker(veil, 0.35));
    }
    // Pins and a dangling pearl.
    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 20, -62, 24), end = head(side * 62, -78, 10);
        // The wide stroke goes first and the narrow gold one on top, which leaves a rim of 1.3
        // units on each side. The same pairing of wide and narrow strokes outlines other thin
        // parts in these portraits.
        wire(cr, {root, end}, 5), wire(cr, {root, end}, 2.4, gold);
        // The beads hang straight down the page from the end of the pin, however the head is
        // tilted. They sit 6.5 to 26 units below it, and the last one is red.
        for (int i = 1; i < 5; ++i) bead(cr, end.x, end.y + i * 6.5, 2.4, i == 4 ? rgb(0xd8405a) : gold);
    }
    const Point ear = head(43, 18, -2);
    bead(cr, ear.x, ear.y + 5, 3, gold), bead(cr, ear.x, ear.y + 13, 3.8, rgb(0x4ab89a));
}

/// A crane of wood and brass on the palm that its maker holds up: two legs stand on `foot`.
void woodenCrane(cairo_t* cr, Point foot) {
    const Colour wood = rgb(0xdcae66), deep = rgb(0xa8743a), brass = rgb(0xe0b848), crown = rgb(0xc8302a);
    // The whole crane is laid out in offsets from `foot`, with negative y upwards, so moving that
    // one point moves everything. `edged` makes a corner where `at` lets the curve run smoothly.
    const auto at = [&](double x, double y) { return Point{foot.x + x, foot.y + y}; };
    const auto edged = [&](double x, double y) { return Point{foot.x + x, foot.y + y, sharp}; };
    const auto part = [&](const Line& shape, Colour colour, double depth = 5) {
        cel(cr, closedCurve(shape), colour, {depth, {1, 1, 0.9, 0.7}, 2.8});
    };
    for (const double x : {-5.0, 9.0}) {
        wire(cr, {at(x + 2, -52), at(x - 3, -26), at(x, -2)}, 6.4),
            wire(cr, {at(x + 2, -52), at(x - 3, -26), at(x, -2)}, 3.4, brass);
        bead(cr, at(x - 3, -26).x, at(x - 3, -26).y, 3.2, deep);
        wire(cr, {at(x - 9, 0), at(x + 9, 0)}, 5.4), wire(cr, {at(x - 9, 0), at(x + 9, 0)}, 2.8, brass);
    }
    // The far wing, raised.
    for (const int i : {0, 1, 2, 3, 4}) {
        // The angle is measured from straight up and leans to the right, hence sine for x and
        // minus cosine for y. The feathers shorten from 104 to 68 as they fan out, and each later
        // one lies over the one before.
        const double a = 0.16 + i * 0.2, far = 104 - i * 9;
        feather(cr,
                {at(8, -84), at(8 + std::sin(a) * far * 0.5, -84 - std::cos(a) * far * 0.5),
                 at(8 + std::sin(a + 0.1) * far, -84 - std::cos(a + 0.1) * far)},
                20, darker(wood, 0.22), darker(deep, 0.3));
    }
    part({edged(36, -70), at(54, -76), edged(72, -62), edged(56, -56), edged(66, -44), at(46, -46), edged(30, -52)},
         rgb(0x3a3036));
    part({at(-34, -76), at(-16, -98), at(18, -94), edged(46, -68), at(24, -48), at(-14, -48)}, wood, 9);
    // Planks, and the wheel that moves it.
    within(cr, closedCurve({at(-34, -76), at(-16, -98), at(18, -94), edged(46, -68), at(24, -48), at(-14, -48)}), [&] {
        for (const double y : {-86.0, -74.0, -62.0})
            stroke(cr, curve({at(-36, y), at(4, y + 4), at(46, y + 8)}), 2, deep);
        for (const double x : {-20.0, 4.0, 26.0}) disc(cr, at(x, -80).x, at(x, -80).y, 1.8, brass);
    });
    part({at(-30, -70), at(-44, -112), at(-34, -152), at(-12, -178), at(4, -186), at(13, -176), at(2, -164),
          at(-16, -144), at(-24, -114), at(-10, -82)},
         wood, 6);
    // The bands follow the bend of the neck, which is furthest left near y = -112. At y = -142 the
    // distance of 30 moves the left end from -42 to -35.4 and the right end from -25 to -16.
    for (const double y : {-100.0, -114.0, -128.0, -142.0})
        stroke(cr, {at(-42 + std::abs(y + 112) * 0.22, y), at(-25 + std::abs(y + 112) * 0.3, y - 2)}, 2.2, deep);
    part({edged(8, -184), edged(56, -168), edged(8, -171)}, rgb(0x4a3a36), 0);
    cel(cr, closedCurve({at(-10, -182), at(0, -194), at(11, -186), at(4, -179)}), crown, {2, {}, 2.4});
    bead(cr, at(0, -176).x, at(0, -176).y, 3.4, rgb(0x4ab89a));
    // The near wing, half screwed on.
    for (const int i : {5, 4, 3, 2, 1, 0}) {
        const double a = 0.5 + i * 0.24, far = 84 - i * 6;
        feather(cr,
                {at(-4, -76), at(-4 + std::sin(a) * far * 0.5, -76 - std::cos(a) * far * 0.5),
                 at(-4 + std::sin(a + 0.12) * far, -76 - std::cos(a + 0.12) * far)},
                19, i % 2 ? wood : lighter(wood, 0.28), deep);
    }
    const Point hub = at(-6, -74);
    // Eight dark discs make the rim of a cogwheel. Their centres are about 8 units apart and each
    // is 8.4 across, so they merge into a ring, while the smaller brass discs stay apart as teeth.
    // The bead at the end covers the inner ends of the teeth.
    for (int i = 0; i < 8; ++i) {
        const double a = i * std::numbers::pi / 4;
        disc(cr, hub.x + std::cos(a) * 10.5, hub.y + std::sin(a) * 10.5, 4.2, kInk);
    }
    for (int i = 0; i < 8; ++i) {
        const double a = i * std::numbers::pi / 4;
        disc(cr, hub.x + std::cos(a) * 10, hub.y + std::sin(a) * 10, 2.8, brass);
    }
    bead(cr, hub.x, hub.y, 9, brass), disc(cr, hub.x, hub.y, 3, kInk);
}

// The role's `Hero` is ignored: this portrait brings its own skin colour, and the arms and hands
// read it back from `her.face.skin`, so it needs changing in one place only.
void huangYueying(cairo_t* cr, const Hero&) {
    const Colour red = rgb(0x9a3a1e), leather = rgb(0x7a4a2a), linen = rgb(0xf0e6cc), wood = rgb(0xd8a860),
                 green = rgb(0x2f7a5c), steel = rgb(0xc4d0d8), brass = rgb(0xe0b848);
    Figure her(cr);
    her.face = {.skin = rgb(0xf0cba8),
                .hair = red,
                .iris = rgb(0x3a7a4a),
                .woman = true,
                .age = 0.15,
                .width = 1.02,
                .jaw = 1.04,
                .brow = 1.4,
                .slant = 0.15,
                .raise = 0.3,
                .open = 0.86,
                .lookX = 0.75,
                .lookY = 0.5,
                .smile = 0.45,
                .smirk = 0.5};
    her.face.marks = [](cairo_t* skin) {
        for (int i = 0; i < 26; ++i) {
            // Integer remainders scatter the freckles without random numbers, so they are the same
            // in each drawing. For i = 1, 37 - 30 gives x = 7 and 11 + 9 gives y = 20. Spots
            // within 5 units of the middle are dropped, which keeps the nose clear.
            const double x = (i * 37 % 60) - 30, y = 11 + (i * 23 % 14);
            if (std::abs(x) > 5) disc(skin, x, y, 0.9 + i % 3 * 0.25, rgb(0xb06a40));
        }
        // The tongue helps, and oil has come to her cheek.
        cel(skin, closedCurve({{2, 42, sharp}, {11, 41, sharp}, {11, 47}, {6, 49}}), rgb(0xe0707a), {1, {}, 1.4});
        stroke(skin, curve({{-34, 24}, {-27, 27}, {-20, 25}}), 4, rgb(0x5a4438).alpha(0.65));
    };
    her.frame = {.woman = true, .broad = 0.9};
    her.stand({118, 190}, 1.14, -26, -14, 8, -10);
    const Stance& head = her.head;
    for (const auto& [x, y] : {std::pair{26.0, 318.0}, {50.0, 350.0}, {10.0, 280.0}})
        lock(cr, {head(-38, -10, -20), {x + 8, 246}, {x, 294}, {x + 10, y}}, 34, red, 3);
    her.addBust();
    her.clay.add(hair(her.face, -40, 28, 7), head, combed(red), 6, {});
    her.clay.add(
        turned(
            {{-106, 0.1, 0.1, -30}, {-104, 14, 14, -30}, {-92, 24, 24, -30}, {-78, 26, 26, -28}, {-64, 20, 20, -24}}),
        head, combed(red), 7, {});
    const Brocade cloth{linen, rgb(0xd8cca8), "lattice", 26};
    robe(her, cloth, 0.2, [&](cairo_t* sheet) {
        lapels(sheet, green, kPaper, 18);
        // An apron with a pocket of tools.
        const Line apron = {{-58, 96}, {58, 96}, {68, 330}, {-68, 330}};
        fill(sheet, apron, leather), ring(sheet, apron, 5);
        for (const double side : {-1.0, 1.0}) {
            // The straps are painted after the apron so that they lie over its top edge, and the
            // brass beads then cover the lower ends.
            wire(sheet, curve({{side * 54, 98}, {side * 46, 40}, {side * 34, -20}}), 13),
                wire(sheet, curve({{side * 54, 98}, {side * 46, 40}, {side * 34, -20}}), 8, leather);
            bead(sheet, side * 50, 104, 6, brass);
        }
        for (double x = -54; x < 60; x += 9) wire(sheet, {{x, 104}, {x + 4, 104}}, 2, lighter(leather, 0.5));
    });
    her.draw();
    // Tools for pins: a brush, a file and a folding rule.
    for (const auto& [x, y, colour] :
         {std::tuple{40.0, -126.0, wood}, {66.0, -104.0, steel}, {-58.0, -112.0, rgb(0x8a4a2a)}}) {
        // Each tool starts on the opposite side of the head from its tip, so it slants across: the
        // first goes from x = -20 to x = 40.
        const Point a = head(-x * 0.5, -76, -20), b = head(x, y, -20);
        wire(cr, {a, b}, 8.5), wire(cr, {a, b}, 5, colour);
        disc(cr, b.x, b.y, 5.5, kInk), disc(cr, b.x, b.y, 3.6, lighter(colour, 0.3));
    }
    // A wisp that she has no hand free for.
    lock(cr, {head(10, -48, 52), head(34, -30, 54), head(40, 4, 46), head(30, 30, 48)}, 8, red, 2);

    // The palm that the crane stands on.
    Clay low(cr);
    const Brocade sleeveCloth{lighter(linen, 0.3), rgb(0xd8cca8), "lattice", 26};
    // Builds a bare forearm and a sleeve that ends just below the elbow. `at` walks from elbow to
    // wrist, so 0.2 on the first arm is (284, 417.6, 36). The sleeve radii must stay larger than
    // those of the forearm inside, as 30 is against 21 at the elbow. The sleeve takes `part + 1`,
    // and the hand added afterwards shares `part` with the forearm.
    const auto arm = [&](Clay& clay, Space shoulder, Space elbow, Space wrist, int part) {
        const auto at = [&](double t) {
            return Space{elbow.x + (wrist.x - elbow.x) * t, elbow.y + (wrist.y - elbow.y) * t,
                         elbow.z + (wrist.z - elbow.z) * t};
        };
        clay.add(tube({{elbow, 21}, {at(0.4), 19}, {wrist, 12.5}}), {}, her.face.skin, part, {.flesh = true});
        // Rolled up to the elbow.
        robeSleeve(clay, {{shoulder, 33}, {elbow, 30, 4}, {at(0.2), 26, 2}}, sleeveCloth, {green, brass, 0.16},
                   part + 1);
    };
    arm(low, {200, 330, 0}, {292, 428, 30}, {252, 376, 60}, 10);
    addHand(low, {Gesture::open, true, true, her.face.skin}, {{256, 372}, 1.04, -58, 10, -68, 60}, 10);
    // The supporting hand is painted now, before the crane, so that the feet stand on the palm.
    // The second hand goes into a separate `Clay` because it has to come after the crane.
    low.draw(2.8);
    woodenCrane(cr, {212, 356});
    // The other hand turns the screw of its wing.
    Clay high(cr);
    arm(high, {40, 336, 0}, {92, 430, 60}, {150, 350, 120}, 20);
    addHand(high, {Gesture::pinch, false, true, her.face.skin}, {{150, 350}, 0.98, 150, 0, 36, 120}, 20);
    // The tip must meet the wheel of the crane. With `foot` at (212, 356) the hub lies at (206,
    // 282), so this point falls inside its dark centre of radius 3. If the crane moves, the tool
    // and this hand have to move with it.
    const Point tip{204, 284};
    wire(cr, {{176, 306}, tip}, 8.4), wire(cr, {{176, 306}, tip}, 4.6, steel);
    grown(cr, high, {{46, 330}}, 34);
}

void xiaoQiao(cairo_t* cr, const Hero& hero) {
    const Colour black = rgb(0x2a1c26), silk = rgb(0xe87a9a), gold = rgb(0xe8bc58);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = black,
                .iris = rgb(0x6a3a24),
                .woman = true,
                .age = 0,
                .width = 1.05,
                .jaw = 1.02,
                .nose = 0.85,
                .raise = 0.5,
                .open = 0,
                .lookX = -0.2,
                .smile = 0.9,
                .mouth = 0.35,
                .lips = kLip};
    her.face.marks = [](cairo_t* skin) {
        fill(skin, closedCurve({{-4, 14, sharp}, {5, 9}, {9, 16, sharp}, {3, 20}}), rgb(0xff9ab4));
        stroke(skin, {{-2, 14.5}, {7, 15.5}}, 1, rgb(0xd85a7a));
    };
    her.frame = {.woman = true};
    her.stand({156, 212}, 1.24, 24, 4, 10, 16);
    const Stance& head = her.head;
    // Locks left of x = 150 start at the left of the head and the others at the right. They are
    // drawn before the figure, so they hang behind the shoulders.
    for (const auto& [x, y] : {std::pair{74.0, 370.0}, {236.0, 380.0}, {222.0, 350.0}})
        lock(cr, {head(x < 150 ? -34 : 34, -6, -10), {x + (x < 150 ? -4 : 8), 270}, {x, 320}, {x + 6, y}}, 26, black,
             2);
    her.clay.add(loop({-36, -108, -16}, 24, 33, 10), head, combed(black), 8, {});
    her.clay.add(loop({36, -108, -16}, 24, 33, 10), head, combed(black), 9, {});
    her.addBust();
    her.clay.add(hair(her.face, -40, 26, 7), head, combed(black), 6, {});
    // A turned shape is built round the axis of its stance, so each ornament gets a copy of the
    // head's stance with the origin moved 24 units sideways. It keeps the size, turn and tilt of
    // the head.
    for (const double side : {-1.0, 1.0})
        her.clay.add(turned({{-86, 0.1, 0.1, -14}, {-84, 12, 12, -14}, {-74, 17, 17, -14}, {-64, 12, 12, -14}}),
                     {head(side * 24, 0, 0), head.size, head.turn, head.up, head.lean}, rgb(0xd8304a), 11, {});
    // Set after `stand` and `addBust`, which ran with the default breadth; from here on `wear`
    // sees the narrower frame.
    her.frame.broad = 0.92;
    her.wear(silk, 0.3, [&](cairo_t* sheet) { lapels(sheet, rgb(0xf8e0c0), rgb(0xd8304a), 16); });
    her.draw();
    for (const double side : {-1.0, 1.0})
        for (int i = 0; i < 5; ++i) {
            // 1.257 is about a fifth of a full turn, so five petals close the circle. Each petal
            // overlaps the one before, and the gold centre waits for the last petal so that none
            // covers it.
            const Point p = head(side * 30 + std::cos(i * 1.257) * 9, -66 + std::sin(i * 1.257) * 9, 30);
            disc(cr, p.x, p.y, 8, kInk), disc(cr, p.x, p.y, 6, rgb(0xffd0dc));
            if (i == 4) {
                const Point m = head(side * 30, -66, 32);
                bead(cr, m.x, m.y, 4.4, gold);
            }
        }
    // She laughs behind a round fan.
    const Line fan = oval(112, 322, 84, 80);
    fill(cr, fan, rgb(0xfbf0e0));
    within(cr, fan, [&] {
        const Line branch = curve({{40, 380}, {90, 350}, {120, 312}, {176, 286}});
        stroke(cr, branch, 7, rgb(0x5a3a30));
        // The same six positions appear again for the gold centres and must be kept equal. Petals
        // 1 and 3 are the lighter ones, so the last petal and the first, which are neighbours,
        // share the darker pink.
        for (const Point p : {Point{86, 348}, {120, 308}, {150, 300}, {104, 286}, {66, 330}, {134, 344}})
            for (int i = 0; i < 5; ++i)
                disc(cr, p.x + std::cos(i * 1.257) * 8, p.y + std::sin(i * 1.257) * 8, 6.4,
                     rgb(i % 2 ? 0xf28aa8 : 0xe8607f));
        for (const Point p : {Point{86, 348}, {120, 308}, {150, 300}, {104, 286}, {66, 330}, {134, 344}})
            disc(cr, p.x, p.y, 3.4, gold);
        wire(cr, {{112, 240}, {112, 404}}, 2.4, rgb(0xd8b888));
    });
    // The rim is painted outside the clip, over the cut ends of the branch. The handle and the
    // fist follow in a `Clay` of their own, so they lie over the rim.
    ring(cr, fan, 10), ring(cr, fan, 5.5, rgb(0xb8303c));
    Clay front(cr);
    front.add(tube({{{112, 398, 0}, 6}, {{112, 440, 0}, 6}}), {}, rgb(0x8a3028), 2, {.gloss = 1});
    addHand(front, {Gesture::fist, false, true, hero.skin}, holding({112, 410}, {{0, 0}, 1.05, 180, 0, 78}), 3);
    front.draw(2.8);
}

constexpr Role kLadies[] = {
    {"貂蝉", {140, 124}, 70, diaoChan}, {"黄月英", {128, 192}, 112, huangYueying}, {"小乔", {152, 190}, 118, xiaoQiao}};

}  // namespace

// Returns a view of a constant table that lives as long as the program, so callers may keep the
// span.
std::span<const Role> ladies() {
    return kLadies;
}

}  // namespace art::inked
