#pragma once

#include <array>
#include <span>

#include "server/kept/Player.h"

namespace ink {
class Random;
}

namespace shanhe::server {

/// What a player can draw in the store, and how fair it is.
struct DrawOffer {
    const char* request;
    int count;
    const char* currency;
    /// A name among the constants.
    const char* price;
    /// The "chuchu" of the cards or skills that can come; those of rarity 4 have one of their own.
    const char* source;
    const char* peerlessSource;
    /// Chances in percent, from rarity 1 to 4. They hold for every single draw; the promises only add to them.
    std::array<int, 4> odds;
    /// One of rarity 3 or 4 comes at the latest with so many draws of the same goods and currency …
    int legendWithin;
    /// … and one of rarity 4 with so many; 0 where none can come.
    int peerlessWithin;

    bool ofCards() const;
};

std::span<const DrawOffer> drawOffers();

/// Draws a card or skill and gives it to the player. The answer is what he got for it.
Value draw(Player& player, const DrawOffer& offer, const Rules& rules, ink::Random& random);

/// A draw that is free after some time, which `time` tells in replies.
struct FreeDraw {
    const char* request;
    const char* time;
    const char* flag;
};
/// A little less than a day: who comes at the same hour each day misses none.
inline constexpr std::int64_t kFreeEvery = 22 * 60 * 60;
std::span<const FreeDraw> freeDraws();

/// Flags the free draws whose time has come.
void refreshFreeDraws(Player& player, std::int64_t now);

}  // namespace shanhe::server
