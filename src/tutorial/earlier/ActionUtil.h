#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "scene/Action.h"
#include "scene/Node.h"

/// Builds the engine's actions out of lists of steps. All tracks move one node.
namespace shanhe::actionutil {

struct Step {
    /// "DELAY", "MOVETO", … One that isn't known does nothing.
    std::string typeSeq;
    ink::Seconds time{0};
    ink::Vec2 pos{};
    float xOffset = 0, yOffset = 0;
    std::optional<float> scale{}, scaleX{}, scaleY{};
    /// Degrees, for turns; the two angles of a skew are in `pos`.
    float angle = 0;
    /// 0 to 255.
    float opacity = 255;
    int zorder = 0;
    int count = 1;
    std::string name{};
    std::function<void()> func{};
    ink::Easing ease = ink::linear;
    /// What the SET… steps change, and where a scale is taken from that the step leaves out.
    ink::Ref<ink::Node> obj{};
};
using Track = std::vector<Step>;

/// Nothing for a step that asks for none. Every time is multiplied by `speed`.
std::optional<ink::Action> parser(const Step& step, double speed = 1);
/// An action for each track that has any.
std::vector<ink::Action> buildtimeline(const std::vector<Track>& timelines, double speed = 1);
/// Runs all tracks at once.
void run(ink::Node& obj, const std::vector<Track>& timelines, double speed = 1);

}  // namespace shanhe::actionutil
