#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/Layer.h"

namespace shanhe {

class StoreScene;

/// The animations of the reveal. The store keeps them in memory.
std::vector<std::string> revealSheets();

/// Shows what a draw brought: `results` is the reply's list of rewards, each with the `index` of its place in the draw,
/// and `draw` the request's name, for another try. `closed` runs when the player has seen enough, not when he draws again.
Layer& showResultLayer(StoreScene& store, const ink::Value& results, const std::string& draw,
                       std::function<void()> closed);

}  // namespace shanhe
