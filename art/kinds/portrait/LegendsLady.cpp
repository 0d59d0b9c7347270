/*
 * Paints three portraits of women with cairo and offers them as a table of roles, with a few
 * helpers for silk, blossoms, a wooden crane and its cogwheel. Flat shapes go onto the canvas at
 * once and cover what is there, whereas solid parts wait in a Clay until its draw(). Each painter
 * therefore lays its background first, then builds and draws the figure, and adds jewels, loose
 * hair and things held in front at the end. Several flat details continue a solid part in plain
 * picture coordinates, so the numbers of both have to agree.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>

#include "Air.h"
#include "Cast.h"
#include "Costume.h"
#include "Pattern.h"

namespace art::inked {
namespace {

const Color kLip = rgb(0xc42b3a);

/// A scarf or long sleeve of water silk that flies along a line: sheer, with a fold down its middle and a border on its
/// outer edge.
void waterSilk(cairo_t* cr, const Line& spine, double wide, Color veil, Color border) {
    // The curve is worked out once, and every later stripe is taken between the two edges of the
    // ribbon, counted from 0 at the left one to 1 at the right.
    const Line line = curve(spine);
    // It turns in the air: broad, then seen from its edge.
    const auto [left, right, area] = ribbon(line, [&](double t) {
        // Gives half the width at t. The cosine narrows the silk to 0.42 of its breadth where it
        // is seen from the edge, at about t = 0.22 and t = 0.83; for wide = 58 that is 12.2. The
        // last factor makes it start at half its width and reach full breadth from t = 1/6.
        return wide / 2 * (0.42 + 0.58 * std::abs(std::cos(t * 5.2 + 0.4))) * std::min(1.0, 0.5 + t * 3);
    });
    shadeUnder(cr, area, 6, 7);
    fill(cr, area, veil);
    within(cr, area, [&] {
        weave(cr, "flowers", lighter(veil, 0.6).alpha(0.8), 26, 0.4);
        // The shade is half transparent so that the flowers under it still show. It covers the
        // right side from 0.55 on and leaves the left to the light fold at 0.33.
        fill(cr, strip(between(left, right, 0.55), right), darker(veil, 0.3).alpha(0.55));
        for (const double t : {0.24, 0.42, 0.74}) stroke(cr, between(left, right, t), 2, darker(veil, 0.4).alpha(0.8));
        stroke(cr, between(left, right, 0.33), 3.4, lighter(veil, 0.75));
        wire(cr, between(left, right, 0.06), 5, border);
    });
    // The outline comes last and outside the clip, which would otherwise cut away its outer half.
    contour(cr, area, 2.8);
}

void diaoChan(cairo_t* cr, const Hero& hero) {
    const Color silk = rgb(0xa63c8e), veil = rgb(0xf0b4d4), gold = rgb(0xe8bc58), black = rgb(0x241c2a),
                jade = rgb(0x4ab89a), thread = rgb(0xd074b8), deep = rgb(0x6a1c5c), skin = hero.skin;
    // The veil that she has thrown up falls round the moon.
    waterSilk(
        cr,
        {{262, 104}, {240, 40}, {170, 6}, {80, 14}, {26, 70}, {30, 150}, {14, 220}, {40, 300}, {10, 380}, {24, 460}},
        58, veil, gold);
    petals(cr, rgb(0xd8508c), 14);
    Figure her(cr);
    her.face = {.skin = skin,
                .hair = black,
                .iris = rgb(0x6a3a5a),
                .woman = true,
                .age = 0,
                .jaw = 0.96,
                .chin = 0.95,
                .nose = 0.8,
                .cheek = 0.5,
                .tall = 0.84,
                .tilt = 0.9,
                .slant = 0.15,
                .raise = 0.3,
                .arch = 0.7,
                .open = 1.15,
                .pupil = 1.08,
                .lookX = 0.75,
                .smile = 0.3,
                .smirk = 0.15,
                .wide = 0.95,
                .lips = kLip};
    her.face.marks = [](cairo_t* face) {
        // Three petals share the root (0, -20), and the middle one is the tallest. For x = 5 the
        // tip lies at (5.5, -31) and the sides at 1.5 and 5.5.
        for (const double x : {-5.0, 0.0, 5.0})
            fill(face,
                 closedCurve({{0, -20, sharp},
                              {x * 0.7 - 2, -26},
                              {x * 1.1, x == 0 ? -36.0 : -31.0, sharp},
                              {x * 0.7 + 2, -26}}),
                 rgb(0xc8263a));
    };
    her.frame = {.woman = true, .broad = 0.9};
    her.stand({142, 162}, 1.14, 26, 0, -10, -14, 0, 6);
    // Lowers the body alone and leaves the head where it is. It has to come after stand and before
    // the bust, robe and sleeves are built on the body.
    her.body.at.y += 9;
    const Stance& head = her.head;
    her.addBust();
    comb(her, -42, 26, 6);
    her.clay.add(turned({{-116, 0.1, 0.1, -26},
                         {-114, 12, 12, -26},
                         {-104, 22, 20, -26},
                         {-88, 26, 24, -24},
                         {-72, 22, 22, -20},
                         {-60, 18, 18, -18}}),
                 head, combed(black), 7, {});
    her.clay.add(loop({-26, -94, -20}, 16, 26, 7), head, combed(black), 8, {});
    her.clay.add(loop({26, -94, -20}, 16, 26, 7), head, combed(black), 9, {});
    // The same brocade goes to the robe and to both sleeves, so the gown stays one cloth when a
    // colour changes.
    const Brocade gown{silk, thread, "flowers", 26};
    robe(her, gown, 0.2, [&](cairo_t* sheet) {
        const Line hem = curve({{-110, 34}, {-60, 50}, {0, 92}, {60, 50}, {110, 34}});
        // The hem runs from left to right, so the upper right corner has to be added before the
        // upper left one; the other way round the outline would cross itself. The braid is laid on
        // afterwards and covers the border between skin and silk.
        Line bare = hem;
        bare.insert(bare.end(), {{110, -40}, {-110, -40}});
        fill(sheet, bare, skin);
        for (const double side : {-1.0, 1.0})
            stroke(sheet, curve({{side * 7, 14}, {side * 26, 8}, {side * 62, 14}}), 2.6, darker(skin, 0.45));
        braid(sheet, hem, 18, deep, gold, true);
        const Line chain = curve({{-30, -8}, {-20, 22}, {0, 42}, {20, 22}, {30, -8}});
        rod(sheet, chain, 5, 2.8, gold);
        bead(sheet, 0, 50, 7.5, jade);
    });
    // Sleeves slide down from arms that she lifts.
    const auto arm = [&](Side side, Space elbow, Space wrist, Gesture gesture, const Space& bent, int part) {
        const Space shoulder = her.shoulder(side);
        robeSleeve(her.clay,
                   {{shoulder, 25},
                    {onWay(shoulder, elbow, 0.5), 25, 10},
                    {elbow, 24, 14},
                    {onWay(elbow, wrist, 0.3), 24, 50}},
                   gown, {deep, gold, 0.16, "vine"}, part);
        her.clay.add(tube({{elbow, 17}, {onWay(elbow, wrist, 0.3), 18}, {onWay(elbow, wrist, 0.7), 14}, {wrist, 11}}),
                     {}, skin, part + 2, {.flesh = true});
        her.clay.add(tube({{onWay(elbow, wrist, 0.78), 16}, {onWay(elbow, wrist, 0.86), 15.5}}), {}, gold, part + 3,
                     {.gloss = 1});
        addHand(her.clay, {gesture, side == Side::left, true, skin},
                {{wrist.x, wrist.y}, 0.96, bent.x, bent.y, bent.z, wrist.z}, part + 2);
    };
    arm(Side::right, {20, 400, 90}, {86, 290, 130}, Gesture::relaxed, {180, 0, 18}, 20);
    arm(Side::left, {300, 268, 10}, {254, 160, 30}, Gesture::pinch, {0, 0, 4}, 30);
    her.draw();
    // A phoenix of gold with a string of beads in its bill, and pins on both sides.
    const auto put = [&](const std::vector<Space>& places) { return on(head, places); };
    // Three tail feathers spread upwards: as rise goes 0, 12, 24, the tip climbs to -92, -107.6
    // and -123.2, but the root only to -62, -66.8 and -71.6. The bird's body is painted next and
    // covers the roots.
    for (const double rise : {0.0, 12.0, 24.0})
        cel(cr,
            put({{-4, -62 - rise * 0.4, 30},
                 {-20, -84 - rise, 22},
                 {-42, -92 - rise * 1.3, 14},
                 {-24, -74 - rise * 0.7, 26}}),
            gold, {2, {1, 1, 1, 0.9}, 2});
    cel(cr,
        put({{-12, -58, 36},
             {-8, -70, 34},
             {6, -76, 34},
             {14, -90, 34},
             {22, -94, 36},
             {32, -86, 38},
             {22, -84, 38},
             {18, -70, 36},
             {6, -58, 38}}),
        gold, {3, {1, 1, 1, 0.9}, 2.4});
    // This repeats the point of the bill in the outline above. The beads are then counted down in
    // picture coordinates, not in the head's, so the string hangs plumb however the head leans.
    // The sixth bead ends it, larger and red.
    const Point bill = head(32, -86, 38);
    for (int i = 1; i < 7; ++i)
        bead(cr, bill.x, bill.y + i * 6, i == 6 ? 3.8 : 2.2, i == 6 ? rgb(0xd8405a) : i % 2 ? gold : rgb(0xf6efe4));
    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 20, -66, 10), end = head(side * 64, -80, 0);
        rod(cr, {root, end}, 5, 2.4, gold);
        for (int i = 1; i < 5; ++i) bead(cr, end.x, end.y + i * 6.5, 2.4, i == 4 ? rgb(0xd8405a) : gold);
    }
    const Point ear = head(43, 18, -2);
    bead(cr, ear.x, ear.y + 5, 3, gold), bead(cr, ear.x, ear.y + 13, 4.4, jade);
}

/// A wooden crane as large as a goose; its wing is screwed on afterwards.
void woodenCrane(Clay& clay, double depth) {
    const Color wood = rgb(0xe0b068), deep = rgb(0x8a5428);
    // The knots come in by value, so adding depth changes only this copy. Their x and y are
    // picture coordinates; the eye, wing and cogwheel that huangYueying paints later are placed to
    // match them.
    const auto part = [&](std::vector<Knot> knots, const Glaze& glaze, int number) {
        for (Knot& knot : knots) knot.at.z += depth;
        clay.add(tube(knots), {}, glaze, number, {.gloss = 0.4});
    };
    const auto plain = [](Color color) { return [color](const Spot&) { return color; }; };
    // Staves round the body, rings along the neck.
    part(
        {{{190, 318}, 30}, {{214, 326}, 46}, {{248, 336}, 50}, {{290, 346}, 36}, {{330, 352}, 14}},
        [=](const Spot& spot) { return std::fmod(spot.around * 14, 1.0) < 0.1 ? deep : wood; }, 50);
    // A dark ring takes the first 0.12 of each thirteenth of the neck: along = 0.08 gives 1.04,
    // remainder 0.04, dark; along = 0.5 gives 6.5, remainder 0.5, plain wood. The staves of the
    // body work in the same way, but round it.
    part(
        {{{206, 322, 16}, 24},
         {{204, 284, 16}, 20},
         {{218, 238, 16}, 15},
         {{242, 200, 16}, 13},
         {{254, 156, 16}, 12},
         {{240, 124, 16}, 12}},
        [=](const Spot& spot) { return std::fmod(spot.along * 13, 1.0) < 0.12 ? deep : wood; }, 51);
    part({{{246, 118, 18}, 14}, {{230, 116, 18}, 19}, {{214, 124, 18}, 12}}, plain(lighter(wood, 0.25)), 52);
    part({{{242, 102, 18}, 7}, {{228, 98, 18}, 9}, {{216, 105, 18}, 5}}, plain(rgb(0xc8302a)), 53);
    part({{{218, 123, 18}, 9}, {{186, 148, 18}, 1.5}}, plain(rgb(0x4a3a3a)), 54);
}

void cogwheel(cairo_t* cr, Point hub, double size, Color brass) {
    Line rim;
    for (int i = 0; i < 40; ++i) {
        // Forty points, 9 degrees apart, make ten teeth: two points at full size, then two at 0.8
        // of it. With size 30 the rim steps between 30 and 24.
        const double a = (i + 0.5) * std::numbers::pi / 20, r = size * (i % 4 < 2 ? 1 : 0.8);
        rim.push_back({hub.x + std::cos(a) * r, hub.y + std::sin(a) * r});
    }
    shadeUnder(cr, rim, 4, 5);
    cel(cr, rim, brass, {5, {1, 1, 1, 0.8}, 3});
    ring(cr, oval(hub.x, hub.y, size * 0.58, size * 0.58), 2.4, darker(brass, 0.5));
    bead(cr, hub.x, hub.y, size * 0.3, lighter(brass, 0.3));
}

void huangYueying(cairo_t* cr, const Hero&) {
    const Color red = rgb(0xa8401e), leather = rgb(0x7a4a2a), linen = rgb(0xf0e6cc), wood = rgb(0xe0b068),
                green = rgb(0x2f7a5c), steel = rgb(0xc4d0d8), brass = rgb(0xe0b848);
    Figure her(cr);
    her.face = {.skin = rgb(0xf0cba8),
                .hair = red,
                .iris = rgb(0x3a7a4a),
                .woman = true,
                .age = 0.1,
                .width = 1.04,
                .jaw = 1.04,
                .brow = 1.5,
                .slant = 0.1,
                .raise = 0.4,
                .open = 0.95,
                .lookX = 0.7,
                .lookY = 0.5,
                .smile = 0.7,
                .smirk = 0.7};
    her.face.marks = [](cairo_t* skin) {
        for (int i = 0; i < 26; ++i) {
            // Remainders scatter the freckles without random numbers, so the face is the same at
            // every painting. i = 1 gives x = 37 - 30 = 7 and y = 11 + 9 = 20; dots within 5 of
            // the middle are skipped and leave the nose clear.
            const double x = (i * 37 % 60) - 30, y = 11 + (i * 23 % 14);
            if (std::abs(x) > 5) disc(skin, x, y, 0.9 + i % 3 * 0.25, rgb(0xb06a40));
        }
        // The tongue helps.
        const Line tongue = closedCurve({{2, 42, sharp}, {11, 39, sharp}, {11, 46}, {6, 49}, {2, 46}});
        fill(skin, tongue, rgb(0xe8707a)), ring(skin, tongue, 1.4, rgb(0x7a2430));
    };
    her.frame = {.woman = true, .broad = 0.92};
    her.stand({104, 172}, 1.12, -28, -8, 10, -14, 0, 8);
    her.body.at.y += 17;
    const Stance& head = her.head;
    for (const auto& [x, y] : {std::pair{26.0, 318.0}, {50.0, 350.0}, {6.0, 280.0}})
        lock(cr, {head(-38, -10, -20), {x + 8, 236}, {x, 284}, {x + 10, y}}, 34, red, 3);
    her.addBust();
    comb(her, -40, 28, 7);
    her.clay.add(
        turned(
            {{-106, 0.1, 0.1, -30}, {-104, 14, 14, -30}, {-92, 24, 24, -30}, {-78, 26, 26, -28}, {-64, 20, 20, -24}}),
        head, combed(red), 7, {});
    robe(her, {linen, rgb(0xd8cca8), "lattice", 26}, 0.2, [&](cairo_t* sheet) {
        lapels(sheet, green, kPaper, 18);
        const Line apron = {{-58, 96}, {58, 96}, {68, 330}, {-68, 330}};
        fill(sheet, apron, leather), ring(sheet, apron, 5);
    });
    // One hand holds the crane by its neck, the other turns the screw of its wing.
    const Brocade sleeves{lighter(linen, 0.3), rgb(0xd8cca8), "lattice", 26};
    const Border hem{green, brass, 0.16};
    const Color skin = her.face.skin;
    // The grip has to stay on the crane's neck. Between the knots (218, 238) and (242, 200) the
    // neck is at x = 227 when y = 224, one unit from this hand.
    const Stance grip = holding({{226, 224}, 0.92, 0, 0, 48, 60}, true);
    robeSleeve(
        her.clay,
        {{her.shoulder(Side::left), 30}, {{176, 390, 30}, 29}, {{grip.at.x - 4, grip.at.y + 12, grip.depth}, 19}},
        sleeves, hem, 10);
    const Gesture round{{{40, 46, 26, 5}, {42, 48, 26, 1}, {44, 48, 26, -3}, {46, 48, 26, -7}},
                        {{{30, -26, 18}, {31, -42, 31}, {25, -54, 40}}}};
    addHand(her.clay, {round, true, true, skin}, grip, 12);
    woodenCrane(her.clay, 60);
    const Space elbow{52, 414, 80}, wrist{144, 376, 150};
    her.clay.add(tube({{elbow, 21}, {{98, 396, 122}, 18}, {{wrist.x, wrist.y, 154}, 13}}), {}, skin, 20,
                 {.flesh = true});
    // The border takes the cloth's own colour, so no hem shows where the sleeve ends. The green
    // cuff with its brass line is a tube of its own that begins at that end, and it is wider, 30
    // against 22, to look rolled up.
    robeSleeve(her.clay, {{her.shoulder(Side::right), 33}, {{elbow.x - 6, elbow.y, elbow.z}, 27}, {{76, 405, 102}, 22}},
               sleeves, {sleeves.ground, sleeves.ground, 0.02}, 21);
    her.clay.add(tube({{{76, 406, 103}, 30}, {{94, 398, 117}, 27}}), {},
                 [=](const Spot& spot) { return spot.along > 0.6 && spot.along < 0.7 ? brass : green; }, 24, {});
    addHand(her.clay, {Gesture::pinch, false, true, skin}, {{wrist.x, wrist.y}, 0.98, 150, 0, 62, wrist.z}, 20);
    // The hub ties together pieces from both sides of the draw() below: the red handle is solid
    // and stops at (205, 336), the steel shaft is painted later from (208, 336) to the hub, and
    // the wing feathers start there too.
    const Point hub{246, 340};
    her.clay.add(tube({{{148, 322, 122}, 7}, {{205, 336, 128}, 6}}), {}, rgb(0x8a2c24), 30, {.gloss = 1});
    her.draw(2.8);
    // Tools for pins: a brush and a file.
    for (const auto& [x, y, color] : {std::tuple{56.0, -112.0, steel}, {-52.0, -116.0, wood}}) {
        // Each tool begins on the far side of the knot of hair, at minus half its x, so the two
        // cross near the middle: one runs from -28 to 56, the other from 26 to -52.
        const Point a = head(-x * 0.5, -76, -20), b = head(x, y, -20);
        rod(cr, {a, b}, 9.5, 6, color);
        disc(cr, b.x, b.y, 6.5, kInk), disc(cr, b.x, b.y, 4.4, lighter(color, 0.3));
    }
    // Wisps that she has no hand free for.
    for (const auto& [x, low, aside, wide] : {std::tuple{-14.0, 2.0, -34.0, 15.0},
                                              {-6.0, -14.0, -22.0, 13.0},
                                              {8.0, 26.0, 36.0, 15.0},
                                              {4.0, -8.0, 26.0, 13.0}})
        lock(cr,
             {head(x * 0.5, -56, 46), head(x + aside * 0.35, -42, 56), head(x + aside * 0.8, -26, 50),
              head(x + aside, low, 40)},
             wide, red, 2);
    // The eye is painted flat on the crane's head, whose middle knot lies at (230, 116); if the
    // crane moves, it has to move too.
    disc(cr, 231, 116, 6.6, kInk), disc(cr, 231, 116, 4.8, brass), disc(cr, 231, 116, 2.6, kInk);
    for (int i = 0; i < 5; ++i) {
        // Negative angles point upwards here, as y grows downwards. The first feather bends from
        // -1.05 to -0.95 and ends near (333, 218); each later one is 4 shorter and overlaps the
        // one before.
        const double a = -1.05 + i * 0.29, far = 150 - i * 4;
        feather(cr,
                {hub,
                 {hub.x + std::cos(a) * far * 0.5, hub.y + std::sin(a) * far * 0.5},
                 {hub.x + std::cos(a + 0.1) * far, hub.y + std::sin(a + 0.1) * far}},
                42, i % 2 ? lighter(wood, 0.1) : lighter(wood, 0.4), darker(wood, 0.3));
    }
    // The wheel comes after the feathers to hide their roots, and the screwdriver's shaft goes
    // over the wheel.
    cogwheel(cr, hub, 30, brass);
    rod(cr, {{208, 336}, hub}, 8, 4.6, steel);
}

void plumFlower(cairo_t* cr, Point at, double size, Color petal) {
    for (int i = 0; i < 5; ++i) {
        // 1.2566 is a fifth of a full turn. All the dark discs are laid before the first bright
        // one, since otherwise the rim of one petal would cut into its neighbour.
        const double a = i * 1.2566 - 0.3;
        disc(cr, at.x + std::cos(a) * size, at.y + std::sin(a) * size, size * 0.78 + 1.2, darker(petal, 0.5));
    }
    for (int i = 0; i < 5; ++i) {
        const double a = i * 1.2566 - 0.3;
        disc(cr, at.x + std::cos(a) * size, at.y + std::sin(a) * size, size * 0.78,
             i % 2 ? petal : lighter(petal, 0.3));
    }
    for (int i = 0; i < 7; ++i) {
        // Seven steps of 0.9 come to 6.3, almost exactly a full turn, so the threads stand evenly.
        // The gold disc then covers the point where they meet.
        const double a = i * 0.9;
        stroke(cr, {at, {at.x + std::cos(a) * size * 0.95, at.y + std::sin(a) * size * 0.95}}, 1.2, rgb(0xb83a58));
    }
    disc(cr, at.x, at.y, size * 0.34, kGold);
}

void xiaoQiao(cairo_t* cr, const Hero& hero) {
    const Color black = rgb(0x2a1c26), silk = rgb(0xe8789a), thread = rgb(0xf4a4bc), gold = rgb(0xe8bc58),
                red = rgb(0xc82c44), pearl = rgb(0xf6efe4);
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = black,
                .iris = rgb(0x6a3a24),
                .woman = true,
                .age = 0,
                .width = 1.05,
                .jaw = 1.02,
                .nose = 0.7,
                .slant = 0.2,
                .raise = 0.9,
                .open = 1.05,
                .wink = 0,
                .lookX = -0.1,
                .smile = 0.9,
                .mouth = 0.35,
                .lips = kLip};
    her.face.marks = [](cairo_t* skin) {
        for (const double side : {-1.0, 1.0}) glow(skin, side * 25, 17, 13, rgb(0xf0506e).alpha(0.4));
        fill(skin, closedCurve({{0, -22, sharp}, {-4, -28}, {0, -35, sharp}, {4, -28}}), rgb(0xd8304a));
    };
    her.frame = {.woman = true};
    her.stand({158, 200}, 1.24, 24, -2, 10, 16);
    const Stance& head = her.head;
    for (const auto& [x, y] : {std::pair{74.0, 370.0}, {236.0, 380.0}, {222.0, 350.0}})
        lock(cr, {head(x < 150 ? -34 : 34, -6, -10), {x + (x < 150 ? -4 : 8), 270}, {x, 320}, {x + 6, y}}, 28, black,
             3);
    her.clay.add(loop({-36, -108, -16}, 24, 33, 10), head, combed(black), 8, {});
    her.clay.add(loop({36, -108, -16}, 24, 33, 10), head, combed(black), 9, {});
    her.addBust();
    comb(her, -40, 26, 7);
    // Each knot has its own origin to the side of the head but borrows the head's size and angles,
    // so it tilts along with her.
    for (const double side : {-1.0, 1.0})
        her.clay.add(turned({{-86, 0.1, 0.1, -14}, {-84, 12, 12, -14}, {-74, 17, 17, -14}, {-64, 12, 12, -14}}),
                     {head(side * 24, 0, 0), head.size, head.turn, head.up, head.lean}, red, 11, {});
    // This comes after the bust and before the robe, so the width can only bear on what is built
    // from here on. Its place in the order matters.
    her.frame.broad = 0.92;
    robe(her, {silk, thread, "flowers", 30}, 0.3, [&](cairo_t* sheet) { lapels(sheet, rgb(0xfae6cc), red, 18); });
    her.draw();
    // Cords of gold bind the two rings, and blossoms hide the knots.
    for (const double side : {-1.0, 1.0}) {
        for (const double y : {-142.0, -134.0}) {
            // The cords are centred on x = 36 to either side, the same as the two hair rings, and
            // have to follow if the rings are moved.
            const Line cord =
                on(head, {{side * 36 - 10, y - 2, -8}, {side * 36, y + 2, -4}, {side * 36 + 10, y - 2, -8}}, false);
            rod(cr, cord, 5, 2.8, gold);
        }
        const Point knot = head(side * 30, -68, 30);
        plumFlower(cr, {knot.x + side * 13, knot.y - 7}, 6.5, rgb(0xffb4c8)), plumFlower(cr, knot, 9, rgb(0xffc8d6));
        for (int i = 1; i < 7; ++i)
            bead(cr, knot.x + side * 17 + side * i * 0.8, knot.y + 4 + i * 8, i == 6 ? 4.4 : 2.6,
                 i == 6  ? red
                 : i % 2 ? pearl
                         : gold);
    }
    // A petal has settled on her cheek.
    const Stance leaf{head(32, 20, 42), 1.1, 0, 0, -52};
    // The petal is drawn upright round its own origin, and leaf then turns it and sets it on the
    // cheek. The second sharp point, at (0, -8), makes the notch in its broad end.
    const Line petal = closedCurve(inPlace(leaf, {{0, 11, sharp}, {-7, 2}, {-5, -9}, {0, -8, sharp}, {5, -9}, {7, 2}}));
    fill(cr, petal, rgb(0xffa0ba)), ring(cr, petal, 1.6, rgb(0xb83c60));
    stroke(cr, inPlace(leaf, {{0, 7}, {0, -3}}), 1.6, rgb(0xe86a8c));
    // She laughs behind a round fan of silk.
    cairo_save(cr);
    // The four calls act on a point from the last to the first: the fan's centre (112, 322) goes
    // to the origin, is turned, shrunk and set down at (90, 313). So everything up to the restore
    // can be drawn as if the fan stood upright.
    cairo_translate(cr, 90, 313);
    cairo_scale(cr, 0.9, 0.9);
    cairo_rotate(cr, -0.85);
    cairo_translate(cr, -112, -322);
    const Line fan = oval(112, 322, 84, 80);
    shadeUnder(cr, fan, 8, 8);
    fill(cr, fan, rgb(0xfbf0e0));
    within(cr, fan, [&] {
        weave(cr, "lattice", rgb(0xe8d4bc), 13);
        // Painting goes from far to near: moon, branch, twigs, blossoms. The pale stripe of sheen
        // is added last, as it has to lie over them all.
        glow(cr, 148, 284, 44, rgb(0xf6c870)), disc(cr, 148, 284, 21, rgb(0xfae0a0));
        const Line branch = curve({{30, 392}, {76, 356}, {112, 326}, {140, 316}, {190, 282}});
        stroke(cr, branch, 10, rgb(0x5a3a30)), stroke(cr, moved(branch, -1, -2), 2.6, rgb(0x9a7058));
        for (const Line& twig : {Line{{92, 342}, {92, 310}, {80, 284}}, Line{{124, 322}, {146, 346}, {166, 352}},
                                 Line{{66, 364}, {52, 340}, {46, 316}}})
            stroke(cr, curve(twig), 5, rgb(0x5a3a30));
        for (const auto& [x, y, r] : {std::tuple{82.0, 284.0, 8.0},
                                      {94.0, 312.0, 6.0},
                                      {122.0, 318.0, 9.5},
                                      {164.0, 300.0, 7.5},
                                      {162.0, 352.0, 8.0},
                                      {48.0, 322.0, 7.5},
                                      {72.0, 358.0, 7.0},
                                      {138.0, 342.0, 5.0}})
            plumFlower(cr, {x, y}, r, rgb(0xee6e90));
        for (const auto& [x, y] : {std::pair{104.0, 270.0}, {60.0, 292.0}, {176.0, 330.0}, {110.0, 370.0}})
            disc(cr, x, y, 3.4, rgb(0xd84a70));
        // Silk shines.
        fill(cr, {{60, 240}, {84, 240}, {30, 400}, {6, 400}}, Color{1, 1, 1, 0.24});
    });
    // The outline does not repeat its first point, so a copy of the const fan is closed by hand;
    // without that the braid would leave a gap in the rim. It also covers the edge where the
    // painting is clipped.
    braid(
        cr,
        [&] {
            Line rim = fan;
            rim.push_back(fan.front());
            return rim;
        }(),
        11, rgb(0xa82436), gold);
    rod(cr, {{112, 396}, {112, 504}}, 15, 10, rgb(0x8a3028));
    cairo_restore(cr);
    Clay front(cr);
    // The hand is placed after the restore, in picture coordinates, and has to meet the turned
    // handle: the point (112, 452) on the handle lands at about (178, 390), right where the fist
    // is. A change to the fan's transform calls for a new place here.
    const Stance fist = holding({{178, 389}, 1, 200, -66, -130, 40}, true);
    robeSleeve(front,
               {{{262, 350, -10}, 40, 8}, {{336, 346, 10}, 34, 20}, {{fist.at.x + 10, fist.at.y - 8, 20}, 20, 52}},
               {silk, thread, "flowers", 30}, {red, gold, 0.12, "vine"}, 5);
    addHand(front, {Gesture::fist, true, true, lighter(hero.skin, 0.4)}, fist, 3);
    front.draw(2.8);
}

// A painter needs the signature that diaoChan has to stand in this table, and the array lives as
// long as the program, so the span that ladies() returns stays valid.
constexpr Role kLadies[] = {{"貂蝉", {140, 156}, 110, diaoChan},
                            {"黄月英", {120, 172}, 112, huangYueying},
                            {"小乔", {150, 186}, 116, xiaoQiao}};

}  // namespace

std::span<const Role> ladies() {
    return kLadies;
}

}  // namespace art::inked
