#pragma once

#include <map>
#include <utility>
#include <vector>

#include "rules/DungeonLine.h"
#include "rules/Records.h"

namespace shanhe {

class TableFile;

/// A stage of a campaign line: whom the player meets there and what it pays.
struct StageBonus {
    int dg = 0;
    int xg = 0;
    int zhanli = 0;          // the power that it asks for; 0 where nobody compares
    int hero = 0;            // card that stands for the enemy lord
    int lvl = 1;             // the lord's level
    std::vector<int> cards;  // the lord's cards
    int kalvl = 1;           // and their level
    int star = 0;            // and stars
    Value tiaojian;          // the conditions of the three stars
    RewardList shoutong;     // for the first clearing
    RewardList tongguan;     // for every clearing
};

/// The stages and chests of one campaign line.
class StageLine {
 public:
    explicit StageLine(const TableFile& table);

    const std::vector<StageBonus>& stages() const { return stages_; }
    /// Nothing for a stage that the line doesn't hold.
    const StageBonus* stage(int dg, int xg) const;
    /// What a chapter's chest 1 or 2 holds, empty for a line without chests.
    const RewardList& chest(int dg, int box) const;

 private:
    std::vector<StageBonus> stages_;
    std::map<std::pair<int, int>, RewardList> chests_;
};

struct StageBonusRules {
    StageLine fuben;
    StageLine jyfuben;
    StageLine zwfuben;
    StageLine tutfuben;
};

}  // namespace shanhe
