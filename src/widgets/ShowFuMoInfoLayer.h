#pragma once

#include "rules/SkillRules.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// What a skill does, who carries it and where it is to be had. The next touch closes it.
class ShowFuMoInfoLayer : public InfoBox {
 public:
    ShowFuMoInfoLayer(Game& game, const SkillInfo& skill);

 private:
    void addCarrier(int cid) const;
    void showSources(int skillId);
};

}  // namespace shanhe
