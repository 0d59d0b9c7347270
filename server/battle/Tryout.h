#pragma once

#include "server/battle/Battle.h"

namespace shanhe::server {

/// Lets the computer play both sides to the end.
void playOut(Battle& battle);

}  // namespace shanhe::server
