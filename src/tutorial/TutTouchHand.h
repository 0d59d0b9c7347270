#pragma once

#include "nodes/Fluent.h"

namespace shanhe {

/// A hand whose fingertip rests where the node lies, in a pulsing ring. It takes no touches.
class TutTouchHand : public ink::Fluent<TutTouchHand> {
 public:
    explicit TutTouchHand(ink::Engine& engine, float rotate = 0);
};

/// The hand itself, held by its fingertip.
ink::Node& addPointingHand(ink::Node& parent, float rotate);

}  // namespace shanhe
