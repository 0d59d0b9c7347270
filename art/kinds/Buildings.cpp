/*
 * Draws the parts of traditional buildings with cairo, from roofs, walls and terraces to gates,
 * lanterns and flags. Each public function paints one part at once, back to front, so the order of
 * calls inside it decides what covers what. Shapes are outlines in picture coordinates with y
 * downwards; they are filled, given light and shade clipped to the outline, and inked at the edge.
 * Sizes mostly scale with the part, while line widths are often clamped so that small parts stay
 * legible. The roof functions share one surface formula, which keeps tiles, ribs and eaves
 * aligned.
 */
#include "Buildings.h"

#include <algorithm>
#include <cmath>

#include "../Text.h"

namespace art::inked {
namespace {

const Color kStone = rgb(0xb9a99a);
const Color kLight = rgb(0xffc860);
const Color kTeal = rgb(0x2f7f86);
const Color kTimber = rgb(0x4a1a18);

// Corners run clockwise on screen from the top left. `low` is the bottom edge and so the larger y.
Line box(double left, double top, double right, double low) {
    return {{left, top}, {right, top}, {right, low}, {left, low}};
}

/// A place on the tiles: `across` from -1 to 1, `down` from the ridge (0) to the eaves (1).
Point onRoof(const Roof& r, double across, double down) {
    // The height falls evenly with `down` while the breadth grows slowly at first, which makes the
    // slope steep at the ridge and flat at the eaves. With ridge 20 and half 100, halfway down
    // gives about 44, where a straight slope would give 60.
    const double half = r.ridge + (r.half - r.ridge) * std::pow(down, 1.75);
    // The high powers keep the lift to the outer corners: at the eaves, across = 0.5 gets about 4
    // percent of it. The absolute value is needed because a negative number to the power 4.5 is
    // not a number.
    const double upturn = r.lift * std::pow(std::abs(across), 4.5) * std::pow(down, 5);
    return {r.x + across * half, r.eave - r.height * (1 - down) - upturn};
}

// Thirteen points from ridge to eaves. Roof relies on that direction when it joins the hips to the
// eaves, and takes the last point as the corner.
Line along(const Roof& r, double across) {
    Line line;
    for (int i = 0; i <= 12; ++i) line.push_back(onRoof(r, across, i / 12.0));
    return line;
}

// Runs from the left corner to the right one. A drop moves the line down, but by half as much at
// the corners: 10 in the middle becomes 5 at the tips, so the edge thins where it turns up.
Line eaves(const Roof& r, double drop = 0) {
    Line line;
    for (int i = -16; i <= 16; ++i) {
        Point p = onRoof(r, i / 16.0, 1);
        p.y += drop * (1 - 0.5 * std::pow(std::abs(i / 16.0), 6));
        line.push_back(p);
    }
    return line;
}

const Color kNight = rgb(0x14051e);
const Color kEvening = rgb(0xffd898);

/// Light from the left, shade towards the right, over whatever is drawn inside the line.
void shadeAcross(cairo_t* cr, const Line& body, double left, double right, double strength) {
    within(cr, body, [&] {
        // Both washes are fully transparent at this point, so light passes into shade without a
        // seam. From 0 to 200 it lies at 70, which leaves the larger part to the shade.
        const double middle = left + (right - left) * 0.35;
        wash(cr, {left, 0}, kEvening.alpha(strength * 0.5), {middle, 0}, kEvening.alpha(0));
        wash(cr, {middle, 0}, kNight.alpha(0), {right, 0}, kNight.alpha(strength));
    });
}

// An empty character draws nothing, so flags and banners can be left plain.
void sign(cairo_t* cr, const std::string& character, double x, double y, double size, Color color) {
    if (character.empty()) return;
    // Drops any path left from earlier drawing, which the fill would otherwise take in.
    cairo_new_path(cr);
    inkPath(cr, character, size, x, y);
    setColor(cr, color);
    // The path is kept so that the stroke can go round the same glyph and thicken it by 2.5
    // percent of its size on either side.
    cairo_fill_preserve(cr);
    cairo_set_line_width(cr, size * 0.05);
    cairo_stroke(cr);
}

}  // namespace

// Paints a roof from the underside of the eaves up to the ridge beam. Ribs, beads and beam come
// after the tiles and their shading, so they lie over the ends of the seams and keep their plain
// colours.
void roof(cairo_t* cr, const Roof& r) {
    const double line = std::clamp(r.half / 60, 2.0, 4.5);
    const double edge = std::clamp(r.height * 0.09, 4.0, 11.0);
    const Line left = along(r, -1), right = along(r, 1), low = eaves(r);

    // The eaves' thickness with the round ends of the tiles.
    cel(cr, strip(low, eaves(r, edge)), darker(r.tiles.glaze, 0.5), {0, {}, line});

    // The left hip ends at the very point where the eaves begin, so the two join into one edge
    // down to the right corner. Strip then closes the outline with the right hip.
    Line body = left;
    body.insert(body.end(), low.begin(), low.end());
    body = strip(body, right);
    fill(cr, body, r.tiles.glaze);
    // Counts the tile columns on one side of the middle one: a half breadth of 180 gives 20, or 41
    // columns in all. Narrow roofs keep at least 5 to a side.
    const int rows = std::max(5, static_cast<int>(r.half / 9));
    within(cr, body, [&] {
        for (int i = -rows; i <= rows; ++i) {
            // The half steps put the seams between the columns. With 5 rows the two beside the
            // middle fall at -0.09 and 0.09, and the last falls exactly on the right hip.
            const double across = (i + 0.5) / (rows + 0.5);
            wire(cr, along(r, across), line * 0.62, darker(r.tiles.glaze, 0.62));
            // A light line just left of each dark seam makes the tiles look rounded and lit from
            // the left.
            wire(cr, moved(along(r, across - 0.32 / rows), 0, 0), line * 0.5, lighter(r.tiles.glaze, 0.38));
        }
        // The slope lies in shade below the ridge and catches the sky where it flattens out.
        const double top = r.eave - r.height, middle = r.eave - r.height * 0.4;
        wash(cr, {0, top}, kNight.alpha(0.5), {0, middle}, kNight.alpha(0));
        wash(cr, {0, middle}, kEvening.alpha(0), {0, r.eave}, kEvening.alpha(0.16));
    });
    shadeAcross(cr, body, r.x - r.half, r.x + r.half, 0.34);
    // These discs hang below the eaves, so they are drawn outside the clip that holds the seams.
    for (int i = -rows; i <= rows; ++i) {
        // Without the half step used for the seams, each disc sits midway between two of them, at
        // the end of a tile column.
        const Point p = onRoof(r, i / (rows + 0.5), 1);
        disc(cr, p.x, p.y + edge * 0.45, edge * 0.36, r.tiles.trim);
    }
    contour(cr, body, line);

    // Ribs run down the hips and end in a tip that looks up.
    for (const double side : {-1.0, 1.0}) {
        Line rib = along(r, side);
        const Point corner = rib.back();
        // The two added points carry the rib beyond the corner, the second rising faster than the
        // first. A lift of 50 puts them 11 out and 8 up, then 18 out and 21 up. Without lift they
        // fall on the corner itself.
        rib.push_back({corner.x + side * r.lift * 0.22, corner.y - r.lift * 0.16});
        rib.push_back({corner.x + side * r.lift * 0.36, corner.y - r.lift * 0.42});
        rod(cr, rib, line * 3.1, line * 1.5, r.tiles.trim);
        for (const double down : {0.74, 0.82, 0.90}) {
            const Point p = onRoof(r, side, down);
            // The broader ink disc goes first and is left showing as a rim round the coloured one.
            disc(cr, p.x, p.y - line * 1.9, line * 1.15, kInk);
            disc(cr, p.x, p.y - line * 2.0, line * 0.6, r.tiles.trim);
        }
    }
    // With a ridge of 0 the hips meet in a point, so there is nothing for a beam to cover.
    if (r.ridge > 0) {
        const double top = r.eave - r.height, thick = edge * 1.15;
        const Line beam =
            box(r.x - r.ridge - thick * 0.4, top - thick, r.x + r.ridge + thick * 0.4, top + thick * 0.35);
        cel(cr, beam, mix(r.tiles.glaze, r.tiles.trim, 0.25), {0, {}, line});
        wire(cr, {{r.x - r.ridge, top - thick * 0.45}, {r.x + r.ridge, top - thick * 0.45}}, line * 0.7, r.tiles.trim);
    }
}

// Sets a pair of mirrored figures on the ends of the ridge, so it has to follow roof or the beam
// would cover them. Their foot lies 0.12 s below the ridge line, which seats them in the beam.
void ridgeBeasts(cairo_t* cr, const Roof& r, double s) {
    for (const double side : {-1.0, 1.0}) {
        const double x = r.x + side * r.ridge, y = r.eave - r.height + s * 0.12;
        // Shape coordinates are in units of s, with px pointing outwards from the roof's middle
        // and py upwards. Multiplying by side gives both ends the same outline, mirrored.
        const auto at = [&](double px, double py, bool corner = false) {
            return Point{x + side * px * s, y - py * s, corner};
        };
        cel(cr,
            closedCurve({at(-0.55, 0, sharp), at(-0.48, 0.36), at(-0.2, 0.5), at(-0.02, 0.78), at(-0.22, 1.08, sharp),
                         at(0.22, 1.0), at(0.42, 0.66), at(0.3, 0.3), at(0.4, 0, sharp)}),
            r.tiles.trim, {s * 0.12, {1, 1, 0.9, 0.7}, std::max(1.6, s * 0.09)});
        disc(cr, at(-0.18, 0.32).x, at(-0.18, 0.32).y, s * 0.07, kInk);
    }
}

// Stacks a base, four flattened balls and a pointed drop upwards from `foot`, to a total height of
// 1.25 s. Working upwards lets each piece cover the top of the one beneath.
void finial(cairo_t* cr, double x, double foot, double s) {
    const Cel shine{s * 0.09, {1, 1, 0.9, 0.9}, std::max(1.6, s * 0.045)};
    cel(cr,
        closedCurve({{x - s * 0.3, foot, sharp},
                     {x - s * 0.2, foot - s * 0.16},
                     {x + s * 0.2, foot - s * 0.16},
                     {x + s * 0.3, foot, sharp}}),
        kGold, shine);
    // The balls narrow as they rise, from a half width of 0.17 s at height 0.26 s to 0.095 s at
    // 0.71 s.
    for (int i = 0; i < 4; ++i)
        cel(cr, oval(x, foot - s * (0.26 + 0.15 * i), s * (0.17 - 0.025 * i), s * 0.085), kGold, shine);
    cel(cr,
        closedCurve({{x - s * 0.09, foot - s * 0.82},
                     {x, foot - s * 1.25, sharp},
                     {x + s * 0.09, foot - s * 0.82},
                     {x, foot - s * 0.74}}),
        kGold, shine);
}

// Fills the band between a wall and the eaves above it. `foot` is the lower edge, and the band
// widens by `reach` on both sides towards its top.
void brackets(cairo_t* cr, double x, double foot, double half, double reach, double height, int count) {
    const Line body{
        {x - half, foot}, {x - half - reach, foot - height}, {x + half + reach, foot - height}, {x + half, foot}};
    fill(cr, body, rgb(0x241018));
    const double line = std::clamp(height / 12, 1.2, 2.6);
    for (int i = 0; i < count; ++i) {
        // Spreads the clusters evenly about the centre: four of them stand at -0.75, -0.25, 0.25
        // and 0.75.
        const double t = (i + 0.5) / count * 2 - 1;
        // A cluster's centre moves from low to top as it rises, so the outer ones lean outwards
        // with the band and the middle stays upright.
        const double low = x + t * half, top = x + t * (half + reach), w = half / count * 0.8;
        // `down` is measured from the top of the band, so 1 would be its foot. `wide` is a share
        // of w, the broadest half width an arm may have.
        const auto arm = [&](double down, double wide, Color color) {
            const double cx = low + (top - low) * (1 - down), cy = foot - height * (1 - down);
            const Line piece{{cx - wide * w, cy},
                             {cx + wide * w, cy},
                             {cx + wide * w * 0.72, cy + height * 0.24},
                             {cx - wide * w * 0.72, cy + height * 0.24}};
            fill(cr, piece, color);
            ring(cr, piece, line * 0.8, mix(kGold, kInk, 0.25));
        };
        // The tiers begin at 0.74, 0.40 and 0.06 of the height and are 0.24 deep, so dark gaps of
        // a tenth remain between them. Even the broadest arm takes 76 percent of the spacing at
        // the foot, which keeps neighbours apart.
        arm(0.74, 0.38, rgb(0x2f6a58));
        arm(0.40, 0.68, kTeal);
        arm(0.06, 0.95, rgb(0x2f6a58));
    }
}

namespace {

// Paints a closed bay: a lit pane under a timber grid, with a solid panel below. The light is
// centred on the sill and darkens upwards.
void lattice(cairo_t* cr, double left, double top, double right, double low, double line) {
    const Line pane = box(left, top, right, low);
    cairo_pattern_t* glow =
        cairo_pattern_create_radial((left + right) / 2, low, 0, (left + right) / 2, low, (low - top) * 1.2);
    cairo_pattern_add_color_stop_rgb(glow, 0, 1, 0.90, 0.56);
    cairo_pattern_add_color_stop_rgb(glow, 0.6, 0.98, 0.68, 0.28);
    cairo_pattern_add_color_stop_rgb(glow, 1, 0.80, 0.38, 0.16);
    cairo_new_path(cr);
    trace(cr, pane);
    cairo_set_source(cr, glow);
    cairo_fill(cr);
    // Cairo's context holds its own reference to the source, so this one can be given up here and
    // must be, or the pattern leaks.
    cairo_pattern_destroy(glow);
    // Cells are about five line widths across: a pane of 60 with a line of 2 gets 6 columns, drawn
    // as 5 bars. At least two columns remain in a narrow pane.
    const int columns = std::max(2, static_cast<int>((right - left) / (line * 5)));
    const int rows = std::max(2, static_cast<int>((low - top) * 0.68 / (line * 5)));
    // The grid ends here and the lowest 27 percent belongs to the panel.
    const double apron = low - (low - top) * 0.27;
    for (int i = 1; i < columns; ++i) {
        const double x = left + (right - left) * i / columns;
        wire(cr, {{x, top}, {x, apron}}, line * 0.8, kTimber);
    }
    for (int i = 1; i < rows; ++i) {
        const double y = top + (apron - top) * i / rows;
        wire(cr, {{left, y}, {right, y}}, line * 0.8, kTimber);
    }
    const Line panel = box(left, apron, right, low);
    cel(cr, panel, rgb(0x7e2018), {0, {}, line});
    // Drawn after the panel so that the middle post runs the full height and parts the bay into
    // two leaves.
    wire(cr, {{(left + right) / 2, top}, {(left + right) / 2, low}}, line * 1.5, kTimber);
    ring(cr, pane, line, kInk);
}

/// Warm light, and a screen far inside.
void openDoor(cairo_t* cr, double left, double top, double right, double low, double line) {
    const Line pane = box(left, top, right, low);
    fill(cr, pane, rgb(0xf6a640));
    // The glow reaches further than the opening is wide, so it is clipped to keep it off the wall.
    within(cr, pane, [&] {
        glow(cr, (left + right) / 2, low - (low - top) * 0.35, (right - left) * 0.9, rgb(0xfff0b0));
        const double w = right - left;
        // The leaves stand folded inwards at both jambs. Their inner edge is shorter than the
        // jamb, which makes them seem to recede.
        for (const double side : {-1.0, 1.0}) {
            const double edge = side < 0 ? left : right;
            fill(cr,
                 {{edge, top},
                  {edge - side * w * 0.2, top + (low - top) * 0.08},
                  {edge - side * w * 0.2, low - (low - top) * 0.02},
                  {edge, low}},
                 rgb(0x7e2018));
            wire(cr, {{edge - side * w * 0.2, top}, {edge - side * w * 0.2, low}}, line);
        }
    });
    ring(cr, pane, line, kInk);
}

}  // namespace

// Paints one floor with `foot` as its ground line: bays first, then the beam, shade, columns and
// the shadow of the eaves. The columns come after the sideways shade and hide the edges of the
// bays. At least one bay is needed, since widths are divided by their number.
void storey(cairo_t* cr, const Storey& s) {
    const double line = std::clamp(s.height / 36, 1.5, 3.4), top = s.foot - s.height;
    const double beam = s.height * 0.2, column = std::clamp(s.half / s.bays * 0.24, 4.0, 13.0);
    const Line body = box(s.x - s.half, top, s.x + s.half, s.foot);
    fill(cr, body, darker(s.wood, 0.55));
    // Column i counts from 0 at the left end of the wall to `bays` at the right end, so bay i lies
    // between columns i and i + 1.
    const auto post = [&](int i) { return s.x - s.half + 2 * s.half * i / s.bays; };
    for (int i = 0; i < s.bays; ++i) {
        // Half a column is taken off at either side, so the pane fits between the shafts. A door
        // takes bay bays / 2: the middle one of 5, but the one right of the centre among 4.
        const double left = post(i) + column * 0.5, right = post(i + 1) - column * 0.5;
        (s.door && i == s.bays / 2 ? openDoor : lattice)(cr, left, top + beam, right, s.foot, line);
    }
    // The beam: cartouches in blue and green between gold lines.
    cel(cr, box(s.x - s.half, top, s.x + s.half, top + beam), kTeal, {0, {}, line});
    for (int i = 0; i < s.bays; ++i) {
        // A bay is 2 * half / bays wide, so a cartouche fills 62 percent of it and leaves teal
        // between its neighbours.
        const double cx = (post(i) + post(i + 1)) / 2, half = s.half / s.bays * 0.62, cy = top + beam * 0.5;
        fill(cr,
             {{cx - half, cy},
              {cx - half * 0.7, cy - beam * 0.3},
              {cx + half * 0.7, cy - beam * 0.3},
              {cx + half, cy},
              {cx + half * 0.7, cy + beam * 0.3},
              {cx - half * 0.7, cy + beam * 0.3}},
             i % 2 ? rgb(0x2a5a9c) : rgb(0x2f7a4c));
        disc(cr, cx, cy, beam * 0.17, kGold);
    }
    for (const double y : {top + beam * 0.08, top + beam * 0.92})
        wire(cr, {{s.x - s.half, y}, {s.x + s.half, y}}, line * 0.8, kGold);
    shadeAcross(cr, body, s.x - s.half, s.x + s.half, 0.34);
    // One more column than there are bays, because both ends of the wall have one.
    for (int i = 0; i <= s.bays; ++i) {
        const double x = post(i);
        // The shaft starts slightly inside the beam, so no gap shows where the two meet.
        const Line shaft = box(x - column / 2, top + beam * 0.95, x + column / 2, s.foot);
        cel(cr, shaft, s.wood, {column * 0.3, {}, line});
        wire(cr, {{x - column * 0.22, top + beam}, {x - column * 0.22, s.foot - 2}}, column * 0.14,
             lighter(s.wood, 0.55));
        fill(cr, box(x - column * 0.72, s.foot - column * 0.4, x + column * 0.72, s.foot), kStone);
    }
    // Eaves throw their shadow on the wall.
    within(cr, body, [&] { wash(cr, {0, top}, kNight.alpha(0.62), {0, top + s.height * 0.5}, kNight.alpha(0)); });
    ring(cr, body, line);
}

// Paints a balustrade standing on `foot`. The end posts are centred on the ends of the rail, and
// the knobs rise to about 1.2 times the given height, so room is needed above and beside it.
void railing(cairo_t* cr, double x, double foot, double half, double height, Color color) {
    const double line = std::clamp(height / 9, 1.2, 3.0);
    // This is the number of panels, about 1.7 heights wide: half 170 and height 40 give 5 panels
    // and so 6 posts. There are never fewer than two.
    const int posts = std::max(2, static_cast<int>(half * 2 / (height * 1.7)));
    const Line body = box(x - half, foot - height * 0.78, x + half, foot);
    fill(cr, body, darker(color, 0.35));
    for (int i = 0; i < posts; ++i) {
        const double left = x - half + 2 * half * i / posts, wide = 2 * half / posts;
        fill(cr, box(left + wide * 0.2, foot - height * 0.58, left + wide * 0.8, foot - height * 0.2),
             lighter(color, 0.14));
        ring(cr, box(left + wide * 0.2, foot - height * 0.58, left + wide * 0.8, foot - height * 0.2), line * 0.5,
             darker(color, 0.7));
    }
    cel(cr, box(x - half, foot - height * 0.86, x + half, foot - height * 0.7), lighter(color, 0.25), {0, {}, line});
    shadeAcross(cr, body, x - half, x + half, 0.3);
    ring(cr, body, line);
    // Posts come last and cover the joints of panels and handrail.
    for (int i = 0; i <= posts; ++i) {
        const double px = x - half + 2 * half * i / posts, w = height * 0.11;
        cel(cr, box(px - w, foot - height, px + w, foot), lighter(color, 0.2), {w * 0.6, {}, line});
        disc(cr, px, foot - height * 1.04, w * 1.5, kInk);
        disc(cr, px, foot - height * 1.04, w * 0.95, lighter(color, 0.45));
    }
}

// Paints a brick platform that spreads towards its foot, with a coping that juts out on top.
// `stairs` is half the breadth of the flight at its upper end; zero or less leaves the stairs out.
void terrace(cairo_t* cr, double x, double foot, double half, double height, double stairs) {
    const double line = 3, flare = height * 0.16;
    const Line body{
        {x - half, foot - height}, {x + half, foot - height}, {x + half + flare, foot}, {x - half - flare, foot}};
    bricks(cr, body, height * 0.24, kStone);
    cel(cr, box(x - half - 6, foot - height - 5, x + half + 6, foot - height + height * 0.13), lighter(kStone, 0.35),
        {0, {}, line});
    fill(cr, box(x - half, foot - height * 0.86, x + half, foot - height * 0.74), kInk.alpha(0.35));
    if (stairs <= 0) return;
    // The flight widens downwards and ends 4 below the foot, so it seems to come towards the
    // viewer.
    const double wide = stairs * 1.22;
    const Line flight{
        {x - stairs, foot - height}, {x + stairs, foot - height}, {x + wide, foot + 4}, {x - wide, foot + 4}};
    fill(cr, flight, lighter(kStone, 0.15));
    constexpr int steps = 8;
    for (int i = 0; i < steps; ++i) {
        // The lower edge of a step's dark band. With height 80 the bands lie 10.5 apart and are
        // 4.5 thick, and the light stone between them reads as the treads. The last one ends
        // exactly at the bottom of the flight.
        const double t = (i + 1.0) / steps, y = foot - height + (height + 4) * t, half2 = stairs + (wide - stairs) * t;
        fill(cr,
             {{x - half2, y - height / steps * 0.45},
              {x + half2, y - height / steps * 0.45},
              {x + half2, y},
              {x - half2, y}},
             darker(kStone, 0.42));
    }
    // The carved slab in the middle, and the cheeks of the stairs.
    fill(cr,
         {{x - stairs * 0.2, foot - height},
          {x + stairs * 0.2, foot - height},
          {x + wide * 0.2, foot + 4},
          {x - wide * 0.2, foot + 4}},
         lighter(kStone, 0.4));
    // The cheeks follow the widening sides and cover the ends of the dark bands.
    for (const double side : {-1.0, 1.0}) {
        const Line cheek{{x + side * stairs, foot - height - 4},
                         {x + side * (stairs + 11), foot - height - 4},
                         {x + side * (wide + 15), foot + 5},
                         {x + side * wide, foot + 5}};
        cel(cr, cheek, lighter(kStone, 0.3), {0, {}, line});
    }
}

// Fills an outline of any shape with masonry: the courses are laid over its bounding box and
// clipped to the body. `size` is the height of a course and must be above zero, or the loops would
// not advance.
void bricks(cairo_t* cr, const Line& body, double size, Color color) {
    double left = 1e9, right = -1e9, top = 1e9, low = -1e9;
    for (const Point& p : body)
        left = std::min(left, p.x), right = std::max(right, p.x), top = std::min(top, p.y), low = std::max(low, p.y);
    fill(cr, body, color);
    // Seeding from the wall's position gives a wall the same stones whenever it is drawn in the
    // same place. The sum must not be negative, since such a value has no defined conversion to
    // unsigned; the 5000 leaves room for walls that start left of or above the origin.
    std::minstd_rand random(static_cast<unsigned>(left * 13 + top * 7 + 5000));
    within(cr, body, [&] {
        int row = 0;
        // Odd courses start 1.1 sizes further left, half of a 2.2 wide brick, so the upright
        // joints do not line up.
        for (double y = top; y < low; y += size, ++row)
            for (double x = left - (row % 2) * size * 1.1; x < right; x += size * 2.2) {
                // Below 0.5 the brick is darkened, otherwise lightened: 0.2 darkens by 0.04 and
                // 0.9 lightens by 0.072.
                const double tone = static_cast<double>(random() % 100) / 100;
                fill(cr, box(x, y, x + size * 2.2, y + size),
                     tone < 0.5 ? darker(color, 0.2 * tone) : lighter(color, 0.18 * (tone - 0.5)));
                // A brick draws its left and bottom joints; the neighbours to the right and above
                // supply the other two.
                wire(cr, {{x, y}, {x, y + size}}, size * 0.09, darker(color, 0.45));
                wire(cr, {{x, y + size}, {x + size * 2.2, y + size}}, size * 0.11, darker(color, 0.45));
            }
        wash(cr, {0, top}, kEvening.alpha(0.08), {0, (top + low) / 2}, kEvening.alpha(0));
        wash(cr, {0, top}, kNight.alpha(0), {0, low}, kNight.alpha(0.55));
    });
    shadeAcross(cr, body, left, right, 0.4);
    contour(cr, body, std::clamp(size * 0.18, 1.6, 4.0));
}

// Sets a row of teeth on the line `foot`, rising by `size`. At least one tooth is drawn, however
// short the wall.
void battlement(cairo_t* cr, double left, double right, double foot, double size, Color color) {
    const double line = std::clamp(size * 0.12, 1.3, 3.0);
    const int teeth = std::max(1, static_cast<int>((right - left) / (size * 1.7)));
    // The spacing is stretched so that whole teeth fill the wall exactly. From 0 to 100 with size
    // 20 there are 2 teeth, 50 apart, and the first covers 9.5 to 40.5.
    const double step = (right - left) / teeth;
    for (int i = 0; i < teeth; ++i) {
        const double x = left + step * i + step * 0.19;
        cel(cr, box(x, foot - size, x + step * 0.62, foot + 1), color, {size * 0.12, {}, line});
        fill(cr, box(x - 1, foot - size - line, x + step * 0.62 + 1, foot - size * 0.82), lighter(color, 0.3));
    }
    // Drawn last, the ledge hides the lower outlines of the teeth and ties them to the wall.
    cel(cr, box(left, foot - size * 0.12, right, foot + size * 0.2), lighter(color, 0.15), {0, {}, line});
}

// Paints a round gateway with both doors standing open. `height` reaches from foot to crown, and
// the round part has radius `half`, so the height should be no less than that.
void archway(cairo_t* cr, double x, double foot, double half, double height, Color frame) {
    // Gives the opening's outline, pushed outwards by `grow` at the sides and crown while the feet
    // stay on the ground.
    const auto arch = [&](double grow) {
        Line line{{x - half - grow, foot}};
        for (int i = 0; i <= 20; ++i) {
            // With y downwards, the half turn from pi to two pi passes over the top, from the left
            // spring of the arch to the right.
            const double a = M_PI + M_PI * i / 20;
            line.push_back({x + std::cos(a) * (half + grow), foot - height + half + std::sin(a) * (half + grow)});
        }
        line.push_back({x + half + grow, foot});
        return line;
    };
    // The wider arch is filled first and the mouth then covers its middle, which leaves a frame a
    // fifth of `half` broad.
    cel(cr, arch(half * 0.2), frame, {0, {}, 3});
    const Line mouth = arch(0);
    fill(cr, mouth, rgb(0x3a120c));
    within(cr, mouth, [&] {
        glow(cr, x, foot - height * 0.2, half * 1.9, kLight);
        for (const double side : {-1.0, 1.0}) {
            // The wings reach up into the square corners beside the crown, where the clip cuts
            // them to the arch.
            const Line wing{{x + side * half, foot - height},
                            {x + side * half * 0.52, foot - height * 0.9},
                            {x + side * half * 0.52, foot - 4},
                            {x + side * half, foot}};
            fill(cr, wing, rgb(0x8c1f18));
            for (int r = 0; r < 7; ++r)
                for (const double c : {0.62, 0.76, 0.9})
                    disc(cr, x + side * half * c, foot - height * (0.08 + 0.12 * r), half * 0.045, kGold);
            contour(cr, wing, 2.2);
        }
    });
    ring(cr, mouth, 3);
}

// The light goes first so that the body stays crisp on top of it. The two halves can also be
// called apart, which lets several lanterns glow without veiling each other's bodies.
void lantern(cairo_t* cr, double x, double top, double s) {
    lanternLight(cr, x, top, s);
    lanternBody(cr, x, top, s);
}

void lanternLight(cairo_t* cr, double x, double top, double s) {
    glow(cr, x, top + s * 0.6, s * 1.7, rgb(0xff8a3a).alpha(0.55));
}

// Hangs from `top`: the cord begins 0.2 s above it, the body is centred 0.6 s below and the
// tassels end at 1.4 s.
void lanternBody(cairo_t* cr, double x, double top, double s) {
    wire(cr, {{x, top - s * 0.2}, {x, top + s * 0.2}}, s * 0.08);
    cel(cr, oval(x, top + s * 0.6, s * 0.48, s * 0.42), rgb(0xe8391f), {0, {}, std::max(1.2, s * 0.08)});
    // Ever narrower ovals inside the body read as ribs on a round surface.
    for (const double k : {0.5, 0.15})
        ring(cr, oval(x, top + s * 0.6, s * 0.48 * k, s * 0.40), s * 0.04, rgb(0x8c1410));
    glow(cr, x, top + s * 0.64, s * 0.4, rgb(0xffe08a));
    for (const double y : {0.2, 1.0})
        fill(cr, box(x - s * 0.2, top + s * (y - 0.05), x + s * 0.2, top + s * (y + 0.06)), kGold);
    for (const double dx : {-0.1, 0.0, 0.1})
        wire(cr, {{x + dx * s, top + s * 1.05}, {x + dx * s, top + s * 1.4}}, s * 0.05, kGold);
}

// Hangs a cloth with a pointed lower end from a rod at `top`. `height` reaches to the point, while
// the sides end at 86 percent of it.
void hangingBanner(cairo_t* cr, double x, double top, double width, double height, Color color,
                   const std::string& character) {
    const double half = width / 2, line = std::clamp(width / 16, 1.6, 3.4);
    const Line cloth{{x - half, top},
                     {x + half, top},
                     {x + half, top + height * 0.86},
                     {x, top + height},
                     {x - half, top + height * 0.86}};
    cel(cr, cloth, color, {width * 0.12, {}, line});
    within(cr, cloth, [&] {
        for (const double side : {-1.0, 1.0})
            wire(cr, {{x + side * half * 0.8, top}, {x + side * half * 0.8, top + height * 0.87}}, line * 0.8, kGold);
        wire(cr, {{x - half * 0.8, top + height * 0.8}, {x, top + height * 0.92}, {x + half * 0.8, top + height * 0.8}},
             line * 0.8, kGold);
    });
    // The rod follows the cloth to cover its upper edge, and juts out by a tenth of the width on
    // either side.
    rod(cr, {{x - half * 1.2, top}, {x + half * 1.2, top}}, line * 2.6, line * 1.3, kGold);
    sign(cr, character, x, top + height * 0.42, width * 0.66, rgb(0xffe3a0));
}

// Plants a pole on `foot` and lets a ragged cloth fly from its upper end. `side` is 1 for a flag
// to the right and -1 for one to the left.
void windFlag(cairo_t* cr, double x, double foot, double height, double s, double side, Color color,
              const std::string& character) {
    const double top = foot - height, line = std::clamp(s / 24, 1.4, 3.2);
    // Here py counts downwards from `top`, unlike the upward measure in ridgeBeasts. Side mirrors
    // the outline and the folds.
    const auto at = [&](double px, double py, bool corner = false) {
        return Point{x + side * px * s, top + py * s, corner};
    };
    wire(cr, {{x, foot}, {x, top - s * 0.16}}, line * 2.4);
    // The thinner brown line leaves the edges of the broader one visible as an outline.
    wire(cr, {{x, foot}, {x, top - s * 0.12}}, line * 1.0, rgb(0xa0653a));
    bead(cr, x, top - s * 0.16, line * 1.6, kGold);
    const Line cloth = closedCurve({at(0, 0, sharp), at(0.34, 0.07), at(0.68, -0.05), at(1.12, 0.06, sharp),
                                    at(0.98, 0.2), at(1.2, 0.34, sharp), at(0.98, 0.46), at(1.06, 0.66, sharp),
                                    at(0.7, 0.58), at(0.36, 0.7), at(0, 0.62, sharp)});
    cel(cr, cloth, color, {s * 0.07, {}, line});
    // The folds start above the cloth and end below it, so the clip lets them run out cleanly at
    // its wavy edges.
    within(cr, cloth, [&] {
        for (const double fold : {0.3, 0.72})
            stroke(cr, curve({at(fold, -0.1), at(fold + 0.07, 0.3), at(fold - 0.02, 0.75)}), s * 0.09,
                   darker(color, 0.35).alpha(0.6));
    });
    // The centre of the sign is mirrored with the cloth, but the character itself is not, so it
    // stays readable on either side.
    sign(cr, character, at(0.48, 0.31).x, at(0.48, 0.31).y, s * 0.42, rgb(0xffe3a0));
}

}  // namespace art::inked
