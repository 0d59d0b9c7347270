#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"

namespace shanhe {

struct Game;
class Scene;

std::vector<std::string> sceneNames();
bool hasScene(std::string_view name);

/// Builds the scene of that name; throws when there is none.
std::unique_ptr<Scene> makeScene(std::string_view name, Game& game, const ink::Value& params);

}  // namespace shanhe
