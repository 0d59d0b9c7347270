#pragma once

#include "../Ink.h"

/// Light on a whole figure. Both work on the pixels of the group that is being drawn.
namespace art::inked {

/// Darks grow deeper and lights brighter, which makes colours full.
void deepen(cairo_t* cr);
/// Light from behind, along all edges that look to the upper right.
void rimmed(cairo_t* cr, Color light);

}  // namespace art::inked
