#pragma once

#include <array>

#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

/// Sells tokens of the lower levels. Workshops open it for players who lack one.
class TokenShopLayer : public Page {
 public:
    static constexpr int kItems = 12;

    /// The callback hears "delete" when the player wants to leave.
    TokenShopLayer(Game& game, const LayerArgs& args);

 private:
    void right();
    void left();
    void addItem(Node& board, int item);
    int lvlOf(int item) const;
    void setselectlp(int item);
    void setCount(int count);
    void buy();

    std::array<Node*, kItems> highlights_{};
    Group* detail_ = nullptr;
    Label* number_ = nullptr;
    int selectid_ = 1;
    int buynum_ = 1;
};

}  // namespace shanhe
