#pragma once

#include "arena/Bracket.h"
#include "arena/ChampionshipPanel.h"

namespace shanhe {

/// The championship's second stage: the best eight fight for the title, the others may watch.
class BracketPanel : public ChampionshipPanel {
 public:
    BracketPanel(Game& game, const Value& info, const Value& result, std::function<void()> back);

 private:
    void addTimes();
    void addPath(bracket::Seat seat, bool isWinners);
    void addSeat(bracket::Seat seat, const Value& player, const std::string& winner);
    void addChampion(const Value& player);
    void openMenu(const Value& player, int room, ink::Vec2 place);

    const Value info_;
    ink::Node& root_;
};

}  // namespace shanhe
