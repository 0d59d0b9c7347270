#pragma once

#include "base/Geometry.h"

namespace shanhe {

/// Text that stands on the dark panels.
inline constexpr ink::Color kFontColor{241, 223, 182};
inline constexpr ink::Color kFontCyan{17, 192, 217};
/// Titles on gold buttons; they get no outline.
inline constexpr ink::Color kFontOnGold{67, 27, 11};
inline constexpr ink::Color kFontOutline{66, 66, 111};

/// What lies between a dialog and the screen below it.
inline constexpr ink::Color kDim{10, 10, 10, 150};

}  // namespace shanhe
