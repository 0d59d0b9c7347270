#pragma once

#include <string>

#include "nodes/Sprite.h"

namespace shanhe {

/// A word of a result falls onto the screen.
ink::Sprite& addTitle(ink::Node& layer, const std::string& picture, ink::Vec2 place);

/// The same word with the sun rising behind it, in a flash and a shower of sparks: something was won.
ink::Sprite& celebrate(ink::Node& layer, const std::string& picture, ink::Vec2 place);

}  // namespace shanhe
