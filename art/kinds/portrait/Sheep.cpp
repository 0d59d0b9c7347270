/*
 * Builds the portrait of a hero turned into a sheep, still wearing his helmet, brows and beard.
 * Solid parts are first gathered in one Clay: wool, head, ears, horns, eyes and helmet, each with
 * a stance that places it and a colour or a function that paints its surface. Clay::draw then puts
 * them on the sheet, and only after that do the plume, brows and beard go on as flat strokes,
 * because they must lie on top. Those strokes still follow the modelled head, since their points
 * are passed through the same stances.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "Armour.h"
#include "Hero.h"

/// A general a moment ago: the spell has left him his helmet, his brows and his opinion.
namespace art::inked {
namespace {

const Color kWool = rgb(0xf6f0e2), kHide = rgb(0xd8b08a);

/// Curls all over the near side of an egg; `reach` is half of its breadth, height and depth.
void addWool(Clay& clay, const Stance& at, const Space& middle, const Space& reach, int count, double curl, int part) {
    // A plain dark core a little smaller than the curls' own shell, so that gaps between curls
    // show shaded wool and not the background. The floor of 0.01 keeps the slices at both poles
    // from shrinking to nothing.
    std::vector<Slice> egg;
    for (int i = 0; i <= 12; ++i) {
        const double a = i * std::numbers::pi / 12, r = std::max(0.01, std::sin(a)) * 0.94;
        egg.push_back({middle.y - std::cos(a) * reach.y * 0.94, reach.x * r, reach.z * r, middle.z});
    }
    clay.add(turned(egg), {at(middle.x, 0, 0), at.size, at.turn, at.up, at.lean, at.depth}, darker(kWool, 0.2), part,
             {});
    for (int i = 0; i < count; ++i) {
        // Equal steps in height and a turn by the golden angle, 2.39996 radians, spread the curls
        // evenly with no visible rows. The half step keeps y strictly between -1 and 1, so the
        // root stays real.
        const double y = 1 - 2 * (i + 0.5) / count, around = i * 2.39996, r = std::sqrt(1 - y * y);
        const Space out{std::cos(around) * r, y, std::sin(around) * r};
        // Curls well round the back are dropped, but a few just past the edge stay so that the
        // outline is still woolly.
        if (out.z < -0.2) continue;
        const Space place =
            at.place({middle.x + out.x * reach.x, middle.y + out.y * reach.y, middle.z + out.z * reach.z});
        // `luck` depends on the index alone, so the coat is the same at every drawing. For i = 2
        // it is 0.508, and a curl of 27 gets size 27.8; sizes stay between 0.8 and 1.25 of `curl`.
        const double luck = std::fmod(i * i * 0.377, 1.0), size = curl * (0.8 + 0.45 * luck);
        clay.add(turned(smoothed({{-size, 0.1, 0.1},
                                  {-size * 0.7, size * 0.71, size * 0.71},
                                  {0, size, size},
                                  {size * 0.7, size * 0.71, size * 0.71},
                                  {size, 0.1, 0.1}}),
                        2, 28),
                 {{place.x, place.y}, at.size, 0, 0, 0, place.z},
                 [=](const Spot& spot) {
                     // `turn` grows by 1.5 from the centre to the rim and by one whole around it,
                     // so its whole values trace a spiral. The jump of atan2 is also exactly one
                     // whole, and the remainder below hides it.
                     const double far = std::hypot(spot.at.x, spot.at.y) / size,
                                  turn = far * 1.5 - std::atan2(spot.at.y, spot.at.x) / (2 * std::numbers::pi) + luck;
                     // Negative within 0.07 of the spiral, where the groove is painted dark.
                     // Beyond 0.8 of the radius the curl is plain wool, so grooves never run into
                     // a neighbour.
                     const double line = std::abs(std::remainder(turn, 1.0)) - 0.07;
                     return far > 0.8 ? kWool : mix(darker(kWool, 0.42), kWool, step(line, 0.06));
                 },
                 part, {.fold = 16});
    }
}

void addHorn(Clay& clay, const Stance& head, double side) {
    std::vector<Knot> knots;
    for (int i = 0; i <= 16; ++i) {
        // The horn winds through 5.4 radians while its radius shrinks from 38 to 16, its thickness
        // from 15 to 3, and it comes forward from -14 to 30. `side` mirrors x only.
        const double t = i / 16.0, a = -1.9 + t * 5.4, r = 38 - t * 22;
        knots.push_back({{side * (66 + std::cos(a) * r), -22 + std::sin(a) * r, -14 + t * 44}, 15 * (1 - t * 0.8)});
    }
    clay.add(tube(knots), head,
             [](const Spot& spot) {
                 const double ring = spot.along * 17;
                 return ring - std::floor(ring) < 0.2 ? rgb(0x7a4e2c) : rgb(0xd0a062);
             },
             side < 0 ? 12 : 13, {.gloss = 0.4});
}

}  // namespace

void drawSheep(cairo_t* cr, const Hero& hero) {
    // Face, ears, horns, eyes, fleece, brows and beard all hang on this stance, so changing it
    // moves them together. The helmet takes only its position from it and has its own tilt and
    // depth.
    const Stance head{{146, 178}, 1.16, 12, -2, -7, 60};
    Clay clay(cr);
    addWool(clay, {}, {150, 424, -40}, {150, 130, 60}, 150, 27, 2);
    // The last number of a slice pushes it forward; it grows from 2 to 22 down the face, which
    // makes the muzzle stand out.
    clay.add(turned(smoothed({{-62, 0.1, 0.1},
                              {-58, 24, 26},
                              {-36, 40, 40},
                              {-4, 42, 42, 2},
                              {26, 34, 38, 10},
                              {56, 29, 34, 18},
                              {84, 27, 30, 22},
                              {98, 17, 20, 22},
                              {102, 0.1, 0.1, 22}}),
                    2.3),
             head,
             painted(
                 {-60, -70, 60, 110}, 5,
                 [](cairo_t* face) {
                     glow(face, 0, 84, 30, rgb(0xe88a7a).alpha(0.6));
                     for (const double side : {-1.0, 1.0}) {
                         glow(face, side * 20, -4, 24, rgb(0x8a4a3a).alpha(0.5));
                         stroke(face, curve({{side * 5, 72}, {side * 13, 64}, {side * 17, 72}}), 5);
                     }
                     stroke(face, {{0, 74}, {0, 86}}, 3);
                     stroke(face, curve({{-20, 94}, {-9, 86}, {0, 87}, {9, 86}, {20, 94}}), 4.4);
                 },
                 [](const Spot&) { return kHide; }),
             3, {.flesh = true});
    for (const double side : {-1.0, 1.0}) {
        clay.add(tube({{{side * 36, -14, -8}, 8},
                       {{side * 62, 4, -6}, 15},
                       {{side * 88, 22, 0}, 11},
                       {{side * 100, 34, 4}, 4}},
                      0.5),
                 head, kHide, side < 0 ? 4 : 5, {.flesh = true});
        addHorn(clay, head, side);
        clay.add(turned(smoothed({{-17, 0.1, 0.1}, {-12, 12, 12}, {0, 17, 17}, {12, 12, 12}, {17, 0.1, 0.1}})),
                 {head(side * 24, -2, 34), head.size, head.turn, head.up, head.lean, head.place({side * 24, -2, 34}).z},
                 [=](const Spot& spot) {
                     // Up is negative: above -6.4 lies the lid, from there to -4 a dark rim, and
                     // below it the eye. The pupil is an ellipse 18 wide and 8 high, lying flat as
                     // a sheep's does.
                     const double x = std::abs(spot.at.x), y = spot.at.y;
                     const Color ball = mix(kInk, rgb(0xfff6dc), step(std::hypot(x / 9, (y - 2) / 4) - 1, 0.2));
                     return mix(darker(kHide, 0.2), mix(kInk, ball, step(y + 4, 1)), step(y + 6.4, 1));
                 },
                 side < 0 ? 6 : 7, {.gloss = 0.6});
    }
    addWool(clay, head, {0, -50, 0}, {40, 22, 36}, 34, 13, 400);
    // It was made for a smaller skull.
    const Stance helmet{head(12, -74, 6), 1.1, 12, -8, 12, 130};
    clay.add(turned(smoothed({{-64, 0.1, 0.1}, {-62, 5, 5}, {-50, 6, 6}, {-42, 20, 20}, {-22, 38, 40}, {0, 44, 47}})),
             helmet,
             [](const Spot& spot) {
                 // Distance to the nearest of the ribs: gold within 0.07, an ink edge up to 0.09,
                 // steel beyond.
                 const double rib = std::abs(std::remainder(spot.around * 8, 1.0));
                 return mix(kGold, mix(kInk, rgb(0xb8c4d0), step(rib - 0.09, 0.03)), step(rib - 0.07, 0.03));
             },
             500, {.gloss = 0.9});
    clay.add(turned({{-8, 44, 47}, {-6, 50, 53}, {4, 52, 55}, {6, 44, 47}}), helmet, kGold, 501, {.gloss = 0.9});
    clay.draw(2.8);
    tassel(cr, helmet(0, -62, 0), 44, hero.plume, 0.3);
    const Color black = kBlack;
    for (const double side : {-1.0, 1.0}) {
        cel(cr,
            on(head, {{side * 6, -14, 44},
                      {side * 22, -30, 42},
                      {side * 48, -40, 26},
                      {side * 26, -18, 42},
                      {side * 8, -5, 44}}),
            black, {0, {}, 2});
        // The second pass starts each whisker slightly higher and ends it 7 shorter, so the pair
        // does not coincide.
        for (const double more : {0.0, 7.0})
            lock(cr,
                 {head(side * 4, 82 - more * 0.3, 54), head(side * 26, 80 - more, 50), head(side * 44, 96 - more, 40),
                  head(side * 50, 124 - more, 36)},
                 11, black);
    }
    // The middle lock comes last to lie over the other two, and hangs to 150 where they stop at
    // 141.
    for (const double x : {-9.0, 9.0, 0.0})
        lock(cr, {head(x, 98, 40), head(x * 1.4, 120, 40), head(x * 0.4, 150 - std::abs(x), 38)}, 16, black);
}

}  // namespace art::inked
