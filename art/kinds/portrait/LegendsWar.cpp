/*
 * Paints five half-length portraits and one stormy backdrop through cairo, and hands out a table
 * that pairs a name with a painter. A painter fills in a Figure's face, poses it, adds clay pieces
 * to it and draws it, then paints hair, weapons and hands over the result. Whatever is painted
 * later covers what is already there, so the order of calls is the depth order of the picture.
 * Where a hand must lie over something flat, a second Clay is built and drawn after it. The
 * painters share the small helpers for blade, child and lightning, and no state beyond the cairo
 * context they are given.
 */
#include <algorithm>
#include <cmath>
#include <tuple>

#include "Air.h"
#include "Armour.h"
#include "Cast.h"
#include "Costume.h"
#include "Pattern.h"
#include "Trappings.h"

namespace art::inked {
namespace {

/// The crescent blade that weighs eighty-two pounds, held in the jaws of a golden dragon.
void moonBlade(cairo_t* cr, const Stance& foot) {
    const Color gold = rgb(0xe8b444), jade = rgb(0x2f9a70), dark = darker(gold, 0.65);
    // Shapes here are written in the blade's own coordinates, with the shaft at x 0 and the tip at
    // negative y. Everything passes through foot, so the whole weapon moves, scales and turns with
    // that one stance.
    const auto place = [&](const Line& flat) { return inPlace(foot, flat); };
    const Line blade = place(closedCurve({{-7, -6, sharp},
                                          {-13, -44},
                                          {-40, -62, sharp},
                                          {-19, -78},
                                          {-15, -114},
                                          {-32, -172, sharp},
                                          {18, -146},
                                          {42, -100},
                                          {40, -54},
                                          {10, -6, sharp}}));
    // The flat steel goes first, the cloud pattern over it and the ground edge last. In any other
    // order the steel would hide the pattern, or the pattern would run across the edge.
    cel(cr, blade, kSteel, {0, {}, 3.2});
    within(cr, blade, [&] { weave(cr, "clouds", darker(kSteel, 0.2), 34, 0.4); });
    honed(cr, blade, place({{-34, -176}, {20, -148}, {44, -100}, {42, -54}, {13, -4}}),
          place({{4, -40}, {24, -64}, {24, -102}, {4, -138}}), kSteel);

    // The three red tassels share one root at (0, 24) and fan out: x -16 passes through -12.8 and
    // ends at -16, while the middle one hangs straight.
    for (const double x : {-16.0, 0.0, 16.0})
        lock(cr, {foot(0, 24, 0), foot(x * 0.8, 48, 0), foot(x, 80, 0)}, 17, rgb(0xc8302a), 2);
    // Two jade tufts on each side. Their roots at x 12 lie inside the outline of the golden head,
    // which is painted next and hides them.
    for (const double side : {-1.0, 1.0})
        for (const double y : {18.0, 4.0})
            lock(cr, {foot(side * 12, y, 0), foot(side * 34, y + 4, 0), foot(side * 44, y - 18, 0)}, 13, jade, 1);
    cel(cr,
        place(closedCurve({{-12, 30, sharp},
                           {-23, 10},
                           {-23, -10},
                           {-21, -26},
                           {-29, -44},
                           {-18, -56},
                           {-8, -48, sharp},
                           {-10, -32},
                           {0, -12, sharp},
                           {12, -30},
                           {17, -46, sharp},
                           {27, -36},
                           {24, -8},
                           {12, 30, sharp}})),
        gold, {5, {1, 1, 1, 0.9}, 3});
    // The comma keeps both calls in the body of a loop without braces, so each tooth gets its
    // paper fill and then its outline.
    for (const Line& tooth : {Line{{-9, -46}, {2, -43}, {-10, -35}}, Line{{-9, -31}, {1, -27}, {-5, -21}},
                              Line{{16, -44}, {5, -38}, {13, -32}}})
        fill(cr, place(tooth), kPaper), ring(cr, place(tooth), 1.6);
    // bead and disc take canvas coordinates, so the eye and nostril are first carried through foot
    // by hand.
    const Point eye = foot(-13, -10, 0), nostril = foot(-20, -46, 0);
    bead(cr, eye.x, eye.y, 4.6, rgb(0xd8302a)), disc(cr, nostril.x, nostril.y, 2.2, dark);
    stroke(cr, place(curve({{-24, -8}, {-14, -19}, {-3, -12}})), 4.4, dark);
    for (const double y : {10.0, 17.0, 24.0}) stroke(cr, place(curve({{-15, y}, {0, y + 4}, {15, y}})), 2.4, dark);
}

// The long beard splits the painting in two. Shaft, left arm and body are drawn together, the
// blade is painted over the top of the shaft, then comes the beard, and a second Clay lays the
// right fist over the hair it holds.
void guanYu(cairo_t* cr, const Hero& hero) {
    const Color green = rgb(0x1c6e4a), leaf = rgb(0x3c9a68), gold = rgb(0xe0b04a), deep = rgb(0x123c2c),
                steel = rgb(0xc89a3c), black = rgb(0x241e28);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = rgb(0x1c1820),
                .age = 0.45,
                .width = 1.02,
                .jaw = 1.05,
                .nose = 1.15,
                .brow = 1.9,
                .hook = 0.3,
                .tilt = 1,
                .slant = 1,
                .raise = 0.3,
                .arch = 1.1,
                .open = 0.42,
                .lookX = 0.35,
                .lookY = 0.9,
                .smile = -1.2,
                .beard = 0.75};
    him.frame = {.broad = 1.02, .deep = 1.2, .belly = 1.16};
    // He looks down on whoever stands before him.
    him.stand({122, 128}, 1.12, 26, 22, -9, -14, 0, 4);
    him.resizeHead(1.2);
    // A reference and not a copy, so cap, jade, beard and chin all follow the head as stand and
    // resizeHead left it.
    const Stance& head = him.head;
    // The upper end of the shaft and the origin of the blade both use this point. Move it and the
    // two stay joined, but the left hand's place on the shaft has to be worked out again.
    const Point foot{236, 204};
    him.clay.add(tube({{{216, 470, 150}, 7.5}, {{foot.x, foot.y, 150}, 7.5}}), {}, bound(rgb(0x6a2a1c), gold), 5,
                 {.gloss = 1});
    him.addBust();
    // The key pattern is made once, in the capture, instead of anew for each spot that is
    // coloured.
    him.clay.add(cap(him.face, -36, 10, 4.5), head,
                 [=, thread = woven("key")](const Spot& spot) {
                     if (spot.along < 0.8) return green;
                     // Above the thin gold line the rest of the height is stretched to run from 0
                     // to 1 for the pattern: along 0.83 gives 0, and 0.915 gives 0.5.
                     return spot.along < 0.83 ? gold
                                              : mix(deep, gold, thread(spot.around * 22, (spot.along - 0.83) / 0.17));
                 },
                 6, {});
    // Rows run from the top down. The first ring is 0.1 wide and so closes the crown almost to a
    // point.
    him.clay.add(turned({{-92, 0.1, 0.1, -22}, {-91, 20, 20, -22}, {-78, 27, 28, -20}, {-58, 32, 40, -10}}, 2.2), head,
                 green, 7, {.folds = {8, 0.1, 1.2, 0.08}});
    const Brocade brocade{green, leaf, "clouds", 46};
    robe(him, brocade, 0.35, [&](cairo_t* sheet) {
        lapels(sheet, gold, kPaper, 20);
        // The armoured half of the robe. Its slanting side follows nearly the same points as the
        // braid below, so the braid covers the raw edge where the plates stop. Change one list and
        // the other must follow.
        const Line half = {{62, -30}, {58, 0}, {38, 62}, {-8, 130}, {-30, 168}, {160, 168}, {160, -30}};
        within(sheet, half, [&] { plates(sheet, steel, deep, -20, 172, 17); });
        braid(sheet, curve({{62, -30}, {58, 0}, {38, 62}, {-8, 130}, {-32, 170}}), 11, deep, gold);
    });
    // Armour on the shoulder that the blade needs.
    const Border border{deep, gold, 0.14};
    robeSleeve(him.clay, {{him.shoulder(Side::left), 36}, {{306, 384, 60}, 32, 8}, {{274, 342, 130}, 21, 20}}, brocade,
               border, 20);
    // The elbow {306, 384, 60} is the same as in the sleeve above. If they differ, the plates come
    // away from the arm.
    armPlates(him.clay, him.shoulder(Side::left), {306, 384, 60}, 42, steel, deep, 22);
    // The grip lies on the shaft: at y 322 the line from (216, 470) to (236, 204) has x = 216 + 20
    // * 148 / 266, about 227. A left hand gets true twice, once in its own braces and once for
    // holding.
    addHand(him.clay, {Gesture::fist, true, false, hero.skin}, holding({{227, 322}, 1, 180, -62, -70, 160}, true), 24);
    him.draw();
    moonBlade(cr, {foot, 1.12, 0, 0, 5});
    const Point jade = head(-2, -44, 56);
    bead(cr, jade.x, jade.y, 6.5, rgb(0x8ae0b8));

    // The waterfall, held aside in one fist.
    const Point chin = head(0, 67, 40), grip{82, 296};
    std::vector<Strand> fall;
    // From the sides inwards; it swells twice, as water does, and no two hairs end at one height.
    for (int i = 0; i < 21; ++i) {
        // Strands alternate from side to side and close in: i 0 gives x -25.2, i 1 gives 24 and i
        // 20 gives -1.2. The sine scatters the ends without a random source, so the picture is the
        // same at each run.
        const double x = (i % 2 ? 1 : -1) * (21 - i) * 1.2, odd = std::sin(i * 2.4);
        // The factors on x set the width of the fall at each height. It is 0.6 at the grip, the
        // narrowest, so the outermost strand passes 15 from the middle of the fist there and
        // spreads to 2.2 times x at the ends. Outer roots start higher, along the jaw, and outer
        // ends stop higher: i 0 ends at 424 - 35.3, about 389.
        fall.push_back({{{chin.x + x * 0.8, chin.y - std::abs(x) * 0.8},
                         {chin.x + x * 1.2 - 3, chin.y + 44},
                         {grip.x + x * 0.6, grip.y},
                         {grip.x - 8 + x * 1.6 + odd * 3, grip.y + 56},
                         {grip.x - 10 + x * 2.2 + odd * 7, 424 - std::abs(x) * 1.4 + odd * 12}},
                        15.0 - i * 0.2});
    }
    hank(cr, fall, black);
    // The chin length and locks are zero because the strands above already make the long beard;
    // this call leaves the lip to be covered.
    beard(cr, head, black, {.chin = 0, .lip = 46, .locks = 0, .wind = -6});
    // A new Clay, since him.clay is drawn by now and the fist must cover the hair. Its sleeve
    // starts at x -30 and not at the shoulder, so it comes in from the side.
    Clay fist(cr);
    robeSleeve(fist, {{{-30, 300, 0}, 36, 10}, {{-12, 372, 60}, 34, 20}, {{50, 326, 110}, 21, 50}}, brocade, border, 4);
    // The fist uses the same grip point that gathers the strands, and hides the place where they
    // are tightest.
    addHand(fist, {Gesture::fist, false, false, hero.skin}, holding({grip, 1.02, 180, -62, 66, 150}), 2);
    fist.draw(2.6);
}

// Works outwards from the face: the fur behind the neck, the figure with its crown, the cloak with
// its fur, the beard over the cloak, then sword and hands. At the end two strands are painted once
// more over the fingers, and the hairline is covered.
void caoCao(cairo_t* cr, const Hero& hero) {
    const Color night = rgb(0x20386c), gold = hero.metal, red = rgb(0x8e2430), black = rgb(0x24202a),
                thread = rgb(0xd08040), hair = kDarkHair;
    // This strip is painted before the figure, so head and neck cover its middle and it reads as
    // the far side of the collar.
    fur(cr, {{108, 222}, {150, 232}, {212, 218}}, {{92, 184}, {150, 170}, {226, 182}}, rgb(0x5c4034), 10);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = hair,
                .age = 0.55,
                .width = 0.98,
                .jaw = 0.94,
                .nose = 1.15,
                .brow = 1.6,
                .cheek = -0.5,
                .hook = 0.6,
                .tilt = 0.8,
                .slant = 0.9,
                .raise = -0.1,
                .open = 0.85,
                .wink = 0.62,
                .pupil = 0.9,
                .lookX = 0.5,
                .lookY = -0.75,
                .smile = 0.2,
                .smirk = 2.6};
    // A moustache that says less than the corner of the mouth.
    him.face.marks = [&](cairo_t* skin) {
        for (const double side : {-1.0, 1.0})
            fill(skin,
                 closedCurve({{side * 1.5, 32, sharp},
                              {side * 11, 32.5},
                              {side * 25, 33 - side * 5, sharp},
                              {side * 13, 37},
                              {side * 2, 36, sharp}}),
                 hair);
    };
    him.frame = {.broad = 0.95, .deep = 1.1};
    him.stand({152, 146}, 1.12, -13, -12, 9, 10, 0, -3);
    // The head sinks by 4 before anything is placed on it. Crown, plaque, ruby and beard all go
    // through head, so they sink with it.
    him.head.at.y += 4;
    const Stance& head = him.head;

    him.addBust();
    // A minister's crown of black gauze with golden ribs.
    him.clay.add(cap(him.face, -44, 12, 3), head, combed(hair), 6, {});
    him.clay.add(turned({{-54, 44, 50, -7}, {-53.5, 46.5, 53, -7}, {-46, 47, 54, -7}, {-45.5, 44, 50, -7}}), head,
                 [=](const Spot& spot) {
                     // The band repeats 26 times for each unit of around. Spots within 0.12 of the
                     // middle of a repeat turn dark, which is 24 percent of its width.
                     return std::abs(std::fmod(spot.around * 26, 1.0) - 0.5) < 0.12 ? darker(gold, 0.45) : gold;
                 },
                 7, {.gloss = 1});
    him.clay.add(turned(smoothed({{-108, 0.1, 0.1, -34},
                                  {-107, 22, 13, -34},
                                  {-100, 30, 20, -30},
                                  {-86, 35, 28, -20},
                                  {-70, 39, 38, -12},
                                  {-52, 44, 49, -8}}),
                        2.6),
                 head,
                 [=](const Spot& spot) {
                     // rib is the distance to the nearest whole value of around * 14, from 0 on a
                     // rib to 0.5 halfway between two. Adding 0.5 before fmod and taking it off
                     // afterwards centres a rib on around 0.
                     const double rib = std::abs(std::fmod(spot.around * 14 + 0.5, 1.0) - 0.5);
                     return mix(gold, black, step(rib - 0.07, 0.05));
                 },
                 8, {.gloss = 0.8});
    him.clay.add(tube({{{-54, -80, -20}, 3}, {{54, -80, -20}, 3}}), head, gold, 9, {.gloss = 1});
    const Brocade silk{red, thread, "medallions", 40};
    robe(him, silk, 0.3, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 18); });
    him.draw();
    // The golden mountain on its front, with a ruby.
    const Line plaque =
        on(head,
           {{-17, -50, 52}, {-20, -66, 46}, {-10, -74, 42}, {0, -94, 34}, {10, -74, 42}, {20, -66, 46}, {17, -50, 52}});
    cel(cr, plaque, gold, {4, {1, 1, 1, 0.9}, 2.6});
    const Point ruby = head(0, -64, 50);
    bead(cr, ruby.x, ruby.y, 6, rgb(0xd8202c));
    for (const double side : {-1.0, 1.0}) {
        // The pin through the crown ends at x 54, and these beads sit at 56 with the same height
        // and depth, so they cap its ends. They must move together.
        const Point end = head(side * 56, -80, -20);
        bead(cr, end.x, end.y, 4.6, rgb(0x4ab89a));
    }

    // The cloak is a wall from edge to edge, and his head sinks into its fur.
    Clay wall(cr);
    // The halves get the separate part numbers 2 and 3. They are drawn after the figure and cover
    // the lower robe and the shoulders.
    for (const Side side : {Side::right, Side::left})
        cloakHalf(wall, him, side, {night, rgb(0x2c4a86), "clouds", 56}, {red, gold, 0.075, "key"}, 62,
                  side == Side::left ? 3 : 2);
    wall.draw(3);
    // In each pair of lines the first runs along the neck and the second along the outside. The
    // strip at smaller x is a lighter brown; the other shares its colour with the fur behind the
    // head.
    fur(cr, {{113, 206}, {113, 214}, {117, 232}, {126, 252}, {140, 272}},
        {{94, 184}, {14, 196}, {-16, 250}, {50, 296}, {114, 320}}, rgb(0x74503c), 13);
    fur(cr, {{207, 202}, {206, 212}, {200, 230}, {188, 250}, {168, 272}},
        {{222, 182}, {292, 194}, {318, 250}, {250, 296}, {186, 320}}, rgb(0x5c4034), 13);
    // It covers the chin, and two fingers part it.
    const auto strand = [&](double x) {
        // Roots lie on a curve that rises and recedes towards the sides: x 0 starts at y 49.5 and
        // x 24 at about 42.6. Further down the strands bulge and then cross back towards the
        // middle, and outer ones are shorter, so the beard runs to a point that drifts left.
        const Point root = head(x * 0.8, 49.5 - x * x * 0.012, 50 - std::abs(x) * 0.3);
        return Strand{{root,
                       {root.x + x * 0.5, root.y + 40},
                       {root.x + x * 0.2 - 6, root.y + 84},
                       {root.x - x * 0.6 - 12, root.y + 128 - std::abs(x)}},
                      15};
    };
    // The pairs go from the outside inwards, with the middle strand last in the list.
    hank(cr,
         {strand(-24), strand(24), strand(-18), strand(18), strand(-12), strand(12), strand(-6), strand(6), strand(0)},
         hair);

    Clay front(cr);
    // A straight round bar of even thickness. The sword is assembled from such bars at one depth,
    // 140, so that they line up.
    const auto piece = [&](Space from, Space to, double thick, Glaze glaze, int part) {
        front.add(tube({{from, thick}, {to, thick}}), {}, std::move(glaze), part, {.gloss = 1});
    };
    // The fist belongs on the hilt: at y 356 the bar from (214, 314) to (200, 402) has x of about
    // 207. Move the hilt and this point must move too.
    const Point fist{208, 356};
    piece({214, 314, 140}, {200, 402, 140}, 8, bound(rgb(0x3a1c20)), 2);
    piece(
        {215, 306, 140}, {214, 316, 140}, 13, [=](const Spot&) { return gold; }, 3);
    front.add(tube({{{168, 402, 140}, 5}, {{200, 406, 140}, 10}, {{232, 410, 140}, 5}}), {}, gold, 3, {.gloss = 1});
    piece(
        {199, 412, 140}, {194, 460, 140}, 11, [](const Spot&) { return rgb(0x1f5a4a); }, 10);
    // Both sleeves start far out at the sides, at x 330 and x -20, and not at the shoulders,
    // because the cloak covers those.
    robeSleeve(front, {{{330, 410, 20}, 34, 8}, {{300, 408, 40}, 32, 16}, {{258, 374, 110}, 20, 40}}, silk,
               {night, gold, 0.2}, 4);
    addHand(front, {Gesture::fist, true, false, hero.skin}, holding({fist, 0.98, 180, -62, -76, 150}, true), 6);
    robeSleeve(front, {{{-20, 420, 20}, 34, 8}, {{10, 392, 40}, 32, 16}, {{83, 302, 104}, 21, 40}}, silk,
               {night, gold, 0.16}, 7);
    addHand(front, {Gesture::two, false, false, hero.skin}, {{82, 308}, 0.98, 160, 0, 62, 100}, 9);
    front.draw(2.6);
    // These two strands pass over the two fingers drawn just before, while the rest of the beard
    // stays beneath them. That is what puts the fingers in among the hair.
    hank(cr, {strand(-14), strand(-5)}, hair);
    // Where it grows it has one soft edge.
    Line root;
    // The upper edge follows the same curve as the roots in strand, but 2 higher and out to x 27
    // instead of 24, so it overlaps all the root ends. The three points after it run back
    // underneath and close the shape. A change to the curve in strand must be repeated here.
    for (const double x : {-27.0, -18.0, -9.0, 0.0, 9.0, 18.0, 27.0})
        root.push_back(head(x * 0.8, 47.5 - x * x * 0.012, 50 - std::abs(x) * 0.3));
    root.push_back(head(17, 56, 48)), root.push_back(head(0, 62, 50)), root.push_back(head(-17, 56, 48));
    fill(cr, closedCurve(root), hair);
}

/// The face of a child asleep, all cheeks and brow.
void sleeper(cairo_t* cr, const Stance& at) {
    const Color skin = rgb(0xfcdcc4), line = rgb(0x7a3a2c), rose = rgb(0xf0705e), hair = rgb(0x2a2228);
    // Face, hair and lower lip are closed shapes; lids, brows and the line of the mouth pass false
    // and stay open.
    const auto placed = [&](const Line& shape, bool closed = true) {
        return closed ? closedCurve(inPlace(at, shape)) : curve(inPlace(at, shape));
    };
    const Line face = placed(
        {{0, -27}, {19, -20}, {25, -2}, {25, 10}, {14, 21}, {0, 24}, {-14, 21}, {-25, 10}, {-25, -2}, {-19, -20}});
    // The shade goes on before the skin, so it falls on the cloth around the head and not on the
    // face.
    shadeUnder(cr, face, 4, 4);
    cel(cr, face, skin, {0, {}, 0});
    within(cr, face, [&] {
        for (const double side : {-1.0, 1.0}) {
            const Point cheek = at(side * 15, 10, 0);
            glow(cr, cheek.x, cheek.y, 9, rose.alpha(0.6));
            stroke(cr, placed({{side * 5, 4}, {side * 10, 7}, {side * 16, 3.6}}, false), 2.6, line);
            stroke(cr, placed({{side * 6, -6}, {side * 11, -8}, {side * 16, -6}}, false), 1.8, line.alpha(0.6));
        }
        const Point brow = at(-6, -12, 0);
        glow(cr, brow.x, brow.y, 14, rgb(0xffffff).alpha(0.5));
        stroke(cr, placed({{-2, 10.6}, {0, 12}, {2, 10.6}}, false), 1.8, line);
        fill(cr, placed({{-3.6, 15.4}, {0, 16.2}, {3.6, 15.4}, {0, 19}}), rgb(0xc84a44));
        // The hair reaches out to x 30 and y -34, beyond the face. The surrounding within trims it
        // to the outline of the head.
        fill(cr, placed({{-30, -34}, {30, -34}, {24, -16}, {10, -19}, {3, -14, sharp}, {-4, -19}, {-22, -15}}), hair);
    });
    // The contour comes last, or the hair and the glow on the cheeks would paint over its inner
    // half.
    contour(cr, face, 2.4, line);
}

// Plume and cloak are painted first, then the figure, the child and the sash. Two Clays follow,
// because the flat spearhead has to lie over the shaft and the arms but under the hands that grip
// it. The forelocks and the helmet's wings finish it.
void zhaoYun(cairo_t* cr, const Hero& hero) {
    const Color white = rgb(0xe8edf0), silver = rgb(0xb9c8d4), teal = hero.trim, red = rgb(0xb4262c),
                gold = rgb(0xd8b050);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kDarkHair,
                .age = 0.12,
                .jaw = 0.98,
                .chin = 1.06,
                .brow = 1.4,
                .tall = 0.95,
                .tilt = 0.5,
                .slant = 1.3,
                .open = 1.15,
                .pupil = 0.9,
                .smile = -0.1,
                .mouth = 1.1};
    // Other men's blood.
    him.face.marks = [red](cairo_t* skin) {
        // Each streak runs down and to the right, and longer ones are wider: (-38, 8) with far 20
        // ends at (-18, 22) and is 6 wide.
        for (const auto& [x, y, far] :
             {std::tuple{-38.0, 8.0, 20.0}, {-32.0, 22.0, 11.0}, {-36.0, 2.0, 9.0}, {18.0, -34.0, 15.0}})
            stroke(skin, {{x, y}, {x + far * 0.5, y + far * 0.45}, {x + far, y + far * 0.7}}, 2 + far * 0.2, red);
    };
    him.stand({146, 142}, 0.92, 8, -2, -10, 20, -8, -14);
    him.resizeHead(1.14);
    // Lowers the body alone, while the head stays where stand put it. It is done before the bust
    // and armour are added.
    him.body.at.y += 14;
    const Stance& head = him.head;
    // Plume and cloak fly back from the charge.
    for (const auto& [x, y, wide] : {std::tuple{292.0, 60.0, 36.0}, {300.0, 20.0, 32.0}, {272.0, 92.0, 26.0}})
        lock(cr, {head(0, -90, -10), {200, 10}, {246, y * 0.6}, {x, y}}, wide, red, 3);
    cloak(cr,
          closedCurve({{180, 210, sharp},
                       {226, 158},
                       {262, 170},
                       {310, 138, sharp},
                       {290, 190},
                       {320, 230, sharp},
                       {292, 280},
                       {320, 340, sharp},
                       {200, 380}}),
          teal,
          {{{190, 210}, {240, 186}, {300, 156}},
           {{200, 220}, {250, 220}, {310, 236}},
           {{210, 240}, {250, 276}, {310, 330}}},
          gold);
    him.addBust();
    him.clay.add(cap(him.face, -34, 22, 5.5), head, [=](const Spot& spot) { return spot.along > 0.86 ? gold : silver; },
                 6, {.gloss = 1});
    him.clay.add(turned({{-94, 0.1, 0.1, -8}, {-92, 4, 4, -8}, {-84, 6, 6, -8}, {-76, 15, 16, -8}, {-66, 26, 30, -8}}),
                 head, gold, 7, {.gloss = 1});
    him.wear(white, 0, [&](cairo_t* sheet) {
        // The plates come first and the collar over them, hiding the top rows. The collar's
        // outline then serves as fill, as limit for the clouds and as path for the braid.
        plates(sheet, white, teal, 44, 330, 18);
        const Line collar = closedCurve({{-38, -6, sharp}, {-62, 16}, {0, 56}, {62, 16}, {38, -6, sharp}, {0, 2}});
        fill(sheet, collar, teal);
        within(sheet, collar, [&] { weave(sheet, "clouds", lighter(teal, 0.4), 30); });
        braid(sheet, collar, 12, darker(teal, 0.45), gold);
    });
    him.draw();

    // The child, bound to the breast, sleeps through it all.
    const Color cloth = rgb(0xdca23a);
    const Line bundle = closedCurve(
        {{134, 270}, {160, 236}, {206, 234}, {232, 268}, {230, 330}, {212, 400}, {176, 420}, {146, 390}, {130, 330}});
    shadeUnder(cr, bundle);
    cel(cr, bundle, cloth, {12, {}, 3});
    within(cr, bundle, [&] {
        weave(cr, "clouds", rgb(0xb0562a), 34, 0.3);
        fill(cr, closedCurve({{150, 360, sharp}, {186, 352}, {226, 326, sharp}, {190, 368}}), darker(cloth, 0.3));
    });
    sleeper(cr, {{184, 276}, 1.2, 0, 0, 12});
    // The edge of the cloth passes below the child's face: the chin reaches about y 305, and the
    // curve is at 324 there.
    stroke(cr, curve({{140, 268}, {150, 312}, {190, 324}, {226, 292}}), 3);

    const Line sash = curve({{104, 244}, {140, 308}, {188, 334}, {244, 316}});
    rod(cr, sash, 20, 15, teal), stroke(cr, moved(sash, 1, -3), 3, lighter(teal, 0.4));

    // The spear grows towards whoever looks.
    Clay front(cr), fist(cr);
    // The line of the spear. The shaft, both fists and the spearhead take their height from it, so
    // they stay on one line: x 320 gives 271.6 and x 90 gives 368.2. The near end is twice as
    // thick and lies deeper towards the viewer.
    const auto shaft = [](double x) { return 406 - x * 0.42; };
    const Stance grip = holding({{156, shaft(156)}, 0.84, 180, -56, 136, 170});
    front.add(tube({{{320, shaft(320), 110}, 5}, {{90, shaft(90), 180}, 10}}), {}, bound(rgb(0x9c2c22)), 2,
              {.gloss = 1});
    const auto limb = [&](Side side, const Space& elbow, const Stance& hand, int part) {
        const Space shoulder = him.shoulder(side);
        // The sleeve ends 8 behind the hand's own depth, so the hand comes out in front of the
        // cuff. The plates take part + 2 to keep apart from the sleeve's number.
        reach(front, {{shoulder, 31}, {elbow, 28, 4}, {{hand.at.x, hand.at.y, hand.depth - 8}, 19, 8}}, teal, gold,
              part);
        armPlates(front, shoulder, elbow, 36, silver, teal, part + 2);
    };
    limb(Side::right, {30, 340, 90}, grip, 10);
    // His other arm is for the child.
    const Stance palm{{254, 374}, 0.8, 180, -4, -92, 100};
    limb(Side::left, {316, 350, 60}, palm, 20);
    addHand(front, {Gesture::open, true, false, hero.skin}, palm, 30);
    front.draw(2.6);
    arrow(cr, {58, 264}, {16, 178}, red), arrow(cr, {252, 232}, {286, 166}, red);
    // The turn of -113 follows the slope of the shaft: a fall of 0.42 is about 23 degrees, added
    // to a quarter turn. If the slope changes, this angle must change with it.
    spearHead(cr, {{102, shaft(102)}, 2.2, 0, -58, -113, 0, 0.5}, rgb(0xe4ecf2));
    addHand(fist, {Gesture::fist, false, false, hero.skin}, grip, 2);
    // He helps in his sleep.
    addHand(fist, {Gesture::fist, false, true, rgb(0xfcdcc4)}, holding({{206, shaft(206)}, 0.42, 180, -66, 66, 150}),
            3);
    fist.draw(2.6);
    for (const auto& [x, aside, low] : {std::tuple{-32.0, -8.0, 26.0},
                                        {-19.0, -9.0, -14.0},
                                        {8.0, 9.0, -17.0},
                                        {19.0, 12.0, -12.0},
                                        {32.0, 9.0, 24.0}})
        lock(cr, {head(x, -42, 46), head(x + aside * 0.7, (low - 42) / 2, 50), head(x + aside, low, 42)}, 16, kDarkHair,
             1);
    // Wings at the helmet's brow.
    for (const double side : {-1.0, 1.0}) {
        // One wing is written for the positive side and mirrored by side. The wings come after the
        // forelocks and cover the roots of the outer ones.
        const Line wing = on(head, {{side * 8, -38, 52},
                                    {side * 26, -50, 44},
                                    {side * 50, -84, 20},
                                    {side * 44, -56, 34},
                                    {side * 46, -44, 30},
                                    {side * 28, -32, 46}});
        cel(cr, wing, gold, {3, {1, 1, 1, 0.8}, 2.4});
    }
    const Point jewel = head(0, -42, 54);
    bead(cr, jewel.x, jewel.y, 6, teal);
}

void sunQuan(cairo_t* cr, const Hero& hero) {
    // Called before any painting, so that throne and figure are both subject to it.
    stepBack(cr, 1.1, 148);
    const Color red = rgb(0x9c2420), thread = rgb(0xc8602c), gold = rgb(0xe0b04a), wood = rgb(0x4c1618),
                black = rgb(0x2a2430), jade = rgb(0x46b088);
    // A throne as square as his patience.
    const Line back = {{34, 118}, {266, 118}, {266, 440}, {34, 440}};
    cel(cr, back, wood, {10, {}, 4});
    const Line panel = {{56, 142}, {244, 142}, {244, 440}, {56, 440}};
    fill(cr, panel, rgb(0x7c201e));
    within(cr, panel, [&] { weave(cr, "medallions", gold.alpha(0.75), 52); });
    // The braids run about midway between the edge of the throne and the edge of the panel: x 45
    // lies between 34 and 56. They cover the border of the pattern as well.
    for (const Line& edge : {Line{{45, 131}, {45, 440}}, Line{{45, 131}, {255, 131}}, Line{{255, 131}, {255, 440}}})
        braid(cr, edge, 15, rgb(0x6a1c1c), gold);
    for (const double x : {34.0, 266.0}) {
        cel(cr,
            closedCurve({{x - 20, 122, sharp},
                         {x - 24, 102},
                         {x - 8, 86},
                         {x, 66, sharp},
                         {x + 8, 86},
                         {x + 24, 102},
                         {x + 20, 122, sharp}}),
            gold, {6, {1, 1, 1, 0.8}, 3});
        for (const double side : {-1.0, 1.0})
            stroke(cr, curve({{x, 76}, {x + side * 12, 98}, {x + side * 10, 118}}), 2.4, darker(gold, 0.4));
        bead(cr, x, 104, 6, rgb(0xd8302a));
        // The block is painted last and hides the lower ends of the flame and its two lines.
        cel(cr, {{x - 18, 122}, {x + 18, 122}, {x + 18, 138}, {x - 18, 138}}, gold, {4, {}, 3});
    }
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = rgb(0x4e2038),
                .iris = rgb(0x2f9a6a),
                .age = 0.35,
                .jaw = 1.14,
                .chin = 1.1,
                .brow = 1.1,
                .slant = 0.5,
                .raise = -0.2,
                .arch = 1.5,
                .open = 0.66,
                .wink = 0.8,
                .lookX = 0.25,
                .smile = -0.4,
                .smirk = 0.5,
                .beard = 0.55};
    // The fist pushes his cheek up.
    him.face.marks = [](cairo_t* skin) {
        // The marks lie at negative x, the side on which the fist is set later, at x 88 against
        // the head's 134. Shadow first, then the light on the raised cheek, then the fold under
        // the eye.
        glow(skin, -24, 25, 15, rgb(0x8a2c1c).alpha(0.8));
        glow(skin, -26, 12, 7, rgb(0xfff0d8).alpha(0.6));
        stroke(skin, curve({{-36, 12}, {-27, 6.5}, {-17, 8}, {-11, 15}}), 1.7, rgb(0xa05a44));
    };
    him.frame = {.broad = 1.12, .deep = 1.1, .belly = 1.1};
    him.stand({134, 160}, 0.92, 4, -2, -22, -8, 0, -8);
    him.resizeHead(1.12);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -42, -6, 3), head,
                 [=](const Spot& spot) { return spot.along > 0.84 ? gold : rgb(0x24202a); }, 6, {.gloss = 0.6});
    him.clay.add(turned({{-78, 0.1, 0.1, -6}, {-77, 22, 24, -6}, {-60, 32, 36, -6}}), head, rgb(0x24202a), 7, {});
    // A flat board about twice as deep as it is wide, with rows of 0.1 to close it at top and
    // bottom. Its front edge reaches a depth of 77, and the strings of beads hang from 74, just
    // inside it.
    him.clay.add(turned({{-86, 0.1, 0.1, 6}, {-85.5, 36, 70, 6}, {-79, 37, 71, 6}, {-78.5, 0.1, 0.1, 6}}, 6), head,
                 [=](const Spot& spot) { return spot.along > 0.4 ? gold : black; }, 8, {});
    him.clay.add(tube({{{-50, -62, -6}, 2.6}, {{50, -62, -6}, 2.6}}), head, gold, 9, {.gloss = 1});
    const Brocade silk{red, thread, "medallions", 42};
    const Border border{black, gold, 0.14, "key"};
    robe(him, silk, 0.5, [&](cairo_t* sheet) { lapels(sheet, black, kPaper, 24); });
    him.draw();
    beard(cr, head, him.face.hair, {.chin = 34, .wide = 26, .lip = 12, .locks = 5});
    // Beads hang before his brow, and part before his eyes.
    for (const double x : {-39.0, -26.0, -13.0, 0.0, 13.0, 26.0, 39.0}) {
        const Point top = head(x, -80, 74);
        // The strings grow towards the sides: x 39 has nine beads, 26 has six, and 13 and 0 have
        // five. At 9 a bead they hang 81, 54 and 45 down. The offset is added on the canvas, so
        // they fall straight even when the head tilts.
        const int count = std::abs(x) > 30 ? 9 : std::abs(x) > 20 ? 6 : 5;
        wire(cr, {top, {top.x, top.y + count * 9.0}}, 1.6, gold);
        for (int k = 1; k <= count; ++k)
            bead(cr, top.x, top.y + k * 9.0, k == count ? 4 : 2.8, k == count ? rgb(0xd8302a) : rgb(0xe8f0e4));
    }
    // His sword is at hand, in case the talk goes on for too long.
    Clay front(cr);
    // The four pieces of the sword are written in this one frame and overlap by a few units, so no
    // gap opens between them: the pommel ends at -54 and the hilt starts at -56.
    const Stance sword{{226, 330}, 1.15, 0, 0, 5, 100};
    front.add(turned({{22, 0.1, 0.1}, {23, 14, 9}, {150, 14, 9}, {151, 0.1, 0.1}}), sword,
              [=](const Spot& spot) {
                  // The bands repeat every 44: gold up to 9, an ink line to 11, green to 42.5 and
                  // ink again to the end.
                  const double t = std::fmod(spot.at.y, 44);
                  return t < 9 ? gold : t < 11 || t > 42.5 ? kInk : rgb(0x1f5a4a);
              },
              2, {.gloss = 1});
    front.add(turned(smoothed({{10, 0.1, 0.1}, {11, 26, 10}, {17, 30, 12}, {23, 26, 10}, {24, 0.1, 0.1}})), sword, gold,
              3, {.gloss = 1});
    front.add(
        turned({{-56, 0.1, 0.1}, {-55, 8, 8}, {12, 8, 8}, {13, 0.1, 0.1}}), sword,
        [=](const Spot& spot) { return std::fmod(spot.along * 9 + spot.around, 1.0) < 0.24 ? gold : rgb(0x6a2418); }, 4,
        {});
    front.add(turned(smoothed({{-78, 0.1, 0.1}, {-77, 8, 8}, {-66, 14, 13}, {-55, 8, 8}, {-54, 0.1, 0.1}})), sword,
              jade, 5, {.gloss = 1});
    // The hand is placed through the sword's frame at y -20, on the hilt between -56 and 13. Its
    // sleeve ends at the same point, so arm and hand follow when the sword is moved.
    const Stance grip = holding({sword(0, -20, 0), 1, 160, -50, -80, 120}, true);
    robeSleeve(front, {{him.shoulder(Side::left), 34}, {{296, 400, 40}, 33, 12}, {{grip.at.x, grip.at.y, 110}, 24, 40}},
               silk, border, 20);
    addHand(front, {Gesture::fist, true, false, hero.skin}, grip, 23);
    // His cheek rests on the other fist.
    const Stance rest{{88, 242}, 1, 0, -18, 20, 110};
    robeSleeve(front, {{him.shoulder(Side::right), 34}, {{30, 410, 60}, 33, 16}, {{rest.at.x, rest.at.y, 100}, 25, 50}},
               silk, border, 30);
    addHand(front, {Gesture::fist, false, false, hero.skin}, rest, 33);
    front.draw(2.6);
}

/// Lightning along a line, with its side branches.
void bolt(cairo_t* cr, const Line& way, double wide) {
    // The way needs at least two points, and its first and last must not coincide: last and length
    // are both divisors below.
    const Point &from = way.front(), &to = way.back();
    const double length = std::hypot(to.x - from.x, to.y - from.y), last = static_cast<double>(way.size() - 1);
    // Three passes from the widest to the narrowest, so the dark violet and the lilac stay visible
    // as a rim around the white core.
    for (const auto& [more, color] : {std::pair{9.0, rgb(0x4a2c8c)}, {5.0, rgb(0xb898ff)}, {0.0, rgb(0xfffbe8)}}) {
        Line left, right;
        for (std::size_t i = 0; i < way.size(); ++i) {
            // The bolt starts at 30 percent of its width, swells quickly and thins to nothing at
            // the end. For six points and a width of 24, the core is 3.6 to each side at the start
            // and 12 * 0.8 * 0.9 = 8.64 at the second point. The offset is square to the line from
            // first to last point, not to each segment.
            const double t = static_cast<double>(i) / last,
                         half = (wide + more) / 2 * (1 - t) * std::min(1.0, 0.3 + t * 3) / length,
                         x = (to.y - from.y) * half, y = (from.x - to.x) * half;
            left.push_back({way[i].x + x, way[i].y + y}), right.push_back({way[i].x - x, way[i].y - y});
        }
        fill(cr, strip(left, right), color);
    }
}

/// Clouds in layers, lit from below by what flashes behind them.
void stormSky(cairo_t* cr, const Hero&) {
    // The test lowers the counter, so the layers run 3, 2, 1, 0: the palest and lowest is painted
    // first, and darker ones overlap it from above.
    for (int layer = 4; layer-- > 0;) {
        const Color tone = mix(rgb(0x1e1636), rgb(0x8468b4), layer * 0.3);
        // All the light discs of a layer go on 3.5 lower before the darker ones, which leaves a
        // thin bright edge along the underside.
        for (const auto& [drop, color] : {std::pair{3.5, lighter(tone, 0.4)}, {0.0, tone}})
            for (int i = 0; i < 9; ++i)
                disc(cr, i * 41 - 14 + layer * 13, 10 + layer * 42 + std::sin(i * 2.3 + layer) * 11 + drop,
                     34 + (i * 5 + layer * 3) % 4 * 4, color);
    }
}

// Unlike the others, both arms belong to the figure's own Clay and are drawn with it. Beard, light
// and lightning are then painted flat over everything, ending with the white heart of the ball in
// the lower hand.
void zhangJiao(cairo_t* cr, const Hero& hero) {
    const Color ochre = rgb(0xb0801e), thread = rgb(0xd8a838), yellow = hero.plume, grey = rgb(0xc4c0bc),
                dark = rgb(0x3a2a3c), gold = rgb(0xf0c850), light = rgb(0xd8c0ff);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = grey,
                .iris = rgb(0xb890ff),
                .age = 0.8,
                .width = 0.96,
                .jaw = 0.95,
                .nose = 1.15,
                .brow = 1.9,
                .cheek = -0.9,
                .hook = 0.4,
                .slant = 1.2,
                .raise = 0.2,
                .open = 1.4,
                .pupil = 0.5,
                .smile = 0.3,
                .mouth = 1.5,
                .beard = 0.4};
    him.frame = {.broad = 0.84};
    him.stand({146, 168}, 1.14, 14, 6, -9, -14, 0, -6);
    const Stance& head = him.head;
    // His hair stands on end.
    for (const auto& [x, y] :
         {std::pair{222.0, 122.0}, {242.0, 158.0}, {240.0, 200.0}, {222.0, 240.0}, {66.0, 236.0}, {56.0, 200.0}})
        lock(cr, {head(x < 150 ? -30 : 30, (y - 190) * 0.4, -20), {x * 0.6 + 60, y + 12}, {x, y}}, 36, grey, 3);
    him.addBust();
    him.clay.add(cap(him.face, -32, -10, 5), head, yellow, 6, {.folds = {9, 0.1, 1.2, 0.07}});
    him.clay.add(turned({{-88, 0.1, 0.1, -10}, {-87, 12, 12, -10}, {-76, 20, 20, -10}, {-64, 22, 24, -10}}), head,
                 yellow, 7, {});
    const Brocade cloth{ochre, thread, "clouds", 44};
    const Border border{dark, gold, 0.2, "key"};
    robe(him, cloth, 0.5, [&](cairo_t* sheet) { lapels(sheet, dark, kPaper, 22); });
    // What strikes one hand leaves through the other.
    robeSleeve(him.clay, {{him.shoulder(Side::right), 34}, {{-8, 254, 40}, 33, 150}, {{42, 166, 90}, 25, 150}}, cloth,
               border, 20);
    addHand(him.clay, {Gesture::open, false, false, hero.skin}, {{42, 158}, 1.02, 14, 0, -2, 100}, 22);
    robeSleeve(him.clay, {{him.shoulder(Side::left), 34}, {{330, 400, 90}, 34, 20}, {{276, 372, 190}, 24, 80}}, cloth,
               border, 30);
    addHand(him.clay, {Gesture::bear, true, false, hero.skin}, {{270, 364}, 1.16, -58, 0, -82, 230}, 32);
    him.draw();
    std::vector<Strand> hairs;
    for (const double side : {-1.0, 1.0, -0.7, 0.7, -0.4, 0.4, 0.0}) {
        // Outer strands start higher and end sooner: the middle one hangs 112 down, the outermost
        // 72. All of them drift to the left.
        const Point root = head(side * 22, 76 - std::abs(side) * 18, 40);
        hairs.push_back({{root,
                          {root.x + side * 8 - 4, root.y + 34},
                          {root.x - 14, root.y + 72},
                          {root.x - side * 8 - 34, root.y + 112 - std::abs(side) * 40}},
                         17});
    }
    hank(cr, hairs, grey);
    beard(cr, head, grey, {.chin = 0, .lip = 56, .locks = 0, .wind = -12});
    // The first light lies by the raised hand. The second has the same centre as ball below, so
    // the two must be changed together.
    shine(cr, {50, 84}, 120, light.alpha(0.5)), shine(cr, {216, 290}, 120, light.alpha(0.5));
    bolt(cr, {{296, -20}, {214, 30}, {222, 14}, {138, 58}, {144, 38}, {46, 104}}, 24);
    // Both branches start on the zigzag of the main bolt: (218, 22) is halfway between two of its
    // points. Because a bolt starts narrow, they seem to grow out of it.
    bolt(cr, {{218, 22}, {238, 50}, {244, 40}, {286, 94}}, 13);
    bolt(cr, {{140, 48}, {104, 26}, {98, 34}, {40, 4}}, 13);
    // He keeps some of it.
    const Point ball{216, 290};
    glow(cr, ball.x, ball.y, 78, rgb(0x6a34d8).alpha(0.95));
    for (const auto& [turn, far] : {std::pair{-1.9, 96.0},
                                    {-0.9, 84.0},
                                    {-0.1, 60.0},
                                    {0.9, 44.0},
                                    {2.2, 56.0},
                                    {3.2, 44.0},
                                    {-2.6, 50.0},
                                    {-1.4, 54.0}}) {
        // The copy of turn is spelled out because C++17 does not let a lambda capture a structured
        // binding directly.
        const auto at = [&, turn = turn](double aside, double r) {
            return Point{ball.x + std::cos(turn + aside) * r, ball.y + std::sin(turn + aside) * r};
        };
        // The spark swings to one side, then the other, and ends 0.1 radians past turn: with turn
        // -0.1 and far 60 the tip is at (276, 290).
        bolt(cr, {at(0, 0), at(0.4, far * 0.42), at(-0.12, far * 0.52), at(0.1, far)}, 20);
    }
    // The disc covers the common root of all the sparks, so it has to come after them.
    disc(cr, ball.x, ball.y, 15, rgb(0xffffff)), glow(cr, ball.x, ball.y, 52, rgb(0xffffff));
}

// The point in each row lies near the head of its portrait, such as {150, 150} for a head posed at
// {152, 146} and lowered by 4. A row for a portrait with its own backdrop names that function
// last.
constexpr Role kWarriors[] = {{"关羽", {122, 136}, 112, guanYu},
                              {"曹操", {150, 150}, 112, caoCao},
                              {"赵云", {148, 138}, 106, zhaoYun},
                              {"孙权", {134, 136}, 110, sunQuan},
                              {"张角", {142, 170}, 108, zhangJiao, stormSky}};

}  // namespace

// The span refers to the constant table itself, which lives as long as the program, so callers may
// keep it.
std::span<const Role> warriors() {
    return kWarriors;
}

}  // namespace art::inked
