/*
 * Claims the touches outside its hole and answers them with a notice, while hit() leaves those
 * inside to what lies below.
 */
#include "tutorial/ClipRectLayer.h"

#include <stdexcept>

#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {

ClipRectLayer::ClipRectLayer(Game& game, Rect hole) : Layer(game) {
    setHole(hole);
    TouchListener touch;
    touch.began = [this](const Touch&) {
        showErrorWindow(*this, text("xinshouyindaojieduan"), {}, {.order = zorder::kPopup});
        return true;
    };
    setTouch(std::move(touch));
}

void ClipRectLayer::setHole(Rect hole) {
    // An empty hole would leave the player nothing to tap. The check comes first, so the old hole
    // survives a refusal.
    if (hole.width <= 0 || hole.height <= 0) throw std::invalid_argument("坐标配置错误");
    hole_ = hole;
}

}  // namespace shanhe
