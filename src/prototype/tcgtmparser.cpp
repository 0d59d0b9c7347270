/*
 * Turns timeline steps into actions by looking their kind up in one table of small builders.
 * parser handles a single step, buildtimeline joins each track into a sequence, and run starts
 * those sequences side by side on a node. A kind missing from the table yields nothing here and
 * its step is skipped, whereas tcgobj asks knows first and throws.
 */
#include "prototype/tcgtmparser.h"

#include <cmath>
#include <map>

#include "core/Game.h"
#include "core/Sounds.h"
#include "scene/Engine.h"

namespace shanhe::tcgtmparser {

using namespace ink;

namespace {

using Built = std::optional<Action>;
using Build = Built (*)(Game&, const tcgstep&, Seconds time);

float opacityOf(const tcgstep& step) {
    // Steps count up to 255, nodes up to 1: 128 becomes about 0.502, and 300 is cut to 1.
    return std::clamp(std::round(step.opacity), 0.0f, 255.0f) / 255;
}

/// Sets something on whom the step names.
template <typename Change>
Built set(const tcgstep& step, Change change) {
    // tcgobj fills in its own node before calling, but run does not, so there a step without `obj`
    // is dropped.
    if (!step.obj) return {};
    return call([obj = step.obj, change] {
        if (obj) change(*obj);
    });
}

Built scaled(const tcgstep& step, Seconds time) {
    if (step.scale) return scaleTo(time, *step.scale);
    if ((!step.scaleX && !step.scaleY) || !step.obj) return {};
    // The axis not given keeps its scale: scaleX 2 on a node at (1, 0.5) aims at (2, 0.5). It is
    // read while the track is built, so a change made by an earlier step of the track isn't seen.
    const Vec2 now = step.obj->scale();
    return scaleTo(time, step.scaleX.value_or(now.x), step.scaleY.value_or(now.y));
}

Built scaledBy(const tcgstep& step, Seconds time) {
    if (step.scale) return scaleBy(time, *step.scale, *step.scale);
    if (!step.scaleX && !step.scaleY) return {};
    // A factor of 1 leaves an axis as it is, so unlike `scaled` this needs no object.
    return scaleBy(time, step.scaleX.value_or(1), step.scaleY.value_or(1));
}

// The builders are plain function pointers and can't capture, so what they need comes in as
// arguments. `time` already has the speed in it.
const std::map<std::string, Build> kKinds{
    {"DELAY", [](Game&, const tcgstep&, Seconds time) -> Built { return delay(time); }},
    {"MOVETO",
     [](Game&, const tcgstep& step, Seconds time) -> Built {
         // A MOVETO without `pos` throws here, while the track is built.
         return moveTo(time, step.pos.value()).ease(step.easing);
     }},
    {"MOVEBY",
     [](Game&, const tcgstep& step, Seconds time) -> Built {
         return moveBy(time, {step.xOffset, step.yOffset}).ease(step.easing);
     }},
    {"SCALETO", [](Game&, const tcgstep& step, Seconds time) { return scaled(step, time); }},
    {"SCALEBY", [](Game&, const tcgstep& step, Seconds time) { return scaledBy(step, time); }},
    {"SKEWTO", [](Game&, const tcgstep& step, Seconds time) -> Built { return skewTo(time, step.skewX, step.skewY); }},
    {"IDLE", [](Game&, const tcgstep&, Seconds) -> Built { return call([] {}); }},
    {"FADEIN", [](Game&, const tcgstep&, Seconds time) -> Built { return fadeIn(time); }},
    {"FADEOUT", [](Game&, const tcgstep&, Seconds time) -> Built { return fadeOut(time); }},
    {"FADETO", [](Game&, const tcgstep& step, Seconds time) -> Built { return fadeTo(time, opacityOf(step)); }},
    {"BLINK", [](Game&, const tcgstep& step, Seconds time) -> Built { return blink(time, step.count); }},
    {"ROTATETO", [](Game&, const tcgstep& step, Seconds time) -> Built { return rotateTo(time, step.angle); }},
    {"ROTATEBY", [](Game&, const tcgstep& step, Seconds time) -> Built { return rotateBy(time, step.angle); }},
    {"SETROTATE", [](Game&, const tcgstep& step,
                     Seconds) { return set(step, [angle = step.angle](Node& obj) { obj.setRotation(angle); }); }},
    {"SETSCALE",
     [](Game&, const tcgstep& step, Seconds) {
         return set(step, [scale = step.scale.value_or(1)](Node& obj) { obj.setScale(scale); });
     }},
    {"SETZORDER", [](Game&, const tcgstep& step,
                     Seconds) { return set(step, [zorder = step.zorder](Node& obj) { obj.setOrder(zorder); }); }},
    {"SETOPACITY",
     [](Game&, const tcgstep& step, Seconds) {
         return set(step, [opacity = opacityOf(step)](Node& obj) { obj.setOpacity(opacity); });
     }},
    {"HIDE", [](Game&, const tcgstep&, Seconds) -> Built { return hide(); }},
    {"SHOW", [](Game&, const tcgstep&, Seconds) -> Built { return show(); }},
    {"REMOVE", [](Game&, const tcgstep&, Seconds) -> Built { return removeSelf(); }},
    {"SOUND",
     [](Game& game, const tcgstep& step, Seconds) -> Built {
         // `game` is kept by reference and used when the step's turn comes, so it must outlive the
         // action.
         return call([&game, name = step.name] { game.engine.sound.play(game.sounds.fight(name)); });
     }},
    {"FUNC", [](Game&, const tcgstep& step, Seconds) -> Built { return call(step.func); }},
};

}  // namespace

bool knows(const std::string& typeSeq) {
    return kKinds.contains(typeSeq);
}

std::optional<Action> parser(Game& game, const tcgstep& step, double speed) {
    const auto kind = kKinds.find(step.typeSeq);
    if (kind == kKinds.end()) return {};
    return kind->second(game, step, Seconds(step.time * speed));
}

std::vector<Action> buildtimeline(Game& game, const tcgtimeline& timeline, double speed) {
    std::vector<Action> tracks;
    for (const tcgtrack& track : timeline) {
        std::vector<Action> actions;
        for (const tcgstep& step : track) {
            if (auto action = parser(game, step, speed)) actions.push_back(std::move(*action));
        }
        // Tracks left without an action are dropped, so the result can be shorter than the
        // timeline.
        if (!actions.empty()) tracks.push_back(sequence(std::move(actions)));
    }
    return tracks;
}

void run(Game& game, Node& node, const tcgtimeline& timeline, double speed) {
    // All tracks are built before the first one runs, so a step that throws while being built
    // leaves the node untouched. No end is reported, unlike in tcgobj::runTimeLine.
    for (const Action& track : buildtimeline(game, timeline, speed)) node.run(track);
}

}  // namespace shanhe::tcgtmparser
