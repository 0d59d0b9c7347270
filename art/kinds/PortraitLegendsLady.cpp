#include <cmath>
#include <numbers>
#include <tuple>

#include "PortraitCast.h"
#include "PortraitCostume.h"

namespace art::inked {
namespace {

const Colour kLip = rgb(0xc42b3a);

void diaoChan(cairo_t* cr, const Hero& hero) {
    const Colour silk = rgb(0xb04a9a), veil = rgb(0xf2c0dc), gold = rgb(0xe8bc58), black = rgb(0x241c2a);
    // The long sleeves draw a circle round her.
    const auto band = [&](double from, double to, double wide, Colour colour) {
        Line out, in;
        for (int i = 0; i <= 60; ++i) {
            const double t = i / 60.0, a = (from + (to - from) * t) * std::numbers::pi / 180;
            const double half = wide / 2 * (0.55 + 0.45 * std::sin(std::numbers::pi * (0.15 + 0.7 * t))),
                         r = 126 + 4 * std::sin(a * 4);
            out.push_back({150 + std::cos(a) * (r + half), 176 - std::sin(a) * (r + half) * 1.1});
            in.push_back({150 + std::cos(a) * (r - half), 176 - std::sin(a) * (r - half) * 1.1});
        }
        Line area = out;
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
                     const double edge = 74 - 0.0016 * spot.at.x * spot.at.x;
                     return spot.at.y < edge ? skin : spot.at.y < edge + 3 ? kInk : spot.at.y < edge + 13 ? gold : silk;
                 },
                 kBodyPart, {.fold = 8, .folds = {7, 0.5, 1.1, 0.05}});
    her.arm(Side::left, {44, 224, 10}, {40, 138, 20}, silk, {19, 10}, gold);
    her.arm(Side::right, {256, 232, 10}, {262, 148, 20}, silk, {19, 10}, gold);
    her.draw();
    // What flows over the hands falls again outside the elbows.
    for (const auto& [x, y, way] : {std::tuple{36.0, 140.0, -1.0}, {264.0, 150.0, 1.0}}) {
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
        wire(cr, {root, end}, 5), wire(cr, {root, end}, 2.4, gold);
        for (int i = 1; i < 5; ++i) bead(cr, end.x, end.y + i * 6.5, 2.4, i == 4 ? rgb(0xd8405a) : gold);
    }
    const Point ear = head(43, 18, -2);
    bead(cr, ear.x, ear.y + 5, 3, gold), bead(cr, ear.x, ear.y + 13, 3.8, rgb(0x4ab89a));
}

void huangYueying(cairo_t* cr, const Hero& hero) {
    const Colour red = rgb(0x9a3a1e), leather = rgb(0x7a4a2a), linen = rgb(0xe8dcc0), wood = rgb(0xd8a860);
    Figure her(cr);
    her.face = {.skin = rgb(0xf0cba8),
                .hair = red,
                .iris = rgb(0x3a7a4a),
                .woman = true,
                .age = 0.15,
                .width = 1.02,
                .jaw = 1.04,
                .brow = 1.5,
                .slant = 0.3,
                .open = 0.8,
                .lookX = 0.7,
                .lookY = 0.7,
                .smile = 0.35,
                .smirk = 0.5};
    her.face.marks = [](cairo_t* skin) {
        for (int i = 0; i < 26; ++i) {
            const double x = (i * 37 % 60) - 30, y = 11 + (i * 23 % 14);
            if (std::abs(x) > 5) disc(skin, x, y, 0.9 + i % 3 * 0.25, rgb(0xb06a40));
        }
        // The tongue helps.
        cel(skin, closedCurve({{2, 42, sharp}, {11, 41, sharp}, {11, 47}, {6, 49}}), rgb(0xe0707a), {1, {}, 1.4});
    };
    her.frame = {.woman = true, .broad = 0.9};
    her.stand({132, 196}, 1.22, -26, -16, 8, -10);
    const Stance& head = her.head;
    for (const auto& [x, y] : {std::pair{36.0, 330.0}, {58.0, 356.0}})
        lock(cr, {head(-38, -10, -20), {x + 8, 250}, {x, 300}, {x + 10, y}}, 34, red, 3);
    her.addBust();
    her.clay.add(hair(her.face, -40, 28, 7), head, combed(red), 6, {});
    her.clay.add(
        turned(
            {{-106, 0.1, 0.1, -30}, {-104, 14, 14, -30}, {-92, 24, 24, -30}, {-78, 26, 26, -28}, {-64, 20, 20, -24}}),
        head, combed(red), 7, {});
    her.wear(linen, 0.2, [&](cairo_t* sheet) {
        lapels(sheet, hero.cloth, kPaper, 16);
        fill(sheet, {{-54, 90}, {54, 90}, {60, 330}, {-60, 330}}, leather);
        ring(sheet, {{-54, 90}, {54, 90}, {60, 330}, {-60, 330}}, 4);
    });
    her.draw();
    // Tools for pins: a brush, a file and a folding rule.
    for (const auto& [x, y, colour] :
         {std::tuple{40.0, -126.0, wood}, {66.0, -104.0, rgb(0xb8c4cc)}, {-58.0, -112.0, rgb(0x8a4a2a)}}) {
        const Point a = head(-x * 0.5, -76, -20), b = head(x, y, -20);
        wire(cr, {a, b}, 8.5), wire(cr, {a, b}, 5, colour);
        disc(cr, b.x, b.y, 5.5, kInk), disc(cr, b.x, b.y, 3.6, lighter(colour, 0.3));
    }
    // The crane stands on her hand and lifts a wing.
    const Colour shade = darker(wood, 0.3);
    const auto part = [&](const Line& shape, Colour colour) {
        const Line area = closedCurve(shape);
        cel(cr, area, colour, {5, {}, 3});
    };
    wire(cr, {{222, 262}, {226, 312}}, 6), wire(cr, {{222, 262}, {226, 312}}, 3, wood);
    wire(cr, {{236, 262}, {240, 314}}, 6), wire(cr, {{236, 262}, {240, 314}}, 3, wood);
    part({{262, 236, sharp}, {286, 232}, {292, 250, sharp}, {268, 262}}, kInk);
    part({{196, 226}, {214, 206}, {250, 214}, {272, 240, sharp}, {248, 266}, {214, 264}}, wood);
    part({{198, 236},
          {186, 190},
          {200, 140},
          {222, 110},
          {236, 104},
          {244, 112},
          {234, 124},
          {216, 152},
          {208, 190},
          {222, 220}},
         wood);
    part({{240, 106, sharp}, {284, 120, sharp}, {240, 118, sharp}}, rgb(0x3a3036));
    disc(cr, 232, 106, 5.5, rgb(0xc8302a)), disc(cr, 235, 113, 2.2, kInk);
    for (const int i : {4, 3, 2, 1, 0}) {
        const double a = -0.1 + i * 0.27, far = 92 - i * 7;
        feather(cr,
                {{232, 234},
                 {232 + std::sin(a) * far * 0.5, 234 - std::cos(a) * far * 0.5},
                 {232 + std::sin(a + 0.12) * far, 234 - std::cos(a + 0.12) * far}},
                21, i % 2 ? wood : lighter(wood, 0.2), shade);
    }
    bead(cr, 230, 232, 5.5, rgb(0xd8b050));
    for (const double y : {152.0, 172.0, 192.0}) stroke(cr, {{201, y}, {214, y + 2}}, 2, shade);
    Clay front(cr);
    const auto arm = [&](Space shoulder, Space elbow, Space wrist, bool left, Gesture gesture, Stance hand, int part) {
        const std::vector<Hang> cloth = {
            {shoulder, 30}, {{(shoulder.x + elbow.x) / 2, (shoulder.y + elbow.y) / 2, elbow.z}, 30}, {elbow, 27}};
        front.add(tube({{elbow, 21},
                        {{(elbow.x + wrist.x) / 2, (elbow.y + wrist.y) / 2, (elbow.z + wrist.z) / 2}, 20},
                        {wrist, 13}}),
                  {}, her.face.skin, part, {});
        front.add(sleeve(cloth), {}, [=](const Spot& spot) { return spot.along > 0.82 ? lighter(linen, 0.4) : linen; },
                  part + 1, {.folds = {5, 0.2, 1, 0.1}});
        addHand(front, {gesture, left, true, her.face.skin}, hand, part);
    };
    arm({246, 440, 0}, {262, 424, 40}, {244, 368, 60}, true, Gesture::open, {{244, 366}, 0.98, 20, 64, -18, 60}, 10);
    front.draw(2.8);
    Clay other(cr);
    other.add(tube({{{104, 440, 40}, 22}, {{150, 364, 60}, 18}, {{178, 322, 70}, 13}}), {}, her.face.skin, 20, {});
    addHand(other, {Gesture::pinch, false, true, her.face.skin}, {{178, 322}, 0.94, 170, 0, 24, 70}, 20);
    other.draw(2.8);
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
    for (const auto& [x, y] : {std::pair{74.0, 370.0}, {236.0, 380.0}, {222.0, 350.0}})
        lock(cr, {head(x < 150 ? -34 : 34, -6, -10), {x + (x < 150 ? -4 : 8), 270}, {x, 320}, {x + 6, y}}, 26, black,
             2);
    her.clay.add(loop({-36, -108, -16}, 24, 33, 10), head, combed(black), 8, {});
    her.clay.add(loop({36, -108, -16}, 24, 33, 10), head, combed(black), 9, {});
    her.addBust();
    her.clay.add(hair(her.face, -40, 26, 7), head, combed(black), 6, {});
    for (const double side : {-1.0, 1.0})
        her.clay.add(turned({{-86, 0.1, 0.1, -14}, {-84, 12, 12, -14}, {-74, 17, 17, -14}, {-64, 12, 12, -14}}),
                     {head(side * 24, 0, 0), head.size, head.turn, head.up, head.lean}, rgb(0xd8304a), 11, {});
    her.frame.broad = 0.92;
    her.wear(silk, 0.3, [&](cairo_t* sheet) { lapels(sheet, rgb(0xf8e0c0), rgb(0xd8304a), 16); });
    her.draw();
    for (const double side : {-1.0, 1.0})
        for (int i = 0; i < 5; ++i) {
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
        for (const Point p : {Point{86, 348}, {120, 308}, {150, 300}, {104, 286}, {66, 330}, {134, 344}})
            for (int i = 0; i < 5; ++i)
                disc(cr, p.x + std::cos(i * 1.257) * 8, p.y + std::sin(i * 1.257) * 8, 6.4,
                     rgb(i % 2 ? 0xf28aa8 : 0xe8607f));
        for (const Point p : {Point{86, 348}, {120, 308}, {150, 300}, {104, 286}, {66, 330}, {134, 344}})
            disc(cr, p.x, p.y, 3.4, gold);
        wire(cr, {{112, 240}, {112, 404}}, 2.4, rgb(0xd8b888));
    });
    ring(cr, fan, 10), ring(cr, fan, 5.5, rgb(0xb8303c));
    Clay front(cr);
    front.add(tube({{{112, 398, 0}, 6}, {{112, 440, 0}, 6}}), {}, rgb(0x8a3028), 2, {.gloss = 1});
    addHand(front, {Gesture::fist, false, true, hero.skin}, holding({112, 410}, {{0, 0}, 1.05, 180, 0, 78}), 3);
    front.draw(2.8);
}

constexpr Role kLadies[] = {
    {"貂蝉", {140, 124}, 70, diaoChan}, {"黄月英", {128, 192}, 112, huangYueying}, {"小乔", {152, 190}, 118, xiaoQiao}};

}  // namespace

std::span<const Role> ladies() {
    return kLadies;
}

}  // namespace art::inked
