#pragma once

#include "PortraitHero.h"

namespace art::inked {

/// Scale armour with layered shoulders and a scarf. The hero's pattern chooses the breast: "beast", "cords", else
/// mirrors.
void drawArmour(cairo_t* cr, const Hero& hero, const Line& torso);

}  // namespace art::inked
