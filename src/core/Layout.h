#pragma once

#include "base/Geometry.h"

namespace shanhe {

/// Where every feature screen has its back button, help button and exchange store.
inline constexpr ink::Vec2 backPos(ink::Size screen) {
    return {50, screen.height - 36};
}
inline constexpr ink::Vec2 helpPos(ink::Size screen) {
    return {screen.width - 40, screen.height - 120};
}
inline constexpr ink::Vec2 exchangeStorePos(ink::Size screen) {
    return {screen.width - 40, 60};
}

/// The place of a point that was measured on a sheet of double size around the screen's centre; relative to `corner`,
/// the lower left one of the node that it goes into.
ink::Vec2 layoutPos(float x, float y, ink::Size screen, ink::Vec2 corner = {});

/// The direction from one point to another in degrees, clockwise from straight up.
float calAngle(ink::Vec2 from, ink::Vec2 to);

/// How far a list is scrolled, 0 to 100. `offset` is its inner container's along the list's direction.
float getListPercentByOffset(float viewLength, float innerLength, float offset, bool horizontal);
/// How far to scroll until item `index` of `total` equal ones, counted from 1, stands first.
float getListPercentByIndex(float viewLength, float innerLength, int index, int total);

}  // namespace shanhe
