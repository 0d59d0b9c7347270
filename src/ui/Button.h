#pragma once

#include "nodes/Button.h"

namespace shanhe {

struct Game;

/// The game's button: it clicks, its title fits, and a second tap right after any other on the scene doesn't count.
class Button : public ink::Fluent<Button, ink::Button> {
 public:
    Button(Game& game, ink::ButtonLook look);
    /// `name.png` with `name_pressed.png` and `name_disabled.png`, under a title.
    Button(Game& game, const std::string& look, std::string title);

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
