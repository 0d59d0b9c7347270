/*
 * Builds rounded meshes from knots and slices, and renders them as inked, shaded solids through a
 * depth buffer onto a cairo context. The add overloads gather solids in solids_; draw then places
 * their points, covers a sheet finer than the picture with numbered triangles, inks the edges
 * between them, and lights the points that the ink leaves open. The steps share that sheet and the
 * lists of triangles and parts, so all solids must be covered before ink or cast shadow is worked
 * out. The finished picture is laid over the target after its own shadow.
 */
#include "Clay.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <numbers>

#include "../../Noise.h"

namespace art::inked {
namespace {

constexpr double kDegree = std::numbers::pi / 180;

/// What is nearest: the triangle, counted from 1, and the depth at which it lies there. A blank one is all zeros, which
/// the memory is set to faster than to anything else.
struct Pixel {
    // Holds kBottom plus the real depth, so a larger value is nearer to the viewer. A place at
    // depth -20 is stored as 99980 and still beats the zero of a blank pixel.
    float depth;
    std::uint32_t triangle;
};
constexpr double kBottom = 1e5;  ///< below every depth

/// The sheet is finer than the picture, so that edges come out smooth.
constexpr int kFiner = 2;

// left and top are in the caller's units, width and height in sheet pixels, and scale turns the
// first into the second. The pixels are borrowed and may be more than width times height, since
// draw keeps the largest buffer so far.
struct Sheet {
    double left, top, scale;
    int width, height;
    std::vector<Pixel>& pixels;

    // Checks no bounds; callers clamp or test x and y first.
    Pixel& at(int x, int y) { return pixels[static_cast<std::size_t>(y) * width + x]; }
};

Color shaded(Color c) {
    return mix(darker(c, 0.33), rgb(0x9a2c38), 0.17);
}

/// From above, from the left, and from where the viewer stands.
const Space kLight = unit({-0.62, -0.5, 0.6});

// from and to are shares of the length of a solid; middle, sway and half are shares of its way
// round, where 1 is a full turn.
struct Wedge {
    double from, to, middle, sway, half;
};

std::vector<Wedge> wedgesOf(const Folds& folds) {
    std::vector<Wedge> wedges;
    for (int i = 0; i < folds.count; ++i) {
        const auto luck = [&](int k) { return grain(i, k, 1); };
        const double span = folds.to - folds.from;
        // Each wedge gets a slot of its own round the solid before it sways. With a luck of 0.5
        // and four folds, wedge 1 has its middle at (1 + 0.2 + 0.3) / 4 = 0.375.
        wedges.push_back({folds.from + span * 0.3 * luck(1), folds.to - span * 0.4 * luck(2),
                          (i + 0.2 + 0.6 * luck(3)) / folds.count, 0.06 * (luck(4) - 0.5) * 2,
                          folds.wide * (0.25 + 0.25 * luck(5))});
    }
    return wedges;
}

/// 1 inside a fold's wedge, 0 outside.
double creased(const std::vector<Wedge>& wedges, double along, double around) {
    double dark = 0;
    for (const Wedge& wedge : wedges) {
        const double t = (along - wedge.from) / (wedge.to - wedge.from);
        if (t <= 0 || t >= 1) continue;
        // The sway grows with the square of t, so the wedge starts straight and bends more towards
        // its end.
        double off = around - wedge.middle - wedge.sway * t * t;
        // The way round is a circle: taking off the nearest whole turn brings the distance to at
        // most half a turn, so 0.95 becomes -0.05 and a wedge can lie across the seam.
        off -= std::round(off);
        // The wedge opens to full width over its first fifth, then tapers to a point. At t = 0.6
        // it has half its width again, (1 - 0.6) / 0.8.
        const double half = wedge.half * (t < 0.2 ? t / 0.2 : (1 - t) / 0.8);
        // The edge is softened over 0.004 of a turn. Where wedges overlap the darkest counts; they
        // do not add up.
        dark = std::max(dark, std::clamp((half - std::abs(off)) / 0.004 + 0.5, 0.0, 1.0));
    }
    return dark;
}

// seen is first in the units of the stance and is later moved into sheet pixels by draw; own stays
// in the space of the mesh, which is what a glaze is asked about. along runs from 0 at the first
// row to 1 at the last.
struct Corner {
    Space seen, own, normal;
    double along = 0;
};

// The corners belong to vectors local to draw, so these pointers are good only until it returns;
// the kept list is emptied when the next draw begins. area is twice the real one and signed, and
// its sign tells which way round the corners run. It must not be zero, as the shares of the
// corners are divided by it.
struct Triangle {
    const Corner *a, *b, *c;
    double around[3];
    int solid;
    double area;
};

// Goes row by row and works out the covered span from the three shares, instead of testing each
// pixel of the bounding box. number is the index of the triangle plus one, because zero marks a
// blank pixel.
void cover(Sheet& sheet, const Triangle& triangle, std::uint32_t number) {
    const Space &a = triangle.a->seen, &b = triangle.b->seen, &c = triangle.c->seen;
    const int left = std::max(0, static_cast<int>(std::floor(std::min({a.x, b.x, c.x})))),
              right = std::min(sheet.width - 1, static_cast<int>(std::ceil(std::max({a.x, b.x, c.x})))),
              top = std::max(0, static_cast<int>(std::floor(std::min({a.y, b.y, c.y})))),
              low = std::min(sheet.height - 1, static_cast<int>(std::ceil(std::max({a.y, b.y, c.y}))));
    // The shares of its corners grow evenly along a row, so each tells where the row enters or leaves the triangle.
    const double du = (b.y - c.y) / triangle.area, dv = (c.y - a.y) / triangle.area, dw = -du - dv,
                 dz = a.z * du + b.z * dv + c.z * dw;
    // A step of zero makes its way infinite, but the loop below reads a way only where the step is
    // not zero.
    const double steps[] = {du, dv, dw}, ways[] = {1 / du, 1 / dv, 1 / dw};
    for (int y = top; y <= low; ++y) {
        const double px = left + 0.5, py = y + 0.5;
        const double u = ((b.x - px) * (c.y - py) - (b.y - py) * (c.x - px)) / triangle.area,
                     v = ((c.x - px) * (a.y - py) - (c.y - py) * (a.x - px)) / triangle.area, w = 1 - u - v;
        // from and to count pixels from left. If the triangle lies beside the sheet, right is less
        // than left, so to is negative and the row is skipped before a pointer into the sheet is
        // formed.
        double from = 0, to = right - left;
        const double shares[] = {u, v, w};
        for (int i = 0; i < 3; ++i) {
            // The small surplus lets neighbours both claim a point on their common edge, so
            // rounding leaves no gap between them.
            const double share = shares[i] + 1e-6;
            // A growing share bounds the start of the row and a shrinking one its end. A share of
            // -0.3 with a step of 0.1 reaches zero after 3 pixels, so from becomes 3. A share that
            // does not change rules out the whole row if it is negative.
            if (steps[i] > 0)
                from = std::max(from, -share * ways[i]);
            else if (steps[i] < 0)
                to = std::min(to, -share * ways[i]);
            else if (share < 0)
                to = -1;
        }
        if (to < from) continue;
        const int first = static_cast<int>(std::ceil(from)), last = static_cast<int>(to);
        const double depth = a.z * u + b.z * v + c.z * w + kBottom;
        Pixel* row = &sheet.at(left, y);
        for (int x = first; x <= last; ++x) {
            const auto here = static_cast<float>(depth + dz * x);
            // At equal depth the triangle that was drawn first stays.
            if (here > row[x].depth) row[x] = {here, number};
        }
    }
}

/// Whether a row of the skin has shrunk to its middle.
bool isPoint(const Mesh& mesh, int row) {
    // Measures two diameters of the ring a quarter turn apart, in the units of the mesh, and takes
    // their squared lengths together. A ring of radius 0.1 gives 0.04 + 0.04, well below 1, while
    // one of radius 1 gives 8.
    const Space* ring = &mesh.points[static_cast<std::size_t>(row) * mesh.columns];
    const Space across = ring[0] - ring[mesh.columns / 2], aside = ring[mesh.columns / 4] - ring[mesh.columns * 3 / 4];
    return dot(across, across) + dot(aside, aside) < 1;
}

/// What the line around a solid depends on.
struct Part {
    // Zero is the number of the empty background, as in a blank Part, so inkOf treats a solid with
    // part 0 like that background.
    int number = 0;
    double fold = 0;
    bool flesh = false;
    int root = 0;
    double line = 1;
};

bool growsFrom(const Part& limb, const Part& other) {
    // A limb with kAnySkin as its root grows from any flesh, another only from the part whose
    // number it names, and a root of 0 from nothing. The background is no flesh and has number 0,
    // so no limb grows from it.
    return limb.root == kAnySkin ? other.flesh : limb.root && limb.root == other.number;
}

/// Which share of a line a place has that lies so far along a limb: none at its root.
double lineOf(double along) {
    // Up to 0.3 along the limb there is no line, at 0.38 half of it, and from 0.46 on the whole.
    return std::clamp((along - 0.3) / 0.16, 0.0, 1.0);
}

/// How wet a point of the sheet is, and whether with the dark of skin.
struct Ink {
    float wet;
    bool flesh;
};

/// Whether another part stands between a place and the light.
bool hidden(Sheet& sheet, int x, int y, const std::vector<Part>& parts, const std::vector<std::uint16_t>& solidOf,
            const std::vector<Triangle>& triangles) {
    // Walks 24 units towards the light in 16 steps of 1.5 units, looking at the nearest surface
    // under each. Blockers farther away cast no shade here, and very thin ones can fall between
    // two steps.
    constexpr double reach = 24, steps = 16;
    // The pixel must not be blank, since its triangle number less one is used as an index.
    const Pixel& here = sheet.at(x, y);
    const int part = parts[solidOf[here.triangle - 1]].number;
    for (int i = 1; i <= steps; ++i) {
        const double way = reach * i / steps * sheet.scale;
        const int px = x + static_cast<int>(kLight.x * way), py = y + static_cast<int>(kLight.y * way);
        // The light comes from the left and from above, so the walk can leave the sheet only by
        // those two sides; a different light would need the other two checked as well.
        if (px < 0 || py < 0) return false;
        const Pixel& other = sheet.at(px, py);
        // The blocker must rise above the ray by more than 3 units, which keeps nearly level
        // surfaces from shading each other.
        if (!other.triangle || other.depth <= here.depth + kLight.z * way + 3 * sheet.scale) continue;
        const Part& before = parts[solidOf[other.triangle - 1]];
        // A part casts no shade on itself through this test; its own dark side comes from the
        // normals alone.
        if (before.number == part) continue;
        // A limb casts no shade on the part it grows from while it is still near its root, below
        // 0.38 along, so no dark seam shows at the joint.
        if (before.root == part && lineOf(triangles[other.triangle - 1].a->along) < 0.5) continue;
        return true;
    }
    return false;
}

/// `hidden` says whether something stands before the light.
template <class Hidden>
Color lightOn(const Triangle& triangle, double px, double py, const Glaze& glaze, const Clay::Look& look,
              const std::vector<Wedge>& wedges, Hidden hidden) {
    // px and py are in sheet pixels, like the seen corners. The three shares blend place, position
    // along and around, and normal across the triangle.
    const Corner &a = *triangle.a, &b = *triangle.b, &c = *triangle.c;
    const double u = ((b.seen.x - px) * (c.seen.y - py) - (b.seen.y - py) * (c.seen.x - px)) / triangle.area,
                 v = ((c.seen.x - px) * (a.seen.y - py) - (c.seen.y - py) * (a.seen.x - px)) / triangle.area,
                 w = 1 - u - v;
    const Spot spot{a.own * u + b.own * v + c.own * w, a.along * u + b.along * v + c.along * w,
                    triangle.around[0] * u + triangle.around[1] * v + triangle.around[2] * w};
    const Color base = glaze(spot);
    // Brows and beards are painted on the skin, and stay black in any light.
    if (look.flesh && base.r + base.g + base.b < 0.9) return base;
    Space normal = unit(a.normal * u + b.normal * v + c.normal * w);
    // The winding of a mesh decides whether its normals point out or in, so they are turned to the
    // viewer here. Open solids also show their inner side, which is lit the same way.
    if (normal.z < 0) normal = normal * -1;
    // Where it grows out of another part, the light falls on both as on one.
    if (look.root) normal = unit(normal + Space{0, 0, 2.5 * (1 - lineOf(spot.along))});
    const double light = dot(normal, kLight);
    // Light turns to shade within a band 0.05 wide around shadeAt. With shadeAt at 0.2, a light of
    // 0.175 gives 0, 0.2 gives 0.5 and 0.225 gives 1.
    double t = std::clamp((light - look.shadeAt) / 0.05 + 0.5, 0.0, 1.0);
    // Walking towards the light is costly, so it is asked only of points that would be lit at all.
    if (t > 0 && hidden()) t = 0;
    if (t > 0 && !wedges.empty()) t *= 1 - creased(wedges, spot.along, spot.around);
    // A half tone leads into the shade, then it grows ever brighter towards the light.
    const double half = std::clamp((look.shadeAt + 0.17 - light) / 0.05 + 0.5, 0.0, 1.0);
    Color color = base;
    if (t < 1 || half > 0) {
        const Color dark = look.flesh ? blush(base) : shaded(base);
        color = mix(dark, base, t * (1 - half * 0.3));
        if (t < 1) {
            // The shade is deepest where it begins; far round, the ground throws cool light back.
            const double back = std::clamp(normal.x * 0.75 + normal.y * 0.35 - 0.25, 0.0, 0.6);
            color = mix(color, darker(dark, 0.34), (1 - t) * (0.5 - back) * (look.flesh ? 0.4 : 0.6));
            if (back > 0) color = mix(color, mix(lighter(base, 0.1), rgb(0x8a9ad0), 0.45), (1 - t) * back * 0.42);
        }
    }
    // The gain starts near nothing, 0.006 at a light of 0.63, so no edge shows where it sets in,
    // and it stops at 0.4.
    if (light > 0.63) color = mix(color, lighter(base, look.flesh ? 0.24 : 0.2), std::min(0.4, light * 1.2 - 0.75) * t);
    // Where the light falls straight on it.
    const double bright = std::clamp((light - 0.86) / 0.03 + 0.5, 0.0, 1.0) * t;
    if (bright > 0) color = mix(color, lighter(base, look.flesh ? 0.26 : 0.2), bright);
    if (look.gloss <= 0) return color;
    return mix(color, lighter(base, 0.75), std::clamp((light - 0.93) / 0.02, 0.0, 1.0) * look.gloss * t);
}

/// Ink where a part ends before another, and more where it ends before nothing.
void inkOf(std::vector<Ink>& ink, Sheet& sheet, double line, const std::vector<Part>& parts,
           const std::vector<std::uint16_t>& solidOf, const std::vector<Triangle>& triangles) {
    // line is in the caller's units, so half of it times the scale is the radius in sheet pixels.
    const double radius = line / 2 * sheet.scale;
    const auto dab = [&](int x, int y, double heavy, bool flesh) {
        const double r = radius * heavy;
        const int reach = static_cast<int>(r + 1.5);
        for (int py = std::max(0, y - reach); py <= std::min(sheet.height - 1, y + reach); ++py)
            for (int px = std::max(0, x - reach); px <= std::min(sheet.width - 1, x + reach); ++px) {
                const double off = (px - x) * (px - x) + (py - y) * (py - y);
                if (off > (r + 0.5) * (r + 0.5)) continue;
                Ink& here = ink[static_cast<std::size_t>(py) * sheet.width + px];
                // The rim fades over one pixel: with a radius of 3 the ink is full up to a
                // distance of 2.5, half at 3 and gone at 3.5.
                const auto wet = static_cast<float>(std::min(1.0, r + 0.5 - std::sqrt(off)));
                // The wettest dab wins, with its own colour, so overlapping dabs along an edge do
                // not build up.
                if (here.wet < wet) here = {wet, flesh};
            }
    };
    const auto partOf = [&](const Pixel& pixel) {
        return pixel.triangle ? parts[solidOf[pixel.triangle - 1]] : Part{};
    };
    for (int y = 0; y + 1 < sheet.height; ++y)
        for (int x = 0; x + 1 < sheet.width; ++x) {
            const Pixel& here = sheet.at(x, y);
            // Looking only right and down meets each pair of neighbours once; the last column and
            // row are reached as neighbours.
            for (const Pixel* next : {&sheet.at(x + 1, y), &sheet.at(x, y + 1)}) {
                if (here.triangle == next->triangle) continue;
                const Part part = partOf(here), other = partOf(*next);
                // What stands before the other draws the line between them.
                const Part& front = here.depth > next->depth ? part : other;
                // fold is the jump in depth that a part may make without a line. With a fold of 6
                // at a scale of 4, the gap must exceed 24 sheet pixels. Within one part this is
                // the only cause for a line, which is how an arm bent before itself can get one.
                const bool stands = std::abs(here.depth - next->depth) > std::max(part.fold, other.fold) * sheet.scale;
                // Skin that runs on into skin, as a jaw into its neck, needs but a hint.
                double inner = !stands && part.flesh && other.flesh ? 0.3 : 0.72;
                if (growsFrom(part, other)) inner *= lineOf(triangles[here.triangle - 1].a->along);
                if (growsFrom(other, part)) inner *= lineOf(triangles[next->triangle - 1].a->along);
                // The background takes part in no growth, so an outline against it keeps 0.72 here
                // and is not dropped even at the root of a limb.
                if (inner < 0.05) continue;
                if (part.number != other.number || stands)
                    dab(x, y, (part.number == 0 || other.number == 0 ? 1 : inner) * front.line, front.flesh);
            }
        }
}

}  // namespace

Space operator-(const Space& a, const Space& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
}
Space operator+(const Space& a, const Space& b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z};
}
Space operator*(const Space& a, double by) {
    return {a.x * by, a.y * by, a.z * by};
}
double dot(const Space& a, const Space& b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
Space cross(const Space& a, const Space& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
Space unit(const Space& a) {
    const double length = std::sqrt(dot(a, a));
    // A vector of almost no length has no direction; it comes back facing the viewer, which spares
    // the callers a division by zero.
    return length < 1e-9 ? Space{0, 0, 1} : a * (1 / length);
}

Space onWay(const Space& a, const Space& b, double t) {
    return a + (b - a) * t;
}

Color blush(Color skin) {
    return mix(darker(skin, 0.1), rgb(0xa8443c), 0.32);
}

double step(double value, double soft) {
    // A ramp of width soft around zero: -soft / 2 gives 0, zero gives 0.5 and soft / 2 gives 1.
    // soft must not be zero.
    return std::clamp(value / soft + 0.5, 0.0, 1.0);
}

double spline(double t, double a, double b, double c, double d) {
    // A Catmull-Rom curve: t = 0 gives b and t = 1 gives c, while a and d only set the slopes
    // there. Between them it can overshoot, so callers clamp the radii they get from it.
    return 0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}

Space Stance::place(Space p) const {
    const double t = turn * kDegree, u = up * kDegree, l = lean * kDegree;
    // The order matters: first the turn about the upright axis, then the tilt up or down, and the
    // lean last, within the plane of the picture, so that it leaves the depth alone.
    p = {p.x * std::cos(t) - p.z * std::sin(t), p.y, p.x * std::sin(t) + p.z * std::cos(t)};
    p = {p.x, p.y * std::cos(u) - p.z * std::sin(u), p.y * std::sin(u) + p.z * std::cos(u)};
    // What is nearer grows: with near at 0.5, a point at z = 40 is enlarged by 1.2. The added
    // depth only sorts the solids and does not change their size.
    const double grown = size * (1 + near * p.z / 100);
    return {at.x + (p.x * std::cos(l) - p.y * std::sin(l)) * grown,
            at.y + (p.x * std::sin(l) + p.y * std::cos(l)) * grown, p.z * size + depth};
}

Point Stance::operator()(double x, double y, double z) const {
    const Space p = place({x, y, z});
    return {p.x, p.y};
}

Mesh tube(const std::vector<Knot>& knots, double flat, int columns) {
    // Round caps: a few narrower rings beyond the first and the last, which leaves no hole that would be inked.
    std::vector<Knot> rings;
    // At least two knots are needed, as the caps take their direction from the first pair and the
    // last.
    const int last = static_cast<int>(knots.size()) - 1;
    const auto cap = [&](const Knot& end, const Space& outward, bool opening) {
        for (int i = 0; i < 6; ++i) {
            // The opening cap goes from its tip at 0 degrees to 75, the closing one back from 75
            // to 0. The ring at 90 degrees is the end knot itself, added outside the cap. The tip
            // keeps a trace of radius, small enough for isPoint to call it closed at ordinary
            // sizes.
            const double a = (opening ? i : 5 - i) / 6.0 * std::numbers::pi / 2;
            rings.push_back(
                {end.at + outward * (end.radius * std::cos(a)), end.radius * std::max(0.0005, std::sin(a))});
        }
    };
    cap(knots[0], unit(knots[0].at - knots[1].at), true);
    for (int i = 0; i < last; ++i) {
        // Smooth between the knots.
        const Knot &a = knots[std::max(0, i - 1)], &b = knots[i], &c = knots[i + 1], &d = knots[std::min(last, i + 2)];
        for (int s = 0; s < 6; ++s) {
            const double t = s / 6.0;
            rings.push_back({{spline(t, a.at.x, b.at.x, c.at.x, d.at.x), spline(t, a.at.y, b.at.y, c.at.y, d.at.y),
                              spline(t, a.at.z, b.at.z, c.at.z, d.at.z)},
                             std::max(0.01, spline(t, a.radius, b.radius, c.radius, d.radius))});
        }
    }
    rings.push_back(knots[last]);
    cap(knots[last], unit(knots[last].at - knots[last - 1].at), false);

    Mesh mesh{static_cast<int>(rings.size()), columns, {}, {}};
    Space side{1, 0, 0};
    for (std::size_t i = 0; i < rings.size(); ++i) {
        // The direction is taken from the ring before to the ring after, and at either end from
        // the one neighbour there is.
        const Space way = unit(rings[std::min(i + 1, rings.size() - 1)].at - rings[i ? i - 1 : 0].at);
        // The ring keeps its seat from one to the next, so that the skin never twists.
        Space across = side - way * dot(side, way);
        // If the tube runs almost along the old side, what remains is too short to give a
        // direction, so a new side is taken square to the way and to the depth axis.
        if (dot(across, across) < 1e-4) across = cross(way, {0, 0, 1});
        side = unit(across);
        const Space other = cross(way, side);
        for (int c = 0; c < columns; ++c) {
            const double a = 2 * std::numbers::pi * c / columns;
            Space out = side * (std::cos(a) * rings[i].radius) + other * (std::sin(a) * rings[i].radius);
            // Flattened along the depth axis of the mesh, whatever way the tube runs.
            out.z *= flat;
            mesh.points.push_back(rings[i].at + out);
        }
    }
    return mesh;
}

std::vector<Slice> smoothed(const std::vector<Slice>& slices) {
    std::vector<Slice> fine;
    // Each gap gives four slices and the last slice is added once, so 5 slices become 17. The list
    // must not be empty. At the ends the missing neighbour is replaced by the end slice itself.
    for (std::size_t i = 0; i + 1 < slices.size(); ++i)
        for (int s = 0; s < 4; ++s) {
            const Slice &before = slices[i ? i - 1 : 0], &a = slices[i], &c = slices[i + 1],
                        &after = slices[std::min(i + 2, slices.size() - 1)];
            const double t = s / 4.0;
            const auto at = [&](double Slice::*of) { return spline(t, before.*of, a.*of, c.*of, after.*of); };
            fine.push_back(
                {at(&Slice::y), std::max(0.1, at(&Slice::rx)), std::max(0.1, at(&Slice::rz)), at(&Slice::z)});
        }
    fine.push_back(slices.back());
    return fine;
}

Mesh turned(const std::vector<Slice>& slices, double squareness, int columns) {
    Mesh mesh{static_cast<int>(slices.size()), columns, {}, {}};
    for (const Slice& slice : slices)
        for (int c = 0; c < columns; ++c) {
            const double a = 2 * std::numbers::pi * c / columns, s = std::sin(a), k = std::cos(a);
            // A squareness of 2 gives an ellipse, more gives fuller corners: at 45 degrees a value
            // of 4 lifts 0.707 to 0.841. The sign is put back afterwards because a power with a
            // broken exponent is undefined for negative numbers.
            const auto rounded = [&](double v) { return std::copysign(std::pow(std::abs(v), 2 / squareness), v); };
            // Column 0 lies in front, towards positive z, and a quarter of the way round lies at
            // positive x; positions around a turned solid count from there.
            mesh.points.push_back({rounded(s) * slice.rx, slice.y, slice.z + rounded(k) * slice.rz});
        }
    return mesh;
}

Glaze painted(const Box4& area, double fine, const std::function<void(cairo_t*)>& draw, Glaze base) {
    const int width = static_cast<int>((area.right - area.left) * fine),
              height = static_cast<int>((area.low - area.top) * fine);
    // Shared by all copies of the returned glaze, so the painting lives as long as the last of
    // them.
    const std::shared_ptr<cairo_surface_t> sheet(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height),
                                                 cairo_surface_destroy);
    cairo_t* cr = cairo_create(sheet.get());
    cairo_scale(cr, fine, fine);
    cairo_translate(cr, -area.left, -area.top);
    draw(cr);
    cairo_destroy(cr);
    // cairo must finish its pending drawing before the pixels are read directly.
    cairo_surface_flush(sheet.get());
    return [=](const Spot& spot) {
        const Color under = base(spot);
        // Half a pixel is taken off because colours sit at pixel centres; the four around the spot
        // are then blended by nearness.
        const double u = (spot.at.x - area.left) * fine - 0.5, v = (spot.at.y - area.top) * fine - 0.5;
        const int px = static_cast<int>(u), py = static_cast<int>(v);
        // Only the front, from z = 4 on in the space of the mesh, carries the painting, so it does
        // not show through on the back. The limits also keep all four pixels inside the surface.
        if (spot.at.z < 4 || u < 0 || v < 0 || px + 1 >= width || py + 1 >= height) return under;
        Color sum{0, 0, 0, 0};
        const unsigned char* row = cairo_image_surface_get_data(sheet.get());
        const int stride = cairo_image_surface_get_stride(sheet.get());
        for (int i = 0; i < 4; ++i) {
            const int dx = i & 1, dy = i >> 1;
            const double share = (dx ? u - px : 1 - u + px) * (dy ? v - py : 1 - v + py) / 255;
            const std::uint32_t dot = reinterpret_cast<const std::uint32_t*>(row + (py + dy) * stride)[px + dx];
            sum.a += (dot >> 24) * share, sum.r += (dot >> 16 & 255) * share;
            sum.g += (dot >> 8 & 255) * share, sum.b += (dot & 255) * share;
        }
        // cairo stores colours already multiplied by their alpha, so the painting is added as it
        // is and only the base is weakened.
        const double rest = 1 - sum.a;
        return Color{sum.r + under.r * rest, sum.g + under.g * rest, sum.b + under.b * rest};
    };
}

void Clay::add(Mesh mesh, const Stance& stance, Glaze glaze, int part, Look look) {
    solids_.push_back({std::move(mesh), stance, std::move(glaze), part, look, false});
}

void Clay::add(Mesh mesh, const Stance& stance, Color color, int part, Look look) {
    add(
        std::move(mesh), stance, [color](const Spot&) { return color; }, part, look);
    // Relies on the other overload having just appended the solid. The mark lets draw light a
    // picture pixel once, since this colour is the same everywhere.
    solids_.back().plain = true;
}

void Clay::draw(double line) {
    // Measures how long one unit is on the device. At two device pixels per unit the sheet has
    // four.
    double x = 1, y = 0;
    cairo_user_to_device_distance(cr_, &x, &y);
    // Kept for the next picture: fresh memory would cost more than the drawing.
    static thread_local std::vector<Pixel> pixels;
    static thread_local std::vector<Ink> ink;
    static thread_local std::vector<Triangle> triangles;
    static thread_local std::vector<std::uint16_t> solidOf;  // small enough to stay at hand
    // Both lists run side by side, one entry per triangle, and must be emptied and filled
    // together.
    triangles.clear(), solidOf.clear();
    Sheet sheet{1e9, 1e9, std::hypot(x, y) * kFiner, 0, 0, pixels};
    double right = -1e9, low = -1e9;
    std::vector<std::vector<Corner>> corners;
    for (const Solid& solid : solids_) {
        std::vector<Corner>& all = corners.emplace_back();
        for (const Space& own : solid.mesh.points) {
            const Space seen = solid.stance.place(own);
            sheet.left = std::min(sheet.left, seen.x), right = std::max(right, seen.x);
            sheet.top = std::min(sheet.top, seen.y), low = std::max(low, seen.y);
            const auto row = all.size() / solid.mesh.columns;
            // The points lie row after row, so the count so far divided by the columns is the
            // current row. A mesh needs at least two rows, or this divides by zero.
            all.push_back({seen, own, {}, static_cast<double>(row) / (solid.mesh.rows - 1)});
        }
    }
    double clipLeft, clipTop, clipRight, clipLow;
    cairo_clip_extents(cr_, &clipLeft, &clipTop, &clipRight, &clipLow);
    sheet.left = std::max(sheet.left, clipLeft), sheet.top = std::max(sheet.top, clipTop);
    right = std::min(right, clipRight), low = std::min(low, clipLow);
    // Also ends here with no solids, as the starting bounds of 1e9 and -1e9 then leave right below
    // left.
    if (right <= sheet.left || low <= sheet.top) return;
    // Room for the ink that reaches out past the solids.
    sheet.left -= line + 1, sheet.top -= line + 1;
    // Rounded to whole blocks of kFiner, so each picture pixel has all its samples: 201 sheet
    // pixels become (100 + 1) * 2 = 202.
    sheet.width = (static_cast<int>((right + line + 1 - sheet.left) * sheet.scale) / kFiner + 1) * kFiner;
    sheet.height = (static_cast<int>((low + line + 1 - sheet.top) * sheet.scale) / kFiner + 1) * kFiner;
    const std::size_t area = static_cast<std::size_t>(sheet.width) * sheet.height;
    // Both buffers grow together and do not shrink, so the size of one speaks for the other.
    if (pixels.size() < area) pixels.resize(area), ink.resize(area);
    std::memset(pixels.data(), 0, area * sizeof(Pixel));
    std::memset(ink.data(), 0, area * sizeof(Ink));

    std::vector<Part> parts;
    std::vector<std::vector<Wedge>> wedges;
    for (std::size_t s = 0; s < solids_.size(); ++s) {
        const Solid& solid = solids_[s];
        parts.push_back({solid.part, solid.look.fold, solid.look.flesh, solid.look.root, solid.look.line});
        wedges.push_back(wedgesOf(solid.look.folds));
        const int rows = solid.mesh.rows, columns = solid.mesh.columns;
        std::vector<Corner>& all = corners[s];
        // Columns wrap round, so the last joins the first, and column -1 is the last one.
        const auto at = [&](int row, int column) { return row * columns + (column + columns) % columns; };
        // A mesh may bring a second set of points just for its normals, so its light can follow
        // another shape than its outline. It must have one for each point of the mesh.
        std::vector<Space> lit;
        for (const Space& own : solid.mesh.lit) lit.push_back(solid.stance.place(own));
        const auto body = [&](int i) { return lit.empty() ? all[i].seen : lit[i]; };
        for (int r = 0; r < rows; ++r)
            for (int c = 0; c < columns; ++c)
                all[at(r, c)].normal =
                    unit(cross(body(at(r, c + 1)) - body(at(r, c - 1)),
                               body(at(std::min(r + 1, rows - 1), c)) - body(at(std::max(r - 1, 0), c))));
        for (Corner& corner : all)
            corner.seen = {(corner.seen.x - sheet.left) * sheet.scale, (corner.seen.y - sheet.top) * sheet.scale,
                           corner.seen.z * sheet.scale};
        // Nobody sees the far side of a solid that is closed at both ends; their depths tell which side that is.
        const bool closed = isPoint(solid.mesh, 0) && isPoint(solid.mesh, rows - 1);
        const std::size_t first = triangles.size();
        double facing = 0;
        for (int r = 0; r + 1 < rows; ++r)
            for (int c = 0; c < columns; ++c) {
                const Corner &a = all[at(r, c)], &b = all[at(r, c + 1)], &d = all[at(r + 1, c)],
                             &e = all[at(r + 1, c + 1)];
                const double from = static_cast<double>(c) / columns, to = static_cast<double>(c + 1) / columns;
                for (Triangle triangle : {Triangle{&a, &b, &d, {from, to, from}, static_cast<int>(s), 0},
                                          Triangle{&b, &e, &d, {to, to, from}, static_cast<int>(s), 0}}) {
                    const Space &p = triangle.a->seen, &q = triangle.b->seen, &o = triangle.c->seen;
                    triangle.area = (q.x - p.x) * (o.y - p.y) - (q.y - p.y) * (o.x - p.x);
                    // Triangles seen edge-on cover nothing and would be divided by zero in cover.
                    if (std::abs(triangle.area) < 1e-9) continue;
                    triangles.push_back(triangle), solidOf.push_back(static_cast<std::uint16_t>(s));
                    facing += triangle.area * (p.z + q.z + o.z);
                }
            }
        for (std::size_t i = first; i < triangles.size(); ++i)
            if (!closed || triangles[i].area * facing > 0)
                cover(sheet, triangles[i], static_cast<std::uint32_t>(i + 1));
    }

    inkOf(ink, sheet, line, parts, solidOf, triangles);
    const int width = sheet.width / kFiner, height = sheet.height / kFiner;
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    unsigned char* row = cairo_image_surface_get_data(surface.get());
    for (int py = 0; py < height; ++py, row += cairo_image_surface_get_stride(surface.get()))
        for (int px = 0; px < width; ++px) {
            Color sum{0, 0, 0, 0}, color;
            // No solid has this index, so the first open sample gets its light worked out.
            int lit = -1;
            for (int i = 0; i < kFiner * kFiner; ++i) {
                const int sx = px * kFiner + i % kFiner, sy = py * kFiner + i / kFiner;
                const Pixel& pixel = sheet.at(sx, sy);
                const auto [wet, flesh] = ink[static_cast<std::size_t>(sy) * sheet.width + sx];
                const Color pen = flesh ? rgb(0x6a2a1e) : kInk;
                sum.r += pen.r * wet, sum.g += pen.g * wet, sum.b += pen.b * wet;
                sum.a += pixel.triangle ? 1 : wet;
                // Fully inked samples hide the colour beneath, so they skip the lighting.
                if (!pixel.triangle || wet >= 1) continue;
                const Triangle& triangle = triangles[pixel.triangle - 1];
                // One look is enough for a point of the picture, and a second across it where its colour may change.
                if (lit != triangle.solid || (i == kFiner * kFiner - 1 && !solids_[lit].plain)) {
                    lit = triangle.solid;
                    const Solid& solid = solids_[lit];
                    color = lightOn(triangle, sx + 0.5, sy + 0.5, solid.glaze, solid.look, wedges[lit],
                                    [&] { return hidden(sheet, sx, sy, parts, solidOf, triangles); });
                }
                sum.r += color.r * (1 - wet), sum.g += color.g * (1 - wet), sum.b += color.b * (1 - wet);
            }
            if (sum.a <= 0) continue;
            // Averages the four samples: one covered out of four gives an alpha of 0.25, stored as
            // 64. Colours were summed already weighted by coverage, as the surface expects.
            const auto byte = [](double v) {
                return static_cast<std::uint32_t>(std::clamp(v / (kFiner * kFiner), 0.0, 1.0) * 255 + 0.5);
            };
            reinterpret_cast<std::uint32_t*>(row)[px] =
                byte(sum.a) << 24 | byte(sum.r) << 16 | byte(sum.g) << 8 | byte(sum.b);
        }
    // cairo must be told of pixels written behind its back before it uses the surface as a source.
    cairo_surface_mark_dirty(surface.get());
    cairo_save(cr_);
    cairo_translate(cr_, sheet.left, sheet.top);
    // Brings the picture back to the caller's units, undoing the scale of the sheet.
    cairo_scale(cr_, kFiner / sheet.scale, kFiner / sheet.scale);
    // Its shadow falls on what is drawn already, and on nothing else.
    const double one = sheet.scale / kFiner;
    cairo_set_operator(cr_, CAIRO_OPERATOR_ATOP);
    setColor(cr_, rgb(0x1a0c22).alpha(0.38));
    // Offset 8 units right and 7 down, away from the light. It is painted before the solids, which
    // then cover the part of it beneath them.
    cairo_mask_surface(cr_, surface.get(), 8 * one, 7 * one);
    cairo_set_operator(cr_, CAIRO_OPERATOR_OVER);
    cairo_set_source_surface(cr_, surface.get(), 0, 0);
    cairo_paint(cr_);
    cairo_restore(cr_);
}

}  // namespace art::inked
