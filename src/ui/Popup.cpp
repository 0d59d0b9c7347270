#include "ui/Popup.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Seconds kGrow = 0.2s;
constexpr float kFrame = 8;
/// As high as the resource bar.
constexpr float kBar = 92;

}  // namespace

Popup::Popup(Game& game, Size size, std::function<void()> closed, const std::string& picture)
    : Layer(game), box(add<NineSlice>(picture, size)), closed_(std::move(closed)) {
    // Its material has a heading of its own.
    if (const auto material = picture.rfind("_panel.png"); material != std::string::npos)
        heading_ = picture.substr(0, material) + "_heading.png";
    dim(kDim);
    // A tall box would leave half of the resource bar in sight.
    const Size screen = game.engine.screen();
    if ((screen.height - size.height) / 2 < kBar) {
        auto& shade = add<Sprite>("zc_topshang.png").anchored(0, 1).at(0, screen.height).above(-1);
        shade.scaled(screen.width / shade.size().width, 3);
    }
    // By then the whole box has been made and has said how it sounds.
    after(0s, [this] {
        if (!sound_.empty()) this->game.engine.sound.play(this->game.sounds.sfx(sound_));
    });
    box.at(center()).scaled(0.1f).run(scaleTo(kGrow, 1).ease(sineOut));
    // Only a grown box can be missed: the second tap of a double one would close it again.
    after(kGrow, [this] {
        TouchListener touch;
        touch.ended = [this](const Touch& touch) {
            constexpr float kStray = 5;
            const bool isTap = std::abs(touch.moved().x) < kStray && std::abs(touch.moved().y) < kStray;
            if (isTap && !leaving_ && (closesOnAnyTap_ || !box.hit(touch.start))) leave();
        };
        setTouch(std::move(touch));
    });
}

Popup::Popup(Game& game, Size size, const LayerArgs& args, const std::string& material)
    : Popup(
          game, size, [args] { args.report("delete"); }, material.empty() ? "main_pop.png" : material + "_panel.png") {}

void Popup::addTitle(const std::string& words) {
    const Vec2 place{box.size().width / 2, box.size().height - 36};
    auto& strip = box.add<Sprite>(heading_).at(place);
    strip.scaled(std::min(1.0f, (box.size().width - 2 * kFrame) / strip.size().width), 1);
    box.add<Label>(words, 26).tinted(kFontColor).outlined(1, kBlack).at(place);
}

void Popup::leave() {
    removeSelf();
    if (closed_) closed_();
}

void Popup::removeSelf() {
    if (std::exchange(leaving_, true)) return;
    // It may be opened anew at once.
    setName({});
    shrinkAway(box);
}

}  // namespace shanhe
