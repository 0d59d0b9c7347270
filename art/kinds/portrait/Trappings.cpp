/*
 * Draws weapons by laying fills and strokes over one another with cairo, so the order of calls
 * decides what shows. Blade surfaces, staves and arrows take points already placed in the picture.
 * The two polearm heads are written in coordinates of their own, with the tip at negative y and
 * the shaft's end near 0, 0, and pass through the stance point by point. The shaft's surface is
 * handed back as a function of position instead of being painted here.
 */
#include "Trappings.h"

#include <algorithm>
#include <cmath>

namespace art::inked {

// Fills no base colour, so whatever was painted under the blade shows between these strokes.
void honed(cairo_t* cr, const Line& blade, const Line& edge, const Line& fuller, Color steel) {
    const Line ground = curve(edge), groove = curve(fuller);
    within(cr, blade, [&] {
        wire(cr, ground, 17, lighter(steel, 0.45)), wire(cr, ground, 9, lighter(steel, 0.95));
        stroke(cr, groove, 7, darker(steel, 0.3)), stroke(cr, moved(groove, -1.4, -1), 2, darker(steel, 0.62));
        stroke(cr, moved(groove, 2.2, 1.6), 1.8, lighter(steel, 0.95));
        // One nick at every fifth point, clear of both ends. The step i = 4, 9, 14 gives i % 3 =
        // 1, 0, 2 and so depths of 3.7, 2.4 and 5. The bound adds 4 to i because subtracting it
        // from an unsigned size would wrap on a short line.
        for (std::size_t i = 4; i + 4 < ground.size(); i += 5) {
            const Point &at = ground[i], &next = ground[i + 1];
            const double x = next.x - at.x, y = next.y - at.y, length = std::max(1e-6, std::hypot(x, y)),
                         deep = 2.4 + static_cast<double>(i % 3) * 1.3;
            fill(cr,
                 {{at.x - x / length * 2, at.y - y / length * 2},
                  {at.x + x / length * 2, at.y + y / length * 2},
                  {at.x - y / length * deep, at.y + x / length * deep},
                  {at.x + y / length * deep, at.y - x / length * deep}},
                 darker(steel, 0.5));
        }
    });
    contour(cr, blade, 3);
}

void stave(cairo_t* cr, const Line& bow, double wide, Color wood, Color gold) {
    // Cuts out a stretch by fractions of the point count, not of the length, and includes both
    // ends. With 101 points, 0.1 to 0.135 gives indices 10 to 13. The bow must not be empty and
    // needs many points, or a short stretch shrinks to a single one.
    const auto part = [&](double from, double to) {
        const auto at = [&](double t) { return static_cast<std::ptrdiff_t>(t * static_cast<double>(bow.size() - 1)); };
        return Line(bow.begin() + at(from), bow.begin() + at(to) + 1);
    };
    const double inner = wide * 0.64;
    rod(cr, bow, wide, inner, darker(wood, 0.3));
    wire(cr, moved(bow, -inner * 0.14, 0), inner * 0.66, wood);
    for (const auto& [from, to] : {std::pair{0.06, 0.2}, {0.24, 0.42}, {0.6, 0.76}, {0.8, 0.94}})
        stroke(cr, moved(part(from, to), -inner * 0.24, 0), inner * 0.24, lighter(wood, 0.75));
    for (const double t : {0.1, 0.22, 0.4, 0.58, 0.78, 0.9}) rod(cr, part(t, t + 0.035), wide + 1.5, inner + 1, gold);
    // The grip comes after the gold and fits between the bands that end at 0.435 and begin at
    // 0.58. Five dark wraps then cross it.
    rod(cr, part(0.44, 0.56), wide + 1, inner + 0.6, rgb(0x4a2c24));
    for (double t = 0.45; t < 0.55; t += 0.022) wire(cr, part(t, t + 0.008), inner + 0.6, rgb(0x2a1614));
    for (const Point& end : {bow.front(), bow.back()}) bead(cr, end.x, end.y, wide * 0.46, kPaper);
}

Glaze bound(Color wood, Color binding) {
    return [=](const Spot& spot) {
        // The fraction within one of eleven repeats along the shaft. Its first tenth is binding
        // with an ink rim on both sides; the rest is wood. So along = 0.005 gives 0.055, binding,
        // and along = 0.5 gives 0.5, wood.
        const double at = spot.along * 11 - std::floor(spot.along * 11);
        if (at < 0.1) return at < 0.018 || at > 0.082 ? kInk : binding;
        return std::abs(std::sin(spot.around * 19 + spot.along * 5)) < 0.16 ? darker(wood, 0.3) : wood;
    };
}

void arrow(cairo_t* cr, Point hit, Point end, Color feathers) {
    // A unit vector along the shaft, so `hit` and `end` must differ.
    const double length = std::hypot(end.x - hit.x, end.y - hit.y), x = (end.x - hit.x) / length,
                 y = (end.y - hit.y) / length;
    disc(cr, hit.x, hit.y, 4.6, kInk);
    rod(cr, {hit, end}, 6.4, 3.4, rgb(0xc89a60));
    // For a shaft from 0, 0 to 100, 0, side 1 runs through 78, 0 and 90, 4 to 105, 5. Side -1
    // mirrors it.
    for (const double side : {-1.0, 1.0})
        feather(cr,
                {{end.x - x * 22, end.y - y * 22},
                 {end.x - x * 10 - y * side * 4, end.y - y * 10 + x * side * 4},
                 {end.x + x * 5 - y * side * 5, end.y + y * 5 + x * side * 5}},
                8, feathers, darker(feathers, 0.3));
}

void spearHead(cairo_t* cr, const Stance& at, Color steel) {
    Line blade;
    for (const Point& p : closedCurve({{-5, 2, sharp}, {-12, -26}, {0, -72, sharp}, {12, -26}, {5, 2, sharp}}))
        blade.push_back(at(p.x, p.y, 0));
    cel(cr, blade, steel, {0, {}, 2.8});
    within(cr, blade, [&] {
        // Ground to a ridge: one side takes the light. Its edges have met other blades.
        fill(cr, {at(0, -76, 0), at(20, -76, 0), at(20, 6, 0), at(0, 6, 0)}, darker(steel, 0.42));
        fill(cr, {at(-5, -16, 0), at(-1.6, -60, 0), at(-1.6, -6, 0)}, lighter(steel, 0.9));
        fill(cr, {at(5, -10, 0), at(9, -26, 0), at(2, -56, 0), at(5, -26, 0)}, darker(steel, 0.16));
        stroke(cr, {at(0, -70, 0), at(0, 0, 0)}, 1.8 * at.size, darker(steel, 0.6));
        // The notch's base lies outside the blade at 1.25 x and its point inside at 0.72 x, so
        // only the point bites into the steel.
        for (const auto& [x, y] : {std::pair{-11.5, -30.0}, {10.5, -38.0}, {-7.5, -48.0}})
            fill(cr, {at(x * 1.25, y - 3, 0), at(x * 0.72, y + 1, 0), at(x * 1.25, y + 3, 0)}, kInk);
    });
    contour(cr, blade, 2.6);
    cel(cr, {at(-6, 10, 0), at(-7, -3, 0), at(7, -3, 0), at(6, 10, 0)}, kGold, {3, {1, 1, 1, 0.9}, 2.2});
    for (const double x : {-12.0, 0.0, 12.0})
        lock(cr, {at(0, 2, 0), at(x, 18, 0), at(x * 1.4, 42, 0)}, 11 * at.size, rgb(0xc8302a), 0);
}

void halberdHead(cairo_t* cr, const Stance& at, Color steel) {
    // Paints the piece and also returns its placed outline, which `within` then uses to hold the
    // shading to that same shape.
    const auto piece = [&](const Line& shape) {
        Line line;
        for (Point p : closedCurve(shape)) line.push_back(at(p.x, p.y, 0));
        cel(cr, line, steel, {4, {1, 1, 1, 0.9}, 2.6});
        return line;
    };
    for (const double side : {-1.0, 1.0}) {
        within(
            cr,
            piece({{side * 4, -16, sharp},
                   {side * 16, -20},
                   {side * 20, -38, sharp},
                   {side * 34, -20},
                   {side * 33, 4},
                   {side * 20, 22, sharp},
                   {side * 16, 2},
                   {side * 4, -4, sharp}}),
            [&] {
                // The ground edge of the crescent.
                wire(cr,
                     curve({at(side * 20, -40, 0), at(side * 33, -20, 0), at(side * 32, 4, 0), at(side * 20, 24, 0)}),
                     6 * at.size, lighter(steel, 0.8));
                stroke(cr,
                       curve({at(side * 19, -34, 0), at(side * 29, -18, 0), at(side * 28, 3, 0), at(side * 20, 17, 0)}),
                       1.5 * at.size, darker(steel, 0.45));
            });
    }
    within(cr, piece({{-5, 0, sharp}, {-9, -30}, {0, -66, sharp}, {9, -30}, {5, 0, sharp}}), [&] {
        fill(cr, {at(0, -68, 0), at(14, -68, 0), at(14, 4, 0), at(0, 4, 0)}, darker(steel, 0.4));
        stroke(cr, {at(0, -62, 0), at(0, 0, 0)}, 1.6 * at.size, darker(steel, 0.6));
    });
    cel(cr, {at(-7, 8, 0), at(-8, -6, 0), at(8, -6, 0), at(7, 8, 0)}, kGold, {3, {1, 1, 1, 0.9}, 2.2});
}

}  // namespace art::inked
