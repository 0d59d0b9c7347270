#pragma once

#include "ui/Popup.h"

namespace shanhe {

/// Who holds the way in a chapter of the army group's dungeon. From here the player fights him.
class EnemyBoard : public Popup {
 public:
    /// `data` is the reply to "bangpai#getfubenconf".
    EnemyBoard(Game& game, const LayerArgs& args);

 private:
    void challenge();

    const int dg_, xg_;
};

}  // namespace shanhe
