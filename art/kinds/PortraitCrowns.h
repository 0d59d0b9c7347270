#pragma once

#include "PortraitHero.h"

namespace art::inked {

/// The light from behind that metal catches.
inline Cel metal(double line = 3.2) {
    return {8, {1, 0.95, 0.8, 0.85}, line};
}

/// A band round the brow with a jewel in front.
void browBand(cairo_t* cr, const Hero& hero, Colour colour);

// Crowns, in the head's space.
void emperorCrown(cairo_t* cr, const Hero& hero);
void hornedCrown(cairo_t* cr, const Hero& hero);

}  // namespace art::inked
