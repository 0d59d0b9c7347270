/*
 * Lines up flapping birds behind a leader and moves them as one node.
 */
#include "ui/Flock.h"

#include "ui/Ui.h"

namespace shanhe {

Flock::Flock(Engine& engine, int birds) : Fluent(engine) {
    std::vector<Frame> beat;
    for (int i = 1; i <= 6; ++i) beat.push_back(findFrame(engine, join("hub_bird", i, ".png")));
    for (int i = 0; i < birds; ++i) {
        // Birds 0 to 4 get ranks 0, 1, 1, 2, 2: odd ones on one side, even ones on the other.
        const int rank = (i + 1) / 2;
        auto& bird = add<Sprite>(beat.front())
                         .at(-17.0f * static_cast<float>(rank), (i % 2 ? 8.0f : -5.0f) * static_cast<float>(rank));
        bird.run(sequence({delay(0.07s * i), forever(animate(beat, 0.09s))}));
    }
}

Flock& Flock::flies(Vec2 from, Vec2 to, Seconds time) {
    constexpr float kUnderWay = 0.2f;
    at(from + (to - from) * kUnderWay);
    const Action again = forever(sequence({delay(9s), place(from), moveTo(time, to)}));
    // The first leg covers 0.8 of the way in 0.8 of the time, so the speed matches later flights.
    run(sequence({moveTo(time * (1 - kUnderWay), to), again}));
    return *this;
}

}  // namespace shanhe
