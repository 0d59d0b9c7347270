#pragma once

#include "teams/SlotEditor.h"

namespace shanhe {

/// The weapon, the armour and the book of a team.
class UpdateEqupLayer : public SlotEditor {
 public:
    UpdateEqupLayer(Game& game, int teamno, OnClosed closed);
};

}  // namespace shanhe
