#pragma once

#include <functional>

#include "nodes/Fluent.h"

namespace shanhe {

/// Carries a picture of what the player drags, above all else on his screen. What lies below gets every touch as well.
///
/// Lists out of which it takes things say so: ScrollView::letLift.
class DragHand : public ink::Fluent<DragHand> {
 public:
    using OnPlace = std::function<void(ink::Vec2 finger)>;

    explicit DragHand(ink::Engine& engine);

    /// Takes up a node that hangs on the hand, `offset` away from the finger whose touch is being told. `moved` hears
    /// where the finger goes, `dropped` where it ended, when the picture has gone.
    void lift(ink::Node& load, ink::Vec2 offset, OnPlace moved, OnPlace dropped);
    bool carries() const { return carries_; }
    /// The last touch carried something, so that its end is no tap.
    bool hasCarried() const { return hasCarried_; }
    ink::Vec2 finger() const { return place_; }

 private:
    void drop();

    ink::Ref<ink::Node> load_;
    ink::Vec2 offset_;
    OnPlace moved_, dropped_;
    int finger_ = 0;
    ink::Vec2 place_;
    bool carries_ = false;
    bool hasCarried_ = false;
};

}  // namespace shanhe
