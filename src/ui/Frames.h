#pragma once

#include <functional>
#include <string>
#include <vector>

#include "nodes/Sprite.h"

namespace shanhe {

/// An animation of a loaded sheet, whose frames are called `name1.png`, `name2.png` …
struct Frames {
    std::string name;
    int count = 1;
    ink::Seconds each{0.1};
    int first = 1;
    /// At least so many in each number: 2 for `name01.png`.
    int digits = 1;

    std::vector<ink::Frame> in(ink::Engine& engine) const;
    ink::Seconds duration() const { return each * count; }
};

/// Plays it once over a place of `parent`, then it is gone and `done` runs.
ink::Sprite& playOnce(ink::Node& parent, const Frames& frames, ink::Vec2 place, std::function<void()> done = {});
/// Plays it again and again.
ink::Sprite& playForever(ink::Node& parent, const Frames& frames, ink::Vec2 place);

}  // namespace shanhe
