#pragma once

#include <functional>

#include "ui/Popup.h"
#include "ui/Ui.h"

namespace shanhe {

/// Asks whether the player really wants to pay for tokens.
class BuyBox : public Popup {
 public:
    struct Offer {
        int yuanbao = 0;  // for one
        int lvl = 1;
        int cnt = 1;
    };

    BuyBox(Game& game, const Offer& offer, std::function<void()> confirmed);

 private:
    /// Only a button answers.
    void leave() override {}
};

}  // namespace shanhe
