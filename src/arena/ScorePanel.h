#pragma once

#include "arena/ChampionshipPanel.h"

namespace shanhe {

class ChestBar;
class Countdown;

/// The championship's first stage: matches for points on two evenings.
class ScorePanel : public ChampionshipPanel {
 public:
    ScorePanel(Game& game, const Value& info, const Value& result, std::function<void()> back);

 private:
    void take(const Value& info);
    void addStanding();
    void addTimes();
    /// The server's clock says that it is one of the two days.
    bool isOpenDay() const;
    bool isOpen() const;
    void fight();
    void search();

    Value info_;
    ChestBar* chests_ = nullptr;
    Countdown* rest_ = nullptr;
    Button* fight_ = nullptr;
};

}  // namespace shanhe
