/*
 * Turns an offset into a percentage for each axis, reckoned from the shown and the inner length,
 * and scrolls both axes together. The content needs its final size before the call.
 */
#include "ui/ListOffset.h"

#include "core/Layout.h"
#include "nodes/ScrollView.h"

namespace shanhe {

void viewSetContentOffset(ink::ScrollView& view, ink::Vec2 offset, bool animated) {
    const ink::Size shown = view.size(), inner = view.content().size();
    view.scrollToPercentBoth({getListPercentByOffset(shown.width, inner.width, offset.x, true),
                              getListPercentByOffset(shown.height, inner.height, offset.y, false)},
                             ink::Seconds(animated ? 1 : 0));
}

}  // namespace shanhe
