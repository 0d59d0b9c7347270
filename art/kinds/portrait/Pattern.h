#pragma once

#include "../Ink.h"

namespace art::inked {

/// How much thread lies at a place of the cloth, 0 to 1, where a motif is woven once in each unit. Knows clouds,
/// flowers, bamboo, key, lattice, dots, and what only the great wear: medallions, waves, vine, shell.
std::function<double(double, double)> woven(const std::string& motif);
/// The same thread on flat cloth: all that the clip leaves open, in repeats of `size`, turned by `lean` radians.
void weave(cairo_t* cr, const std::string& motif, Color thread, double size, double lean = 0);

}  // namespace art::inked
