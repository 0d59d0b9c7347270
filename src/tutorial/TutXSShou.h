#pragma once

#include "nodes/Fluent.h"

namespace shanhe {

/// A hand that drags something from one place to another, over and over. It takes no touches.
class TutXSShou : public ink::Fluent<TutXSShou> {
 public:
    TutXSShou(ink::Engine& engine, ink::Vec2 from, ink::Vec2 to);

    const ink::Vec2 from, to;
};

}  // namespace shanhe
