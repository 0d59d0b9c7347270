#pragma once

#include <functional>

#include "widgets/CardData.h"

namespace shanhe {

/// What a scripted lesson says to the player's moves. Without one, everything is allowed.
struct FightTeach {
    std::function<bool(int lane, const CardData& card)> askEnterWar = [](int, const CardData&) { return true; };
    std::function<bool()> askFire = [] { return true; };
    /// The turn that the player has ended goes on.
    std::function<void()> takeBack = [] {};
    /// Both lords stand on the field.
    std::function<bool()> askFinishHeroEmbattle = [] { return true; };
};

}  // namespace shanhe
