#pragma once

#include <functional>
#include <vector>

#include "rules/TokenRules.h"
#include "ui/Popup.h"

namespace shanhe {

/// Lets the player choose the level of the token that he throws into a furnace.
class SelectTokenLayer : public Popup {
 public:
    static constexpr int kLowest = TokenRules::kLowestWorked, kHighest = TokenRules::kHighestWorked;

    /// Hears the chosen level, 0 for none.
    SelectTokenLayer(Game& game, std::function<void(int lvl)> callback);

    void onSelect(int index);

 private:
    void fill();

    const std::function<void(int)> callback_;
    ink::Node* highlight_ = nullptr;
    std::vector<int> lvls_;
    int selected_ = -1;
};

}  // namespace shanhe
