#pragma once

#include "rules/Campaign.h"

namespace shanhe {

class Constants;

/// The chapters of the normal line that open the elite and the strategy line.
inline constexpr int kOpensElite = 2, kOpensStrategy = 3;

/// Whether a player of this level may fight a stage of a line.
bool isOpen(const Campaign& campaign, DungeonLine Campaign::*line, Stage stage, int lvl, const Constants& constant);
/// The chapter of the normal line that is still to be cleared for a stage of another line; 0 for none.
int missingChapter(const Campaign& campaign, DungeonLine Campaign::*line, Stage stage);

}  // namespace shanhe
