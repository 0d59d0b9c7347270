/*
 * Draws a pointing hand that bobs over an animated ring; each runs its own endless loop.
 */
#include "tutorial/TutTouchHand.h"

#include "ui/Ui.h"

namespace shanhe {

TutTouchHand::TutTouchHand(Engine& engine, float rotate) : Fluent(engine) {
    constexpr int kFrames = 10;
    std::vector<Frame> frames;
    for (int i = 0; i < kFrames; ++i) frames.push_back(findFrame(engine, join("nima_guanghuan", i, ".png")));
    add<Sprite>(frames.front()).scaled(1.2f).run(forever(animate(frames, 0.1s)));
    addPointingHand(*this, rotate).run(forever(sequence({moveTo(0.8s, {0, -5}), moveTo(0.8s, {0, 5})})));
}

Node& addPointingHand(Node& parent, float rotate) {
    // The anchor is the point that stays put when the hand is turned, so any rotation keeps the
    // fingertip in place.
    return parent.add<Sprite>("xs-shou.png").anchored(0.2f, 0.78f).rotated(rotate).above(1);
}

}  // namespace shanhe
