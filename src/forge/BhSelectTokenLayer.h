#pragma once

#include <array>
#include <functional>
#include <string_view>

#include "nodes/Label.h"
#include "rules/TokenRules.h"
#include "ui/Popup.h"

namespace shanhe {

/// Lets the player choose the level at which he enters the beauty hall: the first tap selects a row, the second enters.
class BhSelectTokenLayer : public Popup {
 public:
    static constexpr int kLowest = TokenRules::kLowestWorked, kHighest = TokenRules::kHighestWorked;

    /// Hears "cancel", "enter" when the player is sure, and "buy" for a level that he has no token of.
    using OnChoice = std::function<void(std::string_view choice, int lvl)>;
    BhSelectTokenLayer(Game& game, OnChoice callback);

    void reloadData();
    void selected(int index);

 private:
    static constexpr int kRows = kHighest - kLowest + 1;

    void addRow(int index);
    void tap(int index);

    const OnChoice callback_;
    ink::Node* highlight_ = nullptr;
    std::array<ink::Label*, kRows> counts_{};
    std::array<int, kRows> usable_{};
    int selected_ = -1;
};

}  // namespace shanhe
