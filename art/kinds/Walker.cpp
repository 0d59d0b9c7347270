#include <cmath>

#include "Families.h"
#include "portrait/Costume.h"

// A small lord who walks about in workshops, seen from five sides; mirrored he has all eight.

namespace art {
namespace {

using namespace inked;

const Color kSkin = rgb(0xf2c9a0), kHair = rgb(0x241c26), kRobe = rgb(0xf0e4c8), kCoat = rgb(0x2a7682),
            kCape = rgb(0x9a3026), kBoot = rgb(0x3c2a24), kSash = rgb(0x7a2a20);

/// A long coat that opens over a light skirt, held by a girdle.
Color coat(const Spot& spot) {
    const auto& [x, y, z] = spot.at;
    if (y > -180 && y < -166) return z > 0 && std::abs(x) < 7 ? kGold : kSash;
    if (y > -22) return kGold;
    const double open = y > -180 ? 5 + (y + 166) * 0.13 : (-186 - y) * 0.32;
    if (z < 0 || std::abs(x) > open + 4) return kCoat;
    return std::abs(x) > open ? kGold : kRobe;
}

/// `turn` is 0 towards the viewer and grows to his own right, in degrees; `step` goes from 0 to 1 through a walk,
/// `breath` is 0 or 1 while he stands.
void drawWalker(cairo_t* cr, double turn, double step, bool walks, double breath) {
    const double swing = walks ? std::sin(step * 2 * M_PI) : 0, lift = walks ? std::cos(step * 2 * M_PI) : 0,
                 bob = walks ? 5 * std::abs(lift) : 3 * breath, wave = walks ? std::sin(step * 4 * M_PI) : breath;
    const Stance ground{{165, 372}, 1, turn, -9}, body{{165, 372 - bob}, 1, turn, -9};
    fill(cr, oval(165, 373, 60, 13), kInk.alpha(0.34));
    Clay clay(cr);
    clay.add(turned(smoothed({{-242, 0.1, 0.1, -12},
                              {-240, 30, 6, -16},
                              {-130, 42, 8, -32 - std::abs(swing) * 8},
                              {-30, 54, 10, -44 - std::abs(swing) * 18 - wave * 3},
                              {-26, 0.1, 0.1, -44 - std::abs(swing) * 18}})),
             body, [](const Spot& spot) { return spot.at.y > -42 ? kGold : kCape; }, 3, {.folds = {9, 0.2}});
    clay.add(turned(smoothed({{-246, 0.1, 0.1},
                              {-244, 20, 15},
                              {-234, 35, 20},
                              {-208, 35, 23},
                              {-174, 26, 20},
                              {-110, 36, 31},
                              {-16, 48, 42 + std::abs(swing) * 8},
                              {-12, 0.1, 0.1}})),
             body, coat, 4, {.folds = {11, 0.5}});
    for (const double side : {-1.0, 1.0}) {
        const double foot = side * swing * 26, hand = -side * swing * 26 + 10, up = std::max(0.0, side * lift) * 10;
        const int part = side > 0 ? 10 : 20;
        clay.add(tube({{{side * 14, -32 - up, foot}, 11},
                       {{side * 14, -9 - up, foot - 2}, 11},
                       {{side * 15, -7 - up, foot + 18}, 8}}),
                 ground, kBoot, part, {});
        clay.add(tube({{{side * 46, -150, hand}, 7}, {{side * 45, -132, hand + 3}, 8}}), body, kSkin, part + 1,
                 {.flesh = true});
        clay.add(tube({{{side * 34, -230, 0}, 13}, {{side * 48, -190, hand * 0.3}, 14}, {{side * 46, -148, hand}, 18}}),
                 body, [](const Spot& spot) { return spot.along < 0.2 || spot.along > 0.88 ? kGold : kCoat; }, part + 2,
                 {});
    }
    clay.add(tube({{{36, -160, 24}, 4}, {{46, -92, -52}, 5}}), body, kSash, 30, {.gloss = 1});

    const Face face{.skin = kSkin, .hair = kHair, .age = 0.3, .brow = 1.5, .slant = 0.3, .open = 1.15, .beard = 0.4};
    const Stance head{body(0, -276, 4), 0.52, turn, -4, 0, body.place({0, -276, 4}).z};
    clay.add(tube({{{0, -256, 0}, 11}, {{0, -236, 0}, 13}}), body, kSkin, kHeadPart, {.flesh = true});
    addHead(clay, face, head);
    clay.add(hair(face, -40, 22, 7), head, combed(kHair), 6, {});
    clay.add(turned(smoothed({{-112, 0.1, 0.1, -14}, {-110, 14, 14, -14}, {-96, 20, 20, -14}, {-70, 22, 22, -14}})),
             head, [](const Spot& spot) { return spot.at.y > -96 ? kGold : kHair; }, 7, {.gloss = 1});
    clay.draw(2.4);
}

/// Frame 1 to 40 walk, eight for each side from the front over his right to the back; two for each side stand.
void paintWalker(cairo_t* cr, const Picture& picture) {
    cairo_scale(cr, picture.width / 330, picture.height / 400);
    const int frame = picture.params.value("frame", 1) - 1;
    const bool walks = frame < 40;
    const int side = walks ? frame / 8 : (frame - 40) / 2;
    drawWalker(cr, side * 45, frame % 8 / 8.0, walks, frame % 2);
}

constexpr Kind kKinds[] = {{"walker", paintWalker}};

}  // namespace

std::span<const Kind> walkerKinds() {
    return kKinds;
}

}  // namespace art
