#pragma once

#include <functional>

#include "market/TradeSide.h"
#include "ui/Popup.h"

namespace shanhe {

/// What a live trade has brought. Its one button leads back to where the player was before the trade.
class ExchangeResultLayer : public Popup {
 public:
    /// `side` is the partner's.
    ExchangeResultLayer(Game& game, const TradeSide& side, std::function<void()> callback = {});

    void removeself();

 private:
    void leave() override {}
};

}  // namespace shanhe
