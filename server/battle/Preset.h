#pragma once

#include "server/battle/Team.h"

namespace shanhe::server {

/// The lord of a stage where he guards something else: the campaign's strength doesn't count there.
Force guardForce(const StageBonus& stage, const Rules& rules);

/// What a diligent player has on the day when a chapter opens, by its row in "zhunbeiconf".
Force readyForce(const Value& row, const Rules& rules);

}  // namespace shanhe::server
