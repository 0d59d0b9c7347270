#pragma once

#include "ui/Layer.h"

namespace shanhe {

/// What the adviser says in a battle, with whatever shows what he means. While it waits for a touch the battle beneath
/// gets none; else it takes none.
class TechSayWorldLayer : public Layer {
 public:
    /// `onClose` runs after a touch anywhere has closed the layer; without it the layer only speaks.
    /// Its words stand over the opponent's hand, or below over the player's own.
    TechSayWorldLayer(Game& game, const std::string& word, std::function<void()> onClose = {}, bool isBelow = false);
};

}  // namespace shanhe
