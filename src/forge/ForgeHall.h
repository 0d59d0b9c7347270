#pragma once

#include <functional>

#include "ui/Layer.h"

namespace shanhe {

/// The hall of the forge: a door to the workshop of every level, with the tokens that the player could bring.
class ForgeHall : public Layer {
 public:
    static constexpr int kLowest = 3, kHighest = 12;

    ForgeHall(Game& game, std::function<int(int lvl)> usable, std::function<void(int lvl)> chosen);
};

}  // namespace shanhe
