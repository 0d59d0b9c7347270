#pragma once

#include "server/battle/Battle.h"

namespace shanhe::server {

/// The whole board, for a client that knows nothing of the battle yet.
Value snapshot(const Battle& battle);

}  // namespace shanhe::server
