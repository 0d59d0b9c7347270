#pragma once

#include <functional>

#include "market/TradeSide.h"
#include "nodes/EditBox.h"
#include "ui/Panel.h"
#include "ui/Ui.h"

namespace shanhe {

/// One side of a live trade as it lies on the table: who it is, what he offers, and how far he has agreed. Only the
/// player's own answers touches.
class TradeTable : public Panel {
 public:
    static constexpr Size kSize{596, 252};

    struct Touched {
        std::function<void(const TradeOfferEntry&)> token;
        std::function<void(std::int64_t yuanbao)> amount;
        std::function<void()> lock;
        std::function<void()> trade;
    };

    /// `touched` is for the player's own side; the partner's has none of it.
    TradeTable(Game& game, const TradeSide& side, Touched touched = {});

    /// Shows the side as it is now. Nothing answers touches once the trade isn't open; it may be confirmed when
    /// `canTrade`.
    void refresh(bool isOpen, bool canTrade);

 private:
    bool isOwn() const { return static_cast<bool>(touched_.lock); }
    void addPlayer();
    void addAmount();
    void endAmount();
    void addSlots();

    const TradeSide& side_;
    const Touched touched_;
    Group& slots_;
    Button& lock_;
    Button& trade_;
    EditBox& amount_;
    Group& veil_;
    /// The player is about to change the amount.
    bool isWriting_ = false;
};

/// Ten slots in two rows around the parent's own origin, filled with what is offered. `touched` hears of a filled one.
void addOfferSlots(Game& game, Node& parent, const std::vector<TradeOfferEntry>& tokens,
                   const std::function<void(const TradeOfferEntry&)>& touched = {});

}  // namespace shanhe
