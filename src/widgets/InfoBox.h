#pragma once

#include <functional>

#include "ui/Popup.h"

namespace shanhe {

/// A small popup about one thing.
class InfoBox : public Popup {
 public:
    InfoBox(Game& game, ink::Size size, std::function<void()> closed = {});

    using Popup::addTitle;
    /// It is gone at once: the player may be looking from one thing to the next.
    void removeSelf() override { remove(); }
};

}  // namespace shanhe
