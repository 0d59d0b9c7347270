#pragma once

#include "tokens/TokenWorkshop.h"

namespace shanhe {

/// Breaks tokens up into those of the level below.
class LuckyDestructLayer : public TokenWorkshop {
 public:
    explicit LuckyDestructLayer(Game& game) : TokenWorkshop(game, Dial::splits, "fenjielingpai") { named("decompose"); }

    void receive(const Value& data, bool granted) override;

 private:
    void work() override;
    /// Shows the first two tokens that the player got.
    void showGained(const Value& changes);
};

}  // namespace shanhe
