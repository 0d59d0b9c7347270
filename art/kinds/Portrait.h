#pragma once

#include "../Kind.h"

namespace art {

/// "portrait" (the bust of a hero, 300 × 420 points, with the name on a seal strip) and "portrait_head" (the same
/// drawing cropped on the face, square).
std::span<const Kind> portraitKinds();

}  // namespace art
