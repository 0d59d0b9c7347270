#pragma once

#include "widgets/ToolPage.h"

namespace shanhe {

class ChestBar;

/// The first ranked matches: no cups, three chests, and an opponent who is always found. No door leads here.
class PvpRankTeachLayer : public ToolPage {
 public:
    PvpRankTeachLayer(Game& game, const Value& info, const Value& result, std::function<void()> back);

 private:
    void take(const Value& info);
    void fight();

    ChestBar* chests_ = nullptr;
    /// Chests reached when the page opened.
    int canCnt_ = 0;
    /// A hasty tap on a reward begins no match.
    ink::Seconds restsUntil_{0};
};

}  // namespace shanhe
