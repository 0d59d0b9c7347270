#pragma once

#include "base/Value.h"
#include "nodes/Fluent.h"
#include "ui/Screen.h"

namespace shanhe {

/// A part of a scene, as large as the screen. A popup is one that dims and blocks what lies below it.
class Layer : public ink::Fluent<Layer>, public Screen {
 public:
    explicit Layer(Game& game);
    using Fluent::text;
    using Screen::text;

    /// Closes the layer, with whatever movement it has for that.
    virtual void removeSelf() { remove(); }

    /// No touch passes below this layer.
    Layer& blocking();
    /// Darkens what lies below, and blocks it.
    Layer& dim(ink::Color color = {10, 10, 10, 150});
    /// A touch outside the box (and on nothing else that takes it) calls back.
    Layer& onTapOutside(ink::Node& box, std::function<void()> callback);
    /// For a layer that is on its way out: no touch counts on it any more, and none passes below it.
    void endTouches();
    /// Shrinks the box and takes the layer away with it. Until then no touch counts.
    void shrinkAway(ink::Node& box);
};

}  // namespace shanhe
