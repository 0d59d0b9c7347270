#pragma once

#include <cairo.h>
#include <string>

namespace art {

/// Draws the named sign, filled, into a square of `size` round (x, y). Throws std::runtime_error for an unknown name.
void pictogram(cairo_t* cr, const std::string& name, double x, double y, double size);

}  // namespace art
