/*
 * Builds the tweens that move, scale, turn, skew, fade, tint or blink a node. Each has a time and
 * a starter, which reads the node's present value when the tween begins and returns the step that
 * is called with t, 1 being the end. Most of those that change by an amount or run a pattern also
 * carry a function that builds their reverse; those that lead to a fixed end have none, except
 * fadeIn() and fadeOut(), which name each other.
 */
#include <cmath>

#include "scene/Action.h"
#include "scene/Node.h"

namespace ink {
namespace {

// At t == 1 the end itself is returned, since the float sum could miss it by a rounding error.
float between(float from, float to, float t) {
    return t == 1 ? to : from + (to - from) * t;
}
Vec2 between(Vec2 from, Vec2 to, float t) {
    return {between(from.x, to.x, t), between(from.y, to.y, t)};
}

/// Leads from where the node is to a fixed end.
template <typename T>
Tween to(Seconds time, T end, T (Node::*get)() const, void (Node::*set)(T)) {
    // The start is read when the tween begins, not when it is made, so one that waits its turn
    // sets out from wherever the node is by then.
    return {time, [=](Node& node) {
                return [=, from = (node.*get)()](Node& target, float t) { (target.*set)(between(from, end, t)); };
            }};
}

/// Adds to whatever else moves the node meanwhile. When nothing does, the end is met exactly.
template <typename T>
Tween by(Seconds time, T offset, T (Node::*get)() const, void (Node::*set)(T)) {
    return {time,
            [=](Node& node) {
                return [=, from = (node.*get)(), last = (node.*get)()](Node& target, float t) mutable {
                    const T now = (target.*get)();
                    // What others added since the last step is moved into the start. From 0 by 10,
                    // half way the node is at 5; if something pushes it to 8, from becomes 3 and
                    // the end is 13.
                    if (!(now == last)) from = from + (now - last);
                    last = from + offset * t;
                    (target.*set)(last);
                };
            },
            [=] { return by<T>(time, offset * -1.0f, get, set); }};
}

using SetVec = void (Node::*)(Vec2);

}  // namespace

Tween moveTo(Seconds time, Vec2 position) {
    return to(time, position, &Node::position, &Node::setPosition);
}
Tween moveBy(Seconds time, Vec2 offset) {
    return by(time, offset, &Node::position, &Node::setPosition);
}
Tween scaleTo(Seconds time, float scale) {
    return scaleTo(time, scale, scale);
}
Tween scaleTo(Seconds time, float x, float y) {
    return to<Vec2>(time, {x, y}, &Node::scale, static_cast<SetVec>(&Node::setScale));
}
// Multiplies, so its reverse takes the inverse factors: 2 is undone by 0.5. Unlike by(), it sets
// the scale outright, and other changes to it meanwhile are lost.
Tween scaleBy(Seconds time, float x, float y) {
    return {time,
            [=](Node& node) {
                return [=, from = node.scale()](Node& target, float t) {
                    target.setScale(between(from, from * Vec2{x, y}, t));
                };
            },
            [=] { return scaleBy(time, 1 / x, 1 / y); }};
}
Tween rotateTo(Seconds time, float degrees) {
    return to(time, degrees, &Node::rotation, &Node::setRotation);
}
Tween rotateBy(Seconds time, float degrees) {
    return by(time, degrees, &Node::rotation, &Node::setRotation);
}
Tween skewTo(Seconds time, float x, float y) {
    return to<Vec2>(time, {x, y}, &Node::skew, &Node::setSkew);
}

Tween fadeTo(Seconds time, float opacity) {
    return to(time, opacity, &Node::opacity, &Node::setOpacity);
}
// Starts from the present opacity, not from 0, so a node in full view stays as it is. The reverse
// goes down to 0 whatever the opacity was before.
Tween fadeIn(Seconds time) {
    return {time,
            [](Node& node) {
                return [from = node.opacity()](Node& target, float t) { target.setOpacity(between(from, 1.0f, t)); };
            },
            [time] { return fadeOut(time); }};
}
Tween fadeOut(Seconds time) {
    return {time,
            [](Node& node) {
                return [from = node.opacity()](Node& target, float t) { target.setOpacity(between(from, 0.0f, t)); };
            },
            [time] { return fadeIn(time); }};
}

Tween tintTo(Seconds time, Color color) {
    return {time, [color](Node& node) {
                return [color, from = node.color()](Node& target, float t) {
                    const auto mix = [t](std::uint8_t a, std::uint8_t b) {
                        // Clamped before the cast, as a t beyond 1 can leave the range of a byte:
                        // from 200 to 250 at 1.2 gives 260, which becomes 255.
                        return static_cast<std::uint8_t>(std::lround(std::clamp(between(a, b, t), 0.0f, 255.0f)));
                    };
                    // The alpha isn't blended: it is that of the target from the first step on.
                    target.setColor({mix(from.r, color.r), mix(from.g, color.g), mix(from.b, color.b), color.a});
                };
            }};
}
Tween tintBy(Seconds time, int r, int g, int b) {
    return {time,
            [=](Node& node) {
                return [=, from = node.color()](Node& target, float t) {
                    // Adds in int, where 250 + 20 can't wrap round, and then cuts to 255. What is
                    // cut is lost to the reverse, which would lead from 255 to 235.
                    const auto add = [t](std::uint8_t start, int by) {
                        return static_cast<std::uint8_t>(
                            std::clamp(start + static_cast<int>(std::lround(static_cast<float>(by) * t)), 0, 255));
                    };
                    target.setColor({add(from.r, r), add(from.g, g), add(from.b, b), from.a});
                };
            },
            [=] { return tintBy(time, -r, -g, -b); }};
}

Tween blink(Seconds time, int times) {
    return {time,
            [times](Node& node) {
                return [times, visible = node.visible()](Node& target, float t) {
                    // With times 2 the beat runs from 0 to 2, and the node is hidden in the first
                    // half of each beat and shown in the second: hidden up to t = 0.25, shown
                    // until 0.5, and so on. The end restores the visibility it started with.
                    const float beat = t * static_cast<float>(times);
                    target.setVisible(t >= 1 ? visible : beat - std::floor(beat) > 0.5f);
                };
            },
            [=] { return blink(time, times); }};
}

Tween tween(Seconds time, std::function<void(float)> step) {
    // The reverse hands the same function 1 - t, so it gets 0.75 at a quarter of the time. The
    // node plays no part.
    return {time, [step](Node&) { return [step](Node&, float t) { step(t); }; },
            [=] { return tween(time, [step](float t) { step(1 - t); }); }};
}

}  // namespace ink
