#pragma once

#include <string>

#include "base/Geometry.h"
#include "core/TextArgs.h"

namespace shanhe {

struct Game;

/// What scenes and layers share: the game's services, and short words for the ones used most.
class Screen {
 public:
    explicit Screen(Game& game) : game(game) {}

    Game& game;

    /// The words of a key in the player's language.
    std::string text(std::string_view key, const TextArgs& args = {}) const;

 protected:
    /// The file of a picture that carries words.
    std::string wordPicture(std::string_view name) const;
    ink::Vec2 center() const;
    /// Says something in passing, above everything.
    void toast(const std::string& words) const;
};

}  // namespace shanhe
