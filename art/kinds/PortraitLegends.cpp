#include <cmath>

#include "PortraitCast.h"
#include "PortraitCostume.h"
#include "PortraitFigure.h"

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

void simaYi(cairo_t* cr, const Hero& hero) {
    Figure him(cr);
    him.face = {.skin = hero.skin,
                .hair = rgb(0x5a5862),
                .age = 0.62,
                .jaw = 0.9,
                .brow = 1.1,
                .cheek = -0.8,
                .slant = 0.6,
                .open = 0.66,
                .lookX = 0.7,
                .smile = 0.15,
                .smirk = 0.7};
    him.stand({142, 130}, 0.86, 50, -4, 2, 162, 0, -4);
    him.addBust();
    const Colour black = rgb(0x2a2a36), gold = hero.trim;
    him.clay.add(cap(him.face, -42, 6, 3), him.head, black, 6, {});
    him.clay.add(turned({{-100, 0.1, 0.1, -20}, {-99, 24, 22, -20}, {-78, 28, 26, -18}, {-56, 36, 42, -8}}, 3),
                 him.head, black, 7, {});
    him.wear(hero.cloth, 0.5, nullptr, 9);
    him.arm(Side::left, {46, 326, 0}, {128, 376, 90}, hero.cloth, {27, 34}, gold);
    him.arm(Side::right, {238, 326, 0}, {168, 366, 100}, hero.cloth, {27, 34}, gold);
    him.draw();
    beard(cr, him.head, him.face.hair, {.chin = 40, .wide = 13, .lip = 16, .locks = 3});
    // The wolf that he wears.
    fur(cr, {{98, 196}, {118, 198}, {146, 202}, {172, 202}, {190, 198}},
        {{42, 250}, {74, 262}, {142, 268}, {208, 262}, {238, 244}}, rgb(0x8a8c98), 9);
    Clay hand(cr);
    for (const double x : {0.0, 9.0, 18.0, 27.0, 36.0})
        hand.add(tube({{{136 + x, 352 - x * 0.2, 0}, 4.6}, {{124 + x * 0.9, 410 - x * 0.1, 0}, 4.6}}, 0.5, 10), {},
                 rgb(0xd9b878), 3, {.fold = 1});
    addHand(hand, {Gesture::fist, true, false, hero.skin}, {{124, 396}, 0.82, 0, 0, 62, 30}, 4);
    hand.draw(2.6);
}

constexpr Role kLegends[] = {
    {"吕布", {150, 136}, 92, luBu}, {"诸葛亮", {150, 200}, 120, zhugeLiang}, {"司马懿", {140, 150}, 90, simaYi}};

}  // namespace

std::span<const Role> legends() {
    return kLegends;
}

}  // namespace art::inked
