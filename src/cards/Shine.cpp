#include "cards/Shine.h"

#include "ui/Ui.h"

namespace shanhe {
namespace {

std::vector<Frame> framesOf(Engine& engine, const Frames& frames) {
    std::vector<Frame> found;
    for (int i = 1; i <= frames.count; ++i) found.push_back(findFrame(engine, join("#", frames.name, i, ".png")));
    return found;
}

Sprite& addFirst(Node& parent, const std::vector<Frame>& frames, Vec2 place) {
    auto& sprite = parent.add<Sprite>(frames.front()).at(place).above(5);
    return sprite;
}

}  // namespace

void shineInTurn(Node& panel, const std::vector<Shine>& shines, Seconds start) {
    constexpr Seconds kIn = 0.3s;
    for (const Shine& shine : shines) {
        auto& frame = panel.add<NineSlice>(shine.picture, Size{shine.area.width, shine.area.height});
        frame.at(shine.area.center()).faded(0).above(4);
        frame.run(sequence({delay(start), fadeIn(kIn), fadeOut(shine.out), removeSelf()}));
        start += kIn;
    }
}

Sprite& playOnce(Node& parent, const Frames& frames, Vec2 place, std::function<void()> done) {
    const auto pictures = framesOf(parent.engine(), frames);
    auto& sprite = addFirst(parent, pictures, place);
    sprite.run(sequence({animate(pictures, frames.each), call([&sprite, done = std::move(done)] {
                             const auto next = done;
                             sprite.remove();
                             if (next) next();
                         })}));
    return sprite;
}

Sprite& playForever(Node& parent, const Frames& frames, Vec2 place) {
    const auto pictures = framesOf(parent.engine(), frames);
    auto& sprite = addFirst(parent, pictures, place);
    sprite.run(forever(animate(pictures, frames.each)));
    return sprite;
}

}  // namespace shanhe
