#pragma once

#include "server/sessions/WebSites.h"

namespace shanhe::server {

/// The web API's payment orders: the answer to a posted order, nil when the address is no order's.
///
/// An order names a player but proves nothing, so it counts only for one who is in the game at that moment. The one
/// kind that asks for no money is credited at once. For the others a payment service would have to vouch, and there is
/// none here: they stay orders.
Value answerOrder(const WebRequest& request, World& world);

}  // namespace shanhe::server
