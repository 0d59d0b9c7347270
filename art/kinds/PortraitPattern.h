#pragma once

#include "Ink.h"

namespace art::inked {

/// Covers the breast (the lower third of a portrait) with a woven motif; the caller clips. Knows clouds, flowers,
/// bamboo, key, scales, dots, lattice; anything else leaves the cloth plain.
void drawPattern(cairo_t* cr, const std::string& motif, Colour ground, Colour thread, double size);

}  // namespace art::inked
