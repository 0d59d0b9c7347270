#pragma once

namespace shanhe {

class Config;

/// How the device reaches the internet, as far as it matters to a download.
enum class Network { none, metered, free };

/// What the desktop says, unless the setting "host.network" names the answer: "none", "metered" or "free". Free where
/// nobody knows. The desktop's word isn't taken for a missing network, since it doesn't see those that it doesn't
/// manage.
Network currentNetwork(const Config& config);

}  // namespace shanhe
