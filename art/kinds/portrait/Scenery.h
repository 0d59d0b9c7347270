#pragma once

#include "Hero.h"

namespace art::inked {

/// The colours of a kingdom's hills: those before the horizon and those beyond it.
Color nearTone(const Hero& hero);
Color farTone(const Hero& hero);

// Landmarks; each stands on its place.
void gateTower(cairo_t* cr, double x, double y, double s, Color color);
void warship(cairo_t* cr, double x, double y, double s, Color color, Color sail);
void campBanner(cairo_t* cr, double x, double y, double s, Color pole, Color cloth);

}  // namespace art::inked
