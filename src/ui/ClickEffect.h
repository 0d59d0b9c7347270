#pragma once

namespace shanhe {

struct Game;

/// Sparks wherever a finger touches the running scene. Touches pass through.
void createClickEffect(Game& game);

}  // namespace shanhe
