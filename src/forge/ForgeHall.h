#pragma once

#include <array>
#include <functional>

#include "core/PushCenter.h"
#include "rules/TokenRules.h"
#include "ui/Layer.h"

namespace shanhe {

/// The hall of the forge: a door to the workshop of every level, with the tokens that the player could bring.
class ForgeHall : public Layer {
 public:
    static constexpr int kLowest = TokenRules::kLowestWorked, kHighest = TokenRules::kHighestWorked;

    ForgeHall(Game& game, std::function<int(int lvl)> usable, std::function<void(int lvl)> chosen);

 private:
    /// The doors stay, also under a finger.
    void count();

    std::function<int(int lvl)> usable_;
    std::array<ink::Node*, kHighest - kLowest + 1> doors_{};
    EventListener news_;
};

}  // namespace shanhe
