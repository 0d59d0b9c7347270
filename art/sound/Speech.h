#pragma once

#include <nlohmann/json.hpp>
#include <string_view>

#include "Note.h"

namespace sound {

/// Says Chinese words on an instrument, in the manner that voices.json gives their speaker.
std::vector<Samples> speak(const nlohmann::json& speaker, std::string_view words);

}  // namespace sound
