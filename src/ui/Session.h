#pragma once

namespace shanhe {

struct Game;

/// Leaves the game server for the title screen. The same account on the same server comes back to the scene that runs
/// now.
void logout(Game& game);

}  // namespace shanhe
