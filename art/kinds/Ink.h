#pragma once

#include <cairo.h>

#include <functional>
#include <random>
#include <string>
#include <vector>

#include "../Color.h"

/// What is drawn in ink and flat colours, heroes and halls, shares these tools: smooth curves, brush lines, shading.
namespace art::inked {

/// Reads "#rrggbb"; anything else yields the fallback.
Color parseColor(const std::string& text, Color fallback);
Color darker(Color c, double t = 0.35);
Color lighter(Color c, double t = 0.35);

inline constexpr Color kInk{0.085, 0.06, 0.075};
inline constexpr Color kPaper{0.96, 0.92, 0.82};
inline constexpr Color kGold{0.87, 0.66, 0.26};

struct Point {
    double x = 0, y = 0;
    bool sharp = false;  ///< the curve turns here with a corner
};
inline constexpr bool sharp = true;

/// A flattened curve.
using Line = std::vector<Point>;

Line curve(const Line& through);
Line closedCurve(const Line& through);
Line moved(Line line, double dx, double dy);
/// The line that runs between two others, point by point; used for strands of hair and folds.
Line between(const Line& a, const Line& b, double t);

/// The area between two lines that run the same way.
Line strip(Line from, const Line& to);

void setColor(cairo_t* cr, Color color);
void trace(cairo_t* cr, const Line& closed);
void fill(cairo_t* cr, const Line& closed, Color color);
/// Draws inside a closed line only.
void within(cairo_t* cr, const Line& closed, const std::function<void()>& draw);

/// A brush line that swells in the middle and runs out at both ends.
void stroke(cairo_t* cr, const Line& line, double width, Color color = kInk);
/// A brush line of the same pressure from start to end.
void wire(cairo_t* cr, const Line& line, double width, Color color = kInk);
/// A coloured one between edges of ink, as a cord, a shaft or a strap has them.
void rod(cairo_t* cr, const Line& line, double width, double inner, Color color);
/// A closed line of one width.
void ring(cairo_t* cr, const Line& closed, double width, Color color = kInk);
/// The contour of an area: thin towards the light, heavy in the shade.
void contour(cairo_t* cr, const Line& closed, double width = 3.2, Color color = kInk);

struct Cel {
    double depth = 9;             ///< how far the shade reaches in from the far side
    Color rim{1, 0.93, 0.78, 0};  ///< the light from behind; invisible by default
    double line = 3.2;
};

/// A flat area with its shade, its rim of light and its contour.
void cel(cairo_t* cr, const Line& closed, Color color, const Cel& look = {});

/// Hair between two edges that run the same way, with strands.
void tress(cairo_t* cr, const Line& left, const Line& right, Color color, int strands = 5, double line = 3);

/// From one colour to another over whatever the clip leaves open.
void wash(cairo_t* cr, Point from, Color start, Point to, Color end);

void disc(cairo_t* cr, double x, double y, double radius, Color color);
/// A disc that fades towards its edge.
void glow(cairo_t* cr, double x, double y, double radius, Color color);
/// A round bead or stud with a highlight and a contour.
void bead(cairo_t* cr, double x, double y, double radius, Color color);
Line oval(double x, double y, double rx, double ry, double turn = 0);

}  // namespace art::inked
