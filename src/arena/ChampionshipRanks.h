#pragma once

#include "arena/RankList.h"
#include "ui/Tabs.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// Who leads the championship: by points, and among the best eight.
class ChampionshipRanks : public StonePopup {
 public:
    static constexpr char kName[] = "championshipRanks";

    explicit ChampionshipRanks(Game& game);

 private:
    void ask(int tab);
    RankLine tell(const ink::Value& row) const;

    Tabs tabs_;
    RankList& list_;
};

}  // namespace shanhe
