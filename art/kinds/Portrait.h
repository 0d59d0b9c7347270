#pragma once

#include "../Kind.h"

namespace art {

/// "portrait" (the bust of a hero, cut out), "portrait_backdrop" (his kingdom's scenery) and "portrait_head" (both,
/// cropped on the face, square).
std::span<const Kind> portraitKinds();

}  // namespace art
