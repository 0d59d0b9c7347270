/*
 * Lists the yuanbao and tokens that the partner's side gave, above a single button. That button
 * runs the callback, closes the popup and, a moment later, takes the last entry off the back
 * stack.
 */
#include "market/ExchangeResultLayer.h"

#include "core/Game.h"
#include "core/SceneStack.h"
#include "market/TradeTable.h"

namespace shanhe {
namespace {

constexpr Size kBox{520, 400};

}  // namespace

// The popup itself gets an empty function; the callback belongs to the button.
ExchangeResultLayer::ExchangeResultLayer(Game& game, const TradeSide& side, std::function<void()> callback)
    : Popup(game, kBox, std::function<void()>(), "jade_panel.png") {
    named("tradeResult");
    addTitle(text("jiaoyichenggong"));
    const float middle = kBox.width / 2;
    box.add<Label>(text("gongxihuode"), 22).tinted(kFontColor).anchored(1, 0.5f).at(middle - 10, 312);
    box.add<Sprite>("icon_yuanbao.png").at(middle + 18, 312);
    box.add<Label>(std::to_string(side.yuanbao), 24)
        .tinted({255, 226, 150})
        .anchored(0, 0.5f)
        .at(middle + 44, 312)
        .named("received");
    addOfferSlots(game, box.add<Group>().at(middle, 198), side.tokens);
    box.add<Button>(game, Plate::main, text("queding"))
        .at(middle, 58)
        .named("leaveTrade")
        .onTap([this, callback = std::move(callback)] {
            if (callback) callback();
            removeself();
        });
}

void ExchangeResultLayer::removeself() {
    constexpr Seconds kShrink = 0.15s;
    removeSelf();
    // The timer runs on the scene and holds the game, not this layer, which may be gone when it
    // fires.
    ownScene().after(kShrink, [&game = game] { game.backStack.popLast(); });
}

}  // namespace shanhe
