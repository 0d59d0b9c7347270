/*
 * Stateless arithmetic for placing nodes, directions and scrolling.
 */
#include "core/Layout.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace shanhe {
namespace {

/// The middle of the sheet at its drawn size, which lies off the screen's.
constexpr ink::Vec2 kSheetMiddle{480 + 90, 320 + 64};

// An empty range counts as 0, which avoids dividing by zero.
float percent(float part, float whole) {
    return whole == 0 ? 0 : std::clamp(part / whole * 100, 0.0f, 100.0f);
}

}  // namespace

// On a 960 by 640 screen the point (180, 128) gives (570, 384) after halving, which is the sheet's
// middle, so the result is (0, 0).
ink::Vec2 layoutPos(float x, float y, ink::Size screen, ink::Vec2 corner) {
    return (screen.vec() + ink::Vec2{x, y}) * 0.5f - kSheetMiddle - corner;
}

// x comes first in atan2 so that up is 0 and right is 90.
float calAngle(ink::Vec2 from, ink::Vec2 to) {
    const auto [x, y] = to - from;
    if (y == 0 && x < 0) return 270;
    return std::atan2(x, y) * 180 / std::numbers::pi_v<float>;
}

// Vertical lists count backwards: with view 100 and content 300, offset -200 gives 0 and offset 0
// gives 100.
float getListPercentByOffset(float viewLength, float innerLength, float offset, bool horizontal) {
    const float range = std::abs(viewLength - innerLength);
    if (range == 0) return 0;
    return horizontal ? percent(std::abs(offset), range) : percent(range - std::abs(offset), range);
}

// Item 4 of 10 in a content of 1000 starts at 300; with a view of 400 that is 300 of 600, so 50.
float getListPercentByIndex(float viewLength, float innerLength, int index, int total) {
    if (index <= 1) return 0;
    if (index >= total) return 100;
    return percent(static_cast<float>(index - 1) * innerLength / static_cast<float>(total),
                   std::abs(viewLength - innerLength));
}

}  // namespace shanhe
