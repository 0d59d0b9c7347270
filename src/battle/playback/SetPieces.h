#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// A card strikes another card or a lord and comes back. `done` ends before the blow lands, so that the damage shows
/// with it.
void attackPhysicalStraight(SkillPlayer& player, const FightRecord& record, Done done);
/// A fallen card goes back to its owner's hand, or a notice says why none does.
void onRevive(SkillPlayer& player, const FightRecord& record, Done done);
/// Two cards of a side become one. The first stays, unseen, until a record removes it.
void onMixCards(SkillPlayer& player, Place from, Place to, Done done);
/// All cards of a side break as its lord falls.
void onHeroDead(SkillPlayer& player, int chair, Done done);

}  // namespace shanhe
