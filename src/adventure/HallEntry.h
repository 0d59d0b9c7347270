#pragma once

#include <string>

#include "ui/Countdown.h"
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
    /// Shut until a moment of the server's clock, to which a strip counts down.
    void waitUntil(std::int64_t moment);
    bool waits() const { return strip_.visible(); }

    Node& sign() { return plate_; }

 private:
    void showState();

    Game& game_;
    const HallPlace& place_;
    Button& button_;
    Sprite& plate_;
    Label& name_;
    Sprite& strip_;
    Countdown& wait_;
    bool locked_ = false;
};

}  // namespace shanhe
