#pragma once

#include <functional>
#include <vector>

#include "ui/Popup.h"

namespace shanhe {

/// Where a player drags the cards that are to fight for him in the war.
class PlayerChooseLayer : public Popup {
 public:
    PlayerChooseLayer(Game& game, std::function<void()> chosen);

 private:
    /// One for the single match, three for the other; 0 for an empty slot.
    std::vector<int> cids_;
};

}  // namespace shanhe
