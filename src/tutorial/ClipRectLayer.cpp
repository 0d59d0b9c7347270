#include "tutorial/ClipRectLayer.h"

#include <stdexcept>

#include "core/Game.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {

ClipRectLayer::ClipRectLayer(Game& game, Rect hole) : Layer(game) {
    if (hole.width <= 0 || hole.height <= 0) throw std::invalid_argument("坐标配置错误");
    const auto [right, top] = screen();
    const float x1 = hole.x, x2 = hole.x + hole.width, y1 = hole.y, y2 = hole.y + hole.height;
    for (const auto& [x, y, endX, endY] :
         {std::array{0.0f, 0.0f, x1, top}, {x1, 0.0f, right, y1}, {x1, y2, right, top}, {x2, y1, right, y2}}) {
        if (endX <= x || endY <= y) continue;
        TouchListener touch;
        touch.began = [this](const Touch&) {
            showErrorWindow(*this, text("xinshouyindaojieduan"), {}, {.order = zorder::kPopup});
            return true;
        };
        add<Group>().sized(endX - x, endY - y).anchored(0, 0).at(x, y).touched(std::move(touch));
    }
}

}  // namespace shanhe
