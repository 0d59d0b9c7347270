#pragma once

#include "ui/Layer.h"

namespace shanhe {

/// Lets touches through in one hole alone. Any other gets the notice that a lesson is under way.
class ClipRectLayer : public Layer {
 public:
    /// A hole that reaches past a screen edge leaves nothing to block there.
    ClipRectLayer(Game& game, ink::Rect hole);
};

}  // namespace shanhe
