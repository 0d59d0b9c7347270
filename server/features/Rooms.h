#pragma once

#include "server/Features.h"
#include "server/battle/Room.h"

namespace shanhe::server {

/// Opens a battle for the player, in the place of any that he has left. His client hears all about it.
void openRoom(Call& call, Room::Setup setup);
/// Brings him back to the battle that he is still in. False when that isn't this one.
bool resumeRoom(Call& call, std::string_view header, Stage stage = {});

/// What a battle's end gives, and what else its last message tells.
using Finish = Value (*)(Call& call, const Room& room);
/// A message to the battle that the player is in.
Value play(Call& call, Finish finish);
/// Adds the requests that every room knows. They lead to `play`.
void addRoom(Features& features, const std::string& header, Feature play);

/// A collection as the other side may see it.
Value fightingForce(const Force& force, const Rules& rules);

}  // namespace shanhe::server
