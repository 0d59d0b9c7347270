#pragma once

#include <map>
#include <optional>
#include <string>

#include "base/Value.h"

namespace shanhe {

struct Switches;

/// How far the guided tutorial is: one number a step, below 0 while it isn't offered yet, 0 while it waits to be
/// played, above 0 once passed. Only the server's replies change them.
class Tutorial {
 public:
    using Flags = std::map<std::string, int>;

    explicit Tutorial(const Switches& switches) : switches_(switches) {}

    /// Forgets every flag and what setprev() remembered.
    void clear();
    /// Takes over a reply's flags; those that it lacks stay.
    void merge(const ink::Value& flags);
    void set(const std::string& step, int value) { flags_[step] = value; }
    /// The flags of a new player.
    void init();

    const Flags& flags() const { return flags_; }
    /// Nothing for a step that this account doesn't have.
    std::optional<int> get(const std::string& step) const;
    bool hastut(const std::string& step) const { return flags_.contains(step); }
    bool ispass(const std::string& step) const { return get(step).value_or(-1) > 0; }
    bool isopen(const std::string& step) const { return get(step).value_or(-1) == 0; }

    /// Offers a step not offered yet.
    void open(const std::string& step);
    /// Counts one more pass and gives the count. Throws for a step that isn't there.
    int pass(const std::string& step);

    /// Remembers the flags as they are, for ischanged().
    void setprev() { previous_ = flags_; }
    /// The step passed since setprev(); nothing while the tutorial is switched off. Throws when there were several.
    std::optional<std::string> ischanged() const;

 private:
    const Switches& switches_;
    Flags flags_;
    Flags previous_;
};

}  // namespace shanhe
