#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// Puts a card on a lane as the room describes it.
CardItem& enterCard(SkillPlayer& player, Place lane, const ink::Value& info);
/// A side's lord enters with what the record says of him.
void enterLord(SkillPlayer& player, int chair, const ink::Value& record, Done done);

}  // namespace shanhe
