#pragma once

#include "rules/SkillRules.h"
#include "ui/Layer.h"

namespace shanhe {

/// What a skill does, who carries it and where it is to be had. The next touch closes it.
class ShowFuMoInfoLayer : public Layer {
 public:
    ShowFuMoInfoLayer(Game& game, const SkillInfo& skill);

 private:
    void addCarrier(ink::Node& box, int cid) const;
    void showSources(int skillId);
};

}  // namespace shanhe
