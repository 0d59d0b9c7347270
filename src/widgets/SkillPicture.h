#pragma once

#include <string>

#include "base/Log.h"
#include "scene/Engine.h"

namespace shanhe {

/// The file of a skill's picture; an unknown skill shows the first one's.
inline std::string skillPicture(ink::Engine& engine, int skillId) {
    std::string own = ink::join("skillImage", skillId, ".png");
    return engine.textures.find(own) ? own : "skillImage1.png";
}

}  // namespace shanhe
