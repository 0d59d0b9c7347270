/*
 * Turns a numbered run of sheet frames into pictures and plays them on a new sprite, once or
 * without end. Both ways start from the first picture, so count must be at least 1.
 */
#include "ui/Frames.h"

#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kAbove = 5;

}  // namespace

std::vector<Frame> Frames::in(Engine& engine) const {
    std::vector<Frame> found;
    for (int i = first; i < first + count; ++i) {
        std::string number = std::to_string(i);
        // With two digits 7 becomes "07" and 12 stays. The 0 keeps a longer number from giving a
        // negative count, which would turn huge as a size.
        number.insert(0, static_cast<std::size_t>(std::max(0, digits - static_cast<int>(number.size()))), '0');
        found.push_back(findFrame(engine, join("#", name, number, ".png")));
    }
    return found;
}

Sprite& playOnce(Node& parent, const Frames& frames, Vec2 place, std::function<void()> done) {
    const auto pictures = frames.in(parent.engine());
    auto& sprite = parent.add<Sprite>(pictures.front()).at(place).above(kAbove);
    sprite.run(sequence({animate(pictures, frames.each), call([&sprite, done = std::move(done)] {
                             sprite.remove();
                             // The callback comes last, after the sprite's removal.
                             if (done) done();
                         })}));
    return sprite;
}

Sprite& playForever(Node& parent, const Frames& frames, Vec2 place) {
    const auto pictures = frames.in(parent.engine());
    auto& sprite = parent.add<Sprite>(pictures.front()).at(place).above(kAbove);
    sprite.run(forever(animate(pictures, frames.each)));
    return sprite;
}

}  // namespace shanhe
