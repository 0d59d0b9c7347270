#pragma once

#include "nodes/Label.h"
#include "ui/Button.h"
#include "ui/Popup.h"

namespace shanhe {

/// The player's own account card with the game's settings.
class PlayerInfoLayer : public Popup {
 public:
    PlayerInfoLayer(Game& game, const LayerArgs& args);

 private:
    void addPortrait();
    void addRank();
    void addStamina();
    void addHoldings();
    void addEntries();
    void addSwitches();
    void addLinks();
    /// A caption and what stands beside it, `row` rows below the top of a column.
    ink::Label& addValue(const char* caption, std::string value, float x, int row);
    Button& addEntry(const char* caption, Plate plate, std::function<void()> tapped);
    void addSwitch(const char* caption, ink::Vec2 place, std::function<bool()> isOn, std::function<void(bool)> set);
    void addMeetingPlace(const char* picture, const char* address);

    void rename();
    /// The box makes room for a dialog of its own, until that closes.
    std::function<void()> makeRoom();
    void popLanguage();
    void exit();

    int entries_ = 0;
    int links_ = 0;
};

}  // namespace shanhe
