/*
 * Turns lists of points into smooth curves and paints them as brush lines, shaded areas and small
 * round forms. A curve is first flattened into a dense polygon, and everything after that works on
 * its points. Lines of any pressure go through one band routine, which offsets each point along
 * its normal by a half width that the caller computes. Shaded areas are built in layers: flat
 * colour, then shade or strands inside a clip, then the contour on top.
 */
#include "Ink.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace art::inked {
namespace {

// An open line through 4 points has 3 spans and becomes 3 * 9 + 1 = 28 points; a closed one
// becomes 36.
constexpr int kStepsPerSpan = 9;

// Two points that coincide give a zero vector instead of a division by zero.
Point unit(double x, double y) {
    const double length = std::hypot(x, y);
    return length < 1e-9 ? Point{} : Point{x / length, y / length};
}

// Lays one cubic Bézier over each span, so the result passes through each given point. Fewer than
// three points come back as they are.
Line flatten(const Line& p, bool closed) {
    const int count = static_cast<int>(p.size());
    if (count < 3) return p;
    // A closed line wraps around and an open one repeats its end points, so callers may ask for
    // index -1 or for one past the end.
    auto at = [&](int i) { return closed ? p[(i + count) % count] : p[std::clamp(i, 0, count - 1)]; };
    // At a corner the curve leaves straight for its next point.
    auto direction = [&](int i, int towards) {
        if (at(i).sharp) return unit(at(i + towards).x - at(i).x, at(i + towards).y - at(i).y);
        // The tangent runs parallel to the line between both neighbours. `towards` only flips its
        // sign, so the handles before and after a point lie on one straight line and the curve has
        // no kink there.
        const Point d = unit(at(i + 1).x - at(i - 1).x, at(i + 1).y - at(i - 1).y);
        return Point{d.x * towards, d.y * towards};
    };
    Line out;
    const int spans = closed ? count : count - 1;
    out.reserve(static_cast<std::size_t>(spans * kStepsPerSpan + 1));
    for (int i = 0; i < spans; ++i) {
        const Point a = at(i), b = at(i + 1), out1 = direction(i, 1), in2 = direction(i + 1, -1);
        // The handles grow with the span: 36 long where the points lie 100 apart.
        const double reach = std::hypot(b.x - a.x, b.y - a.y) * 0.36;
        for (int s = 0; s < kStepsPerSpan; ++s) {
            // t stops at 8/9, because the span's end is the first point of the next one. Only an
            // open line needs its last point added afterwards.
            const double t = static_cast<double>(s) / kStepsPerSpan, u = 1 - t;
            const double k0 = u * u * u, k1 = 3 * u * u * t, k2 = 3 * u * t * t, k3 = t * t * t;
            out.push_back({k0 * a.x + k1 * (a.x + out1.x * reach) + k2 * (b.x + in2.x * reach) + k3 * b.x,
                           k0 * a.y + k1 * (a.y + out1.y * reach) + k2 * (b.y + in2.y * reach) + k3 * b.y});
        }
    }
    if (!closed) out.push_back(p.back());
    return out;
}

/// Fills the band around a line whose half width depends on the place along it and on its normal.
template <class HalfWidth>
void band(cairo_t* cr, const Line& line, bool closed, Color color, HalfWidth halfWidth) {
    const int count = static_cast<int>(line.size());
    // This also keeps the division by count - 1 below from meeting zero.
    if (count < 2) return;
    Line left, right;
    for (int i = 0; i < count; ++i) {
        const Point& a = line[closed ? (i + count - 1) % count : std::max(i - 1, 0)];
        const Point& b = line[closed ? (i + 1) % count : std::min(i + 1, count - 1)];
        const Point d = unit(b.x - a.x, b.y - a.y);
        const double half = halfWidth(static_cast<double>(i) / (count - 1), Point{d.y, -d.x});
        left.push_back({line[i].x + d.y * half, line[i].y - d.x * half});
        right.push_back({line[i].x - d.y * half, line[i].y + d.x * half});
    }
    setColor(cr, color);
    cairo_new_path(cr);
    if (closed) {
        trace(cr, left);
        cairo_new_sub_path(cr);
        // The inner and outer edge must run in opposite directions: under cairo's default winding
        // rule they cancel out inside the ring, which would otherwise be filled solid.
        std::reverse(right.begin(), right.end());
        for (const Point& p : right) cairo_line_to(cr, p.x, p.y);
        cairo_close_path(cr);
    } else {
        for (const Point& p : left) cairo_line_to(cr, p.x, p.y);
        for (auto p = right.rbegin(); p != right.rend(); ++p) cairo_line_to(cr, p->x, p->y);
        cairo_close_path(cr);
    }
    cairo_fill(cr);
}

/// What lies inside a line but outside the same line moved: the crescent of a shade or a rim.
void crescent(cairo_t* cr, const Line& closed, double dx, double dy, Color color) {
    cairo_save(cr);
    // With the even-odd rule the moved line is a hole in the large rectangle, so all but that hole
    // is painted. The caller's clip cuts this down to the crescent, and the clipped shape has to
    // lie within the rectangle.
    cairo_set_fill_rule(cr, CAIRO_FILL_RULE_EVEN_ODD);
    trace(cr, moved(closed, dx, dy));
    cairo_rectangle(cr, -2000, -2000, 4000, 4000);
    setColor(cr, color);
    cairo_fill(cr);
    cairo_restore(cr);
}

// Twice the enclosed area by the shoelace sum; only its sign is used. With y pointing down, a line
// that runs clockwise on the screen is positive: (0,0), (1,0), (1,1), (0,1) gives 2.
double signedArea(const Line& closed) {
    double area = 0;
    for (std::size_t i = 0; i < closed.size(); ++i) {
        const Point &a = closed[i], &b = closed[(i + 1) % closed.size()];
        area += a.x * b.y - b.x * a.y;
    }
    return area;
}

}  // namespace

Color parseColor(const std::string& text, Color fallback) {
    // An empty text or the short form "#abc" fails on its length.
    if (text.size() != 7 || text[0] != '#') return fallback;
    return rgb(static_cast<unsigned>(std::strtoul(text.c_str() + 1, nullptr, 16)));
}

Color darker(Color c, double t) {
    // The target takes the colour's own alpha, so only the hue and brightness shift.
    return mix(c, {0.09, 0.05, 0.13, c.a}, t);
}
Color lighter(Color c, double t) {
    return mix(c, {1, 0.96, 0.86, c.a}, t);
}

Line curve(const Line& through) {
    return flatten(through, false);
}
Line closedCurve(const Line& through) {
    return flatten(through, true);
}

Line moved(Line line, double dx, double dy) {
    for (Point& p : line) p.x += dx, p.y += dy;
    return line;
}

Line between(const Line& a, const Line& b, double t) {
    Line out;
    for (std::size_t i = 0; i < std::min(a.size(), b.size()); ++i)
        out.push_back({a[i].x + (b[i].x - a[i].x) * t, a[i].y + (b[i].y - a[i].y) * t});
    return out;
}

Line strip(Line from, const Line& to) {
    // The second line is walked backwards, so that the outline goes down one side and up the other
    // without crossing itself.
    from.insert(from.end(), to.rbegin(), to.rend());
    return from;
}

void setColor(cairo_t* cr, Color c) {
    cairo_set_source_rgba(cr, c.r, c.g, c.b, c.a);
}

void trace(cairo_t* cr, const Line& closed) {
    // Starts a subpath without clearing the path, so that several lines can share one fill;
    // callers that want this one alone clear the path first.
    cairo_new_sub_path(cr);
    for (const Point& p : closed) cairo_line_to(cr, p.x, p.y);
    cairo_close_path(cr);
}

void fill(cairo_t* cr, const Line& closed, Color color) {
    cairo_new_path(cr);
    trace(cr, closed);
    setColor(cr, color);
    cairo_fill(cr);
}

void within(cairo_t* cr, const Line& closed, const std::function<void()>& draw) {
    cairo_save(cr);
    // Saving does not cover the current path, so leftovers have to go before they become part of
    // the clip.
    cairo_new_path(cr);
    trace(cr, closed);
    cairo_clip(cr);
    draw();
    cairo_restore(cr);
}

void stroke(cairo_t* cr, const Line& line, double width, Color color) {
    // The ends keep some body: a width of 10 begins at about 2.9, reaches 10 in the middle and
    // ends at about 2.4.
    band(cr, line, false, color,
         [&](double t, Point) { return width * 0.5 * std::pow(std::sin(std::numbers::pi * (0.04 + 0.93 * t)), 0.6); });
}

void wire(cairo_t* cr, const Line& line, double width, Color color) {
    band(cr, line, false, color, [&](double, Point) { return width * 0.5; });
}

void rod(cairo_t* cr, const Line& line, double width, double inner, Color color) {
    // The ink goes first and shows by half the difference on each side: 1.5 for widths of 8 and 5.
    wire(cr, line, width), wire(cr, line, inner, color);
}

void ring(cairo_t* cr, const Line& closed, double width, Color color) {
    band(cr, closed, true, color, [&](double, Point) { return width * 0.5; });
}

void contour(cairo_t* cr, const Line& closed, double width, Color color) {
    // The normals of `band` point outwards on a clockwise line; the sign turns them for the other
    // direction, so both kinds are shaded alike.
    const double outward = signedArea(closed) > 0 ? 1 : -1;
    band(cr, closed, true, color, [&](double t, Point n) {
        const double shade = outward * (n.x * 0.55 + n.y * 0.83);
        // An edge that faces the lower right has a factor of about 1.2, one that faces the upper
        // left about 0.36, each give or take 0.12 for the waver of the hand.
        return width * 0.5 * (0.78 + 0.42 * shade + 0.12 * std::sin(t * 37));
    });
}

void cel(cairo_t* cr, const Line& closed, Color color, const Cel& look) {
    fill(cr, closed, color);
    within(cr, closed, [&] {
        // Moving the line up and left leaves the shade at the lower right; the rim's shift, left
        // and down, leaves light at the upper right. The rim scales with `line`, so without a line
        // there is none.
        if (look.depth > 0) crescent(cr, closed, -look.depth, -look.depth * 0.6, darker(color, 0.42));
        if (look.rim.a > 0) crescent(cr, closed, -look.line * 1.15, look.line * 0.8, look.rim);
    });
    if (look.line > 0) contour(cr, closed, look.line);
}

void tress(cairo_t* cr, const Line& left, const Line& right, Color color, int strands, double line) {
    const Line area = strip(left, right);
    fill(cr, area, color);
    within(cr, area, [&] {
        for (int i = 1; i <= strands; ++i) {
            // Strands keep off the edges: five of them lie at 1/6 to 5/6. Odd ones shine, less and
            // less towards the right edge, and even ones are thin and dark.
            const double t = static_cast<double>(i) / (strands + 1);
            const Color shine = i % 2 ? lighter(color, 0.22 * (1 - t) + 0.05) : darker(color, 0.55);
            stroke(cr, between(left, right, t), line * (i % 2 ? 0.9 : 0.55), shine);
        }
    });
    if (line > 0) contour(cr, area, line);
}

void wash(cairo_t* cr, Point from, Color start, Point to, Color end) {
    cairo_pattern_t* way = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    cairo_pattern_add_color_stop_rgba(way, 0, start.r, start.g, start.b, start.a);
    cairo_pattern_add_color_stop_rgba(way, 1, end.r, end.g, end.b, end.a);
    cairo_set_source(cr, way);
    cairo_paint(cr);
    // The context holds its own reference to the pattern, so this one has to be released.
    cairo_pattern_destroy(way);
}

void disc(cairo_t* cr, double x, double y, double radius, Color color) {
    cairo_new_path(cr);
    cairo_arc(cr, x, y, radius, 0, 2 * std::numbers::pi);
    setColor(cr, color);
    cairo_fill(cr);
}

void glow(cairo_t* cr, double x, double y, double radius, Color c) {
    cairo_pattern_t* light = cairo_pattern_create_radial(x, y, 0, x, y, radius);
    cairo_pattern_add_color_stop_rgba(light, 0, c.r, c.g, c.b, c.a);
    // The edge keeps the colour and drops only its alpha, so the fading doesn't turn grey.
    cairo_pattern_add_color_stop_rgba(light, 1, c.r, c.g, c.b, 0);
    cairo_set_source(cr, light);
    cairo_new_path(cr);
    cairo_arc(cr, x, y, radius, 0, 2 * std::numbers::pi);
    cairo_fill(cr);
    cairo_pattern_destroy(light);
}

// The discs cover one another from large to small and drift to the upper left, where the light
// comes from.
void bead(cairo_t* cr, double x, double y, double radius, Color color) {
    disc(cr, x, y, radius + 1, kInk);
    disc(cr, x, y, radius, darker(color, 0.3));
    disc(cr, x - radius * 0.15, y - radius * 0.15, radius * 0.78, color);
    disc(cr, x - radius * 0.35, y - radius * 0.4, radius * 0.28, lighter(color, 0.8));
}

// `turn` is in radians. The 48 points run clockwise on the screen for positive radii.
Line oval(double x, double y, double rx, double ry, double turn) {
    Line out;
    for (int i = 0; i < 48; ++i) {
        const double a = i * std::numbers::pi / 24, px = std::cos(a) * rx, py = std::sin(a) * ry;
        out.push_back({x + px * std::cos(turn) - py * std::sin(turn), y + px * std::sin(turn) + py * std::cos(turn)});
    }
    return out;
}

}  // namespace art::inked
