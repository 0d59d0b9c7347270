/*
 * Moves a sprite in a straight line at constant speed and shows it in one of eight directions.
 * walkTo() only stores the goal and forgets the heading; the next update() works out heading,
 * direction and animation anew. It relies on update() being called regularly with the time passed.
 */
#include "forge/WalkingAvatar.h"

#include <cmath>
#include <numbers>

#include "ui/Frames.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kSize = 0.44f, kSpeed = 158;
constexpr int kSteps = 8;

Frames frames(int first, int count, Seconds each) {
    return {.name = "hero", .count = count, .each = each, .first = first};
}

/// Breathing, as he looks in a row.
Frames idle(int row) {
    // Frames 1 to 40 are five rows of eight steps; breathing follows with two frames a row, 47 and
    // 48 for row 3.
    return frames(41 + 2 * row, 2, 0.3s);
}

}  // namespace

WalkingAvatar::WalkingAvatar(Engine& engine) : Fluent(engine, idle(0).in(engine).front()) {
    scaled(kSize).named("avatar");
    loop(idle(0));
}

void WalkingAvatar::loop(const Frames& frames) {
    stopActions();
    run(forever(animate(frames.in(engine()), frames.each)));
}

void WalkingAvatar::walkTo(Vec2 place) {
    target_ = place;
    heading_.reset();
}

int WalkingAvatar::directionOf(float heading) {
    constexpr float kSector = std::numbers::pi_v<float> / 4;
    // Adding a half rounds to the nearest eighth of a turn. Heading 0, to the right, gives sector
    // 4 and direction 6; straight down, -pi/2, gives sector 6 and direction 0.
    const int sector = static_cast<int>(std::floor((std::numbers::pi_v<float> - heading) / kSector + 0.5f));
    return sector > 5 ? sector - 6 : sector + 2;
}

void WalkingAvatar::setDirection(int direction) {
    const bool mirrored = direction > 4;
    // Directions 5, 6 and 7 use rows 3, 2 and 1, flipped by a negative x scale.
    row_ = mirrored ? 4 - direction % 4 : direction;
    scaled(mirrored ? -kSize : kSize, kSize);
    loop(frames(row_ * kSteps + 1, kSteps, 0.1s));
}

void WalkingAvatar::update(Seconds passed) {
    if (!target_) {
        // Breathing starts one update after arrival, so a goal set in between continues the walk
        // without a break.
        if (std::exchange(runs_, false)) loop(idle(row_));
        return;
    }
    const Vec2 way = *target_ - position();
    const float step = kSpeed * static_cast<float>(passed.count());
    // Lands exactly on the goal when one step would reach or pass it; otherwise he could
    // overshoot.
    if (std::hypot(way.x, way.y) <= step) {
        at(*target_);
        target_.reset();
        heading_.reset();
        return;
    }
    if (!heading_) {
        heading_ = std::atan2(way.y, way.x);
        runs_ = true;
        setDirection(directionOf(*heading_));
    }
    at(position() + Vec2{std::cos(*heading_), std::sin(*heading_)} * step);
}

}  // namespace shanhe
