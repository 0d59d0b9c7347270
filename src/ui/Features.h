#pragma once

#include <string_view>

namespace shanhe {

struct Game;

/// Whether the player may use a feature; if not, a toast says from which level on, unless `quiet`.
bool checkOpenFunc(Game& game, std::string_view feature, bool quiet = false);

}  // namespace shanhe
