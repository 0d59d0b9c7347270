#pragma once

#include "server/sessions/WebSites.h"

namespace shanhe::server {

/// Deletes the account of the player whom the request names, with all that it has on every server. The id is public, so
/// the request has to prove that it comes from the login that plays him now.
Value deleteAccount(World& world, const WebRequest& request);

/// A userid that nobody has had yet, not even a player who has gone: what was said to him isn't for the next one.
std::int64_t newUserid(Action& action);

}  // namespace shanhe::server
