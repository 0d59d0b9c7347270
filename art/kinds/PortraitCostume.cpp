/*
 * Builds robes, sleeves, cloaks, armour and hair for a modelled figure, and draws ornaments and
 * weapons flat with cairo. The modelled pieces are meshes, many of them folded by draped(), which
 * go into a Clay together with a Glaze, a function that gives the colour at a Spot. The two sides
 * meet in robe() and onBack(), where a flat drawing is painted onto a surface. The glazes hold
 * copies of the cloth, border and colours they use, so they stay usable after the function that
 * made them returns.
 */
#include "PortraitCostume.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>

#include "PortraitPattern.h"

namespace art::inked {

namespace {

/// The torso is about so wide around.
constexpr double kGirth = 800;

// Adds up the straight distances between neighbouring points; an arm with fewer than two points
// has length 0.
double lengthOf(const std::vector<Hang>& arm) {
    double length = 0;
    for (std::size_t i = 1; i < arm.size(); ++i)
        length +=
            std::hypot(arm[i].at.x - arm[i - 1].at.x, arm[i].at.y - arm[i - 1].at.y, arm[i].at.z - arm[i - 1].at.z);
    return length;
}

}  // namespace

Glaze onBody(const Brocade& cloth) {
    // A whole number of repeats makes the pattern meet itself where the way round closes: size 130
    // gives 6.15, rounded to 6. The lower limit of 1 keeps a very large motif from rounding to
    // none.
    const double count = std::max(1.0, std::round(kGirth / cloth.size));
    return [cloth, count, thread = woven(cloth.motif)](const Spot& spot) {
        return mix(cloth.ground, cloth.thread, thread(spot.around * count, spot.at.y / cloth.size));
    };
}

// Pushes each point of a ring towards or away from the ring's own centre, by waves that run round
// it. The mesh is a copy, so the caller's stays smooth. It needs at least two rows, from below 1
// and folds other than 0, as all three end up in divisors.
Mesh draped(Mesh mesh, double deep, int folds, double from, int seed) {
    const double turn = 2 * std::numbers::pi;
    for (int r = 0; r < mesh.rows; ++r) {
        Space middle;
        const auto ring = mesh.points.begin() + static_cast<std::ptrdiff_t>(r) * mesh.columns;
        for (int c = 0; c < mesh.columns; ++c)
            middle.x += ring[c].x / mesh.columns, middle.y += ring[c].y / mesh.columns,
                middle.z += ring[c].z / mesh.columns;
        // Rows up to the share from stay untouched. Below them the depth grows and is full at
        // 0.625 of the rest: with from at 0.36, that is at 0.76 of the length.
        const double along = static_cast<double>(r) / (mesh.rows - 1), grown = (along - from) / (1 - from);
        if (grown <= 0) continue;
        const double depth = deep * std::min(1.0, grown * 1.6);
        for (int c = 0; c < mesh.columns; ++c) {
            const double a = turn * c / mesh.columns;
            // No two folds are of one width, and none falls quite straight.
            const double way =
                a * folds + 1.1 * std::sin(a * 2 + seed) + 0.8 * std::sin(a * 3 + seed * 2.3 + along * 3);
            // The second wave works out as way * 5 / folds, which makes five turns in a round
            // whatever the number of folds, so it closes as well.
            const double wave = std::sin(way) + 0.45 * std::sin(way * 0.5 * 2 / folds * 5 + seed + along * 4);
            // The lower limit prevents a division by zero on a ring drawn together to a point;
            // such points stay where they are.
            const double length =
                std::max(1e-6, std::hypot(ring[c].x - middle.x, ring[c].y - middle.y, ring[c].z - middle.z));
            // Scaling by this share moves the point by depth * wave along its own radius,
            // independent of how wide the ring is.
            const double share = 1 + depth * wave / length;
            ring[c] = {middle.x + (ring[c].x - middle.x) * share, middle.y + (ring[c].y - middle.y) * share,
                       middle.z + (ring[c].z - middle.z) * share};
        }
    }
    return mesh;
}

void robe(Figure& him, const Brocade& cloth, double loose, const std::function<void(cairo_t*)>& front, int folds) {
    // Linen and a dark hem show at the neck.
    Glaze glaze = [silk = onBody(cloth), cloth](const Spot& spot) {
        // Heights grow downwards, so the collar lies above -3. From the top come linen, an ink
        // line from about -8 to -5.4, and a strip of the plain ground before the woven silk
        // begins.
        if (spot.at.y > -3) return silk(spot);
        return mix(kPaper, mix(kInk, cloth.ground, step(spot.at.y + 5.4, 0.8)), step(spot.at.y + 8, 0.8));
    };
    // An empty front leaves the silk as it is; otherwise the drawing is laid over it and the silk
    // glaze moves into the new one.
    if (front) glaze = painted({-150, -22, 150, 330}, 3, front, std::move(glaze));
    // Folds start at 0.36 of the way down, so the breast stays smooth under whatever front has
    // drawn there.
    him.clay.add(draped(torso(him.frame, loose), 3.4, folds, 0.36), him.body, std::move(glaze), kBodyPart, {.fold = 8});
}

Colour embroidery(Colour border) {
    // Same rule as for the flat lapels in the portrait's clothes: a trim of (0.8, 0.2, 0.1) adds
    // up to 1.1 and gets the light thread mixed with gold.
    return border.r + border.g + border.b > 1.5 ? darker(border, 0.42) : mix(lighter(border, 0.3), kGold, 0.6);
}

// Adds the sleeve as part and its dark inside as part + 1, so the caller has to keep both numbers
// free. The arm must have points and a length above 0.
void robeSleeve(Clay& clay, const std::vector<Hang>& arm, const Brocade& cloth, const Border& border, int part) {
    const double length = lengthOf(arm), radius = arm[arm.size() / 2].radius;
    // The way round is about 6.3 radii plus the hanging drop, in whole motifs: radius 30, drop 60
    // and size 40 give 6.2, so 6.
    const double around = std::max(2.0, std::round((radius * 6.3 + arm.back().drop) / cloth.size)),
                 down = length / cloth.size, edge = 1 - border.wide;
    // Keeps the embroidered motif about as wide as the border is tall. With those 6 motifs of 40
    // and a border of 0.2 on a length of 200, it is 240 / 40, so 6 repeats.
    const double tall = border.wide * length, repeats = std::max(4.0, std::round(around * cloth.size / tall));
    clay.add(draped(sleeve(arm), radius * 0.1, 6, 0.25, part), {},
             [=, thread = woven(cloth.motif), stitch = woven(border.motif)](const Spot& spot) {
                 // spot.along is a share of the arm, so breadths in drawing units are divided by
                 // length; the ink line before the border thus stays equally thick on long and
                 // short sleeves.
                 if (spot.along < edge)
                     return mix(mix(cloth.ground, cloth.thread, thread(spot.around * around, spot.along * down)), kInk,
                                step(spot.along - edge + 2.2 / length, 0.7 / length));
                 // Ink, a cord, the embroidery, and a cord again.
                 const double in = (spot.along - edge) / border.wide;
                 if (in < 0.14 || in > 0.9) return border.thread;
                 // The cords take the outer 0.14 and 0.1 of the border, and the 0.76 between them
                 // is stretched back to the range 0 to 1 for the stitch.
                 return mix(border.cloth, border.thread, stitch(spot.around * repeats, (in - 0.14) / 0.76));
             },
             part, {.fold = 8, .root = kBodyPart});
    clay.add(inside(arm), {}, darker(cloth.ground, 0.55), part + 1, {.shadeAt = -2});
}

void cloakHalf(Clay& clay, const Figure& him, Side side, const Brocade& cloth, const Border& border, double wide,
               int part) {
    const double way = side == Side::left ? 1 : -1;
    const Space at = him.shoulder(side);
    // Starts almost at a point above the shoulder and widens all the way down, to 1.3 times wide
    // at the hem.
    const Mesh mesh = turned(smoothed({{-46, 0.1, 0.1},
                                       {-45, wide * 0.3, 26},
                                       {-34, wide * 0.62, 46},
                                       {-8, wide * 0.88, 64},
                                       {40, wide, 76},
                                       {120, wide * 1.06, 82},
                                       {240, wide * 1.14, 88},
                                       {420, wide * 1.3, 96}}),
                             2.2, 96);
    // Rounded so that the motif closes round the cloak; 7 times wide stands for the way round.
    const double count = std::round(wide * 7 / cloth.size);
    clay.add(draped(mesh, 5, 13, 0.16, part), {{at.x, at.y}, him.body.size, 0, 0, 0, at.z - 6},
             [=, thread = woven(cloth.motif), stitch = woven(border.motif)](const Spot& spot) {
                 // The border keeps its breadth while the cloth widens.
                 const double off = way > 0 ? 1 - spot.around : spot.around, in = (0.235 - off) / border.wide;
                 // off is measured from opposite ends for the two sides, which mirrors the border.
                 // It starts at off 0.235 and runs towards 0: with a breadth of 0.06 it ends at
                 // 0.175, and an ink line follows. The top tenth has neither.
                 if (in > 0 && in < 1 && spot.along > 0.1) {
                     if (in < 0.12 || in > 0.86) return border.thread;
                     return mix(border.cloth, border.thread, stitch((in - 0.12) / 0.74, spot.at.y / 24));
                 }
                 if (in >= 1 && in < 1.1 && spot.along > 0.1) return kInk;
                 return mix(cloth.ground, cloth.thread, thread(spot.around * count, spot.at.y / cloth.size));
             },
             part, {.fold = 8});
}

// Draws a ribbon along the line with a cord at each edge and a repeated ornament between them. The
// line needs at least two points, since at() has to find a segment.
void braid(cairo_t* cr, const Line& line, double wide, Colour cloth, Colour thread, bool vine) {
    // Places on the ribbon: how far along it, and how far aside of its middle.
    std::vector<double> way{0};
    for (std::size_t i = 1; i < line.size(); ++i)
        way.push_back(way.back() + std::hypot(line[i].x - line[i - 1].x, line[i].y - line[i - 1].y));
    const auto at = [&](double along, double aside) {
        // Searching without the first and last entry keeps i between 1 and the last point, so a
        // place just beyond either end is extended from the outermost segment.
        const auto next = std::upper_bound(way.begin() + 1, way.end() - 1, along);
        const auto i = static_cast<std::size_t>(next - way.begin());
        const Point &a = line[i - 1], &b = line[i];
        const double length = std::max(1e-6, way[i] - way[i - 1]), t = (along - way[i - 1]) / length;
        // A positive aside lies to the right of a line running down and above one running right:
        // on the way from (0, 0) to (10, 0), at(5, 2) is (5, -2).
        return Point{a.x + (b.x - a.x) * t + (b.y - a.y) / length * aside,
                     a.y + (b.y - a.y) * t - (b.x - a.x) / length * aside};
    };
    wire(cr, line, wide + 5), wire(cr, line, wide, cloth);
    for (const double side : {-1.0, 1.0}) {
        Line cord;
        for (const double along : way) cord.push_back(at(along, side * (wide / 2 - 1.3)));
        wire(cr, cord, 1.5, thread);
    }
    const double inner = wide / 2 - 3.4, fine = std::clamp(wide * 0.085, 1.0, 2.2);
    // A ribbon narrower than 9.8 has no room for an ornament and keeps only its cords.
    if (inner < 1.5) return;
    // The repeat is stretched or squeezed until a whole number fits. At width 18, inner is 5.6 and
    // a vine repeat 29.1; a line of 200 takes 7 of them, each 28.6 long.
    const double unit = way.back() / std::max(1.0, std::round(way.back() / (inner * (vine ? 5.2 : 2.5))));
    // The tenth left over absorbs rounding in the running sum, which could otherwise start one
    // more repeat past the end. A line without length draws none.
    for (double from = 0; from + unit * 0.9 < way.back(); from += unit) {
        const auto on = [&](double u, double v) { return at(from + u * unit, v * inner); };
        if (vine) {
            // The stem begins and ends in the middle of the ribbon, so neighbouring repeats join.
            // The leaves in the two halves point to opposite sides.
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

void blaze(cairo_t* cr, Point root, double wide, double high, double lean) {
    struct Tongue {
        double at, tall, thick, bend;
    };
    // The tongues are opaque inside a group and only the finished flame is made slightly
    // transparent, so their overlaps do not show.
    cairo_push_group(cr);
    constexpr Tongue tongues[] = {{-0.38, 0.5, 0.2, -0.12},
                                  {0.4, 0.56, 0.2, 0.16},
                                  {-0.2, 0.78, 0.26, 0.1},
                                  {0.22, 0.7, 0.24, -0.08},
                                  {0.02, 1, 0.32, 0.06}};
    // Colours are the outer loop so that all tongues of one shade are down before the next, hotter
    // and smaller one. With the loops swapped, a later tongue's red would cover an earlier one's
    // bright core.
    for (const auto& [share, colour] : {std::pair{1.0, rgb(0xb8260f)},
                                        {0.9, rgb(0xe8551a)},
                                        {0.7, rgb(0xff9a2c)},
                                        {0.48, rgb(0xffd860)},
                                        {0.27, rgb(0xfff8d8)}}) {
        for (const Tongue& tongue : tongues) {
            const double h = high * tongue.tall * share, w = wide * tongue.thick * (0.35 + 0.65 * share);
            // Inner flames draw together and rise a little: at share 0.27 the tongues stand at
            // 0.56 of their spread and 3.65 percent of high further up.
            const double x = root.x + tongue.at * wide * (0.4 + 0.6 * share), y = root.y - (1 - share) * high * 0.05;
            const auto at = [&](double out, double up) {
                // The bend grows with the square of the height, so the foot stays put. With lean
                // 10, wide 100 and bend 0.06 the tip moves by 16 and the half-way point by 4.
                return Point{x + out * w + (lean + tongue.bend * wide) * up * up, y - up * h};
            };
            Point tip = at(0, 1);
            tip.sharp = true;
            // It narrows, swells once more and licks to one side.
            fill(cr,
                 closedCurve({at(-0.5, -0.02), at(-1, 0.16), at(-0.8, 0.36), at(-0.3, 0.56), at(-0.42, 0.74), tip,
                              at(0.22, 0.72), at(0.46, 0.5), at(0.95, 0.3), at(0.9, 0.1), at(0.5, -0.02)}),
                 colour);
        }
    }
    cairo_pop_group_to_source(cr);
    cairo_paint_with_alpha(cr, 0.97);
}

// Draws the arms so that they melt into the body at the shoulders, with a shadow under them on
// whatever is already painted.
void grown(cairo_t* cr, Clay& arms, const std::vector<Point>& shoulders, double reach) {
    cairo_save(cr);
    cairo_push_group(cr);
    arms.draw(2.6);
    // Erases the arms inside the group only; the picture below is not touched. The hole is
    // complete up to 0.82 of reach and fades out at reach, beyond which the last stop erases
    // nothing.
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_OUT);
    for (const Point& shoulder : shoulders) {
        cairo_pattern_t* hole = cairo_pattern_create_radial(shoulder.x, shoulder.y, 0, shoulder.x, shoulder.y, reach);
        cairo_pattern_add_color_stop_rgba(hole, 0.82, 0, 0, 0, 1);
        cairo_pattern_add_color_stop_rgba(hole, 1, 0, 0, 0, 0);
        cairo_set_source(cr, hole);
        cairo_paint(cr);
        cairo_pattern_destroy(hole);
    }
    cairo_pattern_t* drawn = cairo_pop_group(cr);
    // Popping the group brought back the state from before it, so the operator is set anew. ATOP
    // keeps the shadow on painted pixels and off the empty background.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    setColour(cr, rgb(0x1a0c22).alpha(0.38));
    // The mask is placed by the transform in force when it is used, so moving the origin shifts
    // the shadow by (8, 7). It is moved back before the arms themselves go on.
    cairo_translate(cr, 8, 7);
    cairo_mask(cr, drawn);
    cairo_translate(cr, -8, -7);
    cairo_set_operator(cr, CAIRO_OPERATOR_OVER);
    cairo_set_source(cr, drawn);
    cairo_paint(cr);
    // The popped pattern belongs to this function and has to be released here.
    cairo_pattern_destroy(drawn);
    cairo_restore(cr);
}

// Shrinks or enlarges about the ground: (middle, 440) lands on (150, 440), and at size 0.8 a
// height of 240 becomes 280. The transform stays in force, so the caller has to save and restore
// around it.
void stepBack(cairo_t* cr, double size, double middle) {
    constexpr double ground = 440;
    cairo_translate(cr, 150, ground);
    cairo_scale(cr, size, size);
    cairo_translate(cr, -middle, -ground);
}

void shine(cairo_t* cr, Point at, double reach, Colour colour) {
    cairo_save(cr);
    // Light is added only where something is painted, in proportion to its opacity, so no halo
    // appears on the empty ground.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    glow(cr, at.x, at.y, reach, colour);
    cairo_restore(cr);
}

void unlit(cairo_t* cr, const Line& closed) {
    // That light falls on what is quite solid.
    cairo_save(cr);
    cairo_set_operator(cr, CAIRO_OPERATOR_DEST_OUT);
    // Takes away 2 percent of the opacity, so a solid area falls to 0.98: hardly visible, yet no
    // longer fully opaque.
    fill(cr, closed, kInk.alpha(0.02));
    cairo_restore(cr);
}

// Has to be called before the piece that casts the shadow is drawn, so that the piece covers its
// own part of the shade.
void shadeUnder(cairo_t* cr, const Line& closed, double dx, double dy) {
    cairo_save(cr);
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    fill(cr, moved(closed, dx, dy), rgb(0x1a0c22).alpha(0.38));
    cairo_restore(cr);
}

void lapels(cairo_t* cr, Colour trim, Colour linen, double wide) {
    const Colour thread = embroidery(trim);
    for (const double side : {-1.0, 1.0}) {
        // The line runs from one side of the neck across the middle to the other side of the
        // waist; a larger out moves it away from the neck opening. As side 1 comes second, its
        // lapel lies on top.
        const auto along = [&](double out) {
            return curve({{side * (26 + out), -22},
                          {side * (30 + out), -6},
                          {side * (2 + out) - side * 4, 62 + out},
                          {-side * 62 + side * out, 190 + out}});
        };
        // The second edge is added backwards; in the same direction the outline would cross
        // itself.
        const auto band = [&](double from, double to) {
            Line area = along(from);
            const Line far = along(to);
            area.insert(area.end(), far.rbegin(), far.rend());
            return area;
        };
        // Each layer lies on the next and darkens it.
        fill(cr, band(wide, wide + 8), rgb(0x1a0c22).alpha(0.34));
        // From the neck opening outwards follow the inner robe, the linen and the braid from 0 to
        // wide. Neighbouring strips overlap by a little so that no gap shows between them.
        fill(cr, band(-13, -6), mix(trim, linen, 0.35)), wire(cr, along(-13), 2), wire(cr, along(-7), 1.6);
        fill(cr, band(-7, 2), linen);
        fill(cr, band(-3, 0), darker(linen, 0.25));
        braid(cr, along(wide / 2), wide, trim, thread);
    }
    // A sash holds them, with a plate of jade.
    const Colour sash = darker(trim, 0.3), cord = darker(sash, 0.4);
    // Drawn after the bands, because it has to cover them where they run in at the waist.
    fill(cr, {{-160, 172}, {160, 172}, {160, 212}, {-160, 212}}, sash);
    fill(cr, {{-160, 204}, {160, 204}, {160, 212}, {-160, 212}}, cord);
    for (const double y : {178.0, 203.0}) wire(cr, {{-160, y}, {160, y}}, 1.6, thread);
    for (double x = -156; x < 160; x += 26)
        for (const double r : {8.0, 4.0})
            ring(cr, {{x - r, 190}, {x, 190 - r}, {x + r, 190}, {x, 190 + r}}, 1.6, thread);
    for (const double y : {172.0, 212.0}) wire(cr, {{-160, y}, {160, y}}, 3.4);
}

void plates(cairo_t* cr, Colour metal, Colour cord, double top, double low, double row) {
    const Colour shade = darker(metal, 0.34), light = lighter(metal, 0.42), dark = darker(metal, 0.72);
    constexpr double wide = 13;
    int odd = 0;
    // Each row hangs over the one below it.
    for (double y = top + std::ceil((low - top) / row - 1) * row; y >= top - 1; y -= row) {
        // Every other row is shifted by half a plate, 6.5, so the joints do not line up. Plates
        // are 1.22 rows tall and so cover the start of the row below.
        const double from = -150 - (odd++ % 2) * wide / 2, tall = row * 1.22;
        // The dark bar shows through the gaps of 1.6 between the plates.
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
            wire(cr, {{x + wide / 2, y + 3}, {x + wide / 2, y + 9}}, 3.2, cord);
        }
        wire(cr, {{-152, y + 0.5}, {152, y + 0.5}}, 2.4);
    }
}

void halberdHead(cairo_t* cr, const Stance& at, Colour steel) {
    // Shapes are given in the weapon's own measure, with the tip towards negative y. They are
    // rounded there and then placed point by point through at(), and the placed outline is
    // returned for clipping.
    const auto piece = [&](const Line& shape) {
        Line line;
        for (Point p : closedCurve(shape)) line.push_back(at(p.x, p.y, 0));
        cel(cr, line, steel, {4, {1, 1, 1, 0.9}, 2.6});
        return line;
    };
    for (const double side : {-1.0, 1.0}) {
        // piece() runs first, as an argument, so the steel is already there when the ground edge
        // is drawn inside its outline.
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
        // Darkening only the half with positive x makes the flat shape look like a blade with a
        // ridge.
        fill(cr, {at(0, -68, 0), at(14, -68, 0), at(14, 4, 0), at(0, 4, 0)}, darker(steel, 0.4));
        stroke(cr, {at(0, -62, 0), at(0, 0, 0)}, 1.6 * at.size, darker(steel, 0.6));
    });
    cel(cr, {at(-7, 8, 0), at(-8, -6, 0), at(8, -6, 0), at(7, 8, 0)}, kGold, {3, {1, 1, 1, 0.9}, 2.2});
}

void spearHead(cairo_t* cr, const Stance& at, Colour steel) {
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
        // Each nick starts outside the edge and points inwards, from -14.4 to -8.3 for the first
        // one; the clip cuts off the outer part.
        for (const auto& [x, y] : {std::pair{-11.5, -30.0}, {10.5, -38.0}, {-7.5, -48.0}})
            fill(cr, {at(x * 1.25, y - 3, 0), at(x * 0.72, y + 1, 0), at(x * 1.25, y + 3, 0)}, kInk);
    });
    // The facets and nicks have covered the inner half of the first outline.
    contour(cr, blade, 2.6);
    cel(cr, {at(-6, 10, 0), at(-7, -3, 0), at(7, -3, 0), at(6, 10, 0)}, kGold, {3, {1, 1, 1, 0.9}, 2.2});
    // The tassel comes last, so that its three locks hang over the socket.
    for (const double x : {-12.0, 0.0, 12.0})
        lock(cr, {at(0, 2, 0), at(x, 18, 0), at(x * 1.4, 42, 0)}, 11 * at.size, rgb(0xc8302a), 0);
}

void beastMask(cairo_t* cr, Colour gold) {
    const Colour shade = darker(gold, 0.42), light = lighter(gold, 0.55), red = rgb(0xd8202c);
    // Runs a drawing twice with a mapping that flips x, so features are given for the right half
    // only. Points that bypass the mapping would land in the same place both times.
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
        // The gleam is shifted after mirroring, so it sits on the same side in both eyes, as one
        // light would place it.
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
    // The long fangs reach down from the upper lip and the short ones up from the lower lip, over
    // the red of the mouth.
    both([&](const auto& at) {
        fill(cr, {at(24, 118, false), at(34, 118, false), at(28, 138, false)}, kPaper);
        fill(cr, {at(12, 141, false), at(20, 139, false), at(17, 129, false)}, kPaper);
    });
    // It holds a ring between its teeth.
    ring(cr, oval(0, 146, 15, 13), 8), ring(cr, oval(0, 146, 15, 13), 4.4, gold);
}

Glaze onBack(Colour base, const std::function<void(cairo_t*)>& back) {
    const Glaze front = painted({-150, -40, 150, 330}, 3, back, [base](const Spot&) { return base; });
    // Negating x and z is half a turn about the upright axis. The back thus takes its colour from
    // the place the front would have, and the drawing is not mirrored when seen from behind.
    return [front](const Spot& spot) { return front({{-spot.at.x, spot.at.y, -spot.at.z}, spot.along, spot.around}); };
}

// Gives the colour of one place in rows of laced plates: the whole part of row and around says
// which plate, the rest where in it. The tests run from the lines to the surfaces, so the ink wins
// over what it borders.
Colour laced(double row, double around, Colour metal, Colour edge) {
    row -= std::floor(row);
    // aside is 0 in the middle of a plate and 0.5 at its joints. Row 2.87 with around 3.5 thus
    // falls on row 0.87 and aside 0, the centre of a rivet.
    const double column = around - std::floor(around), aside = std::abs(column - 0.5);
    if (row < 0.05 || std::abs(row - 0.74) < 0.025) return kInk;
    if (row > 0.74) {
        // The hem is bound with leather, and each plate is riveted to it.
        const double rivet = std::hypot(aside * 1.1, (row - 0.87) * 1.5);
        return rivet < 0.09 ? lighter(edge, 0.65) : row > 0.95 ? darker(edge, 0.4) : edge;
    }
    if (aside > 0.46) return darker(metal, 0.62);
    if (aside < 0.085 && row > 0.26 && row < 0.56) return mix(edge, kInk, 0.15);
    // It comes out of the dark under the plate above, and its lip catches the light.
    return row > 0.64 ? lighter(metal, 0.4) : mix(metal, darker(metal, 0.5), std::clamp((0.42 - row) * 2.6, 0.0, 0.8));
}

void pauldron(Clay& clay, const Figure& him, Side side, Colour metal, Colour edge, double lean) {
    const Space at = him.shoulder(side);
    const double way = side == Side::left ? 1 : -1, s = him.body.size;
    // Four plates, each hanging over the next.
    constexpr double rim[] = {30, 41, 45, 46, 42}, tall = 19.5, top = -24;
    std::vector<Slice> slices = {{-36, 0.1, 0.1}, {-35, 12, 12}, {-31, 22, 22}};
    for (int i = 0; i < 4; ++i)
        for (const double share : {0.0, 0.35, 0.7, 0.98}) {
            // Each plate flares by its share and the next one starts further in, which makes the
            // step of the overhang: the first ends at radius 43.7 and the second begins at 39.5.
            const double r = rim[i] + (rim[i + 1] - rim[i]) * share + share * 4.5 - 1.5;
            slices.push_back({top + (i + share) * tall, r, r + 2});
        }
    // The last two slices turn in under the rim and close the shape.
    slices.push_back({top + 4 * tall, 36, 38});
    slices.push_back({top + 4 * tall + 0.5, 0.1, 0.1});
    clay.add(turned(slices, 2.2), {{at.x + way * 6 * s, at.y + 2 * s}, s, 0, -5, -way * lean, at.z + 6},
             [=](const Spot& spot) {
                 if (spot.at.y < top) return spot.at.y < top - 2 ? edge : kInk;
                 // Plates start at whole multiples of tall, so the painted rows line up with the
                 // modelled steps. 18 plates round is a whole number and closes without a broken
                 // one.
                 return laced((spot.at.y - top) / tall, spot.around * 18, metal, edge);
             },
             40 + static_cast<int>(side), {.fold = 8, .gloss = 0.8});
}

Glaze combed(Colour hair) {
    const Colour shine = mix(lighter(hair, 0.42), rgb(0x8a9ad8), 0.22), deep = darker(hair, 0.5);
    return [=](const Spot& spot) {
        // The angle round the head, multiplied so that the sines below make many narrow strands.
        // The height enters it too, so the strands slant instead of standing upright.
        const double way = std::atan2(spot.at.x, -spot.at.z - 14 + spot.at.y * 0.3) * 17;
        const double strand =
            std::sin(way * 1.7) + 0.7 * std::sin(way * 4.1 + 1) + 0.5 * std::sin(way * 9.3 + spot.at.y * 0.02);
        // Only the deep grooves darken: nothing happens until strand falls below about -0.71, and
        // at -1.5 the mix is 0.55.
        const Colour lock = mix(hair, deep, std::clamp(-0.5 - strand * 0.7, 0.0, 1.0));
        // The light runs round the head as a ring of single hairs, some of them long.
        const double off =
            (spot.at.y + 54 - spot.at.z * 0.12 + 4 * std::sin(way * 2.3)) / (7 + 4 * std::sin(way * 3.1));
        // The light fades smoothly on both sides of the ring and leaves out strands below -0.6, so
        // the grooves stay dark.
        return mix(lock, shine, std::exp(-off * off) * std::clamp(0.3 + strand * 0.5, 0.0, 0.9));
    };
}

// A closed oval tube lying in one plane of constant z.
Mesh loop(const Space& middle, double rx, double ry, double thick) {
    std::vector<Knot> knots;
    // Thirteen knots at steps of 30 degrees: the last repeats the first to close the loop, and the
    // join lies at the bottom, at middle.y + ry.
    for (int i = 0; i <= 12; ++i) {
        const double a = i * std::numbers::pi / 6 + std::numbers::pi / 2;
        knots.push_back({{middle.x + std::cos(a) * rx, middle.y + std::sin(a) * ry, middle.z}, thick});
    }
    return tube(knots, 1, 14);
}

}  // namespace art::inked
