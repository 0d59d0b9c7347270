#pragma once

#include <string>
#include <vector>

#include "base/Value.h"
#include "nodes/Sprite.h"

namespace shanhe {

// What victory and defeat have in common.

/// The scene that shows no more than how often the player has won.
inline constexpr char kArenaScene[] = "ArenaScene";
/// Whether a room fights for a stage of the campaign's map, which knows more ways on than back.
bool isCampaignRoom(std::string_view header);
inline constexpr float kConditionRow = 60;

/// The conditions of a stage's stars, given as one text or several.
std::vector<std::string> conditionsOf(const ink::Value& texts);

/// A star and its condition on the board, `y` over its lower edge. Gives the group that holds both.
ink::Node& addCondition(ink::Node& board, const std::string& words, bool isMet, float y);

}  // namespace shanhe
