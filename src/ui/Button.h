#pragma once

#include "nodes/Button.h"

namespace shanhe {

struct Game;

/// What a button does gives its colour, on every screen. What can't be pressed is grey.
enum class Plate {
    /// Gold: what the player came for.
    main,
    /// Red: whatever else there is to do.
    other,
    /// Dark: leads out, or leaves everything as it was.
    out,
};
ink::ButtonLook plateLook(Plate plate, ink::Size size = {});
/// A tab is red while it is the chosen one, and dark otherwise.
ink::ButtonLook tabLook(ink::Size size = {});

/// The game's button: it clicks, its title fits, and a second tap right after any other on the scene doesn't count.
class Button : public ink::Fluent<Button, ink::Button> {
 public:
    Button(Game& game, ink::ButtonLook look);
    Button(Game& game, Plate plate, std::string title);

    Button& onTap(std::function<void()> callback);
    Button& titled(std::string text, float fontSize = 20);
    /// A picture with words in place of a title.
    Button& captioned(const std::string& picture, float scale = 0.5f, ink::Vec2 offset = {});

 private:
    Game& game_;
};

/// The way out, at the same place on every screen.
Button& addBackButton(Game& game, ink::Node& screen);

}  // namespace shanhe
