#pragma once

#include <cairo.h>

namespace art {

/// Silhouettes that people landscapes. Each fills its shape standing on (x, y); `size` is its height.

/// A war junk with battened sails; `facing` 1 sails right, -1 left.
void junk(cairo_t* cr, double x, double y, double size, double facing = 1);
/// A general on a standing horse, his cape in the wind, a banner behind him.
void rider(cairo_t* cr, double x, double y, double size, double facing = 1);
/// A gate tower with two curved roofs on its wall.
void tower(cairo_t* cr, double x, double y, double size);
void bird(cairo_t* cr, double x, double y, double size);
/// A leaning pine on a rock.
void pine(cairo_t* cr, double x, double y, double size, double facing = 1);

}  // namespace art
