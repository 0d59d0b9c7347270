#pragma once

#include "guild/GuildPage.h"
#include "rules/CardRules.h"

namespace shanhe {

/// The hero whom the army group's activity has called, and the way to those who would follow.
class ArmyHeroNode : public GuildPage {
 public:
    ArmyHeroNode(Game& game, const LayerArgs& args);

 private:
    void addHero(const CardInfo& hero);
    void addNumbers(const CardInfo& hero);
    void addPicture(const CardInfo& hero);
};

}  // namespace shanhe
