#pragma once

#include "ui/Layer.h"

namespace shanhe {

/// Lets touches through in one hole alone. Any other gets the notice that a lesson is under way.
class ClipRectLayer : public Layer {
 public:
    ClipRectLayer(Game& game, ink::Rect hole);

    void setHole(ink::Rect hole);
    /// Also beyond the screen that the layer was made for: the window may have grown.
    bool hit(ink::Vec2 onScreen) const override { return !hole_.contains(onScreen); }

 private:
    ink::Rect hole_;
};

}  // namespace shanhe
