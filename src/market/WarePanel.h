#pragma once

#include <functional>
#include <optional>

#include "market/MarketListing.h"
#include "market/PriceStepper.h"
#include "ui/Panel.h"
#include "ui/Ui.h"

namespace shanhe {

/// What the chosen token is worth in battle, and what can be done with it.
class WarePanel : public Panel {
 public:
    static constexpr Size kSize{240, 500};

    explicit WarePanel(Game& game);

    /// Shows a token above a button with these words, which tells the price: the one asked for it, or, for the player's
    /// own, the one that he chooses here.
    void show(const MarketListing& ware, const std::string& action, std::function<void(int price)> acted);
    void clear();
    const std::optional<MarketListing>& shown() const { return shown_; }

 private:
    void addToken(int lvl);
    void addPrice(float y);

    std::optional<MarketListing> shown_;
    PriceStepper stepper_{0};
    Group& content_;
};

}  // namespace shanhe
