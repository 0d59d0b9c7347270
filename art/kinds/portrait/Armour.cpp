/*
 * Paints and models war gear in two ways. Some functions draw flat with cairo, for the sheet that
 * a figure wears or straight onto the picture; others add meshes to a Clay, each with a colour or
 * a function that finds the colour of a spot. The shoulder and arm pieces share one such pattern,
 * laced, which turns a count of rows and plates into a colour, while the helmet has its own. The
 * colour functions copy what they use, so they do not depend on the locals of the call that made
 * them.
 */
#include "Armour.h"

#include <algorithm>
#include <cmath>
#include <tuple>

namespace art::inked {
namespace {

/// The colour of iron plates in a row, laced and bound at the hem: how many rows and plates lie before this place.
Color laced(double row, double around, Color metal, Color edge) {
    // The whole part only says which plate this is; the fraction is the place within it. Row 2.3
    // and around 5.5 give 0.3 and 0.5, the middle of a plate at the height of its lace. Taking the
    // floor keeps this right below zero as well.
    row -= std::floor(row);
    const double column = around - std::floor(around), aside = std::abs(column - 0.5);
    // Ink goes first, as the seam above the hem reaches from 0.715 to 0.765 and so into the range
    // of the next test.
    if (row < 0.05 || std::abs(row - 0.74) < 0.025) return kInk;
    if (row > 0.74) {
        // The hem is bound with leather, and each plate is riveted to it.
        const double rivet = std::hypot(aside * 1.1, (row - 0.87) * 1.5);
        return rivet < 0.09 ? lighter(edge, 0.65) : row > 0.95 ? darker(edge, 0.4) : edge;
    }
    if (aside > 0.46) return darker(metal, 0.62);
    // `aside` is 0 in the middle of a plate and 0.5 at its edges, so the lace is a narrow upright
    // band.
    if (aside < 0.085 && row > 0.26 && row < 0.56) return mix(edge, kInk, 0.15);
    // It comes out of the dark under the plate above, and its lip catches the light.
    return row > 0.64 ? lighter(metal, 0.4) : mix(metal, darker(metal, 0.5), std::clamp((0.42 - row) * 2.6, 0.0, 0.8));
}

}  // namespace

void plates(cairo_t* cr, Color metal, Color cord, double top, double low, double row) {
    const Color shade = darker(metal, 0.34), light = lighter(metal, 0.42), dark = darker(metal, 0.72);
    constexpr double wide = 13;
    int odd = 0;
    // Each row hangs over the one below it.
    for (double y = top + std::ceil((low - top) / row - 1) * row; y >= top - 1; y -= row) {
        // Every other row moves by half a plate, 6.5, so the gaps do not line up. At 1.22 rows
        // tall, each plate laps over the row beneath it.
        const double from = -150 - (odd++ % 2) * wide / 2, tall = row * 1.22;
        // This dark band is what shows through the gaps between the plates.
        fill(cr, {{-152, y}, {152, y}, {152, y + row}, {-152, y + row}}, dark);
        for (double x = from; x < 150; x += wide) {
            const Line plate = {
                {x + 0.8, y},      {x + wide - 0.8, y},    {x + wide - 0.8, y + tall - 5}, {x + wide - 4, y + tall},
                {x + 4, y + tall}, {x + 0.8, y + tall - 5}};
            fill(cr, plate, metal);
            fill(cr,
                 {{x + 0.8, y + tall - 6}, {x + wide - 0.8, y + tall - 6}, {x + wide - 4, y + tall}, {x + 4, y + tall}},
                 shade);
            fill(cr, {{x + 2, y + 2}, {x + 4.4, y + 2}, {x + 4.4, y + tall - 6}, {x + 2, y + tall - 7}}, light);
            ring(cr, plate, 1.5);
            // The upper end of the cord goes under the row above, whose plates come down about 4
            // past `y` when a row is 18.
            wire(cr, {{x + wide / 2, y + 3}, {x + wide / 2, y + 9}}, 3.2, cord);
        }
        // The next row covers most of this line, so only the top row keeps it whole.
        wire(cr, {{-152, y + 0.5}, {152, y + 0.5}}, 2.4);
    }
}

void armour(Figure& him, Color cloth, Color metal, Color cord, double top, double row) {
    him.wear(cloth, 0, [&](cairo_t* sheet) { plates(sheet, metal, cord, top, 330, row); });
}

void beastMask(cairo_t* cr, Color gold) {
    const Color shade = darker(gold, 0.42), light = lighter(gold, 0.55), red = rgb(0xd8202c);
    // Runs a drawing twice, with `at` mirroring x the second time, so each feature is written once
    // for the right half. Only places that go through `at` are mirrored.
    const auto both = [](const std::function<void(const std::function<Point(double, double, bool)>&)>& draw) {
        for (const double side : {-1.0, 1.0})
            draw([side](double x, double y, bool edged) { return Point{side * x, y, edged}; });
    };
    // Curls of the mane stand around the face.
    both([&](const auto& at) {
        for (const auto& [x, y, r] : {std::tuple{56.0, 126.0, 11.0},
                                      {64.0, 104.0, 12.0},
                                      {62.0, 80.0, 12.0},
                                      {48.0, 60.0, 12.0},
                                      {26.0, 50.0, 11.0},
                                      {42.0, 142.0, 10.0},
                                      {22.0, 152.0, 10.0}}) {
            const Point p = at(x, y, false);
            // The ink disc is 2 wider than the one over it, which leaves an outline. The face
            // comes after the curls and hides their inner parts.
            disc(cr, p.x, p.y, r + 2, kInk), disc(cr, p.x, p.y, r, shade);
            ring(cr, oval(p.x, p.y, r * 0.55, r * 0.55), 2.6, gold);
        }
    });
    cel(cr,
        closedCurve(
            {{-50, 66}, {-28, 56}, {0, 62}, {28, 56}, {50, 66}, {56, 96}, {40, 132}, {0, 148}, {-40, 132}, {-56, 96}}),
        gold, {9, {1, 1, 1, 0.8}, 3.6});
    both([&](const auto& at) {
        // Horn, brow, eye, cheek and fang.
        cel(cr,
            closedCurve({at(14, 64, true), at(24, 44, false), at(44, 32, true), at(36, 50, false), at(30, 68, true)}),
            light, {3, {}, 2.8});
        fill(cr, closedCurve({at(9, 96, true), at(22, 84, false), at(44, 84, true), at(32, 101, false)}), kInk);
        const Point eye = at(27, 92, false);
        // The glint is offset from the eye without mirroring, so both eyes catch the light on the
        // same side.
        disc(cr, eye.x, eye.y, 6, red), disc(cr, eye.x - 1.6, eye.y - 2, 1.8, kPaper);
        cel(cr,
            closedCurve({at(4, 92, true), at(12, 76, false), at(34, 68, false), at(54, 74, true), at(36, 80, false),
                         at(16, 86, false)}),
            light, {3, {}, 2.6});
        stroke(cr, curve({at(48, 100, false), at(40, 112, false), at(42, 124, false)}), 3.4, shade);
    });
    cel(cr, closedCurve({{-15, 108}, {-9, 96}, {0, 94}, {9, 96}, {15, 108}, {6, 114}, {-6, 114}}), light, {4, {}, 2.6});
    fill(cr,
         closedCurve(
             {{-38, 118, sharp}, {-18, 120}, {0, 117}, {18, 120}, {38, 118, sharp}, {26, 138}, {0, 143}, {-26, 138}}),
         rgb(0x5a1014));
    for (const double x : {-16.0, -6.0, 6.0, 16.0}) fill(cr, {{x - 4.4, 119}, {x + 4.4, 119}, {x, 126}}, kPaper);
    both([&](const auto& at) {
        fill(cr, {at(24, 118, false), at(34, 118, false), at(28, 138, false)}, kPaper);
        fill(cr, {at(12, 141, false), at(20, 139, false), at(17, 129, false)}, kPaper);
    });
    // It holds a ring between its teeth.
    ring(cr, oval(0, 146, 15, 13), 8), ring(cr, oval(0, 146, 15, 13), 4.4, gold);
}

void pauldron(Clay& clay, const Figure& him, Side side, Color metal, Color edge, double lean) {
    const Space at = him.shoulder(side);
    // `way` mirrors the offset and the lean for the other shoulder, and `s` scales the offsets
    // with the body.
    const double way = side == Side::left ? 1 : -1, s = him.body.size;
    // Four plates, each hanging over the next.
    constexpr double rim[] = {30, 41, 45, 46, 42}, tall = 19.5, top = -24;
    std::vector<Slice> slices = {{-36, 0.1, 0.1}, {-35, 12, 12}, {-31, 22, 22}};
    for (int i = 0; i < 4; ++i)
        for (const double share : {0.0, 0.35, 0.7, 0.98}) {
            // Plate i runs from rim[i] to rim[i + 1] and flares by 4.5 on the way. The first ends
            // near 43.7 and the second starts at 39.5, and this step makes the overhang. The
            // shares stop at 0.98 so that two slices never lie at the same height.
            const double r = rim[i] + (rim[i + 1] - rim[i]) * share + share * 4.5 - 1.5;
            slices.push_back({top + (i + share) * tall, r, r + 2});
        }
    slices.push_back({top + 4 * tall, 36, 38});
    slices.push_back({top + 4 * tall + 0.5, 0.1, 0.1});
    clay.add(turned(slices, 2.2), {{at.x + way * 6 * s, at.y + 2 * s}, s, 0, -5, -way * lean, at.z + 6},
             [=](const Spot& spot) {
                 if (spot.at.y < top) return spot.at.y < top - 2 ? edge : kInk;
                 return laced((spot.at.y - top) / tall, spot.around * 18, metal, edge);
             },
             40 + static_cast<int>(side), {.fold = 8, .gloss = 0.8});
}

void armPlates(Clay& clay, Space shoulder, Space elbow, double thick, Color metal, Color edge, int part) {
    // The plates stop at 0.72 of the way, which leaves the elbow free. The sleeve and its lining
    // take the same list, so the lining fits the mouth.
    const std::vector<Hang> along = {
        {shoulder, thick}, {onWay(shoulder, elbow, 0.35), thick * 1.08}, {onWay(shoulder, elbow, 0.72), thick * 0.98}};
    clay.add(sleeve(along), {}, [=](const Spot& spot) { return laced(spot.along * 4, spot.around * 18, metal, edge); },
             part, {.fold = 8, .gloss = 0.7});
    clay.add(inside(along), {}, darker(metal, 0.6), part, {.shadeAt = -2});
}

void helmet(Clay& clay, const Face& face, const Stance& head, Color metal, Color edge, Color cord, double top) {
    const auto share = [](double value) { return value - std::floor(value); };
    Mesh dome = cap(face, -27, 62, 8);
    // Its guards swell over the ears.
    for (Space& p : dome.points) {
        // The swelling is greatest at y 8 and z -4, where a point moves 8 outwards and 9 down. At
        // y -12 about 0.39 of that is left. It is worked out before p.y changes, and copysign
        // sends each side away from the middle.
        const double over = std::exp(-(p.z + 4) * (p.z + 4) / 260 - (p.y - 8) * (p.y - 8) / 420);
        p.x += std::copysign(8 * over, p.x), p.y += 9 * over;
    }
    clay.add(std::move(dome), head,
             [=](const Spot& spot) {
                 // `low` counts down from the rim's upper edge at -38: below 0 is the dome, up to
                 // 12 the rim, and beyond that the small plates.
                 const double y = spot.at.y, low = y + 38;
                 if (low < 0) {
                     // This is 0 on each of the eight ribs and 4 midway between two, so the edge
                     // colour fills a narrow band up to 0.34, with ink along its border.
                     const double rib = std::abs(share(spot.around * 8 + 0.5) - 0.5) * 8;
                     return mix(kInk, mix(edge, metal, step(rib - 0.34, 0.05)),
                                step(std::abs(rib - 0.34) - 0.05, 0.04));
                 }
                 if (low < 12) {
                     const double rivet = std::hypot((share(spot.around * 22) - 0.5) * 15, low - 6.5);
                     return mix(kInk, mix(lighter(edge, 0.5), edge, step(rivet - 2.2, 0.6)),
                                step(std::min(low, 12 - low) - 1.2, 0.8));
                 }
                 // Rows are 24 high and sixteen plates go round. At y -20, `low` is 18 and the row
                 // 0.25, so the cord shows in the columns between 0.3 and 0.6.
                 const double row = share((low - 12) / 24), column = share(spot.around * 16);
                 if (row > 0.9 || column > 0.92) return kInk;
                 return row < 0.34 && column > 0.3 && column < 0.6 ? cord : row > 0.6 ? darker(metal, 0.28) : metal;
             },
             6, {.gloss = 0.9});
    // Only the upper four slices move with `top`, so it must stay above -92 for the heights to
    // keep running downwards; -102 puts the fourth at -84.
    clay.add(turned({{top, 0.1, 0.1, -8},
                     {top + 2, 5, 5, -8},
                     {top + 12, 5, 5, -8},
                     {top + 18, 13, 14, -8},
                     {-74, 22, 24, -8},
                     {-68, 24, 27, -8}}),
             head, edge, 7, {.gloss = 1});
}

void tassel(cairo_t* cr, Point knob, double high, Color color, double wind) {
    std::vector<Strand> hairs;
    for (const double side : {-1.0, 1.0, -0.84, 0.86, -0.66, 0.7, -0.5, 0.5, -0.3, 0.34, -0.12, 0.14}) {
        const auto at = [&](double out, double down) {
            // Wind acts with the square of the fall, so hairs leave the knob unmoved and at a full
            // `high` down are blown aside by `wind` times `high`.
            return Point{knob.x + (side * out + wind * down * down) * high, knob.y + down * high};
        };
        // Outer hairs end higher, and the fmod adds up to 0.17 so that the ends look uneven. Side
        // -1 ends at 0.91 and side 0.5 at 0.94.
        hairs.push_back({{knob, at(0.37, 0.04), at(0.67, 0.37),
                          at(0.81, 1 - std::abs(side) * 0.15 + std::fmod(side * side * 0.74, 0.17))},
                         high * 0.28});
    }
    hank(cr, hairs, color);
}

}  // namespace art::inked
