#pragma once

#include "forge/Outcome.h"

namespace shanhe {

/// What became of a stake when the furnaces closed.
class MelterResultLayer : public OutcomeBox {
 public:
    MelterResultLayer(Game& game, const ink::Value& result, std::function<void()> closed = {});

    /// As analytics name it.
    static const char* nameOf(const ink::Value& result);
};

}  // namespace shanhe
