/*
 * Dresses a clay figure and paints its cloth, trims and hair. Solids are built as meshes, pushed
 * into pleats by draped and added to a Clay with a glaze that picks a colour from a spot's height
 * or its shares along and around. The flat pieces, such as braid, lapels and cloak, go straight
 * onto a cairo context in painter's order, later strokes covering earlier ones. reach bends an arm
 * and hands it to robeSleeve, and lapels lays its ribbons with braid. No state is kept here
 * between calls: solids gather in the Clay, which the caller still has to draw.
 */
#include "Costume.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Air.h"
#include "Pattern.h"

namespace art::inked {

namespace {

/// The torso is about so wide around.
constexpr double kGirth = 800;

// Sums the straight stretches between neighbours; an arm of fewer than two places has length 0.
double lengthOf(const std::vector<Hang>& arm) {
    double length = 0;
    for (std::size_t i = 1; i < arm.size(); ++i)
        length += std::sqrt(dot(arm[i].at - arm[i - 1].at, arm[i].at - arm[i - 1].at));
    return length;
}

}  // namespace

// The repeats around are rounded to a whole number, at least 1, so that the motif meets itself
// where the skin closes. With a size of 30, 800 / 30 gives 27 repeats.
Glaze onBody(const Brocade& cloth) {
    const double count = std::max(1.0, std::round(kGirth / cloth.size));
    return [cloth, count, thread = woven(cloth.motif)](const Spot& spot) {
        // y grows downwards, so this is all cloth below the collar edge. Above it comes an ink
        // line from about -5.4 up to -8, then paper.
        if (spot.at.y > -3) return mix(cloth.ground, cloth.thread, thread(spot.around * count, spot.at.y / cloth.size));
        return mix(kPaper, mix(kInk, cloth.ground, step(spot.at.y + 5.4, 0.8)), step(spot.at.y + 8, 0.8));
    };
}

// Pushes every ring of the skin in and out around its own middle. The mesh needs at least two
// rows, `from` must stay below 1 and `folds` must not be 0, since all three end up in divisors.
// Only the points move; the smoother lit body keeps its shape.
Mesh draped(Mesh mesh, double deep, int folds, double from, int seed) {
    const double turn = 2 * std::numbers::pi;
    for (int r = 0; r < mesh.rows; ++r) {
        Space middle;
        const auto ring = mesh.points.begin() + static_cast<std::ptrdiff_t>(r) * mesh.columns;
        for (int c = 0; c < mesh.columns; ++c)
            middle.x += ring[c].x / mesh.columns, middle.y += ring[c].y / mesh.columns,
                middle.z += ring[c].z / mesh.columns;
        const double along = static_cast<double>(r) / (mesh.rows - 1), grown = (along - from) / (1 - from);
        if (grown <= 0) continue;
        // Pleats reach full depth after 0.625 of the remaining way: with `from` at 0.36 that is at
        // 0.76 of the rows.
        const double depth = deep * std::min(1.0, grown * 1.6);
        for (int c = 0; c < mesh.columns; ++c) {
            const double a = turn * c / mesh.columns;
            // No two folds are of one width, and none falls quite straight.
            const double way =
                a * folds + 1.1 * std::sin(a * 2 + seed) + 0.8 * std::sin(a * 3 + seed * 2.3 + along * 3);
            // Every wave here turns a whole number of times around the ring, which keeps the seam
            // closed; the second one always makes five turns, whatever the number of folds.
            const double wave = std::sin(way) + 0.45 * std::sin(way * 0.5 * 2 / folds * 5 + seed + along * 4);
            const double length =
                std::max(1e-6, std::hypot(ring[c].x - middle.x, ring[c].y - middle.y, ring[c].z - middle.z));
            // Dividing by the distance makes the push depth * wave units on a narrow ring as on a
            // wide one. The floor of 1e-6 above guards a ring that has shrunk to its middle.
            const double share = 1 + depth * wave / length;
            ring[c] = onWay(middle, ring[c], share);
        }
    }
    return mesh;
}

// What `front` draws covers the brocade only inside this rectangle; outside it, and wherever
// nothing is drawn, onBody shows. Pleats start at 0.36 of the way down, leaving the chest smooth.
void robe(Figure& him, const Brocade& cloth, double loose, const std::function<void(cairo_t*)>& front) {
    Glaze glaze = painted({-150, -22, 150, 330}, 3, front, onBody(cloth));
    him.clay.add(draped(torso(him.frame, loose), 3.4, 13, 0.36), him.body, std::move(glaze), kBodyPart, {.fold = 8});
}

// Keeps the thread apart from its ground: a border whose channels add up to 1.7 gets a darker
// thread, one with 0.7 a lighter, golden one.
Color embroidery(Color border) {
    return border.r + border.g + border.b > 1.5 ? darker(border, 0.42) : mix(lighter(border, 0.3), kGold, 0.6);
}

// Takes up two part numbers, `part` for the cloth and `part + 1` for the lining, so the caller
// must leave the second one free. The arm must not be empty and needs some length, which is
// divided by below.
void robeSleeve(Clay& clay, const std::vector<Hang>& arm, const Brocade& cloth, const Border& border, int part) {
    const double length = lengthOf(arm), radius = arm[arm.size() / 2].radius;
    // 6.3 is about a full turn of the radius, to which the hanging drop is added. A length of 300,
    // radius 30, no drop and size 30 give 189 / 30, so 6 repeats around and 10 down.
    const double around = std::max(2.0, std::round((radius * 6.3 + arm.back().drop) / cloth.size)),
                 down = length / cloth.size, edge = 1 - border.wide;
    // Chosen so that a border motif is about as wide as the border is tall: with a border of 0.1
    // in that example, 180 / 30 gives 6 repeats.
    const double tall = border.wide * length, repeats = std::max(4.0, std::round(around * cloth.size / tall));
    clay.add(draped(sleeve(arm), radius * 0.1, 6, 0.25, part), {},
             [=, thread = woven(cloth.motif), stitch = woven(border.motif)](const Spot& spot) {
                 if (spot.along < edge)
                     return mix(mix(cloth.ground, cloth.thread, thread(spot.around * around, spot.along * down)), kInk,
                                step(spot.along - edge + 2.2 / length, 0.7 / length));
                 // Ink, a cord, the embroidery, and a cord again.
                 const double in = (spot.along - edge) / border.wide;
                 // Cords take the outer shares of the border, and the stretch from 0.14 to 0.9 is
                 // spread over 0 to 1 for the stitch.
                 if (in < 0.14 || in > 0.9) return border.thread;
                 return mix(border.cloth, border.thread, stitch(spot.around * repeats, (in - 0.14) / 0.76));
             },
             part, {.fold = 8, .root = kBodyPart});
    clay.add(inside(arm), {}, darker(cloth.ground, 0.55), part + 1, {.shadeAt = -2});
}

// The half takes only its size from the body and stands upright whatever the body's turn, hung 6
// behind the shoulder in depth. Both sides use the same mesh and differ in the glaze and in the
// pleats that `part` seeds.
void cloakHalf(Clay& clay, const Figure& him, Side side, const Brocade& cloth, const Border& border, double wide,
               int part) {
    const double way = side == Side::left ? 1 : -1;
    const Space at = him.shoulder(side);
    // The first slice closes the top. The 96 columns leave about seven points for each of the 13
    // pleats.
    const Mesh mesh = turned(smoothed({{-46, 0.1, 0.1},
                                       {-45, wide * 0.3, 26},
                                       {-34, wide * 0.62, 46},
                                       {-8, wide * 0.88, 64},
                                       {40, wide, 76},
                                       {120, wide * 1.06, 82},
                                       {240, wide * 1.14, 88},
                                       {420, wide * 1.3, 96}}),
                             2.2, 96);
    const double count = std::round(wide * 7 / cloth.size);
    clay.add(draped(mesh, 5, 13, 0.16, part), {{at.x, at.y}, him.body.size, 0, 0, 0, at.z - 6},
             [=, thread = woven(cloth.motif), stitch = woven(border.motif)](const Spot& spot) {
                 // The border keeps its breadth while the cloth widens.
                 const double off = way > 0 ? 1 - spot.around : spot.around, in = (0.235 - off) / border.wide;
                 // Measured from the seam, mirrored for the left side. With a border of 0.05 it
                 // lies between 0.235 and 0.185, followed by ink to 0.18. The topmost tenth stays
                 // plain cloth.
                 if (in > 0 && in < 1 && spot.along > 0.1) {
                     if (in < 0.12 || in > 0.86) return border.thread;
                     return mix(border.cloth, border.thread, stitch((in - 0.12) / 0.74, spot.at.y / 24));
                 }
                 if (in >= 1 && in < 1.1 && spot.along > 0.1) return kInk;
                 return mix(cloth.ground, cloth.thread, thread(spot.around * count, spot.at.y / cloth.size));
             },
             part, {.fold = 8});
}

// The line needs at least two points, as every place on the ribbon is found on a stretch between
// two of them.
void braid(cairo_t* cr, const Line& line, double wide, Color cloth, Color thread, bool vine) {
    // Places on the ribbon: how far along it, and how far aside of its middle.
    std::vector<double> way{0};
    for (std::size_t i = 1; i < line.size(); ++i)
        way.push_back(way.back() + std::hypot(line[i].x - line[i - 1].x, line[i].y - line[i - 1].y));
    const auto at = [&](double along, double aside) {
        // Leaving out both ends of the list keeps i between 1 and the last point, so a place at or
        // past the end is reckoned on the last stretch.
        const auto next = std::upper_bound(way.begin() + 1, way.end() - 1, along);
        const auto i = static_cast<std::size_t>(next - way.begin());
        const Point &a = line[i - 1], &b = line[i];
        const double length = std::max(1e-6, way[i] - way[i - 1]), t = (along - way[i - 1]) / length;
        // On a line from (0, 0) to (10, 0), 4 along and 2 aside is (4, -2): a positive aside lies
        // to the left of the direction of travel.
        return Point{a.x + (b.x - a.x) * t + (b.y - a.y) / length * aside,
                     a.y + (b.y - a.y) * t - (b.x - a.x) / length * aside};
    };
    rod(cr, line, wide + 5, wide, cloth);
    for (const double side : {-1.0, 1.0}) {
        Line cord;
        for (const double along : way) cord.push_back(at(along, side * (wide / 2 - 1.3)));
        wire(cr, cord, 1.5, thread);
    }
    const double inner = wide / 2 - 3.4, fine = std::clamp(wide * 0.085, 1.0, 2.2);
    // A ribbon narrower than 9.8 has no room for a motif and keeps only its cords.
    if (inner < 1.5) return;
    // Stretches the motif to fit a whole number of times: at width 22 a vine wants 39.5, so a
    // length of 200 takes 5 repeats of 40.
    const double unit = way.back() / std::max(1.0, std::round(way.back() / (inner * (vine ? 5.2 : 2.5))));
    // The slack of a tenth absorbs rounding in the running sum, so no extra repeat starts at the
    // end. A line of no length gets none.
    for (double from = 0; from + unit * 0.9 < way.back(); from += unit) {
        const auto on = [&](double u, double v) { return at(from + u * unit, v * inner); };
        if (vine) {
            wire(cr, curve({on(0, 0), on(0.25, 0.7), on(0.5, 0), on(0.75, -0.7), on(1, 0)}), fine, thread);
            for (const double s : {0.0, 0.5})
                fill(cr,
                     closedCurve({on(0.25 + s, s ? -0.5 : 0.5), on(0.3 + s, s ? 0.2 : -0.2),
                                  on(0.42 + s, s ? 0.8 : -0.8), on(0.44 + s, s ? 0.1 : -0.1)}),
                     thread);
        } else {
            wire(cr, {on(0.02, 1), on(0.02, -1), on(0.8, -1), on(0.8, 0.5), on(0.38, 0.5), on(0.38, -0.2)}, fine,
                 thread);
        }
    }
}

void lapels(cairo_t* cr, Color trim, Color linen, double wide) {
    const Color thread = embroidery(trim);
    for (const double side : {-1.0, 1.0}) {
        // Runs from one side of the neck across the middle to the opposite hip; a larger `out`
        // shifts the line outwards and down. The right side is drawn second and so lies on top
        // where they cross.
        const auto along = [&](double out) {
            return curve({{side * (26 + out), -22},
                          {side * (30 + out), -6},
                          {side * (2 + out) - side * 4, 62 + out},
                          {-side * 62 + side * out, 190 + out}});
        };
        const auto band = [&](double from, double to) { return strip(along(from), along(to)); };
        // Each layer lies on the next and darkens it.
        fill(cr, band(wide, wide + 8), rgb(0x1a0c22).alpha(0.34));
        fill(cr, band(-13, -6), mix(trim, linen, 0.35)), wire(cr, along(-13), 2), wire(cr, along(-7), 1.6);
        fill(cr, band(-7, 2), linen);
        fill(cr, band(-3, 0), darker(linen, 0.25));
        braid(cr, along(wide / 2), wide, trim, thread);
    }
    // A sash holds them, with a plate of jade.
    const Color sash = darker(trim, 0.3), cord = darker(sash, 0.4);
    // Comes after both lapels, to cover their lower ends, which finish at 190 + out.
    fill(cr, {{-160, 172}, {160, 172}, {160, 212}, {-160, 212}}, sash);
    fill(cr, {{-160, 204}, {160, 204}, {160, 212}, {-160, 212}}, cord);
    for (const double y : {178.0, 203.0}) wire(cr, {{-160, y}, {160, y}}, 1.6, thread);
    for (double x = -156; x < 160; x += 26)
        for (const double r : {8.0, 4.0})
            ring(cr, {{x - r, 190}, {x, 190 - r}, {x + r, 190}, {x, 190 + r}}, 1.6, thread);
    for (const double y : {172.0, 212.0}) wire(cr, {{-160, y}, {160, y}}, 3.4);
}

Glaze combed(Color hair) {
    const Color shine = mix(lighter(hair, 0.42), rgb(0x8a9ad8), 0.22), deep = darker(hair, 0.5);
    return [=](const Spot& spot) {
        // The angle around the head, zero at the back, so that strands follow the skull instead of
        // the picture.
        const double way = std::atan2(spot.at.x, -spot.at.z - 14 + spot.at.y * 0.3) * 17;
        const double strand =
            std::sin(way * 1.7) + 0.7 * std::sin(way * 4.1 + 1) + 0.5 * std::sin(way * 9.3 + spot.at.y * 0.02);
        // Only strands below about -0.71 darken, which leaves thin dark gaps between broad locks.
        const Color lock = mix(hair, deep, std::clamp(-0.5 - strand * 0.7, 0.0, 1.0));
        // The light runs round the head as a ring of single hairs, some of them long.
        const double off =
            (spot.at.y + 54 - spot.at.z * 0.12 + 4 * std::sin(way * 2.3)) / (7 + 4 * std::sin(way * 3.1));
        return mix(lock, shine, std::exp(-off * off) * std::clamp(0.3 + strand * 0.5, 0.0, 0.9));
    };
}

void comb(Figure& him, double brow, double nape, double thick, double back) {
    // Part 6 is fixed: any other solid added under that number would join the hair without a line.
    him.clay.add(hair(him.face, brow, nape, thick, back), him.head, combed(him.face.hair), 6, {});
}

Mesh loop(const Space& middle, double rx, double ry, double thick) {
    std::vector<Knot> knots;
    // Thirteen knots at 30 degrees each: the last falls on the first, at the lowest point, so the
    // tube's two ends meet there.
    for (int i = 0; i <= 12; ++i) {
        const double a = i * std::numbers::pi / 6 + std::numbers::pi / 2;
        knots.push_back({{middle.x + std::cos(a) * rx, middle.y + std::sin(a) * ry, middle.z}, thick});
    }
    return tube(knots, 1, 14);
}

void reach(Clay& clay, const std::vector<Hang>& arm, Color cloth, Color hem, int part, const char* weave) {
    // An elbow is a corner: the sleeve runs straight until shortly before it.
    std::vector<Hang> bent;
    for (std::size_t i = 0; i < arm.size(); ++i) {
        const auto towards = [&](const Hang& next) {
            constexpr double t = 0.16;
            const Hang& from = arm[i];
            return Hang{onWay(from.at, next.at, t), from.radius + (next.radius - from.radius) * t,
                        from.drop + (next.drop - from.drop) * t};
        };
        const bool joint = i > 0 && i + 1 < arm.size();
        // Places go in from shoulder to hand order as given. An elbow at 100 between places at 0
        // and 200 gets neighbours at 84 and 116, with radius and drop blended alike; the two end
        // places get none.
        if (joint) bent.push_back(towards(arm[i - 1]));
        bent.push_back(arm[i]);
        if (joint) bent.push_back(towards(arm[i + 1]));
    }
    robeSleeve(clay, bent, {cloth, lighter(cloth, 0.2), weave, 30}, {hem, embroidery(hem), 0.1}, part);
}

void cloak(cairo_t* cr, const Line& area, Color cloth, const std::vector<Line>& folds, Color hem, const char* motif) {
    const Color deep = darker(cloth, 0.62), light = lighter(cloth, 0.4);
    shadeUnder(cr, area);
    fill(cr, area, cloth);
    within(cr, area, [&] {
        weave(cr, motif, lighter(cloth, 0.22), 40, 0.15);
        // A fold is bright on its crest, then falls into the dark.
        for (const Line& fold : folds) {
            const Line line = curve(fold);
            // Shade goes to the right of the crease and light to the left, and the ink comes last
            // to stay crisp over both.
            stroke(cr, moved(line, 9, 1), 22, deep.alpha(0.4));
            stroke(cr, moved(line, 5, 1), 11, deep.alpha(0.6));
            stroke(cr, moved(line, -6, 0), 10, light.alpha(0.3));
            stroke(cr, moved(line, -5, 0), 3.4, light.alpha(0.5));
            stroke(cr, line, 3, kInk);
        }
        // A hem with no opacity leaves the edge bare. The rings must go from wide to narrow, as
        // each one leaves only a rim of the one before it.
        if (hem.a > 0) {
            ring(cr, area, 23), ring(cr, area, 18, hem);
            ring(cr, area, 12, embroidery(hem)), ring(cr, area, 8.6, hem);
        }
    });
    contour(cr, area, 3.4);
}

void bracer(Clay& clay, Space elbow, Space wrist, double thick, Color leather, int part) {
    const auto at = [&](double t, double round) {
        return Knot{onWay(elbow, wrist, t) + Space{0, 0, 2}, thick * round};
    };
    // Its ends drop straight into the arm, so that their edge is clean.
    clay.add(tube({at(0.61, 0.3), at(0.62, 0.66), at(0.8, 0.64), at(0.96, 0.56), at(0.97, 0.3)}), {},
             [=](const Spot& spot) {
                 // Leather fills the middle, gold rims lie from 0.12 to 0.165 off it, and the ends
                 // beyond are ink.
                 if (std::abs(spot.along - 0.5) > 0.12)
                     return mix(kInk, kGold, step(0.165 - std::abs(spot.along - 0.5), 0.01));
                 return leather;
             },
             part, {.gloss = 0.3});
}

// Wraps another glaze. With a width of 5 the band reaches 5 to either side of its slightly tilted
// line, ink follows to 7, and the hair shows beyond.
Glaze banded(Glaze hair, Color band, double wide) {
    return [=](const Spot& spot) {
        const double off = std::abs(spot.at.y + 37 - spot.at.z * 0.06);
        return mix(band, mix(kInk, hair(spot), step(off - wide - 2, 0.9)), step(off - wide, 0.9));
    };
}

}  // namespace art::inked
