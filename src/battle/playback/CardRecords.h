#pragma once

#include "base/Value.h"

namespace shanhe {

class Board;

/// A card as the room describes it, with what a card widget shows besides: kingdom, rarity and tier.
ink::Value completeCard(const Board& board, int chair, ink::Value card);

}  // namespace shanhe
