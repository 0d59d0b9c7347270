#pragma once

#include <string>
#include <vector>

#include "base/Clock.h"
#include "nodes/Sprite.h"

namespace shanhe {

/// A frame that lights up around something that has just changed.
struct Shine {
    ink::Rect area;
    ink::Seconds out{0.8};
    const char* picture = "shengji_kuang.png";
};

/// Lights them up on `panel`, each while the one before fades out.
void shineInTurn(ink::Node& panel, const std::vector<Shine>& shines, ink::Seconds start = ink::Seconds{0});

/// An animation of a loaded sheet, whose frames are called `name1.png`, `name2.png` …
struct Frames {
    std::string name;
    int count = 1;
    ink::Seconds each{0.1};
};
/// Plays it once over a place of `parent`, then it is gone and `done` runs.
ink::Sprite& playOnce(ink::Node& parent, const Frames& frames, ink::Vec2 place, std::function<void()> done = {});
/// Plays it again and again.
ink::Sprite& playForever(ink::Node& parent, const Frames& frames, ink::Vec2 place);

}  // namespace shanhe
