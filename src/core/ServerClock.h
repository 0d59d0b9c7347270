#pragma once

#include <cstdint>
#include <optional>

#include "base/Clock.h"

namespace shanhe {

/// The game server's time, which every countdown follows.
class ServerClock {
 public:
    explicit ServerClock(const ink::Clock& device) : device_(device) {}

    /// Seconds since 1970 as the latest heartbeat told them; the device's before the first.
    std::int64_t now() const { return told_.value_or(device_.unixSeconds()); }
    void heartbeat(std::int64_t seconds) { told_ = seconds; }

 private:
    const ink::Clock& device_;
    std::optional<std::int64_t> told_;
};

}  // namespace shanhe
