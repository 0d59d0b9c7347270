/*
 * Draws a horse's head and neck for a picture whose caller supplies the head's stance and the
 * knots of the neck. The neck and the head are modelled in separate Clay objects and drawn one
 * after the other, with mane, collar and forelock painted flat between and over them. The markings
 * of the head are first painted on a flat sheet and then wrapped round the form. Sizes in the
 * picture follow `head.size`, so that mane and harness keep in proportion. The rein is a separate
 * call, since it needs the hand's place.
 */
#include <algorithm>
#include <cmath>

#include "PortraitCostume.h"
#include "PortraitTrappings.h"

namespace art::inked {
namespace {

/// What shows on the side of a horse's head, its forehead to the right: a wild eye, a flared nostril, bone and veins.
void paintSide(cairo_t* cr, const Steed& steed) {
    // The sheet's x is depth in the head's own space and its y runs from brow to muzzle, as
    // drawHead() looks it up. Moving a mark here moves it on both cheeks.
    const Colour deep = darker(steed.coat, 0.5), light = lighter(steed.coat, 0.55), line = darker(steed.coat, 0.8);
    glow(cr, -26, 30, 24, light.alpha(0.45)), glow(cr, 8, 64, 12, light.alpha(0.5));
    glow(cr, -8, 68, 17, deep.alpha(0.7)), glow(cr, -2, 112, 20, deep.alpha(0.6));
    stroke(cr, curve({{-44, 34}, {-36, 54}, {-22, 64}, {-12, 62}}), 4.4, line.alpha(0.8));
    stroke(cr, curve({{3, 46}, {-3, 62}, {-3, 82}}), 4, line.alpha(0.7));
    for (const Line& vein : {Line{{-10, 50}, {-14, 66}, {-7, 80}}, Line{{5, 72}, {0, 84}, {4, 94}}})
        stroke(cr, curve(vein), 2, deep);
    // The white shows where it looks ahead, under a brow like an edge.
    glow(cr, 3, 34, 20, line);
    const Line eye = closedCurve({{5, 18, sharp}, {9, 27}, {8, 38}, {2, 50, sharp}, {-7, 43}, {-7, 30}});
    fill(cr, eye, rgb(0xf6eee0));
    // The clip is needed: the iris reaches x = 10, while the eye's front edge lies near 9.
    within(cr, eye, [&] {
        disc(cr, 3, 36, 7, kInk), disc(cr, 2, 37, 4.6, rgb(0x7a3a18)), disc(cr, 3, 36, 3, kInk);
        disc(cr, 3, 32, 1.8, {1, 1, 1});
    });
    ring(cr, eye, 2.4);
    stroke(cr, curve({{5, 11}, {12, 24}, {11, 39}, {1, 57}}), 7);
    stroke(cr, curve({{12, 10}, {20, 24}, {18, 44}}), 4, light);
    const Line nostril = closedCurve({{-9, 108, sharp}, {-5, 98}, {4, 97}, {10, 105}, {7, 117}, {1, 118}, {2, 109}});
    fill(cr, nostril, rgb(0x3a1014)), ring(cr, nostril, 2.6);
    stroke(cr, curve({{-11, 98}, {-1, 91}, {11, 97}}), 3, light);
    for (const Line& strap : {Line{{-40, 76}, {-14, 78}, {20, 72}}, Line{{-14, 84}, {-22, 44}, {-21, -8}},
                              Line{{-40, 12}, {-20, 10}, {30, 6}}}) {
        const Line leather = curve(strap);
        rod(cr, leather, 8.6, 5.4, steed.tack);
    }
    // The studs sit where the cheek strap crosses the other two, so they must move with the
    // straps.
    bead(cr, -20, 11, 4.4, kGold), bead(cr, -15, 80, 6, kGold);
}

/// On a neck that runs through these knots: 1 is its crest, -1 its throat.
Point onNeck(const std::vector<Knot>& neck, double t, double across) {
    // `t` runs from 0 at the first knot to 1 at the last, and the spline needs a knot on either
    // side of the span, so the end knots are used twice. With five knots, t = 0.6 gives 2.4: span
    // 2, u = 0.4. The clamp on `i` lets t = 1 end the last span. There must be at least two knots,
    // and neighbours must not coincide, as the direction is divided by its length.
    const int last = static_cast<int>(neck.size()) - 1, i = std::min(last - 1, static_cast<int>(t * last));
    const Knot &a = neck[std::max(0, i - 1)], &b = neck[i], &c = neck[i + 1], &d = neck[std::min(last, i + 2)];
    const auto at = [&](double u) {
        return Point{spline(u, a.at.x, b.at.x, c.at.x, d.at.x), spline(u, a.at.y, b.at.y, c.at.y, d.at.y)};
    };
    const double u = t * last - i, radius = spline(u, a.radius, b.radius, c.radius, d.radius);
    // A second point slightly further on gives the direction, and a quarter turn of it points to
    // the crest. For a neck whose knots run straight up the picture, `across` = 1 lies one radius
    // to the left.
    const Point here = at(u), next = at(u + 0.01);
    const double length = std::hypot(next.x - here.x, next.y - here.y);
    return {here.x + (next.y - here.y) / length * across * radius,
            here.y - (next.x - here.x) / length * across * radius};
}

void drawMane(cairo_t* cr, const std::vector<Knot>& neck, double size, const Steed& steed, double across) {
    // Wind sets the length of the locks as well as their direction: at wind 1 and size 1 a tip
    // lies 106 to the right of its root.
    const double w = steed.wind * size;
    // The limit is 0.62 and not 0.6 so that rounding in the added tenths can't drop the seventh
    // lock. The mane ends before the collar, which meets the crest at 0.64.
    for (double t = 0; t < 0.62; t += 0.1) {
        const Point root = onNeck(neck, t, across);
        const double wave = std::sin(t * 23) * 9 * w;
        lock(cr,
             {root,
              {root.x + w * 26, root.y - w * 22 + wave * 0.3},
              {root.x + w * 62, root.y - w * 20 - wave * 0.5},
              {root.x + w * 106, root.y - w * 34 + wave}},
             37 * size, steed.mane, 3);
    }
}

void drawNeck(cairo_t* cr, const std::vector<Knot>& neck, double size, const Steed& steed) {
    const Colour deep = darker(steed.coat, 0.5).alpha(0.5), light = lighter(steed.coat, 0.5).alpha(0.5);
    Clay clay(cr);
    clay.add(tube(neck, 1, 40), {}, steed.coat, 1, {.gloss = 0.3});
    clay.draw(3);
    // A line down the neck that drifts from one `across` to another: along(-0.5, -0.3) is at -0.4
    // halfway.
    const auto along = [&](double from, double to) {
        Line line;
        for (const double t : {0.0, 0.25, 0.5, 0.75, 0.98}) line.push_back(onNeck(neck, t, from + (to - from) * t));
        return curve(line);
    };
    // The windpipe lies in the shade of the great muscle.
    const Line throat = along(-0.5, -0.3), front = along(-1, -1);
    stroke(cr, moved(throat, 6 * size, -2 * size), 9 * size, light);
    fill(cr, strip(throat, front), deep);

    const Line collar =
        curve({onNeck(neck, 0.6, -1.1), onNeck(neck, 0.72, -0.4), onNeck(neck, 0.74, 0.3), onNeck(neck, 0.64, 1.1)});
    // The tassels precede the braid, which covers their upper ends. They stay outside its clip, so
    // they may hang past the neck's edge.
    for (const double t : {0.14, 0.38, 0.62, 0.86}) {
        const Point& knot = collar[static_cast<std::size_t>(t * static_cast<double>(collar.size() - 1))];
        lock(cr, {knot, {knot.x + 3 * size, knot.y + 20 * size}, {knot.x + 8 * size, knot.y + 42 * size}}, 17 * size,
             rgb(0xc8302a), 3);
    }
    // The collar's ends lie at 1.1 radii, just off the neck, and the clip trims them flush with
    // it.
    within(cr, strip(along(1, 1), front), [&] { braid(cr, collar, 15 * size, steed.tack, kGold); });
}

void drawHead(cairo_t* cr, const Stance& head, const Steed& steed) {
    const Colour coat = steed.coat;
    const Glaze side = painted(
        {-60, -20, 40, 140}, 4, [&](cairo_t* skin) { paintSide(skin, steed); }, [=](const Spot&) { return coat; });
    const Clay::Look hide{.fold = 4, .gloss = 0.5};
    Clay clay(cr);
    clay.add(
        turned(smoothed({{-14, 0.1, 0.1, -12},
                         {-12, 9, 12, -12},
                         {0, 16, 21, -10},
                         {18, 21, 31, -13},
                         {36, 22, 33, -12},
                         {52, 18, 29, -12},
                         {66, 14, 21, -7},
                         {82, 11.5, 13, 0},
                         {98, 12.5, 12, 1},
                         {110, 15, 13, 1},
                         {121, 13, 11, 0},
                         {128, 8, 7, -1},
                         {130, 0.1, 0.1, -1}}),
               2.4),
        head,
        [=](const Spot& spot) {
            // Depth and height pick the place on the sheet. Without abs() the two cheeks would not
            // share one painting.
            return side({{spot.at.z, spot.at.y, std::abs(spot.at.x) + 4}});
        },
        2, hide);
    // The jaw is pulled open by the bit.
    clay.add(tube({{{0, 50, -25}, 15}, {{0, 74, -27}, 10}, {{0, 95, -28}, 8.4}, {{0, 108, -27}, 8}}), head, coat, 3,
             hide);
    clay.add(tube({{{0, 66, -18}, 8}, {{0, 84, -17}, 8}, {{0, 101, -17}, 5}}), head, rgb(0x7a2a30), 4, {.shadeAt = -1});
    for (const double x : {-1.0, 1.0})
        clay.add(
            tube({{{x * 10, -2, -14}, 6}, {{x * 14, -18, -14}, 8.6}, {{x * 16, -36, -17}, 6}, {{x * 14, -52, -22}, 1}},
                 0.7),
            head,
            [=](const Spot& spot) {
                // A narrow strip along one side of the tube, from a fifth of the way up, becomes
                // the dark hollow of the ear.
                return std::abs(spot.around - 0.25) < 0.1 && spot.along > 0.2 ? darker(coat, 0.7) : coat;
            },
            7, hide);
    clay.draw(3);
    // The forelock, between the ears.
    for (const double x : {-4.0, 4.0, 0.0}) {
        const double s = head.size;
        // The middle lock comes last and lies on top. Its tip is at y = 20, those of the outer two
        // at 28.
        const Point root = head(x, -14, -4), tip = head(x * 3 - 4, 20 + std::abs(x) * 2, 30);
        lock(cr, {root, {(root.x + tip.x) / 2 + 3 * s, (root.y + tip.y) / 2 - 12 * s}, tip}, 12 * s, steed.mane, 2);
    }
}

}  // namespace

void horse(cairo_t* cr, const Stance& head, const std::vector<Knot>& neck, const Steed& steed) {
    drawMane(cr, neck, head.size, steed, 0.7);
    drawNeck(cr, neck, head.size, steed);
    drawMane(cr, neck, head.size, steed, 0.8);
    drawHead(cr, head, steed);
}

// The middle point hangs 10 below the lower of bit and hand, so the leather sags: with the bit at
// y = 200 and the hand at 240 it is at 250. Call it after horse() if it is to lie over the head.
void rein(cairo_t* cr, const Stance& head, const Steed& steed, Point hand) {
    const Point bit = head(13, 82, -15);
    const Line leather = curve({bit, {(bit.x + hand.x) / 2, std::max(bit.y, hand.y) + 10}, hand});
    rod(cr, leather, 6.6, 3.8, steed.tack);
    bead(cr, bit.x, bit.y, 6 * head.size, kGold);
}

}  // namespace art::inked
