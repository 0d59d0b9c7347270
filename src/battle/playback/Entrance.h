#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// A side's lord, built and hidden, appears.
void embattleHero(SkillPlayer& player, int chair, Done done);
/// A light on a card that is there from the start.
void embattleCardAtWar(SkillPlayer& player, Place lane, Done done);
/// A lord's speech bubble grows, stays and fades; `said` ends before it fades, `gone` after.
void sayHero(SkillPlayer& player, ink::Node& bubble, Done said, Done gone);
/// Marks a card as sneaking.
void embattleSneak(SkillPlayer& player, Place lane);
/// Makes a card so faint that nobody strikes it.
void embattleInvisible(CardItem& card);

}  // namespace shanhe
