/*
 * Draws a horse's neck and head, and the rein that ties the bit to a hand. The neck is given as
 * knots in the picture, and onNeck turns a place along and across it into a point, from which
 * mane, shading and collar all take their positions. The head is a solid with its own space,
 * coloured from a flat side view that is painted once and laid on both cheeks. Layers cover one
 * another in the order they are drawn, so horse() keeps to a fixed sequence.
 */
#include <algorithm>
#include <cmath>
#include <tuple>

#include "Costume.h"
#include "Trappings.h"

namespace art::inked {
namespace {

/// What shows on the side of a horse's head, its forehead to the right: a lidded eye, cheek and muzzle, the bridle.
void paintSide(cairo_t* cr, const Steed& steed) {
    // The space here is the head's own seen from the side: x is its depth, growing towards the
    // forehead, and y runs down to the muzzle. drawHead looks colours up by those two coordinates,
    // so shapes here must move together with the solid there.
    const Color deep = darker(steed.coat, 0.42), light = lighter(steed.coat, 0.6), line = darker(steed.coat, 0.75);
    // The cheek is a disc, before it the bone runs from the eye to the nostril.
    for (const auto& [x, y, wide] : {std::tuple{-50.0, 62.0, 30.0},
                                     {-34.0, 88.0, 24.0},
                                     {-12.0, 104.0, 22.0},
                                     {4.0, 84.0, 15.0},
                                     {-8.0, 138.0, 24.0},
                                     {12.0, 156.0, 24.0},
                                     {8.0, 26.0, 14.0}})
        glow(cr, x, y, wide, deep.alpha(0.6));
    glow(cr, -24, 42, 26, light.alpha(0.7)), glow(cr, 17, 92, 16, light.alpha(0.7));
    stroke(cr, curve({{-3, 66}, {2, 84}, {2, 104}}), 3, deep);
    stroke(cr, curve({{-42, 76}, {-30, 82}, {-18, 78}, {-10, 66}}), 3, deep);

    glow(cr, 9, 47, 19, line.alpha(0.7));
    const Line eye = closedCurve({{-7, 38, sharp}, {3, 35}, {13, 41}, {19, 56, sharp}, {8, 55}, {-1, 49}});
    fill(cr, eye, rgb(0xe8d8cc));
    // The iris has to be clipped: its disc reaches from y = 34.6 to 57.4, past the lids at 35 and
    // 56. The lid lines come afterwards and cover the cut edge.
    within(cr, eye, [&] {
        disc(cr, 7, 46, 11.4, kInk), disc(cr, 7, 47, 9.6, rgb(0x4a2618)), glow(cr, 8, 53, 8, rgb(0xc07c40));
        fill(cr, oval(7, 46, 6, 4, 0.6), kInk), disc(cr, 10, 42.4, 2.6, {1, 1, 1});
    });
    ring(cr, eye, 1.8);
    stroke(cr, curve({{-9, 39}, {2, 33}, {14, 39}, {20, 57}}), 5.4);
    stroke(cr, curve({{-8, 31}, {5, 26}, {18, 34}}), 2.6, line);
    stroke(cr, curve({{-4, 54}, {4, 60}, {14, 61}}), 2.2, deep);

    const Line nostril =
        closedCurve({{8, 126, sharp}, {17, 126}, {23, 134}, {20, 144}, {13, 147}, {10, 142}, {15, 138}, {14, 131}});
    glow(cr, 15, 136, 16, line.alpha(0.5));
    fill(cr, nostril, mix(line, rgb(0x401018), 0.6)), stroke(cr, curve({{4, 129}, {12, 121}, {24, 127}}), 3, line);
    // The mouth ends at (-12, 139), where the cheek strap begins and where rein() fastens the bit.
    stroke(cr, curve({{20, 160}, {8, 155}, {-4, 150}, {-12, 139}}), 4.4);

    for (const Line& strap : {Line{{-40, 96}, {-10, 100}, {30, 98}}, Line{{-12, 139}, {-20, 98}, {-28, 50}, {-22, -8}},
                              Line{{-60, 20}, {-24, 16}, {30, 18}}}) {
        const Line leather = curve(strap);
        rod(cr, leather, 9.4, 6.2, steed.tack);
        wire(cr, moved(leather, 0.8, -1.2), 1.4, lighter(steed.tack, 0.4));
    }
    // The beads at (-25, 16) and (-19, 99) sit where straps cross and hide the overlap, so they
    // come after the leather.
    for (const auto& [x, y] : {std::pair{-25.0, 16.0}, {-19.0, 99.0}, {4.0, 99.0}, {-3.0, 17.0}, {-27.0, 58.0}})
        bead(cr, x, y, 4, kGold);
}

/// On a neck that runs through these knots: 1 is its crest, -1 its throat.
Point onNeck(const std::vector<Knot>& neck, double t, double across) {
    // Picks the stretch between two knots and the share u within it. With five knots, t = 0.66
    // gives 2.64, so i = 2 and u = 0.64. The min keeps t = 1 on the last stretch with u = 1. At
    // least two knots are needed.
    const int last = static_cast<int>(neck.size()) - 1, i = std::min(last - 1, static_cast<int>(t * last));
    const Knot &a = neck[std::max(0, i - 1)], &b = neck[i], &c = neck[i + 1], &d = neck[std::min(last, i + 2)];
    const auto at = [&](double u) {
        return Point{spline(u, a.at.x, b.at.x, c.at.x, d.at.x), spline(u, a.at.y, b.at.y, c.at.y, d.at.y)};
    };
    // The radius follows the same spline as the path, so a point at 1 or -1 stays on the outline
    // where the neck swells.
    const double u = t * last - i, radius = spline(u, a.radius, b.radius, c.radius, d.radius);
    // A small step ahead gives the direction, and a quarter turn of it points across the neck.
    // Where the knots run to the right, a positive `across` goes up the picture. The path must not
    // stand still here, as its length is a divisor.
    const Point here = at(u), next = at(u + 0.01);
    const double length = std::hypot(next.x - here.x, next.y - here.y);
    return {here.x + (next.y - here.y) / length * across * radius,
            here.y - (next.x - here.x) / length * across * radius};
}

void drawMane(cairo_t* cr, const std::vector<Knot>& neck, double size, const Steed& steed, double across) {
    const double w = steed.wind * size;
    // Nineteen locks, from 0.66 down to 0.03, so those nearer the first knot overlap the ones
    // behind them. The wind sets their length as well as their wave: with w = 1 a tip lies 136 to
    // the right of its root and 11 to 29 above it.
    for (double t = 0.66; t > 0; t -= 0.035) {
        const Point root = onNeck(neck, t, across);
        const double wave = std::sin(t * 23) * 9 * w;
        lock(cr,
             {root,
              {root.x + w * 34, root.y - w * 16 + wave * 0.3},
              {root.x + w * 80, root.y - w * 6 - wave * 0.5},
              {root.x + w * 136, root.y - w * 20 + wave}},
             28 * size, steed.mane, 3);
    }
}

void drawNeck(cairo_t* cr, const std::vector<Knot>& neck, double size, const Steed& steed) {
    const Color deep = darker(steed.coat, 0.5).alpha(0.5), light = lighter(steed.coat, 0.5).alpha(0.5);
    Clay clay(cr);
    clay.add(tube(neck, 1, 40), {}, steed.coat, 1, {.gloss = 0.3});
    clay.draw(3);
    // A line down the neck that drifts from one place across it to another: for the throat, from
    // -0.5 towards -0.3, it is at -0.4 halfway.
    const auto along = [&](double from, double to) {
        Line line;
        for (const double t : {0.0, 0.25, 0.5, 0.75, 0.98}) line.push_back(onNeck(neck, t, from + (to - from) * t));
        return curve(line);
    };
    // The windpipe lies in the shade of the great muscle.
    const Line throat = along(-0.5, -0.3), front = along(-1, -1);
    stroke(cr, moved(throat, 6 * size, -2 * size), 9 * size, light);
    fill(cr, strip(throat, front), deep);
    // Soft shade under the mane, and between neck and shoulder.
    within(cr, strip(along(1, 1), front), [&] {
        for (double t = 0.1; t < 0.9; t += 0.08) {
            const Point under = onNeck(neck, t, 0.72);
            glow(cr, under.x, under.y, 34 * size, deep.alpha(0.3));
        }
    });

    // The ends lie at 1.1, just beyond the outline, so that clipping the braid to the neck leaves
    // no gap at its edges. The middle is further along than the ends, which makes the band bow
    // around the neck.
    const Line collar =
        curve({onNeck(neck, 0.6, -1.1), onNeck(neck, 0.72, -0.4), onNeck(neck, 0.74, 0.3), onNeck(neck, 0.64, 1.1)});
    // Tassels hang from points picked by index: of 61 points, 0.14 takes number 8. They are drawn
    // before the braid, which hides their roots, and are not clipped to the neck.
    for (const double t : {0.14, 0.38, 0.62, 0.86}) {
        const Point& knot = collar[static_cast<std::size_t>(t * static_cast<double>(collar.size() - 1))];
        lock(cr, {knot, {knot.x + 3 * size, knot.y + 20 * size}, {knot.x + 8 * size, knot.y + 42 * size}}, 17 * size,
             rgb(0xc8302a), 3);
    }
    within(cr, strip(along(1, 1), front), [&] { braid(cr, collar, 15 * size, steed.tack, kGold); });
}

void drawHead(cairo_t* cr, const Stance& head, const Steed& steed) {
    const Color coat = steed.coat;
    const Glaze side = painted(
        {-60, -20, 40, 170}, 4, [&](cairo_t* skin) { paintSide(skin, steed); }, [=](const Spot&) { return coat; });
    const Clay::Look hide{.fold = 4, .gloss = 0.5};
    Clay clay(cr);
    // The first number of each row runs from -6 to 165, within the painting's -20 to 170; a longer
    // head needs a taller painting.
    clay.add(
        turned(smoothed({{-6, 0.1, 1, -9},
                         {-4, 11, 13, -11},
                         {4, 16, 24, -14},
                         {16, 20, 33, -16},
                         {32, 23, 38.5, -15.5},
                         {48, 23, 39.5, -14.5},
                         {66, 20, 36.5, -12.5},
                         {84, 16, 30, -8},
                         {100, 13.5, 24.75, -3.25},
                         {116, 13.5, 22.5, 0.5},
                         {130, 15.5, 23.5, 4.5},
                         {142, 15.5, 24.25, 5.25},
                         {153, 13, 21, 5},
                         {161, 9, 13.5, 3.5},
                         {165, 0.1, 2, 4}}),
               2.4),
        head,
        [=](const Spot& spot) {
            // Depth becomes the picture's x, and the absolute value gives both sides of the head
            // the same painting.
            return side({{spot.at.z, spot.at.y, std::abs(spot.at.x) + 4}});
        },
        2, hide);
    // The far ear listens ahead.
    for (const double x : {-1.0, 1.0})
        clay.add(
            tube({{{x * 10, 6, -15 - x * 3}, 7},
                  {{x * 13, -13, -13 - x * 5}, 10.5},
                  {{x * 14, -32, -6 - x * 7}, 7.6},
                  {{x * 12, -52, 6 - x * 9}, 1}},
                 0.7),
            head,
            [=](const Spot& spot) {
                // The inside of the ear is a dark band around 0.25 of the way about the tube, from
                // 0.12 to 0.38, that leaves the root in the coat's colour.
                return std::abs(spot.around - 0.25) < 0.13 && spot.along > 0.16 ? darker(coat, 0.45) : coat;
            },
            x > 0 ? 7 : 8, hide);
    clay.draw(3);
    // The forelock, between the ears.
    for (const double x : {-4.0, 4.0, 0.0}) {
        // Root and tip go through the stance and so follow the head as it turns; the middle is
        // lifted in the picture itself, hence the scaling by size. The lock at 0 comes last and
        // lies over its neighbours.
        const double s = head.size;
        const Point root = head(x, -14, -4), tip = head(x * 3 - 4, 20 + std::abs(x) * 2, 30);
        lock(cr, {root, {(root.x + tip.x) / 2 + 3 * s, (root.y + tip.y) / 2 - 12 * s}, tip}, 12 * s, steed.mane, 2);
    }
}

}  // namespace

void horse(cairo_t* cr, const Stance& head, const std::vector<Knot>& neck, const Steed& steed) {
    // One mane goes behind the neck and shows past the crest, a second falls over it from slightly
    // higher roots. The head comes last and covers the top of both.
    drawMane(cr, neck, head.size, steed, 0.7);
    drawNeck(cr, neck, head.size, steed);
    drawMane(cr, neck, head.size, steed, 0.78);
    drawHead(cr, head, steed);
}

void rein(cairo_t* cr, const Stance& head, const Steed& steed, Point hand) {
    // The same spot as the mouth's corner in paintSide, whose x is the depth here: -12 and 139.
    const Point bit = head(14, 139, -12);
    // The middle point hangs 10 below the lower end, since y grows downwards: with the bit at 200
    // and the hand at 260 it is at 270.
    const Line leather = curve({bit, {(bit.x + hand.x) / 2, std::max(bit.y, hand.y) + 10}, hand});
    rod(cr, leather, 6.6, 3.8, steed.tack);
    bead(cr, bit.x, bit.y, 6 * head.size, kGold);
}

}  // namespace art::inked
