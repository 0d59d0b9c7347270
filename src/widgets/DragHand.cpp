/*
 * Follows the finger across the whole screen and moves the load that lift hands over. While
 * nothing is carried, moves still record the finger and its place, because lift starts from them.
 * After that only this finger moves the load, and drops it by ending or being cancelled.
 */
#include "widgets/DragHand.h"

#include "ui/Ui.h"

namespace shanhe {

DragHand::DragHand(Engine& engine) : Fluent(engine) {
    anchored(0, 0).sized(screen()).above(zorder::kPopup - 1);
    TouchListener touch;
    touch.swallow = false;
    touch.lifts = true;
    touch.began = [this](const Touch&) {
        // A second finger neither steals the load nor lets it fall.
        if (carries_) return false;
        hasCarried_ = false;
        return true;
    };
    touch.moved = [this](const Touch& at) {
        if (carries_ && at.finger != finger_) return;
        finger_ = at.finger;
        place_ = at.place;
        if (!carries_) return;
        if (load_) load_->setPosition(place_ + offset_);
        moved_(place_);
    };
    touch.ended = touch.cancelled = [this](const Touch& at) {
        if (carries_ && at.finger == finger_) drop();
    };
    setTouch(std::move(touch));
}

void DragHand::lift(Node& load, Vec2 offset, OnPlace moved, OnPlace dropped) {
    load_ = Ref<Node>(load);
    load.setPosition(place_ + offset);
    offset_ = offset;
    moved_ = std::move(moved);
    dropped_ = std::move(dropped);
    carries_ = hasCarried_ = true;
}

void DragHand::drop() {
    carries_ = false;
    if (load_) load_->remove();
    // Moved out first, with `carries_` already cleared, so that the callback may call lift again
    // without overwriting the function that is running.
    const OnPlace dropped = std::move(dropped_);
    dropped(place_);
}

}  // namespace shanhe
