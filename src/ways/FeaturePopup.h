#pragma once

#include <functional>
#include <string>

#include "ui/Layer.h"

namespace shanhe {

struct FeatureNews {
    /// The feature's name among the locks, such as "tt_open". Any other leads to the tutorial's battle of
    /// transformation.
    std::string name;
    std::string text;
    /// The feature's own picture unless given.
    std::string icon{};
};

/// Tells on `parent` that a feature is open, with a button that goes there. A touch outside closes it, then `closed`
/// runs. The guided tutorial's players have to go: for them it opens again.
Layer& globalPopOpenFunc(Game& game, ink::Node& parent, const FeatureNews& news, std::function<void()> closed = {});

}  // namespace shanhe
