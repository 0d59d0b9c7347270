#pragma once

#include <nlohmann/json.hpp>

#include "Note.h"

namespace sound {

/// Plays one entry of effects.json, in one channel.
std::vector<Samples> playEffect(const nlohmann::json&);

}  // namespace sound
