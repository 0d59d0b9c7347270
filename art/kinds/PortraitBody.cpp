/*
 * Builds the meshes of a body: torso, neck, and sleeves with their openings. The torso is a stack
 * of slices turned into a surface, the neck a tube, and a sleeve a row of rings set along a
 * smoothed path. sleeve and inside share ringsOf, so the same knots must be given to both for the
 * opening to fit.
 */
#include "PortraitBody.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace art::inked {
namespace {

// Puts eight steps between each pair of knots and adds the last knot itself, so 3 knots give 17
// rings. The end knots stand in for missing neighbours. There must be at least one knot, as the
// last is read without a check.
std::vector<Hang> finer(const std::vector<Hang>& knots) {
    std::vector<Hang> out;
    const int last = static_cast<int>(knots.size()) - 1;
    for (int i = 0; i < last; ++i) {
        const Hang &a = knots[std::max(0, i - 1)], &b = knots[i], &c = knots[i + 1], &d = knots[std::min(last, i + 2)];
        for (int s = 0; s < 8; ++s) {
            const double t = s / 8.0;
            out.push_back({{spline(t, a.at.x, b.at.x, c.at.x, d.at.x), spline(t, a.at.y, b.at.y, c.at.y, d.at.y),
                            spline(t, a.at.z, b.at.z, c.at.z, d.at.z)},
                           std::max(0.1, spline(t, a.radius, b.radius, c.radius, d.radius)),
                           std::max(0.0, spline(t, a.drop, b.drop, c.drop, d.drop))});
        }
    }
    out.push_back(knots[last]);
    return out;
}

constexpr int kColumns = 72;

double dot(const Space& a, const Space& b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

Space unit(const Space& a) {
    // The floor turns a zero vector into zero instead of a division by zero.
    const double length = std::max(1e-6, std::sqrt(dot(a, a)));
    return {a.x / length, a.y / length, a.z / length};
}

/// The rings of a sleeve; each `share` beyond the last ring repeats it narrower.
Mesh ringsOf(const std::vector<Hang>& along, bool onlyMouth) {
    const std::vector<Hang> rings = finer(along);
    const std::size_t last = rings.size() - 1;
    Mesh mesh{0, kColumns, {}, {}};
    Space side{0, 0, 1};
    const auto add = [&](const Hang& ring, const Space& way, double share) {
        // The cross product of way and side: with side it spans the plane of the ring.
        const Space other{way.y * side.z - way.z * side.y, way.z * side.x - way.x * side.z,
                          way.x * side.y - way.y * side.x};
        for (int c = 0; c < kColumns; ++c) {
            const double a = 2 * std::numbers::pi * c / kColumns, s = std::sin(a), k = std::cos(a);
            const Space out{side.x * k + other.x * s, side.y * k + other.y * s, side.z * k + other.z * s};
            // What hangs, hangs straight down.
            const double low = std::pow(std::max(0.0, out.y), 1.3) * ring.drop;
            mesh.points.push_back({ring.at.x + out.x * ring.radius * share,
                                   ring.at.y + (out.y * ring.radius + low) * share,
                                   ring.at.z + out.z * ring.radius * share});
        }
        ++mesh.rows;
    };
    for (std::size_t i = 0; i <= last; ++i) {
        // The direction at a ring is taken from its two neighbours; at either end the ring itself
        // replaces the missing one.
        const Space &a = rings[i ? i - 1 : 0].at, &b = rings[std::min(i + 1, last)].at;
        const Space way = unit({b.x - a.x, b.y - a.y, b.z - a.z});
        const double across = dot(side, way);
        // The previous side is kept and only its part along the path removed. That carries the
        // same column smoothly from ring to ring, where a fresh choice at each could twist the
        // sleeve.
        side = unit({side.x - way.x * across, side.y - way.y * across, side.z - way.z * across});
        // This must stay after the side is updated, so that the opening has the same orientation
        // as the sleeve's last ring.
        if (onlyMouth && i < last) continue;
        if (onlyMouth) {
            // Three shrinking rings make a nearly closed disc across the opening, just inside the
            // edge of the sleeve.
            for (const double share : {0.97, 0.5, 0.01}) add(rings[i], way, share);
            continue;
        }
        if (i == 0)
            for (const double turn : {0.05, 0.35, 0.7, 1.05, 1.35}) {
                Hang cap = rings[0];
                cap.at = {cap.at.x - way.x * cap.radius * std::cos(turn),
                          cap.at.y - way.y * cap.radius * std::cos(turn),
                          cap.at.z - way.z * cap.radius * std::cos(turn)};
                add(cap, way, std::sin(turn));
            }
        add(rings[i], way, 1);
    }
    return mesh;
}

}  // namespace

Mesh torso(const Frame& f, double loose) {
    // A woman's frame is narrower, at 0.8 of the breadth: the widest shoulder slice goes from 119
    // to about 95 when broad is 1.
    const double b = f.broad * (f.woman ? 0.8 : 1), d = f.deep * (f.woman ? 0.85 : 1), w = f.woman ? 0.8 : 1;
    const double bust = f.woman ? 8 : 0;
    // Slices run down from -20 to 400, and the first is almost a point, to close the top. loose
    // and belly act only from 175 down, so a wide coat spreads below the chest and leaves the
    // shoulders alone.
    std::vector<Slice> slices = {{-20, 0.1, 0.1, -4},
                                 {-19, 26 * b, 22 * d, -4},
                                 {-10, 44 * b, 30 * d, -4},
                                 {0, 68 * b, 36 * d, -4},
                                 {11, 94 * b, 42 * d, -4},
                                 {25, 113 * b, 48 * d, -3},
                                 {45, 119 * b, 54 * d, 0},
                                 {75, 116 * b, 60 * d + bust, 2},
                                 {100, 110 * b, 62 * d + bust, 3},
                                 {135, 100 * b, 57 * d, 1},
                                 {175, (90 + loose * 20) * b * f.belly, (54 + loose * 12) * f.belly, 2},
                                 {215, (84 * w + loose * 30) * f.belly, (54 + loose * 18) * f.belly, 3},
                                 {260, (92 + loose * 40) * f.belly, (58 + loose * 24) * f.belly, 2},
                                 {320, (102 + loose * 56) * f.belly, (62 + loose * 30) * f.belly, 0},
                                 {400, (106 + loose * 80) * f.belly, (64 + loose * 36) * f.belly, 0}};
    return turned(smoothed(slices), 2.5, kColumns);
}

Mesh neck(const Frame& f) {
    // A man's neck follows his shoulders by less than half: broad = 1.1 gives 28 * 1.04 = 29.1,
    // not 30.8.
    const double r = f.woman ? 20 : 28 * (0.6 + 0.4 * f.broad);
    return tube({{{0, -66, -8}, r * 0.95}, {{0, -36, -7}, r * 0.95}, {{0, -12, -5}, r * 1.0}, {{0, 4, -4}, r * 1.1}},
                0.95, 32);
}

Mesh sleeve(const std::vector<Hang>& along) {
    return ringsOf(along, false);
}

Mesh inside(const std::vector<Hang>& along) {
    return ringsOf(along, true);
}

}  // namespace art::inked
