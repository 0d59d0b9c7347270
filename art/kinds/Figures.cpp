/*
 * Draws ships, riders, towers, birds and pines as silhouettes in whatever source the context
 * already has; no colour is set here. Each public function opens a Placed, which moves the origin
 * to the given point and scales it, and then fills shapes in units of about one figure, with y = 0
 * at the foot or waterline and negative y upwards. Small helpers turn lists of points into filled
 * or stroked paths. Parts overlap on purpose so that no gaps show, but as they are filled one by
 * one, a translucent source would darken the overlaps.
 */
#include "Figures.h"

#include <cmath>
#include <initializer_list>
#include <utility>
#include <vector>

namespace art {

namespace {

using Points = std::vector<std::pair<double, double>>;

/// A closed curve through all points.
void blob(cairo_t* cr, const Points& points) {
    // The list must not be empty: points[0] is read and count is a divisor.
    const size_t count = points.size();
    auto at = [&](size_t i) { return points[(i + count) % count]; };
    cairo_new_sub_path(cr);
    cairo_move_to(cr, points[0].first, points[0].second);
    for (size_t i = 0; i < count; ++i) {
        // Adding count before taking 1 away keeps the unsigned index from wrapping below zero at i
        // = 0; at() then brings it back into range.
        const auto [ax, ay] = at(i + count - 1);
        const auto [bx, by] = at(i);
        const auto [cx, cy] = at(i + 1);
        const auto [dx, dy] = at(i + 2);
        // Turns a Catmull-Rom spline into Bézier pieces: the direction at b follows the line from
        // a to c, and a sixth of that line gives the control point. With a (0, 0), b (6, 0) and c
        // (12, 6) it lies at (8, 1). Neighbouring pieces share that direction, so the outline has
        // no kinks at its points.
        cairo_curve_to(cr, bx + (cx - ax) / 6, by + (cy - ay) / 6, cx - (dx - bx) / 6, cy - (dy - by) / 6, cx, cy);
    }
    cairo_close_path(cr);
    cairo_fill(cr);
}

void polygon(cairo_t* cr, std::initializer_list<std::pair<double, double>> points) {
    cairo_new_sub_path(cr);
    // After a new sub-path there is no current point, so cairo treats the first line_to as a move.
    for (const auto& [x, y] : points) cairo_line_to(cr, x, y);
    cairo_close_path(cr);
    cairo_fill(cr);
}

// The width is in the figure's own units, so it grows with the scale. It stays set afterwards
// until the Placed of the caller ends. The path has to be empty on entry, or older pieces would be
// stroked too.
void line(cairo_t* cr, double width, double x1, double y1, double x2, double y2) {
    cairo_move_to(cr, x1, y1);
    cairo_line_to(cr, x2, y2);
    cairo_set_line_width(cr, width);
    cairo_stroke(cr);
}

/// A sail of battens: its outer edge bellies and steps from batten to batten.
void sail(cairo_t* cr, double mast, double top, double low, double reach) {
    constexpr int battens = 6;
    for (int i = 0; i < battens; ++i) {
        // Each panel fills nine tenths of its step, which leaves a slit of light to the next. The
        // junk's main sail is 0.72 high, so a step is 0.12 and a slit about 0.012.
        const double a = i / static_cast<double>(battens), b = (i + 0.9) / battens;
        // The sine runs from 45 to 153 degrees, so the sail reaches 0.89 of its full width at the
        // top, all of it about two fifths down, and 0.79 at the foot.
        auto out = [&](double t) { return reach * (0.62 + 0.38 * std::sin((0.25 + t * 0.6) * M_PI)); };
        const double ya = top + (low - top) * a, yb = top + (low - top) * b;
        // Each panel starts 0.28 of reach behind the mast and rises towards its outer end in
        // proportion to its width, which fans the battens.
        polygon(cr, {{mast - reach * 0.28, ya + 0.5 * out(a) * 0.16},
                     {mast + out(a), ya - out(a) * 0.10},
                     {mast + out(b) * 0.97, yb - out(b) * 0.08},
                     {mast - reach * 0.28, yb + 0.5 * out(b) * 0.16}});
    }
}

// Holds a moved and scaled context for as long as it lives, and undoes it on every way out of the
// function. It has to be a named local: a temporary would restore the context at once.
class Placed {
 public:
    Placed(cairo_t* cr, double x, double y, double size, double facing) : cr_(cr) {
        cairo_save(cr);
        cairo_translate(cr, x, y);
        // A facing of -1 mirrors the figure, which otherwise looks right; other values would also
        // stretch it. Neither size nor facing may be 0, as cairo can't invert such a matrix and
        // puts the context into an error state.
        cairo_scale(cr, size * facing, size);
        // cairo_save doesn't cover the path, so one left by the caller would otherwise join the
        // first shape.
        cairo_new_path(cr);
    }
    ~Placed() { cairo_restore(cr_); }
    // A copy would call cairo_restore a second time for a single save.
    Placed(const Placed&) = delete;
    Placed& operator=(const Placed&) = delete;

 private:
    cairo_t* cr_;
};

// Expects the Placed of its caller, with the hooves at y = 0. Neck and legs start inside the
// barrel, so moving a point near a joint can open a gap.
void horse(cairo_t* cr) {
    // Barrel, rump and chest; then neck and head, facing right.
    blob(cr, {{-0.30, -0.50},
              {-0.22, -0.565},
              {-0.08, -0.55},
              {0.06, -0.55},
              {0.17, -0.58},
              {0.235, -0.50},
              {0.225, -0.39},
              {0.14, -0.32},
              {0.0, -0.305},
              {-0.13, -0.315},
              {-0.22, -0.33},
              {-0.31, -0.40}});
    blob(cr, {{0.08, -0.54},
              {0.17, -0.64},
              {0.235, -0.75},
              {0.285, -0.80},
              {0.30, -0.835},
              {0.32, -0.795},
              {0.355, -0.745},
              {0.425, -0.655},
              {0.42, -0.625},
              {0.385, -0.618},
              {0.335, -0.655},
              {0.30, -0.655},
              {0.275, -0.58},
              {0.235, -0.45},
              {0.15, -0.42}});
    // Legs: the near fore leg is raised.
    blob(cr, {{0.13, -0.42},
              {0.235, -0.44},
              {0.305, -0.335},
              {0.36, -0.315},
              {0.355, -0.285},
              {0.315, -0.195},
              {0.34, -0.165},
              {0.315, -0.145},
              {0.285, -0.18},
              {0.315, -0.275},
              {0.25, -0.29},
              {0.17, -0.34}});
    // This leg and both hind legs end at y = 0 and carry the horse, while the raised one stops at
    // -0.145.
    blob(cr, {{0.10, -0.38},
              {0.19, -0.38},
              {0.165, -0.20},
              {0.158, -0.06},
              {0.20, -0.01},
              {0.195, 0.0},
              {0.125, 0.0},
              {0.13, -0.06},
              {0.125, -0.20}});
    blob(cr, {{-0.31, -0.46},
              {-0.17, -0.42},
              {-0.20, -0.29},
              {-0.25, -0.215},
              {-0.235, -0.05},
              {-0.19, -0.008},
              {-0.20, 0.0},
              {-0.265, 0.0},
              {-0.27, -0.05},
              {-0.30, -0.215},
              {-0.29, -0.31}});
    blob(cr, {{-0.24, -0.40},
              {-0.10, -0.38},
              {-0.14, -0.27},
              {-0.165, -0.20},
              {-0.13, -0.05},
              {-0.085, -0.008},
              {-0.095, 0.0},
              {-0.16, 0.0},
              {-0.165, -0.05},
              {-0.215, -0.20},
              {-0.20, -0.29}});
    // Tail and mane stream back.
    blob(cr, {{-0.28, -0.53},
              {-0.35, -0.54},
              {-0.42, -0.47},
              {-0.50, -0.30},
              {-0.585, -0.21},
              {-0.49, -0.225},
              {-0.44, -0.27},
              {-0.45, -0.19},
              {-0.39, -0.30},
              {-0.34, -0.43}});
    blob(cr, {{0.285, -0.81},
              {0.22, -0.81},
              {0.16, -0.75},
              {0.08, -0.72},
              {0.13, -0.69},
              {0.045, -0.63},
              {0.10, -0.62},
              {0.04, -0.56},
              {0.14, -0.57},
              {0.24, -0.70}});
}

// Drawn in the horse's space, not its own: the body ends at -0.52, just inside the horse's back at
// about -0.55. Both have to share one Placed, and shifting one means shifting the other.
void general(cairo_t* cr) {
    // Cape, body, shoulders, helmet with plume.
    blob(cr, {{0.03, -0.93},
              {-0.06, -0.90},
              {-0.16, -0.80},
              {-0.30, -0.72},
              {-0.47, -0.69},
              {-0.60, -0.62},
              {-0.52, -0.60},
              {-0.56, -0.53},
              {-0.44, -0.55},
              {-0.42, -0.47},
              {-0.30, -0.50},
              {-0.18, -0.46},
              {-0.06, -0.50},
              {0.03, -0.62}});
    blob(cr, {{-0.055, -0.925},
              {0.03, -0.945},
              {0.085, -0.91},
              {0.09, -0.80},
              {0.07, -0.70},
              {0.10, -0.60},
              {0.06, -0.52},
              {-0.08, -0.52},
              {-0.075, -0.70}});
    blob(cr, {{-0.02, -0.60},
              {0.09, -0.62},
              {0.16, -0.50},
              {0.125, -0.37},
              {0.135, -0.31},
              {0.195, -0.285},
              {0.19, -0.265},
              {0.095, -0.27},
              {0.075, -0.37},
              {0.06, -0.48}});
    blob(cr, {{-0.01, -1.03},
              {0.03, -1.065},
              {0.075, -1.03},
              {0.085, -0.985},
              {0.105, -0.975},
              {0.07, -0.95},
              {0.045, -0.915},
              {-0.01, -0.925},
              {-0.035, -0.96},
              {-0.02, -0.99}});
    // The plume starts at the crown of the helmet and streams back to the left, as do cape, mane
    // and tail, so all agree on the direction of the ride.
    blob(cr, {{0.03, -1.05},
              {0.035, -1.11},
              {-0.005, -1.16},
              {-0.08, -1.17},
              {-0.17, -1.11},
              {-0.09, -1.125},
              {-0.03, -1.10},
              {0.01, -1.05}});
    // The arm holds the halberd low and forward.
    blob(
        cr,
        {{0.05, -0.92}, {0.10, -0.88}, {0.155, -0.76}, {0.235, -0.715}, {0.225, -0.68}, {0.135, -0.70}, {0.06, -0.80}});
}

}  // namespace

// The keel lies at 0.02, a little below y, so y serves as the waterline. The main mast ends at
// -1.0, which makes size the height of the ship.
void junk(cairo_t* cr, double x, double y, double size, double facing) {
    const Placed placed(cr, x, y, size, facing);
    blob(cr, {{-0.52, -0.20},
              {-0.36, -0.15},
              {0.0, -0.105},
              {0.36, -0.135},
              {0.55, -0.22},
              {0.47, -0.06},
              {0.40, 0.015},
              {0.0, 0.02},
              {-0.38, 0.015},
              {-0.46, -0.07}});
    polygon(cr, {{-0.50, -0.27}, {-0.30, -0.24}, {-0.28, -0.12}, {-0.47, -0.12}});
    polygon(cr, {{-0.53, -0.29}, {-0.28, -0.255}, {-0.28, -0.235}, {-0.53, -0.27}});
    line(cr, 0.014, -0.02, -0.1, -0.01, -1.0);
    line(cr, 0.012, 0.32, -0.12, 0.35, -0.70);
    line(cr, 0.010, -0.38, -0.2, -0.39, -0.62);
    // The first argument repeats the x of a mast above, so a mast and its sail have to be moved
    // together.
    sail(cr, -0.01, -0.94, -0.22, 0.27);
    sail(cr, 0.34, -0.66, -0.22, 0.16);
    sail(cr, -0.39, -0.59, -0.31, 0.10);
    polygon(cr, {{-0.01, -1.0}, {-0.16, -0.985}, {-0.10, -0.965}, {-0.15, -0.94}, {-0.01, -0.945}});
}

void rider(cairo_t* cr, double x, double y, double size, double facing) {
    // The banner pole ends at 1.5 units, so dividing makes size the whole height: 150 gives a
    // scale of 100 and a pole that ends 150 above y.
    const Placed placed(cr, x, y, size / 1.5, facing);
    horse(cr);
    general(cr);
    // Halberd.
    line(cr, 0.016, -0.17, -0.46, 0.58, -0.94);
    // Point and side blade both start around (0.58, -0.94), the end of the shaft, and have to move
    // with it.
    polygon(cr, {{0.55, -0.935}, {0.70, -1.02}, {0.60, -0.90}});
    blob(cr, {{0.545, -0.97}, {0.58, -1.02}, {0.645, -1.035}, {0.60, -0.985}, {0.58, -0.94}});
    // Banner on the saddle.
    line(cr, 0.015, -0.12, -0.50, -0.19, -1.50);
    // The first and last points lie on the slanting pole, which holds the cloth to it; the points
    // between zigzag to make the far edge ragged.
    blob(cr, {{-0.185, -1.46},
              {-0.32, -1.49},
              {-0.47, -1.44},
              {-0.62, -1.47},
              {-0.76, -1.43},
              {-0.69, -1.37},
              {-0.78, -1.30},
              {-0.66, -1.25},
              {-0.74, -1.15},
              {-0.58, -1.13},
              {-0.44, -1.10},
              {-0.30, -1.14},
              {-0.165, -1.10}});
}

void tower(cairo_t* cr, double x, double y, double size) {
    const Placed placed(cr, x, y, size, 1);
    // Takes the y of the ridge, half the width and the height. The eaves end at 1.08 of the half
    // width, higher than the lower edge, so the corners turn up: for the first roof the tip is at
    // y = -0.604 and the edge at -0.562.
    auto roof = [&](double top, double half, double depth) {
        cairo_move_to(cr, -half * 0.55, top);
        cairo_line_to(cr, half * 0.55, top);
        cairo_curve_to(cr, half * 0.65, top + depth * 0.6, half * 0.8, top + depth, half * 1.08, top + depth * 0.8);
        cairo_line_to(cr, half, top + depth * 1.15);
        cairo_line_to(cr, -half, top + depth * 1.15);
        cairo_line_to(cr, -half * 1.08, top + depth * 0.8);
        cairo_curve_to(cr, -half * 0.8, top + depth, -half * 0.65, top + depth * 0.6, -half * 0.55, top);
        cairo_fill(cr);
    };
    polygon(cr, {{-0.55, 0}, {-0.47, -0.42}, {0.47, -0.42}, {0.55, 0}});
    // Eleven merlons, 0.05 wide and 0.09 apart. Their feet at -0.41 sink into the base, whose top
    // is at -0.42.
    for (int i = -5; i <= 5; ++i)
        polygon(cr, {{i * 0.09 - 0.025, -0.46},
                     {i * 0.09 + 0.025, -0.46},
                     {i * 0.09 + 0.025, -0.41},
                     {i * 0.09 - 0.025, -0.41}});
    polygon(cr, {{-0.30, -0.42}, {-0.30, -0.62}, {0.30, -0.62}, {0.30, -0.42}});
    // The roof's lower edge hangs below the top of the wall at -0.62, and the next storey starts
    // at -0.68, under the ridge at -0.70, so the parts join without a slit.
    roof(-0.70, 0.42, 0.12);
    polygon(cr, {{-0.21, -0.68}, {-0.21, -0.84}, {0.21, -0.84}, {0.21, -0.68}});
    roof(-0.97, 0.33, 0.14);
}

// The wings run from -1 to 1, so size is half the span. The path follows the upper edge to the
// right tip and comes back along the lower one, which keeps the wings thin.
void bird(cairo_t* cr, double x, double y, double size) {
    const Placed placed(cr, x, y, size, 1);
    cairo_move_to(cr, -1, -0.25);
    cairo_curve_to(cr, -0.6, -0.6, -0.2, -0.4, 0, 0);
    cairo_curve_to(cr, 0.2, -0.45, 0.6, -0.65, 1, -0.4);
    cairo_curve_to(cr, 0.6, -0.45, 0.25, -0.2, 0.05, 0.14);
    cairo_curve_to(cr, -0.2, -0.2, -0.6, -0.4, -1, -0.25);
    cairo_fill(cr);
}

void pine(cairo_t* cr, double x, double y, double size, double facing) {
    const Placed placed(cr, x, y, size, facing);
    cairo_set_line_width(cr, 0.05);
    cairo_move_to(cr, 0, 0.03);
    cairo_curve_to(cr, 0.02, -0.3, 0.18, -0.4, 0.16, -0.62);
    cairo_curve_to(cr, 0.15, -0.75, 0.25, -0.8, 0.3, -0.9);
    cairo_stroke(cr);
    line(cr, 0.025, 0.13, -0.45, 0.5, -0.55);
    line(cr, 0.02, 0.16, -0.62, -0.18, -0.70);
    // Needles stand in flat fans, each tuft a plate of many.
    const auto tuft = [&](double cx, double cy, double half) {
        // Set again for each tuft, because the branches above have left a thicker width behind.
        cairo_set_line_width(cr, 0.006);
        for (int i = 0; i < 130; ++i) {
            // Multiples of broken steps, cut to their fraction, scatter the needles evenly without
            // chance, so the same tree comes out every time. For i = 1, along is 0.236 and lean
            // -0.123.
            const double along = std::fmod(i * 0.618, 1.0) * 2 - 1, lean = std::fmod(i * 0.377, 1.0) - 0.5;
            // As along stays within -1 to 1, the root is never taken of a negative number. The
            // arch is 0 at the ends of a tuft and 1 in the middle, where the needles stand
            // highest.
            const double arch = std::sqrt(1 - along * along), up = std::fmod(i * 0.271, 1.0);
            const double rootX = cx + along * half, rootY = cy - arch * 0.07 * up;
            cairo_move_to(cr, rootX, rootY);
            cairo_line_to(cr, rootX + along * 0.03 + lean * 0.09, rootY - 0.028 - 0.02 * arch);
        }
        // One stroke for all 130 needles, so crossings don't darken under a translucent source.
        cairo_stroke(cr);
        blob(cr, {{cx - half, cy},
                  {cx - half * 0.5, cy - 0.035},
                  {cx, cy - 0.065},
                  {cx + half * 0.5, cy - 0.04},
                  {cx + half, cy},
                  {cx, cy + 0.018}});
    };
    // The tufts sit at the ends of the branches, near (0.5, -0.55) and (-0.18, -0.70), and around
    // the crown at (0.3, -0.9); a moved branch needs its tuft moved too.
    tuft(0.52, -0.56, 0.24);
    tuft(0.72, -0.50, 0.14);
    tuft(-0.20, -0.71, 0.24);
    tuft(0.06, -0.84, 0.22);
    tuft(0.33, -0.95, 0.26);
    tuft(0.46, -0.75, 0.20);
}

}  // namespace art
