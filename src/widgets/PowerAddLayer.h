#pragma once

#include <functional>

#include "nodes/Label.h"
#include "ui/Popup.h"

namespace shanhe {

/// Sells stamina for premium currency, a little dearer each time, so many times a day.
class PowerAddLayer : public Popup {
 public:
    /// `offer` is what the server says of today's purchases.
    PowerAddLayer(Game& game, const ink::Value& offer, std::function<void()> closed = {});

 private:
    void showOffer(int bought);
    void buy();

    ink::Label& price_;
    ink::Label& remaining_;
    int bought_ = 0;
};

/// Shows the popup on a scene that has none yet.
void createPowerAddLayer(Game& game, ink::Node& scene, const ink::Value& offer, std::function<void()> closed = {});

}  // namespace shanhe
