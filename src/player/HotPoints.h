#pragma once

#include <string_view>

namespace shanhe {

class Force;
class Rules;
struct Switches;
class TipLogic;
class Tutorial;
class User;

/// Which buttons have something to collect or to do (red dots) or something new to see (keys that end in "_xin"), told
/// by name from the player's flags, what is open to him, and the hour.
struct HotPoints {
    const TipLogic& tips;
    const User& user;
    const Force& force;
    const Tutorial& tutorial;
    const Rules& rules;
    const Switches& switches;

    /// Throws for an unknown key.
    bool request(std::string_view key) const;
    bool isOpen(std::string_view feature) const;
};

}  // namespace shanhe
