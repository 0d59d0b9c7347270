#pragma once

#include <array>

#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

/// Meals that give stamina, each at its hours.
class GetPowerLayer : public Page {
 public:
    GetPowerLayer(Game& game, const LayerArgs& args);

 private:
    void layoutUI();
    void addGift(Node& table, int meal);
    void refresh();

    Value content_;
    Group& tables_;
    std::array<Button*, 3> buttons_{};
};

}  // namespace shanhe
