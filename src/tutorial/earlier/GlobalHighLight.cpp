/*
 * Darkens the screen around a rectangular opening, using the mask picture only to measure where
 * that opening lies.
 */
#include "tutorial/earlier/GlobalHighLight.h"

#include "ui/Ui.h"

namespace shanhe {

Node& globalHighLight(Node& parent, const HighLightMask& mask, float opacity) {
    auto& veil = parent.add<Group>().sized(parent.screen()).anchored(0, 0);
    const Rect open = veil.add<Sprite>(mask.img)
                          .at(mask.pos)
                          .scaled(mask.scaleX, mask.scaleY)
                          .rotated(mask.rotation)
                          .hidden()
                          .boxInParent();
    const auto [width, height] = parent.screen();
    // On a screen of 960 by 640, an opening at 100, 200 of 300 by 100 leaves strips of 100 by 640,
    // 560 by 640, 300 by 200 and 300 by 340. They don't overlap, so the darkness is even.
    const float right = open.x + open.width, top = open.y + open.height;
    // Around the opening.
    for (const Rect& part : {Rect{0, 0, open.x, height}, Rect{right, 0, width - right, height},
                             Rect{open.x, 0, open.width, open.y}, Rect{open.x, top, open.width, height - top}}) {
        // An opening that reaches or crosses an edge leaves no strip there.
        if (part.width <= 0 || part.height <= 0) continue;
        veil.add<ColorLayer>(kBlack).sized(part.width, part.height).anchored(0, 0).at(part.x, part.y).faded(opacity);
    }
    return veil;
}

}  // namespace shanhe
