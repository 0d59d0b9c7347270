/*
 * Turns lists of described steps into engine actions. parser looks a step's type up in a table of
 * builders, buildtimeline joins the steps of each track into a sequence, and run starts those
 * sequences side by side on one node. Steps that yield no action are dropped on the way. Before
 * building, run fills in the node for steps that name none, because some builders read or change
 * it.
 */
#include "tutorial/earlier/ActionUtil.h"

#include <algorithm>
#include <map>

#include "scene/Engine.h"

namespace shanhe::actionutil {

using namespace ink;

namespace {

using Build = std::optional<Action> (*)(const Step& step, Seconds time);

std::optional<Action> scaled(const Step& step, Seconds time, bool by) {
    if (!step.scale && !step.scaleX && !step.scaleY) return {};
    // A side that isn't named stays as it is.
    const Vec2 now = by || !step.obj ? Vec2{1, 1} : step.obj->scale();
    // `scale` wins over both sides. With only scaleX = 2 on a node scaled 1 by 0.5, SCALETO aims
    // at 2 by 0.5 and SCALEBY multiplies by 2 and 1. The node's scale is read while building, so
    // changes by earlier steps of the track don't count.
    const float x = step.scale.value_or(step.scaleX.value_or(now.x));
    const float y = step.scale.value_or(step.scaleY.value_or(now.y));
    return by ? scaleBy(time, x, y) : scaleTo(time, x, y);
}

/// Changes the step's own node, if it is still there.
template <typename Change>
Action changing(const Step& step, Change change) {
    // The step is captured by value, since the list it came from may be gone when the action runs.
    // The node is looked at only then.
    return call([step, change] {
        if (step.obj) change(*step.obj, step);
    });
}

const std::map<std::string, Build, std::less<>> kSteps{
    {"DELAY", [](const Step&, Seconds time) -> std::optional<Action> { return delay(time); }},
    {"MOVETO",
     [](const Step& step, Seconds time) -> std::optional<Action> { return moveTo(time, step.pos).ease(step.ease); }},
    {"MOVEBY",
     [](const Step& step, Seconds time) -> std::optional<Action> {
         return moveBy(time, {step.xOffset, step.yOffset}).ease(step.ease);
     }},
    {"SCALETO", [](const Step& step, Seconds time) { return scaled(step, time, false); }},
    {"SCALEBY", [](const Step& step, Seconds time) { return scaled(step, time, true); }},
    {"SKEWTO",
     [](const Step& step, Seconds time) -> std::optional<Action> { return skewTo(time, step.pos.x, step.pos.y); }},
    {"FUNC",
     [](const Step& step, Seconds) -> std::optional<Action> {
         // An empty function would fail when called, so such a step is left out.
         return step.func ? std::optional(call(step.func)) : std::nullopt;
     }},
    {"IDLE", [](const Step&, Seconds) -> std::optional<Action> { return call([] {}); }},
    {"FADEIN", [](const Step&, Seconds time) -> std::optional<Action> { return fadeIn(time); }},
    {"FADEOUT", [](const Step&, Seconds time) -> std::optional<Action> { return fadeOut(time); }},
    {"FADETO",
     [](const Step& step, Seconds time) -> std::optional<Action> {
         // The engine takes 0 to 1. 127.9 is cut to 127 and becomes about 0.498; 300 is held at
         // 255 and becomes 1.
         return fadeTo(time, std::clamp(std::floor(step.opacity), 0.0f, 255.0f) / 255);
     }},
    {"BLINK", [](const Step& step, Seconds time) -> std::optional<Action> { return blink(time, step.count); }},
    {"ROTATETO", [](const Step& step, Seconds time) -> std::optional<Action> { return rotateTo(time, step.angle); }},
    {"ROTATEBY", [](const Step& step, Seconds time) -> std::optional<Action> { return rotateBy(time, step.angle); }},
    {"SETROTATE",
     [](const Step& step, Seconds) -> std::optional<Action> {
         return changing(step, [](Node& node, const Step& to) { node.setRotation(to.angle); });
     }},
    {"SETSCALE",
     [](const Step& step, Seconds) -> std::optional<Action> {
         return changing(step, [](Node& node, const Step& to) { node.setScale(to.scale.value_or(1)); });
     }},
    {"SETZORDER",
     [](const Step& step, Seconds) -> std::optional<Action> {
         return changing(step, [](Node& node, const Step& to) { node.setOrder(to.zorder); });
     }},
    {"SETOPACITY",
     [](const Step& step, Seconds) -> std::optional<Action> {
         return changing(step, [](Node& node, const Step& to) { node.setOpacity(to.opacity / 255); });
     }},
    {"HIDE", [](const Step&, Seconds) -> std::optional<Action> { return hide(); }},
    {"SHOW", [](const Step&, Seconds) -> std::optional<Action> { return show(); }},
    {"REMOVE", [](const Step&, Seconds) -> std::optional<Action> { return removeSelf(); }},
    {"SOUND",
     [](const Step& step, Seconds) -> std::optional<Action> {
         // The node is needed only to reach the engine, so without one the step stays silent.
         return changing(step, [](Node& node, const Step& to) { node.engine().sound.play(to.name); });
     }},
};

}  // namespace

std::optional<Action> parser(const Step& step, double speed) {
    const auto build = kSteps.find(step.typeSeq);
    // `speed` stretches time: with 2, a step of one second takes two.
    return build == kSteps.end() ? std::nullopt : build->second(step, step.time * speed);
}

std::vector<Action> buildtimeline(const std::vector<Track>& timelines, double speed) {
    std::vector<Action> built;
    for (const Track& track : timelines) {
        std::vector<Action> steps;
        for (const Step& step : track) {
            // A step without an action leaves no gap; the next one follows directly.
            if (auto action = parser(step, speed)) steps.push_back(std::move(*action));
        }
        // Tracks that come out empty are left out, so an index in the result needn't match one in
        // the input.
        if (!steps.empty()) built.push_back(sequence(std::move(steps)));
    }
    return built;
}

void run(Node& obj, const std::vector<Track>& timelines, double speed) {
    // A copy, because the caller's tracks are const and the missing nodes are filled in below.
    std::vector<Track> own = timelines;
    for (Track& track : own) {
        for (Step& step : track) {
            if (!step.obj) step.obj = Ref<Node>(obj);
        }
    }
    // Every action runs on `obj`, even when a step names another node; that one matters only to
    // the steps that read or change it themselves.
    for (Action& action : buildtimeline(own, speed)) obj.run(std::move(action));
}

}  // namespace shanhe::actionutil
