#pragma once

#include <functional>
#include <vector>

#include "adventure/TravelTask.h"
#include "ui/Ui.h"
#include "widgets/CardSlots.h"
#include "widgets/FilterBar.h"

namespace shanhe {

/// Where the player drags cards onto the three slots of a journey. A touch outside sends them home again.
class TravelPicker : public Layer {
 public:
    /// Cards that are `away` on a journey aren't offered. `closed` runs once the picker has gone.
    TravelPicker(Game& game, TravelTask& task, const std::vector<int>& away, std::function<void()> closed);

 private:
    void showConditions();
    void confirm();
    void close();

    TravelTask& task_;
    const std::function<void()> closed_;
    NineSlice& box_;
    Group& conditions_;
    CardSlots& slots_;
    FilterBar& filters_;
    bool meetsAll_ = false;
};

}  // namespace shanhe
