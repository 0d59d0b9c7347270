#pragma once

#include "Clay.h"

namespace art::inked {

/// A body in the head's measure (a head is 139 high), as shares of the usual. Its space: the pit of the neck at the
/// origin, shoulders at x = ±105, the breast near y = 95, the waist near 210.
struct Frame {
    bool woman = false;
    double broad = 1;  ///< shoulders
    double deep = 1;   ///< breast and back
    double belly = 1;
};

Mesh torso(const Frame& frame, double loose);
Mesh neck(const Frame& frame);

/// One place along an arm's cloth: how far it hangs below the arm.
struct Hang {
    Space at;
    double radius, drop = 0;
};
/// A sleeve open at its last ring, in the picture's own space; `inside` is what shows in its mouth.
Mesh sleeve(const std::vector<Hang>& along);
Mesh inside(const std::vector<Hang>& along);

/// A bare arm that lies before the body; a line runs only where it stands clear of it.
void bareLimb(Clay& clay, Space shoulder, Space elbow, Space wrist, double thick, Color skin, int part);
/// The muscles of a bare chest, for the sheet that Figure::wear lays on the body.
void muscles(cairo_t* cr, Color skin);
/// Arms that lie before what covers the body grow out of it all the same: near these shoulders their drawing fades into
/// what is there.
void grown(cairo_t* cr, Clay& arms, const std::vector<Point>& shoulders, double reach);

}  // namespace art::inked
