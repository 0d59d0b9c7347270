#pragma once

#include <array>
#include <cstdint>

#include "server/battle/Battle.h"

namespace shanhe::server {

/// Plays a battle in which the first chair's lord thinks as a sensible player does: before each move he looks how his
/// turn would end, and what those who stand there would strike back. Gives the winner's chair.
int playByHand(const std::array<Team, 2>& teams, const SkillRules& skills, std::uint64_t seed);

}  // namespace shanhe::server
