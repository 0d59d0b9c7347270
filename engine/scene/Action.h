#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <vector>

#include "base/Clock.h"
#include "base/Geometry.h"

namespace ink {

class Node;

/// Bends the way from 0 to 1.
using Easing = float (*)(float);

float linear(float t);
float sineIn(float t);
float sineOut(float t);
float sineInOut(float t);
float backIn(float t);
float backOut(float t);
float exponentialIn(float t);
float exponentialOut(float t);
float bounceIn(float t);
float bounceOut(float t);

struct Run;

/// An action under way.
class Play {
 public:
    virtual ~Play() = default;
    /// Goes on by `time` seconds. Gives what is left of them when the action ended, or a negative number.
    virtual double advance(Run& run, double time) = 0;
};

/// One action on one node, with the tag to stop it by.
struct Run {
    Node& node;
    std::unique_ptr<Play> play;
    int tag = 0;
    bool stopped = false;
};

/// A plan of what a node does over time: build it with the functions below, hand it to Node::run, run it as often as
/// you like.
class Action {
 public:
    struct Plan {
        virtual ~Plan() = default;
        virtual std::unique_ptr<Play> start(Node& node) const = 0;
        virtual Action reversed() const = 0;
        virtual double duration() const = 0;
    };

    explicit Action(std::shared_ptr<const Plan> plan) : plan_(std::move(plan)) {}

    std::unique_ptr<Play> start(Node& node) const { return plan_->start(node); }
    /// The way back. An action that leads to a fixed end has none and throws.
    Action reversed() const { return plan_->reversed(); }
    Seconds duration() const { return Seconds(plan_->duration()); }

 protected:
    std::shared_ptr<const Plan> plan_;
};

/// An action that changes something evenly from its start to its end, and so can be eased.
class Tween : public Action {
 public:
    /// Told how far it has come, 0 to 1 (a little beyond for some easings).
    using Step = std::function<void(Node&, float)>;
    /// Looks at the node as the action starts and gives the step for it.
    using Begin = std::function<Step(Node&)>;

    Tween(Seconds duration, Begin begin, std::function<Tween()> reverse = {}, Easing easing = linear);
    Tween ease(Easing easing) const;

 private:
    struct TweenPlan;
};

Tween moveTo(Seconds time, Vec2 position);
Tween moveBy(Seconds time, Vec2 offset);
Tween scaleTo(Seconds time, float scale);
Tween scaleTo(Seconds time, float x, float y);
Tween scaleBy(Seconds time, float x, float y);
Tween rotateTo(Seconds time, float degrees);
Tween rotateBy(Seconds time, float degrees);
Tween skewTo(Seconds time, float x, float y);
Tween fadeTo(Seconds time, float opacity);
Tween fadeIn(Seconds time);
Tween fadeOut(Seconds time);
Tween tintTo(Seconds time, Color color);
Tween tintBy(Seconds time, int r, int g, int b);
Tween blink(Seconds time, int times);
/// Anything else that runs evenly from 0 to 1.
Tween tween(Seconds time, std::function<void(float)> step);

Action delay(Seconds time);
Action call(std::function<void()> callback);
Action place(Vec2 position);
Action show();
Action hide();
Action removeSelf();

/// The same with every time in it multiplied: 0.5 plays twice as fast.
Action paced(Action action, double factor);
Action sequence(std::vector<Action> steps);
Action parallel(std::vector<Action> tracks);
Action repeat(Action action, int times);
Action forever(Action action);

}  // namespace ink
