#pragma once

#include <cstdint>
#include <vector>

#include "base/Value.h"

namespace shanhe {

/// A token level and how many of it are offered.
struct TradeOfferEntry {
    int lvl = 0;
    int cnt = 0;
};

/// One side of a live trade.
struct TradeSide {
    static constexpr std::size_t kMostKinds = 10;

    /// The player: {uid, data: {userinfo: {avatar, lvl, nickname}}}.
    ink::Value user;
    /// What he offers, in the order in which he put it down.
    std::int64_t yuanbao = 0;
    std::vector<TradeOfferEntry> tokens;
    bool isLocked = false;
    bool isConfirmed = false;

    bool offersNothing() const { return yuanbao == 0 && tokens.empty(); }
    /// Takes over what the server tells of the offer; what it doesn't name stays.
    void take(const ink::Value& exchangedata);
};

}  // namespace shanhe
