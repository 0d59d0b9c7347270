#pragma once

#include <functional>

#include "core/PushCenter.h"
#include "nodes/Sprite.h"

namespace shanhe {

struct Game;

/// Shows as long as something waits for the player, asked anew whenever his flags change. Dots that a HotPoints key
/// names belong to MainHotNode.
class RedDot : public ink::Fluent<RedDot, ink::Sprite> {
 public:
    RedDot(Game& game, std::function<bool()> waits);

 private:
    EventListener news_;
};

}  // namespace shanhe
