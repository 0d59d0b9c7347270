#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "scene/Action.h"
#include "scene/Node.h"

namespace shanhe {

/// One step of a timeline. `typeSeq` names its kind, and the kind tells which of the other fields it reads.
struct tcgstep {
    std::string typeSeq{};
    /// In seconds at speed 1.
    double time = 0;
    /// Of a sound, a message, or an animation.
    std::string name{};

    std::optional<ink::Vec2> pos{};
    /// The kind of place that `pos` is an offset of.
    std::string t = "keng";
    float xOffset = 0, yOffset = 0;
    std::optional<float> scale{}, scaleX{}, scaleY{};
    float skewX = 0, skewY = 0;
    float angle = 0;
    /// Up to 255.
    float opacity = 0;
    int count = 0;
    int zorder = 0;
    ink::Easing easing = ink::linear;
    /// Whom a step sets, if not the object that runs it.
    ink::Ref<ink::Node> obj{};
    std::string buff{};
    std::function<void()> func{};
    /// The number of the step in the same track that REVERSE plays backwards.
    std::size_t idAct = 0;

    // An animation.

    int length = 0;
    int begin = 1;
    bool isReversed = false;
    bool loop = false;
    bool removeWhenFinished = false;
    /// The track goes on when it is over.
    bool wait = false;
    std::optional<ink::Vec2> anchor{};
    float rotate = 0;
};

using tcgtrack = std::vector<tcgstep>;
/// Tracks that begin together.
using tcgtimeline = std::vector<tcgtrack>;

}  // namespace shanhe
