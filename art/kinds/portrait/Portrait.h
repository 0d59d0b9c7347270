#pragma once

#include "../../Kind.h"

namespace art {

/// "portrait" (a hero, cut out), "portrait_backdrop" (his kingdom's scenery), "portrait_head" (both, cropped on the
/// face, square) and "portrait_shield" (both, cut to a shield).
std::span<const Kind> portraitKinds();

}  // namespace art
