#pragma once

#include "arena/RankList.h"
#include "ui/Tabs.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// The leaderboards of the server. The list follows the last answer, the lit tab the last tap.
class RankLayer : public StonePopup {
 public:
    /// `index` is the board to begin with, 1 to 5.
    RankLayer(Game& game, const LayerArgs& args);

 private:
    void ask(int board);
    void show(int board, const ink::Value& data);
    RankLine tell(int board, const ink::Value& row);

    Tabs tabs_;
    ink::Label& own_;
    ink::Label& rank_;
    RankList& list_;
};

}  // namespace shanhe
