#pragma once

#include <functional>
#include <optional>

#include "ui/Layer.h"

namespace shanhe {

/// Told how many; nothing when the player cancelled.
using OnCount = std::function<void(std::optional<int> count)>;

/// Asks on `parent` how many tokens: 1 to `largest`, at most 99.
Layer& createMaxLayer(Game& game, ink::Node& parent, OnCount callback, ink::Vec2 at, int largest);

}  // namespace shanhe
