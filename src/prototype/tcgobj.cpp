/*
 * Gives board objects their two ways of working: messages on a shared channel, and timelines
 * turned into actions. runTimeLine makes each track one sequence through buildact, which handles
 * the kinds that need the object or the board itself and leaves the rest to tcgtmparser. Durations
 * are multiplied by m_speed, so a larger value plays slower.
 */
#include "prototype/tcgobj.h"

#include <stdexcept>

#include "base/Log.h"
#include "core/Game.h"
#include "files/Files.h"
#include "nodes/Sprite.h"
#include "prototype/tcgfightlayer.h"
#include "prototype/tcgtmparser.h"
#include "scene/Engine.h"

namespace shanhe {

using namespace ink;

namespace {

constexpr char kChannel[] = "tcgfighting";

}  // namespace

tcgobj::tcgobj(Game& game, Built built) : Fluent(game.engine), game(game), channel_(game.bus) {
    if (built == Built::layer) anchored(0, 0).sized(screen());
}

void tcgobj::connect() {
    channel_.on(kChannel, [this](const Value& message) {
        if (!removed()) onMsg(message["data"]);
    });
}

void tcgobj::send(Value payload) {
    game.bus.pushEvent(kChannel, Value::map({{"name", kChannel}, {"data", std::move(payload)}}));
}

void tcgobj::runTimeLine(const tcgtimeline& timeline) {
    for (std::size_t number = 0; number < timeline.size(); ++number) {
        std::vector<Action> actions;
        for (const tcgstep& step : timeline[number]) {
            if (auto action = buildact(step, timeline[number])) actions.push_back(std::move(*action));
        }
        // Such a track must not enter m_timeline: it would have no last call to take its number
        // out, and the end would never be reported.
        if (actions.empty()) continue;
        actions.push_back(call([this, number] {
            if (m_timeline.erase(number) > 0 && m_timeline.empty()) onAllActionComplete();
        }));
        m_timeline.insert(number);
        run(sequence(std::move(actions)));
    }
}

std::optional<Action> tcgobj::buildact(const tcgstep& step, const tcgtrack& track) {
    const std::string& kind = step.typeSeq;
    // Works only after setFightLayer, and the layer must know m_pos; its lookup throws otherwise.
    if (kind == "SETPOS") return place(m_fightlayer->getKengPos(m_pos) + step.pos.value_or(Vec2{}));
    if (kind == "MSG") return call([this, step] { buildmsg(step); });
    // idAct counts from 1, so 2 means track[1]. A 0 wraps round to a huge index and at() throws,
    // as value() does when the step yields no action.
    if (kind == "REVERSE") return buildact(track.at(step.idAct - 1), track).value().reversed();
    if (kind == "REMOVE_BUFF") {
        return call([obj = step.obj, buff = step.buff] {
            if (Node* laid = obj ? obj->child(buff) : nullptr) laid->remove();
        });
    }
    if (kind == "ANIMATE") {
        const Action start = call([this, step] { buildcustomact(step); });
        return step.wait ? sequence({start, delay(Seconds(step.time * m_speed))}) : start;
    }
    if (!tcgtmparser::knows(kind)) throw std::runtime_error("不支持的类型" + kind);
    // Filled in on a copy, so that SET kinds without an object act on this one.
    tcgstep own = step;
    if (!own.obj) own.obj = Ref<Node>(*this);
    return tcgtmparser::parser(game, own, m_speed);
}

void tcgobj::buildcustomact(const tcgstep& step) {
    if (step.typeSeq == "FUNC") return step.func();
    // Its frames keep their picture for as long as they are shown.
    Engine& engine = game.engine;
    const std::string sheet = step.name + ".plist";
    const bool loaded = engine.files.exists(sheet) && engine.sheets.load(sheet);
    std::vector<Frame> frames;
    for (int number = step.begin; number < step.begin + step.length; ++number)
        frames.push_back(engine.sheets.frame(join(step.name, number, ".png")));
    if (loaded) engine.sheets.remove(sheet);
    // Also keeps a length of 0 from the division below.
    if (frames.empty()) return;
    // Done before the sprite is made, so that it opens on the frame the animation starts with.
    if (step.isReversed) std::ranges::reverse(frames);

    auto& sprite = add<Sprite>(frames.front()).above(step.zorder).rotated(step.rotate).named(step.name);
    if (step.pos) sprite.at(*step.pos);
    sprite.scaled(step.scale.value_or(step.scaleX.value_or(1)), step.scale.value_or(step.scaleY.value_or(1)));
    if (step.anchor) sprite.anchored(step.anchor->x, step.anchor->y);
    const Tween play = animate(std::move(frames), Seconds(step.time * m_speed / step.length));
    if (step.loop) return sprite.run(forever(play));
    sprite.run(step.removeWhenFinished ? sequence({play, removeSelf()}) : Action(play));
}

}  // namespace shanhe
