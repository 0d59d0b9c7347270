#pragma once

#include <string_view>

namespace shanhe {

class Screen;

/// Whether the player may use a feature; if not, a toast says from which level on, unless `quiet`.
bool checkOpenFunc(Screen& asker, std::string_view feature, bool quiet = false);

}  // namespace shanhe
