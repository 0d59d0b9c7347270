#pragma once

#include "server/kept/Player.h"

namespace shanhe::server {

/// What a client must be told so that its copy of `before` becomes `after`; nil when that is nothing.
Value sync(const Player& before, const Player& after, const Rules& rules);

}  // namespace shanhe::server
