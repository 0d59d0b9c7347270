#pragma once

#include "nodes/NineSlice.h"
#include "rules/Records.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// The wall with all medals there are, earned or not. Its opener hears "delete" when the player closes it.
class MedalLayer : public Layer {
 public:
    MedalLayer(Game& game, const LayerArgs& args);

    void removeSelf() override;

 private:
    void addMedal(ink::Node& row, const MedalRecord& medal, ink::Vec2 place);

    std::vector<MedalRecord> medals_;
    ink::NineSlice& box_;
    bool leaving_ = false;
};

}  // namespace shanhe
