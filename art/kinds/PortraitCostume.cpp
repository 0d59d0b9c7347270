#include "PortraitCostume.h"

#include <cmath>
#include <numbers>

namespace art::inked {

void lapels(cairo_t* cr, Colour trim, Colour linen, double wide) {
    for (const double side : {-1.0, 1.0}) {
        const auto band = [&](double from, double to) {
            return Line{{side * (26 + from), -22},
                        {side * (30 + from), -6},
                        {side * (2 + from) - side * 4, 62 + from},
                        {-side * 62 + side * from, 190 + from},
                        {-side * 62 + side * to, 190 + to},
                        {side * (2 + to), 62 + to},
                        {side * (30 + to), -6},
                        {side * (26 + to), -22}};
        };
        fill(cr, band(-8, 2), linen);
        fill(cr, band(0, wide), trim);
        wire(cr, curve({{side * 26, -22}, {side * 30, -6}, {-side * 2, 62}, {-side * 62, 190}}), 3);
        wire(cr,
             curve({{side * (26 + wide), -22},
                    {side * (30 + wide), -6},
                    {side * (wide + 2), 62 + wide},
                    {-side * 62 + side * wide, 190 + wide}}),
             3);
    }
    // A sash holds them.
    const Colour sash = darker(trim, 0.3);
    fill(cr, {{-160, 172}, {160, 172}, {160, 212}, {-160, 212}}, sash);
    for (const double y : {184.0, 198.0}) stroke(cr, {{-120, y}, {120, y + 3}}, 2, darker(sash, 0.4));
    for (const double y : {172.0, 212.0}) wire(cr, {{-160, y}, {160, y}}, 3.4);
}

void plates(cairo_t* cr, Colour metal, Colour cord, double top, double low, double row) {
    for (double y = top; y < low; y += row) {
        fill(cr, {{-150, y}, {150, y}, {150, y + row}, {-150, y + row}}, metal);
        fill(cr, {{-150, y + row * 0.62}, {150, y + row * 0.62}, {150, y + row}, {-150, y + row}}, darker(metal, 0.28));
        for (double x = -150; x < 150; x += 13) wire(cr, {{x, y}, {x, y + row}}, 1.4, darker(metal, 0.6));
        for (double x = -143.5; x < 150; x += 13) wire(cr, {{x, y + 3}, {x, y + 8}}, 3, cord);
        wire(cr, {{-150, y}, {150, y}}, 2.2);
    }
}

void halberdHead(cairo_t* cr, const Stance& at, Colour steel) {
    const auto piece = [&](const Line& shape) {
        Line line;
        for (Point p : closedCurve(shape)) line.push_back(at(p.x, p.y, 0));
        cel(cr, line, steel, {4, {1, 1, 1, 0.9}, 2.6});
    };
    for (const double side : {-1.0, 1.0}) {
        piece({{side * 4, -16, sharp},
               {side * 16, -20},
               {side * 20, -38, sharp},
               {side * 34, -20},
               {side * 33, 4},
               {side * 20, 22, sharp},
               {side * 16, 2},
               {side * 4, -4, sharp}});
    }
    piece({{-5, 0, sharp}, {-9, -30}, {0, -66, sharp}, {9, -30}, {5, 0, sharp}});
}

void spearHead(cairo_t* cr, const Stance& at, Colour steel) {
    Line blade;
    for (const Point& p : closedCurve({{-5, 2, sharp}, {-12, -26}, {0, -72, sharp}, {12, -26}, {5, 2, sharp}}))
        blade.push_back(at(p.x, p.y, 0));
    cel(cr, blade, steel, {5, {1, 1, 1, 0.9}, 2.8});
    for (const double x : {-12.0, 0.0, 12.0})
        lock(cr, {at(0, 2, 0), at(x, 18, 0), at(x * 1.4, 42, 0)}, 11 * at.size, rgb(0xc8302a), 0);
}

void beastMask(cairo_t* cr, Colour gold) {
    cel(cr,
        closedCurve({{-52, 60, sharp},
                     {-30, 52},
                     {0, 60},
                     {30, 52},
                     {52, 60, sharp},
                     {58, 96},
                     {40, 132},
                     {0, 150},
                     {-40, 132},
                     {-58, 96}}),
        gold, {8, {}, 4});
    for (const double side : {-1.0, 1.0}) {
        fill(cr, closedCurve({{side * 10, 92, sharp}, {side * 26, 78}, {side * 44, 82, sharp}, {side * 28, 96}}), kInk);
        disc(cr, side * 28, 87, 5, rgb(0xd8202c));
        stroke(cr, curve({{side * 6, 78}, {side * 24, 66}, {side * 48, 70}}), 7);
    }
    fill(cr, closedCurve({{-12, 104}, {0, 98}, {12, 104}, {0, 114}}), kInk);
    fill(cr, closedCurve({{-34, 122, sharp}, {0, 116}, {34, 122, sharp}, {0, 134}}), rgb(0x6a1418));
    for (const double x : {-24.0, -10.0, 10.0, 24.0}) fill(cr, {{x - 5, 119}, {x + 5, 119}, {x, 131}}, kPaper);
}

Glaze onBack(Colour base, const std::function<void(cairo_t*)>& back) {
    const Glaze front = painted({-150, -40, 150, 330}, 3, back, [base](const Spot&) { return base; });
    return [front](const Spot& spot) { return front({{-spot.at.x, spot.at.y, -spot.at.z}, spot.along, spot.around}); };
}

void pauldron(Clay& clay, const Figure& him, Side side, Colour metal, Colour edge, double lean) {
    const Space at = him.shoulder(side);
    const double way = side == Side::left ? 1 : -1, s = him.body.size;
    clay.add(turned({{-34, 0.1, 0.1},
                     {-33, 14, 14},
                     {-22, 33, 34},
                     {0, 42, 44},
                     {24, 44, 46},
                     {46, 41, 43},
                     {54, 36, 38},
                     {55, 0.1, 0.1}},
                    2.2),
             {{at.x + way * 6 * s, at.y + 2 * s}, s, 0, 12, -way * lean, at.z + 6},
             [=](const Spot& spot) {
                 // Four plates, each with its own hem.
                 const double row = spot.along * 4.6 - std::floor(spot.along * 4.6);
                 return row < 0.07 ? kInk : row < 0.24 ? edge : metal;
             },
             40 + static_cast<int>(side), {.fold = 8, .gloss = 0.7});
}

Glaze combed(Colour hair) {
    const Colour shine = mix(lighter(hair, 0.24), rgb(0x7a86c0), 0.16), deep = darker(hair, 0.45);
    return [=](const Spot& spot) {
        const double way = std::atan2(spot.at.x, -spot.at.z - 14 + spot.at.y * 0.3) * 17;
        const double strand = std::sin(way) + 0.6 * std::sin(way * 2.7);
        const Colour lock = mix(hair, deep, std::clamp((std::abs(std::sin(way * 1.35 + 0.7)) - 0.985) * 90, 0.0, 1.0));
        // The light runs round the head as a ring that every strand breaks.
        const double ring = std::abs(spot.at.y + 56 - spot.at.z * 0.12 + strand * 1.6) - 2.6 - strand * 1.5;
        return mix(lock, shine, std::clamp(0.5 - ring * 0.8, 0.0, 1.0));
    };
}

Mesh loop(const Space& middle, double rx, double ry, double thick) {
    std::vector<Knot> knots;
    for (int i = 0; i <= 12; ++i) {
        const double a = i * std::numbers::pi / 6 + std::numbers::pi / 2;
        knots.push_back({{middle.x + std::cos(a) * rx, middle.y + std::sin(a) * ry, middle.z}, thick});
    }
    return tube(knots, 1, 14);
}

}  // namespace art::inked
