/*
 * Draws the filled part of a picture by cutting the texture area and the target box by the same
 * share, so that the picture is uncovered, not squeezed.
 */
#include "nodes/ProgressBar.h"

#include "nodes/Sprite.h"

namespace ink {

ProgressBar::ProgressBar(Engine& engine, std::string_view picture, Way way)
    : Fluent(engine), frame_(findFrame(engine, picture)), way_(way) {
    setSize(frame_.size());
}

void ProgressBar::draw(Renderer& renderer, const Paint& paint) {
    if (!frame_ || percent_ == 0) return;
    const float part = percent_ / 100;
    Rect from = frame_.pixels, to = box();
    if (way_ == Way::leftToRight) {
        from.width *= part;
        to.width *= part;
    } else {
        // A picture's rows count from its top.
        from.y += from.height * (1 - part);
        from.height *= part;
        to.height *= part;
    }
    renderer.draw(*frame_.texture, from, to, paint);
}

// The start is read when the outer function gets its node, not when the tween is made. A node of
// another type throws std::bad_cast there.
Tween percentTo(Seconds time, float percent) {
    return {time, [percent](Node& node) {
                return [percent, from = dynamic_cast<ProgressBar&>(node).percent()](Node& bar, float t) {
                    static_cast<ProgressBar&>(bar).setPercent(from + (percent - from) * t);
                };
            }};
}

}  // namespace ink
