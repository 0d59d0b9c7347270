#include "activities/TabStrip.h"

#include <algorithm>

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {

TabStrip::View::View(Engine& engine, Size size, TabStrip& strip)
    : ScrollView(engine, size, Way::horizontal), strip_(strip) {}

void TabStrip::View::onScrolled() {
    strip_.showArrows();
}

TabStrip::TabStrip(Game& game, Size size, float tabWidth, int count)
    : Fluent(game.engine), tabWidth_(tabWidth), view_(add<View>(size, *this)) {
    sized(size);
    view_.at(box().center()).named("tabs");
    // A tap beside the tabs is still one inside the hub.
    add<Group>().sized(size).at(box().center()).above(-1).touched({});
    addArrow(game, 0);
    addArrow(game, 1);
    view_.setContentSize({std::max(size.width, tabWidth * static_cast<float>(count)), size.height});
}

void TabStrip::addArrow(Game& game, int end) {
    constexpr float kBeside = 11;
    auto& arrow = add<Button>(game, ButtonLook{"zc_jiantou.png"}).scaled(0.55f).rotated(end == 0 ? 0 : 180);
    arrow.at(end == 0 ? -kBeside : size().width + kBeside, size().height / 2)
        .named(end == 0 ? "tabsLeft" : "tabsRight");
    arrow.onTap([this, end] { view_.scrollToPercentHorizontal(end == 0 ? 0 : 100, 0.3s); });
    arrows_[static_cast<std::size_t>(end)] = Ref<Button>(arrow);
}

void TabStrip::showArrows() {
    constexpr float kLittle = 4;
    const float left = -view_.offset().x, right = view_.content().size().width - view_.size().width - left;
    if (arrows_[0]) arrows_[0]->setVisible(left > kLittle);
    if (arrows_[1]) arrows_[1]->setVisible(right > kLittle);
}

void TabStrip::reveal(int number) {
    const float left = tabWidth_ * static_cast<float>(number - 1), seen = -view_.offset().x;
    const float room = view_.content().size().width - view_.size().width;
    if (room <= 0 || (left >= seen && left + tabWidth_ <= seen + view_.size().width)) return;
    const float middle = left + tabWidth_ / 2 - view_.size().width / 2;
    view_.scrollToPercentHorizontal(100 * middle / room, 0.3s);
}

}  // namespace shanhe
