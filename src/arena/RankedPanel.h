#pragma once

#include "widgets/ToolPage.h"

namespace shanhe {

class ChestBar;
class Countdown;
class TierEmblem;

/// Ranked matches: 21 tiers to climb by cups, chests for the day's victories, and a rest after each match.
class RankedPanel : public ToolPage {
 public:
    /// `info` is what "pvprank#enter" brought, `result` that of the match from which the player comes, if any.
    RankedPanel(Game& game, const Value& info, const Value& result, std::function<void()> back);

 private:
    void addChests();
    void addRest();
    void take(const Value& info);
    void start();
    void showRewards();
    void showResult(const Value& result);
    void leaveTier(bool risen);

    Value info_;
    ChestBar* chests_ = nullptr;
    Countdown* rest_ = nullptr;
    TierEmblem* tier_ = nullptr;
    /// The tier before the last match, until its result is told.
    ink::Ref<ink::Node> oldTier_;
};

}  // namespace shanhe
