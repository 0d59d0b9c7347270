#pragma once

#include <vector>

#include "ladder/LadderRow.h"
#include "widgets/StonePopup.h"

namespace shanhe {

/// Who has fought the player's own defending team while he was away.
class DefenceReports : public StonePopup {
 public:
    /// `taps` hear an attacker as {uid, rank}.
    DefenceReports(Game& game, const ink::Value& reports, LadderRow::Taps taps);

 private:
    void show(ink::Group& cell, const ink::Value& report);

    std::vector<ink::Value> reports_;
    const LadderRow::Taps taps_;
};

}  // namespace shanhe
