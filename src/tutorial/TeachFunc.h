#pragma once

#include <string_view>

namespace shanhe {

class BaseScene;

/// Points from the hub at the entry of another scene; nothing from elsewhere, or for a scene without an entry there.
void go2scene(BaseScene& scene, std::string_view to);

/// Points at one control of the scene by its name among the tutorial's targets. Throws for an unknown one.
void go2fun(BaseScene& scene, std::string_view name);

/// Asks a new lord for his name. The scene takes the dialog away when the server has accepted one.
void renameFunc(BaseScene& scene);
inline constexpr char kNamingDialog[] = "naming";

/// Ends the step of transformation; the first time on this device the player is also shown the battle that teaches it.
void go2fun_bianshen(BaseScene& scene);

/// Points at the button of a popup that tells of an open feature.
void lvlup_gofor(BaseScene& scene, std::string_view textKey);

}  // namespace shanhe
