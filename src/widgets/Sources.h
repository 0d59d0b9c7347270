#pragma once

#include <functional>

#include "ui/Layer.h"

namespace shanhe {

/// What the player is short of.
struct Wanted {
    enum class Kind { card, skill, coins };

    Kind kind = Kind::coins;
    /// The card's or skill's.
    int id = 0;
};

/// Shows on `parent` where something is to be had, with a button to each place. A touch outside the box tells `closed`
/// and takes the popup away.
Layer& generateGetResLayer(Game& game, ink::Node& parent, Wanted wanted, std::function<void()> closed = {});

}  // namespace shanhe
