/*
 * Paints single figures through cairo and lists them in kRoad, the table that roadCast hands out.
 * A painter fills in a Figure's face and frame, calls stand, and then works from the head, body
 * and shoulders that the figure holds. Solid parts gather in a clay and appear when that clay is
 * drawn, while fills, strokes and cel shapes go straight to cr, so what is painted before draw
 * lies behind the solids and what follows lies over them. Where a hand must close over something
 * flat, a second clay is drawn later. Larger depths are nearer to the viewer, y grows downwards,
 * and a lean of 0 points up.
 */
#include <algorithm>
#include <cmath>
#include <tuple>

#include "Air.h"
#include "Armour.h"
#include "Cast.h"
#include "Costume.h"
#include "Scenes.h"
#include "Trappings.h"

/// Soldiers and people of the road. No deed is told of them: a mood and what they carry make each.
namespace art::inked {
namespace {

// Shared by the spear shafts of recruit and guard and the sword grips of northerner and
// yellowTurban, so a change here shows on four figures.
const Color kLacquer = rgb(0x7a3420);

/// The army's red cloth.
void scarf(cairo_t* cr, const Figure& him, Color cloth) {
    const Stance& body = him.body;
    // The outline runs along the upper edge from left to right and returns below. It mirrors about
    // x = 0, and the third number, the depth, is greatest in the middle, where the cloth bulges
    // over the chest.
    const Line area = on(body, {{-46, -42, 10},
                                {-28, -22, 34},
                                {0, -12, 40},
                                {28, -22, 34},
                                {46, -42, 10},
                                {62, -8, 30},
                                {32, 22, 52},
                                {0, 30, 56},
                                {-32, 22, 52},
                                {-62, -8, 30}});
    // The shadow goes down before the cloth, which then hides it except for the rim pushed out by
    // 3 and 6.
    shadeUnder(cr, area, 3, 6);
    cel(cr, area, cloth, {6, {}, 3});
    for (const double side : {-1.0, 1.0})
        stroke(cr, on(body, {{side * 50, -18, 20}, {side * 28, 4, 44}, {side * 6, 12, 52}}, false), 3.4,
               darker(cloth, 0.5));
}

/// An arm as far as the wrist of a hand that stands so.
void sleeveTo(Clay& clay, const Figure& him, Side side, Space elbow, const Stance& hand, Color cloth, Color hem) {
    // The radii grow with the body, but the elbow is a place on the canvas and must be moved by
    // hand when the figure is. The sleeve ends 6 units deeper than the hand, so the hand comes out
    // in front of the cuff.
    const double s = him.body.size;
    reach(clay, {{him.shoulder(side), 32 * s}, {elbow, 29 * s, 4}, {{hand.at.x, hand.at.y, hand.depth - 6}, 18 * s, 8}},
          cloth, hem, side == Side::left ? 34 : 31, "");
}

/// An arm whose fist closes round something at its place.
void grip(Clay& clay, const Figure& him, Side side, Space elbow, const Stance& fist, Color cloth, Color hem) {
    const bool left = side == Side::left;
    // `fist` is the place of the thing that is held, and holding turns it into the stance of the
    // hand round it. Sleeve and hand both use that result; a sleeve led to `fist` itself would not
    // meet the wrist.
    const Stance hand = holding(fist, left);
    sleeveTo(clay, him, side, elbow, hand, cloth, hem);
    addHand(clay, {Gesture::fist, left, him.frame.woman, him.face.skin}, hand, left ? 36 : 33);
}

// `at` is the middle of the round belly, not the tip. The belly reaches 0.7 sizes down and to each
// side and the sharp tip 1.5 sizes up, so a size of 4.6 gives a tip 6.9 above `at` and a drop
// about 6.4 wide.
void drop(cairo_t* cr, Point at, double size, Color color = rgb(0xc4e8f4)) {
    const Line edge = closedCurve({{at.x, at.y - size * 1.5, sharp},
                                   {at.x + size * 0.7, at.y},
                                   {at.x, at.y + size * 0.7},
                                   {at.x - size * 0.7, at.y}});
    fill(cr, edge, color), disc(cr, at.x - size * 0.2, at.y, size * 0.24, rgb(0xffffff)), contour(cr, edge, 2);
}

void recruit(cairo_t* cr, const Hero& hero) {
    Figure him(cr);
    // Designated initialisers have to follow the order in which the face declares its fields, here
    // and in the other painters. A field that is left out keeps its default.
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0,
                .width = 1.04,
                .jaw = 0.9,
                .nose = 0.75,
                .tall = 0.95,
                .hook = -0.5,
                .slant = -1.2,
                .raise = 0.7,
                .open = 1.8,
                .pupil = 0.6,
                .lookX = 0.8,
                .lookY = -0.8,
                .smile = -0.7,
                .mouth = 0.8};
    him.face.marks = [](cairo_t* skin) {
        glow(skin, 0, 16, 12, rgb(0xd8402c).alpha(0.45));
        // The first entry fixes the element type for the whole list and the bare braces after it
        // take that type over, so its numbers must be written as doubles. The other lists of this
        // kind rely on the same rule.
        for (const auto& [x, y] : {std::pair{-24.0, 15.0},
                                   {-17.0, 18.0},
                                   {-28.0, 20.0},
                                   {-20.0, 23.0},
                                   {17.0, 18.0},
                                   {24.0, 15.0},
                                   {21.0, 22.0},
                                   {28.0, 20.0}})
            disc(skin, x, y, 1.1, rgb(0xa8643c));
    };
    him.frame = {.broad = 0.84, .deep = 0.95};
    him.weave = "";
    him.stand({166, 170}, 0.98, -17, -4, -16, -14, 0, 14);
    // Sinks the head 18 units between the shoulders once stand has placed both. It has to come
    // before addBust and the helmet, which work from him.head, and before `pot`, which copies its
    // values.
    him.head.at.y += 18;
    const Stance& head = him.head;
    him.addBust();
    // It was made for a bigger man.
    const Stance pot{head(2, 0, 0), head.size * 1.17, head.turn, head.up + 4, head.lean - 7};
    // The helmet stands on `pot`, 1.17 times as large as the head and tipped against it. The
    // tassel and the arrow are placed through `pot` as well, so they stay fixed to the helmet if
    // its tilt changes.
    helmet(him.clay, him.face, pot, hero.metal, hero.trim, hero.cloth);
    armour(him, hero.cloth, hero.metal, hero.cloth);
    // Both fists and the spear head are fitted to this line by number. From (148, 450) to (70, 92)
    // it passes x = 103 at y = 244 and x = 121 at y = 326, where the two grips are. It goes 78
    // across in 358 up, about 12 degrees to the left, hence the lean of -12 for the head. The
    // fists have depths 120 and 130 against 110 for the shaft, so they lie in front of it.
    him.clay.add(tube({{{148, 450, 110}, 5.4}, {{70, 92, 110}, 5}}), {}, bound(kLacquer, darker(kLacquer, 0.4)), 30,
                 {.gloss = 0.4});
    grip(him.clay, him, Side::right, {22, 356, 40}, {{103, 244}, 0.84, 180, -56, 50, 120}, hero.cloth, hero.metal);
    grip(him.clay, him, Side::left, {262, 372, 60}, {{121, 326}, 0.84, 180, -40, -92, 130}, hero.cloth, hero.metal);
    pauldron(him.clay, him, Side::right, hero.metal, hero.trim, 22);
    pauldron(him.clay, him, Side::left, hero.metal, hero.trim, 18);
    him.draw();
    tassel(cr, pot(0, -104, -8), 36, hero.plume, -0.7);
    // That was meant for his head.
    arrow(cr, pot(26, -58, 30), {268, 46}, kPaper);
    scarf(cr, him, hero.plume);
    // The two tails of the scarf start at one knot and part on the way down: x = -16 gives -12.8
    // halfway and -19.2 at the end. Different y values make one tail longer than the other.
    for (const auto& [x, y] : {std::pair{-16.0, 66.0}, {16.0, 58.0}})
        lock(cr, {him.body(0, 16, 58), him.body(x * 0.8, 40, 62), him.body(x * 1.2, y, 64)}, 22, hero.plume, 1);
    spearHead(cr, {{69, 96}, 1.15, 0, 0, -12}, kSteel);
    drop(cr, head(-30, -6, 34), 4.6), drop(cr, head(33, -12, 34), 4);
}

void guard(cairo_t* cr, const Hero& hero) {
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0.6,
                .jaw = 1.18,
                .chin = 1.2,
                .nose = 1.1,
                .brow = 1.6,
                .cheek = -0.4,
                .slant = 1.2,
                .open = 0.7,
                .lookX = 0.5,
                .smile = -0.9,
                .mouth = 0.45,
                .beard = 0.06};
    him.face.marks = [](cairo_t* skin) {
        const Line scar = curve({{-34, -14}, {-28, 8}, {-30, 26}});
        stroke(skin, scar, 5, rgb(0xa8443a)), stroke(skin, moved(scar, -0.8, 0), 2, rgb(0xf0b8a4));
    };
    him.frame = {.broad = 1.06};
    him.weave = "";
    him.stand({138, 136}, 0.94, -26, -8, 8, -34, 0, 10);
    const Stance& head = him.head;
    const Color wool = rgb(0x54445c);
    // Closes the gap at the neck with dark wool. It is painted at once, so the solids drawn later
    // cover whatever of it sticks out. Its place is a canvas number and does not follow stand.
    fill(cr, oval(166, 188, 16, 18), darker(wool, 0.5));
    him.addBust();
    helmet(him.clay, him.face, head, hero.metal, hero.trim, hero.cloth);
    armour(him, hero.cloth, hero.metal, hero.cloth);
    // The hand holds the spear at (40, 206) with depth 200, which is also the middle point of the
    // shaft in addSpear. The two have to move together.
    const Stance thrust = holding({{40, 206}, 0.88, 10, -16, 20, 200});
    pauldron(him.clay, him, Side::right, hero.metal, hero.trim, 40);
    him.draw();
    tassel(cr, head(0, -104, -8), 44, hero.plume, -0.5);
    scarf(cr, him, wool);
    beard(cr, head, kBlack, {.chin = 0, .lip = 7, .locks = 0});
    // The shaft is needed twice, once under the fist and the shield and once more over the
    // shield's rim. One lambda builds both, so the two drawings coincide to the point.
    const auto addSpear = [](Clay& clay) {
        clay.add(tube({{{-60, 160, 200}, 5}, {{40, 206, 200}, 5.4}, {{208, 282, 200}, 8}}), {},
                 bound(kLacquer, darker(kLacquer, 0.4)), 30, {.gloss = 0.4});
    };
    // The thrusting arm gets its own clay, drawn after the scarf and the beard, because it has to
    // pass in front of them.
    Clay arm(cr);
    addSpear(arm);
    sleeveTo(arm, him, Side::right, {-4, 350, 180}, thrust, hero.cloth, hero.trim);
    addHand(arm, {Gesture::fist, false, false, hero.skin}, thrust, 33);
    arm.draw(2.8);
    // A shield that has stood in the first row, and the spear over its rim.
    Clay front(cr);
    const Stance shield{{126, 382}, 1, 0, -72, 12, 100};
    // Each entry gives a place along the axis and two radii. Both ends have a radius of 0.1, which
    // closes the shape at the axis. The boss rises from -40 to about -24 and the dish then widens
    // to 122 at the rim.
    front.add(turned(smoothed({{-40, 0.1, 0.1},
                               {-39, 9, 9},
                               {-34, 18, 18},
                               {-26, 24, 24},
                               {-24, 30, 30},
                               {-18, 70, 70},
                               {-4, 112, 112},
                               {4, 122, 122},
                               {8, 0.1, 0.1}})),
              shield,
              [=](const Spot& spot) {
                  // Distance r and angle a round the axis choose the paint: boss inside 28 with an
                  // ink ring from 25, rim outside 102 with an ink ring up to 105, and rays in
                  // between.
                  const double r = std::hypot(spot.at.x, spot.at.z), a = std::atan2(spot.at.x, spot.at.z);
                  if (r < 28) return r > 25 ? kInk : hero.metal;
                  if (r > 102) {
                      // Measures how far a spot is from the nearest rivet on the circle of radius
                      // 112. Rivets sit where a * 3.5 is whole, about 22 in a full turn, since 3.5
                      // times 2 pi is 21.99. One such step is 112 / 3.5 = 32 units of arc, hence
                      // the factor 32. The next line inks a ring from 3.5 to 5.3 around that
                      // centre.
                      const double rivet = std::hypot((a * 3.5 - std::round(a * 3.5)) * 32, r - 112);
                      return r < 105 || std::abs(rivet - 4.4) < 0.9 ? kInk : hero.metal;
                  }
                  // Eight waves round the turn make sixteen rays of alternating colour, inked
                  // where the sine passes zero. The factor 8 must stay whole, or the pattern
                  // breaks where a jumps from pi to -pi. The r term twists the rays: from 28 to
                  // 102 the phase grows by 2.2, which turns them by 0.28 radians.
                  const double ray = std::sin(a * 8 + r * 0.03);
                  return std::abs(ray) < 0.1 ? kInk : ray > 0 ? hero.cloth : rgb(0x3c2426);
              },
              2, {.gloss = 0.6});
    front.draw(2.8);
    // Draws the spear again over the finished shield, clipped to x from 96 and y from 200 to 320.
    // The stretch between fist and point thus passes over the rim, while the fist at x = 40 lies
    // outside the clip and is not painted over.
    within(cr, {{96, 200}, {300, 200}, {300, 320}, {96, 320}}, [&] {
        Clay spear(cr);
        addSpear(spear);
        spear.draw(2.8);
    });
    // Depends on the shield's profile: -40 is its first entry, the tip of the boss.
    const Point boss = shield(0, -40, 0);
    bead(cr, boss.x, boss.y, 6, hero.metal);
    for (const Line& scar : {Line{{176, 306}, {200, 330}, {212, 358}}, Line{{60, 392}, {82, 402}, {98, 420}}})
        stroke(cr, curve(scar), 6), stroke(cr, moved(curve(scar), 1.4, 1.4), 2.4, rgb(0xe8a878));
    arrow(cr, {92, 352}, {50, 312}, kPaper);
    // The shaft ends here, running 168 across and 76 down from the fist, which is 114 degrees from
    // straight up. Coming last, the head covers the shaft's blunt end.
    spearHead(cr, {{208, 282}, 1.36, 0, 0, 114}, kSteel);
}

/// A knot of hair on the crown.
void topknot(Figure& one, Color tie) {
    // The knot is placed in the head's own units, so it follows every tilt. The paint keeps the
    // tie colour and the combed strands by value, because the clay is drawn after this function
    // has returned; call it before draw.
    one.clay.add(
        turned(smoothed({{-102, 0.1, 0.1, -18}, {-100, 12, 12, -18}, {-90, 18, 18, -18}, {-68, 15, 15, -16}})),
        one.head,
        [=, strands = combed(one.face.hair)](const Spot& spot) { return spot.along > 0.7 ? tie : strands(spot); }, 7,
        {});
}

/// A plait of three strands, bound at its end.
void plait(cairo_t* cr, const Line& along, double wide, Color hair, Color tie) {
    const Line line = curve(along);
    // Lobes follow one another every half width. `way` starts full, so the first one sits at the
    // very beginning of the line, and each later one waits until the gathered length reaches a
    // step again.
    const double step = wide * 0.5;
    double way = step, side = 1;
    for (std::size_t i = 1; i < line.size(); ++i) {
        const double x = line[i].x - line[i - 1].x, y = line[i].y - line[i - 1].y;
        way += std::hypot(x, y);
        if (way < step) continue;
        // The count restarts from zero and drops any excess, so the gaps can exceed a step by up
        // to one piece of the curve. Switching the side turns the next lobe 0.6 radians the other
        // way and sets it across the line, which makes the strands seem to cross.
        way = 0, side = -side;
        const double a = std::atan2(y, x) + side * 0.6;
        cel(cr, oval(line[i].x - side * y * 0.4, line[i].y + side * x * 0.4, wide * 0.52, wide * 0.34, a), hair,
            {2, {}, 2.2});
    }
    // Reads the last point, so the line must not be empty. Three hairs spread from it, the middle
    // one last and on top, and the bead then hides where they join the plait.
    const Point& end = line.back();
    for (const double x : {-5.0, 5.0, 0.0})
        lock(cr, {end, {end.x + x * 0.6, end.y + 9}, {end.x + x, end.y + 22}}, 8, hair, 0);
    bead(cr, end.x, end.y, wide * 0.38, tie);
}

/// Where a beard hangs from when the mouth is wide open.
Stance dropped(Stance head, double chin) {
    // `head` is a copy, so the figure's own head stays where it is. The move follows the face's
    // own downward axis, and a tilted head drops its chin at the same tilt.
    head.at = head(0, chin, 0);
    return head;
}

/// Folds that run out over a sleeve from the inner corner of its elbow; `towards` is 0 up and 90 to the right.
void crook(cairo_t* cr, Point corner, double length, double towards, Color cloth) {
    // Three folds fan out 34 degrees to either side of `towards`, with the middle one longest. A
    // length of 50 gives ends at 40, 50 and 35.
    for (const auto& [aside, share] : {std::pair{-34.0, 0.8}, {0.0, 1.0}, {34.0, 0.7}}) {
        // The fold below is drawn 100 long and the stance shrinks it to `length`. The stroke
        // widths are given outside the stance and stay the same for a short fold.
        const Stance way{corner, length / 100, 0, 0, towards + aside};
        const Line fold = curve(inPlace(way, {{0, -12}, {aside * 0.3, -55 * share}, {aside * 0.2, -100 * share}}));
        stroke(cr, moved(fold, 1.6, 1.6), 5, darker(cloth, 0.3)), stroke(cr, fold, 2.6, darker(cloth, 0.65));
    }
}

void northerner(cairo_t* cr, const Hero& hero) {
    const Color hair = rgb(0x5c3826), pelt = rgb(0x8a5a3c), fox = rgb(0xb8703a), leather = rgb(0x5c3a2c),
                red = rgb(0xc8382c);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = hair,
                .age = 0.7,
                .width = 1.1,
                .jaw = 1.14,
                .nose = 1.25,
                .brow = 1.8,
                .hook = 0.7,
                .slant = 1.8,
                .open = 1.4,
                .pupil = 0.6,
                .lookX = -0.4,
                .smile = -0.7,
                .mouth = 1.3,
                .beard = 0.7};
    him.face.marks = [](cairo_t* skin) {
        bared(skin, 21, 13);
        for (const double side : {-1.0, 1.0}) {
            stroke(skin, curve({{side * 10, 25}, {side * 21, 30}, {side * 27, 44}}), 3, rgb(0x6a3424));
            stroke(skin, curve({{side * 3, 2}, {side * 8, 6}, {side * 11, 13}}), 2.4, rgb(0x7a4430));
        }
    };
    him.frame = {.broad = 1.12, .deep = 1.1};
    him.weave = "";
    him.stand({158, 182}, 1.02, 18, -4, -10, 24, 0, 6);
    const Stance &head = him.head, &body = him.body;
    // The sabre has its own units: grip from 38 to -20, guard around -20, blade up to -250, which
    // is 265 on the canvas at size 1.06. It is painted flat before the solids, so the fist and the
    // head cover it. Change this one stance to move the whole weapon.
    const Stance sabre{{52, 92}, 1.06, 0, 0, 68};
    const auto cut = [&](const Line& shape) { return inPlace(sabre, shape); };
    const Line blade = closedCurve(
        cut({{-12, -22, sharp}, {-24, -120}, {-14, -250, sharp}, {16, -180}, {22, -100}, {11, -22, sharp}}));
    cel(cr, blade, kSteel, {6, {1, 1, 1, 0.9}, 3.2});
    honed(cr, blade, cut({{-12, -22}, {-24, -120}, {-12, -250}}), cut({{4, -34}, {8, -110}, {2, -180}}), kSteel);
    // The lower line is 16 wide and the lacquer on it 10, which leaves a rim of 3 on each side.
    // The lacquer also stops one unit earlier, so the rim closes at the end.
    wire(cr, cut({{0, 38}, {0, -20}}), 16), wire(cr, cut({{0, 37}, {0, -20}}), 10, kLacquer);
    cel(cr, cut({{-22, -26}, {22, -26}, {22, -16}, {-22, -16}}), kGold, {2, {}, 3});
    him.addBust();
    him.clay.add(
        cap(him.face, -40, 34, 9), head,
        [=](const Spot& spot) { return std::abs(std::fmod(spot.around * 6 + 0.5, 1.0) - 0.5) < 0.03 ? kInk : leather; },
        6, {.gloss = 0.3});
    armour(him, hero.cloth, hero.metal, hero.cloth);
    const Space elbow{26, 212, 60}, wrist{46, 122, 70};
    // The fist continues the line of the forearm and is then tipped 20 back, so the wrist looks
    // bent under the weight of the blade. Taking it from elbow and wrist keeps it right when
    // either is moved.
    Stance fist = following(elbow, wrist, 0.98, 0);
    fist.lean -= 20;
    reach(him.clay, {{him.shoulder(Side::right), 36}, {elbow, 30}, {wrist, 20, 6}}, hero.cloth, pelt, 31, "");
    addHand(him.clay, {Gesture::fist, false, false, hero.skin}, fist, 33);
    // (226, 372) lies on the torch's stick, which runs from (208, 438) to (256, 262). Just the
    // sleeve goes into this clay; the hand waits until the stick is painted.
    const Stance torch = holding({{226, 372}, 0.98, 180, -66, -70, 140}, true);
    sleeveTo(him.clay, him, Side::left, {318, 410, 60}, torch, hero.cloth, pelt);
    him.draw();
    crook(cr, {54, 188}, 50, 235, hero.cloth);
    fur(cr, on(head, {{-54, -54, 0}, {-42, -78, 16}, {0, -90, 20}, {42, -78, 16}, {54, -54, 0}}, false),
        on(head, {{-58, -26, 4}, {-48, -32, 40}, {0, -35, 60}, {48, -32, 40}, {58, -26, 4}}, false), fox, 12);
    fur(cr, on(body, {{-96, -2, 0}, {-50, -14, 20}, {0, 10, 50}, {50, -22, 20}, {96, -2, 0}}, false),
        on(body, {{-136, 50, 20}, {-70, 70, 60}, {0, 84, 66}, {70, 70, 60}, {136, 50, 20}}, false), pelt, 15);
    // The mouth is open, so the beard hangs 13 lower. The same 13 is passed to bared in the marks
    // above; change both together or the beard leaves the jaw.
    beard(cr, dropped(head, 13), hair, {.chin = 42, .wide = 30, .locks = 7, .wind = 12});
    // The plait starts at a point of the head, but its other points are canvas numbers. If the
    // head moves, the plait stretches instead of moving along.
    plait(cr, {head(-42, 36, 20), {104, 256}, {124, 298}, {164, 304}}, 22, hair, red);
    // The capital is to burn.
    const Stance stick{{256, 262}, 1, 0, 0, 15};
    // The head of the torch leans by 15 to match this stick, which goes 48 across in 176 up.
    // Moving one end calls for a new lean above and a new place for the hand.
    rod(cr, {{208, 438}, stick.at}, 17, 11, kWood);
    cel(cr,
        closedCurve(inPlace(stick, {{-13, 24, sharp}, {-22, -22, sharp}, {0, -28}, {22, -22, sharp}, {13, 24, sharp}})),
        leather, {6, {}, 3.2});
    for (const double y : {-10.0, 4.0, 16.0}) stroke(cr, inPlace(stick, {{-17, y + 4}, {17, y - 4}}), 3.4, fox);
    blaze(cr, stick(0, -16, 0), 88, 150, 18);
    shine(cr, stick(0, -50, 0), 130, rgb(0xffa040).alpha(0.4));
    // A clay of its own, drawn last, lets the fingers close over the stick. They also stay free of
    // the orange light, which is already on the canvas by then.
    Clay front(cr);
    addHand(front, {Gesture::fist, true, false, hero.skin}, torch, 36);
    front.draw();
}

/// Hemp has neither thread nor border.
void hempSleeve(Clay& clay, const std::vector<Hang>& arm, Color cloth, int part) {
    const Color hem = darker(cloth, 0.3);
    robeSleeve(clay, arm, {cloth, cloth, ""}, {hem, hem}, part);
}

/// Cloth that is drawn towards the belt, for the sheet that Figure::wear lays on the body.
void creases(cairo_t* sheet, Color cloth) {
    // `side` mirrors the folds, but the soft shadow beside each is shifted by 4 and 1 on both
    // halves alike, so the light comes from one direction across the whole coat.
    for (const double side : {-1.0, 1.0})
        for (const Line& fold : {Line{{side * 106, 58}, {side * 78, 96}, {side * 72, 142}},
                                 Line{{side * 104, 104}, {side * 92, 140}, {side * 70, 176}},
                                 Line{{side * 50, 120}, {side * 46, 150}, {side * 34, 178}}})
            stroke(sheet, moved(curve(fold), 4, 1), 9, darker(cloth, 0.22)),
                stroke(sheet, curve(fold), 3.4, darker(cloth, 0.6));
}

/// A hole that was mended, for the same sheet.
void patch(cairo_t* sheet, Point at, Color cloth) {
    const Line edge = {at, {at.x + 34, at.y - 5}, {at.x + 38, at.y + 36}, {at.x + 3, at.y + 40}};
    fill(sheet, edge, cloth);
    for (std::size_t i = 0; i < edge.size(); ++i) {
        // The remainder leads the last corner back to the first and so closes the seam.
        const Point &from = edge[i], &to = edge[(i + 1) % edge.size()];
        // Stitches are a quarter of an edge apart. The last is 0.15 before the corner and the
        // first of the next edge 0.1 after it, so the spacing stays nearly even round corners.
        for (const double t : {0.1, 0.35, 0.6, 0.85}) {
            const double x = from.x + (to.x - from.x) * t, y = from.y + (to.y - from.y) * t;
            wire(sheet, {{x - 3, y - 3}, {x + 3, y + 3}}, 2, kLinen);
        }
    }
}

void wearHemp(Figure& one, Color coat, Color collar, const std::function<void(cairo_t*)>& more) {
    // The order on the sheet is creases, then the collar over them, then whatever the caller adds.
    // The callback borrows the parameters by reference, so it has to run before this function
    // returns.
    one.wear(coat, 0.2, [&](cairo_t* sheet) {
        creases(sheet, coat);
        // The wearer's left side lies on top.
        for (const Line& edge : {Line{{-44, -24}, {-22, 34}, {6, 84}}, Line{{44, -24}, {22, 34}, {-70, 236}}})
            rod(sheet, curve(edge), 29, 22, collar);
        // Runs last, so that patches and belts cover both folds and collar. It is called without a
        // test and must hold a function, as an empty one throws.
        more(sheet);
    });
}

void yellowTurban(cairo_t* cr, const Hero& hero) {
    const Color yellow = rgb(0xecb92e), coat = rgb(0x8c6a35);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0.35,
                .width = 1.1,
                .jaw = 1.2,
                .chin = 1.15,
                .nose = 1.2,
                .brow = 1.7,
                .hook = -0.5,
                .slant = 1.2,
                .open = 1.3,
                .pupil = 0.7,
                .lookX = -0.3,
                .smile = -0.2,
                .mouth = 1.2,
                .beard = 0.35};
    him.frame = {.broad = 1.02, .deep = 1.04};
    him.weave = "";
    stepBack(cr, 0.98, 141);
    him.stand({116, 172}, 0.94, 20, -4, -12, 34, 0, -16);
    const Stance& head = him.head;
    // The loose ends of the turban are painted before the solids and so come out from behind the
    // head. Each starts at the same point of the head and ends at its own place on the canvas.
    for (const auto& [x, y] : {std::pair{300.0, 130.0}, {290.0, 176.0}})
        lock(cr, {head(40, -44, -10), {206, y - 26}, {250, y + 6}, {x, y}}, 26, yellow, 1);
    const Stance sabre{{222, 74}, 1, 0, 0, -84};
    // Within this painter the lambda hides the free function `on` that other painters use with a
    // body or head. Here `on` means a shape in the sabre's own units.
    const auto on = [&](const Line& shape) { return inPlace(sabre, shape); };
    const Line blade =
        closedCurve(on({{-9, -22, sharp}, {-13, -100}, {-28, -206, sharp}, {24, -150}, {12, -22, sharp}}));
    for (const double y : {20.0, 50.0})
        lock(cr, {{240, 76}, {258, 74 + y * 0.3}, {272, 64 + y}, {294, 78 + y}}, 13, rgb(0xc8382c), 1);
    wire(cr, on({{0, 30}, {0, -20}}), 14), wire(cr, on({{0, 29}, {0, -20}}), 9, kLacquer);
    cel(cr, blade, kSteel, {6, {1, 1, 1, 0.9}, 3.2});
    honed(cr, blade, on({{13, -22}, {24, -150}, {-26, -206}}), on({{-2, -34}, {-4, -110}, {-10, -170}}), kSteel);
    cel(cr, on({{-19, -24}, {19, -24}, {19, -15}, {-19, -15}}), kGold, {2, {}, 3});
    him.addBust();
    him.clay.add(cap(him.face, -34, 14, 10), head,
                 [=](const Spot& spot) {
                     // Ink lines follow the folds of the wound cloth. The x term shifts the phase,
                     // so they slant instead of running level: about 63 units sideways moves the
                     // pattern by one line.
                     return std::abs(std::sin(spot.along * 9 + spot.at.x * 0.05)) < 0.14 ? darker(yellow, 0.4) : yellow;
                 },
                 6, {});
    him.wear(coat, 0.2, [&](cairo_t* sheet) {
        const Line open = closedCurve({{-40, -30, sharp}, {-30, 60}, {0, 170, sharp}, {30, 60}, {40, -30, sharp}});
        // The clip keeps the muscles inside the opening. The yellow band follows afterwards, laid
        // over its edge, and hides the cut.
        within(sheet, open, [&] { fill(sheet, open, hero.skin), muscles(sheet, hero.skin); });
        ring(sheet, open, 16), ring(sheet, open, 10, yellow);
        creases(sheet, coat);
        patch(sheet, {-84, 118}, darker(yellow, 0.3)), patch(sheet, {76, 136}, rgb(0x5a6a58));
        // The belt is filled after the creases and patches to cover their lower ends. It starts at
        // 176, just under the tip of the opening at 170, so the point of the band tucks in behind
        // it.
        fill(sheet, {{-160, 176}, {160, 176}, {160, 226}, {-160, 226}}, yellow);
        for (const double y : {176.0, 192.0, 210.0, 226.0}) wire(sheet, {{-160, y}, {160, y}}, 3);
    });
    const Space far = him.shoulder(Side::left), near = him.shoulder(Side::right), elbow{282, 212, 10},
                wrist{238, 120, 20};
    Stance fist = following(elbow, wrist, 0.9, 0);
    fist.lean += 10;
    // The bare arm runs from shoulder to wrist and the sleeve is put round it afterwards, ending
    // at 0.72 of the upper arm. Its radii of 33 to 30 have to stay above the arm's 27, or skin
    // would show through the cloth.
    bareLimb(him.clay, far, elbow, wrist, 27, hero.skin, 22);
    const Brocade hemp{coat, coat, ""};
    const Border hem{yellow, yellow, 0.12};
    robeSleeve(him.clay, {{far, 33}, {onWay(far, elbow, 0.4), 31}, {onWay(far, elbow, 0.72), 30}}, hemp, hem, 24);
    him.clay.add(tube({{onWay(elbow, wrist, 0.45), 19}, {onWay(elbow, wrist, 0.93), 16}}), {}, yellow, 25,
                 {.folds = {5, 0, 1}});
    addHand(him.clay, {Gesture::fist, true, false, hero.skin}, fist, 27);
    // The other hand reaches for whoever looks.
    const Space bend{-2, 372, 70}, grab{36, 304, 90};
    bareLimb(him.clay, near, bend, grab, 28, hero.skin, 26);
    // This sleeve passes the elbow and stops at 0.46 of the forearm. The extra point at 0.86 keeps
    // the cloth straight until just before the bend.
    robeSleeve(him.clay, {{near, 34}, {onWay(near, bend, 0.86), 30}, {bend, 29}, {onWay(bend, grab, 0.46), 27}}, hemp,
               hem, 28);
    const Gesture claw{{{14, 50, 34, 11}, {10, 48, 34, 3}, {12, 50, 34, -8}, {16, 52, 32, -20}},
                       {{{32, -24, 9}, {45, -37, 17}, {45, -48, 29}}}};
    addHand(him.clay, {claw, false, false, hero.skin}, {{grab.x, grab.y}, 0.9, -24, -8, 22, 92}, 26);
    him.draw();
    unlit(cr, oval(60, 250, 60, 60));
    // Holy water and a charm, and no blade will hurt you.
    const Point pin = him.body(64, 62, 56);
    // The charm's origin is the pin, so changing the lean swings the paper about it. Paper and
    // signs share this stance; from -4 to 66 at size 1.2 the paper is 84 long.
    const Stance charm{pin, 1.2, 0, 0, -26};
    const Line paper = inPlace(charm, {{-15, -4}, {15, -4}, {14, 66}, {-14, 66}});
    shadeUnder(cr, paper, 5, 5), cel(cr, paper, rgb(0xf4d060), {4, {}, 3});
    for (const Line& sign : {Line{{-8, 9}, {8, 8}}, Line{{-6, 16}, {6, 15}}, Line{{-9, 23}, {9, 22}},
                             Line{{0, 4}, {0, 30}}, Line{{-8, 34}, {8, 33}, {-7, 44}, {8, 45}, {-5, 58}, {8, 59}}})
        wire(cr, inPlace(charm, sign), 3, rgb(0xb8281c));
    bead(cr, pin.x, pin.y, 4, rgb(0xc8382c));
}

void peasant(cairo_t* cr, const Hero& hero) {
    const Color coat = rgb(0x6c8478), straw = rgb(0xc88c40), print = rgb(0x4a6c9c);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0.75,
                .width = 1.02,
                .nose = 1.15,
                .cheek = -0.3,
                .slant = -2,
                .raise = 0.6,
                .open = 1.6,
                .pupil = 0.62,
                .lookX = -0.25,
                .smile = -0.9,
                .mouth = 1.1};
    him.frame = {.broad = 0.98};
    him.weave = "";
    him.stand({156, 158}, 0.94, -16, 8, 10, -10, 0, -6);
    const Stance& head = him.head;
    // His hat hangs on his back, all that he could save behind his shoulder.
    Clay back(cr);
    back.add(turned({{-40, 0.1, 0.1}, {-38, 8, 8}, {0, 112, 112}, {4, 112, 112}}), {{186, 222}, 0.86, 0, 78, 0, -160},
             [=](const Spot& spot) {
                 // Two patterns make the straw: fine streaks round the turn and a narrow dark ring
                 // at each eighth of the way along the profile. The hat has its own clay, drawn
                 // first, so it stays behind the man.
                 return std::sin(spot.around * 300) > 0.6 || std::fmod(spot.along * 8, 1.0) < 0.12 ? darker(straw, 0.3)
                                                                                                   : straw;
             },
             40, {});
    back.draw(2.6);
    // The end of the carrying pole and the knot of the sack. Sack, pole and the bead that covers
    // the knot are all placed from it, so the load can be moved here.
    const Point end{272, 138};
    const Stance sack{end, 1.08, 0, 0, -6};
    // Paints a piece and also returns its closed outline. The two ears of the knot need just the
    // painting, while the belly's outline is used again to clip the print.
    const auto cloth = [&](const Line& shape) {
        const Line line = closedCurve(inPlace(sack, shape));
        cel(cr, line, print, {10, {}, 3.2});
        return line;
    };
    cloth({{0, 0, sharp}, {-34, -8}, {-46, -34, sharp}, {-16, -26}, {0, 0, sharp}});
    cloth({{0, 0, sharp}, {12, -30}, {38, -40, sharp}, {30, -12}, {0, 0, sharp}});
    const Line belly =
        cloth({{-10, 0, sharp}, {-44, 30}, {-54, 76}, {-26, 112}, {20, 114}, {52, 84}, {44, 34}, {10, 0, sharp}});
    within(cr, belly, [&] {
        for (int i = 0; i < 14; ++i) {
            // Four flowers to a row, 28 apart, rows 26 apart, and odd rows shifted by 14. For i =
            // 5 that is column 1 of row 1: x = -44 + 28 + 14 = -2 and y = 52. Fourteen flowers
            // leave two for the fourth row, and the clip cuts those that cross the edge.
            const Point at = sack(-44 + i % 4 * 28.0 + i / 4 % 2 * 14, 26 + i / 4 * 26.0, 0);
            for (int leaf = 0; leaf < 5; ++leaf)
                disc(cr, at.x + std::cos(leaf * 1.257) * 4.4, at.y + std::sin(leaf * 1.257) * 4.4, 2.5, kLinen);
        }
    });
    for (const double x : {-30.0, -8.0, 24.0})
        stroke(cr, curve(inPlace(sack, {{x * 0.1, 4}, {x * 0.7, 22}, {x, 56}})), 3.4, darker(print, 0.6));
    him.addBust();
    comb(him, -40, 20, 6);
    topknot(him, coat);
    wearHemp(him, coat, darker(coat, 0.35), [&](cairo_t* sheet) { patch(sheet, {-88, 84}, darker(coat, 0.3)); });
    him.clay.add(tube({{{194, 386, 110}, 6}, {{end.x + 4, end.y - 12, 60}, 6}}), {}, bound(kWood, darker(kWood, 0.4)),
                 30, {.gloss = 0.4});
    const Space near = him.shoulder(Side::right), far = him.shoulder(Side::left);
    const Stance grasp = holding({{211, 336}, 0.92, 180, -50, -67, 130}, true);
    // The bare arm is built whole and the sleeve covers its upper part; the cloth's radii of 30
    // and more leave room for the 26 of the arm.
    bareLimb(him.clay, far, {300, 384, 50}, {grasp.at.x, grasp.at.y, 120}, 26, hero.skin, 33);
    hempSleeve(him.clay, {{far, 32}, {{272, 326, 30}, 31}, {{294, 374, 46}, 30}}, coat, 34);
    addHand(him.clay, {Gesture::fist, true, false, hero.skin}, grasp, 33);
    const Space shoulder{44, 212, 24}, elbow{20, 172, 40}, wrist{98, 112, 90};
    bareLimb(him.clay, shoulder, elbow, wrist, 24, hero.skin, 36);
    hempSleeve(him.clay, {{near, 32}, {{46, 222, 20}, 32}, {{26, 184, 34}, 29}}, coat, 38);
    him.draw();
    bead(cr, end.x, end.y, 12, print);
    // The chin beard hangs from the lowered jaw. The moustache below uses the head as it is,
    // because the upper lip does not move when the mouth opens.
    beard(cr, dropped(head, 10), kBlack, {.chin = 20, .wide = 10, .locks = 3});
    beard(cr, head, kBlack, {.chin = 0, .lip = 8, .locks = 0});
    // These are canvas numbers and not points of the head. If stand changes, the towel has to be
    // shifted by hand, and the right hand that touches it too.
    const Line towel = closedCurve({{104, 92, sharp},
                                    {140, 86},
                                    {176, 96, sharp},
                                    {168, 122},
                                    {132, 128},
                                    {112, 150},
                                    {108, 196, sharp},
                                    {92, 186},
                                    {76, 192, sharp},
                                    {88, 140}});
    shadeUnder(cr, towel, 4, 6);
    cel(cr, towel, kLinen, {7, {}, 3});
    for (const Line& fold : {Line{{98, 134}, {94, 160}, {92, 182}}, Line{{112, 124}, {138, 116}, {164, 114}}})
        stroke(cr, curve(fold), 3, darker(kLinen, 0.5));
    // The raised arm is built a second time from the same three points, because here it must lie
    // over the towel painted after the first. grown is given the line from elbow to shoulder, the
    // stretch where the new arm meets the one already there.
    Clay hand(cr);
    bareLimb(hand, shoulder, elbow, wrist, 24, hero.skin, 2);
    addHand(hand, {Gesture::offer, false, false, hero.skin}, {{98, 112}, 0.78, 190, -14, 66, 100}, 2);
    grown(cr, hand, {{elbow.x, elbow.y}, {shoulder.x, shoulder.y}}, 42);
    for (const auto& [x, y, size] : {std::tuple{-30.0, 16.0, 4.4}, {31.0, 24.0, 4.0}}) drop(cr, head(x, y, 40), size);
}

void messenger(cairo_t* cr, const Hero& hero) {
    const Color coat = rgb(0x4f6f8c), red = rgb(0xc8382c), leather = rgb(0xa06a3a);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0.05,
                .nose = 0.9,
                .slant = -0.8,
                .raise = 0.8,
                .open = 1.3,
                .lookX = 0.3,
                .mouth = 1};
    him.frame = {.broad = 0.92};
    // He has run all night.
    him.face.marks = [&](cairo_t* skin) {
        // `red` is borrowed by reference, which holds because it lives to the end of the painter,
        // beyond him.draw.
        for (const double side : {-1.0, 1.0}) glow(skin, side * 27, 18, 15, red.alpha(0.5));
    };
    stepBack(cr, 0.98, 160);
    him.stand({150, 168}, 0.94, -23, 4, 14, -30, 0, 27);
    const Stance& head = him.head;
    // His bag can't keep up, nor what is in it.
    for (const auto& [x, y, lean] : {std::tuple{18.0, 138.0, -32.0}, {48.0, 134.0, 12.0}}) {
        const Stance roll{{x, y}, 1, 0, 0, lean};
        cel(cr, inPlace(roll, {{-9, -34}, {9, -34}, {9, 34}, {-9, 34}}), kPaper, {4, {}, 3});
        wire(cr, inPlace(roll, {{-9, -6}, {9, -6}}), 6, red);
    }
    const Stance bag{{36, 204}, 0.9, 0, 0, -16};
    // The scrolls are on the canvas already, so the bag hides their lower ends. The flap is a
    // second shape that meets the bag at y = -30 and stands up from there, as if thrown open by
    // the running.
    cel(cr, closedCurve(inPlace(bag, {{-40, -30, sharp}, {40, -30, sharp}, {44, 30}, {0, 42}, {-44, 30}})), leather,
        {8, {}, 3.2});
    cel(cr, closedCurve(inPlace(bag, {{-42, -30, sharp}, {-50, -62}, {0, -54}, {50, -66}, {42, -30, sharp}})),
        darker(leather, 0.25), {5, {}, 3});
    bead(cr, bag(0, 4, 0).x, bag(0, 4, 0).y, 5, kGold);
    for (const double y : {0.0, 24.0})
        lock(cr, {head(-36, -40, -20), {70, 70 + y}, {36, 80 + y}, {-4, 40 + y * 2}}, 20, red, 1);
    him.addBust();
    him.clay.add(hair(him.face, -40, 20, 2, 0), head, banded(combed(kBlack), red, 7), 6, {});
    topknot(him, red);
    wearHemp(him, coat, darker(coat, 0.35), [&](cairo_t* sheet) {
        fill(sheet, {{-160, 158}, {160, 158}, {160, 200}, {-160, 200}}, red);
        for (const double y : {172.0, 186.0}) stroke(sheet, {{-160, y}, {160, y}}, 3, darker(red));
        for (const double y : {158.0, 200.0}) wire(sheet, {{-160, y}, {160, y}}, 3.4);
    });
    // The strap pulls at his shoulder, so he holds on to it.
    const Space pull{112, 322, 120}, back{8, 392, 60};
    // The strap starts behind the shoulder at depth -70, comes over it and down the front. At
    // (112, 322, 120), the same point as `pull`, it narrows from 13 to 10 because the fist
    // squeezes it there. Change both places together.
    him.clay.add(tube({{{46, 220, -70}, 13},
                       {{64, 203, -10}, 13},
                       {{78, 226, 60}, 13},
                       {{92, 262, 104}, 12},
                       {{112, 322, 120}, 10},
                       {{138, 372, 110}, 13},
                       {{170, 436, 90}, 14}},
                      0.3),
                 {},
                 [=](const Spot& spot) {
                     // Finds the distance to the nearest of the lines where around * 4 is whole.
                     // The second condition lets the thread show for 0.6 of each step along the
                     // strap, which makes dashes instead of a solid seam.
                     const double seam = std::abs(spot.around * 4 - std::round(spot.around * 4));
                     const bool thread = seam < 0.07 && std::fmod(spot.along * 34, 1.0) < 0.6;
                     return thread ? kLinen : leather;
                 },
                 30, {});
    const Stance fist = holding(following(back, pull, 0.88, 180));
    reach(him.clay, {{him.shoulder(Side::right), 32}, {back, 28, 4}, {{fist.at.x, fist.at.y, 112}, 17, 8}}, coat, red,
          31);
    addHand(him.clay, {Gesture::fist, false, false, hero.skin}, fist, 33);
    // Whoever lifts an arm lifts its shoulder.
    Space raised = him.shoulder(Side::left);
    // `raised` is a copy, so the lift bears on this arm's sleeve and leaves the body's own
    // shoulder where it was.
    raised.x += 8, raised.y -= 4;
    const Space elbow{272, 262, 74};
    const Stance hand = holding({{252, 158}, 0.94, 180, -60, -72, 110}, true);
    reach(him.clay, {{raised, 36}, {elbow, 28}, {{hand.at.x, hand.at.y + 4, 90}, 18, 6}}, coat, red, 34);
    addHand(him.clay, {Gesture::fist, true, false, hero.skin}, hand, 36);
    // Bamboo slips, rolled up, tied and sealed.
    const Stance letter{{252, 158}, 1, 0, -16, 18, hand.depth + 6};
    him.clay.add(turned({{-116, 0.1, 0.1}, {-116, 14, 14}, {36, 14, 14}, {36, 0.1, 0.1}}), letter,
                 [=](const Spot& spot) {
                     // On the flat upper end the distance from the axis makes rings, about three
                     // within the radius of 14, like the turns of a roll. On the side the same
                     // formula makes gaps between slips. The ties are tested before the colour is
                     // chosen, so they cross the gaps unbroken.
                     const double slip =
                         std::fmod(spot.at.y < -115 ? std::hypot(spot.at.x, spot.at.z) / 4.6 : spot.around * 22, 1.0);
                     for (const double y : {-98.0, -44.0, 22.0})
                         if (std::abs(spot.at.y - y) < 3.4) return red;
                     return slip < 0.16 ? rgb(0x6a5428) : rgb(0xd8c07a);
                 },
                 38, {.fold = 2});
    him.draw();
    // y = -71 is midway between the ties at -98 and -44, and 14 is the radius of the roll, so the
    // seal sits on its surface.
    const Point seal = letter(0, -71, 14);
    bead(cr, seal.x, seal.y, 10, red);
    crook(cr, {257, 243}, 28, 125, coat);
    stroke(cr, curve({{157, 236}, {162, 256}, {172, 281}, {188, 299}}), 3, darker(coat, 0.7));
    drop(cr, head(-32, -10, 32), 5), drop(cr, head(-30, 34, 32), 4.4);
}

void clerk(cairo_t* cr, const Hero& hero) {
    const Color silk = rgb(0xa8456c), gold = rgb(0xe8bc58), red = rgb(0xd83428);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = kBlack,
                .iris = rgb(0x6a3a24),
                .woman = true,
                .age = 0.1,
                .raise = 0.7,
                .open = 1.05,
                .wink = 0,
                .smile = 1.2,
                .mouth = 0.5,
                .lips = rgb(0xc8303a)};
    her.frame = {.woman = true};
    her.stand({164, 142}, 1.1, 12, 2, 14, -12, 0, -6);
    const Stance& head = her.head;
    her.clay.add(loop({0, -98, -18}, 22, 24, 11), head, combed(kBlack), 8, {});
    her.addBust();
    comb(her, -40, 30, 6);
    her.clay.add(tube({{{-52, -84, -10}, 2.6}, {{52, -90, -10}, 2.6}}), head, gold, 9, {.gloss = 1});
    robe(her, {silk, lighter(silk, 0.3), "flowers", 32}, 0.3, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 18); });
    // The lantern is lit: come in, there is room.
    her.clay.add(tube({{{54, 190, 130}, 2}, {{54, 230, 130}, 2}}), {}, kBlack, 3, {});
    // The profile is the same above and below the middle. Its top is 50 over the centre at y =
    // 272, so at 222, and the cord reaches down to 230 and ends inside the lantern without a gap.
    her.clay.add(turned(smoothed({{-50, 0.1, 0.1},
                                  {-49, 16, 16},
                                  {-42, 18, 18},
                                  {-40, 24, 24},
                                  {-20, 43, 43},
                                  {0, 48, 48},
                                  {20, 43, 43},
                                  {40, 24, 24},
                                  {42, 18, 18},
                                  {49, 16, 16},
                                  {50, 0.1, 0.1}})),
                 {{53, 272}, 1, 0, 0, -4, 140},
                 [=](const Spot& spot) {
                     if (std::abs(spot.at.y) > 40) return gold;
                     const double rib = std::fmod(spot.around * 16, 1.0);
                     // The glow is measured in x and y without depth, so its bright middle faces
                     // the viewer. The limit is needed because a spot 43 across and 20 up is 47
                     // away, more than the 46 at which the mix is full.
                     return rib < 0.1 ? darker(red, 0.4)
                                      : mix(rgb(0xffd070), red, std::min(1.0, std::hypot(spot.at.x, spot.at.y) / 46));
                 },
                 2, {.shadeAt = -1});
    const Stance grasp = holding({{54, 188}, 0.86, 180, -50, 20, 140});
    // Both sleeves start from canvas numbers and not from the figure's shoulders, so they have to
    // be shifted by hand when stand changes. The far end of this one takes its x and y from the
    // hand on the cord.
    reach(her.clay, {{{104, 262, 20}, 25, 6}, {{22, 324, 40}, 24, 10}, {{grasp.at.x, grasp.at.y, 80}, 17, 40}}, silk,
          gold, 4, "flowers");
    addHand(her.clay, {Gesture::fist, false, true, hero.skin}, grasp, 8);
    reach(her.clay, {{{214, 264, 20}, 25, 6}, {{282, 346, 40}, 24, 10}, {{256, 258, 90}, 17, 44}}, silk, gold, 14,
          "flowers");
    addHand(her.clay, {Gesture::relaxed, true, true, hero.skin}, {{256, 256}, 0.92, -30, 0, 4, 110}, 18);
    her.draw();
    for (int i = 0; i < 4; ++i) {
        // The beads start near the right end of the hairpin and step down by canvas y, so they
        // hang straight however the head tilts. The name hides the function drop inside this loop.
        const Point drop = head(50, -82, -10);
        bead(cr, drop.x, drop.y + i * 8, 3.6, i == 3 ? red : gold);
    }
    // Painted last and centred on the lantern, so its light also falls on the face, the hands and
    // the robe.
    shine(cr, {52, 272}, 110, rgb(0xffc060).alpha(0.4));
}

// The point in each row of a painter above is close to the one that painter gives to stand, such
// as (162, 164) beside (166, 170) for recruit; keep them in step when a figure moves. Rows without
// a scene leave that last field at its default.
constexpr Role kRoad[] = {{"新兵", {162, 164}, 92, recruit, sceneHost},
                          {"士兵", {143, 128}, 90, guard, sceneHost},
                          {"西凉兵", {152, 188}, 100, northerner, sceneRiders},
                          {"黄巾贼", {125, 177}, 86, yellowTurban, sceneWalls},
                          {"百姓", {156, 152}, 90, peasant, sceneHost},
                          {"信使", {138, 166}, 88, messenger, sceneWalls},
                          {"女官", {162, 146}, 106, clerk},
                          {"绵羊", {146, 184}, 130, drawSheep}};

}  // namespace

// The span looks at a constant table that lasts as long as the program, so callers may keep it and
// have nothing to free. The order is that of the rows.
std::span<const Role> roadCast() {
    return kRoad;
}

}  // namespace art::inked
