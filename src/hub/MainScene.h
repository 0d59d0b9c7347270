#pragma once

#include <map>
#include <vector>

#include "hub/HubBar.h"
#include "hub/HubLayers.h"
#include "tutorial/BaseScene.h"

namespace shanhe {

/// The hub: the city in which the player stands after the login, and to which every feature returns. Its halls and
/// buttons lead to the features; HubLayers names the popups that open here.
///
/// `params` may open one at once: `popid`, a Feature, with `popidx`, the page to show.
class MainScene : public BaseScene {
 public:
    enum Feature {
        kDailyTasks = 1,
        kWelfare,
        kLimitedEvents,
        kChat,
        kChampionship,
        kFirstRecharge,
        kMail,
        kFriends,
        kOpeningGift,
        kExchange,
        kTeachPicker,
        kComputerBattle,
        kMainTasks
    };

    MainScene(Game& game, const ink::Value& params);

    /// What the feature's button does, whoever presses it.
    void onClickBtn(int feature, int index = 0);

 protected:
    void onEnter() override;
    void onExit() override;
    void onTutEventHandler(const ink::Value& event) override;
    void onEventHook(const ink::Value& message) override;

 private:
    void addHalls();
    void addFeatures();
    void resetButtonPosition();
    void addLocks();
    void addBadges();
    void arrive();

    void tapCell(HubBar::Cell cell);
    void enterArmyGroup();
    /// Asks the server, and opens the popup with what it answers.
    void openAnswered(Feature feature, const char* request, const char* layer);
    void startTutorialBattle(const ink::Value& room);

    const ink::Value params_;
    HubLayers layers_;
    std::vector<Button*> halls_;
    std::map<int, Button*> features_;
    HubBar* bar_ = nullptr;
    /// Whose popup is still to come: what the player tapped last.
    int awaited_ = 0;
};

}  // namespace shanhe
