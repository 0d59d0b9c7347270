#pragma once

#include <optional>
#include <string_view>

namespace shanhe {

class Rules;
struct Switches;
class User;

struct FeatureLock {
    bool open = false;
    /// The player level that opens the feature; nothing for one that isn't offered yet.
    std::optional<int> level;
};

/// Whether a feature is open to the player. Testers find every one open.
FeatureLock lockOf(std::string_view feature, const User& user, const Rules& rules, const Switches& switches);

}  // namespace shanhe
