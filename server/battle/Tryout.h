#pragma once

#include "server/battle/Battle.h"

namespace shanhe::server {

/// Lets the computer play both sides to the end, each as careless as it is.
void playOut(Battle& battle, std::array<int, 2> carelessness = {});

}  // namespace shanhe::server
