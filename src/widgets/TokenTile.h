#pragma once

#include "nodes/Label.h"
#include "nodes/Sprite.h"

namespace shanhe {

struct Game;

/// A token on a tile of jade, with its level in the corner and, if told, how many there are.
class TokenTile : public ink::Fluent<TokenTile> {
 public:
    TokenTile(Game& game, int lvl, ink::Size size);

    /// "x3" in the lower corner; a negative count shows none.
    TokenTile& count(int count);
    /// Grey for a level that the player has none of.
    TokenTile& coloured(bool coloured);
    /// Lights the frame around the one chosen.
    TokenTile& lit(bool lit);

    int lvl() const { return lvl_; }

 private:
    Game& game_;
    const int lvl_;
    ink::Sprite* token_ = nullptr;
    ink::Label* count_ = nullptr;
    Node* frame_ = nullptr;
};

}  // namespace shanhe
