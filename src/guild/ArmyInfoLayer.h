#pragma once

#include "ui/Popup.h"

namespace shanhe {

/// The card of one army group, whichever list it was tapped in.
class ArmyInfoLayer : public Popup {
 public:
    ArmyInfoLayer(Game& game, const LayerArgs& args);
};

}  // namespace shanhe
