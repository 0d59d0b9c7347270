#pragma once

#include "nodes/ProgressBar.h"
#include "ui/Layer.h"

namespace shanhe {

/// The bar at the bottom of the title screen while the player's state comes in, with a line to read meanwhile.
class LoadingScreen : public Layer {
 public:
    explicit LoadingScreen(Game& game);

    /// Moves the bar there; then `after` runs.
    void advanceTo(float percent, std::function<void()> after = {});

 private:
    void followWithGlow();

    ink::ProgressBar* bar_ = nullptr;
};

}  // namespace shanhe
