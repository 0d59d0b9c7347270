/*
 * Paints eight portraits with cairo and hands them out as a read-only table that ties each name to
 * its painter and its scene. Every painter builds one Figure, fills in its face, poses it with
 * stand, then gathers solids in him.clay until him.draw() puts them on the page. The order of
 * calls is the layering: strokes sent straight to cr before that draw lie behind the figure, later
 * ones lie over it, and some painters put the nearer arms in a second Clay for the same reason.
 * Points made through head(x, y, z) move with the pose, while bare numbers are page coordinates
 * and stay put, so a changed pose means moving those by hand.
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

namespace art::inked {
namespace {

void zhangFei(cairo_t* cr, const Hero& hero) {
    const Color black = rgb(0x221a20), leather = rgb(0x5a3a2e), steel = rgb(0x6a7686), bronze = rgb(0xb8823c);
    Figure him(cr);
    // The assignment replaces the whole face, so marks has to be set after it or it would be lost.
    // Fields that are not named keep their defaults. C++ wants designators in the order of
    // declaration, so a new field must go into its proper place in the list and not simply at the
    // end.
    him.face = {.skin = rgb(0xc8845a),
                .hair = black,
                .age = 0.4,
                .width = 1.14,
                .jaw = 1.25,
                .chin = 1.3,
                .nose = 1.25,
                .brow = 1.9,
                .cheek = 0.4,
                .slant = 1,
                .open = 1.5,
                .pupil = 0.74,
                .smile = -0.25,
                .mouth = 2,
                .beard = 1};
    // The callback draws on the context it is handed, in the face's own units with x = 0 on the
    // middle line. That is why a factor of -1 or 1 is enough to mirror a fold.
    him.face.marks = [](cairo_t* face) {
        // Rage folds the nose and swells a vein.
        for (const double side : {-1.0, 1.0})
            for (const double y : {4.0, 9.0})
                stroke(face, curve({{side * 3, y}, {side * 8, y + 2}, {side * 12, y + 7}}), 2, rgb(0x6a3020));
        stroke(face, curve({{22, -34}, {18, -27}, {24, -22}, {20, -16}}), 2.6, rgb(0x9a4a34));
    };
    him.frame = {.broad = 0.58, .deep = 1.1};
    him.stand({144, 168}, 1.3, 8, 4, -9, 8, 0, -4);
    him.resizeHead(1.46);
    const Stance& head = him.head;
    // Hair and beard stand off like a porcupine's quills.
    for (int i = 0; i < 17; ++i) {
        // The angle runs from -0.3 to 3.46 radians, and the test below keeps i = 2 to 14 (0.17 to
        // 2.99), so thirteen quills fan over the upper half and none points down. The length
        // cycles through 76, 88 and 100 because i % 3 is taken before the multiplication, which
        // gives the ragged edge.
        const double a = -0.3 + i * 0.235, r = 76 + i % 3 * 12;
        // Root and tip share one angle but use ellipses of different size, the outer one higher
        // than wide: for r = 76 the tip lies 128 across and 142 up. The sine is subtracted because
        // y grows downwards on the page.
        const Point root{head.at.x + std::cos(a) * 40, head.at.y + 20 - std::sin(a) * 60},
            end{head.at.x + std::cos(a) * (r + 52), head.at.y + 20 - std::sin(a) * (r + 66)};
        if (a > 0.1 && a < 3.05) lock(cr, {root, {(root.x + end.x) / 2, (root.y + end.y) / 2 - 6}, end}, 40, black, 2);
    }
    him.addBust();
    comb(him, -34, 0, 4);
    armour(him, leather, steel, hero.trim, 10, 16);
    pauldron(him.clay, him, Side::right, steel, bronze, 6);
    pauldron(him.clay, him, Side::left, steel, bronze, 6);
    him.draw();
    fur(cr, {{78, 296}, {112, 312}, {148, 318}, {186, 312}, {222, 294}},
        {{16, 356}, {84, 384}, {148, 392}, {214, 382}, {282, 352}}, rgb(0x8a5a38), 12);
    // A chain between two bosses holds the pelt.
    const Line chain = curve({{96, 340}, {124, 364}, {152, 368}, {180, 362}, {206, 338}});
    // Writing i + 2 < size instead of subtracting from the unsigned size keeps a very short line
    // from wrapping round to a huge bound. The step of 3 is odd, so i % 2 changes at each link (0,
    // 3, 6, ...) and the tilt alternates between -0.3 and 0.9. An even step would tilt all links
    // the same way.
    for (std::size_t i = 0; i + 2 < chain.size(); i += 3)
        ring(cr, oval(chain[i].x, chain[i].y, 6.4, 4.6, i % 2 ? 0.9 : -0.3), 5),
            ring(cr, oval(chain[i].x, chain[i].y, 6.4, 4.6, i % 2 ? 0.9 : -0.3), 2.4, bronze);
    // The bosses sit on the two ends of the chain, at x 96 and 206, and are drawn after it so that
    // they cover the first and last links. If the curve of the chain moves, these numbers have to
    // follow.
    for (const double x : {96.0, 206.0})
        bead(cr, x, 339, 13, bronze), ring(cr, oval(x, 339, 8, 8), 2, darker(bronze, 0.5)),
            bead(cr, x, 339, 4, rgb(0xd8302a));
    // The points are in head units and bulge forward in the middle, from depth 22 at the temples
    // to 53 at the brow, so the band wraps round the forehead and turns with the head.
    const auto band = on(head, {{-40, -30, 22}, {-22, -34, 46}, {0, -35, 53}, {22, -34, 46}, {40, -30, 22}}, false);
    rod(cr, band, 19, 13, rgb(0xb8282c));
    // The sides are deliberately out of order: later locks cover earlier ones, so a sorted list
    // would make the beard overlap like shingles in one direction.
    for (const double side : {-1.0, 0.6, -0.6, 0.2, 1.0, -0.2}) {
        // Roots follow the jaw. At side = 1 the root is head(32, 38, 12), up by the cheek, and at
        // side = 0.2 it is head(6.4, 70, 29.6), low and further forward. The tips fan out by up to
        // 62 to each side.
        const Point root = head(side * 32, 78 - std::abs(side) * 40, 34 - std::abs(side) * 22);
        lock(cr, {root, {root.x + side * 30, root.y + 36}, {root.x + side * 62, root.y + 66 - std::abs(side) * 26}}, 40,
             black, 2);
    }
    for (const double side : {-1.0, 1.0})
        hank(
            cr,
            {{{head(side * 2, 31, 52), head(side * 18, 33, 48), head(side * 36, 24, 34), head(side * 60, 2, 16)}, 15},
             {{head(side * 2, 32, 52), head(side * 18, 37, 48), head(side * 38, 32, 34), head(side * 64, 16, 16)}, 15}},
            black);
    // Whoever stands before him gets wet, then hurt.
    const Point mouth = head(0, 50, 52);
    // Each row is an angle in radians, a distance from the mouth and a width. The first row fixes
    // the tuple type for the whole list, so its numbers need their decimal point: with a plain 78
    // that column would become int and cut off fractions in the other rows.
    for (const auto& [turn, from, wide] : {std::tuple{2.75, 78.0, 13.0},
                                           {2.45, 104.0, 15.0},
                                           {2.1, 84.0, 12.0},
                                           {2.95, 118.0, 11.0},
                                           {0.5, 88.0, 12.0},
                                           {0.2, 108.0, 14.0}}) {
        // The helper turns a distance into a page point along the row's angle. The init capture
        // makes an ordinary variable of the structured binding, so nothing depends on how a
        // compiler treats captured bindings.
        const auto at = [&, turn = turn](double r) {
            return Point{mouth.x + std::cos(turn) * r, mouth.y + std::sin(turn) * r};
        };
        // The points run from the far end inwards, the reverse of the hair, which starts at its
        // root. The first drop has its points at 106.6, 91 and 78 from the mouth, so its length
        // always grows with its width.
        lock(cr, {at(from + wide * 2.2), at(from + wide), at(from)}, wide, rgb(0xe8f4ff), 0);
    }
    Clay fist(cr);
    // The raised forearm gets a Clay of its own, drawn last, so that it covers the beard, the pelt
    // and the spray already on the page.
    fist.add(tube({{{284, 480, 100}, 44}, {{256, 376, 150}, 27}}), {},
             [=](const Spot& spot) {
                 // The cuff is tested first, so it carries no seams. Below it, ink takes the first
                 // tenth of each ninth part of spot.around: 0.005 * 9 = 0.045 is ink, 0.05 * 9 =
                 // 0.45 is steel.
                 return spot.along > 0.72 ? bronze : std::fmod(spot.around * 9, 1.0) < 0.1 ? kInk : steel;
             },
             2, {.gloss = 1});
    addHand(fist, {Gesture::fist, true, false, him.face.skin}, {{252, 368}, 1.4, 10, -20, -12, 160}, 4);
    fist.draw(3);
}

void liuBei(cairo_t* cr, const Hero& hero) {
    const Color green = rgb(0x2e7a52), gold = hero.metal, black = kDarkHair, bronze = rgb(0xc8923c);
    Figure him(cr);
    him.face = {.skin = mix(hero.skin, rgb(0xe0a070), 0.35),
                .hair = black,
                .age = 0.4,
                .width = 1.04,
                .jaw = 1.02,
                .chin = 1,
                .nose = 1,
                .brow = 1.25,
                .cheek = 0.1,
                .tilt = -0.3,
                .slant = -0.5,
                .raise = 0.3,
                .open = 0.95,
                .lookX = 0.3,
                .smile = 0.95};
    him.weave = "medallions";
    him.frame = {.broad = 0.92};
    him.stand({176, 160}, 1.14, 24, 4, 10, -10, 0, 9);
    const Stance& head = him.head;
    const Color lacquer = rgb(0x1f4a3a), cord = rgb(0x8a2c24);
    // Builds one sheathed sword from two points, with everything else measured in hilt lengths, so
    // a longer hilt enlarges the guard and the scabbard's length with it, though the radii stay
    // fixed. It uses the numbers part to part + 2, so calls need to be at least three apart.
    const auto sword = [&](Space pommel, Space guard, int part) {
        // Here t runs along the hilt, 0 at the pommel and 1 at the guard, and aside steps at right
        // angles to it. For the sword in front, from (198, 300) to (190, 392), at(2.4) is (178.8,
        // 520.8), the far end of the scabbard. Depth is taken from the pommel alone, so a sword
        // cannot lean towards the viewer.
        const auto at = [&](double t, double aside = 0) {
            const double dx = guard.x - pommel.x, dy = guard.y - pommel.y;
            return Space{pommel.x + dx * t + dy * aside, pommel.y + dy * t - dx * aside, pommel.z};
        };
        him.clay.add(tube({{at(0), 6.5}, {at(1), 6.5}}), {}, bound(cord), part, {.gloss = 1});
        him.clay.add(tube({{at(-0.06), 10}, {at(0.02), 10}}), {}, gold, part + 1, {.gloss = 1});
        him.clay.add(tube({{at(1.06, -0.26), 5}, {at(0.98), 8}, {at(1.06, 0.26), 5}}), {}, gold, part + 1,
                     {.gloss = 1});
        him.clay.add(tube({{at(1), 10}, {at(2.4), 10}}), {}, lacquer, part + 2, {.gloss = 1});
    };
    // Depth -60 puts this sword behind the shoulders. Its twin further down uses 140 and stands
    // before the robe.
    sword({286, 152, -60}, {260, 232, -60}, 50);
    him.addBust();
    // An ear that reaches to the shoulder, they say.
    him.clay.add(tube({{{43, 8, -4}, 5}, {{45, 22, -4}, 6.5}, {{44, 31, -2}, 6}}), head, him.face.skin, kHeadPart,
                 {.flesh = true});
    comb(him, -42, 8, 4);
    // The rows give height, two radii and a shift in depth. The radius of 0.1 in the first row
    // closes the crown at the top. The colour function darkens a narrow groove in the middle of
    // each fourteenth of the way round, where the fraction lies within 0.07 of one half.
    him.clay.add(
        turned(smoothed({{-98, 0.1, 0.1, -14}, {-97, 17, 16, -14}, {-84, 20, 20, -14}, {-64, 27, 26, -12}}), 3), head,
        [=](const Spot& spot) {
            return std::abs(std::fmod(spot.around * 14, 1.0) - 0.5) < 0.07 ? darker(gold, 0.5) : gold;
        },
        7, {.gloss = 1});
    // At this height the crown has a radius of 20, and the pin reaches 42 to each side, so about
    // 22 of it shows at either end.
    him.clay.add(tube({{{-42, -84, -12}, 2.8}, {{42, -84, -12}, 2.8}}), head, gold, 8, {.gloss = 1});
    robe(him, {green, rgb(0x8ab45a), "medallions", 46}, 0.4, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 20); });
    // He drinks to his brothers; one of the twin swords stands under the other hand.
    const Brocade cloth{green, rgb(0x8ab45a), "medallions", 40};
    const Border hem{gold, embroidery(gold), 0.12};
    // Sleeve and hand are made together, but wrist and shaft are separate arguments: the sleeve
    // ends at the first, while holding works out the hand from the point to be gripped. Both must
    // be moved together or the hand leaves its sleeve. The hand takes part + 2.
    const auto arm = [&](Side side, Space elbow, Space wrist, Point shaft, double lean, int part) {
        const bool left = side == Side::left;
        robeSleeve(him.clay, {{him.shoulder(side), 36}, {elbow, 32, 10}, {wrist, 20, 44}}, cloth, hem, part);
        addHand(him.clay, {Gesture::fist, left, false, him.face.skin},
                holding({shaft, 0.94, 180, -62, lean, 150}, left), part + 2);
    };
    // The gripped point (78, 222) is also the origin of the cup added next, so the fist closes
    // round the stem. Part numbers 20, 22 and 24 keep sleeve, hand and cup apart.
    arm(Side::right, {4, 344, 70}, {30, 250, 116}, {78, 222}, 66, 20);
    him.clay.add(turned(smoothed({{-46, 0.1, 0.1},
                                  {-45, 20, 20},
                                  {-52, 25, 25},
                                  {-50, 27, 27},
                                  {-34, 25, 25},
                                  {-18, 14, 14},
                                  {-10, 6, 6},
                                  {28, 6, 6},
                                  {38, 15, 15},
                                  {42, 19, 19},
                                  {43, 0.1, 0.1}})),
                 {{78, 222}, 1, 0, -18, -14, 150},
                 [=](const Spot& spot) { return spot.along < 0.16 ? rgb(0x8a1c2c) : bronze; }, 24, {.gloss = 1});
    // The point (195, 344) lies on the hilt of the sword added below, whose axis passes x = 194.2
    // at that height. Moving the sword means moving this grip as well.
    arm(Side::left, {300, 408, 40}, {242, 360, 110}, {195, 344}, -76, 30);
    sword({198, 300, 140}, {190, 392, 140}, 38);
    him.draw();
    beard(cr, head, black, {.chin = 30, .wide = 13, .lip = 11, .locks = 3});
}

void maChao(cairo_t* cr, const Hero& hero) {
    const Color ivory = hero.metal, mane = rgb(0xf0c878), teal = hero.cloth, gold = rgb(0xe0b04a);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = rgb(0x4a2c20),
                .age = 0.12,
                .jaw = 1.1,
                .brow = 1.6,
                .hook = 0.3,
                .tilt = 0.7,
                .slant = 1.4,
                .open = 1.1,
                .pupil = 0.85,
                .lookX = 0.3,
                .smile = -0.4,
                .mouth = 0.3};
    // Teeth clenched for his father, whom he rides to avenge.
    him.face.marks = [](cairo_t* skin) {
        const Line teeth = closedCurve(
            {{-17, 42, sharp}, {-9, 35}, {0, 36}, {9, 34}, {18, 38, sharp}, {16, 49}, {8, 53}, {-8, 53}, {-15, 50}});
        fill(skin, teeth, rgb(0xf8f0e0));
        // The lines between the teeth run from 32 to 56, past both edges of the mouth, and the
        // clip trims them to its curve. The outline follows after the clip ends, otherwise its
        // outer half would be cut off.
        within(skin, teeth, [&] {
            for (const double x : {-12.0, -7.5, -2.5, 2.5, 7.5, 12.0})
                stroke(skin, {{x, 32}, {x, 56}}, 1.3, rgb(0x9a8474));
            wire(skin, curve({{-18, 44}, {0, 44.5}, {18, 42}}), 1.6, rgb(0x4a1c1c));
        });
        ring(skin, teeth, 2.4, rgb(0x4a1818));
        for (const double side : {-1.0, 1.0}) {
            stroke(skin, curve({{side * 11, 26}, {side * 20, 31}, {side * 23, 44}}), 2.4, rgb(0x8a4a3a));
            stroke(skin, curve({{side * 4, 5}, {side * 8, 8}, {side * 11, 13}}), 1.8, rgb(0x9a5a48));
        }
    };
    him.stand({158, 142}, 0.92, -24, 4, 6, -36, 0, -8);
    him.resizeHead(1.1);
    const Stance& head = him.head;
    // The lion's mane streams behind him as he rides.
    for (const auto& [y, x, low, wide] : {std::tuple{-60.0, 44.0, 20.0, 60.0},
                                          {30.0, 46.0, 216.0, 50.0},
                                          {-44.0, 4.0, 62.0, 64.0},
                                          {18.0, 2.0, 176.0, 60.0},
                                          {-24.0, 18.0, 98.0, 60.0},
                                          {0.0, -6.0, 134.0, 66.0}}) {
        const Point root = head(-16, y, -30);
        // Each lock is bent by fractions of its own reach and fall: at 0.35 of the way across it
        // has dropped only a fifth, at 0.7 already three quarters. Any root and tip thus give the
        // same wind-blown shape without control points of their own.
        const double reach = x - root.x, fall = low - root.y;
        // Only widths above 60 take the bright colour, so the rows of 64 and 66 are light and
        // those of exactly 60 are dark. These locks come before him.draw(), which keeps the mane
        // behind the head.
        lock(cr,
             {root,
              {root.x + reach * 0.35, root.y + fall * 0.2 - 8},
              {root.x + reach * 0.7, root.y + fall * 0.75 + 6},
              {x, low}},
             wide, wide > 60 ? mane : darker(mane, 0.14), 3);
    }
    him.addBust();
    him.clay.add(cap(him.face, -36, 26, 6), head, combed(darker(mane, 0.2)), 6, {});
    him.wear(teal, 0, [&](cairo_t* sheet) {
        plates(sheet, ivory, teal, 40, 330);
        rod(sheet, {{-150, 40}, {150, 40}}, 13, 8, gold);
        beastMask(sheet, gold);
    });
    him.draw();
    // The spear is drawn back; the other arm has found the mark.
    Clay front(cr);
    // Gives the height of the spear at any x, so that fist, shaft and blade share one line: 226.96
    // at the fist and 255.28 at the blade. The slope of 0.24 is about 13.5 degrees, and the leans
    // of 76 and 103 are written to suit it, so a new slope needs new leans too.
    const auto shaft = [](double x) { return 214 + x * 0.24; };
    // The stance is worked out before the sleeve because the sleeve's last point is taken from
    // fist.at. The plates reuse the sleeve's shoulder and elbow with a radius a few units larger,
    // so that they lie outside the cloth.
    const Stance fist = holding({{54, shaft(54)}, 1.04, 180, -66, 76, 150});
    const Space right = him.shoulder(Side::right), left = him.shoulder(Side::left), elbow{4, 344, 90};
    reach(front, {{left, 31}, {{280, 318, 60}, 30, 4}, {{340, 360, 120}, 28}}, teal, gold, 2);
    armPlates(front, left, {280, 318, 60}, 37, ivory, gold, 4);
    front.add(tube({{{-30, shaft(-30), 130}, 5.6}, {{206, shaft(206), 170}, 8}}), {}, bound(rgb(0x8c2c20)), 5,
              {.gloss = 1});
    reach(front, {{right, 32}, {elbow, 29, 6}, {{fist.at.x, fist.at.y, 136}, 20, 10}}, teal, gold, 6);
    armPlates(front, right, elbow, 38, ivory, gold, 8);
    addHand(front, {Gesture::fist, false, false, hero.skin}, fist, 9);
    front.draw();
    spearHead(cr, {{172, shaft(172)}, 2.15, 0, -44, 103, 0, 0.4}, rgb(0xdfe7ee));
    // A golden lion bites into the helmet: its mane frames his brow, its fangs hang over it.
    const Color dark = darker(gold, 0.42), bright = lighter(gold, 0.5);
    // Wraps flat helmet coordinates onto the curved brow. Depth is 57 in the middle, falls with
    // the square of x, and above y = -44 falls further as the skull rounds back: (30, -36) gets
    // 45.3 and (24, -80) about 34.4. The edged flag is passed on, since the projection alone would
    // lose the corner.
    const auto seen = [&](double x, double y, bool edged = false) {
        const Point p = head(x, y, 57 - x * x * 0.013 - std::max(0.0, -44 - y) * 0.42);
        return Point{p.x, p.y, edged};
    };
    std::vector<Strand> curls;
    for (const double side : {-1.0, 1.0})
        for (const auto& [x, y, outX, outY] : {std::tuple{30.0, -36.0, 50.0, -28.0},
                                               {33.0, -50.0, 57.0, -50.0},
                                               {32.0, -64.0, 56.0, -74.0},
                                               {26.0, -78.0, 46.0, -98.0},
                                               {14.0, -86.0, 26.0, -114.0},
                                               {3.0, -88.0, 6.0, -120.0}})
            curls.push_back({{seen(side * x * 0.7, y), seen(side * (x * 0.5 + outX * 0.5), (y + outY) / 2 - 5),
                              seen(side * outX, outY)},
                             15});
    // Mane, ears, mask and features are painted in this order, each covering the raw edge of the
    // one before.
    hank(cr, curls, darker(gold, 0.16));
    for (const double side : {-1.0, 1.0})
        cel(cr,
            closedCurve(
                {seen(side * 20, -76, true), seen(side * 30, -98), seen(side * 42, -90), seen(side * 34, -68, true)}),
            gold, {3, {1, 1, 1, 0.8}, 2.4});
    cel(cr,
        closedCurve({seen(-30, -36, true), seen(-36, -58), seen(-24, -80), seen(0, -87), seen(24, -80), seen(36, -58),
                     seen(30, -36, true), seen(14, -29), seen(0, -33), seen(-14, -29)}),
        gold, {6, {1, 1, 1, 0.8}, 2.8});
    for (const double side : {-1.0, 1.0}) {
        // Mirrors x by side, so each feature is written once for the right half and both halves
        // stay alike.
        const auto at = [&](double x, double y, bool edged = false) { return seen(side * x, y, edged); };
        fill(cr, closedCurve({at(7, -54, true), at(16, -62), at(28, -64, true), at(20, -52)}), kInk);
        const Point eye = at(17, -57.5);
        disc(cr, eye.x, eye.y, 3.6, rgb(0xe8342a)), disc(cr, eye.x - 1, eye.y - 1.2, 1.1, kPaper);
        cel(cr, closedCurve({at(3, -56, true), at(12, -70), at(30, -75, true), at(22, -66), at(10, -59)}), bright,
            {2, {}, 2.2});
        cel(cr, closedCurve({at(1, -45, true), at(10, -50), at(22, -44), at(18, -34, true), at(6, -35)}), bright,
            {4, {}, 2.2});
        for (const double y : {-44.0, -40.0}) disc(cr, at(13, y).x, at(13, y).y, 1, kInk);
        // The fangs start inside the mask at y = -35 and end at -17, below its lower edge, so they
        // hang over the brow. Painted before the muzzle they would lose their upper ends.
        cel(cr, {at(10, -35), at(13, -17), at(17, -35)}, kPaper, {1.5, {}, 2});
        fill(cr, {at(3, -34), at(5, -28), at(7, -34)}, kPaper);
        stroke(cr, curve({at(30, -52), at(26, -42), at(24, -34)}), 2.4, dark);
    }
    cel(cr, closedCurve({seen(-8, -53), seen(0, -56), seen(8, -53), seen(0, -45, true)}), rgb(0x3a1c1c), {0, {}, 2});
}

// The Hero is left unnamed because all colours here are fixed. The parameter has to stay, since
// the table at the end needs one signature for all painters, and changes to the hero's colours
// have no effect on this portrait.
void pangTong(cairo_t* cr, const Hero&) {
    const Color straw = rgb(0xd8a848), robe = rgb(0x5a6a3a), black = rgb(0x2c2226), gourd = rgb(0xd07a34),
                red = rgb(0xc0392c);
    Figure him(cr);
    him.face = {.skin = rgb(0xc88a60),
                .hair = black,
                .age = 0.55,
                .width = 1.16,
                .jaw = 1.12,
                .chin = 0.8,
                .nose = 1.75,
                .brow = 2.1,
                .cheek = 0.5,
                .tall = 0.95,
                .hook = -1,
                .slant = -0.2,
                .raise = 1.2,
                .open = 0.9,
                .lookX = -0.1,
                .smile = 1.5,
                .smirk = 1.2,
                .mouth = 0.6};
    him.face.marks = [](cairo_t* skin) {
        for (const double side : {-1.0, 1.0}) glow(skin, side * 26, 17, 16, rgb(0xd0402c).alpha(0.5));
        disc(skin, 27, 27, 3.4, rgb(0x6a3a2a));
        for (const auto& [x, y] : {std::pair{-26.0, 18.0}, {-20.0, 24.0}, {18.0, 16.0}, {-30.0, 26.0}})
            disc(skin, x, y, 1.6, rgb(0x9a5a40));
        // One tooth stayed in a tavern.
        fill(skin, {{-6, 38}, {-1, 38}, {-1, 46}, {-6, 46}}, rgb(0x561418));
    };
    him.frame = {.broad = 0.92, .deep = 1.1};
    him.stand({152, 196}, 1.26, 16, 6, -12, 12, 0, 8);
    const Stance& head = him.head;
    him.addBust();
    // One eye stays under the brim.
    him.clay.add(turned(smoothed({{-112, 0.1, 0.1, -6},
                                  {-109, 8, 8, -6},
                                  {-94, 44, 42, -6},
                                  {-66, 76, 72, -4},
                                  {-36, 104, 100, 0},
                                  {-32, 106, 102, 0},
                                  {-34, 96, 92, 0},
                                  {-58, 52, 52, 0}}),
                        2, 72),
                 {{head.at.x + 12, head.at.y + 32}, head.size, head.turn, head.up - 8, head.lean + 38},
                 [=](const Spot& spot) {
                     // Two patterns cross: 26 bands along the profile and 40 rays round it. A spot
                     // is dark if either applies. At along = 0.08 the product is 2.08, whose
                     // fraction 0.08 is under 0.12 and gives a dark band, while 0.1 gives 2.6 and
                     // stays light unless a ray passes.
                     const double ringed = std::fmod(spot.along * 26, 1.0), ray = std::fmod(spot.around * 40, 1.0);
                     return ringed < 0.12 || ray < 0.1 ? darker(straw, 0.3) : straw;
                 },
                 6, {});
    him.wear(robe, 0.4, [&](cairo_t* sheet) { lapels(sheet, rgb(0x2c3a2a), kPaper, 18); });
    reach(him.clay, {{{66, 316, 20}, 36, 6}, {{14, 340, 50}, 33, 10}, {{44, 214, 90}, 20, 24}}, robe, rgb(0x2c3a2a), 2);
    addHand(him.clay, {Gesture::pinch, false, false, him.face.skin}, {{46, 210}, 1.04, 190, 0, 14, 110}, 5);
    // The grip lies 8 below the gourd's origin at (206, 322), and 8 is the height of the waist in
    // its profile, where the radius is only 15. The fist therefore closes round the narrowest part
    // between the two bulbs.
    const Stance fist = holding({{206, 330}, 1.04, 180, -62, -70, 150}, true);
    reach(him.clay, {{{236, 320, 20}, 36, 6}, {{292, 420, 50}, 34, 10}, {{fist.at.x, fist.at.y, 110}, 21, 24}}, robe,
          rgb(0x2c3a2a), 12);
    him.clay.add(turned(smoothed({{-60, 0.1, 0.1},
                                  {-59, 8, 8},
                                  {-44, 9, 9},
                                  {-34, 20, 20},
                                  {-18, 27, 27},
                                  {0, 20, 20},
                                  {8, 15, 15},
                                  {20, 24, 24},
                                  {44, 42, 42},
                                  {70, 38, 38},
                                  {86, 16, 16},
                                  {88, 0.1, 0.1}})),
                 {{206, 322}, 1, 0, 0, 18, 110},
                 [=](const Spot& spot) {
                     // Heights are in the gourd's own units: from 3 to 11 is the red cord at the
                     // waist, above -48 is the dark stopper, and all the rest is plain gourd.
                     return std::abs(spot.at.y - 7) < 4 ? red : spot.at.y < -48 ? darker(gourd, 0.6) : gourd;
                 },
                 20, {.gloss = 1});
    addHand(him.clay, {Gesture::fist, true, false, him.face.skin}, fist, 15);
    him.draw();
    // The fledgling phoenix, as his friends call him, has some feathers already.
    for (const auto& [x, y] : {std::pair{296.0, 58.0}, {222.0, 0.0}, {270.0, 14.0}}) {
        feather(cr, {{210, 116}, {(210 + x) / 2 + 4, (116 + y) / 2 - 8}, {x, y}}, 24, rgb(0xe0503a), rgb(0xf0a040));
        // Places the eye of the feather at 86 percent of the way to the tip. For the tip (296, 58)
        // that is about (284, 65.8). The discs go from large to small because each covers the
        // middle of the last.
        const Point eye{210 + (x - 210) * 0.86, 114 + (y - 114) * 0.86};
        disc(cr, eye.x, eye.y, 8.6, kInk), disc(cr, eye.x, eye.y, 6.4, rgb(0x2a9a8a)),
            disc(cr, eye.x, eye.y, 3, rgb(0xf8e070));
    }
    // Comes after the feathers, since it hides the point where all three quills meet.
    bead(cr, 209, 118, 10, red);
    beard(cr, head, black, {.chin = 26, .wide = 18, .lip = 12, .locks = 5, .wind = 8});
}

void huangZhong(cairo_t* cr, const Hero&) {
    const Color white = rgb(0xf0ece4), gold = rgb(0xd8a23c), red = rgb(0xa83a24), skin = rgb(0xe0a47a);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = white,
                .age = 0.95,
                .jaw = 1.08,
                .nose = 1.15,
                .brow = 1.5,
                .cheek = -0.3,
                .hook = 0.8,
                .slant = 0.6,
                .raise = -0.4,
                .open = 0.9,
                .wink = 0.05,
                .lookX = -0.6,
                .smile = -0.2,
                .beard = 0.7};
    him.frame = {.broad = 0.95};
    him.stand({176, 166}, 1.1, 42, 0, 5, 14, 0, 6);
    him.resizeHead(1.2);
    const Stance& head = him.head;
    const Point drawn{250, 232};
    const Line bow = curve({{112, -14}, {80, 50}, {58, 140}, {60, 240}, {52, 330}, {70, 440}});
    // The string is drawn in two halves that meet at the drawn point. This upper half comes before
    // the figure and passes behind him, the lower half follows after the beard and lies in front.
    // The stave is painted later still and covers both knots.
    wire(cr, {bow.front(), drawn}, 3.4, kPaper);
    // The ends of his headband fly in the wind that he reckons with.
    for (const auto& [x, y] : {std::pair{294.0, 92.0}, {304.0, 132.0}})
        lock(cr, {head(20, -38, -50), {240, y + 16}, {268, y - 8}, {x, y}}, 20, red, 1);
    him.addBust();
    him.clay.add(hair(him.face, -40, 14, 5), head, banded(combed(rgb(0xd8d4d0)), red), 6, {});
    him.clay.add(turned(smoothed({{-102, 0.1, 0.1, -22}, {-100, 12, 12, -22}, {-88, 20, 20, -22}, {-68, 17, 17, -20}})),
                 head, combed(rgb(0xd8d4d0)), 7, {});
    him.clay.add(turned(smoothed({{-80, 18, 18, -20}, {-76, 23, 23, -20}, {-70, 23, 23, -20}, {-66, 18, 18, -20}})),
                 head, gold, 8, {.gloss = 1});
    armour(him, red, gold, red, 20, 17);
    him.draw();
    beard(cr, head, white, {.chin = 104, .wide = 30, .lip = 30, .locks = 6, .wind = 26});
    wire(cr, {drawn, bow.back()}, 3.4, kPaper);
    stave(cr, bow, 18, rgb(0x9c3420), gold);
    // The eye stands over the shaft, the string is at his cheek.
    const Point tip{14, 248};
    // The arrow ends at the same point where the string is bent, and the string hand is placed two
    // units beside it. Changing that point moves string and arrow, but not the hand, which has its
    // own numbers.
    rod(cr, {tip, drawn}, 8, 4.6, rgb(0xe0b878));
    cel(cr, {{40, 230}, {24, 246}, {42, 262}, {2, 248}}, rgb(0xdfe7ee), {2, {}, 2.8});
    feather(cr, {{196, 236}, {218, 228}, {244, 224}}, 14, rgb(0xd8402c), rgb(0x9a2820));
    // This arm comes towards the viewer.
    Clay aim(cr);
    // The bow arm has a Clay to itself because grown takes a whole Clay, and the other arm must
    // not be part of it. Its hand grips at (60, 244), where the bow passes at x = 60.
    armPlates(aim, {116, 330, 10}, {90, 262, 100}, 36, gold, red, 10);
    reach(aim, {{{108, 310, 20}, 27}, {{98, 290, 60}, 25}, {{88, 262, 110}, 17}}, red, gold, 14);
    addHand(aim, {Gesture::fist, false, false, skin}, holding({{60, 244}, 1, 0, -10, -62, 130}), 16);
    grown(cr, aim, {{122, 346}}, 44);
    // The string arm is drawn last, so its hand covers the end of the arrow and the bend of the
    // string.
    Clay front(cr);
    reach(front, {{him.shoulder(Side::left), 34}, {{318, 262, 60}, 31}, {{282, 238, 110}, 19}}, red, gold, 20);
    pauldron(front, him, Side::left, gold, red, -40);
    addHand(front, {Gesture::fist, true, false, skin}, holding({{252, 232}, 1, 170, -20, -84, 130}, true), 22);
    front.draw(2.6);
}

void weiYan(cairo_t* cr, const Hero&) {
    const Color skin = rgb(0xb65a40), black = rgb(0x241a1e), steel = rgb(0x565c70), red = rgb(0xb83424),
                gold = rgb(0xd89a3a);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .iris = rgb(0x8a5a1c),
                .age = 0.45,
                .width = 1.08,
                .jaw = 1.22,
                .chin = 1.15,
                .nose = 1.2,
                .brow = 2,
                .cheek = -0.3,
                .hook = 0.6,
                .tilt = 0.4,
                .slant = 1.2,
                .open = 0.95,
                .pupil = 0.85,
                .lookX = 0.25,
                .lookY = -0.3,
                .beard = 0.7};
    him.face.marks = [](cairo_t* face) {
        stroke(face, curve({{30, -34}, {24, -16}, {27, 4}, {34, 20}}), 4.4, rgb(0x7a2a24));
        // The lighter line is thinner and stops about 2 short at both ends, so a dark rim stays
        // visible all round and the scar looks sunken.
        stroke(face, curve({{30, -32}, {24, -16}, {27, 4}, {33, 18}}), 1.8, rgb(0xe8a08a));
        // He snarls: the upper lip is drawn up at both sides.
        const Color lip = rgb(0x98443a), dark = rgb(0x3c1014);
        fill(face,
             closedCurve({{-18, 45, sharp}, {-9, 33.5}, {0, 35.5}, {9, 33.5}, {18, 45, sharp}, {10, 53}, {-10, 53}}),
             lip);
        const Line teeth =
            closedCurve({{-16, 44.5, sharp}, {-9, 36}, {0, 37.5}, {9, 36}, {16, 44.5, sharp}, {9, 46.5}, {-9, 46.5}});
        fill(face, teeth, rgb(0xf8f0e0));
        // No clip is needed here: the lines begin and end close to the edge of the teeth, and the
        // ring drawn next is wide enough to hide their ends.
        for (const double x : {-10.0, -6.0, -2.0, 2.0, 6.0, 10.0}) wire(face, {{x, 37}, {x, 46.5}}, 0.8, rgb(0x8a6a5a));
        ring(face, teeth, 2.2, dark);
        stroke(face, {{-6, 49.8}, {0, 50.2}, {6, 49.8}}, 1.8, lighter(lip, 0.35));
    };
    him.frame = {.broad = 1.05, .deep = 1.15};
    him.stand({112, 172}, 1.16, 16, -8, -10, -38, 0, 7);
    const Stance& head = him.head;
    // The long blade leans on the shoulder that is turned away.
    const Point foot{234, 200}, fist{184, 338};
    // The shaft ends at foot, where the blade begins, and passes x = 183.6 at height 338, which is
    // why the grip is at (184, 338). It climbs at about 20 degrees from upright, the same lean the
    // blade's stance uses below. These numbers belong together.
    him.clay.add(tube({{{147, 438, 110}, 7}, {{foot.x, foot.y, 60}, 7}}), {}, bound(rgb(0x5a2a24)), 5, {.gloss = 1});
    for (const auto& [x, y, high] : {std::tuple{44.0, 236.0, -108.0}, {26.0, 250.0, -118.0}})
        lock(cr, {head(0, -84, -20), head(-12, high, -20), {x + 6, 90}, {x - 6, 170}, {x, y}}, 40, black, 3);
    him.addBust();
    him.clay.add(hair(him.face, -38, -4, 4), head, banded(combed(black), red), 6, {});
    him.clay.add(turned(smoothed({{-97, 11, 11, -20}, {-80, 13, 13, -20}, {-66, 20, 20, -18}})), head, combed(black), 7,
                 {});
    // The rings are 8 high but only 7 apart, so neighbours overlap by 1 and no hair shows between
    // them.
    for (const double y : {-92.0, -85.0, -78.0})
        him.clay.add(turned(smoothed({{y - 4, 13, 13, -20}, {y, 17, 17, -20}, {y + 4, 13, 13, -20}})), head, red, 8,
                     {.fold = 1});
    him.wear(
        red, 0,
        [&](cairo_t* sheet) {
            plates(sheet, steel, red, 24, 330, 19);
            braid(sheet, {{-150, 24}, {0, 24}, {150, 24}}, 14, darker(red, 0.5), gold);
        },
        0);
    robeSleeve(him.clay, {{him.shoulder(Side::right), 34}, {{24, 380, 60}, 32}, {{40, 480, 90}, 24}},
               {red, gold, "clouds", 30}, {darker(red, 0.5), gold, 0.1}, 20);
    pauldron(him.clay, him, Side::right, steel, gold, 10);
    robeSleeve(him.clay, {{him.shoulder(Side::left), 32}, {{288, 410, 40}, 31, 6}, {{225, 366, 110}, 19, 10}},
               {red, gold, "clouds", 30}, {darker(red, 0.5), gold, 0.12}, 30);
    addHand(him.clay, {Gesture::fist, true, false, lighter(skin, 0.22)}, holding({fist, 1, 180, -62, -66, 130}, true),
            36);
    him.draw();
    // It leaves the lower lip free.
    Stance chin = head;
    // The shift is made on a copy, because head refers to the figure's own stance and other parts
    // are still placed by it.
    chin.at.y += 4;
    fullBeard(cr, chin, black, 62, -8);
    const Color bright = rgb(0xc8d2dc);
    // Sets up the blade's own space: the origin is the foot, y = -130 is the tip, and lean and
    // size apply to all of it. Blade, collar and tassels are written in these units, so they turn
    // as one piece.
    const Stance edge{foot, 1.12, 0, 0, 20};
    const Line blade = inPlace(edge, closedCurve({{-7, 2, sharp},
                                                  {-11, -40},
                                                  {-15, -84},
                                                  {-4, -130, sharp},
                                                  {24, -104},
                                                  {33, -62},
                                                  {24, -24},
                                                  {7, 2, sharp}}));
    // The tassels start at y = 6, under the collar that spans -6 to 14, so they have to be painted
    // before it.
    for (const double x : {-20.0, 0.0, 18.0})
        lock(cr, {edge(0, 6, 0), edge(x * 0.7, 30, 0), edge(x, 60, 0)}, 18, red, 2);
    cel(cr, blade, bright, {0, {}, 3.2});
    honed(cr, blade, inPlace(edge, {{-4, -134}, {26, -104}, {35, -62}, {26, -22}, {8, 4}}),
          inPlace(edge, {{2, -16}, {4, -60}, {0, -104}}), bright);
    // The outline is drawn once more at the same width as in cel, because honed has painted over
    // the blade in between.
    contour(cr, blade, 3.2);
    cel(cr, inPlace(edge, {{-14, -6}, {14, -6}, {9, 14}, {-9, 14}}), gold, {4, {1, 1, 1, 0.9}, 2.8});
}

void jiangWei(cairo_t* cr, const Hero& hero) {
    const Color white = rgb(0xe8ece4), green = rgb(0x2a8a68), black = rgb(0x241c24), paper = rgb(0xf2e0b4),
                silver = rgb(0xb8c6cc), red = rgb(0xc8342a), gold = rgb(0xe0b04a);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .iris = rgb(0xb8641c),
                .age = 0.1,
                .jaw = 1,
                .brow = 1.35,
                .tall = 0.96,
                .hook = -0.2,
                .tilt = 0.5,
                .slant = 0.9,
                .open = 1.15,
                .lookX = 0.1,
                .lookY = -0.3,
                .smile = 0.5,
                .smirk = 1.8};
    him.frame = {.broad = 0.9};
    him.stand({138, 150}, 1.16, -16, -10, 8, 12, -10, 6);
    const Stance& head = him.head;
    lock(cr, {head(-6, -60, -56), {46, 84}, {18, 130}, {26, 206}}, 44, black, 3);
    him.addBust();
    him.clay.add(hair(him.face, -32, 14, 5, 0), head, banded(combed(black), green), 6, {});
    // This piece is placed by him.body and not by head, so the cloth at the neck stays with the
    // shoulders when the head turns.
    him.clay.add(turned(smoothed({{-30, 30, 30, -8}, {-24, 41, 40, -4}, {-8, 50, 44, 2}, {4, 46, 40, 4}})), him.body,
                 red, 9, {.folds = {9, 0, 1, 0.06}});
    armour(him, green, silver, green, 26, 17);
    him.draw();
    // The columns are the root, the height of the tip, the sideways swing and the width. Roots are
    // halved to lie close together, from -8 to 6, while the tips spread to -42, -24, 26 and 44.
    // The fringe parts in the middle and leaves the eyes free.
    for (const auto& [x, low, aside, wide] : {std::tuple{-16.0, -6.0, -26.0, 17.0},
                                              {-8.0, -16.0, -16.0, 15.0},
                                              {4.0, -14.0, 22.0, 17.0},
                                              {12.0, -2.0, 32.0, 15.0}})
        lock(cr,
             {head(x * 0.5, -58, 44), head(x + aside * 0.35, -44, 56), head(x + aside * 0.8, -28, 52),
              head(x + aside, low, 44)},
             wide, black, 2);
    // The whole west lies before him; the road ends where he plants the flag.
    const Line map = {{-10, 310}, {310, 298}, {310, 430}, {-10, 430}};
    shadeUnder(cr, map, 0, -8);
    cel(cr, map, paper, {0, {}, 3.6});
    // Everything on the map is clipped to its sheet. The road starts at y = 440 and some peaks
    // reach below 430, so without the clip they would run over the lower edge.
    within(cr, map, [&] {
        wire(cr, curve({{-10, 388}, {60, 386}, {110, 404}, {180, 396}, {236, 410}, {310, 392}}), 11, rgb(0x5a9ab0));
        for (const auto& [x, y, s] : {std::tuple{104.0, 328.0, 0.9},
                                      {134.0, 336.0, 1.2},
                                      {166.0, 326.0, 0.9},
                                      {192.0, 334.0, 0.8},
                                      {270.0, 366.0, 1.0},
                                      {26.0, 420.0, 1.2},
                                      {166.0, 422.0, 1.3},
                                      {200.0, 416.0, 1.0},
                                      {284.0, 424.0, 1.2}}) {
            // The factor s scales a peak about its own point: (134, 336) with 1.2 has its top at
            // (131.6, 316.8). The dark triangle reuses the top and the right foot, so the shaded
            // side always fits, and the outline comes last to cover the seam.
            const Line peak = {{x - 18 * s, y + 10 * s}, {x - 2 * s, y - 16 * s}, {x + 17 * s, y + 10 * s}};
            fill(cr, peak, rgb(0x6a9a78)),
                fill(cr, {{x - 2 * s, y - 16 * s}, {x + 17 * s, y + 10 * s}, {x + 2 * s, y + 10 * s}}, rgb(0x3a6a58));
            wire(cr, peak, 2.4);
        }
        wire(cr, curve({{52, 440}, {84, 410}, {106, 374}, {138, 357}, {164, 370}, {192, 378}, {222, 366}}), 6.5, red);
        ring(cr, oval(222, 366, 17, 9), 4.4, red);
    });
    // The foot of the pole repeats the end of the road and the centre of the red ring, both
    // written as 222, 366 above. All three have to change together. The gripping hand at (226,
    // 272) lies on the line from foot to top.
    const Point foot{222, 366}, top{232, 150};
    Clay front(cr);
    front.add(tube({{{foot.x, foot.y, 130}, 4}, {{top.x, top.y, 130}, 5}}), {}, bound(rgb(0x6a2a20)), 2, {.gloss = 1});
    reach(front, {{him.shoulder(Side::left), 34}, {{296, 330, 50}, 31}, {{262, 282, 110}, 20}}, white, green, 4,
          "vine");
    armPlates(front, him.shoulder(Side::left), {296, 330, 50}, 35, silver, green, 14);
    addHand(front, {Gesture::fist, true, false, hero.skin}, holding({{226, 272}, 1.02, 180, -62, -70, 130}, true), 6);
    reach(front, {{him.shoulder(Side::right), 34}, {{12, 330, 50}, 31}, {{57, 357, 124}, 21}}, white, green, 10,
          "vine");
    pauldron(front, him, Side::right, silver, green, 16);
    addHand(front, {Gesture::point, false, false, hero.skin}, {{55, 355}, 1, 176, 4, 104, 116}, 12);
    front.draw(2.6);
    const Line flag = closedCurve(
        {{231, 152, sharp}, {262, 166}, {286, 158}, {316, 176, sharp}, {280, 200}, {258, 196}, {230, 216, sharp}});
    cel(cr, flag, red, {6, {}, 3.2});
    // The clip keeps just the inner half of each ring. Of the gold 12 wide, 6 remain, and the
    // darker red takes the outer 3 of those, which leaves a gold stripe set in from the edge.
    within(cr, flag, [&] { ring(cr, flag, 12, gold), ring(cr, flag, 6, darker(red, 0.3)); });
}

void faZheng(cairo_t* cr, const Hero&) {
    const Color robe = rgb(0x3f5f4c), plum = rgb(0x6a2a48), black = rgb(0x241c22), ash = rgb(0xc8c4c0),
                jade = rgb(0x7ac8a0), red = rgb(0xd8242a), skin = rgb(0xf0d0ac);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = black,
                .iris = rgb(0x6a7a2a),
                .age = 0.36,
                .width = 0.95,
                .jaw = 0.84,
                .chin = 0.7,
                .nose = 1.12,
                .brow = 1.2,
                .cheek = -0.35,
                .tall = 1.05,
                .hook = 0.9,
                .tilt = 1,
                .slant = 0.7,
                .raise = 0.4,
                .open = 0.72,
                .lookX = 0.95,
                .lookY = -0.1,
                .smile = 0.6,
                .smirk = 1};
    him.frame = {.broad = 0.84};
    him.stand({146, 158}, 1.2, 26, -8, -9, -14);
    const Stance& head = him.head;
    hank(cr,
         {{{head(-30, -40, -40), {66, 150}, {60, 214}, {44, 276}}, 30},
          {{head(30, -30, -40), {224, 170}, {236, 226}, {252, 270}}, 32},
          {{head(34, -20, -40), {212, 190}, {216, 240}, {228, 292}}, 28}},
         black);
    him.addBust();
    // One lock went white the day he was first passed over.
    him.clay.add(hair(him.face, -44, 18, 5), head,
                 [dark = combed(black), ash](const Spot& spot) {
                     // The white lock is a strip 14 wide whose middle drifts with height: x = 5 at
                     // y = 0, x = -1 at y = -60. At (5, 0) the value is 7 and the hair turns to
                     // ash, at (20, 0) it is -8 and stays dark. The dark colouring is built once
                     // in the capture and reused for each spot.
                     return mix(dark(spot), ash, step(7 - std::abs(spot.at.x - 5 - spot.at.y * 0.1), 1));
                 },
                 6, {});
    him.clay.add(turned(smoothed({{-104, 0.1, 0.1, -18}, {-102, 11, 11, -18}, {-90, 18, 18, -18}, {-66, 17, 17, -16}})),
                 head, combed(black), 7, {});
    // Unlike the topknot, this profile is not smoothed, so the jade keeps its hard edges. Its
    // radii of 20 to 24 exceed the hair's 17 to 18, and the topknot rises out of it by about 12.
    him.clay.add(turned({{-92, 0.1, 0.1, -17}, {-91, 20, 20, -17}, {-74, 24, 24, -17}, {-73, 0.1, 0.1, -17}}, 2.6),
                 head, jade, 8, {.gloss = 1});
    him.clay.add(tube({{{-38, -84, -16}, 2.6}, {{38, -80, -16}, 2.6}}), head, rgb(0xe0b450), 9, {.gloss = 1});
    him.wear(robe, 0.4, [&](cairo_t* sheet) {
        fill(sheet, {{-40, -40}, {40, -40}, {0, 70}}, kPaper);
        lapels(sheet, plum, kPaper, 20);
    });
    // A red thread round a finger for each man who once wronged him.
    const Stance palm{{214, 384}, 1.1, 10, -4, 4, 130};
    // Takes everything from the hand's stance, so moving the hand brings sleeve and wrist along.
    // Only the elbow has to be adjusted separately.
    const auto arm = [&](Side side, Gesture gesture, Space elbow, const Stance& hand, int part) {
        const Point wrist = hand.at;
        reach(him.clay, {{him.shoulder(side), 36}, {elbow, 33, 10}, {{wrist.x, wrist.y + 18, 110}, 22, 40}}, robe, plum,
              part);
        // A bare forearm from 4 to 60 below the hand's point. It reaches well into the sleeve,
        // which ends at 18, so no gap opens between cuff and hand. It shares its part number with
        // the hand, so skin and hand count as one piece.
        him.clay.add(tube({{{wrist.x, wrist.y + 4, 130}, 12}, {{wrist.x, wrist.y + 60, 116}, 16}}), {}, skin, part + 2,
                     {.flesh = true});
        addHand(him.clay, {gesture, side == Side::left, true, skin}, hand, part + 2);
    };
    arm(Side::left, Gesture::open, {284, 440, 50}, palm, 20);
    arm(Side::right, Gesture::pinch, {4, 440, 50}, {{64, 388}, 1.04, -40, 0, 8, 130}, 30);
    him.draw();
    beard(cr, head, black, {.chin = 34, .wide = 5, .lip = 24, .locks = 1});
    const auto thread = [&](const Line& line) { rod(cr, line, 5.4, 3, red); };
    // Each pair is a place on a finger in the palm's units, wound twice at a distance of 4.4. The
    // middle point is nearer to the viewer, 10 against 8, so the thread bends round the finger.
    // Using palm(...) keeps the threads on the fingers when the hand is moved, and they are
    // painted after him.draw() to lie on top.
    for (const auto& [x, y] : {std::pair{-20.0, -66.0}, {-6.5, -80.0}, {7.5, -70.0}})
        for (const double more : {0.0, 4.4})
            thread({palm(x - 5.4, y + more + 1, 8), palm(x, y + more + 2, 10), palm(x + 5.4, y + more, 8)});
    const Point pull{110, 333};
    // The taut run starts at the first finger's winding, (-20, -66), and the loose end leaves from
    // the same pull point, so the two read as one thread.
    thread({pull, palm(-20, -66, 10)});
    thread(curve({pull, {118, 352}, {106, 372}, {114, 398}}));
}

// The point in each row is written by hand and lies close to the one its painter passes to stand,
// at most about 19 units away. Whoever moves a figure there should look at its row here too.
constexpr Role kShu[] = {
    {"张飞", {146, 176}, 120, zhangFei, sceneBridge},  {"刘备", {170, 152}, 114, liuBei, sceneBlossom},
    {"马超", {156, 136}, 104, maChao, sceneRiders},    {"庞统", {146, 196}, 114, pangTong, scenePeaks},
    {"黄忠", {160, 156}, 116, huangZhong, scenePeaks}, {"魏延", {114, 172}, 108, weiYan, scenePeaks},
    {"姜维", {134, 158}, 108, jiangWei, scenePeaks},   {"法正", {146, 158}, 114, faZheng, sceneWalls}};

}  // namespace

// The table has static storage, so the span stays valid for the whole run and the caller has
// nothing to free. The entries come in the order of the table.
std::span<const Role> shuCast() {
    return kShu;
}

}  // namespace art::inked
