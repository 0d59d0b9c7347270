#pragma once

#include "base/Geometry.h"

namespace ink {
class ScrollView;
}

namespace shanhe {

/// Scrolls a list to where its content lay before (ScrollView::offset), within 1 s when animated.
void viewSetContentOffset(ink::ScrollView& view, ink::Vec2 offset, bool animated);

}  // namespace shanhe
