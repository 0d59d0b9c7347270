#pragma once

#include "tokens/TokenJoiner.h"

namespace shanhe {

/// Joins two tokens into one of the next level, without any risk.
class LuckyForgeNormalLayer : public TokenJoiner {
 public:
    explicit LuckyForgeNormalLayer(Game& game) : TokenJoiner(game) { named("common"); }

    void receive(const Value& data, bool) override {
        showResult(data);
        if (succeeded(data)) toast(text("chenggonghecheng", {{"lvl", data["lvl"].toInt()}}));
    }

 private:
    void work() override {
        if (const int lvl = joinable()) join("common", lvl);
    }
};

}  // namespace shanhe
