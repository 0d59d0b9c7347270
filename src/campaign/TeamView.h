#pragma once

namespace shanhe {

class ShowSmallMissionLayer;
struct StagePanelData;

/// Shows who waits in a stage and, if the player likes, his own team beside it. He can attack from here.
void showTeams(ShowSmallMissionLayer& chapter, const StagePanelData& stage);

/// Names for the guided tutorial.
inline constexpr char kChallenge[] = "challenge", kOtherTeam[] = "otherTeam";

}  // namespace shanhe
