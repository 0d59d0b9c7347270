#pragma once

#include <functional>

namespace ink {
class Node;
}

namespace shanhe {

struct Game;

/// Runs at every midnight of the server's clock for as long as the node stands. What the server still owes the node
/// comes first, and the day begins late where it `mayBegin` only later.
void onNewDay(Game& game, ink::Node& node, std::function<void()> begins, std::function<bool()> mayBegin = {});

}  // namespace shanhe
