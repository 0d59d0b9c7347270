#pragma once

namespace shanhe {

class ShowSmallMissionLayer;

/// Takes a stage's rewards again without its battle, once or ten times over, or says why not.
void sweepStage(ShowSmallMissionLayer& chapter, int xg, int times);

/// The name of the list of ten sweeps on its scene.
inline constexpr char kSweepList[] = "sweeps";

}  // namespace shanhe
