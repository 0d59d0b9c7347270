#pragma once

#include "rules/Records.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

/// The levy: one is free at three hours of the day, others cost yuanbao and may bring a multiple.
class GetCoinLayer : public Page {
 public:
    GetCoinLayer(Game& game, const LayerArgs& args);

 protected:
    void onExit() override;

 private:
    void ask();
    void show(const Value& data);
    void genZsNode(const Value& entry, int index, int chapter);
    void levy(int index);
    void celebrate(const RewardList& bonus);

    Group& levies_;
    Label& hours_;
    /// Won with a critical levy and not shown yet.
    RewardList won_;
};

}  // namespace shanhe
