#pragma once

#include "core/PushCenter.h"
#include "rules/Records.h"
#include "ui/Popup.h"

namespace shanhe {

/// The wall with all medals there are, earned or not. Its opener hears "delete" when the player closes it.
class MedalLayer : public Popup {
 public:
    MedalLayer(Game& game, const LayerArgs& args);

 private:
    void load();
    void addMedal(ink::Node& row, const MedalRecord& medal, ink::Vec2 place);
    /// How far the player is on his way to the medal's next level.
    void addProgress(ink::Node& row, const MedalRecord& medal, ink::Vec2 place);

    std::vector<MedalRecord> medals_;
    EventListener news_;
};

}  // namespace shanhe
