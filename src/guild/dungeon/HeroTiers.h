#pragma once

#include <string>

#include "rules/CardRules.h"
#include "ui/Popup.h"

namespace shanhe {

/// Whom an army group's activity calls, tier by tier.
class HeroTiers : public Popup {
 public:
    HeroTiers(Game& game, int current);

 private:
    void showRow(ink::Group& cell, int tier) const;

    const int current_;
};

/// "蓝色+1"
std::string qualityName(const Game& game, int lvl);

}  // namespace shanhe
