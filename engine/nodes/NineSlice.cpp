/*
 * Stretches a picture over a box in nine pieces, so that its corners keep their shape. The node
 * only holds a frame and a border; the free function does the work and can be called without a
 * node.
 */
#include "nodes/NineSlice.h"

#include "nodes/Sprite.h"

namespace ink {

NineSlice::NineSlice(Engine& engine, std::string_view picture, Size size) : Fluent(engine) {
    show(picture);
    setSize(size.width > 0 ? size : frame_.size());
}

// The node keeps its size, so the new picture is stretched over the old box.
void NineSlice::show(std::string_view picture) {
    frame_ = findFrame(engine(), picture);
}

void NineSlice::draw(Renderer& renderer, const Paint& paint) {
    drawNineSlice(renderer, frame_, box(), paint, border_);
}

void drawNineSlice(Renderer& renderer, const Frame& frame, const Rect& box, const Paint& paint, Vec2 border) {
    if (!frame || !renderer.shows(box, paint)) return;
    const Size whole = frame.size();
    const float scale = frame.texture->scale();
    if (border.x < 0) border = {whole.width / 3, whole.height / 3};
    // A box smaller than two corners shrinks them.
    const float fitX = std::min(1.0f, box.width / (2 * border.x)), fitY = std::min(1.0f, box.height / (2 * border.y));
    // One factor for both ways keeps the corners' proportions: with a border of 30, a box of 40 by
    // 200 gives 40 / 60, and corners of 20 by 20.
    const float fit = std::min(fitX, fitY);
    // What is left of the middle would be squeezed into a blurred strip: larger corners meet instead.
    if (box.width < whole.width * fit) border.x = box.width / (2 * fit);
    // With a picture of 90, a border of 30 and a box of 80, the border becomes 40 and the middle
    // 0, which the loop skips.
    if (box.height < whole.height * fit) border.y = box.height / (2 * fit);
    const float xs[] = {0, border.x * fit, box.width - border.x * fit, box.width};
    const float ys[] = {0, border.y * fit, box.height - border.y * fit, box.height};
    const float us[] = {0, border.x, whole.width - border.x, whole.width};
    const float vs[] = {0, border.y, whole.height - border.y, whole.height};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect to{box.x + xs[column], box.y + ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]};
            if (to.width <= 0 || to.height <= 0) continue;
            // Box rows count from the bottom, texture rows from the top: row 0 reads the lowest
            // strip.
            const Rect from{frame.pixels.x + us[column] * scale, frame.pixels.y + (whole.height - vs[row + 1]) * scale,
                            (us[column + 1] - us[column]) * scale, (vs[row + 1] - vs[row]) * scale};
            renderer.draw(*frame.texture, from, to, paint);
        }
    }
}

}  // namespace ink
