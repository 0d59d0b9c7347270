/*
 * Paints six figures and two backdrops with cairo. A painter fills in a face, sets the stance,
 * then puts body, clothes, arms and props as solids into the figure's clay, and draw() turns them
 * into a picture. The order of calls matters: what is painted on the context before draw() ends up
 * behind the figure, what comes after lies on top. Positions taken from the head or shoulders
 * follow the stance, while plain canvas numbers have to be moved by hand. A table at the end ties
 * the painters to their titles and backdrops, and villageCast() hands it out.
 */
#include <algorithm>
#include <cmath>
#include <tuple>

#include "Air.h"
#include "Cast.h"
#include "Costume.h"
#include "Pattern.h"
#include "Scenes.h"
#include "Trappings.h"

/// People of the village and the inn. Nobody sings of them, so what makes each is the moment they are caught in.
namespace art::inked {
namespace {

/// What the poor wear has no border: one lapel over the other, linen under them, and a sash.
void wearHemp(Figure& one, const Brocade& cloth, Color collar, Color sash) {
    // The motif goes to the figure itself and the ground colour to wear(), while the callback
    // paints what lies on the cloth. Its sheet has x = 0 down the middle of the body and y growing
    // downwards, from the neck at -26 to the sash at 222.
    one.weave = cloth.motif;
    one.wear(cloth.ground, 0.2, [&](cairo_t* sheet) {
        const auto lay = [&](const Line& edge) {
            rod(sheet, edge, 22, 16, collar);
            stroke(sheet, moved(edge, 3, 3), 3.4, darker(collar, 0.3));
        };
        // Skin goes down first, then linen, then the lapels, so a later layer hides the raw edge
        // of the one before it.
        fill(sheet, {{-34, -26}, {34, -26}, {33, 0}, {0, 72}, {-33, 0}}, one.face.skin);
        // Multiplying by side mirrors the linen strip. It starts at 22 on one side and ends at 2
        // on the other, so the strips cross at the bottom of the neckline.
        for (const double side : {-1.0, 1.0})
            wire(sheet, curve({{side * 22, -26}, {side * 21, -2}, {-side * 2, 50}}), 9, kPaper);
        // This lapel stops at (-4, 62), where the next one runs over it. Swapping the two calls
        // would close the coat the other way and leave that end bare.
        lay(curve({{-32, -26}, {-33, -4}, {-10, 54}, {-4, 62}}));
        lay(curve({{32, -26}, {33, -4}, {10, 54}, {-40, 130}, {-78, 184}}));
        // The upper lapel ends at y = 184, 4 below the top edge of the sash, so the sash has to
        // come after it to cover the end.
        fill(sheet, {{-160, 180}, {160, 180}, {160, 222}, {-160, 222}}, sash);
        for (const double y : {192.0, 206.0}) stroke(sheet, curve({{-150, y}, {0, y + 5}, {150, y}}), 3, darker(sash));
        for (const double y : {180.0, 222.0}) wire(sheet, {{-160, y}, {160, y}}, 3.4);
    });
}

/// A sleeve whose elbow is a corner; it ends `far` of the way from there to the wrist.
std::vector<Hang> bent(Space shoulder, Space elbow, Space wrist, double thick, Cuff cuff, double far = 1) {
    // The elbow itself is not a point of the list. Points at 0.9 of the upper arm and 0.1 of the
    // forearm stand close on either side of it, and that keeps the bend tight. Thickness shrinks
    // gently, 28 giving 26.3, 24.6 and 24.1, before the cuff sets its own radius, and the drop
    // grows from a tenth to a quarter to the full value.
    return {{shoulder, thick},
            {onWay(shoulder, elbow, 0.55), thick * 0.94},
            {onWay(shoulder, elbow, 0.9), thick * 0.88, cuff.drop * 0.1},
            {onWay(elbow, wrist, 0.1), thick * 0.86, cuff.drop * 0.25},
            {onWay(elbow, wrist, far), cuff.radius, cuff.drop}};
}

/// What shows of a forearm where the sleeve is rolled up or slides back.
void addForearm(Clay& clay, Space elbow, Space wrist, double thick, Color skin, int part) {
    // It begins at 0.1 of the way, the very point where bent() has its first station past the
    // elbow, so the bare arm starts inside the sleeve and no gap shows at the cuff. It ends at
    // 1.05, a little past the wrist, to run into the hand. Callers pass the same part number to
    // the hand that follows.
    const auto at = [&](double t) { return onWay(elbow, wrist, t); };
    clay.add(tube({{at(0.1), thick}, {at(0.4), thick * 1.02}, {at(0.8), thick * 0.8}, {at(1.05), thick * 0.76}}), {},
             skin, part, {.fold = 5, .flesh = true});
}

/// A drop of tears or sweat on a face.
void drop(cairo_t* face, double x, double y) {
    // The sharp point at the top makes the tip, and the other points are rounded into the belly.
    // The drop reaches from y - 9 to y + 6, so (x, y) is not its middle.
    const Line water = closedCurve({{x, y - 9, sharp}, {x + 4.4, y + 1}, {x, y + 6}, {x - 4.4, y + 1}});
    fill(face, water, rgb(0xe4f6ff)), ring(face, water, 1.5, rgb(0x4a86b8));
}

/// A tear that has run down from the eye.
void tear(cairo_t* face, double x, double low) {
    // The trail begins at y = 6 on the face and is low long. With x = -25 and low = 26 it ends at
    // y = 32, and the drop sits at y = 33 with its tip at 24, so the tip overlaps the trail and
    // the two look like one.
    stroke(face, curve({{x, 6}, {x * 1.08, 6 + low * 0.5}, {x * 1.04, 6 + low}}), 4.4, rgb(0xe4f6ff).alpha(0.85));
    drop(face, x * 1.04, low + 7);
}

/// Thatched houses on fire.
void burningVillage(cairo_t* cr, const Hero&) {
    // Painted from back to front: smoke, glow, then for either house the flames behind it, wall,
    // windows, roof, and a last flame in front of the roof.
    const Color straw = rgb(0x5a2c2a), wall = rgb(0x3c1c2a);
    billow(cr, {230, 90}, 70, rgb(0x4a2a3a), 0.8), billow(cr, {60, 130}, 56, rgb(0x4a2a3a), 0.7);
    glow(cr, 250, 200, 150, rgb(0xff9a40).alpha(0.9)), glow(cr, 40, 230, 90, rgb(0xff9a40).alpha(0.7));
    for (const auto& [x, y, s] : {std::tuple{40.0, 196.0, 0.74}, {262.0, 186.0, 0.9}}) {
        // The term 150 - |dx| gives 110, 144 and 116 times s, so the fire is strongest near the
        // middle of the house.
        for (const double dx : {-40.0, -6.0, 34.0})
            blaze(cr, {x + dx * s, y + 6 * s}, 62 * s, (150 - std::abs(dx)) * s, -8 * s);
        // The wall goes down a fixed 120 and not 120 * s, so the smaller house has just as tall a
        // wall under its eaves.
        fill(cr, {{x - 54 * s, y}, {x + 54 * s, y}, {x + 54 * s, y + 120}, {x - 54 * s, y + 120}}, wall);
        for (const double dx : {-24.0, 24.0})
            fill(cr,
                 {{x + (dx - 12) * s, y + 26 * s},
                  {x + (dx + 12) * s, y + 26 * s},
                  {x + (dx + 12) * s, y + 60 * s},
                  {x + (dx - 12) * s, y + 60 * s}},
                 rgb(0xffc860));
        const Line roof = closedCurve({{x - 80 * s, y + 16 * s, sharp},
                                       {x - 48 * s, y - 14 * s},
                                       {x - 34 * s, y - 44 * s, sharp},
                                       {x + 34 * s, y - 44 * s, sharp},
                                       {x + 48 * s, y - 14 * s},
                                       {x + 80 * s, y + 16 * s, sharp}});
        fill(cr, roof, straw);
        within(cr, roof, [&] {
            // Halving dx at the ridge makes the straw fan out towards the eaves. The outer lines
            // overshoot: halfway down, the one for dx = 70 is 52.5 * s from the middle where the
            // roof is 48 * s wide, and the clip cuts that off.
            for (double dx = -70; dx <= 70; dx += 7)
                stroke(cr, {{x + dx * 0.5 * s, y - 44 * s}, {x + dx * s, y + 16 * s}}, 2.4, lighter(straw, 0.2));
        });
        blaze(cr, {x + 8 * s, y - 4 * s}, 56 * s, 70 * s, 6 * s);
    }
}

/// Hair in a plait, from its root down.
void plait(cairo_t* cr, const Line& spine, double wide, Color hair, Color tie) {
    // The spine is smoothed first and the strands are then spread over the resulting points. At
    // least two points are needed, since the tail reads the last one and the one before it.
    const Line line = curve(spine);
    const std::size_t last = line.size() - 1, count = 9;
    // The loose tail below the tie is painted first, so that the last strand and the tie cover its
    // root.
    lock(cr, {line[last - 1], {line[last].x + 2, line[last].y + 12}, {line[last].x - 3, line[last].y + 26}}, wide,
         hair);
    for (std::size_t i = 0; i < count; ++i) {
        // Whole-number division picks evenly spread points: with last = 45 the strands start at 0,
        // 5, 10 and so on. The last strand ends exactly at index last, where the tie goes. Width
        // falls along the way, from 22 at the first strand to about 14.2 at the ninth.
        const Point &at = line[i * last / count], &next = line[(i + 1) * last / count];
        const double turn = std::atan2(next.y - at.y, next.x - at.x), w = wide * (1 - 0.4 * i / count);
        // Tilting the ovals 0.7 radians to one side and then the other of the spine's direction is
        // what makes them read as a plait. A strand overlaps the one painted before it, so the
        // loop has to run from root to tip.
        const Line strand =
            oval((at.x + next.x) / 2, (at.y + next.y) / 2, w * 0.62, w * 0.42, turn + (i % 2 ? 0.7 : -0.7));
        cel(cr, strand, lighter(hair, 0.06), {4, {}, 2.6});
        within(cr, strand, [&] { stroke(cr, moved({at, next}, -w * 0.16, 0), 2, lighter(hair, 0.4)); });
    }
    // A wide stroke under a narrower one leaves a dark rim round the coloured tie.
    wire(cr, {{line[last].x - 6, line[last].y}, {line[last].x + 6, line[last].y}}, 9),
        wire(cr, {{line[last].x - 5, line[last].y}, {line[last].x + 5, line[last].y}}, 5, tie);
}

// She is caught begging, with the fire behind her. The kerchief's tails go on the canvas before
// draw(), the plait, loose hair and firelight after it.
void villager(cairo_t* cr, const Hero& hero) {
    const Color coat = rgb(0xb8583e), scarf = rgb(0x3f7488);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = kBlack,
                .woman = true,
                .age = 0.3,
                .width = 1.05,
                .jaw = 1.06,
                .brow = 1.7,
                .cheek = 0.5,
                .slant = -1.3,
                .raise = 0.9,
                .open = 1.05,
                .lookX = -0.3,
                .lookY = -0.3,
                .smile = -0.3,
                .mouth = 1.05,
                .wide = 0.9,
                .lips = rgb(0xb8504a)};
    // Six strokes 7 wide lie about 3 apart, so their thin ink adds up where they overlap. The term
    // i * 9 % 11 gives 0, 9, 7, 5, 3, 1, which frays the right end of the smear. Tears come last
    // and run over the soot.
    her.face.marks = [](cairo_t* face) {
        // Soot, wiped away with the back of a hand.
        for (const auto& [x, y, size] : {std::tuple{-12.0, -34.0, 1.0}, {33.0, 24.0, 0.9}, {-29.0, 40.0, 0.7}})
            for (int i = 0; i < 6; ++i)
                stroke(face,
                       curve({{x - 13 * size, y + i * 3.0},
                              {x, y - 5 + i * 3.4},
                              {x + (8 + i * 9 % 11) * size, y - 3 + i * 3}}),
                       7, kInk.alpha(0.3));
        tear(face, -25, 26), tear(face, 24, 20);
    };
    her.frame.woman = true;
    her.stand({158, 136}, 1.1, 22, 6, -10, 24, 0, -12);
    const Stance& head = her.head;
    her.addBust();
    comb(her, -40, 30, 5);
    her.clay.add(cap(her.face, -50, 44, 10), head,
                 [=](const Spot& spot) {
                     // Sparks have burnt holes.
                     double whole = 99;
                     // Here whole becomes the distance to the nearest hole's rim, negative inside
                     // it. The two sines shift that rim by at most 3, so the holes look ragged and
                     // not round. The starting value of 99 just means that no hole is near.
                     for (const auto& [x, y, size] : {std::tuple{-10.0, -66.0, 7.0}, {28.0, -58.0, 9.0}}) {
                         const double dx = spot.at.x - x, dy = spot.at.y - y;
                         whole = std::min(whole, std::hypot(dx, dy) - size - std::sin(dx * 0.9) * 1.4 -
                                                     std::sin(dy * 1.1 + x) * 1.6);
                     }
                     // Below 0 the cloth is gone and the dark shows, from 0 to 3 its edge is
                     // scorched brown, and beyond that the scarf keeps its pattern: light dots
                     // where the product of the two sines nears 1.
                     if (whole < 3) return whole < 0 ? kBlack : rgb(0x7a4a30);
                     return std::sin(spot.at.x * 0.45) * std::sin(spot.at.y * 0.45) > 0.74 ? kPaper : scarf;
                 },
                 7, {.folds = {9, 0.2, 1.1, 0.05}});
    const Brocade hemp{coat, lighter(coat, 0.2), "flowers", 38};
    wearHemp(her, hemp, rgb(0xe8c890), scarf);
    const Border cuff{kLinen, kLinen, 0.12};

    // One hand on her heart, the other begs.
    const Space elbow{292, 392, 66}, wrist{224, 344, 150};
    // With far at 0.8 the sleeve ends near (237.6, 353.6, 133.2), a fifth short of the wrist at
    // (224, 344, 150). The forearm added next fills that stretch.
    robeSleeve(her.clay, bent(her.shoulder(Side::left), elbow, wrist, 28, {22, 18}, 0.8), hemp, cuff, 12);
    addForearm(her.clay, elbow, wrist, 16, hero.skin, 14);
    addHand(her.clay, {Gesture::relaxed, true, true, hero.skin}, {{wrist.x, wrist.y}, 0.9, 180, -24, -66, wrist.z}, 14);

    const Space bend{100, 416, 70}, palm{76, 324, 160};
    robeSleeve(her.clay, bent(her.shoulder(Side::right), bend, palm, 28, {23, 10}, 0.6), hemp, cuff, 20);
    const Stance hand{{palm.x, palm.y}, 1.02, 326, 24, -46, palm.z};
    // addForearm() would run straight on past the wrist. This hand is tilted, so the last two
    // points of the arm are placed in the hand's own measures and the arm enters it at the hand's
    // angle. Moving or turning the hand carries them along.
    her.clay.add(tube({{onWay(bend, palm, 0.1), 16},
                       {onWay(bend, palm, 0.4), 16.4},
                       {onWay(bend, palm, 0.8), 13.6},
                       {hand.place({0, 4, 0}), 13},
                       {hand.place({0, -24, 0}), 12}}),
                 {}, hero.skin, 22, {.fold = 5, .flesh = true});
    addHand(her.clay, {Gesture::open, false, true, hero.skin}, hand, 22);
    // The knot's two tails start from one point behind the head. They are painted before draw(),
    // so the figure covers where they begin.
    const Point nape = head(26, 40, -34);
    for (const double low : {0.0, 22.0})
        lock(cr, {nape, {nape.x + 26, nape.y - 6 + low * 0.6}, {nape.x + 58, nape.y + 4 + low}}, 17, scarf, 1);
    her.draw();
    // The plait has to follow draw() to hang in front of the coat. Its root moves with the head
    // but the other points are fixed on the canvas, so a new stance needs them adjusted.
    plait(cr, {head(36, 46, -6), {226, 232}, {232, 262}, {226, 290}}, 22, kBlack, scarf);
    // Strands that have slipped from the kerchief bow outwards and then turn in: x = 34 goes to
    // 49.2 halfway and ends at 37.8. Here low is the height at which a strand ends.
    for (const auto& [x, y, low] : {std::tuple{-32.0, -40.0, 26.0}, {34.0, -42.0, 34.0}, {37.0, -42.0, 12.0}})
        lock(cr, {head(x, y, 38), head(x * 1.3 + 5, (y + low) / 2, 42), head(x * 1.2 - 3, low, 36)}, 6, kBlack, 1);
    // The warm light comes last so that it falls on everything already painted, and from the
    // right, where burningVillage() has its stronger glow.
    shine(cr, {316, 190}, 170, rgb(0xff8a30).alpha(0.7));
}

/// A child's cap with a tiger's face, which keeps evil away.
void addTigerCap(Clay& clay, const Stance& at, int part) {
    const Color fur = rgb(0xf0a030), red = rgb(0xc8302c), black = kBlack;
    // The picture uses the cap's own measures. The border between red band and fur is at y = -8
    // both in the painting and in the colour function after it, so the two must change together.
    const Glaze face = painted(
        {-50, -60, 50, 20}, 4,
        [=](cairo_t* cr) {
            fill(cr, {{-60, -8}, {60, -8}, {60, 20}, {-60, 20}}, red);
            wire(cr, {{-60, -8}, {60, -8}}, 3, kPaper);
            for (const double y : {-52.0, -46.0, -40.0}) wire(cr, {{-7, y}, {7, y}}, 3, black);
            wire(cr, {{0, -52}, {0, -40}}, 3, black);
            for (const double side : {-1.0, 1.0}) {
                for (const double y : {-42.0, -33.0, -24.0})
                    stroke(cr, curve({{side * 44, y - 4}, {side * 34, y}, {side * 26, y - 1}}), 5, black);
                disc(cr, side * 14, -28, 9, kPaper), disc(cr, side * 14, -27, 5.4, black);
                // The glint is moved 2 to the left in both eyes and not mirrored like the rest, so
                // that both seem to catch the same light.
                disc(cr, side * 14 - 2, -29, 1.8, kPaper);
                ring(cr, oval(side * 14, -28, 9, 9), 2, black);
                disc(cr, side * 5, -14, 6.4, kPaper);
            }
            fill(cr, closedCurve({{-6, -21, sharp}, {6, -21, sharp}, {0, -14, sharp}}), rgb(0xd8506a));
        },
        [=](const Spot& spot) { return spot.at.y > -8 ? red : fur; });
    // A row gives a height and then the half-width and half-depth there. The rows at 0.1 draw the
    // shape together at top and bottom, so it has no open end.
    clay.add(turned(smoothed({{-58, 0.1, 0.1},
                              {-56, 14, 13},
                              {-46, 30, 28},
                              {-28, 40, 37},
                              {-8, 42, 39},
                              {2, 42, 39},
                              {4, 38, 35},
                              {5, 0.1, 0.1}})),
             at, face, part, {});
    for (const double side : {-1.0, 1.0}) {
        // The ear's root is found in the cap's measures and its lean is added to the cap's, so
        // ears stay in place and spread 32 to either side however the cap lies.
        const Space ear = at.place({side * 30, -52, 4});
        clay.add(turned(smoothed({{-15, 0.1, 0.1}, {-13, 8, 4}, {-2, 13, 6}, {8, 10, 6}, {9, 0.1, 0.1}})),
                 {{ear.x, ear.y}, at.size, at.turn, at.up, at.lean + side * 32, ear.z},
                 [=](const Spot& spot) {
                     // Pink shows only on the front half, within 8 of a point just below the ear's
                     // middle. The back and the rim stay fur.
                     return spot.at.z > 0 && std::hypot(spot.at.x, spot.at.y - 1) < 8 ? rgb(0xf4b8a8) : fur;
                 },
                 part, {});
    }
}

// He leans on his staff and holds out a small cap. The straw hat on his back is painted before
// draw(), while the beard and brows come after it, which is why the arm with the cap has to be
// painted a second time.
void elder(cairo_t* cr, const Hero& hero) {
    const Color coat = rgb(0x7c7a5a), white = rgb(0xf0ece4);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = white,
                .age = 1,
                .width = 1.06,
                .jaw = 0.96,
                .nose = 1.3,
                .brow = 0.6,
                .cheek = -0.5,
                .tall = 0.98,
                .hook = 0.4,
                .tilt = -1,
                .slant = -1.2,
                .raise = 0.6,
                .open = 0.56,
                .lookX = 0.1,
                .lookY = 0.9,
                .smile = -1,
                .hairline = 100};
    him.face.marks = [spot = rgb(0xa8683c).alpha(0.4), white](cairo_t* face) {
        // Stubble grows denser towards the beard.
        for (int i = 0; i < 400; ++i) {
            // The fraction of a large multiple of a sine scatters the stubble like chance between
            // 0 and 1, yet gives the same face at each drawing.
            const double aside = std::fmod(std::abs(std::sin(i * 12.9) * 437.5), 1.0),
                         deep = std::fmod(std::abs(std::sin(i * 78.2) * 437.5), 1.0);
            // Odd and even i take opposite cheeks. Near the chin, with aside = 0, y runs from 34
            // to 70; at the outer edge, with aside = 1, it runs from 2 to 38, so the band climbs
            // towards the ear. Larger deep also means more opaque hairs.
            const double x = (16 + aside * 24) * (i % 2 ? 1 : -1), y = 34 - aside * 32 + deep * 36;
            stroke(face, {{x, y}, {x * 0.96, y + 3.6}}, 1.3, white.alpha(0.25 + 0.7 * deep));
        }
        for (const auto& [x, y, size] : {std::tuple{-17.0, -44.0, 3.0}, {-10.0, -51.0, 2.0}, {20.0, -48.0, 2.6}})
            disc(face, x, y, size, spot);
        tear(face, -24, 18), tear(face, 23, 24);
    };
    him.frame = {.broad = 0.9, .deep = 1.3};
    him.stand({150, 150}, 1.18, 12, -12, -13, 20, -34, -16);
    him.bow();
    const Color straw = rgb(0xe0b866);
    const Line hat = oval(232, 204, 74, 70, 0.3);
    cel(cr, hat, straw, {10, {}, 3.2});
    within(cr, hat, [&] {
        // Forty steps of 0.157 radians make a full turn. The rays are 90 long, more than the
        // distance from their centre to any edge of the hat, and the clip trims them to its shape.
        for (int i = 0; i < 40; ++i)
            stroke(cr, {{238, 196}, {238 + 90 * std::cos(i * 0.157), 196 + 90 * std::sin(i * 0.157)}}, 2,
                   darker(straw, 0.3));
        for (const double size : {0.34, 0.62, 0.88})
            ring(cr, oval(236, 200, 72 * size, 68 * size, 0.3), 2.4, darker(straw, 0.45));
    });
    // The outline comes after the straw lines, which would otherwise lie over its inner half.
    contour(cr, hat);
    him.addBust();
    const Brocade hemp{coat, lighter(coat, 0.12), "lattice", 26};
    wearHemp(him, hemp, darker(coat, 0.35), rgb(0x9a5a34));
    const Border cuff{kLinen, kLinen, 0.08};
    // The staff stands at depth 124 from top to bottom, and the grip below has the same depth and
    // nearly the same x. Move them together, or the fist closes on nothing.
    him.clay.add(tube({{{52, 214, 124}, 13},
                       {{50, 226, 124}, 10},
                       {{55, 250, 124}, 7.4},
                       {{50, 330, 124}, 8.4},
                       {{53, 450, 124}, 7.4}}),
                 {}, bound(kWood, darker(kWood, 0.3)), 20, {.gloss = 0.4});
    const Stance grip = holding({{52, 272}, 0.94, 180, -66, 86, 124});
    robeSleeve(him.clay, bent(him.shoulder(Side::right), {14, 372, 70}, {grip.at.x, grip.at.y, 120}, 30, {24, 26}, 0.8),
               hemp, cuff, 21);
    addHand(him.clay, {Gesture::fist, false, false, hero.skin}, grip, 22);
    // What is left of the boy lies in his other hand.
    const auto keep = [&](Clay& clay) {
        const Space elbow{292, 402, 80}, wrist{216, 372, 130};
        robeSleeve(clay, bent(him.shoulder(Side::left), elbow, wrist, 30, {22, 26}), hemp, cuff, 23);
        addHand(clay, {Gesture::bear, true, false, hero.skin}, {{wrist.x, wrist.y}, 0.98, -34, 14, -80, wrist.z}, 26);
        addTigerCap(clay, {{160, 356}, 1.12, 14, -6, -8, 150}, 30);
    };
    keep(him.clay);
    him.draw();
    beard(cr, him.head, white, {.chin = 84, .wide = 38, .lip = 40, .locks = 7});
    // The three hairs of a brow start within 0.8 of each other at the nose and end at y = -7, -3
    // and 1, so they spread and droop over the outer corner of the eye.
    for (const double side : {-1.0, 1.0}) {
        std::vector<Strand> brow;
        for (const double high : {-29.0, -25.0, -21.0})
            brow.push_back(
                {on(him.head, {{side * 6, -31 + high * 0.1, 53}, {side * 22, high + 3, 50}, {side * 42, high + 22, 36}},
                    false),
                 9});
        hank(cr, brow, white);
    }
    // The beard was painted over the finished figure and may hang across the hand and cap.
    // Building the same arm in a fresh clay puts it back on top in exactly the same place. The
    // clip limits this to the area around the cap and must be moved if the arm is.
    within(cr, {{90, 290}, {240, 290}, {240, 430}, {90, 430}}, [&] {
        Clay front(cr);
        keep(front);
        front.draw();
    });
}

/// Written strips of bamboo, rolled up and tied.
void addRoll(Clay& clay, const Stance& at, double half, Color tie, int part) {
    const Color bamboo = rgb(0xe8c87c);
    // Adding 90 to the lean lays the turned shape on its side, so the y of a spot below runs along
    // the roll and not up the picture.
    const Stance lying{at.at, at.size, at.turn, at.up, at.lean + 90, at.depth};
    clay.add(turned({{-half - 1, 0.1, 0.1}, {-half, 20, 20}, {half, 20, 20}, {half + 1, 0.1, 0.1}}), lying,
             [=](const Spot& spot) {
                 if (std::abs(spot.at.y) > half - 0.01) {
                     // Its end shows how it is rolled.
                     const double r = std::hypot(spot.at.x, spot.at.z), a = std::atan2(spot.at.z, spot.at.x) / 6.2832;
                     // The angle a is in whole turns, and the dark line sits where r / 6 - a is
                     // near a whole number: a spiral whose windings are 6 apart. At r = 12 the
                     // dark starts at a = 0, at r = 15 half a turn on. Where a jumps from 0.5 to
                     // -0.5 the value changes by exactly 1, which floor() takes away, so there is
                     // no seam.
                     const double turn = r / 6 - a;
                     return turn - std::floor(turn) < 0.3 ? darker(bamboo, 0.6) : lighter(bamboo, 0.2);
                 }
                 // Two cords 7 wide sit halfway between middle and ends. For half = 62 they cover
                 // 27.5 to 34.5 on either side.
                 if (std::abs(std::abs(spot.at.y) - half * 0.5) < 3.5) return tie;
                 // Eighteen strips go to one unit of around, and the first 14 percent of a strip
                 // is the dark gap to its neighbour.
                 const double strip = spot.around * 18;
                 return strip - std::floor(strip) < 0.14 ? darker(bamboo, 0.5) : bamboo;
             },
             part, {.fold = 2});
}

// A child under a toppling heap of bamboo books. His proportions come from a narrow frame and an
// enlarged head, and one arm goes round the pile from below while the other reaches it from the
// far side.
void pageBoy(cairo_t* cr, const Hero& hero) {
    const Color coat = rgb(0x3f94a8), red = rgb(0xc8402e);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0,
                .width = 1.02,
                .jaw = 1.04,
                .chin = 0.9,
                .nose = 0.5,
                .brow = 1.3,
                .cheek = 0.9,
                .tall = 0.75,
                .hook = -0.8,
                .slant = -0.9,
                .raise = 1.2,
                .open = 1.6,
                .pupil = 1.1,
                .lookX = 0.8,
                .lookY = -0.6,
                .smile = -0.2,
                .mouth = 0.6,
                .wide = 0.66};
    him.face.marks = [](cairo_t* face) {
        for (const double side : {-1.0, 1.0}) glow(face, side * 26, 20, 13, rgb(0xe8614c).alpha(0.5));
        // He has rubbed his cheek while the ink was wet.
        for (const double y : {13.0, 19.0})
            stroke(face, curve({{-35, y}, {-28, y + 3}, {-20, y + 1}}), 4, rgb(0x3a3440));
    };
    him.frame = {.broad = 0.66, .deep = 0.8};
    him.stand({112, 152}, 0.92, -16, -4, -12, -10, 0, -6);
    // The head is enlarged and then lowered by 14 before anything is built on it. Bust, hair and
    // buns read its stance, so these changes must come first or the parts would not meet.
    him.resizeHead(1.26);
    him.head.at.y += 14;
    const Stance& head = him.head;
    him.addBust();
    comb(him, -34, 26, 3);
    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 34, -58, -10);
        // The profile runs from -34 at the top of the bun to 4 at its root. Below -6 it is ribbon,
        // above that combed hair. The pattern is made once and kept in the lambda instead of anew
        // for each spot.
        him.clay.add(turned(smoothed({{-34, 0.1, 0.1}, {-32, 14, 14}, {-18, 20, 20}, {-4, 14, 14}, {4, 12, 12}})),
                     {root, head.size, head.turn, head.up, head.lean + side * 34},
                     [=, strands = combed(kBlack)](const Spot& spot) { return spot.at.y > -6 ? red : strands(spot); },
                     7, {});
    }
    const Brocade hemp{coat, lighter(coat, 0.2), "clouds", 38};
    wearHemp(him, hemp, kLinen, red);
    // More books than he can carry.
    int part = 40;
    // Listed from the bottom up. The lean grows to 62 towards the top, so the pile is already
    // sliding. Part numbers run from 40 to 46 and their parity alternates the cord colours; the
    // sleeves start at 60, which leaves room for more rolls.
    for (const auto& [x, y, lean, half] : {std::tuple{160.0, 400.0, -2.0, 62.0},
                                           {166.0, 362.0, 5.0, 58.0},
                                           {178.0, 324.0, 2.0, 60.0},
                                           {196.0, 286.0, 9.0, 52.0},
                                           {214.0, 246.0, 14.0, 50.0},
                                           {236.0, 198.0, 30.0, 48.0},
                                           {262.0, 128.0, 62.0, 44.0}}) {
        addRoll(him.clay, {{x, y}, 1, -16, 20, lean, 90}, half, part % 2 ? red : rgb(0x2f6a8a), part);
        ++part;
    }
    const Border cuff{kLinen, kLinen, 0.1};
    const Space wrist{136, 382, 150};
    robeSleeve(him.clay, bent(him.shoulder(Side::right), {50, 366, 90}, wrist, 25, {19, 20}), hemp, cuff, 60);
    addHand(him.clay, {Gesture::relaxed, false, true, hero.skin}, {{wrist.x - 4, wrist.y}, 0.84, 172, -8, 76, wrist.z},
            62);
    const Space elbow{278, 368, 50}, far{246, 347, 126};
    // This arm starts from a fixed point at depth -10 and not from the shoulder, so it comes from
    // behind the books. It does not follow a change of stance.
    robeSleeve(him.clay, bent({176, 280, -10}, elbow, far, 24, {20, 14}, 0.7), hemp, cuff, 64);
    addForearm(him.clay, elbow, far, 14, hero.skin, 66);
    addHand(him.clay, {Gesture::relaxed, true, true, hero.skin}, {{far.x, far.y}, 0.84, 170, 0, -70, far.z}, 66);
    him.draw();
}

/// A river that is blocked by what an army left: hats, shields, spears.
void chokedRiver(cairo_t* cr, const Hero&) {
    const Color water = rgb(0x4a5c80), deep = rgb(0x24223c), straw = rgb(0xd0a860), iron = rgb(0x8a8c9a),
                red = rgb(0xa83a34);
    fill(cr, {{0, 160}, {300, 160}, {300, 340}, {0, 340}}, water);
    for (int i = 0; i < 36; ++i) {
        // Steps of 67 wrapped at 310 scatter the ripples without a visible row: 0, 67, 134, 201,
        // 268, 25. Rows are 3.6 apart, and one ripple in three is dark.
        const double x = i * 67 % 310, y = 164 + i * 3.6;
        stroke(cr, curve({{x - 26, y}, {x, y - 3}, {x + 26, y}}), 3, i % 3 ? lighter(water, 0.35) : deep);
    }
    int kind = 0;
    // The small, high pieces come first and the large, low ones last, so nearer wreckage covers
    // what is farther off.
    for (const auto& [x, y, s] : {std::tuple{66.0, 172.0, 0.5},
                                  {214.0, 170.0, 0.5},
                                  {250.0, 174.0, 0.56},
                                  {30.0, 178.0, 0.6},
                                  {282.0, 184.0, 0.66},
                                  {226.0, 192.0, 0.72},
                                  {54.0, 200.0, 0.8},
                                  {260.0, 210.0, 0.9},
                                  {16.0, 218.0, 0.9},
                                  {290.0, 236.0, 1.0},
                                  {46.0, 240.0, 1.0}}) {
        // This wraps kind * 29 into the range from -22 to 22, so neighbours tilt differently: -22,
        // 7, -8 for the first three.
        const Stance at{{x, y}, s, 0, 0, kind * 29.0 - std::floor(kind * 29.0 / 44) * 44 - 22};
        // The shaft is painted before the hat or shield so that it sticks out from behind. It
        // leans far over beside a shield and less beside a hat.
        wire(cr, {{x + 20 * s, y + 4}, {x + (kind % 2 ? 44 : 8) * s, y - 56 * s}}, 4 * s, deep);
        const auto piece = [&](const Line& shape, Color tone) {
            cel(cr, inPlace(at, shape), mix(tone, water, 0.2), {5 * s, {}, 2.4});
        };
        // The test uses the old value of kind and raises it for the next round. It has to stay the
        // last use, because the lean and the shaft above need the same number.
        if (kind++ % 2)
            piece(oval(0, 0, 27, 16), red), piece(oval(0, 0, 9, 5.4), iron);
        else
            piece(closedCurve({{-36, 6, sharp}, {-14, -8}, {0, -22, sharp}, {14, -8}, {36, 6, sharp}, {0, 13}}), straw);
        // It floats: water covers its lower edge.
        stroke(cr, curve({{x - 36 * s, y + 10 * s}, {x, y + 7 * s}, {x + 36 * s, y + 10 * s}}), 7 * s,
               lighter(water, 0.3));
    }
}

// He stares back at the river with a hand at his mouth. As with the elder, the arms are painted
// twice, so that the hand ends up over the moustache.
void merchant(cairo_t* cr, const Hero& hero) {
    const Color silk = rgb(0xb8702a), violet = rgb(0x7a4a9c), pale = mix(hero.skin, rgb(0xe8e8d8), 0.55);
    Figure him(cr);
    him.face = {.skin = pale,
                .hair = kBlack,
                .age = 0.4,
                .width = 1.16,
                .jaw = 1.2,
                .nose = 1.15,
                .cheek = 1,
                .tall = 0.92,
                .hook = 0.5,
                .slant = -1.6,
                .raise = 1.5,
                .open = 2,
                .pupil = 0.6,
                .lookX = 0.8,
                .smile = -0.6};
    him.face.marks = [](cairo_t* face) { drop(face, -31, -14), drop(face, 35, 10); };
    him.frame = {.deep = 1.3, .belly = 1.25};
    him.stand({134, 148}, 1.12, 14, -4, -8, 14, -22, -8);
    const Stance& head = him.head;
    him.bow();
    him.addBust();
    // The outermost part of the cap, where along exceeds 0.82, becomes its gold edge.
    him.clay.add(cap(him.face, -38, 14, 6), head,
                 [=](const Spot& spot) { return spot.along > 0.82 ? kGold : darker(violet, 0.2); }, 6, {});
    him.clay.add(turned({{-100, 0.1, 0.1, -10}, {-99, 34, 36, -10}, {-62, 35, 42, -8}, {-50, 36, 46, -6}}, 2.6), head,
                 violet, 7, {});
    const Brocade cloth{silk, lighter(silk, 0.3), "medallions", 40};
    robe(him, cloth, 0.2, [&](cairo_t* sheet) { lapels(sheet, violet, kPaper, 20); });
    // One hand keeps the cry in; the other points back at the water.
    const auto addArms = [&](Clay& clay) {
        const Border hem{violet, kGold, 0.14};
        const Space elbow{20, 376, 90}, wrist{76, 252, 160}, bend{204, 396, 110}, back{234, 306, 160};
        robeSleeve(clay, bent(him.shoulder(Side::right), elbow, wrist, 32, {22, 30}, 0.72), cloth, hem, 20);
        addForearm(clay, elbow, wrist, 17, pale, 22);
        addHand(clay, {Gesture::offer, false, false, pale}, {{wrist.x, wrist.y}, 0.96, 180, -6, 64, wrist.z}, 22);
        robeSleeve(clay, bent(him.shoulder(Side::left), bend, back, 32, {22, 24}, 0.8), cloth, hem, 24);
        addForearm(clay, bend, back, 17, pale, 26);
        addHand(clay, {Gesture::point, true, false, pale}, {{back.x, back.y}, 0.94, 0, 0, 42, back.z}, 26);
    };
    addArms(him.clay);
    him.draw();
    beard(cr, head, kBlack, {.lip = 8, .locks = 0});
    // The whole pair of arms is built again, but the clip lets through just the area around the
    // raised hand at (76, 252). The pointing hand at (234, 306) lies outside it and stays as
    // draw() left it.
    within(cr, {{40, 150}, {190, 150}, {190, 300}, {40, 300}}, [&] {
        Clay front(cr);
        addArms(front);
        front.draw();
    });
}

// He is running with one hand still up where the tray was. Tray and buns are solids in the same
// clay as his body, while the towel is painted flat over the finished figure.
void innkeeper(cairo_t* cr, const Hero& hero) {
    const Color coat = rgb(0xc89a58), blue = rgb(0x3f6a88), red = rgb(0xb8382c), lacquer = rgb(0x8a2c24);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = kBlack,
                .age = 0.1,
                .width = 1.02,
                .nose = 1.1,
                .hook = -0.6,
                .slant = -0.9,
                .raise = 1.7,
                .open = 1.7,
                .pupil = 0.62,
                .lookX = -0.2,
                .smile = -0.2,
                .mouth = 1.3,
                .wide = 0.95};
    him.face.marks = [](cairo_t* face) { drop(face, 31, -18), drop(face, -35, 14); };
    him.frame = {.broad = 0.94};
    him.stand({184, 186}, 1.12, 22, 6, -12, 22, 0, -16);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -36, 14, 6), head,
                 [=](const Spot& spot) { return spot.along > 0.82 ? lighter(blue, 0.3) : blue; }, 6, {});
    him.clay.add(turned(smoothed({{-98, 0.1, 0.1, -18}, {-96, 16, 18, -18}, {-80, 28, 32, -14}, {-56, 36, 44, -8}})),
                 head, blue, 7, {});
    const Brocade hemp{coat, lighter(coat, 0.2), "bamboo", 38};
    wearHemp(him, hemp, blue, blue);
    // The tray has left one hand; the other drives everybody out.
    const Space elbow{36, 352, 0}, wrist{48, 236, 90}, bend{296, 476, 90}, away{256, 384, 150};
    const Border hem{blue, embroidery(blue), 0.1};
    // The arm is raised, so the sleeve has slid back to less than half of the forearm: it ends
    // near (41.5, 298.6), well below the wrist at y = 236.
    robeSleeve(him.clay, bent(him.shoulder(Side::right), elbow, wrist, 31, {23, 6}, 0.46), hemp, hem, 20);
    addForearm(him.clay, elbow, wrist, 16, hero.skin, 22);
    addHand(him.clay, {Gesture::open, false, false, hero.skin}, {{wrist.x, wrist.y}, 0.98, 34, 4, 10, wrist.z}, 22);
    robeSleeve(him.clay, bent(him.shoulder(Side::left), bend, away, 30, {21, 22}, 0.7), hemp, hem, 24);
    addForearm(him.clay, bend, away, 16, hero.skin, 26);
    addHand(him.clay, {Gesture::open, true, false, hero.skin}, {{away.x, away.y}, 1, 6, 2, -22, away.z}, 26);

    const Stance tray{{66, 122}, 1, 0, -30, -44, 90};
    // Heights grow downwards, so the rim at -12 stands 6 above the floor of the tray at -6.
    him.clay.add(turned({{-6, 0.1, 0.1}, {-6, 60, 52}, {-12, 64, 56}, {-2, 66, 58}, {3, 60, 52}, {4, 0.1, 0.1}}), tray,
                 [=](const Spot& spot) {
                     // The tray is narrower in depth than in width, 52 against 60. Stretching z by
                     // 1.15 evens that out, so the gold ring at 46 keeps the same distance from
                     // the rim all round.
                     const double far = std::hypot(spot.at.x, spot.at.z * 1.15);
                     return std::abs(far - 46) < 2 ? kGold : far < 57 ? lighter(lacquer, 0.12) : lacquer;
                 },
                 30, {.gloss = 0.2});
    int part = 32;
    // The x of a bun also serves as its turn, which shows the pleats of the five from different
    // sides. Their part numbers go from 32 to 36.
    for (const auto& [x, y, lean] : {std::tuple{70.0, 30.0, -40.0},
                                     {130.0, 48.0, 30.0},
                                     {18.0, 186.0, -110.0},
                                     {206.0, 28.0, -20.0},
                                     {20.0, 66.0, -70.0}})
        him.clay.add(
            turned(smoothed({{-20, 0.1, 0.1}, {-19, 4, 4}, {-13, 12, 12}, {0, 20, 20}, {9, 16, 16}, {10, 0.1, 0.1}})),
            {{x, y}, 1.1, x, -10, lean, 130},
            [](const Spot& spot) {
                // Pleats are drawn near the top alone, above y = -7. The factor 63 is close to ten
                // times 2 pi, which makes about ten of them to one unit of around.
                const Color dough = rgb(0xfbf2e0);
                return spot.at.y < -7 && std::sin(spot.around * 63) > 0.55 ? darker(dough, 0.35) : dough;
            },
            part++, {});
    him.draw();
    // The towel is his badge; he runs so fast that it flies.
    const Line towel = closedCurve({{222, 246, sharp},
                                    {244, 228},
                                    {272, 236},
                                    {306, 200, sharp},
                                    {314, 250, sharp},
                                    {284, 274},
                                    {254, 264},
                                    {230, 276, sharp}});
    shadeUnder(cr, towel), cel(cr, towel, kPaper, {8, {}, 3});
    within(cr, towel, [&] {
        // The stripes are longer than the cloth is wide there, and the clip ends them at its edge.
        for (const double x : {0.0, 9.0}) wire(cr, curve({{282 + x, 204}, {288 + x, 236}, {296 + x, 280}}), 3.6, red);
        stroke(cr, curve({{226, 260}, {248, 246}, {276, 254}, {302, 230}}), 2.4, darker(kPaper, 0.4));
    });
    shine(cr, {310, 210}, 150, rgb(0xff8a30).alpha(0.6));
}

// She has just dropped the teapot as a halberd flies past. The weapon goes on the canvas before
// draw() and so passes behind her; the spilt tea comes last, in front of everything.
void maid(cairo_t* cr, const Hero& hero) {
    const Color silk = rgb(0xd07aa0), violet = rgb(0x84448a), glaze = rgb(0xf4f0e6), blue = rgb(0x3a62a8),
                tea = rgb(0xd89440);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = kBlack,
                .iris = rgb(0x6a3a24),
                .woman = true,
                .age = 0.1,
                .jaw = 1.08,
                .chin = 1,
                .brow = 1.4,
                .cheek = 0.7,
                .tall = 0.78,
                .slant = -0.9,
                .raise = 1.5,
                .open = 1.5,
                .pupil = 0.72,
                .lookX = -0.9,
                .lookY = -0.2,
                .smile = -0.2,
                .mouth = 0.7,
                .wide = 0.8,
                .lips = rgb(0xc83a4a)};
    her.frame.woman = true;
    her.stand({180, 142}, 1.08, 21, 4, 10, 20, 0, 8);
    const Stance& head = her.head;
    // The halberd that was thrown flies past.
    for (const double aside : {-34.0, 30.0}) stroke(cr, {{128 + aside, -30}, {62 + aside, 62}}, 5, kPaper.alpha(0.6));
    rod(cr, {{118, -14}, {50, 82}}, 12, 7, rgb(0xa83a2c));
    // The lean follows from the shaft, which runs 68 to the left and 96 down. That is 35.3 degrees
    // off straight down, or 144.7 from upright. If either end of the rod moves, this angle has to
    // be worked out again, and the pale streaks should stay parallel to it.
    halberdHead(cr, {{50, 82}, 1.04, 0, 0, -144.7}, rgb(0xc8d4e0));
    for (const double side : {-1.0, 1.0})
        her.clay.add(loop({side * 30, -88, -16}, 17, 24, 8), head, combed(kBlack), side > 0 ? 8 : 9, {});
    her.addBust();
    comb(her, -40, 30, 6);
    const Brocade cloth{silk, lighter(silk, 0.35), "flowers", 32};
    const Border hem{violet, embroidery(violet), 0.1};
    robe(her, cloth, 0.3, [&](cairo_t* sheet) { lapels(sheet, violet, kPaper, 18); });

    // Body, spout and handle share this stance and are given in the pot's own measures, so they
    // tip as one. The lid has a stance of its own because it has already come off.
    const Stance pot{{104, 326}, 1.2, 0, -24, 96, 150};
    // The vine pattern gives the share of blue over the glaze. It is woven once, when the lambda
    // is made, and both pot and lid use it.
    const auto flowered = [=, thread = woven("vine")](const Spot& spot) {
        return mix(glaze, blue, thread(spot.around * 6, spot.at.y / 26));
    };
    // The first fifth of the profile, at the mouth of the pot, is coloured as tea, which shows
    // that it is full.
    her.clay.add(turned(smoothed({{-24, 0.1, 0.1},
                                  {-23, 15, 15},
                                  {-26, 18, 18},
                                  {-20, 23, 23},
                                  {-13, 31, 31},
                                  {-4, 36, 36},
                                  {5, 37, 37},
                                  {14, 34, 34},
                                  {22, 28, 28},
                                  {28, 20, 20},
                                  {29, 0.1, 0.1}})),
                 pot, [=](const Spot& spot) { return spot.along < 0.2 ? tea : flowered(spot); }, 40, {.gloss = 1});
    her.clay.add(
        turned(smoothed(
            {{-14, 0.1, 0.1}, {-12, 5, 5}, {-6, 5, 5}, {-3, 12, 12}, {2, 17, 17}, {4, 15, 15}, {5, 0.1, 0.1}})),
        {{178, 282}, 1.5, 0, -16, 34, 160}, flowered, 43, {.gloss = 1});
    her.clay.add(tube({{{-28, 8, 0}, 11}, {{-44, 2, 0}, 7.5}, {{-50, -14, 0}, 6}, {{-60, -26, 0}, 5}}), pot, glaze, 41,
                 {.gloss = 1});
    her.clay.add(tube({{{30, -12, 0}, 5}, {{46, -16, 0}, 5}, {{56, -4, 0}, 5}, {{50, 12, 0}, 5}, {{32, 16, 0}, 5}}),
                 pot, blue, 42, {.gloss = 1});
    const Space elbow{22, 352, 60}, wrist{38, 254, 110}, bend{284, 388, 90}, cheek{208, 252, 170};
    robeSleeve(her.clay, bent(her.shoulder(Side::right), elbow, wrist, 27, {20, 40}, 0.5), cloth, hem, 20);
    addForearm(her.clay, elbow, wrist, 15, hero.skin, 22);
    addHand(her.clay, {Gesture::open, false, true, hero.skin}, {{wrist.x, wrist.y}, 0.9, 20, 0, 16, wrist.z}, 22);
    robeSleeve(her.clay, bent(her.shoulder(Side::left), bend, cheek, 27, {20, 40}, 0.6), cloth, hem, 24);
    addForearm(her.clay, bend, cheek, 15, hero.skin, 26);
    addHand(her.clay, {Gesture::relaxed, true, true, hero.skin}, {{cheek.x, cheek.y}, 0.9, 180, 0, -30, cheek.z}, 26);
    her.draw();
    for (const double side : {-1.0, 1.0}) {
        // Knots and ear are found through the head's stance after draw(), so the beads sit on the
        // finished hair and follow the head.
        const Point knot = head(side * 30, -62, 20);
        bead(cr, knot.x, knot.y, 6.5, rgb(0xe85a7a));
    }
    const Point ear = head(45, 24, -2);
    bead(cr, ear.x, ear.y, 4, rgb(0x4ab89a)), bead(cr, ear.x, ear.y + 9, 5, rgb(0x4ab89a));
    // What was in the pot is on its way to the floor.
    const Color edge = darker(tea, 0.6);
    // The outline starts and ends at the pot and is left open there. Filling closes it, but the
    // stroke draws no edge across the place where the tea leaves the pot. These are canvas points,
    // so they do not follow when the pot is moved.
    const Line stream = curve({{127, 322},
                               {150, 324},
                               {162, 342},
                               {165, 366},
                               {162, 384},
                               {166, 396},
                               {160, 403},
                               {153, 396},
                               {157, 382},
                               {157, 364},
                               {151, 350},
                               {142, 344},
                               {129, 343}});
    fill(cr, stream, tea), stroke(cr, stream, 2.4, edge);
    stroke(cr, curve({{140, 327}, {151, 332}, {159, 348}, {161, 366}}), 2.6, kPaper);
    for (const auto& [x, y, size] : {std::tuple{170.0, 410.0, 5.0}, {177.0, 384.0, 4.4}, {146.0, 408.0, 4.0}}) {
        // Inside this loop the name hides the drop() used for tears. The ovals are a little taller
        // than wide, since they are falling.
        const Line drop = oval(x, y, size * 0.85, size * 1.15);
        fill(cr, drop, tea), ring(cr, drop, 2, edge), disc(cr, x - 1, y - 1.6, 1.2, kPaper);
    }
}

// A row holds the title, a point and size on the canvas, the painter and, where there is one, a
// backdrop; rows without it keep the default. The point lies close to the position the painter
// passes to stand(), so check it when a figure is moved.
constexpr Role kVillage[] = {{"村妇", {156, 134}, 88, villager, burningVillage},
                             {"老者", {142, 162}, 94, elder},
                             {"书童", {112, 150}, 92, pageBoy},
                             {"商人", {134, 152}, 96, merchant, chokedRiver},
                             {"店小二", {180, 184}, 92, innkeeper, sceneCapital},
                             {"侍女", {178, 142}, 90, maid}};

}  // namespace

// The span points at a table that lives as long as the program, so callers may keep it. Its order
// is that of the rows.
std::span<const Role> villageCast() {
    return kVillage;
}

}  // namespace art::inked
