#pragma once

#include "core/PushCenter.h"
#include "nodes/Label.h"
#include "player/Force.h"
#include "teams/TeamEditor.h"
#include "widgets/DragHand.h"
#include "widgets/FilterBar.h"
#include "widgets/TroopRow.h"

namespace shanhe {

/// Which cards form a team, and in which order. The player drags them between the team above and the reserve below, and
/// sees at once what each move does to the team's power. Saves the cards' cids.
class ForcesEditLayer : public TeamEditor {
 public:
    ForcesEditLayer(Game& game, int teamno, OnClosed closed);

 private:
    ink::Value result() override;
    void onCard(TroopRow& row, int cid, CardItem::Event event, const ink::Touch& touch);
    void lift(TroopRow& from, int cid);
    void drop(TroopRow& from, int cid, ink::Vec2 finger);
    TroopRow& opposite(const TroopRow& row) { return &row == &lineup_ ? reserve_ : lineup_; }
    /// Cards that come meanwhile join the reserve.
    void welcomeCards();
    void filterReserve();
    void showTeam();
    void showChange(int difference);

    const int teamno_;
    const int cardLimit_;
    /// The player's collection with the team as it stands here.
    Force forcec_;
    TroopRow& lineup_;
    TroopRow& reserve_;
    FilterBar& filters_;
    DragHand& hand_;
    ink::Label& count_;
    ink::Label& power_;
    EventListener news_;
};

}  // namespace shanhe
