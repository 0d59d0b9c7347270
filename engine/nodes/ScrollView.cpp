/*
 * Moves a content group behind a clipping window, by finger or by call. The group's position is
 * the only scroll state, and setOffset() writes it and then reports through onScrolled(). A touch
 * runs through follow(), drag() and release(), which asks restFor() for the goal and glides there.
 * Glides are actions on the content, so stop() must end them before anything else takes hold of
 * it.
 */
#include "nodes/ScrollView.h"

#include "scene/Engine.h"

namespace ink {
namespace {

constexpr float Vec2::*kAxes[] = {&Vec2::x, &Vec2::y};
/// A finger that moved less still taps.
constexpr float kTapRoom = 8;

}  // namespace

ScrollView::ScrollView(Engine& engine, Size size, Way way)
    : Fluent(engine), content_(add<Group>().anchored(0, 0)), way_(way) {
    // The view's size comes first, because setContentSize() derives the offset from both sizes.
    Clip::setSize(size);
    setContentSize(size);
    TouchListener touch;
    touch.watchesInside = true;
    touch.began = [this](const Touch& t) { return follow(t); };
    touch.moved = [this](const Touch& t) { drag(t); };
    touch.ended = touch.cancelled = [this](const Touch&) { release(); };
    setTouch(std::move(touch));
}

void ScrollView::setContentSize(Size size) {
    content_.setSize(size);
    stop();
    setOffset(offsetAt({0, startsAtBottom() ? 100.0f : 0.0f}));
}

// The percent is taken before the size changes, so the same part of the content stays in view.
void ScrollView::setSize(Size size) {
    const Vec2 before = percent();
    Clip::setSize(size);
    setOffset(offsetAt(before));
}

bool ScrollView::moves(float Vec2::*axis) const {
    return way_ == Way::both || (way_ == Way::horizontal) == (axis == &Vec2::x);
}

// The room is negative where content is larger: a view of 100 over 300 allows -200 to 0. Smaller
// content stays at the left, and at the top or bottom as startsAtBottom() says.
Vec2 ScrollView::clamped(Vec2 offset) const {
    const Vec2 room = size().vec() - content_.size().vec();
    return {std::clamp(offset.x, std::min(room.x, 0.0f), 0.0f),
            room.y > 0 ? (startsAtBottom() ? 0 : room.y) : std::clamp(offset.y, room.y, 0.0f)};
}

void ScrollView::setOffset(Vec2 offset) {
    content_.setPosition(offset);
    onScrolled();
}

Vec2 ScrollView::offsetAt(Vec2 percent) const {
    const Vec2 room = size().vec() - content_.size().vec();
    return clamped({room.x * percent.x / 100, room.y * (1 - percent.y / 100)});
}

// An axis without room reports 0, which also avoids dividing by zero. With a room of -200, an
// offset of -50 gives 75 down.
Vec2 ScrollView::percent() const {
    const Vec2 room = size().vec() - content_.size().vec();
    const Vec2 now = clamped(offset());
    return {room.x < 0 ? now.x / room.x * 100 : 0, room.y < 0 ? (1 - now.y / room.y) * 100 : 0};
}

void ScrollView::scrollToPercentVertical(float percent, Seconds time, bool attenuated) {
    scrollToPercentBoth({this->percent().x, percent}, time, attenuated);
}

void ScrollView::scrollToPercentHorizontal(float percent, Seconds time, bool attenuated) {
    scrollToPercentBoth({percent, this->percent().y}, time, attenuated);
}

void ScrollView::scrollToPercentBoth(Vec2 percent, Seconds time, bool attenuated) {
    const Vec2 end = offsetAt({std::clamp(percent.x, 0.0f, 100.0f), std::clamp(percent.y, 0.0f, 100.0f)});
    if (time > Seconds(0)) return glideTo(end, time, attenuated ? sineOut : linear);
    stop();
    setOffset(end);
}

void ScrollView::glideTo(Vec2 end, Seconds time, Easing easing) {
    stop();
    const Vec2 start = offset();
    // The last step sets the end itself, since the sum may miss it by a rounding error and
    // release() compares offsets exactly.
    content_.run(
        tween(time, [this, start, end](float t) { setOffset(t == 1 ? end : start + (end - start) * t); }).ease(easing));
}

void ScrollView::stop() {
    content_.stopActions();
    // A finger that still lies there starts anew from where the content is now.
    samples_.clear();
    dragging_ = false;
}

// The first finger owns the view until release(); a second is refused. Touching down also halts a
// running glide.
bool ScrollView::follow(const Touch& touch) {
    if (touched_) return false;
    stop();
    touched_ = true;
    finger_ = touch.finger;
    return true;
}

void ScrollView::drag(const Touch& touch) {
    if (touch.finger != finger_ || !touchEnabled()) return;
    const Transform toInside = toScreen().inverted();
    // In the view's own coordinates, so a scaled or turned view still follows the finger.
    const Vec2 place = toInside.apply(touch.place);
    if (!dragging_) {
        const Vec2 moved = touch.moved();
        const bool sideways = std::abs(moved.x) > std::abs(moved.y);
        // A list across the other way, outside or inside this one, may be the one that is meant.
        if (moved.length() < kTapRoom || !moves(sideways ? &Vec2::x : &Vec2::y)) return;
        if (letsLift_) {
            constexpr float kSteadiness = 2;
            const auto axis = sideways ? &Vec2::x : &Vec2::y, other = sideways ? &Vec2::y : &Vec2::x;
            const bool fits = content_.size().vec().*axis <= size().vec().*axis;
            // A move of (5, 20) scrolls a long vertical list, while (12, 20) slants too much and
            // is left alone.
            if (fits || std::abs(moved.*axis) < std::abs(moved.*other) * kSteadiness) return;
        }
        dragging_ = true;
        // Gripping at the present place keeps the content from jumping by the distance already
        // moved.
        grip_ = place - offset();
        engine().touches.takeOver(touch, *this, letsLift_);
    }
    Vec2 wanted = place - grip_;
    const Vec2 inside = clamped(wanted);
    for (const auto axis : kAxes) {
        if (!moves(axis)) {
            wanted.*axis = offset().*axis;
        } else if (wanted.*axis != inside.*axis) {
            constexpr float kPull = 0.4f;
            // Beyond the end the content follows at 0.4 of the way: 50 points too far show as 20.
            wanted.*axis = inside.*axis + (bounce_ ? (wanted.*axis - inside.*axis) * kPull : 0);
        }
    }
    // The finger's place is recorded, not the offset, so the damped pull doesn't falsify the
    // speed.
    samples_.push_back({engine().clock.now(), place});
    setOffset(wanted);
}

Vec2 ScrollView::speed() const {
    // Only the last moments count: a finger that rests before it lifts throws nothing.
    constexpr Seconds kRecent(0.1);
    const Seconds now = engine().clock.now();
    const auto first = std::ranges::find_if(samples_, [&](const Sample& s) { return now - s.when <= kRecent; });
    if (first == samples_.end()) return {};
    // Measured up to now, not to the last sample, so a short pause before lifting lowers the
    // speed.
    const double time = (now - first->when).count();
    return time > 0 ? (samples_.back().place - first->place) * static_cast<float>(1 / time) : Vec2{};
}

void ScrollView::release() {
    touched_ = false;
    if (!dragging_) {
        // The touch may have caught the content beyond its end.
        if (offset() != clamped(offset())) glideTo(clamped(offset()), Seconds(0.25), sineOut);
        return;
    }
    Vec2 fast = speed();
    for (const auto axis : kAxes) {
        // Otherwise a slanting throw would carry the content along a locked axis.
        if (!moves(axis)) fast.*axis = 0;
    }
    dragging_ = false;
    const Vec2 end = restFor(fast);
    const float way = (end - offset()).length();
    if (way < 0.5f) return setOffset(end);
    // The easing starts at seven times the mean speed; so the content leaves the finger as fast as the finger moved.
    const float time = std::clamp(6.93f * way / std::max(fast.length(), 1.0f), 0.25f, 2.0f);
    glideTo(end, Seconds(time), exponentialOut);
}

// A throw carries as far as 0.3 seconds at that speed: 500 points a second give 150, cut off at
// the ends.
Vec2 ScrollView::restFor(Vec2 speed) const {
    constexpr float kCarries = 0.3f;
    return clamped(offset() + speed * kCarries);
}

}  // namespace ink
