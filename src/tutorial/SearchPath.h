#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"

namespace shanhe {

// How one gets about, as the guided tutorial knows it: from scene to scene by one button, and inside a scene from
// control to control. Names compare without regard to capitals.

/// How a control of a path is used.
enum class PathOp { back = 1, idle, none, click, enterScene, popScene };

/// Whether a button leads straight from one scene to the other. Throws for a scene that the graph doesn't know.
bool cango2scene(std::string_view from, std::string_view to);

/// The way from a control of one scene to a control of another: a list of {`name`, `op`}. Without a control it begins
/// at the top of the scene.
ink::Value go2func(std::string_view scene0, std::string_view fun0, std::string_view scene1, std::string_view fun1);

/// Whether the player has to tap something for this step of a path.
bool isTap(const ink::Value& step);

/// What is left of a way through scenes for somebody who is in one of them.
std::vector<std::string> fixScenePath(const std::vector<std::string>& path, std::string_view curscene);

}  // namespace shanhe
