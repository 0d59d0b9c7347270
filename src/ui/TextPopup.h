#pragma once

#include <functional>
#include <string>

#include "ui/ScrollBox.h"

namespace shanhe {

/// One titled text, as the advice on the player's age. A touch outside takes it away.
class TextPopup : public ScrollBox {
 public:
    /// `closed` runs once the popup is gone.
    TextPopup(Game& game, const std::string& title, const std::string& words, std::function<void()> closed = {});
};

}  // namespace shanhe
