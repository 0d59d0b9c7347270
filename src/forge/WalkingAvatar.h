#pragma once

#include <optional>

#include "nodes/Sprite.h"

namespace shanhe {

struct Frames;

/// A small lord who walks to where the player taps. Needs the sheet "role".
class WalkingAvatar : public ink::Fluent<WalkingAvatar, ink::Sprite> {
 public:
    explicit WalkingAvatar(ink::Engine& engine);

    /// Another goal than before makes him turn at his next step.
    void walkTo(ink::Vec2 place);
    /// Goes on by a frame's time.
    void update(ink::Seconds passed);
    bool runs() const { return runs_; }

    /// Eight ways to look, clockwise from 0, towards the player; he begins to walk that way.
    void setDirection(int direction);
    /// The one that looks along a heading: radians, counted from the right towards the top.
    static int directionOf(float heading);

 private:
    void loop(const Frames& frames);

    std::optional<ink::Vec2> target_;
    std::optional<float> heading_;
    bool runs_ = false;
    /// Drawn are the ways from 0 to 4; the others are their mirror images.
    int row_ = 0;
};

}  // namespace shanhe
