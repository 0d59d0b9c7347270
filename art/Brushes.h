#pragma once

#include "List.h"

#include <cstdint>
#include <map>
#include <set>

namespace art {

/// What paints a picture, as a number: it changes when the code of the kinds that the picture uses does, so that a new
/// brush paints only its own pictures again.
class Brushes {
 public:
    /// Reads the painter's sources in the art folder.
    explicit Brushes(const std::filesystem::path& folder);

    std::uint32_t seedOf(const Entry& entry) const;

 private:
    std::set<std::string> reachedFrom(const std::string& family) const;

    struct Source {
        std::uint32_t seed = 0;
        std::set<std::string> families;
    };
    std::map<std::string, Source> families_;
    std::uint32_t shared_ = 0;
};

}  // namespace art
