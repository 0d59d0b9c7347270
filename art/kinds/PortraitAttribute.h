#pragma once

#include "PortraitHero.h"

namespace art::portrait {

/// What a hero holds before the breast: a fan, a scroll, an instrument…
void drawAttribute(cairo_t* cr, const Hero& hero);

}  // namespace art::portrait
