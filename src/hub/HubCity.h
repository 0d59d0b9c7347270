#pragma once

#include "ui/Layer.h"

namespace shanhe {

/// The walled city over the river at dusk, before which the hub's halls stand.
class HubCity : public Layer {
 public:
    explicit HubCity(Game& game);
};

}  // namespace shanhe
