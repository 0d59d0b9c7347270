#pragma once

#include <functional>

#include "base/Geometry.h"

namespace ink {
class Node;
}

namespace shanhe {

class Button;
struct Game;

/// The large round way into a match.
Button& addFightButton(Game& game, ink::Node& page, ink::Vec2 place, std::function<void()> tapped);
/// It rocks while an opponent is looked for.
void bob(Button& button, bool bobs);

}  // namespace shanhe
