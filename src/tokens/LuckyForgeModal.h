#pragma once

#include "ui/Popup.h"
#include "ui/Ui.h"

namespace shanhe {

/// What luck made of two tokens. It belongs to the scene: the player may be on another page by now.
class LuckyForgeModal : public Popup {
 public:
    /// `result` is the reply's data, `place` the middle of the box.
    LuckyForgeModal(Game& game, const Value& result, Vec2 place);
};

}  // namespace shanhe
