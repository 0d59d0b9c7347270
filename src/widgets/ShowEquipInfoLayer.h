#pragma once

#include "rules/EqupRules.h"
#include "ui/Layer.h"

namespace shanhe {

/// What a piece of equipment adds. The next touch closes it.
class ShowEquipInfoLayer : public Layer {
 public:
    ShowEquipInfoLayer(Game& game, const EqupInfo& equp);
};

}  // namespace shanhe
