#pragma once

#include <functional>
#include <vector>

#include "adventure/TravelTask.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

/// Three journeys, on each of which the player sends up to three cards for some hours.
class TravelLayer : public Page {
 public:
    /// `data` is that of "yunyou#enter".
    TravelLayer(Game& game, const LayerArgs& args);

 private:
    void showTasks();
    void addTask(TravelTask& task, Vec2 place);
    void addCountdown(Node& panel, const TravelTask& task);
    void addOffer(Node& panel, TravelTask& task);
    void addCaption(Node& panel, const char* picture, Label& value, float y);
    Button& addButton(Node& panel, const char* words, Plate plate, Vec2 place);

    void openTask(TravelTask& task);
    void pickCards(TravelTask& task);
    /// Claims what the cards bring home, or pays for their haste.
    void claim(const TravelTask& task);
    void start(const TravelTask& task);
    void reload();
    void take(const Value& data);

    std::vector<TravelTask> tasks_;
    Group& panels_;
};

}  // namespace shanhe
