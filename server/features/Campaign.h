#pragma once

#include "rules/StageBonusRules.h"
#include "server/world/Features.h"

namespace shanhe::server {

class Room;

/// A line of the campaign: its room, its stages and what the player has cleared of them.
struct CampaignLine {
    const char* header;
    StageLine StageBonusRules::*stages;
    DungeonLine Campaign::*progress;
    bool isPrologue = false;  // free lessons, whose cards are planned
    bool isElite = false;     // open so many times a day
    bool hasReplays = false;  // and chests for its stars

    const StageBonus* stage(const Call& call) const;
};
inline constexpr CampaignLine kLines[] = {
    {.header = "fubenroom", .stages = &StageBonusRules::fuben, .progress = &Campaign::fuben, .hasReplays = true},
    {.header = "jyfubenroom", .stages = &StageBonusRules::jyfuben, .progress = &Campaign::jyfuben, .isElite = true},
    {.header = "zwfubenroom", .stages = &StageBonusRules::zwfuben, .progress = &Campaign::zwfuben, .hasReplays = true},
    {.header = "tutfubenroom",
     .stages = &StageBonusRules::tutfuben,
     .progress = &Campaign::tutfuben,
     .isPrologue = true},
};
/// The line that a request names.
const CampaignLine& lineOf(const Call& call);
const CampaignLine& lineOf(std::string_view header);

/// The elite line has opened, and the player hasn't been there.
inline constexpr char kEliteIsNew[] = "X:FUBEN:JYFUBEN";
/// How many elite victories today still allows.
int eliteTries(Call& call);
/// What tasks and medals count of a stage won or swept.
void countVictories(Call& call, const CampaignLine& line, int times = 1);

/// A bit for each condition of a stage that the victory met. What asks for nothing is met.
int starsOf(const Room& room, const Value& conditions);

/// Keeps a victory for others to watch, among those of the line and stage.
void keepReplay(Call& call, const char* header, Stage stage, const Room& room, int star);

}  // namespace shanhe::server
