#pragma once

#include "teams/SlotEditor.h"

namespace shanhe {

/// The lord skills of a team, one for each slot.
class UpdateHeroSkillLayer : public SlotEditor {
 public:
    UpdateHeroSkillLayer(Game& game, int teamno, OnClosed closed);
};

}  // namespace shanhe
