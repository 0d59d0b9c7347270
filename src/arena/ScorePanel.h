#pragma once

#include "arena/ChampionshipPanel.h"

namespace shanhe {

class Button;
class ChestBar;
class Countdown;

/// The championship's first stage: matches for points on two evenings.
class ScorePanel : public ChampionshipPanel {
 public:
    ScorePanel(Game& game, const Value& info, const Value& result, std::function<void()> back);

 private:
    void take(const Value& info);
    void addStanding();
    void addRest();
    /// Counts down to the evening's first match, on a day that has one.
    void showStart();
    /// The server's clock says that it is one of the two days.
    bool isOpenDay() const;
    bool isOpen() const;
    void fight();
    void search();

    Value info_;
    ink::Node& start_;
    ChestBar* chests_ = nullptr;
    Countdown* rest_ = nullptr;
    Button* fight_ = nullptr;
};

}  // namespace shanhe
