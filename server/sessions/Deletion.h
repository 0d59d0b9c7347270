#pragma once

#include "server/sessions/WebSites.h"

namespace shanhe::server {

/// Deletes the account of the player whom the request names, with all that it has on every server. The id is public, so
/// the request has to prove that it comes from the login that plays him now.
Value deleteAccount(World& world, const WebRequest& request);

}  // namespace shanhe::server
