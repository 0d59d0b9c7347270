#pragma once

#include <string_view>

#include "tutorial/LessonBook.h"
#include "tutorial/NpcTeachLayer.h"

namespace shanhe {

class BaseScene;

/// Points from the hub at the entry of another scene; nothing from elsewhere, or for a scene without an entry there.
void go2scene(BaseScene& scene, std::string_view to, const std::string& flag = {});

/// What to point at for a control of SearchPath.h's graph. Throws for a name that it doesn't know.
const std::vector<Pointer>& go2fun(std::string_view name);

/// Asks a new lord for his name. The scene takes the dialog away when the server has accepted one.
void renameFunc(BaseScene& scene);
inline constexpr char kNamingDialog[] = "naming";

/// Offers the battle that teaches transformation, whenever the lesson waits: it ends with that battle.
void go2fun_bianshen(BaseScene& scene);
/// Tells of that battle in passing, once on this device.
void offerTransformation(BaseScene& scene);

/// Points at a control of the scene. The scene takes the pointer away when the control was used.
NpcTeachLayer& pointAt(BaseScene& scene, NpcTeachLayer::Look look);

}  // namespace shanhe
