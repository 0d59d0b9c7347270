#pragma once

#include <functional>

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

/// Fills a bar at the foot of `parent` in 1.5 s while no touch counts, then calls back.
void showProgress(Game& game, ink::Node& parent, std::function<void()> callback, int order = 26);

}  // namespace shanhe
