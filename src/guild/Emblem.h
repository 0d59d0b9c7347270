#pragma once

#include <functional>

#include "scene/Node.h"

namespace shanhe {

struct Game;
class SkillItem;

/// The skill that a group has on its flag. Without `tapped` a touch does nothing.
SkillItem& addEmblem(Game& game, ink::Node& parent, int skill, std::function<void()> tapped = {});

}  // namespace shanhe
