#pragma once

#include <cairo.h>

#include <cstdint>
#include <functional>
#include <random>
#include <string>
#include <vector>

/// What is drawn in ink and flat colours, heroes and halls, shares these tools: smooth curves, brush lines, shading.
namespace art::inked {

struct Colour {
    double r = 0, g = 0, b = 0, a = 1;

    Colour alpha(double value) const { return {r, g, b, value}; }
};

Colour rgb(std::uint32_t hex);
/// Reads "#rrggbb"; anything else yields the fallback.
Colour parseColour(const std::string& text, Colour fallback);
Colour mix(Colour from, Colour to, double t);
Colour darker(Colour c, double t = 0.35);
Colour lighter(Colour c, double t = 0.35);

inline constexpr Colour kInk{0.085, 0.06, 0.075};
inline constexpr Colour kPaper{0.96, 0.92, 0.82};
inline constexpr Colour kGold{0.87, 0.66, 0.26};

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

void setColour(cairo_t* cr, Colour colour);
void trace(cairo_t* cr, const Line& closed);
void fill(cairo_t* cr, const Line& closed, Colour colour);
/// Draws inside a closed line only.
void within(cairo_t* cr, const Line& closed, const std::function<void()>& draw);

/// A brush line that swells in the middle and runs out at both ends.
void stroke(cairo_t* cr, const Line& line, double width, Colour colour = kInk);
/// A brush line of the same pressure from start to end.
void wire(cairo_t* cr, const Line& line, double width, Colour colour = kInk);
/// A coloured one between edges of ink, as a cord, a shaft or a strap has them.
void rod(cairo_t* cr, const Line& line, double width, double inner, Colour colour);
/// A closed line of one width.
void ring(cairo_t* cr, const Line& closed, double width, Colour colour = kInk);
/// The contour of an area: thin towards the light, heavy in the shade.
void contour(cairo_t* cr, const Line& closed, double width = 3.2, Colour colour = kInk);

struct Cel {
    double depth = 9;              ///< how far the shade reaches in from the far side
    Colour rim{1, 0.93, 0.78, 0};  ///< the light from behind; invisible by default
    double line = 3.2;
};

/// A flat area with its shade, its rim of light and its contour.
void cel(cairo_t* cr, const Line& closed, Colour colour, const Cel& look = {});

/// Hair between two edges that run the same way, with strands.
void tress(cairo_t* cr, const Line& left, const Line& right, Colour colour, int strands = 5, double line = 3);

/// From one colour to another over whatever the clip leaves open.
void wash(cairo_t* cr, Point from, Colour start, Point to, Colour end);

void disc(cairo_t* cr, double x, double y, double radius, Colour colour);
/// A disc that fades towards its edge.
void glow(cairo_t* cr, double x, double y, double radius, Colour colour);
/// A round bead or stud with a highlight and a contour.
void bead(cairo_t* cr, double x, double y, double radius, Colour colour);
Line oval(double x, double y, double rx, double ry, double turn = 0);

}  // namespace art::inked
