/*
 * Lays a mask over the screen that leaves a hole at one control, with a hand and an adviser if the
 * look asks for them. The constructor does this at once or after a delay. With a target, the lists
 * around it are held, its taps are watched and follow() runs every frame, until the target is
 * tapped or can't be used. onExit() then undoes what was changed outside the layer.
 */
#include "tutorial/NpcTeachLayer.h"

#include "core/Game.h"
#include "nodes/ScrollView.h"
#include "tutorial/AdviserBoard.h"
#include "tutorial/ClipRectLayer.h"
#include "tutorial/Dialogue.h"
#include "tutorial/Targets.h"
#include "tutorial/TutTouchHand.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// Around what the hand points at, and at least that large.
constexpr float kMargin = 4, kLeast = 44;

// A control of 30 by 100 gets a hole of 44 by 108 around the same middle, since 30 + 8 falls short
// of the least size.
Rect holeFor(const Node& target) {
    const Rect box = target.boxOnScreen();
    const float width = std::max(kLeast, box.width + 2 * kMargin), height = std::max(kLeast, box.height + 2 * kMargin);
    const Vec2 middle = box.center();
    return {middle.x - width / 2, middle.y - height / 2, width, height};
}

}  // namespace

NpcTeachLayer::Look NpcTeachLayer::Look::at(Node& target) {
    constexpr float kHandSize = 80;
    const Rect hole = holeFor(target);
    // At the lower edge the hand comes from above.
    return {.hole = hole, .handPos = hole.center(), .turned = hole.center().y < kHandSize, .target = Ref<Node>(target)};
}

NpcTeachLayer::NpcTeachLayer(Game& game, Look look) : Layer(game), look_(std::move(look)) {
    if (!look_.delaytime) {
        layOut();
        return;
    }
    // It hangs on the scene and not on this layer, so it has to be removed by hand: when the time
    // is up, or in onExit() if the layer goes sooner.
    auto& blocker = engine().scene()->add<Layer>(game).blocking().above(zorder::kToast);
    blocker_ = Ref<Node>(blocker);
    after(*look_.delaytime, [this] {
        blocker_->remove();
        layOut();
    });
}

void NpcTeachLayer::onExit() {
    if (blocker_) blocker_->remove();
    setMusicBehindVoice(game, false);
    for (const auto& list : held_) {
        if (list) list->setTouchEnabled(true);
    }
    held_.clear();
}

void NpcTeachLayer::layOut() {
    engine().sound.stopEffects();
    mask_ = &add<ClipRectLayer>(game, look_.hole);
    if (look_.adviser != Adviser::none) {
        constexpr float kWidth = 460, kMiddle = 240, kBottom = 10;
        const bool left = look_.adviser == Adviser::left;
        auto& board =
            add<AdviserBoard>(game, look_.roleID, left ? AdviserBoard::Side::left : AdviserBoard::Side::right, kWidth);
        board.fit(board.say(look_.chat));
        board.at(left ? kMiddle : screen().width - kMiddle, kBottom + board.size().height / 2)
            .faded(0)
            .run(fadeIn(0.5s));
    }
    if (look_.handPos) hand_ = &add<TutTouchHand>(look_.turned ? 180.0f : 0.0f).at(*look_.handPos).named("hand");
    // follow() moves the hand without a check, so a look with a target needs a handPos too;
    // Look::at(Node&) sets both.
    if (!look_.target) return;
    holdLists();
    watchTaps();
    every(0s, [this] { follow(); });
}

void NpcTeachLayer::follow() {
    if (!look_.target || !canBeTapped(*engine().scene(), *look_.target, this)) return remove();
    const Rect hole = holeFor(*look_.target);
    mask_->setHole(hole);
    hand_->setPosition(hole.center());
}

// A touch counts when it begins and ends in the hole; a finger that slides off has used nothing.
// The listener comes first and doesn't swallow, so `used` runs before the control gets the same
// touch.
void NpcTeachLayer::watchTaps() {
    TouchListener watch;
    const auto isInside = [this](const Touch& touch) { return !mask_->hit(touch.place); };
    watch.began = isInside;
    watch.ended = [this, isInside](const Touch& touch) {
        if (!isInside(touch)) return;
        if (look_.used) look_.used();
        // Whatever the tap does still finds a lesson under way.
        after(0s, [this] { remove(); });
    };
    watch.swallow = false;
    engine().touches.addFirst(*this, 0, std::move(watch));
}

void NpcTeachLayer::holdLists() {
    for (Node* node = look_.target->parent(); node; node = node->parent()) {
        // A list that was off already is passed over, or onExit() would switch it on.
        if (!dynamic_cast<ink::ScrollView*>(node) || !node->touchEnabled()) continue;
        node->setTouchEnabled(false);
        held_.emplace_back(*node);
    }
}

}  // namespace shanhe
