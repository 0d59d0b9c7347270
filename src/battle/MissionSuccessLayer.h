#pragma once

#include "battle/PvpResultLayer.h"
#include "rules/Records.h"

namespace shanhe {

/// A battle won against the computer: its stars, the experience and the rewards. Early touches beside the buttons don't
/// close it.
class MissionSuccessLayer : public Layer {
 public:
    MissionSuccessLayer(FightingScene& fight, const ink::Value& result, OnResultClosed onClose);

 private:
    void addExperience(const ink::Value& result);
    void addRewards(const RewardList& rewards);
    void addWay(const char* caption, const char* event, float x);

    const OnResultClosed onClose_;
};

}  // namespace shanhe
