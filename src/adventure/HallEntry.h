#pragma once

#include <string>

#include "ui/Ui.h"

namespace shanhe {

/// What the hall leads to.
struct HallPlace {
    const char* label;
    const char* icon;
    /// Its icon while the player can't go there.
    const char* greyIcon;
    /// The feature that a level opens; empty for one that is always open.
    const char* feature;
    const char* layer;
    Vec2 place;
};

/// A place of the hall: a house on its rock over its name, and what keeps it shut.
class HallEntry : public Fluent<HallEntry> {
 public:
    HallEntry(Game& game, const HallPlace& place, std::function<void()> tapped);

    /// Shut until the player has that level.
    void lock(int lvl);
    /// Shut until a time that a strip below counts down to; open when that is empty.
    void showWait(const std::string& words);

    Node& sign() { return plate_; }

 private:
    void showState();

    Game& game_;
    const HallPlace& place_;
    Button& button_;
    Sprite& plate_;
    Label& name_;
    Sprite& strip_;
    Label& wait_;
    bool locked_ = false;
};

}  // namespace shanhe
