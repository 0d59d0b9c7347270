#pragma once

#include <functional>

#include "adventure/TravelTask.h"
#include "ui/Popup.h"
#include "ui/Ui.h"

namespace shanhe {

/// What a journey is about, what it asks for, and who goes. A touch outside sends the chosen cards home.
class TravelPopup : public Popup {
 public:
    /// `start` and `pick` run once the popup has gone.
    TravelPopup(Game& game, TravelTask& task, std::function<void()> start, std::function<void()> pick);

 private:
    void heading(const char* key, Vec2 place);
    void addStory(const TravelTask& task);
    void addConditions(const TravelTask& task);
    void addRewards(const TravelTask& task);
    void addSlots(const TravelTask& task, std::function<void()> pick);
    void leaveFor(const std::function<void()>& next);
};

}  // namespace shanhe
