#pragma once

#include "forge/Outcome.h"

namespace shanhe {

/// What became of a token in the forge. It sends nothing itself.
class ForgeResultLayer : public OutcomeBox {
 public:
    ForgeResultLayer(Game& game, const ForgeResult& result, std::function<void(Choice)> chosen);
};

}  // namespace shanhe
