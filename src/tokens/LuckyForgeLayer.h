#pragma once

#include "tokens/TokenJoiner.h"

namespace shanhe {

/// Joins two tokens with luck: they may rise several levels at once, or be lost.
class LuckyForgeLayer : public TokenJoiner {
 public:
    explicit LuckyForgeLayer(Game& game);

    void receive(const Value& data, bool granted) override;

 private:
    void work() override;
};

}  // namespace shanhe
