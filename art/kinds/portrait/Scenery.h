#pragma once

#include "Hero.h"

namespace art::inked {

/// The colours of a kingdom's hills: those before the horizon and those beyond it.
Colour nearTone(const Hero& hero);
Colour farTone(const Hero& hero);

// Landmarks; each stands on its place.
void gateTower(cairo_t* cr, double x, double y, double s, Colour colour);
void warship(cairo_t* cr, double x, double y, double s, Colour colour, Colour sail);
void campBanner(cairo_t* cr, double x, double y, double s, Colour pole, Colour cloth);

}  // namespace art::inked
