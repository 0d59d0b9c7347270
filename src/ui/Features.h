#pragma once

#include <string_view>

#include "base/Geometry.h"

namespace ink {
class Node;
}

namespace shanhe {

class Screen;

/// Whether the player may use a feature; if not, a toast says from which level on, unless `quiet`.
bool checkOpenFunc(Screen& asker, std::string_view feature, bool quiet = false);

/// A padlock on what leads to a feature, seen before it is tapped. It goes when the player's level opens that.
void addLock(Screen& asker, ink::Node& door, ink::Vec2 place, std::string_view feature, float scale = 1);

}  // namespace shanhe
