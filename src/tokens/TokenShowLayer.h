#pragma once

#include <vector>

#include "tokens/TokenPanel.h"

namespace shanhe {

class TokenTile;

/// The token bag: how many tokens of each level the player has, and what a level is worth.
class TokenShowLayer : public TokenPanel {
 public:
    explicit TokenShowLayer(Game& game);

    void reset() override;

 private:
    void addTiles();
    void select(int lvl);
    void showSelectedTigerTally(int lvl);

    NineSlice& board_;
    std::vector<TokenTile*> tiles_;
    Group* detail_ = nullptr;
};

}  // namespace shanhe
