#pragma once

#include <string>
#include <string_view>

#include "server/world/World.h"

namespace shanhe::server {

/// A nickname that nobody has.
std::string suggestNickname(World& world);

/// Whether every text that it holds is whole, the names of its fields too.
bool isSound(const Value& value);
/// Whether others can read it: no more characters than that, none of which leaves the line.
bool isLine(std::string_view text, std::size_t longest);
/// Whether a player or a group may go by this name.
bool isName(const std::string& name);

/// Whether players may read a text, and why not.
Value judgeText(const std::string& text);

}  // namespace shanhe::server
