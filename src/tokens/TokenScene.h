#pragma once

#include <array>

#include "tutorial/FeatureScene.h"
#include "ui/Tabs.h"
#include "ui/Ui.h"

namespace shanhe {

class TokenPanel;

/// Where players see their tokens, join them and break them up. Further tabs lead on to the market, the forge and the
/// beauty hall.
class TokenScene : public FeatureScene {
 public:
    enum Tab { kBag = 1, kLucky, kCommon, kDecompose, kMarket, kForge, kFurnace, kBeautyHall };

    /// `tab` names the one to begin with.
    TokenScene(Game& game, const Value& params);

 protected:
    void layOut() override;

 private:
    void addTabs();
    void onTab(int tab);

    const int first_;
    std::array<TokenPanel*, 4> layers_{};
    Tabs btnsManager_{[this](int tab) { onTab(tab); }};
};

}  // namespace shanhe
