#pragma once

#include <vector>

#include "base/Clock.h"
#include "scene/Node.h"

namespace shanhe {

/// A frame that lights up around something that has just changed.
struct Shine {
    ink::Rect area;
    ink::Seconds out{0.8};
    const char* picture = "shengji_kuang.png";
};

/// Lights them up on `panel`, each while the one before fades out.
void shineInTurn(ink::Node& panel, const std::vector<Shine>& shines, ink::Seconds start = ink::Seconds{0});

}  // namespace shanhe
