#pragma once

#include <string>

#include "server/world/Features.h"

namespace shanhe::server {

class Room;

/// What others are shown of a match, with its result; and that recording as messages of the room `header`.
std::vector<Value> matchSteps(const Room& room);
void showMatch(Call& call, const std::string& recording, const std::string& header);

/// Keeps a match between players for others to watch; the latest of a mode are listed.
void keepMatch(Call& call, const std::string& mode, const Room& room);
/// {replay}: a row for each, the latest first.
Value matchesOf(Call& call, const std::string& mode);
/// Sends the match that the request names, as messages of the room `header`.
Value playMatch(Call& call, const std::string& mode, const std::string& header);

}  // namespace shanhe::server
