/*
 * Shows a drag as an endless loop: the hand glides from one place to the other, fades, jumps back
 * and starts again.
 */
#include "tutorial/TutXSShou.h"

#include "tutorial/TutTouchHand.h"
#include "ui/Ui.h"

namespace shanhe {

TutXSShou::TutXSShou(Engine& engine, Vec2 from, Vec2 to) : Fluent(engine), from(from), to(to) {
    named("drag");
    Node& hand = addPointingHand(*this, 0);
    hand.setPosition(from);
    hand.run(forever(sequence({call([this, from, to] {
                                   // Each round adds a new ring that removes itself. It lives 1.6
                                   // seconds and a round takes 1.31, so two overlap for a moment.
                                   add<Sprite>("zhuaiguanghuan.png")
                                       .at(from)
                                       .faded(0)
                                       .run(sequence({parallel({fadeIn(0.3s), moveTo(0.8s, to)}),
                                                      parallel({scaleTo(0.8s, 1.5f), fadeOut(0.8s)}), removeSelf()}));
                               }),
                               moveTo(0.8s, to), delay(0.4s), fadeOut(0.05s), moveTo(0.01s, from), fadeIn(0.05s)})));
}

}  // namespace shanhe
