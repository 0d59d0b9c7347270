#include <algorithm>
#include <cmath>

#include "../Noise.h"
#include "Buildings.h"
#include "Families.h"
#include "Rooms.h"
#include "Sights.h"

// Rooms of the palace: the treasury with its riches, and the hall where a lord looks over his men and arms.

namespace art {
namespace {

using namespace inked;

const Color kLacquer = rgb(0x6e1a12);

/// A heap of ingots and coins, the nearer rows in front of the farther ones.
void heap(cairo_t* cr, double x, double foot, double half, double height, double size, Dice& dice) {
    const int rows = std::max(1, static_cast<int>(height / (size * 0.34)));
    for (int row = rows - 1; row >= 0; --row) {
        const double wide = half * (1 - 0.86 * row / rows), y = foot - size * 0.3 - row * size * 0.34;
        const int count = std::max(1, static_cast<int>(2 * wide / (size * 0.62)));
        for (int i = 0; i < count; ++i) {
            const double at = count == 1 ? 0 : 2.0 * i / (count - 1) - 1;
            const char* name = dice.roll() < 0.7f ? "ingot" : "coin";
            const double part = *name == 'i' ? 1 : 0.7;
            thing(cr, name, x + at * (wide - size * 0.3) + dice.roll(-3, 3), y + dice.roll(-0.06f, 0.06f) * size,
                  size * part * dice.roll(0.9f, 1.1f), dice.roll(-16, 16));
        }
    }
}

/// A cabinet whose boards are set at different heights, each place with its treasure.
void cabinet(cairo_t* cr, double left, double top, double right, double low, Dice& dice) {
    static constexpr const char* kTreasures[] = {"tripod", "jade", "jar",  "horn",  "scroll", "ingot", "drum",
                                                 "seal",   "bell", "book", "lotus", "coins",  "gourd", "shutchest"};
    cel(cr, box(left, top, right, low), darker(kLacquer, 0.62), {0, {}, 4});
    const int columns = std::max(2, static_cast<int>((right - left) / 96));
    const double wide = (right - left) / columns;
    int next = static_cast<int>(dice.roll(0, 13));
    for (int column = 0; column < columns; ++column) {
        const double x = left + column * wide;
        for (double y = top; y < low - 40;) {
            const double shelf = y + dice.roll(84, 124);
            const double foot = low - shelf < 80 ? low : shelf;
            glow(cr, x + wide / 2, foot - 36, wide * 0.5, kWarm.alpha(0.42));
            thing(cr, kTreasures[next++ % std::size(kTreasures)], x + wide / 2, foot - 34, 64);
            wire(cr, {{x, foot}, {x + wide, foot}}, 11);
            wire(cr, {{x, foot - 1}, {x + wide, foot - 1}}, 6, kLacquer);
            wire(cr, {{x, foot - 3}, {x + wide, foot - 3}}, 1.6, kGold);
            y = foot;
        }
        rod(cr, {{x, top}, {x, low}}, 11, 6, kLacquer);
        wire(cr, {{x - 2, top}, {x - 2, low}}, 1.6, kGold);
    }
    ring(cr, box(left, top, right, low), 9, kInk);
    ring(cr, box(left, top, right, low), 5, mix(kLacquer, kGold, 0.5));
}

/// A folding screen: carved lattice between posts, hills of celadon and gold under the moon on black lacquer in its
/// middle.
void foldingScreen(cairo_t* cr, double width, double top, double foot) {
    const Line wall = box(0, top, width, foot);
    fill(cr, wall, rgb(0x16262a));
    within(cr, wall, [&] {
        constexpr double step = 46;
        for (int row = 0; top + row * step / 2 < foot + step; ++row)
            for (double x = row % 2 * step / 2; x < width + step; x += step)
                ring(cr, oval(x, top + row * step / 2, step / 2, step / 2), 1.5, kGold.alpha(0.16));
    });
    for (int leaf = 0; leaf < 4; ++leaf) {
        const double left = 188 + leaf * 190, right = left + 190;
        const Line board = box(left + 7, top + 36, right - 7, foot - 34);
        fill(cr, board, rgb(0x0d1719));
        within(cr, board, [&] {
            glow(cr, width / 2, (top + foot) / 2, 360, rgb(0x6aa094).alpha(0.6));
            glow(cr, 690, top + 168, 190, kGold.alpha(0.35));
            disc(cr, 690, top + 168, 74, rgb(0xd8b268));
            crane(cr, 470, top + 150, 66, 1);
            crane(cr, 288, top + 196, 48, 1);
            // Hills run on from leaf to leaf, mist between them.
            for (int range = 0; range < 3; ++range) {
                Line ridge;
                for (double x = 150; x <= width - 150; x += 22)
                    ridge.push_back({x, foot - 210 + range * 62 -
                                            (86 - 24 * range) * std::abs(std::sin(x * 0.0085 + range * 1.9)) -
                                            20 * std::sin(x * 0.031 + range)});
                Line body = curve(ridge);
                stroke(cr, moved(body, 0, -2), 5, kGold.alpha(0.55));
                body.push_back({width, foot});
                body.push_back({0, foot});
                // Mist lies before each range.
                wash(cr, {0, foot - 330 + range * 62.0}, kGold.alpha(0), {0, foot - 150 + range * 62.0},
                     kGold.alpha(0.07));
                fill(cr, body, mix(rgb(0x0d1719), rgb(0x3c7a70), 0.95 - 0.26 * range));
            }
        });
        ring(cr, board, 5, kInk);
        ring(cr, board, 2.4, mix(rgb(0x2a2018), kGold, 0.65));
    }
}

/// The hall behind everything that a lord musters: calm, so that cards and words stand out.
void paintCouncil(cairo_t* cr, const Picture& picture) {
    cairo_scale(cr, picture.width / 1136, picture.height / 768);
    constexpr double w = 1136, h = 768, floor = 650;
    fill(cr, box(0, 0, w, h), rgb(0x0d1417));
    foldingScreen(cr, w, 128, floor - 6);
    planks(cr, w, h, floor);
    beam(cr, w, 58, 128);
    for (const double x : {100.0, w - 100}) column(cr, x, 60, floor + 36, 32, rgb(0x5a2018));
    for (const double x : {188.0, w - 188}) {
        glow(cr, x, 190, 200, kWarm.alpha(0.6));
        lanternLight(cr, x, 126, 54);
    }
    wash(cr, {0, 0}, kNight.alpha(0.45), {0, 260}, kNight.alpha(0.22));
    wash(cr, {0, 260}, kNight.alpha(0.22), {0, h}, kNight.alpha(0.30));
}

/// The treasury from its door.
void paintTreasury(cairo_t* cr, const Picture& picture) {
    Dice dice(seedOf(picture.name));
    cairo_scale(cr, picture.width / 1136, picture.height / 768);
    constexpr double w = 1136, h = 768, floor = 640;
    fill(cr, box(0, 0, w, h), rgb(0x2c0c0c));
    cabinet(cr, 92, 128, 470, floor - 6, dice);
    cabinet(cr, w - 470, 128, w - 92, floor - 6, dice);
    // Between the cabinets the way into the innermost room.
    cel(cr, box(470, 128, w - 470, floor - 6), rgb(0x5a1410), {0, {}, 4});
    archway(cr, w / 2, floor - 6, 72, 400, rgb(0xa8782c));
    // What is on offer hangs before the shelves, which stay in the dark.
    fill(cr, box(92, 128, w - 92, floor - 6), kNight.alpha(0.72));
    planks(cr, w, h, floor);
    beam(cr, w, 58, 128);
    for (const double x : {46.0, w - 46}) column(cr, x, 60, floor + 36, 40);
    for (const double x : {150.0, 480.0, w - 480, w - 150}) lanternLight(cr, x, 126, 46);
    for (const double side : {-1.0, 1.0}) {
        const double x = w / 2 + side * 440;
        glow(cr, x, floor + 30, 240, kWarm.alpha(0.45));
        heap(cr, x, floor + 96, 190, 104, 62, dice);
        thing(cr, "chest", x + side * 70, floor + 10, 132);
        heap(cr, x + side * 20, floor + 128, 210, 46, 66, dice);
    }
    // The hall lies in the dusk of its lamps, so that what stands before it can be read.
    wash(cr, {0, 0}, kNight.alpha(0.55), {0, 200}, kNight.alpha(0.18));
    wash(cr, {0, 200}, kNight.alpha(0), {0, h}, kNight.alpha(0.3));
}

/// Riches that grow from pack to pack. Reads: wealth (1 to 7).
void paintHoard(cairo_t* cr, const Picture& picture) {
    Dice dice(7);
    const int wealth = picture.params.at("wealth");
    // Where little lies, it lies nearer.
    const double w = picture.width, h = picture.height, size = h * (0.42 + 0.035 * (7 - wealth));
    const double part = std::min(0.86, 0.39 + 0.115 * wealth);
    glow(cr, w / 2, h * 0.64, h * 0.62, kWarm.alpha(0.2 + 0.05 * wealth));
    if (wealth >= 6) thing(cr, "chest", w * 0.5, h * 0.42, h * 0.8);
    heap(cr, w / 2, h * (0.98 - 0.025 * (7 - wealth)), w * 0.5 * part, h * 0.11 * wealth, size, dice);
}

constexpr Kind kKinds[] = {{"treasury", paintTreasury}, {"council", paintCouncil}, {"hoard", paintHoard}};

}  // namespace

std::span<const Kind> treasuryKinds() {
    return kKinds;
}

}  // namespace art
