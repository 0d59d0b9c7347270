#pragma once

#include <vector>

#include "nodes/Clip.h"

namespace ink {

enum class Way { vertical, horizontal, both };

/// A window onto something larger, which a finger pushes about. What it shows hangs on content().
///
/// A finger may start on a button inside: once it has moved a little the view takes it over. With its touch switched
/// off the view stands still and the buttons inside still work.
class ScrollView : public Fluent<ScrollView, Clip> {
 public:
    explicit ScrollView(Engine& engine, Size size, Way way = Way::vertical);

    /// Its origin is the bottom left corner of all there is to see.
    Group& content() { return content_; }
    const Group& content() const { return content_; }
    /// Shows the start again: the upper left corner.
    void setContentSize(Size size);
    void setSize(Size size) override;

    void setDirection(Way way) { way_ = way; }
    Way direction() const { return way_; }
    /// Whether the content may be pulled a little beyond its ends.
    void setBounceEnabled(bool bounce) { bounce_ = bounce; }
    /// Things are dragged out of the list, also when it scrolls already. Slanting drags are left to them.
    void letLift() { letsLift_ = true; }

    /// 0 is the top or left end, 100 the bottom or right one. `attenuated` slows down towards the end.
    void scrollToPercentVertical(float percent, Seconds time = {}, bool attenuated = true);
    void scrollToPercentHorizontal(float percent, Seconds time = {}, bool attenuated = true);
    void scrollToPercentBoth(Vec2 percent, Seconds time = {}, bool attenuated = true);
    Vec2 percent() const;

    /// Where the content's bottom left corner lies in the view: 0 or less, unless the view is larger.
    Vec2 offset() const { return content_.position(); }
    void setOffset(Vec2 offset);
    bool scrolling() const { return dragging_ || gliding(); }

 protected:
    /// The content moved.
    virtual void onScrolled() {}
    /// Where the content comes to rest after a finger let go of it, moving that fast (points a second).
    virtual Vec2 restFor(Vec2 speed) const;
    /// Content smaller than the view lies at its top, or at its bottom.
    virtual bool startsAtBottom() const { return false; }
    Vec2 clamped(Vec2 offset) const;
    void glideTo(Vec2 offset, Seconds time, Easing easing);
    void stop();

 private:
    struct Sample {
        Seconds when;
        Vec2 place;
    };

    bool follow(const Touch& touch);
    void drag(const Touch& touch);
    void release();
    Vec2 speed() const;
    Vec2 offsetAt(Vec2 percent) const;
    bool gliding() const { return content_.hasActions(); }
    bool moves(float Vec2::*axis) const;

    Group& content_;
    Way way_;
    bool bounce_ = true;
    bool letsLift_ = false;
    bool touched_ = false;
    bool dragging_ = false;
    int finger_ = 0;
    Vec2 grip_;
    std::vector<Sample> samples_;
};

}  // namespace ink
