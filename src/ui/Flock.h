#pragma once

#include "nodes/Fluent.h"

namespace shanhe {

/// Wild geese in two lines that meet at the leader, flying to the right.
class Flock : public ink::Fluent<Flock> {
 public:
    Flock(ink::Engine& engine, int birds);

    /// From one place to another, again and again, with a rest between. The first time they are on their way already.
    Flock& flies(ink::Vec2 from, ink::Vec2 to, ink::Seconds time);
};

}  // namespace shanhe
