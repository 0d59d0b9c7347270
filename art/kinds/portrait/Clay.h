#pragma once

#include "../Ink.h"

/// What must look right from any side is modelled in clay: heads, hands, bodies, hats. The drawing around it is flat.
namespace art::inked {

/// A place on a solid: x to the right, y down, z towards the viewer.
struct Space {
    double x = 0, y = 0, z = 0;
};

Space operator+(const Space& a, const Space& b);
Space operator-(const Space& a, const Space& b);
Space operator*(const Space& a, double by);
double dot(const Space& a, const Space& b);
Space cross(const Space& a, const Space& b);
/// Of length 1.
Space unit(const Space& a);
/// Part `t` of the way from a to b.
Space onWay(const Space& a, const Space& b, double t);

/// How a solid stands in the picture, in degrees: it turns about its own upright axis (90 is a profile that looks
/// left), then tips back (positive is seen from below), then leans to the right.
struct Stance {
    Point at;
    double size = 1, turn = 0, up = 0, lean = 0;
    double depth = 0;  ///< how far before the other solids
    double near = 0;   ///< what reaches towards the viewer grows by this share every 100

    /// In the picture, with its depth.
    Space place(Space p) const;
    Point operator()(double x, double y, double z) const;
};

struct Box4 {
    double left, top, right, low;
};

/// A skin of rows that each run once around a solid.
struct Mesh {
    int rows = 0, columns = 0;
    std::vector<Space> points;
    std::vector<Space> lit;  ///< a smoother body that the light falls on instead; may be empty
};

/// A place on a skin: in the solid's own space, and as a share of the way along its rows and around it.
struct Spot {
    Space at;
    double along = 0, around = 0;
};
using Glaze = std::function<Color(const Spot&)>;
/// Skin in the shade.
Color blush(Color skin);
/// 0 below zero and 1 above, soft enough for a smooth edge between two colours.
double step(double value, double soft);
/// Part `t` of the smooth way from b to c that comes from a and goes on to d.
double spline(double t, double a, double b, double c, double d);

/// What is painted flat, seen from the front, and then laid on a solid. Where nothing is painted its base shows.
Glaze painted(const Box4& area, double fine, const std::function<void(cairo_t*)>& draw, Glaze base);

/// A tube through points that each have a radius; closed at both ends. `flat` presses it in depth.
struct Knot {
    Space at;
    double radius = 1;
};
Mesh tube(const std::vector<Knot>& knots, double flat = 1, int columns = 20);

/// A solid turned around its upright axis: at each height its radius and where its middle lies in depth. Radii of 0.1
/// close an end.
struct Slice {
    double y, rx, rz, z = 0;
};
/// A few slices more between those given, on a smooth line.
std::vector<Slice> smoothed(const std::vector<Slice>& slices);
Mesh turned(const std::vector<Slice>& slices, double squareness = 2, int columns = 48);

/// Creases of cloth: dark wedges that start where it is pulled and run out along the rows.
struct Folds {
    int count = 0;
    double from = 0, to = 1;  ///< share of the way along the rows
    double wide = 0.05;       ///< share of the way around
};

/// What a hand grows out of, wherever its arm comes from.
inline constexpr int kAnySkin = -1;

/// Lights solids as one group and draws them with an inked contour, also where one part stands before another.
class Clay {
 public:
    explicit Clay(cairo_t* cr) : cr_(cr) {}

    struct Look {
        double fold = 3;       ///< how far a part must stand before the next for a line between them
        double line = 1;       ///< how heavy the line around it is
        double gloss = 0;      ///< metal and lacquer shine
        double shadeAt = 0.3;  ///< light below which the shade begins
        bool flesh = false;    ///< blood shines through its shade
        int root = 0;          ///< the part that it grows out of, as a sleeve does: no line between their beginnings
        Folds folds{};
    };
    /// Solids of one part meet without a line; its number means nothing else.
    void add(Mesh mesh, const Stance& stance, Glaze glaze, int part, Look look);
    void add(Mesh mesh, const Stance& stance, Color color, int part, Look look);
    void draw(double line = 3);

 private:
    struct Solid {
        Mesh mesh;
        Stance stance;
        Glaze glaze;
        int part;
        Look look;
        bool plain;  ///< of one colour
    };
    cairo_t* cr_;
    std::vector<Solid> solids_;
};

}  // namespace art::inked
