#pragma once

#include "forge/Outcome.h"

namespace shanhe {

/// What the beauties made of a token.
class BhResultLayer : public OutcomeBox {
 public:
    BhResultLayer(Game& game, const ForgeResult& result, std::function<void(Choice)> chosen);
};

}  // namespace shanhe
