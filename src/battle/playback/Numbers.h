#pragma once

#include "battle/playback/SkillPlayer.h"

/// How the server's numbers reach the board, and what the player sees of it.
namespace shanhe {

/// Shows a blow's damage over the one hit and gives it the health that the record says.
void loseHp(SkillPlayer& player, Place target, const FightRecord& record, Done done);
/// Gives a place its new health and shows what it gained.
void playAddHp(SkillPlayer& player, Place place, const FightRecord& record, Done done);
/// Gives the record's card its new attack; the change, 0 for a lord.
int addAttack(SkillPlayer& player, const FightRecord& record);
/// Shows a change of attack.
void playAddAttack(SkillPlayer& player, Place place, int change, Done done);
/// Gives a side's grave its number of cards.
void updateGrave(SkillPlayer& player, int chair, int count, Done done = {});

}  // namespace shanhe
