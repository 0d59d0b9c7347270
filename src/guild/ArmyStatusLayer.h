#pragma once

#include <string>

#include "guild/GuildListPopup.h"

namespace shanhe {

/// What happened in the player's army group.
class ArmyStatusLayer : public GuildListPopup {
 public:
    /// `data` holds the entries as `logs`, the newest first.
    ArmyStatusLayer(Game& game, const LayerArgs& args);

    /// The words for one entry; none for a kind that this client doesn't know.
    static std::string getLogDesc(const Game& game, const ink::Value& entry);

 private:
    void fill(ink::Group& cell, const ink::Value& entry, int place) override;
};

}  // namespace shanhe
