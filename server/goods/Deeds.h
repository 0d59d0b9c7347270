#pragma once

#include <string>

#include "server/world/Features.h"

namespace shanhe::server {

/// The player did what a task or medal asks for. Daily tasks know it by their `code`; a deed of any other name counts
/// for medals alone.
void did(Call& call, const std::string& deed, int times = 1);

inline constexpr char kVictory[] = "fubenwin";  // on any line of the campaign
inline constexpr char kTrainingVictory[] = "pvptrainwin";
inline constexpr char kRankedVictory[] = "pvprankwin";
inline constexpr char kScoreVictory[] = "pvpscorewin";
inline constexpr char kFinalVictory[] = "pvpfinalwin";
inline constexpr char kLadderChallenge[] = "tt";
inline constexpr char kLadderVictory[] = "ttwin";
inline constexpr char kKeptReplay[] = "keptreplay";

/// Brings the medals up to what the player has done and owns, and flags the tasks whose reward waits. It runs after
/// every request.
void refreshDeeds(Player& player, const Rules& rules, std::int64_t now);

}  // namespace shanhe::server
