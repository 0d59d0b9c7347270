/*
 * Paints twelve half-length portraits onto a cairo context, one function to a portrait, and hands
 * them out through storyCast as a table that ties each name to its painter. A painter sets up a
 * Figure's face and stance, adds bust, headgear, clothes and often sleeves to it, and draws it.
 * Cairo lays new paint over old, so the order of calls decides what hides what: things behind the
 * body come before the figure's draw, and things held in front after it. Where a hand closes round
 * an object, it goes into a second Clay that is drawn last. The painters share colors and small
 * helpers, but no state that changes.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>

#include "Air.h"
#include "Armour.h"
#include "Cast.h"
#include "Costume.h"
#include "Scenes.h"
#include "Trappings.h"

namespace art::inked {
namespace {

// Shared because the two steppe portraits add their sleeves themselves, outside dressForSteppe.
// Robe and sleeves match only as long as both read the same constants.
const Color kFelt = rgb(0x4a78a8), kWool = rgb(0xf2ece0), kTress = rgb(0x261e28);

/// A lady of the steppe, before she is drawn: the wind has her hair, and she wears felt and fox.
void dressForSteppe(cairo_t* cr, Figure& her) {
    const Color red = rgb(0xb83a34), gold = rgb(0xe0b458), fox = rgb(0xa8693c);
    // The caller must have set her.face and called her.stand before this: hair() reads the face,
    // and this stance places locks, hair and hat. The caller must also call her.draw() afterwards,
    // since hair and hat are only added to her.clay here.
    const Stance& head = her.head;
    // All four locks share one root behind the head and differ in where they end. The first runs
    // by (86, 124) and (40, 104) to (-14, 120). They go straight onto the page before the figure
    // is drawn, so her head covers the root. The first row names the tuple and fixes its types for
    // the bare rows after it; keep its decimals, as a whole number there would turn that column
    // into int.
    for (const auto& [x, y, wide] :
         {std::tuple{-14.0, 120.0, 36.0}, {-20.0, 172.0, 40.0}, {-8.0, 222.0, 42.0}, {10.0, 82.0, 26.0}})
        lock(cr, {head(-24, -14, -30), {86, y + 4}, {40, y - 16}, {x, y}}, wide, kTress, 3);
    her.addBust();
    her.clay.add(hair(her.face, -40, 30, 6), head, combed(kTress), 6, {});
    // Gold covers the tip, where along is below 0.3, and a narrow stripe that returns with every
    // eighth of around. At around 0.26 the product is 2.08, its remainder 0.08 is under 0.14, and
    // the spot is gold; at 0.2 the remainder is 0.6 and the spot is red.
    her.clay.add(
        turned(smoothed({{-112, 0.1, 0.1, -10},
                         {-111, 7, 7, -10},
                         {-102, 8, 8, -10},
                         {-96, 22, 24, -10},
                         {-80, 40, 47, -8},
                         {-52, 45, 56, -6}})),
        head, [=](const Spot& spot) { return spot.along < 0.3 || std::fmod(spot.around * 8, 1.0) < 0.14 ? gold : red; },
        7, {});
    // The fur swells to 53 by 64 at height -40, wider than the 45 by 56 at which the hat above
    // ends, so it stands out as a brim and hides the hat's lower edge. The first and last rows
    // shrink to 0.1 to close the ring above and below.
    her.clay.add(turned(smoothed({{-58, 0.1, 0.1, -6},
                                  {-57, 42, 54, -6},
                                  {-50, 50, 61, -6},
                                  {-40, 53, 64, -6},
                                  {-30, 50, 61, -6},
                                  {-25, 42, 54, -6},
                                  {-24, 0.1, 0.1, -6}}),
                        2.2),
                 head, fox, 9, {});
    her.wear(kFelt, 0.2, [&](cairo_t* sheet) { lapels(sheet, fox, kWool, 40); });
}

void glassBeads(cairo_t* cr, const Stance& head) {
    const Point ear = head(-46, -18, 8);
    for (int i = 0; i < 7; ++i) bead(cr, ear.x - i * 2.4, ear.y + i * 10, 4.6, i % 2 ? rgb(0xb83a34) : rgb(0xe0b458));
}

void drawLute(cairo_t* cr, const Stance& lute) {
    const Color lacquer = rgb(0x6a2a20), gold = rgb(0xe0b458), wood = rgb(0xe0b070);
    // Places a shape by the lute's stance, paints it and returns the finished outline. The body
    // needs that outline again, to keep grain and sound holes inside it.
    const auto piece = [&](const Line& shape, Color color) {
        const Line line = closedCurve(inPlace(lute, shape));
        cel(cr, line, color, {7, {1, 1, 1, 0.5}, 3.4});
        return line;
    };
    // The right half repeats the left with x negated, so change points in pairs. The sharp points
    // at -9 and 9 leave a flat shoulder where the neck enters.
    const Line body = {{-9, -96, sharp}, {-22, -56}, {-52, -8}, {-62, 40}, {-40, 82},      {0, 94},
                       {40, 82},         {62, 40},   {52, -8},  {22, -56}, {9, -96, sharp}};
    // The shadow comes first, so that neck and body cover the part of it beneath them. The neck
    // then ends at -90 and the body begins at -96; painted second, the body hides those six units
    // of overlap.
    shadeUnder(cr, closedCurve(inPlace(lute, body)), 10, 12);
    piece({{-8, -90, sharp},
           {-9, -186, sharp},
           {-4, -214},
           {12, -226, sharp},
           {14, -206},
           {8, -186, sharp},
           {9, -90, sharp}},
          lacquer);
    const Line face = piece(body, wood);
    within(cr, face, [&] {
        ring(cr, face, 11, lacquer);
        // Nine lines of grain, from -50 to 54 in steps of 13. They start at y -90, where the
        // outermost would stand at x -20, well outside the narrow shoulder, so they rely on
        // within() to cut them at the outline.
        for (double x = -50; x < 56; x += 13)
            stroke(cr, inPlace(lute, {{x * 0.4, -90}, {x, 0}, {x * 0.9, 90}}), 2.4, darker(wood, 0.22));
        // Each hole is a crescent: its outer side swells to 38, its inner side only to 31, and
        // both meet in sharp tips at 26. Multiplying x by side mirrors it.
        for (const double side : {-1.0, 1.0})
            fill(cr,
                 closedCurve(
                     inPlace(lute, {{side * 26, -4, sharp}, {side * 38, 12}, {side * 26, 26, sharp}, {side * 31, 12}})),
                 kInk);
        // The bridge is drawn twice, 11 wide and then 6 wide in lacquer, which leaves a rim of 2.5
        // above and below and of one unit at the ends.
        wire(cr, inPlace(lute, {{-26, 62}, {26, 62}}), 11), wire(cr, inPlace(lute, {{-25, 62}, {25, 62}}), 6, lacquer);
    });
    // Seven frets, from -170 to -38. The last three lie on the body, which starts at -96, so the
    // frets must come after the face is painted.
    for (double y = -170; y < -20; y += 22) wire(cr, inPlace(lute, {{-8, y}, {8, y}}), 3, gold);
    // Four strings fan out from 10 units across at the nut to 26 at the bridge. They stop at y 60,
    // just short of the bridge's middle line at 62, and pass over the frets because they come
    // later.
    for (const double x : {-1.0, -0.34, 0.34, 1.0}) wire(cr, inPlace(lute, {{x * 5, -190}, {x * 13, 60}}), 1.6, kPaper);
    // Two pegs to each side, centred on x 2 because the head of the neck bends that way. The gold
    // pass is narrower and one unit shorter than the one beneath, which leaves a border. The comma
    // keeps both passes in the loop body; with a semicolon the second would fall outside the
    // loops, where y and side do not exist.
    for (const double y : {-192.0, -206.0})
        for (const double side : {-1.0, 1.0})
            wire(cr, inPlace(lute, {{side * 4 + 2, y}, {side * 26 + 2, y - 6}}), 8),
                wire(cr, inPlace(lute, {{side * 4 + 2, y}, {side * 25 + 2, y - 6}}), 4.4, gold);
}

/// She whom the wild geese saw, and forgot to fly.
void steppeBride(cairo_t* cr, const Hero& hero) {
    Figure her(cr);
    // Face first, then stance, then clothes: dressForSteppe reads the first two.
    her.face = {.skin = hero.skin,
                .hair = kTress,
                .woman = true,
                .age = 0.15,
                .slant = -0.9,
                .raise = 0.5,
                .open = 0,
                .smile = 0.2,
                .lips = rgb(0xb8404a)};
    her.stand({142, 136}, 1.14, -24, 4, 16, -10, 0, 6);
    dressForSteppe(cr, her);
    // Both arms are added whole here and lie behind the lute. Their lower halves are added again
    // to front below, with the same elbow and wrist numbers, so that the lute passes between body
    // and forearm. Whoever moves an elbow or wrist must change it in both places, or the sleeve
    // breaks at the lute's edge.
    reach(her.clay, {{{72, 284, 20}, 28, 4}, {{-4, 366, 60}, 25, 12}, {{56, 364, 90}, 20, 30}}, kFelt, kWool, 12);
    reach(her.clay, {{{232, 276, 20}, 28, 4}, {{296, 350, 60}, 25, 12}, {{252, 268, 90}, 19, 30}}, kFelt, kWool, 20);
    her.draw();
    glassBeads(cr, her.head);
    // Both hands below are placed by page coordinates, not by this stance. If the lute moves or
    // leans otherwise, the plucking hand and the fist on the neck have to be moved by hand as
    // well.
    drawLute(cr, {{128, 338}, 1.12, 0, 0, 36});
    Clay front(cr);
    reach(front, {{{-4, 366, 60}, 25, 12}, {{56, 364, 90}, 20, 30}}, kFelt, kWool, 2);
    addHand(front, {Gesture::pluck, false, true, hero.skin}, {{54, 364}, 0.96, 176, -10, 70, 88}, 5);
    reach(front, {{{296, 350, 60}, 25, 12}, {{252, 268, 90}, 19, 30}}, kFelt, kWool, 10);
    addHand(front, {Gesture::fist, true, true, hero.skin}, holding({{206, 226}, 0.94, 180, -50, -50, 100}, true), 13);
    front.draw(2.6);
}

void caiWenji(cairo_t* cr, const Hero& hero) {
    Figure her(cr);
    her.face = {.skin = hero.skin,
                .hair = kTress,
                .woman = true,
                .age = 0.15,
                .slant = -0.9,
                .raise = 0.5,
                .open = 1.15,
                .lookX = 0.2,
                .smile = 0.7,
                .mouth = 0.35,
                .lips = rgb(0xb8404a)};
    // Blush and tears go through marks, which receives a drawing context for the face, so their
    // coordinates are the face's own and do not change when she is stood elsewhere. Blush goes on
    // before the tear, which would otherwise be tinted by it.
    her.face.marks = [](cairo_t* face) {
        for (const double side : {-1.0, 1.0}) {
            glow(face, side * 24, 16, 14, rgb(0xe07068).alpha(0.5));
            const Line tear = closedCurve({{side * 22, 8, sharp}, {side * 26, 18}, {side * 22.5, 22}, {side * 19, 18}});
            fill(face, tear, rgb(0xe0f4ff)), contour(face, tear, 1.8, rgb(0x4a78a0));
        }
    };
    her.stand({142, 146}, 1.14, -16, 2, 14, 10, 0, -4);
    // Her songs can wait.
    drawLute(cr, {{214, 286}, 1.06, 0, 0, 16});
    // The lute is already on the page, so locks, robe and sleeves all fall over it. In the other
    // steppe portrait it is drawn after her and lies in front.
    dressForSteppe(cr, her);
    // Each stance is worked out once and used twice: its position ends the sleeve, and the fist is
    // modelled on it after the linen is painted. Cuff and hand stay joined although the linen is
    // drawn between them.
    const Stance right = holding({{92, 316}, 0.98, 180, -62, 74, 130}),
                 left = holding({{206, 288}, 0.98, 180, -62, -70, 130}, true);
    reach(her.clay,
          {{her.shoulder(Side::right), 30, 4}, {{-10, 388, 60}, 27, 12}, {{right.at.x, right.at.y, 110}, 19, 34}},
          kFelt, kWool, 12);
    reach(her.clay,
          {{her.shoulder(Side::left), 30, 4}, {{290, 380, 60}, 44, 20}, {{left.at.x, left.at.y, 110}, 19, 34}}, kFelt,
          kWool, 20);
    her.draw();
    glassBeads(cr, her.head);
    // The best linen that she had, until a moment ago.
    const auto band = [&](const Line& shape, const std::vector<Line>& folds) {
        // Shadow, cloth, folds, in that order. The folds are open curves with no clip, so their
        // points have to be chosen inside the shape.
        const Line line = closedCurve(shape);
        shadeUnder(cr, line), cel(cr, line, kWool, {8, {}, 3.2});
        for (const Line& fold : folds) stroke(cr, curve(fold), 3, darker(kWool, 0.5));
    };
    band({{102, 312, sharp},
          {96, 282},
          {68, 264},
          {38, 274},
          {8, 256, sharp},
          {14, 290, sharp},
          {44, 302},
          {66, 292},
          {82, 316, sharp}},
         {{{92, 304}, {70, 278}, {40, 288}, {20, 280}}});
    band({{218, 290, sharp},
          {230, 268},
          {228, 248, sharp},
          {210, 254},
          {192, 246, sharp},
          {192, 268},
          {196, 290, sharp}},
         {{{208, 280}, {212, 266}, {211, 258}}});
    // The sling comes last of the three pieces because it covers the ends of the two loose tails.
    // Its corners at (80, 318) and (102, 318) meet the first tail at (82, 316) and (102, 312), and
    // its other end at (196, 290) and (220, 290) meets the second. The fists, centred near (92,
    // 316) and (206, 288), then hide both joins.
    band(
        {{80, 318, sharp},
         {78, 360},
         {106, 408},
         {172, 410},
         {218, 356},
         {220, 290, sharp},
         {196, 290, sharp},
         {182, 322},
         {150, 342},
         {118, 336},
         {102, 318, sharp}},
        {{{88, 326}, {102, 372}, {148, 392}, {194, 360}, {212, 306}}, {{96, 330}, {124, 360}, {158, 364}, {186, 340}}});
    // Fists go over the linen, so she grips it; added to her.clay, they would lie beneath it.
    Clay front(cr);
    addHand(front, {Gesture::fist, false, true, hero.skin}, right, 5);
    addHand(front, {Gesture::fist, true, true, hero.skin}, left, 13);
    front.draw(2.6);
}

/// A throwing knife that lies in a fist: its edge points up, a green cloth flies from its ring.
/// `near` makes its point larger than its ring, as it comes at the viewer.
void knife(cairo_t* cr, const Stance& at, double near) {
    // Takes the shape by value, so it can change the points in place and return them without
    // touching the caller's list.
    const auto placed = [&](Line shape) {
        for (Point& p : shape) {
            // The scale is 1 at the ring, y 26, and 1 + near at the point, y -84, since the two
            // are 110 apart. With near 0.3 the tip (3, -84) goes to (3.9, -109.2), while the far
            // end of the cloth, y 82, shrinks to about 0.85. With near 0 nothing changes.
            const double share = 1 + near * (26 - p.y) / 110;
            const Point q = at(p.x * share, p.y * share, 0);
            // The stance yields only a position, so the sharp flag is carried over from the old
            // point. Without it the blade would lose its corners.
            p = {q.x, q.y, p.sharp};
        }
        return shape;
    };
    // Cloth, then blade, then handle: the rod runs from -10 to 26 and so covers both the foot of
    // the blade at -8 and the start of the cloth. Placing scales the points but not the widths,
    // which is why cloth, groove and handle multiply theirs by at.size.
    lock(cr, placed({{0, 26}, {12, 44}, {-4, 60}, {6, 82}}), 17 * at.size, rgb(0x2c9a72), 0);
    cel(cr, closedCurve(placed({{-8, -8, sharp}, {-12, -40}, {3, -84, sharp}, {11, -40}, {8, -8, sharp}})), kSteel,
        {5, {1, 1, 1, 0.9}, 3});
    stroke(cr, placed({{0, -8}, {-1, -42}, {3, -78}}), 2.6 * at.size, darker(kSteel, 0.4));
    rod(cr, placed({{0, -10}, {0, 26}}), 10 * at.size, 5 * at.size, kGold);
}

void zhuRong(cairo_t* cr, const Hero&) {
    const Color skin = rgb(0xc88452), fire = rgb(0xd8401e), gold = rgb(0xecb43c), red = rgb(0x9c2420),
                green = rgb(0x2c8a6a);
    Figure her(cr);
    her.face = {.skin = skin,
                .hair = fire,
                .iris = rgb(0xb86a1a),
                .woman = true,
                .age = 0,
                .jaw = 0.94,
                .nose = 0.85,
                .brow = 1.6,
                .tall = 0.95,
                .tilt = 0.9,
                .slant = 1.2,
                .open = 1.15,
                .lookX = -0.2,
                .smile = 0.9,
                .smirk = 0.5,
                .mouth = 0.45,
                .lips = rgb(0xa82a24)};
    // Captures by copy, so the paint keeps its own gold however long the face holds on to it.
    her.face.marks = [=](cairo_t* face) {
        for (const double side : {-1.0, 1.0})
            fill(face, closedCurve({{side * 12, 14, sharp}, {side * 26, 13}, {side * 42, 2, sharp}, {side * 28, 20}}),
                 gold);
        fill(face, closedCurve({{0, -46, sharp}, {6, -32}, {0, -18, sharp}, {-6, -32}}), gold);
    };
    her.frame = {.woman = true, .broad = 1.04};
    her.stand({166, 136}, 1.1, 20, -6, -14, 14, 0, -14);
    // The burning locks below all root behind this head. Their middle point lies halfway between
    // (180, 104) and the tip, pushed by (8, 12): for the tip (206, -14) that is (201, 57). Tips
    // above y 30, four of the seven, are mixed with gold, so the fire brightens upward.
    const Stance& head = her.head;
    // Her hair burns.
    for (const auto& [x, y, wide] : {std::tuple{206.0, -14.0, 54.0},
                                     {260.0, -6.0, 56.0},
                                     {236.0, 24.0, 56.0},
                                     {290.0, 44.0, 56.0},
                                     {160.0, -8.0, 46.0},
                                     {294.0, 102.0, 56.0},
                                     {286.0, 166.0, 54.0}})
        lock(cr, {head(4, -36, -24), {(x + 180) / 2 + 8, (y + 104) / 2 + 12}, {x, y}}, wide,
             y < 30 ? mix(fire, gold, 0.35) : fire, 3);
    her.addBust();
    her.clay.add(hair(her.face, -38, 20, 7, 0), head, banded(combed(fire), gold, 5), 6, {});
    // The base color of the garment is her own skin, so whatever the top leaves unpainted reads as
    // bare shoulder.
    her.wear(skin, 0, [&](cairo_t* sheet) {
        const Line top = closedCurve(
            {{-160, 70, sharp}, {-60, 56}, {0, 78}, {60, 56}, {160, 70, sharp}, {160, 168, sharp}, {-160, 168, sharp}});
        fill(sheet, top, red), ring(sheet, top, 10, gold), ring(sheet, top, 3);
        // Eleven diamonds, centred from -130 to 130. Each is 18 wide and they stand 26 apart,
        // which leaves 8 of red between them.
        for (double x = -130; x < 140; x += 26)
            fill(sheet, closedCurve({{x, 96, sharp}, {x + 9, 112}, {x, 132, sharp}, {x - 9, 112}}), gold);
    });
    her.draw();
    // A necklace of teeth.
    const Line cord = curve({{161, 217}, {147, 240}, {170, 266}, {202, 246}, {212, 206}});
    wire(cr, cord, 4);
    // The first and last fifth of the cord stay bare, and teeth follow at every tenth of its
    // points: of 100 points, those at 20, 30 and so on to 70, six teeth. The cord must have at
    // least ten points, as the step is a whole-number division and with fewer it would be zero.
    for (std::size_t i = cord.size() / 5; i < cord.size() * 4 / 5; i += cord.size() / 10) {
        // Only x and y are wanted, but a structured binding has to name every member of the point.
        const auto [x, y, edged] = cord[i];
        cel(cr, closedCurve({{x - 6, y, sharp}, {x + 6, y, sharp}, {x + 1, y + 24, sharp}}), kPaper, {2, {}, 2.2});
    }
    // The three feathers fan out: their feet stand 22 apart, their tips 37.4, because x is
    // stretched by 1.7 on the way up. They are painted after the figure and so stand before the
    // hair.
    for (const auto& [x, y, color] : {std::tuple{-12.0, 8.0, green}, {10.0, 0.0, gold}, {32.0, 6.0, green}})
        feather(cr, {head(x, -48, 46), head(x * 1.3 - 4, -84, 34), head(x * 1.7 - 8, -124 + y, 10)}, 22, color,
                darker(color, 0.4));
    // One for you, and five for whoever comes next.
    Clay arms(cr);
    bareLimb(arms, {240, 262, 0}, {294, 352, 50}, {264, 244, 90}, 27, skin, 2);
    arms.add(tube({{{271, 268, 84}, 18}, {{269, 260, 86}, 18}}), {}, gold, 3, {.gloss = 1});
    bareLimb(arms, {112, 256, 0}, {34, 350, 50}, {96, 404, 90}, 27, skin, 5);
    // The two points repeat where the limbs above begin, (112, 256) and (240, 262). Move a
    // shoulder in both places. The arms have no draw call of their own here; they are handed to
    // this one.
    grown(cr, arms, {{112, 256}, {240, 262}}, 36);
    knife(cr, {{254, 186}, 1.4, 0, 0, -6}, 0);
    // The order of the leans is the order of layers, not of angles. Sorted, they lie about 27
    // apart from -80 to 26; the middle one, -27, comes last and lies on top of the fan.
    for (const double lean : {-80.0, -54.0, 26.0, 0.0, -27.0}) knife(cr, {{116, 350}, 1.15, 0, 0, lean}, 0.3);
    // The fists need a Clay of their own, drawn after the knives, so that the fingers close over
    // the handles.
    Clay fists(cr);
    addHand(fists, {Gesture::fist, true, true, skin}, holding({{254, 196}, 1.06, 180, -40, -60, 110}, true), 4);
    addHand(fists, {Gesture::fist, false, true, skin}, holding({{118, 362}, 1.1, 180, -50, 50, 130}), 5);
    fists.draw(2.8);
}

void yuJi(cairo_t* cr, const Hero&) {
    const Color bronze = rgb(0xb08a3c), white = rgb(0xe8f0ea), robe = rgb(0x6a4a94), skin = rgb(0xb8ccb0),
                light = rgb(0x9af0d0);
    // A mirror as high as a man. Its owner killed him yesterday.
    const Line rim = oval(150, 226, 146, 214), glass = oval(150, 226, 122, 190);
    // Rim and glass share a centre, and the frame between them is 24 wide all round.
    cel(cr, rim, bronze, {12, {1, 0.95, 0.7, 0.7}, 4});
    // A step of pi/14 brings 28 beads once round. Their ellipse, 134 by 202, runs midway between
    // the rim's 146 by 214 and the glass's 122 by 190. Every fourth bead is the large one, which
    // makes seven.
    for (int i = 0; i < 28; ++i) {
        const double a = i * std::numbers::pi / 14;
        bead(cr, 150 + std::cos(a) * 134, 226 + std::sin(a) * 202, i % 4 ? 4 : 8, lighter(bronze, 0.3));
    }
    fill(cr, glass, rgb(0x123a40));
    within(cr, glass, [&] { glow(cr, 150, 170, 150, rgb(0x3a9a88).alpha(0.8)); });
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = white,
                .iris = rgb(0x2ac08a),
                .age = 0.95,
                .width = 0.98,
                .jaw = 0.9,
                .nose = 1.2,
                .brow = 1.8,
                .cheek = -1,
                .hook = 0.5,
                .slant = 0.9,
                .raise = 0.9,
                .open = 1.7,
                .pupil = 0.55,
                .smile = 1.3,
                .mouth = 0.8,
                .hairline = 14};
    him.frame = {.broad = 0.8};
    him.stand({124, 150}, 1.14, -10, -8, -14, -16, 0, -8);
    // Resize before anything is built on the head: hair, beard and eyes all take their places from
    // the stance as it is when they are drawn.
    him.resizeHead(1.32);
    const Stance& head = him.head;
    // First his hair came out of it.
    for (const auto& [x, y] : {std::pair{6.0, 60.0},
                               {40.0, 16.0},
                               {94.0, -4.0},
                               {150.0, -6.0},
                               {206.0, 14.0},
                               {240.0, 56.0},
                               {-6.0, 120.0},
                               {0.0, 176.0}})
        lock(cr, {head(x < 122 ? -26 : 26, -34, -20), {(x + 122) / 2, (y + 100) / 2 - 8}, {x, y}}, 30, white, 3);
    // The first of two passes over the same man. Robe and bust are drawn inside the glass and then
    // covered with a green film, film and ripples being cut at the glass as well. The second pass,
    // further down, draws the bust alone and without that limit, so the head leaves the mirror in
    // its true colors.
    within(cr, glass, [&] {
        him.wear(robe, 0.2, [&](cairo_t* sheet) { lapels(sheet, white, kPaper, 20); });
        him.draw();
        // What is still in the glass belongs to it.
        fill(cr, glass, rgb(0x1e6a64).alpha(0.42));
        // Three ripples round one centre, the largest 150 by 96, the smallest 66 by 42. The line
        // grows from 3 to 3.56 as they shrink. The largest reaches x -40, far beyond the glass,
        // and depends on within() to be cut.
        for (const double r : {1.0, 0.7, 0.44})
            ring(cr, oval(110, 250, 150 * r, 96 * r, -0.2), 4 - r, light.alpha(0.6));
    });
    // Film and ripples have run up to the edge of the glass, so its outline is drawn once more. It
    // must come before the second bust, or it would cross his face.
    contour(cr, glass, 4);
    // A fresh Clay drops the robe from the first pass. Without this the next draw would paint the
    // robe again, over the mirror's frame.
    him.clay = Clay(cr);
    him.addBust();
    him.draw();
    beard(cr, head, white, {.chin = 150, .wide = 22, .lip = 24, .locks = 7, .wind = -14});
    for (const double side : {-1.0, 1.0}) shine(cr, head(side * 19, 0, 46), 20, light.alpha(0.28));
    Clay front(cr);
    // He has a question for his murderer.
    robeSleeve(front, {{{300, 450, 40}, 36, 10}, {{236, 342, 120}, 36, 50}}, {robe, lighter(robe, 0.2), "clouds", 30},
               {white, embroidery(white), 0.24}, 2);
    // At 1.84 this hand is almost twice the size of those in the other portraits, which brings it
    // toward the viewer. The creases below are placed by the same stance and follow the hand if it
    // moves.
    const Stance claw{{222, 368}, 1.84, 10, -26, 6, 108, 0.7};
    addHand(front, {Gesture::pluck, true, true, skin}, claw, 5);
    front.draw(3);
    for (const auto& crease : {std::vector<Space>{{20, -36, 11}, {2, -45, 11}, {-12, -50, 10}},
                               {{-19, -34, 11}, {-4, -36, 12}, {14, -27, 12}},
                               {{-19, -35, 11}, {-7, -26, 13}, {-5, -8, 12}}})
        stroke(cr, on(claw, crease, false), 4, darker(skin, 0.45));
    // Four fingers hold the frame from within, so they come after everything else. Each is 15
    // lower and 4 further right than the one before, since the oval turns inward below its centre
    // at y 226.
    Clay grip(cr);
    for (int i = 0; i < 4; ++i) {
        const double y = 270 + i * 15, x = 20 + i * 4;
        grip.add(
            tube({{{x + 18, y, 10}, 7}, {{x + 4, y - 2, 30}, 7.4}, {{x - 8, y + 1, 32}, 7}, {{x - 18, y + 4, 24}, 6}}),
            {}, skin, 2, {.fold = 2});
    }
    grip.draw(2.8);
}

void emperorXian(cairo_t* cr, const Hero& hero) {
    const Color black = rgb(0x2a2434), gold = rgb(0xe8b44a), red = rgb(0xb02a34), blood = rgb(0xc01a20),
                silk = rgb(0xf4ead2);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = black,
                .age = 0,
                .width = 1.06,
                .jaw = 0.94,
                .chin = 0.95,
                .nose = 0.6,
                .brow = 0.7,
                .cheek = 0.9,
                .tall = 0.86,
                .slant = -1.5,
                .raise = 0.6,
                .open = 1.75,
                .pupil = 0.95,
                .lookX = 1,
                .lookY = -0.2,
                .smile = -0.8,
                .mouth = 0.12};
    him.frame = {.broad = 0.8};
    him.stand({146, 168}, 1.02, 10, -6, 8, 0, -6);
    him.resizeHead(1.3);
    const Stance& head = him.head;
    // A crown made for a grown man's head.
    Stance crown = head;
    // The crown is a copy of the head's stance, so growing and tilting it leaves the head alone.
    // The cap beneath still follows the head, and that difference makes the crown sit loose and
    // askew.
    crown.size *= 1.16, crown.lean -= 16;
    // Seven threads, from -45 to 45, each with five beads 9 apart, silk first and last and red
    // between. The fifth bead hangs at 45, one unit below the end of the thread, and so covers it.
    const auto beads = [&](double depth) {
        for (int i = 0; i < 7; ++i) {
            const Point top = crown(-45 + i * 15, -70, depth);
            wire(cr, {top, {top.x, top.y + 44}}, 2, gold);
            for (int k = 1; k < 6; ++k) bead(cr, top.x, top.y + k * 9, 4, k % 2 ? silk : red);
        }
    };
    // The far fringe, at depth -78, is painted before the figure, so that head and crown hide most
    // of it. The near one, at depth 80, follows him.draw() and falls before his face.
    beads(-78);
    him.addBust();
    him.clay.add(cap(him.face, -34, 12, 4), head, black, 6, {});
    him.clay.add(turned({{-70, 0.1, 0.1, -6}, {-69, 36, 42, -6}, {-48, 40, 48, -6}, {-28, 44, 54, -6}}, 2.3), crown,
                 [=](const Spot& spot) { return spot.along > 0.8 ? gold : black; }, 7, {.gloss = 0.6});
    // A flat board, 12 high and closed at both faces by rows of 0.1. With y growing downward, the
    // test leaves the top and the upper four units black and turns the rest of the edge gold.
    him.clay.add(turned({{-82, 0.1, 0.1, 0}, {-81, 62, 84, 0}, {-71, 62, 84, 0}, {-70, 0.1, 0.1, 0}}, 9), crown,
                 [=](const Spot& spot) { return spot.at.y > -78 ? gold : black; }, 8, {.gloss = 0.4});
    him.wear(black, 0.7, [&](cairo_t* sheet) { lapels(sheet, red, kPaper, 24); });
    // These are the whole sleeves, behind the letter. Elbow and wrist are repeated in front below
    // so that the hands lie on the silk; keep the two sets of numbers equal.
    reach(him.clay, {{{76, 300, 10}, 30, 8}, {{-6, 366, 50}, 34, 30}, {{46, 404, 90}, 24, 40}}, black, red, 12);
    reach(him.clay, {{{222, 296, 10}, 30, 8}, {{298, 356, 50}, 30, 10}, {{208, 290, 90}, 22, 34}}, black, red, 20);
    him.draw();
    beads(80);
    // Written with his own blood, to be sewn into a belt: it names a traitor.
    const Line letter =
        closedCurve({{44, 322, sharp}, {150, 314}, {246, 324, sharp}, {270, 430, sharp}, {14, 430, sharp}});
    shadeUnder(cr, letter);
    cel(cr, letter, silk, {5, {}, 3});
    // The strokes are written round an origin of their own and moved to (160, 372), so the stroke
    // that begins at (-34, -34) begins at (126, 338) on the page. To shift the writing on the
    // silk, change that one pair.
    for (const Line& brush : {Line{{-34, -34}, {34, -36}}, Line{{-12, -46}, {-11, -6}}, Line{{12, -47}, {12, -6}},
                              Line{{-27, -24}, {-25, -4}}, Line{{-27, -24}, {28, -26}, {25, -6}},
                              Line{{-25, -14}, {26, -16}}, Line{{-25, -5}, {25, -6}}, Line{{-18, 6}, {-17, 42}},
                              Line{{-18, 6}, {20, 4}, {18, 42}}, Line{{-17, 23}, {18, 21}}})
        stroke(cr, moved(brush, 160, 372), 11, blood);
    Clay front(cr);
    reach(front, {{{-6, 366, 50}, 34, 30}, {{46, 404, 90}, 24, 40}}, black, red, 2);
    addHand(front, {Gesture::point, false, true, hero.skin}, {{46, 404}, 0.98, 180, -20, 78, 88}, 5);
    reach(front, {{{298, 356, 50}, 30, 10}, {{208, 290, 90}, 22, 34}}, black, red, 10);
    addHand(front, {Gesture::relaxed, true, true, hero.skin}, {{206, 292}, 0.98, 170, 0, -42, 90}, 13);
    front.draw(2.8);
    // Last of all, so that neither hand nor sleeve covers the drop. It sits just under the start
    // of the lowest long stroke of the upper part, which falls at (135, 367).
    disc(cr, 135, 371, 4.5, blood);
}

void wangYun(cairo_t* cr, const Hero& hero) {
    const Color robe = rgb(0x7a2f52), black = rgb(0x2a2028), grey = rgb(0xc8c0bc), gold = rgb(0xe0ac40),
                jade = rgb(0x6ac09a), rose = rgb(0xe87a9a);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = grey,
                .age = 0.85,
                .width = 0.95,
                .jaw = 0.92,
                .nose = 1.25,
                .brow = 1.1,
                .cheek = -0.5,
                .hook = 0.6,
                .tilt = 0.5,
                .slant = 0.2,
                .raise = 0.9,
                .open = 0.95,
                .lookX = 1.1,
                .smile = 0.5,
                .smirk = 0.6,
                .mouth = 0.2};
    him.frame = {.broad = 0.9, .deep = 1.15};
    him.stand({160, 138}, 1.2, 22, -4, -10, 26, 0, -10);
    const Stance& head = him.head;
    him.addBust();
    // A minister's cap: high before, low behind, with a wing to each side.
    for (const double side : {-1.0, 1.0})
        cel(cr, on(head, {{side * 36, -58, -30}, {side * 84, -70, -34}, {side * 96, -62, -34}, {side * 84, -54, -34}}),
            black, {4, {}, 3});
    him.clay.add(cap(him.face, -36, 10, 5), head, black, 6, {});
    // The lower end of the cap, where along passes 0.86, becomes its gold band, so the band needs
    // no shape of its own and keeps the cap's curve.
    him.clay.add(turned({{-112, 0.1, 0.1, -8}, {-111, 32, 30, -8}, {-76, 36, 38, -8}, {-46, 43, 53, -6}}, 2.6), head,
                 [=](const Spot& spot) { return spot.along > 0.86 ? gold : black; }, 7, {.gloss = 0.5});
    him.wear(robe, 0.3, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 20); });
    // Two men and a girl between them: links of one chain.
    for (const auto& [y, turn, color, part] :
         {std::tuple{278.0, 16.0, gold, 20}, {334.0, 70.0, rose, 21}, {390.0, 10.0, jade, 22}})
        him.clay.add(loop({0, 0, 0}, 33, 36, 8.4), {{98, y}, 1, turn, 0, 4, 100}, color, part, {.gloss = 1});
    // The links above hang 56 apart but reach 36 up and down from their centres, so neighbours
    // overlap by 16, and their turns of 16, 70 and 10 set each across the next. They lie at depth
    // 100 and the pinching hand at 122, in the same Clay as the chain.
    reach(him.clay, {{{58, 272, 30}, 32, 6}, {{-14, 372, 70}, 30, 20}, {{24, 318, 120}, 22, 60}}, robe, gold, 2);
    addHand(him.clay, {Gesture::pinch, false, true, hero.skin}, {{28, 314}, 1.06, 160, 0, 46, 122}, 5);
    // What he whispers is for one ear only.
    reach(him.clay, {{{262, 268, 30}, 32, 6}, {{292, 372, 70}, 32, 30}, {{236, 272, 110}, 23, 110}}, robe, gold, 10);
    addHand(him.clay, {Gesture::open, true, true, hero.skin}, {{234, 270}, 1.08, 40, 0, -12, 110}, 13);
    him.draw();
    // The beard is not part of the Clay but painted over the finished figure, so it falls across
    // the lapels.
    beard(cr, head, grey, {.chin = 76, .wide = 22, .lip = 36, .locks = 5, .wind = 4});
}

void simaHui(cairo_t* cr, const Hero&) {
    const Color coat = rgb(0x6f9484), white = rgb(0xf0ece2), straw = rgb(0xdcb468), skin = rgb(0xf0c49c);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = white,
                .age = 0.95,
                .width = 1.06,
                .jaw = 0.98,
                .nose = 1.2,
                .brow = 1.4,
                .cheek = 0.4,
                .slant = -0.4,
                .raise = 0.7,
                .open = 0.05,
                .smile = 1,
                .mouth = 1.1};
    him.stand({150, 150}, 1.18, 22, 14, -14, 8);
    const Stance& head = him.head;
    // The hat of someone who fishes, or says so, has slipped onto his back.
    Clay behind(cr);
    // The profile climbs to the brim at 132 and then doubles back to 60 at height -58. That gives
    // the hat an inner side, which a shape ending at the brim would lack.
    behind.add(turned({{-124, 0.1, 0.1, -8},
                       {-120, 6, 6, -8},
                       {-84, 62, 62, -8},
                       {-46, 130, 126, -8},
                       {-42, 132, 128, -8},
                       {-42, 126, 122, -8},
                       {-58, 60, 64, -8}}),
               {{176, 120}, 1.1, 0, 64, 18},
               [=](const Spot& spot) {
                   // Two sines, one round the hat and one down it, add up to between -2 and 2.
                   // Less 1, the sum is positive only near places where both crest, which picks
                   // out a grid of dark spots like crossing straws.
                   const double weave = std::sin(spot.around * 250) + std::sin(spot.along * 120);
                   return mix(straw, darker(straw, 0.4), step(weave - 1, 0.2));
               },
               6, {});
    // Drawn before the man, so that his head and shoulders cover the middle of the hat.
    behind.draw(3);
    him.addBust();
    him.wear(coat, 0.3, [&](cairo_t* sheet) { lapels(sheet, white, kPaper, 20); });
    // "Good, good, good": he has never said anything else of anybody.
    reach(him.clay, {{{70, 280, 20}, 33, 6}, {{0, 388, 60}, 31, 20}, {{34, 296, 100}, 22, 70}}, coat, white, 2);
    // A copy of the fist with another thumb. The plain fist stays as it is and is used for his
    // other hand below.
    Gesture praise = Gesture::fist;
    praise.thumb = {{{33, -30, 8}, {46, -34, 9}, {59, -32, 9}}};
    addHand(him.clay, {praise, false, true, skin}, {{34, 290}, 1.25, 180, -60, 62, 110}, 5);
    reach(him.clay, {{{244, 280, 20}, 33, 6}, {{290, 390, 60}, 31, 20}, {{234, 350, 100}, 22, 50}}, coat, white, 10);
    him.draw();
    beard(cr, head, white, {.chin = 120, .wide = 36, .lip = 50, .locks = 7, .wind = 40});
    Clay front(cr);
    // This fist comes after the beard and closes over it, which is why it is not in him.clay with
    // the other hand.
    addHand(front, {Gesture::fist, true, true, skin}, holding({{186, 310}, 1.05, 180, -50, -60, 110}, true), 13);
    front.draw(2.8);
}

void heJin(cairo_t* cr, const Hero&) {
    const Color wine = rgb(0x6a2438), gold = rgb(0xdca63c), black = rgb(0x281e22), ham = rgb(0xb8584a),
                fat = rgb(0xf4dcc4);
    Figure him(cr);
    him.face = {.skin = rgb(0xeeb48c),
                .hair = black,
                .age = 0.5,
                .width = 1.2,
                .jaw = 1.32,
                .chin = 1,
                .nose = 1.35,
                .brow = 1.5,
                .cheek = 1,
                .slant = 0.7,
                .raise = 0.5,
                .open = 0.8,
                .lookX = -0.2,
                .smile = 1,
                .smirk = 0.6,
                .mouth = 0.55,
                .beard = 0.8};
    him.frame = {.broad = 1.1, .deep = 1.4, .belly = 1.35};
    him.stand({166, 146}, 1.14, 14, 4, -10, 8, 0, -6);
    const Stance& head = him.head;
    // Three plumes from one root, the middle one highest: its tip is at -146, the outer two at
    // about -132 and 43 to each side. The helmet is drawn later and covers the root.
    for (const double x : {-18.0, 0.0, 18.0})
        lock(cr, {head(0, -96, -8), head(x * 0.8, -124, -8), head(x * 2.4, -146 + std::abs(x) * 0.8, -8)}, 28,
             rgb(0xc03028), 2);
    him.addBust();
    helmet(him.clay, him.face, head, gold, wine, wine, -104);
    him.wear(wine, 0, [&](cairo_t* sheet) {
        // Plates first, then the apron over them, then the stains on the apron. All of it is
        // painted on the flat sheet that wear() puts on him, so it follows his belly.
        plates(sheet, gold, wine, 16, 150, 18);
        // The apron has stayed, and he still wipes his fingers on it.
        const Line apron = closedCurve({{-70, 84, sharp}, {70, 84, sharp}, {112, 330, sharp}, {-112, 330, sharp}});
        fill(sheet, apron, fat), ring(sheet, apron, 5);
        // One stain to a finger. The disc, 12 across, marks where the fingertip touched, and a
        // stroke 10 wide runs down from it: the first goes from (-46, 112) to (-32, 152).
        for (const auto& [x, y, low] :
             {std::tuple{-46.0, 112.0, 40.0}, {-33.0, 101.0, 66.0}, {-20.0, 103.0, 58.0}, {-8.0, 114.0, 34.0}}) {
            disc(sheet, x, y, 6, rgb(0xa8242a));
            stroke(sheet, curve({{x - 1, y}, {x + 3, y + low * 0.4}, {x + 14, y + low}}), 10, rgb(0xa8242a));
        }
    });
    him.draw();
    beard(cr, head, black, {.chin = 30, .wide = 32, .lip = 16, .locks = 7});
    // A leg of pork over the shoulder, as others carry a mace.
    Clay leg(cr);
    // Meat and bone are a single profile: it swells to 60, thins to 16 at height 42 and goes on as
    // a bone of 8 or 9 with a knob at the end.
    leg.add(turned(smoothed({{-120, 0.1, 0.1},
                             {-119, 30, 30},
                             {-108, 50, 50},
                             {-70, 60, 60},
                             {-20, 48, 48},
                             {24, 26, 26},
                             {42, 16, 16},
                             {48, 9, 9},
                             {98, 8, 8},
                             {106, 13, 13},
                             {116, 12, 12},
                             {120, 0.1, 0.1}})),
            {{246, 262}, 1, 0, 0, 16, 60},
            [=](const Spot& spot) {
                // The change to bone at 44 falls where the profile narrows between 42 and 48. If
                // the rows above move, this number has to move too.
                if (spot.at.y > 44) return kPaper;
                // The sine is near zero in thin bands, about 1.5 high and some 24 apart, and these
                // become streaks of fat. Adding around times 6.3, close to two pi, makes them wind
                // about the leg instead of lying in rings.
                return std::abs(std::sin(spot.at.y * 0.13 + spot.around * 6.3)) < 0.1 ? fat : ham;
            },
            2, {.gloss = 0.8});
    reach(leg, {{{262, 290, 30}, 32, 4}, {{300, 400, 60}, 28, 8}, {{262, 360, 110}, 23, 12}}, wine, gold, 3);
    addHand(leg, {Gesture::fist, true, false, him.face.skin}, holding({{228, 332}, 1.08, 180, -60, -74, 130}, true), 6);
    leg.draw(2.8);
    // A butcher's son-in-law at the head of all armies: he cuts what he knows.
    const Stance blade{{72, 252}, 1.55, 0, 0, -18};
    const Line steel = inPlace(blade, {{-30, -18}, {-36, -122}, {46, -128}, {48, -22}, {10, -14}});
    shadeUnder(cr, steel, 9, 12);
    cel(cr, steel, kSteel, {8, {1, 1, 1, 0.9}, 3.8});
    // The first line repeats the left edge of the steel, so it must change with it. The second,
    // further in, marks how far the grinding reaches.
    honed(cr, steel, inPlace(blade, {{-30, -18}, {-36, -122}}), inPlace(blade, {{-12, -28}, {-16, -112}}), kSteel);
    const Point hole = blade(32, -110, 0);
    disc(cr, hole.x, hole.y, 10, kInk);
    Clay front(cr);
    // Both ends of the handle are taken through the blade's stance, so it follows when the cleaver
    // is moved or tilted. Depth 100 is then added by hand, as a point on the page has none.
    const Point top = blade(4, -16, 0), end = blade(4, 46, 0);
    front.add(tube({{{top.x, top.y, 100}, 12}, {{end.x, end.y, 100}, 13}}), {}, rgb(0x5a2a1c), 8, {.gloss = 0.5});
    reach(front, {{{74, 300, 30}, 34, 4}, {{14, 392, 60}, 30, 8}, {{54, 304, 84}, 23, 12}}, wine, gold, 2);
    addHand(front, {Gesture::fist, false, false, him.face.skin}, holding({{84, 272}, 1.12, 180, -60, 64, 110}), 5);
    front.draw(2.8);
}

void zhangRang(cairo_t* cr, const Hero&) {
    const Color night = rgb(0x3e3468), gold = rgb(0xe0b04a), black = rgb(0x221c2a), skin = rgb(0xeadcd0),
                fur = rgb(0x7a5236), red = rgb(0xc02c34), wood = rgb(0xf0c890);
    Figure him(cr);
    him.face = {.skin = skin,
                .hair = rgb(0x8a8088),
                .iris = rgb(0x8a6a1c),
                .age = 0.75,
                .width = 0.94,
                .jaw = 0.86,
                .chin = 0.8,
                .nose = 1.25,
                .brow = 0.7,
                .cheek = -0.8,
                .hook = 0.8,
                .tilt = 0.9,
                .slant = 0.9,
                .raise = 0.7,
                .open = 0.75,
                .lookX = 0.7,
                .smile = 1.7,
                .smirk = 0.8,
                .mouth = 0.3,
                .lips = rgb(0xb02c40)};
    him.frame = {.broad = 0.82, .deep = 1.1};
    him.stand({152, 116}, 1.04, 22, -8, -12, 0, -8, 4);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(cap(him.face, -38, 10, 5), head, black, 6, {});
    him.clay.add(turned({{-112, 0.1, 0.1, -8}, {-111, 44, 38, -8}, {-80, 36, 40, -8}, {-42, 43, 53, -6}}, 3), head,
                 [=](const Spot& spot) { return spot.along > 0.86 ? gold : black; }, 7, {.gloss = 0.6});
    him.wear(night, 0.3, [&](cairo_t* sheet) {
        lapels(sheet, gold, red, 20);
        // Everything below y 84 is darkened, lapels included, and the pale-faced doll is later
        // painted against it. Drawn before the lapels, it would leave them bright behind the doll.
        fill(sheet, {{-160, 84}, {160, 84}, {160, 340}, {-160, 340}}, darker(night, 0.45));
    });
    // Both arms come from one set of numbers, mirrored about x 150. Only low breaks the symmetry:
    // it drops the right elbow and hand by 22, so the hands stand at (40, 220) and (260, 242).
    for (const double side : {-1.0, 1.0}) {
        const double low = side < 0 ? 0 : 22;
        reach(him.clay,
              {{{150 + side * 80, 246, 20}, 30, 6},
               {{150 + side * 150, 296 + low, 60}, 28, 24},
               {{150 + side * 112, 222 + low, 90}, 20, 70}},
              night, gold, side < 0 ? 2 : 12);
        addHand(him.clay, {Gesture::pluck, side > 0, true, skin},
                {{150 + side * 110, 220 + low}, 0.98, -side * 235, 0, -side * 84, 120}, 7 + side);
    }
    him.draw();
    // The cicada and the marten's tail are worn by those who serve inside the palace.
    const Point badge = head(0, -76, 36);
    // Badge and tail are put on after the figure is drawn; earlier, the cap would cover them.
    bead(cr, badge.x, badge.y, 9, gold);
    lock(cr, {head(38, -88, 0), head(66, -98, -6), head(86, -64, -10), head(78, -14, -10)}, 24, fur, 2);

    // Whoever hangs from his fingers wears the crown.
    Figure doll(cr);
    doll.face = {.skin = wood,
                 .hair = black,
                 .age = 0,
                 .width = 1.1,
                 .nose = 0.6,
                 .cheek = 0.8,
                 .tall = 0.88,
                 .slant = -1.6,
                 .raise = 0.8,
                 .open = 1.8,
                 .lookY = -0.9,
                 .smile = -0.8,
                 .mouth = 0.4};
    // Captures by reference, which holds because wood and red live in this function as long as the
    // doll does. The two strokes below the mouth corners are the slits of a puppet's jaw.
    doll.face.marks = [&](cairo_t* face) {
        for (const double side : {-1.0, 1.0}) {
            stroke(face, {{side * 15, 38}, {side * 15, 74}}, 3, darker(wood, 0.7));
            disc(face, side * 27, 20, 8, red.alpha(0.7));
        }
    };
    doll.frame = {.broad = 0.5, .deep = 0.7};
    doll.stand({150, 338}, 0.54, 0, 4, 10, 0);
    doll.resizeHead(0.68);
    doll.addBust();
    doll.clay.add(cap(doll.face, -34, 12, 4), doll.head, black, 6, {});
    doll.clay.add(turned({{-92, 0.1, 0.1, 0}, {-91, 66, 66, 0}, {-78, 66, 66, 0}, {-77, 0.1, 0.1, 0}}, 9), doll.head,
                  [=](const Spot& spot) { return spot.at.y > -88 ? gold : black; }, 7, {});
    doll.wear(red, 0.6, [&](cairo_t* sheet) { lapels(sheet, gold, kPaper, 26); });
    // One pair of points serves sleeves, wooden hands and the two outer strings. Move a hand here
    // and all three follow; the index side > 0 picks 0 for the left and 1 for the right.
    const Point fists[] = {{78, 350}, {230, 392}};
    for (const double side : {-1.0, 1.0}) {
        const Point& fist = fists[side > 0];
        reach(doll.clay,
              {{{150 + side * 22, 394, 10}, 13},
               {{150 + side * 46, 396 + side * 12, 20}, 13, 6},
               {{fist.x, fist.y, 30}, 11, 14}},
              red, gold, side < 0 ? 20 : 30);
        doll.clay.add(tube({{{fist.x, fist.y + 2, 34}, 7}, {{fist.x, fist.y - 8, 34}, 8}}), {}, wood, 40, {});
    }
    doll.draw(2.4);
    // Seven short fringes of three beads. They start from the doll's own head, so they tilt with
    // it, but hang straight down the page.
    for (int i = 0; i < 7; ++i) {
        const Point top = doll.head(-51 + i * 17, -80, 60);
        for (int k = 0; k < 3; ++k) bead(cr, top.x, top.y + 4 + k * 6.5, 3, k % 2 ? gold : kPaper);
    }
    // The upper ends are plain page coordinates near the puppeteer's fingertips and must be reset
    // if his hands move. The lower ends follow the doll and stop 6 above their target, so the
    // first string ends at (78, 344), at the top of the wooden hand. Drawn last, the strings cross
    // sleeves and crown unbroken.
    for (const auto& [from, to] : {std::pair{Point{111, 240}, fists[0]},
                                   {{118, 247}, doll.head(-50, -90, 0)},
                                   {{183, 267}, doll.head(50, -90, 0)},
                                   {{192, 262}, fists[1]}}) {
        const Line string = {from, {to.x, to.y - 6}};
        rod(cr, string, 4.2, 2.2, kPaper);
    }
}

void taoQian(cairo_t* cr, const Hero& hero) {
    const Color linen = rgb(0xe4d8c0), quilt = rgb(0x8a4a3c), grey = rgb(0xe4e0da), jade = rgb(0x7accaa),
                gold = rgb(0xe8b44c), red = rgb(0xb82c30);
    Figure him(cr);
    him.face = {.skin = mix(hero.skin, rgb(0xd8d0b0), 0.5),
                .hair = grey,
                .age = 1,
                .width = 0.98,
                .nose = 1.15,
                .brow = 0.9,
                .cheek = -0.9,
                .tilt = -1,
                .slant = -2,
                .raise = 0.9,
                .open = 1.15,
                .lookX = 0.3,
                .lookY = -0.2,
                .smile = -1,
                .mouth = 0.22};
    him.face.marks = [=](cairo_t* face) {
        // His hair is thin where it begins.
        for (int i = -18; i <= 18; ++i) {
            // The hairline lies at -37 in the middle, draws back to about -45 near x 25, and comes
            // down again beyond 23 towards the temples. The remainder of i * i by 5 is 0, 1 or 4
            // and roughens it by up to 4.8. At i 18, x is 37.8 and low comes to about -6.5.
            // Squaring i keeps both sides alike.
            const double x = i * 2.1, low = -37 - 8 * std::pow(std::sin(x / 16), 2) +
                                            std::max(0.0, std::abs(x) - 23) * 2 + i * i % 5 * 1.2;
            // Every third hair is darker. The test also holds for negative i, where a remainder
            // other than zero still counts as true.
            stroke(face, curve({{x, low}, {x * 0.98, low - 10}, {x * 0.9, low - 26}}), 2.4,
                   i % 3 ? grey : darker(grey));
        }
        for (const double side : {-1.0, 1.0}) {
            const Line tear = closedCurve({{side * 25, 4, sharp}, {side * 30, 16}, {side * 25, 21}, {side * 21, 16}});
            fill(face, tear, rgb(0xe0f4ff)), contour(face, tear, 1.8, rgb(0x4a78a0));
        }
    };
    him.frame = {.broad = 0.84, .deep = 1.2};
    him.stand({208, 142}, 1.14, 26, -6, 10, 22, -8, 2);
    const Stance& head = him.head;
    him.addBust();
    him.clay.add(hair(him.face, -42, 14, 1.5, 1), head, combed(grey), kHeadPart, {});
    him.clay.add(turned(smoothed({{-96, 0.1, 0.1, -20}, {-95, 9, 9, -20}, {-86, 15, 15, -20}, {-70, 12, 12, -18}})),
                 head, combed(grey), 7, {});
    him.wear(linen, 0.3, [&](cairo_t* sheet) { lapels(sheet, lighter(linen, 0.4), kPaper, 18); });
    // He has risen from his bed for this, and brought half of it along.
    cloakHalf(him.clay, him, Side::left, {quilt, lighter(quilt, 0.25), "lattice", 30}, {gold, red, 0.06}, 62, 30);
    // Thrice he offers a province: both palms under it, the thumbs before it.
    const Stance hands[] = {{{36, 328}, 0.96, 10, 30, 17, 150}, {{130, 330}, 0.96, -25, 40, -21, 170}};
    // Each sleeve ends close to the stance of its hand in the list above, (33, 336) against (36,
    // 328) and (137, 337) against (130, 330). A hand that moves needs its sleeve's last point
    // moved too.
    reach(him.clay, {{{104, 262, 0}, 27, 6}, {{60, 446, 130}, 44, 10}, {{33, 336, 150}, 20, 16}}, linen, gold, 42);
    reach(him.clay, {{{284, 270, 0}, 27, 6}, {{226, 496, 70}, 26, 10}, {{137, 337, 110}, 19, 24}}, linen, gold, 46);
    // The bool is also the index: false takes the first stance and number 48, true the second and
    // 49.
    for (const bool left : {false, true})
        addHand(him.clay, {Gesture::offer, left, true, him.face.skin}, hands[left], 48 + left);
    const Stance seal{{86, 226}, 1.08, 24, -20, -6, 110};
    const auto carve = [&](cairo_t* sheet) {
        // Every cut is drawn twice, a broad dark line and then a thin light one 1.4 further right
        // and down. The light edge makes the line look sunk into the jade.
        for (const Line& cut :
             {Line{{-26, -27}, {-35, -17}}, Line{{-24, -17}, {-36, -5}}, Line{{-29, -9}, {-29, 14}},
              Line{{-8, -27}, {-20, -11}}, Line{{-8, -27}, {3, -11}}, Line{{-13, -12}, {-3, -12}},
              Line{{-19, -3}, {2, -3}}, Line{{-8, -12}, {-8, 14}}, Line{{-13, 2}, {-19, 11}}, Line{{-3, 2}, {3, 11}},
              Line{{15, -24}, {14, 0}, {10, 14}}, Line{{26, -23}, {26, 10}}, Line{{37, -26}, {37, 14}},
              Line{{10, -12}, {12, -5}}, Line{{20, -12}, {22, -5}}, Line{{31, -12}, {33, -5}}}) {
            wire(sheet, moved(cut, 0, 2), 4, darker(jade, 0.75));
            wire(sheet, moved(cut, 1.4, 3.4), 1.2, lighter(jade, 0.7));
        }
    };
    // The window of the carving, x -50 to 50 and y -36 to 46, is the front of the block itself.
    // Resize the profile and the window must follow, or the signs will slip off centre.
    him.clay.add(
        turned({{-36, 0.1, 0.1}, {-36, 49, 49}, {-36, 50, 50}, {46, 50, 50}, {46, 49, 49}, {46, 0.1, 0.1}}, 24), seal,
        painted({-50, -36, 50, 46}, 3, carve,
                [=](const Spot& spot) {
                    // Counts how many of three borders a spot is near: the sides, the front, the
                    // top. One is merely a face; two meet at an edge, which is inked. At x 49, y
                    // -35, z 0 the count is 2. The edge is tested first, since such a spot would
                    // also pass as top or side.
                    const double edges = (std::abs(spot.at.x) > 48.4) + (spot.at.z > 48.4) + (spot.at.y < -34.4);
                    return edges > 1         ? kInk
                           : spot.at.y < -35 ? lighter(jade, 0.5)
                           : spot.at.x > 48  ? darker(jade, 0.2)
                                             : jade;
                }),
        50, {.gloss = 0.6});
    him.clay.add(turned(smoothed({{-74, 0.1, 0.1}, {-73, 12, 14}, {-64, 24, 30}, {-48, 32, 38}, {-38, 34, 40}})), seal,
                 [=](const Spot& spot) {
                     return std::fmod(spot.around * 8, 1.0) < 0.1 || std::fmod(spot.along * 3, 1.0) < 0.1 ? darker(gold)
                                                                                                          : gold;
                 },
                 51, {.gloss = 1});
    him.clay.add(tube({{{0, -46, 30}, 9}, {{0, -56, 46}, 11}, {{0, -62, 57}, 9}}), seal, gold, 52, {.gloss = 1});
    for (const double side : {-1.0, 1.0})
        him.clay.add(tube({{{side * 24, -44, 26}, 8}, {{side * 34, -40, 40}, 8}}), seal, gold, 53, {.gloss = 1});
    him.draw();
    beard(cr, head, grey, {.chin = 74, .wide = 26, .lip = 40, .locks = 5, .wind = -2});
    // The eyes go on after the draw, as flat dots placed by the seal's stance. Depth 64 lies just
    // inside the front of the snout, which is centred at 57 and 9 thick.
    for (const double x : {-3.0, 9.0}) disc(cr, seal(x, -60, 64).x, seal(x, -60, 64).y, 2.4, kInk);
}

void huangfuSong(cairo_t* cr, const Hero& hero) {
    const Color red = rgb(0x7a2b2b), bronze = rgb(0xb8954f), grey = rgb(0x8a8280), straw = rgb(0xd8a850),
                light = rgb(0xff8a2c);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = grey,
                .age = 0.8,
                .jaw = 1.12,
                .chin = 1.1,
                .nose = 1.2,
                .brow = 1.6,
                .cheek = -0.4,
                .slant = 0.9,
                .open = 0.8,
                .lookX = 0.4,
                .lookY = 0.2,
                .smile = -0.7};
    // The fire lights him from below, and leaves his brow to the night.
    him.face.marks = [=](cairo_t* face) {
        // The dark comes first and the warm lights over it, so that the glow at (18, -9) still
        // shows on the shaded brow.
        glow(face, 0, -40, 52, rgb(0x2a1030).alpha(0.62));
        glow(face, 40, 30, 34, light), glow(face, 26, 12, 15, light.alpha(0.8));
        glow(face, 4, 28, 13, light.alpha(0.9)), glow(face, 18, -9, 11, light.alpha(0.8));
        glow(face, -20, 10, 12, light.alpha(0.5));
    };
    him.frame = {.broad = 1.02};
    him.stand({132, 146}, 1.16, -24, -6, 12, -24, 0, 14);
    const Stance& head = him.head;
    for (const auto& [x, y] : {std::pair{6.0, 40.0}, {-6.0, 84.0}})
        lock(cr, {head(0, -98, -10), {84, 8}, {36, 8}, {x, y}}, 34, rgb(0xe0d8c8), 3);
    cloak(cr, {{190, 330}, {250, 330}, {260, 440}, {150, 440}}, darker(red, 0.3),
          {{{212, 330}, {206, 380}, {190, 440}}}, bronze);
    him.addBust();
    helmet(him.clay, him.face, head, bronze, red, red, -102);
    armour(him, red, bronze, red);
    armPlates(him.clay, {226, 288, 0}, {330, 520, 20}, 38, bronze, red, 50);
    him.draw();
    beard(cr, head, grey, {.chin = 56, .wide = 24, .lip = 20, .locks = 7, .wind = -14});
    // Reeds and a windy night were all that he needed.
    const Space shoulder{62, 286, 40}, elbow{40, 404, 90};
    // The head of the torch is measured from the grip, here at (238, 266), so torch, flame and
    // hand move together when the grip does. The highlights further down are fixed on the page and
    // do not.
    const Point grip{222, 352}, top{grip.x + 16, grip.y - 86};
    const Stance fist = holding({grip, 1.06, 180, -66, 92, 145});
    // The larger flame burns behind the torch and is painted first; a smaller one follows after
    // front.draw(), so the fire seems to wrap round the straw.
    blaze(cr, {top.x + 4, top.y + 4}, 108, 250, 14);
    Clay front(cr);
    // The shaft is not vertical, yet still passes through the fist: from (209, 422) to (238, 266)
    // it crosses y 352 at x 222, which is the grip.
    front.add(tube({{{grip.x - 13, grip.y + 70, 135}, 10}, {{top.x, top.y, 135}, 11}}), {}, rgb(0x6a4028), 9, {});
    // A sine above 0.5 holds for a third of each wave, so one part in three is dark straw.
    front.add(tube({{{top.x - 12, top.y + 18, 137}, 15},
                    {{top.x + 8, top.y - 12, 137}, 28},
                    {{top.x + 15, top.y - 22, 137}, 30}}),
              {}, [=](const Spot& spot) { return std::sin(spot.around * 60) > 0.5 ? darker(straw, 0.4) : straw; }, 10,
              {});
    reach(front, {{shoulder, 34}, {elbow, 30, 6}, {{fist.at.x, fist.at.y, 130}, 19, 10}}, red, bronze, 2);
    // Uses the same shoulder and elbow as the sleeve, a little wider, so the plates lie on the
    // cloth.
    armPlates(front, shoulder, elbow, 38, bronze, red, 5);
    addHand(front, {Gesture::fist, false, false, hero.skin}, fist, 6);
    front.draw(2.8);
    // In the loop below, the name reach is a number and hides the function reach; sleeves cannot
    // be added inside it. Those lights come after all modelling because they must lie on top of
    // armour, sleeve and hand.
    blaze(cr, {top.x + 16, top.y - 12}, 84, 90, 10);
    // Its light runs along all that is turned to it.
    for (const auto& [x, y, reach] :
         {std::tuple{178.0, 92.0, 50.0}, {184.0, 172.0, 34.0}, {176.0, 280.0, 66.0}, {222.0, 318.0, 40.0}})
        shine(cr, {x, y}, reach, rgb(0xff7a18).alpha(0.62));
    shine(cr, {224, 230}, 150, light.alpha(0.4));
}

void luZhi(cairo_t* cr, const Hero& hero) {
    const Color blue = rgb(0x54627a), linen = kLinen, grey = rgb(0xa8a4a4), wood = kWood, bamboo = rgb(0xe4c478),
                red = rgb(0xb03030), iron = rgb(0x8a8e98), black = rgb(0x2a2630);
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = grey,
                .age = 0.7,
                .width = 1.04,
                .jaw = 1.15,
                .chin = 1.1,
                .nose = 1.15,
                .brow = 1.9,
                .cheek = -0.3,
                .hook = 0.4,
                .slant = 1.3,
                .raise = -0.4,
                .arch = 2.4,
                .open = 1.05,
                .wink = 0.62,
                .pupil = 0.9,
                .lookX = -0.3,
                .smile = 1.3,
                .smirk = 0.8,
                .mouth = 0.35};
    him.stand({158, 150}, 1.2, 18, -6, -12, -14, 0, 6);
    const Stance& head = him.head;
    him.addBust();
    comb(him, -38, 14, 6);
    him.clay.add(turned(smoothed({{-108, 0.1, 0.1, -18}, {-106, 12, 12, -18}, {-94, 20, 20, -18}, {-70, 16, 16, -16}})),
                 head, combed(grey), 7, {});
    him.clay.add(tube({{{-36, -86, -16}, 2.8}, {{36, -92, -16}, 2.8}}), head, wood, 8, {});
    // Half a scholar, half a general.
    const Brocade cloth{blue, lighter(blue, 0.3), "clouds", 40};
    const Border border{linen, darker(linen, 0.4), 0.14};
    robe(him, cloth, 0.3, [&](cairo_t* sheet) {
        lapels(sheet, linen, kPaper, 20);
        const Line edge = {{62, -30}, {58, 0}, {38, 62}, {-8, 130}, {-64, 220}};
        // A copy of the seam, closed along the right border of the sheet, encloses the armoured
        // half. The seam itself stays an open line, because the braid runs along it afterwards and
        // hides where plates and cloth meet.
        Line half = edge;
        half.insert(half.end(), {{160, 220}, {160, -30}});
        within(sheet, half, [&] { plates(sheet, iron, red, -20, 230, 17); });
        braid(sheet, curve(edge), 11, red, kGold);
    });
    const Space bend{312, 404, 60};
    // One stance ends the sleeve now and carries the fist later, after the slips are painted. Its
    // position repeats that of the roll below, so the two must move together.
    const Stance grasp = holding({{220, 350}, 1.02, 180, -66, -80, 150}, true);
    robeSleeve(him.clay, {{him.shoulder(Side::left), 36}, {bend, 32, 8}, {{grasp.at.x, grasp.at.y, 130}, 21, 20}},
               cloth, border, 20);
    // Plates cover only the upper arm, from shoulder to bend, on the same side as the armoured
    // half of the robe.
    armPlates(him.clay, him.shoulder(Side::left), bend, 42, iron, red, 22);
    him.draw();
    beard(cr, head, grey, {.chin = 92, .wide = 30, .lip = 20, .locks = 7, .wind = 6});
    const Stance roll{{220, 350}, 1.1, 0, 0, 16};
    for (int i = 0; i < 5; ++i) {
        // Five slips, each 10 wide, fill -25 to 25 without a gap, light and dark in turn.
        const double x = -25 + i * 10.0;
        cel(cr, inPlace(roll, {{x, -84}, {x + 10, -84}, {x + 10, 90}, {x, 90}}), i % 2 ? bamboo : lighter(bamboo, 0.3),
            {2, {}, 2.6});
        // Five marks to a slip, all below the fist. The right end shifts by 0, 3 or 6, by the
        // remainder of sign + i: for slip 1 and mark 1 it is 6, so the stroke goes from y 34 to
        // 38. Neighbouring slips therefore never show the same row of slopes.
        for (int sign = 0; sign < 5; ++sign)
            wire(cr, inPlace(roll, {{x + 3, 20 + sign * 14.0}, {x + 7, 18 + sign * 14.0 + (sign + i) % 3 * 3}}), 2.4);
    }
    for (const double y : {-66.0, -56.0}) wire(cr, inPlace(roll, {{-27, y}, {27, y}}), 6, red);
    // A stone in the right place is worth a thousand men.
    Clay front(cr);
    addHand(front, {Gesture::fist, true, false, hero.skin}, grasp, 24);
    const Space elbow{-6, 420, 70}, wrist{62, 306, 120};
    const Stance hand{{wrist.x, wrist.y}, 1.08, -36, 0, -4, wrist.z};
    robeSleeve(front, {{{40, 300, 20}, 36, 6}, {elbow, 33, 10}, {wrist, 22, 44}}, cloth, border, 2);
    addHand(front, {Gesture::pinch, false, false, hero.skin}, hand, 5);
    // The stone is placed in the hand's own space and then carried to the page, so it stays
    // between the fingers when the hand is turned or moved.
    const Space stone = hand.place({18, -64, 38});
    front.add(turned(smoothed({{-8, 0.1, 0.1}, {-7, 12, 12}, {0, 18, 18}, {7, 12, 12}, {8, 0.1, 0.1}})),
              {{stone.x, stone.y}, 1, 0, 60, 10, stone.z}, black, 7, {.gloss = 1});
    front.draw(2.8);
    // The gleam is flat paint and must follow front.draw(), or the stone would cover it.
    fill(cr, oval(stone.x + 7, stone.y - 7, 5, 3, 0.5), kPaper.alpha(0.8));
}

// The table stands after the painters because it takes their addresses. In every row the point
// lies within about 17 units of where that painter stands its figure, so look at both when a
// figure is moved. Only one row names a scene; the others leave that member to its default.
constexpr Role kStory[] = {{"蔡文姬", {148, 150}, 108, caiWenji},
                           {"祝融", {158, 134}, 108, zhuRong},
                           {"于吉", {124, 142}, 120, yuJi},
                           {"汉献帝", {140, 156}, 122, emperorXian},
                           {"王允", {162, 140}, 112, wangYun},
                           {"司马徽", {150, 148}, 116, simaHui},
                           {"何进", {168, 150}, 112, heJin},
                           {"张让", {146, 120}, 104, zhangRang},
                           {"陶谦", {192, 146}, 112, taoQian},
                           {"皇甫嵩", {140, 148}, 112, huangfuSong},
                           {"卢植", {150, 150}, 114, luZhi, sceneHost},
                           {"落雁", {150, 140}, 108, steppeBride}};

}  // namespace

// The one name here that other code can reach. The span owns nothing, but it stays valid for the
// whole run, since the table is a constant at namespace scope.
std::span<const Role> storyCast() {
    return kStory;
}

}  // namespace art::inked
