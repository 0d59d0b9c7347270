#pragma once

#include <string>

#include "server/World.h"

namespace shanhe::server {

/// A nickname that nobody has.
std::string suggestNickname(World& world);

/// Whether players may read a text, and why not.
Value judgeText(const std::string& text);

}  // namespace shanhe::server
