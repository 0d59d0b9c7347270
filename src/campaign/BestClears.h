#pragma once

#include <functional>

#include "base/Value.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// Asks who cleared a stage best, and lists them. The player can watch each of their battles.
void askForBestClears(ShowSmallMissionLayer& chapter, int xg);

}  // namespace shanhe
