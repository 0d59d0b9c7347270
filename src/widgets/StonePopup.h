#pragma once

#include <functional>
#include <string>

#include "ui/Popup.h"

namespace shanhe {

/// A box of the arena, the ladder or the ranks, with its title on top.
class StonePopup : public Popup {
 public:
    StonePopup(Game& game, ink::Size size, const std::string& title, std::function<void()> closed = {});
};

}  // namespace shanhe
