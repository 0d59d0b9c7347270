#pragma once

#include "base/Value.h"

namespace shanhe {

class ShowSmallMissionLayer;

/// Takes a stage's rewards again without its battle, once or ten times over, or says why not.
void sweepStage(ShowSmallMissionLayer& chapter, int xg, int times);

/// Shows what a sweep brought, then the new level if there is one.
void showSweep(ShowSmallMissionLayer& chapter, const ink::Value& data);

/// The name of the list of ten sweeps on its scene.
inline constexpr char kSweepList[] = "sweeps";

}  // namespace shanhe
