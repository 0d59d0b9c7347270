#pragma once

#include "rules/EqupRules.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// What a piece of equipment adds. The next touch closes it.
class ShowEquipInfoLayer : public InfoBox {
 public:
    ShowEquipInfoLayer(Game& game, const EqupInfo& equp);
};

}  // namespace shanhe
