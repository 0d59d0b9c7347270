#pragma once

#include <string_view>

#include "tutorial/NpcTeachLayer.h"

namespace shanhe {

class BaseScene;

/// Points from the hub at the entry of another scene; nothing from elsewhere, or for a scene without an entry there.
void go2scene(BaseScene& scene, std::string_view to);

/// Points at one control of the scene by its name among the tutorial's targets. Throws for an unknown one.
void go2fun(BaseScene& scene, std::string_view name);

/// Asks a new lord for his name. The scene takes the dialog away when the server has accepted one.
void renameFunc(BaseScene& scene);
inline constexpr char kNamingDialog[] = "naming";

/// Ends the step of transformation, and offers its battle.
void go2fun_bianshen(BaseScene& scene);
/// Shows the player the battle that teaches transformation, once on this device.
void offerTransformation(BaseScene& scene);

/// Points at a control of the scene. The scene takes the pointer away when the control was used.
NpcTeachLayer& pointAt(BaseScene& scene, NpcTeachLayer::Look look);

/// Lets the tutorial wait while something else fills the screen, until the scene's removeTutorial.
void clickEmpty(BaseScene& scene);

/// Points at the back button, with a line of the adviser's.
void tutBack(BaseScene& scene, std::string_view textKey);

/// Points at the cards in the drawer of the resource bar, which has to be open.
void go2fun_card(BaseScene& scene);
/// The same for the teams, with a line of the adviser's if there is one.
void go2fun_force(BaseScene& scene, std::string_view textKey = {});

/// Points at the button of a popup that tells of an open feature.
void lvlup_gofor(BaseScene& scene, std::string_view textKey);

}  // namespace shanhe
