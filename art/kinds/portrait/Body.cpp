/*
 * Builds the meshes of a body and its sleeves, and paints what lies on bare skin. Torso and neck
 * are fixed profiles scaled by a Frame. Sleeves start from a few knots, which finer turns into
 * many rings and ringsOf into a mesh; sleeve and inside are two outputs of that one path and
 * belong together. A bare limb is a tube with smaller tubes laid along it as muscles. The last two
 * functions work on a cairo picture: one paints a chest, the other blends separately modelled arms
 * into what is already drawn.
 */
#include "Body.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace art::inked {
namespace {

// Puts eight rings on each stretch between two knots and then adds the last knot, so three knots
// give 17 rings. The list must not be empty, because the last knot is read in any case.
std::vector<Hang> finer(const std::vector<Hang>& knots) {
    std::vector<Hang> out;
    const int last = static_cast<int>(knots.size()) - 1;
    for (int i = 0; i < last; ++i) {
        // At both ends the missing neighbour is replaced by the end knot itself.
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

/// The rings of a sleeve; each `share` beyond the last ring repeats it narrower.
Mesh ringsOf(const std::vector<Hang>& along, bool onlyMouth) {
    const std::vector<Hang> rings = finer(along);
    const std::size_t last = rings.size() - 1;
    Mesh mesh{0, kColumns, {}, {}};
    Space side{0, 0, 1};
    const auto add = [&](const Hang& ring, const Space& way, double share) {
        // `side` and `other` span the plane across the limb, and the ring is drawn in it.
        const Space other = cross(way, side);
        for (int c = 0; c < kColumns; ++c) {
            const double a = 2 * std::numbers::pi * c / kColumns, s = std::sin(a), k = std::cos(a);
            const Space out = side * k + other * s;
            // What hangs, hangs straight down.
            const double low = std::pow(std::max(0.0, out.y), 1.3) * ring.drop;
            mesh.points.push_back({ring.at.x + out.x * ring.radius * share,
                                   ring.at.y + (out.y * ring.radius + low) * share,
                                   ring.at.z + out.z * ring.radius * share});
        }
        // Rows must grow by one for every kColumns points, as the count has to match the list.
        ++mesh.rows;
    };
    for (std::size_t i = 0; i <= last; ++i) {
        const Space &a = rings[i ? i - 1 : 0].at, &b = rings[std::min(i + 1, last)].at;
        // The direction comes from the neighbours on both sides, so a ring at a bend stands midway
        // between the two stretches.
        const Space way = unit(b - a);
        // The old side is only corrected to stand square to the new direction, never chosen
        // afresh, so columns run on without a twist. That is why this also runs for the rings
        // skipped below: the lining's columns then line up with the sleeve's.
        side = unit(side - way * dot(side, way));
        if (onlyMouth && i < last) continue;
        if (onlyMouth) {
            // Three shrinking rings close the mouth from within. The first is 0.97 wide, so it
            // lies just inside the sleeve.
            for (const double share : {0.97, 0.5, 0.01}) add(rings[i], way, share);
            continue;
        }
        if (i == 0)
            for (const double turn : {0.05, 0.35, 0.7, 1.05, 1.35}) {
                Hang cap = rings[0];
                cap.at = cap.at - way * (cap.radius * std::cos(turn));
                add(cap, way, std::sin(turn));
            }
        add(rings[i], way, 1);
    }
    return mesh;
}

}  // namespace

Mesh torso(const Frame& f, double loose) {
    // `b` and `d` scale width and depth, while `w` narrows only the waist at 215. `loose` counts
    // for more the further down a slice lies: with a belly of 1, a looseness of 1 widens 175 by 20
    // times `b` but 400 by 80. The heights must keep rising.
    const double b = f.broad * (f.woman ? 0.8 : 1), d = f.deep * (f.woman ? 0.85 : 1), w = f.woman ? 0.8 : 1;
    const double bust = f.woman ? 8 : 0;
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
    // For a man a broad frame thickens the neck by less than its own measure: 1.2 gives 30.24
    // instead of 33.6. The neck goes down to 4 while the torso begins at -20, so the two overlap.
    const double r = f.woman ? 20 : 28 * (0.6 + 0.4 * f.broad);
    return tube({{{0, -66, -8}, r * 0.95}, {{0, -36, -7}, r * 0.95}, {{0, -12, -5}, r * 1.0}, {{0, 4, -4}, r * 1.1}},
                0.95, 32);
}

// The far end stays open; give the same list to inside to close it.
Mesh sleeve(const std::vector<Hang>& along) {
    return ringsOf(along, false);
}

Mesh inside(const std::vector<Hang>& along) {
    return ringsOf(along, true);
}

void bareLimb(Clay& clay, Space shoulder, Space elbow, Space wrist, double thick, Color skin, int part) {
    const auto put = [&](const std::vector<Knot>& knots) {
        clay.add(tube(knots), {}, skin, part, {.fold = 2.4, .flesh = true});
    };
    // The elbow is a corner, and what moves the hand sits close to it.
    put({{shoulder, thick},
         {onWay(shoulder, elbow, 0.5), thick * 0.84},
         {onWay(shoulder, elbow, 0.88), thick * 0.68},
         {elbow, thick * 0.66},
         {onWay(elbow, wrist, 0.12), thick * 0.7},
         {onWay(elbow, wrist, 0.34), thick * 0.74},
         {onWay(elbow, wrist, 0.7), thick * 0.54},
         {wrist, thick * 0.48}});
    // Muscles swell on the inside of the bend and on its outside.
    const Space middle = onWay(shoulder, wrist, 0.5);
    // Elbow to `middle` points into the bend, and this is its length in the picture. The floor of
    // 1 avoids a division by zero when the arm is straight; the offsets then fade out and the
    // muscles lie along the bone.
    const double bend = std::max(1.0, std::hypot(middle.x - elbow.x, middle.y - elbow.y));
    const auto muscle = [&](const Space& from, const Space& to, double start, double end, double out, double round) {
        const auto knot = [&](double t, double share) {
            const Space p = onWay(from, to, start + (end - start) * t);
            // A positive `out` moves towards the inside of the bend and a negative one to its
            // outside. With thick 20, out 0.3 and share 1, a well bent arm gets 6. `share` thins
            // the ends and also draws them back to the bone.
            const double off = out * thick * share / bend;
            return Knot{{p.x + (middle.x - elbow.x) * off, p.y + (middle.y - elbow.y) * off, p.z + thick * 0.18},
                        thick * round * share};
        };
        put({knot(0, 0.3), knot(0.3, 0.88), knot(0.5, 1), knot(0.75, 0.8), knot(1, 0.2)});
    };
    muscle(shoulder, elbow, 0.26, 0.92, 0.3, 0.62), muscle(shoulder, elbow, 0.2, 0.8, -0.42, 0.54);
    muscle(shoulder, elbow, -0.1, 0.68, -0.1, 0.9);
    muscle(elbow, wrist, 0.02, 0.6, -0.24, 0.5), muscle(elbow, wrist, 0.06, 0.56, 0.26, 0.5);
}

void muscles(cairo_t* cr, Color skin) {
    const Color deep = mix(darker(skin, 0.42), rgb(0x8a3428), 0.35), line = darker(skin, 0.66),
                light = lighter(skin, 0.5);
    for (const double side : {-1.0, 1.0}) {
        const auto at = [&](double x, double y) { return Point{side * x, y}; };
        const auto edged = [&](double x, double y) { return Point{side * x, y, sharp}; };
        // Flesh swells between its lines; the light comes from the left.
        const double lit = side < 0 ? 0.6 : 0.34;
        // Shifts such as the -8 are added after mirroring, so the highlights sit to the left on
        // both halves, as one light from the left would make them.
        glow(cr, side * 44 - 8, 52, 40, light.alpha(lit)), glow(cr, side * 66, 116, 34, deep.alpha(0.34));
        glow(cr, side * 96, 66, 34, deep.alpha(0.4)), glow(cr, side * 30, 118, 22, deep.alpha(0.36));
        for (const double y : {122.0, 148.0, 176.0}) {
            glow(cr, side * 24 - 4, y + 2, 16, light.alpha(lit * 0.9));
            glow(cr, side * 24 + 6, y + 13, 14, deep.alpha(0.34));
        }
        for (const double y : {112.0, 128.0, 144.0}) {
            stroke(cr, curve({at(64, y + 6), at(76, y), at(90, y - 12)}), 7, deep.alpha(0.4));
            stroke(cr, curve({at(64, y + 4), at(76, y - 2), at(90, y - 14)}), 2.2, line.alpha(0.7));
        }
        // The soft tones are down by now; the shade and the lines must follow, or the glows would
        // blur them.
        fill(cr, closedCurve({edged(3, 96), at(30, 114), at(66, 110), edged(98, 78), at(66, 101), at(32, 103)}),
             deep.alpha(0.7));
        stroke(cr, curve({at(4, 94), at(32, 105), at(66, 102), at(97, 78)}), 4.4, line);
        stroke(cr, curve({at(9, 16), at(44, 8), at(86, 18)}), 4, line);
        stroke(cr, curve({at(10, 24), at(44, 17), at(80, 26)}), 5, light.alpha(0.5));
        // A smaller disc a little up and to the left leaves a dark rim that is thicker at the
        // lower right.
        disc(cr, side * 56, 88, 5, darker(skin, 0.5)),
            disc(cr, side * 56 - 0.6, 87.4, 3.8, mix(skin, rgb(0x8a3a30), 0.6));
        for (const double y : {132.0, 160.0})
            stroke(cr, curve({at(6, y + 3), at(26, y + 2), at(46, y - 4)}), 3.2, line.alpha(0.75));
        stroke(cr, curve({at(52, 116), at(54, 150), at(46, 190)}), 4, deep);
    }
    // The middle line belongs to both halves, so it is drawn once, after the loop.
    stroke(cr, curve({{0, 34}, {1, 66}, {0, 100}}), 4, line);
    stroke(cr, curve({{0, 108}, {1, 150}, {0, 196}}), 3.6, line.alpha(0.8));
}

void grown(cairo_t* cr, Clay& arms, const std::vector<Point>& shoulders, double reach) {
    cairo_save(cr);
    // The arms get a layer of their own, so the holes cut below take nothing from the body. draw
    // is given no context, so `arms` must already draw on this `cr` for the layer to catch it.
    cairo_push_group(cr);
    arms.draw(2.6);
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_OUT);
    for (const Point& shoulder : shoulders) {
        cairo_pattern_t* hole = cairo_pattern_create_radial(shoulder.x, shoulder.y, 0, shoulder.x, shoulder.y, reach);
        // All is erased up to 0.82 of `reach`, and the rest fades in from there: with a reach of
        // 50 the arm is gone up to 41 and whole from 50. This hides where the arm begins.
        cairo_pattern_add_color_stop_rgba(hole, 0.82, 0, 0, 0, 1);
        cairo_pattern_add_color_stop_rgba(hole, 1, 0, 0, 0, 0);
        cairo_set_source(cr, hole);
        cairo_paint(cr);
        cairo_pattern_destroy(hole);
    }
    // Popping also undoes the operator set inside the group and returns a pattern that has to be
    // destroyed here.
    cairo_pattern_t* drawn = cairo_pop_group(cr);
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    setColor(cr, rgb(0x1a0c22).alpha(0.38));
    // The arms' own shape, moved by 8 and 7, serves as the mask for their shade, and ATOP keeps
    // that shade on the body. The move must be undone before the arms become the source, or they
    // would be shifted too.
    cairo_translate(cr, 8, 7);
    cairo_mask(cr, drawn);
    cairo_translate(cr, -8, -7);
    cairo_set_operator(cr, CAIRO_OPERATOR_OVER);
    cairo_set_source(cr, drawn);
    cairo_paint(cr);
    cairo_pattern_destroy(drawn);
    cairo_restore(cr);
}

}  // namespace art::inked
