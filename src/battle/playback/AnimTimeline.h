#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/Ref.h"
#include "battle/playback/Place.h"
#include "scene/Action.h"
#include "scene/Node.h"

/// The words in which a battle's effects are written. Every time is the one at normal speed.
namespace shanhe {

/// Whom a step moves: a node, whatever stands at a place when the step begins, or (by default) the whole scene. A step
/// whose target isn't there any more is passed over.
class Target {
 public:
    Target() = default;
    Target(ink::Node& node) : whom_(ink::Ref<ink::Node>(node)) {}
    Target(ink::Node* node) : whom_(ink::Ref<ink::Node>(node)) {}
    template <typename T>
    Target(const ink::Ref<T>& node) : Target(node.get()) {}
    Target(Place place) : whom_(place) {}

    using Whom = std::variant<std::monostate, ink::Ref<ink::Node>, Place>;
    const Whom& whom() const { return whom_; }

 private:
    Whom whom_;
};

/// Plays `name1.png`, `name2.png` … on a sprite of its own, which carries the name as long as it is there. A card never
/// shows two of one name: the second is passed over.
struct FrameAnimation {
    FrameAnimation(std::string_view name, int length, ink::Seconds time, float scale = 1)
        : name(name), length(length), time(time), scale{scale, scale} {}

    FrameAnimation& on(Target node) { return parent = std::move(node), *this; }
    FrameAnimation& at(ink::Vec2 place) { return position = place, *this; }
    FrameAnimation& above(int zorder) { return order = zorder, *this; }
    /// Negative numbers mirror.
    FrameAnimation& scaled(float x, float y) { return scale = {x, y}, *this; }
    FrameAnimation& anchored(float x, float y) { return anchor = {x, y}, *this; }
    FrameAnimation& rotated(float degrees) { return rotation = degrees, *this; }
    FrameAnimation& from(int frame) { return begin = frame, *this; }
    /// Goes on until its mark is removed; the track doesn't wait.
    FrameAnimation& looping() { return end = End::loops, *this; }
    /// Remains on its last frame until its mark is removed.
    FrameAnimation& staying() { return end = End::stays, *this; }

    enum class End { removed, stays, loops };

    std::string name;
    int length;
    ink::Seconds time;
    ink::Vec2 scale;
    Target parent{};
    ink::Vec2 position{};
    ink::Vec2 anchor{0.5f, 0.5f};
    float rotation = 0;
    int order = 0;
    int begin = 1;
    End end = End::removed;
};

/// A battle sound by its key in sounds.json.
struct FightSound {
    std::string key;
};

/// An action of the engine on somebody: `on(card, scaleTo(0.4s, 1.1f))`.
struct Acting {
    Target target;
    ink::Action action;
};
inline Acting on(Target target, ink::Action action) {
    return {std::move(target), std::move(action)};
}

/// One thing after another. An action without a target moves the whole scene, and so serves for delay() and call().
class Step {
 public:
    template <typename T>
    requires std::derived_from<T, ink::Action> Step(T action) : what(Acting{{}, std::move(action)}) {}
    Step(Acting acting) : what(std::move(acting)) {}
    Step(FrameAnimation animation) : what(std::move(animation)) {}
    Step(FightSound sound) : what(std::move(sound)) {}

    std::variant<Acting, FrameAnimation, FightSound> what;
};

using Track = std::vector<Step>;
/// Tracks that begin together.
using AnimTimeline = std::vector<Track>;

}  // namespace shanhe
