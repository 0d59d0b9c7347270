#pragma once

#include "ui/Popup.h"
#include "ui/Ui.h"

namespace shanhe {

/// What luck made of two tokens. It belongs to the scene: the player may be on another page by now.
class LuckyForgeModal : public Popup {
 public:
    /// `result` is the reply's data.
    LuckyForgeModal(Game& game, const Value& result);
    ~LuckyForgeModal() override;

 private:
    const bool won_;
};

}  // namespace shanhe
