/*
 * Builds a hall from parametric pieces: a column, a beam and a floor, whose shapes come from plain
 * boxes and polygons and whose ornament is laid on afterwards. Positions are in the sheet's units,
 * so the caller decides where the pieces stand and which of them covers another.
 */
#include "Rooms.h"

#include <cmath>

#include "emblem/Emblem.h"

namespace art::inked {

Line box(double left, double top, double right, double low) {
    return {{left, top}, {right, top}, {right, low}, {left, low}};
}

// Signs are drawn 100 units high, so size / 100 is the scale: a size of 50 halves them.
void thing(cairo_t* cr, const char* name, double x, double y, double size, double turn) {
    const emblem::Sign& sign = emblem::signNamed(name);
    emblem::placed(cr, x, y, size / 100, turn, [&] { sign.draw(cr, sign.color); });
}

void column(cairo_t* cr, double x, double top, double foot, double half, Color lacquer) {
    const Line shaft = box(x - half, top, x + half, foot);
    cel(cr, shaft, lacquer, {half * 0.5, {}, 4});
    within(cr, shaft, [&] {
        wash(cr, {x - half, 0}, kNight.alpha(0.5), {x - half * 0.2, 0}, kNight.alpha(0));
        wire(cr, {{x - half * 0.3, top}, {x - half * 0.3, foot}}, half * 0.12, lighter(lacquer, 0.4).alpha(0.6));
        int side = 1;
        // The step is half * 1.5, so half must be above zero for the loop to end. Clouds swap
        // sides at each step.
        for (double y = top + 60; y < foot - 40; y += half * 1.5, side = -side) {
            Line curl;
            // Eighteen points turn through 17 * 0.42 = 7.14 radians, a little over one round,
            // while the radius shrinks from 0.52 to 0.146 of half.
            for (int i = 0; i < 18; ++i)
                curl.push_back({x + side * half * (0.2 + std::cos(i * 0.42) * (0.52 - i * 0.022)),
                                y + std::sin(i * 0.42) * half * (0.52 - i * 0.022)});
            stroke(cr, curve(curl), half * 0.16, kGold);
            stroke(cr,
                   curve({{x + side * half * 0.7, y}, {x, y + half * 0.66}, {x - side * half * 0.8, y + half * 0.9}}),
                   half * 0.13, kGold);
        }
    });
    for (const auto& [up, wide] : {std::pair{34.0, 1.14}, {16.0, 1.34}})
        cel(cr, box(x - half * wide, foot - up, x + half * wide, foot), up > 20 ? kGold : rgb(0x8a7a74),
            {4, {1, 1, 0.9, 0.7}, 3.4});
}

void beam(cairo_t* cr, double width, double top, double low) {
    cel(cr, box(-10, top, width + 10, low), rgb(0x1f5a52), {0, {}, 4});
    const double middle = (top + low) / 2, half = (low - top) * 0.32;
    // Each field spans 8 to 134 of its 142 units, which leaves gaps of 16; a width of 1136 holds
    // exactly eight.
    for (double x = 0; x < width; x += 142) {
        const Line field{{x + 8, middle},   {x + 28, middle - half},  {x + 114, middle - half},
                         {x + 134, middle}, {x + 114, middle + half}, {x + 28, middle + half}};
        cel(cr, field, rgb(0x20427c), {0, {}, 2.4});
        ring(cr, field, 2, kGold);
        thing(cr, "cloud", x + 71, middle, half * 1.5);
    }
    for (const double y : {top + 5, low - 5}) wire(cr, {{0, y}, {width, y}}, 4, kGold);
}

void planks(cairo_t* cr, double width, double height, double top) {
    fill(cr, box(0, top - 6, width, height), rgb(0x3a1714));
    // Boards keep 0.6 of their distance from the middle at the wall, so 92 apart in front becomes
    // 55.2 there. Lines start far outside the sheet because they lean inwards: at a width of 1136,
    // one from -300 reaches the wall at 47.
    for (double x = -1200; x < 2400; x += 92)
        wire(cr, {{width / 2 + (x - width / 2) * 0.6, top}, {x, height}}, 2, kNight.alpha(0.7));
    for (const double y : {top + 22, top + 58, top + 106}) wire(cr, {{0, y}, {width, y}}, 2, kNight.alpha(0.7));
    glow(cr, width / 2, top + 30, 420, kWarm.alpha(0.3));
}

}  // namespace art::inked
