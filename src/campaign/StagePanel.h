#pragma once

#include "campaign/StagePanelData.h"
#include "rules/Records.h"
#include "ui/Layer.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// What awaits the player in a stage, what he gets for it, and what he can do there.
class StagePanel : public Layer {
 public:
    StagePanel(ShowSmallMissionLayer& chapter, StagePanelData data);

    /// What the stars ask for, in words.
    const ink::Value& conditions() const { return conditions_; }
    const StagePanelData& data() const { return data_; }

 private:
    ink::Value describeConditions() const;
    void addPrize();
    void addTips();
    void addConditions();
    void addRewards();
    void addButtons();
    void heading(const char* key, ink::Vec2 place);

    ShowSmallMissionLayer& chapter_;
    const StagePanelData data_;
    const ink::Value conditions_;
    /// The lessons say less.
    const float bottom_;
    ink::Node& board_;
};

}  // namespace shanhe
