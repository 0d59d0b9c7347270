#pragma once

#include <nlohmann/json.hpp>

#include "Note.h"

namespace sound {

/// Plays one file of music/, in stereo, as a loop without a seam.
std::vector<Samples> playMusic(const nlohmann::json&);

}  // namespace sound
