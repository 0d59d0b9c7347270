#pragma once

#include <map>

#include "tutorial/FeatureScene.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {

class HallEntry;

/// The hall of adventures. Its doors lead to layers over it; whoever comes for one of them gets it at once.
class AdventureScene : public FeatureScene {
 public:
    /// `fightheader` names a door by its number, or by the room of a battle that the player comes back from with its
    /// `resultdata`. `idx` is for the layer behind it.
    AdventureScene(Game& game, const Value& params);

 protected:
    void layOut() override;
    void onTutEventHandler(const Value& event) override;

 private:
    enum Door { kStamina = 1, kLevy, kTravel, kLadder, kExpedition };

    void showDoors(std::int64_t expeditionBegins);
    void addBadges();
    void open(int door);
    void openLayer(int door, LayerArgs args);
    void showReward();

    Value params_;
    Group* hall_ = nullptr;
    std::map<int, HallEntry*> doors_;
    std::map<int, Ref<Layer>> layers_;
};

}  // namespace shanhe
