#pragma once

#include "base/Value.h"

namespace ink {
class Clock;
class UserSettings;
}  // namespace ink

namespace shanhe {

class Accounts;
class Host;
class ScreenDesk;

/// What every request tells of the device and the player besides its own data.
class Envelope {
 public:
    Envelope(const Host& host, const Accounts& accounts, ink::UserSettings& settings, const ScreenDesk& desk,
             const ink::Clock& clock)
        : host_(host), accounts_(accounts), settings_(settings), desk_(desk), clock_(clock) {}

    void addDevice(ink::Value& request) const;
    /// The little that heartbeats carry too.
    void addPlatform(ink::Value& request) const;

 private:
    const Host& host_;
    const Accounts& accounts_;
    ink::UserSettings& settings_;
    const ScreenDesk& desk_;
    const ink::Clock& clock_;
};

}  // namespace shanhe
