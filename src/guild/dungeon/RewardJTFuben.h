#pragma once

#include <string>

#include "rules/EqupRules.h"
#include "ui/Popup.h"

namespace shanhe {

/// What a chapter of the army group's dungeon brings: something for each fight, and shards for the group once it is
/// cleared.
class RewardJTFuben : public Popup {
 public:
    RewardJTFuben(Game& game, int chapter);
};

/// "第1章", and what it is called.
std::string chapterNumber(const Game& game, int chapter);
std::string chapterName(const Game& game, int chapter);

/// The player's gallery has a piece of each kingdom for each slot, also those that he lacks.
std::vector<EqupInfo> piecesOfSlot(const Game& game, int slot);
/// The picture of a piece's shards over some words. A tap tells more about the piece.
void addShards(Game& game, ink::Node& parent, const EqupInfo& piece, const std::string& words, ink::Vec2 place);

}  // namespace shanhe
