#pragma once

#include <functional>

#include "ui/Layer.h"

namespace shanhe {

/// Shows on `parent` what the lord's new level brings. The first touch outside the box closes it; when the level opens
/// a feature, that is told next. `closed` runs when the last of them is gone.
Layer& globalLvlUpLayer(Game& game, ink::Node& parent, int before, int now, std::function<void()> closed = {});

}  // namespace shanhe
