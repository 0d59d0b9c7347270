#pragma once

#include "PortraitHero.h"

namespace art::inked {

/// What a hero holds before the breast: a fan, a scroll, an instrument…
void drawAttribute(cairo_t* cr, const Hero& hero);

}  // namespace art::inked
