#pragma once

namespace shanhe {

class Rules;

/// The stamina that a player may buy today.
struct StaminaOffer {
    /// In premium currency, for the next purchase; each is dearer than the last.
    int price = 0;
    int tili = 0;
    int left = 0;
    int limit = 0;

    /// After so many purchases today, for a player of that VIP level.
    static StaminaOffer of(const Rules& rules, int vip, int bought);
};

}  // namespace shanhe
