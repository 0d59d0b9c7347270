#include <cmath>

#include "PortraitCast.h"
#include "PortraitCostume.h"
#include "PortraitPattern.h"

namespace art::inked {
namespace {

void luBu(cairo_t* cr, const Hero& hero) {
    const Colour red = rgb(0xb8262e), gold = hero.metal;
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = hero.hairColour,
                .age = 0.25,
                .jaw = 1.06,
                .nose = 1.05,
                .brow = 1.3,
                .slant = 0.5,
                .raise = 0.1,
                .open = 0.72,
                .lookX = 0.1,
                .lookY = 0.75,
                .smile = 0.7,
                .smirk = 0.5,
                .mouth = 0.3};
    him.frame = {.broad = 1.1, .deep = 1.1};
    him.stand({150, 152}, 0.8, 16, 22, 6, 6, 12, 0);
    const Stance& head = him.head;

    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 16, -76, -4);
        feather(cr,
                {root,
                 {root.x + side * 20, root.y - 44},
                 {root.x + side * 66, root.y - 62},
                 {root.x + side * 112, root.y - 34},
                 {root.x + side * 124, root.y + 18}},
                13, rgb(0xd88a3a), rgb(0x8a3a24));
    }
    for (const Line& strand :
         {Line{head(-30, -40, -30), {112, 196}, {98, 250}}, Line{head(30, -40, -30), {196, 190}, {214, 246}}})
        lock(cr, strand, 30, hero.hairColour);

    const Space low{48, 230, -44}, high{290, 190, -44};
    him.clay.add(tube({{low, 5.2}, {high, 5.2}}), {}, rgb(0x8c2c20), 5, {.gloss = 1});
    him.addBust();
    him.clay.add(cap(him.face, -46, -30, 3.5), head, gold, 6, {.gloss = 1});
    him.clay.add(
        turned({{-96, 0.1, 0.1, -6}, {-95, 15, 15, -6}, {-84, 19, 19, -6}, {-72, 20, 20, -6}, {-60, 26, 26, -6}}, 2),
        head, gold, 7, {.gloss = 1});
    him.wear(
        red, 0,
        [&](cairo_t* sheet) {
            plates(sheet, hero.cloth, gold, 30, 330);
            // The beast on the breast, and the ring of the collar.
            fill(sheet, closedCurve({{-40, -30}, {-52, 8}, {0, 40}, {52, 8}, {40, -30}}), red);
            ring(sheet, closedCurve({{-40, -30}, {-52, 8}, {0, 40}, {52, 8}, {40, -30}}), 7, gold);
            beastMask(sheet, gold);
        },
        0);
    const auto limb = [&](Side side, Space elbow, Space over, Space wrist, double lean) {
        him.arm(side, elbow, {(elbow.x + over.x) / 2, (elbow.y + over.y) / 2, (elbow.z + over.z) / 2}, red, {25}, gold);
        him.clay.add(tube({{elbow, 17},
                           {{(elbow.x + over.x) / 2, (elbow.y + over.y) / 2, (elbow.z + over.z) / 2}, 18},
                           {over, 14}}),
                     {}, gold, 8, {.gloss = 1});
        him.clay.add(tube({{over, 11}, {wrist, 10}}), {}, hero.skin, 9, {});
        addHand(him.clay, {Gesture::open, side == Side::left, false, hero.skin},
                {{wrist.x, wrist.y}, 0.74, side == Side::left ? 160.0 : 200.0, -24, lean, wrist.z}, 9);
        him.clay.add(
            turned(
                {{-34, 0.1, 0.1}, {-33, 14, 14}, {-22, 33, 34}, {0, 42, 44}, {24, 43, 46}, {44, 38, 42}, {50, 30, 34}},
                2),
            {{him.shoulder(side).x, him.shoulder(side).y}, 0.86, 0, 14, side == Side::left ? 24.0 : -24.0, 4},
            [=](const Spot& spot) { return std::fmod(spot.along * 4, 1.0) < 0.16 ? red : gold; }, 10, {.gloss = 0.7});
    };
    limb(Side::right, {30, 300, -30}, {68, 206, -50}, {76, 222, 30}, 184);
    limb(Side::left, {270, 282, -30}, {234, 182, -50}, {226, 200, 30}, 176);
    him.draw();
    halberdHead(cr, {{low.x + 4, low.y}, 0.66, 0, 0, -99}, rgb(0xd4dce4));
    // The crown's flame.
    const Line flame = on(head, {{0, -122, 22},
                                 {-12, -96, 22},
                                 {-26, -100, 20},
                                 {-20, -70, 26},
                                 {0, -58, 30},
                                 {20, -70, 26},
                                 {26, -100, 20},
                                 {12, -96, 22}});
    cel(cr, flame, gold, {4, {1, 1, 1, 0.9}, 2.6});
    const Point jewel = head(0, -80, 26);
    bead(cr, jewel.x, jewel.y, 5.5, rgb(0xd8202c));
}

void zhugeLiang(cairo_t* cr, const Hero& hero) {
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = hero.hairColour,
                .age = 0.4,
                .jaw = 0.94,
                .brow = 0.85,
                .slant = -0.1,
                .raise = 0.55,
                .open = 0.78,
                .lookX = 0.12,
                .smile = 0.6};
    him.frame = {.broad = 0.64};
    him.stand({150, 182}, 1.5, 8, 0, -3, 0);
    for (const double side : {-1.0, 1.0})
        lock(cr,
             {him.head(side * 34, -10, -20), {150 + side * 76, 230}, {150 + side * 74, 290}, {150 + side * 84, 352}},
             34, hero.hairColour, 3);
    him.addBust();
    const Colour silk = hero.lining;
    him.clay.add(cap(him.face, -38, 6, 4.5), him.head, hero.trim, 6, {});
    him.clay.add(turned({{-100, 0.1, 0.1, -10},
                         {-99, 30, 30, -10},
                         {-95, 40, 42, -10},
                         {-84, 43, 47, -10},
                         {-66, 42, 48, -8},
                         {-48, 43, 50, -7}},
                        2.8),
                 him.head,
                 [=](const Spot& spot) {
                     return std::abs(std::fmod(spot.around * 16, 1.0) - 0.5) < 0.07 ? darker(silk, 0.5) : silk;
                 },
                 7, {});
    him.wear(hero.cloth, 0.4, [&](cairo_t* sheet) { lapels(sheet, hero.trim, kPaper); });
    him.arm(Side::right, {78, 470, 60}, {136, 426, 150}, hero.cloth, {34, 40}, hero.trim);
    him.draw();
    // The fan hides the mouth.
    const Point root{156, 388};
    for (const int i : {-6, 6, -5, 5, -4, 4, -3, 3, -2, 2, -1, 1, 0}) {
        const double a = i * 0.19 + 0.08, far = 178 - std::abs(i) * 5;
        const auto at = [&](double r, double bend) {
            return Point{root.x + std::sin(a + bend) * r, root.y - std::cos(a + bend) * r};
        };
        feather(cr, {at(26, 0), at(far * 0.6, 0), at(far, i * 0.012)}, 37, rgb(0xfbf8f0), rgb(0xd2d8e0));
    }
    cel(cr, closedCurve({{134, 366}, {156, 352}, {180, 366}, {170, 400}, {144, 400}}), hero.lining, {4, {}, 3});
    Clay hand(cr);
    addHand(hand, {Gesture::fist, false, false, hero.skin}, holding({156, 404}, {{0, 0}, 1.15, 180, 0, 70}), 2);
    hand.draw(2.6);
}

/// The head of the wolf whose pelt he wears, hanging down his back.
void wolf(cairo_t* cr, Point at, double size) {
    const Colour grey = rgb(0x70727e), pale = rgb(0xc6c6c8), dark = rgb(0x3c3c48);
    const auto put = [&](const Line& half, bool both = true) {
        Line line;
        for (const Point& p : half) line.push_back({at.x + p.x * size, at.y + p.y * size, p.sharp});
        if (both)
            for (auto p = half.rbegin(); p != half.rend(); ++p)
                if (p->x != 0) line.push_back({at.x - p->x * size, at.y + p->y * size, p->sharp});
        return closedCurve(line);
    };
    const Line head = put({{0, -42},
                           {14, -46},
                           {34, -82, sharp},
                           {46, -42},
                           {50, -24},
                           {66, -14, sharp},
                           {52, -4},
                           {62, 12, sharp},
                           {44, 12},
                           {48, 28, sharp},
                           {28, 24},
                           {20, 46},
                           {13, 64},
                           {0, 70}});
    shadeUnder(cr, head);
    cel(cr, head, grey, {8, {1, 1, 1, 0.5}, 3.2});
    within(cr, head, [&] {
        fill(cr, put({{0, -34}, {8, -20}, {12, 14}, {22, 40}, {12, 66}, {0, 74}}), pale);
        fill(cr, put({{0, -60}, {6, -30}, {5, 6}, {9, 44}, {0, 50}}), grey);
        for (const double side : {-1.0, 1.0}) {
            const auto one = [&](const Line& shape) {
                Line turned = shape;
                for (Point& p : turned) p.x *= side;
                return put(turned, false);
            };
            fill(cr, one({{22, -48}, {34, -74, sharp}, {40, -44}, {30, -38}}), dark);
            fill(cr, one({{12, -18, sharp}, {26, -32}, {42, -34, sharp}, {32, -20}, {22, -14}}), pale);
            fill(cr, one({{11, -6, sharp}, {22, -20}, {37, -20, sharp}, {26, -7}}), kInk);
            fill(cr, one({{15, -8, sharp}, {23, -17}, {34, -18.5, sharp}, {25, -9}}), rgb(0xf0b83a));
            disc(cr, at.x + side * 24 * size, at.y - 13 * size, 2.6 * size, kInk);
            fill(cr, one({{13, 46, sharp}, {17, 44, sharp}, {14, 56, sharp}}), kPaper);
            for (const double y : {-2.0, 8.0, 17.0})
                stroke(cr,
                       {{at.x + side * 34 * size, at.y + (y - 4) * size}, {at.x + side * 50 * size, at.y + y * size}},
                       2.4, dark);
        }
        for (const double x : {-7.0, 7.0, 0.0})
            stroke(cr, {{at.x + x * size, at.y - 40 * size}, {at.x + x * 0.7 * size, at.y - 22 * size}}, 2.4, dark);
        fill(cr, put({{0, 50}, {9, 50}, {10, 58}, {0, 66}}), kInk);
    });
}

void simaYi(cairo_t* cr, const Hero&) {
    const Colour slate = rgb(0x34405c), thread = rgb(0x53648a), silver = rgb(0xb8c0cc), black = rgb(0x2a2a36),
                 wine = rgb(0x5a2438), bamboo = rgb(0xd9b878);
    Figure him(cr);
    him.face = {.skin = rgb(0xe8d2ba),
                .hair = rgb(0x64626c),
                .iris = rgb(0xb8842a),
                .age = 0.62,
                .jaw = 0.92,
                .nose = 1.1,
                .brow = 1.15,
                .cheek = -0.8,
                .hook = 0.6,
                .slant = 0.6,
                .open = 0.7,
                .lookX = 0.75,
                .smile = 0.15,
                .smirk = 0.8};
    him.stand({142, 134}, 0.9, 46, -6, 4, 164, 0, -4);
    const Stance& head = him.head;
    him.addBust();
    const auto gauze = [=](const Spot& spot) {
        return mix(darker(black, 0.5), black, step(std::abs(std::fmod(spot.around * 22, 1.0) - 0.5) - 0.07, 0.05));
    };
    him.clay.add(cap(him.face, -42, 6, 3), head, gauze, 6, {});
    him.clay.add(turned({{-104, 0.1, 0.1, -22}, {-103, 25, 20, -22}, {-80, 29, 26, -18}, {-56, 36, 42, -8}}, 3), head,
                 gauze, 7, {});
    him.clay.add(turned({{-62, 0.1, 0.1, -9}, {-61.5, 36, 42, -9}, {-54, 37.5, 44, -8}, {-53.5, 0.1, 0.1, -8}}, 3),
                 head, silver, 8, {.gloss = 1});
    him.clay.add(draped(torso(him.frame, 0.5), 4, 13, 0.3), him.body,
                 onBack(slate,
                        [&](cairo_t* sheet) {
                            weave(sheet, "medallions", thread, 52);
                            wire(sheet, {{0, 0}, {0, 330}}, 3, darker(slate, 0.6));
                        }),
                 kBodyPart, {.fold = 8});
    him.draw();
    // Behind his back he holds what nobody was to read.
    Clay hands(cr);
    const Brocade silk{slate, thread, "medallions", 46};
    const Border border{wine, silver, 0.14, "key"};
    robeSleeve(hands, {{{54, 262, 0}, 30, 4}, {{44, 352, 30}, 29, 20}, {{120, 384, 90}, 21, 44}}, silk, border, 10);
    robeSleeve(hands, {{{232, 260, 0}, 30, 4}, {{246, 350, 30}, 29, 20}, {{176, 378, 100}, 21, 44}}, silk, border, 20);
    for (int i = 0; i < 6; ++i) {
        const double x = 128 + i * 9.4;
        hands.add(tube({{{x, 336 + i * 0.8, 96}, 4.6}, {{x - 4, 424 + i * 0.8, 96}, 4.6}}, 0.5, 10), {},
                  [=](const Spot& spot) {
                      // Two cords and a column of signs.
                      const double t = spot.along;
                      if (std::abs(t - 0.22) < 0.02 || std::abs(t - 0.8) < 0.02) return rgb(0x8a2a2a);
                      return std::fmod(t * 21 + i * 0.37, 1.0) < 0.36 && spot.around > 0.1 && t > 0.28 && t < 0.74
                                 ? rgb(0x4a3020)
                                 : bamboo;
                  },
                  3, {.fold = 1});
    }
    addHand(hands, {Gesture::fist, true, false, him.face.skin}, {{118, 388}, 0.84, 0, 0, 70, 120}, 4);
    addHand(hands, {Gesture::relaxed, false, false, him.face.skin}, {{184, 380}, 0.8, 180, 0, -84, 116}, 5);
    hands.draw(2.6);
    // Two ribbons hang from the hat, and the wolf from his shoulders.
    fur(cr, {{92, 186}, {112, 190}, {142, 194}, {176, 192}, {200, 184}},
        {{26, 230}, {62, 276}, {142, 292}, {220, 272}, {256, 222}}, rgb(0x7c7e8a), 12);
    for (const double side : {-1.0, 1.0}) {
        const Point root = head(side * 10 - 6, -40, -52);
        lock(cr, {root, {root.x - 10 + side * 5, 170}, {root.x - 4 + side * 9, 214}, {root.x - 12 + side * 11, 258}},
             15, wine, 1);
    }
    wolf(cr, {152, 272}, 0.74);
    beard(cr, head, him.face.hair, {.chin = 46, .wide = 13, .lip = 18, .locks = 3});
}

constexpr Role kLegends[] = {
    {"吕布", {150, 136}, 92, luBu}, {"诸葛亮", {150, 200}, 120, zhugeLiang}, {"司马懿", {140, 150}, 90, simaYi}};

}  // namespace

std::span<const Role> legends() {
    return kLegends;
}

}  // namespace art::inked
