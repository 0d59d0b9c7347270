/*
 * Adds the chevron beside the list, not inside it, so that it doesn't scroll along. The list's own
 * timer shows or hides it ten times a second.
 */
#include "ui/MoreHint.h"

#include "nodes/ScrollView.h"
#include "ui/Ui.h"

namespace shanhe {

void addMoreHint(ScrollView& list) {
    constexpr float kBelow = 11;
    auto& hint = list.parent()->add<Sprite>("list_more.png").hidden();
    hint.at(list.position() - Vec2{0, list.size().height / 2 + kBelow});
    list.every(0.1s, [&] { hint.setVisible(list.visible() && list.offset().y < -1); });
}

}  // namespace shanhe
