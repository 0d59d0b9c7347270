/*
 * Puts a box at the right of a dimmed screen, either sliding it in or setting it in place at once.
 * Touches beside it count only once isOpen_ is set, and then lead to removeSelf, which slides the
 * box out, removes the layer and calls closed_.
 */
#include "cards/Drawer.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// 200 + 10, so the box rests 10 from the screen's right edge.
constexpr float kFromRight = Drawer::kBox.width / 2 + 10;
constexpr Seconds kSlide = 0.4s;

}  // namespace

Drawer::Drawer(Game& game, Entry entry, std::function<void()> closed)
    : Layer(game), box(add<NineSlice>("main_pop.png", kBox)), closed_(std::move(closed)) {
    const Vec2 place{screen().width - kFromRight, center().y + 20};
    auto& shade = add<Sprite>("fight-resultBg.png").at(center()).above(-1);
    shade.scaled(screen().width / shade.size().width, screen().height / shade.size().height);
    if (entry == Entry::slides) {
        box.at(screen().width + kBox.width / 2, place.y)
            .run(sequence({moveTo(kSlide, place).ease(backOut), call([this] { isOpen_ = true; })}));
    } else {
        isOpen_ = true;
        box.at(place);
        // The shade is gone after 0.1 s, stays away for 0.9 s and is back in full 2 s after the
        // start.
        shade.run(sequence({fadeOut(0.1s), delay(0.9s), fadeIn(1s)}));
    }
    // The second of two quick taps on the button that opened it isn't meant to close it.
    onTapOutside(box, [this] {
        if (isOpen_) removeSelf();
    });
}

void Drawer::addTitle(const std::string& words, float y) {
    box.add<Sprite>("main_pop_light.png").scaled(0.7f, 0.8f).at(kBox.width / 2, y);
    box.add<Label>(words, 22).tinted(kFontColor).outlined(1, kBlack).shrunkTo(kBox.width - 60).at(kBox.width / 2, y);
}

void Drawer::removeSelf() {
    // Later calls during the slide do nothing, so closed_ runs only once.
    if (std::exchange(leaving_, true)) return;
    endTouches();
    box.run(sequence({moveTo(kSlide, {screen().width + kBox.width / 2, box.position().y}).ease(backIn), call([this] {
                          remove();
                          if (closed_) closed_();
                      })}));
}

}  // namespace shanhe
