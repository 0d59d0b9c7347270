#pragma once

#include <string>

#include "net/protocol/GameGreeting.h"

namespace shanhe {

/// What the latest accepted login left for the game connection. Never for the log.
struct LoginSession {
    GameGreeting greeting;
    std::string secret;

    bool exists() const { return !secret.empty(); }
};

}  // namespace shanhe
