#pragma once

#include <string_view>

namespace shanhe {

class BaseScene;

/// Points from the hub at the entry of another scene; nothing from elsewhere, or for a scene without an entry there.
void go2scene(BaseScene& scene, std::string_view to);

/// Points at one control of the scene by its name among the tutorial's targets. Throws for an unknown one.
void go2fun(BaseScene& scene, std::string_view name);

}  // namespace shanhe
