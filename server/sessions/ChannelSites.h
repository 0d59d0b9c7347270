#pragma once

#include "server/sessions/WebSites.h"

namespace shanhe::server {

/// What distribution channels ask of the web API: to turn a channel's proof into an account here, to order a rewarded
/// video, to take a log. Nil when the address is none of these.
///
/// No channel vouches for a player here. So an account of a channel is only given to somebody on this very machine, and
/// never one that was registered with a password.
Value answerChannel(const WebRequest& request, World& world);

}  // namespace shanhe::server
