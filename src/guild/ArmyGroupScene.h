#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "tutorial/FeatureScene.h"
#include "ui/SubLayers.h"

namespace shanhe {

class Button;

/// The army group. Who belongs to none sees the list of them; a member sees the pages of his own.
///
/// Whatever changes where the player belongs begins the scene anew, which asks the server again.
class ArmyGroupScene : public FeatureScene {
 public:
    /// `popid` is a tab to begin with, `bonus` what a battle has brought, `fightheader` 1 leads to the dungeon. Each
    /// acts once.
    ArmyGroupScene(Game& game, const ink::Value& params);

    enum Tab { kInfo = 1, kWar, kDungeon, kHero, kChat, kStore, kSettings };
    /// What a tap on the tab does.
    void touchList(int tab);

 protected:
    void layOut() override;

 private:
    void load();
    void take(const ink::Value& data);
    void arrive(const ink::Value& data);
    void addTabs();
    void addTool(const char* picture, ink::Vec2 place, int tab);
    /// Lights the tab of the page that shows.
    void light(int tab);
    void ask(int tab);
    void show(int tab, ink::Value data);
    void openPage(const char* layer, ink::Value data);
    void openPopup(const char* layer, ink::Value data);
    void openLayer(const char* layer, int index);
    void hear(std::string_view event);
    void enterAnew();

    ink::Value params_;
    ink::Value guild_;
    /// The emblem last picked for the group, until its leader confirms it.
    const std::shared_ptr<int> icon_ = std::make_shared<int>(0);
    int role_ = 0;
    ink::Ref<ink::Node> pages_, tabs_, popups_;
    ink::Ref<Layer> page_, layer_;
    std::array<ink::Ref<Button>, 4> buttons_;
    int shown_ = 0;
    /// The tab whose answer is awaited.
    int wanted_ = 0;
    /// The next "begin anew" is only the echo of what the player has just set.
    bool ownChange_ = false;
};

}  // namespace shanhe
