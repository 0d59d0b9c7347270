#pragma once

namespace shanhe::server {

struct Features;

/// What the server can do, by the name of the request.
const Features& allFeatures();

}  // namespace shanhe::server
