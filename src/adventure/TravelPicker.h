#pragma once

#include <functional>
#include <vector>

#include "adventure/TravelTask.h"
#include "ui/Popup.h"
#include "ui/Ui.h"
#include "widgets/CardSlots.h"
#include "widgets/FilterBar.h"

namespace shanhe {

/// Where the player drags cards onto the three slots of a journey. A touch outside sends them home again.
class TravelPicker : public Popup {
 public:
    /// Cards that are `away` on a journey aren't offered. `closed` runs as the picker goes.
    TravelPicker(Game& game, TravelTask& task, const std::vector<int>& away, std::function<void()> closed);

    void removeSelf() override;

 private:
    void addLand();
    void showConditions();
    void leave() override;
    void confirm();

    TravelTask& task_;
    Group& land_;
    Group& conditions_;
    CardSlots& slots_;
    FilterBar& filters_;
    bool meetsAll_ = false;
};

}  // namespace shanhe
