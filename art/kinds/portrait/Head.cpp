/*
 * Models a head from profile curves, paints its face and makes shells for hair and caps that fit
 * it. Three tracks give the breadth, front and back of the skull at each height; skull() turns
 * them into a mesh and adds the relief of the features, while shell() reads the same tracks and
 * stands off from them. The face is drawn flat in layers and becomes the skin's glaze in
 * addHead(), which also blends in the hair and adds the ears. Heights grow downwards from the
 * crown at -71 to the chin at 68, so features painted and modelled must agree in these numbers.
 */
#include "Head.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace art::inked {
namespace {

using Track = std::vector<std::pair<double, double>>;

/// A smooth line through places and their values.
double along(const Track& track, double at) {
    const int last = static_cast<int>(track.size()) - 1;
    // Outside its range a track keeps its end value. The search below relies on this, and on
    // places that strictly rise; two equal ones would also divide by zero.
    if (at <= track[0].first) return track[0].second;
    if (at >= track[last].first) return track[last].second;
    int i = 0;
    while (track[i + 1].first < at) ++i;
    // The slope at a point is that of the chord between its neighbours; the first and last points
    // use their one neighbour.
    const auto slope = [&](int k) {
        const auto &a = track[std::max(0, k - 1)], &b = track[std::min(last, k + 1)];
        return (b.second - a.second) / (b.first - a.first);
    };
    const auto &a = track[i], &b = track[i + 1];
    const double span = b.first - a.first, t = (at - a.first) / span, u = 1 - t;
    // A cubic that passes through both points with the slopes found there. Neighbouring spans
    // share the slope at their common point, so no crease shows in the skin.
    return (1 + 2 * t) * u * u * a.second + t * u * u * span * slope(i) + t * t * (3 - 2 * t) * b.second -
           t * t * u * span * slope(i + 1);
}

// A soft mound of height 1 in the middle, which falls to about 0.37 at a distance of rx or ry and
// never quite reaches 0.
double bump(double x, double y, double rx, double ry) {
    return std::exp(-(x * x) / (rx * rx) - (y * y) / (ry * ry));
}

/// 1 up to the twenties, 0 from the forties on.
double youth(const Face& f) {
    // An age of 0.25 gives 1, 0.5 gives 0.5 and 0.75 gives 0.
    return std::clamp(1.5 - f.age * 2, 0.0, 1.0);
}

// Lengthens what lies below height 0 and leaves the part above alone, so the crown keeps its
// shape. addHead() divides by the same factor to find the painted place again.
double stretched(const Face& f, double y) {
    return y > 0 ? y * f.tall : y;
}

// Half the breadth, and the depth of the front and back outlines, each as a track over the height.
struct Skull {
    Track width, front, back;
};

// The face's measures take over from each other on the way down: width acts from 0 to 27, the jaw
// from 27 to 51 and the chin from 51 to 65, with mixed factors at 27 and 51 so that a broad jaw
// does not leave a step. Youth narrows a man's jaw by up to 7 and his chin by up to 14 hundredths.
Skull skullOf(const Face& f) {
    const double young = youth(f), w = f.width, j = f.jaw * (f.woman ? 0.92 : 1 - 0.07 * young),
                 c = f.chin * (f.woman ? 0.8 : 1 - 0.14 * young);
    const double fat = f.cheek;
    return {{{-71, 0},
             {-68, 15},
             {-62, 26},
             {-52, 35},
             {-36, 41},
             {-18, 42.5},
             {0, 41 * w},
             {14, 39.5 * w + fat * 2},
             {27, (36.5 + fat * 5) * w * (0.4 + 0.6 * j)},
             {40, (33 + fat * 6) * j},
             {51, (25.5 + fat * 6) * (j + c) / 2},
             {60, (17 + fat * 5) * c},
             {65, (11.5 + fat * 4) * c},
             {67, 7},
             {68, 0}},
            {{-71, 2},
             {-68, 17},
             {-62, 27},
             {-52, 37},
             {-36, 45},
             {-18, 48},
             {-9, 48.5},
             {0, 45},
             {14, 45.5},
             {30, 47},
             {42, 47},
             {51, 46.5},
             {60, 46},
             {65, 43},
             {68, 36}},
            {{-71, -6},
             {-68, -26},
             {-62, -40},
             {-52, -53},
             {-36, -59},
             {-18, -61},
             {0, -57},
             {14, -47},
             {27, -30},
             {40, -6},
             {51, 13},
             {60, 25},
             {65, 30},
             {68, 34}}};
}

/// What stands out from the front of the skull: nose, brows, lips and chin.
double relief(const Face& f, double x, double y) {
    // Both halves of the face are alike, so one side is enough.
    x = std::abs(x);
    const double big = f.nose * (f.woman ? 0.78 : 1 - 0.12 * youth(f));
    static const Track ridge = {{-14, 0},   {-6, 2},  {2, 6},  {12, 11.5}, {19, 16},
                                {22.5, 17}, {26, 12}, {29, 3}, {32, 0}};
    static const Track breadth = {{-14, 5}, {2, 5.5}, {12, 7.5}, {20, 10}, {30, 10}};
    // This is 1 at the nose's edge. A nose of half size is still 0.85 as broad, so at height 20
    // its edge moves from 10 to 8.5.
    const double across = x / (along(breadth, y) * (0.7 + 0.3 * big));
    // The hook is a hump round height 5. Its bounds cut it where little is left of it: at -10 the
    // exponential is about 0.04.
    const double line = along(ridge, y) + f.hook * (y > -10 && y < 26 ? 5 * std::exp(-(y - 5) * (y - 5) / 70) : 0);
    // The floor at 0 ends the nose at its edge; a negative base has no real power here.
    double z = line * big * std::pow(std::max(0.0, 1 - across * across), 1.3);
    z += 5 * big * bump(x - 8.5 * big, y - 23, 4, 4);
    z -= 5.5 * bump(x - 18, y + 1, 11, 8);
    z += (f.woman ? 1 : 3.5) * f.brow * bump(x - 15, y + 11.5, 13, 5);
    z += (2.5 + f.cheek) * bump(x - 27, y - 14, 10, 9);
    // Only a negative cheek sinks in here: at -0.5 the hollow is 3 deep at its middle. A positive
    // one adds to the bone above instead.
    z -= std::max(0.0, -f.cheek) * 6 * bump(x - 25, y - 32, 9, 12);
    // Two mounds with a narrow groove between them form the lips; paintMouth() sets the mouth's
    // line at the same height, 41.5.
    z += 3.2 * bump(x, y - 37.5, 12, 3.6) - 2 * bump(x, y - 41.5, 14, 1.6) + 3.6 * bump(x, y - 46, 10, 3.4);
    z += (f.woman ? 3 : 4.5) * bump(x, y - 60, 11, 6);
    return z;
}

// Goes round the head row by row, crown first, pushing the points in the order of rows and columns
// that the mesh's size announces. The outline comes from the tracks, the features from relief().
Mesh skull(const Face& face) {
    constexpr int rows = 110, columns = 120;
    const Skull line = skullOf(face);
    Mesh mesh{rows, columns, {}, {}};
    for (int r = 0; r < rows; ++r) {
        // Rows stand closer at the crown and under the chin, where the skin runs flat.
        const double t = static_cast<double>(r) / (rows - 1);
        // The ends come out exactly on the tracks' ends: -1.5 - 69.5 = -71 and -1.5 + 69.5 = 68.
        const double y =
            -1.5 - 69.5 * std::cos(t * std::numbers::pi) * (0.82 + 0.18 * std::abs(std::cos(t * std::numbers::pi)));
        const double w = along(line.width, y), front = along(line.front, y), back = along(line.back, y);
        const double middle = std::clamp(0.0, back + 4, front - 4);
        // An open mouth takes the chin down with it.
        const double open = std::clamp((y - 38) / 18, 0.0, 1.0), fallen = face.mouth * 9 * open * open * (3 - 2 * open);
        for (int c = 0; c < columns; ++c) {
            // More columns over the face than over the back of the head.
            const double even = 2 * std::numbers::pi * c / columns - std::numbers::pi;
            // Angle 0 is the front. The sine draws columns towards it: there a step is 0.55 of an
            // even one, behind it is 1.45.
            const double a = even - 0.45 * std::sin(even);
            const double s = std::sin(a), k = std::cos(a);
            // A power a little below 1 makes the cross-section slightly squarer than an ellipse.
            // Sine and cosine go in without their signs, which are put back afterwards.
            const double n = 2 / 2.25;
            const double x = std::copysign(std::pow(std::abs(s), n), s) * w, deep = std::pow(std::abs(k), n);
            double z = k > 0 ? middle + (front - middle) * deep : middle + (back - middle) * deep;
            // The relief is full where the cosine exceeds about 0.45 and gone at the sides, so the
            // features do not wrap round to the ears.
            const double fade = std::clamp(k * 2.2, 0.0, 1.0);
            const double low = stretched(face, y) + fallen;
            const double raised = fade > 0 ? fade * relief(face, x, y) : 0;
            // A twin of each point with only part of the relief: 0.1 of it for a woman, 0.55 for a
            // man at age 0.5. Both lists must grow together, one entry for each point.
            mesh.lit.push_back({x, low, z + raised * (face.woman ? 0.1 : 0.4 + 0.3 * face.age)});
            mesh.points.push_back({x, low, z + raised});
        }
    }
    return mesh;
}

// ---- What is painted on the skin, seen from the front.

void paintEye(cairo_t* cr, const Face& f, double side) {
    // The wink scales one eye alone, that on the negative side, at the picture's left.
    const double open = f.open * (side < 0 ? f.wink : 1);
    // The young have large eyes.
    const double young = youth(f), in = 9.5 - young * 0.5, out = (f.woman ? 31.5 : 30) + young,
                 rise = f.woman ? 3.5 : 2.6;
    // Mirrors x for the other eye and turns the eye about x 18: a tilt of 1 raises a point at 31
    // by 2.08 and lowers the inner corner a little.
    const auto at = [&](double x, double y) { return Point{side * x, y - f.tilt * (x - 18) * 0.16}; };
    // Widening the eye beyond 1 raises the upper lid, but the lower one stops there. A full smile
    // pushes the lower lid up to half its depth.
    const double high = (f.woman ? 9 : 6.2) * (1 + 0.14 * young) * open,
                 low = (f.woman ? 4.2 : 3.1) * std::min(1.0, open) * (1 - 0.5 * std::max(0.0, f.smile));
    const Color lash = kInk, crease = darker(f.skin, 0.62);
    // Below this the eye counts as shut and gets only lines. Each branch returns, so that no white
    // or iris is painted under a closed lid.
    if (open < 0.12) {
        if (f.smile > 0.7) {
            // Shut by laughter: the lower lid pushes it up.
            stroke(cr, curve({at(in - 1, 4), at(15, -2.4), at(22, -3), at(out + 3, 3.4)}), f.woman ? 5 : 4, lash);
            stroke(cr, curve({at(in + 3, 7.5), at(20, 6.4), at(out - 2, 7)}), 1.6, crease);
            return;
        }
        const double sag = f.woman ? 4.5 : 3.5;
        stroke(cr, curve({at(in - 1, 1), at(17, sag), at(25, sag - 1), at(out + 2, -rise)}), f.woman ? 4 : 3.4, lash);
        if (f.woman)
            for (const double x : {22.0, 26.0, 30.0}) stroke(cr, {at(x, sag - 1.5), at(x + 3, sag + 3)}, 1.8, lash);
        stroke(cr, curve({at(in + 2, -6), at(19, -8), at(out, -5)}), 1.5, crease);
        return;
    }
    // A man's lid runs straighter and cuts the iris.
    const double arch = f.woman ? 1 : 0.84;
    const Line upper = curve({at(in, 3), at(14.5, 2 - high * 0.8), at(21, 1.2 - high * arch),
                              at(27, 0.2 - high * 0.72 * arch), at(out, -rise)});
    const Line lower = curve({at(in, 3), at(16, 2 + low), at(23, 1.4 + low), at(out, -rise)});
    const Line white = strip(upper, lower);
    fill(cr, white, rgb(0xfaf2e6));
    // The iris is drawn whole and clipped to the white, so the lids cut it off by themselves.
    within(cr, white, [&] {
        // The look is added without the side's sign, so that both eyes move the same way. The
        // highlights also stay at the upper left in both.
        const double r = (f.woman ? 6.8 : 5.4) * (1 + 0.12 * young) * f.pupil, x = side * 19.8 + f.lookX * 6,
                     y = -0.9 + f.lookY * 3.4;
        disc(cr, x, y, r, kInk);
        disc(cr, x, y + 0.5, r - 1.1, darker(f.iris, 0.25));
        // The light falls through the iris and gathers on its far side.
        fill(cr, oval(x + 0.5, y + r * 0.42, r * 0.72, r * 0.46), lighter(f.iris, 0.3));
        disc(cr, x, y - 0.2, r * 0.42, kInk);
        stroke(cr, moved(upper, 0, 1.8), 3.4, rgb(0x3a2030).alpha(0.4));
        disc(cr, x - r * 0.36, y - r * 0.34, r * 0.32, {1, 1, 1});
        disc(cr, x + r * 0.42, y + r * 0.42, r * 0.15, {1, 1, 1, 0.9});
    });
    // The lid is the face's strongest line; it runs on past the corner.
    const double tail = f.woman ? 5 : 1.5;
    // Drawn after the white, and partly over its edge, to cover the seam between eye and skin.
    Line lid = curve({at(in - 1.5, 4), at(14, 1.4 - high * 0.8), at(21, 0.4 - high * arch),
                      at(27.5, -0.7 - high * 0.7 * arch), at(out + tail, -rise - (f.woman ? 3 : 0))});
    // The line thins as the eye closes: half open it has 0.8 of its breadth, and it is full from
    // about 0.83 on.
    stroke(cr, lid, (f.woman ? 4.4 : 4) * std::min(1.0, 0.5 + 0.6 * open));
    stroke(cr, curve({at(17, 2.4 + low), at(24, 1.6 + low), at(out, -rise + 1)}), 1.6, darker(f.skin, 0.75));
    stroke(cr, curve({at(in + 2, -high - 0.5), at(20, -high - 3.6), at(out, -high * 0.5 - 4)}), 1.5, crease);
    if (f.age > 0.6)
        for (const double drop : {5.0, 8.5})
            stroke(cr, curve({at(13, 3 + drop), at(21, 4.5 + drop), at(28, 1 + drop)}), 1.3, crease.alpha(0.8));
    if (f.age > 0.45)
        for (const double y : {-1.0, 3.0})
            stroke(cr, {at(out + 3, y * 0.5 - 1), at(out + 8, y * 1.4 - 1)}, 1.3, crease);
}

void paintBrow(cairo_t* cr, const Face& f, double side) {
    const auto at = [&](double x, double y) { return Point{side * x, y}; };
    // Thickness follows the brow's measure, and a young man loses up to 1.2 of the 6.2. Raising
    // lifts both brows, the arch only that at the picture's right.
    const double thick = (f.woman ? 2.6 : 6.2 - 1.2 * youth(f)) * f.brow,
                 base = -12.5 - (f.raise + (side > 0 ? f.arch : 0)) * 5 - (f.woman ? 2 : 0);
    // A positive slant gives a frown: for a man at slant 1, with nothing raised, the inner end
    // sinks to -7.5 and the outer rises to -18.5.
    const double in = base + f.slant * 5, out = base - f.slant * 4 - (f.woman ? 0 : 2);
    // Broadest beyond the middle, then it runs out like a blade.
    const Line shape = closedCurve({{side * 6.5, in + thick * 0.4, sharp},
                                    {side * 7.5, in - thick * 0.4, sharp},
                                    at(23, in * 0.4 + out * 0.6 - thick * 0.75 - 1.4),
                                    {side * 36.5, out + 1, sharp},
                                    at(23, in * 0.4 + out * 0.6 + thick * 0.25 - 0.6)});
    // Old hair is painted in its own colour and needs a thin outline to stand out from the skin;
    // younger brows are darkened instead.
    fill(cr, shape, f.age > 0.75 ? f.hair : darker(f.hair, 0.3));
    if (f.age > 0.75) contour(cr, shape, 1.2);
}

void paintNose(cairo_t* cr, const Face& f) {
    const Color line = darker(f.skin, 0.8);
    // The nostrils move outwards with the size of the nose, much as relief() broadens it, so that
    // they stay under its wings.
    const double big = f.nose * (f.woman ? 0.8 : 1 - 0.12 * youth(f));
    for (const double side : {-1.0, 1.0}) {
        const auto at = [&](double x, double y) { return Point{side * x * big, y}; };
        stroke(cr, curve({at(2.4, 27), at(5.2, 25.4), at(8, 26.6)}), f.woman ? 1.8 : 2.6, line);
        if (!f.woman) stroke(cr, curve({at(9.5, 18), at(12.5, 22), at(10, 27)}), 2, line);
    }
}

void paintMouth(cairo_t* cr, const Face& f) {
    const double half = ((f.woman ? 10.5 : 14) + f.smile * 1.5 + f.mouth * 3) * f.wide, y = 41.5;
    // A smile lifts both corners, by 3.4 at full strength; the smirk lifts the one at the
    // picture's right by up to 4 more. Negative values pull them down.
    const double left = y - f.smile * 3.4, right = left - f.smirk * 4;
    const Color line = darker(f.skin, 0.85);
    // Lips without opacity mean that no colour was chosen, and one is mixed from the skin.
    const Color lip = f.lips.a > 0 ? f.lips : mix(f.skin, rgb(0x9a4838), f.woman ? 0.6 : 0.38);
    const double drop = f.mouth * 17;
    // A mouth open by less than this is drawn closed, with both lips and the line between them.
    // Above it the lips surround a gap that deepens by 17 for each unit.
    if (f.mouth < 0.08) {
        fill(cr,
             closedCurve({{-half + 2, left, sharp},
                          {-5, y - 3.6},
                          {0, y - 2.5},
                          {5, y - 3.6},
                          {half - 2, right, sharp},
                          {0, y + 1}}),
             lip.alpha(f.woman ? 1 : 0.75));
        fill(cr,
             closedCurve({{-half + 3, left + 0.4, sharp},
                          {0, y + 0.6},
                          {half - 3, right + 0.4, sharp},
                          {5, y + 5.6},
                          {-5, y + 5.6}}),
             lighter(lip, f.woman ? 0.14 : 0.05).alpha(f.woman ? 1 : 0.75));
        stroke(cr, curve({{-4.5, y + 3.2}, {-1, y + 3.8}, {3, y + 3.3}}), f.woman ? 1.6 : 1.2,
               lighter(lip, 0.7).alpha(0.8));
        stroke(cr, curve({{-half, left}, {-6, y + 0.6}, {0, y + 0.1}, {6, y + 0.6}, {half, right}}), f.woman ? 2 : 2.9,
               line);
        if (!f.woman) stroke(cr, curve({{-6, y + 8.5}, {0, y + 9.3}, {6, y + 8.5}}), 1.8, darker(f.skin, 0.5));
        return;
    }
    const Line gap = closedCurve({{-half, left, sharp},
                                  {-6, y - 2.2 - drop * 0.12},
                                  {0, y - 1.4 - drop * 0.1},
                                  {6, y - 2.2 - drop * 0.12},
                                  {half, right, sharp},
                                  {half * 0.62, y + drop * 0.75},
                                  {0, y + drop},
                                  {-half * 0.62, y + drop * 0.75}});
    // The upper lip rises with the mouth, unless a moustache covers it.
    const double lift = f.beard > 0 ? 0 : drop * 0.15;
    const Line around = closedCurve({{-half - 1, left, sharp},
                                     {-6, y - 5.5 - lift},
                                     {0, y - 4 - lift},
                                     {6, y - 5.5 - lift},
                                     {half + 1, right, sharp},
                                     {half * 0.66, y + drop * 0.8 + 3.4},
                                     {0, y + drop + 4.6},
                                     {-half * 0.66, y + drop * 0.8 + 3.4}});
    fill(cr, around, lip.alpha(f.woman ? 1 : 0.8));
    fill(cr, gap, rgb(0x561418));
    // Tongue and teeth are larger than the opening and are cut to it, so their outer edges need
    // not follow the lips. The lips lie beneath, and the outline comes last to cover the cut.
    within(cr, gap, [&] {
        fill(cr, closedCurve({{-9, y + drop + 3}, {0, y + drop * 0.62}, {9, y + drop + 3}}), rgb(0xb8504a));
        fill(cr,
             closedCurve({{-half, y - 14, sharp},
                          {half, y - 14, sharp},
                          {half - 1, right + 1.5},
                          {0, y + 1.4},
                          {-half + 1, left + 1.5}}),
             rgb(0xf8f0e0));
        // A roar bares the lower ones too.
        if (f.smile < 0 && f.mouth > 0.9) {
            fill(cr,
                 closedCurve({{-half * 0.6, y + drop * 0.8, sharp},
                              {0, y + drop * 0.84},
                              {half * 0.6, y + drop * 0.8, sharp},
                              {half * 0.5, y + drop + 3},
                              {-half * 0.5, y + drop + 3}}),
                 rgb(0xe8dcc8));
            for (const double x : {-0.36, -0.12, 0.12, 0.36})
                stroke(cr, {{half * x, y + drop * 0.8}, {half * x, y + drop + 2}}, 1, rgb(0x8a6a5a));
        }
        for (const double x : {-0.62, -0.36, -0.12, 0.12, 0.36, 0.62})
            stroke(cr, {{half * x, y - 6}, {half * x, y + 1}}, 0.9, rgb(0xb8a890));
    });
    contour(cr, gap, 2.2);
}

/// The beard where it grows; it leaves the lips free.
void paintBeard(cairo_t* cr, const Face& f) {
    if (f.beard <= 0) return;
    // The beard's measure raises its edge on the cheeks: at 1 this is 18, at 0.5 it is 26.
    const double low = 34 - 16 * f.beard, drop = f.mouth * 15;
    // The outline runs down to 90, past the lower end of the painted sheet at 88, so that no bare
    // strip is left under the chin.
    const Line area = closedCurve({{-56, -10, sharp},
                                   {-42, -8},
                                   {-37, 8},
                                   {-31, low + 4},
                                   {-20, 33},
                                   {-14, 31.5},
                                   {-5, 31},
                                   {0, 33},
                                   {5, 31},
                                   {14, 31.5},
                                   {20, 33},
                                   {31, low + 4},
                                   {37, 8},
                                   {42, -8},
                                   {56, -10, sharp},
                                   {56, 90, sharp},
                                   {-56, 90, sharp}});
    fill(cr, area, f.hair);
    // It thins out towards the cheeks, and shines where it is combed down.
    for (const double side : {-1.0, 1.0})
        for (int i = 0; i < 9; ++i) {
            // Short hairs follow the cheek's edge outwards from x 19 to 36 and stand over it,
            // which breaks up the hard border of the filled shape.
            const double t = i / 8.0, x = side * (19 + t * 17),
                         y = 33 + (low + 2 - 33) * std::min(1.0, t * 1.5) - t * 4;
            stroke(cr, {{x, y + 6}, {x - side * 1.5, y}, {x - side * 1, y - 4 - i % 3}}, 1.9, f.hair);
        }
    within(cr, area, [&] {
        // Lighter strands would hardly show on pale hair, so there they are darker.
        const Color shine = f.hair.r > 0.6 ? darker(f.hair, 0.3) : lighter(f.hair, 0.2);
        for (double x = -36; x <= 36; x += 6)
            stroke(cr, curve({{x, 36 - std::abs(x) * 0.1}, {x * 0.85, 52}, {x * 0.6, 74}}), 1.5, shine);
        // From the temples it is combed forward and down.
        for (const double side : {-1.0, 1.0})
            for (int i = 0; i < 9; ++i) {
                const double x = side * (52 - i * 2.6), y = -6 + i * 4.6;
                stroke(cr, curve({{x, y}, {x * 0.9, y + 18}, {x * 0.68, y + 34}}), i % 2 ? 1.3 : 2.2,
                       mix(f.hair, shine, 0.4));
            }
    });
    // Clears the skin round the mouth again after the strands have been drawn across it. Its lower
    // edge sinks with the open mouth. It would hide the lips if they were painted before.
    fill(cr,
         closedCurve({{-14 - f.mouth * 3, 40},
                      {-6, 37},
                      {0, 38.5},
                      {6, 37},
                      {14 + f.mouth * 3, 40},
                      {9, 50 + drop},
                      {0, 51.5 + drop},
                      {-9, 50 + drop}}),
         f.skin);
}

void paintAge(cairo_t* cr, const Face& f) {
    const Color crease = darker(f.skin, 0.5);
    // A man's folds start at age 0.2 and are at full depth from 0.825; at 0.5 they reach 0.48, and
    // a woman's 0.3 of that. An open mouth deepens them too, less in the young. Up to 0.1 nothing
    // is drawn.
    const double deep = std::clamp((f.age - 0.2) * 1.6, 0.0, 1.0) * (f.woman ? 0.3 : 1) +
                        f.mouth * (f.woman ? 0.05 : 0.5 - 0.5 * youth(f));
    for (const double side : {-1.0, 1.0}) {
        if (deep > 0.1)
            stroke(cr, curve({{side * 13, 27}, {side * 18.5, 33}, {side * 19.5 + side * f.mouth * 4, 43}}),
                   1 + deep * 1.4, crease.alpha(std::min(1.0, 0.4 + deep)));
        // The frown's lines need a slant above 0.5 in an older man, but above 1.5 in a young one.
        if (f.slant > 0.5 + youth(f) && !f.woman) stroke(cr, {{side * 4, -8}, {side * 3, -17}}, 2, crease);
        if (f.cheek < -0.4)
            stroke(cr, curve({{side * 33, 14}, {side * 26, 24}, {side * 24, 38}}), 2, crease.alpha(0.8));
    }
    if (f.age > 0.6)
        for (const double y : {-25.0, -32.0})
            stroke(cr, curve({{-22, y + 1}, {-8, y - 1.6}, {8, y - 1.6}, {22, y + 1}}), 1.5, crease.alpha(0.9));
    if (f.woman)
        for (const double side : {-1.0, 1.0}) glow(cr, side * 27, 17, 13, rgb(0xe8514c).alpha(0.34));
}

/// Flesh before its features: warm where blood runs close, deep under the brows, bright on the bones that meet the
/// light.
void paintFlesh(cairo_t* cr, const Face& f) {
    const Color warm = mix(f.skin, rgb(0xc8402c), 0.6), deep = mix(darker(f.skin, 0.4), rgb(0x7a2c38), 0.4),
                light = lighter(f.skin, 0.6);
    // Scales the dark tones only, so that a woman's or a youth's face is modelled more softly.
    const double strong = f.woman ? 0.5 : 1 - 0.3 * youth(f), big = f.nose * (f.woman ? 0.8 : 1);
    for (const double side : {-1.0, 1.0}) {
        if (!f.woman) glow(cr, side * 27, 20, 17, warm.alpha(0.22 + 0.1 * f.age));
        glow(cr, side * 18, -5, 16, deep.alpha(0.3 * strong));
        glow(cr, side * 11, 4, 9, deep.alpha(0.34 * strong));
        // The hollow under the cheekbone.
        stroke(cr, curve({{side * 38, 20}, {side * 30, 30}, {side * 25, 42}}), 9, deep.alpha(0.13 * strong));
    }
    glow(cr, 0, 22, 11 * big, warm.alpha(0.3));
    glow(cr, 0, 31, 9, deep.alpha(0.26 * strong));
    glow(cr, 0, 53, 10, deep.alpha(0.3 * strong));
    // The bright spots lie left of the middle and are not mirrored, which sets the light at the
    // picture's left, in keeping with the highlights in the eyes.
    glow(cr, -6, -30, 26, light.alpha(0.34));
    glow(cr, -26, 10, 10, light.alpha(0.42));
    glow(cr, -3, 62, 9, light.alpha(0.3));
    stroke(cr, curve({{-1.6, -8}, {-2.2, 6}, {-2.4, 18}}), 3.4, light.alpha(0.55));
    glow(cr, -2.4, 19, 4.6, light.alpha(0.8));
}

// The order matters. Flesh tones go under the lines, and the beard covers the folds of age on the
// cheeks. The mouth follows the beard, whose patch of bare skin would hide it. Eyes and brows come
// after, and the wearer's own marks lie over everything.
void paintFace(cairo_t* cr, const Face& face) {
    paintFlesh(cr, face);
    paintAge(cr, face);
    paintNose(cr, face);
    paintBeard(cr, face);
    paintMouth(cr, face);
    for (const double side : {-1.0, 1.0}) {
        paintEye(cr, face, side);
        paintBrow(cr, face, side);
    }
    if (face.marks) face.marks(cr);
}

/// How far forward the hair grows at each height; what lies before is skin.
const Track kHairline = {{-60, 44}, {-50, 38}, {-42, 31}, {-34, 26}, {-24, 25}, {-14, 24}, {-6, 17},
                         {4, 12},   {12, 9},   {18, 3},   {24, -12}, {40, -26}, {70, -40}};

/// `hem` lowers the shell's edge at each angle; 0 is the front, positive the picture's right.
Mesh shell(const Face& face, double brow, double nape, double thick, const std::function<double(double)>& hem) {
    constexpr int rows = 40, columns = 120;
    const Skull line = skullOf(face);
    // Two rows more than the steps: the crown at the start, the hem at row 40, and a last one at
    // the same height that goes back to the skull's outline.
    Mesh mesh{rows + 2, columns, {}, {}};
    for (int r = 0; r < rows + 2; ++r)
        for (int c = 0; c < columns; ++c) {
            const double a = 2 * std::numbers::pi * c / columns, s = std::sin(a), k = std::cos(a);
            // The edge swings from brow at the front to nape behind: with -30 and 40 it lies at 5
            // over the ears. The remainder brings the angle into the range from -pi to pi, so that
            // hem sees both sides alike.
            const double low = (brow + nape) / 2 + (brow - nape) / 2 * k + hem(std::remainder(a, 2 * std::numbers::pi));
            // The last row turns in, so that the hem has a thickness.
            const double t = std::min(1.0, static_cast<double>(r) / rows),
                         y = -70.9 + (low + 70.9) * (1 - std::cos(t * std::numbers::pi / 2));
            const double off = r > rows ? 0 : thick, n = 2 / 2.25;
            // The first row shrinks to a single point and closes the top. Elsewhere the thickness
            // is added outwards, so the back, whose depth is mostly negative, has it subtracted.
            const double shut = r > 0 ? 1 : 0, w = (along(line.width, y) + off) * shut,
                         front = (along(line.front, y) + off) * shut, back = (along(line.back, y) - off) * shut;
            const double deep = std::pow(std::abs(k), n);
            // The thickness also lifts the crown; this fades to nothing at the hem, whose height
            // stays as asked.
            mesh.points.push_back({std::copysign(std::pow(std::abs(s), n), s) * w, y - off * (1 - t),
                                   k > 0 ? front * deep : back * deep});
        }
    return mesh;
}

}  // namespace

Mesh cap(const Face& face, double brow, double nape, double thick) {
    return shell(face, brow, nape, thick, [](double) { return 0.0; });
}

Mesh hair(const Face& face, double brow, double nape, double thick, double back) {
    // Positive values lower the edge. At angle 0 the peak comes down by about 7, near 0.62 the
    // bays rise by as much, and near 1.32 a point drops by 24. The measure back scales peak and
    // bays but not the point before the ear.
    return shell(face, brow, nape, thick, [=](double a) {
        const double aside = std::abs(a);
        // A peak in the middle, bays over the temples, a point before the ear.
        return back * (7 * bump(a, 0, 0.2, 1) - 7 * bump(aside - 0.62, 0, 0.3, 1)) +
               24 * bump(aside - 1.32, 0, 0.17, 1);
    });
}

void addHead(Clay& clay, const Face& face, const Stance& stance) {
    const Color flesh = face.skin, hair = face.hair, comb = lighter(hair, 0.16);
    const double back = face.hairline;
    const Glaze skin = painted(
        {-52, -75, 52, 88}, 6, [&](cairo_t* cr) { paintFace(cr, face); }, [=](const Spot&) { return flesh; });
    clay.add(skull(face), stance,
             [=](Spot spot) {
                 Space& p = spot.at;
                 // Undoes the stretching of skull(), so that the painting and the hairline, both
                 // made for an unstretched face, meet the modelled features. The spot is taken by
                 // value because it is changed here.
                 if (p.y > 0) p.y /= face.tall;
                 // Hair grows where the skin lies behind the hairline, with a soft border about
                 // 0.6 wide. At height -24 and no receding the border is at depth 25; a hairline
                 // of 10 moves it back to about 14.5.
                 const double grown =
                     std::clamp((along(kHairline, p.y + back * 0.5) - back - p.z) * 1.6 + 0.5, 0.0, 1.0);
                 if (grown <= 0) return skin(spot);
                 // Combed towards the crown.
                 const double way = std::atan2(p.x, -p.z - 14 + p.y * 0.3) * 15;
                 // Two waves of unequal length round the crown make irregular strands. Only their
                 // highest crests exceed 1.15, so the shine stays in narrow streaks.
                 const double shine = std::clamp((std::sin(way) + 0.6 * std::sin(way * 2.7) - 1.15) * 6, 0.0, 1.0);
                 const Color lock = mix(hair, comb, shine);
                 // Fully grown hair hides the skin, which is looked up only along the border.
                 return grown < 1 ? mix(skin(spot), lock, grown) : lock;
             },
             kHeadPart, {.fold = 3.2, .shadeAt = 0.2, .flesh = true});
    for (const double side : {-1.0, 1.0}) {
        // The ears are stretched like the skull, and the knots below move out with the face's
        // width, so they stay attached to it.
        const auto at = [&](double x, double y, double z) { return Space{side * x, stretched(face, y), z}; };
        const double w = face.width;
        clay.add(tube({{at(41 * w, -6, -4), 5.5},
                       {at(44 * w, -2, -5), 7},
                       {at(43.5 * w, 7, -3), 6},
                       {at(41 * w, 16, 0), 4.4}},
                      1),
                 stance,
                 [=](const Spot& spot) {
                     const Space& p = spot.at;
                     // The hollow is an upright oval on the outer side, beyond 44 from the middle;
                     // nearer the skull the ear keeps the colour of flesh.
                     const bool inside = std::hypot(p.z + 2, (p.y - 3) * 0.5) < 3.4 && std::abs(p.x) > 44;
                     return inside ? darker(flesh, 0.45) : flesh;
                 },
                 kHeadPart, {.fold = 1.6, .flesh = true});
    }
}

void bared(cairo_t* skin, double wide, double gap) {
    // The upper edge is fixed and the lower one sinks with the gap: at 10 it moves from 52.5 to
    // 62.5.
    const double top = 37.5, low = 52.5 + gap;
    const Line mouth = closedCurve({{-wide, top + gap * 0.2, sharp},
                                    {-wide * 0.5, top - gap * 0.1},
                                    {0, top + 2},
                                    {wide * 0.5, top - gap * 0.1},
                                    {wide, top + gap * 0.2, sharp},
                                    {wide * 0.86, low - gap * 0.2},
                                    {0, low + 2},
                                    {-wide * 0.86, low - gap * 0.2}});
    const Color ivory = rgb(0xf6eedc), throat = rgb(0x561418);
    // The whole mouth is first filled as teeth, then the throat is painted over its middle; what
    // remains above and below it are the two rows.
    fill(skin, mouth, ivory);
    within(skin, mouth, [&] {
        for (double x = 4 - wide; x < wide; x += 6.4)
            wire(skin, {{x, top - 2}, {x * 0.95, low + 4}}, 0.9, rgb(0x8a6a5a));
        // Clenched teeth need only the line where the rows meet. This leaves the clipped drawing,
        // and the ring round the mouth is still drawn.
        if (gap <= 0) return stroke(skin, {{-wide, 44}, {0, 46}, {wide, 44}}, 2.4, throat);
        fill(skin,
             closedCurve({{-wide, 43, sharp},
                          {0, 46},
                          {wide, 43, sharp},
                          {wide * 0.8, low - 6},
                          {0, low - 5},
                          {-wide * 0.8, low - 6}}),
             throat);
        // The tongue is laid before the lower teeth, which then cover its foot.
        fill(skin, oval(0, low - 4, wide * 0.5, gap * 0.4), rgb(0xb8504a));
        fill(skin, {{-wide * 0.6, low - 5}, {wide * 0.6, low - 5}, {wide * 0.6, low + 4}, {-wide * 0.6, low + 4}},
             ivory);
        for (double x = -wide * 0.5; x < wide * 0.6; x += 5.6)
            wire(skin, {{x, low - 5}, {x, low + 4}}, 0.9, rgb(0x8a6a5a));
    });
    ring(skin, mouth, 2.8, throat);
}

}  // namespace art::inked
