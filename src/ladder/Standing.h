#pragma once

#include <functional>

#include "base/Value.h"
#include "ui/Panel.h"

namespace ink {
class Label;
}

namespace shanhe {

class Countdown;

/// Where the player himself stands on the ladder, and how often he may still climb today.
class Standing : public Panel {
 public:
    Standing(Game& game, std::function<void()> headTapped, std::function<void()> buy);

    void show(const ink::Value& ladder);
    /// What one more try costs today.
    static int price(const Game& game, const ink::Value& ladder);

    static constexpr ink::Size kSize{352, 124};

 private:
    ink::Label& addValue(const char* caption, ink::Vec2 place);

    ink::Label& rank_;
    ink::Label& tries_;
    ink::Label& price_;
    Countdown& next_;
};

}  // namespace shanhe
