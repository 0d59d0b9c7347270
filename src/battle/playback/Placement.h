#pragma once

#include "battle/playback/SkillPlayer.h"

namespace shanhe {

/// The place that a card would strike if it entered that lane.
Place getTargetPos(const Board& board, Place lane, const CardData& card);
/// The hand's card `index` (from 0) becomes the card of a lane.
void changeWaitingToWar(SkillPlayer& player, Place lane, std::size_t index, Done done);
/// A card that was picked up falls back to where it stood.
void landCard(SkillPlayer& player, CardItem& card, ink::Vec2 place, Done done);

}  // namespace shanhe
