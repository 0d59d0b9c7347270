#pragma once

#include "guild/GuildListPopup.h"

namespace shanhe {

/// The army groups by their activity.
class ArmyRankLayer : public GuildListPopup {
 public:
    /// `data` is the list.
    ArmyRankLayer(Game& game, const LayerArgs& args);

 private:
    void fill(ink::Group& cell, const ink::Value& guild, int place) override;
};

}  // namespace shanhe
