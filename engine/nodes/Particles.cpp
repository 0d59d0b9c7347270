/*
 * Reads a particle table once, then moves, removes and bears particles in advance() and paints
 * them in draw(). The constructor registers advance() as a repeating call that gets the engine's
 * passed time. Particles live in the node's own coordinates, and their tint and width follow from
 * age divided by life, so neither is stored.
 */
#include "nodes/Particles.h"

#include <numbers>

#include "base/Log.h"
#include "base/Value.h"
#include "files/Files.h"
#include "nodes/Sprite.h"
#include "scene/Engine.h"

namespace ink {
namespace {

constexpr float kDegree = std::numbers::pi_v<float> / 180;

float number(const Value& value) {
    return static_cast<float>(value.number());
}
// Lists in a table count from 1.
Vec2 pair(const Value& list) {
    return {number(list[1]), number(list[2])};
}

}  // namespace

Particles::Range Particles::range(const Value& table, const std::string& key) {
    return {number(table[key]), number(table[key + "Var"])};
}

// A missing channel counts as 1. The clamp keeps the blended tint within 0 to 1, so draw() can't
// exceed the channel it multiplies.
Particles::Tint Particles::tint(const Value& list) {
    const auto channel = [&](int i) { return std::clamp(static_cast<float>(list[i].number(1)), 0.0f, 1.0f); };
    return {channel(1), channel(2), channel(3), channel(4)};
}

Particles::Particles(Engine& engine, const std::string& name) : Fluent(engine) {
    const auto text = engine.files.read(name);
    const Value table = text ? parseJsonOr(*text) : Value();
    rate_ = number(table["emitRate"]);
    // A burst is as fast as particles can be seen; a damaged table may ask for more than a frame has time for.
    constexpr float kFastest = 100'000;
    // Written as a negated range so that a rate that is not a number fails too.
    if (!table["texture"].isText() || !(rate_ >= 0 && rate_ <= kFastest)) {
        log::warning(text ? "broken particles " : "no particles ", name);
        emitting_ = false;
    } else {
        frame_ = findFrame(engine, table["texture"].str());
    }
    glows_ = table["blend"].str() == "add";
    most_ = std::clamp(table["max"].toInt(), 0, 2000);
    life_ = range(table, "life");
    angle_ = range(table, "angle");
    speed_ = range(table, "speed");
    startSize_ = range(table, "startSize");
    spread_ = pair(table["posVar"]);
    gravity_ = pair(table["gravity"]);
    endSize_ = number(table["endSize"]);
    spin_ = number(table["spin"]);
    duration_ = number(table["duration"]);
    startTint_ = tint(table["startColor"]);
    endTint_ = tint(table["endColor"]);
    // This also runs for a broken table: with nothing emitted and nothing alive, advance() can
    // still remove a node that asked for it.
    every(Seconds(0), [this] { advance(static_cast<float>(this->engine().passed().count())); });
}

// Evenly spread around the middle: 90 with a spread of 10 gives 80 to 100.
float Particles::pick(Range range) const {
    return range.middle + engine().random.real(-1, 1) * range.spread;
}

Particles::Particle Particles::born() const {
    Particle fresh;
    fresh.place = {pick({0, spread_.x}), pick({0, spread_.y})};
    const float angle = pick(angle_) * kDegree;
    fresh.speed = Vec2{std::cos(angle), std::sin(angle)} * pick(speed_);
    // The floor keeps life above zero, since draw() divides by it.
    fresh.life = std::max(0.05f, pick(life_));
    fresh.startSize = std::max(0.0f, pick(startSize_));
    return fresh;
}

void Particles::advance(float time) {
    for (Particle& particle : particles_) {
        particle.age += time;
        particle.speed += gravity_ * time;
        particle.place += particle.speed * time;
        particle.rotation += spin_ * time;
    }
    // The dead go before new ones are born, so their room under most_ is free in the same step. It
    // also keeps age below life for draw().
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
    passed_ += time;
    // A negative duration emits without end.
    if (duration_ >= 0 && passed_ > duration_) emitting_ = false;
    if (emitting_) {
        // The fraction left over waits for the next step: at 50 a second and steps of 1/60, the
        // first owes 0.83 and bears none, the second owes 1.67 and bears one. A birth refused for
        // lack of room is still paid off, so no burst follows later.
        for (owed_ += rate_ * time; owed_ >= 1; --owed_) {
            if (alive() < most_) particles_.push_back(born());
        }
    } else if (removes_ && particles_.empty()) {
        remove();
    }
}

void Particles::draw(Renderer& renderer, const Paint& paint) {
    if (!frame_) return;
    const float shape = frame_.size().height / frame_.size().width;
    for (const Particle& particle : particles_) {
        const float t = particle.age / particle.life;
        const auto mix = [t](float from, float to) { return from + (to - from) * t; };
        const auto channel = [&](float from, float to, float whole) {
            return static_cast<std::uint8_t>(std::lround(mix(from, to) * whole));
        };
        const float width = mix(particle.startSize, endSize_), height = width * shape;
        const float turn = -particle.rotation * kDegree, sine = std::sin(turn), cosine = std::cos(turn);
        Paint look = paint;
        look.glow = glows_;
        look.transform = paint.transform * Transform{cosine, sine, -sine, cosine, particle.place.x, particle.place.y};
        look.color = {
            channel(startTint_.r, endTint_.r, paint.color.r), channel(startTint_.g, endTint_.g, paint.color.g),
            channel(startTint_.b, endTint_.b, paint.color.b), channel(startTint_.a, endTint_.a, paint.color.a)};
        // The rectangle is centred on the origin, so a particle turns and grows about its own
        // place.
        renderer.draw(frame_, {-width / 2, -height / 2, width, height}, look);
    }
}

}  // namespace ink
