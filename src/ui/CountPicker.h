#pragma once

#include <functional>
#include <optional>

#include "ui/Layer.h"

namespace shanhe {

/// Told how many; nothing when the player cancelled.
using OnCount = std::function<void(std::optional<int> count)>;

/// Asks over the asker's scene how many tokens: 1 to `largest`, at most 99. He hears the answer unless he has gone by
/// then.
void createMaxLayer(Screen& asker, OnCount callback, ink::Vec2 at, int largest);

}  // namespace shanhe
