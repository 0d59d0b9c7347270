#pragma once

#include <functional>

#include "nodes/NineSlice.h"
#include "ui/Layer.h"

namespace shanhe {

/// A small box about one thing, over the dimmed screen. It grows in; a touch outside it takes it away, then `closed`
/// runs.
class InfoBox : public Layer {
 public:
    InfoBox(Game& game, ink::Size size, std::function<void()> closed = {});

    ink::NineSlice& box;
};

}  // namespace shanhe
