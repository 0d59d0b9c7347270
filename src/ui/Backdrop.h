#pragma once

#include <string>

#include "nodes/Sprite.h"

namespace shanhe {

/// A picture behind everything on a scene or layer. It covers the whole screen, whatever its shape,
/// and what lives in it moves.
ink::Sprite& addBackdrop(ink::Node& screen, const std::string& picture);

}  // namespace shanhe
