#pragma once

#include "nodes/Sprite.h"

namespace shanhe {

class FightingScene;

/// Who a player is: his name, level and power. Its outer end lies beyond the screen.
class VersusPanel : public ink::Fluent<VersusPanel, ink::Sprite> {
 public:
    static constexpr ink::Color kGold{236, 207, 120};

    VersusPanel(FightingScene& fight, int chair, ink::Color level);

    /// Where it rests, from the screen's middle.
    static ink::Vec2 place(bool own) { return own ? ink::Vec2{-368, -150} : ink::Vec2{384, -150}; }
};

}  // namespace shanhe
