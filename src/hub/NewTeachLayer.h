#pragma once

#include "ui/SubLayers.h"

namespace shanhe {

/// The lessons that are battles, to be fought again.
class NewTeachLayer : public Layer {
 public:
    NewTeachLayer(Game& game, const LayerArgs& args);

 private:
    void addBattle(ink::Group& cell, int small);
    void pick(int small);
    /// A touch there shows the hub anew.
    void addWayBack(ink::Vec2 place);
};

}  // namespace shanhe
