/*
 * Poses a head and torso on a shared neck, dresses the figure in modelled cloth and paints flat
 * hair, fur and feathers with cairo. The pose is two stances, head and body; the bust, garment and
 * sleeves read them when they are added to the clay, so the pose and the frame must be set first.
 * The flat pieces share one path: a spine is smoothed by curve(), ribbon() gives it breadth, and
 * the resulting areas are filled from the bottom layer up. They go straight to the cairo context,
 * so the order of calls decides what covers what.
 */
#include "Figure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Costume.h"

namespace art::inked {
namespace {

/// Where the neck's upper end sits under the skull.
constexpr Space kNeckSeat{0, 40, -14};

}  // namespace

// The body is first posed at the origin, so that neckTop is a plain offset; moving it by the
// difference then brings the neck's upper end onto the seat under the skull. The neck's height
// depends on frame.woman, so the frame must be chosen before this call. Both stances are assigned
// anew, which discards an earlier resizeHead() or bow().
void Figure::stand(Point headAt, double size, double headTurn, double headUp, double headLean, double bodyTurn,
                   double bodyUp, double bodyLean) {
    head = {headAt, size, headTurn, headUp, headLean};
    body = {{0, 0}, size, bodyTurn, bodyUp, bodyLean};
    const Point seat = head(kNeckSeat.x, kNeckSeat.y, kNeckSeat.z), neckTop = body(0, frame.woman ? -45 : -39, -8);
    body.at = {seat.x - neckTop.x, seat.y - neckTop.y};
}

// Resizing alone would slide the skull off the neck. The seat is measured before and after, and
// the head moves back by the difference: if the seat went from y 240 to y 260, head.at.y falls by
// 20. The body keeps its size, and with it the sleeves that arm() measures by body.size.
void Figure::resizeHead(double size) {
    const Space before = head.place(kNeckSeat);
    head.size = size;
    const Space after = head.place(kNeckSeat);
    head.at = {head.at.x + before.x - after.x, head.at.y + before.y - after.y};
}

// Matches the depth of the neck's top to that of its seat in the head, while body.at stays as it
// is. A later stand() would overwrite the depth, so this comes after it, and before the parts that
// use the body's stance are added.
void Figure::bow() {
    body.depth = head.place(kNeckSeat).z - body.place({0, -39, -8}).z;
}

void Figure::addBust() {
    addHead(clay, face, head);
    // The chin throws its shade on the neck.
    const Color skin = face.skin, shade = blush(skin);
    // Stances count in degrees and the sines below in radians. A raised head lifts the chin away
    // and moves the shade's edge by half a unit for each degree.
    const double turn = (head.turn - body.turn) * std::numbers::pi / 180, reach = -24 + head.up * 0.5;
    clay.add(neck(frame), body,
             [=](const Spot& spot) {
                 // The spot's angle round the neck plus the difference of the two turns gives its
                 // angle to the face, so the shade follows the chin and not the chest.
                 const double forward = std::atan2(spot.at.x, spot.at.z) + turn;
                 // With a level head the edge lies at -24 + 16 = -8 under the chin and at -24 - 16
                 // = -40 behind. Skin above the edge is shaded, and the blend is complete 1.25
                 // units above it, because 1.25 * 0.8 = 1.
                 const double edge = reach + 16 * std::cos(forward) + 10 * std::sin(forward);
                 return mix(skin, shade, std::clamp((edge - spot.at.y) * 0.8, 0.0, 1.0));
             },
             kBodyPart, {.fold = 5, .shadeAt = 0.3, .flesh = true});
}

void Figure::wear(Color cloth, double loose, const std::function<void(cairo_t*)>& front, int folds) {
    // Cloth of exactly the skin's red, green and blue means a naked torso: it gets no weave and is
    // marked as flesh. A colour that is merely close to the skin still counts as cloth.
    const bool bare = cloth.r == face.skin.r && cloth.g == face.skin.g && cloth.b == face.skin.b;
    Glaze glaze = [=](const Spot&) { return cloth; };
    if (!bare) glaze = onBody({cloth, lighter(cloth, 0.2), weave, 38});
    glaze = painted({-150, -22, 150, 330}, 3, front, std::move(glaze));
    Mesh shape = torso(frame, loose);
    // The part number serves as the seed of the folds, so they differ when an arm has been added
    // before: the seed is 10 at first and 12 after one arm. A tight garment, with loose at 0,
    // keeps the torso's own surface.
    if (loose > 0) shape = draped(std::move(shape), 3.4, folds + 4, 0.36, part_);
    clay.add(std::move(shape), body, std::move(glaze), kBodyPart, {.fold = 8, .flesh = bare});
}

// His left has positive x, which is the picture's right when he faces the viewer. At a breadth of
// 1 the joint lies 98 from the middle, or 78.4 for a woman.
Space Figure::shoulder(Side side) const {
    const double x = (side == Side::left ? 98 : -98) * frame.broad * (frame.woman ? 0.8 : 1);
    return body.place({x, 42, -2});
}

void Figure::arm(Side side, Space elbow, Space wrist, Color cloth, Cuff cuff, Color hem) {
    const double s = body.size, thick = (frame.woman ? 26 : 33) * s;
    const std::vector<Hang> along = {
        {shoulder(side), thick}, {elbow, thick * 0.92, cuff.drop * 0.2 * s}, {wrist, cuff.radius * s, cuff.drop * s}};
    // The default hem is fully transparent, which stands for no choice and is replaced by a darker
    // shade of the cloth.
    if (hem.a <= 0) hem = darker(cloth, 0.4);
    robeSleeve(clay, along, {cloth, lighter(cloth, 0.2), weave, 34 * s}, {hem, embroidery(hem), 0.1}, part_);
    // A sleeve uses its own part number and the next one for its inside. The first arm takes 10
    // and 11, the second 12 and 13; a smaller step would make two arms share a number.
    part_ += 2;
}

Line on(const Stance& stance, const std::vector<Space>& places, bool closed) {
    Line line;
    for (const Space& place : places) line.push_back(stance(place.x, place.y, place.z));
    return closed ? closedCurve(line) : curve(line);
}

// Sets each point off at right angles to the chord between its neighbours. For a line that runs
// down the picture, left therefore lies at the picture's right. A negative half swaps the sides,
// which lock() uses to shift a whole line sideways. Both sides keep one point for each point of
// the line.
Ribbon ribbon(const Line& line, const std::function<double(double)>& half) {
    Ribbon made;
    const int last = static_cast<int>(line.size()) - 1;
    for (int i = 0; i <= last; ++i) {
        const Point &a = line[std::max(0, i - 1)], &b = line[std::min(last, i + 1)];
        // Neighbours that coincide would give a length of zero; the floor avoids the division by
        // it.
        const double length = std::max(1e-6, std::hypot(b.x - a.x, b.y - a.y));
        // The part t counts points, not distance. The line needs at least two of them, since one
        // alone makes this 0 / 0.
        const double reach = half(static_cast<double>(i) / last);
        made.left.push_back({line[i].x + (b.y - a.y) / length * reach, line[i].y - (b.x - a.x) / length * reach});
        made.right.push_back({line[i].x - (b.y - a.y) / length * reach, line[i].y + (b.x - a.x) / length * reach});
    }
    made.area = strip(made.left, made.right);
    return made;
}

Line inPlace(const Stance& stance, Line flat) {
    for (Point& p : flat) {
        const Point seen = stance(p.x, p.y, 0);
        p = {seen.x, seen.y, p.sharp};
    }
    return flat;
}

namespace {

/// What hangs before a figure darkens it, and nothing beside it.
void shadow(cairo_t* cr, const std::vector<Line>& areas) {
    cairo_save(cr);
    // The bounds start inside out, so that without a single point right stays below left and the
    // function leaves early, restoring the context on its way.
    double left = 1e9, top = 1e9, right = -1e9, low = -1e9;
    for (const Line& area : areas)
        for (const Point& p : area)
            left = std::min(left, p.x), right = std::max(right, p.x), top = std::min(top, p.y),
            low = std::max(low, p.y);
    if (right < left) return cairo_restore(cr);
    // The shade is shifted by 6, and the clip leaves 2 units round it: shapes from x 100 to 160
    // throw shade from 106 to 166, and the clip runs from 104 to 168. This keeps the group small.
    cairo_rectangle(cr, left + 4, top + 4, right - left + 4, low - top + 4);
    cairo_clip(cr);
    // The shapes are gathered as one mask, so that overlapping strands do not darken the same
    // place twice.
    cairo_push_group_with_content(cr, CAIRO_CONTENT_ALPHA);
    for (const Line& area : areas) fill(cr, moved(area, 6, 6), kInk);
    cairo_pattern_t* shape = cairo_pop_group(cr);
    // This operator colours only where something is painted already, which keeps the shade off an
    // empty ground.
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    setColor(cr, rgb(0x1a0c22).alpha(0.36));
    cairo_mask(cr, shape);
    cairo_pattern_destroy(shape);
    cairo_restore(cr);
}

}  // namespace

// First the ink of each strand is laid, slightly broader than the hair, then the colour of them
// all. The second pass covers the ink between neighbours and leaves it round the whole bunch.
// Filling each strand right after its own ink would outline it separately.
void hank(cairo_t* cr, const std::vector<Strand>& strands, Color color) {
    struct Hair {
        Line left, right, area;
        double wide;
    };
    std::vector<Hair> hairs;
    for (const Strand& strand : strands) {
        const Line line = curve(strand.spine);
        const auto half = [&](double t) {
            return strand.wide / 2 * std::pow(1 - t, 0.85) * (0.8 + 1.1 * t * (1 - t)) *
                   std::sqrt(std::min(1.0, 0.2 + t * 6));
        };
        // The ink runs out with the hair, and where it grows there is none.
        const auto inked = [&](double t) {
            return half(t) + 2.3 * std::sqrt(std::min(1.0, (1 - t) * 7)) * std::min(1.0, t * 9);
        };
        fill(cr, ribbon(line, inked).area, kInk);
        auto [left, right, area] = ribbon(line, half);
        hairs.push_back({std::move(left), std::move(right), std::move(area), strand.wide});
    }
    for (const Hair& hair : hairs) fill(cr, hair.area, color);
    for (std::size_t i = 0; i < hairs.size(); ++i) {
        const auto& [left, right, area, wide] = hairs[i];
        // In a strand that runs down, left is the picture's right side. The test puts the dark
        // line near that side and the bright one towards the other, whichever way the strand runs.
        const bool down = left[left.size() / 2].x > right[left.size() / 2].x;
        stroke(cr, between(left, right, down ? 0.1 : 0.9), wide * 0.13 + 0.5, darker(color, 0.42));
        stroke(cr, between(left, right, down ? 0.66 : 0.34), wide * 0.06 + 0.5, lighter(color, i % 2 ? 0.3 : 0.18));
    }
}

// Any count above 1 gives the same three strands, handed to hank(). With 1 or less the lock is a
// single flat shape with its own outline, and the count sets the number of lines inside.
void lock(cairo_t* cr, const Line& spine, double wide, Color color, int strands) {
    const Line line = curve(spine);
    if (strands > 1) {
        // Hair: three strands that part towards the end.
        std::vector<Strand> parts;
        for (const auto& [aside, end] : {std::pair{-1.0, 0.86}, {1.0, 0.92}, {0.0, 1.0}}) {
            // The whole spine is shifted aside by an offset that grows: at a width of 20 it is 3.8
            // at the root and 7.8 at the end. The side strands stop at 0.86 and 0.92 of the way,
            // and the middle one comes last to lie on top.
            const Line edge =
                ribbon(line, [&, aside = aside](double t) { return aside * wide * (0.19 + 0.2 * t * t); }).left;
            const auto at = [&, end = end](double t) {
                return edge[static_cast<std::size_t>(t * end * static_cast<double>(edge.size() - 1))];
            };
            parts.push_back({{at(0), at(0.25), at(0.5), at(0.75), at(1)}, wide * (aside == 0 ? 0.74 : 0.6)});
        }
        return hank(cr, parts, color);
    }
    const auto [left, right, area] = ribbon(line, [&](double t) {
        return wide / 2 * std::pow(1 - t, 0.6) * (0.75 + 0.9 * t * (1 - t)) * std::sqrt(std::min(1.0, 0.06 + t * 7));
    });
    fill(cr, area, color);
    within(cr, area, [&] {
        // The side away from the light is one dark shape.
        const std::size_t middle = (line.size() - 1) / 2;
        // The side with the larger x + y lies further to the lower right, and that one is
        // darkened.
        const bool down = left[middle].x + left[middle].y > right[middle].x + right[middle].y;
        const Line &dark = down ? left : right, &bright = down ? right : left;
        fill(cr, strip(dark, between(dark, bright, 0.38)), darker(color, 0.4));
        for (int i = 1; i <= strands; ++i)
            stroke(cr, between(left, right, static_cast<double>(i) / (strands + 1)), wide * 0.05 + 0.5,
                   i % 2 ? lighter(color, 0.22) : darker(color, 0.6));
    });
    contour(cr, area, 2.4);
}

void beard(cairo_t* cr, const Stance& head, Color color, const Beard& shape) {
    const double s = head.size;
    // From the sides inwards, so that the middle lies on top.
    const int count = shape.locks ? shape.locks * 2 - 1 : 0;
    std::vector<Strand> strands;
    for (int i = 0; i < count; ++i) {
        // Places alternate between the two sides and close in on the middle: with 5 locks there
        // are 9 strands, at -4, 4, -3, 3 and so on to 0.
        const int place = i % 2 ? count / 2 - i / 2 : i / 2 - count / 2;
        const double x = count > 1 ? place / (count / 2 + 0.001) : 0, far = std::abs(x);
        const Point from = head(x * shape.wide * 0.66, 59 - far * 13, 47 - far * 15);
        // No two hairs are of one length.
        const double length = shape.chin * (1 - 0.42 * far * far) * (0.84 + 0.16 * std::abs(std::cos(place * 2.3))) * s,
                     aside = x * shape.wide * s;
        strands.push_back({{from,
                            {from.x + aside * 0.16 + shape.wind * 0.16 * s, from.y + length * 0.35},
                            {from.x + aside * 0.08 + shape.wind * 0.5 * s, from.y + length * 0.7},
                            {from.x - aside * 0.3 + shape.wind * s, from.y + length}},
                           (shape.wide * 2.6 / count + 5) * s});
    }
    std::vector<Line> areas;
    for (const Strand& strand : strands)
        areas.push_back(ribbon(curve(strand.spine), [&](double t) { return strand.wide / 2 * (1 - t); }).area);
    // The shade goes down before the strands, or it would darken the beard itself.
    if (count) shadow(cr, areas), hank(cr, strands, color);
    if (shape.lip <= 0) return;
    strands.clear();
    // Two strands make up each half. At a turn of 60 the half on side -1 gives -60 and is left
    // out; at 40 both are drawn.
    for (const double side : {-1.0, 1.0})
        for (const double more : {0.78, 1.0}) {
            // In profile one half is behind the lip.
            if (side * head.turn < -50) continue;
            const Point root = head(side * 1.5, 33.5, 51), corner = head(side * 13, 35.5 + more, 45),
                        end = head(side * 20, 44, 38);
            strands.push_back({{root,
                                corner,
                                {end.x, end.y - 2 * more * s},
                                {end.x + shape.wind * 0.3 * s + side * 3 * more * s, end.y + shape.lip * more * s}},
                               6.4 * s});
        }
    hank(cr, strands, color);
}

void fullBeard(cairo_t* cr, const Stance& head, Color color, double length, double wind) {
    const double s = head.size;
    std::vector<Strand> strands;
    for (const double side : {-1.0, 1.0, -0.84, 0.84, -0.63, 0.63, -0.42, 0.42, -0.21, 0.21, 0.0}) {
        // The cheek that is turned away is narrower.
        const double x = side * (34 - std::max(0.0, (side < 0 ? head.turn : -head.turn) * 0.45)), far = std::abs(x);
        const Point root = head(x, 52 - x * x * 0.019, 48 - far * 0.5);
        // Offsets are added in the picture, not on the head, so the hair hangs down however the
        // head is turned. An aside of -0.8 brings a strand rooted at 34 to 6.8 from the middle,
        // which forms the point.
        const auto at = [&](double aside, double down) {
            return Point{root.x + (aside * x + wind * down) * s, root.y + (length * down - far * 0.4 * down) * s};
        };
        strands.push_back({{root, at(-0.04, 0.27), at(-0.26, 0.56), at(-0.8, 1)}, 13 * s});
    }
    hank(cr, strands, color);
}

void fur(cairo_t* cr, const Line& root, const Line& hem, Color color, int tufts) {
    const Line from = curve(root), to = curve(hem);
    const auto at = [](const Line& line, double t) {
        const double place = std::clamp(t, 0.0, 1.0) * static_cast<double>(line.size() - 1);
        // At t = 1 the place is the last point itself; stopping one earlier keeps i + 1 inside the
        // line. Both lines need two points for this.
        const auto i = std::min(static_cast<std::size_t>(place), line.size() - 2);
        const double u = place - static_cast<double>(i);
        return Point{line[i].x + (line[i + 1].x - line[i].x) * u, line[i].y + (line[i + 1].y - line[i].y) * u};
    };
    /// Part `way` from the root to the hem.
    const auto down = [&](double t, double way, bool edged = false) {
        const Point a = at(from, t), b = at(to, t);
        return Point{a.x + (b.x - a.x) * way, a.y + (b.y - a.y) * way, edged};
    };
    // Scatter without a random generator: the same tuft and layer give the same value from 0 to 1,
    // so the fur does not change between drawings. For i = 1, k = 0 it is 48 % 17 = 14, or 0.875.
    const auto luck = [](int i, int k) { return static_cast<double>((i * 37 + k * 59 + i * i * 11) % 17) / 16; };
    // One mass whose edge is torn into tufts; inside it each layer is a tone, not a line.
    constexpr int layers = 4;
    for (int layer = 0; layer < layers; ++layer) {
        const double low = 1 - layer * 0.23;
        // Odd layers have one tuft fewer, so that their tips do not line up with those beneath: 10
        // tufts give 15, 14, 15, 14.
        const int count = tufts * 3 / 2 - layer % 2;
        Line area;
        for (int i = 0; i <= 12; ++i) area.push_back(down(i / 12.0, -0.1));
        // The root was followed forwards, so the tufts run backwards to close the outline without
        // crossing it. In the first layer a tip may reach 1.16, which is past the hem.
        for (int i = count; i-- > 0;) {
            const double span = 1.0 / count, left = i * span, tip = low + 0.16 * luck(i, layer);
            area.push_back(down(left + span, low - 0.13, true));
            area.push_back(down(left + span * 0.85, low - 0.02));
            area.push_back(down(left + span * (0.1 + 0.3 * luck(i, layer + 3)), tip, true));
            area.push_back(down(left + span * 0.12, low - 0.08));
        }
        area.push_back(down(0, low - 0.13, true));
        const Line edge = closedCurve(area);
        const Color tone = layer == 0 ? darker(color, 0.28) : lighter(color, (layer - 1) * 0.11);
        if (layer == 0) shadow(cr, {edge});
        fill(cr, edge, tone);
        if (layer == 0) contour(cr, edge, 2.8);
    }
    // Single hairs.
    for (int i = 0; i < tufts * 4; ++i) {
        const double t = (i + luck(i, 1)) / (tufts * 4), way = 0.1 + 0.62 * luck(i, 2);
        stroke(cr, {down(t, way), down(t + 0.003, way + 0.07), down(t - 0.004, way + 0.15)}, 1.5,
               i % 3 ? darker(color, 0.45) : lighter(color, 0.5));
    }
}

void feather(cairo_t* cr, const Line& quill, double wide, Color color, Color edge) {
    const Line line = curve(quill);
    const auto [left, right, area] = ribbon(line, [&](double t) {
        // The root starts at about 0.58 of the full half-breadth. The cap at 1 keeps the sine from
        // turning negative, for which the power has no real value.
        return wide / 2 * std::pow(std::sin(std::numbers::pi * std::min(1.0, 0.12 + 0.88 * t)), 0.55);
    });
    fill(cr, area, color);
    within(cr, area, [&] {
        fill(cr, strip(right, line), edge);
        // Barbs run out from the quill; here and there they part.
        const std::size_t last = line.size() - 1;
        for (std::size_t i = 1; i < last; ++i) {
            // Each barb ends further along than it starts, so it slants to the tip: with 80 steps
            // the one from point 40 ends at 51. Near the tip they gather at the last point.
            const std::size_t end = std::min(last, i + last / 8 + 1);
            const double fine = i % 5 ? 0.8 : 1.8;
            stroke(cr, {line[i], left[end]}, fine, i % 2 ? lighter(color, 0.4) : darker(color, 0.35));
            stroke(cr, {line[i], right[end]}, fine, i % 2 ? lighter(edge, 0.25) : darker(edge, 0.4));
        }
    });
    stroke(cr, line, 2, darker(color, 0.6));
    contour(cr, area, 2.4);
}

// Cairo applies the last call first: the line at middle moves to 0, is scaled and lands at 150,
// while height 440 stays fixed. At size 0.8 a point at height 40 comes to 120. The change stays in
// force until the caller restores the context.
void stepBack(cairo_t* cr, double size, double middle) {
    constexpr double ground = 440;
    cairo_translate(cr, 150, ground);
    cairo_scale(cr, size, size);
    cairo_translate(cr, -middle, -ground);
}

}  // namespace art::inked
