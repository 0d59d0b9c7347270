/*
 * Draws small one-colour signs, looked up by name and painted in whatever source the cairo context
 * already holds. pictogram finds the drawing function in kSigns, moves and scales the context so
 * that the square from -1 to 1 lands on the asked spot, and passes the context on in a Pen. The
 * signs build their shapes from strokes and fills and take gaps and holes out again with Pen::cut.
 * The order of steps inside a sign therefore matters: what is to be cut has to be painted before
 * the cut, and what must stay whole comes after it.
 */
#include "Pictograms.h"

#include "../Shapes.h"

#include <cmath>
#include <initializer_list>
#include <map>
#include <stdexcept>

namespace art {

namespace {

/// Every sign is drawn in a square from -1 to 1.
struct Pen {
    // Borrowed from the caller of pictogram and never destroyed here. Colour, line caps and line
    // joins stay as that caller set them, since no sign changes them. The y axis points down, so
    // -1 is the top of the square.
    cairo_t* cr;

    // The width is in sign units, because cairo scales a stroke by the matrix in force when it is
    // drawn: 0.3 in a sign of size 40 comes out 6 wide. Stroking also empties the path, so nothing
    // carries over into the next shape.
    void line(double width, std::initializer_list<std::pair<double, double>> points, bool closed = false) const {
        trace(points, closed);
        cairo_set_line_width(cr, width);
        cairo_stroke(cr);
    }
    // Shapes of one sign are filled one after another and often overlap. In an opaque colour they
    // merge into one figure, while a see-through colour would come out denser where two of them
    // meet.
    void area(std::initializer_list<std::pair<double, double>> points) const {
        trace(points, true);
        cairo_fill(cr);
    }
    void disc(double x, double y, double radius) const {
        cairo_new_path(cr);
        cairo_arc(cr, x, y, radius, 0, 2 * M_PI);
        cairo_fill(cr);
    }
    // Angles are in radians, start at the right and grow clockwise on screen because y points
    // down, so M_PI to 2 * M_PI is the upper half. The band lies half inside and half outside
    // `radius`: radius 0.76 with width 0.07 covers 0.725 to 0.795.
    void ring(double x, double y, double radius, double width, double from = 0, double to = 2 * M_PI) const {
        cairo_new_path(cr);
        cairo_arc(cr, x, y, radius, from, to);
        cairo_set_line_width(cr, width);
        cairo_stroke(cr);
    }
    // x and y are the upper left corner, so a centred box starts at minus half its size, as with
    // -0.75 for a width of 1.5.
    void box(double x, double y, double width, double height, double radius = 0) const {
        cairo_new_path(cr);
        roundBox(cr, {x, y, width, height}, radius);
        cairo_fill(cr);
    }
    /// Takes away what `draw` covers.
    template <class Draw>
    void cut(Draw draw) const {
        // The operator is part of the saved state, so restoring brings normal painting back, and a
        // `turned` inside `draw` still clears. Clearing ignores the colour and empties the target
        // itself, along with any backdrop already there. Where a backdrop has to survive, the sign
        // needs a group or surface of its own.
        cairo_save(cr);
        cairo_set_operator(cr, CAIRO_OPERATOR_CLEAR);
        draw();
        cairo_restore(cr);
    }
    // Turns about the centre of the square, clockwise for positive degrees. Only what `draw`
    // paints is turned, since the matrix is restored afterwards. It can be nested in a cut or hold
    // one, because both save and restore in pairs.
    template <class Draw>
    void turned(double degrees, Draw draw) const {
        cairo_save(cr);
        cairo_rotate(cr, degrees * M_PI / 180);
        draw();
        cairo_restore(cr);
    }

 private:
    // The path has to be emptied first, because a leftover one would be drawn along with this
    // shape. With no current point, the first cairo_line_to only sets the starting point, so the
    // loop needs no special case for it.
    void trace(std::initializer_list<std::pair<double, double>> points, bool closed) const {
        cairo_new_path(cr);
        for (const auto& [x, y] : points) cairo_line_to(cr, x, y);
        if (closed) cairo_close_path(cr);
    }
};

// Stands upright with its point at the top, so that it serves unturned as a sign of its own and
// turned for the crossed pair in "battle". Grip, guard and blade overlap slightly to leave no
// seams.
void sword(const Pen& p) {
    p.area({{0, -1}, {0.13, -0.78}, {0.13, 0.35}, {-0.13, 0.35}, {-0.13, -0.78}});
    p.box(-0.38, 0.33, 0.76, 0.14, 0.06);
    p.box(-0.08, 0.45, 0.16, 0.38, 0.03);
    p.disc(0, 0.88, 0.13);
}

// The head and the half disc of the shoulders are both measured from y, which is the top of the
// shoulders. The head ends 0.12 * size above it, which leaves a gap as the neck. The figure
// reaches from y - 0.72 * size to y + 0.55 * size: with y 0.3 and size 1.2, from -0.564 to 0.96.
void person(const Pen& p, double x, double y, double size) {
    p.disc(x, y - 0.42 * size, 0.3 * size);
    cairo_new_path(p.cr);
    cairo_arc(p.cr, x, y + 0.55 * size, 0.55 * size, M_PI, 2 * M_PI);
    cairo_fill(p.cr);
}

using Sign = void (*)(const Pen&);

// The entries are plain function pointers, so a lambda here cannot capture anything and gets what
// it needs through the Pen. The map is filled while the program starts, so pictogram must not be
// called from the initialiser of a global in another source file.
const std::map<std::string, Sign> kSigns = {
    {"close",
     [](const Pen& p) {
         p.line(0.3, {{-0.6, -0.6}, {0.6, 0.6}});
         p.line(0.3, {{0.6, -0.6}, {-0.6, 0.6}});
     }},
    {"back",
     [](const Pen& p) {
         // The arrowhead and a short shaft are one outline. The stroke after it starts at the
         // shaft's right end, x 0.3, and bends down as the tail.
         p.area({{-0.95, 0}, {-0.15, -0.72}, {-0.15, -0.28}, {0.3, -0.28}, {0.3, 0.28}, {-0.15, 0.28}, {-0.15, 0.72}});
         p.line(0.22, {{0.3, -0.17}, {0.75, -0.1}, {0.82, 0.62}});
     }},
    {"arrow",
     [](const Pen& p) {
         p.area({{0.85, 0}, {0, -0.8}, {0, -0.3}, {-0.8, -0.3}, {-0.8, 0.3}, {0, 0.3}, {0, 0.8}});
     }},
    {"arrow_up",
     [](const Pen& p) {
         p.area({{0, -0.85}, {0.8, 0}, {0.3, 0}, {0.3, 0.8}, {-0.3, 0.8}, {-0.3, 0}, {-0.8, 0}});
     }},
    {"chevron",
     [](const Pen& p) {
         p.line(0.32, {{-0.3, -0.7}, {0.4, 0}, {-0.3, 0.7}});
     }},
    {"chevron_left",
     [](const Pen& p) {
         p.line(0.32, {{0.3, -0.7}, {-0.4, 0}, {0.3, 0.7}});
     }},
    {"triangle",
     [](const Pen& p) {
         p.area({{-0.8, -0.5}, {0.8, -0.5}, {0, 0.7}});
     }},
    {"check",
     [](const Pen& p) {
         p.line(0.34, {{-0.65, 0.05}, {-0.15, 0.55}, {0.7, -0.6}});
     }},
    {"plus",
     [](const Pen& p) {
         p.box(-0.75, -0.16, 1.5, 0.32, 0.08);
         p.box(-0.16, -0.75, 0.32, 1.5, 0.08);
     }},
    {"minus", [](const Pen& p) { p.box(-0.75, -0.16, 1.5, 0.32, 0.08); }},
    {"help",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         // Runs from the left over the top and on to 63 degrees below the right, about (0.18,
         // -0.02). The curve continues from there down to (0, 0.38), which leaves a gap above the
         // dot, whose upper edge is at 0.61.
         cairo_arc(p.cr, 0, -0.38, 0.4, M_PI, 2.35 * M_PI);
         cairo_curve_to(p.cr, 0.1, 0.12, 0, 0.12, 0, 0.38);
         cairo_set_line_width(p.cr, 0.26);
         cairo_stroke(p.cr);
         p.disc(0, 0.78, 0.17);
     }},
    {"star",
     [](const Pen& p) {
         star(p.cr, 0, 0.06, 1);
         cairo_fill(p.cr);
     }},
    {"coin",
     [](const Pen& p) {
         p.disc(0, 0, 0.95);
         // Rim line and square hole are cut from the full disc, so what lies behind the coin shows
         // through them.
         p.cut([&] {
             p.ring(0, 0, 0.76, 0.07);
             p.box(-0.27, -0.27, 0.54, 0.54);
         });
     }},
    {"ingot",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, -1, -0.25);
         cairo_curve_to(p.cr, -0.6, -0.05, -0.5, -0.05, -0.42, -0.1);
         cairo_curve_to(p.cr, -0.3, -0.75, 0.3, -0.75, 0.42, -0.1);
         cairo_curve_to(p.cr, 0.5, -0.05, 0.6, -0.05, 1, -0.25);
         cairo_curve_to(p.cr, 0.95, 0.3, 0.7, 0.65, 0.45, 0.65);
         cairo_line_to(p.cr, -0.45, 0.65);
         cairo_curve_to(p.cr, -0.7, 0.65, -0.95, 0.3, -1, -0.25);
         cairo_fill(p.cr);
         p.cut([&] {
             // No new path is needed here, as the fill just before has emptied it. The angles lie
             // evenly about 0.5 * M_PI, straight down, so the cut is a sagging line with its
             // lowest point at y 0.17.
             cairo_arc(p.cr, 0, -0.55, 0.72, 0.27 * M_PI, 0.73 * M_PI);
             cairo_set_line_width(p.cr, 0.07);
             cairo_stroke(p.cr);
         });
     }},
    {"scroll",
     [](const Pen& p) {
         p.box(-0.65, -0.75, 1.3, 1.5);
         p.box(-0.9, -0.92, 1.8, 0.3, 0.12);
         p.box(-0.9, 0.62, 1.8, 0.3, 0.12);
         p.cut([&] {
             for (double y : {-0.35, -0.05, 0.25}) p.line(0.1, {{-0.4, y}, {0.4, y}});
         });
     }},
    {"sword", sword},
    {"battle",
     [](const Pen& p) {
         p.turned(42, [&] { sword(p); });
         // Clears a lane for the second blade before that sword is drawn. The lane is 0.4 wide and
         // the blade 0.26, so a gap of 0.07 stays on either side and the second sword reads as
         // lying in front. Cutting after the second sword would remove its blade too.
         p.cut([&] { p.turned(-42, [&] { p.box(-0.2, -1, 0.4, 1.3); }); });
         p.turned(-42, [&] { sword(p); });
     }},
    {"shield",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, 0, -0.95);
         cairo_curve_to(p.cr, 0.3, -0.75, 0.6, -0.68, 0.82, -0.68);
         cairo_curve_to(p.cr, 0.85, 0.2, 0.55, 0.7, 0, 0.97);
         cairo_curve_to(p.cr, -0.55, 0.7, -0.85, 0.2, -0.82, -0.68);
         cairo_curve_to(p.cr, -0.6, -0.68, -0.3, -0.75, 0, -0.95);
         cairo_fill(p.cr);
         p.cut([&] {
             p.line(0.08, {{0, -0.6}, {0, 0.6}});
             p.line(0.08, {{-0.5, -0.1}, {0.5, -0.1}});
             p.ring(0, -0.1, 0.22, 0.08);
         });
     }},
    {"gear",
     [](const Pen& p) {
         // Eight teeth stand 45 degrees apart. Each reaches inward to 0.47, well under the disc of
         // radius 0.7 drawn next, so that no gap opens at its root.
         for (int i = 0; i < 8; ++i) p.turned(i * 45, [&] { p.box(-0.17, -0.97, 0.34, 0.5, 0.05); });
         p.disc(0, 0, 0.7);
         p.cut([&] { p.disc(0, 0, 0.3); });
     }},
    {"mail",
     [](const Pen& p) {
         p.box(-0.95, -0.65, 1.9, 1.3, 0.1);
         p.cut([&] { p.line(0.11, {{-0.85, -0.5}, {0, 0.15}, {0.85, -0.5}}); });
     }},
    {"chat",
     [](const Pen& p) {
         p.box(-0.95, -0.75, 1.9, 1.2, 0.4);
         p.area({{-0.5, 0.3}, {0.05, 0.35}, {-0.55, 0.9}});
         // The dots are cut only after the bubble and its tail are both filled, so neither can
         // paint over them.
         p.cut([&] {
             for (double x : {-0.45, 0.0, 0.45}) p.disc(x, -0.15, 0.12);
         });
     }},
    {"twochats",
     [](const Pen& p) {
         p.box(-0.95, -0.85, 1.35, 1.0, 0.22);
         p.area({{-0.75, 0.1}, {-0.3, 0.1}, {-0.8, 0.55}});
         // Same corner as the front bubble but 0.1 further up and left, so the rear bubble ends in
         // a clear margin before the front one is filled. Drawn the other way round, this cut
         // would wipe out the front bubble.
         p.cut([&] { p.box(-0.3, -0.2, 1.35, 1.0, 0.3); });
         p.box(-0.2, -0.1, 1.15, 0.8, 0.22);
         p.area({{0.3, 0.6}, {0.75, 0.6}, {0.8, 0.98}});
         p.cut([&] {
             p.box(0.0, 0.08, 0.75, 0.11, 0.05);
             p.box(0.0, 0.34, 0.5, 0.11, 0.05);
         });
     }},
    {"flag",
     [](const Pen& p) {
         p.box(-0.75, -0.95, 0.14, 1.9, 0.05);
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, -0.6, -0.85);
         cairo_curve_to(p.cr, -0.1, -1.05, 0.2, -0.55, 0.85, -0.8);
         cairo_line_to(p.cr, 0.6, -0.3);
         cairo_line_to(p.cr, 0.85, 0.15);
         cairo_curve_to(p.cr, 0.2, 0.4, -0.1, -0.1, -0.6, 0.1);
         cairo_fill(p.cr);
     }},
    {"lock",
     [](const Pen& p) {
         p.box(-0.7, -0.1, 1.4, 1.0, 0.14);
         p.line(0.2, {{-0.42, -0.1}, {-0.42, -0.42}});
         p.line(0.2, {{0.42, -0.1}, {0.42, -0.42}});
         // The upper half ring has the same half width, 0.42, and the same thickness as the two
         // straight strokes, and starts at the height where they end, so the three join into one
         // shackle.
         p.ring(0, -0.42, 0.42, 0.2, M_PI, 2 * M_PI);
         p.cut([&] {
             p.disc(0, 0.3, 0.15);
             p.box(-0.06, 0.3, 0.12, 0.34);
         });
     }},
    {"bell",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, -0.85, 0.55);
         cairo_curve_to(p.cr, -0.45, 0.2, -0.75, -0.7, 0, -0.75);
         cairo_curve_to(p.cr, 0.75, -0.7, 0.45, 0.2, 0.85, 0.55);
         cairo_close_path(p.cr);
         cairo_fill(p.cr);
         p.disc(0, 0.72, 0.2);
         p.disc(0, -0.82, 0.14);
     }},
    {"weaknet",
     [](const Pen& p) {
         // Three quarter arcs share the dot's centre at y 0.65. From 1.25 to 1.75 * M_PI they open
         // straight upward, and the widest one peaks at 0.65 - 1.25 = -0.6, still inside the
         // square.
         for (double r : {0.45, 0.85, 1.25}) p.ring(0, 0.65, r, 0.2, 1.25 * M_PI, 1.75 * M_PI);
         p.disc(0, 0.65, 0.17);
         // A wide lane is cleared first and the thinner bar then laid into it, which leaves about
         // 0.125 free on each side: (0.42 - 0.17) / 2. Without the lane the bar would melt into
         // the arcs.
         p.cut([&] { p.line(0.42, {{0.85, -0.85}, {-0.6, 0.75}}); });
         p.line(0.17, {{0.8, -0.8}, {-0.6, 0.75}});
     }},
    {"gift",
     [](const Pen& p) {
         p.box(-0.8, -0.05, 1.6, 0.95, 0.06);
         p.box(-0.95, -0.42, 1.9, 0.34, 0.06);
         p.ring(-0.3, -0.65, 0.24, 0.14);
         p.ring(0.3, -0.65, 0.24, 0.14);
         // One slot runs through lid and box together, so the ribbon lines up across the gap
         // between them.
         p.cut([&] { p.box(-0.1, -0.42, 0.2, 1.4); });
     }},
    {"bag",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, -0.3, -0.5);
         cairo_curve_to(p.cr, -1.3, 0.4, -0.9, 0.95, 0, 0.95);
         cairo_curve_to(p.cr, 0.9, 0.95, 1.3, 0.4, 0.3, -0.5);
         cairo_fill(p.cr);
         p.area({{-0.45, -0.95}, {0, -0.8}, {0.45, -0.95}, {0.3, -0.62}, {-0.3, -0.62}});
         p.cut([&] {
             p.ring(0, 0.25, 0.3, 0.09);
             p.box(-0.09, 0.16, 0.18, 0.18);
         });
     }},
    {"crown",
     [](const Pen& p) {
         p.area({{-0.75, 0.35}, {-0.95, -0.5}, {-0.42, -0.1}, {0, -0.8}, {0.42, -0.1}, {0.95, -0.5}, {0.75, 0.35}});
         p.box(-0.75, 0.45, 1.5, 0.25, 0.05);
         // The first pair is spelt out because the list takes its element type from it; the bare
         // braces after it could not supply one. The points match the crown's three tips.
         for (auto [x, y] : {std::pair{-0.93, -0.55}, {0.0, -0.86}, {0.93, -0.55}}) p.disc(x, y, 0.13);
     }},
    {"soul",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, 0.15, -1);
         cairo_curve_to(p.cr, 0.3, -0.5, 0.85, -0.2, 0.75, 0.35);
         cairo_curve_to(p.cr, 0.65, 0.8, 0.3, 0.95, 0, 0.95);
         cairo_curve_to(p.cr, -0.4, 0.95, -0.8, 0.7, -0.75, 0.2);
         cairo_curve_to(p.cr, -0.72, -0.1, -0.5, -0.3, -0.45, -0.55);
         cairo_curve_to(p.cr, -0.3, -0.4, -0.25, -0.25, -0.22, -0.15);
         cairo_curve_to(p.cr, 0.1, -0.4, 0.15, -0.7, 0.15, -1);
         cairo_fill(p.cr);
         p.cut([&] { p.disc(0, 0.42, 0.24); });
     }},
    {"meat",
     [](const Pen& p) {
         p.turned(-40, [&] {
             cairo_new_path(p.cr);
             // Only the building of the outline is scaled, which turns the circle into an ellipse.
             // The path is not part of the saved state, so it survives the restore and is filled
             // afterwards. It spans x from -0.341 to 0.961 and is 0.525 high either way, so it
             // covers the inner end of the bone, which reaches x -0.25.
             cairo_save(p.cr);
             cairo_scale(p.cr, 0.62, 0.5);
             cairo_arc(p.cr, 0.5, 0, 1.05, 0, 2 * M_PI);
             cairo_restore(p.cr);
             cairo_fill(p.cr);
             p.box(-0.95, -0.1, 0.7, 0.2, 0.05);
             p.disc(-0.95, -0.13, 0.15);
             p.disc(-0.95, 0.13, 0.15);
         });
     }},
    {"bolt",
     [](const Pen& p) {
         p.area({{0.2, -1}, {-0.65, 0.15}, {-0.08, 0.15}, {-0.25, 1}, {0.65, -0.25}, {0.08, -0.25}});
     }},
    {"exit",
     [](const Pen& p) {
         p.line(0.2, {{0.1, -0.8}, {-0.75, -0.8}, {-0.75, 0.8}, {0.1, 0.8}});
         p.area({{0.95, 0}, {0.4, -0.5}, {0.4, -0.15}, {-0.3, -0.15}, {-0.3, 0.15}, {0.4, 0.15}, {0.4, 0.5}});
     }},
    {"person", [](const Pen& p) { person(p, 0, 0.3, 1.2); }},
    {"people",
     [](const Pen& p) {
         person(p, -0.5, 0.1, 0.8);
         person(p, 0.5, 0.1, 0.8);
         // Cuts a slightly larger figure out of the two at the back, 0.6325 to each side against
         // 0.55 for the front one. This leaves a clear outline between them once the front figure
         // is drawn.
         p.cut([&] { person(p, 0, 0.3, 1.15); });
         person(p, 0, 0.35, 1);
     }},
    {"book",
     [](const Pen& p) {
         p.area({{-0.95, -0.7}, {-0.1, -0.5}, {-0.1, 0.8}, {-0.95, 0.6}});
         p.area({{0.95, -0.7}, {0.1, -0.5}, {0.1, 0.8}, {0.95, 0.6}});
     }},
    {"cards",
     [](const Pen& p) {
         p.turned(-18, [&] { p.box(-0.75, -0.75, 0.95, 1.45, 0.1); });
         // Clears the front card's place with a margin before it is drawn: 0.1 at the left, top
         // and bottom and 0.05 at the right. It has to turn by the same 12 degrees as the card, or
         // the margin would come out uneven.
         p.cut([&] { p.turned(12, [&] { p.box(-0.28, -0.85, 1.1, 1.65, 0.1); }); });
         p.turned(12, [&] { p.box(-0.18, -0.75, 0.95, 1.45, 0.1); });
         p.cut([&] {
             p.turned(12, [&] {
                 // Nearly the middle of the front card, which lies at (0.295, -0.025) before
                 // turning.
                 diamond(p.cr, 0.3, -0.02, 0.25);
                 cairo_fill(p.cr);
             });
         });
     }},
    {"trophy",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, -0.55, -0.85);
         cairo_line_to(p.cr, 0.55, -0.85);
         cairo_curve_to(p.cr, 0.55, 0, 0.35, 0.2, 0, 0.25);
         cairo_curve_to(p.cr, -0.35, 0.2, -0.55, 0, -0.55, -0.85);
         cairo_fill(p.cr);
         p.ring(-0.6, -0.5, 0.26, 0.12);
         p.ring(0.6, -0.5, 0.26, 0.12);
         p.box(-0.1, 0.2, 0.2, 0.45);
         p.box(-0.45, 0.6, 0.9, 0.28, 0.05);
     }},
    {"dice",
     [](const Pen& p) {
         p.box(-0.85, -0.85, 1.7, 1.7, 0.35);
         p.cut([&] {
             // The first loop cuts one diagonal with the centre, the second the other diagonal
             // without it, which makes five pips.
             for (double x : {-0.42, 0.0, 0.42}) p.disc(x, x, 0.17);
             for (double x : {-0.42, 0.42}) p.disc(x, -x, 0.17);
         });
     }},
    {"refresh",
     [](const Pen& p) {
         p.ring(0, 0, 0.65, 0.24, -0.2 * M_PI, 1.4 * M_PI);
         // The arrowhead's base is centred at (0.65, 0), on the ring's radius. Turning by -36
         // degrees, which is -0.2 * M_PI, puts it exactly at the start of the arc with its tip
         // pointing into the gap. Change the arc's start and this turn together.
         p.turned(-36, [&] { p.area({{0.25, 0.0}, {1.05, 0.0}, {0.65, -0.55}}); });
     }},
    {"search",
     [](const Pen& p) {
         p.ring(-0.2, -0.2, 0.55, 0.2);
         p.line(0.28, {{0.3, 0.3}, {0.75, 0.75}});
     }},
    {"hand",
     [](const Pen& p) {
         p.box(-0.42, -0.95, 0.3, 1.4, 0.15);
         p.box(-0.42, -0.1, 1.1, 0.95, 0.28);
         for (double x : {-0.08, 0.18, 0.42}) p.box(x, -0.28, 0.25, 0.6, 0.12);
         p.line(0.28, {{-0.3, 0.5}, {-0.68, 0.05}});
     }},
    {"fan",
     [](const Pen& p) {
         // Seven leaves, 19 degrees apart, run from -57 to 57. They turn about the centre of the
         // square, not about their lower ends, so that is where they cross.
         for (int i = -3; i <= 3; ++i)
             p.turned(i * 19, [&] {
                 cairo_new_path(p.cr);
                 cairo_move_to(p.cr, 0, 0.5);
                 cairo_curve_to(p.cr, -0.3, -0.3, -0.2, -0.85, 0, -1);
                 cairo_curve_to(p.cr, 0.2, -0.85, 0.3, -0.3, 0, 0.5);
                 cairo_fill(p.cr);
             });
         // The ribs need a second loop after the leaves are done: cut inside the first, a rib
         // could be covered again by the next leaf. The handle follows last, so no rib splits it.
         p.cut([&] {
             for (int i = -3; i <= 3; ++i) p.turned(i * 19, [&] { p.line(0.03, {{0, 0.3}, {0, -0.8}}); });
         });
         p.box(-0.08, 0.35, 0.16, 0.62, 0.06);
     }},
    {"mountains",
     [](const Pen& p) {
         p.disc(0.48, -0.55, 0.26);
         // The ridge is cut a little larger than it is drawn next, which keeps a clear edge
         // between the disc and the slope in front of it.
         p.cut([&] { p.area({{-1, 0.75}, {-0.25, -0.95}, {0.2, -0.05}, {0.42, -0.35}, {1.05, 0.75}}); });
         p.area({{-0.95, 0.7}, {-0.25, -0.8}, {0.12, 0.0}, {0.42, -0.22}, {0.95, 0.7}});
         p.cut([&] {
             p.line(0.09, {{-0.25, -0.5}, {-0.42, -0.1}, {-0.2, 0.1}, {-0.34, 0.42}});
             p.line(0.09, {{0.42, 0.02}, {0.34, 0.3}, {0.5, 0.45}});
         });
     }},
    {"helm",
     [](const Pen& p) {
         cairo_new_path(p.cr);
         cairo_move_to(p.cr, -0.72, 0.12);
         cairo_curve_to(p.cr, -0.78, -0.75, 0.78, -0.75, 0.72, 0.12);
         cairo_line_to(p.cr, 0.86, 0.9);
         cairo_line_to(p.cr, 0.42, 0.74);
         cairo_line_to(p.cr, 0.36, 0.2);
         cairo_line_to(p.cr, -0.36, 0.2);
         cairo_line_to(p.cr, -0.42, 0.74);
         cairo_line_to(p.cr, -0.86, 0.9);
         cairo_fill(p.cr);
         p.area({{0, -0.98}, {0.16, -0.62}, {0, -0.42}, {-0.16, -0.62}});
         p.cut([&] {
             p.line(0.09, {{-0.74, 0.0}, {0.74, 0.0}});
             p.line(0.08, {{0, -0.36}, {0, -0.06}});
         });
     }},
    {"deer",
     [](const Pen& p) {
         // Both halves come from one set of points, mirrored by the sign of x. The head is filled
         // over their inner ends afterwards, and the eyes and mouth are cut last.
         for (const double side : {-1.0, 1.0}) {
             p.line(0.13, {{side * 0.16, -0.12}, {side * 0.5, -0.42}, {side * 0.56, -0.92}});
             p.line(0.12, {{side * 0.5, -0.42}, {side * 0.92, -0.66}});
             p.line(0.11, {{side * 0.3, -0.25}, {side * 0.22, -0.74}});
             p.area({{side * 0.26, 0.08}, {side * 0.74, -0.08}, {side * 0.62, 0.2}, {side * 0.3, 0.26}});
         }
         p.area({{-0.3, -0.1}, {0.3, -0.1}, {0.3, 0.3}, {0.16, 0.84}, {0, 0.95}, {-0.16, 0.84}, {-0.3, 0.3}});
         p.cut([&] {
             p.disc(-0.15, 0.24, 0.06);
             p.disc(0.15, 0.24, 0.06);
             p.line(0.07, {{-0.07, 0.78}, {0.07, 0.78}});
         });
     }},
    {"spears",
     [](const Pen& p) {
         const auto spear = [&] {
             p.box(-0.06, -0.6, 0.12, 1.6, 0.04);
             p.area({{0, -1.08}, {0.17, -0.78}, {0.06, -0.5}, {-0.06, -0.5}, {-0.17, -0.78}});
             p.area({{-0.08, -0.48}, {0.08, -0.48}, {0.2, -0.16}, {0, -0.24}, {-0.2, -0.16}});
         };
         for (const double turn : {-38.0, 38.0}) {
             // Each spear clears a lane 0.28 wide for its 0.12 shaft, 0.08 to spare on either
             // side. On the first turn nothing of the sign is there to cut yet; on the second the
             // lane splits the first spear, so the second appears to lie on top.
             p.cut([&] { p.turned(turn, [&] { p.box(-0.14, -0.2, 0.28, 0.9); }); });
             p.turned(turn, spear);
         }
     }},
    {"ladder",
     [](const Pen& p) {
         p.line(0.15, {{-0.42, 0.9}, {-0.24, -0.9}});
         p.line(0.15, {{0.42, 0.9}, {0.24, -0.9}});
         // The rails lean inward toward the top, so the rungs grow with y to follow them. At y
         // 0.64 a rung ends at 0.384 where the rail's middle is at 0.394, and at y -0.62 it ends
         // at 0.258 against 0.268.
         for (const double y : {-0.62, -0.2, 0.22, 0.64}) p.line(0.13, {{-0.32 - y * 0.1, y}, {0.32 + y * 0.1, y}});
         for (const double side : {-1.0, 1.0}) {
             p.disc(side * 0.62, 0.62, 0.2);
             p.disc(side * 0.86, 0.74, 0.14);
             p.disc(side * 0.38, 0.78, 0.18);
         }
     }},
    {"horse",
     [](const Pen& p) {
         p.area({{-0.3, -0.95},
                 {-0.14, -0.66},
                 {0.2, -0.52},
                 {0.62, 0.0},
                 {0.86, 0.34},
                 {0.74, 0.56},
                 {0.5, 0.54},
                 {0.18, 0.22},
                 {0.3, 0.62},
                 {0.24, 0.95},
                 {-0.78, 0.95},
                 {-0.62, 0.4},
                 {-0.6, -0.1},
                 {-0.44, -0.55}});
         for (const double y : {-0.72, -0.36, 0.02, 0.4})
             p.area({{-0.36, y - 0.08}, {-0.5, y + 0.3}, {-0.92, y + 0.22}});
         p.cut([&] {
             p.disc(0.2, -0.2, 0.07);
             p.line(0.06, {{0.62, 0.36}, {0.72, 0.3}});
         });
     }},
    {"gem",
     [](const Pen& p) {
         p.area({{-0.5, -0.7}, {0.5, -0.7}, {0.95, -0.15}, {0, 0.9}, {-0.95, -0.15}});
         p.cut([&] {
             p.line(0.06, {{-0.9, -0.15}, {0.9, -0.15}});
             // The line returns to its first point, drawing all four inner facet edges in one
             // stroke.
             p.line(0.06, {{-0.35, -0.15}, {0, 0.8}, {0.35, -0.15}, {0, -0.7}, {-0.35, -0.15}});
         });
     }},
    {"heart",
     [](const Pen& p) {
         // Starts without a new path of its own and relies on pictogram having emptied it; a
         // leftover path would be filled along with the heart.
         cairo_move_to(p.cr, 0, 0.9);
         cairo_curve_to(p.cr, -1.5, -0.15, -0.75, -1.2, 0, -0.4);
         cairo_curve_to(p.cr, 0.75, -1.2, 1.5, -0.15, 0, 0.9);
         cairo_fill(p.cr);
     }},
    {"taiji",
     [](const Pen& p) {
         p.ring(0, 0, 0.9, 0.12);
         // Three arcs make one outline, each starting where the last one ended: down the right
         // side to (0, 0.88), back to the centre, and up to (0, -0.88).
         cairo_arc(p.cr, 0, 0, 0.88, -M_PI_2, M_PI_2);
         // cairo_arc adds a full turn when the end angle is below the start, so this one runs
         // round the left side. The next arc uses cairo_arc_negative to run round the right
         // instead.
         cairo_arc(p.cr, 0, 0.44, 0.44, M_PI_2, -M_PI_2);
         cairo_arc_negative(p.cr, 0, -0.44, 0.44, M_PI_2, -M_PI_2);
         cairo_fill(p.cr);
         p.disc(0, 0.44, 0.14);
         p.cut([&] { p.disc(0, -0.44, 0.14); });
     }},
    {"tomb",
     [](const Pen& p) {
         // The end angle 0 counts as 2 * M_PI, so the arc passes over the top and ends at the
         // right, where the straight side goes on. Like the heart, it depends on the path being
         // empty at the start.
         cairo_arc(p.cr, 0, -0.3, 0.58, M_PI, 0);
         cairo_line_to(p.cr, 0.58, 0.7);
         cairo_line_to(p.cr, -0.58, 0.7);
         cairo_fill(p.cr);
         p.box(-0.85, 0.68, 1.7, 0.24, 0.08);
         p.cut([&] {
             p.line(0.12, {{-0.2, -0.45}, {-0.2, 0.4}});
             p.line(0.12, {{0.2, -0.45}, {0.2, 0.4}});
         });
     }},
    {"hourglass",
     [](const Pen& p) {
         p.box(-0.7, -1, 1.4, 0.22, 0.06);
         p.box(-0.7, 0.78, 1.4, 0.22, 0.06);
         p.area({{-0.55, -0.75}, {0.55, -0.75}, {0.08, 0}, {0.55, 0.75}, {-0.55, 0.75}, {-0.08, 0}});
     }},
    {"dot", [](const Pen& p) { p.disc(0, 0, 0.95); }},
    {"diamond",
     [](const Pen& p) {
         diamond(p.cr, 0, 0, 0.95);
         cairo_fill(p.cr);
     }},
    {"home",
     [](const Pen& p) {
         p.area({{0, -0.95}, {1, -0.15}, {0.8, -0.02}, {0, -0.6}, {-0.8, -0.02}, {-1, -0.15}});
         p.area({{-0.62, 0}, {0, -0.45}, {0.62, 0}, {0.62, 0.85}, {-0.62, 0.85}});
         // The opening ends at y 0.85, level with the bottom of the walls, so it is open below.
         p.cut([&] { p.box(-0.18, 0.25, 0.36, 0.6); });
     }},
};

}  // namespace

// The context's matrix and settings are given back as they were, but not its path, which cairo
// does not save. A path the caller has begun is lost. `size` must not be zero, as cairo refuses
// such a scale and puts the context into an error state.
void pictogram(cairo_t* cr, const std::string& name, double x, double y, double size) {
    const auto sign = kSigns.find(name);
    // Checked before anything is saved or changed, so a caller that catches the error can go on
    // with the same context.
    if (sign == kSigns.end()) throw std::runtime_error("no sign \"" + name + "\"");
    cairo_save(cr);
    cairo_translate(cr, x, y);
    // Signs are two units wide, hence half the size. With size 40 at (100, 50), the corner (-1,
    // -1) lands on (80, 30) and (1, 1) on (120, 70).
    cairo_scale(cr, size / 2, size / 2);
    cairo_new_path(cr);
    sign->second({cr});
    cairo_restore(cr);
}

}  // namespace art
