#pragma once

#include "net/HttpClient.h"
#include "ui/EditField.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// Takes a gift code. What it brings is shown when the game server tells of it.
class GiftCodeLayer : public InfoBox {
 public:
    GiftCodeLayer(Game& game, std::function<void()> closed);
    GiftCodeLayer& onRedeemed(std::function<void()> callback) { return redeemed_ = std::move(callback), *this; }

 private:
    void redeem();

    EditField& field_;
    std::function<void()> redeemed_;
};

}  // namespace shanhe
